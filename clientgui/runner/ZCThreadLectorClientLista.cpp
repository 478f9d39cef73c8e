/*
 * Reads a list in a thread of its own and adds up formulas over its records. Trabaja copies list,
 * formulas and version under the mutex and then works on that copy: the rows kept in the cache
 * come in batches and are announced with fichasLeidas, those behind them are only added up.
 * SetLista and AddAcumulador raise the version, by which a walk under way notices that it is out
 * of date, and what it still delivers is thrown away. What LeeAntes leaves is taken up between two
 * requests.
 */
#include "clientgui/runner/ZCThreadLectorClientLista.h"

#include "clientgui/runner/DatosCliente.h"
#include "clientgui/session/LecturasRechazadas.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCClientCalculador.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Lectura.h"
#include "core/values/ZCDecimalPartes.h"

#include <QRegularExpression>

#include <algorithm>
#include <utility>
#include <vector>

namespace {

// The highest number there is, so that the range check in TomaDelante also turns down "nobody".
constexpr unsigned int nadieMira = 0xFFFFFFFF;
/// So many rows of a list are read ahead. Further down they come when somebody looks at them.
constexpr unsigned int filasGuardadas = 2000;
/// Whoever paints rows that could not be read asks for them again at once.
constexpr int msTrasFallo = 1000;

} // namespace

unsigned int LoteParaLeer(const ZCClientFicha& ficha, const ZCTabladir& lista, unsigned int desde, unsigned int hasta,
                          ZCTabladir& faltan)
{
    constexpr unsigned int minimo = 48, maximo = 240, bytes = 20480;
    const ZCCacheRegistrosTabla* cache = ficha.GetSucursal()->GetCacheRegistros(ficha.GetIDTabla());
    // Nothing is added to what is lacking here, so there will be no request; the position still
    // moves on in steps of 240 rows.
    if (!cache || ficha.GetSucursal()->EsTablaEnMemoria(ficha.GetIDTabla()))
        return std::min(desde + maximo, hasta);
    // Long records make small batches: with 100 bytes each 204 fit, with 1000 it would be 20 and
    // becomes 48, with 10 it would be 2048 and becomes 240.
    const unsigned int lote = qBound(minimo, bytes / unsigned(std::max(ficha.GetRegistro()->Longitud(), 1)), maximo);
    // What is here may be dropped before somebody gets to it, and would then be read one by one.
    const unsigned int inicio = desde;
    // After 240 rows that are all here it stops without a request. Once one is lacking, it looks
    // through up to 2400 rows to fill the request that has to be made anyway.
    const auto lejos = [&] { return desde - inicio >= (faltan.count() ? 10 * maximo : maximo); };
    for (; desde < hasta && faltan.count() < lote && !lejos(); ++desde) {
        if (!cache->Conoce(lista.at(desde)))
            faltan.Add(lista.at(desde));
    }
    return desde;
}

/// One walk over the list as it was when it began.
struct ZCThreadLectorClientLista::Recorrido
{
    ZCTabladir lista;
    int version;
    QVector<ZCFormula> formulas;
    // First the number of the record, by which the pairs are sorted, then its row in the list,
    // which the formulas need.
    std::vector<std::pair<zdir, unsigned int>> resto; ///< behind the rows that are kept, in the order of the numbers
};

ZCThreadLectorClientLista::ZCThreadLectorClientLista(const ZCClientFicha* ficha)
    : m_ficha(new ZCClientFicha(ficha->GetSucursal(), ficha->GetIDTabla())), m_delante(nadieMira)
{
}

// It has to happen here: when the destructor of the base runs, the members that Trabaja uses are
// gone.
ZCThreadLectorClientLista::~ZCThreadLectorClientLista() { Acaba(); }

void ZCThreadLectorClientLista::Suelta(ZCThreadLectorClientLista* lector)
{
    // First of all, because it would also cut the connection to deleteLater that is made below. A
    // thread that has ended already, or never began, emits no finished any more and is deleted at
    // once.
    lector->disconnect();
    lector->stop();
    // If nobody runs events any more, it goes with its session.
    lector->setParent(lector->m_ficha->GetSucursal());
    connect(lector, &QThread::finished, lector, &QObject::deleteLater, Qt::DirectConnection);
    if (!lector->isRunning())
        delete lector;
}

