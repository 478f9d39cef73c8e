#pragma once

#include "core/kinds/Campo.h"
#include "core/values/ZCDato.h"

// How one value becomes the bytes of a field or of a part of a key, and how values are converted on the way. All bytes
// are written.

__extension__ typedef __int128 i128;

/// Dates and times in the ISO form, which reads back wherever the record goes.
QString TextoDeValor(const ZCDato&);
/// Dates and times by a format of Qt's, null ones as an empty text; everything else as above.
QString TextoConFormato(const ZCDato&, const QString& formato);
/// A number that is not zero, or a text that begins as "sí", "true", "verdadero" or "yes" do.
bool EsCierto(const ZCDato&);

/// In the alphabet of a text field. The last group of characters is cut where the bytes end.
void EmpaquetaTextoCampo(EMITipoCampo tipo, const QString& texto, char* destino, int n);
QString DesempaquetaTextoCampo(EMITipoCampo tipo, const char* bytes, int n);

/// The stored whole number of a value with its decimals, cut to the limits; false for what is no number.
bool EnteroDeNumero(const ZCDecimal& numero, int decimales, i128 minimo, i128 maximo, i128& entero);
ZCDecimal DesempaquetaNumeroCampo(const char* bytes, int n, int decimales, bool signo);
/// What fits into that many bytes: the largest number, of which the smallest is the opposite, or 0 without a sign.
i128 MaximoEntero(int bytes, bool signo);
void EmpaquetaEntero(i128 entero, bool signo, char* destino, int n);

// Null values, and those that the bytes cannot hold, leave zeros; a null time has bytes of its own.
void EmpaquetaFechaCampo(const QDate& fecha, char* destino);
void EmpaquetaTiempoCampo(const QDateTime& tiempo, char* destino);
