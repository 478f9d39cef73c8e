#pragma once

#include "core/kinds/Action.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Control.h"
#include "core/kinds/Indice.h"
#include "core/kinds/SeccionInforme.h"
#include "core/kinds/Trigger.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"

#include <vector>

// The words with which a solution is told: each makes an object and sets its properties through the accessors of
// core/kinds, as the development environment does. Texts are UTF-8 and Spanish. Ingles.cpp has
// the English ones, but for those that are given beside them.

ZCStringsMapIdiomas Textos(const char* espanol, const char* ingles = nullptr);
inline ZCFormula Formula(const char* texto) { return ZCFormula(QString::fromUtf8(texto)); }
inline ZCIdentificadorPrimario Id(const char* id) { return ZCIdentificadorPrimario(id); }

/// A main object of a box, or a part of an object. `tabla` is the one that it works on.
ZCMapObjeto* Nuevo(ZCContenedorMapObjetos* en, EMITipoMapObjeto, const char* id, const char* nombre,
                   const ZCMapObjeto* tabla = nullptr);
/// An object that a box sees, its own or an inherited one. A solution that names what is not there ends the program.
const ZCMapObjeto* Busca(const ZCMapCaja*, EMITipoMapObjeto, const char* id);
inline ZCIdentificadorRef Ref(const ZCMapCaja* caja, EMITipoMapObjeto kind, const char* id)
{
    return Busca(caja, kind, id)->GetFullID();
}
inline ZCIdentificadorTotal Total(const ZCMapObjeto* o) { return {o->GetTipo(), o->GetFullID()}; }
inline ZCIdentificadorTotal Total(const ZCMapCaja* caja, EMITipoMapObjeto kind, const char* id)
{
    return Total(Busca(caja, kind, id));
}

/// A line of a list of instructions: its command, its parameters as people write them, and its block.
struct Paso
{
    EMIComandoInstruccion comando;
    std::vector<const char*> parametros;
    std::vector<Paso> bloque;
};
/// Instructions for a process, a function or a trigger. Objects of the project go by their identifier alone. Local
/// variables that are no texts are declared first.
void PonPasos(ZCMapObjeto* en, const std::vector<Paso>&);
/// A rule says no, and why.
std::vector<Paso> Rehusa(const char* porque);
/// The process runs this script, which becomes a file of the folder.
void PonScript(ZCMapObjeto* proceso, ZCBankDir* en, const char* fichero, const char* texto);
ZCMapObjeto* PonVariable(ZCMapObjeto* en, const char* id, EMITipoVariable, int decimales = 0);

/// A table under construction.
class Tabla
{
public:
    /// A field that has just been made; the calls say more about it.
    class Campo
    {
    public:
        explicit Campo(ZCMapObjeto* campo) : m_campo(campo) {}
        Campo& Inicial(const char* formula);
        /// What people read about the field.
        Campo& Ayuda(const char* texto);
        ZCMapObjeto* Objeto() const { return m_campo; }

    private:
        ZCMapObjeto* m_campo;
    };
    struct Componente
    {
        const char* campo; ///< of the master
        const char* formula;
        const char* condicion = "";
    };

    /// `padre` is the table whose records a sub-master continues.
    Tabla(ZCMapCaja*, const char* id, const char* plural, const char* singular, const char* padre = nullptr);
    /// What only some records of another table have. It shares their code.
    static Tabla Extension(ZCMapCaja*, const char* id, const char* plural, const char* singular, const char* padre);
    ZCMapObjeto* Objeto() const { return m_tabla; }

    // The code of the record. Without a length of its own it is a number.
    Campo Codigo(const char* nombre, EMIModoGenerarClaves, int cifras);
    Campo CodigoAlfabetico(const char* nombre, int caracteres);
    Campo Texto(const char* id, const char* nombre, int caracteres, EMITipoCampo = tcAlfaUtf16);
    Campo Numero(const char* id, const char* nombre, int cifras, int decimales = 0, bool signo = false);
    Campo Dinero(const char* id, const char* nombre) { return Numero(id, nombre, 10, 2, true); }
    /// A date, a time, a boolean.
    Campo Simple(const char* id, const char* nombre, EMITipoCampo);
    Campo Contenido(const char* id, const char* nombre, EMITipoCampoObjeto);
    Campo Enlace(const char* id, const char* nombre, const char* tabla);
    Campo Estatico(const char* id, const char* nombre, const char* estatica);
    Campo Calculado(const char* id, const char* nombre, EMITipoCampo, const char* formula, int decimales = 0);

    ZCMapObjeto* Indice(const char* id, const char* nombre, EMITipoIndice, const std::vector<const char*>& campos,
                        const char* condicion = "");
    /// Whenever a record changes, what it adds to the record that its link leads to changes too.
    void Actualiza(const char* enlace, const std::vector<Componente>&);
    ZCMapObjeto* Disparador(EMITipoTrigger, const std::vector<Paso>&);

private:
    Campo Nuevo(const char* id, const char* nombre, EMITipoCampo);

    ZCMapCaja* m_caja;
    ZCMapObjeto* m_tabla;
};