// The same list keeps its old totals on show until there are new ones; for another list they would
// be wrong and go at once.
void ZCThreadLectorClientLista::SetLista(const ZCTabladir& lista, bool deNuevo)
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    const bool misma = m_lista == lista;
    if (!deNuevo && misma)
        return;
    if (misma && m_sumando) {
        // The version stays as it is, so the walk under way remains valid; Trabaja sees the mark
        // at its end and begins again.
        m_sumaOtraVez = true;
        return;
    }
    if (!misma)
        m_anteriores.clear();
    else if (m_completa)
        m_anteriores = m_sumas;
    m_lista = lista;
    m_completa = false;
    m_sumas.fill(ZCDecimal(0));
    // From here on Vale fails for the walk under way, and AnadeSumas drops its sums.
    ++m_version;
}

// One walk fills all slots together, so a new formula makes every sum begin again. Slots skipped
// on the way stay without a formula: the first call with 3 makes four slots, and Suma passes over
// 0 to 2.
void ZCThreadLectorClientLista::AddAcumulador(int hueco, const ZCFormula& formula)
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    if (hueco >= m_formulas.size()) {
        m_formulas.resize(hueco + 1);
        m_sumas.resize(hueco + 1);
    }
    m_formulas[hueco] = formula;
    m_anteriores.clear();
    m_sumas.fill(ZCDecimal(0));
    m_completa = false;
    ++m_version;
}

ZCDecimal ZCThreadLectorClientLista::GetAcumulado(int hueco) const
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    // Old totals win as long as there are some. A slot out of range gives a default value.
    return (m_anteriores.isEmpty() ? m_sumas : m_anteriores).value(hueco);
}

// Ten times what the last repetition took, counted from its end: after 3000 ms the rest is 30000,
// and 10 seconds later 20000 of it are left. 8000 ms would give 80000 and are cut to 60000.
int ZCThreadLectorClientLista::GetDescanso() const
{
    constexpr int msMientrasSuma = 1000, veces = 10;
    constexpr qint64 msMaximo = 60000; // nobody takes a total for the new one for longer, and a line may have hung once
    const std::lock_guard<std::mutex> cierre(m_mutex);
    if (!m_completa)
        return EstaEnMarcha() ? msMientrasSuma : 0;
    return int(qMax(0LL, qMin(veces * m_msUltima, msMaximo) - m_reloj.elapsed()));
}

// Only the latest position counts; one that has not been taken yet is overwritten.
void ZCThreadLectorClientLista::LeeAntes(unsigned int pos)
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    m_delante = pos;
}

void ZCThreadLectorClientLista::Espera()
{
    // Before the flag: Trabaja looks at the flag first, and would otherwise compare with an old
    // count.
    m_letras = LecturasRechazadas::GetLetras();
    m_esperada = true;
}

bool ZCThreadLectorClientLista::Vale(const Recorrido& recorrido) const
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    return recorrido.version == m_version;
}

bool ZCThreadLectorClientLista::TomaDelante(unsigned int& pos)
{
    const std::lock_guard<std::mutex> cierre(m_mutex);
    // Each wish is served once. One that lies behind the end of the list is dropped as well.
    const unsigned int delante = std::exchange(m_delante, nadieMira);
    if (delante >= m_lista.count())
        return false;
    pos = delante;
    return true;
}

unsigned int ZCThreadLectorClientLista::LeeLote(const Recorrido& recorrido, unsigned int pos)
{
    ZCTabladir faltan;
    const unsigned int n = recorrido.lista.count();
    // No batch crosses row 2000: from 1950 it ends at 2000 at the latest. AcumulaDePaso relies on
    // this, as it counts its rows from there.
    const unsigned int hasta =
        LoteParaLeer(*m_ficha, recorrido.lista, pos, pos < filasGuardadas ? std::min(n, filasGuardadas) : n, faltan);
    if (faltan.count())
        m_ficha->GetSucursal()->MultiLeerRegistros(m_ficha->GetRegistro(), &faltan);
    return hasta;
}

void ZCThreadLectorClientLista::Acumula(Recorrido& recorrido, unsigned int pos, unsigned int hasta)
{
    // Added up apart, so that the mutex is not held while records are read and formulas
    // calculated.
    QVector<ZCDecimal> sumas(recorrido.formulas.size());
    const Lectura lectura;
    for (unsigned int i = pos; i < hasta && !SePara() && !lectura.FaltaServidor(); ++i)
        if (m_ficha->Leer(recorrido.lista.at(i)))
            Suma(recorrido, i, sumas);
    AnadeSumas(recorrido, sumas, !lectura.Completa());
}

