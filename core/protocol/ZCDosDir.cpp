/*
 * Fills the listing of a directory from the disk or from a stream, and deletes the entries that it
 * owns. An entry's destructor calls QuitarSinBorrarFileInfo, so bulk deletions raise m_bBorrando
 * first.
 */
#include "core/protocol/ZCDosDir.h"

#include "core/values/Flujo.h"

#include <QDir>

void ZCDosDir::SetDir(const QDir& dir)
{
    clear();
    m_sPath = dir.absolutePath();
    for (const QFileInfo& info : dir.entryInfoList())
        NewFileInfo()->SetFileInfo(info);
}

void ZCDosDir::clear()
{
    m_sPath.clear();
    m_bBorrando = true;
    // Without the flag each destructor would shorten the list while qDeleteAll walks it.
    qDeleteAll(m_listaFileInfo);
    m_listaFileInfo.clear();
    m_bBorrando = false;
}

ZCDosFileInfo* ZCDosDir::NewFileInfo()
{
    m_listaFileInfo << new ZCDosFileInfo(this);
    return m_listaFileInfo.last();
}

void ZCDosDir::QuitarSinBorrarFileInfo(ZCDosFileInfo* entrada)
{
    if (!m_bBorrando)
        m_listaFileInfo.removeAll(entrada);
}

bool ZCDosDir::LoadBinary(QDataStream& s)
{
    // Name length, size and attributes alone take 4 + 8 + 4 = 16 bytes.
    constexpr int minimoEntrada = 16;
    QString path;
    s >> path;
    // With 3 entries here before, a broken stream deletes those from index 3 on.
    const int antes = m_listaFileInfo.size();
    for (qint64 n = LeeCuenta<qint64>(s, minimoEntrada); n > 0 && s.status() == QDataStream::Ok; --n)
        NewFileInfo()->LoadBinary(s);
    if (s.status() != QDataStream::Ok) {
        m_bBorrando = true;
        qDeleteAll(m_listaFileInfo.begin() + antes, m_listaFileInfo.end());
        m_listaFileInfo.erase(m_listaFileInfo.begin() + antes, m_listaFileInfo.end());
        m_bBorrando = false;
        return false;
    }
    // Set last, so a failed load keeps the old path.
    m_sPath = path;
    return true;
}

void ZCDosDir::SaveBinary(QDataStream& s) const
{
    s << m_sPath << qint64(m_listaFileInfo.size());
    for (const ZCDosFileInfo* entrada : m_listaFileInfo)
        entrada->SaveBinary(s);
}
