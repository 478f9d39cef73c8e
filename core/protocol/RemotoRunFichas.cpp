/*
 * Reads, locks, adds, changes and deletes records on the server, fetches the contents of object
 * fields, and has tables and indexes rebuilt. The changes of a record go through CambiaRegistro,
 * which sends them once and can name the record; the other calls may be repeated on a new link.
 * What the server stored is read back into the caller's record by RecibeGuardado. Readings of many
 * records share RecibeFichas, which fills one record again and again and calls back after each.
 */
#include "core/protocol/RemotoRunFichas.h"

#include "core/model/ZCMapObjeto.h"
#include "core/protocol/PideConMotivo.h"
#include "core/records/NombraFicha.h"
#include "core/records/ZCRegFileInfo.h"
#include "core/records/ZCRegistro.h"
#include "core/values/ZCBuffer.h"

#include <QtEndian>

namespace {

QByteArray Tabla(const ZCRegistro& registro) { return registro.GetTabla()->GetIdentificador().GetID(); }

/// A change of a record. The server may send progress while it updates others.
unsigned short CambiaRegistro(int comando, const QString& servidor, const QString& enganche,
                              const QList<QByteArray>& parametros, const ZCRegistro& registro,
                              const LlamadaZatp::Valores& envia, const LlamadaZatp::Valores& recibe = {})
{
    // Sent once only: when a link is lost, the change may already have been made, and a second
    // request could make it twice.
    LlamadaZatp llamada(LlamadaZatp::UnaVez, GrupoRun, comando, servidor, enganche, parametros);
    // The name is given as a function, so it is worked out only if it is asked for. It refers to
    // the caller's record, which must outlive the call.
    return PideConMotivo(
        llamada, [&registro] { return NombraFicha(registro); }, envia, recibe);
}

/// The record as it is stored. A content that has been sent comes back only when it was changed there.
bool RecibeGuardado(ZCZatpBlockingSocket& socket, ZCRegistro& registro)
{
    // The copy must be taken before the answer is read, as that replaces the record.
    const ZCRegistro enviado(registro);
    socket.ReadResponse(registro);
    for (auto i = enviado.GetIteratorCamposObjeto(); i.hasNext();) {
        i.next();
        // Puts back a content that was sent and did not return. If fields 1 and 2 were modified
        // and the server returns only 2, field 1 is taken from the copy, while 2 keeps what the
        // server sent.
        if (i.value()->IsModified() && !registro.GetCampoObjeto(i.key()))
            *registro.NewCampoObjeto(i.key()) = *i.value();
    }
    return true;
}

/// The same, if it follows.
LlamadaZatp::Valores RecibeSiSigue(ZCRegistro& registro)
{
    return [&](ZCZatpBlockingSocket& socket) {
        char sigue = 0;
        socket.ReadResponse(&sigue, 1, LlamadaZatp::segundosByte);
        // Only the value 1 announces a record. With any other the call still succeeds, and the
        // record stays as the caller had it.
        return sigue != 1 || RecibeGuardado(socket, registro);
    };
}

unsigned short Regenera(int comando, const QString& servidor, const QString& enganche,
                        const ZCIdentificadorPrimario& objeto, const LlamadaZatp::Progreso& progreso)
{
    LlamadaZatp llamada(LlamadaZatp::Repite, GrupoRun, comando, servidor, enganche, {objeto.GetID()});
    // An empty function is replaced, so that callers may leave the progress out.
    llamada.m_progreso = progreso ? progreso : LlamadaZatp::SigueSinMirar;
    const unsigned short error = llamada.Pide();
    // OK is kept for a call that ended on the link it began with. One that lost its link and then
    // ended well is given as errorSocket, so callers must not take that code as proof that nothing
    // was done.
    if (error == ErrorZatp::OK && llamada.SePerdioEnlace())
        return ErrorZatp::errorSocket;
    return error;
}

} // namespace

unsigned short RemotoRunFichaLee(const QString& servidor, const QString& enganche, ZCRegistro& registro)
{
    // Copied first, because the answer is written into the same record: a repeated call must send
    // the number that was asked for, not what a broken reading left behind.
    const zdir n = registro.GetDir();
    return LlamadaZatp(LlamadaZatp::Repite, GrupoRun, ComRun::FichaLee, servidor, enganche, {Tabla(registro)})
        .Pide(EnviaValores(n), RecibeValores(registro));
}

unsigned short RemotoRunFichaDeQuien(const QString& servidor, const QString& enganche, const ZCRegistro& registro,
                                     QString& quien)
{
    return LlamadaZatp(LlamadaZatp::Repite, GrupoRun, ComRun::FichaDeQuien, servidor, enganche, {Tabla(registro)})
        .Pide(EnviaValores(registro.GetDir()), RecibeValores(quien));
}

