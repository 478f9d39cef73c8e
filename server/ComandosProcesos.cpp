/*
 * Runs the processes and functions of an application for a client, either while he waits, as a
 * task in the background, or as a remote function without a session of his own. For processes,
 * Prepara builds the processor with the record or list that the client sent, and Ejecuta runs it
 * and turns its outcome into success or a Rechazo. The outcome lies in the processor's m_fallo,
 * m_errorScript and m_perdidas, which the small functions on top read. ApartaErrorDeLlamado has to
 * come before the others, as it moves text from one of these to another.
 */
#include "server/ComandosProcesos.h"

#include "core/kinds/Comun.h"
#include "core/kinds/Proceso.h"
#include "core/model/ZCMapCaja.h"
#include "core/process/ProgramaProceso.h"
#include "core/process/ZCProcesadorDatosFicha.h"
#include "core/process/ZCProcesadorDatosLista.h"
#include "core/process/ZCProcesadorDatosSinOrigen.h"
#include "core/process/ZCTransaccionException.h"
#include "core/protocol/ZTareaDinamica.h"
#include "core/records/ZCFichaEnlaces.h"
#include "core/script/ZSysInfo.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/MotivoDeRegla.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCEjecucion.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

#include <QScopeGuard>

#include <utility>

// Leans on the order of the ComRun values: the commands that wait for the end must not come after
// RunProcesoLista.
static bool Espera(int comando) { return comando <= ComRun::RunProcesoLista; }

static EMIOrigenDeDatos OrigenDe(int comando)
{
    switch (comando) {
    case ComRun::RunProcesoFicha:
    case ComRun::RunProcesoFichaAsincrono: return odFicha;
    case ComRun::RunProcesoLista:
    case ComRun::RunProcesoListaAsincrono: return odLista;
    default: return odNinguno;
    }
}

// The flag's place shifts because a waiting command has its transaction in parameter 0 and the
// process in 1, while one in the background begins with the process.
static bool ConVariables(const ZCPeticion& peticion)
{
    return peticion.Parametro(Espera(peticion.comando) ? 2 : 1) == QLatin1String("v");
}

void LeeValor(ZCPeticion& peticion, OrigenProceso& origen)
{
    if (ConVariables(peticion))
        peticion.enlace.ReadResponse(origen.variables);
    if (OrigenDe(peticion.comando) != odNinguno)
        peticion.enlace.ReadResponse(origen.origen);
}

// An error that a called process has left behind does not make the main one fail: its text moves
// to the losses, under a headline with the main process's name if there is none yet. It stays
// where it is when the run was cut off, when m_fallo says something, or when the main process
// itself failed and its script language is 1. The exchange empties m_errorScript, which
// ResultadoDeProceso would otherwise take for a failure.
void ApartaErrorDeLlamado(ZCProcesador& procesador, bool bien, bool cortado)
{
    const bool propio = !bien && GetLenguajeScript(procesador.m_pMOMain) == 1;
    if (propio || cortado || !procesador.m_fallo.isEmpty() || procesador.m_errorScript.isEmpty())
        return;
    if (procesador.m_perdidas.isEmpty())
        procesador.m_perdidas =
            ZCProcesador::tr("%1: no se ha podido hacer todo.").arg(procesador.m_pMOMain->GetNombre());
    procesador.m_perdidas += QLatin1Char('\n') + std::exchange(procesador.m_errorScript, {});
}

// A run that returned true still counts as failed if it left a code or a script error.
quint16 ResultadoDeProceso(const ZCProcesador& procesador, bool bien)
{
    if (bien && !procesador.m_fallo.codigo && procesador.m_errorScript.isEmpty())
        return ErrorZatp::OK;
    // Who is told that a record was busy may try again.
    return procesador.m_fallo.codigo == ErrorZatp::errorTransaccionDeshechaPorFichaOcupada
               ? procesador.m_fallo.codigo
               : quint16(ErrorZatp::errorProceso);
}

// A plain no is a false result with nothing to explain it: no code, no text and no cut.
bool DiceQueNo(const ZCProcesador& procesador, bool bien, bool cortado)
{
    return !bien && !procesador.m_fallo.codigo && MotivoDeProceso(procesador).isEmpty() && !cortado;
}

QString MotivoDeProceso(const ZCProcesador& procesador)
{
    return procesador.m_fallo.isEmpty() ? procesador.m_errorScript : procesador.m_fallo;
}

// Comes after ApartaErrorDeLlamado, so that the text moved there is in the notice.
void AvisaDePerdidas(const ZCEjecucion& ejecucion, const ZCProcesador& procesador)
{
    if (!procesador.m_perdidas.isEmpty())
        ejecucion.GetServidor().encargos.Avisa(
            ejecucion.GetSesion()->usuario,
            procesador.m_haImportado
                ? QCoreApplication::translate("ZCEncargos", "No ha llegado todo lo que se ha leído")
                : QCoreApplication::translate("ZCEncargos", "Un proceso no lo ha podido hacer todo"),
            procesador.m_perdidas);
}

