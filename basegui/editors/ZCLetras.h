#pragma once

#include <QString>

#include <functional>

/// What a field can hold, for the editors in which people write it as a text.
struct ZCLetras
{
    int longitud = 0;                  ///< 0 for any
    std::function<bool(QChar)> admite; ///< null for all
    /// For a field that is no text: why this is no value of it, as a sentence; empty when it is one.
    std::function<QString(const QString&)> lee = nullptr;

    /// A letter that only looks different from one that the field has becomes that: an apostrophe of a word processor,
    /// a dash, a hard space.
    void Iguala(QString& texto) const;
    /// Why a text does not fit, as a sentence; empty when it does.
    QString Motivo(const QString& texto) const;
};
