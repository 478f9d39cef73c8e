/*
 * Builds the key page of a sub-master: the parent comes first, then names, numbering and a length
 * of 1 to 3 bytes, at first 2.
 */
#include "devgui/wizards/table/ZCNuevaTablaClaveSubmaestroPage.h"

ZCNuevaTablaClaveSubmaestroPage::ZCNuevaTablaClaveSubmaestroPage(ZCNuevaTablaWizard* wizard)
    : ZCNuevaTablaClavePage(wizard)
{
    PonTablaPadre();
    PonNombres();
    PonNumeracion();
    PonLongitudes({{1, tr("1 bytes - 255")}, {2, tr("2 bytes - 65.535")}, {3, tr("3 bytes - 16,7 millones")}}, 2);
}

#include "moc_ZCNuevaTablaClaveSubmaestroPage.cpp"
