#pragma once

#include "server/ZCBaseDatos.h"
#include "server/ZCSesiones.h"

#include <QDateTime>
#include <QMap>
#include <QQueue>
#include <QRandomGenerator>
#include <QSet>

#include <atomic>
#include <condition_variable>
#include <map>

/// What can be held by one transaction at a time: a record, a variable, or a unique key that was taken away and may
/// come back.
using Cerradura = QByteArray;
Cerradura CerraduraFicha(quint32 tabla, quint32 n);
Cerradura CerraduraClave(quint32 indice, const QByteArray& clave);
/// A code that was given and may be taken back: who points to it waits, but not who writes the record that has it.
Cerradura CerraduraCodigo(quint32 indice, const QByteArray& clave);
Cerradura CerraduraVariable(const QString& variable, int indice);

/// Thrown by a write that meets what another transaction holds.
struct FichaOcupada
{
    Cerradura cerradura;
    bool enVano = false; ///< it has been waited for, and what it stood for is gone
};

/// One change of the database, so that it can be taken back.
struct CambioDeshacible
{
    enum EQue : quint8 { Ficha, ClavePuesta, ClaveQuitada, ContenidoPuesto, Variable, ContenidoQuitado };

    EQue que;
    quint32 id;         ///< of the table or index
    quint32 n;          ///< of the record; the position in a variable
    QByteArray bytes;   ///< the record as it was, null when there was none, or the key
    QString variable{}; ///< whose value the bytes are
};

/// Where some locks of a transaction go when it ends: to the next one of the same login, before anybody else gets them.
struct Relevo
{
    quint32 siguiente = 0;
    QVector<Cerradura> cerraduras;
};

/// Null removes the value.
void EscribeVariable(ZCConexion&, const QString& variable, int indice, const QByteArray& valor);

/// Which numbers have come to their end, the last so many.
class UltimosNumeros
{
public:
    explicit UltimosNumeros(int maximo) : m_maximo(maximo) {}
    void Anota(quint32 n)
    {
        m_orden.enqueue(n);
        m_todos.insert(n);
        if (m_orden.size() > m_maximo)
            m_todos.remove(m_orden.dequeue());
    }
    bool Tiene(quint32 n) const { return m_todos.contains(n); }

private:
    const int m_maximo;
    QQueue<quint32> m_orden;
    QSet<quint32> m_todos;
};

/// The transactions that people and processes hold open, and what they have locked. Each change is in the database at
/// once, with an entry that takes it back: an abort, the end of the session and the start after a crash play the
/// entries back. Any thread.
class ZCTransacciones
{
public:
    explicit ZCTransacciones(ZCBaseDatos& base) : m_base(base) {}

    /// Told of the records that an undone transaction has changed back: in the same write, and behind it.
    std::function<void(ZCConexion&, quint32 tabla, quint32 n)> alCambiar;
    std::function<void(quint32 tabla, quint32 n)> alDeshacer;

    /// Undoes what was open when the server ended, and learns which were the last commits.
    void Carga();
    /// The same in a copy of the database.
    void Carga(ZCConexion&);
    /// The same after the database has been started anew while people were at work: they are told that their
    /// transactions are gone.
    void Recupera(ZCConexion&);

    /// Refuses a session that has been closed: nobody would undo it; and an account that has thousands open.
    quint32 Inicia(const Sesion&);
    // These refuse a number that is not open, or belongs to somebody else; one that has been committed with a code of
    // its own.
    /// `junto` writes something more, which is there if the transaction is.
    void Finaliza(quint32 trn, const Sesion&, const std::function<void(ZCConexion&)>& junto = {}, const Relevo& = {});
    void Aborta(quint32 trn, const Sesion&, const Relevo& = {});
    /// Takes back what a process has written in somebody's transaction, which stays open: so many steps, from the first
    /// one on. When others have written there meanwhile, or the database does not take it, all of the transaction goes.
    void DeshacePasos(quint32 trn, quint32 primero, quint32 cuantos) { Deshace(trn, primero, cuantos); }
    /// The same for its client: all that has been written since it had so many operations.
    void VuelveA(quint32 trn, const Sesion&, quint32 operaciones);
    quint32 GetOperaciones(quint32 trn, const Sesion&) const;
    void Comprueba(quint32 trn, const Sesion&) const;
    /// Whose open transactions may yet take such a change back.
    QList<Sesion> GetSesiones(ZCConexion&, const std::function<bool(const CambioDeshacible&)>& cuales) const;
    /// Undoes those that the session has left open.
    void AbortaDe(const Sesion&);
    /// Undoes those of clients that have vanished, so that nobody waits for their locks: whoever is at work asks for
    /// changes every few seconds.
    void AbortaAbandonadas();

