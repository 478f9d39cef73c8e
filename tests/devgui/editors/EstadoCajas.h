#pragma once

#include "core/model/ZCMapCaja.h"
#include "core/values/Flujo.h"

#include <QDataStream>
#include <QMap>
#include <QStringList>

inline QString GetNombreEnEstado(const ZCMapObjeto* objeto)
{
    return QStringLiteral("%1 %2").arg(objeto->GetTipo()).arg(objeto->GetFullID().GetTexto());
}

/// All that the boxes hold: each main object by its name, with what is derived in a table and never stored.
inline QMap<QString, QByteArray> GetEstadoCajas(const QList<const ZCMapCaja*>& cajas)
{
    QMap<QString, QByteArray> estado;
    for (const ZCMapCaja* caja : cajas)
        for (EMITipoMapObjeto kind : caja->GetTiposSubcajas())
            for (const ZCMapObjeto* objeto : *caja->GetSubcaja(kind)) {
                QDataStream s(&estado[GetNombreEnEstado(objeto)], QIODevice::WriteOnly);
                s.setVersion(VersionFlujo);
                objeto->SaveBinary(s);
                for (const EMITipoMapObjeto derivado : {moHistorico, moCampo})
                    if (const ZCSubcaja* partes = objeto->GetSubcaja(derivado))
                        for (const ZCMapObjeto* parte : *partes)
                            if (parte->EsObjetoAuto())
                                parte->SaveBinary(s);
            }
    return estado;
}

/// The objects that differ; empty when all is as it was.
inline QString GetCambiados(const QMap<QString, QByteArray>& antes, const QMap<QString, QByteArray>& ahora)
{
    QStringList cambiados;
    for (auto i = ahora.begin(); i != ahora.end(); ++i)
        if (antes.value(i.key()) != *i)
            cambiados.append(i.key());
    for (auto i = antes.begin(); i != antes.end(); ++i)
        if (!ahora.contains(i.key()))
            cambiados.append(QLatin1Char('-') + i.key());
    return cambiados.join(QLatin1String(", "));
}
