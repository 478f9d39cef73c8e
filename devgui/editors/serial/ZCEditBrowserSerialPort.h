#pragma once

#include "basegui/editors/ZLineEditBrowser.h"

class ZCMapObjeto;

/// The settings of a serial device, shown in words and chosen in a dialog.
class ZCEditBrowserSerialPort : public ZLineEditBrowser
{
    Q_OBJECT
public:
    explicit ZCEditBrowserSerialPort(QWidget* parent = nullptr);

    void Init(const ZCMapObjeto* dispositivo, const QString& configuracion);
    const QString& GetConfiguracion() const { return m_configuracion; }

    int m_plataforma = 0; ///< 1 Windows, 2 POSIX

protected:
    void onPressBrowser() override;

private:
    const ZCMapObjeto* m_objeto = nullptr;
    QString m_configuracion;
};
