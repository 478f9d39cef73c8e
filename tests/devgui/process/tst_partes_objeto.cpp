/*
 * Drives ZCOrdenFisicoTabView, which shows the parts of an object as rows in tabs, through
 * showing, adding, moving, copying, cutting and deleting them. Every test works on the one
 * solution that initTestCase creates, and changes made through the view go to the undo stack of
 * m_ventana, or of the process window in the last test. Qt Test runs the slots as they are
 * declared, not as they are defined further down, and some checks count on that: the first two
 * tests expect a stack that nobody has used before. For the same reason the tests take their
 * changes back before they end.
 */
#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/process/FilaInstruccion.h"
#include "devgui/process/ListadoProceso.h"
#include "devgui/process/ZCInstruccionesTreeView.h"
#include "devgui/process/ZCMapInstruccionesEditView.h"
#include "devgui/process/ZCMapInstruccionesModel.h"
#include "devgui/process/ZCOrdenFisicoTabView.h"
#include "devgui/process/ZCOrdenFisicoView.h"
#include "examples/ribera/Solucion.h"

#include <QAction>
#include <QApplication>
#include <QClipboard>
#include <QMessageBox>
#include <QPushButton>
#include <QRandomGenerator>
#include <QSignalSpy>
#include <QTabWidget>
#include <QTest>
#include <QTimer>
#include <QUndoStack>

class tst_partes_objeto : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void eachPartHasItsRow();
    void aFieldIsAddedMovedAndTakenBack();
    void aHandlerFindsWhatItsEventHasBrought();
    void partsAreCopiedCutAndPasted();
    void linesReadAsTheyDoInTheProcess();
    void whatHasGoneGivesWayToItsOwner();
    void besideTheWindowOfTheProcess();

private:
    // Declared before the window, so it is destroyed after it.
    std::unique_ptr<ZCApplication> m_aplicacion;
    std::unique_ptr<ZCMainWindow> m_ventana;
    Solucion m_solucion{};
};

void tst_partes_objeto::initTestCase()
{
    m_aplicacion = std::make_unique<ZCApplication>(QStringLiteral("prueba"));
    m_ventana = std::make_unique<ZCMainWindow>(QStringLiteral("prueba"));
    m_solucion = CreaSolucion();
}

// Sets every object of both boxes in one and the same view, so the tabs of one object also have to
// give way properly to those of the next.
void tst_partes_objeto::eachPartHasItsRow()
{
    ZCOrdenFisicoTabView vista;
    auto* pestanas = vista.findChild<QTabWidget*>();
    int partes = 0;
    for (const ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion})
        for (EMITipoMapObjeto kind : caja->GetTiposSubcajas())
            for (ZCMapObjeto* objeto : *caja->GetSubcaja(kind)) {
                vista.SetMapObjeto(objeto);
                QVERIFY(!vista.NecesitaBorrarTabs());
                for (int i = 0; i < pestanas->count(); ++i) {
                    // The cast is not checked: it relies on every tab holding a tree view.
                    const QAbstractItemModel* modelo = static_cast<QTreeView*>(pestanas->widget(i))->model();
                    partes += modelo->rowCount();
                    for (int row = 0; row < modelo->rowCount(); ++row)
                        QVERIFY(!modelo->index(row, 0).data().toString().isEmpty());
                }
            }
    // The checks inside the loops say nothing about a tab without rows, so a minimum makes sure
    // that parts were really shown.
    QVERIFY(partes > 500);
    // Looking at objects may not leave anything to undo. This holds only while no earlier test has
    // used the stack.
    QCOMPARE(m_ventana->GetUndoStack()->count(), 0);
}

