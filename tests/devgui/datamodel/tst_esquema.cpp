/*
 * Works the diagram window of a schema with simulated mouse and keys and checks that what is
 * drawn, what is saved and the undo stacks agree. Each test gets a new window on the same schema
 * MODELO, while the solution lasts for the whole run. A test that changes something therefore
 * takes its steps back, and most compare the state of both boxes with the one they took first.
 * Steps go to two places: changes of the diagram to the window's own stack, links between tables
 * to the main window's or to that of an open table window.
 */
#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/Esquema.h"
#include "core/kinds/EsquemaItem.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Svg.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/datamodel/schema/ZCEsquemaDibujoItem.h"
#include "devgui/datamodel/schema/ZCEsquemaEnlace.h"
#include "devgui/datamodel/schema/ZCEsquemaProcesoItem.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/datamodel/schema/ZCEsquemaSvgItem.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"
#include "devgui/datamodel/schema/ZCEsquemaTextItem.h"
#include "devgui/datamodel/schema/ZCMapEsquemaEditView.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/GuardaLoTecleado.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/core/values/Semillas.h"
#include "tests/devgui/datamodel/EsquemaALaVista.h"
#include "tests/devgui/editors/EstadoCajas.h"

#include <QAction>
#include <QFileDialog>
#include <QGraphicsView>
#include <QLineEdit>
#include <QMessageBox>
#include <QRandomGenerator>
#include <QToolButton>
#include <QUndoStack>
#include <QtTest>

/// The window of a schema, worked with by mouse and keyboard on the sample solution.
class TestEsquema : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void init();
    void cleanup();

    void whatTheSampleShows();
    void lookingChangesNothing();
    void lookingChangesNothingWithAnotherFont();
    void aDrawnLinkIsOneStep();
    void gesturesThatMakeNoLink();
    void aDragIsOneStep();
    void typedTextIsStored_data();
    void typedTextIsStored();
    void itemsAreAddedAndDeleted();
    void boldLeavesTheRestOfEachFont();
    void stackingKeepsTheOrderOfSeveral();
    void picturesAreAdded_data();
    void picturesAreAdded();
    void aDiagramAsPostScript();
    void theSchemaFromWhatIsShown();
    void theDiagramFollowsTheTables();
    void withoutTheLockNothingChanges();
    void randomCommands_data();
    void randomCommands();

    // Receives error messages through SLOT(). Having parameters, it isn't run as a test.
    void Anota(const QString& mensaje, int) { m_mensajes.append(mensaje); }

private:
    using Estado = QMap<QString, QByteArray>;
    // Both boxes, as the data live in one and the schema in the other. GetCambiados compares two
    // such states and gives an empty string when they are equal.
    Estado GetEstado() const { return GetEstadoCajas({m_solucion.datos, m_solucion.aplicacion}); }
    ZCMapObjeto* Tabla(const char* id) const { return m_solucion.datos->GetObjeto(moTabla, Id(id)); }
    // Null when the diagram has no node for the table. Tests ask again instead of keeping the
    // pointer, since deleting and undoing can replace nodes.
    ZCEsquemaTablaNode* Nodo(const char* id) const { return m_escena->GetNodoTabla(Tabla(id)); }
    // Where an item is in the view now; scrolling or resizing makes the point stale. pos() serves
    // as a scene position, which holds for items without a parent.
    QPoint Donde(const QGraphicsItem* item) const { return m_vista->mapFromScene(item->pos()); }
    void Arrastra(const QPoint& desde, const QPoint& hasta) const { ArrastraEnEsquema(m_vista, desde, hasta); }
    void DobleClic(const QPoint& donde) const;
    void PonPuntero(int modo);
    QString Accion(const QString& texto);

    Solucion m_solucion{};
    ZCMapObjeto* m_esquema = nullptr;
    // Lasts for the whole run, and so does its undo stack, where links drawn between tables go.
    std::unique_ptr<ZCMainWindow> m_principal;
    std::unique_ptr<ZCMapEsquemaEditView> m_ventana;
    // Scene, view and stack are got from m_ventana and set again by init. Once a test has reset
    // the window itself, they mustn't be used any more.
    ZCEsquemaScene* m_escena = nullptr;
    QGraphicsView* m_vista = nullptr;
    QUndoStack* m_pila = nullptr;
    QStringList m_mensajes;
};

void TestEsquema::initTestCase()
{
    ZCStringsMapIdiomas::m_localeCurrent = QLocale(QLocale::Spanish, QLocale::Spain);
    GetEstibador()->SetModoEdicion(true);
    m_solucion = CreaSolucion();
    m_esquema = m_solucion.aplicacion->GetObjeto(moEsquema, Id("MODELO"));
    // A plain red picture of 60 by 40. picturesAreAdded relies on both the size and the colour.
    SetImagenSvg(Nuevo(m_solucion.aplicacion, moSvg, "SELLO", "Sello"),
                 "<svg xmlns='http://www.w3.org/2000/svg' width='60' height='40'>"
                 "<rect width='60' height='40' fill='#ff0000'/></svg>");
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
    m_principal = std::make_unique<ZCMainWindow>(QStringLiteral("tst_esquema"));
}

