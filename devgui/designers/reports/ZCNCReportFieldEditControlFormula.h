#pragma once

#include "basegui/reports/designer/ZCNCReportFieldEditControl.h"

class ZFormulaEditBrowser;

/// Opens the formula editor for a formula of an external report, over the table of its data source.
class ZCNCReportFieldEditControlFormula : public ZCNCReportFieldEditControl
{
    Q_OBJECT
public:
    explicit ZCNCReportFieldEditControlFormula(bool todoFormula, QWidget* padre = nullptr);

    void SetEditorText(const QString& szText) override;

public slots:
    void onComboDSItemModelsChanged(int nIndex);

private:
    ZFormulaEditBrowser* m_formula;
};
