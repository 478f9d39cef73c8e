#pragma once

#include "clientgui/session/background/ZCThreadLectorClient.h"
#include "core/model/ZCFormula.h"
#include "core/records/ZCTabladir.h"
#include "core/values/ZCDecimal.h"

#include <QElapsedTimer>

#include <atomic>

class ZCDato;

/// The records from a position on that one request brings, without those that the cache has; the position behind them.
/// The record says the table.
unsigned int LoteParaLeer(const ZCClientFicha&, const ZCTabladir& lista, unsigned int desde, unsigned int hasta,
                          ZCTabladir& faltan);

/// What a value adds to the sum below its column: of "12 kg" the 12. "8:30" and "12,5" are no 8 and no 12, and leave no
/// sum.
ZCDecimal Sumando(const ZCDato&);

/// Walks the list of a view in the background: brings its records into the cache, the rows in sight first, and adds up
/// what its footers show. Without footers only the beginning of a very long list is read, and what somebody looks at.
/// It works on copies of its own, so that nobody ever waits for it.
class ZCThreadLectorClientLista : public ZCThreadLectorClient
{
    Q_OBJECT
public:
    /// The record says the table.
    explicit ZCThreadLectorClientLista(const ZCClientFicha*);
    ~ZCThreadLectorClientLista() override;
    /// It ends when it has finished what it has in hand, and goes. Its owner stops thinking of it.
    static void Suelta(ZCThreadLectorClientLista*);

    /// Another list begins anew, the same one only when its records may have changed. Sums that are under way then come
    /// to their end first: over a slow line they never would while people work.
    void SetLista(const ZCTabladir&, bool deNuevo);
    /// A sum over all records of the list.
    void AddAcumulador(int hueco, const ZCFormula&);
    /// 0 for a sum that nobody has asked for. While the list is being walked, over what has been read; the old one when
    /// the same list is walked again.
    ZCDecimal GetAcumulado(int hueco) const;
    /// So many milliseconds the sums should not begin anew for what others change: where each record needs a request of
    /// its own, the server would answer nobody else.
    int GetDescanso() const;
    /// Somebody looks at these rows now.
    void LeeAntes(unsigned int pos);
    /// Somebody has ordered the list, and waits for its first rows: he hears why they do not come (SinPedir).
    void Espera();

signals:
    /// These rows can be painted. Once for each request.
    void fichasLeidas(int nFirst, int nLast);
    void pieChanged();

protected:
    void Trabaja() override;

private:
    struct Recorrido;

    /// Whether the list is still this one.
    bool Vale(const Recorrido&) const;
    /// False when nobody looks at anything.
    bool TomaDelante(unsigned int& pos);
    unsigned int LeeLote(const Recorrido&, unsigned int pos);
    void Acumula(Recorrido&, unsigned int pos, unsigned int hasta);
    /// Adds up many records from a position on; the position behind them.
    unsigned int AcumulaDePaso(Recorrido&, unsigned int pos);
    /// What the formulas give for the record read last.
    void Suma(const Recorrido&, unsigned int pos, QVector<ZCDecimal>& sumas);
    /// There is no total when some could not be read.
    void AnadeSumas(const Recorrido&, const QVector<ZCDecimal>& sumas, bool faltan);

    const std::unique_ptr<ZCClientFicha> m_ficha; ///< of the reading thread
    mutable std::mutex m_mutex;
    ZCTabladir m_lista;
    int m_version = 0;
    bool m_completa = false;
    std::atomic<bool> m_esperada{false};
    std::atomic<unsigned int> m_letras{0}; ///< that had been typed by then
    bool m_sumando = false;
    bool m_sumaOtraVez = false; ///< when these are done
    QElapsedTimer m_reloj;      ///< since the sums have begun or, when they are complete, ended
    qint64 m_msUltima = 0;      ///< that they have taken when they were added up again
    unsigned int m_delante;
    QVector<ZCFormula> m_formulas;
    QVector<ZCDecimal> m_sumas;
    QVector<ZCDecimal> m_anteriores; ///< of the whole list, until there are new ones
};
