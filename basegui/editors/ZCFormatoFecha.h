#pragma once

#include <QDateTime>
#include <QLocale>
#include <QVector>

/// A display format of Qt ("dd/MM/yyyy HH:mm") taken apart: writes dates, says which part stands where, and reads what
/// people type, also in a hurry: "3/4", "030425", "3 abril", "9:5". Its values stand for what a calendar and a clock
/// show: they are in universal time, in which every day has all its hours.
class ZCFormatoFecha
{
public:
    /// A part of the text that can be stepped.
    struct Seccion
    {
        QChar tipo; ///< d, M, y, h, m, s, z or A (morning or afternoon)
        int nInicio;
        int nLargo;
    };

    ZCFormatoFecha() = default;
    ZCFormatoFecha(const QString& szFormato, const QLocale& locale);

    QString GetFormato() const { return m_szFormato; }
    bool TieneFecha() const { return m_bFecha; }
    bool TieneHora() const { return m_bHora; }

    /// `paSecciones` receives where the parts stand.
    QString Escribe(const QDateTime& valor, QVector<Seccion>* paSecciones = nullptr) const;
    /// Null when the text is no date. What is left out comes from `hoy`, or is 0 in a time.
    QDateTime Lee(const QString& szTexto, const QDate& hoy) const;
    static QDateTime Valor(const QDate& fecha, const QTime& hora) { return QDateTime(fecha, hora, Qt::UTC); }
    /// `nPasos` more of a part, within the calendar.
    static QDateTime Avanza(const QDateTime& valor, QChar tipo, int nPasos);

private:
    struct Trozo
    {
        QChar tipo;      ///< null for text that stands as it is
        QString szTexto; ///< the text, or the format of the part
    };

    QString m_szFormato;
    QLocale m_locale;
    QVector<Trozo> m_aTrozos;
    bool m_bFecha = false;
    bool m_bHora = false;
    bool m_bMediodia = false; ///< hours of 1 to 12
};
