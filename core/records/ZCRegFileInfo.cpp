#include "core/records/ZCRegFileInfo.h"

void ZCRegFileInfo::CalculaFilename(unsigned char, const QString&, QString&) {}
bool ZCRegFileInfo::LoadBinary(QDataStream&) { return {}; }
void ZCRegFileInfo::SaveBinary(QDataStream&) const {}
