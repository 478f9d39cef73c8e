#pragma once

#include "basegui/app/ZCDialog.h"

class ZCEditFormula;

/// The formula window in a dialog. Accepting it checks the formula first.
class ZCDlgFormula : public ZCDialog
{
    Q_OBJECT
public:
    explicit ZCDlgFormula(QWidget* parent = nullptr);

    ZCEditFormula* GetEditor() const { return m_editor; }

    void accept() override;

protected:
    bool HayTrabajo() const override;
    bool eventFilter(QObject*, QEvent*) override;

private:
    ZCEditFormula* m_editor;
};
