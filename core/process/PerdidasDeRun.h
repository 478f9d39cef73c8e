#pragma once

#include "core/model/ZCFormula.h"
#include "core/values/MotivoDeRegla.h"

#include <QByteArray>
#include <QHash>
#include <QList>
#include <QPair>
#include <QPointer>
#include <QSet>
#include <QString>
#include <QVector>

#include <functional>

class ZCDato;
class ZCFicha;
class ZCMapObjeto;
class ZCProcesador;
class ZCRegistro;

/// What a run could not do, and what it has lost of what it reads from text files, other databases and the web: people
/// hear of it once, at the end, for a message in its midst would hold locks. One lives around each run; those that it
/// calls count with it, and only remember where they began.
class PerdidasDeRun
{
public:
    /// `llamada`: another run has called this one. On a thread of its own it still tells what it has lost.
    /// `soloLeido`: a rule of the solution, of which people hear by the records that it refuses.
    PerdidasDeRun(bool llamada, bool soloLeido);
    ~PerdidasDeRun();
    PerdidasDeRun(const PerdidasDeRun&) = delete;
    PerdidasDeRun& operator=(const PerdidasDeRun&) = delete;

    /// Another attempt counts anew. What was lost before something has been stored stays lost.
    void Empieza();
    /// The run that is at work has stored something for good.
    static void AnotaGuardado();
    /// A transaction has been undone, in which so many runs work, the innermost among them: nobody looks for the
    /// masters and the codes of its records.
    static void AnotaDeshecho(int runs);

    struct Perdidas
    {
        QString texto;         ///< with its numbers; empty when nothing has been lost, and for a run that was called
        bool deFuera = false;  ///< something of what has been read
        bool saltadas = false; ///< lines have been left out, even if that has just been told
    };
    /// At the end of the run, when all masters are there that it has brought itself.
    Perdidas GetPerdidas(ZCProcesador&) const;

    /// A clock sets off the first run that begins while it lives, and nobody has asked for that: the same is told once
    /// a day, or people would do nothing but close messages.
    class PorReloj
    {
    public:
        PorReloj();
        ~PorReloj();
        PorReloj(const PorReloj&) = delete;
        PorReloj& operator=(const PorReloj&) = delete;
    };
    /// Whether people are to hear of this.
    bool SeDice(const QString& perdidas) const;

    /// While it lives, what is written into records comes from outside.
    class DeFuera
    {
    public:
        DeFuera();
        ~DeFuera();
        DeFuera(const DeFuera&) = delete;
        DeFuera& operator=(const DeFuera&) = delete;

    private:
        int& m_leyendo;
    };
    /// A script has read something out there: what the run writes from here on comes from outside.
    static void AnotaLeido();
    /// Somebody has answered a run with this text. He writes numbers as people always do, and knows no field's room.
    static void AnotaTecleado(const QString&);
    /// Has `escribe` write a value into a field, and counts numbers without room and what a text loses by that. `de` is
    /// the formula that has given it: what that reckons from fields may well be meant to end at 0.
    static void Escribe(ZCFicha&, int campo, ZCDato valor, const std::function<void(const ZCDato&)>& escribe,
                        const ZCFormula& de = {});

    /// A line has written a text into this variable, which has taken the beginning of a number or no day at all.
    static void AnotaVariable(const ZCDato& variable, const QString& escrito);

    /// Somebody has filled in a new record that the run has in memory, or it is a copy of a stored one: people expect
    /// to find it, whatever the run does when it is refused.
    static void AnotaEsperada(ZCFicha&);

    /// A line, or something that a script asks for, that the server cannot do, and the run goes on without it.
    static void AnotaSaltada(const QString& que);
    /// A script has written a record of its own, and nobody stores it.
    static void AnotaSinTransaccion(const ZCRegistro&);

    /// One record that is being stored or deleted.
    class Operacion
    {
    public:
        enum EQue { Alta, Cambio, Baja };
        /// Before it is done. `conRespuesta`: the run does something else when it is not, and nobody needs to hear
        /// that.
        Operacion(ZCProcesador&, ZCFicha&, EQue, bool conRespuesta = false);
        ~Operacion();
        Operacion(const Operacion&) = delete;
        Operacion& operator=(const Operacion&) = delete;
        /// On this thread, by a run that need not tell why it cannot.
        static bool HayUna();
        /// Afterwards; gives back whether it has been done.
        bool Anota(bool hecha) const;
        /// For whoever hears of a refusal himself.
        void AnotaHecha() const;

