#pragma once

#include "devgui/pickers/SelectorObjeto.h"

/// Chooses a table, or a field or another part of one, also a field behind links, and tells how scripts name it.
class ZCSelectMapTablaDlg : public SelectorObjeto
{
    Q_OBJECT
public:
    ZCSelectMapTablaDlg(const ZCMapCaja*, QWidget* parent);

    QString GetIdObjetoSelect() const;

    static QPointer<ZCMapObjeto> m_pMOLastSelect;
};
