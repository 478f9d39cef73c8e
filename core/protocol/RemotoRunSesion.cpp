/*
 * Turns the requests of a client session into calls of the protocol: a command of GrupoRun with
 * its parameters goes out on one line, values may follow it, and the answer is read back in a
 * fixed order. The public functions choose the command and whether it may be repeated; shared
 * templates do the work for those that differ only in the type of an object. Nothing is kept here
 * between calls, so the caller holds the session identifier and the transaction number that
 * RemotoRunTrnIni returns and passes them to the later calls. The refresh takes another path,
 * through the mail manager.
 */
#include "core/protocol/RemotoRunSesion.h"

#include "core/protocol/FicherosAdjuntos.h"
#include "core/protocol/LlamadaZatp.h"
#include "core/protocol/PideConMotivo.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "core/records/ZCMultiTabladir.h"
#include "core/records/ZCRegistro.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/values/Flujo.h"

#include <QCryptographicHash>

namespace {

// Common to both kinds of instance, which differ in the command and in the type of the
// description. The answer is one stream without marks between its parts, so the reads must keep
// this order: identifier, description, box, attached files. The addresses come from the socket
// itself and take nothing from the stream.
template<class Instancia>
unsigned short ReConecta(int comando, const QString& servidor, const QString& enganche, unsigned int numero,
                         bool nuevoEnganche, unsigned int build, const QString& carpetaAdjuntos, Instancia& instancia,
                         ConexionInstancia& conexion, ZCProgressModalDialog* progreso)
{
    LlamadaZatp llamada(LlamadaZatp::Repite, GrupoRun, comando, servidor, enganche,
                        {ParametroHex(numero), ParametroSiNo(nuevoEnganche), ParametroHex(build)});
    return llamada.Pide({}, [&](ZCZatpBlockingSocket& socket) {
        conexion.ipRemota = socket.GetIPRemota();
        conexion.ipLocal = socket.GetIPLocal();
        // Must depend on the same flag that was sent as a parameter. Reading an identifier that
        // was not asked for would take the start of the description in its place. Without the flag
        // `conexion.enganche` stays as the caller left it.
        if (nuevoEnganche)
            socket.ReadResponse(conexion.enganche);
        socket.ReadResponse(instancia);
        socket.ReadResponseCaja(conexion.caja, progreso);
        RecibeFicherosAdjuntos(socket, carpetaAdjuntos);
        return true;
    });
}

// A negative index leaves the parameter out instead of sending it: -1 gives the identifier alone,
// 3 gives the identifier and "3". The index goes in decimal, not through ParametroHex as the
// transaction numbers do.
QList<QByteArray> ParametrosVariable(const ZCIdentificadorPrimario& variable, int indice)
{
    if (indice < 0)
        return {variable.GetID()};
    return {variable.GetID(), QByteArray::number(indice)};
}

// Announces whether a block of variables comes among the values; the block itself is sent by
// EnviaOrigen. The pointer decides, not the size: an empty block that is not null is announced and
// sent too, so both functions must test the same thing.
QByteArray ParametroVariables(const QByteArray* variables) { return variables ? "v" : "0"; }

/// `origen` is null or what the process starts from.
template<class Origen>
LlamadaZatp::Valores EnviaOrigen(const QByteArray* variables, const Origen* origen)
{
    // The copy takes the pointers, not what they point to, so both objects must live until the
    // call has been made. The variables go before the origin, and a null pointer sends nothing at
    // all, not an empty value.
    return [=](ZCZatpBlockingSocket& socket) {
        if (variables)
            socket.AddToEnvio(*variables);
        if (origen)
            socket.AddToEnvio(*origen);
        return true;
    };
}

/// Reads into the object, or past it when there is none.
template<class T>
void RecibeSiHay(ZCZatpBlockingSocket& socket, T* objeto)
{
    // What the server sends has to be taken from the stream even if nobody wants it, so it goes
    // into this throwaway buffer.
    QByteArray nadie;
    if (objeto)
        socket.ReadResponse(*objeto);
    else
        socket.ReadResponse(nadie);
}

// Runs a process and waits for its result. The answer brings the result, then the changed
// variables if a block was sent, then a byte that tells what else follows: 1 a record, 2 a list,
// any other value nothing. The block is both input and output: the caller's own buffer is sent and
// then overwritten.
template<class Origen>
unsigned short Ejecuta(int comando, const QString& servidor, const QString& enganche, unsigned int transaccion,
                       const ZCIdentificadorPrimario& proceso, const Origen* origen, QByteArray* variables,
                       ZCDato& resultado, ZCRegistro* ficha, ZCTabladir* lista)
{
    LlamadaZatp llamada(LlamadaZatp::UnaVez, GrupoRun, comando, servidor, enganche,
                        {ParametroHex(transaccion), proceso.GetID(), ParametroVariables(variables)});
    return PideConMotivo(llamada, {}, EnviaOrigen(variables, origen), [&](ZCZatpBlockingSocket& socket) {
        constexpr char sigueFicha = 1, sigueLista = 2;
        constexpr int segundos = 60;
        char que = 0;
        socket.ReadResponse(resultado);
        if (variables)
            socket.ReadResponse(*variables);
        // The byte, not the command or the pointers of the caller, decides what is read next. A
        // process started from a list may return a record: with 1, `ficha` is filled and `lista`
        // is left untouched.
        socket.ReadResponse(&que, 1, segundos);
        if (que == sigueFicha)
            RecibeSiHay(socket, ficha);
        else if (que == sigueLista)
            RecibeSiHay(socket, lista);
        return true;
    });
}

// Leaves a process in the queue without reading any value back, so the code answers for the
// request and not for what the process does later. For the same reason the variables are const
// here, and there is no transaction among the parameters.
template<class Origen>
unsigned short Encola(int comando, const QString& servidor, const QString& enganche, const QString& engancheRaiz,
                      const ZCIdentificadorPrimario& proceso, const Origen* origen, const QByteArray* variables)
{
    return LlamadaZatp(LlamadaZatp::UnaVez, GrupoRun, comando, servidor, enganche,
                       {proceso.GetID(), ParametroVariables(variables), engancheRaiz.toLatin1()})
        .Pide(EnviaOrigen(variables, origen));
}

// Goes through the mail manager instead of Pide, because the mail is exchanged within this same
// call. What the manager returns is turned by Codigo into a code like those of the other
// functions. `recibe` stays empty when no values are expected besides the mail.
unsigned short Refresca(const QString& servidor, const QString& enganche, bool esRaiz,
                        const LlamadaZatp::Valores& recibe = {})
{
    LlamadaZatp llamada(LlamadaZatp::UnaVez, GrupoRun, ComRun::ControlRefresco, servidor, enganche);
    return LlamadaZatp::Codigo(GetGestorZMailClient()->Intercambia(llamada, esRaiz, recibe));
}

// A null with a type: the templates deduce Origen from this argument, which a bare nullptr would
// not allow. The record type is only nominal, since nothing is sent for a null origin.
const ZCRegistro* const ningunRegistro = nullptr;

} // namespace

