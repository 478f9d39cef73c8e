#include "core/records/ZCRegistro.h"

#include "core/formula/ZCCalculador.h"

struct ZCRegistro::Claves
{
};

ZCRegistro::ZCRegistro(const ZCMapObjeto* tabla) : m_diseno(ZCDisenoTabla::De(tabla)) {}
ZCRegistro::ZCRegistro(const ZCDisenoTabla::Puntero& diseno) : m_diseno(diseno) {}
ZCRegistro::ZCRegistro(const ZCRegistro& otro) : m_diseno(otro.m_diseno) {}
ZCRegistro& ZCRegistro::operator=(const ZCRegistro&) { return *this; }
ZCRegistro::~ZCRegistro() = default;
void ZCRegistro::Init(bool) {}
void ZCRegistro::SetBuffer(const QByteArray&) {}
void ZCRegistro::SetBufferOnlyNew(const QByteArray&) {}
void ZCRegistro::SetBufferOnlyVie(const QByteArray&) {}
bool ZCRegistro::IsEmpty() const { return {}; }
bool ZCRegistro::IsEmpty(int) const { return {}; }
bool ZCRegistro::HaCambiado(int) const { return {}; }
void ZCRegistro::ClearCampo(int) {}
bool ZCRegistro::IncrementaCampo(int) { return {}; }
void ZCRegistro::GetCampo(int, QString&) const {}
void ZCRegistro::GetCampo(int, ZCDecimal&) const {}
void ZCRegistro::GetCampo(int, QDate&) const {}
void ZCRegistro::GetCampo(int, QTime&) const {}
void ZCRegistro::GetCampo(int, QDateTime&) const {}
void ZCRegistro::GetCampo(int, bool&) const {}
void ZCRegistro::GetCampo(int, ZCDato&) const {}
void ZCRegistro::GetCampo(int, QVariant&) const {}
void ZCRegistro::GetCampo(int, QString&, const QString&) const {}
void ZCRegistro::GetOldCampo(int, ZCDato&) const {}
void ZCRegistro::SetCampo(int, const QString&) {}
void ZCRegistro::SetCampo(int, const ZCDecimal&) {}
void ZCRegistro::SetCampo(int, const QDate&) {}
void ZCRegistro::SetCampo(int, const QTime&) {}
void ZCRegistro::SetCampo(int, const QDateTime&) {}
void ZCRegistro::SetCampo(int, bool) {}
void ZCRegistro::SetCampo(int, const ZCDato&) {}
void ZCRegistro::SetCampo(int, const QVariant&) {}
void ZCRegistro::GetCampoBuffer(int, QByteArray&) const {}
void ZCRegistro::SetCampoFromBuffer(int, const QByteArray&) {}
bool ZCRegistro::GetCampoCodigo(QString&) const { return {}; }
bool ZCRegistro::GetCampoNombre(QString&) const { return {}; }
int ZCRegistro::SetCampoCodigo(const QString&) { return {}; }
int ZCRegistro::SetCampoCodigo(const ZCDato&) { return {}; }
void ZCRegistro::GetCampoParte(int, int, ZCDato&) const {}
void ZCRegistro::GetCampoParte(int, int, QString&) const {}
bool ZCRegistro::IsEmptyCampoParte(int, int) const { return {}; }
int ZCRegistro::CalcularClaves(int) { return {}; }
int ZCRegistro::CalcularVieClaves(int) { return {}; }
ZCKeydirArray* ZCRegistro::GetKeydirArray(int) { return {}; }
ZCKeydirArray* ZCRegistro::GetVieKeydirArray(int) { return {}; }
bool ZCRegistro::CalcularModClaves(int, int*, int*) { return {}; }
bool ZCRegistro::HayCondicionParaIndexar(int) const { return {}; }
bool ZCRegistro::CumpleCondicionParaIndexar(int, bool) const { return {}; }
int ZCRegistro::GetKeylenIndice(int) const { return {}; }
ZCCampoObjeto* ZCRegistro::NewCampoObjeto(const ZCIdentificadorPrimario&) { return {}; }
void ZCRegistro::SetUnmodifiedAllCampoObjetos() {}
bool ZCRegistro::LoadBinary(QDataStream&) { return {}; }
void ZCRegistro::SaveBinary(QDataStream&) const {}
bool ZCRegistro::IsModifiedAlgunCampoObjeto() const { return {}; }
