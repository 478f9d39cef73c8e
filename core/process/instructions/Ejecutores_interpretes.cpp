/*
 * Creates script engines under a name, puts values into their global object and evaluates texts in
 * them. The processor keeps the engines, so JSCrearInterprete has to run before the others:
 * without an engine JSSetProperty does nothing and an evaluation answers false. Both evaluating
 * instructions go through EvaluaTexto and differ in where the text comes from.
 */
#include "core/process/Ejecutores.h"

#include "core/model/ZCBankFile.h"
#include "core/script/LlamadaScript.h"
#include "core/script/ScriptDeObjeto.h"
#include "core/script/VigiaScript.h"
#include "core/store/ZCMapEstibador.h"

#include <QScriptEngine>

// Script interpreters with a name, for whole runs. They know nothing of the system but what the run puts into them.

namespace {

void JSCrearInterprete(ZCPaso& paso) { paso.procesador.CrearNuevoScriptEngine(paso.texto(1)); }

// Numbers become doubles, so digits beyond that precision are lost. Whatever is neither number nor
// text is taken as a time.
QScriptValue ParaScript(QScriptEngine& motor, const ZCDato& dato)
{
    switch (dato.GetTipo()) {
    case ZCDato::Numero: return dato.GetValor().toDouble();
    case ZCDato::Texto: return dato.GetTexto();
    default: return MomentoParaScript(&motor, dato.GetTiempo());
    }
}

void JSSetProperty(ZCPaso& paso)
{
    QScriptEngine* motor = paso.procesador.GetScriptEngine(paso.texto(1));
    if (!motor)
        return;
    const QString nombre = paso.valor(2).GetTexto();
    const ZCDato valor = paso.valor(3);
    // A property already there keeps its flags and changes its value; otherwise it is created.
    motor->globalObject().setProperty(nombre, ParaScript(*motor, valor), QScriptValue::KeepExistingFlags);
}

/// Objects and what is no value have no place in a variable.
void EscribeResultado(ZCPaso& paso, const QScriptValue& valor)
{
    // When no case fits, as with undefined, null or an Error object, parameter 3 keeps its former
    // value.
    if (valor.isBool())
        paso.escribe(3, valor.toBool());
    else if (valor.isNumber())
        paso.escribe(3, ZCDecimal(valor.toNumber()));
    else if (valor.isDate())
        paso.escribe(3, MomentoDeScript(valor));
    else if (valor.isString())
        paso.escribe(3, valor.toString());
}

// The text comes as a function, so that it is calculated only when the engine exists. Success goes
// to parameter 4 and the error text to 5, both also without an engine.
template<class F>
void EvaluaTexto(ZCPaso& paso, F texto)
{
    QString error;
    bool bien = false;
    if (QScriptEngine* motor = paso.procesador.GetScriptEngine(paso.texto(1))) {
        const QString guion = texto();
        // The cast is unchecked: every engine that GetScriptEngine gives has to carry a
        // VigiaScript as its agent.
        auto* vigia = static_cast<VigiaScript*>(motor->agent());
        // After the text is calculated and right before evaluate, so that the watch covers the
        // script alone.
        vigia->Empieza();
        const QScriptValue resultado = motor->evaluate(guion);
        // Being cancelled goes before any error the script has left.
        error = vigia->EstaAbandonado() ? QCoreApplication::translate("ZCProcesador", "El script se ha cancelado")
                                        : vigia->GetError(QString());
        bien = error.isEmpty();
        EscribeResultado(paso, resultado);
    }
    paso.escribe(4, bien);
    paso.escribe(5, error);
}

void JSEvaluarInterprete(ZCPaso& paso)
{
    EvaluaTexto(paso, [&] { return paso.valor(2).GetTexto(); });
}

/// A file of a box.
void JSEvaluarInterprete_FileScript(ZCPaso& paso)
{
    EvaluaTexto(paso, [&] {
        // EsCarpeta is asked before the cast, since only an item that is no folder is taken as a
        // ZCBankFile. A folder or a missing item gives an empty script.
        const ZCBankItem* item = GetEstibador()->GetFileScript(SendaSinMacro(paso.GetInstruccion(), paso.texto(2)));
        return item && !item->EsCarpeta() ? QString::fromUtf8(static_cast<const ZCBankFile*>(item)->GetContenido())
                                          : QString();
    });
}

} // namespace

QVector<FilaEjecutor> EjecutoresInterpretes()
{
    return {{ejBasico, ciJSCrearInterprete, JSCrearInterprete},
            {ejBasico, ciJSSetProperty, JSSetProperty},
            {ejBasico, ciJSEvaluarInterprete, JSEvaluarInterprete},
            {ejBasico, ciJSEvaluarInterprete_FileScript, JSEvaluarInterprete_FileScript}};
}
