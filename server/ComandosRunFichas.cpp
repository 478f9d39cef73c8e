/*
 * Reads, locks, adds, changes and deletes records for a session, delivers contents of object
 * fields, and rebuilds the indexes and contents of a table. TablaDe finds the table that a request
 * names in the session's instance. Records that are read are laid out by ImagenFicha, and lists of
 * them go out through EnviaFichas in portions. Adding and changing run through Guarda: it works on
 * a copy of what was sent, lets the table apply its rules within Escribe, and gives back the
 * record as it came out. A refusal is thrown as a Rechazo.
 */
#include "server/ComandosRunFichas.h"

#include "core/model/ZCMapObjeto.h"
#include "core/records/ZCRegFileInfo.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/ZCBuffer.h"
#include "server/ConversionRegistros.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

#include <QtEndian>

#include <algorithm>
#include <functional>

void LeeValor(ZCPeticion& peticion, RegistroConViejo& registro)
{
    // As long as the buffer of the record, which stands behind its number.
    constexpr int cabecera = 8;
    peticion.enlace.ReadResponse(registro.bytes);
    const quint32 n = registro.bytes.size() < cabecera ? ~0u : qFromBigEndian<quint32>(registro.bytes.constData() + 4);
    // Bytes 4 to 7 of the record give the length of its buffer, and the old one is as long. Of 120
    // bytes received, 8 are header, so a length above 112 is taken for damaged data before room is
    // made for it.
    if (n > quint32(registro.bytes.size() - cabecera))
        ZCZatpBlockingSocket::LanzaDatosDanados();
    registro.viejo.resize(int(n));
    peticion.enlace.ReadResponse(registro.viejo.data(), int(n), 60);
}

const ZCMapObjeto* TablaDe(const ZCPeticion& peticion, int parametro)
{
    return peticion.servidor.instancias.GetTabla(peticion.sesion->instancia,
                                                 ZCIdentificadorPrimario(peticion.Parametro(parametro)));
}

static ZCRegistro Registro(const ZCMapObjeto* tabla, const QByteArray& bytes)
{
    ZCRegistro registro(tabla);
    if (!DeBytes(bytes, registro))
        throw Rechazo{ErrorZatp::errorOperacion};
    return registro;
}

// Reading

QByteArray ImagenFicha(quint32 n, const QByteArray& bytes)
{
    // The number and the length take four bytes each, highest byte first, then come the buffer and
    // a closing zero byte: a buffer of 20 bytes gives an image of 29. Each byte must be written
    // here, as the array starts uninitialized.
    constexpr int cabecera = 8;
    QByteArray imagen(cabecera + bytes.size() + 1, Qt::Uninitialized);
    qToBigEndian(n, imagen.data());
    qToBigEndian(quint32(bytes.size()), imagen.data() + 4);
    std::copy(bytes.begin(), bytes.end(), imagen.data() + cabecera);
    imagen.back() = '\0'; // no object values
    return imagen;
}

QByteArray LeeFicha(ZCConexion& conexion, const TablaGuardada& tabla, quint32 n)
{
    const QByteArray bytes = LeeBytes(conexion, tabla.lee, n);
    // Null means that there is no such record; an empty array would pass.
    if (bytes.isNull())
        throw Rechazo{ErrorZatp::errorFichaInexistente};
    return bytes;
}

/// Numbers that ascend and lie close together: reading what lies between them, too, is faster than asking for each.
static bool SonSeguidos(const quint32* desde, const quint32* hasta)
{
    constexpr quint32 huecos = 2;
    // The numbers 10, 11, 14 span 4, less than 3 * 2, and are read in one go; 10 and 20 span 10,
    // not less than 2 * 2, and are read singly. Equal neighbours count as not ascending, and the
    // first test keeps an empty list from being looked into.
    return hasta - desde > 1 && std::adjacent_find(desde, hasta, std::greater_equal<quint32>()) == hasta &&
           hasta[-1] - desde[0] < quint32(hasta - desde) * huecos;
}

