/*
 * Keeps a journal of the writes of each followed transaction, so that they can be written again
 * when the server loses it. An Apunte copies a record before the request and its Hecho adds the
 * entry afterwards; PideFin, AnotaFin and Pierde move the state along. Repite then finds out
 * through Averigua what became of the old transaction, writes the entries under a new number and
 * registers the journal under that. The tables shared between threads are guarded by
 * cerrojoDiarios.
 */
#include "clientgui/session/DiarioTransaccion.h"

#include "clientgui/session/FichaOcupada.h"
#include "clientgui/session/LecturasRechazadas.h"
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/records/Mezcla.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Lectura.h"

#include <QDateTime>
#include <QHash>
#include <QSet>

#include <algorithm>
#include <limits>
#include <mutex>

namespace {

// Not recursive: Busca, EsperaAlguno and PonPerdida expect the caller to hold it, while the public
// functions that take it themselves must not be called under it.
std::mutex cerrojoDiarios;
QHash<unsigned int, DiarioTransaccion*> diarios;

// Starting at the maximum makes the first difference in AnotaRespuesta hugely negative, so the
// first answer of a run never counts as the end of a silence.
std::atomic<qint64> ultimaRespuesta{std::numeric_limits<qint64>::max()};
std::atomic<bool> silencio{false};

/// In which the calling thread writes for somebody.
thread_local ZCFicha* fichaDePersona = nullptr;
/// Transactions of runs.
QSet<unsigned int> sinRespuesta;
/// A record that people have written, and the one in which they had typed that.
struct EscritaAMano
{
    const ZCMapObjeto* tabla;
    zdir n;
    QPointer<ZCFicha> ficha;
};
/// Open transactions that have written something.
QHash<unsigned int, std::vector<EscritaAMano>> conEscrituras;
// Keyed by the address of the record, because the session is handed a record and not the ficha
// that holds it.
QHash<const ZCRegistro*, ZCFicha*> deFormularios;
QHash<const ZCRegistro*, zdir> anadidas; ///< of those
thread_local int nivelQueAcepta = -1;    ///< the loop of events in which a form does

} // namespace

// Null until somebody installs a handler, so callers test it first. It gets true after a silence
// and false after a new login.
void (*DiarioTransaccion::alPerder)(bool pregunta) = nullptr;

DiarioTransaccion::DiarioTransaccion(unsigned int trn, const QString& titulo) : m_trn(trn), m_titulo(titulo)
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    diarios.insert(m_trn, this);
}

DiarioTransaccion::~DiarioTransaccion()
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    // Removes the current number, which Repite may have changed since the constructor.
    diarios.remove(m_trn);
}

bool DiarioTransaccion::EstaPerdida() const
{
    // Read once, so that the four comparisons judge the same state even if another thread changes
    // it meanwhile.
    const EstadoTransaccion estado = m_estado;
    return estado == EstadoTransaccion::Dudosa || estado == EstadoTransaccion::Perdida ||
           estado == EstadoTransaccion::Deshecha || estado == EstadoTransaccion::Rehusada;
}

int DiarioTransaccion::GetEscritas() const
{
    // Locks are entries too, but they change nothing: lock, change, lock, delete counts as 2.
    return int(std::count_if(m_escrituras.cbegin(), m_escrituras.cend(),
                             [](const Escritura& escritura) { return escritura.que != Bloqueo; }));
}

QList<QPointer<ZCFicha>> DiarioTransaccion::GetFichas() const
{
    QList<QPointer<ZCFicha>> fichas;
    // A ficha destroyed since its write has become null and is left out; the others come once, in
    // the order of their first write.
    for (const Escritura& escritura : m_escrituras)
        if (escritura.ficha && !fichas.contains(escritura.ficha))
            fichas.append(escritura.ficha);
    return fichas;
}

QStringList DiarioTransaccion::GetTablasEscritas() const
{
    QStringList tablas;
    for (const Escritura& escritura : m_escrituras)
        if (escritura.que != Bloqueo)
            tablas.append(escritura.hecho.GetTabla()->GetNombre());
    tablas.removeDuplicates();
    return tablas;
}

