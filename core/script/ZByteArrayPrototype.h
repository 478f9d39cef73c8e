#pragma once

#include <QByteArray>
#include <QObject>
#include <QScriptValue>
#include <QScriptable>

/// The methods of a script's ZByteArray, each on the bytes of `this`. They are those of QByteArray unless told. A size
/// above ZByteArrayClass::tamanoMaximo changes nothing; on an object without bytes they answer neutrally.
class ZByteArrayPrototype : public QObject, protected QScriptable
{
    Q_OBJECT
public:
    using QObject::QObject;

public slots:
    QScriptValue append(const QByteArray& other);
    void chop(int n);
    void clear();
    bool contains(const QByteArray& other) const;
    int count(const QByteArray& other) const;
    bool endsWith(const QByteArray& other) const;
    bool equals(const QByteArray& other) const;
    QScriptValue fill(char ch, int nSize = -1);
    QScriptValue fromBase64(const QByteArray& base64);
    QScriptValue fromHex(const QByteArray& hex);
    int indexOf(const QByteArray& other, int nFrom = 0) const;
    QScriptValue insert(int nPos, const QByteArray& other);
    bool isEmpty() const;
    bool isNull() const;
    /// Searches back from `nFrom`: without it only at the very start.
    int lastIndexOf(const QByteArray& other, int nFrom = 0) const;
    QByteArray left(int nLen) const;
    QByteArray mid(int nPos, int nLen = -1) const;
    QScriptValue prepend(const QByteArray& other);
    QScriptValue remove(int nPos, int nLen);
    QByteArray repeated(int nVeces) const;
    QScriptValue replace(int nPos, int nLen, const QByteArray& baSustituto);
    void resize(int nSize);
    QByteArray right(int nLen) const;
    void setText(const QString& szText);
    QByteArray simplified() const;
    bool startsWith(const QByteArray& other) const;
    QByteArray toBase64() const;
    QByteArray toHex() const;
    QByteArray toLower() const;
    QByteArray toUpper() const;
    QByteArray trimmed() const;
    void truncate(int nPos);
    QString toLatin1String() const;
    QScriptValue valueOf() const;
    QByteArray compress(int nCompressionLevel = -1) const;
    /// Empty for what is not compressed.
    QByteArray uncompress() const;

private:
    /// Null on an object that holds none.
    QByteArray* Propios() const;
    QByteArray Bytes() const;
    template<class F>
    QScriptValue Cambia(qint64 tamano, F cambia);
};
