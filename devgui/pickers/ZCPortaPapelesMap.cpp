/*
 * Copies objects and project folders to the system clipboard and pastes them into a container,
 * with ZCMimeDataMap doing the conversion. Both PegarTo versions end in PegaDelPortapapeles, which
 * checks first, then loads the objects and only then the folders that refer to them.
 * EsValidoParaContenedor answers from a cached list of kinds, which a change of the clipboard
 * makes stale.
 */
#include "devgui/pickers/ZCPortaPapelesMap.h"

#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Edicion.h"
#include "devgui/pickers/clipboard/ZCMimeDataMap.h"

#include <QClipboard>
#include <QGuiApplication>
#include <QPointer>
#include <QSet>

#include <algorithm>
#include <memory>

namespace {

// Always false, so that callers can return it directly. An empty reason shows no message.
bool FallaPortapapeles(const ZCMimeDataMap& datos)
{
    if (!datos.GetMotivo().isEmpty())
        GetGestorMensajes()->Send(datos.GetMotivo(), ZCGestorMensajes::Aviso);
    return false;
}

/// The kinds of the objects on the clipboard, read once for each change of it: another program may take its time.
const QList<EMITipoMapObjeto>& TiposEnPortapapeles()
{
    static QList<EMITipoMapObjeto> kinds;
    static bool leidos = false;
    const QClipboard* portapapeles = QGuiApplication::clipboard();
    // Being static, the connection is made once, on the first call.
    static const QMetaObject::Connection cambia =
        QObject::connect(portapapeles, &QClipboard::dataChanged, portapapeles, [] { leidos = false; });
    if (!leidos) {
        // Set before reading, so that a change signalled during the read clears it again and the
        // next call reads anew.
        leidos = true;
        // The list stays empty when the clipboard holds no objects of ours.
        kinds.clear();
        const QString formato = QString::fromLatin1(ZCMimeDataMap::GetMimeType(ZCMimeDataMap::formatoObjetos));
        const QMimeData* suyos = portapapeles->mimeData();
        if (suyos && suyos->hasFormat(formato)) {
            ZCMimeDataMap datos;
            datos.setData(formato, suyos->data(formato));
            datos.GetTiposMapObjetos(kinds);
        }
    }
    return kinds;
}

bool PegaDelPortapapeles(ZCContenedorMapObjetos* contenedor, int posicion, QList<ZCMapObjeto*>* pegados,
                         ZCProyectoCarpeta* carpeta, QList<ZCProyectoCarpeta*>* carpetas, bool adaptar)
{
    ZCMapCaja* caja = GetCajaDeContenedor(contenedor);
    if (!SePuedeEditar(caja, true))
        return false;
    const ZCMimeDataMap datos(QGuiApplication::clipboard()->mimeData());
    // Folders on the clipboard are left aside unless the caller names a folder to paste into.
    const bool conCarpetas = carpeta && datos.HayDatos(ZCMimeDataMap::formatoCarpetas);
    // Checked before any object is loaded; later, the objects would already be in the container
    // when the folders failed.
    if (conCarpetas && !datos.SonCarpetasValidas()) {
        GetGestorMensajes()->Send(ZCMimeDataMap::tr("No se ha pegado nada: lo que hay en el portapapeles está dañado."),
                                  ZCGestorMensajes::Aviso);
        return false;
    }

    // Loading may destroy the folder, so it is followed by a guarded pointer and not used directly
    // afterwards.
    const QPointer<ZCProyectoCarpeta> donde(carpeta);
    // Only for objects pasted straight into the box, not for those that go inside another object.
    if (carpeta && contenedor == caja)
        caja->SetCarpetaActual(carpeta);
    QList<ZCMapObjeto*> objetos;
    QList<ZCIdentificadorRef> refs;
    QStringList viejos, nuevos;
    if (!datos.CargaMapObjetos(contenedor, posicion, &objetos, &refs, adaptar, &viejos, &nuevos))
        return FallaPortapapeles(datos);

    if (conCarpetas) {
        QList<ZCProyectoCarpeta*> nuevas;
        // If the folder is gone by now, the new ones hang from the project. The objects and
        // references just loaded are passed along, which is why this comes second.
        datos.CargaCarpetas(donde ? donde.data() : &caja->GetProyecto(), objetos, refs, &nuevas);
        // Uses the old and new names that loading the objects has filled in.
        if (adaptar)
            datos.CambiaNombresCarpetas(nuevas, viejos, nuevos);
        caja->SetModified();
        if (carpetas)
            *carpetas += nuevas;
    }
    // Extensions inherit the plural links that came with them.
    if (caja && caja->GetTipo() == ZCMapCaja::cajaDatos &&
        std::any_of(objetos.cbegin(), objetos.cend(), [](const ZCMapObjeto* objeto) {
            return objeto->GetTipo() == moTabla || objeto->GetTipo() == moIndice;
        }))
        GetEstibador()->ReinitHistoricos();
    // Appends, so whatever the caller's list already held stays.
    if (pegados)
        *pegados += objetos;
    return true;
}

} // namespace

