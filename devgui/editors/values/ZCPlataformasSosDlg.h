#pragma once

#include "basegui/app/ZCDialog.h"
#include "core/script/ZSysInfo.h"

class ZCPlataformasSosModel;
class ZCTreeView;

/// A platform, a group of systems or one operating system is chosen.
class ZCPlataformasSosDlg : public ZCDialog
{
    Q_OBJECT
public:
    explicit ZCPlataformasSosDlg(QWidget* parent = nullptr);

    void SetPlatformSOSelect(ZSysInfo::ePlatformSO);
    /// Until one is chosen, that which was given, also when it is not in the tree.
    ZSysInfo::ePlatformSO GetPlatformSOSelect() const;

private:
    ZCPlataformasSosModel* m_modelo;
    ZCTreeView* m_arbol;
    ZSysInfo::ePlatformSO m_dada = ZSysInfo::OsUnknow;
};
