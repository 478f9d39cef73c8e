#include "examples/ribera/Instalacion.h"

#include "core/model/ZCMapCaja.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Registros.h"
#include "examples/ribera/Sesion.h"
#include "examples/ribera/Solucion.h"

#include <algorithm>

/// Makes the two boxes and installs them, as a developer would.
static void InstalaCajas(const Acceso& acceso)
{
    const QString nombre = QStringLiteral("ribera");
    const QString que = QStringLiteral("No se puede instalar la solución");
    QString desarrollo;
    QList<ZCSitio*> sitios;
    Exige(
        GetGestorEnganchesClient()->RemotoDevConectar(acceso.url, acceso.usuario, acceso.password, desarrollo, sitios),
        que);
    const bool hay = std::any_of(sitios.cbegin(), sitios.cend(), [&](const ZCSitio* s) { return s->nombre == nombre; });
    qDeleteAll(sitios);
    if (!hay) {
        ZCSitio sitio;
        sitio.nombre = nombre;
        sitio.version = QStringLiteral("1.0");
        Exige(RemotoDevSitiosCrear(acceso.url, desarrollo, sitio, sitio), que);
    }

    const Solucion solucion = CreaSolucion();
    for (ZCMapCaja* caja : {solucion.datos, solucion.aplicacion}) {
        caja->SetBuild(1, QDateTime::currentDateTime());
        Exige(RemotoDevCajaGuardar(acceso.url, desarrollo, nombre, caja->GetIdentificador(), true, DatosDeCaja(caja)),
              que);
    }
    GetEstibador()->CerrarAllCajas(); // from here on the server's own are used

    QList<ZCInstanciaDatos> datos;
    QList<ZCInstanciaApp> aplicaciones;
    unsigned short error = ErrorZatp::errorSocket;
    if (!RemotoAdminInstalarSolucion(acceso.url, desarrollo, nombre, datos, aplicaciones, &error))
        Exige(qMax<unsigned short>(error, ErrorZatp::errorSocket), que);
    GetGestorEnganchesClient()->RemotoDevDesconectar(acceso.url, desarrollo, false);
}

static bool EstaInstalada(const Acceso& acceso)
{
    QString sesion;
    Exige(GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, sesion),
          QStringLiteral("No se puede entrar en el servidor"));
    QList<ZCInstanciaApp> aplicaciones;
    const bool instalada = RemotoRunGetInstanciasApp(acceso.url, sesion, aplicaciones) && !aplicaciones.isEmpty();
    GetGestorEnganchesClient()->RemotoRunDesconectar(acceso.url, sesion, false);
    return instalada;
}

void Instala(const Acceso& acceso, QTextStream& salida)
{
    if (!EstaInstalada(acceso)) {
        salida << QStringLiteral("Es la primera vez: se instala la solución.\n") << Qt::flush;
        InstalaCajas(acceso);
    }
    Sesion sesion(acceso);
    if (!TieneRegistros(sesion)) {
        salida << QStringLiteral("Se escriben los registros de las últimas diez semanas.\n\n") << Qt::flush;
        PonRegistros(sesion);
    }
}
