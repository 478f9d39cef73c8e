#include "clientgui/session/ZCMainSucursalRunData.h"

#include "core/values/ZCDecimal.h"

zdir ZCMainSucursalRunData::BusKey(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&, const QByteArray&)
{
    return 0;
}
bool ZCMainSucursalRunData::BusLee(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&, const QByteArray&,
                                   ZCRegistro*)
{
    return false;
}
bool ZCMainSucursalRunData::BusLockLee(unsigned int, const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&,
                                       const QByteArray&, ZCRegistro*)
{
    return false;
}
zdir ZCMainSucursalRunData::BusKeyCual(int, const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&,
                                       const QByteArray&, QByteArray*)
{
    return 0;
}
bool ZCMainSucursalRunData::BusLeeCual(int, const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&,
                                       const QByteArray&, ZCRegistro*)
{
    return false;
}
bool ZCMainSucursalRunData::BusTdLimites(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&,
                                         const QByteArray&, const QByteArray&, ZCTabladir&)
{
    return false;
}
bool ZCMainSucursalRunData::BusTdParte(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&,
                                       const QByteArray&, ZCTabladir&)
{
    return false;
}
bool ZCMainSucursalRunData::BusTdPalabras(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&,
                                          const QString&, bool, ZCTabladir&)
{
    return false;
}
bool ZCMainSucursalRunData::BusTdTrozosPalabras(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&,
                                                const QString&, ZCTabladir&)
{
    return false;
}
bool ZCMainSucursalRunData::BusTkLimites(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&,
                                         const QByteArray&, const QByteArray&, ZCKeydirArray&)
{
    return false;
}
bool ZCMainSucursalRunData::BusTkParte(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&,
                                       const QByteArray&, ZCKeydirArray&)
{
    return false;
}
bool ZCMainSucursalRunData::BusKeyMulti(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&,
                                        const ZCKeyArray&, ZCTabladir&)
{
    return false;
}
bool ZCMainSucursalRunData::BusKeyMultiLeerRegistros(ZCRegistro*, const ZCIdentificadorPrimario&, const ZCKeyArray&,
                                                     ZCTabladir&, ZCKeyArray&)
{
    return false;
}
bool ZCMainSucursalRunData::BusAll(const ZCIdentificadorPrimario&, ZCTabladir&) { return false; }
bool ZCMainSucursalRunData::BusCampoIgual(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&,
                                          const QByteArray&, ZCTabladir&)
{
    return false;
}
bool ZCMainSucursalRunData::BusCampoIgual(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&,
                                          const QString&, ZCTabladir&)
{
    return false;
}
bool ZCMainSucursalRunData::BusCampoIgual(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&,
                                          const ZCDecimal&, ZCTabladir&)
{
    return false;
}
bool ZCMainSucursalRunData::BusCampoLimites(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&,
                                            const QByteArray&, const QByteArray&, ZCTabladir&)
{
    return false;
}
bool ZCMainSucursalRunData::BusCampoLimites(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&,
                                            const QString&, const QString&, ZCTabladir&)
{
    return false;
}
bool ZCMainSucursalRunData::BusCampoLimites(const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&,
                                            const ZCDecimal&, const ZCDecimal&, ZCTabladir&)
{
    return false;
}
