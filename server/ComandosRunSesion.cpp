/*
 * Connects a session with an instance of an application or of its data, and serves what it then
 * asks for besides records: changes and mail, transactions and variables. Conecta checks the right
 * with GetDerecho and writes the instance, the right and the starting point for changes into the
 * session, and later requests rest on these. ControlRefresco reports from that point on and moves
 * it forward, and variables are found by way of the instance. A transaction that ends may hand
 * locks on to another one, which GetRelevo works out.
 */
#include "server/ComandosRunSesion.h"

#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/FicherosAdjuntos.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/records/ZCMultiTabladir.h"
#include "server/ComandosAdmin.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServidor.h"

// Instances

/// The instance whose right lets the user into one: that one, or another through which he has come and which inherits
/// it. 0 when he may not.
static quint32 GetDerecho(const ZCPeticion& peticion, quint32 numero, bool deDatos)
{
    // The user's own right goes first; failing that, the chain of sessions is climbed. If he came
    // through instance 5 and that inherits 8, connecting to 8 gives the right noted for the
    // session of 5, which is thus carried on through further steps.
    if (peticion.servidor.usuarios.PuedeInstancia(peticion.sesion->usuario, numero, deDatos))
        return numero;
    for (const ZCSesion* s = peticion.sesion.get(); s; s = s->padre.get())
        if (s->instancia && peticion.servidor.instancias.Hereda(s->instancia, numero))
            return s->derecho;
    return 0;
}

/// Those that the user may run, of one solution if a name is given.
template<class T>
static QList<T> Accesibles(ZCPeticion& peticion, const QList<T>& todas, const QString& solucion)
{
    QList<T> accesibles;
    // An empty name lets all solutions through; the type of the list tells whether a right to data
    // or to an application is asked for.
    for (const T& instancia : todas)
        if ((solucion.isEmpty() || instancia.m_solucion == solucion) &&
            GetDerecho(peticion, instancia.m_numero, std::is_same_v<T, ZCInstanciaDatos>))
            accesibles.append(instancia);
    return accesibles;
}

void GetInstanciasDatos(ZCPeticion& peticion)
{
    peticion.Responde(Accesibles(peticion, peticion.servidor.instancias.GetDatos(), peticion.Parametro(1)));
}

void GetInstanciasApp(ZCPeticion& peticion)
{
    peticion.Responde(Accesibles(peticion, peticion.servidor.instancias.GetApps(), peticion.Parametro(0)));
}

ZCInstanciaApp BuscaAplicacion(ZCPeticion& peticion, const QString& ruta)
{
    // The last part that is not empty counts: /ventas/caja/ gives caja.
    const QString nombre = ruta.section(QLatin1Char('/'), -1, -1, QString::SectionSkipEmpty);
    const auto cajas = peticion.servidor.LeeCajas();
    QList<ZCInstanciaApp> parecidas; // people type it, and no window tells them which letters are large
    for (const ZCInstanciaApp& instancia : Accesibles(peticion, peticion.servidor.instancias.GetApps(), QString())) {
        const QStringList nombres{instancia.m_caja->GetAlias(), instancia.m_idCaja, instancia.m_nombre};
        // The search goes on after a match that differs in case, as an exact one further on wins.
        // Two such lookalikes without an exact match are refused as unknown.
        if (nombres.contains(nombre))
            return instancia;
        if (nombres.contains(nombre, Qt::CaseInsensitive))
            parecidas.append(instancia);
    }
    if (parecidas.size() == 1)
        return parecidas.first();
    throw Rechazo{ErrorZatp::errorInstanciaDesconocida};
}

