/*
 * Creates solutions through a wizard, packs them into a file and installs them from one.
 * NuevaSolucion settles the server and the session first, then CreaSolucionPedida builds the boxes
 * in memory and passes them on with the description of the site. InstalaPaquete unpacks into a
 * temporary folder, from which the installation wizard then works. Creating and unpacking run
 * inside ConErroresALaVista, so that their errors appear over the window in use.
 */
#include "devgui/wizards/Asistentes.h"

#include "core/kinds/Marco.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/protocol/ZCSitio.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/store/CreaSitioConCajas.h"
#include "core/store/DesempaquetaInstalacion.h"
#include "core/store/ZCInstalacionInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/wizards/ErroresALaVista.h"
#include "devgui/wizards/installation/ZCEmpaquetarDlg.h"
#include "devgui/wizards/installation/ZCInstalarPaqueteWizard.h"
#include "devgui/wizards/solution/ZCNuevaSolucionWizard.h"

#include <QFileInfo>
#include <QTemporaryDir>

#include <memory>

// Whole solutions: new ones, and those that travel in a file.

/// A box that no store knows yet.
static void PreparaCaja(ZCMapCaja& caja, const QString& nombre, const ZCNuevaSolucionWizard& wizard)
{
    caja.SetBloqueada(true);
    // Draws new identifiers until the store has no box under the current one, so the new box
    // cannot be taken for an existing one.
    while (GetEstibador()->GetCaja(caja.GetIdentificador()))
        caja.GenerarID();
    caja.SetNombre(nombre);
    wizard.GetIdiomasToCaja(&caja);
    caja.SetBuild(1, QDateTime::currentDateTime());
}

static ZCSitio* CreaSolucionPedida(const ZCNuevaSolucionWizard& wizard, const QString& servidor)
{
    // These own the new boxes until the function returns; `cajas` only points to them and must not
    // be used beyond that.
    std::unique_ptr<ZCMapCajaDatos> datos;
    std::unique_ptr<ZCMapCajaAplicacion> aplicacion;
    QList<const ZCMapCaja*> cajas;
    if (wizard.TienePlantillaConCajasDatos()) {
        datos = std::make_unique<ZCMapCajaDatos>();
        PreparaCaja(*datos, wizard.GetNombreCaja1(), wizard);
        cajas.append(datos.get());
    }
    if (wizard.TienePlantillaConCajasAplicacion()) {
        aplicacion = std::make_unique<ZCMapCajaAplicacion>();
        // The first name goes to the data box when there is one, and the application box then
        // takes the second. Alone, it takes the first.
        PreparaCaja(*aplicacion, datos ? wizard.GetNombreCaja2() : wizard.GetNombreCaja1(), wizard);
        cajas.append(aplicacion.get());
        if (datos)
            aplicacion->AddCajaHeredada(datos.get());
    }
    QList<ZCMapCaja*> compartidas;
    if (!cajas.isEmpty())
        wizard.GetCajasShared(compartidas);
    for (ZCMapCaja* compartida : qAsConst(compartidas)) {
        // A shared data box goes to the new data box, or to the application box when there is no
        // data box. Shared boxes of another type go to the application box, and are left out
        // without one.
        if (datos && compartida->GetTipo() == ZCMapCaja::cajaDatos)
            datos->AddCajaHeredada(compartida);
        else if (aplicacion)
            aplicacion->AddCajaHeredada(compartida);
    }
    // Asked once the inherited boxes are in place; a standard frame is made only when
    // GetMarcoInicio finds none.
    if (aplicacion && !GetMarcoInicio(aplicacion.get()))
        mapwizard_createMarcoEstandar(aplicacion.get(), aplicacion->GetNombre());
    ZCSitio sitio;
    sitio.nombre = wizard.GetNombre();
    sitio.servidor = servidor;
    sitio.estilo = wizard.EsShared() ? ZCSitio::esCompartido : 0;
    return CreaSitioConCajas(sitio, cajas);
}

ZCSitio* NuevaSolucion(QWidget* parent, const QString& servidor, const std::function<bool(const QString&)>& entra)
{
    ZCNuevaSolucionWizard wizard(parent);
    QStringList servidores;
    GetGestorEnganchesClient()->GetServidores(servidores);
    wizard.AddServidores(servidores);
    QStringList conectados;
    GetGestorEnganchesClient()->GetServidoresConectados(conectados);
    wizard.SetServidor(servidor.isEmpty() ? conectados.value(0) : servidor);
    // Until it is made or given up, the wizard comes back with its answers.
    while (wizard.exec() == QDialog::Accepted) {
        QString elegido = wizard.GetServidor().trimmed();
        if (!ZCZatpBlockingSocket::IsServerConProtocolo(elegido))
            elegido.prepend(QLatin1String("zatp://"));
        // `entra` is called only without a session, and must not be empty then. If it fails, the
        // wizard is shown again.
        if (!GetGestorEnganchesClient()->GetEnganche(elegido).m_bConectado && !entra(elegido))
            continue;
        ZCSitio* sitio = nullptr;
        if (ConErroresALaVista(parent, [&] { return (sitio = CreaSolucionPedida(wizard, elegido)) != nullptr; }))
            return sitio;
    }
    return nullptr;
}

bool EmpaquetaSolucion(const ZCSitio* sitio, QWidget* parent)
{
    return ZCEmpaquetarDlg(sitio, parent).exec() == QDialog::Accepted;
}

bool InstalaPaquete(const QString& fichero, const QString& servidor, const QString& enganche, QWidget* parent)
{
    // Deletes the folder when it goes out of scope, so it has to outlive the wizard, which
    // receives its path.
    const QTemporaryDir carpeta;
    ZCInstalacionInfo info;
    const bool leido = ConErroresALaVista(parent, [&] {
        constexpr int msSinVentana = 500;
        // Local to the lambda, so the progress window is gone before ConErroresALaVista shows any
        // errors.
        ZCProgressModalDialog progreso(QObject::tr("Desempaquetando %1").arg(QFileInfo(fichero).fileName()),
                                       QObject::tr("Cancelar"), 1000, parent);
        progreso.setMinimumDuration(msSinVentana);
        progreso.setValue(0);
        return DesempaquetaInstalacion(fichero, carpeta.path(), info, [&progreso](int milesimas) {
            progreso.setValue(qMin(milesimas, 999)); // at its maximum it would go
            return !progreso.wasCanceled();
        });
    });
    if (!leido)
        return false;
    ZCInstalarPaqueteWizard wizard(servidor, enganche, info, carpeta.path(), parent);
    // The result of exec() is not used: the wizard itself knows whether the installation took
    // place.
    wizard.exec();
    return wizard.EstaInstalada();
}
