#pragma once

#include "core/model/ZCMapCaja.h"

#include <QDataStream>

/// All objects of a box and its folders as they would be stored: equal bytes, equal boxes.
inline QByteArray ObjetosDeCaja(const ZCMapCaja* caja)
{
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(QDataStream::Qt_5_4);
    caja->ZCContenedorMapObjetos::SaveBinary(s);
    caja->GetProyecto().SaveBinary(s);
    return datos;
}
