/*
 * Drives the form designer's canvas with real mouse and key events and checks the stored
 * rectangles, the selection and the undo steps that result. Each test gets a fresh form of 400 by
 * 300 in a fresh window, while the application box, the undo stack and the message list are shared
 * and tidied between tests. A test usually places controls with Pon, acts through the small mouse
 * and key helpers in canvas coordinates, and reads the outcome with GetRects. Undo steps are
 * counted because a whole gesture should make one step and a gesture without effect none.
 */
#include "core/kinds/Control.h"
#include "core/kinds/Formulario.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/designers/canvas/ZCFormulario.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/canvas/ZCWidgetTracker.h"
#include "devgui/designers/canvas/ZCWidgetTrackerGestor.h"
#include "examples/ribera/Piezas.h"

#include <QLineEdit>
#include <QMainWindow>
#include <QScrollArea>
#include <QSignalSpy>
#include <QtTest>

using Rects = QVector<QRect>;
using OperacionGrupo = std::function<void(ZCWidgetTrackerGestor*)>;
// Lets these types be columns of test data, which QFETCH reads back by type.
Q_DECLARE_METATYPE(Rects)
Q_DECLARE_METATYPE(OperacionGrupo)

/// Controls selected, moved and sized with mouse and keys, all sent to the window as a person's are.
class TestMarcos : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void init();
    void cleanup();

    void aClickSelects();
    void aDragMovesWhatIsSelected();
    void aClickThatSlipsIsNoDrag_data();
    void aClickThatSlipsIsNoDrag();
    void aDragThatEndsElsewhereChangesNothing();
    void handles_data();
    void handles();
    void keys();
    void groupOperations_data();
    void groupOperations();
    void newControls();
    void theCanvasIsSized();
    void whoWorksElsewhereKeepsTheKeyboard();
    void withoutTheLockNothingMoves();

    // A slot, so that the string-based connection in initTestCase finds it. QtTest does not run it
    // as a test because it takes arguments.
    void Anota(const QString& mensaje, int) { m_mensajes.append(mensaje); }

private:
    /// Texts in these places.
    void Pon(const Rects&);
    Rects GetRects() const;
    // The index is the place in the form's list, in the order of creation.
    ZCMapObjeto* Control(int i) const { return m_formulario->GetSublista(moControl)->at(i); }
    QList<ZCMapObjeto*> Elegidos() const
    {
        QList<ZCMapObjeto*> elegidos;
        m_tracker->GetMapObjetosSeleccionados(elegidos);
        return elegidos;
    }
    QList<QRubberBand*> GetGomas() const
    {
        // Hidden rubber bands are found by findChildren as well, so just the visible ones count as
        // a gesture under way.
        QList<QRubberBand*> visibles;
        for (QRubberBand* goma : m_ventana->findChildren<QRubberBand*>())
            if (goma->isVisible())
                visibles.append(goma);
        return visibles;
    }
    // Events go to the window, not to the widget, so canvas points are mapped through layout and
    // scroll area at the moment of use.
    QPoint EnVentana(const QPoint& punto) const { return m_tracker->mapTo(m_ventana.get(), punto); }
    void Pulsa(const QPoint& punto, Qt::KeyboardModifiers teclas = {})
    {
        QTest::mousePress(m_ventana->windowHandle(), Qt::LeftButton, teclas, EnVentana(punto));
    }
    void Mueve(const QPoint& punto) { QTest::mouseMove(m_ventana->windowHandle(), EnVentana(punto)); }
    void Suelta(const QPoint& punto)
    {
        QTest::mouseRelease(m_ventana->windowHandle(), Qt::LeftButton, {}, EnVentana(punto));
    }
    void Clic(const QPoint& punto, Qt::KeyboardModifiers teclas = {})
    {
        Pulsa(punto, teclas);
        Suelta(punto);
    }
    // Passes through the halfway point, so the canvas sees a movement under way before the final
    // position. Tests that need something to happen in mid-drag call Pulsa, Mueve and Suelta
    // themselves.
    void Arrastra(const QPoint& desde, const QPoint& hasta)
    {
        Pulsa(desde);
        Mueve((desde + hasta) / 2);
        Mueve(hasta);
        Suelta(hasta);
    }
    // Press and release together. Tests of a held key send the presses and the release separately.
    void Tecla(int tecla, Qt::KeyboardModifiers teclas = {})
    {
        QTest::keyClick(m_ventana->windowHandle(), Qt::Key(tecla), teclas);
    }

    ZCMapCaja* m_caja = nullptr;
    ZCMapObjeto* m_formulario = nullptr;
    std::unique_ptr<QMainWindow> m_ventana;
    QLineEdit* m_texto = nullptr;
    ZCFormulario* m_lienzo = nullptr;
    ZCTrackerContenedor* m_tracker = nullptr;
    // Handed to each new canvas by address, so it has to outlive the window, and cleanup empties
    // it.
    QUndoStack m_pila;
    QStringList m_mensajes;
};

