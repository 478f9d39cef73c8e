#pragma once

#include "core/model/emi.h"

#include <QList>
#include <QString>

enum EMITipoVariable : int;

// The catalogue of instructions: what a process can do, where each command may stand, what it is given and how people
// see it. Constant data, readable from any thread. Numbers outside the catalogue get neutral answers.

// clang-format off
/// Instructions are stored and sent by these numbers.
enum EMIComandoInstruccion : int {
    ciLibre = 0, ciAPIZINGetCampoNombrePorID, ciAPIZINGetCampoNombrePorNum, ciAPIZINGetCampoPorNum,
    ciAPIZINGetNumeroCampoPorID, ciAPIZINGetNumeroCampos, ciAPIZINSetCampoPorNum, ciArraySet, ciArrayInsertarItem,
    ciArrayOrdenar,
    ciArrayEliminarItem = 10, ciArrayEliminarAll, ciArrayGetSize, ciBDConectar, ciBDFinalizarRecorrerLista,
    ciBDGetColumnaPorNombre, ciBDGetColumnaPorNum, ciBDGetNombreColumnaPorNum, ciBDGetNumColumnas, ciBDRecorrerLista,
    ciBDCrearManejador = 20, ciBDSql, ciFor, ciRem, ciIf, ciElse, ciElseIf, ciMensaje, ciModificarVariableGlobal,
    ciPedirDato,
    ciRecorrerBuffer = 30, ciSetVariableLocal, ciRegenerarIndicesAllTablas, ciRegenerarDatosTabla,
    ciRegenerarIndicesTabla, ciCestaAddFicha, ciCestaAddLista, ciCestaCrearLocal, ciCestaExisteFicha, ciCestaLimpiar,
    ciCestaProcesar = 40, ciCestaQuitarFicha, ciCestaQuitarLista, ciCestaCruzarLista, ciSettingsDeleteKey,
    ciSettingsGetInt, ciSettingsGetString, ciSettingsSetInt, ciSettingsSetString, ciEmailAdjuntarFichero,
    ciEmailEliminarFicheroAdjunto = 50, ciEmailEnviar, ciEmailGetAsunto, ciEmailGetBCC, ciEmailGetCC,
    ciEmailGetCuerpo, ciEmailGetDestinatario, ciEmailGetFechaHora, ciEmailGetNumFicherosAdjuntos, ciEmailGetRemitente,
    ciEmailGuardarFicheroAdjunto = 60, ciEmailIniciarConexionEnviar, ciEmailIniciarConexionRecibir,
    ciEmailRecibirUnCorreo, ciEmailSetAsunto, ciEmailSetBCC, ciEmailSetCC, ciEmailSetCuerpo, ciEmailSetDestinatario,
    ciEmailSetFechaHora,
    ciEmailSetRemitente = 70, ciCerrarInstancia, ciCerrarVentana, ciAltaFicha, ciAltaFichaMaestroFormulario,
    ciComprobarFormulaDinamica, ciExisteEnIndice, ciExisteEnIndicesClaveUnica, ciExportarBinario, ciExportarDibujo,
    ciExportarTexto = 80, ciGetCampo, ciHaCambiadoCampo, ciHaCambiadoFicha, ciImportarBinario, ciImportarDibujo,
    ciImportarTexto, ciLeerFichaMaestro, ciLimpiarCampoObjeto, ciModificarCampo,
    ciModificarFichaMaestro = 90, ciPedirFormulario, ciCrearCopiaFichaMemoria, ciCrearNuevaFichaMemoria,
    ciProcesarFichaMemoria, ciGetAtributosDibujo, ciEditorDibujo, ciCambiarDirectorioPorDefecto, ciCopiarFichero,
    ciCrearDirectorio,
    ciEliminarDirectorio = 100, ciRenombrarDirectorio, ciEliminarFichero, ciRenombrarFichero, ciExisteFichero,
    ciFicheroAbrir, ciFicheroGrabarLinea, ciFicheroLeerLinea, ciGetAtributosFichero, ciGetPermisosFichero,
    ciSetPermisosFichero = 110, ciGetAccesibilidadFichero, ciGetPropiedadesFichero, ciRecorrerDirectorio,
    ciVentanaSeleccionFichero, ciVentanaSeleccionDirectorio, ciGetFicheroURL, ciInternetConectar,
    ciInternetDesconectar, ciInternetGetEstadoConexion,
    ciCortarLista = 120, ciFiltrarLista, ciInvertirLista, ciMultipartirLista, ciOrdenarLista, ciQuitarFichaDeLista,
    ciRecorrerListaEliminandoFichas, ciRecorrerListaEliminandoFichasSinDesactualizar, ciRecorrerListaLecturaEscritura,
    ciRecorrerListaSoloLectura,
    ciImprimirInforme = 130, ciEliminarFichaSeleccionada, ciEliminarFichaSeleccionadaSinDesactualizar,
    ciLeerFichaSeleccionada, ciModificarFichaSeleccionada, ciModificarFichaSeleccionadaFormulario,
    ciSeleccionarFichaDeLista, ciSeleccionarFichaPorPosicion, ciBusqueda, ciCargarLista,
    ciCargarMaestros = 140, ciCargarHistorico, ciLocalizador, ciDeshacerTransaccion, ciEjecutarProceso, ciEsperar,
    ciFinalizarProceso, ciFormularioSubproceso, ciPuntoAborto, ciSetPorcentajeHecho,
    ciTitularTransaccion = 150, ciForzarTransaccion, ciTCPEjecutarFuncionCliente, ciTCPEnviarBuffer,
    ciTCPEnviarFichero, ciTCPEnviarLinea, ciTCPIniciarServicio, ciTCPRecibirBuffer, ciTCPRecibirFichero,
    ciTCPRecibirHasta,
    ciTCPRecibirLinea = 160, ciTCPServicioEsIniciado, ciTCPTerminarServicio, ciUDPEnviarDatagrama,
    ciUDPIniciarServicio, ciUDPServicioEsIniciado, ciUDPTerminarServicio, ciAddFichaSalida, ciAddListaSalida,
    ciSetDatoRetornoProceso,
    ciSetRetornoProcesoNo = 170, ciSDZConectar, ciSDZActualizarFichero, ciSDZEliminarFichero, ciSDZExportarFichero,
    ciSDZImportarFichero, ciSDZRenombrarFichero, ciSDZGetAtributosFichero, ciReducirNivelPrivilegioUsuario,
    ciEjecutarComandoSistema,
    ciEjecutarDocumento = 180, ciEmitirSonido, ciGetEstadoMemoria, ciLanzarAplicacion, ciReproducirSonido,
    ciSetFechaHora, ciTuboFicha, ciTuboLista, ciTuboListaInducido, ciJSCrearInterprete,
    ciJSSetProperty = 190, ciJSEvaluarInterprete, ciInterfazShow, ciInterfazHide, ciInterfazEnable, ciInterfazDisable,
    ciInterfazSetFocus, ciInterfazSetPalette, ciInterfazSetFont, ciInterfazClearFocus,
    ciInterfazIsEnabled = 200, ciInterfazIsVisible, ciInterfazHasFocus, ciInterfazRecalculaPVC, ciInterfazProcesarPVC,
    ciInterfazAceptar, ciInterfazCancelar, ciInterfazActivateSubcontrol, ciInterfazIsActivatedSubcontrol,
    ciCrearManejadorObjeto,
    ciDispararObjeto = 210, ciGetVariableLocalObjeto, ciSetVariableLocalObjeto, ciAddFichaObjeto, ciAddListaObjeto,
    ciCestaMensaje, ciSerialPortConfigurar, ciSerialPortAbrir, ciSerialPortEnviar, ciSerialPortRecibir,
    ciSerialPortCerrar = 220, ciInterfazSetStyleSheet, ciPregunta, ciInterfazPVCFormularioAlta,
    ciInterfazPVCFormularioBaja, ciInterfazPVCFormularioModificacion, ciAddFichaToLista, ciInterfazPVCGetMultisel,
    ciInterfazPVCClearMultisel, ciInterfazPVCAddFichaMultisel,
    ciInterfazPVCRemoveFichaMultisel = 230, ciTCPTerminarTodosLosServicios, ciTCPEnviarByte, ciTCPRecibirByte,
    ciTCPEnviarUInt16, ciTCPRecibirUInt16, ciTCPEnviarUInt32, ciTCPRecibirUInt32, ciTCPEnviarUInt64,
    ciTCPRecibirUInt64,
    ciAplicacionSalir = 240, ciInterfazPVCEjecutarEventoSlot, ciCestaAddListaCurso, ciCestaQuitarListaCurso,
    ciCestaCruzarListaCurso, ciInterfazActionRun, ciInterfazActionEnabled, ciInterfazActionDisabled,
    ciInterfazActionVisible, ciInterfazActionInvisible,
    ciInterfazActionIsEnabled = 250, ciInterfazActionIsVisible, ciInterfazCambiarVistaAlternador,
    ciInterfazSetEnabledSubcontrol, ciInterfazIsEnabledSubcontrol, ciInterfazDoAltaModificacion,
    ciInterfazPVCGetFichaEdicion, ciExportarInformeAFichero, ciSDZRecorrerCarpetas, ciSDZRecorrerDirectorio,
    ciInterfazMainWindowDockIsVisible = 260, ciInterfazMainWindowDockShow, ciInterfazMainWindowDockHide,
    ciInterfazMainWindowDockIsFloating, ciInterfazMainWindowDockSetFloating, ciInterfazMainWindowDockSetFeatures,
    ciInterfazSetStyleSheet_ToFileScript, ciJSEvaluarInterprete_FileScript, ciGetVariableLocalObjeto_ItemArray,
    ciSetVariableLocalObjeto_ItemArray,
    ciInterfazGetVariableLocal = 270, ciInterfazSetVariableLocal, ciInterfazGetVariableLocal_ItemArray,
    ciInterfazSetVariableLocal_ItemArray, ciModificarCampoOnly, ciCalculaCamposDependientes, ciInformeExternoEditar,
    ciInformeExternoImprimir, ciInformeExternoExportarAFichero, ciInformeExternoPrevisualizar,
    ciInformeExternoExportarAFicheroTexto = 280, ciCargarListaIndiceComplejo, ciMensajeToDebugOutput, ciDebugAssert,
    ciGetInfoPantalla, ciCambioPassword,
    ciNumeroDeComandos
};