// Runs before each test, and lookingChangesNothingWithAnotherFont calls it once more to get a
// window with the new font. If the window doesn't become active, the check fails and the pointers
// below keep their old values.
void TestEsquema::init()
{
    // The cast isn't checked: it relies on CreaEditor making this class for a schema.
    m_ventana.reset(static_cast<ZCMapEsquemaEditView*>(CreaEditor(m_esquema, nullptr)));
    m_ventana->OnViewCreated();
    m_ventana->resize(1150, 900);
    m_ventana->show();
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
    m_escena = m_ventana->GetScene();
    m_vista = m_ventana->GetView();
    m_pila = m_ventana->GetUndoStack();
    // Cleared last, so that tests count only messages that come after the window has opened.
    m_mensajes.clear();
}

// Does nothing when the test has closed the window itself.
void TestEsquema::cleanup() { m_ventana.reset(); }

// A click, the double click and the release that ends it, as from a hand, so that no button counts
// as held down in the gesture that follows.
void TestEsquema::DobleClic(const QPoint& donde) const
{
    QWidget* lienzo = m_vista->viewport();
    QTest::mouseClick(lienzo, Qt::LeftButton, {}, donde);
    QTest::mouseDClick(lienzo, Qt::LeftButton, {}, donde);
    QTest::mouseRelease(lienzo, Qt::LeftButton, {}, donde);
}

// The pointer buttons are known by their tooltips and numbered in the order in which they are
// found. With 0 a drag moves items, with 2 it draws a plural link, from master to detail, and with
// 3 a singular one, from detail to master.
void TestEsquema::PonPuntero(int modo)
{
    QList<QToolButton*> botones;
    for (QToolButton* boton : m_ventana->findChildren<QToolButton*>())
        if (boton->toolTip().startsWith(QStringLiteral("Puntero")))
            botones.append(boton);
    botones.at(modo)->click();
}

// Triggers the first action with this text and gives an empty string, or gives the text back if
// there is none. Compared with QString(), a failure thus names the missing action.
QString TestEsquema::Accion(const QString& texto)
{
    for (QAction* accion : m_ventana->findChildren<QAction*>())
        if (accion->text() == texto) {
            accion->trigger();
            return {};
        }
    return texto;
}

void TestEsquema::whatTheSampleShows()
{
    QList<const ZCMapObjeto*> tablas;
    m_solucion.datos->GetObjetos(moTabla, tablas);
    for (const ZCMapObjeto* tabla : qAsConst(tablas))
        if (tabla->GetIdentificador() != ZCIdentificadorPrimario("EJERCICIOS")) // refers to nobody
            QVERIFY2(m_escena->HayNodoTabla(tabla), qPrintable(tabla->GetNombre()));
    // The same relation is drawn twice: as a singular link from the invoice to its client and as a
    // plural one from the client to its invoices.
    const ZCEsquemaEnlace* maestro = Nodo("FACTURAS")->GetEnlace(ZCEsquemaEnlace::Singular, Nodo("CLIENTES"));
    QVERIFY(maestro);
    QCOMPARE(maestro->toolTip(), QString("Cliente de un Factura"));
    const ZCEsquemaEnlace* plural = Nodo("CLIENTES")->GetEnlace(ZCEsquemaEnlace::Plural, Nodo("FACTURAS"));
    QVERIFY(plural);
    QVERIFY(maestro->line().p1() != plural->line().p1()); // side by side
    QCOMPARE(Nodo("LINEAS")->GetEnlace(ZCEsquemaEnlace::Singular, Nodo("FACTURAS"))->m_color, QColor(0, 192, 192));
    // Nobody has laid one table over another, and all fit.
    for (const QGraphicsItem* item : m_escena->items())
        if (item->type() == ZCEsquemaTablaNode::Type)
            for (const QGraphicsItem* otro : item->collidingItems())
                QVERIFY(otro->type() != ZCEsquemaTablaNode::Type && otro->type() != ZCEsquemaTextItem::Type);
    // The scene's rectangle has to take in all that is drawn, or part of the diagram would lie out
    // of reach of the scroll bars.
    QVERIFY(m_escena->sceneRect().contains(m_escena->itemsBoundingRect()));
}

