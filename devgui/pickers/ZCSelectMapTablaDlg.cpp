/*
 * Shows the table tree and turns the choice into text for scripts: a reference for an object
 * without a parent, a dotted path for a field, the plain identifier for other parts.
 */
#include "devgui/pickers/ZCSelectMapTablaDlg.h"

#include "basegui/models/ZCTreeView.h"
#include "devgui/pickers/ZCSelectMapTablaModel.h"

QPointer<ZCMapObjeto> ZCSelectMapTablaDlg::m_pMOLastSelect;

ZCSelectMapTablaDlg::ZCSelectMapTablaDlg(const ZCMapCaja* caja, QWidget* parent)
    : SelectorObjeto(tr("Tablas"), new ZCSelectMapTablaModel(nullptr), caja, m_pMOLastSelect, parent)
{
}

QString ZCSelectMapTablaDlg::GetIdObjetoSelect() const
{
    const ZCMapObjeto* objeto = GetMapObjetoSelect();
    if (!objeto)
        return {};
    if (!objeto->GetObjetoPadre())
        return objeto->GetIdRefForJavaScript();
    // The path comes from the chosen node, as one field can appear below several links.
    return objeto->GetTipo() == moCampo
               ? static_cast<const ZCSelectMapTablaModel*>(m_arbol->model())->getIdCampo(GetElegido())
               : objeto->GetIdentificador().GetTexto();
}

#include "moc_ZCSelectMapTablaDlg.cpp"