namespace {

template<class T>
void Carga(T& objeto, const QByteArray& bytes)
{
    if (!DeBytes(bytes, objeto))
        throw Rechazo{ErrorZatp::errorOperacion};
}

/// On the record as the client has it, which may differ from the stored one.
std::unique_ptr<ZCProcesador> EnFicha(ZCDatosServidor& datos, const ZCIdentificadorRef& tabla, const QByteArray& bytes)
{
    std::unique_ptr<ZCFichaEnlaces> ficha(datos.NuevaFicha(tabla));
    if (!ficha)
        return nullptr;
    Carga(*ficha->GetRegistro(), bytes);
    // The client's bytes are loaded already; from the store comes only what SetBufferOnlyVie
    // takes. A record that is not stored yet is left with the client's bytes alone.
    datos.Lee([&](ZCAccesoDatos& acceso) {
        ZCRegistro guardado(ficha->GetTabla());
        if (acceso.Tabla(ficha->GetTabla()).LeeAlmacenado(ficha->GetRegistro()->GetDir(), guardado))
            ficha->GetRegistro()->SetBufferOnlyVie(guardado.GetBuffer());
    });
    return std::make_unique<ZCProcesadorDatosFicha>(datos, ficha.release());
}

std::unique_ptr<ZCProcesador> EnLista(ZCDatosServidor& datos, const ZCIdentificadorRef& tabla, const QByteArray& bytes)
{
    std::unique_ptr<ZCFichaEnlaces> ficha(datos.NuevaFicha(tabla));
    if (!ficha)
        return nullptr;
    ZCTabladir dirs;
    Carga(dirs, bytes);
    auto lista = std::make_unique<ZCProcesadorDatosLista>(datos, ficha.release());
    lista->SetTabladir(dirs);
    return lista;
}

/// A process of the session's box, ready to run.
std::unique_ptr<ZCProcesador> Prepara(ZCDatosServidor& datos, quint32 instancia, const ZCIdentificadorPrimario& id,
                                      EMIOrigenDeDatos origen, const OrigenProceso& recibido)
{
    const ZCMapObjeto* proceso = datos.GetServidor().instancias.GetProceso(instancia, id);
    if (!proceso)
        throw Rechazo{ErrorZatp::errorNoExiste};
    ZCIdentificadorRef tabla;
    // GetOrigen also fills in tabla, which EnFicha and EnLista need. The client chose the command,
    // so its origin has to match that of the process before his bytes are read as a record or a
    // list.
    if (proceso->GetOrigen(tabla) != origen)
        throw Rechazo{ErrorZatp::errorNoCoincideOrigen};
    std::unique_ptr<ZCProcesador> procesador;
    switch (origen) {
    case odFicha: procesador = EnFicha(datos, tabla, recibido.origen); break;
    case odLista: procesador = EnLista(datos, tabla, recibido.origen); break;
    case odNinguno: procesador = std::make_unique<ZCProcesadorDatosSinOrigen>(datos, proceso); break;
    }
    if (!procesador)
        throw Rechazo{ErrorZatp::errorTablaDesconocida};
    procesador->InitObjetoMain(proceso);
    if (!recibido.variables.isEmpty())
        procesador->m_pRunVariables->LoadVariablesModificadas(recibido.variables);
    return procesador;
}

/// Runs it in the client's transaction, if he has one, or refuses the request.
void Ejecuta(ZCEjecucion& ejecucion, ZCProcesador& procesador, quint32 trn)
{
    // trn is 0 when the client has no transaction. Otherwise it must pass this test for his
    // session before the guard below exists, so that a refused number undoes nothing.
    if (trn)
        ejecucion.GetServidor().transacciones.Comprueba(trn, ejecucion.GetSesion());
    procesador.m_nTransaccion = trn;
    // He may go on in his transaction, but not with half of its work.
    auto deshace = qScopeGuard([&] { ejecucion.Deshace(trn); });
    // Has to exist before the run: its last message goes along as the reason when the process says
    // no.
    const OyenteDeMensajes oyente;
    const ProgramaProceso::Nivel nivel(false); // which still knows behind the run whether that was cut off
    bool bien = false;
    try {
        bien = procesador.EjecutarProceso(procesador.m_pMOMain, nullptr, nullptr);
    } catch (const ZCTransaccionException& excepcion) {
        throw Rechazo{excepcion.GetError(), excepcion.GetFallo()};
    }
    const bool cortado = ProgramaProceso::Este().EstaAgotado();
    ApartaErrorDeLlamado(procesador, bien, cortado);
    AvisaDePerdidas(ejecucion, procesador); // also when it says no
    // The guard is called off only for a run that came back by itself. One that was cut off or
    // threw leaves it armed, and the client's transaction is undone.
    if (!cortado)
        deshace.dismiss();
    // A run that fails ends the one that has called it, here as in the client, and that one's transaction.
    if (trn && !procesador.m_fallo.isEmpty())
        procesador.AbortarTransaccion();
    // Nor can he go on in one that the process has begun in its place.
    if (procesador.m_nTransaccion != trn)
        throw Rechazo{ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa, MotivoDeProceso(procesador)};
    // To say no is no failure. Older servers answer both with this code, so that clients call it none.
    if (DiceQueNo(procesador, bien, cortado))
        throw Rechazo{ErrorZatp::errorProceso, oyente.GetUltimo()};
    // A run that was cut off fails even if it returned true. errorProceso becomes errorOperacion
    // here, because clients read the former as a no; the code for a busy record passes unchanged.
    if (const quint16 error = ResultadoDeProceso(procesador, bien && !cortado))
        throw Rechazo{error == ErrorZatp::errorProceso ? quint16(ErrorZatp::errorOperacion) : error,
                      MotivoDeProceso(procesador)};
}

} // namespace

