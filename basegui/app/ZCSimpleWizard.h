#pragma once

#include "basegui/app/ZCBaseWizard.h"

/// A wizard of numbered pages, each made when it is reached and deleted when Back leaves it, so that the last page of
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

private:
    void Avanza();

    int m_numeroPaginas = 0;
};
