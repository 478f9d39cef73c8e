#pragma once

#include "devgui/wizards/installation/ZCInstalacionWizardPage.h"

class QListWidget;
class QProgressBar;

/// Shown while the wizard installs.
class ZCInstalacionRunPage : public ZCInstalacionWizardPage
{
    Q_OBJECT
public:
    explicit ZCInstalacionRunPage(ZCInstalacionWizard*);

    QProgressBar* GetBarra() const { return m_barra; }
    void addTarea(const QString& tarea);
    /// Paints what has changed. Keys and mouse wait.
    void UpdateInterfaz();

    ZCWizardPage* nextPage() override;
    bool isComplete() override { return true; }
    void onActivatedPage() override;
    void onPostActivatedPage() override;

private:
    QProgressBar* m_barra;
    QListWidget* m_tareas;
};
