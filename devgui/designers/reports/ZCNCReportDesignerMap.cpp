/*
 * Supplies the controls with which ZCNCReportDesigner edits fields and data sources: one opens the
 * formula editor, the other offers tables and processes of m_caja.
 */
#include "devgui/designers/reports/ZCNCReportDesignerMap.h"

#include "devgui/designers/reports/ZCNCReportDatasourceControlTablaProceso.h"
#include "devgui/designers/reports/ZCNCReportFieldEditControlFormula.h"

ZCNCReportFieldEditControl* ZCNCReportDesignerMap::CreateFieldEditControl(bool todoFormula)
{
    return new ZCNCReportFieldEditControlFormula(todoFormula, nullptr);
}

ZCNCReportDatasourceControl* ZCNCReportDesignerMap::CreateDatasourceControl()
{
    return new ZCNCReportDatasourceControlTablaProceso(m_caja, nullptr);
}

#include "moc_ZCNCReportDesignerMap.cpp"
