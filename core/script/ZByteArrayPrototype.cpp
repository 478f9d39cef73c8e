/*
 * Carries out the methods that scripts call on a byte array, on the bytes that ZByteArrayClass
 * keeps in the script's `this`. Those that change it go through Cambia(), which checks the coming
 * size, applies a lambda to the stored bytes, reports growth to the engine and returns `this` for
 * chaining. Those that only read work on the copy from Bytes(), which is empty when `this` holds
 * none. QByteArray arguments and results are converted by the functions that ZByteArrayClass
 * registers, so a returned one reaches the script as a new array.
 */
#include "core/script/ZByteArrayPrototype.h"

#include "core/script/ZByteArrayClass.h"
#include "core/values/Flujo.h"

#include <QScriptEngine>

QByteArray* ZByteArrayPrototype::Propios() const { return ZByteArrayClass::Bytes(thisObject()); }

QByteArray ZByteArrayPrototype::Bytes() const
{
    // The copy shares its data until one side changes, so taking it costs little even for large
    // arrays.
    const QByteArray* bytes = Propios();
    return bytes ? *bytes : QByteArray();
}

/// Changes the bytes of `this`, unless they would become longer than an array may be, and returns `this`.
template<class F>
QScriptValue ZByteArrayPrototype::Cambia(qint64 tamano, F cambia)
{
    QByteArray* bytes = Propios();
    // `tamano` is the resulting size or an upper bound of it, and has to be known before the
    // change. Callers pass 0 where the result cannot grow past the limit.
    if (bytes && tamano <= ZByteArrayClass::tamanoMaximo) {
        const int antes = bytes->size();
        cambia(*bytes);
        // Only growth is reported; a shorter result counts as 0.
        engine()->reportAdditionalMemoryCost(qMax(0, bytes->size() - antes));
    }
    return thisObject();
}

// What changes the array

QScriptValue ZByteArrayPrototype::append(const QByteArray& other)
{
    // The sum is made in 64 bits: two arrays of 2^30 bytes would overflow an int.
    return Cambia(qint64(Bytes().size()) + other.size(), [&](QByteArray& b) { b.append(other); });
}

void ZByteArrayPrototype::chop(int n)
{
    Cambia(0, [&](QByteArray& b) { b.chop(n); });
}

void ZByteArrayPrototype::clear()
{
    Cambia(0, [](QByteArray& b) { b.clear(); });
}

QScriptValue ZByteArrayPrototype::fill(char ch, int nSize)
{
    // With the default of -1 Qt keeps the present size, and -1 passes the check as well.
    return Cambia(nSize, [&](QByteArray& b) { b.fill(ch, nSize); });
}

QScriptValue ZByteArrayPrototype::fromBase64(const QByteArray& base64)
{
    // Decoding gives fewer bytes than the text has, and the text is itself an array, so no size
    // need be checked.
    return Cambia(0, [&](QByteArray& b) { b = QByteArray::fromBase64(base64); });
}

QScriptValue ZByteArrayPrototype::fromHex(const QByteArray& hex)
{
    return Cambia(0, [&](QByteArray& b) { b = QByteArray::fromHex(hex); });
}

QScriptValue ZByteArrayPrototype::insert(int nPos, const QByteArray& other)
{
    // Behind the end Qt fills the gap with spaces, so the size counts from the greater of the two:
    // inserting 4 bytes at 10 into an array of 3 gives 14.
    return Cambia(qint64(qMax(nPos, Bytes().size())) + other.size(), [&](QByteArray& b) { b.insert(nPos, other); });
}

QScriptValue ZByteArrayPrototype::prepend(const QByteArray& other)
{
    return Cambia(qint64(Bytes().size()) + other.size(), [&](QByteArray& b) { b.prepend(other); });
}

QScriptValue ZByteArrayPrototype::remove(int nPos, int nLen)
{
    return Cambia(0, [&](QByteArray& b) { b.remove(nPos, nLen); });
}

QScriptValue ZByteArrayPrototype::replace(int nPos, int nLen, const QByteArray& baSustituto)
{
    // An upper bound, as the removed bytes are not subtracted: replacing 2 of 5 bytes by 4 is
    // checked as 9 and gives 7.
    return Cambia(qint64(qMax(nPos, Bytes().size())) + baSustituto.size(), [&](QByteArray& b) {
        if (nPos >= 0) // Qt would write before the array
            b.replace(nPos, nLen, baSustituto);
    });
}

