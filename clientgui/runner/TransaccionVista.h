#pragma once

#include "clientgui/session/EstadoTransaccion.h"
#include "core/records/ZCRegistro.h"
#include "core/values/Fallo.h"

#include <QPointer>
#include <QString>

#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

class DiarioTransaccion;
class FichasRepetidas;
class ZCFicha;
class ZCMainSucursalRun;
class ZCMapObjeto;
class ZCPVControl;
class ZCProcesador;

/// The transaction in which people write through the forms and rows of a view. Nothing is thrown, and little told: the
/// failure has the code with which the server has refused something.
///
/// When the server has lost it (`EstadoTransaccion`), whoever notices, what people had written in it is written again
/// in another one, which takes its place in all views that work in it. Their records get their new numbers, and keep
/// what was typed since.
class TransaccionVista
{
public:
    /// Uses the one that the view works in. Without one the functions get 0.
    explicit TransaccionVista(ZCPVControl& vista);
    TransaccionVista(const TransaccionVista&) = delete;
    TransaccionVista& operator=(const TransaccionVista&) = delete;
    ~TransaccionVista();

    /// Joins that of the view or, when there is none, begins one that lives as long as this object, and is undone
    /// unless it is confirmed. False when that cannot be; why, the session has told.
    bool Empieza(const QString& titulo);
    /// The same. What is written before something is refused does not stay behind in one that it has joined.
    bool EmpiezaEntera(const QString& titulo);
    /// The same for one that lives with its form, in the transaction of a run: what is written there goes when it is
    /// given up.
    bool EmpiezaEnElRun(const QString& titulo);
    /// Reads with a lock, writes or deletes a record, in the transaction that the function is given.
    bool Haz(ZCFicha&, const std::function<bool(unsigned int trn)>&);
    /// Before the last write, so that the commit comes at once behind it: begins the transaction in which the view goes
    /// on afterwards. Nothing in one that it has joined.
    void PreparaSiguiente();
    /// Commits what it began. All else is done by who began that transaction. After a failure it stays open as long as
    /// it may still be confirmed. With `siguen` the view goes on in the next one, to which the locks on these records
    /// go over.
    Confirmacion Confirma(const QList<QPointer<ZCFicha>>& siguen = {});
    /// Whether it is in one that this object has begun, and nobody has ended.
    bool EsPropia() const;
    /// The same when the view goes, and nobody can accept again. False when something of it is lost.
    bool ConfirmaAlDejar();
    /// It has been accepted while no server answered: once all of it stands again, and nobody writes in it, `confirma`
    /// is called. False when nothing has been written, or the user has to look at it first.
    bool ConfirmaLuego(const std::function<void()>& confirma);
    /// What has been written in it is given up, and so is whatever waits for it.
    void Deja() { m_dejada = true; }
    /// Whether that takes back what is stored in it.
    bool SeLlevaLoEscrito() const { return m_marca || GetEscritas(); }
    /// How much a run had written in it before.
    unsigned int GetDelRun() const { return m_marca ? m_marca->operaciones.value_or(0) : 0; }
    /// Before it is undone: its records count as changed, or new, as before they were written in it.
    void Devuelve() const;
    /// Why something has failed.
    const Fallo& GetFallo() const { return m_fallo; }
    /// The server has lost it, and it has not been written again yet.
    bool EstaPerdida() const;
    /// Records that people have written in it.
    int GetEscritas() const;
    /// The same with what processes have written, and pages by way of their lists.
    bool HayEscrito() const;
    /// Whether it has been written again without that since the last question.
    bool TomaFaltaAjeno() { return std::exchange(m_faltaAjeno, false); }

    /// Before somebody stores what a view shows: what has become of all that no server has answered. False, and told,
    /// when nobody knows yet, or something of it could not be written again.
    static bool Aclara(ZCPVControl&);
    /// A run has found that the server knows the view's transaction no longer, or has ended it.
    static void HaAcabado(ZCPVControl&, unsigned int trn);
    /// The same for all that a function runs there. What it throws goes on.
    static void Vigila(ZCPVControl&, const std::function<void()>& corre);

private:
    /// The one that has begun the transaction; null when that was a run.
    static TransaccionVista* De(unsigned int trn);
    static void RecuperaTodas(bool pregunta);
    static bool AclaraDudosas();
    static const bool m_seEntera;

    /// That of a run has been undone, and with it what the run had done: the dialog closes that the run has opened.
    void DejaLaDelRun();
    void AnotaMarca();
    /// Takes back what has been written in it since it was joined.
    void Vuelve();
    /// Undoes it, and the next one. What no server has heard of is undone as soon as one answers.
    void Aborta();
    /// It has been committed: the view works in the next one, or in none.
    void Pasa();
    /// Asks the server whether it still knows it.
    void PreguntaSiSigue() const;
    bool Recupera();
    /// Views and records go over to the one that has taken its place. False when somebody else has changed the same.
    bool Traslada(unsigned int antes, bool ajeno, const FichasRepetidas&) const;
    /// A row is open in one of its views, or a dialog.
    bool SeEscribeEnElla() const;
    /// The view works in none any more.
    void Suelta();

    ZCPVControl* const m_vista;
    QPointer<ZCMainSucursalRun> m_sucursal;      ///< of the view, which may go while it waits
    std::unique_ptr<DiarioTransaccion> m_diario; ///< of the one that it has begun
    bool m_puesta = false;                       ///< the view has none of its own: the number is that of a run
    /// What had been written in the one that it has joined.
    struct Marca
    {
        unsigned int trn;
        std::optional<unsigned int> operaciones; ///< for the server
        int escritas;                            ///< in the journal of who has begun it
    };
    std::optional<Marca> m_marca;
    bool m_entera = false; ///< goes back there unless it is confirmed
    bool m_abierta = true;
    bool m_faltaAjeno = false;
    bool m_dejada = false;
    bool m_sigue = false; ///< its view has gone on after a commit, and will do so again
    std::function<void()> m_confirma;
    bool m_porMirar = false; ///< it does not stand again as its user has left it
    Fallo m_fallo;
};

/// Has a run work in a transaction that somebody else has begun and will end, or in none. The number that it had.
unsigned int PrestaTransaccion(ZCProcesador&, unsigned int trn);
/// Behind a dialog that a run has opened: ends the run when the server has undone its transaction meanwhile.
void CompruebaLaDelRun(ZCProcesador&, unsigned int trn);
/// Runs a process for a view, on what the processor holds, as all views do: within the transaction of the view, because
/// nobody else may write in a record that a form keeps locked.
bool EjecutaEnVista(ZCPVControl&, ZCProcesador&, const ZCMapObjeto* proceso, QObject* emisor = nullptr);

/// Records before they are written. Those that were undone go back to their old marks, and keep what was typed.
class FichasAntes
{
public:
    explicit FichasAntes(const QList<ZCFicha*>&);
    FichasAntes(const FichasAntes&) = delete;
    FichasAntes& operator=(const FichasAntes&) = delete;
    ~FichasAntes();
    void Repon() const;
    /// After their transaction has been written again.
    void Actualiza(const FichasRepetidas&);

private:
    std::vector<std::pair<QPointer<ZCFicha>, ZCRegistro>> m_fichas;
};
