/*
 * Makes the in-cell editor for a field of a linked record: a ZBoundFieldEdit bound to the column,
 * frameless and aligned like the column's text.
 */
#include "clientgui/grids/delegates/ZCTitanGridDelegateEditMaestro.h"

#include "clientgui/forms/lookup/ZBoundFieldEdit.h"
#include "core/kinds/TitanCol.h"

QWidget* ZCTitanGridDelegateEditMaestro::CreaEditor(const ZCMapObjeto* columna, const ZCMapObjeto*,
                                                    QWidget* padre) const
{
    auto* enlace = new ZBoundFieldEdit(padre);
    enlace->Init(columna, nullptr);
    enlace->setFrame(false);
    enlace->setAlignment(GetAlineamientoTextoTitanCol(columna));
    return enlace;
}

#include "moc_ZCTitanGridDelegateEditMaestro.cpp"