void LeeFichas(ZCConexion& conexion, const QString& sqlLee, const QString& sqlLeeEntre, const quint32* desde,
               const quint32* hasta, const std::function<void(quint32 n, const QByteArray& bytes)>& f)
{
    if (SonSeguidos(desde, hasta)) {
        // Rows and wanted numbers are walked side by side, so the rows have to come in ascending
        // order. With 10, 11, 14 wanted and 10, 12, 14 stored, 10 is handed on, row 12 moves the
        // wanted number past 11 to 14, and row 14 is handed on.
        ZCConsulta filas(conexion, sqlLeeEntre, desde[0], hasta[-1]);
        while (desde < hasta && filas.Siguiente()) {
            const quint32 n = filas.Numero(0);
            while (desde < hasta && *desde < n)
                ++desde;
            if (desde < hasta && *desde == n)
                f(n, filas.Bytes(1));
        }
        return;
    }
    // Here the order of the list is kept, and a number that it holds twice is read twice.
    for (; desde < hasta; ++desde) {
        const QByteArray bytes = LeeBytes(conexion, sqlLee, *desde);
        if (!bytes.isNull())
            f(*desde, bytes);
    }
}

void EnviaFichas(ZCServidor& servidor, ZCZatpBlockingSocket& s, const QString& sqlLee, const QString& sqlLeeEntre,
                 const ZCTabladir& lista)
{
    constexpr unsigned int deUnaVez = 500;
    const quint32* const numeros = lista.GetDirs().constData();
    // 1200 numbers go out as 500, 500 and 200. Each portion is read by its own connection, so a
    // record may change between two of them.
    for (unsigned int i = 0; i < lista.count(); i += deUnaVez) {
        QVector<QByteArray> fichas;
        {
            // The block ends the connection before the records are handed to the socket, so that a
            // slow client does not keep it open.
            ZCBaseDatos::ConexionLectora lectura(servidor.base, true);
            LeeFichas(lectura, sqlLee, sqlLeeEntre, numeros + i, numeros + std::min(i + deUnaVez, lista.count()),
                      [&](quint32 n, const QByteArray& bytes) { fichas.append(ImagenFicha(n, bytes)); });
        }
        for (const QByteArray& ficha : qAsConst(fichas)) {
            s.AddToEnvio(1, 1);
            s.AddToEnvio(ficha);
        }
    }
    s.AddToEnvio(0, 1);
}

void FichaLee(ZCPeticion& peticion, quint32 n)
{
    const TablaGuardada* tabla = peticion.servidor.instancias.GetTabla(TablaDe(peticion, 0));
    ZCBaseDatos::ConexionLectora lectura(peticion.servidor.base);
    peticion.Responde(ImagenFicha(n, LeeFicha(lectura, *tabla, n)));
}

void FichaDeQuien(ZCPeticion& peticion, quint32 n)
{
    const TablaGuardada* tabla = peticion.servidor.instancias.GetTabla(TablaDe(peticion, 0));
    ZUser usuario;
    // The record itself is not read: the lock, made of table and number, leads to the user. What
    // Busca returns is not looked at; if it finds nobody, the answer is the name that stands in
    // usuario then.
    peticion.servidor.usuarios.Busca(peticion.servidor.transacciones.GetUsuario(CerraduraFicha(tabla->id, n)), usuario);
    peticion.Responde(usuario.m_nombre);
}

void FichaMultiLee(ZCPeticion& peticion, const ZCTabladir& lista)
{
    const TablaGuardada* tabla = peticion.servidor.instancias.GetTabla(TablaDe(peticion, 0));
    peticion.RespondeCon([&servidor = peticion.servidor, lee = tabla->lee, entre = tabla->leeEntre,
                          lista](ZCZatpBlockingSocket& s) { EnviaFichas(servidor, s, lee, entre, lista); });
}

QByteArray BloqueaYLee(ZCPeticion& peticion, quint32 trn, const TablaGuardada& tabla, quint32 n)
{
    // The lock comes first and the connection after it, so that the record is read as it stands
    // once the wait is over.
    peticion.servidor.transacciones.CierraConEspera(trn, peticion.sesion, CerraduraFicha(tabla.id, n));
    ZCBaseDatos::ConexionLectora lectura(peticion.servidor.base);
    return LeeFicha(lectura, tabla, n);
}

void FichaBloqueaLee(ZCPeticion& peticion, quint32 n)
{
    const TablaGuardada* tabla = peticion.servidor.instancias.GetTabla(TablaDe(peticion, 1));
    peticion.Responde(ImagenFicha(n, BloqueaYLee(peticion, peticion.Numero(0), *tabla, n)));
}

