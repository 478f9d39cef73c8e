/*
 * Reads, locks, writes and searches records by handing a ZCRegistro to the data session, and keeps
 * links and lock state in step with what comes back. An Aviso around an operation delays
 * dirChanged until the outermost one has ended. A successful lock is noted in m_cerrada with the
 * transaction, the record number and the thread's count of writes; CierraLeida and Asegura compare
 * that note with the present state to see whether the record must be locked and read again. Writes
 * pass through Escribe, which raises the count, resets the masters and turns an undone transaction
 * into an exception.
 */
#include "clientgui/session/records/ZCClientFicha.h"

#include "clientgui/session/DiarioTransaccion.h"
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/UnaVezPorLlenado.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCClientCalculador.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/process/ZCTransaccionException.h"
#include "core/records/Calculados.h"
#include "core/records/Mezcla.h"
#include "core/records/ZCKeyArray.h"
#include "core/values/ErroresZatp.h"
#include "core/values/ZCGestorMensajes.h"

// Shared by all records of the thread and compared only for equality: a write through one of them
// makes the lock notes of the others outdated.
static thread_local unsigned int escriturasDelHilo = 0;

/// While an operation runs. Afterwards whoever shows the record is told if it has another number.
class ZCClientFicha::Aviso
{
public:
    explicit Aviso(ZCClientFicha& ficha) : m_ficha(ficha), m_antes(ficha.GetDir()) { ++m_ficha.m_avisos; }
    Aviso(const Aviso&) = delete;
    Aviso& operator=(const Aviso&) = delete;
    ~Aviso()
    {
        // Only the outermost Aviso brings the count back to 0, and it compares with the number
        // from its own start. A record that goes from 5 through 0 back to 5 is not reported. This
        // also runs while an exception passes, so the count stays right; a receiver must not
        // throw, since a destructor is noexcept.
        if (--m_ficha.m_avisos == 0 && m_ficha.GetDir() != m_antes)
            emit m_ficha.dirChanged();
    }

private:
    ZCClientFicha& m_ficha;
    const zdir m_antes;
};

ZCClientFicha::ZCClientFicha(ZCMainSucursalRunData* sucursal, const ZCIdentificadorPrimario& tabla)
{
    Inicia(sucursal, tabla);
}

ZCClientFicha::ZCClientFicha(ZCMainSucursalRun* sucursal, const ZCIdentificadorRef& tabla)
{
    ZCIdentificadorPrimario id;
    ZCMainSucursalRunData* datos = sucursal->GetSucursalDatos(tabla, id);
    // Otherwise m_sucursal stays null and there is no record, which callers can see from
    // GetRegistro().
    if (datos)
        Inicia(datos, id);
}

// m_cerrada and m_avisos start afresh: the copy does not count as locked, even if the other one
// is, until TomaCerrada hands the note over.
ZCClientFicha::ZCClientFicha(const ZCClientFicha& otra)
    : ZCFichaEnlaces(otra), m_sucursal(otra.m_sucursal), m_idTabla(otra.m_idTabla)
{
}

ZCClientFicha::~ZCClientFicha() = default;

void ZCClientFicha::Inicia(ZCMainSucursalRunData* sucursal, const ZCIdentificadorPrimario& id)
{
    // Set before the record is made, so that methods which have found a record can use the session
    // without testing it. The reverse does not hold: an unknown table leaves a session without a
    // record.
    m_sucursal = sucursal;
    m_idTabla = id;
    const ZCMapCajaDatos* caja = sucursal->GetCaja();
    if (const ZCMapObjeto* tabla = caja ? caja->GetObjeto(moTabla, id) : nullptr)
        CrearRegistro(tabla);
}

ZCCalculador* ZCClientFicha::NuevoCalculador() { return new ZCClientCalculador(this); }

bool ZCClientFicha::EstaEnMemoria() const { return m_sucursal && m_sucursal->EsTablaEnMemoria(m_idTabla); }

void ZCClientFicha::Init()
{
    const Aviso aviso(*this);
    ZCFichaEnlaces::Init();
}

// Reading

