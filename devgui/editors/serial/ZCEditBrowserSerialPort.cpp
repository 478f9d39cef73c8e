#include "devgui/editors/serial/ZCEditBrowserSerialPort.h"

ZCEditBrowserSerialPort::ZCEditBrowserSerialPort(QWidget* parent) : ZLineEditBrowser(parent, false)
{
    ShowButton(false);
}

void ZCEditBrowserSerialPort::Init(const ZCMapObjeto*, const QString& configuracion) { setText(configuracion); }

#include "moc_ZCEditBrowserSerialPort.cpp"
