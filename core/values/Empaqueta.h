#pragma once

#include "core/values/ZCDecimal.h"

class QChar;
class QDate;
class QDateTime;
class QString;
class QTime;

/// Field values as bytes of a fixed size, and back. The bytes are the stored format of records and keys. Compared as
/// unsigned bytes they follow the values: texts by the codes of their alphabet, numbers and dates by value, empty dates
/// first, empty times and date-times last.
///
/// `n` is the size of the field in bytes: nothing is read or written beyond it. What an alphabet cannot hold becomes a
/// space, what does not fit is dropped.

/// 40, 64 and 128 put 3 characters into 2 bytes, 4 into 3, 8 into 7, and skip leading spaces. 40 and 64 fold small
/// letters and accents, and leave the bytes of an incomplete last group as they were.
void Empaqueta40(const QString& texto, char* buffer, int n);
void Empaqueta64(const QString& texto, char* buffer, int n);
void Empaqueta128(const QString& texto, char* buffer, int n);
void Empaqueta256(const QString& texto, char* buffer, int n);
void EmpaquetaLatin1(const QString& texto, char* buffer, int n);
void EmpaquetaUtf16(const QString& texto, char* buffer, int n);
void Desempaqueta40(QString& texto, const char* buffer, int n);
void Desempaqueta64(QString& texto, const char* buffer, int n);
void Desempaqueta128(QString& texto, const char* buffer, int n);
void Desempaqueta256(QString& texto, const char* buffer, int n);
void DesempaquetaLatin1(QString& texto, const char* buffer, int n);
void DesempaquetaUtf16(QString& texto, const char* buffer, int n);

/// Big-endian; signed numbers with half the range added. n is at most the size of the number's type.
void EmpaquetaNumero(int numero, char* buffer, int n);
void EmpaquetaNumero(unsigned int numero, char* buffer, int n);
void EmpaquetaNumero(long long numero, char* buffer, int n);
void EmpaquetaNumero(unsigned long long numero, char* buffer, int n);
void DesempaquetaNumero(int& numero, const char* buffer, int n);
void DesempaquetaNumero(unsigned int& numero, const char* buffer, int n);
void DesempaquetaNumero(long long& numero, const char* buffer, int n);
void DesempaquetaNumero(unsigned long long& numero, const char* buffer, int n);
/// The number with that many decimals, the rest cut off, as an integer of at most 16 bytes. The caller sizes the field.
void EmpaquetaNumero(const ZCDecimal& numero, char* buffer, int n, int decimales, bool conSigno);
void DesempaquetaNumero(ZCDecimal& numero, const char* buffer, int n, int decimales, bool conSigno);

/// 3, 3 and 4 bytes. Milliseconds are dropped.
void EmpaquetaFecha(const QDate& fecha, char* buffer);
void EmpaquetaHora(const QTime& hora, char* buffer);
void EmpaquetaDateTime(const QDateTime& tiempo, char* buffer);
void DesempaquetaFecha(QDate& fecha, const char* buffer);
void DesempaquetaHora(QTime& hora, const char* buffer);
void DesempaquetaDateTime(QDateTime& tiempo, const char* buffer);

/// The character's own place in the alphabet, nothing folded; -1 when it is not there.
int GetCodeCharAlfa40(QChar c);
int GetCodeCharAlfa64(QChar c);
int GetCodeCharAlfa128(QChar c);
int GetCodeCharAlfa256(QChar c);
/// The space for a code outside the alphabet.
QChar GetCharAlfa40(int codigo);
QChar GetCharAlfa64(int codigo);
QChar GetCharAlfa128(int codigo);
QChar GetCharAlfa256(int codigo);
/// `alfabeto` is 40, 64, 128 or 256.
bool IsCharDelSet(int alfabeto, const QString& texto);
/// The position of the first character that stands in the alphabet; -1 when none does.
int GetFirstCharDelSet(int alfabeto, const QString& texto);
/// The text as a field of the alphabet would show it, at any length.
void AjustaStringToAlfa40(QString& texto);
void AjustaStringToAlfa64(QString& texto);
void AjustaStringToAlfa128(QString& texto);
void AjustaStringToAlfa256(QString& texto);
