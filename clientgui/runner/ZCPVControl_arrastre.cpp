/*
 * Lets a list view offer its selected records to the mouse and lets a view take them by running a
 * process on them. startDrag writes the table's identifier and the records into mime data;
 * dragEnterEvent and dropEvent read them back and ask the view's map for a drop that fits the
 * table. The outcome returns to startDrag through the drop action and tomadaPor, and decides
 * whether the records leave the list.
 */
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Drop.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"

#include <QDataStream>
#include <QDrag>
#include <QDropEvent>
#include <QIcon>
#include <QMimeData>

static const char mimeFichas[] = "pvc/items";

/// The view that has taken the last drop. Qt knows only the widget, and of several panels the scene in which they are.
static QPointer<ZCPVControl> tomadaPor;

/// Any program can offer such data: false unless they are the records of a table that is loaded.
static bool LeeFichasArrastradas(const QMimeData* datos, ZCIdentificadorRef& tabla, ZCTabladir& fichas)
{
    const QByteArray bytes = datos->data(mimeFichas);
    QDataStream entrada(bytes);
    // Must equal the version startDrag writes with, since the stream does not carry it.
    entrada.setVersion(QDataStream::Qt_5_4);
    tabla.LoadBinary(entrada);
    // The table is checked before the records are read, so an unknown identifier ends here.
    return entrada.status() == QDataStream::Ok && GetEstibador()->GetObjeto(moTabla, tabla) &&
           fichas.LoadBinary(entrada) && entrada.status() == QDataStream::Ok;
}

// The first drop whose source table matches wins; null when the map has none.
const ZCMapObjeto* ZCPVControl::BuscaDrop(const ZCIdentificadorRef& tabla)
{
    const ZCMapObjeto* objeto = GetObjetoMain();
    if (objeto) {
        for (const ZCMapObjeto* drop : GetObjetosPorID(objeto, moDrop)) {
            if (GetTablaOrigenDrop(drop) == tabla)
                return drop;
        }
    }
    return nullptr;
}

void ZCPVControl::startDrag(QWidget* pWidgetSource)
{
    auto* lista = dynamic_cast<VistaDeLista*>(this);
    auto* procesador = dynamic_cast<ZCProcesadorLista*>(GetProcesadorInterno());
    const ZCMapObjeto* objeto = GetObjetoMain();
    if (!lista || !procesador || !objeto)
        return;
    const bool mueve = objeto->TieneEstilo(eoArrastrableMover);
    const bool copia = objeto->TieneEstilo(eoArrastrableCopiar);
    ZCTabladir fichas;
    if ((!mueve && !copia) || !lista->GetMultiSeleccion(fichas))
        return;

    QByteArray bytes;
    QDataStream salida(&bytes, QIODevice::WriteOnly);
    salida.setVersion(QDataStream::Qt_5_4);
    // Table first, records second: LeeFichasArrastradas reads in this order.
    procesador->GetTabla()->GetFullID().SaveBinary(salida);
    fichas.SaveBinary(salida);
    auto* datos = new QMimeData;
    datos->setData(mimeFichas, bytes);
    // The drag belongs to the source widget and can vanish with it while exec runs its own event
    // loop.
    QPointer<QDrag> arrastre = new QDrag(pWidgetSource);
    arrastre->setMimeData(datos);
    QString icono;
    objeto->GetMapInfoMimeSourceIcos(icono, 0);
    arrastre->setPixmap(QIcon(icono).pixmap(16));
    // With both styles moving is the default and copying is also offered; with one style only that
    // action is.
    Qt::DropActions acciones = mueve ? Qt::MoveAction : Qt::CopyAction;
    if (copia)
        acciones |= Qt::CopyAction;
    // A drop in another program does not set it, so an old value must not survive.
    tomadaPor = nullptr;
    const Qt::DropAction hecha = arrastre->exec(acciones, mueve ? Qt::MoveAction : Qt::CopyAction);
    const ZCPVControl* destino = tomadaPor;
    // Climbs from the view that took the drop. It ends at this view if the drop fell in it or in
    // one of its descendants, and then a move removes nothing; otherwise it ends at null.
    while (destino && destino != this)
        destino = destino->m_padre;
    if (arrastre && hecha == Qt::MoveAction && !destino)
        lista->RemoveTabladir(fichas);
}

