/*
 * Opens the editors of a plain and an advanced grid and works them with real mouse and key events.
 * Before each test a new box gets one grid of each kind, both with columns A to D, 80 wide. The
 * tests then check three things together: the order or sizes stored in the objects, what the view
 * shows, and the steps on the window's undo stack. Errors reach a slot that collects them, so that
 * a refused change can be told by its one message.
 */
#include "basegui/grid/Grid.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/TitanBand.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TitanGrid.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/datamodel/ZCMapRejillaEdicionModel.h"
#include "devgui/datamodel/ZCMapRejillaEdicionTableView.h"
#include "devgui/datamodel/ZCMapRejillaEditView.h"
#include "devgui/datamodel/ZCMapTitanGridEditView.h"
#include "devgui/editors/Editores.h"
#include "examples/ribera/Piezas.h"

#include <QHeaderView>
#include <QMessageBox>
#include <QPushButton>
#include <QScrollBar>
#include <QToolBar>
#include <QtTest>

/// The windows of grids and advanced grids, worked with by mouse and keyboard.
class TestEditoresRejillas : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    // QtTest calls it before each test, so none depends on what another has left.
    void init();

    void theWidthsStayInSight();
    void columnsByKeyboard();
    void anEdgeDraggedIsOneStep();
    void aTitleDraggedChangesPlaces();
    void rowsAreAsHigh();
    void anAdvancedGridByKeyboard();
    void widthsAndGroupsOfAnAdvancedGrid();
    void bandsInACircleStayAtTheTop();

    // QtTest runs only slots without parameters as tests, so this one is not taken for a test. It
    // has to be a slot, as it is connected by its text signature.
    void Anota(const QString& mensaje, int) { m_mensajes.append(mensaje); }

private:
    template<class V>
    std::unique_ptr<V> Abre(ZCMapObjeto*);
    QStringList Orden(const ZCMapObjeto*, EMITipoMapObjeto) const;

    // These three are set anew by init(). Pointers from an earlier test must not be kept, as their
    // box has been closed.
    ZCMapCaja* m_caja = nullptr;
    ZCMapObjeto* m_rejilla = nullptr;
    ZCMapObjeto* m_titan = nullptr;
    QStringList m_mensajes;
};

void TestEditoresRejillas::initTestCase()
{
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
    GetEstibador()->SetModoEdicion(true);
}

void TestEditoresRejillas::init()
{
    GetEstibador()->CerrarAllCajas();
    // After the closing, so that messages it might cause are not counted in the next test.
    m_mensajes.clear();
    m_caja = GetEstibador()->NewCajaAplicacion();
    m_caja->SetNombre(QStringLiteral("Gestión"));
    m_rejilla = Nuevo(m_caja, moRejilla, "LISTA", "Lista");
    m_titan = Nuevo(m_caja, moTitanGrid, "LISTA", "Lista");
    // With 80 for each, A covers 0 to 79, B 80 to 159, C 160 to 239 and D 240 to 319. The
    // positions in the drags below rest on this.
    for (const char* id : {"A", "B", "C", "D"}) {
        ZCMapObjeto* columna = Nuevo(m_rejilla, moColumna, id, id);
        SetAnchoColumna(columna, 80);
        SetContenidoCuerpoColumna(columna, Formula("1+1"));
        SetAnchoTitanCol(Nuevo(m_titan, moTitanCol, id, id), 80);
    }
}

template<class V>
std::unique_ptr<V> TestEditoresRejillas::Abre(ZCMapObjeto* objeto)
{
    // Gives null if the editor is of another class or its window does not become active in time.
    // Keys need an active window, so the tests could not go on without it.
    std::unique_ptr<V> ventana(qobject_cast<V*>(CreaEditor(objeto, nullptr)));
    if (!ventana)
        return nullptr;
    ventana->resize(800, 400);
    ventana->show();
    ventana->OnViewCreated();
    ventana->activateWindow();
    return QTest::qWaitForWindowActive(ventana.get()) ? std::move(ventana) : nullptr;
}

QStringList TestEditoresRejillas::Orden(const ZCMapObjeto* objeto, EMITipoMapObjeto kind) const
{
    QStringList ids;
    for (const ZCMapObjeto* columna : GetSubObjetos(objeto, kind))
        ids.append(columna->GetIdentificador().GetTexto());
    return ids;
}

// A click on the button in the toolbar, not a call of the action. QVERIFY2 and QFAIL leave only
// this function: the failure is recorded, but the test that called goes on.
static void PulsaAccion(QWidget* ventana, const char* texto)
{
    auto* barra = ventana->findChild<QToolBar*>();
    for (QAction* accion : barra->actions())
        if (accion->text() == QString::fromUtf8(texto)) {
            QVERIFY2(accion->isEnabled(), texto);
            QTest::mouseClick(barra->widgetForAction(accion), Qt::LeftButton);
            return;
        }
    QFAIL(texto);
}

