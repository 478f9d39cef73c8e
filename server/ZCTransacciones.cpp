/*
 * Keeps transactions whose changes go into the database at once, together with entries in the
 * table deshacer that can take them back. Ending one deletes its entries; undoing one applies them
 * backwards. Locks live in memory: m_cerradas tells who holds each, m_suyas what each transaction
 * holds, m_esperan who waits for whom, and m_colas where they sleep. One mutex guards all of this,
 * and where the writing lock of the database is needed too, that one is taken first. Locks are let
 * go after the database has confirmed, so that nobody builds on a change that may still be undone.
 */
#include "server/ZCTransacciones.h"

#include "core/values/Flujo.h"
#include "server/Rechazo.h"

#include <QDataStream>

#include <algorithm>
#include <cstring>
#include <utility>

// The first limits a whole wait. The second is how often a waiter with locks of its own looks
// whether it holds up others, and how long it may do so.
constexpr std::chrono::milliseconds esperaMaxima(1000), esperaDeOtros(50);
constexpr int abiertasPorCuenta = 5000; // of which people have one or two for each window

Cerradura CerraduraFicha(quint32 tabla, quint32 n)
{
    // Eight raw bytes, table and number, which Recupera copies back into two numbers.
    const quint32 numeros[] = {tabla, n};
    return Cerradura(reinterpret_cast<const char*>(numeros), sizeof numeros);
}

/// Never as long as that of a record.
Cerradura CerraduraClave(quint32 indice, const QByteArray& clave)
{
    // Letter, at least one digit and seven characters of padding make nine bytes even with an
    // empty key, against eight for a record; Recupera tells them apart by size alone. The colon
    // ends the number, so that the beginning for index 1 does not match the locks of index 12.
    return 'k' + QByteArray::number(indice) + ":      " + clave;
}

Cerradura CerraduraCodigo(quint32 indice, const QByteArray& clave)
{
    return 'c' + QByteArray::number(indice) + ":      " + clave;
}

Cerradura CerraduraVariable(const QString& variable, int indice)
{
    return 'v' + QByteArray::number(indice) + ":      " + variable.toUtf8();
}

void ZCTransacciones::Carga()
{
    ZCBaseDatos::Escritura escritura(m_base);
    Carga(escritura);
    for (ZCConsulta filas(escritura, QStringLiteral("SELECT orden, trn FROM finalizadas ORDER BY orden"));
         filas.Siguiente();) {
        // They come in rising order, so m_orden is left at the highest and AnotaFinal goes on from
        // there.
        m_orden = filas.Numero(0);
        m_finalizadas.Anota(filas.Numero(1));
    }
    escritura.Confirma();
}

void ZCTransacciones::Carga(ZCConexion& conexion) { DeshaceTodas(conexion); }

void ZCTransacciones::Recupera(ZCConexion& conexion)
{
    // Gets a bare connection and not an Escritura, so it opens and confirms the transaction of the
    // database itself.
    conexion.Haz(QStringLiteral("BEGIN"));
    QVector<CambioDeshacible> cambios = DeshaceTodas(conexion);
    conexion.Haz(QStringLiteral("COMMIT"));
    QVector<quint32> abiertas;
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        for (const auto& t : m_abiertas)
            abiertas.append(t.first);
        // The database may have lost the last changes with the entries that take them back, but others have seen them.
        for (const QSet<Cerradura>& suyas : qAsConst(m_suyas))
            for (const Cerradura& cerradura : suyas) {
                quint32 numeros[2];
                // Locks of keys, codes and variables are longer and are passed over. One with the
                // numbers 3 and 7 is reported as a change of record 7 in table 3, even if no entry
                // for it was left.
                if (cerradura.size() != sizeof numeros)
                    continue;
                std::memcpy(numeros, cerradura.constData(), sizeof numeros);
                cambios.append({CambioDeshacible::Ficha, numeros[0], numeros[1], {}});
            }
    }
    // Done after the block, since Olvida takes the mutex itself.
    for (quint32 trn : qAsConst(abiertas))
        Olvida(trn);
    AvisaDeshechas(cambios);
}