/// Walked through by key and mouse, in all modes, and closed.
void TestEsquema::lookingChangesNothing()
{
    // Taken while the window is open already, and compared after it has closed, so closing is
    // tested too.
    const Estado antes = GetEstado();
    m_solucion.datos->SetUnModified();
    m_solucion.aplicacion->SetUnModified();
    // Ends with 0, so that the drags below are those of the ordinary pointer and draw no links.
    for (int modo : {1, 2, 3, 0})
        PonPuntero(modo);
    for (const char* id : {"CLIENTES", "FACTURAS", "LINEAS"}) {
        const QPoint donde = Donde(Nodo(id));
        // One pixel each way has to count as a click. Stored as a move, it would leave an undo
        // step behind.
        Arrastra(donde, donde + QPoint(1, 1)); // a trembling hand
        DobleClic(donde);
    }
    Arrastra({5, 5}, {600, 500}); // a rubber band
    for (int tecla : {Qt::Key_Down, Qt::Key_Right, Qt::Key_PageDown, Qt::Key_Tab})
        QTest::keyClick(m_vista, Qt::Key(tecla));
    m_escena->clearSelection();
    const QTemporaryDir carpeta;
    // Here the environment variable PDF names the file itself, which then stays to be looked at.
    const QString fichero = qEnvironmentVariable("PDF", carpeta.filePath(QStringLiteral("modelo.pdf")));
    // Smaller than the diagram, so that printing only what is seen gives a smaller file than
    // printing it whole.
    m_ventana->resize(700, 500);
    QCoreApplication::processEvents();
    qint64 entero = 0;
    // The first round prints the whole diagram, more than 10000 bytes; the second prints what is
    // seen, which has to be smaller than that but not empty.
    for (const bool loQueSeVe : {false, true}) {
        // Set before the action, which doesn't return until the file dialog is closed. The timer
        // fires in the dialog's own event loop.
        QTimer::singleShot(0, [&] {
            auto* dialogo = qobject_cast<QFileDialog*>(QApplication::activeModalWidget());
            if (!dialogo)
                return;
            dialogo->findChild<QLineEdit*>()->setText(fichero);
            static_cast<QDialog*>(dialogo)->accept();
        });
        // So that nobody is asked about an existing file, and the size measured below is that of
        // this round.
        QFile::remove(fichero);
        QCOMPARE(Accion(QStringLiteral("Imprimir a fichero")), QString());
        const qint64 bytes = QFileInfo(fichero).size();
        QVERIFY(loQueSeVe ? bytes > 0 && bytes < entero : bytes > 10000);
        entero = bytes;
        // Triggered at the end of both rounds: once to print what is seen in the second, and once
        // more to put the option back.
        Accion(QStringLiteral("Aplicar efectos al imprimir"));
    }
    QCoreApplication::processEvents();
    // An empty text means that there is nothing to undo.
    QCOMPARE(m_pila->undoText(), QString());
    m_ventana.reset();
    QVERIFY(!m_solucion.datos->IsModified() && !m_solucion.aplicacion->IsModified());
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
}

// Runs the test above with letters three times as large, for texts and nodes then take other
// sizes, which mustn't be stored.
void TestEsquema::lookingChangesNothingWithAnotherFont()
{
    const QFont deAntes = QApplication::font();
    m_ventana.reset();
    QFont grande = deAntes;
    grande.setPointSize(deAntes.pointSize() * 3);
    QApplication::setFont(grande);
    // The window that init made has the old font, so it was closed, and another is made under the
    // new one.
    init();
    lookingChangesNothing();
    // Reached even if a check above fails, because a failing check leaves just the method it
    // stands in. The tests that follow need the old font.
    QApplication::setFont(deAntes);
}

// Drawing a link gives AVISOS a field and an index and CLIENTES a plural link. That is a single
// step, which undo and redo carry through both tables and the diagram.
void TestEsquema::aDrawnLinkIsOneStep()
{
    const Estado antes = GetEstado();
    // Asks the table anew at each call, so the answer is right after an undo and a redo as well.
    const auto hay = [this] { return Tabla("AVISOS")->GetObjeto(moCampo, Id("CLIENTES")) != nullptr; };
    const int campos = NumeroCampos(Tabla("AVISOS")), indices = Tabla("AVISOS")->GetNumeroObjetos(moIndice),
              plurales = Tabla("CLIENTES")->GetNumeroObjetos(moHistorico);
    PonPuntero(2);
    Arrastra(Donde(Nodo("CLIENTES")), Donde(Nodo("AVISOS")));
    QVERIFY(hay());
    QCOMPARE(NumeroCampos(Tabla("AVISOS")), campos + 1);
    QCOMPARE(Tabla("AVISOS")->GetNumeroObjetos(moIndice), indices + 1);
    QCOMPARE(Tabla("CLIENTES")->GetNumeroObjetos(moHistorico), plurales + 1);
    QVERIFY(Nodo("AVISOS")->GetEnlace(ZCEsquemaEnlace::Singular, Nodo("CLIENTES")));
    QVERIFY(Nodo("CLIENTES")->GetEnlace(ZCEsquemaEnlace::Plural, Nodo("AVISOS")));
    // The link changes tables and not the schema, so the diagram's own stack stays empty and the
    // step goes to the main window.
    QUndoStack* suya = m_principal->GetUndoStack();
    QCOMPARE(m_pila->count(), 0);
    QCOMPARE(suya->count(), 1);
    QCOMPARE(suya->undoText(), QString("Crear enlace plural"));

    suya->undo();
    // The state and the drawn links are checked once the events that the undo has queued are done.
    QCoreApplication::processEvents();
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
    QVERIFY(!Nodo("CLIENTES")->GetEnlace(ZCEsquemaEnlace::Plural, Nodo("AVISOS")));
    suya->redo();
    QCoreApplication::processEvents();
    QVERIFY(hay());
    QVERIFY(Nodo("CLIENTES")->GetEnlace(ZCEsquemaEnlace::Plural, Nodo("AVISOS")));
    // Back to the start, for the second half draws the same link again.
    suya->undo();

    // The other way round, and into a table whose window is open.
    const std::unique_ptr<ZCMapObjetoEditView> otra(HayEditor(moTabla) ? CreaEditor(Tabla("AVISOS"), nullptr)
                                                                       : nullptr);
    QCoreApplication::processEvents();
    PonPuntero(3);
    Arrastra(Donde(Nodo("AVISOS")), Donde(Nodo("CLIENTES")));
    QVERIFY(hay());
    // While a window of AVISOS is open, the step goes to the stack of that window instead of the
    // main one.
    suya = otra ? otra->GetUndoStack() : suya;
    QCOMPARE(suya->undoText(), QString("Crear enlace singular"));
    suya->undo();
    QCoreApplication::processEvents();
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
}

