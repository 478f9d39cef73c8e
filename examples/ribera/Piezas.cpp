/*
 * Builds the objects of a solution, above all tables with their fields, indices, updates and
 * triggers, from short descriptions with plain identifiers. Nuevo makes and names an object, and
 * Busca finds one that another must point to, so what is referred to has to be made first.
 * PonPasos turns nested Paso values into instructions. A Tabla holds just pointers to its box and
 * its table, so a copy of it works on the same table.
 */
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Ingles.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCBankDir.h"
#include "core/model/ZCMapObjDeTabla.h"

#include <cmath>

// Without an English text beside it, EnIngles is asked for one; if that gives null, the object has
// the Spanish text alone.
ZCStringsMapIdiomas Textos(const char* espanol, const char* ingles)
{
    ZCStringsMapIdiomas textos;
    textos.textos.insert(ZCStringsMapIdiomas::GetKeyLocale(QLocale(QLocale::Spanish, QLocale::Spain)),
                         QString::fromUtf8(espanol));
    if (!ingles)
        ingles = EnIngles(espanol);
    if (ingles)
        textos.textos.insert(ZCStringsMapIdiomas::GetKeyLocale(QLocale(QLocale::English, QLocale::UnitedStates)),
                             QString::fromUtf8(ingles));
    return textos;
}

// Give a tabla only for kinds derived from ZCMapObjDeTabla, since the cast does not check it.
ZCMapObjeto* Nuevo(ZCContenedorMapObjetos* en, EMITipoMapObjeto kind, const char* id, const char* nombre,
                   const ZCMapObjeto* tabla)
{
    ZCMapObjeto* objeto = en->NewObjeto(kind);
    objeto->SetIdentificadorOnly(Id(id), true);
    objeto->SetNombres(Textos(nombre));
    if (tabla)
        static_cast<ZCMapObjDeTabla*>(objeto)->SetIdTabla(tabla->GetFullID());
    return objeto;
}

const ZCMapObjeto* Busca(const ZCMapCaja* caja, EMITipoMapObjeto kind, const char* id)
{
    // The box is put first in the list, so that its own object is found before an inherited one
    // with the same identifier. The result is never null, as qFatal ends the program, and Ref
    // relies on that.
    QList<const ZCMapCaja*> cajas{caja};
    caja->GetAllCajasHeredadas(cajas);
    for (const ZCMapCaja* una : qAsConst(cajas))
        if (const ZCMapObjeto* objeto = una->GetObjeto(kind, Id(id)))
            return objeto;
    QString que;
    ZCMapObjeto::GetMapInfoNombreSingular(kind, que);
    qFatal("%s %s: inexistente", qPrintable(que), id);
}

// Instructions

void PonScript(ZCMapObjeto* proceso, ZCBankDir* en, const char* fichero, const char* texto)
{
    ZCBankFile* guion = en->NewItemFile(QString::fromLatin1(fichero));
    guion->SetContenido(texto);
    SetLenguajeProceso(proceso, 1);
    SetPathFileScriptProceso(proceso, guion->GetFullPath());
}

ZCMapObjeto* PonVariable(ZCMapObjeto* en, const char* id, EMITipoVariable tipo, int decimales)
{
    ZCMapObjeto* variable = en->NewObjeto(moVariable);
    variable->SetIdentificadorOnly(Id(id), true);
    SetTipoVariable(variable, tipo);
    SetDecimalesVariable(variable, decimales);
    SetSignoVariable(variable, true);
    return variable;
}

// The command tells for each position whether it takes a reference, and to what kind of object.
// Such an identifier is looked up and replaced by the full one; an empty text stays empty, as
// looking it up could end the program.
static QString Parametro(const ZCMapObjeto* en, EMIComandoInstruccion comando, int n, const char* texto)
{
    return *texto && GetTipoDeDatoParamInstruccion(comando, n) == tdReferencia
               ? Ref(en->GetCaja(), GetTipoMapObjetoParamInstruccion(comando, n), texto).GetTexto()
               : QString::fromUtf8(texto);
}

void PonPasos(ZCMapObjeto* en, const std::vector<Paso>& pasos)
{
    // A new block begins with an empty line.
    const ZCSublista lineas = GetSubObjetos(en, moInstruccion);
    // Only a list with that single empty line counts as new: the first step fills it and the
    // others get lines of their own. A list that already has instructions keeps them.
    ZCMapObjeto* libre =
        lineas.size() == 1 && GetComandoInstruccion(lineas.first()) == ciLibre ? lineas.first() : nullptr;
    for (const Paso& paso : pasos) {
        ZCMapObjeto* instruccion = libre ? libre : en->NewObjeto(moInstruccion);
        libre = nullptr;
        SetComandoInstruccion(instruccion, paso.comando);
        // Parameters count from 1 in the instruction and from 0 in the vector.
        for (int n = 1; n <= int(paso.parametros.size()); ++n)
            SetParamInstruccion(instruccion, n, Parametro(en, paso.comando, n, paso.parametros[size_t(n - 1)]));
        PonPasos(instruccion, paso.bloque);
    }
}

