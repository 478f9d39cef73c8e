#pragma once

#include "clientgui/session/background/HiloCliente.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QHash>
#include <QPoint>

#include <deque>
#include <memory>
#include <vector>

class ZCClientFicha;
class ZCMainSucursalRunData;

/// Reads for a view what its cells show and the caches do not have yet, many at a time, and tells which cells can be
/// painted then. The view asks from its thread; a derived class says in `Trabaja` when the queues are served.
class ZCThreadLectorClient : public HiloCliente
{
    Q_OBJECT
public:
    explicit ZCThreadLectorClient(QObject* padre = nullptr);
    ~ZCThreadLectorClient() override;

    // What the cell waits for. The record says the table and its session; it is not touched.
    struct Pedida
    {
        ZCMainSucursalRunData* sucursal;
        ZCIdentificadorPrimario tabla;
        ZCIdentificadorPrimario indice; ///< none: `clave` is that of the content of an object field
        QByteArray clave;
        int fila, columna;
    };
    /// All at once: one request brings what lies in the same table.
    void AddCola(const std::vector<Pedida>&);
    /// A master, by its code.
    void AddColaThreadLectorFichasMaestras(const ZCClientFicha*, const QByteArray& clave, int fila, int columna);
    /// The content of an object field.
    void AddColaThreadLectorObjetos(const ZCClientFicha*, const QString& clave, int fila, int columna);
    /// A record, by a key of an index.
    void AddColaThreadLectorFichasVarias(const ZCClientFicha*, const ZCIdentificadorPrimario& indice,
                                         const QByteArray& clave, int fila, int columna);

    /// Until the queues are empty or the thread has to stop, or one request for each. Contents come when nobody waits
    /// for a record.
    void ProcesarColas(bool todas);

signals:
    /// For other programs: one cell.
    void celdillaLeida(int nRow, int nCol);
    /// All cells that have waited for one key lie in it; -1 when it could not be read.
    void celdillasLeidas(int nRow1, int nCol1, int nRow2, int nCol2);

private:
    /// What is wanted of one table: records by an index, or contents without one.
    struct Cola
    {
        ZCClientFicha* ficha; ///< reads; used by the reading thread alone
        ZCIdentificadorPrimario indice;
        std::deque<QByteArray> claves; ///< each once
        QHash<QByteArray, QVector<QPoint>> celdillas;
    };

    void Anade(const Pedida&);
    void ProcesaLote(size_t cola);
    void AvisaLeida(const QVector<QPoint>& celdillas);

    std::mutex m_cerrojo;
    std::vector<std::unique_ptr<ZCClientFicha>> m_fichas;
    std::deque<Cola> m_colas; ///< none ever goes
    static constexpr qint64 maximoObjetos = 10;
    int m_objetosDeUnaVez = maximoObjetos; ///< fewer over a slow line
};