// Writing

static void Escribe(ZCPeticion& peticion, quint32 trn, const std::function<void(ZCAccesoDatos&)>& f)
{
    ZCAccesoDatos::Escribe(peticion.servidor, peticion.sesion, trn, f, ZCAccesoDatos::CualquierHilo);
}

/// The rules of the table tell what was wrong.
[[noreturn]] static void Rechaza(const ZCRegistro& registro)
{
    // A table that says no without naming an error still gives the client a definite one,
    // errorOperacion.
    const quint16 error = registro.GetError() ? registro.GetError() : quint16(ErrorZatp::errorOperacion);
    throw Rechazo{error, FalloDe(error)};
}

/// Of the contents that the client has sent, the answer carries only those that a trigger has changed: large ones would
/// take as long on their way back.
static void MarcaCambiados(const ZCServerTabla& tabla, ZCRegistro& guardado, const ZCRegistro& pedido)
{
    // Only fields that the client has sent are looked at; an object that a trigger puts into
    // another field keeps the mark it has.
    for (auto i = pedido.GetIteratorCamposObjeto(); i.hasNext();) {
        i.next();
        const ZCCampoObjeto& suyo = *i.value();
        if (!guardado.GetCampoObjeto(i.key())) // replaced by way of another record
            tabla.CargaObjeto(guardado, i.key());
        if (ZCCampoObjeto* objeto = guardado.GetCampoObjeto(i.key()))
            objeto->SetModified(objeto->GetTipo() != suyo.GetTipo() || objeto->GetFormato() != suyo.GetFormato() ||
                                objeto->GetContenido() != suyo.GetContenido());
    }
}

/// The client learns from the answer what he has written; only when a trigger has changed it since, by way of another
/// record, is he told of it like everybody else.
static void SetPropia(ZCAccesoDatos& acceso, const ZCServerTabla& tabla, const ZCRegistro& guardado)
{
    ZCRegistro ahora(guardado.GetPunteroDiseno());
    // A record that cannot be read back, because a trigger has deleted it, is not marked either.
    if (tabla.LeeAlmacenado(guardado.GetDir(), ahora) && ahora == guardado)
        acceso.SetPropia(tabla.GetGuardada().id, guardado.GetDir());
}

/// Stores what a client has sent as `f` does it, and answers what has come of that.
template<class F>
static ZCRegistro Guarda(ZCPeticion& peticion, quint32 trn, const ZCRegistro& pedido, F f)
{
    ZCRegistro guardado(pedido);
    Escribe(peticion, trn, [&](ZCAccesoDatos& acceso) {
        // Each call starts afresh from the request, so that nothing an earlier one has changed in
        // guardado is stored.
        guardado = pedido;
        ZCServerTabla& tabla = acceso.Tabla(pedido.GetTabla());
        if (!f(tabla, acceso.GetTransaccion(), guardado))
            Rechaza(guardado);
        // This goes before MarcaCambiados, which may load objects into guardado and sets their
        // marks: the comparison needs the record as the table left it.
        SetPropia(acceso, tabla, guardado);
        MarcaCambiados(tabla, guardado, pedido);
    });
    return guardado;
}

void FichaAlta(ZCPeticion& peticion, const QByteArray& bytes)
{
    const ZCRegistro pedido = Registro(TablaDe(peticion, 1), bytes);
    peticion.Responde(
        Guarda(peticion, peticion.Numero(0), pedido, [](ZCServerTabla& tabla, quint32 trn, ZCRegistro& registro) {
            return tabla.AgregarRegistro(trn, &registro);
        }));
}

void FichaBaja(ZCPeticion& peticion, quint32 n)
{
    const ZCMapObjeto* tabla = TablaDe(peticion, 1);
    // Only a plain 0 turns it off; anything else counts as yes.
    const bool actualiza = peticion.Parametro(2) != QLatin1String("0");
    Escribe(peticion, peticion.Numero(0), [&](ZCAccesoDatos& acceso) {
        ZCServerTabla& suya = acceso.Tabla(tabla);
        // Locked before it is read, so that nobody changes the record between reading and deleting
        // it.
        suya.Bloquea(n);
        ZCRegistro registro(tabla);
        registro.SetDir(n);
        if (!suya.LeerRegistro(registro) || !suya.BorrarRegistro(acceso.GetTransaccion(), &registro, actualiza))
            Rechaza(registro);
        acceso.SetPropia(suya.GetGuardada().id, n);
    });
}

