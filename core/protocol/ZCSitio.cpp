/*
 * Describes a solution, builds its locator and local paths, and streams it in a versioned binary
 * form. What is saved starts with the base object's data, then a magic number and a format that
 * loading checks before it reads the fields. The object for scripts is cached apart from these
 * fields: loading and destruction delete it, and copying does not carry it over.
 */
#include "core/protocol/ZCSitio.h"

#include "core/script/VistaScript.h"
#include "core/script/ZCInfoSolutionForScript.h"
#include "core/values/Flujo.h"
#include "core/values/NombrePath.h"
#include "core/values/RutaSegura.h"

#include <QStringList>

namespace {

constexpr qint16 magicSitio = 12752;
constexpr qint16 versionSitio = 2;

const QString separadorZRL = QStringLiteral("///");

} // namespace

// `m_info` starts null here, so the copy makes its own object for scripts and the two destructors
// never delete the same one.
ZCSitio::ZCSitio(const ZCSitio& otro) : ZCObjeto(otro) { *this = otro; }

ZCSitio::~ZCSitio() { delete m_info.exchange(nullptr); }

ZCSitio& ZCSitio::operator=(const ZCSitio& otro)
{
    nombre = otro.nombre;
    estilo = otro.estilo;
    servidor = otro.servidor;
    version = otro.version;
    build = otro.build;
    fechaBuild = otro.fechaBuild;
    importadoDe = otro.importadoDe;
    // Cleared in the target even when both sites have them set, as they are not part of what is
    // copied.
    cargado = visible = puedeCrearCajas = false;
    return *this;
}

void ZCSitio::GetNombreAndVersion(QString& s) const
{
    s = version.isEmpty() ? nombre : nombre + QLatin1Char(' ') + version;
}

QString ZCSitio::GetDescripcionShared() const { return estilo & esCompartido ? tr("Compartida") : QString(); }

QString ZCSitio::GetDescripcionImportada() const { return estilo & esImportado ? tr("Importada") : QString(); }

bool ZCSitio::GetPathLocal(QString& ruta) const
{
    QString sitios, carpeta;
    GetPathDirSitios(sitios);
    // `ruta` is written only after the name has been accepted, which keeps the caller's text
    // intact on failure.
    if (!RutaSegura(sitios, nombre, carpeta))
        return false;
    ruta = carpeta + QLatin1Char('/');
    return true;
}

QString ZCSitio::GetNombreCompleto() const { return EsLocal() ? nombre : tr("%1 en %2").arg(nombre, servidor); }

void ZCSitio::GetZRL(QString& zrl) const
{
    // "Ventas" on "srv1" gives "srv1///Ventas"; a local one gives "local///Ventas".
    zrl = (EsLocal() ? QStringLiteral("local") : servidor) + separadorZRL + nombre;
}

void ZCSitio::PartirZRL(const QString& zrl, QString& servidor, QString& nombre)
{
    const QStringList partes = zrl.split(separadorZRL);
    if (partes.count() < 2)
        return;
    servidor = partes.at(0) == QLatin1String("local") ? QString() : partes.at(0);
    nombre = partes.at(1);
}

void ZCSitio::GetMimeSourceIcos(uchar estilo, QString& recurso)
{
    recurso =
        estilo & esLocal ? QStringLiteral(":/Resources/ms_local.png") : QStringLiteral(":/Resources/ms_remoto.png");
}

QString ZCSitio::GetServerMimeSourceIcos() { return QStringLiteral(":/Resources/ms_server.png"); }

ZCInfoSolutionForScript* ZCSitio::GetSolutionInfo() const { return VistaScript<ZCInfoSolutionForScript>(m_info, this); }

bool ZCSitio::LoadBinary(QDataStream& s)
{
    // Done before anything is read, so even a failed load ends the life of a pointer got earlier
    // from `GetSolutionInfo`.
    delete m_info.exchange(nullptr);
    if (!ZCObjeto::LoadBinary(s))
        return false;
    qint16 magic = 0, formato = 0;
    s >> magic >> formato;
    if (magic != magicSitio || formato < 1 || formato > versionSitio)
        return false;
    s >> nombre >> estilo >> servidor;
    // Format 1 ends at `servidor`; reading on would consume bytes that belong to whatever follows
    // in the stream.
    if (formato >= 2) {
        s >> version >> build;
        fechaBuild = LeeFechaHora(s);
        s >> importadoDe;
    }
    return s.status() == QDataStream::Ok;
}

void ZCSitio::SaveBinary(QDataStream& s) const
{
    ZCObjeto::SaveBinary(s);
    // The order must match `LoadBinary`. A further field needs a higher `versionSitio` and its own
    // branch there, so that older data can still be read.
    s << magicSitio << versionSitio << nombre << estilo << servidor << version << build << fechaBuild << importadoDe;
}

QDataStream& operator<<(QDataStream& s, const ZCSitio& sitio)
{
    sitio.SaveBinary(s);
    return s;
}

QDataStream& operator>>(QDataStream& s, ZCSitio& sitio)
{
    sitio.LoadBinary(s);
    return s;
}

void GetPathDirSitios(QString& ruta)
{
    GetPathDirZintra(ruta);
    ruta += QStringLiteral("cajas/");
}

void GetPathFileSitios(QString& ruta)
{
    GetPathDirSitios(ruta);
    ruta += QStringLiteral("sitios.zsi");
}