/// As the socket reads records, without a stream for each: almost none has object values behind its bytes.
static void RecibeFicha(ZCZatpBlockingSocket& socket, ZCRegistro& registro)
{
    constexpr int cabecera = 8;
    // The length comes from the caller's record, so that must belong to the table whose records
    // are being read.
    const int longitud = registro.Longitud();
    QByteArray imagen;
    socket.ReadResponse(imagen);
    registro.Init(false);
    // The plain form is 4 bytes of number, 4 of length, the data and a closing 0, with the numbers
    // in big-endian order. For a length of 100 that makes 109 bytes. The size is tested first, so
    // the last byte and the length are looked at only when they exist.
    if (imagen.size() == cabecera + longitud + 1 && !imagen.back() &&
        qFromBigEndian<qint32>(imagen.constData() + 4) == longitud) {
        registro.SetDir(qFromBigEndian<quint32>(imagen.constData()));
        registro.SetBuffer(imagen.mid(cabecera, longitud));
        return;
    }
    // Any other form, such as a record with object values behind its bytes, goes through the
    // stream. Its version must be set before reading, as it decides how Qt types are laid out.
    QDataStream s(imagen);
    s.setVersion(VersionFlujo);
    if (!registro.LoadBinary(s))
        ZCZatpBlockingSocket::LanzaDatosDanados();
}

static LlamadaZatp::Valores RecibeFichas(ZCRegistro& registro, const std::function<void()>& leida)
{
    // Keeps references to the record and to `leida`; both must live until the call is over.
    return [&](ZCZatpBlockingSocket& socket) {
        char sigue = 0;
        // A byte other than 0 stands before each record, and a 0 ends the list, so an empty answer
        // is that single 0.
        while (socket.ReadResponse(&sigue, 1, LlamadaZatp::segundosByte), sigue != 0) {
            RecibeFicha(socket, registro);
            // The next turn overwrites the record, so its content must be used or copied in here.
            leida();
        }
        return true;
    };
}

unsigned short RemotoRunFichaMultiLee(const QString& servidor, const QString& enganche, const ZCTabladir& lista,
                                      ZCRegistro& registro, const std::function<void()>& leida)
{
    return LlamadaZatp(LlamadaZatp::Repite, GrupoRun, ComRun::FichaMultiLee, servidor, enganche, {Tabla(registro)})
        .Pide(EnviaValores(lista), RecibeFichas(registro, leida));
}

FichasPedidas::FichasPedidas(const QString& servidor, const QString& enganche, const ZCIdentificadorPrimario& tabla,
                             const ZCTabladir& lista)
    : m_lista(lista),
      m_llamada(LlamadaZatp::Repite, GrupoRun, ComRun::FichaMultiLee, servidor, enganche, {tabla.GetID()})
{
    // Starts the request before anyone waits for it, so that the caller can do other work until
    // Lee collects the answer.
    m_llamada.Adelanta(EnviaValores(m_lista));
}

unsigned short FichasPedidas::Lee(ZCRegistro& registro, const std::function<void()>& leida)
{
    // Gets the same sender as Adelanta. The record must be of the table given to the constructor,
    // as Lee does not compare them.
    return m_llamada.Pide(EnviaValores(m_lista), RecibeFichas(registro, leida));
}

unsigned short RemotoRunFichaBloqueaLee(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                        ZCRegistro& registro)
{
    // The number is copied for the same reason as in RemotoRunFichaLee: the answer goes into the
    // record that it came from.
    const zdir n = registro.GetDir();
    return LlamadaZatp(LlamadaZatp::Repite, GrupoRun, ComRun::FichaBloqueaLee, servidor, enganche,
                       {ParametroHex(transaccion), Tabla(registro)})
        .Pide(EnviaValores(n), RecibeValores(registro));
}

unsigned short RemotoRunFichaAlta(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                  ZCRegistro& registro)
{
    // After an addition the stored record always follows, without a byte before it, so it is read
    // directly and not with RecibeSiSigue.
    return CambiaRegistro(ComRun::FichaAlta, servidor, enganche, {ParametroHex(transaccion), Tabla(registro)}, registro,
                          EnviaValores(registro),
                          [&](ZCZatpBlockingSocket& socket) { return RecibeGuardado(socket, registro); });
}

unsigned short RemotoRunFichaBaja(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                  const ZCRegistro& registro, bool actualizaMaestros)
{
    QList<QByteArray> parametros{ParametroHex(transaccion), Tabla(registro)};
    // The third parameter is sent only to say no. With `actualizaMaestros` true the list stays at
    // transaction and table.
    if (!actualizaMaestros)
        parametros << ParametroSiNo(false);
    const zdir n = registro.GetDir();
    // The number is enough to delete, but the whole record is passed as well, for the name that a
    // failure may need.
    return CambiaRegistro(ComRun::FichaBaja, servidor, enganche, parametros, registro, EnviaValores(n));
}