// To be called before the key that brings the question, since that key press does not return until
// the question is closed. The timer fires in the question's own event loop and clicks there.
static void Di(QMessageBox::StandardButton boton)
{
    QTimer::singleShot(0, [boton] {
        const auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        QTest::mouseClick(pregunta->button(boton), Qt::LeftButton);
    });
}

static void Arrastra(QWidget* donde, QPoint de, QPoint a)
{
    QTest::mouseMove(donde, de);
    QTest::mousePress(donde, Qt::LeftButton, Qt::NoModifier, de);
    // Ten moves, the last of them exactly at the end: from 159 to 209 they go to 164, 169 and so
    // on. With equal ends the pointer is pressed, stays and is released.
    for (int i = 1; i <= 10; ++i) {
        const QPoint punto = de + (a - de) * i / 10;
        QMouseEvent mueve(QEvent::MouseMove, punto, donde->mapToGlobal(punto), Qt::NoButton, Qt::LeftButton,
                          Qt::NoModifier);
        QCoreApplication::sendEvent(donde, &mueve);
    }
    QTest::mouseRelease(donde, Qt::LeftButton, Qt::NoModifier, a);
    // Lets work that was queued by the release finish before the caller looks at the result.
    QCoreApplication::processEvents();
}

void TestEditoresRejillas::theWidthsStayInSight()
{
    SetAltoCuerpoRejilla(m_rejilla, 24);
    const auto ventana = Abre<ZCMapRejillaEditView>(m_rejilla);
    auto* vista = ventana->findChild<ZCMapRejillaEdicionTableView*>();
    const QAbstractItemModel* modelo = vista->model();
    const QString anchos = QStringLiteral("  80 - Interactivo"), formula = QStringLiteral("1+1");
    QCOMPARE(modelo->rowCount(), 1000);
    QCOMPARE(modelo->index(0, 0).data().toString(), anchos);
    QCOMPARE(modelo->index(1, 0).data().toString(), formula);
    // The scroll bar counts rows, so row 57 becomes the topmost. The widths go there, and row 0
    // shows the formula again.
    vista->verticalScrollBar()->setValue(57);
    QCOMPARE(modelo->index(57, 0).data().toString(), anchos);
    QCOMPARE(modelo->index(0, 0).data().toString(), formula);
    // The row of widths is only display; showing or moving it must not leave a step.
    QCOMPARE(ventana->GetUndoStack()->count(), 0);
}

void TestEditoresRejillas::columnsByKeyboard()
{
    const auto ventana = Abre<ZCMapRejillaEditView>(m_rejilla);
    auto* vista = ventana->findChild<ZCMapRejillaEdicionTableView*>();
    vista->setFocus();
    const QStringList antes = Orden(m_rejilla, moColumna);
    // B is at 1. Insert puts a new column in its place and selects it, so B goes to 2; Alt+Right
    // then exchanges the two, B is back at 1 and the selection follows the new column to 2.
    ventana->SelectMapObjeto(m_rejilla->GetObjeto(moColumna, Id("B")));
    QTest::keyClick(vista, Qt::Key_Insert);
    QCOMPARE(Orden(m_rejilla, moColumna).indexOf("B"), 2);
    QCOMPARE(vista->currentIndex().column(), 1);
    QTest::keyClick(vista, Qt::Key_Right, Qt::AltModifier);
    QCOMPARE(Orden(m_rejilla, moColumna).indexOf("B"), 1);
    QCOMPARE(vista->currentIndex().column(), 2);
    QTest::keyClick(vista, Qt::Key_F7, Qt::ShiftModifier);
    // Arranged before Delete, which asks first. The new column goes, and C, now at 2, becomes the
    // current one.
    Di(QMessageBox::Yes);
    QTest::keyClick(vista, Qt::Key_Delete);
    QCOMPARE(Orden(m_rejilla, moColumna), antes);
    QCOMPARE(vista->currentIndex().column(), 2);
    // Undoing the insertion, the move and the deletion passes through the same orders backwards
    // and must end with the four columns.
    while (ventana->GetUndoStack()->canUndo())
        ventana->GetUndoStack()->undo();
    QCOMPARE(Orden(m_rejilla, moColumna), antes);
    QCOMPARE(vista->model()->columnCount(), 4);

    // In this state of the box the command is refused: one message arrives and no fifth column
    // appears.
    m_caja->SetBloqueada(false);
    PulsaAccion(ventana.get(), "Añadir columna");
    QCOMPARE(m_mensajes.size(), 1);
    QCOMPARE(vista->model()->columnCount(), 4);
    m_caja->SetBloqueada(true);
}

