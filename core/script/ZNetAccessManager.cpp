#include "core/script/ZNetAccessManager.h"

#include "core/values/ZCNetworkAccessManager.h"

#include <QPointer>

static QPointer<ZNetAccessManager> g_managerDeScripts;

ZNetAccessManager::ZNetAccessManager(QObject* padre) : QObject(padre), m_manager(new ZCNetworkAccessManager(this)) {}

void SetNetAccessManagerForJavaScript(ZNetAccessManager* manager) { g_managerDeScripts = manager; }

ZNetAccessManager* GetNetAccessManagerForJavaScript() { return g_managerDeScripts; }

#include "moc_ZNetAccessManager.cpp"
