/*
 * Carries out adds, modifications and deletes of a table's records, with triggers, codes, unique
 * keys and the totals of masters, over storage that a derived class supplies. Each write opens an
 * Operacion, linked into a list of its thread; a trigger that writes other records opens further
 * ones inside it. The path is the trigger before, the checks, the store with its index keys, then
 * the triggers behind it, with the masters updated in between. As the stored record may change
 * meanwhile, an operation merges it repeatedly into the record that it works on.
 */
#include "core/records/ZCTablaRegistros.h"

#include "core/formula/ResultadoFormula.h"
#include "core/kinds/Indice.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/records/Calculados.h"
#include "core/records/LibroDeSumas.h"
#include "core/records/Mezcla.h"
#include "core/records/SiguienteCodigo.h"
#include "core/records/Traslado.h"
#include "core/records/ValorCampo.h"
#include "core/records/ZCFicha.h"
#include "core/values/ErroresZatp.h"
#include "core/values/MotivoDeRegla.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QScopeGuard>
#include <QScopedValueRollback>

#include <algorithm>
#include <utility>

using Campo = ZCDisenoTabla::Campo;

/// One add, modification or delete under way, with the record that its triggers work on. Into that one comes what
/// others write into the stored one meanwhile; its own changes stay.
class ZCTablaRegistros::Operacion
{
public:
    /// `n` is the number of the stored record, 0 for a new one.
    Operacion(ZCTablaRegistros& tabla, unsigned int trn, ZCRegistro& registro, zdir n)
        : m_fuera(AntesDeEscribir()), m_tabla(tabla), m_trn(trn), m_registro(registro), m_n(n),
          m_almacenado(registro.GetOldBuffer())
    {
        // Puts this operation at the head of the thread's list; the destructor takes it off again.
        // Operations therefore have to end in the reverse order of their start.
        ultima = this;
        ++Calculados::escrituras;
    }
    ~Operacion() { ultima = m_fuera; }
    Operacion(const Operacion&) = delete;
    Operacion& operator=(const Operacion&) = delete;

    /// Runs the trigger before the change.
    bool Acepta(EMITipoTrigger anterior)
    {
        if (!Dispara(anterior))
            return false;
        // The trigger may have led to writes into the stored record, so these are taken over
        // before the checks. Without a trigger there was no time for any, and for a new record
        // Toma does nothing.
        if (GetTriggerTabla(m_tabla.GetTabla(), anterior))
            Toma();
        return true;
    }
    /// Stores what has changed in the record, whose old bytes are those of `antes`, the stored one: all rules of a
    /// change but its triggers.
    bool Guarda(ZCRegistro& antes);
    // Called once the record is stored. A new one has its number from here on, so that Toma and
    // EsDe can find it.
    void SetGuardada()
    {
        m_n = m_registro.GetDir();
        m_almacenado = m_registro.GetBuffer();
        m_guardada = true;
    }
    void SetBorrada() { m_borrada = true; }
    /// Runs the triggers behind the change. What they write into their own record is one more change, that sets off
    /// none. Masters hear of all that before the last trigger, which may read their totals, and again behind it.
    bool Termina(EMITipoTrigger interno, EMITipoTrigger posterior);

    /// Somebody has stored the record.
    static void Avisa(const ZCRegistro& registro)
    {
        // Passes over the operation whose own record has just been stored: Guarda notes the new
        // bytes itself. Outer operations on the same record take the change over.
        for (Operacion* o = ultima; o; o = o->m_fuera)
            if (o->EsDe(registro) && &o->m_registro != &registro)
                o->Toma();
    }
    static void TomanTodas()
    {
        for (Operacion* o = ultima; o; o = o->m_fuera)
            o->Toma();
    }
    /// Gives a record that has been read what a trigger behind its change has written into it so far.
    static void PonEscrito(ZCRegistro& registro)
    {
        // The search runs from the innermost operation outwards, so the latest state wins. Only
        // operations with a trigger running behind their change count.
        for (const Operacion* o = ultima; o; o = o->m_fuera) {
            if (!o->m_detras || !o->EsDe(registro))
                continue;
            registro = o->m_registro;
            registro.SetUnmodifiedAllCampoObjetos();
            registro.SetError(0);
            return;
        }
    }

    static bool HaEscritoClaves()
    {
        // Compares the bytes first, which is cheap; CambiaClaveUnica copies the record and
        // computes keys.
        return ultima && ultima->m_detras && ultima->m_registro.GetBuffer() != ultima->m_almacenado &&
               ultima->CambiaClaveUnica();
    }
    /// Before a trigger behind a change writes another record, its own is stored. Answers the operation under way.
    static Operacion* AntesDeEscribir()
    {
        if (ultima && ultima->m_detras)
            ultima->GuardaEscrito(false);
        return ultima;
    }

private:
    bool EsDe(const ZCRegistro& registro) const
    {
        return m_n == registro.GetDir() && m_tabla.GetTabla() == registro.GetTabla();
    }
    bool Dispara(EMITipoTrigger tipo)
    {
        const ZCMapObjeto* trigger = GetTriggerTabla(m_tabla.GetTabla(), tipo);
        // Created on the first trigger and kept for the others of this operation.
        if (trigger && !m_disparador)
            m_disparador = m_tabla.CreaDisparador(m_trn);
        // A missing trigger, or a table that creates no Disparador, counts as accepted.
        if (!trigger || !m_disparador || m_disparador->Ejecuta(trigger, &m_registro))
            return true;
        return m_registro.Falla(ErrorZatp::errorFichaRechazadoPorTrigger);
    }
    bool CambiaClaveUnica() const;
    void Toma();
    /// Before the end of the trigger, a key that is taken may be half of one: it is stored with the rest.
    bool GuardaEscrito(bool alFinal);
    bool CuentaAMaestros();

