/*
 * Connects sliders, a dial, a wheel, a progress bar, gauges and a clock to numbers of the record.
 * The first three share their functions through QAbstractSlider and write back what is turned; the
 * others have no writer and just show.
 */
#include "basegui/display/ZClockWidget.h"
#include "basegui/display/ZDial.h"
#include "basegui/display/ZGaugeWidget.h"
#include "basegui/display/ZProgressBar.h"
#include "basegui/display/ZSlider.h"
#include "basegui/display/ZThermometerWidget.h"
#include "basegui/display/ZThumbWheel.h"
#include "clientgui/forms/TiposControl_comun.h"

// Numbers that are seen or turned rather than typed.

namespace {

// valueChanged also comes when a new range moves the value, which CreaControl covers with
// m_llenando.
template<class W>
QWidget* CreaDeslizador(ZCPVControlFormulario& f, ControlDeFormulario&)
{
    auto* deslizador = new W(&f);
    QObject::connect(deslizador, SIGNAL(valueChanged(int)), &f, SLOT(onControlSlider_ValueChanged(int)));
    return deslizador;
}

// Qt keeps the value within the range: with 0 to 100 a record of 150 stands at 100, and
// MuestraDeslizador then gives 100.
void PonDeslizador(ControlDeFormulario& c, const QVariant& valor)
{
    WidgetDe<QAbstractSlider>(c)->setValue(valor.toInt());
}

QVariant MuestraDeslizador(const ControlDeFormulario& c) { return WidgetDe<QAbstractSlider>(c)->value(); }

void PonMedidor(ControlDeFormulario& c, const QVariant& valor)
{
    WidgetDe<ZCMedidorWidget>(c)->setValue(valor.toDouble());
}

} // namespace

const TipoDeControl tipoDeslizador = {
    CreaDeslizador<ZSlider>, nullptr, EnteroDe, PonDeslizador, MuestraDeslizador, EscribeNumero,
};
const TipoDeControl tipoDial = {
    CreaDeslizador<ZDial>, nullptr, EnteroDe, PonDeslizador, MuestraDeslizador, EscribeNumero,
};
const TipoDeControl tipoRueda = {
    CreaDeslizador<ZThumbWheel>, nullptr, EnteroDe, PonDeslizador, MuestraDeslizador, EscribeNumero,
};

const TipoDeControl tipoBarraDeProgreso = {
    CreaWidget<ZProgressBar>,
    nullptr,
    EnteroDe,
    [](ControlDeFormulario& c, const QVariant& valor) {
        // Beyond its ends the bar would go on showing the value before.
        auto* barra = WidgetDe<ZProgressBar>(c);
        // With ends 0 and 100, 150 becomes 100 and -5 becomes 0. The inner qMax keeps the upper
        // end from lying below the lower one, which qBound does not allow.
        barra->setValue(qBound(barra->minimum(), valor.toInt(), qMax(barra->minimum(), barra->maximum())));
    },
};

const TipoDeControl tipoManometro = {CreaWidget<ZGaugeWidget>, nullptr, RealDe, PonMedidor};
const TipoDeControl tipoTermometro = {CreaWidget<ZThermometerWidget>, nullptr, RealDe, PonMedidor};

const TipoDeControl tipoReloj = {
    CreaWidget<ZClockWidget>,
    nullptr,
    [](ZCPVControlFormulario& f, const ControlDeFormulario& c) {
        // No content is not the same as 0: a content of 0 leads to setUTC(0), no content to
        // setLocal().
        return f.HayContenidoControl(c.objeto) ? EnteroDe(f, c) : QVariant();
    },
    [](ControlDeFormulario& c, const QVariant& horas) {
        if (horas.isValid())
            WidgetDe<ZClockWidget>(c)->setUTC(horas.toInt());
        else
            WidgetDe<ZClockWidget>(c)->setLocal();
    },
};