bool ZCClientFicha::Leer(unsigned int n)
{
    if (!GetRegistro())
        return false;
    const Aviso aviso(*this);
    ZCFicha::Init();
    GetRegistro()->SetDir(n);
    // For 0 the session is not asked; the record stays empty and the answer is false.
    return n && m_sucursal->LeerRegistro(GetRegistro());
}

bool ZCClientFicha::LeerForRefresh(unsigned int n)
{
    if (!GetRegistro())
        return false;
    const Aviso aviso(*this);
    GetRegistro()->Init(true);
    GetRegistro()->SetDir(n);
    const bool leida = n && m_sucursal->LeerRegistro(GetRegistro());
    // Comes after the read, also after a failed one, because the masters depend on the links that
    // the record holds now.
    InitAllFichasMaestros();
    return leida;
}

bool ZCClientFicha::Refresh()
{
    const zdir n = GetDir();
    if (!n)
        return false;
    // The cache writes into a copy, so that the record stays untouched for the comparison. If both
    // are equal nothing is read, and the false that results means that it was not necessary, not
    // that it failed.
    ZCRegistro ahora(*GetRegistro());
    return !(m_sucursal->LeerRegistroFromCache(&ahora) && ahora == *GetRegistro()) && LeerForRefresh(n);
}

bool ZCClientFicha::RefrescaMaestros()
{
    bool alguno = false;
    // This object may be deleted while a read is under way. The pointer is then null, and it is
    // tested after such calls before any member is used again.
    const QPointer<ZCClientFicha> vive(this);
    const ZCDisenoTabla::Puntero diseno = GetRegistro()->GetPunteroDiseno();
    for (int i = 0; i < diseno->NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = diseno->GetCampo(i);
        const bool enlaza = campo.enlace == cpMaestro || campo.enlace == cpMaestroExtension;
        auto* suyo =
            enlaza && !EsMaestroExterno(campo.id) ? static_cast<ZCClientFicha*>(GetFichaMaestro(campo.id)) : nullptr;
        // A master without a number has nothing stored that could be read again.
        if (!suyo || !suyo->GetDir())
            continue;
        ZCRegistro& registro = *suyo->GetRegistro();
        ZCRegistro ahora(registro.GetPunteroDiseno());
        ahora.SetDir(registro.GetDir());
        const bool leido = suyo->m_sucursal->LeerRegistro(&ahora);
        if (!vive)
            return false;
        if (!leido)
            continue;
        // Compared with the contents as they were read, not with the present ones; otherwise
        // something typed in the master would pass for a change on the server.
        if (ahora.GetBuffer() != registro.GetOldBuffer()) {
            // Holds the state before the merge, typed changes included, to go back to if the
            // merged master no longer answers to the link field.
            const ZCRegistro antes(registro);
            MezclaAlEscribir(registro, ahora);
            // The link gets a changed code when its own record is stored.
            if (EsFichaMaestroDelCampo(i, suyo))
                alguno = true;
            else
                registro = antes;
            // The merge may have changed the master's own links, so these are put in order before
            // the recursion goes through them.
            suyo->CheckAllFichasMaestros();
        }
        // The call stands to the left of the operator so that it runs even when a change has
        // already been found.
        alguno = suyo->RefrescaMaestros() || alguno;
        if (!vive)
            return false;
    }
    return alguno;
}

bool ZCClientFicha::LeerFromCache(unsigned int n)
{
    if (!GetRegistro())
        return false;
    ZCFicha::Init();
    GetRegistro()->SetDir(n);
    const bool leida = n && m_sucursal->LeerRegistroFromCache(GetRegistro());
    // Sent on each call that has a record, even if the number is the same as before, unlike in
    // operations under an Aviso.
    emit dirChanged();
    return leida;
}

bool ZCClientFicha::LoadCampoObjeto(const ZCIdentificadorPrimario& campo)
{
    // The session is asked only when the record does not hold the contents yet.
    return GetRegistro() && (GetRegistro()->GetCampoObjeto(campo) || m_sucursal->LoadCampoObjeto(GetRegistro(), campo));
}

// Locking and writing

void ZCClientFicha::AnotaEscritura()
{
    // Lock notes made before this no longer match, so their records are locked and read again
    // before they are next relied on.
    ++escriturasDelHilo;
    ++Calculados::escrituras;
}

