/*
 * Connects a session and those it inherits from to the server, and renews those links later.
 * ConectaInstancia asks for a box by the build of the copy on disk and ends with the loaded box,
 * the copy or the one just received; ConectaHijas then does the same for the inherited instances,
 * reusing sessions already filed. CompletaConexion comes after that, since it builds caches,
 * variables and tables over the boxes gathered in m_porCaja. RenuevaConexion goes through the same
 * tree again but keeps the loaded boxes, and refuses if the data layout or the folder has changed.
 */
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunApp.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/records/DatosQueCambian.h"
#include "core/store/CacheCajas.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/NombrePath.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>

namespace {

/// What the stream of a box tells about it; a build of 0 when it is none.
quint32 BuildDeCaja(const QByteArray& datos, QString* id = nullptr)
{
    ZCMapCaja cabecera;
    QDataStream s(datos);
    if (datos.isEmpty() || !cabecera.LoadBinaryInfoDir(s))
        return 0;
    // Filled even when the build is 0, which lets ConectaInstancia recognise a box by its
    // identifier where the build alone would say there is none.
    if (id)
        *id = cabecera.GetIdentificador();
    return cabecera.GetBuild();
}

/// Whether a reply that brings no box means this one. A server that was set up anew, or has gone back to a copy, counts
/// the same builds again.
bool EsDeLaMismaFecha(const QByteArray& respuesta, const QDateTime& fecha)
{
    ZCMapCaja cabecera;
    QDataStream s(respuesta);
    // A reply with no readable header or no valid date cannot contradict the copy, so it counts as
    // the same.
    return !cabecera.LoadBinaryInfoDir(s) || !cabecera.GetFechaBuild().isValid() || cabecera.GetFechaBuild() == fecha;
}

QDateTime FechaDeCaja(const QByteArray& datos)
{
    ZCMapCaja cabecera;
    QDataStream s(datos);
    // An unreadable stream gives an invalid date, which equals no valid one; an empty copy
    // therefore never matches a dated reply.
    return cabecera.LoadBinaryInfoDir(s) ? cabecera.GetFechaBuild() : QDateTime();
}

bool LaUsaAlguien(const ZCMapCaja* caja)
{
    // Compares pointers, not identifiers: the question is whether some session still points to
    // this very object.
    for (auto i = GetGestorSucursalesRun()->GetIteratorSucursalesDatos(); i.hasNext();)
        if (i.next().value()->GetInstancia()->m_caja == caja)
            return true;
    for (auto i = GetGestorSucursalesRun()->GetIteratorSucursalesApp(); i.hasNext();)
        if (i.next().value()->GetInstancia()->m_caja == caja)
            return true;
    return false;
}

/// The box of a stream, out of the box store: the loaded one if it is of the same build, made at the same moment;
/// another server counts its own. Null when the stream is bad, or, after telling why, when a loaded box cannot give
/// way.
ZCMapCaja* CajaDelFlujo(const QByteArray& datos, const QString& id, bool& ocupada)
{
    ZCMapCaja cabecera;
    QDataStream s(datos);
    if (datos.isEmpty() || !cabecera.LoadBinaryInfoDir(s) || cabecera.GetIdentificador() != id)
        return nullptr;
    ZCMapCaja* cargada = GetEstibador()->GetCaja(id);
    if (cargada && cargada->GetBuild() == cabecera.GetBuild() && cargada->GetFechaBuild() == cabecera.GetFechaBuild() &&
        !cargada->IsModified())
        return cargada;
    // Use is checked before closing, so that a box to which a session points is not closed. A box
    // that refuses to close is treated the same way.
    if (cargada && (LaUsaAlguien(cargada) || !GetEstibador()->CerrarCaja(cargada))) {
        SendMensajeError(
            QCoreApplication::translate("ZCMainSucursalRun",
                                        "El servidor tiene otra versión del proyecto %1 que la que está en uso. Cierre "
                                        "el programa y vuelva a entrar.")
                .arg(cargada->GetNombre()),
            ZCGestorMensajes::Aviso);
        ocupada = true;
        return nullptr;
    }
    return GetEstibador()->LoadCajaFromData(datos);
}

void GuardaCopia(const QString& servidor, const ZCMapCaja* caja, const QByteArray& recibida)
{
    if (caja->GetTipo() == ZCMapCaja::cajaDatos)
        SaveCajaDatosToCache(servidor, static_cast<const ZCMapCajaDatos*>(caja), recibida);
    else
        SaveCajaAppToCache(servidor, static_cast<const ZCMapCajaAplicacion*>(caja), recibida);
}

} // namespace

void ZCMainSucursalRun::SetConexion(const QString& servidor, const QString& enganche)
{
    // The three go together: the cache path depends on the server, and the remote calls take
    // server, `enganche` and path from here.
    m_servidor = servidor;
    GetPathDirCacheCajasServer(servidor, m_pathCache);
    SetEnganche(enganche);
}

