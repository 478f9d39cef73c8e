#pragma once

#include "core/records/ZCDisenoTabla.h"

/// How many characters a field of letters and digits takes.
int GetAnchoCodigo(const ZCDisenoTabla::Campo&);

/// How a field of letters and digits counts on: in base 36, over `ancho` characters. Behind the last code of these, and
/// in their order, come longer ones, as far as the field takes them: Z0 behind Z.
bool SiguienteCodigo(const ZCDisenoTabla::Campo&, int ancho, QString& codigo, unsigned int pasos);
