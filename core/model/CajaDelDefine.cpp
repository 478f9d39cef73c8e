/*
 * Splits a define at its first colon and asks for the box by the part before it.
 */
#include "core/model/CajaDelDefine.h"

#include "core/store/ZCMapEstibador.h"

ZCMapCaja* CajaDelDefine(const QString& define, QString& nombre)
{
    const int dosPuntos = define.indexOf(QLatin1Char(':'));
    if (dosPuntos == -1)
        return nullptr;
    // Set even when no box is found; untouched when there is no colon.
    nombre = define.mid(dosPuntos + 1);
    return GetEstibador()->GetCaja(define.left(dosPuntos));
}
