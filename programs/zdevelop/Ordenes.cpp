/*
 * Builds the menus and the toolbar of the main window from a constant table, one row for each
 * command with its menu, text, icon, key, test and function. CreaOrdenes makes an action of each
 * row and connects it to a closure that first commits what is being typed, then asks the test
 * again and only then runs the function. The same tests enable and disable the actions whenever
 * the window signals a change of box, object or state. Undo, redo, clipboard, search, view and
 * help are added by hand after the table, because their state or their target is found in other
 * ways.
 */
#include "programs/zdevelop/Ordenes.h"

#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCKeySequence.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/GuardaLoTecleado.h"
#include "devgui/explorer/diagram/ZCSolucionView.h"
#include "devgui/explorer/objects/ZCPanelProyecto.h"
#include "devgui/shell/ZCDlgAcercaDe.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "devgui/wizards/Asistentes.h"
#include "programs/zdevelop/Historial.h"
#include "programs/zdevelop/OrdenesPortapapeles.h"
#include "programs/zdevelop/VentanasScript.h"
#include "programs/zdevelop/ZCMainWindowDevelop.h"

#include <QAction>
#include <QMenuBar>
#include <QShortcut>
#include <QToolBar>
#include <QUrl>

namespace {

using Ventana = ZCMainWindowDevelop;

// One row of the table. Test and function are plain pointers, so the lambdas in the table can't
// capture anything and get all they need from the window.
struct Orden
{
    // Also the key under which CreaOrdenes finds the menu again; rows with the same text share one
    // menu.
    const char* menu;
    const char* texto;
    ZCGestorRecursos::EIdIcono icono;
    // Key and modifiers added up in one number, such as Qt::CTRL + Qt::Key_S; 0 for a command
    // without a shortcut.
    int tecla;
    bool enBarra;
    // Runs at every refresh of the actions and once more right before the command, so it should be
    // quick and change nothing.
    bool (*sePuede)(const Ventana&); ///< null: always
    // Called only after the test has passed, and so may use the box or solution without checking
    // for null.
    void (*haz)(Ventana&);
};

bool HayCaja(const Ventana& v) { return v.GetCaja(); }
bool HayObjeto(const Ventana& v) { return v.GetCaja() && v.GetObjeto(); }
// The solution of the chosen box goes before the one chosen by itself, so that commands on a
// solution also work while a project is selected. Null when neither is there.
const ZCSitio* SitioDe(const Ventana& v) { return v.GetCaja() ? v.GetCaja()->GetSitio() : v.GetSitioElegido(); }
bool HaySolucion(const Ventana& v) { return SitioDe(v); }
// The tests see the window as const, but properties, diagram and deletion take a solution they can
// change; the cast serves both from one lookup.
ZCSitio* Solucion(const Ventana& v) { return const_cast<ZCSitio*>(SitioDe(v)); }
/// Whether the chosen box is of a type and can be edited.
template<ZCMapCaja::ECajaTipo tipo>
bool SeEdita(const Ventana& v)
{
    // The box is checked first, since the calls after it would follow a null pointer. The type is
    // a template argument so that each instance fits the plain function pointer of the table.
    return v.GetCaja() && v.GetCaja()->GetTipo() == tipo && SePuedeEditar(v.GetCaja());
}

/// Beside the chosen object, and over its table.
template<EMITipoMapObjeto kind>
void Asistente(Ventana& v)
{
    const auto* panel = v.findChild<ZCPanelProyecto*>();
    // The folder counts only if the panel shows this same box; a folder of another box would be
    // wrong here, so null is set instead, which also clears an earlier one.
    v.GetCaja()->SetCarpetaActual(panel && panel->GetCaja() == v.GetCaja() ? panel->GetCarpetaActual() : nullptr);
    // Without a chosen object the wizard gets an empty table reference. A null result leaves the
    // selection as it was.
    const ZCMapObjeto* objeto = v.GetObjeto();
    if (ZCMapObjeto* nuevo =
            NuevoConAsistente(kind, v.GetCaja(), &v, objeto ? GetIdTablaAsociada(objeto) : ZCIdentificadorRef()))
        v.EligeObjeto(nuevo);
}

bool HayServidor(const Ventana& v)
{
    // A solution on this computer has no server to install on or to list shared solutions from, so
    // both commands stay disabled for it.
    const ZCSitio* sitio = SitioDe(v);
    return sitio && !sitio->EsLocal();
}

void AbreCompartidas(Ventana& v)
{
    // Needs no check for null: HayServidor has just been asked by the closure that calls this.
    const QString servidor = SitioDe(v)->servidor;
    auto* vista = new ZCSolucionView(nullptr, nullptr, nullptr, &v);
    // The title shows just the host, without scheme, port or path. The window is opened first and
    // the view is filled afterwards.
    v.AbreVentana(vista, GetGestorRecursos()->GetIcono(ZCGestorRecursos::ge_enganches_herencia),
                  Ventana::tr("Compartidas de %1").arg(QUrl(servidor).host()));
    vista->InitFromServerSharedOnly(servidor, QSize());
}

void MuestraAcercaDe(Ventana& v)
{
    ZCDlgAcercaDe dialogo(GetApplication()->GetNombre(), &v);
    dialogo.AddTextoSslInfo(v.GetUrlServidor());
    dialogo.exec();
}

// The list is static and covers the modified boxes of all solutions, so the chosen box plays no
// part and the window is ignored.
bool HayModificadas(const Ventana&) { return !Ventana::GetCajasModificadas().isEmpty(); }

// The macro only marks the text for translation and leaves it unchanged; CreaOrdenes translates it
// later with tr. The context named here must therefore be the class whose tr is used there, or the
// text stays untranslated.
const char* const menuArchivo = QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "&Archivo");
const char* const menuProyecto = QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "&Proyecto");

