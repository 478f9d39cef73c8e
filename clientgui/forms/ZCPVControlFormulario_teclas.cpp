#include "basegui/display/ZCCalendar.h"
#include "clientgui/forms/ZCPVControlFormulario.h"

#include <QAbstractScrollArea>
#include <QAbstractSlider>
#include <QKeyEvent>
#include <QListView>
#include <QPushButton>
#include <QScrollArea>

// The keys of a form: arrows, Return, Escape, the letters of its buttons; and the wheel.

bool ZCPVControlFormulario::eventFilter(QObject* objeto, QEvent* evento)
{
    // The letter of a button.
    auto* boton = evento->type() == QEvent::Shortcut ? qobject_cast<QAbstractButton*>(objeto) : nullptr;
    const auto* conMenu = qobject_cast<QPushButton*>(boton);
    if (boton && !boton->isCheckable() && !(conMenu && conMenu->menu()) &&
        !static_cast<QShortcutEvent*>(evento)->isAmbiguous()) {
        PulsaConTeclado(boton);
        return true;
    }
    // Scrolling a form must not change the values that pass below the mouse.
    const auto* deslizador = evento->type() == QEvent::Wheel ? qobject_cast<QAbstractSlider*>(objeto) : nullptr;
    if (deslizador && !deslizador->hasFocus()) {
        evento->ignore();
        return true;
    }
    // Qt leads from a button out of the form.
    return ZCPVControl::eventFilter(objeto, evento) ||
           (evento->type() == QEvent::KeyPress && qobject_cast<QAbstractButton*>(objeto) &&
            PasaConFlecha(static_cast<QKeyEvent*>(evento)));
}

/// Whether the keyboard is among rows or lines, also in the editor of a cell.
static bool EstaEnFilas(const QWidget* conTeclado)
{
    while (conTeclado && !qobject_cast<const ZCPVControlFormulario*>(conTeclado) &&
           !qobject_cast<const QAbstractScrollArea*>(conTeclado))
        conTeclado = conTeclado->parentWidget();
    return qobject_cast<const QAbstractScrollArea*>(conTeclado);
}

/// The next arrow would change something there, or lead nowhere.
static bool TieneSusFlechas(const QWidget* control)
{
    return qobject_cast<const QListView*>(control) || qobject_cast<const ZCCalendar*>(control) ||
           qobject_cast<const QAbstractSlider*>(control) || qobject_cast<const QScrollArea*>(control);
}

/// Whether Tab leads to anything else, and neither out of the form nor to its other end.
static bool HayOtro(const QWidget* formulario, const QWidget* desde, bool baja)
{
    const auto vecino = [baja](const QWidget* w) { return baja ? w->nextInFocusChain() : w->previousInFocusChain(); };
    for (const QWidget* w = vecino(desde); w != formulario && w != desde; w = vecino(w))
        if (w->focusPolicy() & Qt::TabFocus && !w->focusProxy() && w->isVisible() && w->isEnabled() &&
            !(formulario->isAncestorOf(w) && TieneSusFlechas(w)))
            return formulario->isAncestorOf(w);
    return false;
}

bool ZCPVControlFormulario::PasaConFlecha(const QKeyEvent* tecla)
{
    const bool baja = tecla->key() == Qt::Key_Down;
    const QWidget* conTeclado = window()->focusWidget();
    if (!(baja || tecla->key() == Qt::Key_Up) || tecla->modifiers() || !conTeclado || EstaEnFilas(conTeclado))
        return false;
    if (HayOtro(GetFormularioPrincipal(), conTeclado, baja)) {
        size_t pasos = 0;
        do
            focusNextPrevChild(baja);
        while (TieneSusFlechas(window()->focusWidget()) && ++pasos < m_controles.size());
    }
    return true;
}

void ZCPVControlFormulario::keyPressEvent(QKeyEvent* evento)
{
    const bool entra = evento->key() == Qt::Key_Return || evento->key() == Qt::Key_Enter;
    const bool sale = evento->key() == Qt::Key_Escape && evento->modifiers() == Qt::NoModifier;
    const bool dentro = qobject_cast<ZCPVControlFormulario*>(GetParentPVC());
    if ((entra || sale) && !dentro) {
        // As a dialog does, which would press its default button while the field still has the keyboard.
        for (QPushButton* boton : findChildren<QPushButton*>()) {
            if ((entra ? boton->isDefault() : boton->property(propiedadEscape).toBool()) && boton->isEnabled() &&
                boton->isVisible()) {
                PulsaConTeclado(boton);
                return;
            }
        }
    }
    const bool suyo = !GetParentPVC() || HayPorGuardar(); // else it is for the view around a card
    if (!EstaEnCuadroDialogo() && !dentro && suyo && evento->key() == Qt::Key_Escape && CancelaConBoton())
        return;
    if (!PasaConFlecha(evento))
        QFrame::keyPressEvent(evento);
}
