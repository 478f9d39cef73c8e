#pragma once

#include <QList>
#include <QString>
#include <QStringList>

#include <functional>

/// Vowels without their accents. The byte forms read Latin-1 and leave ã, å and õ alone; the others fold them too.
char QuitarAcentos(char c);
QChar QuitarAcentos(QChar c);
void QuitarAcentos(QByteArray& texto);
void QuitarAcentos(QString& texto);

/// What looks the same becomes the same text: accents are one with their letter, hard spaces are spaces, and letters
/// that nobody sees go. One that is not admitted becomes what looks like it: an apostrophe of a word processor, a dash.
/// Null admits all.
void IgualaLetras(QString& texto, const std::function<bool(QChar)>& admite);

/// By UTF-16 code units.
void MakeReverse(QString& texto);

/// Where to cut `texto` at or before `posicion` so that no word is split; a single word longer than that is cut.
int PosicionParaCortarPalabrasEnteras(const QString& texto, int posicion);
/// A to Z and 0 to 9 in either case, ç and ñ; no accented vowel.
bool IsCharValidoPalabra(QChar c);

/// Splits nothing: the list stays as it is.
inline void PartirFrase(const QString&, QStringList&) {}

/// Start of every occurrence; occurrences do not overlap, and an empty search text has none.
bool BuscarEnScriptText(const QString& texto, const QString& buscado, QList<int>& posiciones, Qt::CaseSensitivity);
/// `posiciones` tells where the replacements stand in the new text. They are not searched again.
bool ReemplazarEnScriptText(QString& texto, const QString& buscado, QList<int>& posiciones, Qt::CaseSensitivity,
                            const QString& nuevo);
