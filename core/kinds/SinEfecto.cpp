#include "core/kinds/SinEfecto.h"

#include "core/kinds/Action.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Control.h"
#include "core/kinds/Dock.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/Marco.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/script/ScriptDeObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"

#include <QSet>

#include <algorithm>

// Forms that delete

namespace {

using Vistos = QSet<const ZCMapObjeto*>;

bool SoloAceptaOCancela(const ZCMapObjeto* control)
{
    switch (GetComandoControl(control)) {
    case cmdAceptar:
    case cmdAceptarControlado:
    case cmdAceptarSinCerrar:
    case cmdCancelar:
    case cmdCancelarControlado: return true;
    default: return int(GetComandoControl(control)) < 0;
    }
}

bool PuedeEliminar(const ZCMapObjeto* vista, Vistos& vistos)
{
    if (!vista || vistos.contains(vista))
        return false;
    vistos.insert(vista);
    if (vista->GetTipo() == moFormularioQML || vista->GetNumeroObjetos(moEventoSlot) > 0 ||
        vista->GetNumeroObjetos(moEventoConnect) > 0)
        return true;
    for (const ZCMapObjeto* control : GetSubObjetos(vista, moControl))
        if (control->IsVisiblePropiedad(Control_Comando) ? !SoloAceptaOCancela(control)
                                                         : GetTipoMenuBotonControl(control) != btnNinguno)
            return true;
    QList<ZCIdentificadorTotal> usados;
    vista->GetObjetosQueUsas(usados);
    return std::any_of(usados.cbegin(), usados.cend(), [&](const ZCIdentificadorTotal& usado) {
        ZCIdentificadorRef tabla;
        const ZCMapObjeto* dentro = ZCMapObjeto::EsAparcable(usado.GetTipo()) ? usado.GetMapObjeto() : nullptr;
        return dentro && dentro->GetOrigen(tabla) == odFicha && PuedeEliminar(dentro, vistos);
    });
}

} // namespace

bool PuedeEliminarFicha(const ZCMapObjeto* vista)
{
    Vistos vistos;
    return PuedeEliminar(vista, vistos);
}

void ControlaFormularioBaja(int propiedad, const ZCIdentificadorTotal& formulario, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* vista = formulario.GetMapObjeto();
    if (vista && !PuedeEliminarFicha(vista))
        info->AddErrorPropiedad(propiedad, TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "%1 no elimina la ficha: le "
                                                                                       "falta un botón con el comando "
                                                                                       "«Eliminar»"))
                                               .arg(vista->GetIdentificador().GetTexto()));
}

// Frames that open nothing

/// Menus show the name of what they open, and nothing without one.
void GetErroresLanzadorAction(const ZCMapObjeto* lanzador, ZCMapErrorInfo* info)
{
    const bool esMenu = GetEstiloLanzadorAction(lanzador) == lanMenu;
    if (lanzador->GetObjetoPadre()->GetTipo() != moMenu || (!esMenu && GetEstiloLanzadorAction(lanzador) != lanAccion))
        return;
    const ZCMapObjeto* abre = esMenu ? GetEstibador()->GetObjeto(moMenu, GetMenuLanzadorAction(lanzador))
                                     : GetEstibador()->GetObjeto(moAction, GetActionLanzadorAction(lanzador));
    if (abre && abre->GetNombre().isEmpty())
        info->AddErrorPropiedad(
            esMenu ? LanzadorAction_Menu : LanzadorAction_Accion,
            TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "%1 no se ve en el menú: le falta el «Nombre»"))
                .arg(abre->GetIdentificador().GetTexto()));
}

static bool AbreAlgo(const ZCMapObjeto* menu, Vistos& vistos)
{
    if (!menu || vistos.contains(menu))
        return false;
    vistos.insert(menu);
    const ZCSublista lanzadores = GetSubObjetos(menu, moLanzadorAction);
    return std::any_of(lanzadores.begin(), lanzadores.end(), [&](const ZCMapObjeto* lanzador) {
        switch (GetEstiloLanzadorAction(lanzador)) {
        case lanAccion: return !GetActionLanzadorAction(lanzador).IsEmpty();
        case lanMenu: return AbreAlgo(GetEstibador()->GetObjeto(moMenu, GetMenuLanzadorAction(lanzador)), vistos);
        default: return false;
        }
    });
}