void TestMarcos::initTestCase()
{
    m_caja = GetEstibador()->NewCajaAplicacion();
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
}

void TestMarcos::init()
{
    m_formulario = Nuevo(m_caja, moFormulario, "FICHA", "Ficha");
    SetAnchoFormulario(m_formulario, 400);
    SetAltoFormulario(m_formulario, 300);
    // Layouts, central widgets and the scroll area take ownership of the plain pointers below, so
    // resetting m_ventana deletes them all. The line edit sits outside the designer to give the
    // keyboard another place to be.
    m_ventana = std::make_unique<QMainWindow>();
    auto* fuera = new QWidget;
    auto* disenador = new QMainWindow;
    auto* area = new QScrollArea;
    m_texto = new QLineEdit;
    m_tracker = new ZCTrackerContenedor(disenador);
    m_lienzo = new ZCFormulario(m_tracker);
    m_lienzo->SetMapObjetoContenedor(m_formulario);
    m_lienzo->SetUndoStack(&m_pila);
    m_tracker->SetContenedor(m_lienzo);
    area->setWidget(m_tracker);
    disenador->setCentralWidget(area);
    auto* columna = new QVBoxLayout(fuera);
    columna->addWidget(m_texto);
    columna->addWidget(disenador);
    m_ventana->setCentralWidget(fuera);
    m_ventana->resize(700, 600);
    m_ventana->show();
    QVERIFY(QTest::qWaitForWindowExposed(m_ventana.get()));
}

void TestMarcos::cleanup()
{
    // The widgets go first and the undo steps next, so nothing that may refer to the form is left
    // when it is deleted.
    m_ventana.reset();
    m_pila.clear();
    m_caja->DeleteObjeto(m_formulario);
    m_mensajes.clear();
}

void TestMarcos::Pon(const Rects& rects)
{
    for (const QRect& rect : rects) {
        ZCMapObjeto* control = m_formulario->NewObjeto(moControl);
        SetTipoControl(control, ctTextoEstatico);
        SetRectControl(control, rect);
    }
    // The controls were added to the form directly, so the tracker has to be rebuilt to show them.
    // The click then lands on empty canvas, just inside its corner at 400 by 300. A rectangle that
    // covered (395, 295) would be selected by it.
    m_tracker->Reconstruye(m_formulario);
    Clic({395, 295}); // the first press only selects
}

Rects TestMarcos::GetRects() const
{
    // Returns the stored rectangles, provided that each agrees with both the frame and the widget
    // on screen. One disagreement empties the whole list, so that a comparison with expected
    // rectangles fails.
    Rects rects;
    for (const ZCControlFantasma* fantasma : m_tracker->GetFantasmas()) {
        const QRect rect = GetRectControl(fantasma->GetMapObjeto());
        if (fantasma->geometry() != rect || fantasma->GetControl()->GetWidget()->geometry() != rect)
            return {}; // what is seen is not what is stored
        rects.append(rect);
    }
    return rects;
}

