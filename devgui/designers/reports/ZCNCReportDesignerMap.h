#pragma once

#include "basegui/reports/designer/ZCNCReportDesigner.h"

class ZCMapCaja;

/// The designer of external reports that knows the tables, processes and formulas of a box.
class ZCNCReportDesignerMap : public ZCNCReportDesigner
{
    Q_OBJECT
public:
    explicit ZCNCReportDesignerMap(const ZCMapCaja* pCaja) : m_caja(pCaja) {}

    ZCNCReportFieldEditControl* CreateFieldEditControl(bool todoFormula) override;
    ZCNCReportDatasourceControl* CreateDatasourceControl() override;

private:
    const ZCMapCaja* m_caja;
};
