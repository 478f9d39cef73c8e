#pragma once

#include <QByteArray>

class ZCMapCaja;

/// The stream in which a box has come, with the password that the box has now. Empty when it has come in an older
/// format.
QByteArray FlujoConPassword(const QByteArray& flujo, const ZCMapCaja&);
