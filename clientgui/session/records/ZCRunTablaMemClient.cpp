/*
 * Keeps tables in memory on the client and makes each write of them, with all that it sets off,
 * succeed or be taken back as a whole. Adding, changing and deleting pass through one function
 * that holds a lock common to all tables, and the old state of each record goes to a shared list
 * before it is replaced. Writes nest, and a failed one takes back the list down to where it began.
 * Records on the server that are updated on the way share one transaction, which the outermost
 * write ends. The common lock is taken before the lock of a table.
 */
#include "clientgui/session/records/ZCRunTablaMemClient.h"

#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/session/TomaCerrojo.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/TodoEnMemoria.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/Trigger.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/EjecutaTrigger.h"
#include "core/process/VariablesDeRun.h"
#include "core/process/ZCTransaccionException.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/records/NombraFicha.h"
#include "core/records/ZCRegFileInfo.h"
#include "core/values/ErroresZatp.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/MotivoDeRegla.h"

#include <QCoreApplication>
#include <QDateTime>

#include <algorithm>
#include <utility>

namespace {

/// What the writes under way have changed in tables in memory, oldest first.
struct CambioEnMemoria
{
    // Not owned: the table has to live as long as a list holds this entry, which may be until the
    // end of a run.
    ZCRunTablaMemClient* tabla;
    zdir n;
    std::unique_ptr<ZCRegistro> antes; ///< null for a new record
};

/// One write, with all that it sets off. Writes of other tables may take place inside.
struct EscrituraEnMemoria
{
    bool enServidor = false; ///< it has changed a record of the server
};

/// The transaction of a write that was given none, from the first record of the server on that it needs.
struct TransaccionDeEscritura
{
    ZCMainSucursalRunData* sucursal;
    // 0 while no transaction has been started.
    unsigned int trn;
};

// One lock for all tables: a detail writes its master, and a changed code of the master its details.
std::recursive_mutex cerrojoEscrituras;
// Used under cerrojoEscrituras, like the two below. A write remembers the size at its start and
// takes back only what lies after it.
std::vector<CambioEnMemoria> cambiosEnMemoria;
// One entry for each write that is inside another; when it is empty, the next write is the
// outermost.
std::vector<EscrituraEnMemoria> escriturasEnMemoria;
TransaccionDeEscritura transaccionDeEscritura{nullptr, 0};
// Only the difference between two moments counts. Being one for each thread, it leaves out what
// other threads write meanwhile.
thread_local unsigned int escritasEnServidores = 0;

/// True when what was written on the server counts, or nothing was.
bool AcabaTransaccionDeEscritura(bool bien)
{
    // Forgotten before it is ended, so that no later record joins a transaction that is over,
    // whatever the answer is.
    const TransaccionDeEscritura suya = std::exchange(transaccionDeEscritura, {nullptr, 0});
    if (!suya.trn)
        return true;
    return bien ? suya.sucursal->FinalizarTransaccion(suya.trn) : suya.sucursal->AbortarTransaccion(suya.trn);
}

qint32 SegundosAhora() { return qint32(QDateTime::currentSecsSinceEpoch()); }

/// A record that a table in memory updates, or that points to one there. When somebody else holds it, the update cannot
/// be left out; and who did not get an answer does not know that there are none.
class FichaActualizada : public ZCClientFicha
{
public:
    using ZCClientFicha::ZCClientFicha;

