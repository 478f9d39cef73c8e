#pragma once

#include "core/records/ZCFichaEnlaces.h"

class ZCAccesoDatos;
class ZCServerTabla;

/// A record at work on the server, for as long as one request. Its transaction is that of the request, whatever number
/// it is given; a record that somebody else holds ends the attempt (FichaOcupada).
class ZCServerFicha : public ZCFichaEnlaces
{
    Q_OBJECT
public:
    ZCServerFicha(ZCAccesoDatos&, const ZCMapObjeto* tabla);

    ZCAccesoDatos& GetAcceso() const { return m_acceso; }

    void CrearCalculador() override;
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

private:
    ZCServerTabla& Tabla() const;
    QByteArray Clave(const ZCIdentificadorPrimario& indice, const char* clave) const;

    ZCAccesoDatos& m_acceso;
};
