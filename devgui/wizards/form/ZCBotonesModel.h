#pragma once

#include "basegui/models/ZCModel.h"

#include <QList>

struct ZCBotonesItem
{
    int nComando; ///< an EMIComandosControl; -1 for none
    QString szTexto;
};

/// The buttons of a new form, in their order.
class ZCBotonesModel : public ZCModel
{
    Q_OBJECT
public:
    explicit ZCBotonesModel(QObject* parent);

    int rowCount(const QModelIndex& parent = QModelIndex()) const override;
    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;

    const QList<ZCBotonesItem>& GetBotones() const { return m_botones; }
    QModelIndex AddBoton(int nComando, const QString& szTexto);
    virtual bool BorraBoton(const QModelIndex&);
    // The new index; invalid when nothing moved.
    virtual QModelIndex SubeBoton(const QModelIndex& indice) { return MueveBoton(indice, -1); }
    virtual QModelIndex BajaBoton(const QModelIndex& indice) { return MueveBoton(indice, 1); }

private:
    QModelIndex MueveBoton(const QModelIndex&, int filas);

    QList<ZCBotonesItem> m_botones;
};
