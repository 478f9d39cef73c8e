/*
 * Carries out the commands of the objects panel on its current box: creating, deleting, copying,
 * pasting, filing in folders, sorting and dragging. What is selected comes through GetSeleccion,
 * or through GetSeleccionEntera when the content of folders counts too; the box is then changed
 * under a ZCUndoCommandProyecto, and rows and selection follow. BorraObjetos leaves the checks for
 * a box and for editing to its caller. Dialogs run an event loop of their own, during which the
 * panel or its box may go, so CreaObjeto and Borra hold guarded pointers across them. m_enPapeles
 * links Copiar and Pegar: it decides whether a paste lands in the current folder or beside it.
 */
#include "devgui/explorer/objects/ZCPanelProyecto.h"

#include "basegui/app/ZCMainWindow.h"
#include "basegui/models/ZCDragTreeView.h"
#include "core/kinds/Marco.h"
#include "core/kinds/Proceso.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/EligeFila.h"
#include "devgui/editors/FraseUsuarios.h"
#include "devgui/editors/LugarArbol.h"
#include "devgui/editors/undo/ZCUndoCommandProyecto.h"
#include "devgui/editors/undo/ZCUndoStacker.h"
#include "devgui/explorer/objects/ZCDlgProyectoCarpetaPropiedades.h"
#include "devgui/explorer/objects/ZCMapCajaModel.h"
#include "devgui/explorer/objects/ZCProyectoModel.h"
#include "devgui/pickers/PideLenguaje.h"
#include "devgui/pickers/ZCDlgGaleriaObjetos.h"
#include "devgui/pickers/ZCPortaPapelesMap.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QDrag>
#include <QDropEvent>
#include <QMessageBox>
#include <QMimeData>
#include <QTabWidget>

#include <algorithm>
#include <memory>

// Marks a drag as coming from this panel. The data under it are not read on a drop: Suelta takes
// what is selected in the tree at that moment.
static const QString mimeProyecto = QStringLiteral("application/x-zintra-seleccion-proyecto");

// Null while there is no main window; Pegar tests for that before it hands over its step.
static QUndoStack* PilaDeCajas() { return GetMainWindow() ? GetMainWindow()->GetUndoStack() : nullptr; }

// Appends to both lists without clearing them. By kinds there are no folders to give, and rows
// that stand for no object are passed over.
void ZCPanelProyecto::GetSeleccion(QList<ZCMapObjeto*>& objetos, QList<ZCProyectoCarpeta*>& carpetas) const
{
    if (EsPorCarpetas()) {
        const QItemSelectionModel& marcadas = *m_arbolCarpetas->selectionModel();
        // Climbs from a row until it meets a selected ancestor or leaves the tree. With folder A
        // and its object x both selected, x stops at A, which is valid, and is dropped; otherwise
        // x would be handled once by itself and once with A.
        const auto vaConSuCarpeta = [&](QModelIndex fila) {
            while ((fila = fila.parent()).isValid() && !marcadas.isSelected(fila)) {
            }
            return fila.isValid();
        };
        QModelIndexList filas = marcadas.selectedRows();
        filas.erase(std::remove_if(filas.begin(), filas.end(), vaConSuCarpeta), filas.end());
        m_porCarpetas->GetObjetosCarpetas(filas, objetos, carpetas);
        return;
    }
    for (const QModelIndex& index : m_arbolClases->selectionModel()->selectedRows())
        if (ZCMapObjeto* objeto = m_porClases->GetObjeto(index))
            objetos.append(objeto);
}

// For an object row this is the folder that holds it. Null has two sources, a row at the top and
// the tab by kinds, and callers take both as the project itself.
ZCProyectoCarpeta* ZCPanelProyecto::GetCarpetaActual() const
{
    return EsPorCarpetas() ? m_porCarpetas->GetCarpeta(m_arbolCarpetas->currentIndex()) : nullptr;
}