bool ZCPortaPapelesMap::CopiarFrom(ZCMapObjeto* objeto) { return CopiarFrom(QList<ZCMapObjeto*>{objeto}); }
bool ZCPortaPapelesMap::CopiarFrom(const QList<ZCMapObjeto*>& objetos) { return CopiarFrom(objetos, {}, nullptr); }

// The box is used only to list the contents of folders, so it may be null when there are none, as
// in the overload above.
bool ZCPortaPapelesMap::CopiarFrom(const QList<ZCMapObjeto*>& objetos, const QList<ZCProyectoCarpeta*>& carpetas,
                                   ZCMapCaja* caja)
{
    QList<ZCMapObjeto*> todos = objetos;
    // An object that is selected and also lies in a selected folder is copied once: objects 1 and
    // 2 with a folder of 2 and 3 give 1, 2, 3.
    QSet<ZCMapObjeto*> copiados(objetos.begin(), objetos.end());
    for (const ZCProyectoCarpeta* carpeta : carpetas) {
        QList<ZCMapObjeto*> suyos;
        caja->GetAllObjetosCarpetaProyecto(carpeta, suyos);
        for (ZCMapObjeto* objeto : qAsConst(suyos))
            if (!copiados.contains(objeto)) {
                copiados.insert(objeto);
                todos.append(objeto);
            }
    }
    auto datos = std::make_unique<ZCMimeDataMap>();
    // On failure the new data is freed and the clipboard keeps what it had.
    if (!datos->SetMapObjetos(todos) || (!carpetas.isEmpty() && !datos->SetCarpetas(carpetas)))
        return FallaPortapapeles(*datos);
    // The clipboard takes ownership, hence the release.
    QGuiApplication::clipboard()->setMimeData(datos.release());
    return true;
}

bool ZCPortaPapelesMap::PegarTo(ZCContenedorMapObjetos* contenedor, int posicion, QList<ZCMapObjeto*>* pegados,
                                ZCProyectoCarpeta* carpeta, QList<ZCProyectoCarpeta*>* carpetas, bool adaptar) const
{
    return PegaDelPortapapeles(contenedor, posicion, pegados, carpeta, carpetas, adaptar);
}

bool ZCPortaPapelesMap::PegarTo(ZCContenedorMapObjetos* contenedor, const ZCMapObjeto& junto,
                                QList<ZCMapObjeto*>* pegados, ZCProyectoCarpeta* carpeta,
                                QList<ZCProyectoCarpeta*>* carpetas, bool adaptar) const
{
    return PegaDelPortapapeles(contenedor, contenedor->LocalizaObjeto(&junto), pegados, carpeta, carpetas, adaptar);
}

bool ZCPortaPapelesMap::EsValidoParaContenedor(ZCContenedorMapObjetos* contenedor, bool aMano) const
{
    return ZCMimeDataMap::SonValidosParaContenedor(TiposEnPortapapeles(), contenedor, aMano);
}
