#pragma once

#include "devgui/wizards/table/ZCNuevaTablaClavePage.h"

/// The key of a sub-master: a number within each record of its parent.
class ZCNuevaTablaClaveSubmaestroPage : public ZCNuevaTablaClavePage
{
    Q_OBJECT
public:
    explicit ZCNuevaTablaClaveSubmaestroPage(ZCNuevaTablaWizard*);
};