QVector<CambioDeshacible> ZCTransacciones::DeshaceTodas(ZCConexion& conexion)
{
    QVector<CambioDeshacible> cambios;
    for (quint32 trn : LeeNumeros(conexion, QStringLiteral("SELECT DISTINCT trn FROM deshacer"))) {
        const QVector<CambioDeshacible> suyos = DeshaceEnBase(conexion, trn);
        AnotaVariables(trn, suyos);
        cambios += suyos;
    }
    // A removed content carries the number of its transaction in muerto. With all of them undone,
    // no mark has an owner any more, and the content is valid again.
    conexion.Haz(QStringLiteral("UPDATE contenidos SET muerto=0 WHERE muerto<>0"));
    return cambios;
}

quint32 ZCTransacciones::NuevoNumero()
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    // Zero means "nobody" in the tables of locks, so it is not given out. A number still open or
    // remembered as ended is passed over too, or De could take one transaction for another.
    do
        ++m_ultima;
    while (!m_ultima || m_abiertas.count(m_ultima) || EsFinal(m_ultima));
    return m_ultima;
}

quint32 ZCTransacciones::Inicia(const Sesion& sesion)
{
    // Taken before the lock below, as NuevoNumero locks the same mutex.
    const quint32 trn = NuevoNumero();
    const std::lock_guard<std::mutex> cierre(m_mutex);
    if (sesion->cerrada) // or else AbortaDe comes later, and finds it
        throw Rechazo{ErrorZatp::errorTestigoEnganche};
    const auto suyas = std::count_if(m_abiertas.begin(), m_abiertas.end(),
                                     [&sesion](const auto& t) { return t.second.sesion->usuario == sesion->usuario; });
    if (suyas >= abiertasPorCuenta)
        throw Rechazo{ErrorZatp::errorOperacion};
    // The entry is made after both checks, so a refused start leaves nothing behind but a skipped
    // number.
    m_abiertas[trn].sesion = sesion;
    return trn;
}

// The caller holds m_mutex, and the reference is good for as long as it does. A transaction that
// waits to be undone is refused like one that does not exist.
const ZCTransacciones::Transaccion& ZCTransacciones::De(quint32 trn, const Sesion& sesion) const
{
    const auto it = m_abiertas.find(trn);
    // The sessions of one login work on the data of several instances together.
    if (it == m_abiertas.end() || it->second.porDeshacer || it->second.sesion->Raiz() != sesion->Raiz())
        throw Rechazo{EsFinal(trn) ? ErrorZatp::errorTransaccionFinalizada : ErrorZatp::errorTransaccionDesconocida};
    return it->second;
}

void ZCTransacciones::Comprueba(quint32 trn, const Sesion& sesion) const
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    De(trn, sesion);
}

quint32 ZCTransacciones::GetOperaciones(quint32 trn, const Sesion& sesion) const
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    return De(trn, sesion).operaciones;
}

bool ZCTransacciones::QuitaSiVacia(quint32 trn, const Sesion& sesion)
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    const Transaccion& suya = De(trn, sesion);
    // escrita is set by Anota before the operation is counted, so a first write still under way
    // keeps the transaction from passing for empty.
    return !suya.escrita && !suya.operaciones && m_abiertas.erase(trn);
}

