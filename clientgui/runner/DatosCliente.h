/*
 * Gives the core's processors their access to one client session: making records and calculators,
 * searching indexes, reading ahead, writing variables and running transactions are overrides of
 * the core's interface. The object keeps no data of its own, just the session it was made for.
 */
#pragma once

#include "core/process/ZCDatosProceso.h"

class ZCMainSucursalRun;

/// The data of the client's processors: what a session reaches, which owns it.
class DatosCliente : public ZCDatosProceso
{
public:
    // Explicit, so that a session is not turned into this object by an implicit conversion. The
    // reference is only stored here, and the session has to outlive the object.
    explicit DatosCliente(ZCMainSucursalRun& sucursal) : m_sucursal(sucursal) {}

    ZCFichaEnlaces* NuevaFicha(const ZCIdentificadorRef& tabla) override;
    ZCCalculador* NuevoCalculador(const ZCMapObjeto* principal) override;
    ZCProcesadorFicha* EnFicha(ZCFichaEnlaces*) override;
    ZCProcesadorLista* EnLista(ZCFichaEnlaces*) override;
    ZCProcesador* SinOrigen(const ZCMapObjeto* principal) override;
    ZCZintraRootObjectForScript* RaizDeScript(ZCProcesador*) override;
    bool Busca(const ZCMapObjeto* indice, const QList<ZCDato>& valores, ZCTabladir&) override;
    Recogida PideDePaso(const ZCMapObjeto* tabla, const QVector<quint32>& numeros) override;
    void Prepara(const ZCMapObjeto* tabla, const QVector<quint32>& numeros) override;
    void Refresca() override;
    bool UsaCesta(const ZCIdentificadorRef& cesta, const std::function<void(ZCTabladir&)>&) override;
    bool EscribeVariable(unsigned int, const ZCIdentificadorRef& variable, int indice, const ZCDato& valor) override;
    bool CuentaEnVariable(const ZCIdentificadorRef& variable, const std::function<ZCDato()>& calcula) override;
    void ReponVariable(const ZCIdentificadorRef& variable, int indice, const ZCDato& escrito,
                       const ZCDato& antes) override;
    unsigned int IniciaTransaccion(const QString& titulo) override;
    bool HaEscrito(unsigned int trn) const override;
    bool FinalizaTransaccion(unsigned int trn) override;
    bool AbortaTransaccion(unsigned int trn) override;
    QString GetMotivo(ZCFicha&, quint16 codigo) override;

private:
    // Points back to the owner, so it is never deleted here. Being a reference, it ties the object
    // to one session for life and rules out assignment.
    ZCMainSucursalRun& m_sucursal;
};
