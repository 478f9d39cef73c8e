/*
 * Keeps solutions and their boxes in the database and their attached files in folders, with
 * solution data and box headers also in memory. Carga fills the maps from which most questions are
 * answered; the compressed content of a box is read from the database on demand. Changes are
 * checked, written and committed before they reach the maps, except that CreaSitio enters its
 * solution early and takes it out again on failure. m_mutex guards the maps and the edit locks,
 * and has to be recursive because methods call each other while they hold it.
 */
#include "server/ZCAlmacenCajas.h"

#include "core/model/CajaLeida.h"
#include "core/values/RutaSegura.h"
#include "server/EnBytes.h"
#include "server/Rechazo.h"

#include <QDir>

using Cierre = std::lock_guard<std::recursive_mutex>;

static QByteArray GetCabecera(const ZCMapCaja& caja)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    caja.SaveBinaryInfoDir(s);
    return bytes;
}

// Takes no lock, so it has to be done before other threads use the store.
void ZCAlmacenCajas::Carga()
{
    ZCBaseDatos::ConexionLectora lectura(m_base);
    ZCConsulta sitios(lectura, QStringLiteral("SELECT datos FROM sitios"));
    while (sitios.Siguiente()) {
        ZCSitio sitio;
        if (DeBytes(sitios.Bytes(0), sitio))
            m_sitios.insert(sitio.nombre, sitio);
    }
    ZCConsulta cajas(lectura, QStringLiteral("SELECT id, sitio, build, cabecera FROM cajas"));
    while (cajas.Siguiente())
        m_cajas.insert(cajas.Texto(0), {cajas.Texto(0), cajas.Texto(1), cajas.Numero(2), cajas.Bytes(3)});
}

// Solutions

QList<ZCSitio> ZCAlmacenCajas::GetSitios() const
{
    const Cierre cierre(m_mutex);
    return m_sitios.values();
}

ZCSitio ZCAlmacenCajas::GetSitio(const QString& nombre) const
{
    const Cierre cierre(m_mutex);
    const auto it = m_sitios.find(nombre);
    if (it == m_sitios.end())
        throw Rechazo{ErrorZatp::errorSitioDesconocido};
    return *it;
}

// The statement runs as the ZCConsulta is constructed, inside the caller's write; the caller
// confirms it and brings m_sitios up to date.
void ZCAlmacenCajas::GuardaSitio(ZCConexion& conexion, const ZCSitio& sitio)
{
    ZCConsulta(conexion,
               QStringLiteral("INSERT INTO sitios (nombre, datos) VALUES (?, ?) "
                              "ON CONFLICT (nombre) DO UPDATE SET datos=excluded.datos"),
               sitio.nombre, EnBytes(sitio));
}

// For a known id the update leaves sitio as it was, so a box cannot move to another solution this
// way; Guarda refuses that before it gets here.
void ZCAlmacenCajas::GuardaCaja(ZCConexion& conexion, const Caja& caja, const QByteArray& comprimida)
{
    ZCConsulta(conexion,
               QStringLiteral("INSERT INTO cajas (id, sitio, build, cabecera, datos) VALUES (?, ?, ?, ?, ?) "
                              "ON CONFLICT (id) DO UPDATE SET build=excluded.build, cabecera=excluded.cabecera, "
                              "datos=excluded.datos"),
               caja.id, caja.sitio, caja.build, caja.cabecera, comprimida);
}

ZCSitio ZCAlmacenCajas::CreaSitio(const ZCSitio& sitio) { return CreaSitio(sitio, {}, {}); }

