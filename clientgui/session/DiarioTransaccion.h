#pragma once

#include "clientgui/session/EstadoTransaccion.h"
#include "clientgui/session/FichasRepetidas.h"
#include "clientgui/session/MaestrosMostrados.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/records/ZCRegistro.h"

#include <QPointer>
#include <QSet>

#include <atomic>
#include <optional>
#include <vector>

class ZCClientFicha;
class ZCFicha;
class ZCMainSucursalRun;
class ZCMainSucursalRunData;

/// What people have written in a transaction that stays open, in order and as it was sent, so that it can be written
/// again when the server has lost the transaction. The session notes each write; those of processes and scripts only
/// count, for nobody can tell what they would do today.
///
/// It belongs to the thread of the interface. The session tells it from any thread what has become of a transaction.
class DiarioTransaccion
{
public:
    enum EQue : quint8 { Bloqueo, Alta, Modificacion, Baja, BajaSinDesactualizar };

    DiarioTransaccion(unsigned int trn, const QString& titulo);
    DiarioTransaccion(const DiarioTransaccion&) = delete;
    DiarioTransaccion& operator=(const DiarioTransaccion&) = delete;
    ~DiarioTransaccion();

    unsigned int GetNumero() const { return m_trn; }
    const QString& GetTitulo() const { return m_titulo; }
    EstadoTransaccion GetEstado() const { return m_estado; }
    /// It has to be written again, unless it turns out to be stored.
    bool EstaPerdida() const;
    bool EstaCerrada() const { return m_estado == EstadoTransaccion::Cerrada; }
    bool HayAjeno() const { return m_ajeno; }
    /// Why its last commit was refused.
    unsigned short GetCodigo() const { return m_codigo; }
    /// Whether the server still knows it. True without an answer.
    bool SigueAbierta(const ZCMainSucursalRun& sucursal) const { return SigueAbierta(sucursal, m_trn); }
    static bool SigueAbierta(const ZCMainSucursalRun&, unsigned int trn);
    /// How much has been written in it, by whomever; nothing without an answer.
    static std::optional<unsigned int> GetOperaciones(const ZCMainSucursalRun&, unsigned int trn);
    /// Records that it has written, but for those that processes have.
    int GetEscritas() const;
    /// In which all that was typed.
    QList<QPointer<ZCFicha>> GetFichas() const;
    /// Their names.
    QStringList GetTablasEscritas() const;
    int GetMarca() const { return int(m_escrituras.size()); }
    /// What has been written again and points to a record that is gone: for the user, until he has chosen another one.
    /// Empty when there is nothing of the kind.
    QString GetSinMaestro();
    /// What has been written since is not to stay. Unless the server has taken it back, it counts as lost, and is
    /// written again without that: then true. Not when it would lose what processes have written.
    bool VuelveA(int marca, bool hecho);
    /// It has been undone: its records count as changed, or new, as before they were sent.
    void Devuelve() const;
    /// The one in which its view goes on after the commit; 0 without one. It ends with this one unless it is taken.
    unsigned int GetSiguiente() const { return m_siguiente; }
    void SetSiguiente(unsigned int trn) { m_siguiente = trn; }
    unsigned int TomaSiguiente() { return m_siguiente.exchange(0); }
    /// The records with which it does: at the commit their locks go over, so that nobody gets them in between.
    void SetSiguen(const QList<QPointer<ZCFicha>>&);
    /// Somebody has accepted it, or wants to know whether it is stored: each answer of a server is news.
    void SetPorConfirmar(bool por);

    enum EFinal {
        Repetida,   ///< another one has taken its place, with all that people had written in it
        Confirmada, ///< it had been committed; another one has taken its place, and is empty
        SinServidor,
        Rehusada ///< the new one has been undone; a later attempt may do
    };
    /// Ends what may be left of it. `rechazo` gets the sentence for the user, also when it had been committed and
    /// somebody else has got one of its records since; `fichas` the new numbers.
    EFinal Repite(ZCMainSucursalRun&, FichasRepetidas& fichas, QString& rechazo);
    /// Whether it had been committed, when only the answer is missing; what people had written comes to `fichas`. False
    /// as long as no server says so. `sigue`: its view goes on; else the next one ends, too.
    bool Averigua(ZCMainSucursalRun&, FichasRepetidas& fichas, bool& confirmada, bool sigue = false);

    /// What the calling thread writes while this lives, somebody has typed in a form or row.
    class DePersona
    {
    public:
        explicit DePersona(ZCFicha&);
        DePersona(const DePersona&) = delete;
        DePersona& operator=(const DePersona&) = delete;
        ~DePersona();

    private:
        ZCFicha* const m_antes;
    };

    /// While this lives, whatever writes the record, a page or a script, stores what somebody has typed in it.
    class DeFormulario
    {
    public:
        explicit DeFormulario(ZCFicha&);
        DeFormulario(const DeFormulario&) = delete;
        DeFormulario& operator=(const DeFormulario&) = delete;
        ~DeFormulario();

