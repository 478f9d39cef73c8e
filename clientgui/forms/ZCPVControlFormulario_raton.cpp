#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/Vistas.h"

#include <QApplication>
#include <QFontMetrics>
#include <QMouseEvent>

// A click where nothing takes the keyboard, on a label or on the ground: it leads to the field that is meant.

/// What is typed goes there.
static bool TomaLoTecleado(const ControlDeFormulario* c)
{
    return c && c->tipo && (c->tipo->escribe || c->tipo == &tipoVistaDeDatos);
}

static bool EsRotulo(const ControlDeFormulario* c)
{
    return c && (c->tipo == &tipoTexto || c->tipo == &tipoNombreDeCampo);
}

/// Somebody writes in a row of a list.
static bool EstaEnFila(const QWidget* conTeclado)
{
    const VistaDeRejilla* rejilla = nullptr;
    for (const QWidget* w = conTeclado; w && !rejilla; w = w->parentWidget())
        rejilla = dynamic_cast<const VistaDeRejilla*>(w);
    return rejilla && rejilla->EstaEditando();
}

const ControlDeFormulario* ZCPVControlFormulario::GetControlEn(const QPoint& punto) const
{
    const QWidget* widget = childAt(punto);
    while (widget && widget->parentWidget() != this)
        widget = widget->parentWidget();
    const int n = GetControlNumber(widget);
    return n < 0 ? nullptr : &m_controles[size_t(n)];
}

const ControlDeFormulario* ZCPVControlFormulario::GetVecino(const ControlDeFormulario& de, const QPoint& desde,
                                                            const QPoint& paso, int hasta) const
{
    for (int i = 0; i <= hasta; ++i) {
        const ControlDeFormulario* c = GetControlEn(desde + paso * i);
        if (c != &de && (TomaLoTecleado(c) || EsRotulo(c)))
            return c;
    }
    return nullptr;
}

const ControlDeFormulario* ZCPVControlFormulario::GetCampoDelRotulo(const ControlDeFormulario& rotulo) const
{
    const QRect r = rotulo.widget->geometry();
    const int linea = rotulo.widget->fontMetrics().height();
    const QPoint izquierda(-1, 0), derecha(1, 0), abajo(0, 1);
    // Most often behind it; before it, if it is a unit.
    for (const ControlDeFormulario* c : {GetVecino(rotulo, {r.right(), r.center().y()}, derecha, width()),
                                         GetVecino(rotulo, {r.left(), r.center().y()}, izquierda, linea)})
        if (TomaLoTecleado(c))
            return c;
    // Or below, where it has no other label.
    const ControlDeFormulario* debajo = GetVecino(rotulo, {r.left() + linea / 2, r.bottom()}, abajo, linea);
    if (!TomaLoTecleado(debajo))
        return nullptr;
    const QRect campo = debajo->widget->geometry();
    const ControlDeFormulario* suyo = GetVecino(*debajo, {campo.left(), campo.center().y()}, izquierda, campo.left());
    return EsRotulo(suyo) ? nullptr : debajo;
}

const ControlDeFormulario* ZCPVControlFormulario::GetCampoPulsado(const QPoint& punto)
{
    constexpr int alLado = 4;
    const ControlDeFormulario* c = GetControlEn(punto);
    if (EsRotulo(c)) // unless the solution has made a button of it
        return BuscaMapEventoSlot(sgRatonPulsado, c->objeto->GetIdentificador().GetTexto()) ? nullptr
                                                                                            : GetCampoDelRotulo(*c);
    if (TomaLoTecleado(c))
        return c->tipo->escribe ? c : nullptr;   // on its frame; a view in it knows better
    if (EstaEnFila(QApplication::focusWidget())) // who writes a line has not aimed at another field
        return nullptr;
    for (int lejos = 1; lejos <= alLado; ++lejos)
        for (const QPoint& hacia : {QPoint(0, -lejos), QPoint(0, lejos), QPoint(-lejos, 0), QPoint(lejos, 0)})
            if (const ControlDeFormulario* vecino = GetControlEn(punto + hacia); TomaLoTecleado(vecino))
                return vecino;
    return nullptr;
}

void ZCPVControlFormulario::mousePressEvent(QMouseEvent* evento)
{
    const ControlDeFormulario* c = evento->button() == Qt::LeftButton ? GetCampoPulsado(evento->pos()) : nullptr;
    if (!c)
        return ZCPVControl::mousePressEvent(evento);
    // Who is writing there, or in a row of it, goes on. So does who writes in another row, where nothing can be
    // written: Return would close the form in the midst of a line.
    const QWidget* conTeclado = QApplication::focusWidget();
    if ((!c->tipo->escribe || c->editor->property("readOnly").toBool()) && EstaEnFila(conTeclado))
        return;
    if (c->widget->isEnabled() && c->widget != conTeclado && !c->widget->isAncestorOf(conTeclado))
        c->widget->setFocus(Qt::TabFocusReason);
}
