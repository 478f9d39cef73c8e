#pragma once

#include <QFont>
#include <QVariant>

class ZCMapObjeto;
class ZCMapCaja;
class ZCView;

// How trees and lists of the explorer show what they have in common.

/// A trigger says when it runs; everything else has its identifier.
QString GetTituloObjeto(const ZCMapObjeto*);
/// Identifier and name in the first two columns, the icon of the kind, and italics for a point of insertion.
QVariant DatoObjeto(const ZCMapObjeto*, int columna, int role);
/// Whether they can be typed there.
bool SeEscribeObjeto(const ZCMapObjeto*, int columna);
/// One undo step, which all views but that one hear of. False when nothing has changed.
bool EscribeObjeto(ZCMapObjeto*, int columna, const QString& texto, ZCView* quien = nullptr);
QIcon GetIconoCaja(const ZCMapCaja*, int tamano = 0);
QFont FuenteNegrita();
/// A fixed colour as it can be read on the program's present palette: black becomes its text, others are mixed with it
/// on dark desktops.
QColor ColorLegible(const QColor&);
