/*
 * Puts a wrapper in the place of an engine's RegExp that counts how deep the brackets of a pattern
 * go before the real constructor sees it. The methods compile, match and search are wrapped too,
 * as they also make expressions from texts. Texts of up to 1000 characters are not counted, since
 * they cannot hold 1001 open brackets, and a bracket behind a backslash is skipped.
 */
#include "core/script/LimitaExpresiones.h"

#include <QCoreApplication>
#include <QScriptEngine>

/// Only what is made from texts: the expressions that stand in a script are its author's.
static const char* const limitadas = R"js((function (mensaje) {
    var maximo = 1000, Suya = RegExp, define = Object.defineProperty;
    function cabe(patron) {
        if (patron === undefined || patron instanceof Suya)
            return patron;
        var texto = String(patron);
        for (var i = 0, dentro = 0; texto.length > maximo && i < texto.length; ++i) {
            var c = texto.charAt(i);
            if (c == '\\')
                ++i;
            else if (c == ')')
                --dentro;
            else if (c == '(' && ++dentro > maximo)
                throw new SyntaxError(mensaje);
        }
        return texto;
    }
    function pon(objeto, nombre, valor) {
        define(objeto, nombre, {value: valor, writable: true, enumerable: false, configurable: true});
    }
    function limita(objeto, nombre) {
        var suya = objeto[nombre];
        pon(objeto, nombre, function (patron, marcas) { return suya.call(this, cabe(patron), marcas); });
    }
    function Limitada(patron, marcas) {
        patron = cabe(patron);
        return this instanceof Limitada ? new Suya(patron, marcas) : Suya(patron, marcas);
    }
    Limitada.prototype = Suya.prototype;
    Limitada.__proto__ = Suya;
    pon(Suya.prototype, 'constructor', Limitada);
    limita(Suya.prototype, 'compile');
    limita(String.prototype, 'match');
    limita(String.prototype, 'search');
    return Limitada;
}))js";

// The wrapper shares the prototype of the real RegExp, so instanceof still holds for expressions
// written between slashes.
void LimitaExpresiones(QScriptEngine& motor)
{
    const QString mensaje = QCoreApplication::translate(
        "FuncionesScript", "La expresión regular tiene demasiados paréntesis, unos dentro de otros");
    // Evaluating gives only a function; calling it changes the prototypes and returns the new
    // constructor. The message goes in as an argument, so quotes in a translation cannot break the
    // script.
    const QScriptValue limitada =
        motor.evaluate(QLatin1String(limitadas)).call(QScriptValue(), QScriptValueList{mensaje});
    // Hidden from for-in loops over the globals, as built-in objects are.
    motor.globalObject().setProperty(QStringLiteral("RegExp"), limitada, QScriptValue::SkipInEnumeration);
}