void TestMarcos::aClickSelects()
{
    // Made before Pon, so the group box is Control(0) and the two texts are Control(1) and
    // Control(2).
    ZCMapObjeto* caja = m_formulario->NewObjeto(moControl);
    SetTipoControl(caja, ctCajaDeGrupo);
    SetRectControl(caja, {10, 10, 200, 150});
    Pon({{30, 40, 80, 20}, {30, 80, 80, 20}});
    QSignalSpy elegido(m_tracker, &ZCTrackerContenedor::SeleccionChanged);

    // Inside the box, which spans 10 to 209 across and 10 to 159 down, but right of both texts,
    // which end at 109.
    Clic({150, 140});
    QCOMPARE(Elegidos(), QList<ZCMapObjeto*>{caja});
    // A selected group box does not cover what lies in it.
    Clic({60, 50});
    QCOMPARE(Elegidos(), QList<ZCMapObjeto*>{Control(1)});
    QCOMPARE(elegido.last().first().value<ZCMapObjeto*>(), Control(1));
    Clic({60, 90}, Qt::ShiftModifier);
    QCOMPARE(Elegidos(), (QList<ZCMapObjeto*>{Control(1), Control(2)}));
    Clic({60, 50}, Qt::ControlModifier);
    QCOMPARE(Elegidos(), QList<ZCMapObjeto*>{Control(2)});
    Clic({300, 250});
    QVERIFY(Elegidos().isEmpty());
    // With nothing selected, the signal carries the form itself.
    QCOMPARE(elegido.last().first().value<ZCMapObjeto*>(), m_formulario);
    // A rubber band takes whatever it touches.
    Arrastra({300, 250}, {100, 90});
    // The band covers 100 to 300 across and 90 to 250 down. It overlaps the second text, at 30 to
    // 109 and 80 to 99, but not the first, which ends at 59 down.
    QCOMPARE(Elegidos(), (QList<ZCMapObjeto*>{caja, Control(2)}));
    QCOMPARE(m_pila.count(), 0);
}

void TestMarcos::aDragMovesWhatIsSelected()
{
    Pon({{10, 10, 80, 20}, {10, 50, 80, 20}});
    Arrastra({50, 20}, {60, 27}); // the press that selects a control moves it, too
    QCOMPARE(GetRects(), (Rects{{20, 17, 80, 20}, {10, 50, 80, 20}}));
    QCOMPARE(m_pila.count(), 1);
    QCOMPARE(m_pila.text(0), QStringLiteral("Mover"));

    Clic({50, 60}, Qt::ShiftModifier);
    // The mouse goes 50 left and 10 down, but the second control is only 10 from the edge. Both
    // therefore move 10 left, which keeps the distance between them.
    Arrastra({50, 60}, {0, 70}); // both, as far as the edge
    QCOMPARE(GetRects(), (Rects{{10, 27, 80, 20}, {0, 60, 80, 20}}));
    QCOMPARE(m_pila.count(), 2);

    m_tracker->SetGridEnabled(true);
    Arrastra({50, 70}, {54, 79});
    // The first control would come to (14, 36) and goes to (10, 40) on the grid. The second takes
    // the same shift of 13 down and ends at 73, off the grid.
    QCOMPARE(GetRects(), (Rects{{10, 40, 80, 20}, {0, 73, 80, 20}}));
}

void TestMarcos::aClickThatSlipsIsNoDrag_data()
{
    QTest::addColumn<QVector<QPoint>>("camino"); // from where it is pressed
    QTest::addColumn<QPoint>("movido");
    QTest::newRow("one pixel down") << QVector<QPoint>{{0, 1}} << QPoint();
    QTest::newRow("and back up") << QVector<QPoint>{{0, 1}, {1, -2}, {0, -3}} << QPoint();
    QTest::newRow("five pixels") << QVector<QPoint>{{3, 4}, {5, 5}} << QPoint();
    QTest::newRow("a drag") << QVector<QPoint>{{5, 0}, {20, 0}} << QPoint(20, 0);
    // Once a drag has begun, coming back close to the start does not turn it into a click: the
    // last offset, one pixel, still counts.
    QTest::newRow("a drag by little") << QVector<QPoint>{{0, 20}, {0, 3}, {0, 1}} << QPoint(0, 1);
}