    private:
        void AnotaRechazada() const;
        /// Whether the run asks that way, and a no is an answer.
        bool EsRespuesta(quint16 error) const;

        ZCProcesador& m_procesador;
        ZCFicha& m_ficha;
        const EQue m_que;
        const bool m_cambia;
        const bool m_esperada;
        const bool m_conRespuesta;
        const bool m_callada; ///< a rule is at work that refuses with it
        QString m_codigo;     ///< of a new record, if it has been read
    };

    /// Lives around a trigger. A record that this means to write, and cannot, is half of a rule left out.
    class Regla
    {
    public:
        /// `registro`: that of the change that it is about, and refuses. `anterior`: it runs before that.
        Regla(const ZCRegistro& registro, bool anterior);
        ~Regla();
        Regla(const Regla&) = delete;
        Regla& operator=(const Regla&) = delete;

        /// Why it could not write the first of them; without a level when it has written all.
        const MotivoDeRegla& GetDejada() const { return m_dejada; }
        /// What it has told people last.
        const QString& GetDicho() const { return m_oyente.GetUltimo(); }
        /// The innermost of the thread.
        static bool HaDejado() { return deRegla && deRegla->m_dejada.nivel; }
        /// That one undoes the transaction, and with it the change: notes why. False when none is at work.
        static bool Deshace();

    private:
        friend PerdidasDeRun;
        const ZCRegistro& m_registro;
        const bool m_anterior;
        const OyenteDeMensajes m_oyente;
        Regla* const m_fuera;
        const PerdidasDeRun* const m_alrededor; ///< the run that has set it off
        MotivoDeRegla m_dejada;
    };

private:
    struct Cuenta
    {
        int cuantos = 0;
        QString primero{};
        void Anota(const std::function<QString()>& cual);
    };
    /// A master that records name.
    struct Enlazado
    {
        const ZCMapObjeto* tabla;
        QByteArray clave;
        QString codigo;
    };
    /// What grows with the records. It is not taken back with the counts, which are copied at each step of a run.
    struct Leido
    {
        QHash<const ZCMapObjeto*, QSet<QString>> codigos{}; ///< read, and not stored yet
        QVector<Enlazado> maestros{};
        QHash<QPair<const ZCMapObjeto*, QByteArray>, int> posiciones{}; ///< where each stands among these
        QVector<int> enlaces{}; ///< the master of each link that was stored; the first `Cuentas::enlazados` count
    };
    struct Cuentas
    {
        bool leido = false;
        bool deAqui = false; ///< something was lost that the run has not read, but calculated
        Cuenta rechazadas{}, sinCambiar{}, sinEliminar{}, malEntendidos{}, conOtroCodigo{}, saltadas{}, sinSitio{},
            sinTransaccion{};
        int cortados = 0, ilegibles = 0, sinLetras = 0;
        QString letras{};                               ///< that the fields lack
        QSet<QPair<const ZCMapObjeto*, int>> enlaces{}; ///< fields that have been read
        int enlazados = 0;
    };
    /// What a run and those that it calls have counted by now.
    struct Cuaderno
    {
        Cuentas cuentas{};
        Leido leido{};
        QList<QPointer<ZCFicha>> esperadas{};
        int leyendo = 0;           ///< lives of `DeFuera`
        QSet<QString> tecleados{}; ///< what people have answered
        bool EsDeFuera() const { return leyendo || cuentas.leido; }
    };
    /// Of the run at work. What handlers of views read is not told: one of the thread stands in for them.
    static Cuaderno& GetCuaderno();
    /// Whether it also tells what it has not read. A function runs for every row of a list, and would do so each time.
    static bool CuentaLoSuyo();
    static void AnotaSiPierde(const ZCDato& guardado, const QString& escrito);
    static void EscribeTexto(const ZCRegistro&, int campo, ZCDato valor,
                             const std::function<void(const ZCDato&)>& escribe);
    static void EscribeLeido(const ZCRegistro&, int campo, const ZCDato& valor,
                             const std::function<void(const ZCDato&)>& escribe);
    /// Links whose masters are not there.
    Cuenta GetSinMaestro(ZCProcesador&) const;
    static thread_local bool porReloj;
    static thread_local Regla* deRegla;
    static thread_local PerdidasDeRun* enMarcha; ///< the innermost of the thread

    PerdidasDeRun* const m_alrededor;
    const bool m_llamada;
    const bool m_soloLeido;
    const bool m_porReloj;
    Cuaderno m_propio; ///< of the outermost run
    Cuaderno& m_cuaderno;
    Cuentas m_alEmpezar;
};
