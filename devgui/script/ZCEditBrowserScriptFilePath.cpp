#include "devgui/script/ZCEditBrowserScriptFilePath.h"

ZCEditBrowserScriptFilePath::ZCEditBrowserScriptFilePath(const ZCMapCaja*, QWidget* parent) : ZLineEditBrowser(parent)
{
    ShowButton(false);
}

void ZCEditBrowserScriptFilePath::SetPath(const QString& path) { setText(path); }
QString ZCEditBrowserScriptFilePath::GetPath() const { return text(); }

#include "moc_ZCEditBrowserScriptFilePath.cpp"