ZCSitio ZCAlmacenCajas::CreaSitio(const ZCSitio& pedido, const QMap<QString, QByteArray>& cajas,
                                  const QMap<QString, QString>& ficheros)
{
    ZCSitio sitio(pedido);
    sitio.estilo = sitio.estilo & ~ZCSitio::esLocal;
    QString ruta;
    // Request lines carry the name, and a folder has it.
    if (QString::fromLatin1(sitio.nombre.toLatin1()) != sitio.nombre || !RutaSegura(m_carpeta, sitio.nombre, ruta))
        throw Rechazo{ErrorZatp::errorCrearSolucion};
    // Opening the boxes can take long, so it is done before the mutex is taken.
    QList<Caja> nuevas;
    for (auto it = cajas.begin(); it != cajas.end(); ++it)
        nuevas.append(Comprueba(sitio.nombre, it.key(), *it));

    const Cierre cierre(m_mutex);
    if (m_sitios.contains(sitio.nombre))
        throw Rechazo{ErrorZatp::errorYaExiste};
    // The id is the key of a box whatever its solution, so one in another solution is a clash too.
    for (const Caja& caja : qAsConst(nuevas))
        if (m_cajas.contains(caja.id))
            throw Rechazo{ErrorZatp::errorYaExiste};
    // All paths are checked before anything is written, so a bad name late in the list leaves no
    // file moved.
    for (auto it = ficheros.begin(); it != ficheros.end(); ++it)
        if (!RutaSegura(GetCarpeta(sitio.nombre), it.key(), ruta))
            throw Rechazo{ErrorZatp::errorOperacion};
    ZCBaseDatos::Escritura escritura(m_base);
    GuardaSitio(escritura, sitio);
    for (const Caja& caja : qAsConst(nuevas))
        GuardaCaja(escritura, caja, cajas.value(caja.id));
    // Entered before the commit because Adjunta asks GetSitio for it. The mutex is held until the
    // end, so other threads do not find it before it is confirmed.
    m_sitios.insert(sitio.nombre, sitio);
    try {
        for (auto it = ficheros.begin(); it != ficheros.end(); ++it)
            Adjunta(sitio.nombre, it.key(), *it);
        escritura.Confirma();
    } catch (...) {
        m_sitios.remove(sitio.nombre);
        throw;
    }
    for (const Caja& caja : qAsConst(nuevas))
        m_cajas.insert(caja.id, caja);
    return sitio;
}

ZCSitio ZCAlmacenCajas::ModificaSitio(const ZCSitio& pedido)
{
    const Cierre cierre(m_mutex);
    // The stored solution is the base, and the request can change its version, importadoDe and the
    // esCompartido bit; build, fechaBuild and the other bits of estilo stay.
    ZCSitio sitio = GetSitio(pedido.nombre);
    // The server alone counts the builds.
    sitio.version = pedido.version;
    sitio.importadoDe = pedido.importadoDe;
    sitio.estilo = (sitio.estilo & ~ZCSitio::esCompartido) | (pedido.estilo & ZCSitio::esCompartido);
    ZCBaseDatos::Escritura escritura(m_base);
    GuardaSitio(escritura, sitio);
    escritura.Confirma();
    return m_sitios[sitio.nombre] = sitio;
}

void ZCAlmacenCajas::BorraSitio(const QString& nombre)
{
    const Cierre cierre(m_mutex);
    GetSitio(nombre);
    // All boxes are looked at before any is deleted: a single lock, whoever holds it, refuses the
    // whole.
    for (const Caja& caja : GetCajas(nombre))
        if (QuienBloquea(caja.id))
            throw Rechazo{ErrorZatp::errorCajaBloqueada};
    ZCBaseDatos::Escritura escritura(m_base);
    ZCConsulta(escritura, QStringLiteral("DELETE FROM cajas WHERE sitio=?"), nombre);
    ZCConsulta(escritura, QStringLiteral("DELETE FROM sitios WHERE nombre=?"), nombre);
    escritura.Confirma();
    // GetCajas refuses an unknown solution, so the boxes go before its entry in m_sitios. It
    // answers with a copy, so m_cajas may change inside the loop.
    for (const Caja& caja : GetCajas(nombre))
        m_cajas.remove(caja.id);
    m_sitios.remove(nombre);
    QDir(GetCarpeta(nombre)).removeRecursively();
}