template<class Caja, class Instancia>
static void Conecta(ZCPeticion& peticion, Instancia instancia)
{
    constexpr bool deDatos = std::is_same_v<Caja, ZCMapCajaDatos>;
    const quint32 derecho = GetDerecho(peticion, instancia.m_numero, deDatos);
    if (!derecho)
        throw Rechazo{ErrorZatp::errorNoAutorizado};
    ZCServidor& servidor = peticion.servidor;
    if constexpr (deDatos)
        instancia.m_carpeta = servidor.instancias.GetLugar(instancia.m_idCaja);
    quint32 build = 0;
    QByteArray datos = servidor.instancias.GetCaja(instancia.m_numero, build);
    // Build 0 never counts as up to date, so the whole box is sent then, as it is to a client who
    // names another build.
    const bool actual = build && build == peticion.Numero(2);
    QStringList adjuntos;
    if (actual) {
        Caja vacia;
        vacia.SetIdentificador(QString());
        vacia.SetBuild(0, instancia.m_caja->GetFechaBuild()); // whether it is that build, or another of the same number
        QByteArray bytes;
        QDataStream s(&bytes, QIODevice::WriteOnly);
        vacia.SaveBinary(s);
        datos = qCompress(bytes);
    } else {
        adjuntos = servidor.cajas.GetAdjuntos(instancia.m_solucion);
    }
    const bool propia = peticion.SiNo(1);
    const Sesion sesion =
        propia ? servidor.sesiones.Abre(ZCSesion::Run, peticion.sesion->usuario, peticion.sesion->ip, peticion.sesion)
               : peticion.sesion;
    // The client starts reading from here on, so ControlRefresco has to report only what changes
    // later.
    sesion->refresco = servidor.cambios.GetUltimo();
    sesion->deDatos = deDatos;
    sesion->derecho = derecho;
    sesion->instancia = instancia.m_numero;
    // This comes after the fields are filled, because the session is judged as it will be used; on
    // refusal it is closed, be it the new one or the one that asks.
    if (const quint16 error = servidor.GetImpedimento(*sesion)) { // who takes the right away from now on finds it
        servidor.sesiones.Cierra(sesion);
        throw Rechazo{error};
    }

    peticion.RespondeCon(
        [&servidor, propia, enganche = sesion->enganche, instancia, datos, adjuntos](ZCZatpBlockingSocket& s) {
            // Only a new session has to be told its enganche; otherwise the answer begins with the
            // instance.
            if (propia)
                s.AddToEnvio(enganche);
            s.AddToEnvio(instancia);
            s.AddToEnvio(datos);
            for (const QString& nombre : adjuntos)
                EnviaFicheroAdjunto(s, nombre, servidor.cajas.GetPathAdjunto(instancia.m_solucion, nombre));
            EnviaFinFicherosAdjuntos(s);
        });
}

void ReConectar(ZCPeticion& peticion)
{
    // Nobody installs another version between what is read here and the session that uses it.
    const auto cajas = peticion.servidor.LeeCajas();
    ZCInstanciaDatos datos;
    ZCInstanciaApp app;
    // The command decides which kind of instance is looked up, and the caja type given to Conecta
    // has to match it.
    if (peticion.comando == ComRun::ReConectarDatos && peticion.servidor.instancias.Busca(peticion.Numero(0), datos))
        Conecta<ZCMapCajaDatos>(peticion, datos);
    else if (peticion.comando == ComRun::ReConectarApp && peticion.servidor.instancias.Busca(peticion.Numero(0), app))
        Conecta<ZCMapCajaAplicacion>(peticion, app);
    else
        throw Rechazo{ErrorZatp::errorInstanciaDesconocida};
}

void ControlRefresco(ZCPeticion& peticion, const QList<ZCZatpMail>& enviados)
{
    const QList<ZCZatpMail> recibidos = IntercambiaCorreo(peticion, enviados);
    if (!peticion.sesion->deDatos) {
        peticion.Responde(recibidos);
        return;
    }
    const auto cajas = peticion.servidor.LeeCajas();
    const QMap<quint32, ZCIdentificadorPrimario> tablas =
        peticion.servidor.instancias.GetTablas(peticion.sesion->instancia);
    quint64 hasta = 0;
    const QMap<quint32, ZCTabladir> cambiados =
        peticion.servidor.cambios.GetDesde(*peticion.sesion, QSet<quint32>(tablas.keyBegin(), tablas.keyEnd()), hasta);
    // The mark is moved on with the answer and not here: with refresco 40 and hasta 47, a request
    // that breaks off before that leaves 40, and the next one gets the same changes again.
    peticion.AlResponder([sesion = peticion.sesion, hasta] { sesion->refresco = hasta; });
    ZCMultiTabladir cambios;
    for (auto it = cambiados.begin(); it != cambiados.end(); ++it)
        *cambios.GetTabladir(tablas.value(it.key())) = *it;
    peticion.Responde(cambios, recibidos);
}

// Transactions

/// Its name is for whoever reads the requests; nothing of it is kept.
void TrnIni(ZCPeticion& peticion, const QString&)
{
    peticion.Responde(peticion.servidor.transacciones.Inicia(peticion.sesion));
}

