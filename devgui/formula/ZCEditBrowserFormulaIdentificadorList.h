#pragma once

#include "basegui/editors/ZLineEditBrowser.h"
#include "core/model/ZCFormula.h"
#include "core/values/ZCEnumList.h"

#include <QPair>

class ZCMapObjeto;

/// Pairs of an identifier and a formula, shown in one line and edited in a table.
class ZCEditBrowserFormulaIdentificadorList : public ZLineEditBrowser
{
    Q_OBJECT
public:
    explicit ZCEditBrowserFormulaIdentificadorList(QWidget* parent = nullptr);

    void SetFormulas(const QList<QPair<ZCIdentificadorPrimario, ZCFormula>>& pares, const ZCEnumList& identificadores);
    /// Call it after changing the members.
    void ActualizaLineEdit();

    QString Titulo;             ///< of the dialog
    ZCEnumList Identificadores; ///< to choose from
    QList<QPair<ZCIdentificadorPrimario, ZCFormula>> m_aFormulas;
    const ZCMapObjeto* m_pMapTabla = nullptr;  ///< whose fields are offered
    const ZCMapObjeto* m_pMapOrigen = nullptr; ///< whose formulas they are

protected:
    void onPressBrowser() override;
};
