#pragma once

#include "clientgui/grids/delegates/EditorCampoTitan.h"

/// Cells with a field of a linked record, which is chosen among all of its table.
class ZCTitanGridDelegateComboBoxMaestro : public EditorCampoTitan
{
    Q_OBJECT
public:
    using EditorCampoTitan::EditorCampoTitan;

protected:
    QWidget* CreaEditor(const ZCMapObjeto* columna, const ZCMapObjeto* campo, QWidget* padre) const override;
};
