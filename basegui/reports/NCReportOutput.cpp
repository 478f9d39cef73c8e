#include "basegui/reports/NCReportOutput.h"

#include "moc_NCReportOutput.cpp"
