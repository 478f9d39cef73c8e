/*
 * Makes fonts usable in scripts: an instance is a script object whose data holds a QFont by value,
 * and its methods come from one shared ZFontPrototype. The constructor function carries the class
 * object in its own data, where construct and the conversion from QFont look for it. The
 * conversion gets there through the global, so the class must be registered before fonts can reach
 * a script as instances.
 */
#include "core/script/ZFontClass.h"

#include "core/script/ZFontPrototype.h"

#include <QMetaEnum>
#include <QScriptContext>
#include <QScriptEngine>

Q_DECLARE_METATYPE(QFont*)

namespace {

const QString nombreClaseFont = QStringLiteral("ZFont");

ZFontClass* ClaseFontDe(const QScriptValue& constructor)
{
    return qobject_cast<ZFontClass*>(constructor.data().toQObject());
}

} // namespace

ZFontClass::ZFontClass(QScriptEngine* motor) : QObject(motor), QScriptClass(motor)
{
    qScriptRegisterMetaType<QFont>(motor, toScriptValue, fromScriptValue);
    m_prototype = motor->newQObject(new ZFontPrototype(this), QScriptEngine::QtOwnership,
                                    QScriptEngine::SkipMethodsInEnumeration | QScriptEngine::ExcludeSuperClassContents);
    m_prototype.setPrototype(
        motor->globalObject().property(QStringLiteral("Object")).property(QStringLiteral("prototype")));
    m_constructor = motor->newFunction(construct, m_prototype);
    m_constructor.setData(motor->newQObject(this));
    const QMetaObject& suyo = ZFontPrototype::staticMetaObject;
    // Starts after inherited enumerators and makes the keys constants of the constructor, so
    // ZFont.Bold is 75.
    for (int i = suyo.enumeratorOffset(); i < suyo.enumeratorCount(); ++i)
        for (int j = 0; j < suyo.enumerator(i).keyCount(); ++j)
            m_constructor.setProperty(QLatin1String(suyo.enumerator(i).key(j)), suyo.enumerator(i).value(j),
                                      QScriptValue::ReadOnly | QScriptValue::Undeletable);
}

// Points into the variant that the instance holds, not at a copy: the setters of ZFontPrototype
// write through it.
QFont* ZFontClass::Fuente(const QScriptValue& instancia) { return qscriptvalue_cast<QFont*>(instancia.data()); }

QString ZFontClass::name() const { return nombreClaseFont; }

QScriptValue ZFontClass::newInstance(const QFont& fuente)
{
    return engine()->newObject(this, engine()->newVariant(fuente));
}

QScriptValue ZFontClass::construct(QScriptContext* contexto, QScriptEngine*)
{
    ZFontClass* clase = ClaseFontDe(contexto->callee());
    if (!clase)
        return {};
    const QScriptValue argumento = contexto->argument(0);
    const QFont* fuente = Fuente(argumento);
    return fuente ? clase->newInstance(*fuente) : clase->newInstance(argumento.toString());
}

QScriptValue ZFontClass::toScriptValue(QScriptEngine* motor, const QFont& fuente)
{
    // If a script has put something else in the global, no class is found and the font goes over
    // as a plain variant.
    ZFontClass* clase = ClaseFontDe(motor->globalObject().property(nombreClaseFont));
    return clase ? clase->newInstance(fuente) : motor->newVariant(fuente);
}

void ZFontClass::fromScriptValue(const QScriptValue& valor, QFont& fuente)
{
    const QFont* propia = Fuente(valor);
    fuente = propia ? *propia : QFont();
}

void registerZFontClass(QScriptEngine* motor)
{
    motor->globalObject().setProperty(nombreClaseFont, (new ZFontClass(motor))->constructor());
}
