/*
 * Shows a free text in a diagram and lets people write in it. Text interaction is off at first, so
 * the mouse moves the item; Edita() or a double click turns it on, and losing the keyboard turns
 * it off and calls Guarda(). The text goes to the scene as a change of the item's name, while font
 * and colour are written at once.
 */
#include "devgui/datamodel/schema/ZCEsquemaTextItem.h"

#include "core/kinds/EsquemaItem.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/editors/values/ZCEditBrowserIdiomas.h"

#include <QFocusEvent>
#include <QTextCursor>

ZCEsquemaTextItem::ZCEsquemaTextItem(ZCMapObjeto* pItem, bool bEditable) : m_pMOItem(pItem)
{
    Lee();
    setTextInteractionFlags(Qt::NoTextInteraction);
    setInputMethodHints(Qt::ImhMultiLine);
    setFlags(bEditable ? ItemIsMovable | ItemIsSelectable | ItemIsFocusable | ItemSendsGeometryChanges
                       : ItemIsSelectable | ItemIsFocusable);
}

void ZCEsquemaTextItem::Lee()
{
    setPos(GetPointEsquemaItem(m_pMOItem));
    setZValue(GetZEsquemaItem(m_pMOItem));
    // While somebody is writing, reading the item again must not replace what has been typed.
    if (!SeEstaEditando())
        setPlainText(m_pMOItem->GetNombre());
    setFont(GetFuenteEsquemaItem(m_pMOItem).getFont());
    setDefaultTextColor(GetColorFuenteEsquemaItem(m_pMOItem).getColor());
}

void ZCEsquemaTextItem::Reinit()
{
    prepareGeometryChange();
    Lee();
    update();
}

void ZCEsquemaTextItem::ChangeFont(const QFont& font)
{
    setFont(font);
    EscribeItemEsquema(this, [&] { SetFuenteEsquemaItem(m_pMOItem, font); });
}

void ZCEsquemaTextItem::ChangeColorTexto(QColor color)
{
    setDefaultTextColor(color);
    EscribeItemEsquema(this, [&] { SetColorFuenteEsquemaItem(m_pMOItem, color); });
}

void ZCEsquemaTextItem::Edita()
{
    setTextInteractionFlags(Qt::TextEditorInteraction);
    setFocus(Qt::OtherFocusReason);
    QTextCursor cursor = textCursor();
    cursor.select(QTextCursor::Document);
    setTextCursor(cursor);
}

void ZCEsquemaTextItem::mouseDoubleClickEvent(QGraphicsSceneMouseEvent* suceso)
{
    auto* escena = qobject_cast<ZCEsquemaScene*>(scene());
    // ItemIsMovable stands for an editable diagram here, since the constructor sets it only then.
    if (!SeEstaEditando() && (flags() & ItemIsMovable) && escena && escena->PuedeCambiar(true))
        setTextInteractionFlags(Qt::TextEditorInteraction);
    QGraphicsTextItem::mouseDoubleClickEvent(suceso);
}

void ZCEsquemaTextItem::focusOutEvent(QFocusEvent* suceso)
{
    // Its own context menu takes the keyboard only for a while.
    if (suceso->reason() != Qt::PopupFocusReason && SeEstaEditando()) {
        // Otherwise the selected letters would stay marked after the keyboard has gone.
        QTextCursor cursor = textCursor();
        cursor.clearSelection();
        setTextCursor(cursor);
        // Must come before Guarda(): SeEstaEditando() is false from here on, so a Reinit() caused
        // by storing takes the stored name, and another loss of focus doesn't store again.
        setTextInteractionFlags(Qt::NoTextInteraction);
        emit lostFocus(this);
        Guarda();
    }
    QGraphicsTextItem::focusOutEvent(suceso);
}

void ZCEsquemaTextItem::Guarda()
{
    auto* escena = qobject_cast<ZCEsquemaScene*>(scene());
    if (!m_pMOItem || !escena || toPlainText() == m_pMOItem->GetNombre())
        return;
    ZCStringsMapIdiomas nombres = m_pMOItem->GetNombres();
    // Only the entry that GetKeyEscrita() picks is replaced; the names in other languages go back
    // as they were.
    nombres.textos.insert(GetKeyEscrita(nombres, m_pMOItem->GetCaja()->GetIdiomas()), toPlainText());
    // When the change isn't accepted, the item shows the stored name again.
    if (!escena->CambiaTexto(m_pMOItem, nombres))
        setPlainText(m_pMOItem->GetNombre());
}

QVariant ZCEsquemaTextItem::itemChange(GraphicsItemChange cambio, const QVariant& valor)
{
    auto* escena = qobject_cast<ZCEsquemaScene*>(scene());
    if (cambio == ItemPositionHasChanged && escena)
        escena->SeHaMovido(this);
    else if (cambio == ItemSelectedHasChanged)
        emit selectedChange(this);
    return valor;
}

#include "moc_ZCEsquemaTextItem.cpp"
