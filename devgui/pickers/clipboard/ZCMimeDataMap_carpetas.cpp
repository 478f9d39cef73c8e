/*
 * Writes project folders to the clipboard stream and pastes them into another folder. Pasting
 * reads the whole section into a local folder, gives its entries the identifiers of the objects
 * pasted before, and then copies the result to the target; a read that fails returns before the
 * target is touched. The objects must therefore be pasted first, and their list and that of their
 * old identifiers are paired by index.
 */
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "core/values/Flujo.h"
#include "devgui/pickers/clipboard/AdaptaNombres.h"
#include "devgui/pickers/clipboard/ZCMimeDataMap.h"

#include <QHash>
#include <QSet>

#include <algorithm>
#include <limits>

// Project folders on the clipboard.

namespace {

using ClaveEntrada = QPair<int, ZCIdentificadorPrimario>;

// The kind is part of the key, so that entries of two kinds with the same identifier stay apart.
ClaveEntrada ClaveDe(const ZCProyectoItem* item) { return {item->GetTipo(), item->GetIdentificador()}; }

/// Calls `queda` for each entry below a folder and deletes those for which it says false. `salvo` is left alone.
template<class F>
void Criba(ZCProyectoCarpeta* carpeta, const ZCProyectoCarpeta* salvo, F queda)
{
    // Backwards, so that a deletion does not shift the entries still to be visited. Folders are
    // gone through but stay, even when nothing is left in them.
    for (int i = carpeta->count() - 1; i >= 0; --i) {
        ZCProyectoItem* item = carpeta->GetItem(i);
        if (item == salvo)
            continue;
        if (item->EsCarpeta())
            Criba(static_cast<ZCProyectoCarpeta*>(item), salvo, queda);
        else if (!queda(item))
            carpeta->DeleteItem(i);
    }
}

void AdaptaTitulos(ZCProyectoCarpeta* carpeta, const AdaptaNombres& nombres)
{
    QString titulo = carpeta->GetTitulo();
    if (nombres.CambiaNombre(titulo))
        carpeta->SetTitulo(titulo);
    for (int i = 0; i < carpeta->count(); ++i)
        if (carpeta->GetItem(i)->EsCarpeta())
            AdaptaTitulos(static_cast<ZCProyectoCarpeta*>(carpeta->GetItem(i)), nombres);
}

} // namespace

void ZCMimeDataMap::SaveBinaryCarpetas(QDataStream& s, const QList<ZCProyectoCarpeta*>& carpetas) const
{
    if (carpetas.size() > std::numeric_limits<quint16>::max())
        s.setStatus(QDataStream::WriteFailed);
    s << quint16(carpetas.size());
    for (const ZCProyectoCarpeta* carpeta : carpetas)
        carpeta->SaveBinary(s);
}

/// Into a folder that belongs to nobody.
bool ZCMimeDataMap::LeeCarpetas(QDataStream& s, ZCProyectoCarpeta& raiz) const
{
    quint16 n = LeeCuenta<quint16>(s);
    if (n == 0)
        return false;
    for (; n; --n)
        if (!raiz.NewCarpeta()->LoadBinary(s))
            return false;
    return s.status() == QDataStream::Ok;
}

bool ZCMimeDataMap::SonCarpetasValidas() const
{
    QDataStream s(data(m_formatos.at(formatoCarpetas)));
    s.setVersion(VersionFlujo);
    ZCProyectoCarpeta raiz;
    return LeeCarpetas(s, raiz);
}

bool ZCMimeDataMap::CargaCarpetas(ZCProyectoCarpeta* carpeta, const QList<ZCMapObjeto*>& pegados,
                                  const QList<ZCIdentificadorRef>& refs, QList<ZCProyectoCarpeta*>* nuevas) const
{
    QDataStream s(data(m_formatos.at(formatoCarpetas)));
    s.setVersion(VersionFlujo);
    return LoadBinaryCarpetas(s, carpeta, pegados, refs, nuevas);
}

bool ZCMimeDataMap::LoadBinaryCarpetas(QDataStream& s, ZCProyectoCarpeta* carpeta, const QList<ZCMapObjeto*>& pegados,
                                       const QList<ZCIdentificadorRef>& refs, QList<ZCProyectoCarpeta*>* nuevas) const
{
    ZCProyectoCarpeta raiz;
    if (!LeeCarpetas(s, raiz))
        return false;
    // Must come before the copy: it deletes from the project the other entries of the pasted
    // objects, and new folders already there would lose theirs too.
    ModificaIdsCarpeta(&raiz, pegados, refs);
    for (int i = 0; i < raiz.count(); ++i) {
        ZCProyectoCarpeta* nueva = carpeta->NewCarpeta();
        *nueva = *static_cast<const ZCProyectoCarpeta*>(raiz.GetItem(i));
        if (nuevas)
            nuevas->append(nueva);
    }
    return true;
}

void ZCMimeDataMap::ModificaIdsCarpeta(ZCProyectoCarpeta* carpeta, const QList<ZCMapObjeto*>& pegados,
                                       const QList<ZCIdentificadorRef>& refs) const
{
    QHash<ClaveEntrada, ZCMapObjeto*> porViejo;
    // From the last to the first, as insert() replaces: when two copies had the same kind and old
    // identifier, the first one is kept.
    for (int i = std::min(pegados.size(), refs.size()) - 1; i >= 0; --i)
        porViejo.insert({pegados.at(i)->GetTipo(), GetIdentificadorPropio(refs.at(i))}, pegados.at(i));

    QSet<ClaveEntrada> archivados;
    Criba(carpeta, nullptr, [&](ZCProyectoItem* item) {
        // take() hands out each object once: a second entry for it finds nothing and is deleted.
        const ZCMapObjeto* objeto = porViejo.take(ClaveDe(item));
        if (!objeto)
            return false;
        item->SetIdentificador(objeto->GetIdentificador());
        // After SetIdentificador, so that the key is the new one, by which the project is searched
        // below.
        archivados.insert(ClaveDe(item));
        return true;
    });
    if (ZCMapCaja* caja = pegados.isEmpty() ? nullptr : pegados.first()->GetCaja())
        Criba(&caja->GetProyecto(), carpeta, [&](ZCProyectoItem* item) { return !archivados.contains(ClaveDe(item)); });
}

void ZCMimeDataMap::CambiaNombresCarpetas(const QList<ZCProyectoCarpeta*>& carpetas, const QStringList& viejos,
                                          const QStringList& nuevos) const
{
    AdaptaNombres nombres;
    // A text without a counterpart in the other list is ignored.
    for (int i = 0; i < std::min(viejos.size(), nuevos.size()); ++i)
        nombres.Anade(viejos.at(i), nuevos.at(i));
    for (ZCProyectoCarpeta* carpeta : carpetas)
        AdaptaTitulos(carpeta, nombres);
}