void ZCClientFicha::AnotaCerrada(unsigned int trn)
{
    // Has to be called after the record has its number, since the note takes that number and the
    // present count.
    m_cerrada.trn = trn;
    m_cerrada.n = GetDir();
    m_cerrada.escrituras = escriturasDelHilo;
    m_cerrada.deOtra = false;
}

void ZCClientFicha::TomaCerrada(const ZCClientFicha& otra)
{
    // A note is worth something only for the same record of the same table and session; otherwise
    // the own one stays as it is.
    if (otra.GetDir() != GetDir() || otra.m_idTabla != m_idTabla || otra.m_sucursal != m_sucursal)
        return;
    m_cerrada = otra.m_cerrada;
    // If anything is written after the lock, this makes Asegura look for colliding fields although
    // the transaction holds the record.
    m_cerrada.deOtra = true;
}

bool ZCClientFicha::LockLeer(unsigned int n, unsigned int trn)
{
    if (!GetRegistro())
        return false;
    const Aviso aviso(*this);
    ZCFicha::Init();
    if (!n)
        return false;
    GetRegistro()->SetDir(n);
    // Number and cleared error have to be in place before the session is called, because a refusal
    // becomes an exception built from this object.
    GetRegistro()->SetError(0);
    if (!m_sucursal->LockLeerRegistro(trn, GetRegistro()))
        throw ZCTransaccionException(this);
    AnotaCerrada(trn);
    return true;
}

bool ZCClientFicha::CierraLeida(unsigned int trn)
{
    if (!GetDir())
        return false;
    // With a count of 7 in the note and 7 now, the record is as it was read. With 8 the thread has
    // written something, which may have touched this record too, so it is read again although the
    // lock is held.
    if (EstaCerrada(trn) && m_cerrada.escrituras == escriturasDelHilo)
        return true;
    // Read into a separate record, so that what has been changed in this one is still there for
    // the merge.
    ZCRegistro ahora(GetRegistro()->GetPunteroDiseno());
    ahora.SetDir(GetDir());
    if (!m_sucursal->LockLeerRegistro(trn, &ahora)) {
        // The exception is built from this object, so the error has to be moved over from the
        // temporary record.
        GetRegistro()->SetError(ahora.GetError());
        throw ZCTransaccionException(this);
    }
    MezclaCambios(*GetRegistro(), ahora);
    CheckAllFichasMaestros();
    AnotaCerrada(trn);
    return true;
}

template<class F>
bool ZCClientFicha::Escribe(F f)
{
    if (!GetRegistro())
        return false;
    const Aviso aviso(*this);
    // Cleared so that an error left by an earlier operation is not taken for one of this write.
    GetRegistro()->SetError(0);
    if (f(*GetRegistro())) {
        AnotaEscritura();
        InitAllFichasMaestros();
        return true;
    }
    // Made before it is known whether it will be thrown, since it is what tells whether the
    // transaction was undone. Any other refusal returns false and leaves its error in the record.
    const ZCTransaccionException excepcion(this);
    if (excepcion.EstaDeshecha())
        throw excepcion;
    return false;
}

/// What people write points to the records that they have chosen, whatever codes those have by now. False when one is
/// gone: `MotivoRechazo` names it.
static bool SigueAMaestros(ZCClientFicha& ficha)
{
    const DiarioTransaccion::EQuien quien = DiarioTransaccion::QuienEscribe(ficha);
    // A process writes the links as it has set them; only for others are they matched with the
    // masters shown. An empty phrase means that none is missing.
    const Rechazo falta = quien == DiarioTransaccion::Proceso ? Rechazo() : EnlazaConMostrados(ficha);
    if (falta.frase.isEmpty())
        return true;
    ficha.GetRegistro()->SetError(ErrorZatp::errorFichaInexistente);
    // The phrase is sent from here and the error replaced by one that counts as already told. For
    // other writers the first error stays.
    if (quien == DiarioTransaccion::Pagina) { // which only learns that it was refused
        GetGestorMensajes()->Send(falta.frase, ZCGestorMensajes::Aviso);
        ficha.GetRegistro()->SetError(ErrorZatp::errorConexionConServer); // told
    }
    return false;
}