void ZCTransacciones::Finaliza(quint32 trn, const Sesion& sesion, const std::function<void(ZCConexion&)>& junto,
                               const Relevo& relevo)
{
    // Nothing was written, so the database is not touched; what is left to do is to pass on or
    // free its locks.
    if (QuitaSiVacia(trn, sesion)) {
        Olvida(trn, &m_vacias, relevo);
        return;
    }
    m_base.EnTanda([&] {
        // Whoever writes in it at the same time comes before this, or finds it closed.
        ZCBaseDatos::Escritura escritura(m_base, ZCBaseDatos::Escritura::Asegurada);
        Comprueba(trn, sesion);
        // Without these entries nothing can take the changes back. They go in the same write as
        // the removed contents, the note of the end and what junto adds, so all of it holds or
        // none.
        ZCConsulta(escritura, QStringLiteral("DELETE FROM deshacer WHERE trn=?"), trn);
        ZCConsulta(escritura, QStringLiteral("DELETE FROM contenidos WHERE muerto=?"), trn);
        AnotaFinal(escritura, trn);
        if (junto)
            junto(escritura);
        escritura.Confirma();
        Olvida(trn, &m_finalizadas, relevo);
    });
    m_base.Asegura();
}

void ZCTransacciones::AnotaFinal(ZCConexion& conexion, quint32 trn)
{
    constexpr quint32 deUnaVez = 100;
    ZCConsulta(conexion, QStringLiteral("INSERT INTO finalizadas (orden, trn) VALUES (?, ?)"), ++m_orden, trn);
    // Old notes are cleared at every hundredth end, and up to 99 more than finalesRecordados may
    // stay meanwhile. The wider type lets the bound fall below zero, which deletes nothing, where
    // an unsigned one would wrap round.
    if (m_orden % deUnaVez == 0)
        ZCConsulta(conexion, QStringLiteral("DELETE FROM finalizadas WHERE orden<=?"),
                   qint64(m_orden) - finalesRecordados);
}

void ZCTransacciones::Aborta(quint32 trn, const Sesion& sesion, const Relevo& relevo)
{
    Comprueba(trn, sesion);
    // Deshace answers false for a transaction that is gone; the second check turns that into the
    // proper error.
    if (!Deshace(trn, 0, 0, relevo)) // it has come to its end meanwhile
        Comprueba(trn, sesion);
}

void ZCTransacciones::VuelveA(quint32 trn, const Sesion& sesion, quint32 operaciones)
{
    // operaciones is how many are to remain: with 5 done and 3 asked for, steps 4 and 5 are
    // undone. With 5 or more asked for there is nothing to do.
    if (operaciones < GetOperaciones(trn, sesion) && !Deshace(trn, operaciones + 1))
        Comprueba(trn, sesion); // it has come to its end meanwhile
}

void ZCTransacciones::AbortaDe(const Sesion& sesion)
{
    AbortaSi([&sesion](const Sesion& suya) { return suya == sesion; });
}

void ZCTransacciones::AbortaAbandonadas()
{
    constexpr std::chrono::minutes silencioMaximo(1);
    AbortaSi([silencioMaximo](const Sesion& suya) { return suya->Raiz()->GetSilencio() > silencioMaximo; });
}

void ZCTransacciones::AbortaSi(const std::function<bool(const Sesion&)>& sobra)
{
    QVector<quint32> suyas;
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        // Those whose undoing has failed before are taken along whatever sobra says, so each call
        // tries them again. The numbers are collected first because Deshace needs the mutex.
        for (const auto& t : m_abiertas)
            if (t.second.porDeshacer || sobra(t.second.sesion))
                suyas.append(t.first);
    }
    for (quint32 trn : qAsConst(suyas))
        Deshace(trn);
}

void ZCTransacciones::CierraConEspera(quint32 trn, const Sesion& sesion, const Cerradura& cerradura)
{
    Comprueba(trn, sesion);
    // Set once, before the loop, so that several rounds share one time limit.
    const auto llegada = Reloj::now();
    for (;;) {
        try {
            // Espera only reports that the lock was free; another may have taken it since, so
            // taking it is tried anew in each round.
            Cierra(trn, cerradura);
            break;
        } catch (const FichaOcupada& ocupada) {
            if (!Espera(trn, ocupada.cerradura, llegada))
                throw Rechazo{Ocupada(trn, ocupada.cerradura)};
        }
    }
    // The transaction may have ended during the wait. The lock would then belong to a number that
    // nobody ends any more.
    SueltaSiCerrada(trn);
}

