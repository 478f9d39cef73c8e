#include "core/protocol/RemotoDesarrollo.h"
#include "core/store/GuardaAparte.h"
#include "core/store/SesionSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"

#include <QDataStream>
#include <QScopedValueRollback>

#include <memory>

// The edit lock of a box. Local boxes are this program's; the others are asked of their server, which sends the box
// along when somebody has saved a newer one.

namespace {

bool EsRemota(const ZCMapCaja* caja) { return caja->GetSitio() && !caja->GetSitio()->EsLocal(); }

bool EsEntera(const ZCMapCaja* caja, const QByteArray& datos)
{
    std::unique_ptr<ZCMapCaja> prueba;
    if (caja->GetTipo() == ZCMapCaja::cajaDatos)
        prueba = std::make_unique<ZCMapCajaDatos>();
    else
        prueba = std::make_unique<ZCMapCajaAplicacion>();
    QDataStream s(datos);
    return prueba->LoadBinary(s) && s.status() == QDataStream::Ok &&
           prueba->GetIdentificador() == caja->GetIdentificador();
}

void AvisaReleida(const ZCMapCaja* caja, const QString& aparte)
{
    QString texto = ZCMapEstibador::tr("Se ha releído la caja: %1").arg(caja->GetNombre());
    if (!aparte.isEmpty())
        texto += ZCMapEstibador::tr("\n\nLos cambios sin guardar están en: %1").arg(aparte);
    GetGestorMensajes()->Send(texto, ZCGestorMensajes::Aviso);
}

QString MotivoRechazo(const ZCMapCaja* caja, unsigned short error)
{
    const QString quien = caja->GetQuienBloquea();
    return error == ErrorZatp::errorCajaBloqueada && !quien.isEmpty()
               ? ZCMapEstibador::tr("Lo está modificando: %1").arg(quien)
               : GetDescripcionErrorZatp(error);
}

} // namespace

bool ZCMapEstibador::BloquearCaja(ZCMapCaja* caja, bool mensaje, bool& releida)
{
    QString aparte;
    const unsigned short error = Bloquea(caja, releida, aparte);
    if (!aparte.isEmpty())
        AvisaReleida(caja, aparte);
    if (error != ErrorZatp::OK && mensaje)
        SendMensajeErrorBloqueoCaja(caja, MotivoRechazo(caja, error));
    return error == ErrorZatp::OK;
}

unsigned short ZCMapEstibador::Bloquea(ZCMapCaja* caja, bool& releida, QString& aparte)
{
    releida = false;
    if (caja->EstaBloqueada())
        return ErrorZatp::OK;
    if (EsRemota(caja)) {
        const ZCSitio& sitio = *caja->GetSitio();
        const QString enganche = EngancheDe(sitio);
        QByteArray datos;
        unsigned short error = RemotoDevCajaLockAbrir(sitio.servidor, enganche, sitio.nombre, caja->GetIdentificador(),
                                                      caja->GetBuild(), datos);
        if (error == ErrorZatp::errorCajaBloqueada)
            Refresh(); // learns who has it
        if (error == ErrorZatp::OK && !datos.isEmpty()) {
            releida = Relee(caja, datos, aparte);
            if (!releida)
                error = ErrorZatp::errorOperacion;
        }
        // The server may have given the lock before its reply came to grief.
        if (error == ErrorZatp::errorOperacion || error == ErrorZatp::errorSocket)
            RemotoDevCajaUnlock(sitio.servidor, enganche, caja->GetIdentificador());
        if (error != ErrorZatp::OK)
            return error;
    }
    caja->SetQuienBloquea(QString());
    caja->SetBloqueada(true);
    emit signalCajaModified(caja);
    return ErrorZatp::OK;
}

bool ZCMapEstibador::Relee(ZCMapCaja* caja, const QByteArray& datos, QString& aparte)
{
    QString ruta;
    if (!EsEntera(caja, datos) || (caja->IsModified() && !GuardaAparte(*caja, ruta)))
        return false;
    aparte = ruta;
    {
        const QScopedValueRollback<int> derivando(m_derivando, m_derivando + 1);
        QDataStream s(datos);
        caja->LoadBinary(s);
    }
    caja->SetUnModified();
    OlvidaScripts();
    LoadCajasHeredadas(caja, nullptr);
    if (m_renombrando)
        OnHistoricoAfectado(); // the renamed object still has its old identifier
    else
        ReinitHistoricos();
    return true;
}

bool ZCMapEstibador::DesbloquearCaja(ZCMapCaja* caja)
{
    if (caja->IsModified())
        return false;
    if (EsRemota(caja) && caja->EstaBloqueada() && SeAlcanza(*caja->GetSitio())) {
        const ZCSitio& sitio = *caja->GetSitio();
        const unsigned short error = RemotoDevCajaUnlock(sitio.servidor, EngancheDe(sitio), caja->GetIdentificador());
        if (error != ErrorZatp::OK && error != ErrorZatp::errorCajaSinBloquear &&
            error != ErrorZatp::errorCajaDesconocida)
            return false;
    }
    const bool bloqueada = caja->EstaBloqueada();
    caja->CancelBloqueoEdicion();
    if (bloqueada)
        emit signalCajaModified(caja);
    return true;
}

void ZCMapEstibador::SendMensajeErrorBloqueoCaja(const ZCMapCaja* caja, const QString& motivo)
{
    SendMensajeError(
        tr("No se ha podido bloquear el proyecto: %1 %2\n\n%3").arg(caja->GetNombre(), caja->GetVersion(), motivo));
}

bool ZCMapEstibador::RepararBloqueosCajas(const QString& servidor)
{
    bool todas = true;
    for (ZCMapCaja* caja : GetCajas()) {
        if (!EsRemota(caja) || caja->GetSitio()->servidor != servidor || !caja->EstaBloqueada())
            continue;
        caja->SetBloqueada(false);
        bool releida = false;
        QString aparte;
        const unsigned short error = Bloquea(caja, releida, aparte);
        if (releida)
            AvisaReleida(caja, aparte);
        if (error == ErrorZatp::errorCajaDesconocida) { // new here: the server will see it when it is saved
            caja->SetBloqueada(true);
        } else if (error != ErrorZatp::OK) {
            SendMensajeErrorBloqueoCaja(caja, MotivoRechazo(caja, error));
            emit signalCajaModified(caja);
            todas = false;
        }
    }
    return todas;
}

void ZCMapEstibador::Refresh()
{
    QMap<QString, QList<ZCMapCaja*>> porServidor;
    for (ZCMapCaja* caja : GetCajas())
        if (EsRemota(caja) && SeAlcanza(*caja->GetSitio()))
            porServidor[caja->GetSitio()->servidor].append(caja);
    for (auto it = porServidor.cbegin(); it != porServidor.cend(); ++it) {
        QStringList ids, quienes;
        QList<unsigned int> builds;
        for (const ZCMapCaja* caja : it.value())
            ids.append(caja->GetIdentificador());
        const QString enganche = GetGestorEnganchesClient()->GetEnganche(it.key()).m_sEnganche;
        if (RemotoDevRefresh(it.key(), enganche, ids, quienes, builds) != ErrorZatp::OK)
            continue;
        for (int i = 0; i < ids.size(); ++i) {
            ZCMapCaja* caja = it.value().at(i);
            if (GetCaja(ids.at(i)) != caja || caja->GetQuienBloquea() == quienes.at(i))
                continue;
            caja->SetQuienBloquea(quienes.at(i));
            emit signalCajaModified(caja);
        }
    }
}
