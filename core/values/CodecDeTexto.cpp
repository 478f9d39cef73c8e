/*
 * Settles which codec reads or writes a text where Latin-1, Windows-1252, ASCII and UTF-8 may be
 * confused. Two functions serve the single-byte codecs, one by swapping the codec, the other the
 * characters. The third decodes a file as UTF-8 and weighs good letters against bad ones.
 */
#include "core/values/CodecDeTexto.h"

#include <QFile>
#include <QFileInfo>
#include <QTextCodec>

#include <algorithm>
#include <memory>

QTextCodec* ConTodosLosSignos(QTextCodec* pedido)
{
    constexpr int mibLatin1 = 4;
    return pedido->mibEnum() == mibLatin1 ? QTextCodec::codecForName("windows-1252") : pedido;
}

// U+0080 becomes "€", which Windows-1252 writes as the byte 0x80.
QString ConSusCodigos(const QString& texto, const QTextCodec* codec)
{
    constexpr int mibWindows1252 = 2252;
    QString suyo = texto;
    if (codec->mibEnum() == mibWindows1252)
        for (QChar& c : suyo)
            if (c.unicode() >= 0x80 && c.unicode() < 0xa0)
                c = codec->toUnicode(QByteArray(1, char(c.unicode()))).at(0);
    return suyo;
}

QTextCodec* CodecParaLeer(const QString& ruta, QTextCodec* pedido)
{
    constexpr int mibAscii = 3, mibUtf8 = 106, deUnaVez = 1 << 16;
    QFile fichero(ruta);
    if (!pedido || (pedido->mibEnum() != mibUtf8 && pedido->mibEnum() != mibAscii) || !QFileInfo(ruta).isFile() ||
        !fichero.open(QIODevice::ReadOnly))
        return pedido;
    QTextCodec* const utf8 = QTextCodec::codecForMib(mibUtf8);
    QByteArray bytes = fichero.read(deUnaVez);
    if (QTextCodec::codecForUtfText(bytes, nullptr))
        return utf8;
    // One decoder serves all blocks, since it keeps a letter that the end of a block cuts in two.
    const std::unique_ptr<QTextDecoder> lector(utf8->makeDecoder());
    qint64 malas = 0, buenas = 0;
    const auto cuenta = [&](const QString& texto) {
        constexpr ushort ultimaAscii = 0x7f;
        const auto fuera =
            std::count_if(texto.begin(), texto.end(), [](QChar letra) { return letra.unicode() > ultimaAscii; });
        const auto suyas = texto.count(QChar::ReplacementCharacter);
        malas += suyas;
        buenas += fuera - suyas;
    };
    for (; !bytes.isEmpty(); bytes = fichero.read(deUnaVez))
        cuenta(lector->toUnicode(bytes));
    cuenta(lector->toUnicode("\n")); // or a bad letter at the very end would still be waiting for its rest
    // "año" in Windows-1252 gives one bad letter and no good one, so that codec wins; a tie stays
    // UTF-8.
    return lector->hasFailure() && malas > buenas ? QTextCodec::codecForName("windows-1252") : utf8;
}
