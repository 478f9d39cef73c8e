#pragma once

#include <QDateTime>
#include <QHash>
#include <QList>
#include <QString>

class QDataStream;
class QFileInfo;

/// A folder or file in the tree of an archive, and what it holds. Names are not believed: they may be "..", or empty.
class ZCMultiFileDirItem
{
public:
    enum EEstilo : quint16 { esCarpeta = 1, esSoloLectura = 2, esOculto = 4, esComprimido = 8 };

    /// Whoever makes it enters it in the parent's list.
    explicit ZCMultiFileDirItem(ZCMultiFileDirItem* padre = nullptr) : m_padre(padre) {}
    ZCMultiFileDirItem(const ZCMultiFileDirItem&) = delete;
    ZCMultiFileDirItem& operator=(const ZCMultiFileDirItem&) = delete;
    virtual ~ZCMultiFileDirItem();

    /// Appends what the stream holds. Dates are not in it. Damage sets the status of the stream.
    virtual void LoadBinary(QDataStream&);
    virtual void SaveBinary(QDataStream&) const;

    /// Takes name, size and dates of a file of the disk.
    void InitFrom(const QFileInfo&);
    static quint16 GetEstilosFromFileInfo(const QFileInfo&);

    ZCMultiFileDirItem* NewItem();
    /// Makes a folder, also when there is one of that name.
    ZCMultiFileDirItem* NewItemCarpeta(const QString& nombre);
    /// Enters a file below this folder, with the folders of its path that are missing.
    ZCMultiFileDirItem* NewItemFile(const QString& ruta, quint16 estilos, qint64 posicion, qint64 guardado,
                                    qint64 tamano, const QDateTime& fecha);

    // The first one of that name; null when there is none
    ZCMultiFileDirItem* GetItemCarpeta(const QString& nombre) const;
    ZCMultiFileDirItem* GetItem(const QString& nombre) const;
    ZCMultiFileDirItem* GetItemFromPath(const QString& ruta) const;

    /// With all that it holds. The archive keeps it.
    void DeleteItem(unsigned int posicion);

    bool EsCarpeta() const { return m_estilos & esCarpeta; }
    ZCMultiFileDirItem* GetPadre() const { return m_padre; }
    const QList<ZCMultiFileDirItem*>& GetItems() const { return m_items; }

    QString m_nombre;
    quint16 m_estilos = 0;
    qint64 m_posicion = 0; ///< of the first byte of its data in the archive
    qint64 m_guardado = 0; ///< bytes in the archive
    qint64 m_tamano = 0;   ///< bytes of the file itself
    QDateTime m_fecha;

private:
    bool LeeItem(QDataStream&, int profundidad);

    ZCMultiFileDirItem* m_padre;
    QList<ZCMultiFileDirItem*> m_items;
    QHash<QString, ZCMultiFileDirItem*> m_carpetas; ///< made by NewItemCarpeta, the first one of each name
};
