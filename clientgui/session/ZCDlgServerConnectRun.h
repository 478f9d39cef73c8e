#pragma once

#include "devgui/shell/ZCDlgServerConnect.h"

/// The login of the end-user client: it opens a run session.
class ZCDlgServerConnectRun : public ZCDlgServerConnect
{
    Q_OBJECT
public:
    ZCDlgServerConnectRun(const QString& szServidor, const QString& szUsuario, QWidget* parent);

    quint16 doConectar() override;
};

/// Lets the user sign in. Server and user are what is proposed, and with the session's identifier what came of it. When
/// the user gives up, the answer is false and all three stay as they were. `mensaje` says why he is asked.
bool Dlg_And_RemotoRunConectarEnganche(QString& szServidor, QString& szUsuario, QString& szEnganche,
                                       const QString& mensaje = {});