    static thread_local Operacion* ultima;

    // Declared first and so initialised first: what the outer trigger has written is stored before
    // the members below begin this operation.
    Operacion* const m_fuera;
    const MotivoDeRegla::Cambio m_cambio;
    LibroDeSumas::Escritura m_escritura;
    ZCTablaRegistros& m_tabla;
    const unsigned int m_trn;
    ZCRegistro& m_registro;
    zdir m_n;
    QByteArray m_almacenado; ///< the stored record, as this one knows it
    bool m_guardada = false; ///< the old bytes of the record are those of before the change
    bool m_borrada = false;  ///< nobody writes it any more
    bool m_detras = false;   ///< a trigger behind the change is running
    quint16 m_error = 0;     ///< of what that has written
    // Filled by Guarda when the code changes, emptied by CuentaAMaestros.
    std::vector<std::unique_ptr<Traslado>> m_traslados;
    std::unique_ptr<Disparador> m_disparador;
};

thread_local ZCTablaRegistros::Operacion* ZCTablaRegistros::Operacion::ultima = nullptr;

// A merge of three states: `m_almacenado` is the common base, `m_registro` has the changes of this
// operation, and `ahora` those that others have stored since. Nothing happens for a new or deleted
// record, or when the stored bytes are still the ones known here.
void ZCTablaRegistros::Operacion::Toma()
{
    if (!m_n || m_borrada)
        return;
    ZCRegistro ahora(m_registro.GetPunteroDiseno());
    if (!m_tabla.LeeAlmacenado(m_n, ahora) || ahora.GetBuffer() == m_almacenado)
        return;
    const QByteArray viejo = m_registro.GetOldBuffer();
    // The record's own changes are measured against its old bytes, so these must be the base of
    // the merge for the moment.
    m_registro.SetBufferOnlyVie(m_almacenado);
    // Totals are worked out before the merge alters the record and written after it, so that the
    // merge does not replace them.
    const QVector<QPair<int, ZCDato>> totales = m_tabla.SumaTotales(m_registro, ahora);
    MezclaCambios(m_registro, ahora);
    for (const auto& [i, total] : totales)
        m_registro.SetCampo(i, total);
    // Once the change is stored, the old bytes have to go on showing the state before it, also to
    // the triggers that are still to run.
    if (m_guardada)
        m_registro.SetBufferOnlyVie(viejo);
    m_almacenado = ahora.GetBuffer();
}

bool ZCTablaRegistros::Operacion::CambiaClaveUnica() const
{
    // Works on a copy, because the old bytes are replaced and CalcularModClaves overwrites the key
    // arrays.
    ZCRegistro escrito(m_registro);
    escrito.SetBufferOnlyVie(m_almacenado);
    const ZCDisenoTabla& diseno = escrito.GetDiseno();
    for (int k = 0; k < diseno.NumeroIndices(); ++k)
        if (diseno.BuscaIndice(k)->tipo == tiClaveUnica &&
            (escrito.CalcularModClaves(k) ||
             escrito.CumpleCondicionParaIndexar(k, false) != escrito.CumpleCondicionParaIndexar(k, true)))
            return true;
    return false;
}

// All checks come before the first write. The code and the other unique keys are both checked
// before it gives up, so that the more important error can be reported.
bool ZCTablaRegistros::Operacion::Guarda(ZCRegistro& antes)
{
    if (!m_tabla.CompruebaMaestros(m_registro, false))
        return false;
    const ZCDisenoTabla& diseno = m_registro.GetDiseno();
    const int codigo = diseno.GetCampoCodigo();
    const bool otroPadre = codigo >= 0 && m_tabla.CambiaAscendiente(m_registro);
    const bool otroCodigo = otroPadre || (codigo >= 0 && m_registro.HaCambiadoValor(codigo));
    bool bien = true;
    // Under another parent an automatic code is numbered anew; a code given by hand is checked
    // like any other changed code.
    if (otroPadre && m_tabla.EsCodigoAutomatico()) {
        bien = m_tabla.PonCodigoSubmaestro(m_registro);
        if (!bien)
            m_registro.SetError(ErrorZatp::errorCodigoNoValido);
    } else if (otroCodigo) {
        const bool correcto = m_tabla.EsCodigoCorrecto(m_registro);
        const zdir otro = correcto ? m_tabla.BuscaCodigo(m_registro) : 0;
        // Finding the code under the record's own number is no conflict.
        bien = correcto && (!otro || otro == m_n);
        if (!bien)
            m_registro.SetError(correcto ? ErrorZatp::errorCodigoYaExiste : ErrorZatp::errorCodigoNoValido);
    }
    const quint16 repetida = m_tabla.ErrorClaveRepetida(m_registro, &antes);
    // A taken key of another index replaces an error of the code. A taken code is reported only if
    // the code had no error so far, so errorCodigoNoValido is not overwritten by
    // errorCodigoYaExiste.
    if (repetida == ErrorZatp::errorKeyYaExiste || (repetida && bien))
        m_registro.SetError(repetida);
    if (repetida || !bien)
        return false;
    if (otroCodigo) {
        // Busca has to run while the record is still stored with its old code, Guarda after the
        // replacement below.
        m_traslados.push_back(std::make_unique<Traslado>(m_tabla, m_trn, m_registro, !m_guardada));
        if (!m_traslados.back()->Busca())
            return false;
    }
    if (!m_tabla.SumaPorClaves(m_trn, &antes, m_registro) || !m_tabla.Reemplaza(antes, m_registro))
        return false;
    // Set as soon as the record is stored, even if the next step fails. GuardaEscrito tells by it
    // whether anything was written.
    m_almacenado = m_registro.GetBuffer();
    return !otroCodigo || m_traslados.back()->Guarda();
}

