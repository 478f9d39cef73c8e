/*
 * Turns an id, a name or a kind of object into a resource path and the path into an icon. All icon
 * requests end in `GetIconoDeRuta()`, whose cache is keyed by path, so different ways to the same
 * picture share one entry.
 */
#include "devgui/widgets/ZCGestorRecursos.h"

#include "core/model/ZCMapObjeto.h"

#include <QCoreApplication>
#include <QFile>
#include <QMetaEnum>

QString ZCGestorRecursos::GetPathResource(const QString& nombre, int tamano) const
{
    // Sizes other than 1 and 2 give the plain name: "tg_add" with 1 ends in "tg_add_m.png", with 0
    // in "tg_add.png".
    const char* sufijo = tamano == 1 ? "_m" : tamano == 2 ? "_g" : "";
    return QLatin1String(":/Resources/") + nombre + QLatin1String(sufijo) + QLatin1String(".png");
}

QString ZCGestorRecursos::GetPathResource(EIdIcono id, int tamano) const
{
    static const QMetaEnum nombres = QMetaEnum::fromType<EIdIcono>();
    return GetPathResource(QLatin1String(nombres.key(id)), tamano);
}

QIcon ZCGestorRecursos::GetIcono(EIdIcono id, int tamano) const { return GetIconoDeRuta(GetPathResource(id, tamano)); }

QIcon ZCGestorRecursos::GetIcono(EMITipoMapObjeto kind, int tamano) const
{
    QString ruta;
    ZCMapObjeto::GetMapInfoMimeSourceIcos(kind, ruta, tamano);
    return GetIconoDeRuta(ruta);
}

QIcon ZCGestorRecursos::GetIconoDeRuta(const QString& ruta) const
{
    // A path without a picture is cached too, and is not tried again.
    auto i = m_iconos.constFind(ruta);
    if (i == m_iconos.cend()) {
        QIcon icono(ruta);
        // Toolbars are larger than lists: an icon of the small size brings the others along.
        if (const QString medio = QString(ruta).replace(QLatin1String(".png"), QLatin1String("_m.png"));
            QFile::exists(medio))
            icono.addFile(medio);
        i = m_iconos.insert(ruta, icono);
    }
    return *i;
}

ZCGestorRecursos* GetGestorRecursos()
{
    // Made on the first call and owned here; callers must not delete it.
    static ZCGestorRecursos gestor;
    return &gestor;
}

#include "moc_ZCGestorRecursos.cpp"
