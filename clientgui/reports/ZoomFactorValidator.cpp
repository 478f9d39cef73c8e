#include "clientgui/reports/ZoomFactorValidator.h"

constexpr double zoomMinimo = 1;
constexpr double zoomMaximo = 1000;

ZoomFactorValidator::ZoomFactorValidator(QObject* padre) : QDoubleValidator(zoomMinimo, zoomMaximo, 1, padre) {}

QValidator::State ZoomFactorValidator::validate(QString& texto, int& posicion) const
{
    const bool conSigno = texto.endsWith(QLatin1Char('%'));
    if (conSigno)
        texto.chop(1);
    const State estado = QDoubleValidator::validate(texto, posicion);
    if (conSigno)
        texto += QLatin1Char('%');
    constexpr int cifras = 4;
    const int punto = texto.indexOf(locale().decimalPoint());
    const bool larga = punto < 0 ? texto.size() > cifras : punto > cifras;
    return estado == Intermediate && larga ? Invalid : estado;
}
