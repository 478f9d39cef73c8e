/*
 * Packs a solution into an installation package and unpacks a package into a folder.
 * CrearInstalacion first gathers the boxes and attached files, from the disk or through a session
 * with the server, and hands them one by one to an Empaquetador that writes into a temporary file
 * beside the target. Only a package with nothing missing takes the target's name. The way back is
 * DesempaquetaInstalacion: it loads the directory of the archive, Extrae lays the tree out on the
 * disk, and the installation info is read from the files just written.
 */
#include "core/connectors/ZCMultiFileRun.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/store/DesempaquetaInstalacion.h"
#include "core/store/MotivoDelEstibador.h"
#include "core/store/SesionSitio.h"
#include "core/store/ZCInstalacionInfo.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Flujo.h"
#include "core/values/Lectura.h"
#include "core/values/RutaSegura.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QDir>
#include <QFileInfo>
#include <QTemporaryDir>
#include <QTemporaryFile>

#include <cstdio>

// Installation packages: archives with "installinfo.zii", "resources/", "instancias.inf", the boxes in "cajas/" and the
// attached files in "adjuntos/".

namespace {

constexpr int nivelPaquete = -1;

/// What goes into a package, one after the other. Each addition that fails is told, and the others are still tried.
class Empaquetador
{
public:
    Empaquetador(const QString& fichero, ZCProgressModalDialog* progreso) : m_paquete(fichero), m_progreso(progreso) {}

    template<class T>
    void Agrega(const T& origen, const QString& ruta)
    {
        // The dialog may be null; then nothing can cancel, because m_cancelado is set only in this
        // block.
        if (m_progreso) {
            m_progreso->setDescripcion(ruta);
            m_progreso->setValue(m_progreso->value() + 1);
            DejaPasarSucesos();
            // A cancel sticks: the flag is kept from one call to the next, so the rest of the
            // entries are passed over even if the dialog is reset.
            m_cancelado = m_cancelado || m_progreso->wasCanceled();
        }
        // The archive writes what Latin-1 lacks as "?", and the file would come out under another name.
        const bool cabe = QString::fromLatin1(ruta.toLatin1()) == ruta;
        // After a cancel this returns before m_entero is touched, so skipped entries raise no
        // message. A path that does not fit is not tried at all and goes straight to the error:
        // "cajas/€.zcd" would turn into "cajas/?.zcd", which differs.
        if (m_cancelado || (cabe && m_paquete.AgregarFile(origen, ruta, nivelPaquete)))
            return;
        m_entero = false;
        SendMensajeError(ZCMapEstibador::tr("No se ha podido añadir el fichero: %1").arg(ruta));
    }
    bool EstaEntero() const { return m_entero && !m_cancelado; }

private:
    ZCMultiFileRun m_paquete;
    ZCProgressModalDialog* m_progreso;
    bool m_entero = true;
    bool m_cancelado = false;
};

template<class T>
void GrabaInstancias(QDataStream& s, const QList<T>& instancias)
{
    // The count goes first because both lists lie back to back in one stream, and a reader has no
    // other mark for where the first ends.
    s << quint32(instancias.size());
    for (const T& instancia : instancias)
        instancia.SaveBinary(s);
}

/// Where a picture stands in the package; empty without one.
QString RutaDeRecurso(const QString& imagen, const char* nombre)
{
    // Only the last extension survives: "fotos/marca.v2.png" as "logo" gives "resources/logo.png".
    return imagen.isEmpty() ? QString()
                            : QStringLiteral("resources/%1.%2").arg(QLatin1String(nombre), QFileInfo(imagen).suffix());
}

/// The boxes and attached files of a solution of this disk.
void BuscaEnDisco(const QString& carpeta, QStringList& cajas, QStringList& adjuntos)
{
    // What a box was when another one took its place bears the moment in its name.
    const QStringList tipos{QStringLiteral("*.zcd"), QStringLiteral("*.zca")};
    // Each "?" stands for one character, fourteen in all. "a.zcd.bak" has only three after the
    // dot, so it is no box put aside and goes in as an attached file.
    const QStringList apartadas{QStringLiteral("*.zcd.??????????????"), QStringLiteral("*.zca.??????????????")};
    for (const QString& nombre : QDir(carpeta).entryList(QDir::Files | QDir::Hidden, QDir::Name))
        if (QDir::match(tipos, nombre))
            cajas.append(nombre);
        else if (!QDir::match(apartadas, nombre))
            adjuntos.append(nombre);
}

// Walks the tree depth first and gives up at the first failure; what was written until then stays
// in the folder, for the caller to deal with.
bool Extrae(ZCMultiFileRun& paquete, const ZCMultiFileDirItem& carpeta, const QString& destino)
{
    for (const ZCMultiFileDirItem* item : carpeta.GetItems()) {
        QString ruta;
        if (!RutaSegura(destino, item->m_nombre, ruta))
            return false;
        // A folder is made before its contents are extracted, so that empty folders appear too and
        // files find their parent.
        if (item->EsCarpeta() ? !QDir().mkpath(ruta) || !Extrae(paquete, *item, ruta)
                              : !paquete.ExtractFile(item, ruta))
            return false;
    }
    return true;
}

} // namespace

