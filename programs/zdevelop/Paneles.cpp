/*
 * Makes the docks around the pages from the table paneles and connects them to the main window,
 * which holds the current box and object. Its signals tell the panels what has been chosen, and
 * what is chosen or activated in a panel goes back to it through calls such as EligeCaja, Elige
 * and Abre. Since both directions are connected, several handlers first compare with the current
 * choice or ask SeTrabajaEn, so that an echo does not disturb the panel in use. CreaPaneles walks
 * the table once and needs the names "Objetos" and "Ficheros" in it.
 */
#include "programs/zdevelop/Paneles.h"

#include "basegui/models/ZCTreeView.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/explorer/inspectors/ZCInspectorDibujosView.h"
#include "devgui/explorer/inspectors/ZCInspectorErroresModel.h"
#include "devgui/explorer/inspectors/ZCInspectorUsadosModel.h"
#include "devgui/explorer/inspectors/ZCInspectorUsosDeModel.h"
#include "devgui/explorer/objects/ZCPanelProyecto.h"
#include "devgui/explorer/solutions/ZCEstibadorModel.h"
#include "devgui/process/ZCOrdenFisicoTabView.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/script/ZCPanelBanco.h"
#include "devgui/script/ZCPanelBuscar.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "programs/zdevelop/PanelInspector.h"
#include "programs/zdevelop/PanelMensajes.h"
#include "programs/zdevelop/VentanasScript.h"
#include "programs/zdevelop/ZCMainWindowDevelop.h"

#include <QDockWidget>
#include <QHeaderView>
#include <QMenu>
#include <QTimer>

