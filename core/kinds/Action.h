/*
 * Gives typed access to the stored properties of an action: its command, what the command works
 * on, its texts, icon and shortcut. The accessors read or write an ordinary ZCMapObjeto by
 * property index, so an action has no class of its own. What the object slots mean depends on the
 * command, so read GetComandoAction before relying on them. The hooks at the end take a property
 * index and tell the object what to show, offer, clear or resolve.
 */
#pragma once

#include "core/kinds/Comun.h"
#include "core/kinds/Enumeraciones.h"
#include "core/model/ZCMapObjeto.h"

#include <QKeySequence>

class QIcon;
class ZCImagen;

// What people set off from a menu, a toolbar or a key.

enum EMIComandoAction : int {
    // Commands are stored by number, so a new one goes at the end, just before
    // accNumeroDeComandos; moving one would change what stored actions do.
    accDispararObjetos = 0,
    accFichaAlta,
    accFichaModificacion,
    accFichaBaja,
    accFichaFundir,
    // UsaCampo tests the range from here to accLocalizarMaestro, 5 to 7, so these three must stay
    // together.
    accAltaDeMaestro,
    accEdicionDeMaestro,
    accLocalizarMaestro,
    accListaFiltrar,
    accListaRebuscar,
    accListaModificarCampo,
    accListaModificarCampoCondicionado,
    accListaMultipartir,
    accListaPartir,
    accListaReordenar,
    accListaInvertir,
    accListaConSeleccionados,
    accListaQuitarSeleccionado,
    accListaCamposDuplicados,
    accListaCombinar,
    accNavegarPluralesDeUno,
    accNavegarPluralesDeTodos,
    accNavegarMaestros,
    accMultitarea,
    accSalir,
    accCortar,
    accCopiar,
    accPegar,
    accVentanaCerrar,
    accVentanaCerrarTodas,
    accVentanaCascada,
    accVentanaMosaico,
    accVentanaAnterior,
    accVentanaSiguiente,
    accPantallaCompleta,
    accAyuda,
    accAcercaDe,
    accDispararSignal,
    accCacheDeFichas,
    accPaginaWeb,
    accEjecutarProceso,
    accListaOtroVisor,
    accModificarPassword,
    accImpresorasLogicas,
    accPaginaWebConInspector,
    accMensajesYAlertas,
    // Must stay last to equal the number of commands: accMensajesYAlertas is 45, which makes this
    // 46, the total that the two lists in Action_reglas.cpp have to reach.
    accNumeroDeComandos
};
extern const ZCNombresEnum _apszMOActionComandos;

// clang-format off
/// The properties, by index.
enum : int {
    Action_Origen, Action_TextoEstado, Action_TextoTooltip, Action_TextoAyuda, Action_TextoIcono, Action_Icono,
    Action_TeclaAceleradora, Action_CombinacionTeclaAceleradora, Action_Comando, Action_Formulario, Action_Campo,
    // Action_Objeto (11) is the single target of a command and not part of the chain
    // Action_Objeto1 to Action_Objeto16 (12 to 27). The chain must stay contiguous, because its
    // slots are reached by counting on from Action_Objeto1.
    Action_Objeto, Action_Objeto1, Action_Objeto2, Action_Objeto3, Action_Objeto4, Action_Objeto5, Action_Objeto6,
    Action_Objeto7, Action_Objeto8, Action_Objeto9, Action_Objeto10, Action_Objeto11, Action_Objeto12,
    Action_Objeto13, Action_Objeto14, Action_Objeto15, Action_Objeto16,
    Action_NumeroPropiedades
};

// Stored as a signed byte. Read it back through GetOrigenAction, which ignores the stored value
// while the action has no table.
inline bool SetOrigenAction(ZCMapObjeto* o, EMIOrigenDeDatos v) { return o->SetDataPropiedad(Action_Origen, qint8(v)); }
inline const ZCIdentificadorRef& GetIconoAction(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Action_Icono); }
inline bool SetIconoAction(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Action_Icono, v); }
inline EMITeclaAceleradoraGeneric GetTeclaAceleradoraAction(const ZCMapObjeto* o) { return EMITeclaAceleradoraGeneric(o->Propiedad<qint8>(Action_TeclaAceleradora)); }
inline bool SetTeclaAceleradoraAction(ZCMapObjeto* o, EMITeclaAceleradoraGeneric v) { return o->SetDataPropiedad(Action_TeclaAceleradora, qint8(v)); }
inline EMICombinacionTeclasAceleradorasGeneric GetCombinacionTeclaAceleradoraAction(const ZCMapObjeto* o) { return EMICombinacionTeclasAceleradorasGeneric(o->Propiedad<qint8>(Action_CombinacionTeclaAceleradora)); }
inline bool SetCombinacionTeclaAceleradoraAction(ZCMapObjeto* o, EMICombinacionTeclasAceleradorasGeneric v) { return o->SetDataPropiedad(Action_CombinacionTeclaAceleradora, qint8(v)); }
inline EMIComandoAction GetComandoAction(const ZCMapObjeto* o) { return EMIComandoAction(o->Propiedad<qint8>(Action_Comando)); }
inline bool SetComandoAction(ZCMapObjeto* o, EMIComandoAction v) { return o->SetDataPropiedad(Action_Comando, qint8(v)); }
// An empty reference stands for the generic form.
inline const ZCIdentificadorRef& GetFormularioAction(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorRef>(Action_Formulario); }
inline bool SetFormularioAction(ZCMapObjeto* o, const ZCIdentificadorRef& v) { return o->SetDataPropiedad(Action_Formulario, v); }
// Only an identifier; GetMapCampoComandoAction looks the field up in the table of the action.
inline const ZCIdentificadorPrimario& GetIDCampoComandoAction(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorPrimario>(Action_Campo); }
inline bool SetIDCampoComandoAction(ZCMapObjeto* o, const ZCIdentificadorPrimario& v) { return o->SetDataPropiedad(Action_Campo, v); }
// Carries the kind along with the identifier, because the target may be a form, a locator, a
// constant or a process, depending on the command.
inline const ZCIdentificadorTotal& GetIDObjetoComandoAction(const ZCMapObjeto* o) { return o->Propiedad<ZCIdentificadorTotal>(Action_Objeto); }
inline bool SetIDObjetoComandoAction(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return o->SetDataPropiedad(Action_Objeto, v); }

