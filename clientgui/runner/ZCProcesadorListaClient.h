#pragma once

#include "clientgui/runner/ZCProcesadorClient.h"

class ZCClientFicha;
class ZCMainSucursalRunData;
class ZCThreadLectorClientLista;

/// Runs in the client what works on a list of records, and holds the list that views, searches and baskets show.
class ZCProcesadorListaClient : public ZCProcesadorClient<ZCProcesadorDatosLista>
{
    Q_OBJECT
public:
    // On an empty list. The table has to exist.
    ZCProcesadorListaClient(ZCMainSucursalRunData*, const ZCIdentificadorPrimario& tabla);
    ZCProcesadorListaClient(ZCMainSucursalRun*, const ZCIdentificadorRef& tabla);
    /// Reads into this record, which is its own from now on.
    explicit ZCProcesadorListaClient(ZCClientFicha*);
    ~ZCProcesadorListaClient() override;

    ZCClientFicha* GetClientFicha() const;
    bool EresTu(unsigned int instancia, const ZCIdentificadorPrimario& tabla) const override;

    /// As many as one answer takes, and only those that the cache lacks. From `primeraPagina` on: the first rows.
    unsigned int OptimizaLecturas(unsigned int desde) override;
    enum : unsigned int { primeraPagina = 0xFFFFFFFF };
    unsigned int PrecargaPrimeraPagina() { return OptimizaLecturas(primeraPagina); }

    // The thread that reads the list ahead for a view, and adds up what its footers show. It begins anew with the list.
    void InitThreadLectorFichas();
    /// Its signals tell which rows can be painted; null without one.
    ZCThreadLectorClientLista* GetLector() const { return m_lector; }
    void StartThreadLectorFichas() override;
    /// Nobody has to wait: the reader works on a copy of the list.
    bool StopThreadLectorFichas() override { return true; }
    void ResetThreadLectorFichas() override;
    /// A sum of a formula over all records.
    void AddAcumulador(int hueco, const ZCFormula*);
    ZCDecimal GetAcumulado(int hueco) const;
    /// Somebody looks at these rows now.
    void LeeAntes(unsigned int pos);
    // What a cell waits for: a master by its code, the content of an object field, a record by a key of an index.
    void AddColaThreadLectorFichasMaestras(const ZCClientFicha* maestro, const QByteArray& clave, int fila,
                                           int columna);
    void AddColaThreadLectorObjetos(const ZCClientFicha*, const QString& clave, int fila, int columna);
    void AddColaThreadLectorFichasVarias(const ZCClientFicha*, const ZCIdentificadorPrimario& indice,
                                         const QByteArray& clave, int fila, int columna);

    /// Over another record of the same table, as if it stood in the list.
    ZCDato CalcularFormulaConFichaExterna(ZCClientFicha*, const ZCFormula&);

private:
    void EmpiezaLector();

    ZCThreadLectorClientLista* m_lector = nullptr; ///< ends by itself
    bool m_porEmpezar = false;
    bool m_deNuevo = false;
    quint64 m_vaciado = 0; ///< of the cache, when the reader began last
};