// Copies a field of a table within the same table, cuts the copy and undoes both, then tries to
// cut an entry of a menu, where a question has to come first.
void tst_partes_objeto::partsAreCopiedCutAndPasted()
{
    ZCMapObjeto* tabla = m_solucion.datos->GetObjeto(moTabla, QLatin1String("FAMILIAS"));
    const int antes = tabla->GetNumeroObjetos(moCampo);
    ZCOrdenFisicoTabView vista;
    vista.SetMapObjeto(tabla);
    QVERIFY(vista.PosicionaObjetoEnVista(tabla->GetObjetoEn(moCampo, 0)));
    vista.show();
    const QTreeView* campos = vista.findChild<ZCOrdenFisicoView*>();
    // The spy is made after the row has been chosen from code, so it hears only the click, and the
    // click falls on the row that is current already.
    const QSignalSpy elige(&vista, &ZCOrdenFisicoTabView::SelectionChanged);
    QTest::mouseClick(campos->viewport(), Qt::LeftButton, {}, campos->visualRect(campos->currentIndex()).center());
    QVERIFY(!elige.isEmpty()); // also what is selected already
    vista.Copiar();
    QVERIFY(vista.IsPegarEnabled());
    vista.Pegar(false);
    // The copy goes to the end and becomes the selection: with 5 fields before, it is the one at
    // index 5, and that is what Cortar takes next.
    QCOMPARE(tabla->GetNumeroObjetos(moCampo), antes + 1);
    QList<ZCMapObjeto*> elegidos;
    QVERIFY(vista.GetMapObjetosSeleccionados(elegidos));
    QCOMPARE(elegidos, QList<ZCMapObjeto*>{tabla->GetObjetoEn(moCampo, antes)});
    QVERIFY(vista.IsCortarEnabled());
    vista.Cortar();
    QCOMPARE(tabla->GetNumeroObjetos(moCampo), antes);
    // The first undo brings back the field that was cut, the second takes away the one that was
    // pasted.
    m_ventana->GetUndoStack()->undo();
    m_ventana->GetUndoStack()->undo();
    QCOMPARE(tabla->GetNumeroObjetos(moCampo), antes);

    // What cannot be pasted here goes only after a question.
    ZCMapObjeto* menu = m_solucion.aplicacion->GetObjetoEn(moMenu, 0);
    const int entradas = menu->GetNumeroObjetos(moLanzadorAction);
    vista.SetMapObjeto(menu);
    QVERIFY(vista.PosicionaObjetoEnVista(menu->GetObjetoEn(moLanzadorAction, 0)));
    bool preguntado = false;
    // Has to be set before Cortar, which does not return until the question is answered. The timer
    // fires in the event loop of the question and presses No.
    QTimer::singleShot(0, &vista, [&preguntado] {
        auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        preguntado = pregunta;
        if (pregunta)
            pregunta->button(QMessageBox::No)->click();
    });
    vista.Cortar();
    // After a No nothing has been removed, and nothing lies on the clipboard that could be pasted
    // here.
    QVERIFY(preguntado && !vista.IsPegarEnabled());
    QCOMPARE(menu->GetNumeroObjetos(moLanzadorAction), entradas);
    // The clipboard is shared by the whole program, so what was copied here is not left to the
    // tests that follow.
    QGuiApplication::clipboard()->clear();
}

// Adds a field at the end, moves it up one place, deletes it there, and then undoes it step by
// step. The order of the fields is followed by the identifier of the one that was last at the
// start.
void tst_partes_objeto::aFieldIsAddedMovedAndTakenBack()
{
    ZCMapObjeto* tabla = m_solucion.datos->GetObjeto(moTabla, QLatin1String("CLIENTES"));
    const int antes = tabla->GetNumeroObjetos(moCampo);
    // Kept as a value, so it can still be compared when undo has put other objects in the place of
    // the old ones.
    const ZCIdentificadorPrimario ultimo = tabla->GetObjetoEn(moCampo, antes - 1)->GetIdentificador();
    ZCOrdenFisicoTabView vista;
    vista.SetMapObjeto(tabla);
    vista.GetActionNuevoSubObjeto(moCampo)->trigger();
    QCOMPARE(tabla->GetNumeroObjetos(moCampo), antes + 1);
    QList<ZCMapObjeto*> elegidos;
    QVERIFY(vista.GetMapObjetosSeleccionados(elegidos));
    QCOMPARE(elegidos, QList<ZCMapObjeto*>{tabla->GetObjetoEn(moCampo, antes)});

    // The new field goes from index antes to antes - 1, so the former last one is now found at
    // index antes.
    vista.OnSubirSubobjetosSelect();
    QCOMPARE(tabla->GetObjetoEn(moCampo, antes)->GetIdentificador(), ultimo);
    QVERIFY(vista.EsSubObjetoSeleccionadoBorrable());
    vista.OnBorrarSubobjeto(false);
    QCOMPARE(tabla->GetNumeroObjetos(moCampo), antes);

    QUndoStack* pila = m_ventana->GetUndoStack();
    // Three actions but two commands: adding and deleting are on the stack, the move is not. The
    // count also needs a stack that was empty before.
    QCOMPARE(pila->count(), 2); // it has only changed places with one that the system derives
    // The first undo takes back the deletion and gives antes + 1 fields, the second takes back the
    // addition and gives antes.
    for (int campos : {antes + 1, antes}) {
        pila->undo();
        QTRY_COMPARE(tabla->GetNumeroObjetos(moCampo), campos); // links of extension tables are derived anew
    }
    QCOMPARE(tabla->GetObjetoEn(moCampo, antes - 1)->GetIdentificador(), ultimo);
}