QString DiarioTransaccion::GetSinMaestro()
{
    // Looks for a link to a master that was missing when the record was written again. It reads
    // the record as it is now and drops the fields that have been settled since, because the
    // record is gone or the code in the field has changed; the first field left gives the
    // sentence. The shortened list stays in the entry, so settled fields are not looked at again.
    for (Escritura& escritura : m_escrituras) {
        if (escritura.sinMaestro.isEmpty())
            continue;
        const ZCRegistro& hecho = escritura.hecho;
        ZCClientFicha ahora(escritura.sucursal, hecho.GetTabla()->GetIdentificador());
        const Lectura lectura;
        const bool esta = ahora.Leer(hecho.GetDir());
        const auto elegida = [&](const ZCIdentificadorPrimario& campo) {
            const ZCDisenoTabla::Campo& suyo = hecho.GetDiseno().GetCampo(hecho.GetDiseno().PosicionCampo(campo));
            const auto codigo = [&suyo](const ZCRegistro& registro) {
                return registro.GetBuffer().mid(suyo.posicion, suyo.longitud);
            };
            return !esta || codigo(*ahora.GetRegistro()) != codigo(hecho);
        };
        auto& faltan = escritura.sinMaestro;
        // After an incomplete read a missing record proves nothing, and pruning would then drop
        // every field.
        if (lectura.Completa())
            faltan.erase(std::remove_if(faltan.begin(), faltan.end(), elegida), faltan.end());
        if (!faltan.isEmpty())
            return ahora.GetTabla()->GetNombre() + QStringLiteral(": ") + MotivoSinMaestro(ahora, faltan.first()).frase;
    }
    return {};
}

bool DiarioTransaccion::VuelveA(int marca, bool hecho)
{
    // marca is a number of entries, cut to what there is. With marca 3 and five entries, the last
    // two go if one of them is more than a lock; if both are locks, nothing changes and the answer
    // is false.
    const auto desde = m_escrituras.begin() + std::min(marca, GetMarca());
    const bool escrito =
        std::any_of(desde, m_escrituras.end(), [](const Escritura& escritura) { return escritura.que != Bloqueo; });
    // With hecho false the rest has to be written anew, which cannot be done while m_ajeno says
    // that the transaction holds writes missing here. One that is lost already is cut all the
    // same.
    if (!escrito || (!hecho && m_ajeno && !EstaPerdida()))
        return false;
    m_escrituras.erase(desde, m_escrituras.end());
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    if (!hecho)
        PonPerdida();
    return !hecho;
}

void DiarioTransaccion::Devuelve() const
{
    // Backwards, so that each step leaves the record in the state that the entry before it
    // expects. A record sent with number 0, added as 57 and then changed goes from the change back
    // to the addition and ends with 0; forwards, the change would no longer match.
    for (auto escritura = m_escrituras.crbegin(); escritura != m_escrituras.crend(); ++escritura) {
        const bool borrada = escritura->que == Baja || escritura->que == BajaSinDesactualizar;
        ZCRegistro* registro = escritura->ficha ? escritura->ficha->GetRegistro() : nullptr;
        // Skips a ficha that has meanwhile gone on to another record or table. After a deletion
        // its number is expected to be 0.
        if (!registro || escritura->que == Bloqueo || registro->GetTabla() != escritura->hecho.GetTabla() ||
            registro->GetDir() != (borrada ? 0 : escritura->hecho.GetDir()))
            continue;
        const ZCRegistro tecleado(*registro);
        *registro = escritura->enviado;
        // What the user has typed since the write is laid over the restored values, field by
        // field; after a deletion there is nothing to lay over.
        for (int i = 0; !borrada && i < registro->GetDiseno().NumeroCampos(); ++i) {
            const ZCDisenoTabla::Campo& campo = registro->GetDiseno().GetCampo(i);
            if (campo.longitud && tecleado.HaCambiado(i))
                registro->SetCampoFromBuffer(i, tecleado.GetBuffer().mid(campo.posicion, campo.longitud));
        }
        escritura->ficha->CheckAllFichasMaestros();
    }
}

bool DiarioTransaccion::SigueAbierta(const ZCMainSucursalRun& sucursal, unsigned int trn)
{
    unsigned int operaciones = 0;
    const unsigned short codigo =
        RemotoRunTrnNumeroOperaciones(sucursal.GetServidor(), sucursal.GetEnganche(), trn, operaciones);
    // Only these two codes prove that it has ended. Any other, a missing answer included, counts
    // as open.
    return codigo != ErrorZatp::errorTransaccionDesconocida && codigo != ErrorZatp::errorTransaccionFinalizada;
}