void ZCPVControl::dragEnterEvent(QDragEnterEvent* evento)
{
    ZCIdentificadorRef tabla;
    ZCTabladir fichas;
    if (evento->mimeData()->hasFormat(mimeFichas) && LeeFichasArrastradas(evento->mimeData(), tabla, fichas) &&
        BuscaDrop(tabla))
        evento->acceptProposedAction();
    else
        evento->ignore();
}

void ZCPVControl::dragMoveEvent(QDragMoveEvent* evento)
{
    // It comes only to who has let the drag enter. In a panel nobody remembers that.
    evento->accept();
}

void ZCPVControl::dropEvent(QDropEvent* evento)
{
    ZCIdentificadorRef tabla;
    ZCTabladir fichas;
    const ZCMapObjeto* drop =
        evento->mimeData()->hasFormat(mimeFichas) && LeeFichasArrastradas(evento->mimeData(), tabla, fichas)
            ? BuscaDrop(tabla)
            : nullptr;
    // No matching drop or no loaded process leaves this null, and the event is ignored below.
    const ZCMapObjeto* proceso = drop ? GetEstibador()->GetObjeto(moProceso, GetProcesoDrop(drop)) : nullptr;
    // As for a command: what is being written in a row is stored first.
    const bool puede = proceso && TerminaFilas();
    const std::unique_ptr<ZCProcesadorLista> procesador(puede ? GetProcesadorInterno()->CrearProcesadorLista(tabla)
                                                              : nullptr);
    if (!procesador) {
        evento->ignore();
        return;
    }
    evento->acceptProposedAction();
    tomadaPor = this;
    procesador->InitObjetoMain(proceso);
    procesador->SetTabladir(fichas);

    // The process gets a copy of the record below the mouse, or a new one that belongs to the records around it.
    bool sigue = true, hecho = false;
    // With neither a record below the mouse nor one of the view's own, the process runs without
    // "drop".
    if (ZCFicha* destino = GetFichaAtPoint(evento->pos())) {
        procesador->CrearCopiaFichaMemoria("drop", destino);
    } else if (ZCFicha* propia = GetProcesadorInterno()->GetFicha()) {
        ZCFicha* nueva = procesador->CrearCopiaFichaMemoria("drop", propia);
        nueva->InitContenidos();
        sigue = InducirMaestrosTo(nueva, false);
    }
    if (sigue) {
        Puerta([&] { hecho = EjecutaEnVista(*this, *procesador, proceso, this); });
        // Taken out of procesador, so that this pointer alone owns it until the block ends.
        const std::unique_ptr<ZCProcesador> salida(std::exchange(procesador->m_pProcesadorSalida, nullptr));
        if (salida)
            salida->QuitaProcesadorPadre();
        Refrescar();
        auto* propia = dynamic_cast<ZCProcesadorLista*>(GetProcesadorInterno());
        auto* suya = dynamic_cast<ZCProcesadorLista*>(salida.get());
        auto* lista = dynamic_cast<VistaDeLista*>(this);
        // Only output of the same table joins this list: with records 7 and 9 both are added and 7
        // is selected.
        if (lista && propia && suya && suya->GetTabla() == propia->GetTabla() &&
            !suya->GetTabladir().GetDirs().isEmpty()) {
            for (const zdir dir : suya->GetTabladir().GetDirs())
                lista->AddDir(dir);
            lista->SelectDir(suya->GetTabladir().GetDirs().first());
            setFocus(Qt::OtherFocusReason);
        } else if (lista && procesador->m_nOperacionesTransaccion) {
            // What has been written may belong here.
            ZCPVControl* hija = this;
            // Stops at the child of the nearest container. Without a container it reaches the top,
            // and nothing is recalculated.
            while (hija->m_padre && !dynamic_cast<VistaContenedora*>(hija->m_padre.data()))
                hija = hija->m_padre;
            if (auto* alrededor = dynamic_cast<VistaContenedora*>(hija->m_padre.data()))
                alrededor->RecalculaHijo(hija);
        }
    }
    // Overrides the earlier acceptance, also when the masters could not be induced: exec then does
    // not report a move.
    if (!hecho)
        evento->setDropAction(Qt::IgnoreAction); // nothing leaves the list from which it comes
    emitSignalDropFinalizado(GetWidgetMain());
    if (m_padre)
        m_padre->emitSignalDropFinalizado(this);
}
