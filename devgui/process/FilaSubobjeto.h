#pragma once

#include <QVariant>

#include <functional>

class ZCFormula;
class ZCIdentificadorRef;
class ZCMapObjeto;

// What the lists of sub-objects have in common. Each is told cell by cell; what is not told is empty.

/// The icon of whose path `pon` says.
QVariant IconoDeParte(const std::function<void(QString&)>& pon);
/// A formula with the names of boxes, or the object's name when it has none.
QString ContenidoONombre(const ZCMapObjeto*, const ZCFormula& contenido);
/// " (a, b)"
QString Pareja(int a, int b);
QVariant TextoRef(const ZCIdentificadorRef&);
