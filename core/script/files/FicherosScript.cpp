/*
 * Decides whether a script may learn of a file, and copies files for scripts, checking permission
 * before the disk is touched.
 */
#include "core/script/files/FicherosScript.h"

#include "core/process/ZCDatosProceso.h"
#include "core/script/ScriptEnMarcha.h"

#include <QFile>
#include <QFileInfo>

bool PuedeSaberDe(const QString& ruta)
{
    const ScriptEnMarcha* const script = ScriptEnMarcha::Este();
    return (script && script->deRegistro && !ZCDatosProceso::DelHilo()) || PuedeTocar(ruta);
}

bool CopiaFicheroScript(const QString& origen, const QString& destino)
{
    if (!PuedeTocar(origen) || !PuedeTocar(destino) || !QFile::copy(origen, destino))
        return false;
    // With 100 bytes at the source and 60 at the target, the target is deleted and nothing is
    // noted.
    if (QFileInfo(destino).size() >= QFileInfo(origen).size())
        return AnotaSi(true);
    QFile::remove(destino);
    return false;
}
