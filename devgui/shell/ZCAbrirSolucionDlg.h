#pragma once

#include <QDialog>

class QModelIndex;
class QPushButton;
class ZCSitio;
class ZCSitiosModel;
class ZCTreeView;

/// Lets the user pick one of the solutions that the box store knows. The program gives it a title.
class ZCAbrirSolucionDlg : public QDialog
{
    Q_OBJECT
public:
    /// The mode is that of `ZCSitiosModel`.
    ZCAbrirSolucionDlg(int nModo, QWidget* parent);

    /// Whether there is anything to choose.
    bool Init() const;
    void CapturaSitioSelect();
    void EndisableOK();
    void accept() override;

    ZCSitio* m_pSitio = nullptr; ///< what was chosen; the box store's

public slots:
    void OnItemActivated(QModelIndex index);
    void OnItemSelectChanged(QModelIndex indexCurrent, QModelIndex indexPrevious);

private:
    ZCTreeView* m_pTreeView;
    ZCSitiosModel* m_pModel;
    QPushButton* m_pButtonAceptar;
};