bool ZCTablaRegistros::Operacion::GuardaEscrito(bool alFinal)
{
    // Off while storing: another write started from here would otherwise come back through
    // AntesDeEscribir into this method.
    const QScopedValueRollback<bool> detras(m_detras, false);
    Toma();
    // The first error sticks, and nothing more is stored after it. Without new bytes or modified
    // contents there is nothing to do.
    if (m_error || (m_registro.GetBuffer() == m_almacenado && !m_registro.IsModifiedAlgunCampoObjeto()))
        return !m_error;
    ZCRegistro antes(m_registro.GetPunteroDiseno());
    // The record has been deleted meanwhile, so there is nothing left to write into, and that is
    // no error.
    if (!m_tabla.LeeAlmacenado(m_n, antes))
        return true;
    const QByteArray viejo = m_registro.GetOldBuffer();
    // For this further change the stored bytes are the old ones. Those of before the whole
    // operation are put back at the end.
    m_registro.SetBufferOnlyVie(antes.GetBuffer());
    const QByteArray escrito = m_registro.GetBuffer(), almacenado = m_almacenado;
    const size_t traslados = m_traslados.size();
    const bool bien = Guarda(antes);
    // A key was taken, the trigger is still running and nothing has been stored: the attempt is
    // undone as if it had not been made. The bytes return to what the trigger wrote, since Guarda
    // may have put in another code, and a later call tries again. At the end of the trigger the
    // same error is final.
    if (!bien && !alFinal && m_registro.GetError() == ErrorZatp::errorKeyYaExiste && m_almacenado == almacenado) {
        m_registro.SetBufferOnlyNew(escrito);
        m_registro.SetError(0);
        m_traslados.resize(traslados);
    } else if (!bien) {
        m_error = m_registro.GetError() ? m_registro.GetError() : quint16(ErrorZatp::errorFichaRechazadoPorTrigger);
    }
    m_registro.SetBufferOnlyVie(viejo);
    return !m_error;
}

bool ZCTablaRegistros::Operacion::CuentaAMaestros()
{
    if (!m_tabla.ActualizaMaestros(m_trn, m_n, m_registro))
        return false;
    // The list is emptied before it is worked through, so that a second call does not count the
    // same ones twice. The first failure stops the rest.
    const auto traslados = std::exchange(m_traslados, {});
    return std::all_of(traslados.cbegin(), traslados.cend(),
                       [](const auto& traslado) { return traslado->Suma() && traslado->Dispara(); });
}

bool ZCTablaRegistros::Operacion::Termina(EMITipoTrigger interno, EMITipoTrigger posterior)
{
    // Masters are updated after the internal step even without a trigger, and after the last one
    // only if it exists. With neither trigger that makes one update, with the last one alone two.
    for (const EMITipoTrigger tipo : {interno, posterior}) {
        const bool hay = GetTriggerTabla(m_tabla.GetTabla(), tipo);
        if (hay) {
            // Set while the trigger runs, so that writes to other records first store what it has
            // put into its own. It is off again before the masters are updated.
            const QScopedValueRollback<bool> detras(m_detras, true);
            if (!Dispara(tipo) && !m_error) // what it cannot write into its own record goes before what follows from it
                return false;
            if (!GuardaEscrito(true))
                return m_registro.Falla(m_error);
        }
        if ((hay || tipo == interno) && !CuentaAMaestros())
            return false;
    }
    // Updating the masters may have changed the stored record once more; the caller gets that too.
    Toma();
    // Reached on success alone; each earlier return leaves the writing unconfirmed.
    m_escritura.Confirma();
    return true;
}

/// The caller's record is as it was before it was stored.
static bool Rehusa(ZCRegistro& registro, const ZCRegistro& pedido)
{
    // Kept apart because the assignment replaces the error code as well. Only the caller's record
    // goes back here; what has been stored is not undone.
    const quint16 error = registro.GetError();
    registro = pedido;
    return registro.Falla(error);
}

bool ZCTablaRegistros::AgregarRegistro(unsigned int trn, ZCRegistro* registro)
{
    Operacion operacion(*this, trn, *registro, 0);
    if (!operacion.Acepta(trgAltaAnterior) || !CompruebaMaestros(*registro, true))
        return false;
    // A failure does not end the method yet: the unique keys are checked too, as a taken key
    // outweighs an error of the code.
    const bool bien = ResuelveCodigoNuevo(*registro);
    // A new record has no key yet that would be its own.
    const zdir anterior = registro->GetDir();
    registro->SetDir(0);
    const quint16 repetida = ErrorClaveRepetida(*registro, nullptr);
    if (repetida == ErrorZatp::errorKeyYaExiste || (repetida && bien))
        registro->SetError(repetida);
    // Copied after the trigger before and the search for a code, so a refused record keeps what
    // these have put into it. Its number is the one that the caller gave.
    ZCRegistro pedido(*registro);
    pedido.SetDir(anterior);
    zdir n = 0;
    if (bien && !repetida && SumaPorClaves(trn, nullptr, *registro)) {
        // The keys of the contents are part of the bytes and have to be in place before these are
        // stored.
        PonClavesContenido(*registro, nullptr);
        n = AlmacenaNuevo(*registro);
    }
    if (!n)
        return Rehusa(*registro, pedido);
    registro->SetDir(n);
    registro->IgualaBuffers();
    registro->SetUnmodifiedAllCampoObjetos();
    // Index keys need the number of the record, so they are entered after AlmacenaNuevo has given
    // it.
    CambiaClaves(nullptr, registro);
    LibroDeSumas::Anota({GetTabla(), n}, NumeroActualizaciones(GetTabla()), nullptr);
    operacion.SetGuardada();
    if (!operacion.Termina(trgAltaInterno, trgAltaPosterior))
        return Rehusa(*registro, pedido);
    // What the triggers wrote into their own record is stored by now and must not look like a
    // pending change.
    registro->IgualaBuffers();
    return true;
}

