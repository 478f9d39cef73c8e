#pragma once

#include "basegui/editors/ZCLetras.h"
#include "core/kinds/Campo.h"

class ZCDato;
class ZCEditFechaHora;

// What has been written becomes a value: the way back from `TextoVisible`.

/// Who has written it: "1.000" is a thousand for a person whose language has it so, and may be one for a program.
enum class EEscribe { persona, programa };

/// Makes a value of the type of what has been written; a text is one as it stands. The reason, as a sentence, when
/// there is none.
QString HazValor(EMITipoCampo tipo, int decimales, ZCDato& escrito, EEscribe quien = EEscribe::persona);
/// The same for a field or a variable, within its limits. Where there is neither, all that is written stays. Over a
/// moment, of which `antes` is the visible text, the day alone or the hour changes that half.
QString HazValorDeCampo(const ZCMapObjeto* campo, ZCDato& escrito, EEscribe quien = EEscribe::persona,
                        const QString& antes = QString());
/// What is written once for many records: the day of a moment alone, or its hour, leaves each the other half. An
/// item of a fixed list may be written as people see it.
QString HazValorParaTodas(const ZCMapObjeto* campo, ZCDato& escrito);

/// An editor of dates refuses those that the field cannot hold.
void PonLimites(ZCEditFechaHora&, const ZCMapObjeto* campo);
/// What editors of text let people write for a field or a variable; all for one of texts without end, and for none.
ZCLetras LetrasDeCampo(const ZCMapObjeto* campo);
/// The same for the path of a file, which is found only as it is called.
ZCLetras LetrasDeSenda(const ZCMapObjeto* campo);
/// What they show of its visible text, so that a person who goes on with it gets the same value.
QString TextoParaTeclear(const ZCMapObjeto* campo, QString visible);

/// What is told to who wants to store a text that is no value for its field. Leaving it empty is no
/// advice: a price would be 0, and a payment of no day.
QString FraseIlegible(QString texto, const QString& campo, const QString& motivo);
