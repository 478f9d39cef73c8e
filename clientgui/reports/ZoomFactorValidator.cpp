/*
 * Checks, corrects and parses a zoom typed by hand, looking at the number without its percent
 * sign.
 */
#include "clientgui/reports/ZoomFactorValidator.h"

constexpr double zoomMinimo = 1;
constexpr double zoomMaximo = 1000;
// Also the significant digits that fixup writes: with fewer, format 'g' would turn 1000 into
// 1e+03.
constexpr int cifras = 4;

ZoomFactorValidator::ZoomFactorValidator(QObject* padre) : QDoubleValidator(zoomMinimo, zoomMaximo, 1, padre) {}

QValidator::State ZoomFactorValidator::validate(QString& texto, int& posicion) const
{
    const bool conSigno = texto.endsWith(QLatin1Char('%'));
    if (conSigno)
        texto.chop(1);
    const State estado = QDoubleValidator::validate(texto, posicion);
    if (conSigno)
        texto += QLatin1Char('%');
    const int punto = texto.indexOf(locale().decimalPoint());
    // More typing cannot bring such a number back into range: 12345 is refused at once, while 1234
    // may stay until fixup makes it 1000%.
    const bool larga = punto < 0 ? texto.size() > cifras : punto > cifras;
    return estado == Intermediate && larga ? Invalid : estado;
}

void ZoomFactorValidator::fixup(QString& texto) const
{
    bool bien = false;
    const double zoom = DeTexto(texto, bien);
    if (bien)
        texto = QString::number(qBound(zoomMinimo, zoom, zoomMaximo), 'g', cifras)
                    .replace(QLatin1Char('.'), locale().decimalPoint()) +
                QLatin1Char('%');
}

double ZoomFactorValidator::DeTexto(const QString& texto, bool& bien)
{
    QString cifra = texto;
    if (cifra.endsWith(QLatin1Char('%')))
        cifra.chop(1);
    // Where the decimal sign is a comma, 87.5 fails here and is read by the second attempt.
    const double zoom = QLocale().toDouble(cifra, &bien);
    return bien ? zoom : cifra.replace(QLatin1Char(','), QLatin1Char('.')).toDouble(&bien);
}