std::optional<unsigned int> DiarioTransaccion::GetOperaciones(const ZCMainSucursalRun& sucursal, unsigned int trn)
{
    unsigned int operaciones = 0;
    // An empty result means that the number is not known, which is different from 0 operations.
    if (RemotoRunTrnNumeroOperaciones(sucursal.GetServidor(), sucursal.GetEnganche(), trn, operaciones))
        return {};
    return operaciones;
}

/// Ends a transaction of which nobody knows what has become: 0 when nothing of it is left,
/// errorTransaccionFinalizada when it had been committed. With any other code no server has said so.
static unsigned short TerminaDudosa(ZCMainSucursalRun& sucursal, unsigned int trn,
                                    const DiarioTransaccion::Relevo& relevo = {})
{
    FichaOcupada::Suelta(trn);
    // When locks are handed on, the request goes under the enganche of the session that holds
    // them, which relevo names.
    const unsigned short codigo =
        RemotoRunTrnAbort(sucursal.GetServidor(), relevo.enganche.isEmpty() ? sucursal.GetEnganche() : relevo.enganche,
                          trn, relevo.cerradas);
    // A transaction that the server does not know has left nothing behind, which is as good as an
    // abort that worked.
    if (codigo == ErrorZatp::errorTransaccionDesconocida)
        return ErrorZatp::OK;
    if (codigo != ErrorZatp::errorTransaccionFinalizada)
        sucursal.Informa(codigo, ZCMainSucursalRun::fnAbortarTransaccion);
    return codigo;
}

// Writing it again

bool DiarioTransaccion::Escribe(unsigned int trn, Escritura& escritura, QSet<QByteArray>& suyas,
                                FichasRepetidas& fichas, ZCClientFicha& ficha)
{
    // Until Repite registers trn, Apunte finds no journal under it, so the writes below are not
    // entered a second time.
    const DePersona persona(ficha);
    ZCRegistro& registro = *ficha.GetRegistro();
    const ZCMapObjeto* tabla = registro.GetTabla();
    registro = escritura.enviado;
    // Numbers given by the lost transaction no longer hold. If a record was added as 57 and is now
    // 61, a later change of 57 has to go to 61.
    registro.SetDir(escritura.que == Alta ? 0 : fichas.Ahora(tabla, escritura.enviado.GetDir()));
    fichas.Enlaza(ficha);
    escritura.sinMaestro = escritura.maestros.Enlaza(ficha, &fichas);
    // Copied before the request, since the session may change registro; it becomes the new enviado
    // if the write succeeds.
    const ZCRegistro enviado(registro);
    const auto marca = [&] {
        return QByteArray::number(quintptr(tabla)) + '/' + QByteArray::number(registro.GetDir());
    };
    if (escritura.que == Alta) {
        if (!escritura.sucursal->AgregarRegistro(trn, &registro))
            return false;
        fichas.Anade(enviado, escritura.hecho, registro, escritura.ficha);
    } else {
        ZCRegistro ahora(registro.GetPunteroDiseno());
        ahora.SetDir(registro.GetDir());
        bool bien = escritura.sucursal->LockLeerRegistro(trn, &ahora);
        // Repite reads the reason for a refusal from registro, so an error of the locked read has
        // to be carried over.
        registro.SetError(ahora.GetError());
        // Others may have changed it since, but not what this transaction has written already.
        if (bien && escritura.que == Modificacion && !suyas.contains(marca()) &&
            !CamposQueChocan(registro, ahora).isEmpty()) {
            registro.SetError(ErrorZatp::errorFichaColisionCampo);
            return false;
        }
        if (bien && escritura.que == Modificacion) {
            // Puts the journal's changes together with the record just read under lock, so that
            // fields changed by others meanwhile are not overwritten with old values.
            MezclaCambios(registro, ahora);
            bien = escritura.sucursal->ModificarRegistro(trn, &registro);
        } else if (bien && escritura.que != Bloqueo) {
            bien = escritura.que == Baja ? escritura.sucursal->BorrarRegistro(trn, &registro)
                                         : escritura.sucursal->BorrarRegistroSinDesactualizar(trn, &registro);
        }
        if (!bien)
            return false;
    }
    // Marked with table and number, so that a second change of the same record is not taken for a
    // collision with somebody else.
    if (escritura.que != Bloqueo)
        suyas.insert(marca());
    escritura.enviado = enviado;
    escritura.hecho = registro;
    return true;
}

