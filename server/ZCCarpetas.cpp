/*
 * Reads the shared folders from a settings file and turns a path that begins with the name of one
 * into a path on the disk. Carga appends to the list that GetRuta searches.
 */
#include "server/ZCCarpetas.h"

#include "core/values/RutaSegura.h"
#include "server/Rechazo.h"

#include <QDir>
#include <QSettings>

void ZCCarpetas::Carga(const QString& path)
{
    QSettings ajustes(path, QSettings::IniFormat);
    // Has to precede the first access to the settings, or names with accents would be read in
    // another encoding.
    ajustes.setIniCodec("UTF-8");
    ajustes.beginGroup(QStringLiteral("carpetas"));
    for (const QString& numero : ajustes.childGroups()) {
        ZCCarpetaCompartida carpeta;
        carpeta.m_sNombre = ajustes.value(numero + QStringLiteral("/nombre")).toString();
        carpeta.m_sPath = ajustes.value(numero + QStringLiteral("/ruta")).toString();
        if (ajustes.value(numero + QStringLiteral("/copias")).toBool())
            carpeta.m_nAtributos |= ZCCarpetaCompartida::AtributoCopias;
        // An entry without a name or with a relative path is passed over silently.
        if (!carpeta.m_sNombre.isEmpty() && QDir(carpeta.m_sPath).isAbsolute())
            m_carpetas.append(carpeta);
    }
}

QString ZCCarpetas::GetRuta(const QString& path, QString& nombre) const
{
    const QStringList partes = path.split(QLatin1Char('/'), Qt::SkipEmptyParts);
    for (const ZCCarpetaCompartida& carpeta : m_carpetas) {
        if (partes.isEmpty() || carpeta.m_sNombre != partes.first())
            continue;
        nombre = carpeta.m_sNombre;
        // Empty when the folder does not exist; the search then goes on to another of the same
        // name, and ends in errorNoExiste.
        const QString raiz = QDir(carpeta.m_sPath).canonicalPath();
        QString ruta = raiz;
        // What exists on the way must lie in the folder when all links are followed.
        for (int i = 1; !raiz.isEmpty() && i < partes.size(); ++i) {
            if (!RutaSegura(ruta, partes.at(i), ruta))
                throw Rechazo{ErrorZatp::errorNoExiste};
            const QFileInfo info(ruta);
            const QString real = info.canonicalFilePath();
            // The slash keeps /srv/planos2 from passing for /srv/planos. A link that leads nowhere
            // has an empty real path and is refused too, while a part that does not exist yet is
            // let through.
            if (info.isSymLink() && !real.startsWith(raiz + QLatin1Char('/')))
                throw Rechazo{ErrorZatp::errorNoAutorizado};
        }
        if (!raiz.isEmpty())
            return ruta;
    }
    throw Rechazo{ErrorZatp::errorNoExiste};
}
