#pragma once

class ZCMainWindowDevelop;

/// Makes the menus and the toolbar.
void CreaOrdenes(ZCMainWindowDevelop&);