DiarioTransaccion::EFinal DiarioTransaccion::Repite(ZCMainSucursalRun& sucursal, FichasRepetidas& fichas,
                                                    QString& rechazo)
{
    bool confirmada = false;
    // Kept to tell a transaction prepared earlier from one started here: the earlier one may have
    // died on the server, and is checked below before use.
    const unsigned int preparada = m_siguiente;
    if (!preparada) { // nobody gets its records while it is written again
        unsigned int trn = 0;
        if (!sucursal.IniciarTransaccion(m_titulo, &trn))
            return SinServidor;
        SetSiguiente(trn);
    }
    // Ends the old transaction while the next already exists, so that its locked records can pass
    // straight to the next. If nobody knows how it ended, nothing is written, as that could store
    // it twice.
    if (!Averigua(sucursal, fichas, confirmada, true))
        return SinServidor;
    unsigned int trn = TomaSiguiente();
    if ((!trn || (trn == preparada && !SigueAbierta(sucursal, trn))) && !sucursal.IniciarTransaccion(m_titulo, &trn))
        return SinServidor;
    // A copy, so that a refusal halfway leaves the journal as it was. If the old transaction turns
    // out to be committed, only the records of m_siguen are locked again.
    std::vector<Escritura> escrituras = confirmada ? m_siguen : m_escrituras;
    QSet<QByteArray> suyas;
    for (Escritura& escritura : escrituras) {
        ZCClientFicha ficha(escritura.sucursal, escritura.enviado.GetTabla()->GetIdentificador());
        if (Escribe(trn, escritura, suyas, fichas, ficha))
            continue;
        const int codigo = ficha.GetRegistro()->GetError();
        rechazo = MotivoRechazo(codigo, ficha).frase;
        if (!rechazo.isEmpty())
            rechazo = ficha.GetTabla()->GetNombre() + QStringLiteral(": ") + rechazo;
        // What was written is already stored, so a lock that fails now merely ends the locking;
        // the result is still Confirmada, with the reason in rechazo.
        if (confirmada)
            break;
        // If the abort gets no clear answer, the number is noted to be undone later.
        if (TerminaDudosa(sucursal, trn))
            GetGestorSucursalesRun()->AnotaPorDeshacer(sucursal, trn);
        fichas.Olvida();
        // Without a sentence there is no refusal to show, and the caller may try again; with one
        // the state becomes Rehusada.
        if (rechazo.isEmpty())
            return SinServidor;
        m_estado = EstadoTransaccion::Rehusada;
        return Rehusada;
    }
    if (!confirmada)
        fichas.EnlazaEnMemoria(sucursal, trn);
    // Needs the old number, so it comes before m_trn changes. The journal then moves to its new
    // key under the lock, where other threads find it under one number or the other.
    FichaOcupada::Releva(m_trn, trn);
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    diarios.remove(m_trn);
    diarios.insert(trn, this);
    m_trn = trn;
    m_escrituras = std::move(escrituras);
    m_estado = EstadoTransaccion::Abierta;
    // Everything in the new transaction now comes from the journal, so it can be repeated again.
    m_ajeno = false;
    return confirmada ? Confirmada : Repetida;
}

bool DiarioTransaccion::Averigua(ZCMainSucursalRun& sucursal, FichasRepetidas& fichas, bool& confirmada, bool sigue)
{
    confirmada = false;
    // A server may have given its number to somebody else since it was started anew.
    if (m_estado == EstadoTransaccion::Deshecha || m_estado == EstadoTransaccion::Rehusada) {
        FichaOcupada::Suelta(m_trn);
    } else {
        std::vector<Escritura> cerradas = m_siguen; // also those that it has been handed, and has not read yet
        cerradas.insert(cerradas.end(), m_escrituras.cbegin(), m_escrituras.cend());
        const unsigned short codigo =
            TerminaDudosa(sucursal, m_trn, sigue ? CreaRelevo(m_siguiente, cerradas) : Relevo());
        confirmada = codigo == ErrorZatp::errorTransaccionFinalizada;
        // Neither undone nor committed for certain: the state stays, so that the question can be
        // put again.
        if (codigo && !confirmada)
            return false;
    }
    // When nothing is to follow, the transaction prepared in advance has to end too, or it would
    // stay open on the server.
    if (!sigue && m_siguiente) {
        if (TerminaDudosa(sucursal, m_siguiente))
            return false;
        SetSiguiente(0);
    }
    if (!confirmada)
        m_estado = EstadoTransaccion::Deshecha;
    // Once committed, the numbers of added records are final, so old and new are the same in
    // fichas.
    for (const Escritura& escritura : m_escrituras)
        if (confirmada && escritura.que == Alta)
            fichas.Anade(escritura.enviado, escritura.hecho, escritura.hecho, escritura.ficha);
    return true;
}

