/*
 * Keeps the work of a view alive across commits, losses at the server and commits without an
 * answer. Writes go through Haz, which gives the current number to a function; when the journal
 * says that the transaction is lost, Recupera writes it again under a new number and Traslada
 * moves views and records over. Confirma commits, and Pasa puts the view in the next transaction.
 * Those with an unknown outcome wait in a list until AclaraDudosas settles them. Work with the
 * server raises a shared counter, and the background recovery waits while it is not zero.
 */
#include "clientgui/runner/TransaccionVista.h"

#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/session/DiarioTransaccion.h"
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/ZCMainSucursalRun.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/process/FalloEnPrestada.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/process/ZCTransaccionException.h"
#include "core/protocol/ZCSocketException.h"
#include "core/values/SinPedir.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/shell/ZCEsperaServidor.h"

#include <QApplication>
#include <QScopedValueRollback>
#include <QSet>
#include <QTimer>

#include <algorithm>
#include <list>

namespace {

/// Found by those who collect the texts to translate.
struct TextosTransaccionVista
{
    Q_DECLARE_TR_FUNCTIONS(TransaccionVista)
};

// Not owned. Empieza and Pasa add an object, Suelta and the destructor remove it. While an object
// is listed it must have a journal, because De and Haz read that without checking for null.
QList<TransaccionVista*> abiertas;
QList<FichasAntes*> guardadas;

/// Those that ended while nobody could say whether they had been committed.
struct Dudosa
{
    std::unique_ptr<DiarioTransaccion> diario;
    QPointer<ZCPVControl> vista;
    QPointer<ZCMainSucursalRun> sucursal; ///< of the view, which may have gone
    bool dejada;                          ///< its user has given up what was written in it
};
// A list, because adding another at the end leaves the iterator valid with which AclaraDudosas
// walks through it.
std::list<Dudosa> dudosas; ///< events run while the server is asked about one

/// Records are on their way to the server: nothing may change them now. Who waits for it lets events through.
int escribiendo = 0;

QList<ZCPVControl*> VistasEn(unsigned int trn)
{
    QList<ZCPVControl*> vistas;
    for (QWidget* widget : QApplication::allWidgets()) {
        auto* vista = qobject_cast<ZCPVControl*>(widget);
        if (vista && vista->GetTransaccionEnCurso() == trn)
            vistas.append(vista);
    }
    return vistas;
}

void RefrescaLuego(ZCPVControl* vista)
{
    ZCEsperaServidor::Despues(vista, [vista] { vista->Refrescar(); });
}

} // namespace

unsigned int PrestaTransaccion(ZCProcesador& procesador, unsigned int trn)
{
    return std::exchange(procesador.GetProcesadorPrincipal()->m_nTransaccion, trn);
}

// Counterpart of DejaLaDelRun, which leaves the failure in the calling run. It is taken out as it
// is thrown, so that it is told once; any other failure stays where it is.
void CompruebaLaDelRun(ZCProcesador& procesador, unsigned int trn)
{
    ZCProcesador* run = procesador.GetProcesadorPrincipal()->m_llamador;
    if (!run || !ZCTransaccionException(run->m_fallo).EstaDeshecha())
        return;
    PrestaTransaccion(procesador, trn); // the run tells which one has been undone
    throw ZCTransaccionException(std::exchange(run->m_fallo, {}));
}

// The hooks are installed during static initialisation. A loss is marked at once, but the recovery
// is queued to the event loop, so that it does not run inside the call that has just failed. It
// gets false because nobody has to ask the server about a loss already known.
const bool TransaccionVista::m_seEntera = [] {
    DiarioTransaccion::alPerder = &TransaccionVista::RecuperaTodas;
    qAddPostRoutine([] { dudosas.clear(); }); // nobody asks any more
    // Nobody may accept half of its work: what people have written is written again without that.
    alFallarEnPrestada = [](unsigned int trn) {
        DiarioTransaccion::Pierde(trn);
        QMetaObject::invokeMethod(
            qApp, [] { RecuperaTodas(false); }, Qt::QueuedConnection);
    };
    return true;
}();

TransaccionVista::TransaccionVista(ZCPVControl& vista) : m_vista(&vista) {}

