/*
 * Swaps the editor of the base class for a combo box built from the field alone; reading and
 * writing stay with EditorCampoTitan.
 */
#include "clientgui/grids/delegates/ZCTitanGridDelegateComboBoxMaestroEstatica.h"

#include "clientgui/forms/widgets/ZComboBox.h"
#include "clientgui/lists/EditorCampo.h"

QWidget* ZCTitanGridDelegateComboBoxMaestroEstatica::CreaEditor(const ZCMapObjeto*, const ZCMapObjeto* campo,
                                                                QWidget* padre) const
{
    return CreaComboEditorCampo(campo, padre);
}

#include "moc_ZCTitanGridDelegateComboBoxMaestroEstatica.cpp"