bool ZCMainSucursalRun::ConectaInstancia(const QString& url, const QString& enganche, const QString& idCaja,
                                         unsigned short* error, bool nuevoEnganche, ZCInstancia& instancia,
                                         const PideInstancia& pide)
{
    SetConexion(url, enganche);
    QByteArray copia = LeeCajaDeCache(url, idCaja);
    bool tieneEnganche = !nuevoEnganche;
    ZCMapCaja* caja = nullptr;
    // A copy that turns out to be bad is fetched again.
    for (bool primera = true; !caja; primera = false) {
        ConexionInstancia conexion;
        // 0 when there is no usable copy, as on the second round.
        const unsigned int build = BuildDeCaja(copia);
        *error = pide(GetEnganche(), !tieneEnganche, build, m_pathCache, conexion);
        if (*error)
            break;
        // Only the first good reply brings a new one; the second round asks with it and does not
        // request another.
        if (!tieneEnganche)
            SetEnganche(conexion.enganche);
        tieneEnganche = true;
        m_ipRemota = conexion.ipRemota;
        m_ipLocal = conexion.ipLocal;

        QString recibida;
        // The reply carries a box if it has a build or at least the expected identifier; otherwise
        // the copy on disk is to be used.
        const bool completa = BuildDeCaja(conexion.caja, &recibida) || recibida == idCaja;
        // Same build but another date: with a copy of build 12 and a reply dated otherwise, the
        // copy is dropped, CajaDelFlujo gives null, and the second round asks with build 0.
        if (!completa && !EsDeLaMismaFecha(conexion.caja, FechaDeCaja(copia)))
            copia.clear();
        bool ocupada = false;
        caja = CajaDelFlujo(completa ? conexion.caja : copia, idCaja, ocupada);
        if (caja && completa)
            GuardaCopia(url, caja, conexion.caja);
        else if (caja)
            ReponBancoEnDisco(url, caja);
        // Only a bad copy on the first round is worth another try. A bad box from the server, or
        // one in use, would give the same result again.
        if (!caja && (completa || ocupada || !primera)) {
            *error = ocupada ? ErrorZatp::errorCajaBloqueada : ErrorZatp::errorCajaDesconocida;
            break;
        }
        if (!caja)
            BorraCajaDeCache(url, idCaja);
        copia.clear();
    }
    instancia.m_caja = caja;
    if (caja) {
        QHash<QString, ZCMainSucursalRun*>& porCaja = GetRaiz()->m_porCaja;
        // The first session of a box stays its representative in the root; CompletaConexion then
        // handles each box once.
        if (!porCaja.contains(idCaja))
            porCaja.insert(idCaja, this);
        return true;
    }
    if (*error == ErrorZatp::errorSocket)
        SendMensajeErrorSocket(url, QStringLiteral("Conectar"));
    // Still false here only if the call failed before a new one was granted.
    if (!tieneEnganche)
        SetConexion({}, {}); // it is that of the parent, which still needs it
    return false;
}

bool ZCMainSucursalRun::ConectaHijas(unsigned short* error, ZCProgressModalDialog* progreso)
{
    unsigned short primero = ErrorZatp::OK; // those that connect after it leave theirs
    bool todas = true;
    for (auto i = GetInstancia()->GetIteratorInstanciasDeHerencias(); i.hasNext();) {
        i.next();
        const QString& caja = i.key();
        const unsigned int numero = i.value();
        // What a data session inherits is data too; an application may inherit either kind, and
        // the box identifier tells which.
        const bool deDatos = EsDatos() || ZCMapCaja::GetTipoCajaFromID(caja) == ZCMapCaja::cajaDatos;
        const auto archivada = [=]() -> ZCMainSucursalRun* {
            if (deDatos)
                return GetGestorSucursalesRun()->GetSucursalDatos(numero);
            return GetGestorSucursalesRun()->GetSucursalApp(numero);
        };
        // A session already filed under this number is shared and not connected again, which also
        // ends the walk where instances inherit each other.
        ZCMainSucursalRun* hija = archivada();
        if (hija) {
            m_hijas.insert(numero, hija);
        } else {
            if (deDatos) {
                ZCMainSucursalRunData* datos = CreaSucursalDatosHija(numero);
                hija = datos;
                // Conectar stands before && so that the remaining children are still tried after
                // one has failed.
                todas = datos->Conectar(m_servidor, GetEnganche(), numero, caja, error, true, progreso) && todas;
            } else {
                ZCMainSucursalRunApp* aplicacion = CreaSucursalAppHija(numero);
                hija = aplicacion;
                todas = aplicacion->Conectar(m_servidor, GetEnganche(), numero, caja, error, true, progreso) && todas;
            }
            // Keeps the first failure: if one child fails and the next connects, *error holds the
            // code of the second until it is restored at the end.
            if (!todas && !primero)
                primero = *error;
            if (archivada() != hija) { // its own connection has failed
                // Taken out of m_hijas before it is deleted, so no dangling pointer stays there. A
                // child that is filed but could not connect its own children is kept.
                m_hijas.remove(numero);
                delete hija;
                continue;
            }
        }
        m_hijasPorCaja.insert(hija->GetInstancia()->m_idCaja, hija);
    }
    if (!todas)
        *error = primero;
    return todas;
}

