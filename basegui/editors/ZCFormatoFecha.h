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
        int inicio;
        int largo;
    };

    ZCFormatoFecha() = default;
    ZCFormatoFecha(const QString& formato, const QLocale& locale);

    /// How people see dates and times wherever nothing else is asked for, in editors, lists and labels: the short form
    /// of the locale with two digits for day and month, which keep columns in line, and four for the year.
    static QString DeLocale(bool fecha, bool hora, const QLocale& locale = QLocale());

    QString GetFormato() const { return m_formato; }

    /// `secciones` receives where the parts stand.
    QString Escribe(const QDateTime& valor, QVector<Seccion>* secciones = nullptr) const;
    /// Null when the text is no date, or more than one. What is left out comes from `hoy`, or is 0 in a time. Who
    /// writes the day alone, or the hour, leaves the other half of `antes` as it is.
    QDateTime Lee(const QString& texto, const QDate& hoy, const QDateTime& antes = {}) const;
    static QDateTime Valor(const QDate& fecha, const QTime& hora) { return QDateTime(fecha, hora, Qt::UTC); }
    /// The moment at which the clock here shows that. An hour that it leaves out, when it is put forward, is the next.
    static QDateTime DeReloj(const QDate& fecha, const QTime& hora);
    /// `pasos` more of a part, within the calendar.
    static QDateTime Avanza(const QDateTime& valor, QChar tipo, int pasos);

private:
    struct Trozo
    {
        QChar tipo;    ///< null for text that stands as it is
        QString texto; ///< the text, or the format of the part
    };

    /// Words that may stand beside the parts, and say nothing: of the format, of long dates, days of the week.
    QStringList GetMudas() const;

    QString m_formato;
    QLocale m_locale;
    QVector<Trozo> m_trozos;
    bool m_fecha = false;
    bool m_hora = false;
    bool m_mediodia = false; ///< hours of 1 to 12
};
