#include "devgui/explorer/objects/ZCPanelProyecto.h"

#include "basegui/app/ZCMainWindow.h"
#include "basegui/models/ZCDragTreeView.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/LugarArbol.h"
#include "devgui/editors/undo/ZCUndoCommandProyecto.h"
#include "devgui/editors/undo/ZCUndoStacker.h"
#include "devgui/explorer/objects/ZCDlgProyectoCarpetaPropiedades.h"
#include "devgui/explorer/objects/ZCMapCajaModel.h"
#include "devgui/explorer/objects/ZCProyectoModel.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QDrag>
#include <QDropEvent>
#include <QElapsedTimer>
#include <QMenu>
#include <QMessageBox>
#include <QMimeData>
#include <QSet>
#include <QTabWidget>

static const QString mimeProyecto = QStringLiteral("application/x-zintra-seleccion-proyecto");

static QUndoStack* PilaDeCajas() { return GetMainWindow() ? GetMainWindow()->GetUndoStack() : nullptr; }

void ZCPanelProyecto::GetSeleccion(QList<ZCMapObjeto*>& objetos, QList<ZCProyectoCarpeta*>& carpetas) const
{
    if (EsPorCarpetas()) {
        m_porCarpetas->GetObjetosCarpetas(m_arbolCarpetas->selectionModel()->selectedRows(), objetos, carpetas);
        return;
    }
    for (const QModelIndex& index : m_arbolClases->selectionModel()->selectedRows())
        if (ZCMapObjeto* objeto = m_porClases->GetObjeto(index))
            objetos.append(objeto);
}

ZCProyectoCarpeta* ZCPanelProyecto::GetCarpetaActual() const
{
    return EsPorCarpetas() ? m_porCarpetas->GetCarpeta(m_arbolCarpetas->currentIndex()) : nullptr;
}

void ZCPanelProyecto::RellenaMenuNuevo()
{
    m_menuNuevo->clear();
    if (!m_caja)
        return;
    QMap<QString, EMITipoMapObjeto> clases;
    for (int i = 0; i < moNumeroDeTipos; ++i) {
        const auto kind = EMITipoMapObjeto(i);
        QString nombre;
        ZCMapObjeto::GetMapInfoNombreSingular(kind, nombre);
        if (m_caja->EsTipoValidoParaContenerlo(kind) && !ZCMapObjeto::ImpedirAltaManual(kind))
            clases.insert(nombre, kind);
    }
    for (auto i = clases.constBegin(); i != clases.constEnd(); ++i) {
        const EMITipoMapObjeto kind = i.value();
        m_menuNuevo->addAction(GetGestorRecursos()->GetIcono(kind), i.key(), this, [this, kind] {
            if (ZCMapObjeto* nuevo = NuevoObjeto(kind)) {
                Muestra(nuevo);
                emit objetoElegido(nuevo);
            }
        });
    }
}

ZCMapObjeto* ZCPanelProyecto::NuevoObjeto(EMITipoMapObjeto kind)
{
    if (!m_caja || !SePuedeEditar(m_caja, true))
        return nullptr;
    auto* paso = new ZCUndoCommandProyecto(m_caja, ZCUndoCommandProyecto::cambioCrear);
    const ZCUndoStacker apila(PilaDeCajas(), paso);
    Anuncio anuncio = Anuncio::Insercion(nullptr, kind);
    m_caja->SetCarpetaActual(GetCarpetaActual());
    ZCMapObjeto* nuevo = m_caja->NewObjeto(kind);
    if (nuevo)
        paso->AddMOCreado(nuevo);
    anuncio.SetNuevo(nuevo);
    return nuevo;
}

/// How many main objects other than these name one of them. Each question walks all boxes: after a second the count so
/// far has to do.
static int CuentaUsuarios(const QList<ZCMapObjeto*>& objetos, bool& todos)
{
    QSet<const ZCMapObjeto*> usuarios;
    QElapsedTimer reloj;
    reloj.start();
    for (const ZCMapObjeto* objeto : objetos) {
        todos = reloj.elapsed() < 1000;
        if (!todos)
            break;
        QList<ZCIdentificadorTotalConUsos> usos;
        GetEstibador()->GetObjetosQueLoUsan(objeto, usos);
        for (const ZCIdentificadorTotalConUsos& uso : qAsConst(usos))
            if (const ZCMapObjeto* usuario = uso.GetMapObjeto())
                usuarios.insert(usuario->GetObjetoPrincipal());
    }
    for (const ZCMapObjeto* objeto : objetos)
        usuarios.remove(objeto->GetObjetoPrincipal());
    return usuarios.size();
}

