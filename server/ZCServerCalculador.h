#pragma once

#include "core/process/ZCCalculadorRun.h"

class ZCDatosServidor;
class ZCFicha;
class ZCServerFicha;

/// Computes formulas on the server, over a record or without one: fields through links, the variables that the server
/// keeps, and the functions of the projects.
class ZCServerCalculador : public ZCCalculadorRun
{
    Q_OBJECT
public:
    explicit ZCServerCalculador(ZCServerFicha* ficha);
    ZCServerCalculador(ZCDatosServidor&, const ZCMapObjeto* principal);

    ZCDato RunMapFuncion(const ZCMapObjeto* funcion, QList<ZCDato>& argumentos) override;
    QString GetIPCliente() const override;
    using ZCCalculador::GetCampo;
    ZCDato GetCampo(const QString& ruta) override;
    ZCDato GetCampo(const QString& ruta, const QString& formato) override;
    using ZCCalculador::IsEmptyCampo;
    bool IsEmptyCampo(const QString& ruta) override;
    using ZCCalculador::HaCambiadoCampo;
    bool HaCambiadoCampo(const QString& ruta) override;
    ZCDato GetVariableGlobal(const ZCIdentificadorRef&) override;
    ZCDato GetVariableGlobal(const ZCIdentificadorRef&, int indice) override;
    const ZCRegistro* GetRegistro() const override;

private:
    /// The record behind all links of a path, and the field there; null when a link leads nowhere.
    ZCFicha* Sigue(const QString& ruta, int& campo);
    void PonSesion();

    ZCDatosServidor& m_datos;
    ZCServerFicha* m_ficha = nullptr;
};
