/*
 * Declares the view that shows a list as lines or icons. The properties pass straight through to
 * the Qt widget, with its enum values as plain int, so that scripts can read and change the
 * layout. The overrides are the points at which the base class has the entries read again, shows
 * the current record and asks for the index of a position.
 */
#pragma once

#include "clientgui/lists/ZCPVControlLista.h"

class ModeloDeFichas;
class ZCDragListView;

/// A list of records as lines or icons.
class ZCPVControlListView : public ZCPVControlLista
{
    Q_OBJECT
    Q_PROPERTY(int flow READ flow WRITE setFlow)
    Q_PROPERTY(bool isWrapping READ isWrapping WRITE setWrapping)
    Q_PROPERTY(int layoutMode READ layoutMode WRITE setLayoutMode)
    Q_PROPERTY(int movement READ movement WRITE setMovement)
    Q_PROPERTY(int resizeMode READ resizeMode WRITE setResizeMode)
    Q_PROPERTY(int spacing READ spacing WRITE setSpacing)
    Q_PROPERTY(bool uniformItemSizes READ uniformItemSizes WRITE setUniformItemSizes)
    Q_PROPERTY(int viewMode READ viewMode WRITE setViewMode)
    Q_PROPERTY(bool wordWrap READ wordWrap WRITE setWordWrap)
    Q_PROPERTY(int gridWidth READ gridWidth WRITE setGridWidth)
    Q_PROPERTY(int gridHeight READ gridHeight WRITE setGridHeight)
public:
    explicit ZCPVControlListView(QWidget* padre);

    void ResetModel() override;

    int flow() const;
    void setFlow(int flujo);
    bool isWrapping() const;
    void setWrapping(bool parte);
    int layoutMode() const;
    void setLayoutMode(int modo);
    int movement() const;
    void setMovement(int movimiento);
    int resizeMode() const;
    void setResizeMode(int modo);
    int spacing() const;
    void setSpacing(int espacio);
    bool uniformItemSizes() const;
    void setUniformItemSizes(bool iguales);
    int viewMode() const;
    void setViewMode(int modo);
    bool wordWrap() const;
    void setWordWrap(bool parte);
    // Of a grid on which the items stand.
    int gridWidth() const;
    void setGridWidth(int ancho);
    int gridHeight() const;
    void setGridHeight(int alto);

public slots:
    void selectAll() override;
    void scrollToBottom();
    void scrollToTop();
    // The index is a position in the list, counted from 0.
    void scrollToItem(int nIndex);
    void setGridSize(int nWidth, int nHeight);

protected:
    bool CreaVista() override;
    // A negative position leaves the widget without a current entry.
    void MuestraActual(int posicion) override;
    QModelIndex GetIndice(int posicion) const override;

private:
    // Works out the size of an entry; font, icon size, mode and wrapping must be set before.
    void PonTamano();

    // Declared before m_modelo, whose initialiser uses it: members are built in this order.
    ZCDragListView* m_lista;
    ModeloDeFichas* m_modelo;
};
