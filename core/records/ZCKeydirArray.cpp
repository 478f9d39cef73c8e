#include "core/records/ZCKeydirArray.h"

void ZCKeydirArray::Ordenar(const std::function<void(int)>&) {}
zdir ZCKeydirArray::GetDir(unsigned int) const { return {}; }
char* ZCKeydirArray::Add() { return {}; }
void ZCKeydirArray::Add(const char*) {}
void ZCKeydirArray::Add(const char*, zdir) {}
void ZCKeydirArray::LlenaTabladir(ZCTabladir*) const {}
bool ZCKeydirArray::LoadBinary(QDataStream&) { return {}; }
void ZCKeydirArray::SaveBinary(QDataStream&) const {}