// A mark is needed only in a transaction that was joined. One begun here has a journal and is
// undone as a whole.
bool TransaccionVista::EmpiezaEntera(const QString& titulo)
{
    m_entera = Empieza(titulo);
    if (m_entera && !m_diario)
        AnotaMarca();
    return m_entera;
}

// Marks only a top view whose processor was called by a run. Unlike EmpiezaEntera it leaves
// m_entera false, so the destructor goes back to the mark only after Deja.
bool TransaccionVista::EmpiezaEnElRun(const QString& titulo)
{
    const bool bien = Empieza(titulo);
    if (bien && !m_diario && !m_vista->m_padre && m_vista->GetProcesadorInterno()->GetProcesadorPrincipal()->m_llamador)
        AnotaMarca();
    return bien;
}

// Notes two positions, one for the server and one for the journal of the owner, which is 0 without
// an owner. With 12 operations and 3 journal entries in transaction 7, the mark is {7, 12, 3}, and
// Vuelve later asks for 12 and 3, whatever has been added since.
void TransaccionVista::AnotaMarca()
{
    const unsigned int trn = m_vista->GetTransaccionEnCurso();
    const TransaccionVista* duena = De(trn);
    m_sucursal = ProcesadorClient_GetSucursal(m_vista->GetProcesadorInterno());
    m_marca = {trn, DiarioTransaccion::GetOperaciones(*m_sucursal, trn), duena ? duena->m_diario->GetMarca() : 0};
}

bool TransaccionVista::Empieza(const QString& titulo)
{
    ZCPVControl& vista = *m_vista;
    if (vista.GetTransaccionEnCurso())
        return true;
    ZCProcesador* procesador = vista.GetProcesadorInterno();
    // One that the run around the view has begun is joined, and ends with that run.
    const bool ajena = procesador && procesador->HayTransaccionPrevia();
    m_abierta = ajena || (procesador && procesador->IniciarTransaccion(titulo));
    if (!m_abierta) {
        m_fallo = Fallo::YaDicho();
        return false;
    }
    vista.m_transaccion = procesador->GetProcesadorPrincipal()->m_nTransaccion;
    // The view now carries the number of the run, but there is no journal. So EsPropia is false,
    // Confirma commits nothing, and the destructor just takes the number off the view.
    m_puesta = ajena;
    if (!ajena) {
        m_sucursal = ProcesadorClient_GetSucursal(procesador);
        m_diario = std::make_unique<DiarioTransaccion>(vista.m_transaccion, titulo);
        abiertas.append(this);
    }
    return true;
}

// Climbs to the view that holds the number itself before the transaction is forgotten. The failure
// moves to the calling run, where CompruebaLaDelRun finds it, and this object keeps only that it
// has been told.
void TransaccionVista::DejaLaDelRun()
{
    ZCPVControl* abierta = m_vista;
    while (abierta && !abierta->m_transaccion)
        abierta = abierta->m_padre;
    m_vista->OlvidaTransaccion();
    ZCProcesador* procesador = abierta ? abierta->GetProcesadorInterno() : nullptr;
    ZCProcesador* run = procesador ? procesador->GetProcesadorPrincipal()->m_llamador : nullptr;
    if (!run)
        return;
    run->m_fallo = std::exchange(m_fallo, Fallo::YaDicho()); // the run tells it
    emit abierta->cancelado();
}

void TransaccionVista::Vuelve()
{
    const unsigned int trn = m_vista->GetTransaccionEnCurso();
    TransaccionVista* duena = De(trn);
    const QScopedValueRollback<int> nivel(escribiendo, escribiendo + 1);
    // The server goes back only when the view is still in the marked transaction, the count is
    // known and the owner has not lost it. If 7 was marked and the view has since moved to 9, the
    // count for 7 means nothing in 9. The journal is told in either case, with hecho saying
    // whether the server did its part, and may then ask for a recovery.
    const bool hecho = trn == m_marca->trn && m_marca->operaciones && m_sucursal && !(duena && duena->EstaPerdida()) &&
                       m_sucursal->VuelveTransaccion(trn, *m_marca->operaciones);
    duena = De(trn); // the caches have told their views, which may go
    if (duena && duena->m_diario->VuelveA(m_marca->escritas, hecho))
        duena->Recupera();
}

