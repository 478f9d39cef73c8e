#pragma once

#include <QGraphicsTextItem>

class ZCMapObjeto;

/// A free text of a diagram. A double click lets people write in it; it is stored when the text loses the keyboard.
class ZCEsquemaTextItem : public QGraphicsTextItem
{
    Q_OBJECT
public:
    enum { Type = UserType + 3 };

    ZCEsquemaTextItem(ZCMapObjeto* pItem, bool bEditable);

    /// Reads the schema item again.
    void Reinit();
    // These are stored, too.
    void ChangeFont(const QFont&);
    void ChangeColorTexto(QColor);
    /// Lets people write, with everything selected. They need the lock of its box.
    void Edita();
    bool SeEstaEditando() const { return textInteractionFlags() != Qt::NoTextInteraction; }

    int type() const override { return Type; }

    ZCMapObjeto* m_pMOItem;

signals:
    /// For other programs
    void lostFocus(ZCEsquemaTextItem* pItem);
    /// For other programs
    void selectedChange(QGraphicsItem* pItem);

protected:
    void mouseDoubleClickEvent(QGraphicsSceneMouseEvent*) override;
    void focusOutEvent(QFocusEvent*) override;
    QVariant itemChange(GraphicsItemChange, const QVariant&) override;

private:
    void Lee();
    void Guarda();
};
