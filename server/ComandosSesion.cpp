/*
 * Handles logins and requests about a session. The four login handlers pass through Entra, which
 * has CompruebaPassword check the name and password in parameters 0 and 1 and then opens the
 * session whose enganche they reply with. Refusals leave as a thrown Rechazo, so no handler tests
 * a result. Desconectar, ValidarEnganche and GetCurrentUser work from peticion.sesion, which must
 * be set by then.
 */
#include "server/ComandosSesion.h"

#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"
#include "server/ComandosDesarrollo.h"
#include "server/ComandosRunSesion.h"
#include "server/ZCServidor.h"

static quint32 CompruebaPassword(const ZCPeticion& peticion)
{
    const QString nombre = peticion.Parametro(0), ip = peticion.enlace.GetIPRemota();
    quint32 usuario = 0;
    const quint16 error = peticion.servidor.usuarios.Entra(nombre, peticion.Parametro(1), ip, usuario);
    if (!error)
        return usuario;
    // Any code but that of a blocked account gets the second text; the code itself goes on
    // unchanged in the Rechazo.
    SendMensajeError(
        (error == ErrorZatp::errorUsuarioBloqueado
             ? QCoreApplication::translate("zserver",
                                           "La cuenta \"%1\" no entra desde %2: está bloqueada o desactivada")
             : QCoreApplication::translate("zserver", "La cuenta \"%1\" no entra desde %2: no existe, o tiene otra "
                                                      "contraseña"))
            .arg(nombre, ip));
    throw Rechazo{error};
}

/// Who logs in, and the new session.
static Sesion Entra(ZCPeticion& peticion, ZCSesion::ETipo tipo)
{
    ZCServidor& servidor = peticion.servidor;
    const quint32 usuario = CompruebaPassword(peticion);
    const Sesion sesion = servidor.sesiones.Abre(tipo, usuario, peticion.enlace.GetIPRemota());
    // Whoever changes the account or its password from now on finds the session.
    quint16 error = servidor.GetImpedimento(*sesion);
    // The account could change between the first check and Abre, while there was no session to be
    // found yet, so its impediments and the password are checked once more.
    if (!error && !servidor.usuarios.EsPassword(usuario, peticion.Parametro(1)))
        error = ErrorZatp::errorUsuarioPassword;
    if (!error)
        return sesion;
    // The session is already open here and would outlive the refused login.
    servidor.sesiones.Cierra(sesion);
    throw Rechazo{error};
}

void ConectarRun(ZCPeticion& peticion, const ZSysInfo&)
{
    const Sesion sesion = Entra(peticion, ZCSesion::Run);
    if (peticion.parametros.size() < 3) {
        peticion.Responde(sesion->enganche);
        return;
    }
    // The path of an address names an application; without one the client looks for it.
    peticion.sesion = sesion;
    // A third parameter, even an empty one, means a reply of four values; with an empty path they
    // come from `app` as constructed.
    ZCInstanciaApp app;
    if (!peticion.Parametro(2).isEmpty())
        app = BuscaAplicacion(peticion, peticion.Parametro(2));
    peticion.Responde(sesion->enganche, app.m_numero, app.m_idCaja, app.m_nombre);
}

void ConectarDesarrollo(ZCPeticion& peticion, const ZSysInfo&)
{
    const Sesion sesion = Entra(peticion, ZCSesion::Desarrollo);
    sesion->soloLee = peticion.comando == ComDev::ConectarForImport;
    // GetSitiosVisibles receives only the request, so the session has to be in it first.
    peticion.sesion = sesion;
    peticion.Responde(sesion->enganche, GetSitiosVisibles(peticion));
}

void ConectarAdmin(ZCPeticion& peticion, const ZSysInfo&)
{
    peticion.Responde(Entra(peticion, ZCSesion::Administracion)->enganche);
}

void ConectarDisco(ZCPeticion& peticion, const ZSysInfo&)
{
    peticion.Responde(Entra(peticion, ZCSesion::Disco)->enganche);
}

void Desconectar(ZCPeticion& peticion) { peticion.servidor.sesiones.Despide(peticion.sesion); }

// An account that is gone and one with another name give the same refusal.
void ValidarEnganche(ZCPeticion& peticion)
{
    ZUser usuario;
    if (!peticion.servidor.usuarios.Busca(peticion.sesion->usuario, usuario) ||
        usuario.m_nombre != peticion.Parametro(0))
        throw Rechazo{ErrorZatp::errorTestigoEnganche};
}

// The table has found the session.
void IsEngancheActivo(ZCPeticion&) {}
void MultiOn(ZCPeticion&) {}

void GetCurrentUser(ZCPeticion& peticion)
{
    ZUser usuario;
    if (!peticion.servidor.usuarios.Busca(peticion.sesion->usuario, usuario))
        throw Rechazo{ErrorZatp::errorNoExiste};
    peticion.Responde(usuario);
}

// Succeeds by not throwing: the number of the account is dropped and no session is opened.
void CheckUserPassword(ZCPeticion& peticion) { CompruebaPassword(peticion); }
