/*
 * Holds what is known of each protocol command in constant tables and answers lookups by number or
 * letter. A command is addressed by two numbers: the group picks a row of letrasZatp, and that row
 * leads to the group's own table, where the command's number is the index. Lookups by group number
 * pass through GetGrupo, which checks the range, so an unknown number ends as null or 0 and not as
 * a read past a table. Position is the only link to the enums in the header, so rows and
 * enumerators have to stay in the same order. Nothing here changes at run time, so threads can
 * read it without a lock.
 */
#include "core/protocol/ComandosZatp.h"

#include <QtGlobal>

#include <iterator>

namespace {

// Indexed by the ComRun numbers. The number behind a row is only a comment; its position decides.
// New commands go at the end, because a row put in between moves those that follow: one more
// before FichaLee, and number 8 would give the new row. Obsoleta1 and Obsoleta2 hold places 30 and
// 32 for the same reason: without the first, UtilRegenIndicesTabla would no longer be found at 31.
// The searches that end in IC, 52 to 57, ask for one parameter less than their namesakes: 2 for
// KeyBuscaIC, 3 for KeyBusca.
const ComandoZatp comandosRun[] = {
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Conectar"), 1, false},                    // 0
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ConectarDatos"), 1, false},               // 1
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ConectarApp"), 1, false},                 // 2
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ReConectarDatos"), 2, true},              // 3
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ReConectarApp"), 2, true},                // 4
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Desconectar"), 1, true},                  // 5
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GetInstanciasDatos"), 2, true},           // 6
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GetInstanciasApp"), 1, true},             // 7
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "FichaLee"), 2, true},                     // 8
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "FichaMultiLee"), 2, true},                // 9
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "FichaBloquea"), 3, true},                 // 10
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "FichaBloqueaLee"), 3, true},              // 11
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "FichaMultiBloqueaLee"), 3, true},         // 12
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "FichaAlta"), 3, true},                    // 13
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "FichaBaja"), 3, true},                    // 14
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "FichaModificacion"), 3, true},            // 15
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "FichaModificacionNoSegura"), 2, true},    // 16
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ContGetObjeto"), 3, true},                // 17
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "KeyBusca"), 3, true},                     // 18
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "KeyBuscaLeeFicha"), 3, true},             // 19
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "KeyBuscaMultiFicha"), 3, true},           // 20
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "KeyBuscaMultiLeeFicha"), 3, true},        // 21
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "KeyBuscaEntreLimites"), 3, true},         // 22
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "KeyBuscaPorPalabras"), 4, true},          // 23
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "KeyBuscaPorTrozos"), 3, true},            // 24
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "TrnIni"), 1, true},                       // 25
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "TrnFin"), 2, true},                       // 26
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "TrnAbort"), 2, true},                     // 27
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "UtilRegenAllTabla"), 2, true},            // 28
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "UtilRegenAreaDatosTabla"), 2, true},      // 29
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Obsoleta1"), 1, true},                    // 30
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "UtilRegenIndicesTabla"), 2, true},        // 31
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Obsoleta2"), 1, true},                    // 32
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "UtilGetInfoTabla"), 2, true},             // 33
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "VariableGet"), 2, true},                  // 34
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "VariableSet"), 2, true},                  // 35
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "VariableIncrementa"), 2, true},           // 36
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ControlRefresco"), 1, true},              // 37
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "KeyBuscaTkEntreLimites"), 3, true},       // 38
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ContMultiGetObjeto"), 2, true},           // 39
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "BuscaAll"), 2, true},                     // 40
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "BuscaCampoIgual"), 3, true},              // 41
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "BuscaCampoLimites"), 3, true},            // 42
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "KeyBuscaLockLeeFicha"), 4, true},         // 43
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ExisteEnIndicesClaveUnica"), 2, true},    // 44
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "IsEngancheActivo"), 1, true},             // 45
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "RunFuncionRemota"), 3, false},            // 46
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "RunProcesoSinOrigen"), 4, true},          // 47
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "RunProcesoFicha"), 4, true},              // 48
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "RunProcesoLista"), 4, true},              // 49
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GetCurrentUser"), 1, true},               // 50
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "UtilRegenIndiceComplejo"), 2, true},      // 51
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "KeyBuscaIC"), 2, true},                   // 52
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "KeyBuscaLeeFichaIC"), 2, true},           // 53
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "comRunKeyBuscaLockLeeFichaIC"), 3, true}, // 54
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "KeyBuscaEntreLimitesIC"), 2, true},       // 55
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "KeyBuscaPorPalabrasIC"), 3, true},        // 56
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "KeyBuscaPorTrozosIC"), 2, true},          // 57
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "TrnNumeroOperaciones"), 2, true},         // 58
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "RunProcesoSinOrigenAsincrono"), 4, true}, // 59
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "RunProcesoFichaAsincrono"), 4, true},     // 60
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "RunProcesoListaAsincrono"), 4, true},     // 61
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "TrnVuelve"), 3, true},                    // 62
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "FichaDeQuien"), 2, true},                 // 63
};