// The order of the rows is the order in the menus and, for rows with enBarra, in the toolbar. The
// first row of a menu creates it, so "Archivo" comes before "Proyecto". "Editar" and "Dejar de
// editar" have opposite tests, so with a box chosen exactly one of them is enabled.
const Orden ordenes[] = {
    {menuArchivo, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Conectar con un servidor..."),
     ZCGestorRecursos::tg_conexion, 0, true, nullptr, [](Ventana& v) { v.Conecta(); }},
    {menuArchivo, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Nueva solución..."), ZCGestorRecursos::insert, 0, false,
     nullptr, [](Ventana& v) { v.NuevaSolucionConAsistente(); }},
    {menuArchivo, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Nueva solución en este ordenador..."),
     ZCGestorRecursos::insert, 0, false, nullptr, [](Ventana& v) { v.NuevaSolucion(); }},
    {menuArchivo, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Propiedades de la solución..."),
     ZCGestorRecursos::tg_propiedades, 0, false, HaySolucion, [](Ventana& v) { v.PropiedadesSolucion(Solucion(v)); }},
    {menuArchivo, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Empaquetar solución..."), ZCGestorRecursos::mi_app, 0,
     false, HaySolucion, [](Ventana& v) { v.Empaqueta(SitioDe(v)); }},
    {menuArchivo, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Instalar un paquete..."), ZCGestorRecursos::tg_ejecutar, 0,
     false, nullptr, [](Ventana& v) { v.InstalaUnPaquete(); }},
    {menuArchivo, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Esquema de la solución"),
     ZCGestorRecursos::ge_enganches_herencia, 0, false, HaySolucion, [](Ventana& v) { v.AbreDiagrama(Solucion(v)); }},
    {menuArchivo, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Soluciones compartidas del servidor"),
     ZCGestorRecursos::ge_enganches_herencia, 0, false, HayServidor, AbreCompartidas},
    {menuArchivo, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Guardar"), ZCGestorRecursos::tg_guardar,
     Qt::CTRL + Qt::Key_S, true, [](const Ventana& v) { return v.GetCaja() && v.GetCaja()->IsModified(); },
     [](Ventana& v) { v.Guarda(v.GetCaja()); }},
    {menuArchivo, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Guardar todo"), ZCGestorRecursos::tg_guardartodo,
     Qt::CTRL + Qt::SHIFT + Qt::Key_S, true, HayModificadas, [](Ventana& v) { v.GuardaTodo(); }},
    {menuArchivo, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Cerrar solución"), ZCGestorRecursos::tw_cerrar, 0, false,
     HaySolucion, [](Ventana& v) { v.CierraSolucion(SitioDe(v)); }},
    {menuArchivo, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Eliminar solución..."), ZCGestorRecursos::tg_delete, 0,
     false, HaySolucion, [](Ventana& v) { v.EliminaSolucion(Solucion(v)); }},
    {menuArchivo, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Salir"), ZCGestorRecursos::tg_salir, Qt::CTRL + Qt::Key_Q,
     false, nullptr, [](Ventana& v) { v.close(); }},

    {menuProyecto, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Nuevo proyecto de datos..."), ZCGestorRecursos::mc_db, 0,
     false, HaySolucion, [](Ventana& v) { v.NuevoProyecto(SitioDe(v), ZCMapCaja::cajaDatos); }},
    {menuProyecto, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Nuevo proyecto de aplicación..."),
     ZCGestorRecursos::mc_app, 0, false, HaySolucion,
     [](Ventana& v) { v.NuevoProyecto(SitioDe(v), ZCMapCaja::cajaAplicacion); }},
    {menuProyecto, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Añadir fichero de proyecto..."),
     ZCGestorRecursos::tg_abrir, 0, false, HaySolucion, [](Ventana& v) { v.AnadeFicheroProyecto(SitioDe(v)); }},
    {menuProyecto, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Propiedades del proyecto..."),
     ZCGestorRecursos::tg_propiedades, 0, false, HayCaja, [](Ventana& v) { v.PropiedadesProyecto(v.GetCaja()); }},
    {menuProyecto, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Eliminar proyecto..."), ZCGestorRecursos::tg_delete, 0,
     false, HayCaja, [](Ventana& v) { v.EliminaProyecto(v.GetCaja()); }},
    {menuProyecto, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Asistente de nueva tabla..."), ZCGestorRecursos::insert, 0,
     false, SeEdita<ZCMapCaja::cajaDatos>, Asistente<moTabla>},
    {menuProyecto, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Asistente de nuevo formulario..."),
     ZCGestorRecursos::insert, 0, false, SeEdita<ZCMapCaja::cajaAplicacion>, Asistente<moFormulario>},
    {menuProyecto, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Asistente de nueva rejilla..."), ZCGestorRecursos::insert,
     0, false, SeEdita<ZCMapCaja::cajaAplicacion>, Asistente<moRejilla>},
    {menuProyecto, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Mover a un proyecto heredado..."),
     ZCGestorRecursos::tg_moverabajo, 0, false, HayObjeto, [](Ventana& v) { v.MueveAHeredado(); }},
    {menuProyecto, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Editar"), ZCGestorRecursos::tg_llave, 0, true,
     [](const Ventana& v) { return v.GetCaja() && !v.GetCaja()->EstaBloqueada(); },
     [](Ventana& v) { v.Edita(v.GetCaja()); }},
    {menuProyecto, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Dejar de editar"), ZCGestorRecursos::tg_guardarproteger, 0,
     true, [](const Ventana& v) { return v.GetCaja() && v.GetCaja()->EstaBloqueada(); },
     [](Ventana& v) { v.DejaDeEditar(v.GetCaja()); }},
    {menuProyecto, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Actualizar"), ZCGestorRecursos::tg_refrescar, 0, false,
     [](const Ventana& v) { return v.GetCaja() && v.GetCaja()->GetBuildServidor() > v.GetCaja()->GetBuild(); },
     [](Ventana& v) { v.Actualiza(v.GetCaja()); }},
    {menuProyecto, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Versiones apartadas..."),
     ZCGestorRecursos::tg_deshacerdesproteccion, 0, false, HayCaja, [](Ventana& v) { v.ReponApartada(v.GetCaja()); }},
    {menuProyecto, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Buscar errores"), ZCGestorRecursos::tf_verificar, 0, false,
     HayCaja, [](Ventana& v) { v.MuestraErrores(v.GetCaja()); }},
    {menuProyecto, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Instalar la solución"), ZCGestorRecursos::tg_ejecutar,
     Qt::CTRL + Qt::Key_F9, true, // F9 alone is for breakpoints
     HayServidor, [](Ventana& v) { v.Instala(SitioDe(v)); }},
};

} // namespace

