#pragma once

#include <QDoubleValidator>

/// A zoom in percent, from 1 to 1000, with or without its sign.
class ZoomFactorValidator : public QDoubleValidator
{
public:
    explicit ZoomFactorValidator(QObject* padre);

    State validate(QString& texto, int& posicion) const override;
    /// The nearest that there is.
    void fixup(QString& texto) const override;

    /// The number in a text, with either decimal sign.
    static double DeTexto(const QString& texto, bool& bien);
};
