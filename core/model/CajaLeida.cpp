/*
 * Builds an empty box of the class that its identifier calls for, then fills it from a stream.
 */
#include "core/model/CajaLeida.h"

#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapCajaDatos.h"

#include <QDataStream>

std::unique_ptr<ZCMapCaja> CajaDelTipo(ZCMapCaja::ECajaTipo tipo)
{
    if (tipo == ZCMapCaja::cajaDatos)
        return std::make_unique<ZCMapCajaDatos>();
    // Every type other than cajaDatos ends here.
    return std::make_unique<ZCMapCajaAplicacion>();
}

std::unique_ptr<ZCMapCaja> CajaLeida(const QByteArray& datos, const QString& id)
{
    std::unique_ptr<ZCMapCaja> caja = CajaDelTipo(ZCMapCaja::GetTipoCajaFromID(id));
    QDataStream s(datos);
    // The identifier that was read must match as well, since `id` alone has chosen the class.
    if (!caja->LoadBinary(s) || s.status() != QDataStream::Ok || caja->GetIdentificador() != id)
        return nullptr;
    return caja;
}
