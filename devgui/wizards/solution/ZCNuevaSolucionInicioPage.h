/*
 * First page of the wizard, whose getters return what the widgets hold at that moment, so a name
 * may still be uncorrected while it is being typed.
 */
#pragma once

#include "devgui/wizards/solution/ZCNuevaSolucionWizardPage.h"

class QCheckBox;
class QComboBox;
class QLineEdit;

/// Name and server of a new solution.
class ZCNuevaSolucionInicioPage : public ZCNuevaSolucionWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaSolucionInicioPage(ZCNuevaSolucionWizard*);

    void AddServidores(const QStringList&);
    // Selects the server, adding it if it is not listed; an empty one leaves none selected.
    void SetServidor(const QString&);
    QString GetNombre() const;
    bool EsLocal() const;
    bool EsShared() const;
    QString GetServidor() const;

    ZCWizardPage* nextPage() override;
    bool isComplete() override;

protected slots:
    void localCheck(int);
    void sharedCheck(int) {}
    void ValidaNombre();

private:
    QLineEdit* m_nombre;
    QCheckBox* m_local;
    QCheckBox* m_compartido;
    QComboBox* m_servidor;
};