bool ZCTablaRegistros::ModificarRegistro(unsigned int trn, ZCRegistro* registro, bool bloqueado)
{
    ZCRegistro antes(registro->GetPunteroDiseno());
    const bool esta = registro->GetDir() && LeeAlmacenado(registro->GetDir(), antes);
    // With `bloqueado` the check for clashing fields is skipped. Otherwise one clash refuses the
    // whole change, and nothing is merged.
    if (!esta || (!bloqueado && !CamposQueChocan(*registro, antes).isEmpty()))
        return registro->Falla(esta ? ErrorZatp::errorFichaColisionCampo : ErrorZatp::errorFichaInexistente);
    MezclaCambios(*registro, antes);
    Operacion operacion(*this, trn, *registro, registro->GetDir());
    if (!operacion.Acepta(trgModificacionAnterior))
        return false;
    const ZCRegistro pedido(*registro);
    // Read again, as the trigger before may have changed the stored record or deleted it. Guarda
    // needs its present state as `antes`.
    if (!LeeAlmacenado(registro->GetDir(), antes))
        return registro->Falla(ErrorZatp::errorFichaInexistente);
    if (!operacion.Guarda(antes))
        return Rehusa(*registro, pedido);
    operacion.SetGuardada();
    if (!operacion.Termina(trgModificacionInterno, trgModificacionPosterior))
        return Rehusa(*registro, pedido);
    registro->IgualaBuffers();
    return true;
}

bool ZCTablaRegistros::BorrarRegistro(unsigned int trn, ZCRegistro* registro, bool actualizaMaestros)
{
    const zdir n = registro->GetDir();
    // A delete can come back to the same record through a trigger or an extension. It is under way
    // already, so the inner call reports success and does nothing.
    if (m_borrandose.contains(n))
        return true;
    m_borrandose.append(n);
    // Takes the number off at every exit. Nested deletes finish first, so the last entry is the
    // one of this call.
    const auto fin = qScopeGuard([this] { m_borrandose.removeLast(); });
    ZCRegistro antes(*registro);
    if (!n || !LeeAlmacenado(n, antes)) // its masters have lost already what it gave them
        return registro->Falla(ErrorZatp::errorFichaInexistente);
    Operacion operacion(*this, trn, *registro, n);
    if (!operacion.Acepta(trgBajaAnterior))
        return false;
    if (!actualizaMaestros && !ActualizaMaestros(trn, n, *registro)) // they keep what is on its way to them, too
        return false;
    // The trigger and the masters may have changed the stored record. The checks and the removal
    // of the keys below need its bytes as they are now.
    LeeAlmacenado(n, antes);
    if (TieneFichasEnHistoricos(antes))
        return registro->Falla(ErrorZatp::errorFichaTieneHistoricos);
    if (GetDiseno()->TieneExtensiones()) {
        if (const quint16 error = BorraExtensiones(trn, antes, actualizaMaestros))
            return registro->Falla(error);
        LeeAlmacenado(n, antes); // they may have taken something from its totals
    }
    CompruebaDetalles(antes);
    AnotaEnLibro(antes, nullptr);
    for (int a = 0; !actualizaMaestros && a < NumeroActualizaciones(GetTabla()); ++a)
        LibroDeSumas::Cambia({GetTabla(), n}, a, nullptr); // they keep what they have
    // Runs before Elimina, while the contents that object keys are made of can still be loaded.
    CambiaClaves(&antes, nullptr);
    if (!Elimina(n))
        return false;
    operacion.SetBorrada();
    return operacion.Termina(trgBajaInterno, trgBajaPosterior);
}

// Has to run before the stored record is replaced or deleted: it loads the old contents that would
// be lost into the records that the book still counts with. On a delete these are the contents of
// all object fields, on a change those that `nuevo` has modified. Contents loaded already stay.
void ZCTablaRegistros::AnotaEnLibro(const ZCRegistro& almacenado, const ZCRegistro* nuevo)
{
    const LibroDeSumas::Ficha ficha(GetTabla(), almacenado.GetDir());
    LibroDeSumas::Anota(ficha, NumeroActualizaciones(GetTabla()), &almacenado);
    for (const LibroDeSumas::Puntero& contada : LibroDeSumas::Busca(ficha)) {
        for (int i = 0; contada && i < almacenado.GetDiseno().NumeroCampos(); ++i) {
            const Campo& campo = almacenado.GetDiseno().GetCampo(i);
            const ZCCampoObjeto* objeto = campo.EsObjeto() && nuevo ? nuevo->GetCampoObjeto(campo.id) : nullptr;
            if (campo.EsObjeto() && (!nuevo || (objeto && objeto->IsModified())) &&
                !contada->registro.GetCampoObjeto(campo.id))
                CargaObjeto(contada->registro, campo.id);
        }
    }
}

