/*
 * Declares a line editor that holds one code, for a platform, a group or a single system, and
 * shows its description; the button opens the choice.
 */
#pragma once

#include "basegui/editors/ZLineEditBrowser.h"
#include "core/script/ZSysInfo.h"

/// The platform or operating system to which something applies.
class ZCEditBrowserPlataformasSos : public ZLineEditBrowser
{
    Q_OBJECT
public:
    explicit ZCEditBrowserPlataformasSos(QWidget* parent = nullptr);

    void setEso(ZSysInfo::ePlatformSO);
    ZSysInfo::ePlatformSO getEso() const { return m_so; }
    QString GetDescripcion() const { return ZSysInfo::GetSOStringSelection(m_so); }

protected:
    void onPressBrowser() override;

private:
    ZSysInfo::ePlatformSO m_so = ZSysInfo::OsUnknow;
};
