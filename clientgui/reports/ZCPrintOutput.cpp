#include "clientgui/reports/ZCPrintOutput.h"

#include "moc_ZCPrintOutput.cpp"
