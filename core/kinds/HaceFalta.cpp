/*
 * Tells whether a property of an object has to be filled in, from the kind of the object and the
 * index of the property. HaceFalta chooses by kind and answers most cases from the index alone,
 * while some also look at other properties. Instruction lines take a longer way, through
 * HaceFaltaEnLinea, which looks at the command, at earlier parameters and at other lines of the
 * process. Whether the property is empty now is not tested here.
 */
#include "core/kinds/HaceFalta.h"

#include "core/kinds/Action.h"
#include "core/kinds/AgrupamientoInforme.h"
#include "core/kinds/AlternadorLista.h"
#include "core/kinds/AuxModel.h"
#include "core/kinds/BlocFormularios.h"
#include "core/kinds/CalculoInforme.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Casillero.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/Comun.h"
#include "core/kinds/CondicionEstilo.h"
#include "core/kinds/Control.h"
#include "core/kinds/ControlInforme.h"
#include "core/kinds/CoverFlow.h"
#include "core/kinds/Dock.h"
#include "core/kinds/Drop.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/IndiceLocalizador.h"
#include "core/kinds/InsertarEn.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/LanzadorAction.h"
#include "core/kinds/Localizador.h"
#include "core/kinds/MultiVista.h"
#include "core/kinds/ParteIndice.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/kinds/ProtocoloTCP.h"
#include "core/kinds/ProtocoloUDP.h"
#include "core/kinds/UserRole.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"

#include <algorithm>

// True for a variable or field of a date or time type, and false for null or any other kind of
// object. Callers can therefore pass the result of a lookup that found nothing.
bool GuardaFecha(const ZCMapObjeto* o)
{
    // The range test needs the date and time types of variables to be neighbours in their enum,
    // with tvFecha first and tvTiempo last.
    if (o && o->GetTipo() == moVariable)
        return GetTipoVariable(o) >= tvFecha && GetTipoVariable(o) <= tvTiempo;
    if (!o || o->GetTipo() != moCampo)
        return false;
    // Field types are compared one by one, so this does not depend on their order.
    const EMITipoCampo tipo = GetTipoCampo(o);
    return tipo == tcFecha || tipo == tcHora || tipo == tcTiempo;
}

/// A file, database or record without a name is one as well, when more lines mean it.
static bool SeLlamaIgual(const ZCMapObjeto* linea, const QString& parametro)
{
    // Searches the process of the line for another one that leaves empty a parameter with the same
    // description.
    return BuscaLinea(GetProcesoInstruccion(linea), [&](const ZCMapObjeto* otra) {
        const EMIComandoInstruccion comando = GetComandoInstruccion(otra);
        // Parameters count from 1 and the last is included. The test against linea ends the loop
        // at once for the line itself, which would otherwise match its own empty parameter.
        for (int n = 1; otra != linea && n <= GetNumeroParametrosComandoInstruccion(comando); ++n)
            if (GetParamInstruccion(otra, n).isEmpty() && GetDescripcionParamInstruccion(comando, n) == parametro)
                return true;
        return false;
    });
}

/// Lines say first where a value goes. What is not there has an error of its own, and might hold a date.
static bool HaceFaltaEnLinea(const ZCMapObjeto* linea, int parametro)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
    // The command's own rule comes first; an optional parameter needs none of the tests below.
    if (PuedeFaltarParamInstruccion(comando, parametro))
        return false;
    // Two lines that both leave out a text parameter of the same description excuse each other; a
    // single line that does so needs the name.
    if (GetTipoDeDatoParamInstruccion(comando, parametro) == tdTexto)
        return !SeLlamaIgual(linea, GetDescripcionParamInstruccion(comando, parametro));
    // Just the parameters before this one are looked at. If parameter 1 names a date field,
    // parameter 2 may stay empty; if it names a field of another type, the search goes on.
    for (int n = Instruccion_Parametro1; n < parametro; ++n) {
        const EMITipoMapObjeto kind = GetTipoMapObjetoParamInstruccion(comando, n);
        const ZCMapObjeto* destino = linea->GetObjetoPropiedad(n);
        // A destination that should be a field or variable but is not found also ends the search,
        // so one mistake does not give two errors.
        if (GuardaFecha(destino) || (!destino && (kind == moCampo || kind == moVariable)))
            return false;
    }
    return true;
}