// Tables

Tabla::Campo& Tabla::Campo::Inicial(const char* formula)
{
    SetContenidoInicialCampo(m_campo, Formula(formula));
    return *this;
}

Tabla::Campo& Tabla::Campo::Ayuda(const char* texto)
{
    m_campo->SetComentarios(QString::fromUtf8(texto));
    return *this;
}

// The leading :: calls the free Nuevo, which the member of that name hides. A padre must already
// be in the box or in one it inherits from.
Tabla::Tabla(ZCMapCaja* caja, const char* id, const char* plural, const char* singular, const char* padre)
    : m_caja(caja), m_tabla(::Nuevo(caja, moTabla, id, plural))
{
    SetNombreSingularTabla(m_tabla, Textos(singular));
    if (padre) {
        SetTipoTabla(m_tabla, ttSubMaestro);
        SetIDTablaDatosPadre(m_tabla, Ref(caja, moTabla, padre));
    }
}

// The constructor gets no padre, as that would make a sub-master. The index comes after the code
// field, which it takes as its part.
Tabla Tabla::Extension(ZCMapCaja* caja, const char* id, const char* plural, const char* singular, const char* padre)
{
    Tabla tabla(caja, id, plural, singular);
    SetTipoTabla(tabla.m_tabla, ttExtension);
    SetIDTablaDatosPadre(tabla.m_tabla, Ref(caja, moTabla, padre));
    CrearCampoCodigo(tabla.m_tabla, gclNo);
    tabla.Indice("ID", "Código", tiClaveUnica, {"ID"});
    return tabla;
}

Tabla::Campo Tabla::Nuevo(const char* id, const char* nombre, EMITipoCampo tipo)
{
    ZCMapObjeto* campo = CrearCampo(m_tabla, tipo);
    campo->SetIdentificadorOnly(Id(id), true);
    campo->SetNombres(Textos(nombre));
    return Campo(campo);
}

/// The shortest number that holds so many digits.
static void PonCifras(ZCMapObjeto* campo, int cifras, int decimales, bool signo)
{
    SetSignoCampo(campo, signo);
    SetDecimalesCampo(campo, decimales);
    // The largest whole part: 10 digits with 2 decimals give 10^8 - 1 = 99999999. Sign and
    // decimals are set first, because the range is worked out from the field.
    const double valor = std::pow(10, cifras - decimales) - 1;
    double minimo = 0, maximo = 0;
    // The length grows byte by byte until the range reaches valor, and stops at ten bytes even if
    // it does not.
    for (int bytes = 1; bytes <= 10 && maximo < valor; ++bytes) {
        SetLongitudCampo(campo, bytes);
        CalculaRangosMinimoMaximoCampo(campo, minimo, maximo);
    }
}

// Packed texts take whole groups, 8 characters in 7 bytes, 4 in 3 or 3 in 2, and a group begun
// counts in full. Ten characters need 14, 9 or 8 bytes, and 20 in tcAlfaUtf16.
static int Bytes(EMITipoCampo tipo, int caracteres)
{
    switch (tipo) {
    case tcAlfa128: return (caracteres + 7) / 8 * 7;
    case tcAlfa64: return (caracteres + 3) / 4 * 3;
    case tcAlfa40: return (caracteres + 2) / 3 * 2;
    case tcAlfaUtf16: return caracteres * 2;
    default: return caracteres;
    }
}

Tabla::Campo Tabla::Codigo(const char* nombre, EMIModoGenerarClaves modo, int cifras)
{
    ZCMapObjeto* campo = CrearCampoCodigo(m_tabla, modo);
    campo->SetNombres(Textos(nombre));
    PonCifras(campo, cifras, 0, false);
    // A sub-master begins with a link to its master: FACTURA rather than FACTURAS.
    if (ZCMapObjeto* padre = GetMapCampoPadre(campo)) {
        padre->SetIdentificadorOnly(ZCIdentificadorPrimario(padre->GetNombre()), true);
        // The code field names its parent by identifier, which has just changed, so the link has
        // to be set again.
        SetIDCampoPadre(campo, padre->GetIdentificador());
    }
    return Campo(campo);
}

Tabla::Campo Tabla::CodigoAlfabetico(const char* nombre, int caracteres)
{
    ZCMapObjeto* campo = CrearCampoCodigo(m_tabla, gclNo);
    campo->SetNombres(Textos(nombre));
    SetTipoCampo(campo, tcAlfa40);
    SetLongitudCampo(campo, Bytes(tcAlfa40, caracteres));
    return Campo(campo);
}

// The length is given in characters but stored in bytes: 40 characters of the default type become
// 80.
Tabla::Campo Tabla::Texto(const char* id, const char* nombre, int caracteres, EMITipoCampo tipo)
{
    const Campo campo = Nuevo(id, nombre, tipo);
    SetLongitudCampo(campo.Objeto(), Bytes(tipo, caracteres));
    return campo;
}

