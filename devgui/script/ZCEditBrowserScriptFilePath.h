#pragma once

#include "basegui/editors/ZLineEditBrowser.h"

class ZCMapCaja;

/// The path of a script in the bank of a box, chosen from there. It is shown as people call the boxes.
class ZCEditBrowserScriptFilePath : public ZLineEditBrowser
{
    Q_OBJECT
public:
    explicit ZCEditBrowserScriptFilePath(const ZCMapCaja* caja, QWidget* parent = nullptr);

    void SetPath(const QString& path);
    /// As it is stored.
    const QString& GetPath() const { return m_path; }

protected:
    void onPressBrowser() override;

private:
    const ZCMapCaja* m_caja;
    QString m_path;
};
