/*
 * Fills the table AVISOS of a server with numbered records, inside one transaction, and keeps the
 * dir of each for the benchmarks that read them back. The constructor only finds the branch that
 * holds the data. Escribe has to be called once and return true before `lista` stands for the
 * whole set.
 */
#pragma once

#include "clientgui/session/ClienteRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/records/ZCRegistro.h"
#include "core/records/ZCTabladir.h"

/// 100,000 small records on the server of a benchmark, numbered in EXISTENCIAS.
class AvisosDelBanco
{
public:
    static constexpr quint32 cuantos = 100000;

    explicit AvisosDelBanco(const ClienteRun& cliente)
        : datos(static_cast<ZCMainSucursalRunData*>(cliente.GetRaiz()->GetSucursalHija(QStringLiteral("ribera.zcd"))))
    {
    }
    ZCRegistro Vacio() const
    {
        return ZCRegistro(datos->GetCaja()->GetObjeto(moTabla, ZCIdentificadorPrimario("AVISOS")));
    }
    bool Escribe()
    {
        unsigned int trn = 0;
        const QString url = datos->GetServidor(), enganche = datos->GetEnganche();
        // The RemotoRun calls give zero when they succeed, so a value that tests true is a
        // failure.
        if (RemotoRunTrnIni(url, enganche, QStringLiteral("avisos"), trn))
            return false;
        for (quint32 i = 0; i < cuantos; ++i) {
            ZCRegistro aviso = Vacio();
            aviso.SetCampo(aviso.GetDiseno().PosicionCampo(ZCIdentificadorPrimario("EXISTENCIAS")), int(i));
            if (RemotoRunFichaAlta(url, enganche, trn, aviso))
                return false;
            // Read after the record has been sent, since a record fresh from Vacio has not been
            // stored yet.
            lista.Add(aviso.GetDir());
        }
        return !RemotoRunTrnFin(url, enganche, trn);
    }

    ZCMainSucursalRunData* const datos;
    ZCTabladir lista;
};
