#pragma once

#include "clientgui/runner/dialogs/ZCPVCDlg.h"

class QPushButton;
class ZCHeaderBox;
class VistaDePaginas;

/// A multi-view as a wizard: on each page the user picks a record, and the next shows what belongs to it.
class ZCMultiVistaWizard : public ZCPVCDlg
{
    Q_OBJECT
public:
    explicit ZCMultiVistaWizard(QWidget* padre);
    /// Room for the columns of a list.
    QSize sizeHint() const override { return ZCPVCDlg::sizeHint().expandedTo({820, 520}); }

public slots:
    void accept() override;

protected slots:
    void backButtonClicked();
    void nextButtonClicked();
    void EnDisableButtons();

protected:
    void showEvent(QShowEvent*) override;
    void PreparaVista(ZCPVControl*) override;

private:
    VistaDePaginas* GetPaginas() const;

    ZCHeaderBox* m_cabecera;
    QPushButton* m_atras;
    QPushButton* m_siguiente;
    QPushButton* m_finalizar;
};
