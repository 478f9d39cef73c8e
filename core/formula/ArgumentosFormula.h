#pragma once

#include "core/values/ZCDato.h"

#include <QList>
#include <QLocale>
#include <QString>
#include <QStringList>

// How built-in functions read values. They are strict where ZCDato is lenient: "12abc" is no number, 15/3/26 no date.

/// Brings a value to the type of a letter of FuncionFormula; false when it is not, from end to end, one of that type.
bool ConvierteArgumento(char letra, ZCDato&);

/// 0.25 or 100 (never 1E+2), 2026-03-15, 08:05:00, 2026-03-15T08:05:00; a null date is "".
QString TextoPlano(const ZCDato&);
/// In which functions write and read numbers and dates for people. Who has chosen none gets Spanish.
const QLocale& IdiomaDeFormulas();

// The plain written forms, in whole. The result is not touched when the text is another.
/// Digits with a point and a sign, no exponent.
bool LeeNumero(const QString&, ZCDecimal&);
/// 2026-03-15 or 15/3/2026
bool LeeFecha(const QString&, QDate&);
/// 8:05 or 8:05:30
bool LeeHora(const QString&, QTime&);
/// A date, "T" or a blank, and a time; or a date alone.
bool LeeTiempo(const QString&, QDateTime&);

/// A list is a text with ";" between the items, "" has none; inside an item a backslash stands before ";" and itself.
QString UneLista(const QList<ZCDato>&);
QString UneTextos(const QStringList&);
/// The items as they are written, without the blanks around them.
QStringList ParteTextos(const QString&);
/// Items are numbers when all that are not blank are written as TextoPlano writes numbers (more final zeros do no
/// harm), likewise dates, times and date-times; else texts. A blank item is "".
QList<ZCDato> ParteLista(const QString&);
