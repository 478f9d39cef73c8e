#pragma once

#include "core/values/ZCDecimal.h"

#include <QDate>
#include <QDateTime>
#include <QString>
#include <QTime>

#include <variant>

class QDataStream;
class QLocale;
class QVariant;

/// The value that travels wherever a single datum does: a field, a formula's operand and result, a variable, a
/// parameter. It holds one number, text, date, time or date-time and converts it on demand; what cannot be converted is
/// 0, "" or null. Operators work in the type of the left value and convert the right one.
class ZCDato
{
public:
    enum Tipo { Numero, Texto, Fecha, Hora, Tiempo };

    /// The number 0.
    ZCDato() = default;
    ZCDato(int n) : m_valor(ZCDecimal(n)) {}
    ZCDato(unsigned int n) : m_valor(ZCDecimal(n)) {}
    ZCDato(long long n) : m_valor(ZCDecimal(n)) {}
    ZCDato(unsigned long long n) : m_valor(ZCDecimal(n)) {}
    ZCDato(const ZCDecimal& n) : m_valor(n) {}
    ZCDato(bool si) : m_valor(ZCDecimal(si ? 1 : 0)) {}
    ZCDato(const QString& texto) : m_valor(texto) {}
    ZCDato(const QDate& fecha) : m_valor(fecha) {}
    ZCDato(const QTime& hora) : m_valor(hora) {}
    ZCDato(const QDateTime& tiempo) : m_valor(tiempo) {}
    /// Booleans and numbers give a number (a double keeps 6 decimals), texts, dates, times and date-times their own
    /// type, everything else the number 0.
    ZCDato(const QVariant& valor);
    /// A pointer would count as a bool.
    template<class T>
    ZCDato(T*) = delete;

    /// 0 to 4 as in Tipo. A stream may hold another: such a value is empty and equals nothing.
    int GetTipo() const;
    /// The number itself, without a conversion; null for any other type.
    const ZCDecimal* GetNumero() const { return std::get_if<ZCDecimal>(&m_valor); }

    void SetValor(const ZCDecimal& n) { m_valor = n; }
    /// Makes it a number, to be written in its place.
    ZCDecimal& HazNumero() { return GetNumero() ? std::get<ZCDecimal>(m_valor) : m_valor.emplace<ZCDecimal>(); }
    void SetValor(int n) { m_valor = ZCDecimal(n); }
    void SetValor(unsigned int n) { m_valor = ZCDecimal(n); }
    void SetValor(long long n) { m_valor = ZCDecimal(n); }
    void SetValor(unsigned long long n) { m_valor = ZCDecimal(n); }
    void SetTexto(const QString& texto) { m_valor = texto; }
    void SetFecha(const QDate& fecha) { m_valor = fecha; }
    void SetHora(const QTime& hora) { m_valor = hora; }
    void SetTiempo(const QDateTime& tiempo) { m_valor = tiempo; }

    /// A date as yyyymmdd, a time as seconds of the day, a date-time as seconds since 1970, a text's leading number.
    ZCDecimal GetValor() const;
    /// Dates and times in the locale's short form.
    QString GetTexto() const;
    /// The same, with all four digits of a year that two of them would not bring back.
    QString GetTextoConSiglo() const;
    /// A two-digit year is the one closest to today.
    QDate GetFecha() const;
    QTime GetHora() const;
    QDateTime GetTiempo() const;
    /// The value in its own type; a number as a double.
    void GetVariant(QVariant& valor) const;

    /// 0, "" or null.
    bool IsEmpty() const;
    void Reset() { m_valor = ZCDecimal(); }
    /// The empty value of a type.
    void ResetTo(int tipo);
    void ConvertirAlTipo(int tipo);
    /// Takes the other's value and keeps the own type.
    void SetValorOnly(const ZCDato& otro);

    /// One more: a number, a day, a second; a date-time moves by a day. A text stays.
    ZCDato& operator++();
    ZCDato& operator--();
    ZCDato operator++(int)
    {
        const ZCDato antes = *this;
        ++*this;
        return antes;
    }
    ZCDato operator--(int)
    {
        const ZCDato antes = *this;
        --*this;
        return antes;
    }
    /// Adds numbers, appends texts, moves a date by days, a time and a date-time by seconds.
    ZCDato& operator+=(const ZCDato& otro);
    /// As +=, but a text stays and a date-time moves by days.
    ZCDato& operator-=(const ZCDato& otro);
    /// Numbers only; every other type stays.
    ZCDato& operator*=(const ZCDato& otro);
    ZCDato& operator/=(const ZCDato& otro);

    bool operator==(const ZCDato& otro) const;
    bool operator!=(const ZCDato& otro) const;
    bool operator<(const ZCDato& otro) const;
    bool operator<=(const ZCDato& otro) const;
    bool operator>(const ZCDato& otro) const;
    bool operator>=(const ZCDato& otro) const;

    /// The type (u8) and the value as Qt streams it. False when the stream ended before the value did.
    bool LoadBinary(QDataStream& entrada);
    void SaveBinary(QDataStream& salida) const;

private:
    struct SinValor
    {
        quint8 tipo;
    };

    template<class Comparacion>
    bool Compara(const ZCDato& otro, Comparacion c) const;

    // The alternatives stand in the order of Tipo.
    std::variant<ZCDecimal, QString, QDate, QTime, QDateTime, SinValor> m_valor;
};

QDataStream& operator<<(QDataStream& salida, const ZCDato& dato);
QDataStream& operator>>(QDataStream& entrada, ZCDato& dato);

/// "8", "8:05", "8:05:30" or "8:05:30:999"; null when a part is no number or out of range.
QTime StringToTime(const QString& texto);
/// By a pattern of Qt's; "yy" is the year closest to today. Invalid when the text does not fit.
QDate StringToDate(const QString& texto, const QString& formato, const QLocale&);
QDateTime StringToDateTime(const QString& texto, const QString& formato, const QLocale&);

Q_DECLARE_TYPEINFO(ZCDato, Q_MOVABLE_TYPE);