bool ZCClientFicha::Agregar(unsigned int trn)
{
    // When this answers true, the record goes through Modificar, with its lock and merge, instead
    // of being added.
    if (DiarioTransaccion::DeFormulario::TomaAnadida(*this))
        return Modificar(trn);
    return Escribe(
        [&](ZCRegistro& registro) { return SigueAMaestros(*this) && m_sucursal->AgregarRegistro(trn, &registro); });
}

bool ZCClientFicha::Asegura(unsigned int trn)
{
    ZCRegistro& registro = *GetRegistro();
    // A transaction number of 0 does not get here, because Modificar turns it away; so an unused
    // note, whose number is 0, cannot match.
    const bool cerrada = m_cerrada.trn == trn && m_cerrada.n == registro.GetDir();
    if (cerrada && m_cerrada.escrituras == escriturasDelHilo)
        return true;
    ZCRegistro ahora(registro.GetPunteroDiseno());
    ahora.SetDir(registro.GetDir());
    quint16 error = 0;
    // Asked last in the condition below, and only if this object itself holds the lock.
    const auto alLado = [this] {
        return DiarioTransaccion::QuienEscribe(*this) != DiarioTransaccion::Proceso &&
               DiarioTransaccion::EscritaAlLado(*this);
    };
    if (!m_sucursal->LockLeerRegistro(trn, &ahora)) {
        // Collisions are looked for when the lock is new, was taken by another object, or the
        // record was written alongside. If this object had locked it and none of that applies,
        // later changes are merged without a check.
        error = ahora.GetError();
    } else if ((!cerrada || m_cerrada.deOtra || alLado()) && !CamposQueChocan(registro, ahora).isEmpty()) {
        error = ErrorZatp::errorFichaColisionCampo;
        // A collision is found here and not by the session, which therefore has to be told to
        // report it.
        m_sucursal->Informa(error, ZCMainSucursalRun::fnModificarRegistro, m_idTabla);
    }
    // Also clears the error when it is 0.
    registro.SetError(error);
    if (error)
        return false;
    MezclaCambios(registro, ahora);
    return true;
}

bool ZCClientFicha::Modificar(unsigned int trn)
{
    if (!trn)
        return ModificarNoAsegurada();
    return Escribe([&](ZCRegistro& registro) {
        // Nothing is sent for an unchanged record, yet Escribe takes it as written: it raises the
        // count and resets the masters.
        if (!registro.HaCambiado())
            return true;
        // The order matters: links may still change what is written, the lock and merge bring the
        // rest up to date, and only then is it sent. The first refusal ends the chain.
        if (!SigueAMaestros(*this) || !Asegura(trn) || !m_sucursal->ModificarRegistro(trn, &registro))
            return false;
        AnotaCerrada(trn);
        // Escribe raises the thread's count once this returns. If it stands at 7, the note says 8
        // and so will the count, and another Modificar in the same transaction needs no new lock.
        ++m_cerrada.escrituras; // its own write
        return true;
    });
}

bool ZCClientFicha::Eliminar(unsigned int trn)
{
    return Escribe([&](ZCRegistro& registro) { return m_sucursal->BorrarRegistro(trn, &registro); });
}

bool ZCClientFicha::EliminarSinDesactualizar(unsigned int trn)
{
    return Escribe([&](ZCRegistro& registro) { return m_sucursal->BorrarRegistroSinDesactualizar(trn, &registro); });
}

bool ZCClientFicha::ModificarNoAsegurada()
{
    // Without a transaction there is nothing to hold a lock, so neither Asegura nor a lock note
    // takes part.
    return Escribe([&](ZCRegistro& registro) {
        return SigueAMaestros(*this) && m_sucursal->ModificarRegistroNoAsegurado(&registro);
    });
}

// Searches

QByteArray ZCClientFicha::Clave(const ZCIdentificadorPrimario& indice, const char* clave) const
{
    // Keys are bytes of a fixed length and may contain zeros, so the length comes from the index.
    // The caller's buffer has to hold at least that many; a null key becomes an empty array.
    return QByteArray(clave, clave ? GetKeylen(indice) : 0);
}