// The first handler of a grid brings three variables with it, and the second finds them there.
// With 4 variables before, there are 7 after the first handler and still 7 after the second.
void tst_partes_objeto::aHandlerFindsWhatItsEventHasBrought()
{
    ZCMapObjeto* rejilla = m_solucion.aplicacion->GetObjetoEn(moRejilla, 0);
    const int antes = rejilla->GetNumeroObjetos(moVariable);
    ZCOrdenFisicoTabView vista;
    for (int i = 0; i < 2; ++i) { // once for all handlers
        vista.SetMapObjeto(rejilla);
        // The action opens a dialog that blocks until it is closed, so its acceptance is arranged
        // beforehand. The QVERIFY inside leaves only the lambda, though the failure still counts
        // for the test.
        QTimer::singleShot(0, &vista, [] {
            auto* pregunta = qobject_cast<QDialog*>(QApplication::activeModalWidget());
            QVERIFY(pregunta);
            pregunta->accept();
        });
        vista.GetActionNuevoSubObjeto(moEventoSlot)->trigger();
        QCOMPARE(rejilla->GetNumeroObjetos(moEventoSlot), i + 1);
        QCOMPARE(rejilla->GetNumeroObjetos(moVariable), antes + 3);
    }
    QVERIFY(rejilla->GetObjeto(moVariable, QLatin1String("EVENT_SENDER_COL")));
    // Without the second handler the variables stay, since the first still needs them. They go
    // with the next undo.
    m_ventana->GetUndoStack()->undo();
    QCOMPARE(rejilla->GetNumeroObjetos(moVariable), antes + 3);
    m_ventana->GetUndoStack()->undo();
    QCOMPARE(rejilla->GetNumeroObjetos(moVariable), antes);
}

// A line shown in this view must read exactly as GetTextoFila gives it for the process, here with
// a block and one more line beside it.
void tst_partes_objeto::linesReadAsTheyDoInTheProcess()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->NewObjeto(moProceso);
    ZCMapObjeto* bloque = proceso->NewObjeto(moInstruccion);
    SetComandoInstruccion(bloque, ciIf);
    proceso->NewObjeto(moInstruccion);
    ZCOrdenFisicoTabView vista;
    vista.SetMapObjeto(bloque); // which stands among its neighbours, not above its own lines
    QVERIFY(!vista.NecesitaBorrarTabs());
    const QTreeView* lineas = vista.findChild<ZCOrdenFisicoView*>();
    // The block and its neighbour make two rows. If the view showed the lines inside the block
    // there would be none, since it is empty.
    QCOMPARE(lineas->model()->rowCount(), 2);
    QCOMPARE(lineas->currentIndex().siblingAtColumn(1).data().toString(), GetTextoFila(bloque));
    // Otherwise two empty texts would pass as equal above.
    QVERIFY(!GetTextoFila(bloque).isEmpty());
    // Taken away directly, as it was added, so the following tests find the solution without it.
    m_solucion.aplicacion->DeleteObjeto(proceso);
}

