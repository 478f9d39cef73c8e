#pragma once

#include "devgui/widgets/ZCMapRejillaModel.h"

#include <QPointer>

/// A grid as it is designed: one row shows how wide its columns are, all others which formula each of them holds. It
/// makes and deletes columns; undo steps, notices and the edit lock are the business of whoever calls it.
class ZCMapRejillaEdicionModel : public ZCMapRejillaModel
{
    Q_OBJECT
public:
    explicit ZCMapRejillaEdicionModel(QObject* parent = nullptr);

    /// Also with the same grid again, after a change.
    void SetMapRejilla(ZCMapObjeto* rejilla);

    int rowCount(const QModelIndex& padre = QModelIndex()) const override { return padre.isValid() ? 0 : 1000; }
    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    QVariant headerData(int section, Qt::Orientation, int role = Qt::DisplayRole) const override;
    QVariant GetPieData(int columna, int role) const override;

    void EmitHeaderDataChanged();
    void SetAlturaHeader(int alto);
    /// -1 for none.
    void SetFilaAnchoColumnas(int fila);
    /// At a position; -1 is the end. Null without a grid.
    ZCMapObjeto* NuevaColumna(int posicion);
    void DeleteMapObjeto(const QModelIndex&);

private:
    QPointer<ZCMapObjeto> m_rejilla;
    int m_filaAnchos = 0;
};
