/*
 * Takes editors through a whole round of work and checks that undo leads back to the start. Abre
 * opens a main object and keeps the undo command and a snapshot of both boxes; the test then
 * changes parts of that object, and Deshaz undoes everything and tells what still differs, an
 * empty text being success. The process test goes another way, through two dialogs and the choice
 * of a script file. A modal dialog holds up the call that opened it, so timers answer it from
 * inside its own event loop.
 */
#include "core/kinds/Columna.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Rejilla.h"
#include "devgui/datamodel/ZCMapRejillaEdicionTableView.h"
#include "devgui/datamodel/schema/ZCMapEsquemaEditView.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/pickers/ZCDlgGaleriaObjetos.h"
#include "devgui/process/ZCOrdenFisicoView.h"
#include "devgui/script/ZCEditScript.h"
#include "tests/devgui/datamodel/EsquemaALaVista.h"
#include "tests/devgui/editors/EstadoCajas.h"
#include "tests/devgui/editors/InspectorAMano.h"
#include "tests/programs/zdevelop/Taller.h"

#include <QAction>
#include <QComboBox>
#include <QGraphicsView>
#include <QHeaderView>
#include <QInputDialog>
#include <QMessageBox>
#include <QPushButton>
#include <QStatusBar>
#include <QTest>
#include <QTimer>
#include <QTreeWidget>

/// The main road of an editor, in the main window, by mouse and keyboard: something new, a name for it in
/// "Propiedades", its place, its end; and all of that undone.
class tst_camino_editores : public QObject
{
    Q_OBJECT
private slots:
    void init();
    void cleanup();

    void aSearch();
    void aGrid();
    void aMenu();
    void aDiagram();
    void aProcessInJavaScript();

private:
    template<class T>
    T* EnVentana() const
    {
        // Asked for anew at each call, because it depends on which window is the current one.
        return taller->GetVentana().GetCurrentVistaMDI()->findChild<T*>();
    }
    /// Opens the window of a main object.
    ZCMapObjeto* Abre(EMITipoMapObjeto kind, const char* id)
    {
        ZCMapObjeto* objeto = Taller::Busca(taller->GetAplicacion(), {{kind, id}});
        if (objeto)
            taller->Abre(objeto);
        // What the opening has left in the event queue is dealt with before the snapshot, so that
        // it does not count as a change made by the test.
        QCoreApplication::processEvents();
        // GetOrden compares whole texts, so this must be looked up before the first change; the
        // pointer stays good when the text changes.
        m_deshacer = taller->GetOrden("Deshacer"); // later it says what
        m_antes = GetEstadoCajas({taller->GetDatos(), taller->GetAplicacion()});
        return objeto;
    }
    /// Whether Ctrl+Z, as often as it is offered, leads back to what was opened.
    QString Deshaz()
    {
        // The limit turns an undo that never runs out into a failed comparison instead of a test
        // that hangs.
        for (int i = 0; i < 50 && m_deshacer->isEnabled(); ++i) {
            Taller::Tecla(Qt::CTRL + Qt::Key_Z);
            QCoreApplication::processEvents();
        }
        return GetCambiados(m_antes, GetEstadoCajas({taller->GetDatos(), taller->GetAplicacion()}));
    }

    std::unique_ptr<Taller> taller;
    QMap<QString, QByteArray> m_antes;
    QAction* m_deshacer = nullptr;
    QTimer m_persona;
};

void tst_camino_editores::init()
{
    taller = std::make_unique<Taller>();
    // Whoever asks whether something goes hears yes.
    connect(&m_persona, &QTimer::timeout, this, [] {
        auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        if (pregunta && pregunta->button(QMessageBox::Yes))
            QTest::mouseClick(pregunta->button(QMessageBox::Yes), Qt::LeftButton);
    });
    // It ticks inside the question's own event loop too, while the key or click that brought the
    // question up has not yet returned.
    m_persona.start(20);
}

void tst_camino_editores::cleanup()
{
    m_persona.stop();
    // init() connects the same timer again for the next test; without this, each tick would then
    // run the answer twice.
    m_persona.disconnect();
    taller.reset();
}

