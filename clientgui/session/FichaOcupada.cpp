/*
 * Finds out who holds a record that turned out to be busy and words that for the user.
 * AnotaCerrada keeps, for each transaction, what it has locked and part of what it has written,
 * until Suelta drops it. AnotaHallada notes the busy record for the calling thread, together with
 * a function that makes the sentence later, when somebody asks for it. GetFrase then gathers the
 * records that may be the busy one and looks for their holder first in this program, by way of the
 * noted transactions, and then at the server. The notes on transactions are shared by all threads
 * under one mutex, while the busy record met last belongs to its thread.
 */
#include "clientgui/session/FichaOcupada.h"

#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Actualizacion.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/process/RunEnEspera.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/records/NombraFicha.h"
#include "core/records/ZCConjuntoDirs.h"
#include "core/values/FraseErrorZatp.h"

#include <QCoreApplication>
#include <QPointer>

#include <algorithm>
#include <map>
#include <mutex>
#include <optional>

namespace {

struct TextosFichaOcupada
{
    // The free functions below have no class of their own to translate with. The name given here
    // is the context under which their sentences are looked up, so changing it would detach
    // existing translations.
    Q_DECLARE_TR_FUNCTIONS(FichaOcupada)
};

// Bounds both Actualiza and GetSospechosas, so that masters linked in a circle cannot keep them
// going.
constexpr int nivelesMaximos = 4; ///< of masters that hand on what they add up

/// What one transaction holds, by table.
struct Cerradas
{
    // Keyed by ClaveTabla; the set holds the GetDir of each record.
    std::map<QString, ZCConjuntoDirs> fichas;
    std::vector<ZCRegistro> escritas; ///< those that add to their masters, which it holds with them; the first ones
};

// Guards the map below. It is not recursive, and Tiene takes it: whoever holds it must not call
// Tiene or EsSuya. The functions here therefore copy what they need and let go of it before they
// ask for titles or follow links.
std::mutex mutexCerradas;
std::map<unsigned int, Cerradas> cerradasPorTransaccion;
// Null until PonTitulo is called; until then every transaction counts as one without a view.
FichaOcupada::TituloDeTransaccion tituloDeTransaccion = nullptr;

// What was known when the busy record was met, kept because the sentence is made later.
struct Hallada
{
    // Becomes null when the session is destroyed before the sentence is asked for; GetFrase then
    // does without the record.
    QPointer<ZCMainSucursalRunData> sucursal;
    unsigned int trn = 0;
    ZCRegistro registro;
    bool escribe = false;
    Cerradas suyas; ///< of its transaction, which may have been undone since
};
/// Each failure takes it along.
thread_local std::function<QString()> ocupadaDelHilo;
// Shared with the function in ocupadaDelHilo, so that a number changed by Releva also reaches
// copies of that function which a failure has already taken along.
thread_local std::shared_ptr<Hallada> halladaDelHilo;

QString ClaveTabla(const ZCMapObjeto* tabla) { return tabla->GetFullID().GetTexto(); }

// For an entry of the shared map the caller must hold mutexCerradas; a copy such as the one in
// Hallada needs no lock.
bool Contiene(const Cerradas& cerradas, const ZCRegistro& registro)
{
    const auto fichas = cerradas.fichas.find(ClaveTabla(registro.GetTabla()));
    return fichas != cerradas.fichas.end() && fichas->second.Contiene(registro.GetDir());
}

/// Whether the transaction holds it, or has held it.
bool EsSuya(const Hallada& hallada, const ZCRegistro& registro)
{
    // The copy still answers after Suelta has erased the transaction; the shared map adds what has
    // been locked since, also under a new number set by Releva.
    return Contiene(hallada.suyas, registro) || FichaOcupada::Tiene(hallada.trn, registro);
}

/// The title of the view whose transaction `tiene` is true for, but for the given one; empty for a transaction without
/// a view that is in reach, and nothing when there is none.
template<class F>
std::optional<QString> GetOtraVista(unsigned int trn, F tiene)
{
    std::vector<unsigned int> suyas;
    {
        const std::lock_guard cerrojo(mutexCerradas);
        // The condition runs with the mutex held, so it may look at the entry it is given but must
        // not call Tiene.
        for (const auto& [otra, cerradas] : cerradasPorTransaccion)
            if (otra != trn && tiene(cerradas))
                suyas.push_back(otra);
    }
    for (const unsigned int otra : suyas) {
        const QString titulo = tituloDeTransaccion ? tituloDeTransaccion(otra) : QString();
        if (!titulo.isEmpty())
            return titulo;
    }
    // If 7 and 9 have it and only 9 has a title, that title has been returned above. If only 7 has
    // it, the result is an empty string, and if neither has it, nullopt. GetFrase words each case
    // differently.
    return suyas.empty() ? std::nullopt : std::optional<QString>(QString());
}

bool EsLaMisma(const ZCRegistro& una, const ZCRegistro& otra)
{
    return una.GetDir() == otra.GetDir() && una.GetTabla() == otra.GetTabla();
}

/// Whether writing a record changes the other one, maybe by way of more.
bool Actualiza(ZCMainSucursalRun* sucursal, const ZCRegistro& escrita, const ZCRegistro& registro, int niveles)
{
    // A scratch record that takes a copy of the written one, so that TicarMaestro can follow its
    // links.
    ZCClientFicha ficha(sucursal, escrita.GetTabla()->GetFullID());
    if (!ficha.GetRegistro())
        return false;
    *ficha.GetRegistro() = escrita;
    // Only links that belong to an update are followed, for a master reached by another link is
    // not changed by the write.
    for (int a = 0; a < NumeroActualizaciones(escrita.GetTabla()); ++a) {
        const ZCFicha* maestro =
            ficha.TicarMaestro(GetCampoEnlazadoActualizacion(GetActualizacion(escrita.GetTabla(), a)));
        // Called with 4 levels, it compares the direct masters, then calls itself with 3, 2 and 1:
        // masters up to the fourth step are found, and at 1 it goes no further.
        if (maestro && (EsLaMisma(*maestro->GetRegistro(), registro) ||
                        (niveles > 1 && Actualiza(sucursal, *maestro->GetRegistro(), registro, niveles - 1))))
            return true;
    }
    return false;
}

/// Whether a run that waits for the calling one has the record, or has written something that changes it.
bool LaTieneQuienEspera(const Hallada& hallada, const ZCRegistro& registro)
{
    std::vector<ZCRegistro> escritas;
    {
        const std::lock_guard cerrojo(mutexCerradas);
        for (const auto& [otra, cerradas] : cerradasPorTransaccion) {
            if (otra == hallada.trn || !RunEnEspera::Tiene(otra))
                continue;
            // A lock on the record itself settles it before any link is followed.
            if (Contiene(cerradas, registro))
                return true;
            // Copied, because Actualiza runs after the mutex has been released.
            escritas.insert(escritas.end(), cerradas.escritas.begin(), cerradas.escritas.end());
        }
    }
    return std::any_of(escritas.begin(), escritas.end(), [&](const ZCRegistro& escrita) {
        return Actualiza(hallada.sucursal, escrita, registro, nivelesMaximos);
    });
}

/// The view in which the user has written something that changes the record; empty for none.
QString GetVistaQueActualiza(const Hallada& hallada, const ZCRegistro& registro)
{
    std::map<unsigned int, std::vector<ZCRegistro>> escritas;
    {
        const std::lock_guard cerrojo(mutexCerradas);
        for (const auto& [otra, cerradas] : cerradasPorTransaccion)
            if (otra != hallada.trn && !cerradas.escritas.empty())
                escritas[otra] = cerradas.escritas;
    }
    for (const auto& [otra, suyas] : escritas) {
        const QString titulo = tituloDeTransaccion ? tituloDeTransaccion(otra) : QString();
        // The title is checked first, so that no links are followed for a transaction that could
        // not be named anyway.
        if (!titulo.isEmpty() && std::any_of(suyas.begin(), suyas.end(), [&](const ZCRegistro& escrita) {
                return Actualiza(hallada.sucursal, escrita, registro, nivelesMaximos);
            }))
            return titulo;
    }
    return {};
}

/// Where the user has records locked himself, but for the transaction that has met the busy one.
QString GetFraseDesconocida(unsigned int suya)
{
    std::vector<unsigned int> suyas;
    {
        const std::lock_guard cerrojo(mutexCerradas);
        for (const auto& [trn, cerradas] : cerradasPorTransaccion)
            if (trn != suya)
                suyas.push_back(trn);
    }
    QStringList titulos;
    for (const unsigned int trn : suyas) {
        const QString titulo = tituloDeTransaccion ? tituloDeTransaccion(trn) : QString();
        if (!titulo.isEmpty())
            titulos.append('"' + titulo + '"');
    }
    // Without a view to name there is no sentence, and the caller gets an empty string.
    return titulos.isEmpty() ? QString()
                             : TextosFichaOcupada::tr("Una de las fichas que hacen falta está ocupada: la está "
                                                      "modificando otro usuario, o usted mismo en %1. Pruebe otra vez "
                                                      "dentro de un momento.")
                                   .arg(titulos.join(QStringLiteral(", ")));
}

// Whether the link is one by which a write in this table updates a master.
bool EsDeActualizacion(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& enlace)
{
    for (int a = 0; a < NumeroActualizaciones(tabla); ++a) {
        if (GetCampoEnlazadoActualizacion(GetActualizacion(tabla, a)) == enlace)
            return true;
    }
    return false;
}

/// The masters that a write concerns. Those that its transaction holds go to `suyos` when they add up what it writes:
/// they hand that on to their own.
void AddMaestros(const Hallada& hallada, const ZCRegistro& escrita, std::vector<ZCRegistro>& sospechosas,
                 std::vector<ZCRegistro>& suyos)
{
    ZCMainSucursalRun* sucursal = hallada.sucursal;
    ZCClientFicha ficha(sucursal, escrita.GetTabla()->GetFullID());
    if (!ficha.GetRegistro())
        return;
    *ficha.GetRegistro() = escrita;
    const ZCDisenoTabla& diseno = escrita.GetDiseno();
    for (int i = 0; i < diseno.NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = diseno.GetCampo(i);
        if (campo.enlace != cpMaestro || escrita.IsEmpty(i))
            continue;
        const bool actualiza = EsDeActualizacion(ficha.GetTabla(), campo.id);
        // A stored record whose link is unchanged leaves that master alone, unless the link
        // updates it. A new record, with dir 0, has all its filled links looked at.
        if (escrita.GetDir() && !escrita.HaCambiado(i) && !actualiza)
            continue;
        const ZCFicha* maestro = ficha.TicarMaestro(campo.id);
        // A master without a dir is not stored yet, so nobody else can be holding it.
        if (!maestro || !maestro->GetRegistro()->GetDir())
            continue;
        const auto esEste = [&](const ZCRegistro& otra) { return EsLaMisma(otra, *maestro->GetRegistro()); };
        // The record and its former state often link to the same master, which is to be named
        // once.
        if (std::any_of(sospechosas.begin(), sospechosas.end(), esEste))
            continue;
        // What the transaction holds itself cannot be what stopped it. Such a master matters only
        // if the write updates it, since its own masters may then be the busy ones.
        if (!EsSuya(hallada, *maestro->GetRegistro()))
            sospechosas.push_back(*maestro->GetRegistro());
        else if (actualiza)
            suyos.push_back(*maestro->GetRegistro());
    }
}

/// Those that may be the busy one: the record, unless its transaction holds it, and the masters that a write concerns.
std::vector<ZCRegistro> GetSospechosas(const Hallada& hallada)
{
    std::vector<ZCRegistro> sospechosas;
    ZCClientFicha ficha(hallada.sucursal, hallada.registro.GetTabla()->GetIdentificador());
    if (!ficha.GetRegistro())
        return sospechosas;
    const zdir dir = hallada.registro.GetDir();
    // Read anew, so that the sentence names the record as it is stored and not as the user has
    // changed it. A new record has dir 0 and cannot be the busy one itself.
    if (dir && !EsSuya(hallada, hallada.registro) && ficha.Leer(dir))
        sospechosas.push_back(*ficha.GetRegistro());
    // A mere lock touches no masters.
    if (!hallada.escribe)
        return sospechosas;
    // What leaves a master changes that one, too.
    std::vector<ZCRegistro> escritas{hallada.registro, hallada.registro.ComoEra()};
    // The direct masters are looked at even if the record itself is already suspected. Higher
    // levels follow only while nothing has been found, so the nearest candidates win; the last
    // level is 3, the fourth.
    for (int nivel = 0; nivel == 0 || (nivel < nivelesMaximos && sospechosas.empty()); ++nivel) {
        std::vector<ZCRegistro> suyos;
        for (const ZCRegistro& escrita : escritas)
            AddMaestros(hallada, escrita, sospechosas, suyos);
        // The held masters now play the part of the written records, one level up.
        escritas = std::move(suyos);
    }
    return sospechosas;
}

// Goes from the most definite answer to the vaguest. Empty when there is no candidate to name.
QString GetFrase(const Hallada& hallada)
{
    if (!hallada.sucursal)
        return GetFraseDesconocida(hallada.trn);
    const std::vector<ZCRegistro> sospechosas = GetSospechosas(hallada);
    if (sospechosas.empty())
        return {};
    QStringList nombres;
    for (const ZCRegistro& registro : sospechosas) {
        // Asked before GetOtraVista, which would find the lock of a waiting run as well and give
        // the less fitting sentence about another window or process.
        if (LaTieneQuienEspera(hallada, registro))
            return RunEnEspera::Nombra(NombraFicha(registro));
        const std::optional<QString> titulo =
            GetOtraVista(hallada.trn, [&](const Cerradas& cerradas) { return Contiene(cerradas, registro); });
        if (titulo && titulo->isEmpty())
            return TextosFichaOcupada::tr("%1 está ocupada: la tiene este mismo programa, en otra ventana o en un "
                                          "proceso que sigue en marcha. Pruebe otra vez cuando termine.")
                .arg(NombraFicha(registro));
        if (titulo)
            return TextosFichaOcupada::tr("%1 está ocupada: la tiene abierta usted en \"%2\". Termine allí y pruebe "
                                          "otra vez.")
                .arg(NombraFicha(registro), *titulo);
        // Reached when no other transaction noted here has the record locked: one may still change
        // it through what it has written.
        const QString enEscrita = GetVistaQueActualiza(hallada, registro);
        if (!enEscrita.isEmpty())
            return TextosFichaOcupada::tr(
                       "%1 está ocupada: la cambia lo que ha escrito usted en \"%2\". Termine allí y "
                       "pruebe otra vez.")
                .arg(NombraFicha(registro), enEscrita);
        nombres.append(NombraFicha(registro));
    }
    // A second loop, so that all candidates have been checked within this program before the
    // server is asked about the first one.
    for (const ZCRegistro& registro : sospechosas) {
        QString quien;
        RemotoRunFichaDeQuien(hallada.sucursal->GetServidor(), hallada.sucursal->GetEnganche(), registro, quien);
        if (!quien.isEmpty())
            return TextosFichaOcupada::tr("%1 está ocupada: la tiene %2. Pruebe otra vez dentro de un momento.")
                .arg(NombraFicha(registro), quien);
    }
    // What a trigger writes, nobody knows here.
    if (nombres.size() == 1 && hallada.escribe && hallada.registro.GetTabla()->GetNumeroObjetos(moTrigger))
        return TextosFichaOcupada::tr("%1, u otra que se guarda a la vez, está ocupada: otro usuario la está "
                                      "modificando o acaba de añadirla. Pruebe otra vez dentro de un momento.")
            .arg(nombres.first());
    // With several candidates nobody can tell which one is busy, so all are listed, one to a line.
    return nombres.size() == 1 ? TextosFichaOcupada::tr("%1 está ocupada: otro usuario la está modificando o acaba de "
                                                        "añadirla. Pruebe otra vez dentro de un momento.")
                                     .arg(nombres.first())
                               : TextosFichaOcupada::tr("Otro usuario está modificando una de estas fichas, o acaba de "
                                                        "añadirla. Pruebe otra vez dentro de un momento.\n%1")
                                     .arg(nombres.join('\n'));
}

// The constant exists so that the call runs when the program starts. The function hands out a copy
// of what the asking thread has noted, so a later failure on that thread does not replace it.
const bool frasePuesta = PonFichaOcupada([] { return ocupadaDelHilo; });

} // namespace

