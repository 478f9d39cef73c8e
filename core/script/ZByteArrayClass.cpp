/*
 * Makes byte arrays usable in scripts as objects with numeric indexes and a length. Each instance
 * is a script object whose data is a variant holding a QByteArray; the property handlers, the
 * iterator and the prototype's methods reach those bytes in place through Bytes(), which gives
 * null for any other value. The class object belongs to the engine and is stored in the data of
 * its constructor function. From there the static callbacks find it again: construct() through the
 * callee, toScriptValue() through the global under the class name, which registerZByteArrayClass()
 * sets.
 */
#include "core/script/ZByteArrayClass.h"

#include "core/script/ZByteArrayPrototype.h"

#include <QScriptClassPropertyIterator>
#include <QScriptContext>
#include <QScriptEngine>

Q_DECLARE_METATYPE(QByteArray*)

namespace {

/// Gives the indexes of an instance, never its length.
class ZByteArrayClassPropertyIterator : public QScriptClassPropertyIterator
{
public:
    explicit ZByteArrayClassPropertyIterator(const QScriptValue& instancia) : QScriptClassPropertyIterator(instancia) {}

    // The size is read anew at each call, so a loop also ends properly when its body shortens the
    // array.
    bool hasNext() const override { return m_index < Tamano(); }
    void next() override { m_last = m_index++; }
    bool hasPrevious() const override { return m_index > 0; }
    void previous() override { m_last = --m_index; }
    void toFront() override
    {
        m_index = 0;
        m_last = -1;
    }
    void toBack() override
    {
        m_index = Tamano();
        m_last = -1;
    }
    QScriptString name() const override { return object().engine()->toStringHandle(QString::number(m_last)); }
    uint id() const override { return uint(m_last); }

private:
    int Tamano() const
    {
        const QByteArray* bytes = ZByteArrayClass::Bytes(object());
        return bytes ? bytes->size() : 0;
    }

    // m_index is the position between elements, m_last the element just passed, which name() and
    // id() report; -1 before the first step. After two calls of next() they are 2 and 1, and
    // previous() then makes both 1.
    int m_index = 0;
    int m_last = -1;
};

const QString nombreClaseBytes = QStringLiteral("ZByteArray");

ZByteArrayClass* ClaseBytesDe(const QScriptValue& constructor)
{
    // Null when the value carries no such object, for instance after a script has put something
    // else in the global's place.
    return qobject_cast<ZByteArrayClass*>(constructor.data().toQObject());
}

} // namespace

ZByteArrayClass::ZByteArrayClass(QScriptEngine* motor)
    : QObject(motor), QScriptClass(motor), m_length(motor->toStringHandle(QStringLiteral("length")))
{
    // From here on the engine uses these two functions wherever a QByteArray is an argument or a
    // result of native code.
    qScriptRegisterMetaType<QByteArray>(motor, toScriptValue, fromScriptValue);
    // The prototype object is a child of this class object, which deletes it, so the engine must
    // not.
    m_prototype = motor->newQObject(new ZByteArrayPrototype(this), QScriptEngine::QtOwnership,
                                    QScriptEngine::SkipMethodsInEnumeration | QScriptEngine::ExcludeSuperClassContents);
    m_prototype.setPrototype(
        motor->globalObject().property(QStringLiteral("Object")).property(QStringLiteral("prototype")));
    m_constructor = motor->newFunction(construct, m_prototype);
    // construct() is static and has no other way to its class object.
    m_constructor.setData(motor->newQObject(this));
}

QByteArray* ZByteArrayClass::Bytes(const QScriptValue& instancia)
{
    // The cast to a pointer gives the address of the array inside the variant, not a copy, so
    // writing through it changes the instance.
    return qscriptvalue_cast<QByteArray*>(instancia.data());
}

QString ZByteArrayClass::name() const { return nombreClaseBytes; }

QScriptValue ZByteArrayClass::newInstance(int size)
{
    // A negative size or one above the limit gives an empty array, not an error.
    return newInstance(QByteArray(size > tamanoMaximo ? 0 : qMax(0, size), '\0'));
}

QScriptValue ZByteArrayClass::newInstance(const QByteArray& bytes)
{
    engine()->reportAdditionalMemoryCost(bytes.size()); // so that large arrays are collected in time
    return engine()->newObject(this, engine()->newVariant(bytes));
}