QByteArray ZCClientFicha::ClaveCodigo(ZCIdentificadorPrimario& indice)
{
    const ZCDisenoTabla::Puntero diseno = GetRegistro() ? GetRegistro()->GetPunteroDiseno() : nullptr;
    const ZCDisenoIndice* codigo = diseno ? diseno->BuscaIndice(diseno->GetIndiceCodigo()) : nullptr;
    if (!codigo)
        return {};
    indice = codigo->id;
    // If the key cannot be computed the pointer is null, and QByteArray then gives an empty array
    // whatever the length. An empty result therefore covers a missing record, a missing index and
    // a missing key.
    return QByteArray(GetClaveCodigo(), codigo->longitud);
}

bool ZCClientFicha::ExisteEnIndicesClaveUnica(QList<ZCMapObjeto*>& indices)
{
    return GetRegistro() && m_sucursal->ExisteEnIndicesClaveUnica(GetRegistro(), indices);
}

bool ZCClientFicha::BuscaLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, int posicion)
{
    if (!GetRegistro())
        return false;
    const Aviso aviso(*this);
    const QByteArray entera = Clave(indice, clave);
    if (posicion != clIgual || !clave)
        return m_sucursal->BusLeeCual(posicion, m_idTabla, indice, entera, GetRegistro());
    // Only the search for an equal key looks into the cache first.
    UnaVezPorLlenado::Memoria* memoria = UnaVezPorLlenado::Get();
    // The memory is shared between sessions, tables and indexes, so all three belong to the entry.
    // With the key alone, a miss in one table would hide a record in another.
    const QByteArray buscada =
        QByteArray::number(quintptr(m_sucursal)) + m_idTabla.GetID() + '/' + indice.GetID() + '/' + entera;
    if (memoria && memoria->sinFicha.contains(buscada)) {
        // The same error as a real search would leave, so callers see no difference.
        GetRegistro()->SetError(ErrorZatp::errorFichaInexistente);
        return false;
    }
    const bool leida = m_sucursal->BusLee(m_idTabla, indice, entera, GetRegistro());
    // Only a definite answer that there is no such record is remembered; after any other failure
    // the next call has to ask again.
    if (memoria && !leida && GetRegistro()->GetError() == ErrorZatp::errorFichaInexistente)
        memoria->sinFicha.insert(buscada);
    return leida;
}

bool ZCClientFicha::BuscaLockLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, unsigned int trn)
{
    if (!GetRegistro())
        return false;
    const Aviso aviso(*this);
    GetRegistro()->SetError(0);
    if (m_sucursal->BusLockLee(trn, m_idTabla, indice, Clave(indice, clave), GetRegistro())) {
        AnotaCerrada(trn);
        return true;
    }
    const ZCTransaccionException excepcion(this);
    // A record that is not found is an ordinary false. An undone transaction, or a record that is
    // occupied, must not be mistaken for that.
    if (excepcion.EstaDeshecha() || excepcion.EsPorOcupada())
        throw excepcion;
    return false;
}

bool ZCClientFicha::BuscaLeeCodigo(const char* codigo, int posicion)
{
    const Aviso aviso(*this);
    return ZCFichaEnlaces::BuscaLeeCodigo(codigo, posicion);
}

zdir ZCClientFicha::BuscaCodigo(const char* codigo, int posicion)
{
    if (!GetRegistro() || posicion < clIgual || posicion > clUltima)
        return 0;
    // ClaveCodigo computes the key from the record, so the code has to be written into it first.
    if (codigo)
        SetCampo(GetRegistro()->GetDiseno().GetCampoCodigo(), QString::fromLatin1(codigo));
    ZCIdentificadorPrimario indice;
    const QByteArray clave = ClaveCodigo(indice);
    if (clave.isEmpty())
        return 0;
    return posicion <= clIgualOMenor ? BusKeyCual(posicion, indice, clave.constData())
                                     : BusKeyCual(clMayor, indice, nullptr);
}

bool ZCClientFicha::BuscaLockLeeCodigo(unsigned int trn)
{
    const Aviso aviso(*this);
    ZCIdentificadorPrimario indice;
    const QByteArray clave = ClaveCodigo(indice);
    if (!clave.isEmpty() && BuscaLockLeeKey(indice, clave.constData(), trn))
        return true;
    // Reached when nothing was found; an exception from the search leaves without emptying the
    // record.
    ZCFicha::Init();
    return false;
}