unsigned short RemotoRunFichaModificacion(const QString& servidor, const QString& enganche, unsigned int transaccion,
                                          ZCRegistro& registro)
{
    return CambiaRegistro(ComRun::FichaModificacion, servidor, enganche, {ParametroHex(transaccion), Tabla(registro)},
                          registro, EnviaValores(registro), RecibeSiSigue(registro));
}

unsigned short RemotoRunFichaModificacionNoSegura(const QString& servidor, const QString& enganche,
                                                  ZCRegistro& registro)
{
    // No transaction is sent, so the table is the first parameter here.
    return CambiaRegistro(
        ComRun::FichaModificacionNoSegura, servidor, enganche, {Tabla(registro)}, registro,
        [&](ZCZatpBlockingSocket& socket) {
            socket.AddToEnvio(registro);
            // The old bytes come right after the new record, and the server must read them in that
            // order.
            socket.AddToEnvio(registro.GetOldBuffer().constData(), registro.GetOldBuffer().size());
            return true;
        },
        RecibeSiSigue(registro));
}

unsigned short RemotoRunExisteEnIndicesClaveUnica(const QString& servidor, const QString& enganche,
                                                  const ZCRegistro& registro, QList<ZCIdentificadorPrimario>& indices)
{
    return LlamadaZatp(LlamadaZatp::Repite, GrupoRun, ComRun::ExisteEnIndicesClaveUnica, servidor, enganche,
                       {Tabla(registro)})
        .Pide(EnviaValores(registro), [&](ZCZatpBlockingSocket& socket) {
            unsigned short n = 0;
            // Emptied inside the reader, so that a repeated call does not add to the indexes of a
            // broken one. It also means that the list is empty when the count is 0.
            indices.clear();
            for (socket.ReadResponse(n); n > 0; --n) {
                ZCIdentificadorPrimario indice;
                socket.ReadResponse(indice);
                indices << indice;
            }
            return true;
        });
}

// Object fields

unsigned short RemotoRunContGetObjeto(const QString& servidor, const QString& enganche,
                                      const ZCIdentificadorPrimario& tabla, const QString& clave, ZCBuffer& contenido)
{
    // The key is sent in Latin-1, as a parameter, so there are no values to send.
    return LlamadaZatp(LlamadaZatp::Repite, GrupoRun, ComRun::ContGetObjeto, servidor, enganche,
                       {tabla.GetID(), clave.toLatin1()})
        .Pide({}, RecibeValores(contenido));
}

unsigned short RemotoRunContMultiGetObjeto(const QString& servidor, const QString& enganche,
                                           const ZCIdentificadorPrimario& tabla, const QStringList& claves,
                                           const std::function<void(const QString& clave, const ZCBuffer&)>& leido)
{
    return LlamadaZatp(LlamadaZatp::Repite, GrupoRun, ComRun::ContMultiGetObjeto, servidor, enganche, {tabla.GetID()})
        .Pide(EnviaValores(claves), [&](ZCZatpBlockingSocket& socket) {
            char sigue = 0;
            // Here only 1 goes on, while the lists of records go on with any value but 0.
            while (socket.ReadResponse(&sigue, 1, LlamadaZatp::segundosByte), sigue == 1) {
                // New objects in each turn, so nothing of one content is left in the next. `leido`
                // gets references that end with the turn and must copy what it keeps.
                QString clave;
                ZCBuffer contenido;
                socket.ReadResponse(clave);
                socket.ReadResponse(contenido);
                leido(clave, contenido);
            }
            return true;
        });
}

// Tables

unsigned short RemotoRunUtilGetInfoTabla(const QString& servidor, const QString& enganche,
                                         const ZCIdentificadorPrimario& tabla, ZCRegFileInfo& info)
{
    return LlamadaZatp(LlamadaZatp::Repite, GrupoRun, ComRun::UtilGetInfoTabla, servidor, enganche, {tabla.GetID()})
        .Pide({}, RecibeValores(info));
}

unsigned short RemotoRunUtilRegenIndicesTabla(const QString& servidor, const QString& enganche,
                                              const ZCIdentificadorPrimario& tabla,
                                              const LlamadaZatp::Progreso& progreso)
{
    // The three rebuilding calls differ only in their command and in whether they name a table or
    // an index; how a lost link is told is settled in Regenera.
    return Regenera(ComRun::UtilRegenIndicesTabla, servidor, enganche, tabla, progreso);
}

unsigned short RemotoRunUtilRegenAreaDatosTabla(const QString& servidor, const QString& enganche,
                                                const ZCIdentificadorPrimario& tabla,
                                                const LlamadaZatp::Progreso& progreso)
{
    return Regenera(ComRun::UtilRegenAreaDatosTabla, servidor, enganche, tabla, progreso);
}

unsigned short RemotoRunUtilRegenIndiceComplejo(const QString& servidor, const QString& enganche,
                                                const ZCIdentificadorPrimario& indice,
                                                const LlamadaZatp::Progreso& progreso)
{
    return Regenera(ComRun::UtilRegenIndiceComplejo, servidor, enganche, indice, progreso);
}
