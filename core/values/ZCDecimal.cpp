#include "core/values/ZCDecimal.h"

#include <QString>
#include <QByteArray>
#include <QDataStream>

ZCDecimal::ZCDecimal(double) {}
ZCDecimal::ZCDecimal(const char*) {}
ZCDecimal& ZCDecimal::operator=(const QString&) { return *this; }
void ZCDecimal::setFromCharPointer(const char*) {}
void ZCDecimal::setFromByteArray(const QByteArray&) {}
void ZCDecimal::setFromString(const QString&) {}
ZCDecimal ZCDecimal::operator+(const ZCDecimal&) const { return {}; }
ZCDecimal ZCDecimal::operator-(const ZCDecimal&) const { return {}; }
ZCDecimal ZCDecimal::operator*(const ZCDecimal&) const { return {}; }
ZCDecimal ZCDecimal::operator/(const ZCDecimal&) const { return {}; }
ZCDecimal ZCDecimal::operator%(const ZCDecimal&) const { return {}; }
ZCDecimal ZCDecimal::operator-() const { return {}; }
bool ZCDecimal::operator==(const ZCDecimal&) const { return {}; }
bool ZCDecimal::IsZero() const { return {}; }
qint32 ZCDecimal::toInt32() const { return {}; }
quint32 ZCDecimal::toUInt32() const { return {}; }
qint64 ZCDecimal::toInt64() const { return {}; }
quint64 ZCDecimal::toUInt64() const { return {}; }
float ZCDecimal::toFloat() const { return {}; }
double ZCDecimal::toDouble() const { return {}; }
QString ZCDecimal::toString() const { return {}; }
QString ZCDecimal::toString(int, bool) const { return {}; }
void ZCDecimal::toByteArray(QByteArray&) const {}
int ZCDecimal::Compara(const ZCDecimal&) const { return {}; }
ZCDecimal abs(const ZCDecimal&) { return {}; }
ZCDecimal modf(const ZCDecimal&, ZCDecimal*) { return {}; }
ZCDecimal fmod(const ZCDecimal&, const ZCDecimal&) { return {}; }
ZCDecimal pow(const ZCDecimal&, const ZCDecimal&) { return {}; }
ZCDecimal exp(const ZCDecimal&) { return {}; }
ZCDecimal sqrt(const ZCDecimal&) { return {}; }
ZCDecimal log(const ZCDecimal&) { return {}; }
ZCDecimal log10(const ZCDecimal&) { return {}; }
ZCDecimal logB(const ZCDecimal&) { return {}; }
QDataStream& operator<<(QDataStream& s, const ZCDecimal&) { return s; }
QDataStream& operator>>(QDataStream& s, ZCDecimal&) { return s; }
void InitDecimalContext() {}
