#pragma once

#include <QObject>
#include <QScriptClass>
#include <QScriptString>
#include <QScriptValue>

class QScriptContext;

/// The script class "ZByteArray": bytes by index, a writable length, and the methods of ZByteArrayPrototype. It is also
/// the form in which every QByteArray passes between an engine and native code.
class ZByteArrayClass : public QObject, public QScriptClass
{
    Q_OBJECT
public:
    /// No array of a script gets longer.
    static constexpr int tamanoMaximo = 1 << 30;

    explicit ZByteArrayClass(QScriptEngine*);
    /// The bytes of an instance; null for any other value.
    static QByteArray* Bytes(const QScriptValue& instancia);

    QScriptValue constructor() const { return m_constructor; }
    QScriptValue newInstance(int size);
    QScriptValue newInstance(const QByteArray&);

    QueryFlags queryProperty(const QScriptValue& object, const QScriptString& name, QueryFlags flags,
                             uint* id) override;
    QScriptValue property(const QScriptValue& object, const QScriptString& name, uint id) override;
    void setProperty(QScriptValue& object, const QScriptString& name, uint id, const QScriptValue& value) override;
    QScriptValue::PropertyFlags propertyFlags(const QScriptValue& object, const QScriptString& name, uint id) override;
    QScriptClassPropertyIterator* newIterator(const QScriptValue& object) override;
    QString name() const override;
    QScriptValue prototype() const override { return m_prototype; }

private:
    static QScriptValue construct(QScriptContext*, QScriptEngine*);
    static QScriptValue toScriptValue(QScriptEngine*, const QByteArray&);
    static void fromScriptValue(const QScriptValue&, QByteArray&);
    /// New bytes are zero, and the engine is told what they cost.
    void resize(QByteArray&, int size);

    QScriptString m_length;
    QScriptValue m_prototype;
    QScriptValue m_constructor;
};

/// Gives an engine the global `ZByteArray`.
void registerZByteArrayClass(QScriptEngine*);
