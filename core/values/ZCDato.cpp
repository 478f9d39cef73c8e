#include "core/values/ZCDato.h"

#include <QVariant>
#include <QDataStream>

ZCDato::ZCDato(const QVariant&) {}
int ZCDato::GetTipo() const { return {}; }
ZCDecimal ZCDato::GetValor() const { return {}; }
QString ZCDato::GetTexto() const { return {}; }
QDate ZCDato::GetFecha() const { return {}; }
QTime ZCDato::GetHora() const { return {}; }
QDateTime ZCDato::GetTiempo() const { return {}; }
void ZCDato::GetVariant(QVariant&) const {}
bool ZCDato::IsEmpty() const { return {}; }
void ZCDato::ResetTo(int) {}
void ZCDato::ConvertirAlTipo(int) {}
void ZCDato::SetValorOnly(const ZCDato&) {}
ZCDato& ZCDato::operator++() { return *this; }
ZCDato& ZCDato::operator--() { return *this; }
ZCDato& ZCDato::operator+=(const ZCDato&) { return *this; }
ZCDato& ZCDato::operator-=(const ZCDato&) { return *this; }
ZCDato& ZCDato::operator*=(const ZCDato&) { return *this; }
ZCDato& ZCDato::operator/=(const ZCDato&) { return *this; }
bool ZCDato::operator==(const ZCDato&) const { return {}; }
bool ZCDato::operator!=(const ZCDato&) const { return {}; }
bool ZCDato::operator<(const ZCDato&) const { return {}; }
bool ZCDato::operator<=(const ZCDato&) const { return {}; }
bool ZCDato::operator>(const ZCDato&) const { return {}; }
bool ZCDato::operator>=(const ZCDato&) const { return {}; }
bool ZCDato::LoadBinary(QDataStream&) { return {}; }
void ZCDato::SaveBinary(QDataStream&) const {}
QDataStream& operator<<(QDataStream& s, const ZCDato&) { return s; }
QDataStream& operator>>(QDataStream& s, ZCDato&) { return s; }
QTime StringToTime(const QString&) { return {}; }
