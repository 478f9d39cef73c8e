#pragma once

#include "basegui/app/ZCBaseWizard.h"

class ZCWizardPage;

/// A wizard whose pages say where Next leads. Back returns the way that was gone.
class ZCComplexWizard : public ZCBaseWizard
{
    Q_OBJECT
public:
    explicit ZCComplexWizard(QWidget* pParent, const QString& szTitulo = QString(),
                             const QString& szTextoHeader = QString());

    /// Once all pages exist.
    void setFirstPage(ZCWizardPage* pPagina);

protected:
    void backButtonClicked() override;
    void nextButtonClicked() override;

private:
    void ActivaPagina(ZCWizardPage* pPagina);
    void ActualizaCompleta();
    ZCWizardPage* PaginaActual() const;
};
