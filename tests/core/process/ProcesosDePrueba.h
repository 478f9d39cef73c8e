#pragma once

#include "core/kinds/EventoSlot.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapCaja.h"

// Objects with instructions and variables, exactly as they are told. For tests and benchmarks, which only include this
// file.

template<class T>
void PonDato(ZCMapObjeto* objeto, int propiedad, const T& valor)
{
    *static_cast<T*>(objeto->GetDataPropiedad(propiedad)) = valor;
}

inline ZCMapObjeto* NuevoObjeto(ZCContenedorMapObjetos* donde, EMITipoMapObjeto kind, const char* id)
{
    ZCMapObjeto* objeto = donde->NewObjeto(kind);
    objeto->SetIdentificadorOnly(ZCIdentificadorPrimario(id), true);
    objeto->SetNombres(ZCStringsMapIdiomas(QString::fromLatin1(id)));
    return objeto;
}

/// A local variable; an array when it has a number of elements.
inline void PonVariable(ZCMapObjeto* objeto, const char* id, EMITipoVariable tipo, int elementos = -1)
{
    ZCMapObjeto* variable = NuevoObjeto(objeto, moVariable, id);
    PonDato(variable, Variable_Tipo, qint8(tipo));
    PonDato(variable, Variable_Array, elementos >= 0);
    PonDato(variable, Variable_Dimensiones, quint16(qMax(0, elementos)));
}

struct Paso
{
    EMIComandoInstruccion comando;
    QStringList parametros;
    std::vector<Paso> bloque;
};

inline void PonInstrucciones(ZCMapObjeto* objeto, const std::vector<Paso>& pasos)
{
    for (const Paso& paso : pasos) {
        ZCMapObjeto* instruccion = objeto->NewObjeto(moInstruccion);
        PonDato(instruccion, Instruccion_Comando, qint16(paso.comando));
        for (int n = 0; n < paso.parametros.size(); ++n)
            PonDato(instruccion, Instruccion_Parametro1 + n, paso.parametros.at(n));
        PonInstrucciones(instruccion, paso.bloque);
    }
}

/// A process gets its script in a file of its box, an event handler in itself.
inline void PonScript(ZCMapObjeto* objeto, const QString& texto)
{
    if (objeto->GetTipo() == moEventoSlot) {
        PonDato(objeto, EventoSlot_Lenguaje, qint8(1));
        PonDato(objeto, EventoSlot_Script, texto);
        return;
    }
    ZCMapCaja* caja = objeto->GetCaja();
    const QString nombre = objeto->GetIdentificador().GetTexto() + QLatin1String(".js");
    caja->GetBank().NewItemFile(nombre)->SetContenido(texto.toUtf8());
    PonDato(objeto, Proceso_Lenguaje, qint8(1));
    PonDato(objeto, Proceso_FicheroScript, QLatin1String("(CurrentProject)/") + nombre); // as it is chosen
}
