#pragma once

#include <QStringList>

class ZCIdentificadorPrimario;
class ZCMapObjeto;

// What becomes of what people write in a control or field, asked by whoever offers it for writing.

/// Whether people write or choose a value in a control of this type, unless it is closed to them.
bool SeEscribeEnControl(const ZCMapObjeto* control);
/// Whether what people write or choose in the control is kept: stored with the record or in a variable, or read by an
/// event or script of the form, which names the control. Not kept is what is computed, and what belongs to a record
/// behind a link, unless that record itself is chosen here. Always false where nothing can be
/// written; "Sólo lectura" and conditions are no matter here.
bool GuardaLoEscritoControl(const ZCMapObjeto* control);
/// Whether people find a record of the table by what they write of this field, so that it can be chosen behind a link:
/// an index begins with the field, or the record is looked for among those below its parent.
bool SeBuscaPor(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& campo);
/// Whether the control shows something of a linked record by which people do not choose that: its code, its name, or
/// the key that the link stores. Whoever corrected a telephone number there would link to somebody else.
bool SoloMuestraEnlazada(const ZCMapObjeto* control);

/// Whether the records of a table add up in the field of another one. `soloSiDa` leaves out those that only take away.
bool SumaEnCampo(const ZCMapObjeto* tabla, const ZCMapObjeto* campo, bool soloSiDa = false);
/// The table whose records add up in the field, in any loaded box; null when none do. People may write there what a
/// record begins with, but whoever gives one value to many records takes away their sums.
const ZCMapObjeto* GetTablaQueSumaCampo(const ZCMapObjeto* campo, bool soloSiDa = false);
/// Whether the field's formula or such records write it: what somebody writes there would go again, or stay in the sum.
bool SeEscribeSoloCampo(const ZCMapObjeto* campo);
/// The names of the loaded forms that show the field and always keep it closed, as the wizard does while it is
/// computed.
QStringList GetFormulariosQueCierran(const ZCMapObjeto* campo);
/// The names of those in which people write the day of the field, or its hour, and nobody writes the other half.
QStringList GetFormulariosConMedioMomento(const ZCMapObjeto* campo);
