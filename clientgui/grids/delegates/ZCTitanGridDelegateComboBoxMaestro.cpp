/*
 * Gives link cells a combo box bound to the field that is written and to the one that is shown.
 */
#include "clientgui/grids/delegates/ZCTitanGridDelegateComboBoxMaestro.h"

#include "clientgui/forms/lookup/ZBoundFieldComboBox.h"
#include "core/kinds/TitanCol.h"

QWidget* ZCTitanGridDelegateComboBoxMaestro::CreaEditor(const ZCMapObjeto* columna, const ZCMapObjeto* campo,
                                                        QWidget* padre) const
{
    ZCIdentificadorPrimario visible;
    // Fills visible from the column, while the identifier written comes from campo.
    GetCampoPunteroContenidoTitanCol(columna, &visible);
    auto* maestros = new ZBoundFieldComboBox(padre, campo->GetIdentificador(), visible, columna);
    maestros->setFrame(false);
    return maestros;
}

#include "moc_ZCTitanGridDelegateComboBoxMaestro.cpp"
