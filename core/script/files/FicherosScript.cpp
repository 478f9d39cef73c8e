#include "core/script/files/FicherosScript.h"

#include <QFile>
#include <QFileInfo>

bool CopiaFicheroScript(const QString& origen, const QString& destino)
{
    if (!PuedeTocar(origen) || !PuedeTocar(destino) || !QFile::copy(origen, destino))
        return false;
    if (QFileInfo(destino).size() >= QFileInfo(origen).size())
        return AnotaSi(true);
    QFile::remove(destino);
    return false;
}