// Notes a record that the transaction has locked, and with `escrita` also its contents. The number
// 0 stands for no transaction and is ignored.
void FichaOcupada::AnotaCerrada(unsigned int trn, const ZCRegistro& registro, bool escrita)
{
    if (!trn)
        return;
    const ZCMapObjeto* tabla = registro.GetTabla();
    const std::lock_guard cerrojo(mutexCerradas);
    Cerradas& cerradas = cerradasPorTransaccion[trn];
    cerradas.fichas[ClaveTabla(tabla)].Pon(registro.GetDir());
    constexpr std::size_t maximo = 200; // more than people write in one view
    // Beyond 200 the locks are still noted, but further writes are not searched for the masters
    // they change. Tables without updates are left out, as they would lead Actualiza nowhere.
    if (escrita && NumeroActualizaciones(tabla) && cerradas.escritas.size() < maximo)
        cerradas.escritas.push_back(registro);
}

bool FichaOcupada::Tiene(unsigned int trn, const ZCRegistro& registro)
{
    const std::lock_guard cerrojo(mutexCerradas);
    const auto cerradas = cerradasPorTransaccion.find(trn);
    return cerradas != cerradasPorTransaccion.end() && Contiene(cerradas->second, registro);
}

// Forgets all that the transaction held; an unknown number does no harm. A Hallada made earlier
// keeps its own copy.
void FichaOcupada::Suelta(unsigned int trn)
{
    const std::lock_guard cerrojo(mutexCerradas);
    cerradasPorTransaccion.erase(trn);
}

