#pragma once

#include "core/process/CompruebaLeido.h"
#include "core/process/FalloDeLlamada.h"
#include "core/script/ParaQml.h"
#include "core/values/Lectura.h"
#include "core/values/ZCDato.h"

#include <QScriptable>
#include <QString>

#include <cmath>
#include <exception>
#include <type_traits>

class QScriptEngine;
class QScriptValue;

/// Scripts know one kind of number. Whole ones have no decimals, others six.
inline ZCDecimal NumeroDeScript(double n)
{
    return std::trunc(n) == n && std::fabs(n) < 1e15 ? ZCDecimal(qint64(n)) : ZCDecimal(n);
}
/// Nothing gives the empty text.
ZCDato DatoDeScript(const QVariant&);

// A moment goes over as what a clock shows. The time since 1970 would be another hour there in many a year.
QScriptValue MomentoParaScript(QScriptEngine*, const QDateTime&);
/// Invalid for what is no date.
QDateTime MomentoDeScript(const QScriptValue&);
/// From now on an engine does so with all moments and days.
void PublicaMomentos(QScriptEngine&);
/// Scripts know moments alone. This engine also tells those that it has been given as days.
void PublicaDias(QScriptEngine&);
/// What a script has come to: a boolean is 1 or 0, a date a date-time, unless it was given as a day and still is one;
/// the empty value for what is neither of these, a number or a text.
ZCDato ResultadoDeScript(const QScriptValue&);

/// Ends what the engine is running.
void InterrumpeScript(QScriptEngine&);

/// Does what a script has asked of an object. No exception can cross the script engine: it is kept in `aparcada`, the
/// script ends, and who runs it throws the exception again. Until then nothing more is done for that script. The error
/// text of a formula only gives the neutral value; the failure of a process that it has called ends it.
///
/// When it is C++ that has asked, which has no engine, exceptions go their way; when it is QML, to who shows the page.
template<class F>
auto LlamadaScript(QScriptEngine* motor, std::exception_ptr& aparcada, F f) -> decltype(f())
{
    if (!aparcada || !motor) {
        try {
            const Lectura lectura;
            const auto exigeLeido = [&] {
                if (motor && !lectura.Completa()) // a script must not take it for nothing
                    CompruebaLeido(lectura);
            };
            try {
                if constexpr (std::is_void_v<decltype(f())>) {
                    f();
                    exigeLeido();
                    return;
                } else {
                    auto valor = f();
                    exigeLeido();
                    return valor;
                }
            } catch (const FalloDeLlamada&) {
                throw;
            } catch (const QString&) {
                exigeLeido();
                return decltype(f())();
            }
        } catch (...) {
            if (!motor) {
                if (!LlamadasDeQml::Recoge(aparcada))
                    throw;
                return decltype(f())();
            }
            aparcada = std::current_exception();
        }
    }
    InterrumpeScript(*motor);
    return decltype(f())();
}

template<class F>
auto LlamadaScript(const QScriptable& objeto, std::exception_ptr& aparcada, F f) -> decltype(f())
{
    return LlamadaScript(objeto.engine(), aparcada, f);
}
