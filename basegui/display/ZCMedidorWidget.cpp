/*
 * Keeps the range, value and limits of a meter and turns them into what a subclass needs to draw
 * it: a place from 0 to 1, the marks of a scale, the text of the value and the colour of its zone.
 * The setters store a property and ask for a repaint, and the painting itself is left to
 * subclasses. The helpers work from the stored properties at each call, so the order in which the
 * setters are called does not matter.
 */
#include "basegui/display/ZCMedidorWidget.h"

#include "basegui/drawing/ZCTonos.h"

#include <QLocale>
#include <QVector>
#include <QtMath>

ZCMedidorWidget::ZCMedidorWidget(QWidget* parent) : QWidget(parent) {}

void ZCMedidorWidget::setMinimum(double minimo)
{
    m_minimo = minimo;
    update();
}

void ZCMedidorWidget::setMaximum(double maximo)
{
    m_maximo = maximo;
    update();
}

void ZCMedidorWidget::setValue(double valor)
{
    // NaN and infinity become 0, so the rounding and formatting in TextoValor() meet only finite
    // numbers.
    m_valor = qIsFinite(valor) ? valor : 0;
    AvisaValorAccesible();
    update();
}

void ZCMedidorWidget::setNominal(double nominal)
{
    m_nominal = nominal;
    update();
}

void ZCMedidorWidget::setCritico(double critico)
{
    m_critico = critico;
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

qreal ZCMedidorWidget::Parte(double valor) const
{
    // An empty or reversed range gives 0 and no division by zero. From 0 to 200, a value of 50
    // lies at 0.25 and 300 is held at 1.
    return m_maximo > m_minimo ? qBound(0.0, (valor - m_minimo) / (m_maximo - m_minimo), 1.0) : 0;
}

QVector<ZCMedidorWidget::Marca> ZCMedidorWidget::Escala(int maximoMarcas) const
{
    QVector<Marca> marcas;
    const double rango = m_maximo - m_minimo;
    // Written as a negation so that a NaN range is refused too.
    if (!(rango > 0) || !qIsFinite(rango))
        return marcas;
    // Steps of 1, 2 or 5 times a power of ten.
    const double potencia = qPow(10, qFloor(std::log10(rango / maximoMarcas)));
    // Ten times the power fits in any case. The loop then goes down, so the smallest step that
    // fits wins: a range of 100 with 6 marks has the power 10, tries 50, then 20, refuses 10 and
    // keeps 20.
    double paso = potencia * 10;
    for (const int n : {5, 2, 1}) {
        if (rango / (n * potencia) <= maximoMarcas)
            paso = n * potencia;
    }
    const double mayor = qMax(qAbs(m_minimo), qAbs(m_maximo));
    const double divisor = mayor >= 1e7 ? 1e6 : mayor >= 1e4 ? 1e3 : 1;
    const QString unidad = divisor == 1e6 ? QStringLiteral("M") : divisor == 1e3 ? QStringLiteral("k") : QString();
    // A step of 500 shown in thousands is 0.5 and needs one decimal. The tiny addend keeps an
    // exact power of ten from falling to the next lower exponent.
    const int decimales = qMax(0, -qFloor(std::log10(paso / divisor) + 1e-9));
    // Number of the first multiple of the step inside the range: from 13 in steps of 20 it is 1,
    // so the scale begins at 20. Multiplying a whole number by the step keeps rounding errors from
    // adding up.
    const qint64 primera = qint64(qCeil(m_minimo / paso - 1e-9));
    for (int i = 0; i <= maximoMarcas + 1; ++i) {
        const double valor = (primera + i) * paso;
        if (valor > m_maximo + paso * 1e-9)
            break;
        marcas.append(
            {Parte(valor), locale().toString(valor / divisor, 'f', decimales) + (valor != 0 ? unidad : QString())});
    }
    return marcas;
}

QString ZCMedidorWidget::TextoValor() const
{
    QLocale local = locale();
    local.setNumberOptions(QLocale::DefaultNumberOptions);
    int decimales = m_valor == qRound64(m_valor) || qAbs(m_valor) >= 1000 ? 0 : qAbs(m_valor) >= 10 ? 1 : 2;
    // In a narrow range so many that a hundredth of it can be seen.
    const double rango = m_maximo - m_minimo;
    // A range of 0.05 gives 2 + 2 = 4 decimals. Whole values keep none, and 12 is the limit.
    if (decimales > 0 && rango > 0 && rango < 1)
        decimales = qBound(decimales, 2 - qFloor(std::log10(rango)), 12);
    return local.toString(m_valor, 'f', decimales);
}

QColor ZCMedidorWidget::ColorZona(double valor) const
{
    // The critical limit goes first because a value beyond it may also exceed the nominal one.
    // With 60 and 80, exactly 60 is still normal, 61 is Aviso and 80 is already Error.
    if (HayCritico() && valor >= m_critico)
        return ZCTonos::Error(palette());
    if (HayNominal() && valor > m_nominal)
        return ZCTonos::Aviso(palette());
    return m_colorBase.isValid() && isEnabled() ? m_colorBase : ZCTonos::Acento(palette());
}
