#pragma once

#include "core/protocol/LlamadaZatp.h"

/// For commands that may send progress: right before a refusal comes as its text what the server tells of that. It is
/// in `MotivoDeRegla` then, as for a refusal of this program. `ficha`: of which record, as people call it.
unsigned short PideConMotivo(LlamadaZatp&, const std::function<QString()>& ficha, const LlamadaZatp::Valores& envia,
                             const LlamadaZatp::Valores& recibe);
