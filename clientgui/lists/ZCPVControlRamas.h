#pragma once

#include "clientgui/lists/ZCPVControlLista.h"

class ZCDragTreeView;

/// A list view whose widget is a tree, and what scripts set in that.
class ZCPVControlRamas : public ZCPVControlLista
{
    Q_OBJECT
public slots:
    bool expandsOnDoubleClick();
    void setExpandsOnDoubleClick(bool bEnable);
    bool isHeaderHidden();
    void setHeaderHidden(bool bHide);
    int indentation();
    void setIndentation(int nPixels);
    bool itemsExpandable();
    void setItemsExpandable(bool bEnable);
    bool rootIsDecorated();
    void setRootIsDecorated(bool bShow);
    bool uniformRowHeights();
    void setUniformRowHeights(bool bUniform);
    void collapseAll();
    virtual void expandAll();
    virtual void expandToDepth(int nDepth);

protected:
    ZCPVControlRamas(Tipo tipo, QWidget* padre);

    /// Once the tree has its model. `dispara`: one click opens the form.
    void ConectaArbol(bool dispara);
    void MuestraActual(int posicion) override;

    ZCDragTreeView* m_arbol;
};
