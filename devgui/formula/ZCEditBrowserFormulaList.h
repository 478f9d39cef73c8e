#pragma once

#include "basegui/editors/ZLineEditBrowser.h"
#include "core/model/ZCFormula.h"

#include <QStringList>

class ZCMapObjeto;

/// A formula for each of some named things, shown in one line and edited in a table.
class ZCEditBrowserFormulaList : public ZLineEditBrowser
{
    Q_OBJECT
public:
    explicit ZCEditBrowserFormulaList(QWidget* parent = nullptr);

    /// Call it after changing the members.
    void ActualizaLineEdit();

    QString Titulo; ///< of the dialog
    QStringList Nombres;
    QList<ZCFormula> m_aFormulas;
    const ZCMapObjeto* m_pMapTabla = nullptr;  ///< whose fields are offered
    const ZCMapObjeto* m_pMapOrigen = nullptr; ///< whose formulas they are

protected:
    void onPressBrowser() override;
};
