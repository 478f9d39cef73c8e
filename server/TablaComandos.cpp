/*
 * Finds, for the group and number of a command, the row that tells how it is served: the session
 * it needs, the function that reads its values and runs it, the bytes those may have, a check of
 * rights, and whether it is a search. The rows are constant, and the first lookup builds a hash of
 * pointers to them that later lookups share. Atiende gives handlers of different parameters the
 * same signature, so the parameter list of a handler decides which values are read and in which
 * order. Nothing is enforced here: that is for whoever gets the row.
 */
#include "server/TablaComandos.h"

#include "server/ComandosAdmin.h"
#include "server/ComandosDesarrollo.h"
#include "server/ComandosDisco.h"
#include "server/ComandosProcesos.h"
#include "server/ComandosRunBusca.h"
#include "server/ComandosRunFichas.h"
#include "server/ComandosRunSesion.h"
#include "server/ComandosSesion.h"

#include <QHash>

using C = ComandoServidor;

// The values stand in the order of the fields of ComandoServidor, and those left out at the end
// take its defaults: Breve, no check, not a search. To set a later one, those before it must be
// written out, which is why searches have C::Breve and nullptr before true. TrnIni, for example,
// may have 1 << 20 bytes, which is 1048576, and FichaAlta 256 << 20, which is 268435456. Some
// functions serve more than one number, as KeyBusca does for KeyBusca and KeyBuscaIC; they do not
// get the row, so a difference has to come out of the request.
static const ComandoServidor comandos[] = {
    {GrupoRun, ComRun::Conectar, C::Nada, Atiende<ConectarRun>::Llama},
    {GrupoRun, ComRun::Desconectar, C::Run, Atiende<Desconectar>::Llama},
    {GrupoRun, ComRun::IsEngancheActivo, C::Run, Atiende<IsEngancheActivo>::Llama},
    {GrupoRun, ComRun::GetCurrentUser, C::Run, Atiende<GetCurrentUser>::Llama},
    {GrupoRun, ComRun::ReConectarDatos, C::Run, Atiende<ReConectar>::Llama},
    {GrupoRun, ComRun::ReConectarApp, C::Run, Atiende<ReConectar>::Llama},
    {GrupoRun, ComRun::GetInstanciasDatos, C::Sesion, Atiende<GetInstanciasDatos>::Llama},
    {GrupoRun, ComRun::GetInstanciasApp, C::Sesion, Atiende<GetInstanciasApp>::Llama},
    {GrupoRun, ComRun::ControlRefresco, C::Run, Atiende<ControlRefresco>::Llama, C::Mediano},
    {GrupoRun, ComRun::TrnIni, C::Run, Atiende<TrnIni>::Llama},
    {GrupoRun, ComRun::TrnFin, C::Run, Atiende<TrnFin>::Llama},
    {GrupoRun, ComRun::TrnAbort, C::Run, Atiende<TrnAbort>::Llama},
    {GrupoRun, ComRun::TrnNumeroOperaciones, C::Run, Atiende<TrnNumeroOperaciones>::Llama},
    {GrupoRun, ComRun::TrnVuelve, C::Run, Atiende<TrnVuelve>::Llama},

    {GrupoRun, ComRun::VariableGet, C::Datos, Atiende<VariableGet>::Llama},
    {GrupoRun, ComRun::VariableSet, C::Datos, Atiende<VariableSet>::Llama, C::Mediano},
    {GrupoRun, ComRun::FichaLee, C::Datos, Atiende<FichaLee>::Llama},
    {GrupoRun, ComRun::FichaDeQuien, C::Datos, Atiende<FichaDeQuien>::Llama},
    {GrupoRun, ComRun::FichaMultiLee, C::Datos, Atiende<FichaMultiLee>::Llama, C::Largo},
    {GrupoRun, ComRun::FichaBloqueaLee, C::Datos, Atiende<FichaBloqueaLee>::Llama},
    {GrupoRun, ComRun::FichaAlta, C::Datos, Atiende<FichaAlta>::Llama, C::Largo},
    {GrupoRun, ComRun::FichaBaja, C::Datos, Atiende<FichaBaja>::Llama},
    {GrupoRun, ComRun::FichaModificacion, C::Datos, Atiende<FichaModificacion>::Llama, C::Largo},
    {GrupoRun, ComRun::FichaModificacionNoSegura, C::Datos, Atiende<FichaModificacionNoSegura>::Llama, C::Largo},
    {GrupoRun, ComRun::ExisteEnIndicesClaveUnica, C::Datos, Atiende<ExisteEnIndicesClaveUnica>::Llama, C::Largo},
    {GrupoRun, ComRun::ContGetObjeto, C::Datos, Atiende<ContGetObjeto>::Llama},
    {GrupoRun, ComRun::ContMultiGetObjeto, C::Datos, Atiende<ContMultiGetObjeto>::Llama, C::Largo},
    {GrupoRun, ComRun::UtilGetInfoTabla, C::Datos, Atiende<UtilGetInfoTabla>::Llama},
    {GrupoRun, ComRun::UtilRegenAreaDatosTabla, C::Datos, Atiende<UtilRegenAreaDatosTabla>::Llama},
    {GrupoRun, ComRun::UtilRegenIndicesTabla, C::Datos, Atiende<UtilRegenIndicesTabla>::Llama},
    {GrupoRun, ComRun::KeyBusca, C::Datos, Atiende<KeyBusca>::Llama},
    {GrupoRun, ComRun::KeyBuscaLeeFicha, C::Datos, Atiende<KeyBuscaLeeFicha>::Llama},
    {GrupoRun, ComRun::KeyBuscaLockLeeFicha, C::Datos, Atiende<KeyBuscaLockLeeFicha>::Llama},
    {GrupoRun, ComRun::KeyBuscaMultiFicha, C::Datos, Atiende<KeyBuscaMultiFicha>::Llama},
    {GrupoRun, ComRun::KeyBuscaMultiLeeFicha, C::Datos, Atiende<KeyBuscaMultiLeeFicha>::Llama},
    {GrupoRun, ComRun::KeyBuscaEntreLimites, C::Datos, Atiende<KeyBuscaEntreLimites>::Llama, C::Breve, nullptr, true},
    {GrupoRun, ComRun::KeyBuscaTkEntreLimites, C::Datos, Atiende<KeyBuscaTkEntreLimites>::Llama, C::Breve, nullptr,
     true},
    {GrupoRun, ComRun::KeyBuscaPorPalabras, C::Datos, Atiende<KeyBuscaPorPalabras>::Llama, C::Breve, nullptr, true},
    {GrupoRun, ComRun::KeyBuscaPorTrozos, C::Datos, Atiende<KeyBuscaPorTrozos>::Llama, C::Breve, nullptr, true},
    {GrupoRun, ComRun::BuscaAll, C::Datos, Atiende<BuscaAll>::Llama, C::Breve, nullptr, true},
    {GrupoRun, ComRun::BuscaCampoIgual, C::Datos, Atiende<BuscaCampoIgual>::Llama, C::Breve, nullptr, true},
    {GrupoRun, ComRun::BuscaCampoLimites, C::Datos, Atiende<BuscaCampoLimites>::Llama, C::Breve, nullptr, true},
    {GrupoRun, ComRun::KeyBuscaIC, C::Datos, Atiende<KeyBusca>::Llama},
    {GrupoRun, ComRun::KeyBuscaLeeFichaIC, C::Datos, Atiende<KeyBuscaLeeFicha>::Llama},
    {GrupoRun, ComRun::KeyBuscaLockLeeFichaIC, C::Datos, Atiende<KeyBuscaLockLeeFicha>::Llama},
    {GrupoRun, ComRun::KeyBuscaEntreLimitesIC, C::Datos, Atiende<KeyBuscaEntreLimites>::Llama, C::Breve, nullptr, true},
    {GrupoRun, ComRun::KeyBuscaPorPalabrasIC, C::Datos, Atiende<KeyBuscaPorPalabras>::Llama, C::Breve, nullptr, true},
    {GrupoRun, ComRun::KeyBuscaPorTrozosIC, C::Datos, Atiende<KeyBuscaPorTrozos>::Llama, C::Breve, nullptr, true},
    {GrupoRun, ComRun::UtilRegenIndiceComplejo, C::Datos, Atiende<UtilRegenIndiceComplejo>::Llama},

    {GrupoRun, ComRun::RunFuncionRemota, C::Nada, Atiende<RunFuncionRemota>::Llama, C::Mediano, ExigeUsuario},
    {GrupoRun, ComRun::RunProcesoSinOrigen, C::Run, Atiende<RunProceso>::Llama, C::Largo, ExigeInstancia},
    {GrupoRun, ComRun::RunProcesoFicha, C::Run, Atiende<RunProceso>::Llama, C::Largo, ExigeInstancia},
    {GrupoRun, ComRun::RunProcesoLista, C::Run, Atiende<RunProceso>::Llama, C::Largo, ExigeInstancia},
    {GrupoRun, ComRun::RunProcesoSinOrigenAsincrono, C::Run, Atiende<RunProcesoAsincrono>::Llama, C::Largo,
     ExigeInstancia},
    {GrupoRun, ComRun::RunProcesoFichaAsincrono, C::Run, Atiende<RunProcesoAsincrono>::Llama, C::Largo, ExigeInstancia},
    {GrupoRun, ComRun::RunProcesoListaAsincrono, C::Run, Atiende<RunProcesoAsincrono>::Llama, C::Largo, ExigeInstancia},

    {GrupoDev, ComDev::Conectar, C::Nada, Atiende<ConectarDesarrollo>::Llama},
    {GrupoDev, ComDev::ConectarForImport, C::Nada, Atiende<ConectarDesarrollo>::Llama},
    {GrupoDev, ComDev::ValidarEnganche, C::Desarrollo, Atiende<ValidarEnganche>::Llama},
    {GrupoDev, ComDev::SitiosCrear, C::Desarrollo, Atiende<SitiosCrear>::Llama, C::Mediano, ExigeCrearSoluciones},
    {GrupoDev, ComDev::SitiosCargar, C::Desarrollo, Atiende<SitiosCargar>::Llama},
    {GrupoDev, ComDev::SitioLoadDir, C::Desarrollo, Atiende<SitioLoadDir>::Llama},
    {GrupoDev, ComDev::CajaDatosLockAbrir, C::Desarrollo, Atiende<CajaLockAbrir>::Llama},
    {GrupoDev, ComDev::CajaDatosAbrir, C::Desarrollo, Atiende<CajaAbrir>::Llama},
    {GrupoDev, ComDev::CajaAppLockAbrir, C::Desarrollo, Atiende<CajaLockAbrir>::Llama},
    {GrupoDev, ComDev::CajaAppAbrir, C::Desarrollo, Atiende<CajaAbrir>::Llama},
    {GrupoDev, ComDev::CajaDatosGuardar, C::Desarrollo, Atiende<CajaGuardar>::Llama, C::Largo, ExigeGuardarCaja},
    {GrupoDev, ComDev::CajaAppGuardar, C::Desarrollo, Atiende<CajaGuardar>::Llama, C::Largo, ExigeGuardarCaja},
    {GrupoDev, ComDev::CajaUnlock, C::Desarrollo, Atiende<CajaUnlock>::Llama},
    {GrupoDev, ComDev::Desconectar, C::Desarrollo, Atiende<Desconectar>::Llama},
    {GrupoDev, ComDev::SitioDel, C::Desarrollo, Atiende<SitioDel>::Llama},
    {GrupoDev, ComDev::SitioMod, C::Desarrollo, Atiende<SitioMod>::Llama, C::Mediano},
    {GrupoDev, ComDev::SitioImportarPaso1, C::Desarrollo, Atiende<SitioImportarPaso1>::Llama},
    {GrupoDev, ComDev::SitioImportarPaso2, C::Desarrollo, Atiende<SitioImportarPaso2>::Llama, C::Largo,
     ExigeCrearSoluciones},
    {GrupoDev, ComDev::CajaDel, C::Desarrollo, Atiende<CajaDel>::Llama},
    {GrupoDev, ComDev::SitioAdjuntarFile, C::Desarrollo, Atiende<SitioAdjuntarFile>::Llama, C::Breve,
     ExigeEditarSolucion},
    {GrupoDev, ComDev::Refresh, C::Desarrollo, Atiende<RefreshDesarrollo>::Llama},
    {GrupoDev, ComDev::LoadFicheroAdjunto, C::Desarrollo, Atiende<LoadFicheroAdjunto>::Llama},

    {GrupoAdmin, ComAdmin::Conectar, C::Nada, Atiende<ConectarAdmin>::Llama},
    {GrupoAdmin, ComAdmin::Desconectar, C::Sesion, Atiende<Desconectar>::Llama},
    {GrupoAdmin, ComAdmin::CheckUserPassword, C::Nada, Atiende<CheckUserPassword>::Llama},
    {GrupoAdmin, ComAdmin::UserDir, C::Sesion, Atiende<UserDir>::Llama},
    {GrupoAdmin, ComAdmin::CambiarContrasena, C::Sesion, Atiende<CambiarContrasena>::Llama},
    {GrupoAdmin, ComAdmin::CheckEstadoUser, C::Sesion, Atiende<CheckEstadoUser>::Llama},
    {GrupoAdmin, ComAdmin::CheckPermisoSolucion, C::Sesion, Atiende<CheckPermisoSolucion>::Llama},
    {GrupoAdmin, ComAdmin::SendReceiveZMail, C::Sesion, Atiende<SendReceiveZMail>::Llama, C::Mediano},
    {GrupoAdmin, ComAdmin::GetListaSoluciones, C::Sesion, Atiende<GetListaSoluciones>::Llama},
    {GrupoAdmin, ComAdmin::InstalarSolucion, C::Sesion, Atiende<InstalarSolucion>::Llama, C::Breve, ExigeInstalar},
    {GrupoAdmin, ComAdmin::PreparaInstalacion, C::Sesion, Atiende<PreparaInstalacion>::Llama, C::Mediano,
     ExigeInstalar},
    {GrupoAdmin, ComAdmin::GetInfoMisTareasDinamicas, C::Sesion, Atiende<GetInfoMisTareasDinamicas>::Llama},
    {GrupoAdmin, ComAdmin::UserAdd, C::Administrador, Atiende<UserAdd>::Llama, C::Mediano},
    {GrupoAdmin, ComAdmin::UserGet, C::Administrador, Atiende<UserGet>::Llama},
    {GrupoAdmin, ComAdmin::UserDel, C::Administrador, Atiende<UserDel>::Llama},
    {GrupoAdmin, ComAdmin::UserMod, C::Administrador, Atiende<UserMod>::Llama, C::Mediano},
    {GrupoAdmin, ComAdmin::GetUsersByGroup, C::Administrador, Atiende<GetUsersByGroup>::Llama},
    {GrupoAdmin, ComAdmin::GetAllUsers, C::Administrador, Atiende<GetAllUsers>::Llama},
    {GrupoAdmin, ComAdmin::GrupoDir, C::Administrador, Atiende<GrupoDir>::Llama},
    {GrupoAdmin, ComAdmin::GrupoAdd, C::Administrador, Atiende<GrupoAdd>::Llama},
    {GrupoAdmin, ComAdmin::GrupoGet, C::Administrador, Atiende<GrupoGet>::Llama},
    {GrupoAdmin, ComAdmin::GrupoDel, C::Administrador, Atiende<GrupoDel>::Llama},
    {GrupoAdmin, ComAdmin::GrupoMod, C::Administrador, Atiende<GrupoMod>::Llama},
    {GrupoAdmin, ComAdmin::InfoEnganchesLoad, C::Administrador, Atiende<InfoEnganchesLoad>::Llama},
    {GrupoAdmin, ComAdmin::InstanciaDatosDel, C::Administrador, Atiende<InstanciaDel>::Llama},
    {GrupoAdmin, ComAdmin::InstanciaAppDel, C::Administrador, Atiende<InstanciaDel>::Llama},
    {GrupoAdmin, ComAdmin::GetInfoTareas, C::Administrador, Atiende<GetInfoTareas>::Llama},
    {GrupoAdmin, ComAdmin::TareaAdd, C::Administrador, Atiende<TareaAdd>::Llama},
    {GrupoAdmin, ComAdmin::TareaGet, C::Administrador, Atiende<TareaGet>::Llama},
    {GrupoAdmin, ComAdmin::TareaDel, C::Administrador, Atiende<TareaDel>::Llama},
    {GrupoAdmin, ComAdmin::TareaMod, C::Administrador, Atiende<TareaMod>::Llama},

    {GrupoDisco, ComDisco::Conectar, C::Nada, Atiende<ConectarDisco>::Llama},
    {GrupoDisco, ComDisco::Desconectar, C::Disco, Atiende<Desconectar>::Llama},
    {GrupoDisco, ComDisco::GetCarpetas, C::Sesion, Atiende<GetCarpetas>::Llama},
    {GrupoDisco, ComDisco::GetNombresCarpetas, C::Sesion, Atiende<GetNombresCarpetas>::Llama},
    {GrupoDisco, ComDisco::GetDir, C::Sesion, Atiende<GetDir>::Llama},
    {GrupoDisco, ComDisco::ReadFile, C::Sesion, Atiende<ReadFile>::Llama},
    {GrupoDisco, ComDisco::WriteFile, C::Sesion, Atiende<WriteFile>::Llama},
    {GrupoDisco, ComDisco::DelFile, C::Sesion, Atiende<DelFile>::Llama},
    {GrupoDisco, ComDisco::DelFileList, C::Sesion, Atiende<DelFileList>::Llama, C::Mediano},
    {GrupoDisco, ComDisco::RenameFile, C::Sesion, Atiende<Rename>::Llama},
    {GrupoDisco, ComDisco::CreaDir, C::Sesion, Atiende<CreaDir>::Llama},
    {GrupoDisco, ComDisco::DelDir, C::Sesion, Atiende<DelDir>::Llama},
    {GrupoDisco, ComDisco::RenameDir, C::Sesion, Atiende<Rename>::Llama},
    {GrupoDisco, ComDisco::GetAtributosFile, C::Sesion, Atiende<GetAtributosFile>::Llama},

    {GrupoSys, ComSys::MultiOn, C::Sesion, Atiende<MultiOn>::Llama},
};

