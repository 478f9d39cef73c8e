#pragma once

#include "core/model/ZCFormula.h"
#include "devgui/formula/ZCTablaFormulasDlg.h"

class ZCMapObjeto;

/// A formula for each of some named things.
class ZCFormulaListDlg : public ZCTablaFormulasDlg
{
    Q_OBJECT
public:
    ZCFormulaListDlg(const ZCMapObjeto* origen, const ZCMapObjeto* destino, const QStringList* nombres,
                     const QList<ZCFormula>& formulas, const QString& titulo, QWidget* parent);

    QList<ZCFormula> m_aFormulas; ///< of the accepted dialog, without empty ones at the end

public slots:
    void editFirstFormula() { EditaPrimera(); }

protected:
    void Recoge() override;
};