TransaccionVista::~TransaccionVista()
{
    // Leaves the list first, so that neither De nor a background recovery finds an object that is
    // being destroyed.
    abiertas.removeOne(this);
    if (m_marca && (m_entera || m_dejada))
        Vuelve();
    const bool dudosa = m_diario && m_diario->GetEstado() == EstadoTransaccion::Dudosa;
    if (dudosa)
        m_diario->SetPorConfirmar(true);
    if (!EsPropia()) {
        // Nothing to undo here: the number is a run's, or the journal has been closed. It must
        // still come off the view, or later work would name it.
        if (m_puesta || (m_diario && m_vista->m_transaccion == m_diario->GetNumero()))
            m_vista->m_transaccion = 0;
        return;
    }
    // Without an answer nobody knows whether there is anything left to undo. The journal moves to
    // the waiting list with what is needed to ask again, and the view is released.
    if (dudosa) {
        dudosas.push_back({std::move(m_diario), m_vista, m_sucursal, m_dejada});
        Suelta();
        return;
    }
    Aborta();
    Suelta();
}

// Works through the branch when the view has no processor any more. A successful abort is enough
// only when no next transaction has been prepared; with one, the journal has to settle both. If
// that fails, the journal moves to the waiting list without a view, so that it holds up nobody in
// AclaraDudosas. m_diario may therefore be null afterwards.
void TransaccionVista::Aborta()
{
    bool bien = false;
    if (ZCProcesador* procesador = m_vista->GetProcesadorInterno()) {
        PrestaTransaccion(*procesador, m_diario->GetNumero());
        bien = procesador->AbortarTransaccion();
    } else if (m_sucursal) {
        bien = m_sucursal->AbortarTransaccion(m_diario->GetNumero());
    }
    FichasRepetidas fichas;
    bool confirmada = false;
    if (!m_sucursal || (bien && !m_diario->GetSiguiente()) ||
        (bien && m_diario->Averigua(*m_sucursal, fichas, confirmada)))
        return;
    m_diario->SetPorConfirmar(true);
    dudosas.push_back({std::move(m_diario), nullptr, m_sucursal, true});
}

bool TransaccionVista::EsPropia() const { return m_diario && !m_diario->EstaCerrada(); }
bool TransaccionVista::EstaPerdida() const { return EsPropia() && m_diario->EstaPerdida(); }
int TransaccionVista::GetEscritas() const { return m_diario ? m_diario->GetEscritas() : 0; }
bool TransaccionVista::HayEscrito() const { return m_diario && (m_diario->GetEscritas() || m_diario->HayAjeno()); }

TransaccionVista* TransaccionVista::De(unsigned int trn)
{
    for (TransaccionVista* una : qAsConst(abiertas))
        if (trn && una->m_diario->GetNumero() == trn && una->EsPropia())
            return una;
    return nullptr;
}

// Also works when the journal has been moved away. The processor gets 0 as well as the view,
// because it keeps a number of its own.
void TransaccionVista::Suelta()
{
    m_diario.reset();
    abiertas.removeOne(this);
    m_vista->m_transaccion = 0;
    if (ZCProcesador* procesador = m_vista->GetProcesadorInterno())
        PrestaTransaccion(*procesador, 0);
}

// Writing