/// A table that the session does not know hands nothing on, nor does a transaction that is not open or somebody else's.
/// They keep nobody from ending his own.
static Relevo GetRelevo(const ZCPeticion& peticion)
{
    Relevo relevo;
    // Parameter 0 is the transaction that ends, 1 the one that takes over, and from 2 on come
    // pairs of table and record. Six parameters make two pairs; a last one without a partner is
    // passed over.
    if (peticion.parametros.size() < 2)
        return relevo;
    relevo.siguiente = peticion.Numero(1);
    try {
        peticion.servidor.transacciones.Comprueba(relevo.siguiente, peticion.sesion);
    } catch (const Rechazo&) {
        return {};
    }
    const auto cajas = peticion.servidor.LeeCajas();
    const QMap<quint32, ZCIdentificadorPrimario> tablas =
        peticion.servidor.instancias.GetTablas(peticion.sesion->instancia);
    // For a table that the map does not hold, key gives 0, and the pair is left out.
    for (int i = 2; i + 1 < peticion.parametros.size(); i += 2)
        if (const quint32 tabla = tablas.key(ZCIdentificadorPrimario(peticion.Parametro(i))))
            relevo.cerraduras.append(CerraduraFicha(tabla, peticion.Numero(i + 1)));
    return relevo;
}

void TrnFin(ZCPeticion& peticion)
{
    peticion.servidor.transacciones.Finaliza(peticion.Numero(0), peticion.sesion, {}, GetRelevo(peticion));
}

void TrnAbort(ZCPeticion& peticion)
{
    peticion.servidor.transacciones.Aborta(peticion.Numero(0), peticion.sesion, GetRelevo(peticion));
}

void TrnNumeroOperaciones(ZCPeticion& peticion)
{
    peticion.Responde(peticion.servidor.transacciones.GetOperaciones(peticion.Numero(0), peticion.sesion));
}

void TrnVuelve(ZCPeticion& peticion)
{
    peticion.servidor.transacciones.VuelveA(peticion.Numero(0), peticion.sesion, peticion.Numero(1));
}

// Variables

static ZCIdentificadorRef Variable(const ZCPeticion& peticion)
{
    ZCInstanciaDatos instancia;
    ZCIdentificadorRef ref;
    // The reference joins the box of the session's data instance with the name sent; the name is
    // composed only once that instance has been found.
    if (!peticion.servidor.instancias.Busca(peticion.sesion->instancia, instancia) ||
        !ref.Componer(instancia.m_idCaja, ZCIdentificadorPrimario(peticion.Parametro(0))))
        throw Rechazo{ErrorZatp::errorNoExiste};
    return ref;
}

static int Elemento(const ZCPeticion& peticion)
{
    // -1 stands for no element, by a missing parameter or by a "-", which keeps the place when a
    // third one follows. The cap keeps a large number from turning negative: 4294967295 becomes
    // 2147483647, not -1.
    return peticion.parametros.size() > 1 && peticion.Parametro(1) != QLatin1String("-")
               ? int(std::min(peticion.Numero(1, 10), 0x7fffffffu))
               : -1;
}

void VariableGet(ZCPeticion& peticion)
{
    ZCDato valor;
    ZCBaseDatos::ConexionLectora lectura(peticion.servidor.base);
    if (!ZCAccesoDatos(peticion.servidor, lectura, peticion.sesion)
             .GetVariable(Variable(peticion), Elemento(peticion), valor))
        throw Rechazo{ErrorZatp::errorNoExiste};
    peticion.Responde(valor);
}

void VariableSet(ZCPeticion& peticion, const ZCDato& valor)
{
    ZCAccesoDatos::Escribe(peticion.servidor, peticion.sesion, 0, [&](ZCAccesoDatos& acceso) {
        ZCDato actual;
        const bool siHay = peticion.parametros.size() > 2; // compared and written in one step
        // The third parameter is the digest of the value that the client expects; if another one
        // is stored, nothing is written. When the variable cannot be read there is nothing to
        // compare, and EscribeVariable decides.
        if (siHay && acceso.GetVariable(Variable(peticion), Elemento(peticion), actual) &&
            ResumenDato(actual) != peticion.Parametro(2).toLatin1())
            throw Rechazo{ErrorZatp::errorOperacion};
        if (!acceso.EscribeVariable(0, Variable(peticion), Elemento(peticion), valor))
            throw Rechazo{ErrorZatp::errorNoExiste};
    });
}
