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
    /// -1, every platform, when nothing is chosen.
    ZSysInfo::ePlatformSO GetPlatformSOSelect() const;

private:
    ZCPlataformasSosModel* m_modelo;
    ZCTreeView* m_arbol;
};
