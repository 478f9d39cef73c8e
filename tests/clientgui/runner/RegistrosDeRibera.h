#pragma once

#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/Sesion.h"
#include "tests/clientgui/ClienteRibera.h"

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

/// The records after a day that a server of its own has worked, and what it told of it. Its boxes are closed.
inline QStringList RegistrosTrasUnaJornada(QString& dicho)
{
    const ClienteRibera otra;
    QTextStream salida(&dicho);
    Trabaja(otra.GetAcceso(), salida);
    const QStringList registros = RegistrosDeRibera(otra.GetAcceso());
    GetEstibador()->CerrarAllCajas();
    return registros;
}