void tst_camino_editores::aSearch()
{
    ZCMapObjeto* busqueda = Abre(moBusqueda, "CLIENTES");
    QVERIFY(busqueda);
    // The number before is also the place of the new one, as places count from 0: with 3
    // components, the fourth is at 3.
    const int antes = busqueda->GetNumeroObjetos(moComponenteBusqueda);
    Taller::Tecla(Qt::CTRL + Qt::Key_N);
    QCOMPARE(busqueda->GetNumeroObjetos(moComponenteBusqueda), antes + 1);
    ZCMapObjeto* nuevo = busqueda->GetObjetoEn(moComponenteBusqueda, antes);
    // The panel follows the selection through the event loop. Escribe writes into whatever the
    // panel shows, so without the wait another object might get the name.
    QTRY_COMPARE(taller->GetMostrado(), nuevo);
    QVERIFY(taller->Escribe(pcNombre, QStringLiteral("Por barrio")));
    QCOMPARE(nuevo->GetNombre(), QStringLiteral("Por barrio"));
    // The keyboard is in the panel: a click on the row brings it back.
    auto* arbol = EnVentana<QTreeView>();
    Taller::Pulsa(arbol, arbol->currentIndex());
    Taller::Tecla(Qt::Key_Delete);
    QCOMPARE(busqueda->GetNumeroObjetos(moComponenteBusqueda), antes);
    QCOMPARE(Deshaz(), QString());
}

void tst_camino_editores::aGrid()
{
    ZCMapObjeto* rejilla = Abre(moRejilla, "CLIENTES");
    QVERIFY(rejilla);
    const int antes = rejilla->GetNumeroObjetos(moColumna);
    Taller::Tecla(Qt::CTRL + Qt::Key_N);
    QCOMPARE(rejilla->GetNumeroObjetos(moColumna), antes + 1);
    ZCMapObjeto* nueva = rejilla->GetObjetoEn(moColumna, antes);
    QTRY_COMPARE(taller->GetMostrado(), nueva);
    QVERIFY(taller->Escribe(pcNombre, QStringLiteral("Barrio")));
    auto* vista = EnVentana<ZCMapRejillaEdicionTableView>();
    QCOMPARE(vista->model()->headerData(antes, Qt::Horizontal).toString(), QStringLiteral("Barrio"));
    // The name was typed in the panel; this click brings the keyboard back to the grid and makes
    // the new column current.
    Taller::Pulsa(vista, vista->model()->index(0, antes));
    // One place to the left: with 4 columns before, the new one goes from 4 to 3. The sample grid
    // must have at least one column for this.
    Taller::Tecla(Qt::ALT + Qt::Key_Left);
    QCOMPARE(rejilla->GetObjetoEn(moColumna, antes - 1)->GetNombre(), QStringLiteral("Barrio"));
    // Delete acts on what is selected, so the selection must have followed the moved column first.
    // The column is looked up by its new place, without relying on `nueva`.
    QTRY_COMPARE(taller->GetMostrado(), rejilla->GetObjetoEn(moColumna, antes - 1));
    Taller::Tecla(Qt::Key_Delete);
    QCOMPARE(rejilla->GetNumeroObjetos(moColumna), antes);
    QCOMPARE(Deshaz(), QString());
}

void tst_camino_editores::aMenu()
{
    ZCMapObjeto* menu = Abre(moMenu, "VENTAS");
    QVERIFY(menu);
    const int antes = menu->GetNumeroObjetos(moLanzadorAction);
    auto* disponibles = EnVentana<QTreeWidget>();
    Taller::PulsaDosVeces(disponibles, disponibles->model()->index(0, 0)); // a separator
    QCOMPARE(menu->GetNumeroObjetos(moLanzadorAction), antes + 1);
    // The place changes with the move and the pointer may not outlive the deletion; the identifier
    // serves for both checks below.
    const ZCIdentificadorPrimario nuevo = menu->GetObjetoEn(moLanzadorAction, antes)->GetIdentificador();
    auto* lanzadores = EnVentana<ZCOrdenFisicoView>();
    Taller::Pulsa(lanzadores, lanzadores->model()->index(antes, 0));
    Taller::Tecla(Qt::CTRL + Qt::Key_Up);
    // From row `antes` to the one above. The new order may arrive only through the event loop,
    // hence the wait.
    QTRY_COMPARE(menu->GetObjetoEn(moLanzadorAction, antes - 1)->GetIdentificador(), nuevo);
    Taller::Tecla(Qt::Key_Delete);
    QTRY_COMPARE(menu->GetNumeroObjetos(moLanzadorAction), antes);
    // The count alone would also be right if a neighbour had been deleted.
    QVERIFY(!menu->GetObjeto(moLanzadorAction, nuevo));
    QCOMPARE(Deshaz(), QString());
}