QScriptValue ZByteArrayClass::construct(QScriptContext* contexto, QScriptEngine*)
{
    ZByteArrayClass* clase = ClaseBytesDe(contexto->callee());
    if (!clase)
        return {};
    // An instance as argument is copied; anything else counts as a size. A missing argument
    // converts to 0 and gives an empty array.
    const QScriptValue argumento = contexto->argument(0);
    const QByteArray* bytes = Bytes(argumento);
    return bytes ? clase->newInstance(*bytes) : clase->newInstance(argumento.toInt32());
}

QScriptValue ZByteArrayClass::toScriptValue(QScriptEngine* motor, const QByteArray& bytes)
{
    ZByteArrayClass* clase = ClaseBytesDe(motor->globalObject().property(nombreClaseBytes));
    return clase ? clase->newInstance(bytes) : motor->newVariant(bytes);
}

void ZByteArrayClass::fromScriptValue(const QScriptValue& valor, QByteArray& bytes)
{
    // Only instances carry bytes: a plain string passed where native code takes a QByteArray
    // arrives as an empty one.
    const QByteArray* propios = Bytes(valor);
    bytes = propios ? *propios : QByteArray();
}

void ZByteArrayClass::resize(QByteArray& bytes, int size)
{
    const int antes = bytes.size();
    if (size > tamanoMaximo)
        return;
    // Qt takes a negative size as 0 and leaves added bytes uninitialised, hence the fill below.
    bytes.resize(size);
    if (size > antes) {
        std::fill(bytes.begin() + antes, bytes.end(), '\0');
        engine()->reportAdditionalMemoryCost(size - antes);
    }
}

// Properties

QScriptClass::QueryFlags ZByteArrayClass::queryProperty(const QScriptValue& object, const QScriptString& name,
                                                        QueryFlags flags, uint* id)
{
    const QByteArray* bytes = Bytes(object);
    if (!bytes)
        return {};
    if (name == m_length)
        return flags;
    bool esIndice = false;
    *id = name.toArrayIndex(&esIndice);
    if (!esIndice)
        return {};
    // Past the end only reading is declined; writing stays with this class, so that setProperty()
    // can lengthen the array. With 3 bytes, reading index 3 goes on to the prototype, while
    // writing it arrives here.
    return *id < uint(bytes->size()) ? flags : flags & ~QueryFlags(HandlesReadAccess);
}

QScriptValue ZByteArrayClass::property(const QScriptValue& object, const QScriptString& name, uint id)
{
    const QByteArray* bytes = Bytes(object);
    if (!bytes)
        return {};
    if (name == m_length)
        return bytes->size();
    // Through uchar a byte reads as 0 to 255; a signed char would turn 255 into -1.
    return id < uint(bytes->size()) ? QScriptValue(uint(uchar(bytes->at(int(id))))) : QScriptValue();
}

void ZByteArrayClass::setProperty(QScriptValue& object, const QScriptString& name, uint id, const QScriptValue& value)
{
    QByteArray* bytes = Bytes(object);
    if (!bytes)
        return;
    // Assigning the length cuts or lengthens the array.
    if (name == m_length) {
        resize(*bytes, value.toInt32());
    } else if (id < uint(tamanoMaximo)) {
        // The bound above keeps id + 1 within what resize() accepts, so the write always finds its
        // byte. Writing index 5 of 3 bytes makes 6, with 3 and 4 zero. Only the low eight bits are
        // kept: 300 is stored as 44.
        if (id >= uint(bytes->size()))
            resize(*bytes, int(id) + 1);
        (*bytes)[int(id)] = char(value.toInt32());
    }
}

QScriptValue::PropertyFlags ZByteArrayClass::propertyFlags(const QScriptValue&, const QScriptString& name, uint)
{
    return name == m_length ? QScriptValue::Undeletable | QScriptValue::SkipInEnumeration : QScriptValue::Undeletable;
}

QScriptClassPropertyIterator* ZByteArrayClass::newIterator(const QScriptValue& object)
{
    return new ZByteArrayClassPropertyIterator(object);
}

void registerZByteArrayClass(QScriptEngine* motor)
{
    motor->globalObject().setProperty(nombreClaseBytes, (new ZByteArrayClass(motor))->constructor());
}