/// Not for what is selected, nor for what the press selects, nor for a new control.
void TestMarcos::aClickThatSlipsIsNoDrag()
{
    QFETCH(QVector<QPoint>, camino);
    QFETCH(QPoint, movido);
    const QRect antes(100, 100, 80, 20);
    Pon({antes});
    // In the first round the press also selects the control, in the second it is selected already.
    // The start is read anew because a real drag has moved the control, and each drag adds a step
    // of its own: by 20 each time, the control ends 40 to the right.
    for (int vez = 1; vez <= 2; ++vez) {
        const QPoint desde = GetRects().value(0).center();
        Pulsa(desde);
        for (const QPoint& cambio : camino)
            Mueve(desde + cambio);
        Suelta(desde + camino.last());
        QCOMPARE(Elegidos(), QList<ZCMapObjeto*>{Control(0)});
        QCOMPARE(GetRects(), Rects{antes.translated(movido * vez)});
        QCOMPARE(m_pila.count(), movido.isNull() ? 0 : vez);
    }
    if (!movido.isNull())
        return;
    // A slip while placing a new control should count as a click too, so the button it makes must
    // be as large as the one a plain click makes.
    m_tracker->SetOperacionNewControl(ctBoton);
    Arrastra({20, 20}, QPoint(20, 20) + camino.last());
    const QSize size = GetRects().last().size();
    m_tracker->SetOperacionNewControl(ctBoton);
    Clic({20, 60});
    QCOMPARE(size, GetRects().last().size());
}

void TestMarcos::aDragThatEndsElsewhereChangesNothing()
{
    Pon({{10, 10, 80, 20}});
    const Rects antes = GetRects();
    Pulsa({50, 20});
    Mueve({90, 90});
    // Escape gives up the drag while the button is still down, so the later move and release must
    // do nothing.
    Tecla(Qt::Key_Escape);
    Mueve({95, 95});
    Suelta({95, 95});
    QCOMPARE(GetRects(), antes);

    Pulsa({50, 20});
    Mueve({90, 90});
    // A rebuild in mid-drag ends the drag as well, but keeps the control selected.
    m_tracker->Reconstruye(m_formulario);
    Suelta({90, 90});
    QCOMPARE(GetRects(), antes);
    QCOMPARE(Elegidos(), QList<ZCMapObjeto*>{Control(0)});
    QVERIFY(GetGomas().isEmpty());

    // Another window comes to the front: while a control moves, a frame is drawn, and the canvas is sized.
    for (const QPoint& desde : {QPoint(50, 20), QPoint(200, 200), QPoint(404, 304)}) {
        Pulsa(desde);
        Mueve(desde + QPoint(15, 15));
        Mueve(desde + QPoint(30, 30));
        QCOMPARE(GetGomas().size(), 1);
        QWidget otra;
        otra.show();
        QVERIFY(QTest::qWaitForWindowActive(&otra));
        QVERIFY(GetGomas().isEmpty());
        otra.close();
        m_ventana->activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
        Suelta(desde + QPoint(30, 30));
        QCOMPARE(GetRects(), antes);
    }
    QCOMPARE(m_pila.count(), 0);
}

void TestMarcos::handles_data()
{
    QTest::addColumn<QPoint>("pivote"); // -1, 0 or 1 for each side
    QTest::addColumn<QPoint>("cambio");
    QTest::addColumn<bool>("grid");
    QTest::addColumn<QRect>("antes");
    QTest::addColumn<QRect>("despues");
    const QRect r(100, 100, 60, 30);
    // The 9 down is ignored, because this handle moves just the right side.
    QTest::newRow("right") << QPoint(1, 0) << QPoint(7, 9) << false << r << QRect(100, 100, 67, 30);
    QTest::newRow("top left") << QPoint(-1, -1) << QPoint(-5, 4) << false << r << QRect(95, 104, 65, 26);
    // The bottom edge would come to 130 + 16 = 146 and goes to 150 on the grid, so the height is
    // 50.
    QTest::newRow("bottom, grid") << QPoint(0, 1) << QPoint(0, 16) << true << r << QRect(100, 100, 60, 50);
    // The left edge goes from 100 to 180, past the right one at 159. The sides change places, and
    // 159 to 180 inclusive makes 22 pixels.
    QTest::newRow("past the other edge") << QPoint(-1, 0) << QPoint(80, 0) << false << r << QRect(159, 100, 22, 30);
    // 30 - 29 would leave a height of 1, and sizing stops at 4.
    QTest::newRow("to nothing") << QPoint(0, 1) << QPoint(0, -29) << false << r << QRect(100, 100, 60, 4);
    // The edges would reach 450 and 350, but stop at the canvas's 400 and 300.
    QTest::newRow("past the canvas") << QPoint(1, 1) << QPoint(290, 220) << false << r << QRect(100, 100, 300, 200);
    // Just the dragged side is held to the grid and the minimum: the height of 2 and the top at
    // 101 stay as they are.
    QTest::newRow("a line") << QPoint(1, 0) << QPoint(20, 0) << true << QRect(100, 101, 60, 2)
                            << QRect(100, 101, 80, 2);
}