        /// The page has been told that the record may not be stored. It is there, and would be added once more.
        static void AnotaAnadida(const ZCFicha&);
        /// Whether that is what somebody is about to do.
        static bool TomaAnadida(const ZCFicha&);

    private:
        const ZCRegistro* const m_registro;
    };

    enum EQuien { Proceso, Persona, Pagina };
    /// Who has filled in the record that the calling thread is about to write.
    static EQuien QuienEscribe(const ZCFicha&);

    /// While it lives, a form accepts without closing, and says itself what becomes of that when no server answers.
    /// What a message does that stands open meanwhile is other work.
    class AceptaFormulario
    {
    public:
        AceptaFormulario();
        AceptaFormulario(const AceptaFormulario&) = delete;
        AceptaFormulario& operator=(const AceptaFormulario&) = delete;
        ~AceptaFormulario();

        /// Whether the calling work is that of such a form.
        static bool LoDice();

    private:
        const int m_antes;
    };

    /// Set by who shows records: the server has lost transactions, or may have, and then it is asked.
    static void (*alPerder)(bool pregunta);

    // For the session
    /// A write on its way, with the record as it is sent.
    class Apunte
    {
    public:
        Apunte(EQue, ZCMainSucursalRunData*, unsigned int trn, const ZCRegistro&);
        /// The server has done it.
        void Hecho(const ZCRegistro& ahora);

    private:
        const EQue m_que;
        ZCMainSucursalRunData* const m_sucursal;
        const unsigned int m_trn;
        QPointer<ZCFicha> m_ficha;
        std::unique_ptr<ZCRegistro> m_enviado;
        MaestrosMostrados m_maestros;
    };
    /// A server has answered. When it had heard nothing for long, it may have undone what was open.
    static void AnotaRespuesta();
    static bool HaySilencio();
    /// Somebody waits for an answer, or for what a transaction still holds that its user has left.
    static bool HayPorConfirmar();
    /// The same, and he has typed nothing since: it is all that he waits for.
    static bool SeEsperaConfirmar();
    static bool TomaSilencio();
    static void AnotaAjeno(unsigned int trn);
    /// Whether anybody has written anything in an open transaction, also one that has no journal.
    static bool HaEscrito(unsigned int trn);
    /// Whether people have written the record in an open transaction, and in another view than the one that has it in
    /// `ficha`: a lock keeps nobody from that.
    static bool EscritaAlLado(const ZCFicha& ficha);
    /// The answer to a write or a lock is missing. Unless the calling thread writes for somebody, his run must not go
    /// on as if nothing had been written, and its transaction must not count.
    static void SinRespuesta(unsigned short codigo, unsigned int trn);
    /// Whether such a transaction is about to be committed.
    static bool TomaSinRespuesta(unsigned int trn);
    static void Pierde(unsigned int trn);
    /// With the session that knew them.
    static void PierdeTodas();
    /// Its commit is on its way: from now on only the server can tell what has become of it.
    static void PideFin(unsigned int trn);
    /// What goes over to the next one when it ends, and the session that knows the tables; empty without one.
    struct Relevo
    {
        QString enganche;
        RelevoTrn cerradas;
    };
    static Relevo GetRelevo(unsigned int trn);
    /// What it has said of that. `codigo`: why it has refused.
    static void AnotaFin(unsigned int trn, Confirmacion, unsigned short codigo);
    /// It has been undone because somebody wanted it.
    static void Cierra(unsigned int trn);
    /// Whether somebody finds out later what has become of it, and stores nothing twice.
    static bool Conoce(unsigned int trn);

private:
    struct Escritura
    {
        EQue que;
        ZCMainSucursalRunData* sucursal;
        QPointer<ZCFicha> ficha; ///< in which it was typed
        ZCRegistro enviado;
        ZCRegistro hecho;
        MaestrosMostrados maestros;
        QList<ZCIdentificadorPrimario> sinMaestro{}; ///< links to records that are gone
    };

    static DiarioTransaccion* Busca(unsigned int trn);
    static bool EsperaAlguno();
    static Relevo CreaRelevo(unsigned int siguiente, const std::vector<Escritura>&);
    void PonPerdida();
    /// False with the code in the record. `suyas`: those that the new transaction has written already.
    static bool Escribe(unsigned int trn, Escritura&, QSet<QByteArray>& suyas, FichasRepetidas&, ZCClientFicha&);

    unsigned int m_trn;
    const QString m_titulo;
    std::atomic<EstadoTransaccion> m_estado{EstadoTransaccion::Abierta};
    std::atomic<bool> m_ajeno{false};
    std::atomic<bool> m_porConfirmar{false};
    std::atomic<unsigned int> m_letras{0}; ///< that had been typed by then
    std::atomic<unsigned short> m_codigo{0};
    std::vector<Escritura> m_escrituras;
    std::vector<Escritura> m_siguen; ///< locks
    std::atomic<unsigned int> m_siguiente{0};
};
