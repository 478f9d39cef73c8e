#include "clientgui/session/ZCMainSucursalRunData.h"

bool ZCMainSucursalRunData::RegenerarIndicesTabla(const ZCIdentificadorPrimario&, bool, QWidget*) { return false; }
bool ZCMainSucursalRunData::RegenerarDatosTabla(const ZCIdentificadorPrimario&, bool, QWidget*) { return false; }
bool ZCMainSucursalRunData::RegenerarIndiceComplejo(const ZCIdentificadorPrimario&, bool, QWidget*) { return false; }