// Boxes

QList<ZCAlmacenCajas::Caja> ZCAlmacenCajas::GetCajas(const QString& sitio) const
{
    const Cierre cierre(m_mutex);
    GetSitio(sitio);
    QList<Caja> cajas;
    for (const Caja& caja : m_cajas)
        if (caja.sitio == sitio)
            cajas.append(caja);
    return cajas;
}

ZCAlmacenCajas::Caja ZCAlmacenCajas::GetCaja(const QString& sitio, const QString& id) const
{
    const Cierre cierre(m_mutex);
    GetSitio(sitio);
    const auto it = m_cajas.find(id);
    if (it == m_cajas.end() || it->sitio != sitio)
        throw Rechazo{ErrorZatp::errorCajaDesconocida};
    return *it;
}

std::optional<ZCAlmacenCajas::Caja> ZCAlmacenCajas::BuscaCaja(const QString& id) const
{
    const Cierre cierre(m_mutex);
    const auto it = m_cajas.find(id);
    return it == m_cajas.end() ? std::nullopt : std::optional<Caja>(*it);
}

QByteArray ZCAlmacenCajas::Lee(const QString& id) const
{
    ZCBaseDatos::ConexionLectora lectura(m_base);
    ZCConsulta fila(lectura, QStringLiteral("SELECT datos FROM cajas WHERE id=?"), id);
    if (!fila.Siguiente())
        throw Rechazo{ErrorZatp::errorCajaDesconocida};
    return fila.Bytes(0);
}

std::unique_ptr<ZCMapCaja> ZCAlmacenCajas::Abre(const QString& id, const QByteArray& comprimida)
{
    QByteArray datos;
    return Descomprime(comprimida, datos) ? CajaLeida(datos, id) : nullptr;
}

ZCAlmacenCajas::Caja ZCAlmacenCajas::Comprueba(const QString& sitio, const QString& id, const QByteArray& comprimida)
{
    QString ruta;
    // The id must do as a path and the content must open as a box. Build and header are then taken
    // from the opened box, not from the caller.
    const std::unique_ptr<ZCMapCaja> caja = RutaSegura(QStringLiteral("/"), id, ruta) ? Abre(id, comprimida) : nullptr;
    if (!caja)
        throw Rechazo{ErrorZatp::errorOperacion};
    return {id, sitio, caja->GetBuild(), GetCabecera(*caja)};
}

void ZCAlmacenCajas::Guarda(const QString& sitio, const QString& id, const QByteArray& comprimida, const Sesion& sesion)
{
    // A new box needs no lock. A known one must belong to this solution and be locked by this
    // session; without a lock QuienBloquea gives null, and it is refused as well.
    const auto puede = [&] {
        GetSitio(sitio);
        const std::optional<Caja> antes = BuscaCaja(id);
        if (antes && antes->sitio != sitio)
            throw Rechazo{ErrorZatp::errorYaExiste};
        if (antes && QuienBloquea(id) != sesion)
            throw Rechazo{ErrorZatp::errorCajaSinBloquear};
    };
    // Run once before the box is opened, to refuse early, and again under the mutex, because
    // another thread may have changed the lock or the solution meanwhile.
    puede();
    const Caja caja = Comprueba(sitio, id, comprimida);
    const Cierre cierre(m_mutex);
    puede(); // still
    ZCSitio suyo = GetSitio(sitio);
    // The build of the solution goes up by one with each box stored here, say from 7 to 8, in the
    // same write as the box, so that neither is kept without the other.
    ++suyo.build;
    suyo.fechaBuild = QDateTime::currentDateTime();
    ZCBaseDatos::Escritura escritura(m_base);
    GuardaCaja(escritura, caja, comprimida);
    GuardaSitio(escritura, suyo);
    escritura.Confirma();
    m_cajas.insert(id, caja);
    m_sitios.insert(sitio, suyo);
    // A new box is left locked by the session that brought it, which can then save it again; for a
    // known one this changes nothing.
    m_bloqueos.insert(id, sesion);
}

