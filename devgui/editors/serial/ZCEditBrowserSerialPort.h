#pragma once

#include "basegui/editors/ZLineEditBrowser.h"

class ZCMapObjeto;

/// The settings of a serial port. For now they are typed as they are stored.
class ZCEditBrowserSerialPort : public ZLineEditBrowser
{
    Q_OBJECT
public:
    explicit ZCEditBrowserSerialPort(QWidget* parent = nullptr);

    void Init(const ZCMapObjeto* dispositivo, const QString& configuracion);
    QString GetConfiguracion() const { return text(); }

    int m_nPlataforma = 0; ///< 1 Windows, 2 POSIX
};
