#pragma once

#include "basegui/models/ZCTreeModel.h"

class ZCMapObjeto;

/// What a view object shows, as deep as one expands: controls, embedded forms and views, columns, and beside them the
/// docks and the status bar of the start frame. Each element has a path by which other objects name it.
class ZCControlesTreeModel : public ZCTreeModel
{
    Q_OBJECT
public:
    /// `soloContenedores`: only what holds forms or views. `columnas`: those of grids, too.
    ZCControlesTreeModel(const ZCMapObjeto* sujeto, bool soloContenedores, bool columnas, QObject* parent);

    /// Empty for the subject itself. With a dot before it the path begins at the frame.
    void GetIDCompuesoAt(const QModelIndex&, QString& senda) const;
    /// Invalid when the path leads nowhere. An element that is not there is passed over, unless it is the last.
    QModelIndex GetIndexIDCompuesto(const QString& senda);

    QVariant data(const QModelIndex&, int rol = Qt::DisplayRole) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;
    void AddNodosHijoPVC(ZCTreeItem*, const ZCMapObjeto* vista) const;
    void AddNodoControl(ZCTreeItem*, const ZCMapObjeto* control) const;

private:
    enum ENodo {
        NodoSujeto = 0,
        NodoControl,
        NodoFormulario, ///< a page of a control that holds forms
        NodoVista,      ///< shown by a multi-view or a form block
        NodoMarco,
        NodoDock,
        NodoBarraEstado,
        NodoColumna
    };

    void CargaRaiz() const;
    void CargaControl(ZCTreeItem*, const ZCMapObjeto* control) const;
    void AddNodoVista(ZCTreeItem*, ZCMapObjeto* vista) const;
    QString GetSenda(const ZCTreeItem*) const;
    QString GetTipoVisible(const ZCTreeItem*) const;
    QString GetOrigenVisible(const ZCTreeItem*) const;

    const ZCMapObjeto* m_sujeto;
    const bool m_soloContenedores;
    const bool m_columnas;
    mutable ZCTreeItem* m_nodoSujeto = nullptr;
    mutable ZCTreeItem* m_nodoMarco = nullptr; ///< also the subject's, when that is a frame
};
