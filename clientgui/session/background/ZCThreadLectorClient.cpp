#include "clientgui/session/background/ZCThreadLectorClient.h"

#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/records/ZCKeyArray.h"
#include "core/records/ZCRegistro.h"

#include <QRect>

#include <algorithm>

namespace {

constexpr size_t maximoFichas = 48, maximoObjetos = 10;

bool EsDeLaTabla(const ZCClientFicha* ficha, const ZCClientFicha* otra)
{
    return ficha->GetSucursal() == otra->GetSucursal() && ficha->GetIDTabla() == otra->GetIDTabla();
}

/// Reads into the caches, and answers the keys that are there now.
QList<QByteArray> LeeClaves(ZCClientFicha* ficha, const ZCIdentificadorPrimario& indice,
                            const QList<QByteArray>& claves)
{
    ZCMainSucursalRunData* sucursal = ficha->GetSucursal();
    if (indice.IsEmpty()) {
        QStringList textos;
        for (const QByteArray& clave : claves)
            textos << QString::fromLatin1(clave);
        return sucursal->LoadMultiCampoObjeto(ficha->GetIDTabla(), textos) ? claves : QList<QByteArray>();
    }
    ZCKeyArray pedidas(ficha->GetRegistro()->GetDiseno().BuscaIndice(indice)->longitud);
    for (const QByteArray& clave : claves)
        pedidas.Add(clave);
    ZCTabladir halladas;
    ZCKeyArray noHalladas;
    sucursal->BusKeyMultiLeerRegistros(ficha->GetRegistro(), indice, pedidas, halladas, noHalladas);
    QList<QByteArray> leidas;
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
    if (const ZCDisenoIndice* codigo = diseno.BuscaIndice(diseno.GetIndiceCodigo()))
        Anade(ficha, codigo->id, clave, fila, columna);
}

void ZCThreadLectorClient::AddColaThreadLectorObjetos(const ZCClientFicha* ficha, const QString& clave, int fila,
                                                      int columna)
{
    Anade(ficha, {}, clave.toLatin1(), fila, columna);
}

void ZCThreadLectorClient::AddColaThreadLectorFichasVarias(const ZCClientFicha* ficha,
                                                           const ZCIdentificadorPrimario& indice,
                                                           const QByteArray& clave, int fila, int columna)
{
    if (ficha->GetRegistro()->GetDiseno().BuscaIndice(indice))
        Anade(ficha, indice, clave, fila, columna);
}

void ZCThreadLectorClient::Anade(const ZCClientFicha* ficha, const ZCIdentificadorPrimario& indice,
                                 const QByteArray& clave, int fila, int columna)
{
    const std::lock_guard<std::mutex> cerrojo(m_cerrojo);
    auto cola = std::find_if(m_colas.begin(), m_colas.end(),
                             [&](const Cola& c) { return c.indice == indice && EsDeLaTabla(c.ficha, ficha); });
    if (cola == m_colas.end()) {
        m_fichas.push_back(std::make_unique<ZCClientFicha>(ficha->GetSucursal(), ficha->GetIDTabla()));
        m_colas.push_back({m_fichas.back().get(), indice, {}, {}});
        cola = std::prev(m_colas.end());
    }
    QVector<QPoint>& celdillas = cola->celdillas[clave];
    if (celdillas.isEmpty())
        cola->claves.push_back(clave);
    celdillas.append({columna, fila});
}

// Reading

void ZCThreadLectorClient::ProcesarColas(bool todas)
{
    const auto numero = [this] {
        const std::lock_guard<std::mutex> cerrojo(m_cerrojo);
        return m_colas.size();
    };
    bool quedan;
    do {
        quedan = false;
        for (size_t i = 0; i < numero() && !SePara(); ++i)
            quedan = ProcesaLote(i) || quedan;
    } while (todas && quedan);
}

/// Whether there was anything to read.
bool ZCThreadLectorClient::ProcesaLote(size_t i)
{
    std::unique_lock<std::mutex> cerrojo(m_cerrojo);
    Cola& cola = m_colas[i];
    QList<QByteArray> claves;
    const size_t maximo = cola.indice.IsEmpty() ? maximoObjetos : maximoFichas;
    for (; !cola.claves.empty() && size_t(claves.size()) < maximo; cola.claves.pop_front())
        claves << cola.claves.front();
    if (claves.isEmpty())
        return false;
    cerrojo.unlock();
    const QList<QByteArray> leidas = LeeClaves(cola.ficha, cola.indice, claves);
    cerrojo.lock();
    QList<QVector<QPoint>> celdillas; // also those that have asked meanwhile
    for (const QByteArray& clave : qAsConst(claves)) {
        const QVector<QPoint> suyas = cola.celdillas.take(clave);
        celdillas << (leidas.contains(clave) ? suyas : QVector<QPoint>());
    }
    cerrojo.unlock();
    for (const QVector<QPoint>& suyas : qAsConst(celdillas))
        AvisaLeida(suyas);
    return true;
}

void ZCThreadLectorClient::AvisaLeida(const QVector<QPoint>& celdillas)
{
    QRect todas;
    for (const QPoint& celdilla : celdillas) {
        todas |= QRect(celdilla, QSize(1, 1));
        emit celdillaLeida(celdilla.y(), celdilla.x());
    }
    if (celdillas.isEmpty())
        emit celdillasLeidas(-1, -1, -1, -1);
    else
        emit celdillasLeidas(todas.top(), todas.left(), todas.bottom(), todas.right());
}

#include "moc_ZCThreadLectorClient.cpp"
