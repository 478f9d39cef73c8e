#include "server/ZCAccesoDatos.h"

#include "core/kinds/Variable.h"
#include "core/process/ZCRunVariables.h"
#include "core/store/ZCMapEstibador.h"
#include "server/Rechazo.h"
#include "server/ZCServerFicha.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

ZCAccesoDatos::ZCAccesoDatos(ZCServidor& servidor, ZCConexion& conexion, const Sesion& sesion)
    : m_servidor(servidor), m_conexion(conexion), m_sesion(sesion)
{
}

ZCAccesoDatos::ZCAccesoDatos(ZCServidor& servidor, ZCConexion& conexion, const Sesion& sesion, quint32 trn, bool definitivo)
    : m_servidor(servidor), m_conexion(conexion), m_sesion(sesion), m_trn(trn), m_definitivo(definitivo)
{
}

ZCAccesoDatos::~ZCAccesoDatos() = default;

void ZCAccesoDatos::Escribe(ZCServidor& servidor, const Sesion& sesion, quint32 trn,
                            const std::function<void(ZCAccesoDatos&)>& f)
{
    ZCTransacciones& transacciones = servidor.transacciones;
    const bool definitivo = trn == 0;
    if (!definitivo)
        transacciones.Comprueba(trn, sesion);
    const quint32 numero = definitivo ? transacciones.NuevoNumero() : trn;
    struct Fin
    {
        ~Fin() { definitivo ? transacciones.Suelta(numero) : transacciones.SueltaSiCerrada(numero); }
        ZCTransacciones& transacciones;
        const quint32 numero;
        const bool definitivo;
    } const fin{transacciones, numero, definitivo};

    const auto llegada = ZCTransacciones::Reloj::now();
    for (;;) {
        FichaOcupada ocupada;
        {
            ZCBaseDatos::Escritura escritura(servidor.base, definitivo);
            ZCAccesoDatos acceso(servidor, escritura, sesion, numero, definitivo);
            try {
                f(acceso);
                for (const CambioDeshacible& cambio : qAsConst(acceso.m_cambios))
                    if (cambio.que == CambioDeshacible::Ficha)
                        servidor.complejos.Cambiada(escritura, cambio.id, cambio.n);
                if (!definitivo && !acceso.m_cambios.isEmpty())
                    transacciones.Anota(escritura, trn, acceso.m_cambios);
                escritura.Confirma();
                for (const auto& tabla : acceso.m_tablas)
                    tabla.second->Confirma();
                for (const CambioDeshacible& cambio : qAsConst(acceso.m_cambios))
                    if (cambio.que == CambioDeshacible::Ficha)
                        servidor.cambios.Anota(cambio.id, cambio.n,
                                               acceso.m_propia == qMakePair(cambio.id, cambio.n) ? sesion.get() : nullptr);
                transacciones.Cuenta(trn);
                return;
            } catch (const FichaOcupada& o) {
                ocupada = o;
                transacciones.Suelta(numero, acceso.m_cerradas);
            } catch (...) {
                transacciones.Suelta(numero, acceso.m_cerradas); // what is not done needs no lock
                throw;
            }
        }
        if (!transacciones.Espera(numero, ocupada.cerradura, llegada))
            throw Rechazo{transacciones.Ocupada(numero)};
    }
}

ZCServerTabla& ZCAccesoDatos::Tabla(const ZCMapObjeto* tabla)
{
    std::unique_ptr<ZCServerTabla>& t = m_tablas[tabla];
    if (!t) {
        TablaGuardada* guardada = m_servidor.instancias.GetTabla(tabla);
        if (!guardada)
            throw Rechazo{ErrorZatp::errorTablaDesconocida};
        t = std::make_unique<ZCServerTabla>(*this, *guardada);
    }
    return *t;
}

ZCServerFicha* ZCAccesoDatos::NuevaFicha(const ZCIdentificadorRef& ref)
{
    const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, ref);
    return tabla && m_servidor.instancias.GetTabla(tabla) ? new ZCServerFicha(*this, tabla) : nullptr;
}

void ZCAccesoDatos::Bloquea(const Cerradura& cerradura)
{
    if (m_trn && m_servidor.transacciones.Cierra(m_trn, cerradura))
        m_cerradas.append(cerradura);
}

// Variables

static const ZCMapObjeto* BuscaVariable(const ZCIdentificadorRef& ref, int indice)
{
    const ZCMapObjeto* variable = GetEstibador()->GetObjeto(moVariable, ref);
    return variable && GetArrayVariable(variable) == (indice >= 0) ? variable : nullptr;
}

bool ZCAccesoDatos::GetVariable(const ZCIdentificadorRef& ref, int indice, ZCDato& valor) const
{
    const ZCMapObjeto* variable = BuscaVariable(ref, indice);
    if (!variable)
        return false;
    ZCConsulta fila(m_conexion, QStringLiteral("SELECT valor FROM variables WHERE variable=? AND indice=?"),
                    ref.GetTexto(), indice);
    const QByteArray datos = fila.Siguiente() ? fila.Bytes(0) : QByteArray();
    QDataStream s(datos);
    s.setVersion(VersionFlujo);
    if (datos.isEmpty() || !valor.LoadBinary(s))
        valor = *std::unique_ptr<ZCDato>(ZCRunVariables::NewDato(variable));
    return true;
}

bool ZCAccesoDatos::SetVariable(const ZCIdentificadorRef& ref, int indice, const ZCDato& valor)
{
    if (!BuscaVariable(ref, indice))
        return false;
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    valor.SaveBinary(s);
    ZCConsulta(m_conexion,
               QStringLiteral("INSERT INTO variables (variable, indice, valor) VALUES (?, ?, ?) "
                              "ON CONFLICT (variable, indice) DO UPDATE SET valor=excluded.valor"),
               ref.GetTexto(), indice, datos);
    return true;
}
