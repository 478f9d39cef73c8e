#pragma once

#include "core/records/ZCTablaRegistros.h"
#include "server/TablaGuardada.h"

class ZCAccesoDatos;

/// An index in the database, for one request.
class ZCServerIndice : public ZCIndiceOrdenado
{
public:
    /// What others look at while a transaction is open: a code that may be taken back, and keys of records that point
    /// to a master and may come back.
    enum EPapel { Otro, Codigo = 1, Plural = 2 };

    ZCServerIndice(ZCAccesoDatos& acceso, const IndiceGuardado& indice, int papel = Otro)
        : m_acceso(acceso), m_indice(indice), m_papel(papel)
    {
    }

    zdir Busca(EPosicionClave posicion, const QByteArray& clave, QByteArray* hallada = nullptr) const override;
    void Recorre(const QByteArray& desde, const QByteArray& hasta,
                 const std::function<bool(const char* clave, zdir n)>& f) const override;
    bool Inserta(const QByteArray& clave, zdir n) override;
    bool Quita(const QByteArray& clave, zdir n) override;
    void Vacia() override;

private:
    ZCAccesoDatos& m_acceso;
    const IndiceGuardado& m_indice;
    const int m_papel;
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
    /// Stores what has been worked out anew, with its keys: no rule looks at it, and no master hears of it.
    void GuardaSinReglas(const ZCRegistro&);
    /// As people know the record.
    QString GetTextoFicha(zdir n) const;

protected:
    zdir AlmacenaNuevo(ZCRegistro&) override;
    bool Almacena(const ZCRegistro&) override;
    bool Elimina(zdir n) override;
    QString NuevaClaveContenido(const QString& prefijo) override;
    std::unique_ptr<Disparador> CreaDisparador(unsigned int trn) override;
    std::unique_ptr<ZCFicha> CreaFicha(const ZCIdentificadorRef& tabla) override;
    bool SiguienteContador(const ZCIdentificadorRef& variable, ZCDato& valor) override;
    bool CompruebaMaestros(ZCRegistro&, bool nueva) override;
    void CompruebaClaveLibre(const ZCIdentificadorRef& tabla, const ZCIdentificadorPrimario& indice,
                             const QByteArray& comienzo) const override;
    void CompruebaDetalles(ZCRegistro&) override;
    bool EsDeEstaTransaccion(ZCRegistro&) override;
    bool EsCodigoHeredado(ZCRegistro&) const override;

private:
    class Triggers;

    QByteArray LeeBytes(zdir n) const;
    /// Null for one that this server does not keep.
    ZCServerTabla* TablaDe(const ZCIdentificadorRef&) const override;
    /// What locks a key of another table.
    static QByteArray CerraduraDe(const ZCTablaRegistros& tabla, int k, const QByteArray& clave);
    /// Stores the object values of the new record, and gives up those that the old one had in their place.
    void GuardaContenidos(const QByteArray& viejo, const ZCRegistro* nuevo);

    ZCAccesoDatos& m_acceso;
    TablaGuardada& m_guardada;
    mutable std::vector<ZCServerIndice> m_indices;
    mutable QPair<zdir, QByteArray> m_leido{0, {}}; ///< read or written last
    zdir m_ultimo;
    quint64 m_contenido;
};
