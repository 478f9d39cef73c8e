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

class QScriptValue;

/// Scripts know one kind of number. Whole ones have no decimals, others six.
inline ZCDecimal NumeroDeScript(double n)
{
    return std::trunc(n) == n && std::fabs(n) < 1e15 ? ZCDecimal(qint64(n)) : ZCDecimal(n);
}
/// Nothing gives the empty text.
ZCDato DatoDeScript(const QVariant&);

/// What a script has come to: a boolean is 1 or 0, a date a date-time; the empty value for what is neither of these, a
/// number or a text.
ZCDato ResultadoDeScript(const QScriptValue&);

/// Ends the script that has called the object.
void InterrumpeScript(const QScriptable& objeto);

/// Does what a script has asked of an object. No exception can cross the script engine: it is kept in `aparcada`, the
/// script ends, and who runs it throws the exception again. Until then nothing more is done for that script. The error
/// text of a formula only gives the neutral value; the failure of a process that it has called ends it.
///
/// When it is C++ that has asked, exceptions go their way; when it is QML, to who shows the page.
template<class F>
auto LlamadaScript(const QScriptable& objeto, std::exception_ptr& aparcada, F f) -> decltype(f())
{
    if (!aparcada || !objeto.engine()) {
        try {
            const Lectura lectura;
            const auto exigeLeido = [&] {
                if (objeto.engine() && !lectura.Completa()) // a script must not take it for nothing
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
            if (!objeto.engine()) {
                if (!LlamadasDeQml::Recoge(aparcada))
                    throw;
                return decltype(f())();
            }
            aparcada = std::current_exception();
        }
    }
    InterrumpeScript(objeto);
    return decltype(f())();
}
