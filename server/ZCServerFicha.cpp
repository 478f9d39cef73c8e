/*
 * Reads, finds, locks and writes one record of a table through the server's data access. Reads and
 * searches run as callbacks inside Lee, writes inside Escribe, and searches hand the number that
 * they find to Leer or LockLeer. m_leida ties both sides together: Leer and each successful write
 * set it, and Modificar compares later locks with it.
 */
#include "server/ZCServerFicha.h"

#include "core/process/ZCTransaccionException.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerCalculador.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

ZCServerFicha::ZCServerFicha(ZCDatosServidor& datos, const ZCMapObjeto* tabla) : m_datos(datos)
{
    CrearRegistro(tabla);
}

// The calculator keeps a pointer to this record, so it must not outlive it.
ZCCalculador* ZCServerFicha::NuevoCalculador() { return new ZCServerCalculador(this); }

// The result type is that of the callback and starts as its empty value: false, 0 or null. As the
// return type is deduced, the definition has to stand before its uses.
template<class F>
auto ZCServerFicha::Lee(F f) const
{
    decltype(f(std::declval<ZCAccesoDatos&>(), std::declval<ZCServerTabla&>())) valor{};
    m_datos.Lee([&](ZCAccesoDatos& acceso) { valor = f(acceso, acceso.Tabla(GetTabla())); });
    return valor;
}

// The callback gets the transaction number from acceso, not the trn passed in. Only success moves
// m_leida on, so that a second Modificar measures from this write; after a failure the old moment
// stays.
bool ZCServerFicha::Escribe(unsigned int trn, const std::function<bool(ZCServerTabla&, unsigned int trn)>& f)
{
    const bool bien = m_datos.Escribe(trn, *GetRegistro(), [&](ZCAccesoDatos& acceso) {
        return f(acceso.Tabla(GetTabla()), acceso.GetTransaccion());
    });
    if (bien) {
        m_leida = m_datos.GetServidor().transacciones.GetMomento();
        InitAllFichasMaestros();
    }
    return bien;
}

bool ZCServerFicha::Agregar(unsigned int trn)
{
    return Escribe(trn,
                   [this](ZCServerTabla& tabla, unsigned int t) { return tabla.AgregarRegistro(t, GetRegistro()); });
}

bool ZCServerFicha::Modificar(unsigned int trn)
{
    return Escribe(trn, [this](ZCServerTabla& tabla, unsigned int t) {
        // The lock must come before the question about m_leida, or another writer could slip in
        // between the two.
        tabla.Bloquea(GetRegistro()->GetDir());
        // In a trigger nobody else writes.
        return tabla.ModificarRegistro(t, GetRegistro(),
                                       m_datos.GetTransaccionFija() ||
                                           tabla.EstaBloqueadaDesde(GetRegistro()->GetDir(), m_leida));
    });
}

bool ZCServerFicha::Elimina(unsigned int trn, bool actualizaMaestros)
{
    return Escribe(trn, [&](ZCServerTabla& tabla, unsigned int t) {
        tabla.Bloquea(GetRegistro()->GetDir()); // what somebody else has deleted may come back
        return tabla.BorrarRegistro(t, GetRegistro(), actualizaMaestros);
    });
}

bool ZCServerFicha::Eliminar(unsigned int trn) { return Elimina(trn, true); }
bool ZCServerFicha::EliminarSinDesactualizar(unsigned int trn) { return Elimina(trn, false); }

// The record is emptied even when the read fails. Zero never reaches the table.
bool ZCServerFicha::Leer(unsigned int n)
{
    Init();
    // Taken before the content is read: a change made meanwhile then counts as later than the
    // read, not as already seen.
    m_leida = m_datos.GetServidor().transacciones.GetMomento();
    GetRegistro()->SetDir(n);
    // Null means that nothing was prepared; bytes that are there, even of length zero, spare the
    // table access.
    const QByteArray bytes = m_datos.TomaPreparada(GetTabla(), n);
    if (!bytes.isNull()) {
        GetRegistro()->SetBuffer(bytes);
        return true;
    }
    return n && Lee([&](ZCAccesoDatos& acceso, ZCServerTabla& tabla) {
               acceso.Leida(tabla.GetGuardada().id, n);
               return tabla.LeerRegistro(*GetRegistro());
           });
}

