#pragma once

#include "core/values/Flujo.h"

/// What writes itself into a stream, as the database keeps it.
template<class T>
QByteArray EnBytes(const T& cosa)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    cosa.SaveBinary(s);
    return bytes;
}

/// False when that is not what the bytes are.
template<class T>
bool DeBytes(const QByteArray& bytes, T& cosa)
{
    QDataStream s(bytes);
    s.setVersion(VersionFlujo);
    return cosa.LoadBinary(s);
}