static void RespondeModificada(ZCPeticion& peticion, const ZCRegistro& guardado)
{
    // The answer gets a copy of its own, so that it does not depend on how long guardado lives.
    peticion.RespondeCon([registro = guardado](ZCZatpBlockingSocket& s) {
        s.AddToEnvio(1, 1);
        s.AddToEnvio(registro);
    });
}

void FichaModificacion(ZCPeticion& peticion, const QByteArray& bytes)
{
    const ZCRegistro pedido = Registro(TablaDe(peticion, 1), bytes);
    const auto modifica = [&](ZCServerTabla& tabla, quint32 trn, ZCRegistro& registro) {
        // Nothing tells what the client has read, so only the lock keeps others' changes.
        if (!tabla.EstaBloqueadaDesde(registro.GetDir(), peticion.servidor.transacciones.GetMomento()))
            throw Rechazo{ErrorZatp::errorFichaLibre};
        // The request brings only the new contents, so the old ones are taken from the stored
        // record before ModificarRegistro gets it.
        ZCRegistro antes(registro.GetPunteroDiseno());
        if (tabla.LeeAlmacenado(registro.GetDir(), antes))
            registro.SetBufferOnlyVie(antes.GetBuffer());
        return tabla.ModificarRegistro(trn, &registro);
    };
    RespondeModificada(peticion, Guarda(peticion, peticion.Numero(0), pedido, modifica));
}

void FichaModificacionNoSegura(ZCPeticion& peticion, const RegistroConViejo& recibido)
{
    ZCRegistro pedido = Registro(TablaDe(peticion, 0), recibido.bytes);
    pedido.SetBufferOnlyVie(recibido.viejo);
    // There is no transaction, hence the 0 below, and the client need not have locked anything:
    // the record is locked here, for this write. Its old contents are those that the client sends,
    // where FichaModificacion takes the stored ones.
    const auto modifica = [](ZCServerTabla& tabla, quint32 trn, ZCRegistro& registro) {
        tabla.Bloquea(registro.GetDir());
        return tabla.ModificarRegistro(trn, &registro, false);
    };
    RespondeModificada(peticion, Guarda(peticion, 0, pedido, modifica));
}

void ExisteEnIndicesClaveUnica(ZCPeticion& peticion, const QByteArray& bytes)
{
    const ZCMapObjeto* tabla = TablaDe(peticion, 0);
    ZCRegistro registro = Registro(tabla, bytes);
    ZCBaseDatos::ConexionLectora lectura(peticion.servidor.base, true);
    ZCAccesoDatos acceso(peticion.servidor, lectura, peticion.sesion);
    QList<ZCMapObjeto*> indices;
    acceso.Tabla(tabla).ExisteEnIndicesClaveUnica(registro, indices);
    // The identifiers are taken out now, so that the answer does not depend on the objects behind
    // the pointers.
    QList<ZCIdentificadorPrimario> ids;
    for (const ZCMapObjeto* indice : qAsConst(indices))
        ids.append(indice->GetIdentificador());
    peticion.RespondeCon([ids](ZCZatpBlockingSocket& s) {
        s.AddToEnvio(quint16(ids.size()));
        for (const ZCIdentificadorPrimario& id : ids)
            s.AddToEnvio(id);
    });
}

// Contents of object fields

void ContGetObjeto(ZCPeticion& peticion)
{
    const TablaGuardada* tabla = peticion.servidor.instancias.GetTabla(TablaDe(peticion, 0));
    ZCBaseDatos::ConexionLectora lectura(peticion.servidor.base);
    const QByteArray contenido = LeeContenido(lectura, tabla->id, peticion.Parametro(1));
    // An empty content is a valid answer; only null stands for a missing one.
    if (contenido.isNull())
        throw Rechazo{ErrorZatp::errorNoExiste};
    peticion.Responde(contenido);
}

