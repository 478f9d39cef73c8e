/*
 * Gives each row of the identifier list the icon of the field that its identifier names in a
 * table, looked up by primary id whenever a row is written.
 */
#include "devgui/formula/ZCEditFormulaIdentificadorListTubos.h"

#include "core/kinds/Campo.h"
#include "core/kinds/TablaEstructura.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QTreeWidgetItem>

void ZCEditFormulaIdentificadorListTubos::reInit(const QList<Par>& pares, const ZCMapObjeto* origen,
                                                 const ZCMapObjeto* destino, const QList<QVariant>& valores,
                                                 const ZCMapObjeto* tabla)
{
    // Set before the base call, so that rows written during it already look in the new table.
    m_pMOTabla = tabla;
    ZCEditFormulaIdentificadorList::reInit(pares, origen, destino, valores);
}

void ZCEditFormulaIdentificadorListTubos::SetIdentificadorFormulaToItem(const Par& par, QTreeWidgetItem* item)
{
    ZCEditFormulaIdentificadorList::SetIdentificadorFormulaToItem(par, item);
    QIcon icono;
    if (const ZCMapObjeto* campo = m_pMOTabla ? GetCampoByIDPrimario(m_pMOTabla, par.first) : nullptr) {
        QString ruta;
        GetMimeSourceIcosCampo(campo, ruta);
        icono = GetGestorRecursos()->GetIconoDeRuta(ruta);
    }
    // Also set when empty, so that a row loses its old icon once its identifier names no field.
    item->setIcon(0, icono);
}

#include "moc_ZCEditFormulaIdentificadorListTubos.cpp"
