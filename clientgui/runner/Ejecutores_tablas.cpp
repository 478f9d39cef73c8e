/*
 * Rebuilds a table's data or indexes and changes the user's password, all through the branch
 * connection that the run's processor has. Both rebuilds share one path, which finds the data and
 * the table before calling the method it was given. The password change goes through a dialog, and
 * afterwards the connection manager is asked for the password now in use. Outcomes go back as
 * flags, false when there is no branch to work with.
 */
#include "basegui/app/ZCMainWindow.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/process/CursorNormal.h"
#include "core/process/Ejecutores.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "devgui/shell/ZCCambiarPasswordDlg.h"

#include <QCryptographicHash>

// Instructions that ask something of the server which is no record: tables built anew, another password.

namespace {

using Regeneracion = bool (ZCMainSucursalRunData::*)(const ZCIdentificadorPrimario& tabla, bool progreso, QWidget*);

// GetSucursalDatos finds the data and fills in tabla from parameter 1. The table must also be in
// the map of those data, or nothing is called and parameter 2 gets false.
void Regenera(ZCPaso& paso, Regeneracion regenera)
{
    ZCIdentificadorPrimario tabla;
    ZCMainSucursalRun* sucursal = ProcesadorClient_GetSucursal(&paso.procesador);
    ZCMainSucursalRunData* datos = sucursal ? sucursal->GetSucursalDatos(paso.ref(1), tabla) : nullptr;
    bool bien = false;
    if (datos && datos->GetCaja() && datos->GetCaja()->GetObjeto(moTabla, tabla)) {
        const CursorNormal cursor(paso.procesador);
        QWidget* padre = paso.principal().m_pParentWidget;
        // Progress is asked for only when there is both an interface and a window to show it over.
        bien = (datos->*regenera)(tabla, padre && paso.procesador.HayInterfaz(), padre);
    }
    paso.escribe(2, bien);
}

void RegenerarDatosTabla(ZCPaso& paso) { Regenera(paso, &ZCMainSucursalRunData::RegenerarDatosTabla); }
void RegenerarIndicesTabla(ZCPaso& paso) { Regenera(paso, &ZCMainSucursalRunData::RegenerarIndicesTabla); }
/// Solutions have it, and never relied on more.
void RegenerarIndicesAllTablas(ZCPaso&) {}

/// Solutions compare this digest with one that they have kept.
QString HuellaPassword(const QString& password)
{
    // Encoding, algorithm and upper case are all part of the stored form: change one and no kept
    // digest matches. Keccak_512 gives other results than Sha3_512.
    return QString::fromLatin1(
        QCryptographicHash::hash(password.toLatin1(), QCryptographicHash::Keccak_512).toHex().toUpper());
}

void CambioPassword(ZCPaso& paso)
{
    ZCMainSucursalRun* sucursal = ProcesadorClient_GetSucursal(&paso.procesador);
    const QString regla = paso.vacio(1) ? QString() : paso.valor(1).GetTexto();
    bool cumple = false, cambiada = false;
    if (sucursal && paso.procesador.HayInterfaz()) {
        const EnDialogo dialogo(paso.procesador);
        cambiada = DoCambiarContrasenaUsuario(QString(), sucursal->GetServidor(), sucursal->GetEnganche(), true,
                                              GetMainWindow(), regla, &cumple);
    }
    paso.escribe(2, cumple);
    // cambiada can be true only if the branch was found, so the pointer is good here. Parameter 3
    // is left alone when no password was changed.
    const ZCEngancheClient enganche =
        cambiada ? GetGestorEnganchesClient()->GetEnganche(sucursal->GetServidor()) : ZCEngancheClient();
    if (!enganche.m_sServidor.isEmpty())
        paso.escribe(3, HuellaPassword(enganche.m_sPassword));
    paso.escribe(4, cambiada);
}

const RegistraEjecutores tablas({{ejSoloCliente, ciRegenerarIndicesAllTablas, RegenerarIndicesAllTablas},
                                 {ejSoloCliente, ciRegenerarDatosTabla, RegenerarDatosTabla},
                                 {ejSoloCliente, ciRegenerarIndicesTabla, RegenerarIndicesTabla},
                                 {ejSoloCliente, ciCambioPassword, CambioPassword}});

} // namespace
