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

/// The file has numbers as texts. Below such a key stand its kind and the text for which that holds, as others may
/// write there, too. A truth value stays a text: scripts compare it with "true".
static QString Clase(const QString& clave) { return clave + QLatin1String("/.clase"); }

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
    if (!m_ajustes || szKey.isEmpty())
        return;
    const QVariant valor = Valor(value);
    m_ajustes->setValue(szKey, valor);
    if (valor.type() == QVariant::Double || valor.type() == QVariant::Int)
        m_ajustes->setValue(Clase(szKey), QStringList{valor.typeName(), valor.toString()});
    else
        m_ajustes->remove(Clase(szKey));
}

QVariant ZSettings::value(const QString& szKey, const QVariant& defaultValue) const
{
    if (!m_ajustes || szKey.isEmpty())
        return Valor(defaultValue);
    const QVariant guardado = m_ajustes->value(szKey, Valor(defaultValue));
    if (guardado.type() != QVariant::String)
        return guardado;
    int tipo = defaultValue.userType();
    if (!defaultValue.isValid()) {
        const QStringList clase = m_ajustes->value(Clase(szKey)).toStringList();
        tipo = clase.value(1) == guardado.toString() ? QMetaType::type(clase.value(0).toLatin1()) : QMetaType::QString;
    }
    QVariant valor = guardado;
    return valor.convert(tipo) ? valor : guardado;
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