quint32 ZCTransacciones::Anota(ZCConexion& conexion, quint32 trn, const QVector<CambioDeshacible>& cambios)
{
    quint32 paso = 0;
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        const auto it = m_abiertas.find(trn);
        if (it == m_abiertas.end()) // ended by another request meanwhile
            throw Rechazo{ErrorZatp::errorTransaccionDesconocida};
        it->second.escrita = true;
        // The step is numbered but not yet counted; Cuenta does that. After 3 operations all
        // entries noted before the next count bear step 4, and are undone together.
        paso = it->second.operaciones + 1;
    }
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    for (const CambioDeshacible& cambio : cambios) {
        // LeeCambios must read the same fields in the same order. The difference between null and
        // empty bytes matters, as Deshaz goes by it.
        s << quint8(cambio.que) << cambio.id << cambio.n << cambio.bytes;
        if (cambio.que == CambioDeshacible::Variable)
            s << cambio.variable;
    }
    ZCConsulta(conexion, QStringLiteral("INSERT INTO deshacer (trn, paso, datos) VALUES (?, ?, ?)"), trn, paso, datos);
    return paso;
}

void ZCTransacciones::Cuenta(quint32 trn)
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    const auto it = m_abiertas.find(trn);
    if (it != m_abiertas.end())
        ++it->second.operaciones;
}

void EscribeVariable(ZCConexion& conexion, const QString& variable, int indice, const QByteArray& valor)
{
    // Null means that there is no such variable. An empty value that is not null is stored.
    if (valor.isNull())
        ZCConsulta(conexion, QStringLiteral("DELETE FROM variables WHERE variable=? AND indice=?"), variable, indice);
    else
        ZCConsulta(conexion,
                   QStringLiteral("INSERT INTO variables (variable, indice, valor) VALUES (?, ?, ?) "
                                  "ON CONFLICT (variable, indice) DO UPDATE SET valor=excluded.valor"),
                   variable, indice, valor);
}

static void Deshaz(ZCConexion& conexion, const CambioDeshacible& cambio)
{
    const QString tabla = QString::number(cambio.id);
    switch (cambio.que) {
    case CambioDeshacible::Ficha:
        // Null bytes say that the record did not exist before, so it is deleted. The last number
        // of the table is raised to it where it is lower: after record 12 has been undone, ultimo
        // is at least 12.
        if (cambio.bytes.isNull()) {
            ZCConsulta(conexion, QStringLiteral("DELETE FROM r%1 WHERE n=?").arg(tabla), cambio.n);
            // Clients remember the number.
            ZCConsulta(conexion, QStringLiteral("UPDATE tablas SET ultimo=? WHERE id=? AND ultimo<?"), cambio.n,
                       cambio.id, cambio.n);
        } else {
            ZCConsulta(conexion,
                       QStringLiteral("INSERT INTO r%1 (n, datos) VALUES (?, ?) "
                                      "ON CONFLICT (n) DO UPDATE SET datos=excluded.datos")
                           .arg(tabla),
                       cambio.n, cambio.bytes);
        }
        break;
    case CambioDeshacible::ClavePuesta:
        // The number is compared as well, so that a key which belongs to another record by now is
        // left alone.
        ZCConsulta(conexion, QStringLiteral("DELETE FROM k%1 WHERE clave=? AND n=?").arg(tabla), cambio.bytes,
                   cambio.n);
        break;
    case CambioDeshacible::ClaveQuitada:
        ZCConsulta(conexion,
                   QStringLiteral("INSERT INTO k%1 (clave, n) VALUES (?, ?) ON CONFLICT (clave) DO NOTHING").arg(tabla),
                   cambio.bytes, cambio.n);
        break;
    case CambioDeshacible::ContenidoPuesto:
        ZCConsulta(conexion, QStringLiteral("DELETE FROM contenidos WHERE tabla=? AND clave=?"), cambio.id,
                   QString::fromLatin1(cambio.bytes));
        break;
    case CambioDeshacible::ContenidoQuitado:
        // Removal had only marked the content, so clearing the mark is enough to bring it back.
        ZCConsulta(conexion, QStringLiteral("UPDATE contenidos SET muerto=0 WHERE tabla=? AND clave=?"), cambio.id,
                   QString::fromLatin1(cambio.bytes));
        break;
    case CambioDeshacible::Variable: EscribeVariable(conexion, cambio.variable, int(cambio.n), cambio.bytes); break;
    }
}