// Both numbers are packed into one key, with the group from bit 8 up and the command in the low
// eight bits: group 2 and command 7 give 2 << 8 | 7, which is 519. The command number of a row
// therefore has to lie between 0 and 255, or it would run into the bits of the group and could
// meet the key of another one. The row that comes back belongs to the static table: it stays valid
// as long as the program runs, and the caller must not delete it.
const ComandoServidor* GetComandoServidor(int grupo, int comando)
{
    // Built by the lambda on the first call and shared from then on. C++ makes threads that arrive
    // meanwhile wait until a local static is ready, and as the hash is const afterwards, lookups
    // from several threads need no lock. A new command needs just its row above, as the hash is
    // filled from the array.
    static const QHash<int, const ComandoServidor*> tabla = [] {
        // The values are pointers into the array, so nothing of a row is copied, and what a caller
        // reads is the very row written above. The array has static storage, hence its addresses
        // do not change.
        QHash<int, const ComandoServidor*> t;
        // The loop variable has to be a reference: its address goes into the hash, and that of a
        // copy would point to something that is gone after the loop. Should two rows have the same
        // group and number, insert would replace the first by the second without a word, so a pair
        // may stand in the table once.
        for (const ComandoServidor& c : comandos)
            t.insert(c.grupo << 8 | c.comando, &c);
        return t;
    }();
    // Makes the key in the same way as the insertion above; the shift binds tighter than the
    // bitwise or, so it needs no parentheses. For a key that is not there, value gives a default
    // pointer, which is null, and adds nothing to the hash, so asking for unknown numbers does not
    // make it grow. The caller has to test for null before it reads a field.
    return tabla.value(grupo << 8 | comando);
}
