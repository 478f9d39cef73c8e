/*
 * Builds two boxes in memory, checks them, and sends them to the server as a new solution, which
 * is then installed there. The check comes first, so a solution with errors leaves the server
 * untouched. Then follow the developer's connection, the site, both boxes and the installation,
 * each resting on the one before. At the end the local boxes are closed and the connection is
 * given back.
 */
#pragma once

#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

#include <functional>

/// For tests: installs a solution made of a data box, which `llena` fills, and an empty application box. Throws an
/// Aviso when that cannot be. Errors that have `aposta` in them are meant.
inline void InstalaCajas(const Acceso& acceso, const QString& nombre, const std::function<void(ZCMapCaja*)>& llena,
                         const QString& aposta = {})
{
    ZCMapCaja* datos = GetEstibador()->NewCajaDatos();
    datos->SetIdentificador(nombre + QStringLiteral(".zcd"));
    datos->SetNombre(nombre);
    llena(datos);
    ZCMapCaja* aplicacion = GetEstibador()->NewCajaAplicacion();
    aplicacion->SetIdentificador(nombre + QStringLiteral(".zca"));
    aplicacion->SetNombre(nombre);
    GetEstibador()->ReinitHistoricos();
    aplicacion->AddCajaHeredada(datos);
    QStringList errores = ErroresSolucion({datos, aplicacion});
    // Without this test an empty aposta would match every error, since every text contains the
    // empty one, and nothing would be reported.
    if (!aposta.isEmpty())
        for (const QString& error : errores.filter(aposta))
            errores.removeOne(error);
    if (!errores.isEmpty())
        throw Aviso{errores.join('\n')};

    const QString que = QStringLiteral("instalar");
    const QString desarrollo = EntraADesarrollar(acceso, que);
    ZCSitio sitio;
    sitio.nombre = nombre;
    Exige(RemotoDevSitiosCrear(acceso.url, desarrollo, sitio, sitio), que);
    for (ZCMapCaja* caja : {datos, aplicacion}) {
        // The build is set before DatosDeCaja turns the box into data, so what is stored carries
        // it.
        caja->SetBuild(1, QDateTime::currentDateTime());
        Exige(RemotoDevCajaGuardar(acceso.url, desarrollo, nombre, caja->GetIdentificador(), true, DatosDeCaja(caja)),
              que);
    }
    QList<ZCInstanciaDatos> instanciasDatos;
    QList<ZCInstanciaApp> instanciasApp;
    unsigned short error = 0;
    if (!RemotoAdminInstalarSolucion(acceso.url, desarrollo, nombre, instanciasDatos, instanciasApp, &error))
        throw Aviso{que, error};
    // Closes all boxes and not just the two made here, so callers must get anew any box they held.
    GetEstibador()->CerrarAllCajas();
    GetGestorEnganchesClient()->RemotoDevDesconectar(acceso.url, desarrollo, false);
}
