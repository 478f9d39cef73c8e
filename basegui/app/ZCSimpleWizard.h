#pragma once

#include "basegui/app/ZCBaseWizard.h"

/// A wizard of numbered pages, each made when it is reached and gone when Back leaves it, so that the last page of
/// `m_paginas` is always the current one.
class ZCSimpleWizard : public ZCBaseWizard
{
    Q_OBJECT
public:
    explicit ZCSimpleWizard(QWidget* parent);

    /// Shows the first page as soon as the wizard is shown.
    void setNumPages(int paginas);
    void setVisible(bool visible) override;

protected:
    void backButtonClicked() override;
    void nextButtonClicked() override;
    /// The page of an index; null for others.
    virtual QWidget* createPage(int pagina);
    /// What happens to a page that Back has left: it is deleted. One that is kept has to come from `createPage` again.
    virtual void DejaPagina(QWidget* pagina);

private:
    void Avanza();

    int m_numeroPaginas = 0;
};
