/*
 * Turns a QUrl into a script object whose internal data is a variant with the address. The
 * constructor function carries the ZUrlClass as its own data, and the static callbacks find the
 * class there. Conversions registered for QUrl make the slots of other script classes take and
 * return such objects.
 */
#include "core/script/types/ZUrlClass.h"

#include "core/script/types/ZUrlPrototype.h"

#include <QScriptContext>
#include <QScriptEngine>

Q_DECLARE_METATYPE(QUrl*)

namespace {

const QString nombreClaseUrl = QStringLiteral("ZUrl");

ZUrlClass* ClaseUrlDe(const QScriptValue& constructor)
{
    return qobject_cast<ZUrlClass*>(constructor.data().toQObject());
}

} // namespace

ZUrlClass::ZUrlClass(QScriptEngine* motor) : QObject(motor), QScriptClass(motor)
{
    qScriptRegisterMetaType<QUrl>(motor, toScriptValue, fromScriptValue);
    m_prototype = motor->newQObject(new ZUrlPrototype(this), QScriptEngine::QtOwnership,
                                    QScriptEngine::SkipMethodsInEnumeration | QScriptEngine::ExcludeSuperClassContents);
    // Gives instances the methods of Object too, in place of those of the default QObject
    // prototype.
    m_prototype.setPrototype(
        motor->globalObject().property(QStringLiteral("Object")).property(QStringLiteral("prototype")));
    m_constructor = motor->newFunction(construct, m_prototype);
    m_constructor.setData(motor->newQObject(this));
}

// Points into the variant inside the instance, so writing through it changes the script's object.
// Do not keep it longer than the instance.
QUrl* ZUrlClass::Url(const QScriptValue& instancia) { return qscriptvalue_cast<QUrl*>(instancia.data()); }

QUrl ZUrlClass::De(const QScriptValue& valor)
{
    const QUrl* propia = Url(valor);
    return propia ? *propia : QUrl(valor.toString());
}

QString ZUrlClass::name() const { return nombreClaseUrl; }

QScriptValue ZUrlClass::newInstance(const QUrl& url) { return engine()->newObject(this, engine()->newVariant(url)); }

QScriptValue ZUrlClass::construct(QScriptContext* contexto, QScriptEngine*)
{
    ZUrlClass* clase = ClaseUrlDe(contexto->callee());
    return clase ? clase->newInstance(De(contexto->argument(0))) : QScriptValue();
}

QScriptValue ZUrlClass::toScriptValue(QScriptEngine* motor, const QUrl& url)
{
    // A script that has put something else in the global `ZUrl` gets a plain variant.
    ZUrlClass* clase = ClaseUrlDe(motor->globalObject().property(nombreClaseUrl));
    return clase ? clase->newInstance(url) : motor->newVariant(url);
}

void ZUrlClass::fromScriptValue(const QScriptValue& valor, QUrl& url)
{
    // Unlike De, this parses no text: a string becomes an empty QUrl.
    const QUrl* propia = Url(valor);
    url = propia ? *propia : QUrl();
}

void registerZUrlClass(QScriptEngine* motor)
{
    motor->globalObject().setProperty(nombreClaseUrl, (new ZUrlClass(motor))->constructor());
}

#include "moc_ZUrlClass.cpp"