// Indexed by the ComDev numbers, 0 to 21. The two that connect, 0 and 21, have no session
// identifier in front, hence the false. The forms that open with a lock need 4 parameters where
// the plain ones need 3. QT_TRANSLATE_NOOP only marks a text for the translation tools and leaves
// it as it is, so the table holds source texts, and whoever shows one has to translate it in the
// context ZCZatpBlockingSocket. A changed text loses its translation until the catalogues follow.
const ComandoZatp comandosDev[] = {
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Conectar"), 1, false},          // 0
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ValidarEnganche"), 2, true},    // 1
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "SitiosCrear"), 2, true},        // 2
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "SitiosCargar"), 1, true},       // 3
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "SitioLoadDir"), 2, true},       // 4
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CajaDatosLockAbrir"), 4, true}, // 5
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CajaDatosAbrir"), 3, true},     // 6
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CajaAppLockAbrir"), 4, true},   // 7
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CajaAppAbrir"), 3, true},       // 8
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CajaDatosGuardar"), 4, true},   // 9
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CajaAppGuardar"), 4, true},     // 10
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CajaUnlock"), 2, true},         // 11
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Desconectar"), 1, true},        // 12
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "SitioDel"), 2, true},           // 13
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "SitioMod"), 1, true},           // 14
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "SitioImportarPaso1"), 2, true}, // 15
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "SitioImportarPaso2"), 2, true}, // 16
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CajaDel"), 3, true},            // 17
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "SitioAdjuntarFile"), 2, true},  // 18
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Refresh"), 2, true},            // 19
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "LoadFicheroAdjunto"), 3, true}, // 20
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ConectarForImport"), 1, false}, // 21
};

