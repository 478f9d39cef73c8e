/*
 * Collects what cells wait for in queues, one for each combination of session, table and index,
 * and reads it in batches. The view's thread adds keys and cells under the lock; the reading
 * thread takes some keys out, reads them into the caches without the lock, and then tells the
 * cells of each key. Keys and cells are kept apart: a key leaves its list when its batch begins,
 * its cells stay until the batch is read. An empty index stands for contents of object fields
 * throughout.
 */
#include "clientgui/session/background/ZCThreadLectorClient.h"

#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/records/ZCKeyArray.h"
#include "core/records/ZCRegistro.h"

#include <QElapsedTimer>
#include <QRect>

#include <algorithm>

namespace {

constexpr int maximoFichas = 48;

/// Reads into the caches, and answers the keys that are there now.
QList<QByteArray> LeeClaves(ZCClientFicha* ficha, const ZCIdentificadorPrimario& indice,
                            const QList<QByteArray>& claves)
{
    ZCMainSucursalRunData* sucursal = ficha->GetSucursal();
    if (indice.IsEmpty()) {
        QStringList textos;
        for (const QByteArray& clave : claves)
            textos << QString::fromLatin1(clave);
        // After a failure no key counts as read, and each one is reported with -1.
        if (!sucursal->LoadMultiCampoObjeto(ficha->GetIDTabla(), textos))
            return {};
        if (sucursal->EsTablaEnMemoria(ficha->GetIDTabla()))
            return claves;
        // What somebody has changed since is no longer found by its old key.
        const ZCCacheRegistrosTabla* cache = sucursal->GetCacheRegistros(ficha->GetIDTabla());
        QList<QByteArray> leidos;
        for (const QByteArray& clave : claves)
            if (cache && cache->ContieneCampoObjeto(QString::fromLatin1(clave)))
                leidos << clave;
        return leidos;
    }
    // The index must exist in the table. The functions that ask for a single record look it up
    // before they queue; whoever calls `AddCola` directly has to see to it.
    ZCKeyArray pedidas(ficha->GetRegistro()->GetDiseno().BuscaIndice(indice)->longitud);
    for (const QByteArray& clave : claves)
        pedidas.Add(clave);
    ZCTabladir halladas;
    ZCKeyArray noHalladas;
    sucursal->BusKeyMultiLeerRegistros(ficha->GetRegistro(), indice, pedidas, halladas, noHalladas);
    QList<QByteArray> leidas;
    // When nothing at all was found, no key counts as read, whatever the list of missing ones
    // says.
    for (const QByteArray& clave : claves)
        if (halladas.count() && !noHalladas.Contiene(clave))
            leidas << clave;
    return leidas;
}

} // namespace

ZCThreadLectorClient::ZCThreadLectorClient(QObject* padre) : HiloCliente(padre) {}
ZCThreadLectorClient::~ZCThreadLectorClient() { Acaba(); }

// Asking

void ZCThreadLectorClient::AddColaThreadLectorFichasMaestras(const ZCClientFicha* ficha, const QByteArray& clave,
                                                             int fila, int columna)
{
    const ZCDisenoTabla& diseno = ficha->GetRegistro()->GetDiseno();
    // Without an index for the code nothing is queued, and no signal will come for this cell.
    if (const ZCDisenoIndice* codigo = diseno.BuscaIndice(diseno.GetIndiceCodigo()))
        AddCola({{ficha->GetSucursal(), ficha->GetIDTabla(), codigo->id, clave, fila, columna}});
}

void ZCThreadLectorClient::AddColaThreadLectorObjetos(const ZCClientFicha* ficha, const QString& clave, int fila,
                                                      int columna)
{
    AddCola({{ficha->GetSucursal(), ficha->GetIDTabla(), {}, clave.toLatin1(), fila, columna}});
}

void ZCThreadLectorClient::AddColaThreadLectorFichasVarias(const ZCClientFicha* ficha,
                                                           const ZCIdentificadorPrimario& indice,
                                                           const QByteArray& clave, int fila, int columna)
{
    if (ficha->GetRegistro()->GetDiseno().BuscaIndice(indice))
        AddCola({{ficha->GetSucursal(), ficha->GetIDTabla(), indice, clave, fila, columna}});
}

void ZCThreadLectorClient::AddCola(const std::vector<Pedida>& pedidas)
{
    const std::lock_guard<std::mutex> cerrojo(m_cerrojo);
    for (const Pedida& pedida : pedidas)
        Anade(pedida);
}