/// The folders and groups in which commands are offered.
enum EINGruposInstrucciones : int {
    giRaiz = 0, giBaseDeDatos, giAPI, giBasesDeDatosExternas, giBusquedas, giCestas, giFichas, giCampos, giListas,
    giFichasSeleccionadas, giTablas, giTubos, giComunicacion, giInternet, giProtocoloTCP, giPuertoSerie, giSDZ,
    giInterfaz, giAcciones, giFormularios, giObjeto, giVistasDeDatos, giControles, giProcesos, giDialogos,
    giLocalizadores, giBasicos, giControlesDeFlujo, giSalidaRetornos, giScripts, giTransacciones, giVariables,
    giEjecucion, giSistema, giConfiguracion, giFicheros, giDirectorios, giComandos, giPendientes, giVentanaPrincipal,
    giDebug, giNumeroDeGrupos
};
// clang-format on

/// What the block of an instruction works on.
enum EMIDestinoInstruccion : int {
    diSinBloque = 0,
    diMismoOrigen,    ///< what the instruction itself works on
    diFichaDelOrigen, ///< a record of the table of its place
    diListaDelOrigen, ///< a list of that table
    diFicha,          ///< a record of a table that its parameters name
    diLista,          ///< a list of such a table
    diCalculado       ///< what another object hands over
};

