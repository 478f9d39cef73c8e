#include "basegui/editors/ZCLetras.h"

#include <QCoreApplication>

#include <algorithm>

struct TextosLetras
{
    Q_DECLARE_TR_FUNCTIONS(ZCLetras)
};

void ZCLetras::Iguala(QString& texto) const
{
    static const struct
    {
        QChar letra;
        const QString parecidas;
    } iguales[] = {{' ', QStringLiteral("\u00a0\u2002\u2003\u2007\u2009\u200a\u202f\t")},
                   {'\'', QStringLiteral("\u2019\u2018\u02bc\u00b4\u2032\u0060")},
                   {'"', QStringLiteral("\u201c\u201d\u201e\u00ab\u00bb\u2033")},
                   {'-', QStringLiteral("\u2010\u2011\u2012\u2013\u2014\u2212")}};
    const auto falta = [this](QChar c) { return admite && !admite(c); };
    if (std::none_of(texto.cbegin(), texto.cend(), falta))
        return;
    // Some programs write accents as letters of their own, and put in others that nobody sees.
    texto = texto.normalized(QString::NormalizationForm_C);
    const auto fin = std::remove_if(texto.begin(), texto.end(),
                                    [&](QChar c) { return falta(c) && c.category() == QChar::Other_Format; });
    texto.truncate(int(fin - texto.begin()));
    for (QChar& c : texto) {
        if (!falta(c))
            continue;
        for (const auto& igual : iguales)
            if (igual.parecidas.contains(c) && admite(igual.letra))
                c = igual.letra;
    }
}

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
    int letras = texto.size();
    while (letras && texto.at(letras - 1).isSpace())
        --letras;
    return longitud && letras > longitud ? TextosLetras::tr("Caben %1 letras, y hay %2.").arg(longitud).arg(letras)
                                         : QString();
}
