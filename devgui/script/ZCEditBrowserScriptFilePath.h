#pragma once

#include "basegui/editors/ZLineEditBrowser.h"

class ZCMapCaja;

/// The path of a script in the bank of a box. It is typed as it is stored, until there is a window to choose it from.
class ZCEditBrowserScriptFilePath : public ZLineEditBrowser
{
    Q_OBJECT
public:
    explicit ZCEditBrowserScriptFilePath(const ZCMapCaja* caja, QWidget* parent = nullptr);

    void SetPath(const QString& path);
    QString GetPath() const;
};