    // Records created from this one are of the same class, so their updates join the same
    // transaction and fail in the same way.
    ZCFichaEnlaces* CrearFicha(const ZCIdentificadorRef& tabla) override
    {
        auto ficha = std::make_unique<FichaActualizada>(GetSucursal(), tabla);
        return ficha->GetRegistro() ? ficha.release() : nullptr;
    }
    bool BuscaLockLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, unsigned int trn) override
    {
        if (ZCClientFicha::BuscaLockLeeKey(indice, clave, Transaccion(trn)))
            return true;
        const quint16 error = GetRegistro()->GetError();
        // No error, or errorFichaInexistente, means that there is nothing to update. With any
        // other the exception makes Escribe take back the whole write.
        if (error && error != ErrorZatp::errorFichaInexistente)
            throw ZCTransaccionException(error);
        return false;
    }
    bool BusTdParte(const ZCIdentificadorPrimario& indice, const QByteArray& parte, ZCTabladir& lista) override
    {
        if (ZCClientFicha::BusTdParte(indice, parte, lista))
            return true;
        // An index that the table does not have is a plain false; with an existing one the failure
        // must not pass for an empty list.
        if (GetRegistro()->GetDiseno().PosicionIndice(indice) >= 0)
            throw ZCTransaccionException(ErrorZatp::errorSocket);
        return false;
    }
    bool LockLeer(unsigned int n, unsigned int trn) override { return ZCClientFicha::LockLeer(n, Transaccion(trn)); }
    bool Modificar(unsigned int trn) override
    {
        if (!ZCClientFicha::Modificar(Transaccion(trn)))
            return false;
        // Marks the innermost write, so this may only run while a write is under way: back() needs
        // an entry.
        if (!EstaAqui())
            escriturasEnMemoria.back().enServidor = true;
        return true;
    }

private:
    bool EstaAqui() const { return GetSucursal()->EsTablaEnMemoria(GetIDTabla()); }
    // The transaction of the caller goes first, and a table in memory needs none. Otherwise the
    // first record of the server starts one, and the later ones find it in transaccionDeEscritura.
    unsigned int Transaccion(unsigned int trn) const
    {
        if (trn || EstaAqui())
            return trn;
        TransaccionDeEscritura& suya = transaccionDeEscritura;
        if (!suya.trn && !GetSucursal()->IniciarTransaccion(QStringLiteral("Tablas en memoria"), &suya.trn))
            throw ZCTransaccionException(Fallo({}, ErrorZatp::errorOperacion, true));
        suya.sucursal = GetSucursal();
        return suya.trn;
    }
};

} // namespace

class ZCRunTablaMemClient::Triggers : public Disparador
{
public:
    Triggers(ZCMainSucursalRunData* sucursal, const ZCMapObjeto* tabla, unsigned int trn)
        : m_procesador(sucursal, tabla->GetIdentificador())
    {
        m_procesador.InitObjetoMain(tabla);
        m_procesador.m_nTransaccion = trn; // one of its own would wait for what the caller has locked
    }

    bool Ejecuta(const ZCMapObjeto* trigger, ZCRegistro* registro) override
    {
        // The transaction of the write may have been started after this object was created, so it
        // is looked up again before each trigger.
        if (!m_procesador.m_nTransaccion)
            m_procesador.m_nTransaccion = transaccionDeEscritura.trn;
        const bool prestada = m_procesador.m_nTransaccion;
        const unsigned int antes = escritasEnServidores;
        const bool bien = EjecutaTrigger(m_procesador, trigger, registro);
        // Counts only with a transaction lent to the trigger, since what it wrote then depends on
        // how that one ends. A counter of 5 before and 7 after marks the write; an earlier mark
        // stays.
        escriturasEnMemoria.back().enServidor |= prestada && escritasEnServidores != antes;
        return bien;
    }

private:
    ZCProcesadorFichaClient m_procesador;
};

/// An index that one thread at a time looks at or changes.
class ZCRunTablaMemClient::Entradas : public ZCIndiceOrdenado
{
public:
    // The lock is the one of the table, so a search in an index also waits for whoever is changing
    // the records.
    Entradas(std::recursive_mutex& cerrojo, ZCIndiceOrdenado& indice) : m_cerrojo(cerrojo), m_indice(indice) {}

    zdir Busca(EPosicionClave posicion, const QByteArray& clave, QByteArray* hallada) const override
    {
        const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
        return m_indice.Busca(posicion, clave, hallada);
    }
    void Recorre(const QByteArray& desde, const QByteArray& hasta,
                 const std::function<bool(const char* clave, zdir n)>& f) const override
    {
        // Held during all the calls of f. As the lock is recursive, f can read the same table in
        // this thread.
        const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
        m_indice.Recorre(desde, hasta, f);
    }
    bool Inserta(const QByteArray& clave, zdir n) override
    {
        const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
        return m_indice.Inserta(clave, n);
    }
    bool Quita(const QByteArray& clave, zdir n) override
    {
        const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
        return m_indice.Quita(clave, n);
    }
    void Vacia() override
    {
        const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
        m_indice.Vacia();
    }

private:
    std::recursive_mutex& m_cerrojo;
    ZCIndiceOrdenado& m_indice;
};

ZCRunTablaMemClient::ZCRunTablaMemClient(ZCMainSucursalRunData* sucursal, const ZCMapObjeto* tabla)
    : ZCTablaMemoria(tabla), m_sucursal(sucursal), m_creacion(SegundosAhora()), m_modificacion(m_creacion)
{
    // Asks the base by its full name, because GetEntradas of this class looks in m_entradas, which
    // is only now being filled. The first null ends the indexes.
    for (int k = 0; ZCIndiceOrdenado* indice = ZCTablaMemoria::GetEntradas(k); ++k)
        m_entradas.push_back(std::make_unique<Entradas>(m_cerrojo, *indice));
}

