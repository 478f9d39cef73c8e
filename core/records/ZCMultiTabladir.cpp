#include "core/records/ZCMultiTabladir.h"

ZCMultiTabladir::ZCMultiTabladir(const ZCMultiTabladir&) {}
ZCMultiTabladir& ZCMultiTabladir::operator=(const ZCMultiTabladir&) { return *this; }
ZCTabladir* ZCMultiTabladir::GetTabladir(const ZCIdentificadorPrimario&) { return {}; }
void ZCMultiTabladir::RemoveAll() {}
bool ZCMultiTabladir::LoadBinary(QDataStream&) { return {}; }
void ZCMultiTabladir::SaveBinary(QDataStream&) const {}
