/*
 * Turns the name of a picture into a QImage. The name is split at its slashes: the first part
 * chooses between drawings, items of static tables and fields of records, and the others are
 * looked up in the store or, for a field, in the cache of the box that runs in the session. A
 * lookup that fails leaves the caller's image untouched.
 */
#include "clientgui/forms/qml/ZCZintraImageProvider.h"

#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ImagenVisible.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/TablaEstatica.h"
#include "core/model/ZCMapCaja.h"
#include "core/records/ZCCampoObjeto.h"
#include "core/store/ZCMapEstibador.h"

#include <QStringList>

/// From a record of a table, through the session's cache.
static QImage ImagenDeFicha(const QString& caja, const QString& tabla, const QString& clave)
{
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moTabla, caja, tabla);
    ZCMainSucursalRun* raiz = GetGestorSucursalesRun()->m_raiz;
    auto* datos =
        objeto && raiz
            ? qobject_cast<ZCMainSucursalRunData*>(raiz->GetSucursalHija(objeto->GetCaja()->GetIdentificador()))
            : nullptr;
    // The field is loaded first, so that the cache asked below can have it.
    if (!datos || !datos->LoadCampoObjeto(objeto->GetIdentificador(), clave))
        return {};
    const ZCCacheRegistrosTabla* cache = datos->GetCacheRegistros(objeto->GetIdentificador());
    ZCCampoObjeto contenido;
    return cache && cache->GetCampoObjeto(clave, contenido) ? ImagenVisible(contenido) : QImage();
}

void ZCZintraImageProvider::requestImage(QImage& image, const QString& id, QSize*, const QSize&) const
{
    const QStringList partes = id.split('/');
    // Three parts are the least that a name needs, as in D/box/drawing. The other two kinds check
    // for their fourth part themselves, so I/box/table alone gives nothing.
    if (partes.size() < 3)
        return;
    const ZCImagen* imagen = nullptr;
    if (partes.at(0) == "D") {
        const ZCMapObjeto* dibujo = GetEstibador()->GetObjeto(moDibujo, partes.at(1), partes.at(2));
        imagen = dibujo ? GetImagenDibujo(dibujo) : nullptr;
    } else if (partes.at(0) == "I" && partes.size() > 3) {
        const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTablaEstatica, partes.at(1), partes.at(2));
        imagen = tabla ? GetImagenItemTablaEstatica(tabla, ZCIdentificadorPrimario(partes.at(3))) : nullptr;
    } else if (partes.at(0) == "C" && partes.size() > 3) {
        const QImage deFicha = ImagenDeFicha(partes.at(1), partes.at(2), partes.at(3));
        // A field comes as a finished QImage and is assigned here, while the other kinds give a
        // ZCImagen, which is taken over at the end.
        if (!deFicha.isNull())
            image = deFicha;
    }
    if (imagen && !imagen->isNull())
        image = imagen->GetImage();
}