void ZCPanelProyecto::CreaObjeto()
{
    if (!m_caja || !SePuedeEditar(m_caja, true))
        return;
    // The gallery and the language question both wait for the user, and either the panel or the
    // box may be gone afterwards. The panel is tested before window() is called on it again.
    const QPointer<ZCPanelProyecto> yo(this);
    const QPointer<ZCMapCaja> caja(m_caja);
    const int kind = ZCDlgGaleriaObjetos(m_caja, window()).exec();
    // -1 stands for a cancelled gallery or a vanished panel, and a negative answer to the language
    // question ends the command in the same way. 0 goes on, without a language to set.
    const int lenguaje = yo && kind >= 0 ? PideLenguaje(EMITipoMapObjeto(kind), window()) : -1;
    ZCMapObjeto* nuevo =
        yo && caja && caja == m_caja && lenguaje >= 0 ? NuevoObjeto(EMITipoMapObjeto(kind), lenguaje) : nullptr;
    if (!nuevo)
        return;
    Muestra(nuevo);
    // Whoever listens may close the panel, hence the test of yo before the renaming starts.
    emit objetosElegidos({nuevo});
    if (yo)
        Renombra(); // what is typed next is its name
}

ZCMapObjeto* ZCPanelProyecto::NuevoObjeto(EMITipoMapObjeto kind, int lenguaje)
{
    if (!m_caja || !SePuedeEditar(m_caja, true))
        return nullptr;
    auto* paso = new ZCUndoCommandProyecto(m_caja, ZCUndoCommandProyecto::cambioCrear);
    // apila and anuncio live until the return, so the whole creation falls within them. Being
    // declared later, anuncio is destroyed first.
    const ZCUndoStacker apila(PilaDeCajas(), paso);
    Anuncio anuncio = Anuncio::Insercion(nullptr, kind);
    // NewObjeto takes no folder, so the box must be told beforehand where the new object is to be
    // filed.
    m_caja->SetCarpetaActual(GetCarpetaActual());
    // The client opens an application with the frame of that name.
    const bool esMarcoInicio = kind == moMarco && !GetMarcoInicio(m_caja);
    // Whether a start frame exists was asked before this call; afterwards the new frame itself
    // could be taken for it.
    ZCMapObjeto* nuevo = m_caja->NewObjeto(kind);
    if (nuevo && esMarcoInicio)
        nuevo->SetIdentificadorOnly(ZCIdentificadorPrimario("AUTOEXEC"), true);
    if (nuevo && lenguaje > 0)
        SetLenguajeProceso(nuevo, lenguaje);
    // Recorded after the identifier and the language are set. A failed creation leaves the step
    // without an object, and the announcement gets null.
    if (nuevo)
        paso->AddMOCreado(nuevo);
    anuncio.SetNuevo(nuevo);
    return nuevo;
}

// Needs a box, which callers have checked. The content of the folders is added to the selected
// objects, then parts are dropped and repeated objects kept once.
void ZCPanelProyecto::GetSeleccionEntera(QList<ZCMapObjeto*>& principales, QList<ZCProyectoCarpeta*>& carpetas) const
{
    QList<ZCMapObjeto*> objetos;
    GetSeleccion(objetos, carpetas);
    for (const ZCProyectoCarpeta* carpeta : qAsConst(carpetas))
        m_caja->GetAllObjetosCarpetaProyecto(carpeta, objetos);
    for (ZCMapObjeto* objeto : qAsConst(objetos))
        if (!objeto->GetObjetoPadre() && !principales.contains(objeto)) // a project may have two entries of one
            principales.append(objeto);
}