void FichaOcupada::AnotaHallada(ZCMainSucursalRunData* sucursal, unsigned int trn, const ZCRegistro& registro,
                                bool escribe)
{
    Hallada hallada{sucursal, trn, registro, escribe, {}};
    {
        const std::lock_guard cerrojo(mutexCerradas);
        const auto suyas = cerradasPorTransaccion.find(trn);
        if (suyas != cerradasPorTransaccion.end())
            hallada.suyas = suyas->second;
    }
    // A new object each time instead of a changed one, so that the sentence of an earlier failure
    // still speaks of its own record.
    halladaDelHilo = std::make_shared<Hallada>(std::move(hallada));
    ocupadaDelHilo = [hallada = halladaDelHilo] { return GetFrase(*hallada); };
}

// When work that met a busy record in 12 goes on in 15, the locks of 15 must count as its own and
// not as those of another view. Concerns the last record met by the calling thread, and nothing
// happens if that belongs to another transaction.
void FichaOcupada::Releva(unsigned int trn, unsigned int nueva)
{
    if (halladaDelHilo && halladaDelHilo->trn == trn)
        halladaDelHilo->trn = nueva;
}

// For when it is not known which record was busy. The number is captured by value, so Releva does
// not change it.
void FichaOcupada::AnotaDesconocida(unsigned int trn)
{
    ocupadaDelHilo = [trn] { return GetFraseDesconocida(trn); };
}

// The result is always true, so that the call can initialise a constant, as is done above with
// PonFichaOcupada.
bool FichaOcupada::PonTitulo(TituloDeTransaccion titulo)
{
    tituloDeTransaccion = titulo;
    return true;
}
