#include "core/records/ZCDisenoTabla.h"

ZCDisenoTabla::Puntero ZCDisenoTabla::De(const ZCMapObjeto* tabla) { return std::make_shared<const ZCDisenoTabla>(tabla); }
void ZCDisenoTabla::Olvida(const ZCMapObjeto*) {}
ZCDisenoTabla::ZCDisenoTabla(const ZCMapObjeto* tabla) : m_tabla(tabla) {}
int ZCDisenoTabla::PosicionIndice(const ZCIdentificadorPrimario&) const { return -1; }
bool ZCDisenoTabla::EsSubmaestro() const { return false; }