bool ZCTablaRegistros::Reemplaza(ZCRegistro& viejo, ZCRegistro& nuevo)
{
    // After Almacena the old contents could no longer be loaded, and the old index keys made of
    // them could not be found for removal.
    CargaObjetosIndexados(viejo);
    AnotaEnLibro(viejo, &nuevo);
    PonClavesContenido(nuevo, &viejo);
    if (!Almacena(nuevo))
        return false;
    CambiaClaves(&viejo, &nuevo);
    nuevo.SetUnmodifiedAllCampoObjetos();
    // Comes last, because the operations that hear of it read the stored record again.
    Operacion::Avisa(nuevo);
    return true;
}

void ZCTablaRegistros::GuardaLoEscrito() { Operacion::AntesDeEscribir(); }
void ZCTablaRegistros::TomaLoRepuesto() { Operacion::TomanTodas(); }

void ZCTablaRegistros::GuardaClavesEscritas()
{
    // Stores early only if a unique key has changed, so that a search by key finds it. Other
    // changes wait for the next write or the end of the trigger.
    if (Operacion::HaEscritoClaves())
        Operacion::AntesDeEscribir();
}

void ZCTablaRegistros::PonEnCurso(ZCRegistro& registro) const { Operacion::PonEscrito(registro); }

// Codes

bool ZCTablaRegistros::EsCodigoAutomatico() const
{
    const int codigo = GetDiseno()->GetCampoCodigo();
    return codigo >= 0 && GetModoGenerarClave(::GetCampo(GetTabla(), codigo)) != gclNo;
}

bool ZCTablaRegistros::EsCodigoCorrecto(const ZCRegistro& registro) const
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    const int codigo = diseno.GetCampoCodigo();
    if (codigo < 0 || registro.IsEmpty(codigo))
        return false;
    const QVector<int>& padres = diseno.GetPadresCodigo();
    // Parents are required only in a submaster table, and there every one of them must be filled.
    return GetTipoTabla(GetTabla()) != ttSubMaestro ||
           std::none_of(padres.cbegin(), padres.cend(), [&registro](int i) { return registro.IsEmpty(i); });
}

// Answers 0 without an index for the code, without a key or without a match. Computing the key
// overwrites the key array of the record for this index.
zdir ZCTablaRegistros::BuscaCodigo(ZCRegistro& registro, EPosicionClave posicion) const
{
    const int k = registro.GetDiseno().GetIndiceCodigo();
    const ZCIndiceOrdenado* entradas = k < 0 ? nullptr : GetEntradas(k);
    return entradas && registro.CalcularClaves(k) ? entradas->Busca(posicion, registro.GetKeydirArray(k)->GetClave(0))
                                                  : 0;
}

bool ZCTablaRegistros::ResuelveCodigoNuevo(ZCRegistro& registro)
{
    if (registro.GetDiseno().GetCampoCodigo() < 0)
        return true;
    const bool correcto = EsCodigoCorrecto(registro);
    if (correcto && !BuscaCodigo(registro))
        return true;
    // With automatic codes, one that is missing, incomplete or taken is replaced instead of
    // refused. If that fails too, the error is an invalid code, not a taken one.
    if (EsCodigoAutomatico() && PonCodigoAutomatico(registro))
        return true;
    return registro.Falla(correcto && !EsCodigoAutomatico() ? ErrorZatp::errorCodigoYaExiste
                                                            : ErrorZatp::errorCodigoNoValido);
}

bool ZCTablaRegistros::PonCodigoAutomatico(ZCRegistro& registro)
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    const int codigo = diseno.GetCampoCodigo();
    if (!diseno.GetPadresCodigo().isEmpty())
        return PonCodigoSubmaestro(registro);
    const ZCIndiceOrdenado* entradas = diseno.GetIndiceCodigo() < 0 ? nullptr : GetEntradas(diseno.GetIndiceCodigo());
    if (!entradas)
        return false;
    const ZCMapObjeto* campo = ::GetCampo(GetTabla(), codigo);
    // Who keeps a table in memory has no counters.
    if (GetModoGenerarClave(campo) == gclContador && GetResidenciaTabla(GetTabla()) != rtMemoria) {
        // Codes that people gave by hand may lie ahead of the counter.
        ZCDato valor;
        ZCDato antes;
        // If 5 and 6 were given by hand and the counter yields 5, 6 and 7, the record gets 7. A
        // counter that repeats its last value has come to its end and stops the loop, which could
        // otherwise run for ever.
        while (SiguienteContador(campo->Propiedad<ZCIdentificadorRef>(Campo_VariableContador), valor) &&
               valor != antes) {
            registro.SetCampo(codigo, valor);
            if (EsCodigoCorrecto(registro) && EsCodigoLibre(registro))
                return true;
            antes = valor;
        }
        return false;
    }
    QByteArray ultima;
    // In a table without codes the field stays empty, and PonSiguienteLibre counts on from there.
    // Otherwise it goes on from the last key of the index.
    registro.ClearCampo(codigo);
    if (entradas->Busca(clUltima, {}, &ultima))
        registro.SetCampoFromBuffer(codigo, ultima);
    if (PonSiguienteLibre(registro))
        return true;
    AvisaDesbordado(nullptr);
    registro.ClearCampo(codigo);
    return false;
}

/// What the keys of all codes below the parent of a record begin with.
static QByteArray GetClaveDelPadre(ZCRegistro& registro)
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    // With parents of 2 and 3 bytes the first 5 bytes of the key are taken. This relies on the
    // parents standing at the front of the code index.
    int longitud = 0;
    for (const int i : diseno.GetPadresCodigo())
        longitud += diseno.GetCampo(i).longitud;
    return registro.CalcularClaves(diseno.GetIndiceCodigo())
               ? registro.GetKeydirArray(diseno.GetIndiceCodigo())->GetClave(0).left(longitud)
               : QByteArray();
}

