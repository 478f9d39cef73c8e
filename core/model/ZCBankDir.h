#pragma once

#include "core/model/ZCBankFile.h"

#include <QDir>

class ZCContenedorMapObjetos;

/// A folder of the bank; it owns its files and sub-folders. A box has one root folder, named by the box's identifier.
/// What stamps an item asks for the box's edit lock first: without it the `const char*` "not locked" is thrown and
/// nothing has changed.
class ZCBankDir : public ZCBankItem
{
    Q_OBJECT
public:
    explicit ZCBankDir(ZCBankItem* padre = nullptr);
    ~ZCBankDir() override;
    using ZCObjeto::operator=;
    ZCBankDir& operator=(const ZCBankDir&);

    /// Of a root: the box whose bank this is.
    const ZCContenedorMapObjetos* GetCaja() const { return m_caja; }
    void SetCaja(const ZCContenedorMapObjetos* caja) { m_caja = caja; }

    const QList<ZCBankItem*>& GetItems() const { return m_hijos; }
    ZCBankItem* GetItem(const QString& nombre) const;
    /// Names joined by "/", relative to this folder and exact.
    ZCBankItem* GetItemFromPath(const QString& senda) const;
    int GetIndexItem(const ZCBankItem*) const;
    /// Without regard to case.
    bool ExisteItemName(const QString&) const;
    /// Whether the given folder lies anywhere below this one.
    bool EsDescendiente(const ZCBankDir*) const;

    // Without a name nothing is stamped. A name that is taken gets a number.
    ZCBankDir* NewItemDir();
    ZCBankFile* NewItemFile();
    ZCBankDir* NewItemDir(const QString& nombre);
    ZCBankFile* NewItemFile(const QString& nombre);
    void DeleteItem(unsigned int);
    void DeleteAllItems();
    /// Takes a file out, unstamped, and answers what it held.
    QByteArray SacaFichero(const QString& nombre);
    bool MoverItem(int, ZCBankDir* destino);
    void sort();

    // Links are neither followed nor written through, and names that would lead out of a folder are left out.
    /// True when at least one file came in.
    bool ImportDirFromDisco(const QDir&);
    bool ImportFileFromDisco(const QString&);
    /// Into a sub-folder of `carpeta` with this folder's name. Goes on after a failure, and then answers false.
    bool ExportToDisco(const QDir& carpeta, bool soloDiscoCliente) const;
    /// The caller owns the results.
    bool BuscarEnContenidoFiles(const QString& texto, QList<ZCFoundInFile*>&, Qt::CaseSensitivity) const;
    bool ReemplazarEnContenidoFiles(const QString& texto, QList<ZCFoundInFile*>&, Qt::CaseSensitivity,
                                    const QString& nuevo);
    void MigracionFormato8_MarcarItemsSalvablesOnDiskClient();

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream& s) const override { SaveBinary(s, nullptr); }
    /// With one more file at the end.
    void SaveBinary(QDataStream&, const ZCBankFile* otro) const;

private:
    QString NombreLibreDir(const QString&) const;
    QString NombreLibreFile(const QString&) const;
    bool ImportFile(const QString& ruta, const QString& nombre);
    bool LoadBinary(QDataStream&, int profundidad);

    const ZCContenedorMapObjetos* m_caja = nullptr;
    QList<ZCBankItem*> m_hijos;
};
