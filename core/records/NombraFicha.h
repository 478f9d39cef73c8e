#pragma once

#include <QString>

class ZCRegistro;

/// "La ficha 000012 de Facturas", with the codes of those under which it is filed.
QString NombraFicha(const ZCRegistro&);
