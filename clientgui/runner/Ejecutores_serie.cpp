/*
 * Opens the serial port settings of a device in a modal dialog and tells the run whether the user
 * accepted; without interface or device the answer is false.
 */
#include "core/model/ZCMapObjeto.h"
#include "core/process/CursorNormal.h"
#include "core/process/Ejecutores.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/serial/ZCDlgConfigSerialPort.h"

#include <QPointer>

/// The user says on which port of his computer a device is, and how it speaks.
static void SerialPortConfigurar(ZCPaso& paso)
{
    const ZCMapObjeto* objeto =
        paso.procesador.HayInterfaz() ? GetEstibador()->GetObjeto(moDispositivoSerie, paso.ref(1)) : nullptr;
    bool aceptado = false;
    if (objeto) {
        const EnDialogo enDialogo(paso.procesador);
        // The parent may be destroyed while the dialog is open and take it along; the pointer is
        // then null and the delete does nothing.
        const QPointer<ZCDlgConfigSerialPort> dialogo(
            new ZCDlgConfigSerialPort(objeto, paso.principal().m_pParentWidget));
        aceptado = dialogo->exec() == QDialog::Accepted;
        delete dialogo;
    }
    paso.escribe(2, aceptado);
}

static const RegistraEjecutores puertosSerie({{ejSoloCliente, ciSerialPortConfigurar, SerialPortConfigurar}});