// Indexed by the ComAdmin numbers, 0 to 64. Conectar and CheckUserPassword are the rows without a
// session identifier in front. The count is a minimum that includes the identifier: UserGet with 2
// needs one value more, UserAdd with 1 needs nothing else in the count, and
// InstanciaResolverHerencia with 5 has the highest minimum of the group. Desconectar stands at 39
// in the middle of the table and not at its end, so the last row must not be taken for it.
const ComandoZatp comandosAdmin[] = {
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Conectar"), 1, false},                   // 0
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ValidarEnganche"), 2, true},             // 1
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GetInfoBase"), 1, true},                 // 2
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "UserDir"), 1, true},                     // 3
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "UserAdd"), 1, true},                     // 4
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "UserGet"), 2, true},                     // 5
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "UserDel"), 2, true},                     // 6
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "UserMod"), 1, true},                     // 7
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "OrgDir"), 1, true},                      // 8
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "OrgAdd"), 1, true},                      // 9
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "OrgDel"), 2, true},                      // 10
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "OrgMod"), 1, true},                      // 11
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GrupoDir"), 1, true},                    // 12
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GrupoAdd"), 1, true},                    // 13
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GrupoGet"), 2, true},                    // 14
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GrupoDel"), 2, true},                    // 15
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GrupoMod"), 1, true},                    // 16
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "SubredDir"), 1, true},                   // 17
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "SubredAdd"), 1, true},                   // 18
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "SubredGet"), 2, true},                   // 19
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "SubredDel"), 2, true},                   // 20
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "SubredMod"), 1, true},                   // 21
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "InstanciasDir"), 1, true},               // 22
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "InstanciaDatosAdd"), 1, true},           // 23
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "InstanciaDatosGet"), 2, true},           // 24
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "InstanciaDatosDel"), 2, true},           // 25
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "InstanciaDatosMod"), 1, true},           // 26
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "InstanciaAppAdd"), 1, true},             // 27
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "InstanciaAppGet"), 2, true},             // 28
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "InstanciaAppDel"), 2, true},             // 29
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "InstanciaAppMod"), 1, true},             // 30
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "InfoEnganchesLoad"), 1, true},           // 31
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CarComAdd"), 1, true},                   // 32
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CarComGet"), 1, true},                   // 33
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CarComDel"), 1, true},                   // 34
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CarComMod"), 1, true},                   // 35
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "RegFilesGet"), 1, true},                 // 36
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "InfoTransaccionesLoad"), 1, true},       // 37
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "InfoTransaccionCompletaLoad"), 2, true}, // 38
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Desconectar"), 1, true},                 // 39
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ReiniciarInstanciaDat"), 2, true},       // 40
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ReiniciarInstanciaApp"), 2, true},       // 41
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "DetenerInstancia"), 2, true},            // 42
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ReiniciarCaja"), 2, true},               // 43
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "MensajesSistemaGet"), 1, true},          // 44
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "InstanciaResolverHerencia"), 5, true},   // 45
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ReiniciarSolucion"), 2, true},           // 46
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "InstalarSolucion"), 2, true},            // 47
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CambiarContraseña"), 3, true},           // 48
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CheckEstadoUser"), 1, true},             // 49
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ContinuarInstancia"), 2, true},          // 50
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "SendReceiveZMail"), 1, true},            // 51
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CheckPermisoSolucion"), 3, true},        // 52
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GetUsersByGroup"), 2, true},             // 53
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GetAllUsers"), 1, true},                 // 54
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CheckUserPassword"), 1, false},          // 55
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GetListaSoluciones"), 1, true},          // 56
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GetInfoTareas"), 1, true},               // 57
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "TareaAdd"), 1, true},                    // 58
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "TareaGet"), 2, true},                    // 59
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "TareaDel"), 2, true},                    // 60
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "TareaMod"), 1, true},                    // 61
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GetInfoTareasDinamicas"), 1, true},      // 62
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GetInfoMisTareasDinamicas"), 2, true},   // 63
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "PreparaInstalacion"), 4, true},          // 64
};

// Indexed by the ComDisco numbers, 0 to 14. Apart from ValidarEnganche, which needs 2, the minimum
// is 1 throughout. For ReadFile or RenameFile that 1 is the session identifier alone, so a line
// that meets the minimum is not thereby known to be complete. The same names stand at other
// numbers in other groups: Desconectar is 13 here, 5 in Run, 12 in Dev and 39 in Admin. A command
// number means nothing without its group.
const ComandoZatp comandosDisco[] = {
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Conectar"), 1, false},          // 0
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ValidarEnganche"), 2, true},    // 1
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GetCarpetas"), 1, true},        // 2
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GetNombresCarpetas"), 1, true}, // 3
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GetDir"), 1, true},             // 4
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "ReadFile"), 1, true},           // 5
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "WriteFile"), 1, true},          // 6
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "DelFile"), 1, true},            // 7
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "DelFileList"), 1, true},        // 8
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "RenameFile"), 1, true},         // 9
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "CreaDir"), 1, true},            // 10
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "DelDir"), 1, true},             // 11
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "RenameDir"), 1, true},          // 12
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Desconectar"), 1, true},        // 13
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "GetAtributosFile"), 1, true},   // 14
};