void ZCPanelProyecto::Borra()
{
    QList<ZCMapObjeto*> objetos;
    QList<ZCProyectoCarpeta*> carpetas;
    GetSeleccion(objetos, carpetas);
    if (!m_caja || (objetos.isEmpty() && carpetas.isEmpty()) || !SePuedeEditar(m_caja, true))
        return;
    // What lies in a selected folder goes with it.
    for (int i = carpetas.size() - 1; i >= 0; --i) {
        for (int j = 0; j < carpetas.size(); ++j)
            if (j != i && carpetas.at(i)->EresDescendienteDe(carpetas.at(j))) {
                carpetas.removeAt(i);
                break;
            }
    }
    for (const ZCProyectoCarpeta* carpeta : qAsConst(carpetas)) {
        QList<ZCMapObjeto*> dentro;
        m_caja->GetAllObjetosCarpetaProyecto(carpeta, dentro);
        for (ZCMapObjeto* objeto : qAsConst(dentro))
            if (!objetos.contains(objeto))
                objetos.append(objeto);
    }
    // Sub-objects are edited in the windows of their owners.
    QList<ZCMapObjeto*> principales;
    for (ZCMapObjeto* objeto : qAsConst(objetos))
        if (!objeto->GetObjetoPadre())
            principales.append(objeto);
    if (principales.isEmpty() && carpetas.isEmpty())
        return;

    QString pregunta = principales.size() == 1
                           ? tr("¿Eliminar %1?").arg(principales.first()->GetIdentificador().GetTexto())
                           : tr("¿Eliminar %n objeto(s)?", nullptr, principales.size());
    bool todos = true;
    if (const int usuarios = CuentaUsuarios(principales, todos))
        pregunta += QLatin1Char('\n') + (todos ? tr("Lo usan otros %n objeto(s).", nullptr, usuarios)
                                               : tr("Lo usan al menos otros %n objeto(s).", nullptr, usuarios));
    const QPointer<ZCMapCaja> caja = m_caja;
    if (QMessageBox::question(this, tr("Eliminar"), pregunta, QMessageBox::Yes | QMessageBox::No, QMessageBox::No) !=
            QMessageBox::Yes ||
        !caja || caja != m_caja)
        return;

    BorraObjetos(principales, carpetas);
}

void ZCPanelProyecto::BorraObjetos(const QList<ZCMapObjeto*>& principales, const QList<ZCProyectoCarpeta*>& carpetas)
{
    auto* paso = new ZCUndoCommandProyecto(m_caja, ZCUndoCommandProyecto::cambioBorrar);
    const ZCUndoStacker apila(PilaDeCajas(), paso);
    paso->AddMOBorrados(principales);
    // The view lays all its rows out anew for each one that goes.
    const bool muchos = principales.size() > 20;
    if (muchos)
        SueltaArboles();
    for (ZCMapObjeto* objeto : principales) {
        const Anuncio anuncio = Anuncio::Borrado(objeto);
        m_caja->DeleteObjeto(objeto);
    }
    for (ZCProyectoCarpeta* carpeta : carpetas) {
        m_porCarpetas->DelCarpeta(carpeta);
        m_caja->GetProyecto().DeleteCarpeta(carpeta);
        m_caja->SetModified();
    }
    if (muchos)
        ReponArboles();
}

void ZCPanelProyecto::Renombra()
{
    ZCMapObjeto* objeto = GetObjeto();
    if (!objeto)
        return;
    ZCTreeItem* item = m_porClases->GetItemObjeto(objeto);
    if (!item)
        return;
    m_pestanas->setCurrentWidget(m_arbolClases);
    m_arbolClases->setCurrentIndex(m_porClases->GetIndex(item));
    m_arbolClases->edit(m_porClases->GetIndex(item));
}

void ZCPanelProyecto::NuevaCarpeta()
{
    if (!m_caja || !SePuedeEditar(m_caja, true))
        return;
    ZCProyectoCarpeta* padre = GetCarpetaActual();
    ZCProyectoCarpeta* carpeta = nullptr;
    {
        const ZCUndoStacker apila(PilaDeCajas(),
                                  new ZCUndoCommandProyecto(m_caja, ZCUndoCommandProyecto::cambioCarpeta));
        carpeta = (padre ? padre : &m_caja->GetProyecto())->NewCarpeta();
        carpeta->SetTitulo(tr("Nueva carpeta"));
        m_caja->SetModified();
    }
    m_arbolCarpetas->setCurrentIndex(m_porCarpetas->AddCarpeta(carpeta));
    PropiedadesCarpeta();
}

void ZCPanelProyecto::PropiedadesCarpeta()
{
    ZCProyectoCarpeta* carpeta = GetCarpetaActual();
    if (!carpeta || !m_caja || !SePuedeEditar(m_caja, true))
        return;
    ZCDlgProyectoCarpetaPropiedades(this, carpeta, m_caja).exec();
    m_arbolCarpetas->viewport()->update();
}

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
    arrastre->exec(Qt::MoveAction);
}

bool ZCPanelProyecto::eventFilter(QObject* objeto, QEvent* suceso)
{
    const QEvent::Type tipo = suceso->type();
    if (tipo != QEvent::DragEnter && tipo != QEvent::DragMove && tipo != QEvent::Drop)
        return QWidget::eventFilter(objeto, suceso);
    auto* arrastre = static_cast<QDropEvent*>(suceso);
    if (arrastre->source() != m_arbolCarpetas || !arrastre->mimeData()->hasFormat(mimeProyecto))
        return true;
    if (tipo == QEvent::Drop)
        Suelta(arrastre->pos());
    arrastre->acceptProposedAction();
    return true;
}

void ZCPanelProyecto::Suelta(const QPoint& donde)
{
    const QModelIndex index = m_arbolCarpetas->indexAt(donde);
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
    const auto siguiente = [&](const ZCProyectoItem* entrada) {
        const int antes = padre.GetIndex(entrada);
        return row < 0 ? -1 : antes >= 0 && antes < row ? row - 1 : row;
    };
    const auto avanza = [&](const QModelIndex& nuevo) {
        if (row >= 0 && nuevo.isValid())
            row = nuevo.row() + 1;
    };
    for (ZCProyectoCarpeta* carpeta : carpetas)
        avanza(m_porCarpetas->MoveCarpetaTo(carpeta, destino, siguiente(carpeta)));
    for (const ZCMapObjeto* objeto : objetos) {
        const ZCIdentificadorPrimario id = objeto->GetIdentificador();
        avanza(m_porCarpetas->MoveItemTo(objeto->GetTipo(), id, destino,
                                         siguiente(m_caja->GetProyecto().GetItem(objeto->GetTipo(), id))));
    }
}