bool AbreAlgoMarco(const ZCMapObjeto* marco)
{
    Vistos vistos;
    if (!GetFormularioMarco(marco).IsEmpty() || marco->GetNumeroObjetos(moEventoSlot) > 0 ||
        marco->GetNumeroObjetos(moEventoConnect) > 0 ||
        AbreAlgo(GetEstibador()->GetObjeto(moMenu, GetMenuMarco(marco)), vistos))
        return true;
    const ZCSublista docks = GetSubObjetos(marco, moDock);
    return std::any_of(docks.begin(), docks.end(), [&](const ZCMapObjeto* dock) {
        const ZCMapObjeto* objeto = GetIdObjetoDock(dock).GetMapObjeto();
        return objeto && (objeto->GetTipo() != moToolbar || AbreAlgo(objeto, vistos));
    });
}

bool EsHeredadaPorOtra(const ZCMapCaja* caja)
{
    const auto cajas = GetEstibador()->GetCajasAplicacion();
    return std::any_of(cajas.begin(), cajas.end(), [caja](const ZCMapCaja* otra) {
        return otra != caja && otra->HeredasDeLaCaja_Recursivo(caja->GetIdentificador());
    });
}

QString ComoSeAbreUnaLista()
{
    return QCoreApplication::translate(
        "ZCMapObjeto", "Para que se pueda abrir una lista, cree en el proyecto de la aplicación una búsqueda con su "
                       "«Tabla asociada» y un componente que lea un índice, y una acción con «Nombre» que dispare la "
                       "búsqueda («Objeto 1») y la lista («Objeto 2»). Ponga la acción en el menú del marco AUTOEXEC.");
}

void GetErroresMarco(const ZCMapObjeto* marco, ZCMapErrorInfo* info)
{
    const ZCMapCaja* caja = marco->GetCaja();
    if (!caja || GetMarcoInicio(caja) != marco || AbreAlgoMarco(marco) || EsHeredadaPorOtra(caja))
        return;
    for (int kind = 0; kind < moNumeroDeTipos; ++kind)
        if (ZCMapObjeto::EsAparcable(EMITipoMapObjeto(kind)) &&
            !GetObjetosVisibles(marco, EMITipoMapObjeto(kind)).isEmpty()) {
            info->AddErrorPropiedad(
                Marco_MenuPrincipal,
                TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "No se puede abrir nada de la aplicación. %1"))
                    .arg(ComoSeAbreUnaLista()));
            return;
        }
}

// Chains of objects, and commands without an object

static bool AnadeALaSalida(const ZCMapObjeto* dueno)
{
    const ZCSublista lineas = GetSubObjetos(dueno, moInstruccion);
    return std::any_of(lineas.begin(), lineas.end(), [](const ZCMapObjeto* linea) {
        const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
        return !GetDesactivadaInstruccion(linea) &&
               (comando == ciAddFichaSalida || comando == ciAddListaSalida || AnadeALaSalida(linea));
    });
}

/// Whether the object is among those that can be chosen there, behind the one before it.
static bool SeOfreceEnCadena(const ZCMapObjeto* o, int primera, int i)
{
    ZCEnumList ofrecidos;
    AddSiguientesCadena(o, primera, i, ofrecidos);
    const auto& suyo = o->Propiedad<ZCIdentificadorTotal>(i);
    return std::any_of(ofrecidos.valores.cbegin(), ofrecidos.valores.cend(),
                       [&suyo](const QVariant& valor) { return valor.value<ZCIdentificadorTotal>() == suyo; });
}

/// The chain ends at an object that hands nothing to the one behind it, or not what that one works on.
static void ControlaCadena(const ZCMapObjeto* o, int primera, int total, ZCMapErrorInfo* info)
{
    QList<ZCIdentificadorTotal> ids;
    GetIdObjetosCadena(o, primera, ids, total);
    for (int n = 0; n + 1 < ids.size(); ++n) {
        const ZCMapObjeto* objeto = ids.at(n).GetMapObjeto();
        const ZCMapObjeto* siguiente = ids.at(n + 1).GetMapObjeto();
        const ZCMapObjeto* proceso = objeto && objeto->GetTipo() == moProceso ? objeto : nullptr;
        ZCIdentificadorRef tabla;
        if (proceso && proceso->GetDestino(tabla) == odNinguno)
            info->AddErrorPropiedad(
                primera + n, TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "%1 no entrega nada al objeto siguiente: le "
                                                                         "faltan «Tabla destino» y «Destino»"))
                                 .arg(proceso->GetIdentificador().GetTexto()));
        else if (objeto && siguiente && !SeOfreceEnCadena(o, primera, primera + n + 1))
            info->AddErrorPropiedad(
                primera + n + 1,
                TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "%1 no hace nada: no trabaja con lo que le entrega %2"))
                    .arg(siguiente->GetIdentificador().GetTexto(), objeto->GetIdentificador().GetTexto()));
        else if (proceso && GetLenguajeProceso(proceso) == 0 && !AnadeALaSalida(proceso))
            info->AddErrorPropiedad(
                primera + n, TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "%1 no entrega nada al objeto siguiente: le "
                                                                         "falta una línea «Añadir lista a la salida» o "
                                                                         "«Añadir ficha a la salida»"))
                                 .arg(proceso->GetIdentificador().GetTexto()));
    }
}

