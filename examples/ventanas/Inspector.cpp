/*
 * Registers windows of the property inspector: two with a tree of objects at the side, one for
 * each kind of object, and one for each combination of value type and editor type. ReuneUnoDeCada
 * walks both boxes to find sample objects, and VentanasDeCadaClase picks kinds and properties from
 * them. Inspector and SoloInspector build the windows on demand, both through NuevoInspector. Both
 * also switch the shared estibador to edit mode and leave it so.
 */
#include "examples/ventanas/Ventanas.h"

#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Instruccion.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyProxyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyTreeView.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "examples/ribera/Solucion.h"

#include <QHeaderView>
#include <QSet>
#include <QSplitter>
#include <QTimer>
#include <QToolBar>
#include <QTreeWidget>
#include <QUndoStack>

// Adds a tree of three levels: box, kind, object. Only the object rows carry a pointer under
// Qt::UserRole, which is how the selection handler tells them from the others. The pointers are
// plain, so the box must outlive the tree.
static void PonObjetos(QTreeWidget* arbol, const ZCMapCaja* caja)
{
    auto* raiz = new QTreeWidgetItem(arbol, {caja->GetNombre()});
    for (EMITipoMapObjeto kind : caja->GetTiposSubcajas()) {
        QString plural;
        ZCMapObjeto::GetMapInfoNombrePlural(kind, plural);
        auto* carpeta = new QTreeWidgetItem(raiz, {plural});
        carpeta->setIcon(0, GetGestorRecursos()->GetIcono(kind));
        QList<const ZCMapObjeto*> objetos;
        caja->GetObjetos(kind, objetos);
        for (const ZCMapObjeto* objeto : qAsConst(objetos)) {
            auto* fila = new QTreeWidgetItem(carpeta, {objeto->GetIdentificador().GetTexto()});
            fila->setData(0, Qt::UserRole, QVariant::fromValue(objeto));
        }
    }
    raiz->setExpanded(true);
}

// Chains the source model, the proxy and the view. The source model is passed back through the
// parameter because the view's own model is the proxy, while callers need the source to set the
// object and to find a property's index. Model and proxy get the view as parent, since setModel
// does not take ownership.
static ZCMapObjetoPropertyTreeView* NuevoInspector(ZCMapObjetoPropertyModel*& modelo)
{
    auto* inspector = new ZCMapObjetoPropertyTreeView;
    modelo = new ZCMapObjetoPropertyModel(inspector);
    auto* visibles = new ZCMapObjetoPropertyProxyModel(inspector);
    visibles->setSourceModel(modelo);
    inspector->setModel(visibles);
    inspector->header()->resizeSection(0, 260);
    return inspector;
}

/// The property inspector beside the objects of the solution. What is edited can be undone.
static QWidget* Inspector(const Solucion& solucion, const ZCMapObjeto* objeto)
{
    GetEstibador()->SetModoEdicion(true);
    auto* ventana = new ZCMainWindow(QStringLiteral("inspector"));
    auto* divisor = new QSplitter;
    auto* objetos = new QTreeWidget;
    objetos->setHeaderHidden(true);
    PonObjetos(objetos, solucion.datos);
    PonObjetos(objetos, solucion.aplicacion);

    ZCMapObjetoPropertyModel* modelo = nullptr;
    ZCMapObjetoPropertyTreeView* inspector = NuevoInspector(modelo);
    // The model is the context object, so the connection ends with it. Box and kind rows yield a
    // null pointer, as does having no current row; the inspector then stays on its last object.
    QObject::connect(objetos, &QTreeWidget::currentItemChanged, modelo, [modelo](QTreeWidgetItem* fila) {
        const auto* elegido = fila ? fila->data(0, Qt::UserRole).value<const ZCMapObjeto*>() : nullptr;
        if (elegido)
            modelo->setMapObjeto(const_cast<ZCMapObjeto*>(elegido));
    });
    // Sets the first object directly, without selecting its row in the tree. The cast is needed
    // because the inspector edits what the lookup returned as const.
    modelo->setMapObjeto(const_cast<ZCMapObjeto*>(objeto));

    QToolBar* barra = ventana->addToolBar(QStringLiteral("Editar"));
    // Actions made by the undo stack follow its state: they are enabled only while there is
    // something to undo or redo.
    QAction* deshacer = ventana->GetUndoStack()->createUndoAction(ventana, QStringLiteral("Deshacer"));
    QAction* rehacer = ventana->GetUndoStack()->createRedoAction(ventana, QStringLiteral("Rehacer"));
    deshacer->setShortcut(QKeySequence::Undo);
    rehacer->setShortcut(QKeySequence::Redo);
    barra->addActions({deshacer, rehacer});

    divisor->addWidget(objetos);
    divisor->addWidget(inspector);
    // Index 1 is the inspector because it was added second; it takes the extra width when the
    // window grows.
    divisor->setStretchFactor(1, 2);
    ventana->setCentralWidget(divisor);
    ventana->resize(940, 680);
    return ventana;
}

