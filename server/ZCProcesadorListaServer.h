#pragma once

#include "server/ZCProcesadorServer.h"
#include "server/ZCServerFicha.h"

/// Runs on the server what works on a list of records. It reads them one after the other into a record of its own.
class ZCProcesadorListaServer : public ZCProcesadorServer<ZCProcesadorLista>
{
public:
    explicit ZCProcesadorListaServer(std::unique_ptr<ZCServerFicha>);
    /// The records of a plural link; null when there is none to be had.
    static ZCProcesadorListaServer* DeHistorico(ZCFicha&, const ZCIdentificadorPrimario& plural, bool progreso);

    ZCFicha* GetFicha() const override { return m_ficha.get(); }
    /// The formula may ask for the size of the list and the position in it.
    ZCDato CalcularFormula(const ZCFormula&) override;
    ZCProcesador* DuplicarProcesador() override;

    void AllFichasModificarCampo(const ZCIdentificadorPrimario& campo, const ZCDato& valor) override;
    void AllFichasModificarCampoSi(const ZCFormula& condicion, const ZCIdentificadorPrimario& campo,
                                   const ZCDato& valor) override;
    ZCProcesadorFicha* CrearProcesadorFichaMismaTabla() override;
    ZCProcesadorFicha* CrearSubProcesadorFichaMismaTabla() override;
    ZCProcesadorLista* CrearSubProcesadorListaMismaTabla() override;

    unsigned int OptimizaLecturas(unsigned int desde) override;
    bool LeerFicha(zdir n) override { return m_ficha->Leer(n); }
    bool IsEmptyCampo(int i) override { return m_ficha->IsEmpty(i); }
    void GetCampo(int i, ZCDato& valor) override { m_ficha->GetCampo(i, valor); }
    void GetCampo(int i, QVariant& valor) override { m_ficha->GetCampo(i, valor); }
    void GetCampo(const QString& ruta, ZCDato& valor) override { m_ficha->GetCampo(ruta, valor); }
    void GetCampoBuffer(int i, QByteArray& bytes) override { m_ficha->GetCampoBuffer(i, bytes); }
    void GetCampoBuffer(const QString& ruta, QByteArray& bytes) override { m_ficha->GetCampoBuffer(ruta, bytes); }

    ZCProcesadorLista* CargarHistoricoTodos(const ZCIdentificadorPrimario& plural, bool, bool progreso) override;
    ZCProcesadorLista* CargarMaestrosPrivada(const ZCIdentificadorPrimario& campo, const ZCKeyArray& claves) override;
    ZCProcesadorLista* CargarHistoricoFichaActual(const ZCIdentificadorPrimario& plural, bool) override;
    std::unique_ptr<ZCTabladir> CargarHistoricoFichaActualTabladirOnly(const ZCIdentificadorPrimario& plural,
                                                                       bool) override;

private:
    void ModificaTodas(const ZCFormula* condicion, const ZCIdentificadorPrimario& campo, const ZCDato& valor);

    const std::unique_ptr<ZCServerFicha> m_ficha;
};