void ExigeInstancia(ZCPeticion& peticion)
{
    if (!peticion.sesion->instancia)
        throw Rechazo{ErrorZatp::errorNoExiste};
}

/// Whoever wants to sign in may ask for the server's version first.
static bool PideVersion(const ZCPeticion& peticion)
{
    return peticion.Parametro(2).isEmpty() && peticion.Parametro(0) == QLatin1String("ZSERVER") &&
           peticion.Parametro(1) == QLatin1String("VERSION");
}

static quint32 CompruebaUsuario(const ZCPeticion& peticion)
{
    quint32 usuario = 0;
    if (const quint16 error = peticion.servidor.usuarios.Entra(peticion.Parametro(2), peticion.Parametro(3),
                                                               peticion.enlace.GetIPRemota(), usuario))
        throw Rechazo{error};
    return usuario;
}

// Asking for the version needs no user, but then the request is held to a maximum of 1024.
// Otherwise only the refusal matters here: RunFuncionRemota checks the user again to get his id.
void ExigeUsuario(ZCPeticion& peticion)
{
    constexpr int sinValores = 1024;
    if (PideVersion(peticion))
        peticion.SetMaximo(sinValores);
    else
        CompruebaUsuario(peticion);
}

// Parameter 0 is the transaction, 1 the process, 2 the "v" that asks for the variables back. The
// reply holds the returned value, the variables if asked for, one byte for the kind of output (0
// none, 1 record, 2 list) and, unless that is 0, the output's bytes.
void RunProceso(ZCPeticion& peticion, const OrigenProceso& recibido)
{
    enum { sinSalida, conFicha, conLista };
    ZCEjecucion ejecucion(peticion.servidor, peticion.sesion, &peticion.enlace);
    const std::unique_ptr<ZCProcesador> procesador =
        Prepara(ejecucion, peticion.sesion->instancia, ZCIdentificadorPrimario(peticion.Parametro(1)),
                OrigenDe(peticion.comando), recibido);
    Ejecuta(ejecucion, *procesador, peticion.Numero(0));

    // The reply is made from copies, since the processor and its run end with this function.
    ZCDato valor = procesador->m_datoRetorno;
    QByteArray variables;
    if (ConVariables(peticion))
        procesador->m_pRunVariables->SaveVariablesModificadas(variables);
    QByteArray salida;
    int que = sinSalida;
    // qobject_cast gives null for a null pointer too, so a process without output stays at
    // sinSalida.
    if (const auto ficha = qobject_cast<ZCProcesadorFicha*>(procesador->m_pProcesadorSalida)) {
        que = conFicha;
        salida = EnBytes(*ficha->GetFicha()->GetRegistro());
    } else if (const auto lista = qobject_cast<ZCProcesadorLista*>(procesador->m_pProcesadorSalida)) {
        que = conLista;
        salida = EnBytes(lista->GetTabladir());
    }
    peticion.RespondeCon(
        [valor, conVariables = ConVariables(peticion), variables, que, salida](ZCZatpBlockingSocket& e) {
            e.AddToEnvio(valor);
            if (conVariables)
                e.AddToEnvio(variables);
            e.AddToEnvio(que, 1);
            if (que != sinSalida)
                e.AddToEnvio(salida);
        });
}

