#pragma once

#include "core/model/ZCFormula.h"
#include "devgui/formula/ZCTablaFormulasDlg.h"

#include <QPair>

class ZCEnumList;
class ZCMapObjeto;

/// Pairs of an identifier and a formula.
class ZCFormulaIdentificadorListDlg : public ZCTablaFormulasDlg
{
    Q_OBJECT
public:
    /// The identifiers to choose from are the values of `identificadores`.
    ZCFormulaIdentificadorListDlg(const ZCMapObjeto* origen, const ZCMapObjeto* destino,
                                  const ZCEnumList& identificadores,
                                  const QList<QPair<ZCIdentificadorPrimario, ZCFormula>>& pares, const QString& titulo,
                                  QWidget* parent);

    /// Of the accepted dialog; a row that lacks one of both is left out.
    QList<QPair<ZCIdentificadorPrimario, ZCFormula>> m_aFormulas;

public slots:
    void editFirst() { EditaPrimera(); }

protected:
    void Recoge() override;
};
