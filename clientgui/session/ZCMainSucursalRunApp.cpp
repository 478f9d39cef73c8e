/*
 * Connects a session with an application instance: it fetches the instance through the base class,
 * enters the session in the registry and goes on to the inherited instances, after which the root
 * completes the graph.
 */
#include "clientgui/session/ZCMainSucursalRunApp.h"

#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCProgressModalDialog.h"

bool ZCMainSucursalRunApp::Conectar(const QString& url, const QString& enganche, unsigned int instancia,
                                    const QString& caja, unsigned short* error, bool nuevoEnganche,
                                    ZCProgressModalDialog* progreso)
{
    if (progreso) {
        progreso->setValue(0);
        progreso->setLabelText(tr("Cargando proyectos de aplicación"));
    }
    // Holds the arguments of Conectar by reference, so it serves only during this call;
    // identifier, build and folder come from ConectaInstancia.
    const auto pide = [&](const QString& conEnganche, bool nuevo, unsigned int build, const QString& carpetaAdjuntos,
                          ConexionInstancia& conexion) {
        return RemotoRunReConectarApp(url, conEnganche, instancia, nuevo, build, carpetaAdjuntos, m_instancia, conexion,
                                      progreso);
    };
    if (!ConectaInstancia(url, enganche, caja, error, nuevoEnganche, m_instancia, pide))
        return false;
    // Before the children, because ConectaHijas passes over instances that the registry already
    // has.
    GetGestorSucursalesRun()->AddSucursalRunApp(this);
    // A child stops after its own children: the graph above it is still being built.
    return ConectaHijas(error, progreso) && (!EsRaiz() || CompletaConexion());
}

bool ZCMainSucursalRunApp::RunControlRefresco()
{
    return Informa(RemotoRunControlRefrescoApp(GetServidor(), GetEnganche(), EsRaiz()), fnRunControlRefrescoApp);
}

#include "moc_ZCMainSucursalRunApp.cpp"
