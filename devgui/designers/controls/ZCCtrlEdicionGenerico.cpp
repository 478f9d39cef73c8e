/*
 * Shows a control as a flat button with the icon of its type and its identifier. The constructor
 * fills both in, and paintEvent compares the text with the object again, so that a rename needs no
 * more than a repaint to show.
 */
#include "devgui/designers/controls/ZCCtrlEdicionGenerico.h"

#include "core/kinds/Control.h"

ZCCtrlEdicionGenerico::ZCCtrlEdicionGenerico(const ZCMapObjeto* control, QWidget* padre)
    : QPushButton(padre), m_control(control)
{
    setFlat(true);
    if (!control)
        return;
    QString icono;
    GetMimeSourceIcosTipoControl(GetTipoControl(control), icono);
    setIcon(QIcon(icono));
    setText(control->GetIdentificador().GetTexto());
}

void ZCCtrlEdicionGenerico::paintEvent(QPaintEvent* event)
{
    // It may have been renamed.
    if (m_control && text() != m_control->GetIdentificador().GetTexto())
        setText(m_control->GetIdentificador().GetTexto());
    QPushButton::paintEvent(event);
}
