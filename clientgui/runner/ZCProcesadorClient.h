#pragma once

#include "core/process/ZCProcesadorDatosFicha.h"
#include "core/process/ZCProcesadorDatosLista.h"
#include "core/process/ZCProcesadorDatosSinOrigen.h"

class ZCMainSucursalRun;

/// What the client's processors of all three origins add: runs elsewhere, and the progress bar of the main window.
template<class Base>
class ZCProcesadorClient : public Base
{
public:
    ZCMainSucursalRun* GetSucursal() const { return m_sucursal; }

    bool GetEngancheRun(QString& servidor, QString& enganche) const override;

    /// Whether the run was taken on.
    bool EjecutarProcesoPlano2(const ZCMapObjeto*, const ZCIdentificadorRef& cola) override;
    bool EjecutarProcesoPlano3(const ZCMapObjeto*, bool variables) override;
    bool EjecutarProcesoPlano4(const ZCMapObjeto*, bool variables) override;
    void InitProgressBar(const ZCMapObjeto*) override;
    void EndProgressBar() override;
    void EnviaMensajeCestaGlobal(const ZCIdentificadorRef&, const QString&) override;
    void ConectarObjetosFromPlanoToJavaScript(QScriptEngine&) override;

protected:
    /// With its record, or the object that it runs.
    template<class T>
    ZCProcesadorClient(ZCMainSucursalRun&, T* origen);

private:
    ZCMainSucursalRun* const m_sucursal;
};

extern template class ZCProcesadorClient<ZCProcesadorDatosFicha>;
extern template class ZCProcesadorClient<ZCProcesadorDatosLista>;
extern template class ZCProcesadorClient<ZCProcesadorDatosSinOrigen>;