// The next one

void DiarioTransaccion::SetSiguen(const QList<QPointer<ZCFicha>>& fichas)
{
    std::vector<Escritura> siguen;
    for (const QPointer<ZCFicha>& ficha : fichas) {
        const auto* suya = qobject_cast<ZCClientFicha*>(ficha);
        // Leaves out a destroyed ficha, one without session or number, and tables in memory. The
        // rest are entered as locks with an empty record that carries just the number.
        if (!suya || !suya->GetSucursal() || !suya->GetDir() ||
            suya->GetSucursal()->EsTablaEnMemoria(suya->GetIDTabla()))
            continue;
        ZCRegistro cerrada(suya->GetRegistro()->GetPunteroDiseno());
        cerrada.SetDir(suya->GetDir());
        siguen.push_back({Bloqueo, suya->GetSucursal(), ficha, cerrada, cerrada, {}});
    }
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    m_siguen = std::move(siguen);
}

DiarioTransaccion::Relevo DiarioTransaccion::CreaRelevo(unsigned int siguiente, const std::vector<Escritura>& fichas)
{
    Relevo relevo;
    const ZCMainSucursalRunData* sucursal = nullptr;
    for (const Escritura& ficha : fichas) {
        // A handover goes to a single data session, that of the first usable entry; entries of
        // others are passed over, as are added records. Without a next number the result stays
        // empty, which TerminaDudosa takes as a plain abort.
        if (!siguiente || ficha.que == Alta || (sucursal && sucursal != ficha.sucursal))
            continue;
        sucursal = ficha.sucursal;
        const QPair<ZCIdentificadorPrimario, zdir> una(ficha.enviado.GetTabla()->GetIdentificador(),
                                                       ficha.enviado.GetDir());
        if (!relevo.cerradas.fichas.contains(una))
            relevo.cerradas.fichas.append(una);
    }
    if (sucursal) {
        relevo.enganche = sucursal->GetEnganche();
        relevo.cerradas.siguiente = siguiente;
    }
    return relevo;
}

DiarioTransaccion::Relevo DiarioTransaccion::GetRelevo(unsigned int trn)
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    const DiarioTransaccion* diario = Busca(trn);
    return diario ? CreaRelevo(diario->m_siguiente, diario->m_siguen) : Relevo();
}

// What the session tells

DiarioTransaccion::DePersona::DePersona(ZCFicha& ficha) : m_antes(std::exchange(fichaDePersona, &ficha)) {}
// Restores the previous ficha, so these guards can be nested within a thread.
DiarioTransaccion::DePersona::~DePersona() { fichaDePersona = m_antes; }

DiarioTransaccion::AceptaFormulario::AceptaFormulario() : m_antes(std::exchange(nivelQueAcepta, NivelDeSucesos())) {}
DiarioTransaccion::AceptaFormulario::~AceptaFormulario() { nivelQueAcepta = m_antes; }
// True only in the very loop of events where the form accepts; in a loop nested inside it the
// level differs and the answer is false.
bool DiarioTransaccion::AceptaFormulario::LoDice() { return nivelQueAcepta == NivelDeSucesos(); }

DiarioTransaccion::DeFormulario::DeFormulario(ZCFicha& ficha) : m_registro(ficha.GetRegistro())
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    deFormularios.insert(m_registro, &ficha);
}

DiarioTransaccion::DeFormulario::~DeFormulario()
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    // Uses the address stored by the constructor, so the same key is removed even if the ficha has
    // another record by now.
    deFormularios.remove(m_registro);
    anadidas.remove(m_registro);
}

void DiarioTransaccion::DeFormulario::AnotaAnadida(const ZCFicha& ficha)
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    if (deFormularios.contains(ficha.GetRegistro()))
        anadidas.insert(ficha.GetRegistro(), ficha.GetRegistro()->GetDir());
}

bool DiarioTransaccion::DeFormulario::TomaAnadida(const ZCFicha& ficha)
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    // take() also removes the note, so it answers once, and gives 0 when there was none. If 57 was
    // noted and the form now shows 58, the answer is false and the note is gone.
    const zdir n = anadidas.take(ficha.GetRegistro());
    return n && n == ficha.GetRegistro()->GetDir();
}

