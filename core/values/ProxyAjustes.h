#pragma once

#include <QNetworkProxy>

/// The proxy of the running program's settings (group "proxy"); Qt's default proxy when they define none. The password
/// comes from the user's credential store, which is asked once and only when the proxy has a user.
QNetworkProxy GetProxyAjustes();

/// Keeps the proxy's password in the credential store. Without a running store it is known until the program ends and
/// the result is false: it is never written in clear text, and what an earlier version wrote so is deleted.
bool SetPasswordProxy(const QString& password);
