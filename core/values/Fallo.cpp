/*
 * Rethrows the exception being handled, catching Fallo before its base QString so that codigo
 * survives.
 */
#include "core/values/Fallo.h"

Fallo Fallo::Lanzado()
{
    try {
        throw;
    } catch (const Fallo& fallo) {
        return fallo;
    } catch (const QString& texto) {
        return texto;
    }
}
