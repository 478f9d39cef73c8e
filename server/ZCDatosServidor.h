#pragma once

#include "server/ZCTransacciones.h"

class ZCAccesoDatos;
class ZCDato;
class ZCIdentificadorRef;
class ZCMapObjeto;
class ZCRegistro;
class ZCServerFicha;
class ZCServidor;
class ZCZatpBlockingSocket;

/// Where the records, formulas and processes of the server find their data: in one request (ZCAccesoDatos), or in a
/// process that makes many (ZCEjecucion). Whatever they make works on the same.
class ZCDatosServidor
{
public:
    using Trabajo = std::function<void(ZCAccesoDatos&)>;

    ZCDatosServidor(ZCServidor& servidor, const Sesion& sesion) : m_servidor(servidor), m_sesion(sesion) {}
    ZCDatosServidor(const ZCDatosServidor&) = delete;
    ZCDatosServidor& operator=(const ZCDatosServidor&) = delete;
    virtual ~ZCDatosServidor() = default;

    ZCServidor& GetServidor() const { return m_servidor; }
    /// Null when the server works for itself.
    const Sesion& GetSesion() const { return m_sesion; }
    /// The caller's; null when the table cannot be reached.
    ZCServerFicha* NuevaFicha(const ZCIdentificadorRef& tabla);
    /// -1 is a plain variable. False when the box has none of that name.
    bool LeeVariable(const ZCIdentificadorRef& variable, int indice, ZCDato& valor);

    virtual void Lee(const Trabajo&) = 0;
    /// Fetches records that will be read soon.
    virtual void Prepara(const ZCMapObjeto* /*tabla*/, const QVector<quint32>& /*numeros*/) {}
    /// The bytes of one that has just been fetched; null when it has to be read.
    virtual QByteArray TomaPreparada(const ZCMapObjeto* /*tabla*/, quint32 /*n*/) { return {}; }
    /// Changes a record, with all that this sets off: together or not at all. False, with the code in the record, when
    /// it is refused; the end of the transaction is an exception.
    virtual bool Escribe(unsigned int trn, ZCRegistro&, const std::function<bool(ZCAccesoDatos&)>&) = 0;
    virtual void Bloquea(unsigned int trn, const Cerradura&) = 0;
    virtual bool EscribeVariable(const ZCIdentificadorRef& variable, int indice, const ZCDato& valor) = 0;
    /// Before a search in a complex index.
    virtual void PonComplejosAlDia() = 0;

    /// The transaction to which all of this belongs; 0 when processes begin their own.
    virtual unsigned int GetTransaccionFija() const { return 0; }
    virtual unsigned int IniciaTransaccion(const QString& titulo) = 0;
    virtual bool FinalizaTransaccion(unsigned int trn) = 0;
    virtual bool AbortaTransaccion(unsigned int trn) = 0;

    /// The link of the client who waits for a process; null without one.
    virtual ZCZatpBlockingSocket* GetEspera() const { return nullptr; }

private:
    ZCServidor& m_servidor;
    const Sesion m_sesion;
};
