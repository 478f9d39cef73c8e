#pragma once

#include "core/kinds/Campo.h"

#include <QPair>
#include <QVector>

#include <functional>

/// How well a text answers the one that is looked for. From `parecidoPlegado` on it is the whole of it.
enum EParecido : int {
    parecidoNada,
    parecidoDentro,     ///< its words stand somewhere in it
    parecidoComienzo,   ///< it begins so
    parecidoPlegado,    ///< but for accents, and for letters that the alphabet lacks
    parecidoMayusculas, ///< but for capitals
    parecidoIgual
};

/// `alfabeto` is that of the index by which it was found. It does not look inside the text.
EParecido Parecido(const QString& buscado, const QString& hallado, EMITipoCampo alfabeto = tcAlfaUtf16);

/// Which letters a field of texts can hold, but for capitals and accents that its alphabet folds; null for all.
std::function<bool(QChar)> LetrasDelAlfabeto(EMITipoCampo);

/// All that counts as the same letter but for capitals and accents, as runs from one character to another in the order
/// of an alphabet that keeps them apart; none for the others.
QVector<QPair<QChar, QChar>> TramosDeLetra(QChar letra, EMITipoCampo alfabeto);