bool TransaccionVista::Haz(ZCFicha& ficha, const std::function<bool(unsigned int trn)>& escribe)
{
    // One attempt, with each expected exception turned into m_fallo. The record is watched because
    // it may be deleted while the write waits, and its error can be read only if it is still
    // there.
    const auto intenta = [&] {
        m_fallo = {};
        const QScopedValueRollback<int> nivel(escribiendo, escribiendo + 1);
        const DiarioTransaccion::DePersona persona(ficha);
        const QPointer<ZCFicha> sigue(&ficha);
        try {
            if (escribe(m_vista->GetTransaccionEnCurso()))
                return true;
            m_fallo = sigue ? FalloDe(ficha.GetRegistro()->GetError()) : Fallo::YaDicho();
        } catch (const ZCTransaccionException& excepcion) {
            m_fallo = excepcion.GetFallo();
            // No owner means that a run had begun the transaction, and there is no journal from
            // which to write it again. With an owner, the recovery below takes over.
            if (excepcion.EstaDeshecha() && !De(m_vista->GetTransaccionEnCurso()))
                DejaLaDelRun();
        } catch (const ZCSocketException&) {
            m_fallo = FalloDe(ErrorZatp::errorSocket);
        }
        return false;
    };
    const auto recupera = [this] {
        TransaccionVista* duena = De(m_vista->GetTransaccionEnCurso());
        const bool bien = !duena || !duena->EstaPerdida() || duena->Recupera();
        if (!bien)
            m_fallo = Fallo::YaDicho();
        return bien;
    };
    if (!m_abierta || !recupera())
        return false;
    // What is about to be written keeps others waiting until the commit, which may come at once. The view's own lock
    // comes first.
    TransaccionVista* duena = De(m_vista->GetTransaccionEnCurso());
    if (duena && duena->m_sigue && duena->m_diario->GetMarca())
        duena->PreparaSiguiente();
    const unsigned int antes = m_vista->GetTransaccionEnCurso();
    // It has just been committed, and a message is read before its view hears of that.
    const auto acaba = [antes](const TransaccionVista* una) {
        return una->m_diario->GetNumero() == antes && una->m_diario->EstaCerrada();
    };
    if (std::any_of(abiertas.cbegin(), abiertas.cend(), acaba)) {
        m_fallo = Fallo::YaDicho();
        return false;
    }
    if (intenta())
        return true;
    // A rule would undo it once more. All is written again with the next order.
    if (m_fallo.codigo == ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa && !m_fallo.isEmpty())
        return false;
    // A record that it needs may have gone with the transaction itself, of which nobody has heard yet.
    duena = De(m_vista->GetTransaccionEnCurso());
    // A missing record may be just a symptom. If the server no longer knows the transaction, this
    // marks it as lost, and the recovery below can bring the record back.
    if (duena && m_fallo.codigo == ErrorZatp::errorFichaInexistente)
        duena->PreguntaSiSigue();
    // A second attempt makes sense only when the recovery has changed the number. From 7 to 7 the
    // write itself has failed, and its failure stands; from 7 to 9 it is tried again in 9; from or
    // to 0 there is no transaction in which to repeat it.
    if (!recupera() || m_vista->GetTransaccionEnCurso() == antes || !antes || !m_vista->GetTransaccionEnCurso())
        return false;
    // All else stands again. What somebody else holds would only end it once more.
    if (m_fallo.codigo == ErrorZatp::errorTransaccionDeshechaPorFichaOcupada) {
        // The transaction has been written again, so the code must no longer say that it was
        // undone, only that the record is held.
        m_fallo.codigo = ErrorZatp::errorFichaOcupada;
        return false;
    }
    return intenta();
}

// Takes one that the branch has ready before it asks for a new one. A failure is not reported: the
// journal then has no next one, and Pasa leaves the view without a transaction.
void TransaccionVista::PreparaSiguiente()
{
    const QScopedValueRollback<int> nivel(escribiendo, escribiendo + 1);
    if (!EsPropia() || !m_sucursal || m_diario->EstaPerdida() || m_diario->GetSiguiente())
        return;
    unsigned int trn = m_sucursal->TomaPreparada();
    if (trn || m_sucursal->IniciarTransaccion(m_diario->GetTitulo(), &trn))
        m_diario->SetSiguiente(trn);
}

void TransaccionVista::Pasa()
{
    // Number and title are read first, because Suelta destroys the journal that holds them. The
    // new journal starts without the pending confirmation and the warnings of the old one.
    const unsigned int siguiente = m_diario->TomaSiguiente();
    const QString titulo = m_diario->GetTitulo();
    Suelta();
    ZCProcesador* procesador = siguiente ? m_vista->GetProcesadorInterno() : nullptr;
    if (!procesador)
        return;
    m_diario = std::make_unique<DiarioTransaccion>(siguiente, titulo);
    m_faltaAjeno = m_dejada = m_porMirar = false;
    m_confirma = nullptr;
    m_sigue = true;
    abiertas.append(this);
    m_vista->m_transaccion = siguiente;
    PrestaTransaccion(*procesador, siguiente);
}

