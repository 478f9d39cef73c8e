#pragma once

#include "core/model/ZCMapCaja.h"

/// A data box: tables and what belongs to them.
class ZCMapCajaDatos : public ZCMapCaja
{
    Q_OBJECT
public:
    ZCMapCajaDatos();
    ZCMapCajaDatos(const ZCMapCajaDatos&);
    using ZCMapCaja::operator=;
    ZCMapCajaDatos& operator=(const ZCMapCajaDatos&);

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

    /// Removes what is derived from every table: plural links and automatic fields.
    void LimpiarHistoricos();
    /// Gives every link field the type and length of its master's code; `mensaje` tells the user what changed.
    bool ArreglaInfoTablas(bool mensaje);
    bool ArreglaCamposPunteros(ZCMapObjeto* tabla, QString& informe);

private:
    bool m_arreglando = false;
};