// Defined here because destroying the elements of m_entradas needs the complete type Entradas.
ZCRunTablaMemClient::~ZCRunTablaMemClient() = default;

// To be called in the thread that writes, since Triggers::Ejecuta compares the counter of its own
// thread.
void ZCRunTablaMemClient::AnotaEnServidor() { ++escritasEnServidores; }

// Records and indexes, by one thread at a time

ZCIndiceOrdenado* ZCRunTablaMemClient::GetEntradas(int k) const
{
    // An index out of range, also a negative one, gives null.
    return k >= 0 && size_t(k) < m_entradas.size() ? m_entradas[size_t(k)].get() : nullptr;
}

bool ZCRunTablaMemClient::LeeAlmacenado(zdir n, ZCRegistro& registro) const
{
    const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
    return ZCTablaMemoria::LeeAlmacenado(n, registro);
}

void ZCRunTablaMemClient::RecorreAlmacenados(const std::function<void(zdir n, const QByteArray& bytes)>& f) const
{
    const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
    ZCTablaMemoria::RecorreAlmacenados(f);
}

bool ZCRunTablaMemClient::CargaObjeto(ZCRegistro& registro, const ZCIdentificadorPrimario& campo) const
{
    const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
    return ZCTablaMemoria::CargaObjeto(registro, campo);
}

// Writing

static std::unique_lock<std::recursive_mutex> TomaEscrituras()
{
    // May come back without the lock, so whoever calls has to test it before writing.
    return TomaCerrojo(cerrojoEscrituras,
                       QCoreApplication::translate("ZCRunTablaMemClient", "el fin de otra escritura"));
}

/// Takes back what has been changed in any table since then.
static void Deshaz(std::vector<CambioEnMemoria>& cambios, std::size_t desde)
{
    // Goes from the newest to the oldest, so that a record changed twice ends as it was at first:
    // from A to B to C, it gets B back and then A. The entry is removed only after its use, as
    // cambio refers to it.
    for (; cambios.size() > desde; cambios.pop_back()) {
        const CambioEnMemoria& cambio = cambios.back();
        cambio.tabla->Usa([&cambio](const ZCTablaMemoria& tabla) {
            const_cast<ZCTablaMemoria&>(tabla).Repon(cambio.n, cambio.antes.get());
        });
    }
    ZCTablaRegistros::TomaLoRepuesto();
}

/// What a run moves from here to the server would be gone on both sides if its transaction is lost.
static void EntregaAlRun()
{
    // Moves the whole list out and leaves the shared one empty for the next write. The shared
    // pointer lets the function below be copied, which a vector of unique_ptr does not allow.
    const auto cambios = std::make_shared<std::vector<CambioEnMemoria>>(std::exchange(cambiosEnMemoria, {}));
    VariablesDeRun::Anota([cambios] {
        if (const std::unique_lock<std::recursive_mutex> escrituras = TomaEscrituras())
            Deshaz(*cambios, 0);
    });
}

TodoEnMemoria::TodoEnMemoria(const QList<const ZCMapObjeto*>& tablas)
{
    const auto enMemoria = [](const ZCMapObjeto* tabla) { return GetResidenciaTabla(tabla) == rtMemoria; };
    // With no table in memory among them, no lock is taken and the object does nothing, neither
    // here nor at its end.
    if (std::any_of(tablas.cbegin(), tablas.cend(), enMemoria))
        m_escrituras = TomaEscrituras();
    if (!m_escrituras)
        return;
    m_desde = cambiosEnMemoria.size();
    // Makes the writes that follow inner ones, so that none of them clears the list that the
    // destructor may still need.
    escriturasEnMemoria.push_back({});
}

TodoEnMemoria::~TodoEnMemoria()
{
    if (!m_escrituras)
        return;
    // Without confirmation, what came after m_desde is taken back: with 3 changes at the start and
    // 5 now, the last two. Those of an outer write stay.
    if (!m_confirmado)
        Deshaz(cambiosEnMemoria, m_desde);
    escriturasEnMemoria.pop_back();
    // Inside another write the list is kept, because that one may still fail.
    if (escriturasEnMemoria.empty())
        cambiosEnMemoria.clear();
}