/// Answers the next message box, and tells what it said.
static void RespondeCuadro(QString& dicho, QMessageBox::StandardButton boton)
{
    // Only sets a timer and returns, so it has to be called before the gesture that brings up the
    // box. dicho is kept by reference and has to live until the timer fires; if no box is open
    // then, it keeps its old text.
    QTimer::singleShot(0, [&dicho, boton] {
        auto* cuadro = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        if (!cuadro)
            return;
        dicho = cuadro->text();
        cuadro->button(boton)->click();
    });
}

void TestEsquema::gesturesThatMakeNoLink()
{
    const Estado antes = GetEstado();
    PonPuntero(2);
    const QPoint cliente = Donde(Nodo("CLIENTES"));
    // Too short to count as a drag. No answer is prepared here, so a question would hold up the
    // test.
    Arrastra(cliente, cliente + QPoint(3, 2)); // neither a link nor a question
    QString dicho;
    RespondeCuadro(dicho, QMessageBox::Ok);
    // Sixty pixels further down lies no table: the line is dropped on nothing, and the message
    // says so.
    Arrastra(cliente, cliente + QPoint(0, 60));
    QCOMPARE(dicho, QString("Ha de soltar sobre un nodo tabla"));
    RespondeCuadro(dicho, QMessageBox::No);
    // Far enough to count as a drag but still over the same node, so a link of the table to itself
    // is offered, and refused.
    Arrastra(cliente, cliente + QPoint(12, 2));
    QCOMPARE(dicho, QString("¿Confirma el auto-enlace de Clientes?"));
    // The line that follows the mouse mustn't stay behind once the gesture is over.
    QVERIFY(!m_escena->m_pLineaEnlace);

    // A table of this type takes no links, and the message tells why. The type is set without an
    // undo step, so it is put back by hand below.
    SetTipoTabla(Tabla("AVISOS"), ttHistorico);
    QCoreApplication::processEvents();
    RespondeCuadro(dicho, QMessageBox::Ok);
    Arrastra(Donde(Nodo("AVISOS")), cliente);
    QVERIFY(dicho.contains(QStringLiteral("no tiene registros")));
    SetTipoTabla(Tabla("AVISOS"), ttMaestro);
    QCoreApplication::processEvents();
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
}

void TestEsquema::aDragIsOneStep()
{
    const Estado antes = GetEstado();
    const QPointF lugar = Nodo("AVISOS")->pos();
    // The way in pixels is compared with the way in the scene below, which holds while the view
    // isn't scaled.
    Arrastra(Donde(Nodo("AVISOS")), Donde(Nodo("AVISOS")) + QPoint(40, -30));
    QCOMPARE(m_pila->count(), 1);
    QCOMPARE(Nodo("AVISOS")->pos(), lugar + QPointF(40, -30));
    // The point saved in the schema's item has to follow the node, for a window opened later reads
    // it from there.
    QCOMPARE(GetPointEsquemaItem(Nodo("AVISOS")->m_pMOItem), lugar + QPointF(40, -30));
    m_pila->undo();
    QCOMPARE(Nodo("AVISOS")->pos(), lugar);
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
    m_pila->redo();
    QCOMPARE(Nodo("AVISOS")->pos(), lugar + QPointF(40, -30));
    m_pila->undo();

    // Several, out of the diagram, which grows and shrinks with them.
    const QRectF sitio = m_escena->sceneRect();
    m_escena->SelectAllNodosTabla(true);
    // With all tables selected, dragging one moves all of them, and it is still one step. 300
    // pixels to the right carry some past the edge, so the diagram gets wider.
    Arrastra(Donde(Nodo("LINEAS")), Donde(Nodo("LINEAS")) + QPoint(300, 0));
    QCOMPARE(m_pila->count(), 1);
    QVERIFY(m_escena->sceneRect().width() > sitio.width());
    m_pila->undo();
    QCOMPARE(m_escena->sceneRect(), sitio);
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
}

// Each row is a way to stop typing without confirming: another command, a click elsewhere, the
// storing that comes before an undo or a save, a refresh, or the end of the window.
void TestEsquema::typedTextIsStored_data()
{
    QTest::addColumn<QString>("que");
    for (const char* que : {"Negrita", "Añadir texto", "click", "undo", "save", "refresh", "close"})
        QTest::newRow(que) << QString::fromUtf8(que);
}

