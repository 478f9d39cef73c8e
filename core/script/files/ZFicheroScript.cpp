/*
 * Runs a script's operations on one file, with PuedeTocar asked about the path before the disk is
 * changed or the file opened. Most changes hand their outcome to AnotaSi, while remove goes
 * through FicherosDeRun::Borra. Subclasses inherit the open file and call AnotaEscrito before they
 * write to it.
 */
#include "core/script/files/ZFicheroScript.h"

#include "core/process/FicherosDeRun.h"
#include "core/process/PerdidasDeRun.h"
#include "core/script/files/FicherosScript.h"

bool ZFicheroScript::Toca() const { return PuedeTocar(m_fichero.fileName()); }

void ZFicheroScript::AnotaEscrito() const
{
    // WriteOnly alone (2) empties a file even without Truncate, so it counts as emptied. ReadWrite
    // (3) or WriteOnly with Append (6) keeps the old content, and AnotaSi gets true.
    const QIODevice::OpenMode modo = m_fichero.openMode();
    const bool vacia = modo.testFlag(QIODevice::Truncate) ||
                       !(modo & (QIODevice::ReadOnly | QIODevice::Append | QIODevice::ExistingOnly));
    AnotaSi(!vacia);
}

bool ZFicheroScript::open(uint nMode)
{
    if (m_fichero.isOpen() || !Toca() || !m_fichero.open(QIODevice::OpenMode(int(nMode))))
        return false;
    if (!m_fichero.isWritable())
        PerdidasDeRun::AnotaLeido();
    return true;
}

bool ZFicheroScript::exists() const { return Toca() && m_fichero.exists(); }

bool ZFicheroScript::setPermissions(uint nPermissions)
{
    return AnotaSi(Toca() && m_fichero.setPermissions(QFile::Permissions(int(nPermissions))));
}

bool ZFicheroScript::remove() { return Toca() && FicherosDeRun::Borra(m_fichero); }

bool ZFicheroScript::rename(const QString& szNewName)
{
    return AnotaSi(Toca() && PuedeTocar(szNewName) && m_fichero.rename(szNewName));
}

bool ZFicheroScript::copy(const QString& szNewName)
{
    // The call is virtual, so a ZTextFile flushes its stream first. The object stays closed
    // afterwards.
    if (m_fichero.isOpen())
        close(); // with what was not written yet
    return CopiaFicheroScript(m_fichero.fileName(), szNewName);
}

bool ZFicheroScript::resize(qlonglong nSize) { return AnotaSi(nSize >= 0 && Toca() && m_fichero.resize(nSize)); }

#include "moc_ZFicheroScript.cpp"