void ContMultiGetObjeto(ZCPeticion& peticion, const QStringList& claves)
{
    const TablaGuardada* tabla = peticion.servidor.instancias.GetTabla(TablaDe(peticion, 0));
    peticion.RespondeCon([&servidor = peticion.servidor, id = tabla->id, claves](ZCZatpBlockingSocket& s) {
        for (const QString& clave : claves) {
            // The contents are read one by one, each by a connection that ends before the content
            // is handed to the socket. A missing one is left out without an error, so each goes
            // with its key, and a byte 0 closes the list.
            const QByteArray contenido = [&] {
                ZCBaseDatos::ConexionLectora lectura(servidor.base);
                return LeeContenido(lectura, id, clave);
            }();
            if (contenido.isNull())
                continue;
            s.AddToEnvio(1, 1);
            s.AddToEnvio(clave);
            s.AddToEnvio(contenido);
        }
        s.AddToEnvio(0, 1);
    });
}

// Tables

void UtilGetInfoTabla(ZCPeticion& peticion)
{
    const ZCMapObjeto* tabla = TablaDe(peticion, 0);
    const TablaGuardada* guardada = peticion.servidor.instancias.GetTabla(tabla);
    ZCRegFileInfo info;
    ZCRegFileInfo::CalculaFilename(0, tabla->GetIdentificador().GetTexto(), info.m_fichero);
    info.m_estado = 1;
    // Both figures come from ultimo, and no records are counted: with 41 they are 42 and 41.
    info.m_siguiente = qint32(guardada->ultimo + 1);
    info.m_numero = qint32(guardada->ultimo);
    peticion.Responde(info);
}

void UtilRegenIndicesTabla(ZCPeticion& peticion)
{
    const ZCMapObjeto* tabla = TablaDe(peticion, 0);
    ZCBaseDatos::Escritura escritura(peticion.servidor.base);
    ZCAccesoDatos acceso(peticion.servidor, escritura, peticion.sesion);
    const TablaGuardada& guardada = acceso.Tabla(tabla).GetGuardada();
    const ZCBaseDatos::ConMemoria conMemoria(peticion.servidor.base, escritura);
    int dicho = -1;
    acceso.Tabla(tabla).RegeneraIndices([&](zdir n) {
        // With ultimo 200, record 100 gives 49 and record 200 gives 99, so a hundred is not
        // announced before Confirma. The 1 avoids a division by zero in an empty table, and 64
        // bits keep the product from overflowing once the numbers pass some 43 million.
        const int porCiento = int(99 * quint64(n) / std::max(guardada.ultimo.load(), 1u));
        if (porCiento != dicho)
            peticion.Progreso(dicho = porCiento, QStringLiteral("2")); // all indexes in one pass
        return true;
    });
    escritura.Confirma();
}

void UtilRegenAreaDatosTabla(ZCPeticion& peticion)
{
    // Contents that no record names any more are all that can be amiss: the database looks after the rest.
    const ZCMapObjeto* tabla = TablaDe(peticion, 0);
    const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla);
    ZCBaseDatos::Escritura escritura(peticion.servidor.base);
    ZCAccesoDatos acceso(peticion.servidor, escritura, peticion.sesion);
    const quint32 id = acceso.Tabla(tabla).GetGuardada().id;
    // First the keys still in use are gathered, then the contents with other keys are deleted.
    // Both happen within one Escritura, so that no record gets a new content in between.
    QSet<QString> usadas;
    ZCRegistro registro(diseno);
    acceso.Tabla(tabla).RecorreAlmacenados([&](zdir, const QByteArray& bytes) {
        registro.SetBuffer(bytes);
        for (int i = 0; i < diseno->NumeroCampos(); ++i)
            if (diseno->GetCampo(i).EsObjeto()) {
                QString clave;
                registro.GetCampo(i, clave);
                usadas.insert(clave);
            }
    });
    // Conserved values may name contents that no record names; left out here, those would be
    // deleted below.
    for (const ValoresConservados& conservados : LeeConservados(escritura, id))
        for (const ValorConservado& conservado : conservados)
            usadas.insert(conservado.valor.GetTexto());
    peticion.Progreso(50, QStringLiteral("C"));
    // Contents marked as muerto are not touched here.
    const QString todas = QStringLiteral("SELECT clave FROM contenidos WHERE tabla=? AND muerto=0");
    for (const QString& clave : LeeTextos(escritura, todas, id))
        if (!usadas.contains(clave))
            ZCConsulta(escritura, QStringLiteral("DELETE FROM contenidos WHERE tabla=? AND clave=?"), id, clave);
    escritura.Confirma();
}
