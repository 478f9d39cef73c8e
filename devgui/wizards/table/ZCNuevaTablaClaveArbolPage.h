#pragma once

#include "devgui/wizards/table/ZCNuevaTablaClavePage.h"

/// The key of a master whose records form a tree: a text.
class ZCNuevaTablaClaveArbolPage : public ZCNuevaTablaClavePage
{
    Q_OBJECT
public:
    explicit ZCNuevaTablaClaveArbolPage(ZCNuevaTablaWizard*);
};