void ZCThreadLectorClient::Anade(const Pedida& pedida)
{
    auto cola = std::find_if(m_colas.begin(), m_colas.end(), [&](const Cola& c) {
        return c.indice == pedida.indice && c.ficha->GetSucursal() == pedida.sucursal &&
               c.ficha->GetIDTabla() == pedida.tabla;
    });
    if (cola == m_colas.end()) {
        // The queue keeps a bare pointer to this record. `m_fichas` owns it, and its address stays
        // the same when the vector grows.
        m_fichas.push_back(std::make_unique<ZCClientFicha>(pedida.sucursal, pedida.tabla));
        m_colas.push_back({m_fichas.back().get(), pedida.indice, {}, {}});
        cola = std::prev(m_colas.end());
    }
    QVector<QPoint>& celdillas = cola->celdillas[pedida.clave];
    // The key is queued with its first cell only. Two cells with the same key make one key and two
    // points, and a cell that asks while the key is being read joins the list without a second
    // request.
    if (celdillas.isEmpty())
        cola->claves.push_back(pedida.clave);
    // A point has the column as x and the row as y.
    celdillas.append({pedida.columna, pedida.fila});
}

// Reading

void ZCThreadLectorClient::ProcesarColas(bool todas)
{
    // One round: a batch from each queue of the wanted kind that has keys. The size is looked up
    // anew under the lock at every step, so queues added meanwhile take part.
    const auto pasa = [this](bool contenidos) {
        bool alguna = false;
        for (size_t i = 0; !SePara(); ++i) {
            {
                const std::lock_guard<std::mutex> cerrojo(m_cerrojo);
                if (i >= m_colas.size())
                    break;
                if (m_colas[i].indice.IsEmpty() != contenidos || m_colas[i].claves.empty())
                    continue;
            }
            ProcesaLote(i);
            alguna = true;
        }
        return alguna;
    };
    // Names do not wait for pictures.
    while ((pasa(false) || pasa(true)) && todas) {
    }
}

void ZCThreadLectorClient::ProcesaLote(size_t i)
{
    constexpr int msObjetos = 1000; // nor much longer for those that are on their way
    std::unique_lock<std::mutex> cerrojo(m_cerrojo);
    // The reference outlives the unlocking below: appending to a deque leaves references to its
    // elements valid, and no queue is ever removed.
    Cola& cola = m_colas[i];
    const bool contenidos = cola.indice.IsEmpty();
    QList<QByteArray> claves;
    const int maximo = contenidos ? m_objetosDeUnaVez : maximoFichas;
    for (; !cola.claves.empty() && claves.size() < maximo; cola.claves.pop_front())
        claves << cola.claves.front();
    cerrojo.unlock();
    QElapsedTimer reloj;
    reloj.start();
    const QList<QByteArray> leidas = LeeClaves(cola.ficha, cola.indice, claves);
    // Aims at a second for each request: 10 contents in 4000 ms make 2 the next time, 10 in 500 ms
    // would make 20 and are held to 10. It never falls below 1, or the queue would stand still.
    if (contenidos)
        m_objetosDeUnaVez = int(qBound(1LL, claves.size() * msObjetos / qMax(1LL, reloj.elapsed()), maximoObjetos));
    cerrojo.lock();
    QList<QVector<QPoint>> celdillas; // also those that have asked meanwhile
    for (const QByteArray& clave : qAsConst(claves)) {
        // Taking the cells out lets the same key be queued again later. An unread key leaves an
        // empty list here, which becomes the -1 signal.
        const QVector<QPoint> suyas = cola.celdillas.take(clave);
        celdillas << (leidas.contains(clave) ? suyas : QVector<QPoint>());
    }
    // Signals go out without the lock, since a directly connected slot may ask for more, and this
    // mutex cannot be locked twice by one thread.
    cerrojo.unlock();
    for (const QVector<QPoint>& suyas : qAsConst(celdillas))
        AvisaLeida(suyas);
}

void ZCThreadLectorClient::AvisaLeida(const QVector<QPoint>& celdillas)
{
    QRect todas;
    for (const QPoint& celdilla : celdillas) {
        // The rectangle encloses the cells and may cover others: row 2, column 1 and row 5, column
        // 3 give 2, 1, 5, 3.
        todas |= QRect(celdilla, QSize(1, 1));
        emit celdillaLeida(celdilla.y(), celdilla.x());
    }
    if (celdillas.isEmpty())
        emit celdillasLeidas(-1, -1, -1, -1);
    else
        emit celdillasLeidas(todas.top(), todas.left(), todas.bottom(), todas.right());
}

#include "moc_ZCThreadLectorClient.cpp"