unsigned short RemotoRunReConectarDatos(const QString& servidor, const QString& enganche, unsigned int instancia,
                                        bool nuevoEnganche, unsigned int build, const QString& carpetaAdjuntos,
                                        ZCInstanciaDatos& descripcion, ConexionInstancia& conexion,
                                        ZCProgressModalDialog* progreso)
{
    return ReConecta(ComRun::ReConectarDatos, servidor, enganche, instancia, nuevoEnganche, build, carpetaAdjuntos,
                     descripcion, conexion, progreso);
}

unsigned short RemotoRunReConectarApp(const QString& servidor, const QString& enganche, unsigned int instancia,
                                      bool nuevoEnganche, unsigned int build, const QString& carpetaAdjuntos,
                                      ZCInstanciaApp& descripcion, ConexionInstancia& conexion,
                                      ZCProgressModalDialog* progreso)
{
    return ReConecta(ComRun::ReConectarApp, servidor, enganche, instancia, nuevoEnganche, build, carpetaAdjuntos,
                     descripcion, conexion, progreso);
}

unsigned short RemotoRunIsEngancheActivo(const QString& servidor, const QString& enganche)
{
    // No values are read; the code is the whole answer.
    return LlamadaZatp(LlamadaZatp::Repite, GrupoRun, ComRun::IsEngancheActivo, servidor, enganche).Pide();
}