void ZByteArrayPrototype::resize(int nSize)
{
    // Unlike ZByteArrayClass::resize(), the lambda reports no cost, since Cambia() does. A
    // negative size empties the array.
    Cambia(nSize, [&](QByteArray& b) {
        const int antes = b.size();
        b.resize(nSize);
        if (nSize > antes)
            std::fill(b.begin() + antes, b.end(), '\0');
    });
}

void ZByteArrayPrototype::setText(const QString& szText)
{
    // Latin-1 takes one byte for each UTF-16 unit, so the length of the text is the size.
    Cambia(szText.size(), [&](QByteArray& b) { b = szText.toLatin1(); });
}

void ZByteArrayPrototype::truncate(int nPos)
{
    Cambia(0, [&](QByteArray& b) { b.truncate(nPos); });
}

// What only reads it

bool ZByteArrayPrototype::contains(const QByteArray& other) const { return Bytes().contains(other); }
int ZByteArrayPrototype::count(const QByteArray& other) const
{
    return other.isEmpty() ? 0 : Bytes().count(other); // Qt would find nothing without end
}
bool ZByteArrayPrototype::endsWith(const QByteArray& other) const { return Bytes().endsWith(other); }
bool ZByteArrayPrototype::equals(const QByteArray& other) const { return Bytes() == other; }
int ZByteArrayPrototype::indexOf(const QByteArray& other, int nFrom) const { return Bytes().indexOf(other, nFrom); }
bool ZByteArrayPrototype::isEmpty() const { return Bytes().isEmpty(); }
bool ZByteArrayPrototype::isNull() const { return Bytes().isNull(); }
int ZByteArrayPrototype::lastIndexOf(const QByteArray& other, int nFrom) const
{
    return Bytes().lastIndexOf(other, nFrom);
}
QByteArray ZByteArrayPrototype::left(int nLen) const { return Bytes().left(nLen); }
QByteArray ZByteArrayPrototype::mid(int nPos, int nLen) const { return Bytes().mid(nPos, nLen); }
QByteArray ZByteArrayPrototype::right(int nLen) const { return Bytes().right(nLen); }
QByteArray ZByteArrayPrototype::simplified() const { return Bytes().simplified(); }
bool ZByteArrayPrototype::startsWith(const QByteArray& other) const { return Bytes().startsWith(other); }
QByteArray ZByteArrayPrototype::toLower() const { return Bytes().toLower(); }
QByteArray ZByteArrayPrototype::toUpper() const { return Bytes().toUpper(); }
QByteArray ZByteArrayPrototype::trimmed() const { return Bytes().trimmed(); }

QByteArray ZByteArrayPrototype::repeated(int nVeces) const
{
    const QByteArray bytes = Bytes();
    // The product needs 64 bits: 2^20 bytes repeated 2048 times would be 2^31, above the limit,
    // and gives an empty array. So does a count of zero or less.
    return qint64(bytes.size()) * nVeces <= ZByteArrayClass::tamanoMaximo ? bytes.repeated(nVeces) : QByteArray();
}

QByteArray ZByteArrayPrototype::toBase64() const
{
    const QByteArray bytes = Bytes();
    // Base64 makes 4 characters of each 3 bytes, so 805306368 bytes give exactly the limit of
    // 2^30. Dividing first keeps the bound within an int.
    return bytes.size() <= ZByteArrayClass::tamanoMaximo / 4 * 3 ? bytes.toBase64() : QByteArray();
}

QByteArray ZByteArrayPrototype::toHex() const
{
    const QByteArray bytes = Bytes();
    // Two digits for each byte, hence half the limit.
    return bytes.size() <= ZByteArrayClass::tamanoMaximo / 2 ? bytes.toHex() : QByteArray();
}

// Only the pointer is handed on, so the text ends at the first zero byte: 65, 0, 66 gives "A".
QString ZByteArrayPrototype::toLatin1String() const { return QString::fromLatin1(Bytes().constData()); }
// Gives the inner variant that holds the bytes, not a ZByteArray.
QScriptValue ZByteArrayPrototype::valueOf() const { return thisObject().data(); }
QByteArray ZByteArrayPrototype::compress(int nCompressionLevel) const { return qCompress(Bytes(), nCompressionLevel); }

QByteArray ZByteArrayPrototype::uncompress() const
{
    QByteArray datos;
    // On failure whatever has been written to `datos` is dropped.
    return Descomprime(Bytes(), datos) ? datos : QByteArray();
}