// True only when the finished package stands under `fichero`. Until the rename an older package of
// that name is left alone, whatever fails.
bool ZCMapEstibador::CrearInstalacion(const ZCInstalacionInfo& info, const ZCSitio* sitio,
                                      const QList<ZCInstanciaDatos>& datos, const QList<ZCInstanciaApp>& apps,
                                      const QString& fichero, ZCProgressModalDialog* progreso)
{
    const auto falla = [&](unsigned short error) {
        SendMensajeError(QStringLiteral("%1\n\n%2")
                             .arg(tr("No se ha podido crear el paquete de instalación: %1").arg(fichero),
                                  MotivoDelEstibador(error)));
        return false;
    };
    // Holds the files brought from a server until the function returns, so they must be in the
    // package by then. A local solution overwrites `carpeta` with its own folder.
    const QTemporaryDir traidos;
    QStringList cajas, adjuntos;
    SitioImportado importado;
    QString carpeta = traidos.path();
    if (sitio->EsLocal()) {
        if (!sitio->GetPathLocal(carpeta) || !QFileInfo(carpeta).isDir())
            return falla(ErrorZatp::errorSitioDesconocido);
        BuscaEnDisco(carpeta, cajas, adjuntos);
    } else {
        const unsigned short error = ConSesion(sitio->servidor, [&](const QString& enganche) {
            return RemotoDevSitioImportarPaso1(sitio->servidor, enganche, sitio->nombre, carpeta, importado);
        });
        if (error != ErrorZatp::OK)
            return falla(error);
        // The attached files now lie in `carpeta`, while the boxes stay compressed in memory, in
        // importado.cajas; `cajas` remains empty for a server's solution.
        adjuntos = importado.ficheros;
    }

    // Beside the old one, which it replaces when it is complete.
    QTemporaryFile nuevo(fichero + QStringLiteral(".XXXXXX"));
    if (!nuevo.open())
        return falla(ErrorZatp::errorDiscoEscritura);
    // Closing keeps the file and its name, so the archive can open it by that name. Each early
    // return below still removes it through the destructor.
    nuevo.close();
    // The 4 are the info file, the logo, the banner and the instances. With 3 boxes and 2 attached
    // files the maximum is 9; without a banner the bar stops at 8.
    if (progreso)
        progreso->setMaximum(4 + cajas.size() + importado.cajas.size() + adjuntos.size());
    Empaquetador paquete(nuevo.fileName(), progreso);

    // A fresh object instead of a copy: the pictures' paths on this computer are replaced by those
    // inside the package.
    ZCInstalacionInfo dentro;
    dentro.m_nombre = info.m_nombre;
    dentro.m_version = info.m_version;
    dentro.m_logo = RutaDeRecurso(info.m_logo, "logo");
    dentro.m_banner = RutaDeRecurso(info.m_banner, "banner");
    paquete.Agrega(GrabaInstalacionInfo(dentro, sitio->EsLocal() ? *sitio : importado.sitio),
                   QStringLiteral("installinfo.zii"));
    if (!info.m_logo.isEmpty())
        paquete.Agrega(info.m_logo, dentro.m_logo);
    if (!info.m_banner.isEmpty())
        paquete.Agrega(info.m_banner, dentro.m_banner);
    QByteArray instancias;
    QDataStream s(&instancias, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    GrabaInstancias(s, datos);
    GrabaInstancias(s, apps);
    paquete.Agrega(instancias, ZCMultiFileRun::GetPathInstanciasInfo());

    for (const QString& caja : qAsConst(cajas))
        paquete.Agrega(carpeta + caja, QStringLiteral("cajas/") + caja);
    for (const auto& caja : qAsConst(importado.cajas)) {
        QByteArray descomprimida;
        // A box that cannot be decompressed ends the whole operation at once, unlike an entry that
        // the archive refuses.
        if (!Descomprime(caja.second, descomprimida))
            return falla(ErrorZatp::errorDiscoLectura);
        paquete.Agrega(descomprimida, QStringLiteral("cajas/") + caja.first);
    }
    for (const QString& adjunto : qAsConst(adjuntos))
        paquete.Agrega(QDir(carpeta).filePath(adjunto), QStringLiteral("adjuntos/") + adjunto);
    // No message here: Agrega has told of each failure, and a cancel needs none.
    if (!paquete.EstaEntero())
        return false;
    // Everybody may read it, unlike a temporary file.
    nuevo.setPermissions(QFile::ReadOwner | QFile::WriteOwner | QFile::ReadGroup | QFile::ReadOther);
    // On POSIX this replaces an existing target in one step, where QFile::rename would refuse
    // because the name is taken.
    if (std::rename(QFile::encodeName(nuevo.fileName()).constData(), QFile::encodeName(fichero).constData()) != 0)
        return falla(ErrorZatp::errorDiscoEscritura);
    nuevo.setAutoRemove(false);
    return true;
}

static qint64 BytesDesempaquetados(const ZCMultiFileDirItem& carpeta)
{
    qint64 bytes = carpeta.m_tamano;
    for (const ZCMultiFileDirItem* item : carpeta.GetItems())
        bytes += BytesDesempaquetados(*item);
    return bytes;
}

bool ZCMapEstibador::LeerInstalacion(const QString& fichero, const QString& carpeta, ZCInstalacionInfo& info)
{
    return DesempaquetaInstalacion(fichero, carpeta, info, {});
}

bool DesempaquetaInstalacion(const QString& fichero, const QString& carpeta, ZCInstalacionInfo& info,
                             const std::function<bool(int milesimas)>& sigue)
{
    ZCMultiFileRun paquete(fichero);
    ZCSitio sitio;
    bool cancelado = false;
    bool leido = paquete.LoadDir() && QDir().mkpath(carpeta);
    // `cancelado` is held by reference to tell a stop by the caller from a failure, which alone
    // gets a message. The total is at least 1, so a package of empty files does not divide by
    // zero. With 4000 bytes in all, pieces of 1000 report 250, 500, 750 and 1000.
    if (leido && sigue)
        paquete.m_avanza = [&, hechos = qint64(0),
                            total = qMax<qint64>(1, BytesDesempaquetados(*paquete.GetRaiz()))](int bytes) mutable {
            hechos += bytes;
            cancelado = !sigue(int(double(hechos) * 1000 / double(total)));
            return !cancelado;
        };
    // The order counts: the info is read from the extracted files. The solution that comes with it
    // is dropped; only `info` goes back.
    leido = leido && Extrae(paquete, *paquete.GetRaiz(), carpeta) && LeeInstalacionInfo(carpeta, info, sitio);
    if (!leido && !cancelado)
        SendMensajeError(ZCMapEstibador::tr("No se ha podido leer el paquete de instalación: %1\n\nEstá dañado, o no "
                                            "hay sitio para desempaquetarlo en %2.")
                             .arg(fichero, carpeta));
    return leido;
}