void TestMarcos::handles()
{
    QFETCH(QPoint, pivote);
    QFETCH(QPoint, cambio);
    QFETCH(bool, grid);
    QFETCH(QRect, antes);
    QFETCH(QRect, despues);
    Pon({antes});
    m_tracker->SeleccionaMapControl(Control(0), true, true);
    m_tracker->SetGridEnabled(grid);
    const QPoint centro = antes.center();
    // Handles lie 4 pixels outside the rectangle, or at the middle where pivote is 0. For the
    // rectangle (100, 100, 60, 30) the right handle is pressed at (163, 114).
    const QPoint desde(pivote.x() < 0   ? antes.left() - 4
                       : pivote.x() > 0 ? antes.right() + 4
                                        : centro.x(),
                       pivote.y() < 0   ? antes.top() - 4
                       : pivote.y() > 0 ? antes.bottom() + 4
                                        : centro.y());
    Arrastra(desde, desde + cambio);
    QCOMPARE(GetRects(), Rects{despues});
    QCOMPARE(m_pila.count(), 1);
    QCOMPARE(m_pila.text(0), QStringLiteral("Redimensionar"));
}

void TestMarcos::keys()
{
    Pon({{2, 10, 80, 20}, {10, 50, 80, 20}, {200, 50, 80, 20}});
    Clic({50, 20});
    Clic({50, 60}, Qt::ShiftModifier);
    QWindow* ventana = m_ventana->windowHandle();
    // The first control stands at 2, so after two pixels both stop, and the second ends at 8.
    // However many presses repeat, the step is one until the key is released.
    for (int i = 0; i < 5; ++i) // held
        QTest::keyPress(ventana, Qt::Key_Left);
    QTest::keyRelease(ventana, Qt::Key_Left);
    QCOMPARE(GetRects(), (Rects{{0, 10, 80, 20}, {8, 50, 80, 20}, {200, 50, 80, 20}}));
    QCOMPARE(m_pila.count(), 1);
    Tecla(Qt::Key_Left); // there is no further
    QCOMPARE(m_pila.count(), 1);
    QTest::keyPress(ventana, Qt::Key_Right);
    // Pressing Control closes the step of the arrow still held, so that an undo would find it on
    // the stack.
    QTest::keyPress(ventana, Qt::Key_Control); // as for an undo
    QCOMPARE(m_pila.count(), 2);
    QTest::keyRelease(ventana, Qt::Key_Control);
    QTest::keyRelease(ventana, Qt::Key_Right);
    Tecla(Qt::Key_Left);
    QCOMPARE(m_pila.count(), 3);

    // Shift sizes instead of moving, and Control makes the change 10 pixels. Going back up, the
    // height runs 30, 20, 10 and then stays at the minimum of 4.
    Tecla(Qt::Key_Down, Qt::ShiftModifier | Qt::ControlModifier);
    QCOMPARE(GetRects().first(), QRect(0, 10, 80, 30));
    for (int i = 0; i < 5; ++i)
        Tecla(Qt::Key_Up, Qt::ShiftModifier | Qt::ControlModifier);
    QCOMPARE(GetRects().first(), QRect(0, 10, 80, 4));

    Clic({300, 250});
    // The first control now spans just 10 to 13 down, hence the 12.
    Clic({50, 12});
    Tecla(Qt::Key_Tab);
    QCOMPARE(Elegidos(), QList<ZCMapObjeto*>{Control(1)});
    // The first Backtab returns to Control(0), the second wraps round to the last one.
    Tecla(Qt::Key_Backtab, Qt::ShiftModifier);
    Tecla(Qt::Key_Backtab, Qt::ShiftModifier);
    QCOMPARE(Elegidos(), QList<ZCMapObjeto*>{Control(2)});

    Clic({50, 52}, Qt::ShiftModifier);
    QSignalSpy borrado(m_tracker, &ZCTrackerContenedor::MapControlDeleted);
    const int pasos = m_pila.count();
    Tecla(Qt::Key_Delete);
    QCOMPARE(m_formulario->GetNumeroObjetos(moControl), 1);
    // One signal for each deleted control, but a single undo step for both.
    QCOMPARE(borrado.count(), 2);
    QCOMPARE(m_pila.count(), pasos + 1);
    QCOMPARE(m_pila.text(pasos), QStringLiteral("Eliminar"));
}

