/*
 * Builds a tree of two levels, with servers and a local group above their solutions. CargarNodo
 * fills it in one go from the root, using Anade for each group. The rows hold bare pointers, to
 * ZCSitio objects or to names in m_servidores, and data() reads through them each time, so what
 * they point to must outlive the rows.
 */
#include "devgui/explorer/ZCSitiosModel.h"

#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/explorer/objects/FilaObjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QColor>
#include <QDateTime>
#include <QIcon>

#include <algorithm>

ZCSitiosModel::ZCSitiosModel(int nModo, QObject* parent)
    : ZCTreeModel(parent), m_nModo(nModo), m_servidores(GetEstibador()->GetServidores())
{
    m_titulosColumnas = QStringList{tr("Nombre"), tr("Ver"), tr("Modificada"), tr("Estilos")};
    // Asked for its effect: it has the root filled now, so that HaySoluciones() can answer right
    // after construction.
    rowCount();
}

bool ZCSitiosModel::SeMuestra(const ZCSitio* sitio) const
{
    // Any mode other than Cargadas and NoCargadas shows everything.
    return m_nModo == Cargadas ? sitio->cargado : m_nModo == NoCargadas ? !sitio->cargado : true;
}

void ZCSitiosModel::Anade(ZCTreeItem* padre, void* dato, Tipo nTipo, const QList<ZCSitio*>& sitios) const
{
    ZCTreeItem* grupo = nullptr;
    for (ZCSitio* sitio : sitios) {
        if (!SeMuestra(sitio))
            continue;
        // The group is made with its first visible solution. A server with two solutions, neither
        // loaded, thus gets no row at all under Cargadas.
        if (!grupo)
            grupo = padre->AddChild(dato, nTipo);
        grupo->AddChild(sitio, Solucion)->SetCargado(true);
        m_haySoluciones = true;
    }
    if (grupo)
        grupo->SetCargado(true);
}

void ZCSitiosModel::CargarNodo(ZCTreeItem* pItem) const
{
    if (pItem != m_raizArbol)
        return;
    // Has to be a reference, since the address goes into the row: a copy would be gone after each
    // turn. m_servidores is const, so its strings stay in place.
    for (const QString& servidor : m_servidores) {
        QList<ZCSitio*> sitios;
        GetEstibador()->GetSitiosDelServidor(servidor, sitios);
        Anade(pItem, const_cast<QString*>(&servidor), Servidor, sitios);
    }
    QList<ZCSitio*> locales = GetEstibador()->GetSitios();
    locales.erase(
        std::remove_if(locales.begin(), locales.end(), [](const ZCSitio* sitio) { return !sitio->EsLocal(); }),
        locales.end());
    Anade(pItem, nullptr, GrupoLocal, locales);
}

ZCSitio* ZCSitiosModel::GetSitioAt(const QModelIndex& index) const
{
    const ZCTreeItem* item = index.isValid() ? GetItem(index) : nullptr;
    // The type must be tested before the cast: a server row holds a QString and the local group
    // holds null.
    return item && item->GetTipo() == Solucion ? static_cast<ZCSitio*>(item->GetData()) : nullptr;
}

QVariant ZCSitiosModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid())
        return {};
    const ZCTreeItem* item = GetItem(index);
    const int columna = index.column();
    if (const ZCSitio* sitio = GetSitioAt(index)) {
        // Tested without regard to the column, so a loaded solution is coloured across its whole
        // row.
        if (role == Qt::ForegroundRole && sitio->cargado)
            return ColorLegible(QColor(192, 0, 192));
        if (role == Qt::DecorationRole && columna == 0) {
            QString icono;
            ZCSitio::GetMimeSourceIcos(sitio->estilo, icono);
            return GetGestorRecursos()->GetIconoDeRuta(icono);
        }
        if (role == Qt::DisplayRole)
            return columna == 0   ? QVariant(sitio->nombre)
                   : columna == 1 ? QVariant(sitio->version)
                   : columna == 2 ? QVariant(sitio->fechaBuild)
                                  : QVariant(sitio->GetDescripcionShared());
        return {};
    }
    if (columna != 0)
        return {};
    const bool local = item->GetTipo() == GrupoLocal;
    if (role == Qt::DecorationRole)
        return local ? GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_carpeta, 0)
                     : GetGestorRecursos()->GetIconoDeRuta(ZCSitio::GetServerMimeSourceIcos());
    // The local group has no data to read, so it takes its fixed name instead.
    if (role == Qt::DisplayRole)
        return local ? tr("Local") : *static_cast<const QString*>(item->GetData());
    return {};
}

#include "moc_ZCSitiosModel.cpp"