DiarioTransaccion::EQuien DiarioTransaccion::QuienEscribe(const ZCFicha& ficha)
{
    // Compared by address: another ficha written by the same thread meanwhile does not count as
    // the person's.
    if (fichaDePersona == &ficha)
        return Persona;
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    return deFormularios.contains(ficha.GetRegistro()) ? Pagina : Proceso;
}

DiarioTransaccion* DiarioTransaccion::Busca(unsigned int trn) { return trn ? diarios.value(trn) : nullptr; }

DiarioTransaccion::Apunte::Apunte(EQue que, ZCMainSucursalRunData* sucursal, unsigned int trn,
                                  const ZCRegistro& registro)
    : m_que(que), m_sucursal(sucursal), m_trn(trn)
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    // The ficha for which this thread writes goes first; otherwise the record may belong to a
    // form. With neither, or without a journal, m_enviado stays null, and Hecho then marks the
    // journal as holding a foreign write.
    ZCFicha* ficha = fichaDePersona ? fichaDePersona : deFormularios.value(&registro);
    m_ficha = ficha;
    if (!ficha || !Busca(trn))
        return;
    m_enviado = std::make_unique<ZCRegistro>(registro);
    // Masters can be read only from the ficha that holds this very record, and matter only where
    // links are written.
    if (ficha->GetRegistro() == &registro && (que == Alta || que == Modificacion))
        m_maestros = MaestrosMostrados(*ficha);
}

void DiarioTransaccion::Apunte::Hecho(const ZCRegistro& ahora)
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    DiarioTransaccion* diario = Busca(m_trn);
    if (m_trn && m_que != Bloqueo) {
        // Creates the entry even when no ficha is known, so that HaEscrito is true for writes of
        // processes too.
        std::vector<EscritaAMano>& escritas = conEscrituras[m_trn];
        if (m_ficha)
            escritas.push_back({ahora.GetTabla(), ahora.GetDir(), m_ficha});
    }
    // Whoever changes a record locks it each time.
    const auto misma = [&](const Escritura& escritura) {
        return escritura.que == Bloqueo && escritura.enviado.GetDir() == ahora.GetDir() &&
               escritura.enviado.GetTabla() == ahora.GetTabla();
    };
    // Lock, change, lock, change of one record leaves three entries, as the second lock adds
    // nothing to repeat.
    if (diario && m_que == Bloqueo && std::any_of(diario->m_escrituras.cbegin(), diario->m_escrituras.cend(), misma))
        return;
    if (diario && m_enviado)
        diario->m_escrituras.push_back({m_que, m_sucursal, m_ficha, *m_enviado, ahora, m_maestros});
    else if (diario && m_que != Bloqueo)
        diario->m_ajeno = true;
}

bool DiarioTransaccion::EsperaAlguno()
{
    return std::any_of(diarios.cbegin(), diarios.cend(),
                       [](const DiarioTransaccion* d) { return bool(d->m_porConfirmar); });
}

void DiarioTransaccion::AnotaRespuesta()
{
    // By the clock on the wall: others stand still with a laptop.
    constexpr qint64 msSilencio = 30000;
    const qint64 ahora = QDateTime::currentMSecsSinceEpoch();
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    // The exchange stands first so that the time is renewed with each answer, whatever
    // EsperaAlguno says. Answers 31 seconds apart raise the flag, 29 seconds apart they do not
    // unless a confirmation is pending.
    if (ahora - ultimaRespuesta.exchange(ahora) > msSilencio || EsperaAlguno())
        silencio = true;
}

void DiarioTransaccion::SetPorConfirmar(bool por)
{
    // Remembers the count at this moment; once GetLetras has moved on, SeEsperaConfirmar no longer
    // counts this journal, though HayPorConfirmar still does.
    m_letras = LecturasRechazadas::GetLetras();
    m_porConfirmar = por;
}

bool DiarioTransaccion::SeEsperaConfirmar()
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    return std::any_of(diarios.cbegin(), diarios.cend(), [](const DiarioTransaccion* d) {
        return d->m_porConfirmar && d->m_letras == LecturasRechazadas::GetLetras();
    });
}

bool DiarioTransaccion::HayPorConfirmar()
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    return EsperaAlguno();
}