/// Where a called process runs, and whether its caller waits.
enum EMIModoEjecucionInstruccion : int {
    meLocal = 0,
    meLocalMultitarea, ///< in a queue or a thread of its own; the caller goes on
    meServidor,
    meServidorAsincrono ///< the caller goes on
};

// Commands. Texts are translated.
QString GetDescripcionComandoInstruccion(EMIComandoInstruccion);
/// The path of the resource; empty for a number that is no command.
void GetMimeSourceIcosComandoInstruccion(EMIComandoInstruccion, QString& ruta);
int GetNumeroParametrosComandoInstruccion(EMIComandoInstruccion);
/// With fewer parameters an instruction is not complete.
int GetNumeroMinimoParametrosComandoInstruccion(EMIComandoInstruccion);
bool AceptaOrigenComandoInstruccion(EMIComandoInstruccion, EMIOrigenDeDatos);
bool AceptaOrigenNingunoInstruccion(EMIComandoInstruccion);
bool AceptaOrigenFichaInstruccion(EMIComandoInstruccion);
bool AceptaOrigenListaInstruccion(EMIComandoInstruccion);
/// It changes records inside the transaction of the run.
bool TransaccionaInstruccion(EMIComandoInstruccion);
/// It needs the user interface.
bool EsInstruccionGUI(EMIComandoInstruccion);
/// Servers have it not, and go on without it.
bool EsSoloDeClientes(EMIComandoInstruccion);
/// It shows, hides or sounds: nothing is missing where it has been left out.
bool EsAdornoInstruccion(EMIComandoInstruccion);
/// It changes the record, or the list, of its place. Somebody else has to store or use that.
bool CambiaLoDeSuLugar(EMIComandoInstruccion, EMIOrigenDeDatos que);
/// It decides whether its block runs.
bool EsCondicionInstruccion(EMIComandoInstruccion);
/// It runs its block several times, with what it is given itself.
bool RepiteSuBloqueInstruccion(EMIComandoInstruccion);
bool HayDestinoInstruccion(EMIComandoInstruccion);
EMIDestinoInstruccion GetDestinoInstruccion(EMIComandoInstruccion);