// An undo replaces the parts of the table by new objects, and two views have to find their way
// back: one shows the table with a field selected, the other was set to an index. When the index
// is deleted, its view has to pass to the table.
void tst_partes_objeto::whatHasGoneGivesWayToItsOwner()
{
    ZCMapObjeto* tabla = m_solucion.datos->GetObjeto(moTabla, QLatin1String("CLIENTES"));
    // The identifier is what survives the undo. A pointer to the index would not, so the object is
    // looked up by it each time.
    const ZCIdentificadorPrimario id = tabla->GetObjetoEn(moIndice, 1)->GetIdentificador();
    ZCOrdenFisicoTabView otra, vista;
    otra.SetMapObjeto(tabla);
    otra.PosicionaObjetoEnVista(tabla->GetObjetoEn(moCampo, 2));
    vista.SetMapObjeto(tabla->GetObjeto(moIndice, id));
    // Gives null when nothing is selected, since value(0) of an empty list is a null pointer.
    const auto elegido = [](const ZCOrdenFisicoTabView& donde) {
        QList<ZCMapObjeto*> elegidos;
        donde.GetMapObjetosSeleccionados(elegidos);
        return elegidos.value(0);
    };
    vista.OnBajarSubobjetosSelect();
    m_ventana->GetUndoStack()->undo(); // all parts are new ones
    // The view may need the event loop to catch up, so the comparison is tried again for a while.
    // Both sides are evaluated anew at each try.
    QTRY_COMPARE(vista.GetMapObjeto(), tabla->GetObjeto(moIndice, id));
    QCOMPARE(elegido(vista), vista.GetMapObjeto());
    QCOMPARE(elegido(otra), tabla->GetObjetoEn(moCampo, 2)); // at the same place
    vista.OnBorrarSubobjeto(false);
    QCOMPARE(vista.GetMapObjeto(), tabla);
    // Brings back the index, which the next tests would otherwise miss.
    m_ventana->GetUndoStack()->undo();
}

/// Lines are put in order at random, while the window of their process is open.
void tst_partes_objeto::besideTheWindowOfTheProcess()
{
    ZCMapObjeto* proceso = m_solucion.aplicacion->GetObjeto(moProceso, QLatin1String("EMITIR_FACTURAS"));
    QVERIFY(proceso);
    // Prints the process through a new model filled from the stored lines. It is the reference for
    // the model of the open window, which has to arrive at the same text by following the changes.
    const auto listado = [proceso] {
        ZCMapInstruccionesModel nuevo;
        nuevo.SetMapObjeto(proceso);
        return printModelProceso(&nuevo, {});
    };
    const QString antes = listado();
    ZCMapInstruccionesEditView ventana(proceso);
    ventana.show();
    QAbstractItemModel* lineas = ventana.findChild<ZCInstruccionesTreeView*>()->model();
    ZCOrdenFisicoTabView vista;
    // A fixed seed: the same 300 steps come in every run, so a failure can be repeated.
    QRandomGenerator azar(7);
    for (int paso = 0; paso < 300; ++paso) {
        ZCMapObjeto* linea = proceso;
        // Goes down one to three levels, as bounded(3) gives 0 to 2 and the loop also runs for 0.
        // It stops early at a line that has none below it, and stays at the process when that is
        // empty.
        for (int nivel = azar.bounded(3); nivel >= 0 && linea->GetNumeroObjetos(moInstruccion) > 0; --nivel)
            linea = linea->GetObjetoEn(moInstruccion, azar.bounded(linea->GetNumeroObjetos(moInstruccion)));
        // In steps 0, 3, 6 and so on the view keeps what it had, which the steps before may have
        // moved, deleted or brought back.
        if (paso % 3)
            vista.SetMapObjeto(linea);
        const int pasos = ventana.GetUndoStack()->index();
        switch (azar.bounded(6)) {
        case 0: ventana.GetUndoStack()->undo(); break;
        case 1: ventana.GetUndoStack()->redo(); break;
        case 2: vista.OnSubirSubobjetosSelect(); break;
        case 3: vista.OnBajarSubobjetosSelect(); break;
        case 4: vista.OnBorrarSubobjeto(false); break;
        default: vista.GetActionNuevoSubObjeto(moInstruccion)->trigger();
        }
        // One action may add at most one command to the stack. After an undo the index is lower,
        // which is allowed as well.
        QVERIFY(ventana.GetUndoStack()->index() <= pasos + 1);
        // Changes that the views take up through the event loop have to arrive before the two
        // texts are compared.
        QCoreApplication::processEvents();
        QCOMPARE(printModelProceso(lineas, {}), listado());
        // The view may have been left without an object, and then there are no tabs to ask about.
        QVERIFY(!vista.GetMapObjeto() || !vista.NecesitaBorrarTabs());
    }
    // Makes sure that enough commands are left for the way back below to mean something.
    QVERIFY(ventana.GetUndoStack()->index() > 5);
    while (ventana.GetUndoStack()->canUndo())
        ventana.GetUndoStack()->undo();
    // Undoing everything must lead to the very text from before the first step, whatever the order
    // of the changes was.
    QCOMPARE(listado(), antes);
}

QTEST_MAIN(tst_partes_objeto)
#include "tst_partes_objeto.moc"