void GetErroresAction(const ZCMapObjeto* accion, ZCMapErrorInfo* info)
{
    const EMIComandoAction comando = GetComandoAction(accion);
    if (comando == accDispararObjetos && GetIdObjetoAction(accion, 0).IsEmpty())
        AddError(info, Action_Objeto1, QT_TRANSLATE_NOOP("ZCMapObjeto", "Sin objeto"));
    const bool conObjeto =
        comando == accEjecutarProceso || comando == accPaginaWeb || comando == accPaginaWebConInspector;
    if (conObjeto && GetIDObjetoComandoAction(accion).IsEmpty())
        AddError(info, Action_Objeto, QT_TRANSLATE_NOOP("ZCMapObjeto", "Sin objeto"));
    if (comando == accDispararObjetos)
        ControlaCadena(accion, Action_Objeto1, 16, info);
}

/// In a look-up people write what the linked record has there.
static void ControlaBusqueda(const ZCMapObjeto* control, ZCMapErrorInfo* info)
{
    ZCIdentificadorPrimario visible;
    const ZCMapObjeto* enlace = GetCampoPunteroContenidoControl(control, &visible);
    const ZCMapObjeto* tabla = enlace && !visible.IsEmpty() ? GetMapTablaEnlazada(enlace) : nullptr;
    if (tabla && GetSoloLecturaControl(control).isEmpty() && GetSubObjetos(control, moSubindexador).isEmpty() &&
        !GetIndiceDelCampo(tabla, visible))
        info->AddErrorPropiedad(
            Control_Contenido,
            TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto",
                                         "No se puede buscar por «%1»: le falta un índice en %2. Si solo "
                                         "se muestra, ponga «Sólo lectura»"))
                .arg(GetCampoByIDPrimario(tabla, visible)->GetNombre(), tabla->GetNombre()));
}

void GetErroresControl(const ZCMapObjeto* control, ZCMapErrorInfo* info)
{
    const EMITipoControl tipo = GetTipoControl(control);
    if (tipo == ctEdicionAlfabetica || tipo == ctEdicionNumerica)
        ControlaBusqueda(control, info);
    if (GetTipoControl(control) == ctVistaDeDatos)
        ControlaCadena(control, Control_Objeto1, numeroObjetosCadena, info);
    const EMIComandosControl comando = GetComandoControl(control);
    const bool conObjeto = comando == cmdAccion || comando == cmdMenu || comando == cmdEjecutarProceso ||
                           comando == cmdSubformularioModal || comando == cmdSubformularioPopup;
    if (control->IsVisiblePropiedad(Control_Comando) && conObjeto && GetIdObjetoComandoControl(control).IsEmpty())
        AddError(info, Control_ObjetoComando, QT_TRANSLATE_NOOP("ZCMapObjeto", "Sin objeto"));
}

// Scripts

void GetErroresProceso(const ZCMapObjeto* proceso, ZCMapErrorInfo* info)
{
    if (GetLenguajeProceso(proceso) == 0)
        return;
    const QString senda = GetSendaScript(proceso);
    const ZCBankItem* fichero = GetEstibador()->GetFileScript(senda);
    const QString error =
        fichero && !fichero->EsCarpeta()
            ? GetErrorScript(proceso)
            : TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "No existe el fichero del script: %1")).arg(senda);
    if (!error.isEmpty())
        info->AddErrorPropiedad(Proceso_FicheroScript, error);
}

void GetErroresEventoSlot(const ZCMapObjeto* manejador, ZCMapErrorInfo* info)
{
    const QString error = GetLenguajeEventoSlot(manejador) == 0 ? QString() : GetErrorScript(manejador);
    if (!error.isEmpty())
        info->AddErrorPropiedad(EventoSlot_Script, error);
}