void ZCPanelProyecto::Borra()
{
    if (!m_caja || !SePuedeEditar(m_caja, true))
        return;
    const QPointer<ZCPanelProyecto> yo(this);
    // Bringing the store up to date can replace the objects or take the box away. The checks are
    // therefore made again, and the selection is read after this call and not before.
    GetEstibador()->PonAlDia(m_caja->GetSitio());
    if (!yo || !m_caja || !SePuedeEditar(m_caja, true))
        return;
    QList<ZCMapObjeto*> principales;
    QList<ZCProyectoCarpeta*> carpetas;
    GetSeleccionEntera(principales, carpetas);
    if (principales.isEmpty() && carpetas.isEmpty())
        return;

    // The count includes what lies in selected folders: one object outside and a folder with three
    // ask about 4. A single object is named instead.
    QString pregunta = principales.size() == 1
                           ? tr("¿Eliminar %1?").arg(principales.first()->GetIdentificador().GetTexto())
                           : tr("¿Eliminar %n objeto(s)?", nullptr, principales.size());
    pregunta += FraseUsuarios(principales);
    const QPointer<ZCMapCaja> caja = m_caja;
    const quint32 build = caja->GetBuild(); // meanwhile a newer version may come in, whose objects are others
    // The pointers gathered above are valid for the same box at the same build. If either changed
    // while the question was open, nothing is deleted, even after a yes.
    if (QMessageBox::question(this, tr("Eliminar"), pregunta, QMessageBox::Yes | QMessageBox::No, QMessageBox::No) !=
            QMessageBox::Yes ||
        !caja || caja != m_caja || caja->GetBuild() != build || !SePuedeEditar(caja, true))
        return;

    BorraObjetos(principales, carpetas);
}

// Takes main objects and folders that do not lie in one another, as GetSeleccionEntera gives them.
// There must be a box.
void ZCPanelProyecto::BorraObjetos(const QList<ZCMapObjeto*>& principales, const QList<ZCProyectoCarpeta*>& carpetas,
                                   int cambio)
{
    auto* paso = new ZCUndoCommandProyecto(m_caja, cambio);
    const ZCUndoStacker apila(PilaDeCajas(), paso);
    // The step has to see the objects before the loop below deletes them.
    paso->AddMOBorrados(principales);
    // The view lays all its rows out anew for each one that goes.
    const bool muchos = principales.size() > 20;
    // 20 objects still go row by row; from 21 on the trees are let go first and filled again at
    // the end.
    if (muchos)
        SueltaArboles();
    for (ZCMapObjeto* objeto : principales) {
        // Made while the object still exists, and ended with this turn of the loop, after the
        // deletion.
        const Anuncio anuncio = Anuncio::Borrado(objeto);
        m_caja->DeleteObjeto(objeto);
    }
    for (ZCProyectoCarpeta* carpeta : carpetas) {
        // The row goes first, because it holds a pointer to the folder that the next line deletes.
        m_porCarpetas->DelCarpeta(carpeta);
        m_caja->GetProyecto().DeleteCarpeta(carpeta);
        m_caja->SetModified();
    }
    if (muchos)
        ReponArboles();
}

// Clipboard

bool ZCPanelProyecto::IsCopiarEnabled() const
{
    // The cast gives both branches one pointer type. A selection alone is not enough: rows by kind
    // may stand for no object, so the lists are looked at too.
    const QAbstractItemView* arbol = EsPorCarpetas() ? static_cast<QTreeView*>(m_arbolCarpetas) : m_arbolClases;
    if (!m_caja || !arbol->selectionModel()->hasSelection())
        return false;
    QList<ZCMapObjeto*> objetos;
    QList<ZCProyectoCarpeta*> carpetas;
    GetSeleccion(objetos, carpetas);
    return !objetos.isEmpty() || !carpetas.isEmpty();
}

// Parts of objects cannot be cut by themselves, and one among the selected rows forbids the
// command. Parts inside a selected folder do not, since GetSeleccion gives the folder alone.
bool ZCPanelProyecto::IsCortarEnabled() const
{
    QList<ZCMapObjeto*> objetos;
    QList<ZCProyectoCarpeta*> carpetas;
    if (!IsCopiarEnabled() || !SePuedeEditar(m_caja))
        return false;
    GetSeleccion(objetos, carpetas);
    return std::none_of(objetos.cbegin(), objetos.cend(), [](const auto* objeto) { return objeto->GetObjetoPadre(); });
}

bool ZCPanelProyecto::IsPegarEnabled() const { return ZCPortaPapelesMap().EsValidoParaContenedor(m_caja, true); }

