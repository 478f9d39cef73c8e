/*
 * Shows the boxes of a solution as a tree of two levels: boxes, and below each the ones it
 * inherits. SetSitio has the store load the headers into m_cajas, and CargarNodo makes nodes that
 * point to them. A node for an inherited box points to the header of the box that inherits it, and
 * its row is the position in that header's lists of identifiers, names and versions.
 */
#include "devgui/explorer/solutions/ZCDirSitioModel.h"

#include "core/store/ZCMapEstibador.h"
#include "devgui/explorer/objects/FilaObjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCDirSitioModel::ZCDirSitioModel(QObject* parent) : ZCTreeModel(parent)
{
    // The order of these titles fixes the column numbers that data uses.
    m_titulosColumnas = QStringList{tr("Proyecto"), tr("Versión"), tr("Fecha / Hora"), tr("Historia")};
    m_raizArbol->SetCargado(true);
}

ZCDirSitioModel::~ZCDirSitioModel() { RemoveAllCajas(); }

void ZCDirSitioModel::RemoveAllCajas()
{
    qDeleteAll(m_cajas);
    m_cajas.clear();
}

// The nodes point to the headers, so the tree is emptied before RemoveAllCajas deletes them. The
// filter has to be set before CargarNodo reads it. A null solution leaves the model empty.
void ZCDirSitioModel::SetSitio(ZCSitio* sitio, int filtro)
{
    beginResetModel();
    m_filtro = filtro;
    m_raizArbol->ReinitRoot(nullptr);
    RemoveAllCajas();
    if (sitio)
        GetEstibador()->LoadDirSitio(sitio, m_cajas);
    CargarNodo(m_raizArbol);
    endResetModel();
}

void ZCDirSitioModel::CargarNodo(ZCTreeItem* item) const
{
    item->SetCargado(true);
    if (item == m_raizArbol) {
        // With Datos both sides are true for data boxes; with Aplicacion the left side is false,
        // which keeps the boxes of other types. Those left out stay in m_cajas and are deleted
        // with the rest.
        for (ZCMapCaja* caja : m_cajas)
            if (m_filtro == Todas || (m_filtro == Datos) == (caja->GetTipo() == ZCMapCaja::cajaDatos))
                item->AddChild(caja, Caja);
    } else if (item->GetTipo() == Caja) {
        const auto* caja = static_cast<const ZCMapCaja*>(item->GetData());
        // Nodes are added in list order without a gap, because data uses the row as the index.
        // They count as loaded at once, so the tree ends here.
        for (int i = 0; i < caja->GetIDCajasHeredadas().size(); ++i)
            item->AddChild(item->GetData(), Heredada)->SetCargado(true);
    }
}

// An inherited node has a header too, but that of the box above it, so returning it would name the
// wrong box.
ZCMapCaja* ZCDirSitioModel::GetCaja(const QModelIndex& index) const
{
    const ZCTreeItem* item = index.isValid() ? GetItem(index) : nullptr;
    return item && item->GetTipo() == Caja ? static_cast<ZCMapCaja*>(item->GetData()) : nullptr;
}

QVariant ZCDirSitioModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid())
        return {};
    const ZCTreeItem* item = GetItem(index);
    const auto* caja = static_cast<const ZCMapCaja*>(item->GetData());
    const bool heredada = item->GetTipo() == Heredada;
    const int columna = index.column();
    const int n = index.row();
    // value(n) gives an empty string where a list is shorter than the row asks for.
    const QString id = heredada ? caja->GetIDCajasHeredadas().value(n) : caja->GetIdentificador();
    // Of an open one it is known who edits it now.
    const ZCMapCaja* abierta = heredada ? nullptr : GetEstibador()->GetCaja(id);
    // The header of a closed box only knows the lock from when it was loaded.
    const ZCMapCaja* actual = abierta ? abierta : caja;
    switch (role) {
    case Qt::DisplayRole:
        if (columna == 0)
            return heredada ? caja->GetNombresCajasHeredadas().value(n) : caja->GetNombre();
        if (columna == 1)
            return heredada ? caja->GetVersionesCajasHeredadas().value(n) : caja->GetVersion();
        if (heredada)
            return {};
        return columna == 2 ? QVariant(caja->GetFechaBuild()) : QVariant(caja->GetBuild());
    // The store is asked for the row's own identifier, so an inherited row tells whether the
    // inherited box is loaded, not its parent. Loaded ones are grey, others blue and, through
    // FontRole, bold.
    case Qt::ForegroundRole:
        return ColorLegible(!m_marcaCargadas              ? QColor(Qt::black)
                            : GetEstibador()->GetCaja(id) ? QColor(128, 128, 128)
                                                          : QColor(0, 0, 255));
    // The name of another user goes first; a lock without a name is one's own.
    case Qt::ToolTipRole:
        if (!m_iconosBloqueo || heredada)
            return {};
        return !actual->GetQuienBloquea().isEmpty() ? tr("Lo está editando %1").arg(actual->GetQuienBloquea())
               : actual->EstaBloqueada()            ? tr("Lo está editando usted")
                                                    : QVariant();
    case Qt::FontRole:
        return m_marcaCargadas ? QVariant(GetEstibador()->GetCaja(id) ? QFont() : FuenteNegrita()) : QVariant();
    case Qt::DecorationRole: {
        if (columna != 0)
            return {};
        // For an inherited box there is only the identifier to go by, and its last letter decides:
        // "d" is a data box, anything else an application.
        QString ruta;
        if (heredada)
            ZCMapCaja::GetNameMimeSourceCajaTipo(
                id.endsWith(QLatin1Char('d')) ? ZCMapCaja::cajaDatos : ZCMapCaja::cajaAplicacion, ruta, 0);
        else if (m_iconosBloqueo)
            actual->GetNameMimeSourceCajaTipoConLocks(ruta, 0);
        else
            caja->GetNameMimeSourceCajaTipo(ruta, 0);
        return GetGestorRecursos()->GetIconoDeRuta(ruta);
    }
    default: return {};
    }
}

#include "moc_ZCDirSitioModel.cpp"
