#include "server/MarcasLeidas.h"

#include "core/model/ZCMapObjeto.h"
#include "server/ZCServidor.h"

#include <QScopeGuard>

static QString CajaDe(const ZCCambioInstalacion& cambio) { return cambio.ahora.section(QLatin1Char('@'), 0, 0); }

bool PonMarcasLeidas(const QString& idCaja, QByteArray& comprimida, const CambiosInstalacion& leidos, bool otraVersion)
{
    std::unique_ptr<ZCMapCaja> caja;
    for (const ZCCambioInstalacion& cambio : leidos) {
        if (!cambio.aceptado || cambio.marca.isEmpty() || CajaDe(cambio) != idCaja)
            continue;
        // Opened only at the first answer for this box, so that without one `comprimida` stays
        // untouched and the result is false.
        if (!caja)
            caja = ZCAlmacenCajas::Abre(idCaja, comprimida);
        if (!caja)
            return false;
        const QStringList nombres = cambio.ahora.section(QLatin1Char('@'), 1).split(QLatin1Char('.'));
        ZCMapObjeto* objeto = caja->GetObjeto(moTabla, ZCIdentificadorPrimario(nombres.first()));
        if (objeto && nombres.size() > 1)
            objeto = objeto->GetObjeto(moCampo, ZCIdentificadorPrimario(nombres.at(1)));
        // A table or field that the box does not have is passed over.
        if (objeto)
            objeto->SetMarca(cambio.marca);
    }
    if (!caja)
        return false;
    if (otraVersion)
        caja->SetBuild(caja->GetBuild() + 1, QDateTime::currentDateTime());
    QByteArray datos;
    QDataStream escribe(&datos, QIODevice::WriteOnly);
    caja->SaveBinary(escribe);
    comprimida = qCompress(datos);
    return true;
}

void PonMarcasEnProyectos(ZCServidor& servidor, const Sesion& sesion, const CambiosInstalacion& leidos)
{
    // A set, so that a box with several answers is saved only once, with one new build.
    QSet<QString> ids;
    for (const ZCCambioInstalacion& leido : leidos)
        if (leido.aceptado && !leido.marca.isEmpty())
            ids.insert(CajaDe(leido));
    ZCAlmacenCajas& cajas = servidor.cajas;
    for (const QString& id : qAsConst(ids)) {
        const auto detenidas = cajas.Detiene();
        const std::optional<ZCAlmacenCajas::Caja> caja = cajas.BuscaCaja(id);
        if (!caja || cajas.QuienBloquea(id) ||
            !(servidor.usuarios.PermisosSolucion(sesion->usuario, caja->sitio) & ZUserGroup::SolutionFlagEdit))
            continue;
        cajas.Bloquea(id, sesion);
        // Unlocks also when reading or saving throws.
        const auto suelta = qScopeGuard([&] { cajas.Desbloquea(id, sesion); });
        QByteArray datos = cajas.Lee(id);
        if (PonMarcasLeidas(id, datos, leidos, true))
            cajas.Guarda(caja->sitio, id, datos, sesion);
    }
}
