#pragma once

#include <QString>

class QLocale;

/// A decimal number of any length, kept as its digits. It is what the number editor counts with, so that what a person
/// sees is what is stored.
class ZCNumeroTexto
{
public:
    ZCNumeroTexto() = default;
    /// From plain text: sign, digits, a point. Null when the text is no number.
    static ZCNumeroTexto DeTexto(const QString& texto);
    /// Also with an exponent, as decimals tell themselves: 1.5E-7.
    static ZCNumeroTexto DeCientifico(const QString& texto);
    /// As people write it in a language: "-1.234,56". Separators of thousands count where thousands end: "12.50" is no
    /// number, and nor is "0.500".
    static ZCNumeroTexto DeEscrito(const QString& escrito, const QLocale& idioma);
    /// As people type it for a field with so many decimals: also with the point or comma of another language before
    /// them, "3.5". Before exactly three digits a single one parts thousands, so that "1,000" is a thousand where
    /// people write it so, and no number elsewhere. Where three decimals are allowed, "1.250" could be either, and only
    /// the decimal point of the language is one.
    static ZCNumeroTexto DeTecleado(const QString& escrito, const QLocale& idioma, int decimales);
    static ZCNumeroTexto DeDouble(double valor);

    bool EsNulo() const { return m_digitos.isEmpty(); }
    double GetDouble() const { return GetTexto().toDouble(); }
    /// Plain text without needless zeros; empty when null.
    QString GetTexto() const;
    /// With exactly so many decimals, rounded half away from zero.
    QString GetTexto(int decimales) const;

    ZCNumeroTexto Redondeado(int decimales) const;
    int GetDecimales() const { return m_decimales; }
    ZCNumeroTexto operator-() const;
    ZCNumeroTexto operator+(const ZCNumeroTexto& otro) const;
    bool operator<(const ZCNumeroTexto& otro) const;
    bool operator==(const ZCNumeroTexto& otro) const;
    bool operator!=(const ZCNumeroTexto& otro) const { return !(*this == otro); }

private:
    QString DigitosCon(int decimales) const;
    void Normaliza();

    bool m_negativo = false;
    QString m_digitos;   ///< without leading zeros, "0" for zero
    int m_decimales = 0; ///< so many of the digits stand after the point
};
