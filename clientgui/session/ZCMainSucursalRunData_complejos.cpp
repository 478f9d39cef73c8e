#include "clientgui/session/ZCMainSucursalRunData.h"

zdir ZCMainSucursalRunData::BusKeyIC(const ZCIdentificadorPrimario&, const QByteArray&) { return 0; }
bool ZCMainSucursalRunData::BusLeeIC(const ZCIdentificadorPrimario&, const QByteArray&, ZCRegistro*) { return false; }
bool ZCMainSucursalRunData::BusLockLeeIC(unsigned int, const ZCIdentificadorPrimario&, const QByteArray&, ZCRegistro*)
{
    return false;
}
zdir ZCMainSucursalRunData::BusKeyCualIC(int, const ZCIdentificadorPrimario&, const QByteArray&, QByteArray*)
{
    return 0;
}
bool ZCMainSucursalRunData::BusLeeCualIC(int, const ZCIdentificadorPrimario&, const QByteArray&, ZCRegistro*)
{
    return false;
}
bool ZCMainSucursalRunData::BusTdLimitesIC(const ZCIdentificadorPrimario&, const QByteArray&, const QByteArray&,
                                           ZCTabladir&)
{
    return false;
}
bool ZCMainSucursalRunData::BusTdParteIC(const ZCIdentificadorPrimario&, const QByteArray&, ZCTabladir&)
{
    return false;
}
bool ZCMainSucursalRunData::BusTdPalabrasIC(const ZCIdentificadorPrimario&, const QString&, bool, ZCTabladir&)
{
    return false;
}
bool ZCMainSucursalRunData::BusTdTrozosPalabrasIC(const ZCIdentificadorPrimario&, const QString&, ZCTabladir&)
{
    return false;
}
