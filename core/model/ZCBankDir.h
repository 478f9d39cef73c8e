#pragma once

#include "core/model/ZCBankFile.h"

#include <QDir>

/// A folder of the bank; it owns its files and sub-folders. A box has one root folder, named by the box's identifier.
class ZCBankDir : public ZCBankItem
{
    Q_OBJECT
public:
    explicit ZCBankDir(ZCBankItem* padre = nullptr);
    ~ZCBankDir() override;
    using ZCObjeto::operator=;
    ZCBankDir& operator=(const ZCBankDir&);

    const QList<ZCBankItem*>& GetItems() const { return m_hijos; }
    ZCBankItem* GetItem(const QString& nombre) const;
    ZCBankItem* GetItemFromPath(const QString& senda) const;
    int GetIndexItem(const ZCBankItem*) const;
    bool ExisteItemName(const QString&) const;
    bool EsDescendiente(const ZCBankDir*) const;

    ZCBankDir* NewItemDir();
    ZCBankFile* NewItemFile();
    ZCBankDir* NewItemDir(const QString& nombre);
    ZCBankFile* NewItemFile(const QString& nombre);
    void DeleteItem(unsigned int);
    void DeleteAllItems();
    bool MoverItem(int, ZCBankDir* destino);
    void sort();

    bool ImportDirFromDisco(const QDir&);
    bool ImportFileFromDisco(const QString&);
    bool ExportToDisco(const QDir&, bool soloDiscoCliente) const;
    bool BuscarEnContenidoFiles(const QString& texto, QList<ZCFoundInFile*>&, Qt::CaseSensitivity) const;
    bool ReemplazarEnContenidoFiles(const QString& texto, QList<ZCFoundInFile*>&, Qt::CaseSensitivity, const QString& nuevo);
    void MigracionFormato8_MarcarItemsSalvablesOnDiskClient();

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

private:
    QList<ZCBankItem*> m_hijos;
};
