#pragma once

#include "core/process/ZCRunVariables.h"

class ZCMainSucursalRunData;

/// The global variables of a data session. Those that are kept on disk live on the server: each read fetches the value
/// first, each write sends it. Without the server the value here counts.
class ZCRunVariablesGlobalesClient : public ZCRunVariables
{
public:
    explicit ZCRunVariablesGlobalesClient(ZCMainSucursalRunData*);

    using ZCRunVariables::GetDato; ///< the constant form asks nobody
    virtual ZCDato* GetDato(const ZCIdentificadorPrimario&);
    ZCDato* GetDato(const ZCIdentificadorPrimario&, int indice) override;
    /// A copy, for variables that other threads write.
    bool LeeActual(const ZCIdentificadorPrimario&, int indice, ZCDato&);
    void SetDato(const ZCIdentificadorPrimario&, const ZCDato&) override;
    bool SetDato(const ZCIdentificadorPrimario&, int indice, const ZCDato&) override;

    /// Writes `antes`, if the variable still holds `escrito`.
    void Repon(const ZCIdentificadorPrimario&, int indice, const ZCDato& escrito, const ZCDato& antes);

    // An element of an array by its index, any other variable with -1
    bool GetDatoFromServer(const ZCIdentificadorPrimario&, int indice);
    bool SetDatoToServer(const ZCIdentificadorPrimario&, int indice, const ZCDato&);

private:
    bool EstaEnServidor(const ZCIdentificadorPrimario&) const;

    ZCMainSucursalRunData* m_datos;
};
