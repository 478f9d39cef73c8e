/*
 * Gives the numbers of groups and commands their names and declares the lookups that describe
 * them. Both ends of a link have to agree on these numbers, so an existing one must not change.
 * Each enumerator is also the index of a row in the tables of ComandosZatp.cpp: a new command goes
 * at the end of its enum and of its table. The enums are unscoped, so the values pass as int, and
 * the namespaces keep equal names such as Conectar apart.
 */
#pragma once

/// The commands of the protocol, group by group, as they stand in a request line. `core/protocol/README.md` tells what
/// each one carries.
enum GrupoZatp : int { GrupoRun, GrupoDev, GrupoAdmin, GrupoDisco, GrupoSys };

namespace ComRun {
// The values written out along the way are fixed points for counting: GetInstanciasDatos counts up
// to 6, so GetInstanciasApp = 7 fits. One name too many before a fixed point would give two
// commands the same number, which the compiler accepts.
enum : int {
    Conectar = 0,
    ConectarDatos,
    ConectarApp,
    ReConectarDatos,
    ReConectarApp,
    Desconectar,
    GetInstanciasDatos,
    GetInstanciasApp = 7,
    FichaLee,
    FichaMultiLee,
    FichaBloquea,
    FichaBloqueaLee,
    FichaMultiBloqueaLee,
    FichaAlta,
    FichaBaja = 14,
    FichaModificacion,
    FichaModificacionNoSegura,
    ContGetObjeto,
    KeyBusca,
    KeyBuscaLeeFicha,
    KeyBuscaMultiFicha = 20,
    KeyBuscaMultiLeeFicha,
    KeyBuscaEntreLimites,
    KeyBuscaPorPalabras,
    KeyBuscaPorTrozos,
    TrnIni = 25,
    TrnFin,
    TrnAbort,
    UtilRegenAllTabla,
    UtilRegenAreaDatosTabla,
    // Keeps 30 taken, so that UtilRegenIndicesTabla stays 31.
    Obsoleta1,
    UtilRegenIndicesTabla,
    Obsoleta2 = 32,
    UtilGetInfoTabla,
    VariableGet,
    VariableSet,
    VariableIncrementa,
    ControlRefresco,
    KeyBuscaTkEntreLimites = 38,
    ContMultiGetObjeto,
    BuscaAll,
    BuscaCampoIgual,
    BuscaCampoLimites,
    KeyBuscaLockLeeFicha = 43,
    ExisteEnIndicesClaveUnica,
    IsEngancheActivo,
    // Its table row expects no session identifier in front, unlike the other commands here that do
    // not connect.
    RunFuncionRemota,
    RunProcesoSinOrigen,
    RunProcesoFicha = 48,
    RunProcesoLista,
    GetCurrentUser,
    UtilRegenIndiceComplejo,
    KeyBuscaIC,
    KeyBuscaLeeFichaIC,
    KeyBuscaLockLeeFichaIC = 54,
    KeyBuscaEntreLimitesIC,
    KeyBuscaPorPalabrasIC,
    KeyBuscaPorTrozosIC,
    TrnNumeroOperaciones = 58,
    RunProcesoSinOrigenAsincrono,
    RunProcesoFichaAsincrono,
    RunProcesoListaAsincrono,
    TrnVuelve,
    FichaDeQuien
};
}

namespace ComDev {
enum : int {
    Conectar = 0,
    ValidarEnganche,
    SitiosCrear,
    SitiosCargar,
    SitioLoadDir,
    CajaDatosLockAbrir,
    CajaDatosAbrir,
    CajaAppLockAbrir = 7,
    CajaAppAbrir,
    CajaDatosGuardar,
    CajaAppGuardar,
    CajaUnlock,
    Desconectar,
    SitioDel,
    SitioMod = 14,
    SitioImportarPaso1,
    SitioImportarPaso2,
    CajaDel,
    SitioAdjuntarFile,
    Refresh,
    LoadFicheroAdjunto,
    // Connects like number 0, and has no session identifier in front either.
    ConectarForImport = 21
};
}

namespace ComAdmin {
enum : int {
    Conectar = 0,
    ValidarEnganche,
    GetInfoBase,
    UserDir,
    UserAdd,
    UserGet,
    UserDel,
    UserMod,
    OrgDir,
    OrgAdd,
    OrgDel,
    OrgMod = 11,
    GrupoDir,
    GrupoAdd,
    GrupoGet,
    GrupoDel,
    GrupoMod,
    SubredDir,
    SubredAdd,
    SubredGet,
    SubredDel,
    SubredMod = 21,
    InstanciasDir,
    InstanciaDatosAdd,
    InstanciaDatosGet,
    InstanciaDatosDel,
    InstanciaDatosMod,
    InstanciaAppAdd = 27,
    InstanciaAppGet,
    InstanciaAppDel,
    InstanciaAppMod,
    InfoEnganchesLoad,
    CarComAdd,
    CarComGet,
    CarComDel = 34,
    CarComMod,
    RegFilesGet,
    InfoTransaccionesLoad,
    InfoTransaccionCompletaLoad,
    Desconectar,
    ReiniciarInstanciaDat = 40,
    ReiniciarInstanciaApp,
    DetenerInstancia,
    ReiniciarCaja,
    MensajesSistemaGet,
    InstanciaResolverHerencia = 45,
    ReiniciarSolucion,
    InstalarSolucion,
    // Needs the session identifier and at least two values more.
    CambiarContrasena,
    CheckEstadoUser,
    ContinuarInstancia = 50,
    SendReceiveZMail,
    CheckPermisoSolucion,
    GetUsersByGroup,
    GetAllUsers,
    // Can be sent without a session identifier in front, as its row says.
    CheckUserPassword,
    GetListaSoluciones = 56,
    GetInfoTareas,
    TareaAdd,
    TareaGet,
    TareaDel,
    TareaMod,
    GetInfoTareasDinamicas,
    GetInfoMisTareasDinamicas = 63,
    PreparaInstalacion
};
}

namespace ComDisco {
enum : int {
    Conectar = 0,
    ValidarEnganche,
    GetCarpetas,
    GetNombresCarpetas,
    GetDir,
    ReadFile,
    WriteFile,
    DelFile,
    DelFileList = 8,
    RenameFile,
    CreaDir,
    DelDir,
    RenameDir,
    Desconectar,
    GetAtributosFile
};
}

namespace ComSys {
// Number 0 is not Conectar here, so the group has to be known first.
enum : int { MultiOn = 0, MultiOff };
}

/// What the tables say of a command; null for one that does not exist.
struct ComandoZatp
{
    // Source text in the translation context ZCZatpBlockingSocket.
    const char* descripcion;
    int parametros; ///< the fewest that its request line carries, the session's identifier included
    bool enganche;  ///< that identifier comes first
};
// Takes any two numbers, also negative ones. The row is static and is not freed by the caller.
const ComandoZatp* GetComandoZatp(int grupo, int comando);

/// The letter of a group in a request line, 0 for none.
char GetLetraGrupoZatp(int grupo);
/// -1 for a letter that is no group's.
int GetGrupoZatp(char letra);
/// Untranslated; null for a number that is no group's.
const char* GetDescripcionGrupoZatp(int grupo);