static QVector<CambioDeshacible> LeeCambios(const QByteArray& datos)
{
    QVector<CambioDeshacible> cambios;
    QDataStream s(datos);
    s.setVersion(VersionFlujo);
    // The changes stand one after another without a count, so the end of the bytes ends the list.
    while (!s.atEnd() && s.status() == QDataStream::Ok) {
        quint8 que = 0;
        CambioDeshacible cambio;
        s >> que >> cambio.id >> cambio.n >> cambio.bytes;
        cambio.que = CambioDeshacible::EQue(que);
        if (cambio.que == CambioDeshacible::Variable)
            s >> cambio.variable;
        cambios.append(cambio);
    }
    return cambios;
}

QList<Sesion> ZCTransacciones::GetSesiones(ZCConexion& conexion,
                                           const std::function<bool(const CambioDeshacible&)>& cuales) const
{
    QSet<quint32> suyas;
    ZCConsulta filas(conexion, QStringLiteral("SELECT trn, datos FROM deshacer"));
    while (filas.Siguiente()) {
        const QVector<CambioDeshacible> cambios = LeeCambios(filas.Bytes(1));
        if (std::any_of(cambios.cbegin(), cambios.cend(), cuales))
            suyas.insert(filas.Numero(0));
    }
    QList<Sesion> sesiones;
    // The mutex is taken after the entries have been read. A transaction that ended in between is
    // no longer in m_abiertas and drops out; a session with several that match appears once for
    // each.
    const std::lock_guard<std::mutex> cierre(m_mutex);
    for (const auto& t : m_abiertas)
        if (suyas.contains(t.first))
            sesiones.append(t.second.sesion);
    return sesiones;
}

QVector<CambioDeshacible> ZCTransacciones::DeshaceEnBase(ZCConexion& conexion, quint32 trn, quint32 desde)
{
    QVector<CambioDeshacible> cambios;
    {
        ZCConsulta filas(conexion, QStringLiteral("SELECT datos FROM deshacer WHERE trn=? AND paso>=? ORDER BY paso"),
                         trn, desde);
        while (filas.Siguiente())
            cambios += LeeCambios(filas.Bytes(0));
    }
    // Backwards, because each change holds what was there before it. If a record went from a to b
    // to c, the entries hold a and b; this order writes b and then a, while the other would leave
    // b.
    for (auto it = cambios.crbegin(); it != cambios.crend(); ++it) {
        Deshaz(conexion, *it);
        // Called within the same write, so what it does through this connection is confirmed or
        // lost with the undoing. alDeshacer is called later, once that is settled.
        if (it->que == CambioDeshacible::Ficha && alCambiar)
            alCambiar(conexion, it->id, it->n);
    }
    ZCConsulta(conexion, QStringLiteral("DELETE FROM deshacer WHERE trn=? AND paso>=?"), trn, desde);
    return cambios;
}