// The object must not be null, as its kind is read at once. For an instruction i is taken as the
// parameter number, for the rest as an index into the properties of that kind.
bool HaceFalta(const ZCMapObjeto* o, int i)
{
    switch (o->GetTipo()) {
    case moInstruccion: return HaceFaltaEnLinea(o, i);
    // Data
    case moCampo:
        // The formula counts just for a field of a formula type that has no pointer type; the
        // counter variable is needed in each case.
        return i == Campo_VariableContador ||
               (i == Campo_Formula && EsCampoFormula(GetTipoCampo(o)) && GetTipoCampoPuntero(o) == cpNinguno);
    case moParteIndice: return i == ParteIndice_Formula;
    case moParteIndiceComplejo: return i == ParteIndiceComplejo_Campo || i == ParteIndiceComplejo_Formula;
    case moComponenteActualizacion:
        // The index is tested first, so the field is looked up just for the formula. A date field
        // lets it stay empty; a field that is not found does not.
        return i == ComponenteActualizacion_Formula &&
               !GuardaFecha(o->GetObjetoPropiedad(ComponenteActualizacion_Campo));
    // Searches
    case moComponenteBusqueda: return i == ComponenteBusqueda_IndiceComplejo;
    case moIndiceLocalizador: return i == IndiceLocalizador_IndiceComplejo;
    case moLocalizador: return i == Localizador_Rejilla;
    // Views
    case moCasillero: return i == Casillero_Formulario || i == Casillero_Proceso;
    case moCoverFlow: return i == CoverFlow_Formulario || i == CoverFlow_CampoObjetoDibujo;
    case moBlocFormularios: return i == BlocFormularios_Formulario;
    case moMultiVista: return i == MultiVista_Objeto1;
    case moAlternadorLista: return i == AlternadorLista_Objeto1;
    case moAuxModel: return i == AuxModel_ProcesoCargadorLista;
    case moUserRole: return i == UserRole_Formula;
    case moCondicionEstilo: return i == CondicionEstilo_FormulaCondicion;
    case moFichaExtension: return i == FichaExtension_Proceso;
    case moDrop: return i == Drop_TablaOrigen || i == Drop_Proceso;
    case moAgrupamientoInforme: return i == AgrupamientoInforme_Campo;
    case moCalculoInforme:
        // Same rule as for an update component, with the variable as destination.
        return i == CalculoInforme_Formula && !GuardaFecha(o->GetObjetoPropiedad(CalculoInforme_Variable));
    case moControlInforme:
        // The content is needed just by a bar code; the two object fields are asked for whatever
        // the type of control.
        return i == ControlInforme_CampoObjetoDibujo || i == ControlInforme_CampoObjetoTexto ||
               (i == ControlInforme_Contenido && GetTipoControlInforme(o) == tciCodigoDeBarras);
    // Buttons, actions and windows
    case moControl: // scripts may fill a tree of commands
        // The command object counts only while the command property is visible, so a control that
        // does not show it is not asked for one.
        return i == Control_Objeto1 || (i == Control_ObjetoComando && o->IsVisiblePropiedad(Control_Comando));
    // The first object matters just to the command that fires objects.
    case moAction: return i == Action_Objeto || (i == Action_Objeto1 && GetComandoAction(o) == accDispararObjetos);
    case moLanzadorAction: return i == LanzadorAction_Accion || i == LanzadorAction_Menu;
    case moDock: return i == Dock_Objeto;
    case moInsertarEn: return i == InsertarEn_PuntoInsercion;
    // Services
    case moProtocoloTCP: return i == ProtocoloTCP_FormulaPuertoEscucha;
    case moProtocoloUDP: return i == ProtocoloUDP_FormulaPuertoEscucha;
    // Kinds without a case here have no property that must be filled.
    default: return false;
    }
}
