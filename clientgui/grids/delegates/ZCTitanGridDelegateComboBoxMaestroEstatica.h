#pragma once

#include "clientgui/grids/delegates/EditorCampoTitan.h"

/// Cells with an item of a static table, chosen by name and picture.
class ZCTitanGridDelegateComboBoxMaestroEstatica : public EditorCampoTitan
{
    Q_OBJECT
public:
    using EditorCampoTitan::EditorCampoTitan;

protected:
    QWidget* CreaEditor(const ZCMapObjeto* columna, const ZCMapObjeto* campo, QWidget* padre) const override;
};