Confirmacion TransaccionVista::Confirma(const QList<QPointer<ZCFicha>>& siguen)
{
    // The owner will commit what was joined. Dropping the mark is what confirms it here: without a
    // mark the destructor does not go back.
    if (!EsPropia())
        return m_marca.reset(), m_abierta ? Confirmacion::Hecha : Confirmacion::Rechazada;
    const auto dudosa = [this] { return m_diario && m_diario->GetEstado() == EstadoTransaccion::Dudosa; };
    // Two rounds at most. Say the commit of 7 fails because the server has lost it: the second
    // round writes all again as 9 and commits that. If this fails too, the result tells a missing
    // answer from a refusal.
    for (bool otraVez = false;; otraVez = true) {
        // Read before Recupera, which changes the journal. If work of processes was in it, the
        // commit stops even after a good recovery, so that the user can look first and accept
        // again.
        const bool ajeno = m_diario->HayAjeno();
        // Whoever has read what is missing may accept it.
        if (m_diario->EstaPerdida() && (!Recupera() || ajeno)) {
            m_fallo = Fallo::YaDicho();
            return dudosa() ? Confirmacion::SinRespuesta : Confirmacion::Rechazada;
        }
        const QScopedValueRollback<int> nivel(escribiendo, escribiendo + 1);
        const QString sinMaestro = m_diario->GetSinMaestro();
        if (!sinMaestro.isEmpty()) {
            GetGestorMensajes()->Send(sinMaestro, ZCGestorMensajes::Aviso);
            m_fallo = Fallo::YaDicho();
            return Confirmacion::Rechazada;
        }
        if (!siguen.isEmpty())
            PreparaSiguiente();
        m_diario->SetSiguen(siguen);
        ZCProcesador* procesador = m_vista->GetProcesadorInterno();
        PrestaTransaccion(*procesador, m_diario->GetNumero());
        if (procesador->FinalizarTransaccion()) {
            Pasa();
            if (m_diario) // which holds them already
                m_diario->SetSiguen(siguen);
            return Confirmacion::Hecha;
        }
        // The processor must name the transaction of the journal again, whichever way the commit
        // has failed, before the next round or the caller uses it.
        PrestaTransaccion(*procesador, m_diario->GetNumero());
        if (otraVez && dudosa()) {
            m_fallo = Fallo::YaDicho();
            return Confirmacion::SinRespuesta;
        }
        if (otraVez) {
            const quint16 codigo = m_diario->GetCodigo();
            m_fallo = codigo ? FalloDe(codigo) : Fallo({}, ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa);
            return Confirmacion::Rechazada;
        }
    }
}

bool TransaccionVista::ConfirmaAlDejar()
{
    if (!EsPropia())
        return true;
    const QScopedValueRollback<int> nivel(escribiendo, escribiendo + 1);
    ZCProcesador* procesador = m_vista->GetProcesadorInterno();
    const bool escrito = m_diario->GetEscritas() || m_diario->HayAjeno();
    bool bien = false, entera = true;
    // The second try is for a transaction that the first commit finds lost: it is written again
    // and committed under its new number. Work of processes cannot be repeated, so the result then
    // counts as incomplete even if the commit succeeds.
    for (int intento = 0; intento < 2 && !bien; ++intento) {
        if (m_diario->EstaPerdida()) {
            entera = !m_diario->HayAjeno();
            FichasRepetidas fichas; // nobody shows them any more
            QString rechazo;
            // The comparison relies on the order of the enumerators of EFinal: any that stands
            // behind Confirmada ends the tries here.
            if (!m_diario->GetEscritas() || m_diario->GetEstado() == EstadoTransaccion::Rehusada ||
                m_diario->Repite(*ProcesadorClient_GetSucursal(procesador), fichas, rechazo) >
                    DiarioTransaccion::Confirmada)
                break;
        }
        PrestaTransaccion(*procesador, m_diario->GetNumero());
        bien = procesador->FinalizarTransaccion();
    }
    // After a commit of 7 with 8 prepared, Pasa puts the view in 8. Nobody goes on in it, so
    // Aborta undoes it below, just as it undoes 7 when the commit has failed.
    if (bien)
        Pasa();
    if (m_diario) // of one that has lost only an answer, the server may still hold the locks
        Aborta();
    Suelta();
    return (bien && entera) || !escrito;
}

// While m_porMirar is set, a function is refused and the flag stays. An empty function cancels
// whatever is pending and clears the flag too, which matters for the order of calls in Recupera.
bool TransaccionVista::ConfirmaLuego(const std::function<void()>& confirma)
{
    const bool luego = confirma && HayEscrito() && !m_porMirar;
    m_confirma = luego ? confirma : nullptr;
    m_porMirar = m_porMirar && confirma;
    if (m_diario)
        m_diario->SetPorConfirmar(luego);
    return luego;
}