// From row 2000 on the position counts places in `resto`, no longer rows of the list. With 11000
// records `resto` has 9000, and the calls return 6000, 10000 and 11000.
unsigned int ZCThreadLectorClientLista::AcumulaDePaso(Recorrido& recorrido, unsigned int pos)
{
    constexpr size_t lote = 4000;
    if (recorrido.resto.empty()) {
        for (unsigned int i = filasGuardadas; i < recorrido.lista.count(); ++i)
            recorrido.resto.emplace_back(recorrido.lista.at(i), i);
        std::sort(recorrido.resto.begin(), recorrido.resto.end());
    }
    const size_t desde = pos - filasGuardadas, hasta = std::min(desde + lote, recorrido.resto.size());
    QVector<quint32> numeros;
    for (size_t i = desde; i < hasta; ++i)
        numeros.append(recorrido.resto[i].first);
    const Lectura lectura;
    QVector<QByteArray> leidas;
    const auto recoge = DatosCliente(*m_ficha->GetSucursal()).PideDePaso(m_ficha->GetTabla(), numeros);
    // When the common request cannot be made or fails, each record is read by itself. The answers
    // are taken by position, so they have to come in the order of the numbers.
    const bool dePaso = recoge && recoge(leidas);
    QVector<ZCDecimal> sumas(recorrido.formulas.size());
    for (size_t i = desde; i < hasta && !SePara() && !lectura.FaltaServidor(); ++i) {
        const auto [n, lugar] = recorrido.resto[i];
        if (dePaso ? PonLeida(*m_ficha, n, leidas.at(int(i - desde))) : m_ficha->Leer(n))
            Suma(recorrido, lugar, sumas);
    }
    // A batch broken off by the stop is not added in part: AnadeSumas asks SePara once more.
    AnadeSumas(recorrido, sumas, !lectura.Completa());
    return filasGuardadas + unsigned(hasta);
}

ZCDecimal Sumando(const ZCDato& valor)
{
    // A number with a sign and a digit right behind it is something else: "8:30", "12,5", "1.2.3".
    // The group gives nothing back; otherwise "12.5" would be taken as 12, a point and a 5, and be
    // refused too.
    static const QRegularExpression sigue(QStringLiteral("\\A\\s*[-+]?(?>\\d+(?:\\.\\d+)?)[^\\w\\s]\\d"));
    const bool otro = valor.GetTipo() == ZCDato::Texto && sigue.match(valor.GetTexto()).hasMatch();
    return otro ? ZCDecimalPartes::NaN() : valor.GetValor();
}

void ZCThreadLectorClientLista::Suma(const Recorrido& recorrido, unsigned int pos, QVector<ZCDecimal>& sumas)
{
    ZCCalculador& calculador = *m_ficha->GetCalculador();
    // The formulas may ask for the number of records and for the row, which counts from 1. Both
    // are set anew for each record, which must have been read into m_ficha before.
    calculador.SetVariableSistema(0, recorrido.lista.count());
    calculador.SetVariableSistema(1, pos + 1);
    for (int hueco = 0; hueco < sumas.size(); ++hueco) {
        if (recorrido.formulas.at(hueco).isEmpty())
            continue;
        const ZCDecimal valor = Sumando(calculador.Calcular(recorrido.formulas.at(hueco)));
        // Without one of its values there is no total.
        sumas[hueco] = sumas.at(hueco) + (calculador.GetUltimoError().isEmpty() ? valor : ZCDecimalPartes::NaN());
    }
}

void ZCThreadLectorClientLista::AnadeSumas(const Recorrido& recorrido, const QVector<ZCDecimal>& sumas, bool faltan)
{
    {
        const std::lock_guard<std::mutex> cierre(m_mutex);
        // The same version also means the same slots, as AddAcumulador raises it; so the indexes
        // below fit.
        if (recorrido.version != m_version || SePara())
            return;
        for (int hueco = 0; hueco < sumas.size(); ++hueco)
            m_sumas[hueco] = faltan ? ZCDecimalPartes::NaN() : m_sumas.at(hueco) + sumas.at(hueco);
        // Otherwise GetAcumulado would go on showing the old total and hide that there is none
        // now.
        if (faltan)
            m_anteriores.clear();
    }
    // Outside the lock: a slot called directly may ask for GetAcumulado, which takes the same
    // mutex.
    emit pieChanged();
}

