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
    /// Puts letters that the field has in place of those that only look different.
    std::function<void(QString&)> iguala = nullptr;

    /// Why a text does not fit, as a sentence; empty when it does.
    QString Motivo(const QString& texto) const;
};
