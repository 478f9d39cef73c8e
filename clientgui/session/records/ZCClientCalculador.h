#pragma once

#include "core/process/ZCCalculadorRun.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QMap>

class ZCClientFicha;
class ZCMainSucursalRun;

/// Computes formulas in the client, over a record or without one: fields through links, the records of a form's
/// extensions, global variables, and the functions of the solution.
class ZCClientCalculador : public ZCCalculadorRun
{
    Q_OBJECT
public:
    explicit ZCClientCalculador(ZCClientFicha*);
    ZCClientCalculador(ZCMainSucursalRun*, const ZCMapObjeto* principal);

    /// The record of a record extension of the form, which outlives its use here.
    void AddFichaExtension(const ZCIdentificadorPrimario& extension, ZCClientFicha*);

    ZCDato RunMapFuncion(const ZCMapObjeto* funcion, QList<ZCDato>& argumentos) override;
    QString GetIPServidor() const override;
    QString GetIPCliente() const override;
    using ZCCalculador::GetCampo;
    ZCDato GetCampo(const QString& ruta) override;
    ZCDato GetCampo(const QString& ruta, const QString& formato) override;
    void GetCampo(int campo, QString& texto) const override;
    using ZCCalculador::IsEmptyCampo;
    bool IsEmptyCampo(const QString& ruta) override;
    using ZCCalculador::HaCambiadoCampo;
    bool HaCambiadoCampo(const QString& ruta) override;
    ZCDato GetOldCampo(const QString& campo) override;
    ZCDato GetOldCampo(int campo) override;
    const ZCDato& GetVariableSistema(int n) const override;
    ZCDato GetVariableGlobal(const ZCIdentificadorRef&) override;
    ZCDato GetVariableGlobal(const ZCIdentificadorRef&, int indice) override;
    const ZCMapObjeto* GetMapTabla(const ZCIdentificadorPrimario& ext) override;
    ZCDato GetCampo(const ZCIdentificadorPrimario& ext, const QString& ruta) override;
    ZCDato GetCampo(const ZCIdentificadorPrimario& ext, const QString& ruta, const QString& formato) override;
    bool IsEmptyCampo(const ZCIdentificadorPrimario& ext, const QString& ruta) override;
    bool HaCambiadoCampo(const ZCIdentificadorPrimario& ext, const QString& ruta) override;
    const ZCRegistro* GetRegistro() const override;

private:
    void InitClientVariablesSistema();
    /// Null without a record under that name; empty is the own one.
    ZCClientFicha* Ficha(const ZCIdentificadorPrimario& ext) const;
    /// Element -1 is the variable itself.
    ZCDato LeeVariable(const ZCIdentificadorRef&, int indice, const QString& nombre);
    bool IsEmptyCampoFicha(ZCClientFicha*, const QString& ruta);
    bool HaCambiadoCampoFicha(ZCClientFicha*, const QString& ruta);

    ZCClientFicha* m_ficha = nullptr;
    ZCMainSucursalRun* m_sucursal = nullptr;
    QMap<ZCIdentificadorPrimario, ZCClientFicha*> m_extensiones;
};
