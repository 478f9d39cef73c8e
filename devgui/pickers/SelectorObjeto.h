#pragma once

#include "basegui/models/ZCTreeModel.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/pickers/SelectorArbol.h"

#include <QPointer>

class QCheckBox;

/// The objects of a box and of those that it inherits, in some order.
class ObjetosDeCajaModel : public ZCTreeModel
{
    Q_OBJECT
public:
    explicit ObjetosDeCajaModel(QObject* parent);

    void SetCaja(const ZCMapCaja*);
    /// Null for what stands for no object.
    virtual ZCMapObjeto* GetObjeto(const QModelIndex&) const = 0;
    /// Invalid when the tree does not show it. Loads only what lies on the way.
    QModelIndex localizarObjeto(const ZCMapObjeto*) const;

protected:
    enum { NodoCaja = 0 };

    /// The same for an object whose owner, a box or an object, has that node.
    virtual QModelIndex BuscaBajo(const QModelIndex& duenyo, const ZCMapObjeto*) const = 0;
    /// The child with that data; invalid without one.
    QModelIndex GetHijoCon(const QModelIndex& padre, const void* dato) const;
    /// What each row shows: boxes, and folders for a kind.
    QVariant GetDatoCaja(const QModelIndex&, int rol) const;
    QVariant GetDatoClase(const QModelIndex&, int rol) const;
    static QVariant GetDatoObjeto(const ZCMapObjeto*, int columna, int rol);

    const ZCMapCaja* m_caja = nullptr;
};

/// Chooses an object from such a tree. The last one that was chosen is offered again, in all dialogs of the class.
class SelectorObjeto : public SelectorArbol
{
    Q_OBJECT
public:
    void SetMapObjetoSelect(const ZCMapObjeto*);
    ZCMapObjeto* GetMapObjetoSelect() const { return m_recordado; }

    // A box to tick, "Añadir tipo de objeto", hidden until it is asked for.
    void ShowTipoMapObjeto();
    bool CheckedTipoMapObjeto() const;
    void setCheckedTipoMapObjeto(bool);

protected:
    /// `recordado` outlives the dialog.
    SelectorObjeto(const QString& titulo, ObjetosDeCajaModel*, const ZCMapCaja*, QPointer<ZCMapObjeto>& recordado,
                   QWidget* parent);

    bool SePuedeElegir(const QModelIndex&) const override;
    void CambiaElegido() override;

private:
    ObjetosDeCajaModel* m_objetos;
    QPointer<ZCMapObjeto>& m_recordado;
    QCheckBox* m_conTipo;
};
