#pragma once

#include "basegui/models/ZCModel.h"

#include <QList>
#include <QPointer>

class ZCMapObjeto;

/// A plain list of objects that formulas can name, with their names beside them if wanted. It is made when it is first
/// read, and loses what is deleted.
class ListaObjetosModel : public ZCModel
{
    Q_OBJECT
public:
    /// Null for an invalid index.
    const ZCMapObjeto* GetMapObjeto(const QModelIndex&) const;

    int rowCount(const QModelIndex& parent = QModelIndex()) const override;
    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;

protected:
    ListaObjetosModel(bool conNombre, QObject* parent);

    /// The list as seen from this object; null empties it.
    void PonOrigen(const ZCMapObjeto* origen);
    virtual QList<const ZCMapObjeto*> Lee(const ZCMapObjeto* origen) const = 0;
    virtual QString GetIdVisible(const ZCMapObjeto*) const;
    /// The path of its picture.
    virtual QString GetRutaIcono(const ZCMapObjeto*) const;

private:
    const QList<const ZCMapObjeto*>& Objetos() const;
    void OnObjetoDeleted(const ZCMapObjeto*);

    QPointer<const ZCMapObjeto> m_origen;
    mutable QList<const ZCMapObjeto*> m_objetos;
    mutable bool m_leido = true;
};
