/*
 * Motivo returns the first reason against a text, asking `lee` alone when it is set, and otherwise
 * checking the letters before the length.
 */
#include "basegui/editors/ZCLetras.h"

#include <QCoreApplication>

struct TextosLetras
{
    Q_DECLARE_TR_FUNCTIONS(ZCLetras)
};

QString ZCLetras::Motivo(const QString& texto) const
{
    if (lee)
        return lee(texto);
    QString perdidas;
    for (const QChar c : texto)
        if (admite && !admite(c) && !perdidas.contains(c))
            perdidas += c;
    if (perdidas.contains(QLatin1Char('\n')))
        return TextosLetras::tr("Tiene que caber en una línea.");
    if (!perdidas.isEmpty())
        return TextosLetras::tr("No se puede guardar: %1").arg(perdidas);
    // Spaces at the end do not count: "abc" with four spaces after it fits a length of 3.
    int letras = texto.size();
    while (letras && texto.at(letras - 1).isSpace())
        --letras;
    return longitud && letras > longitud ? TextosLetras::tr("Caben %1 letras, y hay %2.").arg(longitud).arg(letras)
                                         : QString();
}
