#pragma once

#include "core/model/ZCIdentificadorTotal.h"

#include <QHash>

class ZCMapObjeto;

/// Rewrites what an object and its sub-objects say of any number of main objects, all at once: what one reference has
/// become is not changed again. An empty new reference empties properties; formulas keep the name. The values are
/// rewritten where they lie, without the rules that run when a person edits them. True when anything changed.
bool CambiaReferencias(ZCMapObjeto*, const QHash<ZCIdentificadorTotal, ZCIdentificadorRef>& cambios);
