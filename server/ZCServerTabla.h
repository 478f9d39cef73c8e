#pragma once

#include "core/records/ZCTablaRegistros.h"
#include "server/TablaGuardada.h"

class ZCAccesoDatos;

/// An index in the database, for one request.
class ZCServerIndice : public ZCIndiceOrdenado
{
public:
    ZCServerIndice(ZCAccesoDatos& acceso, const IndiceGuardado& indice) : m_acceso(acceso), m_indice(indice) {}

    zdir Busca(EPosicionClave posicion, const QByteArray& clave, QByteArray* hallada = nullptr) const override;
    void Recorre(const QByteArray& desde, const QByteArray& hasta,
                 const std::function<bool(const char* clave, zdir n)>& f) const override;
    bool Inserta(const QByteArray& clave, zdir n) override;
    bool Quita(const QByteArray& clave, zdir n) override;
    void Vacia() override;

private:
    ZCAccesoDatos& m_acceso;
    const IndiceGuardado& m_indice;
};

/// The records of a table in the database, for one request, with the rules of all tables.
class ZCServerTabla : public ZCTablaRegistros
{
public:
    ZCServerTabla(ZCAccesoDatos&, TablaGuardada&);
    /// Takes the counters back that were not confirmed.
    ~ZCServerTabla() override;

    const TablaGuardada& GetGuardada() const { return m_guardada; }
    /// For the transaction of the request; throws FichaOcupada.
    void Bloquea(zdir n);
    /// By the transaction of the request, and before that moment (ZCTransacciones::GetMomento).
    bool EstaBloqueadaDesde(zdir n, quint64 momento) const;
    /// What has been written is there now.
    void Confirma();
    /// Some of it has been undone.
    void OlvidaLeido() { m_leido = {0, {}}; }

    ZCIndiceOrdenado* GetEntradas(int k) const override;
    bool LeeAlmacenado(zdir n, ZCRegistro&) const override;
    void RecorreAlmacenados(const std::function<void(zdir n, const QByteArray& bytes)>& f) const override;
    bool CargaObjeto(ZCRegistro&, const ZCIdentificadorPrimario& campo) const override;
    /// Null when there is none.
    QByteArray LeeContenido(const QString& clave) const;

protected:
    zdir AlmacenaNuevo(ZCRegistro&) override;
    bool Almacena(const ZCRegistro&) override;
    bool Elimina(zdir n) override;
    QString NuevaClaveContenido(const QString& prefijo) override;
    std::unique_ptr<Disparador> CreaDisparador(unsigned int trn) override;
    std::unique_ptr<ZCFicha> CreaFicha(const ZCIdentificadorRef& tabla) override;
    bool SiguienteContador(const ZCIdentificadorRef& variable, ZCDato& valor) override;

private:
    class Triggers;

    QByteArray LeeBytes(zdir n) const;
    /// Stores the object values of the new record, and gives up those that the old one had in their place.
    void GuardaContenidos(const QByteArray& viejo, const ZCRegistro* nuevo);

    ZCAccesoDatos& m_acceso;
    TablaGuardada& m_guardada;
    mutable std::vector<ZCServerIndice> m_indices;
    mutable QPair<zdir, QByteArray> m_leido{0, {}}; ///< read or written last
    zdir m_ultimo;
    quint64 m_contenido;
};