unsigned short RemotoRunControlRefrescoDatos(const QString& servidor, const QString& enganche, bool esRaiz,
                                             ZCMultiTabladir& cambios)
{
    return Refresca(servidor, enganche, esRaiz, RecibeValores(cambios));
}

unsigned short RemotoRunControlRefrescoApp(const QString& servidor, const QString& enganche, bool esRaiz)
{
    return Refresca(servidor, enganche, esRaiz);
}

// Transactions

unsigned short RemotoRunTrnIni(const QString& servidor, const QString& enganche, const QString& nombre,
                               unsigned int& transaccion)
{
    return LlamadaZatp(LlamadaZatp::Repite, GrupoRun, ComRun::TrnIni, servidor, enganche)
        .Pide(EnviaValores(nombre), RecibeValores(transaccion));
}

// Parameters common to commit and abort: the transaction, then the next one, then pairs of table
// and record number. Without a next transaction the locks in `relevo.fichas` are ignored, even if
// there are some.
static QList<QByteArray> ParametrosFin(const QString& enganche, unsigned int transaccion, const RelevoTrn& relevo)
{
    QList<QByteArray> parametros{ParametroHex(transaccion)};
    if (!relevo.siguiente)
        return parametros;
    parametros.append(ParametroHex(relevo.siguiente));
    constexpr int cabecera = 5; // the command and the line feed
    // Room left in the line for the pairs, with one separator counted for each parameter. An
    // identifier of 20 characters and two numbers of 2 take 5 + 20 + 1 + 3 + 3 = 32 from the
    // maximum; a table of 8 characters with a number of 2 then takes 12 more.
    int queda = ZCZatpBlockingSocket::maximoLinea - cabecera - enganche.size() - 1;
    for (const QByteArray& parametro : qAsConst(parametros))
        queda -= parametro.size() + 1;
    for (const auto& [tabla, n] : relevo.fichas) {
        const QByteArray id = tabla.GetID(), numero = ParametroHex(n);
        queda -= id.size() + numero.size() + 2;
        // Checked before adding, so that a table never goes without its number. A pair that fills
        // the line exactly still goes in; the first that does not fit ends the list, and later
        // ones are not tried even if they are shorter.
        if (queda < 0)
            break;
        parametros << id << numero;
    }
    return parametros;
}

unsigned short RemotoRunTrnFin(const QString& servidor, const QString& enganche, unsigned int transaccion,
                               const RelevoTrn& relevo)
{
    // Sent once, so after a lost link the caller cannot tell from the code whether the commit was
    // done.
    return LlamadaZatp(LlamadaZatp::UnaVez, GrupoRun, ComRun::TrnFin, servidor, enganche,
                       ParametrosFin(enganche, transaccion, relevo))
        .Pide();
}

unsigned short RemotoRunTrnAbort(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                 const RelevoTrn& relevo)
{
    LlamadaZatp llamada(LlamadaZatp::Repite, GrupoRun, ComRun::TrnAbort, servidor, enganche,
                        ParametrosFin(enganche, transaccion, relevo));
    // An unknown transaction counts as done only if this very call lost its link. Without that
    // loss the number was wrong from the start, and the caller gets the error.
    const unsigned short error = llamada.Pide();
    // It was done the first time, and only the answer was lost.
    return error == ErrorZatp::errorTransaccionDesconocida && llamada.SePerdioEnlace()
               ? static_cast<unsigned short>(ErrorZatp::OK)
               : error;
}

unsigned short RemotoRunTrnNumeroOperaciones(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                             unsigned int& operaciones)
{
    // The count serves as a mark for RemotoRunTrnVuelve: if it is 4 before some work and 7 after
    // it, going back to 4 undoes the last three.
    return LlamadaZatp(LlamadaZatp::Repite, GrupoRun, ComRun::TrnNumeroOperaciones, servidor, enganche,
                       {ParametroHex(transaccion)})
        .Pide({}, RecibeValores(operaciones));
}

unsigned short RemotoRunTrnVuelve(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                  unsigned int operaciones)
{
    // Can be repeated because it names the count to return to and not how many to undo: going back
    // to 4 a second time changes nothing.
    return LlamadaZatp(LlamadaZatp::Repite, GrupoRun, ComRun::TrnVuelve, servidor, enganche,
                       {ParametroHex(transaccion), ParametroHex(operaciones)})
        .Pide();
}