bool DiarioTransaccion::HaySilencio() { return silencio; }
// Reads and clears in one step, so two callers cannot both act on the same silence; HaySilencio
// leaves the flag alone.
bool DiarioTransaccion::TomaSilencio() { return silencio.exchange(false); }

void DiarioTransaccion::AnotaAjeno(unsigned int trn)
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    conEscrituras[trn]; // which nobody has typed
    if (DiarioTransaccion* diario = Busca(trn))
        diario->m_ajeno = true;
}

bool DiarioTransaccion::HaEscrito(unsigned int trn)
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    return conEscrituras.contains(trn);
}

bool DiarioTransaccion::EscritaAlLado(const ZCFicha& ficha)
{
    const ZCRegistro& registro = *ficha.GetRegistro();
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    return std::any_of(conEscrituras.cbegin(), conEscrituras.cend(), [&](const std::vector<EscritaAMano>& escritas) {
        return std::any_of(escritas.cbegin(), escritas.cend(), [&](const EscritaAMano& una) {
            // A ficha destroyed since then compares as null and so still counts as another one.
            return una.ficha != &ficha && una.n == registro.GetDir() && una.tabla == registro.GetTabla();
        });
    });
}

void DiarioTransaccion::SinRespuesta(unsigned short codigo, unsigned int trn)
{
    // Writes for a person leave no mark here. For the rest, a journal is marked as no longer
    // repeatable, and a transaction without one goes into sinRespuesta, from which
    // TomaSinRespuesta takes it once.
    if (fichaDePersona)
        return;
    Lectura::AnotaSinLeer(codigo);
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    if (DiarioTransaccion* diario = Busca(trn))
        diario->m_ajeno = true;
    else if (trn)
        sinRespuesta.insert(trn);
}

bool DiarioTransaccion::TomaSinRespuesta(unsigned int trn)
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    return sinRespuesta.remove(trn);
}

void DiarioTransaccion::PonPerdida()
{
    // While a commit is under way the server may have carried it out, so the loss leaves a doubt;
    // an open transaction is simply lost. Other states stay as they are.
    if (m_estado == EstadoTransaccion::Abierta)
        m_estado = EstadoTransaccion::Perdida;
    else if (m_estado == EstadoTransaccion::Confirmando)
        m_estado = EstadoTransaccion::Dudosa;
}

void DiarioTransaccion::Pierde(unsigned int trn)
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    if (DiarioTransaccion* diario = Busca(trn))
        diario->PonPerdida();
}

void DiarioTransaccion::PierdeTodas()
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    conEscrituras.clear(); // a new server counts from the beginning
    for (DiarioTransaccion* diario : qAsConst(diarios)) {
        // The prepared transaction belonged to the old session and its number must not be used in
        // the new one.
        diario->m_siguiente = 0;
        diario->PonPerdida();
        // With the session gone an open transaction is surely undone, so Averigua need not ask.
        // One that was being committed stays Dudosa and has to be asked about.
        if (diario->m_estado == EstadoTransaccion::Perdida)
            diario->m_estado = EstadoTransaccion::Deshecha;
    }
}

void DiarioTransaccion::PideFin(unsigned int trn)
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    DiarioTransaccion* diario = Busca(trn);
    if (diario && !diario->EstaCerrada())
        diario->m_estado = EstadoTransaccion::Confirmando;
}

void DiarioTransaccion::AnotaFin(unsigned int trn, Confirmacion fin, unsigned short codigo)
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    conEscrituras.remove(trn);
    DiarioTransaccion* diario = Busca(trn);
    if (!diario || diario->EstaCerrada())
        return;
    diario->m_codigo = codigo;
    // A rejected commit stored nothing, so the journal can be repeated as Perdida; an unclear one
    // has to be looked into first.
    diario->m_estado = fin == Confirmacion::Hecha       ? EstadoTransaccion::Cerrada
                       : fin == Confirmacion::Rechazada ? EstadoTransaccion::Perdida
                                                        : EstadoTransaccion::Dudosa;
}

void DiarioTransaccion::Cierra(unsigned int trn)
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    conEscrituras.remove(trn);
    if (DiarioTransaccion* diario = Busca(trn))
        diario->m_estado = EstadoTransaccion::Cerrada;
}

bool DiarioTransaccion::Conoce(unsigned int trn)
{
    const std::lock_guard<std::mutex> guarda(cerrojoDiarios);
    return Busca(trn);
}
