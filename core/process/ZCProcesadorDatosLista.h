#pragma once

#include "core/process/ZCProcesadorDatos.h"

#include <functional>

class ZCFichaEnlaces;

/// Works on a list of records, wherever they are kept. It reads them one after the other into a record of its own.
class ZCProcesadorDatosLista : public ZCProcesadorDatos<ZCProcesadorLista>
{
public:
    /// The record is its own from now on.
    ZCProcesadorDatosLista(ZCDatosProceso&, ZCFichaEnlaces*);
    ~ZCProcesadorDatosLista() override;
    /// The records of a plural link; null when there is none to be had.
    static ZCProcesadorLista* DeHistorico(ZCDatosProceso&, ZCFicha&, const ZCIdentificadorPrimario& plural,
                                          bool progreso);

    ZCFicha* GetFicha() const override;
    /// The formula may ask for the size of the list and the position in it.
    ZCDato CalcularFormula(const ZCFormula&) override;
    ZCProcesador* DuplicarProcesador() override;

    // Records that are busy or refused are passed over; the user is told how many, and why.
    void AllFichasModificarCampo(const ZCIdentificadorPrimario& campo, const ZCDato& valor) override;
    void AllFichasModificarCampoSi(const ZCFormula& condicion, const ZCIdentificadorPrimario& campo,
                                   const ZCDato& valor) override;
    ZCProcesadorFicha* CrearProcesadorFichaMismaTabla() override;
    ZCProcesadorFicha* CrearSubProcesadorFichaMismaTabla() override;
    ZCProcesadorLista* CrearSubProcesadorListaMismaTabla() override;

    unsigned int OptimizaLecturas(unsigned int desde) override;
    bool LeerFicha(zdir n) override;
    bool IsEmptyCampo(int i) override;
    void GetCampo(int i, ZCDato& valor) override;
    void GetCampo(int i, QVariant& valor) override;
    void GetCampo(const QString& ruta, ZCDato& valor) override;
    void GetCampoBuffer(int i, QByteArray& bytes) override;
    void GetCampoBuffer(const QString& ruta, QByteArray& bytes) override;

    ZCProcesadorLista* CargarHistoricoTodos(const ZCIdentificadorPrimario& plural, bool, bool progreso) override;
    ZCProcesadorLista* CargarMaestrosPrivada(const ZCIdentificadorPrimario& campo, const ZCKeyArray& claves) override;
    ZCProcesadorLista* CargarHistoricoFichaActual(const ZCIdentificadorPrimario& plural, bool) override;
    std::unique_ptr<ZCTabladir> CargarHistoricoFichaActualTabladirOnly(const ZCIdentificadorPrimario& plural,
                                                                       bool) override;

private:
    void ModificaTodas(const ZCFormula* condicion, const ZCIdentificadorPrimario& campo, const ZCDato& valor);
    struct Saltadas;
    /// `otraTransaccion` begins one anew; empty when it is not this change's own.
    bool ModificaCada(ZCFicha&, const ZCTabladir& dirs, const ZCFormula* condicion, int campo, const ZCDato& valor,
                      Saltadas&, const std::function<bool()>& otraTransaccion);

    const std::unique_ptr<ZCFichaEnlaces> m_ficha;
};
