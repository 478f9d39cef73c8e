#include "core/script/files/ZSettings.h"

#include "core/script/LlamadaScript.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/files/FicherosScript.h"

#include <QSettings>

/// A moment that a script gives is the one that it shows.
static QVariant Valor(const QVariant& deScript)
{
    return deScript.userType() == QMetaType::QDateTime ? DatoDeScript(deScript).GetTiempo() : deScript;
}

ZSettings::ZSettings() = default;

ZSettings::ZSettings(const QString& organizacion, const QString& programa, QObject* padre) : QObject(padre)
{
    auto ajustes = std::make_unique<QSettings>(organizacion, programa);
    // The names become a path.
    if (PuedeTocar(ajustes->fileName()))
        m_ajustes = std::move(ajustes);
}

ZSettings::~ZSettings() = default;

void ZSettings::setValue(const QString& szKey, const QVariant& value)
{
    if (m_ajustes && !szKey.isEmpty())
        m_ajustes->setValue(szKey, Valor(value));
}

QVariant ZSettings::value(const QString& szKey, const QVariant& defaultValue) const
{
    if (!m_ajustes || szKey.isEmpty())
        return Valor(defaultValue);
    const QVariant guardado = m_ajustes->value(szKey, Valor(defaultValue));
    // The file has numbers and truth values as texts.
    QVariant valor = guardado;
    return guardado.type() == QVariant::String && defaultValue.isValid() && valor.convert(defaultValue.userType())
               ? valor
               : guardado;
}

static QScriptValue mySpecialZSettingsConstructor(QScriptContext* contexto, QScriptEngine* motor)
{
    const auto texto = [&](int i) {
        return i < contexto->argumentCount() ? contexto->argument(i).toString() : QString();
    };
    return motor->newQObject(new ZSettings(texto(0), texto(1)), QScriptEngine::ScriptOwnership);
}

void registerZSettingsClass(QScriptEngine* motor)
{
    RegistraClaseScript<ZSettings>(motor, "ZSettings", mySpecialZSettingsConstructor);
}

#include "moc_ZSettings.cpp"
