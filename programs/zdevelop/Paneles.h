#pragma once

class ZCMainWindowDevelop;

/// Makes the panels around the pages, connected to the window.
void CreaPaneles(ZCMainWindowDevelop&);