bool ZCTablaRegistros::PonCodigoSubmaestro(ZCRegistro& registro)
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    const int codigo = diseno.GetCampoCodigo();
    const int k = diseno.GetIndiceCodigo();
    const ZCIndiceOrdenado* entradas = k < 0 ? nullptr : GetEntradas(k);
    if (!entradas)
        return false;
    const QVector<int>& padres = diseno.GetPadresCodigo();
    if (std::any_of(padres.cbegin(), padres.cend(), [&registro](int i) { return registro.IsEmpty(i); }))
        return false;
    // An empty prefix would match the codes of every parent, so the search ends here.
    const QByteArray padre = GetClaveDelPadre(registro);
    if (padre.isEmpty())
        return false;
    QByteArray ultima;
    // Filled up with the highest byte, the parent finds its last code. With parent AB and keys of
    // 5 bytes, AB and three FF may lead to AB007, and counting goes on from 007. A result such as
    // AA999 belongs to another parent, so AB has no codes yet and counting starts from the code in
    // the record.
    entradas->Busca(clIgualOMenor, padre.leftJustified(diseno.BuscaIndice(k)->longitud, '\xFF'), &ultima);
    if (!ultima.startsWith(padre))
        return PonSiguienteLibre(registro);
    QByteArray antes;
    registro.GetCampoBuffer(codigo, antes);
    registro.SetCampoFromBuffer(codigo, ultima.mid(padre.size()));
    if (PonSiguienteLibre(registro))
        return true;
    // The code that the record had is put back, so a failed search leaves the record as it was.
    registro.SetCampoFromBuffer(codigo, antes);
    QString maestro;
    registro.GetCampo(diseno.GetPadresCodigo().constLast(), maestro);
    AvisaDesbordado(&maestro);
    return false;
}

/// Automatic codes fill their field. Where the first one does not, people have given them, or they have been numbers,
/// or the field was shorter.
static bool SonCodigosCortos(const ZCIndiceOrdenado& entradas, ZCRegistro& registro)
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    const Campo& codigo = diseno.GetCampo(diseno.GetCampoCodigo());
    // Length has a meaning only for text codes.
    if (!EsCampoAlfabetico(codigo.tipo))
        return false;
    const QByteArray padre = GetClaveDelPadre(registro);
    QByteArray primera;
    // Zeros behind the parent make this the lowest possible key, so the first code below it is
    // found. One that belongs to another parent means that there is none.
    if (!entradas.Busca(clIgualOMayor,
                        padre.leftJustified(diseno.BuscaIndice(diseno.GetIndiceCodigo())->longitud, '\0'), &primera) ||
        !primera.startsWith(padre))
        return false;
    QString texto;
    const QByteArray bytes = primera.mid(padre.size(), codigo.longitud);
    DesempaquetaTextoCampo(codigo.tipo, bytes.constData(), bytes.size(), texto);
    // A first code "12" where the width is 6 counts as short, and new codes are then not filled
    // up.
    return texto.size() < GetAnchoCodigo(codigo);
}

bool ZCTablaRegistros::PonSiguienteLibre(ZCRegistro& registro) const
{
    const int codigo = registro.GetDiseno().GetCampoCodigo();
    QByteArray propio;
    registro.GetCampoBuffer(codigo, propio);
    const bool cortos = SonCodigosCortos(*GetEntradas(registro.GetDiseno().GetIndiceCodigo()), registro);
    // Each trial starts from the same code, as IncrementaCampo changes the field. `pasos` is thus
    // counted from `propio`, not from the last trial.
    const auto hay = [&](unsigned int pasos) {
        registro.SetCampoFromBuffer(codigo, propio);
        return registro.IncrementaCampo(codigo, pasos, cortos);
    };
    // A code given by hand need not sort as the automatic ones do, so that many of those may follow it: ever longer
    // steps lead past them, then halves back to their end.
    unsigned int ocupado = 0;
    // `ocupado` is the longest step in the search that led to a taken code, `tope` the one above
    // it that did not. If steps 1 to 5 are taken, the trials are 1, 2, 4 and 8, then 6 and 5, and
    // 6 is the answer.
    unsigned int tope = 1;
    bool libre = false;
    const auto prueba = [&](unsigned int pasos) {
        const bool existe = hay(pasos);
        // Running out of codes ends the climb just as a free code does, since both lie past the
        // taken ones. `libre` keeps the two apart.
        if (existe && !EsCodigoLibre(registro)) {
            ocupado = pasos;
            return false;
        }
        tope = pasos;
        libre = existe;
        return true;
    };
    while (!prueba(tope))
        tope = ocupado * 2;
    while (tope - ocupado > 1)
        prueba(ocupado + (tope - ocupado) / 2);
    if (libre)
        return hay(tope);
    registro.SetCampoFromBuffer(codigo, propio);
    return false;
}

bool ZCTablaRegistros::CambiaAscendiente(const ZCRegistro& registro) const
{
    const QVector<int>& padres = registro.GetDiseno().GetPadresCodigo();
    return std::any_of(padres.cbegin(), padres.cend(), [&registro](int i) { return registro.HaCambiadoValor(i); });
}

// Without counters of its own a table answers false, and PonCodigoAutomatico then finds no code.
bool ZCTablaRegistros::SiguienteContador(const ZCIdentificadorRef&, ZCDato&) { return false; }