// Parameters, n from 1 to 6.
QString GetDescripcionParamInstruccion(EMIComandoInstruccion, int n);
/// How the text of the parameter is read; tdNinguno for a parameter that the command does not have.
EMITipoDeDato GetTipoDeDatoParamInstruccion(EMIComandoInstruccion, int n);
/// The kind of object that it names, or moNinguno.
EMITipoMapObjeto GetTipoMapObjetoParamInstruccion(EMIComandoInstruccion, int n);
EMITipoEditor GetTipoEditorParamInstruccion(EMIComandoInstruccion, int n);
/// A new name in it makes a local variable of the process.
bool DeclaraVariableLocalParamInstruccion(EMIComandoInstruccion, int n);
bool DeclaraVariableLocalInstruccion(EMIComandoInstruccion);
/// The type that the named variable must have; -1 for any.
EMITipoVariable GetTipoVariableParamInstruccion(EMIComandoInstruccion, int n);
/// The variable that a new name in it makes is an array.
bool DeclaraArrayParamInstruccion(EMIComandoInstruccion, int n);
/// It holds a password: never to be shown in messages or logs.
bool EsContrasenaParamInstruccion(EMIComandoInstruccion, int n);

// Groups.
QString GetDescripcionGrupoInstrucciones(EINGruposInstrucciones);
EINGruposInstrucciones GetGrupoInstrucciones(EMIComandoInstruccion);
void GetInstruccionesDelGrupo(EINGruposInstrucciones, QList<EMIComandoInstruccion>&);
void GetSubgruposDelGrupoInstruccion(EINGruposInstrucciones, QList<int>&);