namespace {

QWidget* PanelCajas(ZCMainWindowDevelop& ventana)
{
    auto* arbol = new ZCTreeView(&ventana);
    auto* modelo = new ZCEstibadorModel(arbol);
    modelo->SetEditable(true);
    arbol->setModel(modelo);
    // A double click is taken by Edita below, so names are edited with the key only.
    arbol->setEditTriggers(QAbstractItemView::EditKeyPressed);
    arbol->setExpandsOnDoubleClick(false); // which takes the lock
    arbol->header()->resizeSection(0, 200);
    // Puts the tree on the window's box. A current row that shows it already is kept; otherwise
    // only the top rows are searched. Without a box, or if no row has it, the index stays invalid
    // and the tree has no current row.
    const auto elige = [modelo, arbol, &ventana] {
        QModelIndex elegida = arbol->currentIndex();
        if (ventana.GetCaja() && modelo->GetCaja(elegida) == ventana.GetCaja())
            return; // perhaps below one of its heirs
        elegida = QModelIndex();
        for (int row = 0; row < modelo->rowCount(); ++row)
            if (ventana.GetCaja() && modelo->GetCaja(modelo->index(row, 0)) == ventana.GetCaja())
                elegida = modelo->index(row, 0);
        // This fires currentChanged, which hands the same box to the window. Should cajaElegida
        // follow from that, the test above finds the row in place and ends the round.
        arbol->setCurrentIndex(elegida);
    };
    // The order matters: elige has to search the rows that Reinit has made.
    QObject::connect(&ventana, &ZCMainWindowDevelop::cajasCambiadas, arbol, [modelo, elige] {
        modelo->Reinit();
        elige();
    });
    QObject::connect(&ventana, &ZCMainWindowDevelop::cajaElegida, arbol, elige);
    QObject::connect(GetEstibador(), &ZCMapEstibador::signalCajaDeleted, modelo, &ZCEstibadorModel::Vacia);
    // Only painted again, so the choice and the open branches stay as they are.
    QObject::connect(&ventana, &ZCMainWindowDevelop::estadoCambiado, arbol->viewport(),
                     QOverload<>::of(&QWidget::update));
    QObject::connect(arbol->selectionModel(), &QItemSelectionModel::currentChanged, &ventana,
                     [modelo, &ventana](const QModelIndex& index) {
                         // A row without a box, or no row at all, leaves the window's choice
                         // alone.
                         if (ZCMapCaja* caja = modelo->GetCaja(index))
                             ventana.EligeCaja(caja);
                     });
    QObject::connect(arbol, &QTreeView::doubleClicked, &ventana, [modelo, &ventana](const QModelIndex& index) {
        if (ZCMapCaja* caja = modelo->GetCaja(index))
            ventana.Edita(caja);
    });
    return arbol;
}

QWidget* PanelObjetos(ZCMainWindowDevelop& ventana)
{
    // Connected both ways: the window's choice is shown here, and what is chosen here goes to
    // Elige as a list, even if it is a single object.
    auto* panel = new ZCPanelProyecto(&ventana);
    QObject::connect(&ventana, &ZCMainWindowDevelop::cajaElegida, panel, &ZCPanelProyecto::SetCaja);
    QObject::connect(&ventana, &ZCMainWindowDevelop::objetoElegido, panel, &ZCPanelProyecto::Muestra);
    QObject::connect(panel, &ZCPanelProyecto::objetosElegidos, &ventana, &ZCMainWindowDevelop::Elige);
    QObject::connect(panel, &ZCPanelProyecto::objetoActivado, &ventana, &ZCMainWindowDevelop::Abre);
    return panel;
}

/// The parts of the chosen object: fields of a table, controls of a form, variables of a process.
QWidget* PanelPartes(ZCMainWindowDevelop& ventana)
{
    auto* vista = new ZCOrdenFisicoTabView(&ventana, Qt::Widget);
    // Follows the window's choice. Three objects chosen elsewhere are only marked in the view;
    // chosen in the view itself, they are left alone. A single object is set anew unless it is the
    // one chosen here while somebody works here; no object at all is passed on as null.
    const auto muestra = [vista, &ventana] {
        // "Propiedades" has stored what was typed there, which may have read the whole project anew.
        ZCMapObjeto* objeto = ventana.GetObjeto();
        if (ventana.GetElegidos().size() > 1) {
            if (!ventana.SeTrabajaEn(vista))
                vista->PosicionaObjetosEnVista(ventana.GetElegidos());
            return;
        }
        // What is chosen here keeps its place.
        if (!objeto || objeto != vista->GetMapObjetoElegido() || !ventana.SeTrabajaEn(vista))
            vista->SetMapObjeto(objeto);
    };
    QObject::connect(&ventana, &ZCMainWindowDevelop::objetoElegido, vista, muestra);
    // What others make is shown at once, but chosen by nobody yet.
    QObject::connect(&ventana, &ZCMainWindowDevelop::estadoCambiado, vista, [&ventana, vista, muestra] {
        // Without this test each change of state would set the same object again.
        if (ventana.GetObjeto() != vista->GetMapObjetoElegido())
            muestra();
    });
    QObject::connect(vista, &ZCOrdenFisicoTabView::Activated, &ventana, &ZCMainWindowDevelop::Abre);
    QObject::connect(vista, &ZCOrdenFisicoTabView::SelectionChanged, &ventana, [vista, &ventana] {
        QList<ZCMapObjeto*> elegidos;
        // While the view follows the window its selection changes too; only a change made by
        // somebody working here goes back.
        if (!ventana.SeTrabajaEn(vista) || !vista->GetMapObjetosSeleccionados(elegidos))
            return;
        if (elegidos.size() == 1)
            ventana.EligeEnArbol(elegidos.first());
        else
            ventana.Elige(elegidos);
    });
    QObject::connect(GetEstibador(), &ZCMapEstibador::signalCajaModified, vista, [vista](const ZCMapCaja* caja) {
        // Changes in other boxes do not concern the view, and it may have no object yet.
        if (vista->GetMapObjeto() && vista->GetMapObjeto()->GetCaja() == caja) {
            vista->ActivarAccionesNuevoSubObjeto(vista->GetMapObjeto());
            vista->UpdateUserInterface();
        }
    });
    return vista;
}

/// A tree whose rows open the object that they show.
template<class Modelo>
QTreeView* ArbolDeObjetos(ZCMainWindowDevelop& ventana, Modelo* modelo,
                          ZCMapObjeto* (*getObjeto)(Modelo*, const QModelIndex&))
{
    // The accessor comes as a function pointer because the models spell it differently:
    // GetMapObjeto in one, getMapObjeto in the others.
    auto* arbol = new ZCTreeView(&ventana);
    // The callers make the model without a parent; from here on it goes with the tree.
    modelo->setParent(arbol);
    arbol->setModel(modelo);
    arbol->header()->resizeSection(0, 260);
    QObject::connect(arbol, &QTreeView::activated, &ventana, [modelo, getObjeto, &ventana](const QModelIndex& index) {
        // Rows that stand for no object do nothing here; PanelErrores gives one of them a meaning
        // of its own.
        if (ZCMapObjeto* objeto = getObjeto(modelo, index)) {
            ventana.EligeObjeto(objeto);
            ventana.Abre(objeto);
        }
    });
    return arbol;
}

QWidget* PanelErrores(ZCMainWindowDevelop& ventana)
{
    auto* modelo = new ZCInspectorErroresModel;
    // The type is written out because a lambda is not turned into a function pointer while a
    // template argument is being deduced.
    QTreeView* arbol = ArbolDeObjetos<ZCInspectorErroresModel>(
        ventana, modelo, [](ZCInspectorErroresModel* m, const QModelIndex& index) { return m->GetMapObjeto(index); });
    // Choosing a box only calls Init. SetCaja comes when somebody asks for it, by the menu or the
    // row for it, or when the window reports that the box has been checked.
    QObject::connect(&ventana, &ZCMainWindowDevelop::cajaElegida, modelo, &ZCInspectorErroresModel::Init);
    QObject::connect(&ventana, &ZCMainWindowDevelop::cajaRevisada, modelo, [modelo, &ventana](ZCMapCaja* caja) {
        // The notice may be about another box, whose errors do not belong in this list.
        if (caja == ventana.GetCaja())
            modelo->SetCaja(caja);
    });
    auto* analizar = new QAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_refrescar, 0),
                                 ZCMainWindowDevelop::tr("Buscar errores"), arbol);
    arbol->addAction(analizar);
    arbol->setContextMenuPolicy(Qt::ActionsContextMenu);
    QObject::connect(analizar, &QAction::triggered, modelo, [modelo, &ventana] { modelo->SetCaja(ventana.GetCaja()); });
    const auto siSePide = [modelo, &ventana](const QModelIndex& index) {
        if (modelo->EsNodoPulseBotonParaAnalizar(index))
            modelo->SetCaja(ventana.GetCaja());
    };
    // Connected to both signals: a click is enough where the platform activates with two, and the
    // keyboard works as well.
    QObject::connect(arbol, &QTreeView::activated, modelo, siSePide);
    QObject::connect(arbol, &QTreeView::clicked, modelo, siSePide);
    return arbol;
}

