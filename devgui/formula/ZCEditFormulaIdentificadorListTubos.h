#pragma once

#include "devgui/formula/ZCEditFormulaIdentificadorList.h"

#include <QPointer>

/// The same for the fields of a table, with their icons.
class ZCEditFormulaIdentificadorListTubos : public ZCEditFormulaIdentificadorList
{
    Q_OBJECT
public:
    using ZCEditFormulaIdentificadorList::ZCEditFormulaIdentificadorList;

    /// `tabla` has the fields that the identifiers name; null for none.
    void reInit(const QList<Par>& pares, const ZCMapObjeto* origen, const ZCMapObjeto* destino,
                const QList<QVariant>& valores, const ZCMapObjeto* tabla);

    QPointer<const ZCMapObjeto> m_pMOTabla;

protected:
    void SetIdentificadorFormulaToItem(const Par& par, QTreeWidgetItem* item) override;
};
