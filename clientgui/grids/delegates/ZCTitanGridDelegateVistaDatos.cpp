/*
 * Opens a data view inside a cell, on the record of its row. The record is read into a processor
 * made for the occasion, the column's objects are fired over it, and the control they make is
 * captured and becomes the editor. Any step that fails leaves the cell without one.
 */
#include "clientgui/grids/delegates/ZCTitanGridDelegateVistaDatos.h"

#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "clientgui/grids/ZCTitanGridModel.h"
#include "clientgui/lists/ListaFormularios.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCMetralleta.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/kinds/TitanCol.h"

ZCTitanGridDelegateVistaDatos::ZCTitanGridDelegateVistaDatos(const ZCMapObjeto* columna, ZCPVControlTitanGrid* vista)
    : DelegadoValorTitan(nullptr, GetAlineamientoTextoTitanCol(columna), GetFuenteCuerpoTitanCol(columna).getFont()),
      m_columna(columna), m_vista(vista)
{
}

QWidget* ZCTitanGridDelegateVistaDatos::createEditor(QWidget* padre, const QStyleOptionViewItem&,
                                                     const QModelIndex& indice) const
{
    const auto* modelo = ZCTitanGridModel::De(indice);
    const zdir dir = modelo ? modelo->GetDir(indice.row()) : 0;
    QList<ZCIdentificadorTotal> objetos;
    GetIdObjetosTitanCol(m_columna, objetos);
    // A row without a record, or a column without objects, has nothing to open.
    if (!dir || objetos.isEmpty())
        return nullptr;
    // Firing the objects may destroy the parent; this pointer then turns null and no control is
    // captured.
    const QPointer<QWidget> sigue(padre);
    // Lives only for this call: the objects borrow it while they run, and every return frees it.
    std::unique_ptr<ZCProcesadorFichaClient> ficha(
        static_cast<ZCProcesadorFichaClient*>(m_vista->GetLista()->CrearProcesadorFichaMismaTabla()));
    if (!LeeParaFormulario(*ficha->GetClientFicha(), dir))
        return nullptr;
    ZCPVControl* editor = nullptr;
    Puerta([&] {
        ZCMetralletaPegaControles metralleta(m_vista, ProcesadorClient_GetSucursal(m_vista->GetLista()));
        // The objects work with the transaction that the view has in progress.
        metralleta.SetTransaccionPrestada(m_vista->GetTransaccionEnCurso());
        metralleta.DispararObjetos(objetos, ficha.get());
        editor = sigue ? metralleta.CapturarControl() : nullptr;
    });
    if (!editor)
        return nullptr;
    editor->setParent(padre);
    editor->setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Preferred);
    editor->setAutoFillBackground(true);
    return editor;
}

void ZCTitanGridDelegateVistaDatos::setModelData(QWidget* editor, QAbstractItemModel*, const QModelIndex&) const
{
    // The answer is not used: the call is made for the storing that goes with it.
    static_cast<ZCPVControl*>(editor)->PuedeCerrarse();
}

void ZCTitanGridDelegateVistaDatos::updateEditorGeometry(QWidget* editor, const QStyleOptionViewItem& opcion,
                                                         const QModelIndex&) const
{
    // One that is always there leaves the other rows to be seen.
    if (GetEditorAlwaysShowTitanCol(m_columna))
        editor->setGeometry(opcion.rect);
    else
        PonGrande(editor, opcion.rect, editor->sizeHint());
}

#include "moc_ZCTitanGridDelegateVistaDatos.cpp"