bool TransaccionVista::SeEscribeEnElla() const
{
    const QList<ZCPVControl*> vistas = VistasEn(m_diario->GetNumero());
    return std::any_of(vistas.cbegin(), vistas.cend(), [this](ZCPVControl* vista) {
        return (vista->window() != m_vista->window() && vista->isVisible()) ||
               (vista->EsTipoLista() && !vista->GetFichasEnMano().isEmpty());
    });
}

void TransaccionVista::Devuelve() const
{
    if (m_diario)
        m_diario->Devuelve();
}

// When it has been lost

bool TransaccionVista::Recupera()
{
    const QScopedValueRollback<int> nivel(escribiendo, escribiendo + 1);
    ZCMainSucursalRun* sucursal = ProcesadorClient_GetSucursal(m_vista->GetProcesadorInterno());
    const unsigned int antes = m_diario->GetNumero();
    const bool ajeno = m_diario->HayAjeno();
    FichasRepetidas fichas;
    QString rechazo;
    // Without a server nothing changes, the pending confirmation included, so that a later call
    // can try again. From here on the journal may carry another number, which is why the old one
    // and the work of processes were read before.
    const DiarioTransaccion::EFinal final = m_diario->Repite(*sucursal, fichas, rechazo);
    if (final == DiarioTransaccion::SinServidor)
        return false;
    // Saved, because it is put back only if all stands again. The flag is set after ConfirmaLuego,
    // which has just cleared it.
    const auto confirma = m_confirma;
    ConfirmaLuego({});
    m_porMirar = true;
    if (final == DiarioTransaccion::Rehusada)
        GetGestorMensajes()->Send(
            TextosTransaccionVista::tr("El servidor ha deshecho lo que estaba a medias, y no se puede guardar otra "
                                       "vez.\n\n%1\n\nAcepte otra vez y, si sigue igual, cancele y escríbalo de nuevo.")
                .arg(rechazo),
            ZCGestorMensajes::Aviso);
    if (final == DiarioTransaccion::Rehusada)
        return false;
    if (final == DiarioTransaccion::Confirmada && !rechazo.isEmpty())
        GetGestorMensajes()->Send(TextosTransaccionVista::tr("Lo que había escrito está guardado, pero ahora no puede "
                                                             "cambiar nada más.\n\n%1")
                                      .arg(rechazo),
                                  ZCGestorMensajes::Aviso);
    // Only a repetition leaves out what processes had done. If the transaction turns out to be
    // committed, their work is in it.
    const bool faltaAjeno = ajeno && final == DiarioTransaccion::Repetida;
    m_faltaAjeno |= faltaAjeno;
    const bool entera = Traslada(antes, faltaAjeno, fichas);
    // Only local values are read before the list is asked, since this object may have ended during
    // Traslada.
    if (entera && !faltaAjeno && abiertas.contains(this)) {
        m_porMirar = false;
        ConfirmaLuego(confirma);
    }
    return entera;
}