void RunProcesoAsincrono(ZCPeticion& peticion, const OrigenProceso& recibido)
{
    ZCServidor& servidor = peticion.servidor;
    const quint32 instancia = peticion.sesion->instancia;
    const ZCIdentificadorPrimario id(peticion.Parametro(0));
    const EMIOrigenDeDatos origen = OrigenDe(peticion.comando);
    ZTareaDinamica tarea;
    {
        // Refused at once, if it is to be.
        ZCEjecucion ejecucion(servidor, peticion.sesion, nullptr);
        // A trial: it throws what is wrong with the request while the client still listens, and
        // lends the task its name. Nothing of it is run, and the task prepares a processor of its
        // own, as this one ends with the block.
        const std::unique_ptr<ZCProcesador> procesador = Prepara(ejecucion, instancia, id, origen, recibido);
        tarea.m_nombre = procesador->m_pMOMain->GetNombre();
        tarea.m_objeto = ZCIdentificadorTotal(moProceso, procesador->m_pMOMain->GetFullID());
    }
    // Captured by the task's function, and so held for as long as that exists.
    const std::shared_ptr<const void> retenido = peticion.Retiene();
    servidor.encargos.Encarga(
        peticion.sesion->Raiz()->enganche, peticion.sesion->usuario, tarea,
        [&servidor, sesion = peticion.sesion, instancia, id, origen, recibido, retenido](std::atomic<int>& porCiento) {
            ZCEncargos::Resultado resultado;
            try {
                ZCEjecucion ejecucion(servidor, sesion, nullptr);
                const std::unique_ptr<ZCProcesador> procesador = Prepara(ejecucion, instancia, id, origen, recibido);
                // Declared after the processor, so it runs before that is destroyed, also when
                // Ejecuta throws. The catch below sees only the code; the reason has been saved by
                // then.
                const auto motivo = qScopeGuard([&] { resultado.motivo = MotivoDeProceso(*procesador); });
                QObject::connect(
                    procesador.get(), &ZCProcesador::progressChanged, procesador.get(),
                    [&porCiento](int n) { porCiento = n; }, Qt::DirectConnection);
                Ejecuta(ejecucion, *procesador, 0);
            } catch (const Rechazo& rechazo) {
                resultado.error = rechazo.error;
            }
            // errorProceso is a process that said no, which is no failure. A real one counts as
            // cut off if the server's runs are closed by then, and gets the general phrase for its
            // code when it left no reason, as when Prepara throws.
            const bool falla = resultado.error && resultado.error != ErrorZatp::errorProceso;
            resultado.cortado = falla && servidor.marchas.EstanCerradas();
            if (falla && resultado.motivo.isEmpty())
                resultado.motivo = GetFraseErrorZatp(resultado.error);
            return resultado;
        });
}

// Parameters 0 and 1 name the application and the function, 2 and 3 go to the sign-in. The order
// matters: first the user, then the application, then his right to it, and only then is the
// function looked up. One that exists but may not be run remotely gets the same answer as one that
// does not exist.
void RunFuncionRemota(ZCPeticion& peticion, const QList<ZCDato>& parametros)
{
    if (PideVersion(peticion)) {
        ZSysInfo sistema;
        sistema.InitBasica();
        peticion.Responde(ZCDato(sistema.getZintraVersion()));
        return;
    }
    ZCServidor& servidor = peticion.servidor;
    const quint32 usuario = CompruebaUsuario(peticion);
    ZCEjecucion ejecucion(servidor, usuario, peticion.enlace.GetIPRemota(), &peticion.enlace);
    quint32 instancia = 0;
    const ZCMapCaja* caja =
        servidor.instancias.GetAplicacion(ZCIdentificadorPrimario(peticion.Parametro(0)), instancia);
    if (!caja)
        throw Rechazo{ErrorZatp::errorInstanciaDesconocida};
    if (!servidor.usuarios.PuedeInstancia(usuario, instancia, false))
        throw Rechazo{ErrorZatp::errorNoAutorizado};
    // Set only after PuedeInstancia has agreed, and before the function runs in this session.
    ejecucion.GetSesion()->derecho = instancia;
    const ZCMapObjeto* funcion = caja->GetObjeto(moFuncion, ZCIdentificadorPrimario(peticion.Parametro(1)));
    if (!funcion || !funcion->TieneEstilo(eoEjecutableEnRemoto))
        throw Rechazo{ErrorZatp::errorNoExiste};
    ZCDato valor;
    ZCProcesadorDatosSinOrigen procesador(ejecucion, funcion);
    // A run that was stopped counts as failed whatever it returned. Unlike in Ejecuta, the refusal
    // carries only the code and errorProceso stays as it is.
    const bool bien = procesador.EjecutaFuncion(parametros, valor) && !ejecucion.EstaParada();
    ApartaErrorDeLlamado(procesador, bien, ejecucion.EstaParada());
    AvisaDePerdidas(ejecucion, procesador);
    if (const quint16 error = ResultadoDeProceso(procesador, bien))
        throw Rechazo{error};
    peticion.Responde(valor);
}