// Texts in the current language.
inline QString GetTextoDeEstadoAction(const ZCMapObjeto* o) { return o->Propiedad<ZCStringsMapIdiomas>(Action_TextoEstado).GetCurrentString(true); }
inline QString GetTextoDeTooltipAction(const ZCMapObjeto* o) { return o->Propiedad<ZCStringsMapIdiomas>(Action_TextoTooltip).GetCurrentString(true); }
inline QString GetTextoDeAyudaAction(const ZCMapObjeto* o) { return o->Propiedad<ZCStringsMapIdiomas>(Action_TextoAyuda).GetCurrentString(true); }
inline QString GetTextoDeIconoAction(const ZCMapObjeto* o) { return o->Propiedad<ZCStringsMapIdiomas>(Action_TextoIcono).GetCurrentString(true); }
/// The table of the action, and what it works on: nothing without a table.
EMIOrigenDeDatos GetOrigenAction(const ZCMapObjeto*, ZCIdentificadorRef& tabla);
// Without a table it describes odNinguno, whatever origin is stored.
QString GetDescripcionOrigenAction(const ZCMapObjeto*);
void GetIconoAction(const ZCMapObjeto*, QIcon&);
const ZCImagen* GetImagenIconoAction(const ZCMapObjeto*);
// Only the key counts: a combination stored without a key is no shortcut.
inline bool TieneTeclaAceleradoraAction(const ZCMapObjeto* o) { return GetTeclaAceleradoraAction(o) != taNinguna; }
inline QKeySequence GetKeySequenceQtAction(const ZCMapObjeto* o) { return CalculaTeclaQt(GetTeclaAceleradoraAction(o), GetCombinacionTeclaAceleradoraAction(o)); }
inline QString GetDescripcionComandoAction(EMIComandoAction v) { return _apszMOActionComandos.Texto(v); }
inline QString GetDescripcionComandoAction(const ZCMapObjeto* o) { return GetDescripcionComandoAction(GetComandoAction(o)); }
/// The field that the command works on.
ZCMapObjeto* GetMapCampoComandoAction(const ZCMapObjeto*);
// n counts from 0: slot 0 is Action_Objeto1 and slot 15 is Action_Objeto16, 12 + 15 = 27.
inline const ZCIdentificadorTotal& GetIdObjetoAction(const ZCMapObjeto* o, int n) { return GetIdObjetoCadena(o, Action_Objeto1, n, 16); }
inline bool SetIdObjetoAction(ZCMapObjeto* o, int n, const ZCIdentificadorTotal& v) { return SetIdObjetoCadena(o, Action_Objeto1, n, v, 16); }
/// The slots up to the first empty one.
inline void GetIdObjetosAction(const ZCMapObjeto* o, QList<ZCIdentificadorTotal>& ids) { GetIdObjetosCadena(o, Action_Objeto1, ids, 16); }
inline void SetIdObjetosAction(ZCMapObjeto* o, const QList<ZCIdentificadorTotal>& ids) { SetIdObjetosCadena(o, Action_Objeto1, ids, 16); }
/// The queue of a process in the background.
inline const ZCIdentificadorTotal& GetIDColaComandoAction(const ZCMapObjeto* o) { return GetIdObjetoAction(o, 0); }
// Shares slot 0 with the first object to set off, so the value is a queue only under
// accEjecutarProceso.
inline bool SetIDColaComandoAction(ZCMapObjeto* o, const ZCIdentificadorTotal& v) { return SetIdObjetoAction(o, 0, v); }
// clang-format on
/// Whether people can choose it now. Older solutions may name commands that nothing carries out any more.
bool SePuedeElegirAction(const ZCMapObjeto*);

// Called by the object itself.
bool IsVisiblePropiedadAction(int, ZCMapObjeto*);
// Runs once the value is stored, so it sees the new one, and may set further properties in turn.
void PostSetPropiedadAction(int, ZCMapObjeto*);
void GetTablaPropiedadAction(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadAction(int, ZCMapObjeto*, ZCEnumList&);
ZCMapObjeto* GetObjetoPropiedadAction(int, const ZCMapObjeto*);