// Works on m_porCaja, which ConectaInstancia fills in the root, so it is the root that must be
// asked. A box that fails to load makes the result false but does not stop the other steps.
bool ZCMainSucursalRun::CompletaConexion()
{
    QList<ZCMainSucursalRunData*> deDatos;
    bool bien = true;
    for (ZCMainSucursalRun* sucursal : qAsConst(m_porCaja)) {
        bien = GetEstibador()->LoadCajasHeredadas(sucursal->GetInstancia()->m_caja, nullptr) && bien;
        if (sucursal->EsDatos())
            deDatos.append(static_cast<ZCMainSucursalRunData*>(sucursal));
    }
    // Once for all boxes: it changes the layouts on which all that follows is built.
    GetEstibador()->ReinitHistoricos();
    for (ZCMainSucursalRunData* datos : qAsConst(deDatos)) {
        datos->CreaCachesRegistros();
        datos->RegistrateComoHistoricoEnMaestros();
    }
    // A second loop, so that caches and history links exist in all the data sessions before the
    // first variable or table is created.
    for (ZCMainSucursalRunData* datos : qAsConst(deDatos)) {
        datos->CreaVariablesGlobales();
        datos->CreaTablasEnMemoria();
    }
    return bien;
}

unsigned short ZCMainSucursalRun::RenuevaConexion(const QString& enganche, bool nuevoEnganche,
                                                  QSet<ZCMainSucursalRun*>& renovadas)
{
    if (renovadas.contains(this))
        return ErrorZatp::OK;
    // Marked before the call, so that a session reached by two paths, or through a circle, is
    // renewed once.
    renovadas.insert(this);
    const ZCMapCaja* caja = GetInstancia()->m_caja;
    ConexionInstancia conexion;
    ZCInstanciaDatos datos;
    ZCInstanciaApp aplicacion;
    const unsigned int numero = GetInstancia()->m_numero;
    const auto pide = [&](const QString& suyo, bool nuevo, unsigned int build) {
        return EsDatos()
                   ? RemotoRunReConectarDatos(m_servidor, suyo, numero, nuevo, build, m_pathCache, datos, conexion)
                   : RemotoRunReConectarApp(m_servidor, suyo, numero, nuevo, build, m_pathCache, aplicacion, conexion);
    };
    if (const unsigned short codigo = pide(enganche, nuevoEnganche, caja->GetBuild()))
        return codigo;
    // Other records may have the numbers by now that are in use here. Older servers tell nothing.
    const QString lugar = EsDatos() ? static_cast<const ZCInstanciaDatos*>(GetInstancia())->m_carpeta : QString();
    // Compared only when both sides name a folder; an empty one on either side lets the renewal go
    // on.
    if (!lugar.isEmpty() && !datos.m_carpeta.isEmpty() && datos.m_carpeta != lugar)
        return ErrorZatp::errorCajaDesconocida;
    SetEnganche(nuevoEnganche ? conexion.enganche : enganche);
    // The version that is loaded goes on, as long as records are kept as it knows them.
    if (EsDatos() && !BuildDeCaja(conexion.caja) && !EsDeLaMismaFecha(conexion.caja, caja->GetFechaBuild()))
        if (const unsigned short codigo = pide(GetEnganche(), false, 0))
            return codigo;
    if (EsDatos() && BuildDeCaja(conexion.caja)) {
        // Loaded into a local object only to compare layouts; the box in use is not replaced.
        // Application sessions skip this check.
        ZCMapCajaDatos ahora;
        QDataStream s(conexion.caja);
        if (!ahora.LoadBinary(s) || !GetDatosQueCambian({{caja->GetIdentificador(), &ahora}}).isEmpty())
            return ErrorZatp::errorCajaDesconocida;
    }
    // Children get a new `enganche` from that of their parent, so the parent's must be set by now.
    // The first failure ends the walk and leaves the later ones unrenewed.
    for (ZCMainSucursalRun* hija : qAsConst(m_hijas))
        if (const unsigned short suyo = hija->RenuevaConexion(GetEnganche(), true, renovadas))
            return suyo;
    return ErrorZatp::OK;
}
