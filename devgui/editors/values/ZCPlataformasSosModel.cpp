/*
 * Builds a tree of platforms, groups and operating systems in which a node holds a number whose
 * meaning depends on its type. The constructor starts at the root, and CargarNodo and Anade call
 * each other until the systems are reached, so the tree is complete before a view asks for it.
 * GetPlatformSO turns a row into the code it stands for; BuscaSoEn goes the other way by trying
 * row after row.
 */
#include "devgui/editors/values/ZCPlataformasSosModel.h"

#include "devgui/widgets/ZCGestorRecursos.h"

ZCPlataformasSosModel::ZCPlataformasSosModel(bool conTodas, QObject* parent) : ZCTreeModel(parent), m_conTodas(conTodas)
{
    m_titulosColumnas << tr("Plataforma / Sistema operativo");
    CargarNodo(GetRoot());
}

void ZCPlataformasSosModel::Anade(ZCTreeItem* padre, int codigo, ENodo nodo) const
{
    // The number travels inside the pointer, which is no address; GetCodigo turns it back.
    CargarNodo(padre->AddChild(reinterpret_cast<void*>(qintptr(codigo)), nodo));
}

void ZCPlataformasSosModel::CargarNodo(ZCTreeItem* item) const
{
    item->SetCargado(true);
    const auto sistemas = [&](ZSysInfo::ePlatform plataforma, int grupo) {
        QList<ZSysInfo::ePlatformSO> codigos;
        ZSysInfo::GetSOSPlatform(plataforma, grupo, codigos, false);
        for (int codigo : codigos)
            Anade(item, codigo, NodoSO);
    };
    const int tipo = item->GetTipo();
    // With m_conTodas the root gets a single row and the platforms hang below that one; without it
    // they hang from the root.
    if (tipo == ZCTreeItem::TipoRaiz && m_conTodas) {
        Anade(item, ZSysInfo::OsUnknow, NodoTodas);
    } else if (tipo == ZCTreeItem::TipoRaiz || tipo == NodoTodas) {
        for (int i = 0; i < ZSysInfo::PlatformCount; ++i)
            Anade(item, i, NodoPlataforma);
    } else if (tipo == NodoPlataforma) {
        const int grupos = ZSysInfo::GetNumeroGruposPlatform(GetPlataforma(item));
        for (int i = 0; i < grupos; ++i)
            Anade(item, i, NodoGrupo);
        // A platform without groups has its systems directly below it, asked for as group 0.
        if (grupos <= 0)
            sistemas(GetPlataforma(item), 0);
    } else if (tipo == NodoGrupo) {
        sistemas(GetPlataforma(item), GetCodigo(item));
    }
}

ZSysInfo::ePlatform ZCPlataformasSosModel::GetPlataforma(const ZCTreeItem* item)
{
    // The types grow with the depth, so climbing stops at the platform: from a system inside a
    // group that takes two steps. The row for all platforms has a lower type and gives
    // PlatformUnknow.
    while (item && item->GetTipo() > NodoPlataforma)
        item = item->GetParent();
    return item && item->GetTipo() == NodoPlataforma ? ZSysInfo::ePlatform(GetCodigo(item)) : ZSysInfo::PlatformUnknow;
}

ZSysInfo::ePlatformSO ZCPlataformasSosModel::GetPlatformSO(const QModelIndex& index) const
{
    const ZCTreeItem* item = index.isValid() ? GetItem(index) : nullptr;
    switch (item ? item->GetTipo() : NodoTodas) {
    // Groups count from 0, so -1 asks for the code of the platform as a whole.
    case NodoPlataforma: return ZSysInfo::GetPlatformSOGenerico(GetPlataforma(item), -1);
    case NodoGrupo: return ZSysInfo::GetPlatformSOGenerico(GetPlataforma(item), GetCodigo(item));
    case NodoSO: return ZSysInfo::ePlatformSO(GetCodigo(item));
    default: return ZSysInfo::OsUnknow;
    }
}

// Searches in depth and tries a row before those below it, so if a platform and one of its systems
// gave the same code, the platform would be found.
QModelIndex ZCPlataformasSosModel::BuscaSoEn(ZCTreeItem* desde, ZSysInfo::ePlatformSO so) const
{
    for (ZCTreeItem* item : desde->GetChilds()) {
        const QModelIndex index = GetIndex(item);
        if (GetPlatformSO(index) == so)
            return index;
        const QModelIndex debajo = BuscaSoEn(item, so);
        if (debajo.isValid())
            return debajo;
    }
    return {};
}

QVariant ZCPlataformasSosModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid() || index.column() != 0 || (role != Qt::DisplayRole && role != Qt::DecorationRole))
        return {};
    const ZCTreeItem* item = GetItem(index);
    if (role == Qt::DecorationRole) {
        if (item->GetTipo() == NodoTodas)
            return GetGestorRecursos()->GetIcono(ZCGestorRecursos::ma_zdevelop);
        QString ruta;
        ZSysInfo::GetMimeSourceIcos(GetPlataforma(item), ruta);
        return GetGestorRecursos()->GetIconoDeRuta(ruta);
    }
    switch (item->GetTipo()) {
    case NodoTodas: return tr("Todas las plataformas");
    case NodoPlataforma: return ZSysInfo::GetPlatformString(GetPlataforma(item));
    case NodoGrupo: return ZSysInfo::GetPlatformGroupString(GetPlataforma(item), GetCodigo(item));
    default: return ZSysInfo::GetSOString(ZSysInfo::ePlatformSO(GetCodigo(item)));
    }
}

#include "moc_ZCPlataformasSosModel.cpp"
