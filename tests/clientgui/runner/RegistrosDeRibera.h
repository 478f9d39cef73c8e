#pragma once

#include "examples/ribera/Sesion.h"

/// Every stored field of every record that a day of work touches, but for the keys under which contents lie.
inline QStringList RegistrosDeRibera(const Acceso& acceso)
{
    QStringList todas;
    const Sesion sesion(acceso);
    for (const char* tabla : {"CLIENTES", "ARTICULOS", "FACTURAS", "LINEAS", "COBROS", "MOVIMIENTOS", "AVISOS"}) {
        for (Ficha ficha : sesion.Lee(tabla, "ID")) {
            const ZCRegistro& registro = ficha.GetRegistro();
            QStringList campos(QString(tabla) + ' ' + QString::number(registro.GetDir()));
            for (int i = 0; i < registro.GetDiseno().NumeroCampos(); ++i) {
                const ZCDisenoTabla::Campo& campo = registro.GetDiseno().GetCampo(i);
                if (campo.longitud && !campo.EsObjeto())
                    campos += QString::fromLatin1(registro.GetBuffer().mid(campo.posicion, campo.longitud).toHex());
            }
            todas += campos.join('|');
        }
    }
    return todas;
}
