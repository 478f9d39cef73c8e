#pragma once

#include "basegui/app/ZCView.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/inspector/ZCPropertyModel.h"

#include <QPointer>

/// What the property inspector shows: an object's properties, and its sub-objects by kind with theirs. Each edit is
/// announced to all views and is one undo step, on the stack of the object's window if one is open.
///
/// Rows of a folder of properties are numbered through: the common ones, then those of the kind.
class ZCMapObjetoPropertyModel : public ZCPropertyModel, public ZCView
{
    Q_OBJECT
public:
    explicit ZCMapObjetoPropertyModel(QObject* parent = nullptr);

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    bool setData(const QModelIndex&, const QVariant&, int role = Qt::EditRole) override;
    Qt::ItemFlags flags(const QModelIndex&) const override;

    int GetTipoDato(const QModelIndex&) const override;
    using ZCPropertyModel::GetMapObjeto;
    ZCMapObjeto* GetMapObjeto(const QModelIndex&) const override;
    EPropiedadComun GetPropiedadComun(const QModelIndex&) const override;
    int GetPropiedadMapInfo(const QModelIndex&) const override;

    /// The object shown; null for none.
    ZCMapObjeto* GetMapObjetoMostrado() const { return m_objeto; }
    bool esNodoPropiedad(const QModelIndex&) const;
    bool esPropiedadComun(const QModelIndex&) const;
    static int getNumeroPropiedadesComunes(const ZCMapObjeto*);
    static EPropiedadComun calculaPropiedadComun(const ZCMapObjeto*, int row);
    static int calculaPropiedadMapInfo(const ZCMapObjeto*, int row);

    /// Of the object shown.
    QModelIndex GetIndex(EPropiedadComun, int column) const;
    QModelIndex GetIndex(int propiedad, int column) const;
    using ZCPropertyModel::GetIndex;
    /// The node of an object at or below the one shown; loads only the nodes on the way to it.
    ZCTreeItem* GetItemObjeto(const ZCMapObjeto*) const;
    /// The same, null unless it lies at or below `desde`.
    ZCTreeItem* GetItemObjeto(ZCTreeItem* desde, const ZCMapObjeto*) const;
    ZCTreeItem* GetItemCarpetaSubObjetos(const ZCMapObjeto*, EMITipoMapObjeto kind) const;
    /// A row for a sub-object that has just been made.
    QModelIndex AddSubObjeto(ZCMapObjeto* parent, ZCMapObjeto* nuevo);

    QString GetNombreEstilosActivos(const QModelIndex&) const;
    QString getDescripcionPropiedades(const QModelIndex&) const;
    QVariant getDataPropiedadComun(const QModelIndex&, int role) const;
    QVariant getDataPropiedadMapInfo(const QModelIndex&, int role) const;

    /// The object that a property names.
    ZCMapObjeto* GetObjetoPropiedad(const QModelIndex&) const;
    /// The kind of the object that may be made for a property to name; moNinguno when none may.
    EMITipoMapObjeto CanCreateObjetoPropiedad(const QModelIndex&) const;

    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;

public slots:
    /// What is being typed is stored first.
    void setMapObjeto(ZCMapObjeto* pMapObjeto);
    /// After the plural links of a table were derived anew.
    void resetCarpetaHistoricos();

signals:
    /// Whoever has an editor open stores it now.
    void cambiaraObjeto();

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    void Muestra(ZCMapObjeto*);
    void Recarga();
    /// Gives new objects below a node of an object their rows. False when the others are not in their order.
    bool PonAlDia(ZCTreeItem*);
    void RecargaLuego();
    void OnObjetoDeleted(ZCMapObjeto*);
    void OnHistoricosDerivados();
    void OnCajaModified(const ZCMapCaja*);
    bool GuardaPropiedadComun(ZCMapObjeto*, EPropiedadComun, const QVariant&);
    bool GuardaPropiedad(ZCMapObjeto*, int propiedad, const QVariant&);
    QVariant GetTextoPorTipo(const ZCMapObjeto*, int propiedad) const;
    QVariant GetValor(const ZCMapObjeto*, int propiedad) const;

    QPointer<ZCMapObjeto> m_objeto;
    CaminoObjeto m_camino;    ///< to the object shown, while it is being made anew
    bool m_muriendo = false;  ///< an object is on its way out: its rows tell nothing, and take nothing
    bool m_enRecarga = false; ///< the reset has begun, and ends when the object is there again
    bool m_pendiente = false; ///< a reload waits for the event loop
    bool m_guardando = false; ///< this model is changing something itself
    mutable ZCTreeItem* m_carpetaHistoricos = nullptr;
};