void ZCPanelProyecto::Copiar()
{
    if (!IsCopiarEnabled())
        return;
    QList<ZCMapObjeto*> objetos;
    QList<ZCProyectoCarpeta*> carpetas;
    GetSeleccion(objetos, carpetas);
    // The copy stands first in the condition so that it is made from either tab. A failed copy, or
    // one made by kinds, clears the mark.
    m_enPapeles = ZCPortaPapelesMap().CopiarFrom(objetos, carpetas, m_caja) && EsPorCarpetas();
}

void ZCPanelProyecto::Cortar()
{
    if (!IsCortarEnabled())
        return;
    QList<ZCMapObjeto*> objetos;
    QList<ZCProyectoCarpeta*> carpetas;
    // Unlike Copiar, this also lists the objects inside the selected folders, because the same
    // lists then tell BorraObjetos what to delete. It deletes after a successful copy and not
    // otherwise.
    GetSeleccionEntera(objetos, carpetas);
    if (ZCPortaPapelesMap().CopiarFrom(objetos, carpetas, m_caja))
        BorraObjetos(objetos, carpetas, ZCUndoCommandProyecto::cambioCortar);
}

void ZCPanelProyecto::Pegar(bool adaptar)
{
    if (!m_caja || !SePuedeEditar(m_caja, true))
        return;
    const QPointer<ZCMapCaja> caja = m_caja;
    // Made before the box changes, but stacked once something has come. Until then the pointer
    // owns it, so an empty paste leaves no undo step.
    auto paso = std::make_unique<ZCUndoCommandProyecto>(m_caja, ZCUndoCommandProyecto::cambioPegar);
    // If folder A in B was copied and is still current, its parent row gives B, and the copy lands
    // beside A. Without the mark it would land inside A.
    ZCProyectoCarpeta* destino = m_enPapeles && EsPorCarpetas()
                                     ? m_porCarpetas->GetCarpeta(m_arbolCarpetas->currentIndex().parent())
                                     : GetCarpetaActual();
    QList<ZCMapObjeto*> objetos;
    QList<ZCProyectoCarpeta*> carpetas;
    ZCPortaPapelesMap().PegarTo(m_caja, -1, &objetos, destino ? destino : &m_caja->GetProyecto(), &carpetas, adaptar);
    if (!caja || (objetos.isEmpty() && carpetas.isEmpty()))
        return;
    paso->AddMOCreados(objetos);
    // release() gives the step to the stack; without a stack it is destroyed at the end of the
    // method.
    if (PilaDeCajas())
        ZCUndoStacker::Apila(PilaDeCajas(), paso.release());
    for (ZCMapObjeto* objeto : qAsConst(objetos))
        NotificaUpdate(this, NotificacionInsertado, objeto);
    // The views that were just notified may have given the panel another box, and the lists do not
    // belong to that one.
    if (caja != m_caja)
        return;
    // The notifications name objects and no folders, so the trees are built anew before Selecciona
    // looks for the rows of both.
    SueltaArboles();
    ReponArboles();
    Selecciona(objetos, carpetas);
    // Set after the selection has changed. A second paste straight away then goes beside the
    // folder that came, not into it.
    m_enPapeles = EsPorCarpetas();
}