// Locks first and reads afterwards, so the content is that under the lock. Unlike Leer, zero
// returns at once and leaves the record as it was.
bool ZCServerFicha::LockLeer(unsigned int n, unsigned int trn)
{
    if (!n)
        return false;
    m_datos.Bloquea(trn, CerraduraFicha(m_datos.GetServidor().instancias.GetTabla(GetTabla())->id, n));
    return Leer(n);
}

bool ZCServerFicha::LoadCampoObjeto(const ZCIdentificadorPrimario& campo)
{
    // An object that is already loaded is not read again.
    return GetRegistro()->GetCampoObjeto(campo) ||
           Lee([&](ZCAccesoDatos&, ZCServerTabla& tabla) { return tabla.CargaObjeto(*GetRegistro(), campo); });
}

bool ZCServerFicha::ExisteEnIndicesClaveUnica(QList<ZCMapObjeto*>& indices)
{
    return Lee(
        [&](ZCAccesoDatos&, ZCServerTabla& tabla) { return tabla.ExisteEnIndicesClaveUnica(*GetRegistro(), indices); });
}

QByteArray ZCServerFicha::Clave(const ZCIdentificadorPrimario& indice, const char* clave) const
{
    // Copies the full key length instead of stopping at a zero byte: with a length of 8, a key
    // whose third byte is 0 still gives 8 bytes. The buffer must hold that many; a null one gives
    // an empty key.
    return QByteArray(clave, clave ? GetKeylen(indice) : 0);
}

bool ZCServerFicha::BuscaLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, int posicion)
{
    return Leer(BusKeyCual(posicion, indice, clave));
}

bool ZCServerFicha::BuscaLockLeeKey(const ZCIdentificadorPrimario& indice, const char* clave, unsigned int trn)
{
    try {
        return LockLeer(BusKeyCual(clIgual, indice, clave), trn);
    } catch (const ZCTransaccionException& excepcion) {
        // An undone transaction cannot go on, so the caller must hear of it; other transaction
        // errors look like a key that was not found.
        if (excepcion.EstaDeshecha())
            throw;
        return false;
    }
}

ZCFichaEnlaces* ZCServerFicha::CrearFicha(const ZCIdentificadorRef& tabla) { return m_datos.NuevaFicha(tabla); }

zdir ZCServerFicha::BusKeyCual(int posicion, const ZCIdentificadorPrimario& indice, const char* clave,
                               QByteArray* hallada)
{
    return Lee([&](ZCAccesoDatos& acceso, ZCServerTabla& tabla) {
        // Finding record 12 by an equal key notes 12 as read; reaching it by another position
        // notes 0.
        const zdir n = tabla.BusKeyCual(EPosicionClave(posicion), indice, Clave(indice, clave), hallada);
        // Only an equal key is that of one record, whatever happens to the others.
        acceso.Leida(tabla.GetGuardada().id, posicion == clIgual ? n : 0);
        return n;
    });
}

bool ZCServerFicha::BusTdParte(const ZCIdentificadorPrimario& indice, const QByteArray& parte, ZCTabladir& lista)
{
    return Lee([&](ZCAccesoDatos& acceso, ZCServerTabla& tabla) {
        // The list depends on which records the table has, so the read is noted with 0 instead of
        // one number.
        acceso.Leida(tabla.GetGuardada().id, 0);
        return tabla.BusTdParte(indice, parte, lista);
    });
}

bool ZCServerFicha::BuscaMultiLeeKeyCodigo(const ZCKeyArray& claves, ZCTabladir& halladas, ZCKeyArray& noHalladas)
{
    return Lee([&](ZCAccesoDatos& acceso, ZCServerTabla& tabla) {
        acceso.Leida(tabla.GetGuardada().id, 0);
        const ZCDisenoTabla::Puntero diseno = tabla.GetDiseno();
        const ZCDisenoIndice* codigo = diseno->BuscaIndice(diseno->GetIndiceCodigo());
        // Without a code index the answer is false and neither list is touched.
        return codigo && tabla.BusKeyMulti(codigo->id, claves, halladas, &noHalladas);
    });
}
