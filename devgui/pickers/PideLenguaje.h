#pragma once

#include "core/model/emi.h"

class QWidget;

/// In which language a new process or event handler is written, which cannot be changed later. 0 without a question for
/// all other kinds, -1 when nobody has chosen.
int PideLenguaje(EMITipoMapObjeto, QWidget* parent);
