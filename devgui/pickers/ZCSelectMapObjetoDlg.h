#pragma once

#include "devgui/pickers/SelectorObjeto.h"

/// Chooses any object or sub-object of a box and of those that it inherits.
class ZCSelectMapObjetoDlg : public SelectorObjeto
{
    Q_OBJECT
public:
    /// The flag means nothing here.
    ZCSelectMapObjetoDlg(const ZCMapCaja*, bool, QWidget* parent);

    static QPointer<ZCMapObjeto> m_pMOLastSelect;
};