void ZCTablaRegistros::AvisaDesbordado(const QString* maestro) const
{
    const QString tabla = GetTabla()->GetNombre();
    SendMensajeError(
        maestro ? QCoreApplication::translate("ZCRunTablaMemClient",
                                              "Código submaestro desbordado en tabla en memoria: Tabla=%1 Maestro=%2")
                      .arg(tabla, *maestro)
                : QCoreApplication::translate("ZCRunTablaMemClient", "Código desbordado en tabla en memoria: %1")
                      .arg(tabla),
        ZCGestorMensajes::Critico);
}

// Keys

static zdir BuscaClaveUnica(const ZCIndiceOrdenado& entradas, ZCRegistro& registro, int k)
{
    // A record that fails the condition or has no key is not in the index, which counts as not
    // found. A unique index is searched by the first key alone.
    return registro.CumpleCondicionParaIndexar(k, false) && registro.CalcularClaves(k)
               ? entradas.Busca(clIgual, registro.GetKeydirArray(k)->GetClave(0))
               : 0;
}

bool ZCTablaRegistros::ExisteEnIndice(ZCRegistro& registro, int k) const
{
    const ZCDisenoIndice* indice = registro.GetDiseno().BuscaIndice(k);
    const ZCIndiceOrdenado* entradas = indice ? GetEntradas(k) : nullptr;
    if (!entradas)
        return false;
    if (indice->tipo == tiClaveUnica)
        return BuscaClaveUnica(*entradas, registro, k) != 0;
    const QByteArray clave = registro.CalcularClaves(k) ? registro.GetKeydirArray(k)->GetClave(0) : QByteArray();
    // In an index that is not unique, the last four bytes of the key are left out and the rest is
    // looked for as a beginning.
    return !clave.isEmpty() && Indice(k).HayParte(clave.left(clave.size() - 4));
}

bool ZCTablaRegistros::ExisteEnIndicesClaveUnica(ZCRegistro& registro, QList<ZCMapObjeto*>& indices) const
{
    const int antes = indices.size();
    for (int k = 0; k < registro.GetDiseno().NumeroIndices(); ++k) {
        const bool unica = registro.GetDiseno().BuscaIndice(k)->tipo == tiClaveUnica;
        const ZCIndiceOrdenado* entradas = unica ? GetEntradas(k) : nullptr;
        const zdir otra = entradas ? BuscaClaveUnica(*entradas, registro, k) : 0;
        // The record's own entry is no repetition; a new record has number 0 and so meets no entry
        // of its own.
        if (otra && otra != registro.GetDir())
            indices.append(::GetIndice(GetTabla(), k));
    }
    return indices.size() > antes;
}

// Answers at once for a taken key of an ordinary index, but remembers a taken code and goes on,
// because a later index may still have the error that outweighs it. Zero means that no key is
// taken.
quint16 ZCTablaRegistros::ErrorClaveRepetida(ZCRegistro& registro, ZCRegistro* antes, ClavesNuevas* nuevas) const
{
    quint16 error = 0;
    // A copy, so that loading contents does not touch the caller's record. `antes` does receive
    // them.
    ZCRegistro completo(registro);
    CargaObjetosIndexados(completo);
    if (antes)
        CargaObjetosIndexados(*antes);
    for (int k = 0; k < registro.GetDiseno().NumeroIndices(); ++k) {
        const ZCIndiceOrdenado* entradas =
            registro.GetDiseno().BuscaIndice(k)->tipo == tiClaveUnica ? GetEntradas(k) : nullptr;
        if (!entradas || !completo.CumpleCondicionParaIndexar(k, false) || !completo.CalcularClaves(k))
            continue;
        const QByteArray clave = completo.GetKeydirArray(k)->GetClave(0);
        // Who met a condition when it was stored has the key already. By the day it may meet it only now, and enter.
        if (antes && antes->CumpleCondicionParaIndexar(k, false) && antes->CalcularClaves(k) &&
            antes->GetKeydirArray(k)->GetClave(0) == clave &&
            !BuscaLecturaAjena(GetTabla(), registro.GetDiseno().BuscaIndice(k)->condicion.GetCompilada(),
                               LecturaAjena::reloj)
                 .clase)
            continue;
        const zdir otro = entradas->Busca(clIgual, clave);
        // `nuevas` gathers the keys of several records that are checked before they are stored. If
        // two of them share a key, the index does not know it yet, but the second one finds it
        // here.
        const bool deDos = nuevas && nuevas->contains({k, clave});
        if (nuevas)
            nuevas->insert({k, clave});
        if (!deDos && (!otro || otro == registro.GetDir()))
            continue;
        if (k != registro.GetDiseno().GetIndiceCodigo())
            return ErrorZatp::errorKeyYaExiste;
        error = ErrorZatp::errorCodigoYaExiste;
    }
    return error;
}

void ZCTablaRegistros::CargaObjetosIndexados(ZCRegistro& registro) const
{
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    // A record without a number has nothing stored to load from. Contents that are loaded already
    // stay, as they may hold changes.
    for (int k = 0; registro.GetDir() && k < diseno.NumeroIndices(); ++k)
        for (const ZCDisenoParte& parte : diseno.BuscaIndice(k)->partes)
            if (parte.objeto && !registro.GetCampoObjeto(diseno.GetCampo(parte.campo).id))
                CargaObjeto(registro, diseno.GetCampo(parte.campo).id);
}