void TestEsquema::typedTextIsStored()
{
    QFETCH(QString, que);
    const Estado antes = GetEstado();
    ZCMapObjeto* mo = m_esquema->GetObjeto(moEsquemaItem, Id("AYUDA"));
    // Kept with all its languages, as typing may change only the current one.
    const ZCStringsMapIdiomas nombres = mo->GetNombres();
    auto* texto = qgraphicsitem_cast<ZCEsquemaTextItem*>(m_escena->GetItem(mo));
    const QPoint donde = m_vista->mapFromScene(texto->sceneBoundingRect().center());
    DobleClic(donde);
    QVERIFY(m_escena->SeEscribe());
    // End and "abc" add to the text; Home and Delete take off its first character. A text "Hola"
    // would become "olaabc", which shows that all four keys went to the text and not to the
    // diagram.
    QTest::keyClick(m_vista, Qt::Key_End);
    QTest::keyClicks(m_vista, QStringLiteral("abc"));
    QTest::keyClick(m_vista, Qt::Key_Home); // of the text, not of the stacking
    QTest::keyClick(m_vista, Qt::Key_Delete);
    // Typing makes no step of its own. One appears when the text is stored.
    QCOMPARE(m_pila->count(), 0);

    if (que == QLatin1String("undo") || que == QLatin1String("save"))
        GuardaLoTecleado(m_ventana.get()); // as programs do
    else if (que == QLatin1String("click"))
        QTest::mouseClick(m_vista->viewport(), Qt::LeftButton, {}, {m_vista->viewport()->width() - 5, 5});
    else if (que == QLatin1String("refresh"))
        m_ventana->Reset();
    else if (que == QLatin1String("close"))
        m_ventana.reset();
    else
        QCOMPARE(Accion(que), QString());
    // Looked up again by its identifier, since after a refresh or another command the old pointer
    // needn't be the item any more.
    mo = m_esquema->GetObjeto(moEsquemaItem, Id("AYUDA"));
    QCOMPARE(mo->GetNombre(), nombres.GetCurrentString(true).mid(1) + QStringLiteral("abc"));
    QCOMPARE(mo->GetNombres().textos.size(), nombres.textos.size()); // the translation is still there
    if (!m_ventana) {
        // The undo stack went with the window, so the text is put back by hand.
        mo->SetNombres(nombres);
        return;
    }
    // Takes back the text and also what the command itself did, such as the bold type or the added
    // item.
    m_pila->setIndex(0);
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
}

void TestEsquema::itemsAreAddedAndDeleted()
{
    const Estado antes = GetEstado();
    const int cuantos = m_esquema->GetNumeroObjetos(moEsquemaItem);
    Nodo("CLIENTES")->setSelected(true);
    // Deletes the node and its item in the schema. The table itself stays, and is added again
    // below.
    QTest::keyClick(m_vista, Qt::Key_Delete);
    QVERIFY(!Nodo("CLIENTES"));
    QCOMPARE(m_esquema->GetNumeroObjetos(moEsquemaItem), cuantos - 1);

    // Fills the menu with the tables that can be added. Its actions carry the table's reference as
    // data, and by that the right one is found.
    m_ventana->onUpdateMenuAddItemTabla();
    QAction* clientes = nullptr;
    for (QAction* accion : m_ventana->findChildren<QAction*>())
        if (accion->data().canConvert<ZCIdentificadorRef>() &&
            accion->data().value<ZCIdentificadorRef>() == Tabla("CLIENTES")->GetFullID())
            clientes = accion;
    QVERIFY(clientes);
    clientes->trigger();
    QVERIFY(Nodo("CLIENTES"));
    QCOMPARE(Nodo("CLIENTES")->pos(), QPointF(32, 70));
    // The links of the table are drawn again with its node, though nobody has drawn them by hand.
    QVERIFY(Nodo("FACTURAS")->GetEnlace(ZCEsquemaEnlace::Singular, Nodo("CLIENTES")));
    QCOMPARE(m_ventana->GetScene()->selectedItems().size(), 1);
    QCOMPARE(m_pila->undoText(), QString("Añadir nodo tabla"));

    QCOMPARE(Accion(QStringLiteral("Añadir texto")), QString());
    QVERIFY(m_escena->SeEscribe());
    QTest::keyClicks(m_vista, QStringLiteral("Hola"));
    GuardaLoTecleado(m_ventana.get());
    // The four steps are the deletion, the new node, the new text item and the text typed into it.
    QCOMPARE(m_pila->count(), 4);
    m_pila->setIndex(0);
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
    // Redoes all four at once. The text has to find the item that the third step has made again.
    m_pila->setIndex(4);
    QVERIFY(m_esquema->GetObjeto(moEsquemaItem, Id("TXT")));
    QCOMPARE(m_esquema->GetObjeto(moEsquemaItem, Id("TXT"))->GetNombre(), QString("Hola"));
    m_pila->setIndex(0);
    QVERIFY(Nodo("CLIENTES"));
}

void TestEsquema::boldLeavesTheRestOfEachFont()
{
    const QFont suya = Nodo("CLIENTES")->m_font;
    // A family that hardly any computer has, with half a point in its size: if bold were set
    // through a font the system had put in its place, both would be lost.
    QFont otra(QStringLiteral("Letra de otro ordenador"));
    otra.setPointSizeF(suya.pointSizeF() + 2.5);
    const QFont deAntes = Nodo("FACTURAS")->m_font;
    // Set directly and not through the undo stack, which is why the old font is put back by hand
    // at the end.
    Nodo("FACTURAS")->ChangeFont(otra);
    for (const char* id : {"CLIENTES", "FACTURAS"})
        Nodo(id)->setSelected(true);
    QCOMPARE(Accion(QStringLiteral("Negrita")), QString());
    const QFont conNegrita = Nodo("FACTURAS")->m_font;
    // Both nodes get the opposite of what CLIENTES had. Family and size stay those that each node
    // had before.
    QCOMPARE(conNegrita.bold(), !suya.bold());
    QCOMPARE(conNegrita.family(), otra.family());
    QCOMPARE(conNegrita.pointSizeF(), otra.pointSizeF());
    QCOMPARE(Nodo("CLIENTES")->m_font.family(), suya.family());
    QCOMPARE(Nodo("CLIENTES")->m_font.pointSizeF(), suya.pointSizeF());
    m_pila->setIndex(0);
    Nodo("FACTURAS")->ChangeFont(deAntes);
}

