#pragma once

#include "core/connectors/ZCMultiFileDirItem.h"

#include <QFile>

#include <functional>

class QProgressBar;

/// An archive: many files packed into one, each compressed by itself. The file is open only while something is done
/// with it. What cannot be added whole leaves the archive as it was. One thread at a time.
///
/// The names in an archive are not believed: whoever unpacks a tree makes each part of a path with `RutaSegura`.
class ZCMultiFileRun
{
public:
    explicit ZCMultiFileRun(const QString& fichero) : m_fichero(fichero) {}
    virtual ~ZCMultiFileRun() = default;

    /// What has been added or read.
    const ZCMultiFileDirItem* GetRaiz() const { return &m_raiz; }
    /// In an installation package, the instances of its solution.
    static QString GetPathInstanciasInfo() { return QStringLiteral("instancias.inf"); }
    bool EsCopiaSeguridad() const;
    /// Deletes the archive. False also when there is none.
    bool LimpiarFileDisco() { return m_fichero.exists() && m_fichero.remove(); }

    // Adds a file under a path with "/" between its parts. The level is that of zlib: -1 the usual one, 0 stores.
    bool AgregarFile(const QString& fichero, const QString& ruta, int nivel);
    /// Adds the open file, from where it stands.
    bool AgregarFile(QFile& fichero, const QString& ruta, int nivel);
    bool AgregarFile(const QByteArray& datos, const QString& ruta, int nivel);
    /// All files of a folder and of those in it, but for links and hidden ones.
    bool AgregarDir(const QString& carpeta, const QString& prefijo, int nivel);

    /// Adds to the tree what the archive holds. False for a damaged one, with what stands before the damage.
    bool LoadDir();

    /// Gets the bytes that have just been unpacked into a file; false gives the file up.
    std::function<bool(int bytes)> m_avanza;
    /// To a file, which is replaced when the whole new one is there. The bar falls from 100 to 0.
    bool ExtractFile(const ZCMultiFileDirItem*, const QString& destino, QProgressBar* = nullptr);
    /// Appended; nothing when it fails.
    bool ExtractFile(const ZCMultiFileDirItem*, QByteArray& datos, QProgressBar* = nullptr);
    bool ExtractFile(const QString& ruta, const QString& destino);
    bool ExtractFile(const QString& ruta, QByteArray& datos);

private:
    using Escribe = std::function<bool(const QByteArray&)>;
    struct Cabecera
    {
        qint16 ruta = 0;
        quint16 estilos = 0;
        qint64 guardado = 0;
        qint64 tamano = 0;
        QDateTime fecha;
    };

    static QByteArray PackItemHeader(const Cabecera&);
    bool ReadItemHeader(Cabecera&);
    bool ReadItemPath(qint16 bytes, QString&);
    bool Recorre(const std::function<void(const Cabecera&, const QString& ruta, qint64 posicion)>&);
    /// Writes an item at the end of the archive. `datos` writes its data.
    bool Agrega(const QString& ruta, Cabecera, const std::function<bool()>& datos);
    bool Extrae(const ZCMultiFileDirItem&, const Escribe&, QProgressBar*);

    QFile m_fichero;
    ZCMultiFileDirItem m_raiz;
    qint64 m_fin = 0; ///< up to here the archive is known to be sound
};

/// Compresses the rest of a file, block by block, as an archive holds it.
bool GeneraFileComprimidoAuxiliar(QFile& origen, QFile& destino, int nivel);