void ZCThreadLectorClientLista::Trabaja()
{
    bool otraVez;
    do {
        // Watches the whole walk, while `lectura` below watches a single request.
        const Lectura todo;
        Recorrido recorrido;
        bool completa;
        {
            const std::lock_guard<std::mutex> cierre(m_mutex);
            recorrido = {m_lista, m_version, m_formulas, {}};
            // When the sums are complete already, this round only serves rows that somebody looks
            // at and the queues.
            completa = m_completa;
            m_sumando = !completa && !m_formulas.isEmpty();
            m_sumaOtraVez = false;
            if (!completa) {
                m_sumas.fill(ZCDecimal(0));
                m_reloj.start();
            }
        }
        unsigned int pos = 0;
        const unsigned int fin =
            recorrido.formulas.isEmpty() ? std::min(recorrido.lista.count(), filasGuardadas) : recorrido.lista.count();
        while (!SePara() && Vale(recorrido)) {
            // What somebody looks at comes before the walk's own place.
            unsigned int desde = pos;
            // Even at its end the walk looks for a wish of LeeAntes before it stops.
            const bool andada = completa || pos >= fin;
            const bool delante = TomaDelante(desde);
            if (!delante && andada)
                break;
            if (!delante && pos >= filasGuardadas) {
                pos = AcumulaDePaso(recorrido, pos);
                ProcesarColas(false);
                continue;
            }
            const Lectura lectura;
            // Whoever has typed since then no longer waits for these rows. The Pedido covers the
            // request alone, and not the adding up.
            const bool esperada = m_esperada && m_letras == LecturasRechazadas::GetLetras();
            auto pedido = esperada ? std::make_unique<SinPedir::Pedido>() : nullptr;
            const unsigned int hasta = LeeLote(recorrido, desde);
            pedido.reset();
            // The pause comes before the signal, since the signal makes the view ask again. While
            // the rows fail to come, m_esperada stays set for the next try.
            if (lectura.Completa())
                m_esperada = false;
            else
                Duerme(msTrasFallo);
            emit fichasLeidas(int(desde), int(hasta) - 1);
            // A batch read for somebody elsewhere in the list leaves the walk where it was; if it
            // began at the walk's own place, it counts as its step.
            if (desde == pos && !andada && pos < filasGuardadas) {
                if (!recorrido.formulas.isEmpty())
                    Acumula(recorrido, pos, hasta);
                pos = hasta;
            }
            ProcesarColas(false);
        }
        bool cambiaPie = false;
        {
            const std::lock_guard<std::mutex> cierre(m_mutex);
            // A walk cut short or out of date completes nothing. With formulas, a server that was
            // away at any time leaves the sums open.
            if (recorrido.version == m_version && pos >= fin)
                m_completa = recorrido.formulas.isEmpty() || !todo.FaltaServidor();
            if (m_completa && !completa) {
                // The first ones have had to bring records that are here now.
                const qint64 ms = m_reloj.restart();
                m_msUltima = m_anteriores.isEmpty() ? 0 : ms;
            }
            completa = m_completa;
            // A signal is due only if old totals were on show; new ones have been announced by
            // AnadeSumas.
            if (completa)
                cambiaPie = !std::exchange(m_anteriores, {}).isEmpty();
            m_sumando = false;
            otraVez = completa && m_sumaOtraVez && recorrido.version == m_version;
            if (otraVez) {
                // The sums just finished become the old totals, shown while the next round adds
                // up.
                m_anteriores = m_sumas;
                m_completa = false;
            }
        }
        if (cambiaPie)
            emit pieChanged();
        // This goes to the loop condition, which is true, and so into the next round with a new
        // copy.
        if (otraVez && !SePara())
            continue;
        // Everything for this walk is done, so the queues get their last turn before the thread
        // rests or ends.
        ProcesarColas(true);
        // The total comes when the server is back, though nobody does anything. A new session begins it anew.
        otraVez = !completa && todo.FaltaServidor() && todo.GetMotivo() != ErrorZatp::errorTestigoEnganche &&
                  Duerme(msTrasFallo);
    } while (otraVez);
}

#include "moc_ZCThreadLectorClientLista.cpp"
