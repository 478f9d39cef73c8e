#pragma once

#include <QString>

class ZCFicha;
class ZCRegistro;

/// The code of a record behind those under which it is filed: "12-3". Empty for a new one.
QString GetCodigos(const ZCRegistro&);
/// "La ficha 000012 de Facturas", with the codes of those under which it is filed; or with the number that people know.
QString NombraFicha(const ZCRegistro&);
/// "Cliente 000012 (Café Central)", for questions about it, by the same: as it is stored, whatever is being typed. Of a
/// new one only the kind.
QString IdentificaFicha(const ZCRegistro&);
/// Who stands in a link, or what the item of a fixed list is called: people know no codes. Empty in other fields.
QString GetNombreEnlazado(ZCFicha&, int campo);