void ZCPanelProyecto::Selecciona(const QList<ZCMapObjeto*>& objetos, const QList<ZCProyectoCarpeta*>& carpetas)
{
    // Rows that were not found are skipped, and if none is left the old selection stays. The
    // current row is set with NoUpdate, so that the selection changes once, in the select call.
    const auto selecciona = [](QTreeView* arbol, const QModelIndexList& filas) {
        QItemSelection seleccion;
        for (const QModelIndex& fila : filas)
            if (fila.isValid())
                seleccion.append(QItemSelectionRange(fila));
        if (seleccion.isEmpty())
            return;
        const QModelIndex primera = seleccion.first().topLeft();
        arbol->scrollTo(primera);
        arbol->selectionModel()->setCurrentIndex(primera, QItemSelectionModel::NoUpdate);
        arbol->selectionModel()->select(seleccion, QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
    };
    // Objects that came in a folder are selected with it.
    QModelIndexList enCarpetas, enClases;
    for (const ZCProyectoCarpeta* carpeta : carpetas)
        enCarpetas.append(m_porCarpetas->LocalizarCarpeta(carpeta));
    for (ZCMapObjeto* objeto : objetos) {
        // One folder in the list is enough to leave the objects unmarked by folders; by kinds they
        // are still looked up one by one.
        if (carpetas.isEmpty())
            enCarpetas.append(m_porCarpetas->LocalizarObjeto(objeto));
        if (const ZCTreeItem* item = m_porClases->GetItemObjeto(objeto))
            enClases.append(m_porClases->GetIndex(item));
    }
    selecciona(m_arbolCarpetas, enCarpetas);
    selecciona(m_arbolClases, enClases);
}

void ZCPanelProyecto::Renombra()
{
    auto* arbol = static_cast<QTreeView*>(m_pestanas->currentWidget());
    const QModelIndex actual = arbol->currentIndex();
    // The identifier stands in column 0, whichever column is current. Folders give no object here
    // and are renamed in their properties.
    if (GetObjeto() && !GetObjeto()->EsIdentificadorDisabled())
        arbol->edit(actual.sibling(actual.row(), 0));
}

void ZCPanelProyecto::NuevaCarpeta()
{
    if (!m_caja || !SePuedeEditar(m_caja, true))
        return;
    ZCProyectoCarpeta* padre = GetCarpetaActual();
    ZCProyectoCarpeta* carpeta = nullptr;
    {
        // The block ends the stacker before the properties dialog opens, so the dialog does not
        // run inside the step that creates the folder.
        const ZCUndoStacker apila(PilaDeCajas(),
                                  new ZCUndoCommandProyecto(m_caja, ZCUndoCommandProyecto::cambioCarpeta));
        carpeta = (padre ? padre : &m_caja->GetProyecto())->NewCarpeta();
        carpeta->SetTitulo(tr("Nueva carpeta"));
        m_caja->SetModified();
    }
    // Makes the new row the current one, which is where PropiedadesCarpeta finds its folder.
    EligeFila(m_arbolCarpetas, m_porCarpetas->AddCarpeta(carpeta));
    PropiedadesCarpeta();
}

void ZCPanelProyecto::PropiedadesCarpeta()
{
    ZCProyectoCarpeta* carpeta = GetCarpetaActual();
    if (!carpeta || !m_caja || !SePuedeEditar(m_caja, true))
        return;
    ZCDlgProyectoCarpetaPropiedades(this, carpeta, m_caja).exec();
    // The dialog works on the folder and not through the model, so the tree is told to paint
    // again.
    m_arbolCarpetas->viewport()->update();
}

// Sorts the folder that holds the current row, not the content of that row. The model is reset by
// it, so the state of the tree is saved before and restored after.
void ZCPanelProyecto::Ordena()
{
    const QModelIndex actual = m_arbolCarpetas->currentIndex();
    if (!m_caja || !actual.isValid() || !SePuedeEditar(m_caja, true))
        return;
    const ZCUndoStacker apila(PilaDeCajas(), new ZCUndoCommandProyecto(m_caja, tr("Ordenar carpeta")));
    m_lugarCarpetas->Guarda();
    m_porCarpetas->sortCarpeta(actual, true);
    m_lugarCarpetas->Repone();
}

// Moving by dragging

void ZCPanelProyecto::Arrastra()
{
    if (!m_caja || !SePuedeEditar(m_caja) || !m_arbolCarpetas->selectionModel()->hasSelection())
        return;
    auto* datos = new QMimeData;
    datos->setData(mimeProyecto, QByteArray("1"));
    auto* arrastre = new QDrag(m_arbolCarpetas);
    arrastre->setMimeData(datos);
    // Returns when the drag is over; a drop on the tree has by then passed through eventFilter and
    // Suelta.
    arrastre->exec(Qt::MoveAction);
}

bool ZCPanelProyecto::eventFilter(QObject* objeto, QEvent* suceso)
{
    const QEvent::Type tipo = suceso->type();
    if (tipo != QEvent::DragEnter && tipo != QEvent::DragMove && tipo != QEvent::Drop)
        return QWidget::eventFilter(objeto, suceso);
    // In Qt the enter and move events derive from QDropEvent, so one cast serves the three types.
    // Drags from elsewhere are swallowed without being accepted.
    auto* arrastre = static_cast<QDropEvent*>(suceso);
    if (arrastre->source() != m_arbolCarpetas || !arrastre->mimeData()->hasFormat(mimeProyecto))
        return true;
    if (tipo == QEvent::Drop)
        Suelta(arrastre->pos());
    arrastre->acceptProposedAction();
    return true;
}

// Below the last row the index is invalid: there is no folder and no entry, and the selection goes
// to the end of the top level.
void ZCPanelProyecto::Suelta(const QPoint& donde)
{
    const QModelIndex index = m_arbolCarpetas->indexAt(donde);
    if (m_arbolCarpetas->selectionModel()->isSelected(index))
        return; // where it was
    const ZCProyectoItem* entrada = m_porCarpetas->GetItem(index);
    ZCProyectoCarpeta* destino = m_porCarpetas->GetCarpeta(index);
    QList<ZCMapObjeto*> objetos;
    QList<ZCProyectoCarpeta*> carpetas;
    GetSeleccion(objetos, carpetas);
    // Onto a folder: into it, at the end; onto an object: before it.
    Mueve(objetos, carpetas, destino, entrada && !entrada->EsCarpeta() ? index.row() : -1);
}

void ZCPanelProyecto::Mueve(const QList<ZCMapObjeto*>& objetos, const QList<ZCProyectoCarpeta*>& carpetas,
                            ZCProyectoCarpeta* destino, int row)
{
    if (!m_caja || (objetos.isEmpty() && carpetas.isEmpty()) || !SePuedeEditar(m_caja, true))
        return;
    const ZCUndoStacker apila(PilaDeCajas(),
                              new ZCUndoCommandProyecto(m_caja, carpetas.isEmpty()
                                                                    ? ZCUndoCommandProyecto::cambioMover
                                                                    : ZCUndoCommandProyecto::cambioMoverCarpeta));
    // Rows are counted without the entry that moves.
    const ZCProyectoCarpeta& padre = destino ? *destino : m_caja->GetProyecto();
    // Takes the old position off the target row. With a, b, c, d in a folder, a dropped on d has
    // row 3 and old index 0, so it goes to 2: b, c, a, d. Entries from another folder have no
    // index here and keep the row.
    const auto siguiente = [&](const ZCProyectoItem* entrada) {
        const int antes = padre.GetIndex(entrada);
        return row < 0 ? -1 : antes >= 0 && antes < row ? row - 1 : row;
    };
    QItemSelection movidas;
    // The next entry goes right behind the last one moved, so several keep their order. A refused
    // move gives an invalid index and leaves the row as it was. The ranges hold persistent
    // indexes, which follow the rows when later moves shift them.
    const auto avanza = [&](const QModelIndex& nuevo) {
        if (!nuevo.isValid())
            return;
        movidas.append(QItemSelectionRange(nuevo));
        if (row >= 0)
            row = nuevo.row() + 1;
    };
    // Folders go before objects, so a mixed selection arrives with its folders in front.
    for (ZCProyectoCarpeta* carpeta : carpetas)
        avanza(m_porCarpetas->MoveCarpetaTo(carpeta, destino, siguiente(carpeta)));
    for (const ZCMapObjeto* objeto : objetos) {
        const ZCIdentificadorPrimario id = objeto->GetIdentificador();
        avanza(m_porCarpetas->MoveItemTo(objeto->GetTipo(), id, destino,
                                         siguiente(m_caja->GetProyecto().GetItem(objeto->GetTipo(), id))));
    }
    // What moved stays chosen, all at once: each choice shows what the chosen objects have in common.
    EligeFila(m_arbolCarpetas, movidas.value(0).topLeft());
    // Select adds to what EligeFila has chosen and does not replace it.
    m_arbolCarpetas->selectionModel()->select(movidas, QItemSelectionModel::Select | QItemSelectionModel::Rows);
}
