/*
 * Builds the key page of a tree master from the parts of its base class: names and lengths, with
 * neither parent nor numbering.
 */
#include "devgui/wizards/table/ZCNuevaTablaClaveArbolPage.h"

ZCNuevaTablaClaveArbolPage::ZCNuevaTablaClaveArbolPage(ZCNuevaTablaWizard* wizard) : ZCNuevaTablaClavePage(wizard)
{
    PonNombres();
    // Every 2 bytes hold three characters, so 4 bytes reach 6 and 8 reach 12.
    PonLongitudes({{2, tr("2 bytes - 1 a 3 caracteres")},
                   {4, tr("4 bytes - 1 a 6")},
                   {6, tr("6 bytes - 1 a 9")},
                   {8, tr("8 bytes - 1 a 12")}},
                  4);
}

#include "moc_ZCNuevaTablaClaveArbolPage.cpp"