// Two selected nodes are brought to the front with Home and sunk to the back with End. Whichever
// way they go, REPARTOS has to stay below CLIENTES.
void TestEsquema::stackingKeepsTheOrderOfSeveral()
{
    const auto z = [this](const char* id) { return Nodo(id)->zValue(); };
    QVERIFY(z("REPARTOS") < z("CLIENTES"));
    Nodo("REPARTOS")->setSelected(true);
    Nodo("CLIENTES")->setSelected(true);
    QTest::keyClick(m_vista, Qt::Key_Home);
    // FAMILIAS stands for the tables that weren't selected: it has to be below both now.
    QVERIFY(z("REPARTOS") < z("CLIENTES") && z("FAMILIAS") < z("REPARTOS"));
    QTest::keyClick(m_vista, Qt::Key_End);
    QVERIFY(z("REPARTOS") < z("CLIENTES") && z("CLIENTES") < z("FORMAS_PAGO"));
    // One step for each key, though two nodes have moved.
    QCOMPARE(m_pila->count(), 2);
    m_pila->setIndex(0);
}

void TestEsquema::picturesAreAdded_data()
{
    QTest::addColumn<int>("kind");
    // Passed as a number and turned back into a kind by the test, which then needs no metatype for
    // it.
    QTest::newRow("SVG") << int(moSvg);
    QTest::newRow("picture") << int(moDibujo);
}

void TestEsquema::picturesAreAdded()
{
    QFETCH(int, kind);
    const ZCMapObjeto* imagen =
        m_solucion.aplicacion->GetObjeto(EMITipoMapObjeto(kind), Id(kind == moSvg ? "SELLO" : "SIN_FOTO"));
    const Estado antes = GetEstado();
    // Fills the menu for the kind under test, so that the loop below can find the action with the
    // picture's reference.
    kind == moSvg ? m_ventana->onUpdateMenuAddItemSvg() : m_ventana->onUpdateMenuAddItemDibujo();
    for (QAction* accion : m_ventana->findChildren<QAction*>())
        if (accion->data().canConvert<ZCIdentificadorRef>() &&
            accion->data().value<ZCIdentificadorRef>() == imagen->GetFullID()) {
            accion->trigger();
            break;
        }
    const QList<QGraphicsItem*> elegidos = m_escena->selectedItems();
    // What has just been added is the only thing selected, and that is how the test gets hold of
    // it.
    QCOMPARE(elegidos.size(), 1);
    QCOMPARE(elegidos.first()->type(), kind == moSvg ? int(ZCEsquemaSvgItem::Type) : int(ZCEsquemaDibujoItem::Type));
    const QPointer<ZCMapObjeto> mo = ZCEsquemaScene::GetMOItem(elegidos.first());
    QCOMPARE(mo->GetIdentificador(), imagen->GetIdentificador());
    const QRectF sitio = elegidos.first()->sceneBoundingRect();
    if (kind == moSvg) {
        QCOMPARE(sitio.size(), QSizeF(60, 40));
        // Otherwise the marks of the selection would be painted over the picture.
        m_escena->clearSelection();
        QImage pintada(60, 40, QImage::Format_RGB32);
        QPainter pintor(&pintada);
        m_escena->render(&pintor, pintada.rect(), sitio);
        pintor.end();
        // Tables lie over pictures, and some room of it is free.
        int rojos = 0;
        // Counts the pixels that are pure red. Of the 60 by 40, that is 2400, more than 100 have
        // to show; tables may hide the rest.
        for (int x = 0; x < 60; ++x)
            for (int y = 0; y < 40; ++y)
                rojos += pintada.pixelColor(x, y) == QColor(Qt::red);
        QVERIFY(rojos > 100);
    }
    // Moved where nothing is
    m_escena->SetModo(0);
    // Moved by code and not by mouse, and still the new point has to reach the item of the schema.
    m_escena->GetItem(mo)->setPos(700, 20);
    QCOMPARE(GetPointEsquemaItem(mo), QPointF(700, 20));
    m_pila->setIndex(0);
    QCoreApplication::processEvents();
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
    // The first step is the addition, so one redo brings the item back.
    m_pila->redo();
    QCoreApplication::processEvents();
    QVERIFY(m_esquema->GetObjeto(moEsquemaItem, imagen->GetIdentificador()));
    m_pila->undo();
}