/// Alone, with its properties open; the editor of one of them, too.
static QWidget* SoloInspector(ZCMapObjeto* objeto, int propiedad)
{
    GetEstibador()->SetModoEdicion(true);
    ZCMapObjetoPropertyModel* modelo = nullptr;
    ZCMapObjetoPropertyTreeView* inspector = NuevoInspector(modelo);
    const auto* visibles = qobject_cast<const QAbstractProxyModel*>(inspector->model());
    modelo->setMapObjeto(objeto);
    // Has to follow setMapObjeto, because the first top-level row must exist before it can be
    // expanded.
    inspector->expand(visibles->index(0, 0));
    // Counts the rows of the expanded first group and the top-level rows. With 12 and 3, the
    // height is 40 + 24 * 15 = 400; from 40 rows on it stays at 1000.
    const int filas = visibles->rowCount(visibles->index(0, 0)) + visibles->rowCount();
    inspector->resize(640, qMin(1000, 40 + 24 * filas));
    if (propiedad >= 0)
        QTimer::singleShot(0, inspector, [=] {
            inspector->activateWindow();
            inspector->setFocus();
            // GetIndex answers in terms of the source model, but the view works with the proxy, so
            // the index is translated. A property that the proxy filters out gives an invalid
            // index, and then no cell becomes current.
            inspector->setCurrentIndex(visibles->mapFromSource(modelo->GetIndex(propiedad, 1)));
        });
    return inspector;
}

/// One object of each kind, and a line of each command.
static void ReuneUnoDeCada(ZCContenedorMapObjetos* contenedor, QMap<int, ZCMapObjeto*>& hallados)
{
    for (EMITipoMapObjeto kind : contenedor->GetTiposSubcajas()) {
        for (int i = 0; i < contenedor->GetNumeroObjetos(kind); ++i) {
            ZCMapObjeto* objeto = contenedor->GetObjetoEn(kind, i);
            // Instructions are told apart by command, other objects by kind alone. Kind 12 with
            // command 34 would give 12034, so commands must stay below 1000 to keep clear of the
            // next kind.
            const int clase = kind * 1000 + (kind == moInstruccion ? GetComandoInstruccion(objeto) : 0);
            if (!hallados.contains(clase))
                hallados.insert(clase, objeto);
            // Goes down even when the class is already known, because the children may include
            // kinds not met so far.
            ReuneUnoDeCada(objeto, hallados);
        }
    }
}

static void VentanasDeCadaClase(const Solucion& solucion, ListaVentanas& ventanas)
{
    QMap<int, ZCMapObjeto*> objetos;
    // The first object of a class is kept, so the data box wins over the application box where
    // both have one.
    ReuneUnoDeCada(solucion.datos, objetos);
    ReuneUnoDeCada(solucion.aplicacion, objetos);
    QSet<int> kinds;
    QMap<QPair<int, int>, QPair<ZCMapObjeto*, int>> editores;
    for (ZCMapObjeto* objeto : qAsConst(objetos)) {
        QString nombre;
        objeto->GetMapInfoNombreSingular(nombre);
        // Several commands share the instruction kind, so this check keeps it to one window. The
        // map is sorted by key, which makes the lowest command found the one shown.
        if (!kinds.contains(objeto->GetTipo()))
            ventanas += {QStringLiteral("inspector_de_%1").arg(objeto->GetTipo()),
                         QStringLiteral("Inspector: ") + nombre, [objeto] { return SoloInspector(objeto, -1); }};
        kinds.insert(objeto->GetTipo());
        // Automatic objects offer no properties for the value editors, though they can still stand
        // for their kind above.
        for (int i = 0; !objeto->EsObjetoAuto() && i < objeto->GetNumeroPropiedades(); ++i)
            if (objeto->IsVisiblePropiedad(i) && objeto->IsEnablePropiedad(i)) {
                // The first visible and enabled property with this pair of value type and editor
                // type represents it. Later ones with the same pair are passed over.
                const QPair<int, int> par(objeto->ResuelveTipoDeDatoPropiedad(i),
                                          objeto->ResuelveTipoEditorPropiedad(i));
                if (!editores.contains(par))
                    editores.insert(par, {objeto, i});
            }
    }
    // The map's order sorts these windows by value type and then by editor type, and its unique
    // keys keep the file names distinct.
    for (auto i = editores.cbegin(); i != editores.cend(); ++i) {
        QString nombre;
        i->first->GetNombrePropiedad(i->second, nombre);
        ventanas += {QStringLiteral("valor_%1_%2").arg(i.key().first).arg(i.key().second),
                     QStringLiteral("Editor de un valor: ") + nombre,
                     [que = i.value()] { return SoloInspector(que.first, que.second); }};
    }
}

void VentanasInspector(const Solucion& solucion, ListaVentanas& ventanas)
{
    const auto muestra = [&](const char* fichero, const char* titulo, ZCMapCaja* caja, EMITipoMapObjeto kind,
                             const char* id) {
        // The stored closure refers to solucion itself, not to a copy, so that object must outlive
        // the list. The object is looked up by its identifier when the window is made, not at
        // registration.
        ventanas += {QString::fromLatin1(fichero), QString::fromUtf8(titulo), [&solucion, caja, kind, id] {
                         return Inspector(solucion, caja->GetObjeto(kind, QLatin1String(id)));
                     }};
    };
    muestra("inspector_tabla", "Inspector: una tabla", solucion.datos, moTabla, "CLIENTES");
    muestra("inspector_formulario", "Inspector: un formulario", solucion.aplicacion, moFormulario, "CLIENTE");
    VentanasDeCadaClase(solucion, ventanas);
}
