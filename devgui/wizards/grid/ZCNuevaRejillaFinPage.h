#pragma once

#include "devgui/wizards/grid/ZCNuevaRejillaWizard.h"

/// What the grid will be called.
class ZCNuevaRejillaFinPage : public ZCNuevaRejillaWizardPage
{
    Q_OBJECT
public:
    explicit ZCNuevaRejillaFinPage(ZCNuevaRejillaWizard*);
};