// Runs f as one write. A false from f is passed on as a plain refusal when nothing of it stands on
// the server; otherwise the transaction is aborted and an exception tells the outer writes to stop
// as well. trn is 0 when the caller has no transaction.
template<class F>
bool ZCRunTablaMemClient::Escribe(unsigned int trn, ZCRegistro* registro, const F& f)
{
    const std::unique_lock<std::recursive_mutex> escrituras = TomaEscrituras();
    if (!escrituras) {
        registro->SetError(ErrorZatp::errorCierreComando);
        return false;
    }
    // Closes the entry of this write, once for each push_back. With a transaction of the caller
    // the outermost write hands its changes to the run, which can still lose them; without one it
    // forgets them. An inner write passes its server mark outwards, so that a later failure of the
    // outer one knows of it.
    const auto termina = [trn] {
        const bool enServidor = escriturasEnMemoria.back().enServidor;
        escriturasEnMemoria.pop_back();
        if (escriturasEnMemoria.empty() && trn)
            EntregaAlRun();
        else if (escriturasEnMemoria.empty())
            cambiosEnMemoria.clear();
        else if (enServidor)
            escriturasEnMemoria.back().enServidor = true;
    };
    GuardaLoEscrito();
    const zdir n = registro->GetDir();
    const size_t desde = cambiosEnMemoria.size();
    const bool esPrimera = escriturasEnMemoria.empty();
    // Deshaz has to come before termina, which clears the list or gives it away. The record gets
    // back the number it came with, as adding may have given it another.
    const auto falla = [&] {
        Deshaz(cambiosEnMemoria, desde);
        termina();
        if (esPrimera)
            AcabaTransaccionDeEscritura(false);
        registro->SetDir(n);
    };
    escriturasEnMemoria.push_back({});
    try {
        const bool bien = f();
        if (!bien) {
            Deshaz(cambiosEnMemoria, desde);
            // Half of it stands on the server, where only the end of the transaction takes it back.
            if (escriturasEnMemoria.back().enServidor && (trn || !esPrimera)) {
                // Aborts the transaction of the caller if there is one, otherwise the one that the
                // outermost write would have ended.
                trn ? m_sucursal->AbortarTransaccion(trn) : AcabaTransaccionDeEscritura(false);
                const quint16 error = registro->GetError();
                // A refusal by a trigger gets no further reason here; other errors are told with
                // the name of the record.
                if (error != ErrorZatp::errorFichaRechazadoPorTrigger)
                    MotivoDeRegla::NiegaPor(MotivoDeRegla::DeOtra(NombraFicha(*registro), GetFraseErrorZatp(error)));
                MotivoDeRegla::Deshace();
                throw ZCTransaccionException(ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa);
            }
        }
        // The order of the conditions matters: the transaction must be ended for a refused write
        // too, and testing bien earlier would leave it open. Only a good write whose transaction
        // could not be finished becomes an exception.
        if (esPrimera && !AcabaTransaccionDeEscritura(bien) && bien)
            throw ZCTransaccionException(Fallo({}, ErrorZatp::errorTransaccionDeshechaPorOrdenExpresa));
        termina();
        return bien;
    } catch (const ZCTransaccionException& excepcion) {
        // The transaction is already gone, so it is forgotten before falla would try to abort it
        // again.
        if (excepcion.EstaDeshecha())
            transaccionDeEscritura = {nullptr, 0};
        falla();
        throw;
    } catch (...) {
        falla();
        throw;
    }
}

bool ZCRunTablaMemClient::AgregarRegistro(unsigned int trn, ZCRegistro* registro)
{
    return Escribe(trn, registro, [&] { return ZCTablaMemoria::AgregarRegistro(trn, registro); });
}

bool ZCRunTablaMemClient::ModificarRegistro(unsigned int trn, ZCRegistro* registro)
{
    return Escribe(trn, registro, [&] { return ZCTablaMemoria::ModificarRegistro(trn, registro); });
}

bool ZCRunTablaMemClient::BorrarRegistro(unsigned int trn, ZCRegistro* registro, bool actualizaMaestros)
{
    return Escribe(trn, registro, [&] { return ZCTablaMemoria::BorrarRegistro(trn, registro, actualizaMaestros); });
}

void ZCRunTablaMemClient::DeleteAllRegistros()
{
    // Same order of locks as in a write, which already holds this one when it reaches the table.
    // The other way round, two threads could wait for each other.
    const std::lock_guard<std::recursive_mutex> escrituras(cerrojoEscrituras);
    const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
    ZCTablaMemoria::DeleteAllRegistros();
    m_modificacion = SegundosAhora();
}

// To be called before the change, while the table still holds the old record. Where there is none,
// the null entry stands for a new one.
void ZCRunTablaMemClient::Anota(zdir n)
{
    const ZCRegistro* antes = GetRegistro(n);
    cambiosEnMemoria.push_back({this, n, antes ? std::make_unique<ZCRegistro>(*antes) : nullptr});
    m_sucursal->AnotaEscrita(GetTabla()->GetIdentificador(), n);
}