// With desde at 0 the whole transaction is undone and forgotten, otherwise the steps from desde
// on, and it stays open. False means that it had already gone.
bool ZCTransacciones::Deshace(quint32 trn, quint32 desde, quint32 cuantos, const Relevo& relevo)
{
    QVector<CambioDeshacible> cambios;
    try {
        ZCBaseDatos::Escritura escritura(
            m_base, ZCBaseDatos::Escritura::SinEsperar); // what is lost of it is done at the next start
        {
            const std::lock_guard<std::mutex> cierre(m_mutex);
            if (!m_abiertas.count(trn))
                return false;
        }
        const QString cuenta = QStringLiteral("SELECT COUNT(*) FROM deshacer WHERE trn=? AND paso>=?");
        // cuantos is how many entries the caller expects. If it wrote one at step 4 and another
        // request also noted one there, two are found; the step cannot be taken back for one
        // alone, and the whole transaction goes.
        if (desde && cuantos && LeeNumero(escritura, cuenta, trn, desde) != cuantos)
            desde = 0;
        cambios = DeshaceEnBase(escritura, trn, desde);
        escritura.Confirma();
        // Noted before Olvida frees the locks, so that whoever gets the lock of a variable next
        // already finds this change.
        AnotaVariables(trn, cambios);
        if (!desde) {
            Olvida(trn, nullptr, relevo);
        } else {
            const std::lock_guard<std::mutex> cierre(m_mutex);
            const auto sigue = m_abiertas.find(trn);
            // The entries from desde on are gone, so the next step may bear that number again.
            if (sigue != m_abiertas.end())
                sigue->second.operaciones = desde - 1;
        }
    } catch (const ErrorBase&) {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        const auto it = m_abiertas.find(trn);
        // It stays in the list with its locks, since its changes are still in the database. De
        // refuses it from now on, and AbortaSi tries again.
        if (it != m_abiertas.end())
            it->second.porDeshacer = true;
        throw;
    }
    // The writing lock has been let go by now, so the listeners do not hold up other writers.
    AvisaDeshechas(cambios);
    return true;
}

void ZCTransacciones::AvisaDeshechas(const QVector<CambioDeshacible>& cambios)
{
    for (const CambioDeshacible& cambio : cambios)
        if (cambio.que == CambioDeshacible::Ficha && alDeshacer)
            alDeshacer(cambio.id, cambio.n);
}

void ZCTransacciones::Olvida(quint32 trn, UltimosNumeros* donde, const Relevo& relevo)
{
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        const auto siguiente = m_abiertas.find(relevo.siguiente);
        // Locks pass to the successor before the rest are freed and under the same mutex, so no
        // waiter can get in between. It must be open, not waiting to be undone, and not the one
        // that ends.
        if (siguiente != m_abiertas.end() && !siguiente->second.porDeshacer && relevo.siguiente != trn)
            for (const Cerradura& cerradura : relevo.cerraduras)
                Pasa(cerradura, trn, relevo.siguiente);
        m_abiertas.erase(trn);
        if (donde)
            donde->Anota(trn);
    }
    Suelta(trn);
}

// Locks

bool ZCTransacciones::Cierra(quint32 trn, const Cerradura& cerradura)
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    // Makes an empty entry when nobody holds the lock, and it is filled in below. True means newly
    // taken and false already its own, so a caller can tell which locks it has added.
    Cierre& cierra = m_cerradas[cerradura];
    if (cierra.trn && cierra.trn != trn)
        throw FichaOcupada{cerradura};
    if (cierra.trn)
        return false;
    m_suyas[trn].insert(cerradura);
    cierra = {trn, ++m_momento};
    return true;
}

bool ZCTransacciones::HaCerradoDesde(quint32 trn, const Cerradura& cerradura, quint64 momento) const
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    const Cierre cierra = m_cerradas.value(cerradura);
    // A lock taken at moment 7 covers a reading of moment 9, one taken at 11 does not. Zero is
    // ruled out because a free lock also shows 0 as its holder.
    return trn && cierra.trn == trn && cierra.momento <= momento;
}

