#pragma once

#include <QObject>

class ZCNetworkAccessManager;

/// The network manager that scripts share with the program. The program makes it and says so; without one scripts have
/// no network.
class ZNetAccessManager : public QObject
{
    Q_OBJECT
public:
    explicit ZNetAccessManager(QObject* padre = nullptr);

    ZCNetworkAccessManager* GetManager() const { return m_manager; }

private:
    ZCNetworkAccessManager* m_manager;
};

/// Not owned. A manager that is destroyed is forgotten.
void SetNetAccessManagerForJavaScript(ZNetAccessManager*);
/// Null when there is none.
ZNetAccessManager* GetNetAccessManagerForJavaScript();
