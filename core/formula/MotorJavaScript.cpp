#include "core/formula/MotorJavaScript.h"

#include "core/formula/ZCCalculador.h"
#include "core/formula/ZCFormula.h"
#include "core/script/AppGlobalForJavaScript.h"

#include <QRegularExpression>
#include <QScriptEngine>

QString MotorJavaScript::ErrorDeSintaxis(const QString& cuerpo)
{
    // Lines that bring in other files are no JavaScript; they stand at the beginning.
    static const QRegularExpression includes(QStringLiteral("\\A(?:\\s*#include[^\\n]*(?:\\n|\\z))+"));
    QString texto = cuerpo;
    const QString cabecera = includes.match(texto).captured();
    texto.replace(0, cabecera.size(), QString(cabecera.count(QLatin1Char('\n')), QLatin1Char('\n')));

    const QScriptSyntaxCheckResult resultado = QScriptEngine::checkSyntax(texto);
    if (resultado.state() == QScriptSyntaxCheckResult::Valid)
        return QString();
    const QString mensaje =
        resultado.errorMessage().isEmpty() ? ZCCalculador::tr("Texto incompleto") : resultado.errorMessage();
    return ZCCalculador::tr("Error en script: %1\n%2")
        .arg(mensaje, ZCCalculador::tr("Línea %1").arg(resultado.errorLineNumber()));
}

ZCDato ZCCalculador::CalcularJavaScript(const ZCFormula&, QString* error)
{
    if (error)
        *error = tr("Error: Las fórmulas en JavaScript no están disponibles");
    return ZCDato();
}

QObject* ZCCalculador::GetAppForJavaScript() { return GetAppGlobalForJavaScript(); }