/// Starts a timer when the widget comes into sight.
class AlVerse : public QObject
{
public:
    // A child of the widget that it watches, so it goes with it and nobody has to keep a pointer.
    AlVerse(QWidget* widget, QTimer* reloj) : QObject(widget), m_reloj(reloj) { widget->installEventFilter(this); }
    bool eventFilter(QObject*, QEvent* suceso) override
    {
        if (suceso->type() == QEvent::Show)
            m_reloj->start();
        // The event is only watched; true would keep it from the widget.
        return false;
    }

private:
    // Not owned. In PanelUsos the timer and the filter are both children of the tree.
    QTimer* const m_reloj;
};

/// The list is made while the panel can be seen, once the choice has rested.
template<class Modelo>
QWidget* PanelUsos(ZCMainWindowDevelop& ventana)
{
    auto* modelo = new Modelo;
    QTreeView* arbol = ArbolDeObjetos<Modelo>(
        ventana, modelo, [](Modelo* m, const QModelIndex& index) { return m->getMapObjeto(index); });
    auto* espera = new QTimer(arbol);
    espera->setSingleShot(true);
    // Each start begins the wait again: choices at 0, 100 and 150 ms give one list, at 350 ms.
    espera->setInterval(200);
    QObject::connect(&ventana, &ZCMainWindowDevelop::objetoElegido, espera, QOverload<>::of(&QTimer::start));
    new AlVerse(arbol, espera);
    // The object is read from the window when the time is up, so it is the latest one. If the tree
    // is hidden then, nothing is made; the next Show event starts the timer and the list catches
    // up.
    QObject::connect(espera, &QTimer::timeout, arbol, [modelo, arbol, &ventana] {
        if (arbol->isVisible())
            arbol->expand(modelo->setMapObjeto(ventana.GetObjeto()));
    });
    return arbol;
}