Tabla::Campo Tabla::Numero(const char* id, const char* nombre, int cifras, int decimales, bool signo)
{
    const Campo campo = Nuevo(id, nombre, tcNumerico);
    PonCifras(campo.Objeto(), cifras, decimales, signo);
    return campo;
}

Tabla::Campo Tabla::Simple(const char* id, const char* nombre, EMITipoCampo tipo) { return Nuevo(id, nombre, tipo); }

Tabla::Campo Tabla::Contenido(const char* id, const char* nombre, EMITipoCampoObjeto tipo)
{
    const Campo campo = Nuevo(id, nombre, tcObjeto);
    SetTipoCampoObjeto(campo.Objeto(), tipo);
    return campo;
}

Tabla::Campo Tabla::Enlace(const char* id, const char* nombre, const char* tabla)
{
    ZCMapObjeto* campo = CrearCampoPuntero(m_tabla, Busca(m_caja, moTabla, tabla), -1);
    campo->SetIdentificadorOnly(Id(id), true);
    campo->SetNombres(Textos(nombre));
    return Campo(campo);
}

Tabla::Campo Tabla::Estatico(const char* id, const char* nombre, const char* estatica)
{
    ZCMapObjeto* campo = CrearCampoPunteroEstatica(m_tabla, Busca(m_caja, moTablaEstatica, estatica));
    campo->SetIdentificadorOnly(Id(id), true);
    campo->SetNombres(Textos(nombre));
    return Campo(campo);
}

Tabla::Campo Tabla::Calculado(const char* id, const char* nombre, EMITipoCampo tipo, const char* formula, int decimales)
{
    const Campo campo = Nuevo(id, nombre, tipo);
    // For types other than the numeric formula, decimales has no effect.
    if (tipo == tcFormulaNumerica) {
        SetSignoCampo(campo.Objeto(), true);
        SetDecimalesCampo(campo.Objeto(), decimales);
    }
    SetFormulaCampo(campo.Objeto(), Formula(formula));
    return campo;
}

// The fields must be made before their index, and their order in campos is the order in which its
// parts are created.
ZCMapObjeto* Tabla::Indice(const char* id, const char* nombre, EMITipoIndice tipo,
                           const std::vector<const char*>& campos, const char* condicion)
{
    ZCMapObjeto* indice = CrearIndice(m_tabla, tipo);
    indice->SetIdentificadorOnly(Id(id), true);
    indice->SetNombres(Textos(nombre));
    SetCondicionParaIndexar(indice, Formula(condicion));
    if (tipo == tiMultiplesClaves)
        SetNumeroClavesIndice(indice, int(campos.size()));
    for (const char* idCampo : campos) {
        ZCMapObjeto* campo = GetCampoByIDPrimario(m_tabla, Id(idCampo));
        if (tipo != tiAceptaRepetidas || GetTipoCampo(campo) != tcAlfaUtf16) {
            CrearParteIndiceCampoCompleto(indice, campo);
            continue;
        }
        // Names are ordered and found without regard to capitals and accents, by all of their letters.
        ZCMapObjeto* parte = CrearParteIndiceCampoPorcion(indice, campo);
        SetConversionParteIndice(parte, cpiAlfa64);
        // Half the bytes of a UTF-16 field are its characters: 80 bytes hold 40, which take 30 in
        // tcAlfa64.
        SetLongitudPorcionParte(parte, Bytes(tcAlfa64, GetLongitudCampo(campo) / 2));
    }
    return indice;
}

// The update takes the identifier of its link field, and each component that of the master's field
// it changes. These are set as given, without the lookup that Ref makes.
void Tabla::Actualiza(const char* enlace, const std::vector<Componente>& componentes)
{
    ZCMapObjeto* actualizacion = m_tabla->NewObjeto(moActualizacion);
    actualizacion->SetIdentificadorOnly(Id(enlace), true);
    SetCampoEnlazadoActualizacion(actualizacion, Id(enlace));
    for (const Componente& componente : componentes) {
        ZCMapObjeto* o = actualizacion->NewObjeto(moComponenteActualizacion);
        o->SetIdentificadorOnly(Id(componente.campo), true);
        SetIDCampoComponenteActualizacion(o, Id(componente.campo));
        SetFormulaValorComponenteActualizacion(o, Formula(componente.formula));
        SetCondicionComponenteActualizacion(o, Formula(componente.condicion));
    }
}

// Paso keeps the pointer and not the text, so porque must last until PonPasos has used the steps,
// as a literal does.
std::vector<Paso> Rehusa(const char* porque)
{
    return {{ciMensaje, {porque, "1"}, {}}, {ciSetRetornoProcesoNo, {}, {}}};
}

ZCMapObjeto* Tabla::Disparador(EMITipoTrigger tipo, const std::vector<Paso>& pasos)
{
    ZCMapObjeto* trigger = CrearTriggerTabla(m_tabla, tipo);
    PonPasos(trigger, pasos);
    return trigger;
}
