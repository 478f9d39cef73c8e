#pragma once

#include "clientgui/grids/delegates/EditorCampoTitan.h"

/// Cells with a field of a linked record: typing finds another one.
class ZCTitanGridDelegateEditMaestro : public EditorCampoTitan
{
    Q_OBJECT
public:
    using EditorCampoTitan::EditorCampoTitan;

protected:
    QWidget* CreaEditor(const ZCMapObjeto* columna, const ZCMapObjeto* campo, QWidget* padre) const override;
};
