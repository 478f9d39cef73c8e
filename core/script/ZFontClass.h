#pragma once

#include <QFont>
#include <QObject>
#include <QScriptClass>
#include <QScriptValue>

class QScriptContext;

/// The script class "ZFont", with the methods of ZFontPrototype. It is also the form in which every QFont passes
/// between an engine and native code.
class ZFontClass : public QObject, public QScriptClass
{
    Q_OBJECT
public:
    explicit ZFontClass(QScriptEngine*);
    /// The font of an instance; null for any other value.
    static QFont* Fuente(const QScriptValue& instancia);

    QScriptValue constructor() const { return m_constructor; }
    QScriptValue newInstance(const QFont&);
    QScriptValue newInstance(const QString& family) { return newInstance(QFont(family)); }
    QScriptValue newInstance(const QString& family, int pointSize) { return newInstance(QFont(family, pointSize)); }

    QString name() const override;
    QScriptValue prototype() const override { return m_prototype; }

private:
    static QScriptValue construct(QScriptContext*, QScriptEngine*);
    static QScriptValue toScriptValue(QScriptEngine*, const QFont&);
    static void fromScriptValue(const QScriptValue&, QFont&);

    QScriptValue m_prototype;
    QScriptValue m_constructor;
};

/// Gives an engine the global `ZFont`.
void registerZFontClass(QScriptEngine*);
