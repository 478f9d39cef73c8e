#include "server/ZCServerFicha.h"

#include "server/ZCAccesoDatos.h"
#include "server/ZCServerCalculador.h"
#include "server/ZCServerTabla.h"

ZCServerFicha::ZCServerFicha(ZCAccesoDatos& acceso, const ZCMapObjeto* tabla) : m_acceso(acceso) { CrearRegistro(tabla); }

ZCServerTabla& ZCServerFicha::Tabla() const { return m_acceso.Tabla(GetTabla()); }

void ZCServerFicha::CrearCalculador() { SetCalculador(new ZCServerCalculador(this)); }

bool ZCServerFicha::Agregar(unsigned int trn) { return Tabla().AgregarRegistro(trn, GetRegistro()); }
bool ZCServerFicha::Modificar(unsigned int trn) { return Tabla().ModificarRegistro(trn, GetRegistro()); }
bool ZCServerFicha::Eliminar(unsigned int trn) { return Tabla().BorrarRegistro(trn, GetRegistro()); }
bool ZCServerFicha::EliminarSinDesactualizar(unsigned int trn)
{
    return Tabla().BorrarRegistro(trn, GetRegistro(), false);
}

bool ZCServerFicha::Leer(unsigned int n)
{
    Init();
    GetRegistro()->SetDir(n);
    m_acceso.Leida(Tabla().GetGuardada().id, n);
    return n && Tabla().LeerRegistro(*GetRegistro());
}

bool ZCServerFicha::LockLeer(unsigned int n, unsigned int)
{
    if (!n)
        return false;
    Tabla().Bloquea(n);
    return Leer(n);
}

bool ZCServerFicha::LoadCampoObjeto(const ZCIdentificadorPrimario& campo)
{
    return GetRegistro()->GetCampoObjeto(campo) || Tabla().CargaObjeto(*GetRegistro(), campo);
}

bool ZCServerFicha::ExisteEnIndicesClaveUnica(QList<ZCMapObjeto*>& indices)
{
    return Tabla().ExisteEnIndicesClaveUnica(*GetRegistro(), indices);
}

QByteArray ZCServerFicha::Clave(const ZCIdentificadorPrimario& indice, const char* clave) const
{
    return QByteArray(clave, clave ? GetKeylen(indice) : 0);
}

bool ZCServerFicha::BuscaLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, int posicion)
{
    return Leer(BusKeyCual(posicion, indice, clave));
}

bool ZCServerFicha::BuscaLockLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, unsigned int trn)
{
    return LockLeer(BusKeyCual(clIgual, indice, clave), trn);
}

ZCFichaEnlaces* ZCServerFicha::CrearFicha(const ZCIdentificadorRef& tabla) { return m_acceso.NuevaFicha(tabla); }

zdir ZCServerFicha::BusKeyCual(int posicion, const ZCIdentificadorPrimario& indice, const char* clave, QByteArray* hallada)
{
    const zdir n = Tabla().BusKeyCual(EPosicionClave(posicion), indice, Clave(indice, clave), hallada);
    // Only an equal key is that of one record, whatever happens to the others.
    m_acceso.Leida(Tabla().GetGuardada().id, posicion == clIgual ? n : 0);
    return n;
}

bool ZCServerFicha::BusTdParte(const ZCIdentificadorPrimario& indice, const QByteArray& parte, ZCTabladir& lista)
{
    m_acceso.Leida(Tabla().GetGuardada().id, 0);
    return Tabla().BusTdParte(indice, parte, lista);
}