// Either record may be null, for an add or a delete, but not both, since the layout comes from one
// of them. Keys that both have are left alone in an index without a condition.
void ZCTablaRegistros::CambiaClaves(const ZCRegistro* viejo, const ZCRegistro* nuevo)
{
    const auto completa = [this](const ZCRegistro* registro) {
        auto completo = registro ? std::make_unique<ZCRegistro>(*registro) : nullptr;
        if (completo)
            CargaObjetosIndexados(*completo);
        return completo;
    };
    // Copies receive the missing contents, so the records passed in stay as they are.
    const auto antes = completa(viejo);
    const auto ahora = completa(nuevo);
    const ZCDisenoTabla::Puntero diseno = (viejo ? viejo : nuevo)->GetPunteroDiseno();
    for (int k = 0; k < diseno->NumeroIndices(); ++k) {
        ZCIndiceOrdenado* entradas = GetEntradas(k);
        if (!entradas)
            continue;
        const auto claves = [k](ZCRegistro* registro, bool siempre) {
            return registro && (siempre || registro->CumpleCondicionParaIndexar(k, false)) &&
                           registro->CalcularClaves(k)
                       ? *registro->GetKeydirArray(k)
                       : ZCKeydirArray(registro ? registro->GetKeydirArray(k)->GetTipo() : EMITipoIndice(0), 0);
        };
        // Whether the old record met a condition when it was stored, nobody knows: that may depend on the day.
        const bool condicion = !diseno->BuscaIndice(k)->condicion.isEmpty();
        // With a condition, the old keys are taken as if it had been met, so that none stays
        // behind.
        ZCKeydirArray fuera = claves(antes.get(), condicion);
        ZCKeydirArray dentro = claves(ahora.get(), false);
        const ZCKeydirArray todas = dentro;
        if (fuera.count() && dentro.count())
            ZCKeydirArray::QuitaComunes(fuera, dentro);
        // From old keys A and B to new keys B and C, A is removed and C entered. With a condition
        // B is entered as well, because the old record may not have been in the index.
        if (condicion) // one that is there already stays as it is
            dentro = todas;
        for (unsigned int i = 0; i < fuera.count(); ++i)
            entradas->Quita(fuera.GetClave(i), fuera.GetDir(i));
        for (unsigned int i = 0; i < dentro.count(); ++i)
            entradas->Inserta(dentro.GetClave(i), dentro.GetDir(i));
    }
}

// Empties the indexes first and enters every stored record anew. `sigue` is asked after each
// record and may be null; when it answers false, the remaining records are left without keys.
void ZCTablaRegistros::RegeneraIndices(const std::function<bool(zdir n)>& sigue)
{
    const ZCDisenoTabla::Puntero diseno = GetDiseno();
    for (int k = 0; k < diseno->NumeroIndices(); ++k)
        if (ZCIndiceOrdenado* entradas = GetEntradas(k))
            entradas->Vacia();
    ZCTabladir todos;
    BusAll(todos);
    ZCRegistro registro(diseno);
    for (unsigned int i = 0; i < todos.count(); ++i) {
        if (LeeAlmacenado(todos.at(i), registro))
            CambiaClaves(nullptr, &registro);
        if (sigue && !sigue(todos.at(i)))
            return;
    }
}

// Finds records whose key leads to another number in the index. If 3 and 8 share a key and the
// index leads to 3, the pair is 8 and 3; a key that the index lacks gives 0 as the second number.
// Without an index the answer is empty.
QVector<QPair<zdir, zdir>> ZCTablaRegistros::BuscaRepetidas(int k, int cuantas, quint32& vacias) const
{
    vacias = 0;
    QVector<QPair<zdir, zdir>> repetidas;
    const ZCIndiceOrdenado* entradas = GetEntradas(k);
    ZCTabladir todos;
    BusAll(todos);
    ZCRegistro registro(GetDiseno());
    for (unsigned int i = 0; entradas && i < todos.count(); ++i) {
        if (!LeeAlmacenado(todos.at(i), registro))
            continue;
        CargaObjetosIndexados(registro);
        if (!registro.CumpleCondicionParaIndexar(k, false) || !registro.CalcularClaves(k))
            continue;
        const QByteArray clave = registro.GetKeydirArray(k)->GetClave(0);
        // Keys made of zero bytes alone are counted and not reported as repeated.
        if (!clave.isEmpty() && clave.count('\0') == clave.size()) {
            ++vacias;
            continue;
        }
        const zdir otro = entradas->Busca(clIgual, clave);
        // The limit ends the collecting but not the loop, so that `vacias` covers the whole table.
        if (otro != todos.at(i) && repetidas.size() < cuantas)
            repetidas.append({todos.at(i), otro});
    }
    return repetidas;
}

// Contents

void ZCTablaRegistros::PonClavesContenido(ZCRegistro& registro, const ZCRegistro* almacenado)
{
    // Sets the key in each object field of this type before the record is stored. Whatever the
    // field held before is overwritten.
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    for (int i = 0; i < diseno.NumeroCampos(); ++i) {
        const Campo& campo = diseno.GetCampo(i);
        if (campo.tipo != tcObjeto)
            continue;
        const ZCCampoObjeto* objeto = registro.GetCampoObjeto(campo.id);
        // A copy of another record takes along what nobody has looked at.
        if (!almacenado && !objeto && !registro.IsEmpty(i) && CargaObjeto(registro, campo.id))
            objeto = registro.GetCampoObjeto(campo.id);
        QString clave;
        // Content that was not loaded or not modified keeps the key of the stored record, even if
        // the bytes of the new one say otherwise.
        if (almacenado && (!objeto || !objeto->IsModified())) {
            almacenado->GetCampo(i, clave);
        } else if (objeto && !objeto->IsEmpty()) {
            ZCCampoObjeto::CalculaPrefijo(objeto->GetTipo(), objeto->GetFormato(), clave);
            clave = NuevaClaveContenido(clave);
        }
        registro.SetCampo(i, clave);
    }
}