void ZCTransacciones::AnotaVariables(quint32 trn, const QVector<CambioDeshacible>& cambios)
{
    for (const CambioDeshacible& cambio : cambios) {
        if (cambio.que != CambioDeshacible::Variable)
            continue;
        const std::lock_guard<std::mutex> cierre(m_mutex);
        CambioVariable& ultimo = m_variables[CerraduraVariable(cambio.variable, int(cambio.n))];
        // deOtro keeps the last change by somebody other than the latest writer. If A writes at 5
        // and B at 8 and 9, it stays 5 while momento becomes 9. Asked about moment 6,
        // HaCambiadoOtro says no to B, as 5 is earlier, and yes to A.
        if (ultimo.trn != trn)
            ultimo.deOtro = ultimo.momento;
        ultimo.trn = trn;
        ultimo.momento = ++m_momento;
    }
}

bool ZCTransacciones::HaCambiadoOtro(quint32 trn, const Cerradura& cerradura, quint64 momento) const
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    const CambioVariable ultimo = m_variables.value(cerradura);
    return (ultimo.trn == trn ? ultimo.deOtro : ultimo.momento) > momento;
}

quint32 ZCTransacciones::GetUsuario(const Cerradura& cerradura) const
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    const auto quien = m_abiertas.find(m_cerradas.value(cerradura).trn);
    // 0 when the lock is free or its holder is no longer open.
    return quien == m_abiertas.end() ? 0 : quien->second.sesion->usuario;
}

// Only looks and takes nothing, so the answer may be out of date once the mutex is free.
void ZCTransacciones::Libre(quint32 trn, const Cerradura& cerradura) const
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    const quint32 quien = m_cerradas.value(cerradura).trn;
    if (quien && quien != trn)
        throw FichaOcupada{cerradura};
}

void ZCTransacciones::LibreDeAjenos(const Sesion& sesion, const Cerradura& cerradura) const
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    const quint32 quien = m_cerradas.value(cerradura).trn;
    const auto suya = m_abiertas.find(quien);
    // Locks held by other sessions of the same login do not count as foreign. Without a session
    // every holder does, and so does one that is no longer open.
    if (quien && (!sesion || suya == m_abiertas.end() || suya->second.sesion->Raiz() != sesion->Raiz()))
        throw FichaOcupada{cerradura};
}

void ZCTransacciones::LibreDesde(quint32 trn, const Cerradura& comienzo) const
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    // The map is sorted, so all locks with this beginning stand together, and the first that
    // differs ends the search.
    for (auto it = m_cerradas.lowerBound(comienzo); it != m_cerradas.end() && it.key().startsWith(comienzo); ++it)
        if (it->trn != trn)
            throw FichaOcupada{it.key()};
}

bool ZCTransacciones::DetieneAOtro(quint32 trn) const
{
    // The caller holds the mutex. Waiters without locks are left out, as they hold up nobody in
    // their turn.
    for (auto it = m_esperan.cbegin(); it != m_esperan.cend(); ++it)
        if (it.value() == trn && m_suyas.contains(it.key()))
            return true;
    return false;
}

bool ZCTransacciones::Espera(quint32 trn, const Cerradura& cerradura, Reloj::time_point llegada)
{
    std::unique_lock<std::mutex> cierre(m_mutex);
    const auto fin = llegada + esperaMaxima;
    for (;;) {
        const quint32 quien = m_cerradas.value(cerradura).trn;
        if (!quien || quien == trn)
            return true;
        // Follows who waits for whom. If A waits for B and B now asks for a lock of A, the chain
        // leads from A back to B; neither could go on, so B is refused at once and not after the
        // full time.
        for (quint32 otro = quien; otro; otro = m_esperan.value(otro))
            if (otro == trn)
                return false;
        const auto ahora = Reloj::now();
        const bool conCerraduras = m_suyas.contains(trn);
        // Without locks of its own it may wait the full second. With some, it gives up after 50 ms
        // if another that also holds locks is waiting for it.
        if (ahora >= fin || (conCerraduras && ahora >= llegada + esperaDeOtros && DetieneAOtro(trn)))
            return false;
        m_esperan.insert(trn, quien);
        Cola& cola = m_colas[cerradura];
        // The mutex is free during the wait, so the count keeps the queue in the map until its
        // last waiter has left it.
        ++cola.cuantos;
        cola.suelta.wait_until(cierre, conCerraduras ? std::min<Reloj::time_point>(fin, ahora + esperaDeOtros) : fin);
        if (--cola.cuantos == 0)
            m_colas.erase(cerradura);
        m_esperan.remove(trn);
    }
}