zdir ZCRunTablaMemClient::AlmacenaNuevo(ZCRegistro& registro)
{
    const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
    const zdir n = ZCTablaMemoria::AlmacenaNuevo(registro);
    // The number is known only after storing, so a new record is noted afterwards, unlike in
    // Almacena and Elimina. With 0 nothing was stored and there is nothing to take back.
    if (n) {
        cambiosEnMemoria.push_back({this, n, nullptr});
        m_sucursal->AnotaEscrita(GetTabla()->GetIdentificador(), n);
    }
    return n;
}

bool ZCRunTablaMemClient::Almacena(const ZCRegistro& registro)
{
    const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
    Anota(registro.GetDir());
    return ZCTablaMemoria::Almacena(registro);
}

bool ZCRunTablaMemClient::Elimina(zdir n)
{
    const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
    Anota(n);
    m_modificacion = SegundosAhora();
    return ZCTablaMemoria::Elimina(n);
}

std::unique_ptr<ZCTablaRegistros::Disparador> ZCRunTablaMemClient::CreaDisparador(unsigned int trn)
{
    return std::make_unique<Triggers>(m_sucursal, GetTabla(), trn);
}

std::unique_ptr<ZCFicha> ZCRunTablaMemClient::CreaFicha(const ZCIdentificadorRef& tabla)
{
    // The record is of the class that joins the transaction of the write and throws when a needed
    // record cannot be had. A table without a record design gives null.
    auto ficha = std::make_unique<FichaActualizada>(m_sucursal, tabla);
    return ficha->GetRegistro() ? std::move(ficha) : nullptr;
}

ZCTablaRegistros* ZCRunTablaMemClient::TablaDe(const ZCIdentificadorRef& tabla) const
{
    ZCIdentificadorPrimario id;
    // The reference may lead to the data of another sucursal, which also gives the id to ask by.
    // Null means that the table is not kept in memory there.
    const ZCMainSucursalRunData* datos = m_sucursal->GetSucursalDatos(tabla, id);
    return datos && datos->EsTablaEnMemoria(id) ? datos->GetTablaEnMemoria(id) : nullptr;
}

// The whole table

void ZCRunTablaMemClient::LoadInfoTabla(ZCRegFileInfo& info) const
{
    const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
    info = ZCRegFileInfo();
    ZCRegFileInfo::CalculaFilename(0, QString::fromLatin1(GetTabla()->GetIdentificador().GetID()), info.m_fichero);
    info.m_estado = 1;
    info.m_numero = qint32(GetNumeroRegistros());
    // With 12 records the next one is 13; the count is taken under the lock, so both numbers fit
    // together.
    info.m_siguiente = info.m_numero + 1;
    info.m_creacion = m_creacion;
    info.m_modificacion = m_modificacion;
}

bool ZCRunTablaMemClient::RegenerarIndicesTabla(bool progreso, QWidget* padre)
{
    const auto traduce = [](const char* texto) { return QCoreApplication::translate("ZCRunTablaMemClient", texto); };
    // Both locks are held to the end, so no other thread writes, or reads through this class,
    // while the indexes are being rebuilt.
    const std::lock_guard<std::recursive_mutex> escrituras(cerrojoEscrituras);
    const std::lock_guard<std::recursive_mutex> cerrojo(m_cerrojo);
    std::unique_ptr<ZCProgressModalDialog> dialogo;
    if (progreso) {
        const QString tabla =
            traduce(QT_TRANSLATE_NOOP("ZCRunTablaMemClient", "Tabla %1")).arg(GetTabla()->GetNombre());
        constexpr int ancho = 64;
        dialogo = std::make_unique<ZCProgressModalDialog>(tabla + QString(ancho, QLatin1Char(' ')),
                                                          traduce(QT_TRANSLATE_NOOP("ZCRunTablaMemClient", "Cancelar")),
                                                          int(GetNumeroRegistros()), padre);
        dialogo->setWindowTitle(traduce(QT_TRANSLATE_NOOP("ZCRunTablaMemClient", "Regeneración de índices")));
        dialogo->m_prefijo = tabla;
        dialogo->presentar();
    }
    // Half an index would hide records: whoever cancels is rid of the dialog, and the work is done.
    RegeneraIndices([&](zdir n) {
        // After a cancellation the pointer is null, and the remaining records go on without a
        // dialog, just as when progreso is false.
        if (dialogo) {
            dialogo->setValue(int(n));
            if (dialogo->wasCanceled())
                dialogo.reset();
        }
        return true;
    });
    return true;
}