void tst_camino_editores::aDiagram()
{
    ZCMapObjeto* esquema = Abre(moEsquema, "MODELO");
    QVERIFY(esquema);
    auto* ventana = qobject_cast<ZCMapEsquemaEditView*>(taller->GetVentana().GetCurrentVistaMDI());
    const QGraphicsItem* tabla = nullptr;
    // There is no break, so the last match stays. Qt lists items from the top of the stack down,
    // which makes it the lowest table.
    for (const QGraphicsItem* item : ventana->GetScene()->items())
        if (item->type() == ZCEsquemaTablaNode::Type)
            tabla = item;
    QVERIFY(tabla);
    QGraphicsView* vista = ventana->GetView();
    // Mouse events take pixels of the viewport, not scene coordinates.
    const QPoint lugar = vista->mapFromScene(tabla->pos());
    QTest::mouseClick(vista->viewport(), Qt::LeftButton, {}, lugar);
    QTRY_VERIFY(taller->GetMostrado() && taller->GetMostrado()->GetTipo() == moEsquemaItem);
    const int antes = esquema->GetNumeroObjetos(moEsquemaItem);
    ArrastraEnEsquema(vista, lugar, lugar + QPoint(30, 20));
    // Proves that the drag has changed something; otherwise the undo at the end would have only
    // the deletion to take back.
    QVERIFY(!GetCambiados(m_antes, GetEstadoCajas({taller->GetDatos(), taller->GetAplicacion()})).isEmpty());
    Taller::Tecla(Qt::Key_Delete);
    QCOMPARE(esquema->GetNumeroObjetos(moEsquemaItem), antes - 1);
    QCOMPARE(Deshaz(), QString());
}

void tst_camino_editores::aProcessInJavaScript()
{
    QTimer elige;
    connect(&elige, &QTimer::timeout, [] {
        // Two dialogs come one after the other within the single PulsaOrden below. The gallery is
        // closed with the kind as its result, in place of a click on an entry.
        if (auto* galeria = qobject_cast<ZCDlgGaleriaObjetos*>(QApplication::activeModalWidget()))
            galeria->done(moProceso);
        else if (auto* lenguaje = qobject_cast<QInputDialog*>(QApplication::activeModalWidget())) {
            // End goes to the last language of the list, which is the 1 expected further down.
            QTest::keyClick(lenguaje->findChild<QComboBox*>(), Qt::Key_End);
            QTest::keyClick(lenguaje, Qt::Key_Return);
        }
    });
    elige.start(20);
    taller->PulsaOrden("Objetos", "Nuevo objeto");
    // Stopped here, so that it does not meddle with the choice of the file later on.
    elige.stop();
    ZCMapObjeto* proceso = taller->GetVentana().GetObjeto();
    QVERIFY(proceso && proceso->GetTipo() == moProceso);
    QCOMPARE(GetLenguajeProceso(proceso), 1);
    Taller::Tecla(Qt::Key_Return); // its name

    // Without a file there is nothing to be opened, but it is said where that is chosen.
    const int ventanas = taller->GetVentana().GetNumeroVistasMDI();
    taller->Abre(proceso);
    QCOMPARE(taller->GetVentana().GetNumeroVistasMDI(), ventanas);
    QVERIFY(taller->GetVentana().statusBar()->currentMessage().contains(QStringLiteral("Fichero script")));
    auto* inspector = taller->EnPanel<ZCMapObjetoPropertyTreeView>("Propiedades");
    // The inspector's model is a proxy, so an index of the property model has to be mapped before
    // the view can use it.
    const auto* visibles = qobject_cast<QAbstractProxyModel*>(inspector->model());
    const auto* modelo = qobject_cast<const ZCMapObjetoPropertyModel*>(visibles->sourceModel());
    QVERIFY(InspectorAMano::EditaEn(inspector, visibles->mapFromSource(modelo->GetIndex(Proceso_FicheroScript, 1)),
                                    {"F4", "Home", "'*'", "'cifras'", "Return"}));
    // A click on another property takes the focus from the file's editor, and an editor that loses
    // it hands its value to the model. Only then is the path checked.
    taller->PulsaPropiedad(pcComentarios);
    QVERIFY(!GetPathFileScriptProceso(proceso).isEmpty());
    // The same double click as before, which now has a file to open.
    taller->Abre(proceso);
    QVERIFY(qobject_cast<ZCEditScript*>(taller->GetVentana().GetCurrentVistaMDI()));
}

// Makes the application object before any test runs; init() needs it, since Taller creates
// widgets.
QTEST_MAIN(tst_camino_editores)
#include "tst_camino_editores.moc"
