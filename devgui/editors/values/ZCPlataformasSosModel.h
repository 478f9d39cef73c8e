#pragma once

#include "basegui/models/ZCTreeModel.h"
#include "core/script/ZSysInfo.h"

/// Platforms, their groups and their operating systems. Each row stands for a code: of one system or of many.
class ZCPlataformasSosModel : public ZCTreeModel
{
    Q_OBJECT
public:
    /// With `conTodas` a row for every platform stands above the others.
    ZCPlataformasSosModel(bool conTodas, QObject* parent = nullptr);

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;
    /// -1 for an invalid index.
    ZSysInfo::ePlatformSO GetPlatformSO(const QModelIndex&) const;
    QModelIndex GetIndexPlatformSO(ZSysInfo::ePlatformSO so) const { return BuscaSoEn(GetRoot(), so); }
    QModelIndex BuscaSoEn(ZCTreeItem* desde, ZSysInfo::ePlatformSO so) const;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum ENodo { NodoTodas = 0, NodoPlataforma = 1, NodoGrupo = 2, NodoSO = 3 };
    static int GetCodigo(const ZCTreeItem* item) { return int(reinterpret_cast<qintptr>(item->GetData())); }
    static ZSysInfo::ePlatform GetPlataforma(const ZCTreeItem*);
    void Anade(ZCTreeItem* padre, int codigo, ENodo nodo) const;

    bool m_conTodas;
};