void TestEditoresRejillas::anEdgeDraggedIsOneStep()
{
    const auto ventana = Abre<ZCMapRejillaEditView>(m_rejilla);
    auto* vista = ventana->findChild<ZCMapRejillaEdicionTableView*>();
    // The header gets its mouse events through its viewport, not through the header widget itself.
    QWidget* titulos = vista->horizontalHeader()->viewport();
    const ZCMapObjeto* columna = GetColumnaRejilla(m_rejilla, 1);
    const int y = titulos->height() / 2;
    // x = 159 is the last pixel of B, where its right edge can be gripped. Fifty to the right
    // makes 80 + 50 = 130, and although ten moves are sent, only one step may result.
    Arrastra(titulos, {159, y}, {209, y});
    QCOMPARE(GetAnchoColumna(columna), 130);
    QCOMPARE(ventana->GetUndoStack()->count(), 1);
    QVERIFY(ventana->GetUndoStack()->undoText().startsWith("Redimensionar ancho"));
    ventana->GetUndoStack()->undo();
    // The column is fetched again, so that the check does not count on the earlier pointer
    // outliving the undo.
    QCOMPARE(GetAnchoColumna(GetColumnaRejilla(m_rejilla, 1)), 80);
    QCOMPARE(vista->columnWidth(1), 80);
    ventana->GetUndoStack()->redo();
    QCOMPARE(vista->columnWidth(1), 130);
    // There and back is no step.
    Arrastra(titulos, {209, y}, {209, y});
    QCOMPARE(ventana->GetUndoStack()->count(), 1);

    // B now ends at 209, so the drag starts there. It is refused with a message, and the view must
    // return to the stored 130 instead of keeping the width dragged.
    m_caja->SetBloqueada(false);
    Arrastra(titulos, {209, y}, {259, y});
    m_caja->SetBloqueada(true);
    QCOMPARE(m_mensajes.size(), 1);
    QCOMPARE(vista->columnWidth(1), 130);
}

void TestEditoresRejillas::aTitleDraggedChangesPlaces()
{
    const auto ventana = Abre<ZCMapRejillaEditView>(m_rejilla);
    auto* vista = ventana->findChild<ZCMapRejillaEdicionTableView*>();
    QWidget* titulos = vista->horizontalHeader()->viewport();
    const int y = titulos->height() / 2;
    // From the middle of A to within D. The two exchange places, giving D, B, C, A; an insertion
    // would have given B, C, D, A.
    Arrastra(titulos, {40, y}, {290, y});
    QCOMPARE(Orden(m_rejilla, moColumna), (QStringList{"D", "B", "C", "A"}));
    QCOMPARE(vista->model()->headerData(0, Qt::Horizontal).toString(), QStringLiteral("D"));
    // The header must not keep a move of its own: the order lies in the objects, and a moved
    // section on top of it would show the exchange twice.
    QCOMPARE(vista->horizontalHeader()->visualIndex(0), 0);
    QCOMPARE(ventana->GetUndoStack()->count(), 1);
    ventana->GetUndoStack()->undo();
    QCOMPARE(Orden(m_rejilla, moColumna), (QStringList{"A", "B", "C", "D"}));
}

void TestEditoresRejillas::rowsAreAsHigh()
{
    const auto ventana = Abre<ZCMapRejillaEditView>(m_rejilla);
    auto* vista = ventana->findChild<ZCMapRejillaEdicionTableView*>();
    ventana->ShowVerticalHeader(true);
    // The height on screen and the one stored are kept apart, as they need not be the same number;
    // after the undo each is compared with its own.
    const int alto = vista->rowHeight(0), antes = GetAltoCuerpoRejilla(m_rejilla);
    // The last pixel of the second row is at 2 * alto - 1. Ten further down makes that row alto +
    // 10, and since one height serves all rows, row 7 must have it too.
    Arrastra(vista->verticalHeader()->viewport(), {5, 2 * alto - 1}, {5, 2 * alto + 9});
    QCOMPARE(GetAltoCuerpoRejilla(m_rejilla), alto + 10);
    QCOMPARE(vista->rowHeight(7), alto + 10);
    QVERIFY(!vista->verticalHeader()->isHidden());
    QCOMPARE(ventana->GetUndoStack()->count(), 1);
    ventana->GetUndoStack()->undo();
    QCOMPARE(GetAltoCuerpoRejilla(m_rejilla), antes);
    QCOMPARE(vista->rowHeight(7), alto);
}