// Variables

unsigned short RemotoRunVariableGet(const QString& servidor, const QString& enganche,
                                    const ZCIdentificadorPrimario& variable, int indice, ZCDato& valor)
{
    return LlamadaZatp(LlamadaZatp::Repite, GrupoRun, ComRun::VariableGet, servidor, enganche,
                       ParametrosVariable(variable, indice))
        .Pide({}, RecibeValores(valor));
}

// Hashes the binary form of the value into 64 hexadecimal digits, short and without spaces, so it
// fits as a parameter whatever the size of the value. The stream version is fixed because another
// one could write the same value with other bytes and so give another digest.
QByteArray ResumenDato(const ZCDato& valor)
{
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    valor.SaveBinary(s);
    return QCryptographicHash::hash(datos, QCryptographicHash::Sha256).toHex();
}

unsigned short RemotoRunVariableSet(const QString& servidor, const QString& enganche,
                                    const ZCIdentificadorPrimario& variable, int indice, const ZCDato& valor,
                                    const ZCDato* esperado)
{
    QList<QByteArray> parametros = ParametrosVariable(variable, indice);
    if (esperado) {
        // The dash holds the place of the index, so that the digest is always the third parameter:
        // identifier, "-", digest for a simple variable, and identifier, "3", digest for element
        // 3.
        if (indice < 0)
            parametros += "-";
        parametros += ResumenDato(*esperado);
    }
    return LlamadaZatp(LlamadaZatp::Repite, GrupoRun, ComRun::VariableSet, servidor, enganche, parametros)
        .Pide(EnviaValores(valor));
}

// Processes

unsigned short RemotoRunProcesoSinOrigen(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                         const ZCIdentificadorPrimario& proceso, QByteArray* variables,
                                         ZCDato& resultado, ZCRegistro* ficha, ZCTabladir* lista)
{
    return Ejecuta(ComRun::RunProcesoSinOrigen, servidor, enganche, transaccion, proceso, ningunRegistro, variables,
                   resultado, ficha, lista);
}

unsigned short RemotoRunProcesoFicha(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                     const ZCIdentificadorPrimario& proceso, const ZCRegistro& origen,
                                     QByteArray* variables, ZCDato& resultado, ZCRegistro* ficha, ZCTabladir* lista)
{
    return Ejecuta(ComRun::RunProcesoFicha, servidor, enganche, transaccion, proceso, &origen, variables, resultado,
                   ficha, lista);
}

unsigned short RemotoRunProcesoLista(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                     const ZCIdentificadorPrimario& proceso, const ZCTabladir& origen,
                                     QByteArray* variables, ZCDato& resultado, ZCRegistro* ficha, ZCTabladir* lista)
{
    // `origen` is only sent and `lista` only received.
    return Ejecuta(ComRun::RunProcesoLista, servidor, enganche, transaccion, proceso, &origen, variables, resultado,
                   ficha, lista);
}

unsigned short RemotoRunProcesoSinOrigenAsincrono(const QString& servidor, const QString& enganche,
                                                  const QString& engancheRaiz, const ZCIdentificadorPrimario& proceso,
                                                  const QByteArray* variables)
{
    return Encola(ComRun::RunProcesoSinOrigenAsincrono, servidor, enganche, engancheRaiz, proceso, ningunRegistro,
                  variables);
}

unsigned short RemotoRunProcesoFichaAsincrono(const QString& servidor, const QString& enganche,
                                              const QString& engancheRaiz, const ZCIdentificadorPrimario& proceso,
                                              const ZCRegistro& origen, const QByteArray* variables)
{
    // The origin is needed only during this call; the caller may change or destroy it afterwards,
    // even if the process has not run yet.
    return Encola(ComRun::RunProcesoFichaAsincrono, servidor, enganche, engancheRaiz, proceso, &origen, variables);
}

unsigned short RemotoRunProcesoListaAsincrono(const QString& servidor, const QString& enganche,
                                              const QString& engancheRaiz, const ZCIdentificadorPrimario& proceso,
                                              const ZCTabladir& origen, const QByteArray* variables)
{
    return Encola(ComRun::RunProcesoListaAsincrono, servidor, enganche, engancheRaiz, proceso, &origen, variables);
}
