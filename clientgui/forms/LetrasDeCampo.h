#pragma once

#include "basegui/editors/ZCLetras.h"

class QString;
class ZCDato;
class ZCMapObjeto;

/// What editors of text let people write for a field; all for a field of texts without end, and for none.
ZCLetras LetrasDeCampo(const ZCMapObjeto* campo);
/// Makes the value of the field of what has been written for it in an editor of text or in a page. The reason, as a
/// sentence, when there is none.
QString HazValorDeCampo(const ZCMapObjeto* campo, ZCDato& escrito);

/// What is told to who wants to store a text that is no value for its field.
QString FraseIlegible(QString texto, const QString& campo, const QString& motivo);
