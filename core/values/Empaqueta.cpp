#include "core/values/Empaqueta.h"

#include <QDateTime>
#include <QString>

void Empaqueta40(const QString&, char*, int) {}
void Empaqueta64(const QString&, char*, int) {}
void Empaqueta128(const QString&, char*, int) {}
void Empaqueta256(const QString&, char*, int) {}
void EmpaquetaLatin1(const QString&, char*, int) {}
void EmpaquetaUtf16(const QString&, char*, int) {}
void Desempaqueta40(QString&, const char*, int) {}
void Desempaqueta64(QString&, const char*, int) {}
void Desempaqueta128(QString&, const char*, int) {}
void Desempaqueta256(QString&, const char*, int) {}
void DesempaquetaLatin1(QString&, const char*, int) {}
void DesempaquetaUtf16(QString&, const char*, int) {}
void EmpaquetaNumero(int, char*, int) {}
void EmpaquetaNumero(unsigned int, char*, int) {}
void EmpaquetaNumero(long long, char*, int) {}
void EmpaquetaNumero(unsigned long long, char*, int) {}
void DesempaquetaNumero(int&, const char*, int) {}
void DesempaquetaNumero(unsigned int&, const char*, int) {}
void DesempaquetaNumero(long long&, const char*, int) {}
void DesempaquetaNumero(unsigned long long&, const char*, int) {}
void EmpaquetaNumero(const ZCDecimal&, char*, int, int, bool) {}
void DesempaquetaNumero(ZCDecimal&, const char*, int, int, bool) {}
void EmpaquetaFecha(const QDate&, char*) {}
void EmpaquetaHora(const QTime&, char*) {}
void EmpaquetaDateTime(const QDateTime&, char*) {}
void DesempaquetaFecha(QDate&, const char*) {}
void DesempaquetaHora(QTime&, const char*) {}
void DesempaquetaDateTime(QDateTime&, const char*) {}
int GetCodeCharAlfa40(QChar) { return {}; }
int GetCodeCharAlfa64(QChar) { return {}; }
int GetCodeCharAlfa128(QChar) { return {}; }
int GetCodeCharAlfa256(QChar) { return {}; }
QChar GetCharAlfa40(int) { return {}; }
QChar GetCharAlfa64(int) { return {}; }
QChar GetCharAlfa128(int) { return {}; }
QChar GetCharAlfa256(int) { return {}; }
bool IsCharDelSet(int, const QString&) { return {}; }
int GetFirstCharDelSet(int, const QString&) { return {}; }
void AjustaStringToAlfa40(QString&) {}
void AjustaStringToAlfa64(QString&) {}
void AjustaStringToAlfa128(QString&) {}
void AjustaStringToAlfa256(QString&) {}
