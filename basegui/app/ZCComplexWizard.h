#pragma once

#include "basegui/app/ZCBaseWizard.h"

class ZCWizardPage;

/// A wizard whose pages say where Next leads. Back returns the way that was gone.
class ZCComplexWizard : public ZCBaseWizard
{
    Q_OBJECT
public:
    explicit ZCComplexWizard(QWidget* parent, const QString& titulo = QString(),
                             const QString& textoHeader = QString());

    /// Once all pages exist.
    void setFirstPage(ZCWizardPage* pagina);

protected:
    void backButtonClicked() override;
    void nextButtonClicked() override;

private:
    void ActivaPagina(ZCWizardPage* pagina);
    void ActualizaCompleta();
    ZCWizardPage* PaginaActual() const;
};