void TestEditoresRejillas::anAdvancedGridByKeyboard()
{
    const auto ventana = Abre<ZCMapTitanGridEditView>(m_titan);
    auto* rejilla = ventana->findChild<Qtitan::Grid*>();
    ventana->SelectMapObjeto(GetColumnaTitanGrid(m_titan, 1));
    rejilla->setFocus();
    // Keys go to the root view, not to the grid around it.
    QTest::keyClick(rejilla->rootView(), Qt::Key_Insert);
    // As in the plain grid: the new column takes place 1 and B goes to 2, then Alt+Right exchanges
    // them.
    QCOMPARE(Orden(m_titan, moTitanCol).indexOf("B"), 2);
    QTest::keyClick(rejilla->rootView(), Qt::Key_Right, Qt::AltModifier);
    QCOMPARE(Orden(m_titan, moTitanCol).indexOf("B"), 1);
    Di(QMessageBox::Yes);
    QTest::keyClick(rejilla->rootView(), Qt::Key_Delete);
    QCOMPARE(Orden(m_titan, moTitanCol), (QStringList{"A", "B", "C", "D"}));
    // Insertion, move and deletion, one step each.
    QCOMPARE(ventana->GetUndoStack()->count(), 3);
    while (ventana->GetUndoStack()->canUndo())
        ventana->GetUndoStack()->undo();
    QCOMPARE(Orden(m_titan, moTitanCol), (QStringList{"A", "B", "C", "D"}));

    // The first band changes the kind of view.
    Nuevo(m_titan, moTitanBand, "BANDA", "Banda");
    // The band was added straight to the object, so the window is told to build its view again.
    ventana->Reset();
    QCOMPARE(rejilla->viewType(), int(Qtitan::BandedTableView));
    ventana->SelectMapObjeto(GetColumnaTitanGrid(m_titan, 0));
    ventana->activateWindow(); // the question has left none active
    QVERIFY(QTest::qWaitForWindowActive(ventana.get()));
    rejilla->setFocus();
    QTest::keyClick(rejilla->rootView(), Qt::Key_Right, Qt::AltModifier);
    QCOMPARE(Orden(m_titan, moTitanCol), (QStringList{"B", "A", "C", "D"}));
}

void TestEditoresRejillas::widthsAndGroupsOfAnAdvancedGrid()
{
    const auto ventana = Abre<ZCMapTitanGridEditView>(m_titan);
    Qtitan::GridTableView* vista = ventana->findChild<Qtitan::Grid*>()->rootView();
    // Both changes are made in the view before the signal is sent by hand, and must be stored
    // together as one step.
    vista->getColumn(2)->setWidth(120);
    vista->getColumn(1)->setGroupIndex(0);
    emit vista->columnsUpdated();
    QCoreApplication::processEvents();
    QCOMPARE(GetAnchoTitanCol(GetColumnaTitanGrid(m_titan, 2)), 120);
    QCOMPARE(GetGroupIndexTitanCol(GetColumnaTitanGrid(m_titan, 1)), 0);
    QCOMPARE(ventana->GetUndoStack()->count(), 1);
    ventana->GetUndoStack()->undo();
    QCOMPARE(vista->getColumn(2)->width(), 80);
    // -1 stands for a column that is not grouped.
    QCOMPARE(vista->getColumn(1)->groupIndex(), -1);
    emit vista->columnsUpdated(); // columns in another order
    QCoreApplication::processEvents();
    // The signal comes without any difference from what is stored. A command pushed here would
    // move the index and wipe out what can be redone, so both are checked.
    QCOMPARE(ventana->GetUndoStack()->index(), 0);
    QVERIFY(ventana->GetUndoStack()->canRedo());
}

void TestEditoresRejillas::bandsInACircleStayAtTheTop()
{
    for (const char* id : {"UNA", "OTRA", "DENTRO"})
        Nuevo(m_titan, moTitanBand, id, id);
    // UNA lies in OTRA and OTRA in UNA. Following the parents would never reach the top, so both
    // must be shown there, with -1 as the index of the band around them.
    SetParentBandTitanBand(GetBandTitanGrid(m_titan, 0), Id("OTRA"));
    SetParentBandTitanBand(GetBandTitanGrid(m_titan, 1), Id("UNA"));
    const auto ventana = Abre<ZCMapTitanGridEditView>(m_titan);
    const Qtitan::GridTableView* vista = ventana->findChild<Qtitan::Grid*>()->rootView();
    QCOMPARE(vista->GetBanda(0)->bandIndex(), -1);
    QCOMPARE(vista->GetBanda(1)->bandIndex(), -1);
}

QTEST_MAIN(TestEditoresRejillas)
#include "tst_editores_rejillas.moc"