bool TransaccionVista::Traslada(unsigned int antes, bool ajeno, const FichasRepetidas& fichas) const
{
    const unsigned int ahora = m_diario->GetNumero();
    // Collected before any number changes, because the search goes by the old one.
    const QList<ZCPVControl*> vistas = VistasEn(antes);
    QSet<ZCPVControl*> principales;
    // Saved copies need the new record numbers too, or Repon would bring back those of the lost
    // transaction.
    for (FichasAntes* unas : qAsConst(guardadas))
        unas->Actualiza(fichas);
    QStringList choques;
    QSet<ZCFicha*> hechas;
    for (ZCPVControl* vista : vistas) {
        if (vista->m_transaccion == antes)
            vista->m_transaccion = ahora;
        ZCProcesador* procesador = vista->GetProcesadorInterno();
        ZCProcesador* principal = procesador ? procesador->GetProcesadorPrincipal() : nullptr;
        // A run that has written something in the lost one must not go on as if it were there.
        if (principal && !(ajeno && principal->EstaEnMarcha()) &&
            (principal->m_nTransaccion == antes || (vista == m_vista && !principal->m_nTransaccion)))
            PrestaTransaccion(*principal, ahora);
        if (auto* lista = dynamic_cast<ZCProcesadorLista*>(procesador)) {
            // Lists hold record numbers, and a record added in the lost transaction may have
            // another one now. Only the entries that differ are set.
            for (unsigned int i = 0; i < lista->GetTabladir().count(); ++i) {
                const zdir n = fichas.Ahora(lista->GetTabla(), lista->GetTabladir().at(i));
                if (n != lista->GetTabladir().at(i))
                    lista->SetDirAt(i, n);
            }
        }
        for (ZCFicha* ficha : vista->GetFichasEnMano()) {
            // A record may be in the hands of several views. It is updated once, so that a
            // conflict is not told twice.
            if (hechas.contains(ficha))
                continue;
            hechas.insert(ficha);
            const QString choque = fichas.Actualiza(*ficha);
            if (!choque.isEmpty())
                choques.append(choque);
        }
        vista->Envejece(ajeno);
        principales.insert(vista->GetPVControlPrincipal());
    }
    for (ZCPVControl* vista : qAsConst(principales))
        RefrescaLuego(vista);
    const QString sinMaestro = m_diario->GetSinMaestro();
    if (!sinMaestro.isEmpty())
        choques.append(sinMaestro);
    if (!choques.isEmpty())
        GetGestorMensajes()->Send(choques.join(QStringLiteral("\n\n")), ZCGestorMensajes::Aviso);
    if (ajeno)
        GetGestorMensajes()->Send(
            TextosTransaccionVista::tr("El servidor ha deshecho lo que estaba a medias. Lo que ha escrito usted sigue "
                                       "ahí, pero no lo que habían hecho los procesos. Compruébelo antes de aceptar."),
            ZCGestorMensajes::Aviso);
    // A conflict makes Recupera leave the pending confirmation off until the user has looked.
    return choques.isEmpty();
}

void TransaccionVista::HaAcabado(ZCPVControl& vista, unsigned int trn)
{
    if (vista.GetTransaccionEnCurso() != trn) // another one has taken its place already
        return;
    // Without an owner there is no journal to write again, so the view just forgets the number. An
    // owner recovers only if its journal already counts as lost.
    TransaccionVista* duena = De(trn);
    if (!duena)
        vista.OlvidaTransaccion();
    else if (duena->EstaPerdida())
        duena->Recupera();
}

void TransaccionVista::Vigila(ZCPVControl& vista, const std::function<void()>& corre)
{
    // Read before the function runs, because that may change the transaction of the view.
    const unsigned int trn = vista.GetTransaccionEnCurso();
    try {
        corre();
    } catch (const ZCTransaccionException& excepcion) {
        if (trn && excepcion.EstaDeshecha())
            HaAcabado(vista, trn);
        throw;
    }
}

bool EjecutaEnVista(ZCPVControl& vista, ZCProcesador& procesador, const ZCMapObjeto* proceso, QObject* emisor)
{
    const unsigned int trn = vista.GetTransaccionEnCurso();
    if (trn)
        PrestaTransaccion(procesador, trn);
    bool bien = false;
    TransaccionVista::Vigila(vista, [&] { bien = procesador.EjecutarProceso(proceso, &vista, emisor); });
    // The form around it may show what has been written.
    if (trn && procesador.m_nOperacionesTransaccion)
        emit vista.contenidoChanged();
    return bien;
}

bool TransaccionVista::AclaraDudosas()
{
    const QScopedValueRollback<int> nivel(escribiendo, escribiendo + 1);
    for (auto dudosa = dudosas.begin(); dudosa != dudosas.end();) {
        // Without its branch there is nobody left to ask, so it is dropped.
        if (!dudosa->sucursal) {
            dudosa = dudosas.erase(dudosa);
            continue;
        }
        // Also when its view has gone: the server may still hold what it had locked.
        FichasRepetidas fichas;
        bool confirmada = false;
        // No answer yet. One whose view is still there stops everything, because that view must
        // not store more before it knows; the others are passed over and stay for the next time.
        if (!dudosa->diario->Averigua(*dudosa->sucursal, fichas, confirmada)) {
            if (dudosa->vista)
                return false;
            ++dudosa; // nobody waits for it
            continue;
        }
        // Taken off the list before records and views hear of it, so that what they set off does
        // not find it again.
        const Dudosa suya = std::move(*dudosa);
        dudosa = dudosas.erase(dudosa);
        for (const QPointer<ZCFicha>& ficha : suya.diario->GetFichas()) {
            if (!confirmada || !ficha)
                continue;
            // Read before the update, which may give the record its number: 0 means that the form
            // still took it for new, and it is then noted as added.
            const bool sinGuardar = !ficha->GetRegistro()->GetDir();
            fichas.Actualiza(*ficha);
            if (sinGuardar)
                DiarioTransaccion::DeFormulario::AnotaAnadida(*ficha);
        }
        if (suya.vista) {
            suya.vista->Envejece(suya.diario->HayAjeno());
            RefrescaLuego(suya.vista->GetPVControlPrincipal());
        }
        const QString tablas = suya.diario->GetTablasEscritas().join(QStringLiteral(", "));
        // Told only when the user believes it discarded, or has no view left that would show it.
        // With no table written there is nothing to name.
        if (confirmada && (suya.dejada || !suya.vista) && !tablas.isEmpty())
            GetGestorMensajes()->Send(
                TextosTransaccionVista::tr("El servidor ya había guardado lo que usted ha descartado después de que "
                                           "dejara de contestar: %1. Elimínelo si no debe estar.")
                    .arg(tablas),
                ZCGestorMensajes::Aviso);
    }
    return true;
}

