#pragma once

#include "devgui/shell/ZCDlgServerConnect.h"

/// The login of the development environment. The server's solutions are handed to the box store.
class ZCDlgServerConnectDev : public ZCDlgServerConnect
{
    Q_OBJECT
public:
    ZCDlgServerConnectDev(const QString& servidor, const QString& usuario, QWidget* parent);

    quint16 doConectar() override;
};
