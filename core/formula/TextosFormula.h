#pragma once

#include <QByteArray>
#include <QRegularExpression>
#include <QString>

#include <vector>

// Texts as built-in functions compare, match and cut them.

/// A result that is longer is an error.
constexpr int MaximoTextoFormula = 16000000;
/// Adds to a result, which must not become longer than that.
void Anade(QString& resultado, const QString& trozo);
void Anade(QString& resultado, const QStringRef& trozo);

/// In capitals and without accents; Ñ and Ç are letters of their own.
QString Plegado(const QString&);
/// The same with N~ and C~, which stand behind N and C: compared by code the keys are in Spanish order.
QString ClaveDeOrden(const QString&);
/// By these keys, then by the texts themselves: the order in which people look for names.
bool MenorEnOrden(const QString& a, const QString& b);
/// Adds bytes that compare so, of which the last alone is 0.
void PonEnOrden(const QString&, std::vector<char>& bytes);

/// Brings a position into the text and, where it would cut a surrogate pair, before or behind the pair.
int AntesDelPar(const QString&, qint64 posicion);
int TrasElPar(const QString&, qint64 posicion);

/// Compiled once and kept for a while. `entero` fits the whole text only. An invalid one is not thrown but returned.
QRegularExpression Patron(const QString& patron, bool entero = false);

/// The bytes of a text, or the text of bytes; false when the encoding is unknown or cannot hold them.
bool Codifica(const QString& texto, const QString& codificacion, QByteArray& bytes);
bool Descodifica(const QByteArray& bytes, const QString& codificacion, QString& texto);