bool ZCClientFicha::BuscaLeeKeyCodigo(const QByteArray& clave)
{
    const Aviso aviso(*this);
    ZCIdentificadorPrimario indice;
    // The record's own key is computed only to learn the index. The given one is filled up with
    // zeros because Clave copies the full length: 3 bytes for an index of 8 get 5 zeros.
    if (!ClaveCodigo(indice).isEmpty() &&
        BuscaLeeKey(indice, clave.leftJustified(GetKeylen(indice), '\0').constData(), clIgual))
        return true;
    Init();
    return false;
}

bool ZCClientFicha::BuscaMultiLeeKeyCodigo(const ZCKeyArray& claves, ZCTabladir& halladas, ZCKeyArray& noHalladas)
{
    const Aviso aviso(*this);
    ZCIdentificadorPrimario indice;
    // A key that is not empty also proves that there is a record, so no separate test is needed.
    if (!ClaveCodigo(indice).isEmpty() &&
        m_sucursal->BusKeyMultiLeerRegistros(GetRegistro(), indice, claves, halladas, noHalladas))
        return true;
    Init();
    return false;
}

// What the caches hold

bool ZCClientFicha::BuscaLeeKeyFromCache(const ZCIdentificadorPrimario& indice, const QByteArray& clave)
{
    if (!GetRegistro())
        return false;
    // For a table in memory the ordinary search does the work, with the key filled up to its full
    // length.
    if (EstaEnMemoria())
        return BuscaLeeKey(indice, clave.leftJustified(GetKeylen(indice), '\0').constData(), clIgual);
    const Aviso aviso(*this);
    const ZCCacheRegistrosTabla* cache = m_sucursal->GetCacheRegistros(m_idTabla);
    if (cache && cache->GetRegistro(indice, clave, *GetRegistro()))
        return true;
    // The cache leaves the record as it was when it has no match, so the former contents have to
    // be removed here.
    Init();
    return false;
}

bool ZCClientFicha::BuscaLeeCodigoFromCache(QByteArray& clave)
{
    ZCIdentificadorPrimario indice;
    clave = ClaveCodigo(indice);
    if (!clave.isEmpty())
        return BuscaLeeKeyFromCache(indice, clave);
    Init();
    return false;
}

// For the links

zdir ZCClientFicha::BusKeyCual(int posicion, const ZCIdentificadorPrimario& indice, const char* clave,
                               QByteArray* hallada)
{
    if (!GetRegistro())
        return 0;
    // BusKey has no place for the key that was found, so a caller who wants it goes through
    // BusKeyCual even for an equal key.
    return posicion == clIgual && clave && !hallada
               ? m_sucursal->BusKey(m_idTabla, indice, Clave(indice, clave))
               : m_sucursal->BusKeyCual(posicion, m_idTabla, indice, Clave(indice, clave), hallada);
}

bool ZCClientFicha::BusTdParte(const ZCIdentificadorPrimario& indice, const QByteArray& parte, ZCTabladir& lista)
{
    return GetRegistro() && m_sucursal->BusTdParte(m_idTabla, indice, parte, lista);
}

void ZCClientFicha::PreparaLectura(const ZCTabladir& lista)
{
    // Thrown away at the end; only what the session keeps of this reading can serve later ones.
    ZCRegistro leido(GetRegistro()->GetPunteroDiseno());
    m_sucursal->MultiLeerRegistros(&leido, &lista);
}

// Other records

ZCFichaEnlaces* ZCClientFicha::CrearFicha(const ZCIdentificadorRef& tabla)
{
    auto ficha = m_sucursal ? std::make_unique<ZCClientFicha>(m_sucursal, tabla) : nullptr;
    // The caller owns the result. One without a record is destroyed here, and the caller gets
    // null.
    return ficha && ficha->GetRegistro() ? ficha.release() : nullptr;
}

ZCMainSucursalRunData* ZCClientFicha::GetInfoHistorico(const ZCIdentificadorPrimario& plural,
                                                       ZCIdentificadorPrimario& tabla, ZCIdentificadorPrimario& indice)
{
    return m_sucursal ? m_sucursal->GetInfoHistorico(m_idTabla, plural, tabla, indice) : nullptr;
}

#include "moc_ZCClientFicha.cpp"
