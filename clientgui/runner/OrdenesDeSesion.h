#pragma once

class QWidget;
class ZCMainSucursalRun;

// Commands that views and the main window carry out alike. `ventana` is the one in front, over which they ask.

void MuestraCacheDeFichas(QWidget* ventana);
void CambiaPassword(const ZCMainSucursalRun&, QWidget* ventana);