// Indexed by the ComSys numbers. This group has no Conectar: its number 0 is MultiOn, while 0
// connects in the other four groups. Both rows expect the session identifier, so a session has to
// exist before either can be sent.
const ComandoZatp comandosSys[] = {
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "MultiOn"), 1, true},  // 0
    {QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "MultiOff"), 1, true}, // 1
};

// Ties a group to its letter and to its table. The tables differ in length, and a pointer does not
// know how many rows it leads to, so the count travels with it.
struct LetraZatp
{
    // Has to differ from group to group, since GetGrupoZatp takes the first row that matches. D
    // stands for Dev, which is why Disk goes by I.
    char letra;
    // Source text, like the descriptions of the commands: it is translated only where it is shown.
    const char* descripcion;
    // Points to the first row of a static table; nobody owns or frees it.
    const ComandoZatp* comandos;
    // The first number that is not valid any more: 64 for Run, whose last command is 63.
    int cuantos;
};

// Indexed by GrupoZatp, so the order has to be Run, Dev, Admin, Disk, Sys, as in that enum. If two
// rows changed places, a group number would give the letter and the commands of another group, and
// the compiler would not notice. The counts come from std::size, so a table can grow without a
// change here. The cast to int lets them be compared with the signed numbers of the callers. A new
// group needs its enumerator and its row at the same position.
const LetraZatp letrasZatp[] = {
    {'R', QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Run"), comandosRun, int(std::size(comandosRun))},
    {'D', QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Dev"), comandosDev, int(std::size(comandosDev))},
    {'A', QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Admin"), comandosAdmin, int(std::size(comandosAdmin))},
    {'I', QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Disk"), comandosDisco, int(std::size(comandosDisco))},
    {'S', QT_TRANSLATE_NOOP("ZCZatpBlockingSocket", "Sys"), comandosSys, int(std::size(comandosSys))},
};

// The one place where a group number is checked. It returns null for a number outside 0 to 4, and
// its callers test for that before they use the row.
const LetraZatp* GetGrupo(int grupo)
{
    // The test for negative numbers comes first, as -1 is what GetGrupoZatp gives for an unknown
    // letter.
    return grupo >= 0 && grupo < int(std::size(letrasZatp)) ? &letrasZatp[grupo] : nullptr;
}

} // namespace

// Finds the row in two steps, group and then command, and gives null if either number is out of
// range. The row is static, so the pointer stays valid and must not be freed.
const ComandoZatp* GetComandoZatp(int grupo, int comando)
{
    const LetraZatp* g = GetGrupo(grupo);
    // The group's own count is the bound. Group 4 with command 1 gives MultiOff and with command 2
    // null, though command 2 exists in the other groups.
    return g && comando >= 0 && comando < g->cuantos ? &g->comandos[comando] : nullptr;
}

char GetLetraGrupoZatp(int grupo)
{
    const LetraZatp* g = GetGrupo(grupo);
    // No row has 0 as its letter, so it cannot be mistaken for a group, and GetGrupoZatp turns it
    // into -1.
    return g ? g->letra : '\0';
}

// Goes from the letter of a request line to the number that the other functions take. Capitals
// count: R gives 0, r gives -1.
int GetGrupoZatp(char letra)
{
    // The index is the group number itself, which again rests on the order of letrasZatp. With
    // five rows a plain search is enough.
    for (int i = 0; i < int(std::size(letrasZatp)); ++i)
        if (letrasZatp[i].letra == letra)
            return i;
    // Can be passed on unchecked: GetComandoZatp answers -1 with null, as it does for any other
    // number without a group.
    return -1;
}

// Gives the group's name for messages, not the letter that travels: group 0 gives Run, not R.
const char* GetDescripcionGrupoZatp(int grupo)
{
    const LetraZatp* g = GetGrupo(grupo);
    // Null and not an empty text, so a caller that takes group numbers from outside has to test
    // before it builds a string.
    return g ? g->descripcion : nullptr;
}
