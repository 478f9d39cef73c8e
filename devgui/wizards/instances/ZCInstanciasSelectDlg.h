#pragma once

#include "basegui/app/ZCDialog.h"

class ZCInstancia;
class ZCInstanciasSelectModel;
class ZCQuickWidget;
class ZCTreeView;

/// Asks which of several installed instances is meant. The client shows a QML page instead of the list when the command
/// line, a file beside the program or the settings name one. Between filling the model and `exec()` no event may run.
class ZCInstanciasSelectDlg : public ZCDialog
{
    Q_OBJECT
public:
    ZCInstanciasSelectDlg(const QString& titulo, QWidget* parent);
    ~ZCInstanciasSelectDlg() override;

    ZCInstanciasSelectModel* GetModelo() const { return m_modelo; }
    /// What was chosen. In the list that is the current row.
    ZCInstancia* GetInstancia() const;

public slots:
    // For pages, which see the dialog as `theInstances`
    QObject* instancesModel();
    /// -1 is the first row.
    void setInstance(int nInstance);
    void setWindowTitle(QString szTitle);
    void setWindowIcon(QString szIcon);
    QString applicationDirPath() const;

private:
    static QString GetPagina();
    bool InitPagina(const QString& pagina);
    void InitLista();
    void PaginaAListado();

    ZCInstanciasSelectModel* m_modelo = nullptr;
    ZCTreeView* m_lista = nullptr;     ///< null while a page is shown
    ZCQuickWidget* m_pagina = nullptr; ///< null with a list
    ZCInstancia* m_elegida = nullptr;
};
