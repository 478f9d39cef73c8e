#include "core/records/ZCTabladir.h"

ZCTabladir& ZCTabladir::operator=(const ZCTabladir&) { return *this; }
void ZCTabladir::SetAt(unsigned int, zdir) {}
int ZCTabladir::Add(zdir) { return {}; }
int ZCTabladir::LocalizarDir(zdir) const { return {}; }
bool ZCTabladir::Contiene(zdir) const { return {}; }
void ZCTabladir::RemoveAt(unsigned int, unsigned int) {}
void ZCTabladir::Recortar(unsigned int, unsigned int) {}
void ZCTabladir::Invertir() {}
void ZCTabladir::LiberarAllBloques() {}
unsigned int ZCTabladir::Cruzar(const ZCTabladir&) { return {}; }
unsigned int ZCTabladir::Anadir(const ZCTabladir&, bool) { return {}; }
unsigned int ZCTabladir::Quitar(const ZCTabladir&) { return {}; }
void ZCTabladir::SetOrdenado(bool) {}
bool ZCTabladir::LoadBinary(QDataStream&) { return {}; }
void ZCTabladir::SaveBinary(QDataStream&) const {}
void ZCTabladir::OlvidaIndice() {}
