#pragma once

#include "core/model/ZCIdentificadorTotal.h"

#include <QList>

#include <memory>

class ZCProcesador;

// Where several records of a list are marked, a command for many of them may mean these.

/// Those that are marked, of what `CopiaMostrada` gives; null unless several are.
std::unique_ptr<ZCProcesador> CopiaMarcada(ZCProcesador&);
/// What objects work on that are launched from a view. When one of them changes records, the user says whether the
/// marked ones are meant or all; null when he gives it up.
std::unique_ptr<ZCProcesador> CopiaParaObjetos(ZCProcesador&, const QList<ZCIdentificadorTotal>& objetos);
