/*
 * Adds the main window of the development environment and several of its dialogs to the list of
 * windows, as functions that build them on demand. One site object is shared by the boxes and the
 * dialogs that need one. The functions also change the solution they are given, setting the site
 * of its boxes and marking them open, so they work on the caller's own objects, which have to
 * outlive the list.
 */
#include "examples/ventanas/Ventanas.h"

#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCSitio.h"
#include "devgui/explorer/choosers/ZCListaMapObjetosDlg.h"
#include "devgui/explorer/choosers/ZCMapCajaHerenciaDlg.h"
#include "devgui/explorer/objects/ZCDlgProyectoCarpetaPropiedades.h"
#include "devgui/explorer/solutions/ZCCajaDialog.h"
#include "devgui/explorer/solutions/ZCSitioDialog.h"
#include "examples/ribera/Solucion.h"
#include "examples/widgets/Imagenes.h"
#include "programs/zdevelop/ZCMainWindowDevelop.h"

#include <QDockWidget>
#include <QTabWidget>

namespace {

ZCSitio* SitioDeMuestra()
{
    // Static, because boxes and dialogs are handed its address and may use it after this returns.
    // The fields are written again at each call, which undoes what a dialog may have changed in
    // them.
    static ZCSitio sitio;
    sitio.nombre = QStringLiteral("ribera");
    sitio.version = QStringLiteral("1.0");
    sitio.servidor = QStringLiteral("zatp://localhost:5000");
    sitio.estilo = 0;
    return &sitio;
}

/// The whole program, with the solution open and an object of it in front.
QWidget* Programa(const Solucion& solucion, const ZCMapObjeto* objeto, const char* panel)
{
    // Both boxes have their site and count as open before the window exists and is told that the
    // boxes have changed.
    for (ZCMapCaja* caja : {solucion.datos, solucion.aplicacion}) {
        caja->SetSitio(SitioDeMuestra());
        caja->SetAbierta(true);
    }
    auto* ventana = new ZCMainWindowDevelop;
    ventana->resize(1280, 800);
    ventana->show();
    emit ventana->cajasCambiadas();
    ventana->EligeCaja(solucion.aplicacion);
    ventana->AbreDiagrama(SitioDeMuestra());
    // Opened after the diagram, so that the object ends up in front of it. Without an object the
    // diagram is what is seen.
    if (objeto) {
        ventana->Abre(const_cast<ZCMapObjeto*>(objeto));
        ventana->EligeObjeto(const_cast<ZCMapObjeto*>(objeto));
    }
    // The panel is found by its object name, accents included. If none has that name, the window
    // comes without it and no error is raised. Raising it matters where several panels share one
    // place as tabs.
    if (auto* marco = ventana->findChild<QDockWidget*>(QString::fromUtf8(panel))) {
        marco->show();
        marco->raise();
    }
    EsperaReposo();
    return ventana;
}

} // namespace

/// The development environment, and the dialogs on its solutions, projects and folders.
void VentanasDesarrollo(const Solucion& solucion, ListaVentanas& ventanas)
{
    const auto anade = [&](const QString& fichero, const char* titulo, const std::function<QWidget*()>& crea) {
        ventanas += {fichero, QString::fromUtf8(titulo), crea};
    };
    const struct
    {
        const char *fichero, *titulo;
        EMITipoMapObjeto kind;
        const char *id, *panel;
    } programas[] = {
        {"zdevelop_esquema", "zDevelop: esquema", moNinguno, "", "Mensajes"},
        {"zdevelop_formulario", "zDevelop: un formulario", moFormulario, "CLIENTE", "Dónde se usa"},
        {"zdevelop_proceso", "zDevelop: un proceso", moProceso, "VER_FACTURA", "Qué usa"},
        {"zdevelop_menu", "zDevelop: un menú", moMenu, "VENTAS", "Buscar"},
        {"zdevelop_tabla", "zDevelop: una tabla", moTabla, "CLIENTES", "Dibujos"},
        {"zdevelop_errores", "zDevelop: errores", moNinguno, "", "Errores"},
        {"zdevelop_ficheros", "zDevelop: ficheros", moBusqueda, "CLIENTES", "Ficheros"},
    };
    // Each function keeps its own copy of p, since the array ends with this call; the texts it
    // points to are literals and remain. With moNinguno there is no object, and the empty id is
    // not looked up.
    for (const auto& p : programas)
        anade(QLatin1String(p.fichero), p.titulo, [&solucion, p] {
            // Tables lie in the data box, while the forms, processes, menus and searches used here
            // are taken from the application box.
            const ZCMapCaja* caja = p.kind == moTabla ? solucion.datos : solucion.aplicacion;
            const ZCMapObjeto* objeto = p.kind == moNinguno ? nullptr : caja->GetObjeto(p.kind, QLatin1String(p.id));
            return Programa(solucion, objeto, p.panel);
        });

    const char* const pestanas[] = {"general", "herencia", "colores", "fuentes", "idiomas", "comentarios"};
    // The names only go into the file name, and i picks the tab: 2 gives proyecto_colores and the
    // third tab. A new name has to stand at the place of its tab, and the 6 has to grow with it.
    for (int i = 0; i < 6; ++i)
        anade(QStringLiteral("proyecto_%1").arg(QLatin1String(pestanas[i])), "Propiedades de un proyecto",
              [&solucion, i] {
                  // Set here too, because this entry may be called before one that opens the whole
                  // program.
                  solucion.aplicacion->SetSitio(SitioDeMuestra());
                  auto* dialogo = new ZCCajaDialog(solucion.aplicacion, nullptr);
                  dialogo->findChild<QTabWidget*>()->setCurrentIndex(i);
                  return dialogo;
              });
    anade("solucion_propiedades", "Propiedades de una solución", [] {
        auto* dialogo = new ZCSitioDialog(nullptr);
        dialogo->SetSolucion(SitioDeMuestra());
        return dialogo;
    });
    anade("solucion_nueva", "Nueva solución en este ordenador", [] {
        auto* dialogo = new ZCSitioDialog(nullptr);
        dialogo->AddServidores({SitioDeMuestra()->servidor});
        return dialogo;
    });
    anade("carpeta_propiedades", "Propiedades de una carpeta", [&solucion] {
        ZCMapCaja* caja = solucion.aplicacion;
        // The cast is not checked at run time, so the first item of the project has to be a
        // folder.
        return new ZCDlgProyectoCarpetaPropiedades(
            nullptr, static_cast<ZCProyectoCarpeta*>(caja->GetProyecto().GetItem(0)), caja);
    });
    anade("proyectos_heredados", "Mover a un proyecto heredado",
          [&solucion] { return new ZCMapCajaHerenciaDlg(solucion.aplicacion, false, false, nullptr); });
    anade("lista_de_objetos", "Cuál de los que nombra una propiedad", [&solucion] {
        QList<const ZCMapObjeto*> objetos;
        // Takes the first four forms by position, so the application box needs at least four.
        for (int i = 0; i < 4; ++i)
            objetos.append(solucion.aplicacion->GetObjetoEn(moFormulario, i));
        return new ZCListaMapObjetosDlg(objetos, nullptr);
    });
}