void TestEsquema::aDiagramAsPostScript()
{
    const QTemporaryDir carpeta;
    // The ending .ps asks for PostScript instead of PDF.
    const QString fichero = carpeta.filePath(QStringLiteral("modelo.ps"));
    QTimer::singleShot(0, [&] {
        auto* dialogo = qobject_cast<QFileDialog*>(QApplication::activeModalWidget());
        if (!dialogo)
            return;
        dialogo->findChild<QLineEdit*>()->setText(fichero);
        static_cast<QDialog*>(dialogo)->accept();
    });
    QCOMPARE(Accion(QStringLiteral("Imprimir a fichero")), QString());
    QFile escrito(fichero);
    // PostScript is made with the program pdftops. Where it isn't installed, no file may be left
    // and exactly one message has to tell of it.
    if (QStandardPaths::findExecutable(QStringLiteral("pdftops")).isEmpty()) {
        QVERIFY(!escrito.exists());
        QCOMPARE(m_mensajes.size(), 1);
        return;
    }
    QVERIFY2(escrito.open(QIODevice::ReadOnly), qPrintable(m_mensajes.join('|')));
    QVERIFY(escrito.readLine().startsWith("%!PS"));
    QVERIFY(escrito.size() > 10000);
}

/// The schema's items are made anew; nothing is lost, and the diagram goes on with them.
void TestEsquema::theSchemaFromWhatIsShown()
{
    const Estado antes = GetEstado();
    const QStringList muestra = LoQueMuestra(m_escena);
    const int textos = m_esquema->GetObjeto(moEsquemaItem, Id("AYUDA"))->GetNombres().textos.size();
    {
        // Lasts for the block, so all that is made anew inside is one step of the stack.
        const PasoEdicion paso(m_pila, m_esquema, QStringLiteral("todo"));
        m_escena->setMapObjetoFromScene();
    }
    QCOMPARE(LoQueMuestra(m_escena), muestra);
    QCOMPARE(m_esquema->GetObjeto(moEsquemaItem, Id("AYUDA"))->GetNombres().textos.size(), textos);
    {
        ZCEsquemaScene nueva(nullptr);
        // A second scene on the same schema, without a window, shows what is really stored and not
        // just what the first still has in hand.
        nueva.Init(m_esquema);
        QCOMPARE(LoQueMuestra(&nueva), muestra);
        nueva.m_bEditable = false; // leaves everything as it is
    }
    // The nodes have to be tied to the new items: were they still tied to the old ones, this move
    // wouldn't reach the schema.
    Nodo("AVISOS")->moveBy(10, 5);
    QCOMPARE(GetPointEsquemaItem(m_esquema->GetObjeto(moEsquemaItem, Id("AVISOS"))), Nodo("AVISOS")->pos());
    // One undo takes back the new items and, with them, the move.
    m_pila->undo();
    QCoreApplication::processEvents();
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
    QCOMPARE(LoQueMuestra(m_escena), muestra);
}

void TestEsquema::theDiagramFollowsTheTables()
{
    ZCMapObjeto* tabla = Tabla("AVISOS");
    const ZCStringsMapIdiomas nombres = tabla->GetNombres();
    {
        // The announcement lasts until the end of the block and so encloses the change. The
        // diagram has caught up once the events after it have run.
        const Anuncio aviso = Anuncio::Modificacion(tabla, pcNombre);
        tabla->SetNombres(Textos("Otro nombre mucho más largo que antes"));
    }
    QCoreApplication::processEvents();
    QCOMPARE(Nodo("AVISOS")->GetTexto(), QString("Otro nombre mucho más largo que antes"));
    // Compares with a window made after the change, as the longer name alters the size of the node
    // and, with it, what is around it.
    const std::unique_ptr<ZCMapObjetoEditView> nueva(CreaEditor(m_esquema, nullptr));
    QCOMPARE(LoQueMuestra(m_escena), LoQueMuestra(static_cast<ZCMapEsquemaEditView*>(nueva.get())->GetScene()));
    tabla->SetNombres(nombres);
}

void TestEsquema::withoutTheLockNothingChanges()
{
    const Estado antes = GetEstado();
    // Only the box with the schema refuses changes now; the one with the tables still takes them.
    m_solucion.aplicacion->SetBloqueada(false);
    m_mensajes.clear();
    const QPointF lugar = Nodo("AVISOS")->pos();
    Arrastra(Donde(Nodo("AVISOS")), Donde(Nodo("AVISOS")) + QPoint(40, -30));
    QCOMPARE(Nodo("AVISOS")->pos(), lugar);
    // One message for the whole drag and not one for each movement of the mouse.
    QCOMPARE(m_mensajes.size(), 1);
    for (const char* que : {"Negrita", "Eliminar item", "Levantar al frente", "Añadir texto"}) {
        m_mensajes.clear();
        Nodo("AVISOS")->setSelected(true);
        QCOMPARE(Accion(QString::fromUtf8(que)), QString());
        QCOMPARE(m_mensajes.size(), 1);
    }
    // Closed while changes are still refused, so that closing doesn't write either. After that the
    // box is put back for the tests that follow.
    m_ventana.reset();
    m_solucion.aplicacion->SetBloqueada(true);
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
}

void TestEsquema::randomCommands_data() { PonSemillas(2); }

