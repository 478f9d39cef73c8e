#pragma once

class QString;
class QTextCodec;

/// For ISO-8859-1 Windows-1252, which has the same letters, and "€", "–" and quotation marks besides.
QTextCodec* ConTodosLosSignos(QTextCodec* pedido);
/// For a text that goes out in such a codec: the codes from 128 to 159, which devices understand, remain single bytes.
QString ConSusCodigos(const QString& texto, const QTextCodec*);
/// As what a text file is to be read: in the codec that was asked for, or in Windows-1252 when that is UTF-8 and the
/// file is not. Mere ASCII, as a system without a language has it, counts as UTF-8. A few bad bytes do not spoil a file
/// in UTF-8, and what begins with a byte-order mark says itself what it is.
QTextCodec* CodecParaLeer(const QString& ruta, QTextCodec* pedido);
