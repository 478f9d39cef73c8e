#pragma once

#include <QFile>
#include <QObject>

/// What ZFile and ZTextFile have in common: a file of the computer in the hands of a script. What fails is false, and
/// `error` says why.
class ZFicheroScript : public QObject
{
    Q_OBJECT
public:
    explicit ZFicheroScript(const QString& ruta) : m_fichero(ruta) {}

public slots:
    /// With the bits of ZFile::OpenModeFlag
    virtual bool open(uint nMode);
    virtual void close() { m_fichero.close(); }
    /// A ZFile::FileError
    uint error() const { return uint(m_fichero.error()); }
    void unsetError() { m_fichero.unsetError(); }
    bool exists() const;
    QString fileName() const { return m_fichero.fileName(); }
    /// ZFile::Permission bits
    uint permissions() const { return uint(m_fichero.permissions()); }
    bool setPermissions(uint nPermissions);
    bool remove();
    /// The object follows the file.
    bool rename(const QString& szNewName);
    bool copy(const QString& szNewName);
    virtual bool resize(qlonglong nSize);
    qlonglong size() const { return m_fichero.size(); }

protected:
    bool Toca() const;
    /// Something has been written. A run that begins anew empties a file that it had emptied before.
    void AnotaEscrito() const;

    QFile m_fichero;
};
