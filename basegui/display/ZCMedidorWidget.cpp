#include "basegui/display/ZCMedidorWidget.h"

#include "basegui/drawing/ZCTonos.h"

#include <QLocale>
#include <QVector>
#include <QtMath>

ZCMedidorWidget::ZCMedidorWidget(QWidget* parent) : QWidget(parent) {}

void ZCMedidorWidget::setMinimum(double dMinimo)
{
    m_dMinimo = dMinimo;
    update();
}

void ZCMedidorWidget::setMaximum(double dMaximo)
{
    m_dMaximo = dMaximo;
    update();
}

void ZCMedidorWidget::setValue(double dValor)
{
    m_dValor = qIsFinite(dValor) ? dValor : 0;
    AvisaValorAccesible();
    update();
}

void ZCMedidorWidget::setNominal(double dNominal)
{
    m_dNominal = dNominal;
    update();
}

void ZCMedidorWidget::setCritico(double dCritico)
{
    m_dCritico = dCritico;
    update();
}

void ZCMedidorWidget::setTitulo(const QString& titulo)
{
    m_szTitulo = titulo;
    setAccessibleName(titulo);
    update();
}

void ZCMedidorWidget::setColorBase(const QColor& color)
{
    m_colorBase = color;
    update();
}

qreal ZCMedidorWidget::Parte(double dValor) const
{
    return m_dMaximo > m_dMinimo ? qBound(0.0, (dValor - m_dMinimo) / (m_dMaximo - m_dMinimo), 1.0) : 0;
}

QVector<ZCMedidorWidget::Marca> ZCMedidorWidget::Escala(int nMarcas) const
{
    QVector<Marca> marcas;
    const double dRango = m_dMaximo - m_dMinimo;
    if (!(dRango > 0) || !qIsFinite(dRango))
        return marcas;
    // Steps of 1, 2 or 5 times a power of ten.
    const double dPotencia = qPow(10, qFloor(std::log10(dRango / nMarcas)));
    double dPaso = dPotencia * 10;
    for (const int n : {5, 2, 1}) {
        if (dRango / (n * dPotencia) <= nMarcas)
            dPaso = n * dPotencia;
    }
    const double dMayor = qMax(qAbs(m_dMinimo), qAbs(m_dMaximo));
    const double dUnidad = dMayor >= 1e7 ? 1e6 : dMayor >= 1e4 ? 1e3 : 1;
    const QString unidad = dUnidad == 1e6 ? QStringLiteral("M") : dUnidad == 1e3 ? QStringLiteral("k") : QString();
    const int decimales = qMax(0, -qFloor(std::log10(dPaso / dUnidad) + 1e-9));
    const qint64 primera = qint64(qCeil(m_dMinimo / dPaso - 1e-9));
    for (int i = 0; i <= nMarcas + 1; ++i) {
        const double dValor = (primera + i) * dPaso;
        if (dValor > m_dMaximo + dPaso * 1e-9)
            break;
        marcas.append(
            {Parte(dValor), locale().toString(dValor / dUnidad, 'f', decimales) + (dValor != 0 ? unidad : QString())});
    }
    return marcas;
}

QString ZCMedidorWidget::TextoValor() const
{
    QLocale local = locale();
    local.setNumberOptions(QLocale::DefaultNumberOptions);
    int decimales = m_dValor == qRound64(m_dValor) || qAbs(m_dValor) >= 1000 ? 0 : qAbs(m_dValor) >= 10 ? 1 : 2;
    // In a narrow range so many that a hundredth of it can be seen.
    const double dRango = m_dMaximo - m_dMinimo;
    if (decimales > 0 && dRango > 0 && dRango < 1)
        decimales = qBound(decimales, 2 - qFloor(std::log10(dRango)), 12);
    return local.toString(m_dValor, 'f', decimales);
}

QColor ZCMedidorWidget::ColorZona(double dValor) const
{
    if (HayCritico() && dValor >= m_dCritico)
        return ZCTonos::Error(palette());
    if (HayNominal() && dValor > m_dNominal)
        return ZCTonos::Aviso(palette());
    return m_colorBase.isValid() && isEnabled() ? m_colorBase : ZCTonos::Acento(palette());
}
