/*
 * Opens the dialog on the record caches, which blocks in exec() until it is closed, and the
 * password change, which works on the session's own server.
 */
#include "clientgui/runner/OrdenesDeSesion.h"

#include "clientgui/session/ZCMainSucursalRun.h"
#include "clientgui/session/background/ZCCachesRegistrosDlg.h"
#include "devgui/shell/ZCCambiarPasswordDlg.h"

void MuestraCacheDeFichas(QWidget* ventana) { ZCCachesRegistrosDlg(ventana).exec(); }

void CambiaPassword(const ZCMainSucursalRun& sucursal, QWidget* ventana)
{
    DoCambiarContrasenaUsuario(QString(), sucursal.GetServidor(), sucursal.GetEnganche(), true, ventana, QString(),
                               nullptr);
}