/// Commands of all sorts, with undo and redo in between. The window shows what a new one would, and everything comes
/// back.
void TestEsquema::randomCommands()
{
    QFETCH(uint, semilla);
    // The same seed gives the same commands again, so a failure can be repeated.
    QRandomGenerator azar(semilla);
    // A number from 0 to n - 1, and 0 if n is 1 or less: uno(14) gives 0 to 13, and uno(300) - 150
    // gives -150 to 149.
    const auto uno = [&azar](int n) { return int(azar.bounded(quint32(qMax(1, n)))); };
    const Estado antes = GetEstado();
    QUndoStack* otra = m_principal->GetUndoStack();
    // The stack of the main window lasts from test to test. Emptied here, its index 0 is the state
    // in antes.
    otra->clear();
    for (int paso = 0; paso < 150; ++paso) {
        // Gathered anew for each command, since the one before may have deleted items. Items
        // without one of the schema, such as links, are left out.
        QList<QGraphicsItem*> items;
        for (QGraphicsItem* item : m_escena->items())
            if (ZCEsquemaScene::GetMOItem(item))
                items.append(item);
        QGraphicsItem* item = items.isEmpty() ? nullptr : items.at(uno(items.size()));
        const int que = uno(14);
        // Two times out of three the item joins the selection. What was selected before stays so,
        // and commands thus meet several items at once.
        if (item && uno(3))
            item->setSelected(true);
        // Numbers that share a case make a command more frequent: of 14, two drag, two add from a
        // menu and three undo or redo.
        switch (que) {
        case 0:
        case 1:
            if (item)
                Arrastra(Donde(item), Donde(item) + QPoint(uno(300) - 150, uno(300) - 150));
            break;
        case 2: Accion(QStringLiteral("Eliminar item")); break;
        case 3: Accion(QStringLiteral("Levantar al frente")); break;
        case 4: Accion(QStringLiteral("Hundir al fondo")); break;
        case 5: Accion(QStringLiteral("Negrita")); break;
        case 6:
            Accion(QStringLiteral("Añadir texto"));
            QTest::keyClicks(m_vista, QStringLiteral("t%1").arg(paso));
            break;
        case 7:
        case 8: {
            // The methods that fill the four menus, one of which is picked by chance.
            static void (ZCMapEsquemaEditView::*const llena[])() = {
                &ZCMapEsquemaEditView::onUpdateMenuAddItemTabla, &ZCMapEsquemaEditView::onUpdateMenuAddItemSvg,
                &ZCMapEsquemaEditView::onUpdateMenuAddItemDibujo, &ZCMapEsquemaEditView::onUpdateMenuAddItemProceso};
            QList<QAction*> acciones;
            (m_ventana.get()->*llena[uno(4)])();
            // Finds the actions of menus filled earlier too, so the choice may come from any of
            // them.
            for (QAction* accion : m_ventana->findChildren<QAction*>())
                if (accion->data().canConvert<ZCIdentificadorRef>())
                    acciones.append(accion);
            if (!acciones.isEmpty())
                acciones.at(uno(acciones.size()))->trigger();
            break;
        }
        case 9: {
            PonPuntero(2 + uno(2));
            QList<QGraphicsItem*> nodos;
            for (QGraphicsItem* otro : m_escena->items())
                if (otro->type() == ZCEsquemaTablaNode::Type)
                    nodos.append(otro);
            if (nodos.size() > 1) {
                // At most size - 2, so that n + 1 is still in the list: with 5 nodes, n is 0 to 3.
                const int n = uno(nodos.size() - 1);
                QString dicho;
                RespondeCuadro(dicho, QMessageBox::Ok);
                Arrastra(Donde(nodos.at(n)), Donde(nodos.at(n + 1)));
                // If the gesture brought no box, the timer of RespondeCuadro fires here, while
                // dicho still exists.
                QCoreApplication::processEvents();
            }
            // Back to the ordinary pointer, or the drags that follow would draw links instead of
            // moving items.
            PonPuntero(0);
            break;
        }
        case 10:
        case 11:
        case 12: {
            GuardaLoTecleado(m_ventana.get());
            // The diagram's own stack two times out of three, else that of the main window, where
            // the links are. An undo or redo with nothing left to do has no effect.
            QUndoStack* pila = uno(3) ? m_pila : otra;
            if (uno(3))
                pila->undo();
            else
                pila->redo();
            break;
        }
        case 13: m_escena->clearSelection(); break;
        }
        // Typed text is stored after each command, for a new scene reads the schema and can't know
        // what is still being typed.
        GuardaLoTecleado(m_ventana.get());
        QCoreApplication::processEvents();
        // At steps 0, 10 and so on up to 140, that is 15 times, the diagram is compared with one
        // made anew from the schema.
        if (paso % 10 == 0) {
            ZCEsquemaScene nueva(nullptr);
            nueva.Init(m_esquema);
            const QStringList a = LoQueMuestra(m_escena), b = LoQueMuestra(&nueva);
            // Compared one by one before the sizes, so that a failure names the step, the command
            // and both texts.
            for (int i = 0; i < qMin(a.size(), b.size()); ++i)
                QVERIFY2(a.at(i) == b.at(i),
                         qPrintable(QStringLiteral("%1 (%2): %3 / %4").arg(paso).arg(que).arg(a.at(i), b.at(i))));
            QCOMPARE(a.size(), b.size());
            nueva.m_bEditable = false; // leaves everything as it is
        }
    }
    // The commands are spread over both stacks, so both are unwound to the start before the state
    // is compared.
    m_pila->setIndex(0);
    otra->setIndex(0);
    QCoreApplication::processEvents();
    QCOMPARE(GetCambiados(antes, GetEstado()), QString());
}

QTEST_MAIN(TestEsquema)
#include "tst_esquema.moc"