QWidget* PanelDibujos(ZCMainWindowDevelop& ventana)
{
    auto* vista = new ZCInspectorDibujosView(nullptr, false, &ventana);
    QObject::connect(&ventana, &ZCMainWindowDevelop::cajaElegida, vista, &ZCInspectorDibujosView::SetCaja);
    QObject::connect(vista, &ZCInspectorDibujosView::objetoActivated, &ventana, &ZCMainWindowDevelop::Abre);
    return vista;
}

QWidget* PanelFicheros(ZCMainWindowDevelop& ventana)
{
    auto* panel = new ZCPanelBanco(&ventana);
    QObject::connect(&ventana, &ZCMainWindowDevelop::cajaElegida, panel, &ZCPanelBanco::SetCaja);
    QObject::connect(panel, &ZCPanelBanco::ficheroActivado, &ventana,
                     [&ventana](ZCMapCaja* caja, ZCBankFile* fichero) { AbreFichero(ventana, caja, fichero); });
    QObject::connect(panel, &ZCPanelBanco::elegido, &ventana, [&ventana, panel] {
        // A file is no object, so the window's choice is cleared. That must not happen when the
        // panel changes its row by itself, such as after a new box, or an object chosen elsewhere
        // would be lost.
        if (ventana.SeTrabajaEn(panel))
            ventana.EligeObjeto(nullptr);
    });
    return panel;
}

QWidget* PanelBuscar(ZCMainWindowDevelop& ventana)
{
    auto* panel = new ZCPanelBuscar(&ventana);
    QObject::connect(&ventana, &ZCMainWindowDevelop::cajaElegida, panel, &ZCPanelBuscar::SetCaja);
    QObject::connect(panel, &ZCPanelBuscar::lugarEnFichero, &ventana,
                     [&ventana](const QString& senda, int linea, int columna, int longitud) {
                         // If no editor could be opened there is no place to go to.
                         if (ZCEditScript* script = AbreScript(ventana, senda))
                             script->SetPos(linea, columna, longitud);
                     });
    QObject::connect(panel, &ZCPanelBuscar::lugarEnObjeto, &ventana,
                     [&ventana](ZCMapObjeto* objeto, int linea, int columna, int longitud) {
                         ZCEditScript* script = linea > 0 ? AbreScriptDe(ventana, objeto) : nullptr;
                         if (script) {
                             script->SetPos(linea, columna, longitud);
                             return;
                         }
                         ventana.EligeObjeto(objeto);
                         ventana.Abre(objeto);
                     });
    return panel;
}

// Gives the constructor the shape that Panel::crea needs.
QWidget* PanelDeMensajes(ZCMainWindowDevelop& ventana) { return new PanelMensajes(&ventana); }

