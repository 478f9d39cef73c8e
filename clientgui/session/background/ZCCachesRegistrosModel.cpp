/*
 * Gives a tree of two levels: the data sessions, and below each its record caches. CargarNodo
 * hangs pointers to the live objects on the nodes, and data() casts them back by the type of the
 * node, so pointer and type have to be set as a pair. The figures are read from the cache at each
 * call; the model keeps no copy of them.
 */
#include "clientgui/session/background/ZCCachesRegistrosModel.h"

#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "core/model/ZCMapCajaDatos.h"

#include <QIcon>

namespace {

// Divides whole numbers, so 1023 bytes give 0 KB and 2048 give 2 KB.
QString EnKB(qint64 bytes) { return QStringLiteral("%L1 KB").arg(bytes / 1024); }

// The total adds the bytes before dividing, so it can exceed the sum of the two sizes shown: 1536
// and 1536 bytes appear as 1 KB, 1 KB and 3 KB.
QVariant DatoDeCache(const ZCCacheRegistrosTabla* cache, int columna)
{
    const qint64 registros = cache->GetSizeMemoriaAreaRegistros(), objetos = cache->GetSizeMemoriaAreaObjetos();
    switch (columna) {
    case 0: return cache->GetTabla()->GetNombre();
    case 1: return QStringLiteral("%L1").arg(cache->GetNumeroRegistros());
    case 2: return EnKB(registros);
    case 3: return cache->GetNumeroCampoObjetos();
    case 4: return EnKB(objetos);
    case 5: return EnKB(registros + objetos);
    default: return QVariant();
    }
}

} // namespace

ZCCachesRegistrosModel::ZCCachesRegistrosModel(QObject* padre) : ZCTreeModel(padre)
{
    m_titulosColumnas << tr("Tabla") << tr("Nº de fichas") << tr("Memoria fichas") << tr("Nº objetos")
                      << tr("Memoria Obj.") << tr("Memoria total");
}

// A cache node matches neither branch and gets no children, which ends the tree at the second
// level.
void ZCCachesRegistrosModel::CargarNodo(ZCTreeItem* nodo) const
{
    if (nodo == m_raizArbol) {
        for (auto i = GetGestorSucursalesRun()->GetIteratorSucursalesDatos(); i.hasNext();)
            nodo->AddChild(i.next().value(), nodoSucursal);
    } else if (nodo->GetTipo() == nodoSucursal) {
        const auto* sucursal = static_cast<ZCMainSucursalRunData*>(nodo->GetData());
        for (auto i = sucursal->GetIteratorCachesRegistros(); i.hasNext();)
            nodo->AddChild(i.next().value(), nodoCache);
    }
}

QVariant ZCCachesRegistrosModel::data(const QModelIndex& indice, int papel) const
{
    if (!indice.isValid())
        return QVariant();
    if (papel == Qt::TextAlignmentRole && indice.column() > 0)
        return int(Qt::AlignRight | Qt::AlignVCenter);
    const ZCTreeItem* nodo = GetItem(indice);
    const bool esSucursal = nodo->GetTipo() == nodoSucursal;
    if (papel == Qt::DecorationRole && indice.column() == 0) {
        QString ruta;
        if (esSucursal)
            ZCMapCaja::GetNameMimeSourceCajaTipo(ZCMapCaja::cajaDatos, ruta, 0);
        else
            ZCMapObjeto::GetMapInfoMimeSourceIcos(moTabla, ruta, 0);
        return QIcon(ruta);
    }
    if (papel != Qt::DisplayRole)
        return QVariant();
    if (!esSucursal)
        return DatoDeCache(static_cast<const ZCCacheRegistrosTabla*>(nodo->GetData()), indice.column());
    // A session has text in column 0 only, and none there either when it has no box.
    const ZCMapCaja* caja = static_cast<const ZCMainSucursalRunData*>(nodo->GetData())->GetCaja();
    return indice.column() == 0 && caja ? caja->GetNombre() : QVariant();
}

#include "moc_ZCCachesRegistrosModel.cpp"
