#pragma once

#include "devgui/widgets/ZCMapRejillaModel.h"

#include "core/records/ZCTabladir.h"

#include <QHash>
#include <QTimer>
#include <QVector>

class ZCProcesadorListaClient;

/// The records of a list in the columns of a Rejilla object. Painting asks only for what is here already: the rows that
/// it lacks are read together afterwards, with the masters that they show.
class ZCRejillaModel : public ZCMapRejillaModel
{
    Q_OBJECT
public:
    explicit ZCRejillaModel(QObject* padre);

    void SetProcesador(ZCProcesadorListaClient* procesador);
    /// The list is another one, or its records have changed.
    void Recarga();
    /// 0 outside the list.
    zdir GetDir(int fila) const;

    int rowCount(const QModelIndex& padre = QModelIndex()) const override;
    QVariant data(const QModelIndex& indice, int rol = Qt::DisplayRole) const override;
    QVariant headerData(int seccion, Qt::Orientation orientacion, int rol = Qt::DisplayRole) const override;

private:
    void LeePedidas();

    ZCProcesadorListaClient* m_procesador = nullptr;
    QStringList m_cabeceras;
    QHash<zdir, QVector<QString>> m_filas; ///< what the columns show, by record
    mutable int m_primeraPedida = -1;
    mutable int m_ultimaPedida = -1;
    mutable QTimer m_lee;
};
