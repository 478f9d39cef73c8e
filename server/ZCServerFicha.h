#pragma once

#include "core/records/ZCFichaEnlaces.h"

class ZCDatosServidor;
class ZCServerTabla;

/// A record at work on the server. In a request its transaction is that of the request, whatever number it is given,
/// and a record that somebody else holds ends the attempt (FichaOcupada). In a process it behaves as on a client.
class ZCServerFicha : public ZCFichaEnlaces
{
    Q_OBJECT
public:
    ZCServerFicha(ZCDatosServidor&, const ZCMapObjeto* tabla);

    ZCDatosServidor& GetDatos() const { return m_datos; }

    ZCCalculador* NuevoCalculador() override;
    bool Agregar(unsigned int trn) override;
    bool Leer(unsigned int n) override;
    bool LockLeer(unsigned int n, unsigned int trn) override;
    bool Modificar(unsigned int trn) override;
    bool Eliminar(unsigned int trn) override;
    bool EliminarSinDesactualizar(unsigned int trn) override;
    using ZCFichaEnlaces::LoadCampoObjeto;
    bool LoadCampoObjeto(const ZCIdentificadorPrimario& campo) override;
    bool ExisteEnIndicesClaveUnica(QList<ZCMapObjeto*>& indices) override;
    bool BuscaLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, int posicion) override;
    bool BuscaLockLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, unsigned int trn) override;
    ZCFichaEnlaces* CrearFicha(const ZCIdentificadorRef& tabla) override;
    zdir BusKeyCual(int posicion, const ZCIdentificadorPrimario& indice, const char* clave,
                    QByteArray* hallada = nullptr) override;
    bool BusTdParte(const ZCIdentificadorPrimario& indice, const QByteArray& parte, ZCTabladir& lista) override;
    bool BuscaMultiLeeKeyCodigo(const ZCKeyArray& claves, ZCTabladir& halladas, ZCKeyArray& noHalladas) override;

private:
    /// The value that the function gives for the record's table.
    template<class F>
    auto Lee(F f) const;
    bool Escribe(unsigned int trn, const std::function<bool(ZCServerTabla&, unsigned int trn)>&);
    bool Elimina(unsigned int trn, bool actualizaMaestros);
    QByteArray Clave(const ZCIdentificadorPrimario& indice, const char* clave) const;

    ZCDatosServidor& m_datos;
    quint64 m_leida = 0; ///< the moment of ZCTransacciones when the record was read or written
};