void TestMarcos::groupOperations_data()
{
    using G = ZCWidgetTrackerGestor;
    QTest::addColumn<OperacionGrupo>("hace");
    QTest::addColumn<bool>("grid");
    QTest::addColumn<Rects>("antes"); // the first one leads
    QTest::addColumn<Rects>("despues");
    const Rects separados{{0, 10, 20, 20}, {50, 20, 20, 20}, {200, 30, 20, 20}};
    const auto fila = [](const char* nombre, const OperacionGrupo& hace, const Rects& antes, const Rects& despues,
                         bool grid = false) { QTest::newRow(nombre) << hace << grid << antes << despues; };
    // The outer controls stay. The span of 220 less 60 of controls leaves two gaps of 80, so the
    // middle one starts at 100.
    fila("distribute", [](G* g) { g->RepartirControles(Qt::Horizontal); }, separados,
         {{0, 10, 20, 20}, {100, 20, 20, 20}, {200, 30, 20, 20}});
    fila("distribute what touches", [](G* g) { g->RepartirControles(Qt::Horizontal); },
         {{0, 0, 20, 20}, {20, 0, 20, 20}, {40, 0, 20, 20}}, {{0, 0, 20, 20}, {20, 0, 20, 20}, {40, 0, 20, 20}});
    // The leader ends at 104 + 100 = 204, so the other starts at 204 - 30 = 174. On the grid that
    // becomes 170, while the leader stays at 104.
    fila("right edges", [](G* g) { g->AlinearControles(Qt::AlignRight); }, {{104, 0, 100, 20}, {10, 40, 30, 20}},
         {{104, 0, 100, 20}, {174, 40, 30, 20}});
    fila(
        "right edges, grid", [](G* g) { g->AlinearControles(Qt::AlignRight); }, {{104, 0, 100, 20}, {10, 40, 30, 20}},
        {{104, 0, 100, 20}, {170, 40, 30, 20}}, true);
    // The leader gives the top, 40, but the leftmost control keeps its place across: the leader
    // moves to 5 + 30 = 35.
    fila("attach", [](G* g) { g->AdjuntarControles(Qt::Horizontal); }, {{80, 40, 20, 20}, {5, 0, 30, 20}},
         {{35, 40, 20, 20}, {5, 40, 30, 20}});
    // The group is centred as one: it is 40 wide, so it starts at (400 - 40) / 2 = 180 and keeps
    // its inner distances.
    fila("centre", [](G* g) { g->CentrarControles(Qt::Horizontal); }, {{10, 10, 20, 20}, {30, 40, 20, 20}},
         {{180, 10, 20, 20}, {200, 40, 20, 20}});
    fila("same width", [](G* g) { g->ResizeControles(G::resizeAncho); }, {{10, 10, 80, 20}, {10, 40, 20, 2}},
         {{10, 10, 80, 20}, {10, 40, 80, 2}});
}

void TestMarcos::groupOperations()
{
    QFETCH(OperacionGrupo, hace);
    QFETCH(bool, grid);
    QFETCH(Rects, antes);
    QFETCH(Rects, despues);
    Pon(antes);
    // The controls are added to the selection one by one, with the first as the leader the data
    // expects.
    for (int i = 0; i < antes.size(); ++i)
        m_tracker->SeleccionaMapControl(Control(i), false, i == 0);
    m_tracker->SetGridEnabled(grid);
    QSignalSpy marcas(m_tracker, &ZCTrackerContenedor::MapControlPosicionChanged);
    hace(m_tracker->GetGestor());
    QCOMPARE(GetRects(), despues);
    // Controls that do not move need no signal, so there may be fewer than there are controls, but
    // not more.
    QVERIFY(marcas.count() <= antes.size());
}

