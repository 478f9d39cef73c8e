#pragma once

#include "basegui/models/ZCModel.h"

class ZCMapObjeto;

/// What the columns of a Rejilla object look like: fonts, colours and alignments of header, body and footer. It has no
/// rows; models with records derive from it.
class ZCMapRejillaModel : public ZCModel
{
    Q_OBJECT
public:
    explicit ZCMapRejillaModel(QObject* padre = nullptr) : ZCModel(padre) {}

    void SetMapRejilla(const ZCMapObjeto* rejilla);
    const ZCMapObjeto* GetMapRejilla() const { return m_mapaRejilla; }

    int rowCount(const QModelIndex& = QModelIndex()) const override { return 0; }
    int columnCount(const QModelIndex& = QModelIndex()) const override;
    QVariant data(const QModelIndex& indice, int rol = Qt::DisplayRole) const override;
    QVariant headerData(int seccion, Qt::Orientation orientacion, int rol = Qt::DisplayRole) const override;
    QVariant GetPieData(int columna, int rol) const override;

protected:
    /// Null outside the columns.
    const ZCMapObjeto* GetColumna(int columna) const;

    const ZCMapObjeto* m_mapaRejilla = nullptr;
};
