#pragma once

#include "core/formula/ZCCalculador.h"

class ZCServerFicha;

/// Computes the formulas of a record on the server: fields through links, and the variables that the server keeps.
class ZCServerCalculador : public ZCCalculador
{
    Q_OBJECT
public:
    explicit ZCServerCalculador(ZCServerFicha* ficha);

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
    ZCServerFicha* Sigue(const QString& ruta, int& campo);

    ZCServerFicha* m_ficha;
};
