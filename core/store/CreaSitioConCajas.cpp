/*
 * Sends a new solution with its serialized boxes to the server in one request, then enters it in
 * the local store. The store is given a full list for the server, the new solution along with
 * those already known, is saved, and is then searched for its own object, because the one filled
 * by the server's answer ends with this function.
 */
#include "core/store/CreaSitioConCajas.h"

#include "core/model/ZCMapCaja.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/store/MotivoDelEstibador.h"
#include "core/store/SesionSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"

#include <QDataStream>

ZCSitio* CreaSitioConCajas(const ZCSitio& sitio, const QList<const ZCMapCaja*>& cajas)
{
    const QString servidor = sitio.servidor;
    SitioImportado nueva;
    nueva.sitio = sitio;
    // The copy is to live on a server, whatever the solution was before.
    nueva.sitio.estilo &= ~ZCSitio::esLocal;
    for (const ZCMapCaja* caja : cajas) {
        QByteArray datos;
        QDataStream s(&datos, QIODevice::WriteOnly);
        caja->SaveBinary(s);
        nueva.cajas.append({caja->GetIdentificador(), qCompress(datos)});
    }
    ZCSitio creado;
    const unsigned short error = ConSesion(servidor, [&](const QString& enganche) {
        return RemotoDevSitioImportarPaso2(servidor, enganche, QString(), nueva, creado);
    });
    if (error != ErrorZatp::OK) {
        SendMensajeError(ZCMapEstibador::tr("No se ha podido crear la solución: %1").arg(sitio.nombre) +
                         QStringLiteral("\n\n") + MotivoDelEstibador(error));
        return nullptr;
    }

    // The store learns of it as from a server that tells all of its solutions.
    QList<ZCSitio*> conocidos;
    GetEstibador()->GetSitiosDelServidor(servidor, conocidos);
    // `creado` is on the stack and the others on the heap; it stands first so that removeFirst can
    // take it out before qDeleteAll.
    QList<ZCSitio*> todos{&creado};
    for (ZCSitio* conocido : qAsConst(conocidos))
        todos.append(new ZCSitio(*conocido));
    GetEstibador()->SetSitiosDelServidor(servidor, todos);
    todos.removeFirst();
    qDeleteAll(todos);
    GetEstibador()->SaveSitios();
    GetEstibador()->GetSitiosDelServidor(servidor, conocidos);
    for (ZCSitio* conocido : qAsConst(conocidos))
        if (conocido->nombre == creado.nombre)
            return conocido;
    return nullptr;
}