bool TransaccionVista::Aclara(ZCPVControl& vista)
{
    TransaccionVista* duena = De(vista.GetTransaccionEnCurso());
    return AclaraDudosas() && (!duena || !duena->EstaPerdida() || duena->Recupera());
}

void TransaccionVista::PreguntaSiSigue() const
{
    // Only marks the loss. The caller has to recover.
    if (!EstaPerdida() && !m_diario->SigueAbierta(*ProcesadorClient_GetSucursal(m_vista->GetProcesadorInterno())))
        DiarioTransaccion::Pierde(m_diario->GetNumero());
}

void TransaccionVista::RecuperaTodas(bool pregunta)
{
    // Something is being written and may be letting events through. It tries again every 50 ms
    // until the counter is back at 0.
    if (escribiendo) {
        constexpr int ms = 50;
        QTimer::singleShot(ms, qApp, [pregunta] { RecuperaTodas(pregunta); });
        return;
    }
    const SinPedir porSuCuenta;
    const QScopedValueRollback<int> nivel(escribiendo, escribiendo + 1);
    AclaraDudosas();
    // A copy, because recoveries and confirmations change the list. Each pointer is looked up in
    // the real list before use, since its object may have gone meanwhile.
    const QList<TransaccionVista*> todas = abiertas;
    for (TransaccionVista* una : todas) {
        if (!abiertas.contains(una) || !una->EsPropia() || una->m_diario->GetEstado() == EstadoTransaccion::Rehusada)
            continue;
        if (pregunta)
            una->PreguntaSiSigue();
        if (una->EstaPerdida())
            una->Recupera();
        // Looked up again after the recovery. A pending confirmation runs only when all is back
        // and nobody is writing in another window or an open row.
        if (abiertas.contains(una) && una->m_confirma && una->EsPropia() && !una->EstaPerdida() &&
            !una->SeEscribeEnElla()) {
            const auto confirma = una->m_confirma; // which may end it
            confirma();
        }
    }
}

// Records before they are written

FichasAntes::FichasAntes(const QList<ZCFicha*>& fichas)
{
    // The registers are copied, while the records are only watched and may go first. Being listed
    // in guardadas lets Traslada keep the copies up to date.
    for (ZCFicha* ficha : fichas)
        m_fichas.emplace_back(ficha, *ficha->GetRegistro());
    guardadas.append(this);
}

FichasAntes::~FichasAntes() { guardadas.removeOne(this); }

void FichasAntes::Repon() const
{
    for (const auto& [ficha, registro] : m_fichas)
        if (ficha)
            *ficha->GetRegistro() = registro;
}

void FichasAntes::Actualiza(const FichasRepetidas& fichas)
{
    for (auto& [ficha, registro] : m_fichas) {
        // A record that has gone gives null here, and its copy is left as it is.
        const auto* suya = qobject_cast<ZCClientFicha*>(ficha);
        if (!suya || !suya->GetSucursal())
            continue;
        // The update works on whole records, so the copy goes through a temporary one of the same
        // table. The record on screen is not touched.
        ZCClientFicha otra(suya->GetSucursal(), suya->GetIDTabla());
        *otra.GetRegistro() = registro;
        fichas.Actualiza(otra);
        registro = *otra.GetRegistro();
    }
}