void ZCTransacciones::Despierta(const Cerradura& cerradura)
{
    const auto cola = m_colas.find(cerradura);
    // All are woken, as each has to look again at who holds the lock now; those who come too late
    // go back to waiting.
    if (cola != m_colas.end())
        cola->second.suelta.notify_all();
}

void ZCTransacciones::Abre(const Cerradura& cerradura)
{
    m_cerradas.remove(cerradura);
    Despierta(cerradura);
}

void ZCTransacciones::Pasa(const Cerradura& cerradura, quint32 de, quint32 a)
{
    const auto suyas = m_suyas.find(de);
    if (suyas == m_suyas.end() || !suyas->remove(cerradura))
        return;
    m_suyas[a].insert(cerradura);
    // The new moment makes the successor a holder from now on, so HaCerradoDesde does not vouch
    // for what it read earlier.
    m_cerradas[cerradura] = {a, ++m_momento};
    Despierta(cerradura); // they wait for somebody else now
}

void ZCTransacciones::Suelta(quint32 trn)
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    for (const Cerradura& cerradura : m_suyas.take(trn))
        Abre(cerradura);
}

void ZCTransacciones::Suelta(quint32 trn, const QVector<Cerradura>& cerraduras)
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    const auto suyas = m_suyas.find(trn);
    if (suyas == m_suyas.end())
        return;
    for (const Cerradura& cerradura : cerraduras)
        if (suyas->remove(cerradura))
            Abre(cerradura);
    // An empty set must not stay, because being in m_suyas is what marks a transaction as a holder
    // of locks for Espera, DetieneAOtro and Ocupada.
    if (suyas->isEmpty())
        m_suyas.erase(suyas);
}

void ZCTransacciones::Cede(quint32 de, quint32 a)
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    for (const Cerradura& cerradura : m_suyas.take(de)) {
        // Unlike in Pasa the moment is kept, so the new holder counts as having had the lock since
        // it was first taken.
        m_cerradas[cerradura].trn = a;
        m_suyas[a].insert(cerradura);
    }
}

void ZCTransacciones::SueltaSiCerrada(quint32 trn)
{
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        // Ends here for a transaction still open, which needs its locks, or for one that holds
        // none.
        if (m_abiertas.count(trn) || !m_suyas.contains(trn))
            return;
    }
    Suelta(trn);
}

// One for each thread, so that requests served at the same time do not mix up whom they ran into.
// Ocupada fills it, and TomaHallada empties it as it reads.
static thread_local ZCTransacciones::Hallada hallada;

ZCTransacciones::Hallada ZCTransacciones::TomaHallada() { return std::exchange(hallada, {}); }

quint16 ZCTransacciones::Ocupada(quint32 trn, const Cerradura& cerradura)
{
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        const auto quien = m_abiertas.find(m_cerradas.value(cerradura).trn);
        if (quien == m_abiertas.end())
            hallada = {cerradura, 0, 0};
        else
            hallada = {cerradura, quien->second.sesion->usuario, quien->first};
        // Without locks it stands in nobody's way and may stay open, so that the client can try
        // again. One with locks is undone as a whole, which frees them for others, and the code
        // returned tells the client that it has to begin anew.
        if (!m_abiertas.count(trn) || !m_suyas.contains(trn))
            return ErrorZatp::errorFichaOcupada;
    }
    Deshace(trn);
    return ErrorZatp::errorTransaccionDeshechaPorFichaOcupada;
}
