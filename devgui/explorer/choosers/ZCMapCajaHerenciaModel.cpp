/*
 * Builds a tree of inherited boxes and project folders, one node at a time. CargarNodo() decides
 * by the mode and the two flags what goes below a node. Each item carries an untyped pointer and a
 * tag that tells box from folder, so the tag has to be checked before the pointer is cast.
 * GetCajaAt() and GetCarpetaAt() do that, and data() gets name and icon through them.
 */
#include "devgui/explorer/choosers/ZCMapCajaHerenciaModel.h"

#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/explorer/objects/FilaObjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCMapCajaHerenciaModel::ZCMapCajaHerenciaModel(const ZCMapCaja* caja, bool soloDirectas, bool conCarpetas,
                                               QObject* parent)
    : ZCTreeModel(parent), m_caja(caja), m_soloDirectas(soloDirectas), m_conCarpetas(conCarpetas)
{
    m_titulosColumnas = QStringList{tr("Nombre")};
    // The root counts as loaded while it is still empty, so the mode can be set after construction
    // and Reinit() does the first filling.
    m_raizArbol->SetCargado(true);
}

void ZCMapCajaHerenciaModel::Reinit()
{
    beginResetModel();
    m_raizArbol->ReinitRoot(nullptr);
    CargarNodo(m_raizArbol);
    endResetModel();
}

ZCMapCaja* ZCMapCajaHerenciaModel::GetCajaAt(const QModelIndex& index) const
{
    if (!index.isValid())
        return nullptr;
    const ZCTreeItem* item = GetItem(index);
    // A folder climbs to the nearest box above it: in box A, folder F, subfolder G, the row of G
    // gives A. Reaching the root means that there is no box.
    while (item != m_raizArbol && item->GetTipo() != Caja)
        item = item->GetParent();
    return item == m_raizArbol ? nullptr : static_cast<ZCMapCaja*>(item->GetData());
}

ZCProyectoCarpeta* ZCMapCajaHerenciaModel::GetCarpetaAt(const QModelIndex& index) const
{
    const ZCTreeItem* item = index.isValid() ? GetItem(index) : nullptr;
    return item && item->GetTipo() == Carpeta ? static_cast<ZCProyectoCarpeta*>(item->GetData()) : nullptr;
}

void ZCMapCajaHerenciaModel::CargarNodo(ZCTreeItem* item) const
{
    item->SetCargado(true);
    if (!m_caja)
        return;
    const auto ponHeredadas = [item](const ZCMapCaja* caja) {
        // An id for which the store has no box gets no row.
        for (const QString& id : caja->GetIDCajasHeredadas())
            if (ZCMapCaja* heredada = GetEstibador()->GetCaja(id))
                item->AddChild(heredada, Caja);
    };
    const auto ponCarpetas = [item](const ZCProyectoCarpeta& carpeta) {
        for (int i = 0; i < carpeta.count(); ++i)
            if (carpeta.GetItem(i)->EsCarpeta())
                item->AddChild(static_cast<ZCProyectoCarpeta*>(carpeta.GetItem(i)), Carpeta);
    };
    if (item == m_raizArbol) {
        if (m_modo == 1)
            item->AddChild(const_cast<ZCMapCaja*>(m_caja), Caja);
        else
            ponHeredadas(m_caja);
    } else if (item->GetTipo() == Caja) {
        const auto* caja = static_cast<const ZCMapCaja*>(item->GetData());
        // With soloDirectas false and conCarpetas true, a box lists first what it inherits and
        // then its folders. Mode 1 lists just the folders, whatever the flags say.
        if (m_modo != 1 && !m_soloDirectas)
            ponHeredadas(caja);
        if (m_modo == 1 || m_conCarpetas)
            ponCarpetas(caja->GetProyecto());
    } else if (m_modo != 1 && m_conCarpetas) {
        // Subfolders. Mode 1 does not get here, so its tree ends at the first folders of the box.
        ponCarpetas(*static_cast<const ZCProyectoCarpeta*>(item->GetData()));
    }
}

QVariant ZCMapCajaHerenciaModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid() || index.column() != 0 || (role != Qt::DisplayRole && role != Qt::DecorationRole))
        return {};
    if (const ZCProyectoCarpeta* carpeta = GetCarpetaAt(index)) {
        QString ruta;
        ZCProyectoCarpeta::GetMimeSourceIcos(carpeta->GetIcono(), ruta);
        return role == Qt::DisplayRole ? QVariant(carpeta->GetTitulo())
                                       : QVariant(GetGestorRecursos()->GetIconoDeRuta(ruta));
    }
    // A row that is no folder is a box itself, so GetCajaAt() finds it without climbing.
    const ZCMapCaja* caja = GetCajaAt(index);
    return role == Qt::DisplayRole ? QVariant(caja->GetNombre()) : QVariant(GetIconoCaja(caja, 1));
}

#include "moc_ZCMapCajaHerenciaModel.cpp"
