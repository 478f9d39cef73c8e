/*
 * Makes push buttons, switches and an SVG gauge for forms. Buttons report a press to the form and
 * have nothing to write back. Switches go both ways: a value is shown as on or off, and what
 * people click is stored as a check state. The accelerator key is set after the object's
 * attributes and has to survive later changes of the text.
 */
#include "basegui/display/ZCSvgDialGauge.h"
#include "clientgui/forms/TiposControl_comun.h"
#include "clientgui/forms/widgets/ZPushButton.h"
#include "clientgui/forms/widgets/ZSvgButton.h"
#include "clientgui/forms/widgets/ZSvgSlideSwitch.h"
#include "clientgui/forms/widgets/ZSvgToggleSwitch.h"

#include <QPushButton>

// Buttons, and what is drawn from SVG.

namespace {

// In a dialog, autoDefault lets Enter press the button that has the focus.
template<class B>
QWidget* CreaBoton(ZCPVControlFormulario& f, ControlDeFormulario& c)
{
    auto* boton = new B(&f);
    boton->setAutoDefault(true);
    f.ConectaBotonPulsado(c.objeto, boton);
    return boton;
}

// An object without a key leaves the button's shortcut alone, so one that came with an ampersand
// in its text keeps working.
void PonTecla(ZCPVControlFormulario&, ControlDeFormulario& c)
{
    const auto tecla = GetTeclaAceleradoraControl(c.objeto);
    if (tecla == taNinguna)
        return;
    const QKeySequence suya(CalculaTeclaQt(tecla, GetCombinacionTeclaAceleradoraControl(c.objeto)));
    // First come the cell and the list that are open: the form hands it on.
    if (suya == QKeySequence(Qt::Key_Escape))
        c.widget->setProperty(propiedadEscape, true);
    else
        WidgetDe<QPushButton>(c)->setShortcut(suya);
}

void PonTextoBoton(ControlDeFormulario& c, const QVariant& texto)
{
    auto* boton = WidgetDe<QPushButton>(c);
    // A new text brings its own key.
    const QKeySequence tecla = boton->shortcut();
    boton->setText(texto.toString());
    // Qt replaces the shortcut in setText(): "&Save" brings Alt+S. That one stays when the object
    // names no key of its own; otherwise the one from before is put back.
    if (GetTeclaAceleradoraControl(c.objeto) != taNinguna)
        boton->setShortcut(tecla);
}

template<class B>
QWidget* CreaInterruptor(ZCPVControlFormulario& f, ControlDeFormulario&)
{
    auto* boton = new B(&f);
    // clicked() comes from people and not from setChecked(), so filling the form does not look
    // like a change.
    QObject::connect(boton, SIGNAL(clicked(bool)), &f, SLOT(onControlSwitch_Clicked(bool)));
    return boton;
}

// Without content the switch is off. Any value but zero is on, so a stored 5 shows as on just like
// a 1.
QVariant EncendidoDe(ZCPVControlFormulario& f, const ControlDeFormulario& c)
{
    return f.HayContenidoControl(c.objeto) && !f.GetResultContenidoControl(c.objeto).GetValor().IsZero();
}

void PonEncendido(ControlDeFormulario& c, const QVariant& si) { WidgetDe<QAbstractButton>(c)->setChecked(si.toBool()); }

QVariant MuestraEncendido(const ControlDeFormulario& c) { return WidgetDe<QAbstractButton>(c)->isChecked(); }

void EscribeEncendido(ZCPVControlFormulario& f, ControlDeFormulario& c, const QVariant& si)
{
    f.ControlToFicha(c.objeto, si.toBool() ? Qt::Checked : Qt::Unchecked);
}

} // namespace

const TipoDeControl tipoBoton = {CreaBoton<ZPushButton>, PonTecla, TextoDe, PonTextoBoton};

// The row ends after the key: this button shows no content from the data.
const TipoDeControl tipoBotonSvg = {CreaBoton<ZSvgButton>, PonTecla};

const TipoDeControl tipoInterruptorSvg = {
    CreaInterruptor<ZSvgToggleSwitch>, nullptr, EncendidoDe, PonEncendido, MuestraEncendido, EscribeEncendido,
};

const TipoDeControl tipoSwitchSvg = {
    CreaInterruptor<ZSvgSlideSwitch>, nullptr, EncendidoDe, PonEncendido, MuestraEncendido, EscribeEncendido,
};

const TipoDeControl tipoRelojIndicadorSvg = {
    CreaWidget<ZCSvgDialGauge>,
    nullptr,
    EnteroDe,
    [](ControlDeFormulario& c, const QVariant& valor) { WidgetDe<ZCSvgDialGauge>(c)->setValor(valor.toInt()); },
};