void ZCAlmacenCajas::Borra(const QString& sitio, const QString& id)
{
    const Cierre cierre(m_mutex);
    GetCaja(sitio, id);
    if (QuienBloquea(id))
        throw Rechazo{ErrorZatp::errorCajaBloqueada};
    m_base.Escribe(QStringLiteral("DELETE FROM cajas WHERE id=?"), id);
    m_cajas.remove(id);
}

// Edit locks

void ZCAlmacenCajas::Bloquea(const QString& id, const Sesion& sesion)
{
    const Cierre cierre(m_mutex);
    const Sesion quien = QuienBloquea(id);
    if (quien && quien != sesion)
        throw Rechazo{ErrorZatp::errorCajaBloqueada};
    m_bloqueos.insert(id, sesion);
}

void ZCAlmacenCajas::Desbloquea(const QString& id, const Sesion& sesion)
{
    const Cierre cierre(m_mutex);
    if (!m_cajas.contains(id))
        throw Rechazo{ErrorZatp::errorCajaDesconocida};
    if (QuienBloquea(id) != sesion)
        throw Rechazo{ErrorZatp::errorCajaSinBloquear};
    m_bloqueos.remove(id);
}

void ZCAlmacenCajas::DesbloqueaTodas(const Sesion& sesion)
{
    const Cierre cierre(m_mutex);
    for (auto it = m_bloqueos.begin(); it != m_bloqueos.end();)
        it = *it == sesion ? m_bloqueos.erase(it) : it + 1;
}

void ZCAlmacenCajas::DesbloqueaSi(const std::function<bool(const QString& sitio, const ZCSesion&)>& sobra)
{
    const Cierre cierre(m_mutex);
    // The function is called with the mutex held. For a lock whose box is not in m_cajas it
    // receives an empty solution name.
    for (auto it = m_bloqueos.begin(); it != m_bloqueos.end();)
        it = sobra(m_cajas.value(it.key()).sitio, **it) ? m_bloqueos.erase(it) : it + 1;
}

Sesion ZCAlmacenCajas::QuienBloquea(const QString& id) const
{
    const Cierre cierre(m_mutex);
    return m_bloqueos.value(id);
}

// Attached files

QString ZCAlmacenCajas::GetCarpeta(const QString& sitio) const
{
    QString ruta;
    // The name is tested, not whether the solution exists: CreaSitio needs the folder before it
    // has entered the solution.
    if (!RutaSegura(m_carpeta, sitio, ruta))
        throw Rechazo{ErrorZatp::errorSitioDesconocido};
    return ruta;
}

QString ZCAlmacenCajas::GetPathAdjunto(const QString& sitio, const QString& nombre) const
{
    QString ruta;
    if (!RutaSegura(GetCarpeta(sitio), nombre, ruta))
        throw Rechazo{ErrorZatp::errorNoExiste};
    return ruta;
}

// The file is moved, not copied, so origen is gone afterwards. A rename works within one file
// system, so origen must be on the same one as the folder.
void ZCAlmacenCajas::Adjunta(const QString& sitio, const QString& nombre, const QString& origen)
{
    const Cierre cierre(m_mutex);
    GetSitio(sitio);
    const QString ruta = GetPathAdjunto(sitio, nombre);
    // In one step, so that nobody meets half a file. QFile does not replace one that is there.
    if (!QDir().mkpath(GetCarpeta(sitio)) ||
        std::rename(QFile::encodeName(origen).constData(), QFile::encodeName(ruta).constData()) != 0)
        throw Rechazo{ErrorZatp::errorDiscoEscritura};
}

QStringList ZCAlmacenCajas::GetAdjuntos(const QString& sitio) const
{
    // Without QDir::Hidden, names that begin with a dot would be missing on Unix. A folder that
    // has not been made yet gives an empty list.
    return QDir(GetCarpeta(sitio)).entryList(QDir::Files | QDir::Hidden);
}
