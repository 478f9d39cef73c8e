#pragma once

#include "AccionesAlAzar.h"

#include "core/records/ZCRegistro.h"

#include <memory>

/// Random cases of all that a change of a record sets off. What is stored has to be what the model says, after each
/// change.
namespace AlAzar {

/// Where the records are. Writes answer the error, or 0.
class Almacen
{
public:
    virtual ~Almacen() = default;
    virtual int Agrega(ZCRegistro&) = 0;
    virtual int Modifica(const ZCMapObjeto* tabla, zdir n, const std::function<void(ZCRegistro&)>& pon) = 0;
    virtual int Elimina(const ZCMapObjeto* tabla, zdir n) = 0;
    virtual void Recorre(const ZCMapObjeto* tabla, const std::function<void(const ZCRegistro&)>& f) = 0;
    /// The end of a transaction: what has been written since the last one stays, or goes.
    virtual void Termina(bool deshace) = 0;
};
/// A new one, with the tables that it makes for the rules.
using CreaAlmacen = std::function<std::unique_ptr<Almacen>(std::unique_ptr<Esquema>&, const QVector<Regla>&)>;

/// Runs a case of 60 changes. What is wrong, or nothing: the least that still fails, with all that is to be known of
/// it.
QString Prueba(uint semilla, const CreaAlmacen&);
/// How often each Hecho has succeeded.
extern std::array<int, NumeroHechos> veces;

} // namespace AlAzar
