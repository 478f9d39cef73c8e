#pragma once

#include <QObject>
#include <QScriptClass>
#include <QScriptValue>
#include <QUrl>

class QScriptContext;

/// The script class "ZUrl", with the methods of ZUrlPrototype. It is also the form in which every QUrl passes between
/// an engine and native code.
class ZUrlClass : public QObject, public QScriptClass
{
    Q_OBJECT
public:
    explicit ZUrlClass(QScriptEngine*);
    /// The address of an instance; null for any other value.
    static QUrl* Url(const QScriptValue& instancia);
    /// What a script names as an address: one of these, or a text.
    static QUrl De(const QScriptValue&);

    QScriptValue constructor() const { return m_constructor; }
    QScriptValue newInstance(const QUrl&);
    QScriptValue newInstance(const QString& url) { return newInstance(QUrl(url)); }

    QString name() const override;
    QScriptValue prototype() const override { return m_prototype; }

private:
    static QScriptValue construct(QScriptContext*, QScriptEngine*);
    static QScriptValue toScriptValue(QScriptEngine*, const QUrl&);
    static void fromScriptValue(const QScriptValue&, QUrl&);

    QScriptValue m_prototype;
    QScriptValue m_constructor;
};

/// Gives an engine the global `ZUrl`.
void registerZUrlClass(QScriptEngine*);
