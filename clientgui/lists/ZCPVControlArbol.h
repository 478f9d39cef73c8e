#pragma once

#include "clientgui/lists/ZCPVControlLista.h"

class ZCArbolProModel;
class ZCDragTreeView;

/// A list of records as a tree, by their codes.
class ZCPVControlArbol : public ZCPVControlLista
{
    Q_OBJECT
public:
    explicit ZCPVControlArbol(QWidget* padre);

    void ResetModel() override;
    ZCFicha* GetFichaAtPoint(const QPoint&) override;
    unsigned int GetPundir(const QModelIndex&) const override;

public slots:
    void selectAll() override;
    // A tree has its own order.
    void onInvertirOrden() override {}
    void onOrdenar() override {}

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
    void expandAll();
    void expandToDepth(int nDepth);

protected:
    RasgosVista GetRasgos() const override;
    bool CreaVista() override;
    void MuestraActual(int posicion) override;
    QModelIndex GetIndice(int posicion) const override;
    void ListaCambiada() override;
    int GetSustituta(zdir ficha, int posicion) const override;
    ZCMenuListas* CreaMenuPorDefecto(bool extendido) override;

private:
    void CierraHermanas(const QModelIndex&);

    ZCDragTreeView* m_arbol;
    ZCArbolProModel* m_modelo;
};
