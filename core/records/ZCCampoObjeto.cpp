#include "core/records/ZCCampoObjeto.h"

void ZCCampoObjeto::SetContenido(const ZCBuffer&) {}
void ZCCampoObjeto::GetTexto(QString&) const {}
void ZCCampoObjeto::GetTextoPlano(QString&) const {}
QImage ZCCampoObjeto::GetImage() const { return {}; }
void ZCCampoObjeto::SetTexto(const QString&) {}
void ZCCampoObjeto::SetImage(const QImage&, const char*) {}
void ZCCampoObjeto::CalculaPrefijo(int, int, QString&) {}
bool ZCCampoObjeto::LoadBinary(QDataStream&) { return {}; }
void ZCCampoObjeto::SaveBinary(QDataStream&) const {}
