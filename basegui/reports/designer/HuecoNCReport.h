#pragma once

#include <QString>

/// The formula between "{{" and "}}" in which a cursor stands.
struct HuecoNCReport
{
    int desde = -1; ///< of the braces; -1 when the cursor stands elsewhere
    int largo = 0;
    QString formula;

    static HuecoNCReport En(const QString& texto, int cursor)
    {
        const int abre = texto.lastIndexOf(QLatin1String("{{"), cursor);
        const int cierra = abre < 0 ? -1 : texto.indexOf(QLatin1String("}}"), abre + 2);
        if (cierra < 0 || cierra + 2 < cursor)
            return {};
        return {abre, cierra + 2 - abre, texto.mid(abre + 2, cierra - abre - 2).trimmed()};
    }
    /// The text with another formula there, or with a new one at the cursor.
    static QString Cambia(const QString& texto, int cursor, const QString& formula)
    {
        const HuecoNCReport hueco = En(texto, cursor);
        QString nuevo = texto;
        const QString trozo = formula.isEmpty() ? QString() : QStringLiteral("{{%1}}").arg(formula);
        return nuevo.replace(hueco.desde < 0 ? cursor : hueco.desde, hueco.largo, trozo);
    }
};
