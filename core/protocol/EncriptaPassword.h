#pragma once

#include <QByteArray>
#include <QString>

/// What travels in place of a password and what an account keeps: 40 lower-case hexadecimal digits. An empty password
/// has a digest of its own. Whoever knows the digest can log in with it: it is never shown and never logged.
QByteArray EncriptaPassword(const QString& password);
