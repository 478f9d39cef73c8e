#pragma once

#include "basegui/models/ZCModel.h"

/// The footer of a grid as the titles of a header view. With a vertical header there is a section more in front.
class ZCRejillaModel_Pie : public ZCModel
{
    Q_OBJECT
public:
    ZCRejillaModel_Pie(ZCModel* rejilla, bool conCabeceraVertical, QObject* padre);

    int rowCount(const QModelIndex& padre = {}) const override { return m_rejilla->rowCount(padre); }
    int columnCount(const QModelIndex& padre = {}) const override { return m_rejilla->columnCount(padre) + m_delante; }
    QVariant data(const QModelIndex&, int) const override { return {}; }
    QVariant headerData(int seccion, Qt::Orientation, int rol) const override
    {
        return seccion < m_delante ? QVariant() : m_rejilla->GetPieData(seccion - m_delante, rol);
    }

private:
    ZCModel* m_rejilla;
    int m_delante;
};