    /// Locks; throws FichaOcupada. False when it was locked already.
    bool Cierra(quint32 trn, const Cerradura&);
    /// Locks for a transaction of the session, or refuses after a wait in vain.
    void CierraConEspera(quint32 trn, const Sesion&, const Cerradura&);
    /// The present moment, for HaCerradoDesde.
    quint64 GetMomento() const { return m_momento; }
    /// The transaction has held it since that moment: nobody else can have changed what it stands for.
    bool HaCerradoDesde(quint32 trn, const Cerradura&, quint64 momento) const;
    /// Whether anybody else has changed a variable since that moment, or taken a change of it back.
    bool HaCambiadoOtro(quint32 trn, const Cerradura&, quint64 momento) const;
    /// After the write, as long as the transaction holds the variables.
    void AnotaVariables(quint32 trn, const QVector<CambioDeshacible>&);
    /// The account whose transaction holds it; 0 without one.
    quint32 GetUsuario(const Cerradura&) const;
    /// Throws when somebody else holds it.
    void Libre(quint32 trn, const Cerradura&) const;
    /// Throws when another login holds it.
    void LibreDeAjenos(const Sesion&, const Cerradura&) const;
    /// Throws when somebody else holds one that begins like this.
    void LibreDesde(quint32 trn, const Cerradura& comienzo) const;
    using Reloj = std::chrono::steady_clock;
    /// Waits for the holder, but not long after the request came, and never for one who waits for us. It is a moment
    /// only while somebody who holds something himself waits for us: others may be waiting for him in turn. False when
    /// it was in vain.
    bool Espera(quint32 trn, const Cerradura&, Reloj::time_point llegada);
    bool EsperaAlguien() const
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        return !m_esperan.isEmpty();
    }
    /// Lets go of all that the number holds, or of some of it.
    void Suelta(quint32 trn);
    void Suelta(quint32 trn, const QVector<Cerradura>&);
    /// Hands over all that a number holds.
    void Cede(quint32 de, quint32 a);
    /// For changes that need no transaction.
    quint32 NuevoNumero();
    /// After a wait in vain: a transaction that holds something is undone, so that nobody waits for it in turn. The
    /// code that tells it.
    quint16 Ocupada(quint32 trn, const Cerradura&);
    /// What this thread has waited for in vain, and the account and transaction that had it; 0 when it was free by
    /// then. Told once.
    struct Hallada
    {
        Cerradura cerradura;
        quint32 usuario = 0;
        quint32 trn = 0;
    };
    static Hallada TomaHallada();

    /// Notes the changes of one operation, in the same write, before it is counted. Answers its step: which operation
    /// it is, from 1 on.
    quint32 Anota(ZCConexion&, quint32 trn, const QVector<CambioDeshacible>&);
    /// Counts an operation of the transaction that has come to its end.
    void Cuenta(quint32 trn);
    /// Lets go of what a request has locked for a transaction that was ended meanwhile.
    void SueltaSiCerrada(quint32 trn);

private:
    struct Transaccion
    {
        Sesion sesion;
        quint32 operaciones = 0;
        bool escrita = false;     ///< something has been written in it, or is about to be
        bool porDeshacer = false; ///< the database has not taken it back: nobody may go on in it, or commit it
    };

    bool EsFinal(quint32 trn) const { return m_finalizadas.Tiene(trn) || m_vacias.Tiene(trn); }
    /// Refuses what is not the session's.
    const Transaccion& De(quint32 trn, const Sesion&) const;
    /// One in which nothing has been written, nor is about to be: a write that is on its way finds it closed.
    bool QuitaSiVacia(quint32 trn, const Sesion&);
    /// Keeps in the database that it has been committed.
    void AnotaFinal(ZCConexion&, quint32 trn);
    /// From a step on, or all of it: also where there are not as many steps as were told. False when it is not open any
    /// more.
    bool Deshace(quint32 trn, quint32 desde = 0, quint32 cuantos = 0, const Relevo& = {});
    QVector<CambioDeshacible> DeshaceEnBase(ZCConexion&, quint32 trn, quint32 desde = 0);
    QVector<CambioDeshacible> DeshaceTodas(ZCConexion&);
    /// Undoes those whose session is one of these, and what could not be undone before.
    void AbortaSi(const std::function<bool(const Sesion&)>& sobra);
    /// Notes the end of one that has been committed in `donde`.
    void Olvida(quint32 trn, UltimosNumeros* donde = nullptr, const Relevo& = {});
    void AvisaDeshechas(const QVector<CambioDeshacible>&);
    // With the mutex locked
    /// Somebody who holds something waits for it.
    bool DetieneAOtro(quint32 trn) const;
    void Despierta(const Cerradura&);
    void Abre(const Cerradura&);
    /// As if the other transaction had locked it now; nothing when the first one does not hold it.
    void Pasa(const Cerradura&, quint32 de, quint32 a);

    ZCBaseDatos& m_base;
    mutable std::mutex m_mutex;
    /// Who holds a number of before the server was started must not meet somebody else's transaction.
    quint32 m_ultima = QRandomGenerator::system()->bounded(1u << 30);
    std::map<quint32, Transaccion> m_abiertas;
    static constexpr int finalesRecordados = 100000; ///< a day's work of many people
    UltimosNumeros m_finalizadas{finalesRecordados}; ///< who has lost the answer to a commit asks
    UltimosNumeros m_vacias{1000};                   ///< committed with nothing in them
    quint32 m_orden = 0; ///< of the last commit in the database; it belongs to whoever writes
    struct Cierre
    {
        quint32 trn = 0;
        quint64 momento = 0;
    };
    QMap<Cerradura, Cierre> m_cerradas;
    std::atomic<quint64> m_momento{1}; ///< counts the locks, and the changes of variables
    struct CambioVariable
    {
        quint32 trn = 0;
        quint64 momento = 0;
        quint64 deOtro = 0; ///< the last one by any other
    };
    QHash<Cerradura, CambioVariable> m_variables;
    QHash<quint32, QSet<Cerradura>> m_suyas;
    QHash<quint32, quint32> m_esperan; ///< who waits for whom
    struct Cola
    {
        std::condition_variable suelta;
        int cuantos = 0;
    };
    std::map<Cerradura, Cola> m_colas; ///< of those that somebody waits for
};