void TestMarcos::newControls()
{
    Pon({{10, 10, 80, 20}});
    m_tracker->SeleccionaMapControl(Control(0), true, true);
    QSignalSpy nuevo(m_tracker, &ZCTrackerContenedor::MapControlAdded);
    m_tracker->SetOperacionNewControl(ctEdicionAlfabetica);
    // The corner handle of the selected control is at (93, 33), yet the press must draw and not
    // size. Both end points belong to the new rectangle, hence 101 by 31.
    Arrastra({93, 32}, {193, 62}); // it begins where the frame of the selected one lies
    QCOMPARE(nuevo.count(), 1);
    QCOMPARE(GetRects().last(), QRect(93, 32, 101, 31));
    QCOMPARE(Elegidos(), QList<ZCMapObjeto*>{Control(1)});
    QCOMPARE(m_tracker->GetOperacion(), ZCTrackerContenedor::operacionNinguna);

    m_tracker->SetGridEnabled(true);
    // The tool was dropped after the first control, so it has to be chosen again.
    m_tracker->SetOperacionNewControl(ctBoton);
    Clic({203, 104});
    QCOMPARE(GetRects().last().topLeft(), QPoint(200, 100));
    QCOMPARE(m_pila.count(), 2);

    // What is done again is what was made.
    const Rects despues = GetRects();
    // Undo and redo run while the tracker is given no form. The rectangles read after the second
    // rebuild therefore come from what redo put back into the form.
    m_tracker->Reconstruye(nullptr);
    m_pila.undo();
    m_pila.redo();
    m_tracker->Reconstruye(m_formulario);
    QCOMPARE(GetRects(), despues);
}

void TestMarcos::theCanvasIsSized()
{
    Pon({{10, 10, 180, 80}});
    const auto size = [this] { return QSize(GetAnchoFormulario(m_formulario), GetAltoFormulario(m_formulario)); };
    QCOMPARE(size(), QSize(400, 300));
    Arrastra({403, 303}, {353, 283});
    QCOMPARE(size(), QSize(350, 280));
    QCOMPARE(m_lienzo->size(), size());
    QCOMPARE(m_pila.count(), 1);
    // The drag would bring the size to nothing. It stops where the control ends, at 10 + 180 = 190
    // and 10 + 80 = 90.
    Arrastra({353, 283}, {3, 3}); // not below its controls
    QCOMPARE(size(), QSize(190, 90));
    Tecla(Qt::Key_Right, Qt::ShiftModifier);
    Tecla(Qt::Key_Up, Qt::ShiftModifier);
    QCOMPARE(size(), QSize(191, 90));
    // Two drags and the key to the right make three steps. The key up could not shrink the canvas
    // any further and adds none.
    QCOMPARE(m_pila.count(), 3);
    QCOMPARE(m_pila.text(2), QStringLiteral("Redimensionar FICHA"));
}

void TestMarcos::whoWorksElsewhereKeepsTheKeyboard()
{
    Pon({{10, 10, 80, 20}});
    // Focus is set after Pon, whose click goes to the canvas. Selecting and rebuilding from code
    // must leave it here, so that Delete reaches the line edit and not the control.
    m_texto->setFocus();
    m_tracker->SeleccionaMapControl(Control(0), true, true);
    QCOMPARE(QApplication::focusWidget(), m_texto);
    m_tracker->Reconstruye(m_formulario);
    QCOMPARE(QApplication::focusWidget(), m_texto);
    Tecla(Qt::Key_Delete);
    QCOMPARE(m_formulario->GetNumeroObjetos(moControl), 1);
}

void TestMarcos::withoutTheLockNothingMoves()
{
    Pon({{10, 10, 80, 20}});
    const Rects antes = GetRects();
    m_caja->SetBloqueada(false);
    Arrastra({50, 20}, {90, 90});
    // A whole refused drag gives one message, not one for each mouse move.
    QCOMPARE(m_mensajes.size(), 1);
    for (int i = 0; i < 3; ++i)
        QTest::keyPress(m_ventana->windowHandle(), Qt::Key_Right);
    QTest::keyRelease(m_ventana->windowHandle(), Qt::Key_Right);
    Tecla(Qt::Key_Delete);
    m_tracker->SetOperacionNewControl(ctBoton);
    Clic({200, 100});
    QCOMPARE(GetRects(), antes);
    QCOMPARE(m_pila.count(), 0);
    // The box is shared by all tests, so the lock is put back for those that follow.
    m_caja->SetBloqueada(true);
}

QTEST_MAIN(TestMarcos)
#include "tst_marcos.moc"
