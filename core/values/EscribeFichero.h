#pragma once

#include "core/values/Reemplaza.h"

#include <QFileInfo>

/// Writes a file in one go: `escribe` gets the open device and answers whether all of it was taken. The file is the
/// whole new one then, or stays as it was. Devices and pipes take it straight: nothing may stand in their place.
template<class F>
bool EscribeFichero(const QString& ruta, F escribe)
{
    const QFileInfo info(ruta);
    if (info.exists() && !info.isFile()) {
        QFile directo(ruta);
        return directo.open(QIODevice::WriteOnly) && escribe(directo) && directo.flush();
    }
    QSaveFile fichero(ruta);
    fichero.setDirectWriteFallback(true);
    return fichero.open(QIODevice::WriteOnly) && escribe(fichero) && Reemplaza(fichero);
}