// Call it once for each window, when its history already exists, since undo and redo are tied to
// it here. The actions belong to the window and go with it.
void CreaOrdenes(ZCMainWindowDevelop& ventana)
{
    auto* barra = ventana.addToolBar(ZCMainWindowDevelop::tr("Principal"));
    // QMainWindow's saveState and restoreState recognise a toolbar by this name, so it is neither
    // translated nor to be changed lightly.
    barra->setObjectName(QStringLiteral("BarraPrincipal"));
    QMap<QByteArray, QMenu*> menus;
    QList<QPair<QAction*, const Orden*>> acciones;
    const auto getMenu = [&](const char* nombre) {
        // A reference into the map: an unknown name inserts a null pointer, and the assignment
        // below fills that same entry. The next row with this name finds the menu there.
        QMenu*& menu = menus[nombre];
        if (!menu)
            menu = ventana.menuBar()->addMenu(ZCMainWindowDevelop::tr(nombre));
        return menu;
    };
    for (const Orden& orden : ordenes) {
        auto* accion =
            new QAction(GetGestorRecursos()->GetIcono(orden.icono, 0), ZCMainWindowDevelop::tr(orden.texto), &ventana);
        if (orden.tecla)
            accion->setShortcut(QKeySequence(orden.tecla));
        // Otherwise holding the keys down would run the command again and again, for instance
        // saving many times.
        accion->setAutoRepeat(false);
        // Keeping a reference to the row is fine because the table is static and outlives the
        // window; a local copy would not.
        const auto hazla = [&ventana, &orden] {
            // What is being typed belongs to what is saved.
            GuardaLoTecleado(&ventana);
            // Asked after committing the text, because that can change the answer: a box without
            // changes becomes modified by it, and "Guardar" then has something to do.
            if (!orden.sePuede || orden.sePuede(ventana))
                orden.haz(ventana);
        };
        QObject::connect(accion, &QAction::triggered, &ventana, hazla);
        if (orden.tecla) {
            // It may also be the first change, for which the command is not offered yet.
            auto* tecla = new QShortcut(QKeySequence(orden.tecla), &ventana);
            // Two enabled shortcuts with the same keys are ambiguous to Qt and neither would
            // simply run. So this one starts disabled, as the action starts enabled, and from then
            // on it is always the opposite of the action.
            tecla->setEnabled(false);
            tecla->setAutoRepeat(false);
            QObject::connect(tecla, &QShortcut::activated, &ventana, hazla);
            // With "Guardar" disabled, Ctrl+S reaches the spare shortcut: the typed text is
            // committed, the box becomes modified, the test passes and the box is saved. If
            // nothing had changed, the test fails and nothing happens.
            QObject::connect(accion, &QAction::changed, tecla,
                             [tecla, accion] { tecla->setEnabled(!accion->isEnabled()); });
        }
        getMenu(orden.menu)->addAction(accion);
        if (orden.enBarra)
            barra->addAction(accion);
        acciones.append({accion, &orden});
    }
    QMenu* edicion = ventana.menuBar()->addMenu(ZCMainWindowDevelop::tr("&Edición"));
    // Already appended at the end, the menu is moved by this, not doubled. The bar reads
    // "Archivo", "Edición", "Proyecto", and the two added below.
    ventana.menuBar()->insertMenu(getMenu(menuProyecto)->menuAction(), edicion);
    auto* deshacer = new QAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_deshacer, 0),
                                 ZCMainWindowDevelop::tr("Deshacer"), &ventana);
    deshacer->setShortcut(QKeySequence::Undo);
    auto* rehacer = new QAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_rehacer, 0),
                                ZCMainWindowDevelop::tr("Rehacer"), &ventana);
    rehacer->setShortcuts(ZCKeySequence::Rehacer());
    // Comes after the text is set, since Muestra takes the present text as the plain name and puts
    // the step's text behind it.
    ventana.GetHistorial()->Muestra(deshacer, true);
    ventana.GetHistorial()->Muestra(rehacer, false);
    // What is being typed is a step, too, and the first to go.
    QObject::connect(deshacer, &QAction::triggered, &ventana, [&ventana] {
        GuardaLoTecleado(&ventana);
        ventana.GetHistorial()->Deshaz();
    });
    QObject::connect(rehacer, &QAction::triggered, &ventana, [&ventana] {
        // Committed here as well, so that redo starts from a state which includes the typed text.
        GuardaLoTecleado(&ventana);
        ventana.GetHistorial()->Rehaz();
    });
    for (QAction* accion : {deshacer, rehacer}) {
        edicion->addAction(accion);
        barra->addAction(accion);
    }
    edicion->addSeparator();
    CreaOrdenesPortapapeles(ventana, edicion);
    CreaOrdenesBuscar(ventana, edicion);
    ventana.menuBar()->addMenu(ventana.createMenuVer());
    QMenu* ayuda = ventana.menuBar()->addMenu(ZCMainWindowDevelop::tr("Ay&uda"));
    ayuda->addAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_ayuda, 0),
                     ZCMainWindowDevelop::tr("Acerca de..."), &ventana, [&ventana] { MuestraAcercaDe(ventana); });

    // The list is copied into the closure because the local one ends with this function. A new
    // test must depend on something that one of the four signals below announces; otherwise its
    // action keeps an old state until the next signal.
    const auto actualiza = [acciones, &ventana] {
        for (const auto& accion : acciones)
            accion.first->setEnabled(!accion.second->sePuede || accion.second->sePuede(ventana));
    };
    QObject::connect(&ventana, &ZCMainWindowDevelop::cajaElegida, &ventana, actualiza);
    QObject::connect(&ventana, &ZCMainWindowDevelop::cajasCambiadas, &ventana, actualiza);
    QObject::connect(&ventana, &ZCMainWindowDevelop::objetoElegido, &ventana, actualiza);
    QObject::connect(&ventana, &ZCMainWindowDevelop::estadoCambiado, &ventana, actualiza);
    // Sets the first state. Actions that get disabled here also switch on their spare shortcuts,
    // which is why those connections are made earlier.
    actualiza();
}
