/*
 * Asks a server for its installed instances and its current user, and has it run a remote
 * function. The queries differ only in command, parameters and type of answer, so they share Pide,
 * which makes the call, reads the answer into the caller's object and turns the code into a bool.
 * The remote function goes its own way, on a socket of its own and with a signed result.
 */
#include "core/protocol/RemotoRun.h"

#include "core/protocol/EncriptaPassword.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/protocol/ZUser.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/values/ZCDato.h"
#include "core/values/ZCIdentificadorPrimario.h"

namespace {

// The code is stored before it is reduced to a bool, so a caller that gives `error` can tell one
// failure from another.
template<class T>
bool Pide(const QString& servidor, const QString& enganche, int comando, const QList<QByteArray>& parametros,
          T& respuesta, unsigned short* error = nullptr)
{
    LlamadaZatp llamada(LlamadaZatp::UnaVez, GrupoRun, comando, servidor, enganche, parametros);
    llamada.m_maximo = LlamadaZatp::maximoEntrada;
    const unsigned short codigo = llamada.Pide({}, RecibeValores(respuesta));
    if (error)
        *error = codigo;
    return codigo == ErrorZatp::OK;
}

} // namespace

bool RemotoRunFuncionRemota(const QString& servidor, const ZCIdentificadorPrimario& aliasCaja,
                            const ZCIdentificadorPrimario& funcion, const QString& usuario, const QString& password,
                            const QList<ZCDato>& parametros, ZCDato& resultado, unsigned short& error,
                            QProgressBar* barra)
{
    LlamadaZatp llamada(LlamadaZatp::SocketPropio, GrupoRun, ComRun::RunFuncionRemota, servidor, {},
                        {aliasCaja.GetID(), funcion.GetID(), usuario.toLatin1(), EncriptaPassword(password)});
    llamada.m_barra = barra;
    llamada.m_progreso = LlamadaZatp::SigueSinMirar;
    const int fin = llamada.Haz(EnviaValores(parametros), RecibeValores(resultado));
    // Zero or more is already a code and is passed on. Of the negative ends, a missing link
    // becomes OK and others errorSocket. OK can therefore come with a false result: callers must
    // look at the return value too.
    error = fin >= 0 ? fin : fin == LlamadaZatp::SinEnlace ? ErrorZatp::OK : ErrorZatp::errorSocket;
    return fin == LlamadaZatp::Hecha;
}

bool RemotoRunGetInstanciasDatos(const QString& servidor, const QString& enganche, QList<ZCInstanciaDatos>& instancias,
                                 bool indicador)
{
    return Pide(servidor, enganche, ComRun::GetInstanciasDatos, {ParametroSiNo(indicador)}, instancias);
}

bool RemotoRunGetInstanciasDatos(const QString& servidor, const QString& enganche, const QString& texto,
                                 QList<ZCInstanciaDatos>& instancias, bool indicador)
{
    // Same command as above; the text is a second parameter, in Latin-1, so characters outside
    // that set do not survive.
    return Pide(servidor, enganche, ComRun::GetInstanciasDatos, {ParametroSiNo(indicador), texto.toLatin1()},
                instancias);
}

bool RemotoRunGetInstanciasApp(const QString& servidor, const QString& enganche, QList<ZCInstanciaApp>& instancias,
                               unsigned short* error)
{
    return Pide(servidor, enganche, ComRun::GetInstanciasApp, {}, instancias, error);
}

bool RemotoRunGetInstanciasApp(const QString& servidor, const QString& enganche, const QString& texto,
                               QList<ZCInstanciaApp>& instancias)
{
    return Pide(servidor, enganche, ComRun::GetInstanciasApp, {texto.toLatin1()}, instancias);
}

bool RemotoRunGetCurrentUser(const QString& servidor, const QString& enganche, ZUser& usuario, unsigned short* error)
{
    return Pide(servidor, enganche, ComRun::GetCurrentUser, {}, usuario, error);
}
