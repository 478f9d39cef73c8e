#include "basegui/app/ZCMainWindow.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCRunVariablesGlobalesClient.h"
#include "core/formula/FormulaCompilada.h"
#include "core/kinds/Variable.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/process/CursorNormal.h"
#include "core/process/Ejecutores.h"
#include "core/process/VariablesDeRun.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"
#include "devgui/shell/ZCCambiarPasswordDlg.h"

#include <QCryptographicHash>

#include <algorithm>

// Instructions that ask something of the server which is no record: tables built anew, another password, the next
// number of a global variable.

namespace {

using Regeneracion = bool (ZCMainSucursalRunData::*)(const ZCIdentificadorPrimario& tabla, bool progreso, QWidget*);

void Regenera(ZCPaso& paso, Regeneracion regenera)
{
    ZCIdentificadorPrimario tabla;
    ZCMainSucursalRun* sucursal = ProcesadorClient_GetSucursal(&paso.procesador);
    ZCMainSucursalRunData* datos = sucursal ? sucursal->GetSucursalDatos(paso.ref(1), tabla) : nullptr;
    bool bien = false;
    if (datos && datos->GetCaja() && datos->GetCaja()->GetObjeto(moTabla, tabla)) {
        const CursorNormal cursor(paso.procesador);
        QWidget* padre = paso.principal().m_pParentWidget;
        bien = (datos->*regenera)(tabla, padre && paso.procesador.HayInterfaz(), padre);
    }
    paso.escribe(2, bien);
}

void RegenerarDatosTabla(ZCPaso& paso) { Regenera(paso, &ZCMainSucursalRunData::RegenerarDatosTabla); }
void RegenerarIndicesTabla(ZCPaso& paso) { Regenera(paso, &ZCMainSucursalRunData::RegenerarIndicesTabla); }
/// Solutions have it, and never relied on more.
void RegenerarIndicesAllTablas(ZCPaso&) {}

/// Whether the formula goes on from what the variable holds. One that runs something else is not computed twice.
bool CuentaDesde(const ZCFormula& formula, const ZCIdentificadorRef& variable)
{
    const FormulaCompilada& suya = formula.GetCompilada();
    return suya.variablesGlobales.contains(variable) &&
           std::none_of(suya.pasos.cbegin(), suya.pasos.cend(), [](const FormulaCompilada::Paso& paso) {
               return paso.codigo >= FormulaCompilada::funcionCampo && paso.codigo <= FormulaCompilada::funcionRemota;
           });
}

/// Others count in the same variable: who has been slower counts on from what they have written.
void ModificarVariableGlobal(ZCPaso& paso)
{
    constexpr int maximoIntentos = 100;
    const ZCIdentificadorRef variable = paso.ref(1);
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moVariable, variable);
    const bool cuenta = objeto && GetPersistenciaVariable(objeto) == perDisco && CuentaDesde(paso.formula(2), variable);
    ZCMainSucursalRun* sucursal = cuenta ? ProcesadorClient_GetSucursal(&paso.procesador) : nullptr;
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = sucursal ? sucursal->GetSucursalDatos(variable, id) : nullptr;
    ZCDato antes, valor;
    int codigo = ErrorZatp::errorOperacion; // it is no longer what it was
    for (int i = 0; datos && i < maximoIntentos && codigo == ErrorZatp::errorOperacion; ++i) {
        codigo = RemotoRunVariableGet(datos->GetServidor(), datos->GetEnganche(), id, -1, antes);
        if (codigo)
            break;
        valor = paso.valor(2);
        codigo = RemotoRunVariableSet(datos->GetServidor(), datos->GetEnganche(), id, -1, valor, &antes);
    }
    if (codigo == ErrorZatp::errorFichaOcupada) // somebody has counted there, and may yet take it back
        throw Fallo(objeto->GetNombre() + QLatin1String(": ") + GetFraseErrorZatp(codigo), quint16(codigo));
    if (codigo) {
        valor = paso.valor(2);
        paso.procesador.SetDatoGlobal(variable, valor);
    } else {
        VariablesDeRun::Anota(*paso.procesador.GetDatosDelRun(), variable, -1, valor, [&] { return antes; });
        datos->GetVariablesGlobales()->ZCRunVariables::SetDato(id, valor);
        emit datos->refrescoVariableGlobal(id);
    }
    paso.escribe(3, valor);
}

/// Solutions compare this digest with one that they have kept.
QString HuellaPassword(const QString& password)
{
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
    const ZCEngancheClient enganche =
        cambiada ? GetGestorEnganchesClient()->GetEnganche(sucursal->GetServidor()) : ZCEngancheClient();
    if (!enganche.m_sServidor.isEmpty())
        paso.escribe(3, HuellaPassword(enganche.m_sPassword));
    paso.escribe(4, cambiada);
}

const RegistraEjecutores tablas({{ejSoloCliente, ciRegenerarIndicesAllTablas, RegenerarIndicesAllTablas},
                                 {ejSoloCliente, ciRegenerarDatosTabla, RegenerarDatosTabla},
                                 {ejSoloCliente, ciRegenerarIndicesTabla, RegenerarIndicesTabla},
                                 {ejSoloCliente, ciCambioPassword, CambioPassword},
                                 {ejBasico, ciModificarVariableGlobal, ModificarVariableGlobal}});

} // namespace
