#pragma once

#include "core/model/ZCFormula.h"
#include "core/process/ZCDatosProceso.h"
#include "core/protocol/ZUser.h"
#include "server/ZCTransacciones.h"

class ZCAccesoDatos;
class ZCRegistro;
class ZCServidor;

/// Where the records, formulas and processes of the server find their data: in one request (ZCAccesoDatos), or in a
/// process that makes many (ZCEjecucion). Whatever they make works on the same.
class ZCDatosServidor : public ZCDatosProceso
{
public:
    using Trabajo = std::function<void(ZCAccesoDatos&)>;

    ZCDatosServidor(ZCServidor& servidor, const Sesion& sesion) : m_servidor(servidor), m_sesion(sesion) {}
    ZCDatosServidor(const ZCDatosServidor&) = delete;
    ZCDatosServidor& operator=(const ZCDatosServidor&) = delete;

    ZCServidor& GetServidor() const { return m_servidor; }
    /// Null when the server works for itself.
    const Sesion& GetSesion() const { return m_sesion; }
    /// Of the session; without one it has no name.
    ZUser GetUsuario() const;

    ZCFichaEnlaces* NuevaFicha(const ZCIdentificadorRef& tabla) override;
    ZCCalculador* NuevoCalculador(const ZCMapObjeto* principal) override;
    ZCZintraRootObjectForScript* RaizDeScript(ZCProcesador*) override;
    bool Busca(const ZCMapObjeto* indice, const QList<ZCDato>& valores, ZCTabladir&) override;
    /// The global baskets are those of the login: they last as long as its session.
    bool UsaCesta(const ZCIdentificadorRef& cesta, const std::function<void(ZCTabladir&)>&) override;
    bool EsServidor() const override { return true; }
    bool PuedeSalir(const QString& ruta) const override;

    /// -1 is a plain variable. False when the box has none of that name.
    virtual bool LeeVariable(const ZCIdentificadorRef& variable, int indice, ZCDato& valor);
    /// Writes what belongs to no record. False where nothing can be written.
    virtual bool EscribeAparte(const std::function<void(ZCConexion&)>&) = 0;

    virtual void Lee(const Trabajo&) = 0;
    /// The bytes of one that has just been fetched; null when it has to be read.
    virtual QByteArray TomaPreparada(const ZCMapObjeto* /*tabla*/, quint32 /*n*/) { return {}; }
    /// Changes a record, with all that this sets off: together or not at all. False, with the code in the record, when
    /// it is refused; the end of the transaction is an exception.
    virtual bool Escribe(unsigned int trn, ZCRegistro&, const std::function<bool(ZCAccesoDatos&)>&) = 0;
    virtual void Bloquea(unsigned int trn, const Cerradura&) = 0;
    /// To be called before a search in a complex index.
    virtual void PonComplejosAlDia() = 0;

private:
    ZCServidor& m_servidor;
    const Sesion m_sesion;
    const EnHilo m_enHilo{*this};
};
