#pragma once

#include "devgui/wizards/table/ZCNuevaTablaClavePage.h"

/// The key of a master: a number.
class ZCNuevaTablaClaveMaestroPage : public ZCNuevaTablaClavePage
{
    Q_OBJECT
public:
    explicit ZCNuevaTablaClaveMaestroPage(ZCNuevaTablaWizard*);
};