struct Panel
{
    // Translated for the title, but used as it stands for the object name. Changing one loses the
    // place kept under it, and CreaPaneles finds two of them by their text.
    const char* nombre; ///< also under which its place is kept
    ZCGestorRecursos::EIdIcono icono;
    Qt::DockWidgetArea lugar;
    // A plain function pointer, which a template such as PanelUsos fits once its model is given.
    QWidget* (*crea)(ZCMainWindowDevelop&);
};

// Those of one place lie below each other at the sides, and behind each other at the bottom; files behind objects.
const Panel paneles[] = {
    {QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Proyectos"), ZCGestorRecursos::mc_app, Qt::LeftDockWidgetArea,
     PanelCajas},
    {QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Objetos"), ZCGestorRecursos::tg_objeto, Qt::LeftDockWidgetArea,
     PanelObjetos},
    {QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Ficheros"), ZCGestorRecursos::tg_carpeta, Qt::LeftDockWidgetArea,
     PanelFicheros},
    {QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Propiedades"), ZCGestorRecursos::tg_propiedades, Qt::RightDockWidgetArea,
     CreaPanelInspector},
    {QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Partes"), ZCGestorRecursos::tg_objeto, Qt::RightDockWidgetArea,
     PanelPartes},
    {QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Mensajes"), ZCGestorRecursos::am_mensajes, Qt::BottomDockWidgetArea,
     PanelDeMensajes},
    {QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Errores"), ZCGestorRecursos::td_limpiarerrores, Qt::BottomDockWidgetArea,
     PanelErrores},
    {QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Qué usa"), ZCGestorRecursos::tg_queusa, Qt::BottomDockWidgetArea,
     PanelUsos<ZCInspectorUsadosModel>},
    {QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Dónde se usa"), ZCGestorRecursos::tg_dondeseusa,
     Qt::BottomDockWidgetArea, PanelUsos<ZCInspectorUsosDeModel>},
    {QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Dibujos"), ZCGestorRecursos::tg_visordibujos, Qt::BottomDockWidgetArea,
     PanelDibujos},
    {QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Buscar"), ZCGestorRecursos::tg_buscar_infiles, Qt::BottomDockWidgetArea,
     PanelBuscar},
};

} // namespace

void CreaPaneles(ZCMainWindowDevelop& ventana)
{
    QDockWidget* primeroAbajo = nullptr;
    for (const Panel& panel : paneles) {
        auto* marco = new QDockWidget(ZCMainWindowDevelop::tr(panel.nombre), &ventana);
        // The untranslated name, so that a stored layout fits in any language.
        marco->setObjectName(QString::fromUtf8(panel.nombre));
        marco->setWidget(panel.crea(ventana));
        marco->toggleViewAction()->setIcon(GetGestorRecursos()->GetIcono(panel.icono, 0));
        ventana.addDockWidget(panel.lugar, marco);
        if (panel.lugar == Qt::BottomDockWidgetArea) {
            // The first panel at the bottom is the anchor for the rest: with this table,
            // "Mensajes" stays and "Errores" and those after it become tabs with it.
            if (primeroAbajo)
                ventana.tabifyDockWidget(primeroAbajo, marco);
            else
                primeroAbajo = marco;
            marco->hide(); // until there is something to be seen in it
        }
        ventana.createMenuVer()->addAction(marco->toggleViewAction());
        // In front of the panel that is there already.
        QObject::connect(marco->toggleViewAction(), &QAction::triggered, marco, [marco](bool visible) {
            // The signal triggered comes when the action is used, not when code shows the dock.
            // Whoever shows one by code has to raise it too, as PanelMensajes::Abre does.
            if (visible)
                marco->raise();
        });
    }
    // Found by the object names set above. The results are used without a test, so both panels
    // have to be in the table.
    auto* objetos = ventana.findChild<QDockWidget*>(QStringLiteral("Objetos"));
    ventana.tabifyDockWidget(objetos, ventana.findChild<QDockWidget*>(QStringLiteral("Ficheros")));
    // Without this the files, which were added last, could lie in front.
    objetos->raise();
}
