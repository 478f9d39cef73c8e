/*
 * Builds the key page of a plain master: names, automatic numbering and a length of 1 to 4 bytes,
 * at first 3.
 */
#include "devgui/wizards/table/ZCNuevaTablaClaveMaestroPage.h"

ZCNuevaTablaClaveMaestroPage::ZCNuevaTablaClaveMaestroPage(ZCNuevaTablaWizard* wizard) : ZCNuevaTablaClavePage(wizard)
{
    PonNombres();
    PonNumeracion();
    // The ranges are those of unsigned numbers: 2 bytes give 65.536 - 1 = 65.535.
    PonLongitudes({{1, tr("1 bytes - 255")},
                   {2, tr("2 bytes - 65.535")},
                   {3, tr("3 bytes - 16,7 millones")},
                   {4, tr("4 bytes - 4.000 millones")}},
                  3);
}

#include "moc_ZCNuevaTablaClaveMaestroPage.cpp"
