/*
 * Hands the generic selector a model with sub-objects switched on before the box arrives, and one
 * static last selection that all dialogs of this class share.
 */
#include "devgui/pickers/ZCSelectMapObjetoDlg.h"

#include "devgui/pickers/ZCSelectMapObjetoModel.h"

QPointer<ZCMapObjeto> ZCSelectMapObjetoDlg::m_pMOLastSelect;

static ObjetosDeCajaModel* NuevoModeloConSubObjetos()
{
    auto* modelo = new ZCSelectMapObjetoModel(nullptr);
    modelo->m_subObjetos = true;
    return modelo;
}

ZCSelectMapObjetoDlg::ZCSelectMapObjetoDlg(const ZCMapCaja* caja, bool, QWidget* parent)
    : SelectorObjeto(tr("Objetos"), NuevoModeloConSubObjetos(), caja, m_pMOLastSelect, parent)
{
}

#include "moc_ZCSelectMapObjetoDlg.cpp"
