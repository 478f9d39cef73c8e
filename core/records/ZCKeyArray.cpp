#include "core/records/ZCKeyArray.h"

void ZCKeyArray::Add(const QByteArray&) {}
bool ZCKeyArray::Contiene(const QByteArray&, int*) const { return {}; }
void ZCKeyArray::RemoveKeys(const ZCKeyArray&) {}
void ZCKeyArray::RemoveAll() {}
bool ZCKeyArray::LoadBinary(QDataStream&) { return {}; }
void ZCKeyArray::SaveBinary(QDataStream&) const {}
