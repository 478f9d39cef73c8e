/*
 * Opens the editor windows of tables and static tables, works them with simulated clicks and keys,
 * and compares what the objects save before and after. One sample solution and one inspector are
 * built at the start and shared by the tests, so a test that changes the sample puts it back or
 * uses a table of its own. Abre ties the selection of a window to the inspector's model, which is
 * how tests learn what has just been made or selected. Error messages are gathered through Anota,
 * and tests count them to see that a refusal was told.
 */
#include "basegui/app/ZCMainWindow.h"
#include "basegui/models/ZCTreeView.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/datamodel/ListadoTabla.h"
#include "devgui/datamodel/ZCMapTablaEditView.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/GuardaLoTecleado.h"
#include "devgui/editors/ImprimeListado.h"
#include "devgui/editors/ZCMapObjetoModel.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/devgui/designers/HechoAMano.h"
#include "tests/devgui/editors/InspectorAMano.h"
#include "tests/devgui/wizards/Manos.h"

#include <QFileDialog>
#include <QLineEdit>
#include <QMessageBox>
#include <QPrinter>
#include <QPushButton>
#include <QTemporaryDir>
#include <QToolBar>
#include <QTreeWidget>

/// The windows of tables and static tables, worked with by mouse and keyboard beside the inspector.
class TestEditoresTablas : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void cleanup();

    void aStaticTableIsMadeByHand();
    void aLinkIsOneStep();
    void aCellStaysOpenWhileRowsCome_data();
    void aCellStaysOpenWhileRowsCome();
    void whatFollowsFromOtherTablesIsSeen();
    void whatIsTypedIsKept_data();
    void whatIsTypedIsKept();
    void lookingChangesNothing();
    void aLockedBoxIsOnlyLookedAt();
    void theListing();

    // A slot, because ConnectOutput is given it through SLOT(). Its parameters keep Qt Test from
    // running it as a test, although it stands among the private slots.
    void Anota(const QString& mensaje, int) { m_mensajes.append(mensaje); }

private:
    std::unique_ptr<ZCMapObjetoEditView> Abre(ZCMapObjeto*);
    bool EditaCelda(ZCMapObjetoEditView*, const ZCMapObjeto*, int columna, const QStringList& teclas);
    void Pulsa(ZCMapObjetoEditView*, const char* accion);
    ZCMapObjeto* EligeEnlace(ZCMapObjetoEditView*, const char* accion, const QString& tabla);

    Solucion m_solucion{};
    ZCMainWindow* m_ventana = nullptr;
    InspectorAMano* m_inspector = nullptr;
    // What the inspector shows. It follows the selection of windows opened by Abre, so after a
    // command it tells which object the window has made current.
    ZCMapObjetoPropertyModel* m_modelo = nullptr;
    QStringList m_mensajes;
};

// The bytes that SaveBinary writes for an object, with the stream version fixed. Two equal results
// mean that nothing which is saved has changed; what isn't saved goes unnoticed here.
static QByteArray Flujo(const ZCMapObjeto* objeto)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    objeto->SaveBinary(s);
    return bytes;
}

void TestEditoresTablas::initTestCase()
{
    ZCStringsMapIdiomas::m_localeCurrent = QLocale(QLocale::Spanish, QLocale::Spain); // names are typed in it
    m_solucion = CreaSolucion();
    GetEstibador()->SetModoEdicion(true);
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
    m_ventana = new ZCMainWindow(QStringLiteral("tst_editores_tablas"));
    m_inspector = new InspectorAMano;
    m_modelo = m_inspector->GetModelo();
    m_ventana->setCentralWidget(m_inspector);
    m_ventana->resize(600, 800);
    m_ventana->show();
}

// Qt Test runs this after a test that failed halfway too. The inspector outlives the windows and
// the tables that a test has deleted, so it lets go of the last object shown, and the next test
// counts its messages from zero.
void TestEditoresTablas::cleanup()
{
    m_modelo->setMapObjeto(nullptr);
    m_mensajes.clear();
}

// Opens the editor of an object, beside the inspector. The selection is connected before
// OnViewCreated, so that one made there arrives as well. Gives null if the window doesn't become
// active, and the window is then gone.
std::unique_ptr<ZCMapObjetoEditView> TestEditoresTablas::Abre(ZCMapObjeto* objeto)
{
    std::unique_ptr<ZCMapObjetoEditView> ventana(CreaEditor(objeto, nullptr));
    connect(ventana.get(), &ZCMapObjetoEditView::onMapObjetoSelectChange, m_modelo,
            [this](ZCMapObjeto* elegido) { m_modelo->setMapObjeto(elegido); });
    ventana->resize(900, 600);
    ventana->show();
    ventana->OnViewCreated();
    ventana->activateWindow();
    // Tests find the open cell editor by QApplication::focusWidget(), which is null while no
    // window of the program is active.
    return QTest::qWaitForWindowActive(ventana.get()) ? std::move(ventana) : nullptr;
}

static ZCTreeView* Arbol(const QWidget* ventana) { return ventana->findChild<ZCTreeView*>(); }

/// The cell of an object in a window.
static QModelIndex Celda(const QWidget* ventana, const ZCMapObjeto* objeto, int columna)
{
    const auto* modelo = qobject_cast<const ZCMapObjetoModel*>(Arbol(ventana)->model());
    const ZCTreeItem* item = modelo->GetItem(objeto);
    // An object without a row gives an invalid index. Its data() is an empty variant, which
    // toInt() turns into 0.
    return item ? modelo->GetIndex(item, columna) : QModelIndex();
}

bool TestEditoresTablas::EditaCelda(ZCMapObjetoEditView* ventana, const ZCMapObjeto* objeto, int columna,
                                    const QStringList& teclas)
{
    return InspectorAMano::EditaEn(Arbol(ventana), Celda(ventana, objeto, columna), teclas);
}

// Texts are compared as UTF-8, since some have accents, such as "Nuevo índice". Null if no action
// of the toolbar has the text.
static QAction* Accion(const QWidget* ventana, const char* texto)
{
    for (QAction* accion : ventana->findChild<QToolBar*>()->actions())
        if (accion->text() == QString::fromUtf8(texto))
            return accion;
    return nullptr;
}

// Clicks the toolbar's button instead of triggering the action, so that the click takes the way of
// a user's. QVERIFY2 leaves only this method when it fails: the test is marked as failed, but its
// caller goes on.
void TestEditoresTablas::Pulsa(ZCMapObjetoEditView* ventana, const char* texto)
{
    QAction* accion = Accion(ventana, texto);
    QVERIFY2(accion && accion->isEnabled(), texto);
    QTest::mouseClick(ventana->findChild<QToolBar*>()->widgetForAction(accion), Qt::LeftButton);
}

// Presses a button that drops a list of tables, picks the first entry containing the name and
// confirms with Return. The field is then read from the inspector, which relies on the window
// having selected it and on the connection made in Abre. Null if no list came up or no entry fits.
ZCMapObjeto* TestEditoresTablas::EligeEnlace(ZCMapObjetoEditView* ventana, const char* accion, const QString& tabla)
{
    Pulsa(ventana, accion);
    const QWidget* popup = QApplication::activePopupWidget();
    auto* lista = popup ? popup->findChild<QTreeWidget*>() : nullptr;
    const auto items = lista ? lista->findItems(tabla, Qt::MatchContains) : QList<QTreeWidgetItem*>();
    if (items.isEmpty())
        return nullptr;
    lista->setCurrentItem(items.first());
    QTest::keyClick(lista, Qt::Key_Return);
    ZCMapObjeto* campo = m_modelo->GetMapObjetoMostrado();
    for (int i = 0; i < 3; ++i) // plural links are derived, and the window shows them
        QCoreApplication::processEvents();
    QApplication::setActiveWindow(ventana); // without a window manager the list, which has gone, stays active
    return campo;
}

/// The Delete key, and the answer to the question that it brings.
static void Borra(QWidget* ventana, QMessageBox::StandardButton boton)
{
    ventana->activateWindow(); // a question before this one has left none active
    QVERIFY(QTest::qWaitForWindowActive(ventana));
    Arbol(ventana)->setFocus();
    bool preguntado = false;
    // The question runs its own event loop, so keyClick below doesn't return before it is
    // answered. The timer is therefore set first and fires inside that loop.
    QTimer::singleShot(0, [&] {
        const auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        preguntado = pregunta;
        if (pregunta)
            QTest::mouseClick(pregunta->button(boton), Qt::LeftButton);
    });
    QTest::keyClick(Arbol(ventana), Qt::Key_Delete);
    // If no question came, the timer fires here, finds no message box and leaves preguntado false.
    // It also has to fire before this function ends, because it refers to local variables.
    QCoreApplication::processEvents();
    QVERIFY(preguntado);
}

// The parts of one kind in their order, without those for which EsObjetoAuto is true. The list can
// thus be shorter than GetNumeroObjetos.
static QList<ZCMapObjeto*> Partes(const ZCMapObjeto* objeto, EMITipoMapObjeto kind)
{
    QList<ZCMapObjeto*> partes;
    for (int i = 0; i < objeto->GetNumeroObjetos(kind); ++i)
        if (ZCMapObjeto* parte = objeto->GetObjetoEn(kind, i); !parte->EsObjetoAuto())
            partes.append(parte);
    return partes;
}

// Types a copy of ESTADOS_FACTURA item by item, has Difieren find no difference between the two,
// then deletes from the copy and fills it until no more items fit.
void TestEditoresTablas::aStaticTableIsMadeByHand()
{
    ZCMapObjeto* estados = m_solucion.datos->GetObjeto(moTablaEstatica, Id("ESTADOS_FACTURA"));
    ZCMapObjeto* copia = Nuevo(m_solucion.datos, moTablaEstatica, "COPIA", "Estados de una factura");
    const auto ventana = Abre(copia);
    QVERIFY(ventana);
    for (const ZCMapObjeto* original : Partes(estados, moTablaEstaticaItem)) {
        Arbol(ventana.get())->setFocus();
        // Ctrl+N makes an item and selects it, so the inspector shows it at once.
        QTest::keyClick(Arbol(ventana.get()), Qt::Key_N, Qt::ControlModifier);
        ZCMapObjeto* item = m_modelo->GetMapObjetoMostrado();
        QCOMPARE(item->GetTipo(), moTablaEstaticaItem);
        // Only the first character has room.
        QVERIFY(
            EditaCelda(ventana.get(), item, 0, InspectorAMano::Teclea(original->GetIdentificador().GetTexto() + 'Z')));
        QVERIFY(EditaCelda(ventana.get(), item, 1, InspectorAMano::Teclea(original->GetNombre())));
        QCOMPARE(item->GetNombre(), original->GetNombre());
        // Equal although a Z was typed after the identifier: the cell took just the first
        // character.
        QCOMPARE(item->GetIdentificador(), original->GetIdentificador());
    }
    const int cuantos = copia->GetNumeroObjetos(moTablaEstaticaItem);
    QCOMPARE(HechoAMano::Difieren(copia, estados, true), QString());

    // The next one becomes current.
    const QList<ZCMapObjeto*> items = Partes(copia, moTablaEstaticaItem);
    ventana->SelectMapObjeto(items.at(0));
    Borra(ventana.get(), QMessageBox::Yes);
    QCOMPARE(copia->GetNumeroObjetos(moTablaEstaticaItem), cuantos - 1);
    QCOMPARE(m_modelo->GetMapObjetoMostrado(), items.at(1));
    // Now the answer is No, so the count stays at cuantos - 1, where the first deletion left it.
    Borra(ventana.get(), QMessageBox::No);
    QCOMPARE(copia->GetNumeroObjetos(moTablaEstaticaItem), cuantos - 1);

    // Whose character would be another one's is not made, and people are told.
    ventana->activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(ventana.get()));
    // Stops at the first message. Forty tries are enough to go past 35 items from any count, and
    // the bound keeps the test from running on forever if no message comes.
    for (int i = 0; i < 40 && m_mensajes.isEmpty(); ++i) {
        Arbol(ventana.get())->setFocus();
        QTest::keyClick(Arbol(ventana.get()), Qt::Key_N, Qt::ControlModifier);
    }
    QVERIFY(m_mensajes.value(0).contains("35"));
    QCOMPARE(copia->GetNumeroObjetos(moTablaEstaticaItem), 35);
}

// A link to a master touches two tables: QUEJAS gets a field and an index, CLIENTES a plural link.
// One undo has to take back all three, and the open window of CLIENTES has to follow both ways.
void TestEditoresTablas::aLinkIsOneStep()
{
    ZCMapObjeto* clientes = m_solucion.datos->GetObjeto(moTabla, Id("CLIENTES"));
    ZCMapObjeto* nueva = Nuevo(m_solucion.datos, moTabla, "QUEJAS", "Quejas");
    const int plurales = NumeroHistoricos(clientes);
    const QByteArray antes = Flujo(nueva), maestra = Flujo(clientes);
    const auto ventana = Abre(nueva);
    const auto otra = Abre(clientes);
    const QAbstractItemModel* filas = Arbol(otra.get())->model();
    // The third row at the top holds the plural links. Its index is asked for again after a
    // change, because a QModelIndex isn't meant to be kept while the model changes.
    const QModelIndex enlaces = filas->index(2, 0);
    QCOMPARE(filas->rowCount(enlaces), plurales);
    // Opening the second window made that one active; the list of tables has to come up over the
    // first.
    ventana->activateWindow();
    QVERIFY(EligeEnlace(ventana.get(), "Nuevo enlace a maestro", QStringLiteral("CLIENTES")));
    QCOMPARE(NumeroCampos(nueva), 1);
    QCOMPARE(NumeroIndices(nueva), 1);
    QCOMPARE(NumeroHistoricos(clientes), plurales + 1);
    // Pending events run before the rows of the other window are counted.
    QCoreApplication::processEvents();
    QCOMPARE(filas->rowCount(filas->index(2, 0)), plurales + 1);
    // Field, index and plural link are one step of the window in which the link was made.
    QCOMPARE(ventana->GetUndoStack()->count(), 1);
    ventana->GetUndoStack()->undo();
    QCoreApplication::processEvents();
    QCOMPARE(Flujo(nueva), antes);
    QCOMPARE(Flujo(clientes), maestra);
    QCOMPARE(NumeroHistoricos(clientes), plurales);
    QCOMPARE(filas->rowCount(filas->index(2, 0)), plurales);
}

// In the window the name of a field is typed, in the inspector that of the table itself.
void TestEditoresTablas::aCellStaysOpenWhileRowsCome_data()
{
    QTest::addColumn<bool>("enInspector");
    QTest::newRow("in the window") << false;
    QTest::newRow("in the inspector") << true;
}

/// Each new link has the plural links of all tables derived anew, while somebody types already.
void TestEditoresTablas::aCellStaysOpenWhileRowsCome()
{
    QFETCH(bool, enInspector);
    ZCMapObjeto* clientes = m_solucion.datos->GetObjeto(moTabla, Id("CLIENTES"));
    const QByteArray antes = Flujo(clientes);
    const auto ventana = Abre(clientes);
    QVERIFY(ventana);
    // Set by hand, so that the inspector shows the table itself whatever the window has selected.
    m_modelo->setMapObjeto(clientes);
    QTreeView* vista = enInspector ? static_cast<QTreeView*>(m_inspector) : Arbol(ventana.get());
    // The inspector sits in the main window and not in the editor's, so the window to activate
    // depends on the case.
    vista->window()->activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(vista->window()));
    {
        // The insertion is announced for the length of this block. What it leaves queued is
        // handled by the events run further down, when the cell is already open.
        Anuncio anuncio = Anuncio::Insercion(clientes, moCampo);
        anuncio.SetNuevo(CrearEnlace(clientes, clientes, true));
    }
    vista->setFocus();
    if (enInspector) {
        const auto* filas = static_cast<const QAbstractProxyModel*>(vista->model());
        // The inspector's view sits on a proxy model, so the index of the property has to be
        // translated. Making the cell current is enough to open it there, while the tree needs F2.
        vista->setCurrentIndex(filas->mapFromSource(m_modelo->GetIndex(pcNombre, 1)));
    } else {
        vista->setCurrentIndex(Celda(ventana.get(), GetCampo(clientes, 1), 1));
        QTest::keyClick(vista, Qt::Key_F2);
    }
    // A QPointer turns null when the widget is destroyed, so the check after the events notices an
    // editor that was closed as well as one that lost the focus.
    const QPointer<QWidget> editor = QApplication::focusWidget();
    QVERIFY(editor && editor != vista);
    QTest::keyClick(editor, Qt::Key_A, Qt::ControlModifier);
    // The word is typed in two halves with events in between: "Com" and "prador" have to give
    // "Comprador", without a lost character or a new selection that wipes the first half.
    QTest::keyClicks(editor, QStringLiteral("Com"));
    for (int i = 0; i < 5; ++i)
        QCoreApplication::processEvents();
    QVERIFY(editor && QApplication::focusWidget() == editor);
    QTest::keyClicks(editor, QStringLiteral("prador"));
    QTest::keyClick(editor, Qt::Key_Return);
    QCOMPARE((enInspector ? clientes : GetCampo(clientes, 1))->GetNombre(), QStringLiteral("Comprador"));
    // antes was taken before the link was made, so both the link and the name have to be undone.
    ventana->GetUndoStack()->setIndex(0);
    QCOMPARE(Flujo(clientes), antes);
}

void TestEditoresTablas::whatFollowsFromOtherTablesIsSeen()
{
    // The type of a code is that of all links to it.
    ZCMapObjeto* facturas = m_solucion.datos->GetObjeto(moTabla, Id("FACTURAS"));
    ZCMapObjeto* pagos = m_solucion.datos->GetObjeto(moTabla, Id("FORMAS_PAGO"));
    const auto ventana = Abre(facturas);
    const auto otra = Abre(pagos);
    const ZCMapObjeto* enlace = facturas->GetObjeto(moCampo, Id("FORMA_PAGO"));
    const int antes = Celda(ventana.get(), enlace, 3).data().toInt();
    // Writes 8 in column 3 of the code of FORMAS_PAGO; the link FORMA_PAGO in the window of
    // FACTURAS has to show 8 in the same column.
    QVERIFY(EditaCelda(otra.get(), GetCampoCodigo(pagos), 3, InspectorAMano::Teclea(QStringLiteral("8"))));
    QCoreApplication::processEvents();
    // If the value had been 8 before, the next comparison would prove nothing.
    QVERIFY(antes != 8);
    QCOMPARE(Celda(ventana.get(), enlace, 3).data().toInt(), 8);
    otra->GetUndoStack()->undo();
    // Read without running events first: after the undo the cell gives the old value at once.
    QCOMPARE(Celda(ventana.get(), enlace, 3).data().toInt(), antes);
}

void TestEditoresTablas::whatIsTypedIsKept_data()
{
    // The numbers are the cases of the switch in the test.
    QTest::addColumn<int>("despues");
    QTest::newRow("a button of the toolbar") << 0;
    QTest::newRow("an undo") << 1;
    QTest::newRow("a change elsewhere") << 2;
    QTest::newRow("the end of the window") << 3;
    QTest::newRow("the name, by Tab") << 4;
}

// COLOR is typed over an identifier without pressing Return, and then something happens that could
// lose it. Whatever it is, the first field has to be called COLOR at the end.
void TestEditoresTablas::whatIsTypedIsKept()
{
    QFETCH(int, despues);
    ZCMapObjeto* tabla = Nuevo(m_solucion.datos, moTabla, "TECLEO", "Tecleo");
    // Made before the window opens, so its creation isn't a step of the window's undo stack.
    ZCMapObjeto* campo = CrearCampo(tabla, tcAlfa256);
    auto ventana = Abre(tabla);
    auto* arbol = Arbol(ventana.get());
    arbol->setFocus();
    arbol->setCurrentIndex(Celda(ventana.get(), campo, 0));
    QTest::keyClick(arbol, Qt::Key_F2);
    QWidget* editor = QApplication::focusWidget();
    QVERIFY(editor && editor != arbol);
    QTest::keyClick(editor, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClicks(editor, QStringLiteral("COLOR"));
    switch (despues) {
    case 0: Pulsa(ventana.get(), "Nuevo campo"); break;
    case 1:
        GuardaLoTecleado(ventana.get()); // as the program does
        QCOMPARE(campo->GetIdentificador(), Id("COLOR"));
        ventana->GetUndoStack()->undo();
        // The field is looked up by position, so the check doesn't depend on campo still being the
        // same object after the undo. The redo then brings COLOR back for the check that all cases
        // share.
        QCOMPARE(tabla->GetObjetoEn(moCampo, 0)->GetIdentificador(), Id("CAMPO"));
        ventana->GetUndoStack()->redo();
        break;
    case 2: {
        {
            // Another field is added while the cell is open. The editor has to keep the focus, and
            // Return then ends the typing as usual.
            Anuncio anuncio = Anuncio::Insercion(tabla, moCampo);
            anuncio.SetNuevo(CrearCampo(tabla, tcFecha));
        }
        QCoreApplication::processEvents();
        QCOMPARE(QApplication::focusWidget(), editor); // there is more to type
        QTest::keyClick(editor, Qt::Key_Return);
        break;
    }
    case 3:
        // Closing the window has to store the text; nothing else confirms it in this case.
        ventana->close();
        ventana.reset();
        break;
    case 4:
        // Tab leaves the identifier for the name, where "Tono" is typed, and Backtab comes back to
        // the identifier. The focus widget is asked for anew, because moving to another cell can
        // open another editor.
        for (const auto& [tecla, texto] : {std::pair(Qt::Key_Tab, "Tono"), {Qt::Key_Backtab, "COLOR"}}) {
            QTest::keyClick(QApplication::focusWidget(), tecla);
            QCoreApplication::processEvents();
            QTest::keyClicks(QApplication::focusWidget(), QLatin1String(texto));
        }
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Return);
        QCOMPARE(campo->GetNombre(), QStringLiteral("Tono"));
        break;
    }
    QCOMPARE(tabla->GetObjetoEn(moCampo, 0)->GetIdentificador(), Id("COLOR"));
    // The window goes before the table it shows. Deleting the table lets the next row of data make
    // TECLEO again.
    ventana.reset();
    m_solucion.datos->DeleteObjeto(tabla);
}

// Opens objects of four kinds in both boxes, walks about in them and prints the tables. None of it
// may leave an undo step, a changed byte or a modified box.
void TestEditoresTablas::lookingChangesNothing()
{
    const QTemporaryDir carpeta;
    for (const ZCMapCaja* caja : {m_solucion.datos, m_solucion.aplicacion}) {
        caja->SetUnModified();
        for (EMITipoMapObjeto kind : {moTabla, moTablaEstatica, moRejilla, moTitanGrid}) {
            for (int i = 0; i < caja->GetNumeroObjetos(kind); ++i) {
                ZCMapObjeto* objeto = caja->GetObjetoEn(kind, i);
                const QByteArray antes = Flujo(objeto);
                const auto ventana = Abre(objeto);
                auto* vista = ventana->findChild<QAbstractItemView*>();
                // A larger font makes the view lay itself out again, and the new sizes mustn't
                // reach the object.
                QFont grande = ventana->font();
                grande.setPointSize(grande.pointSize() + 4);
                ventana->setFont(grande);
                vista->setFocus();
                for (int tecla : {Qt::Key_Down, Qt::Key_Down, Qt::Key_Right, Qt::Key_Down, Qt::Key_End, Qt::Key_Up})
                    QTest::keyClick(vista, Qt::Key(tecla));
                for (int y : {5, 40, 90})
                    QTest::mouseClick(vista->viewport(), Qt::LeftButton, Qt::NoModifier, QPoint(60, y));
                QTest::keyClick(vista, Qt::Key_F2);
                // F2 opens the cell if it can be edited, and Tab leaves it with nothing typed: a
                // value written back unchanged mustn't count as a change.
                QTest::keyClick(QApplication::focusWidget(), Qt::Key_Tab);
                QCoreApplication::processEvents();
                if (kind == moTabla) {
                    // With the environment variable PDF set to a folder, the listings stay there
                    // to be looked at. Otherwise they go with the temporary folder.
                    const QString fichero = qEnvironmentVariable("PDF", carpeta.path()) + QLatin1Char('/') +
                                            objeto->GetIdentificador().GetTexto() + QLatin1String(".pdf");
                    QFile::remove(fichero); // it would be asked about
                    // In place before the click, since the file dialog holds up the program inside
                    // Pulsa.
                    const Manos manos([&](QWidget* dialogo) {
                        if (auto* ficheros = qobject_cast<QFileDialog*>(dialogo)) {
                            ficheros->findChild<QLineEdit*>()->setText(fichero);
                            // accept() is protected in QFileDialog and public in QDialog. It is
                            // virtual, so the file dialog's own one still runs.
                            static_cast<QDialog*>(ficheros)->accept();
                        }
                    });
                    Pulsa(ventana.get(), "Imprimir a fichero pdf");
                    QVERIFY(QFileInfo(fichero).size() > 1000);
                }
                QCOMPARE(ventana->GetUndoStack()->count(), 0);
                QVERIFY2(Flujo(objeto) == antes, qPrintable(objeto->GetIdentificador().GetTexto()));
            }
        }
        QVERIFY(!caja->IsModified());
    }
}

void TestEditoresTablas::aLockedBoxIsOnlyLookedAt()
{
    ZCMapObjeto* tabla = m_solucion.datos->GetObjeto(moTabla, Id("ARTICULOS"));
    const QByteArray antes = Flujo(tabla);
    const auto ventana = Abre(tabla);
    auto* arbol = Arbol(ventana.get());
    // With false the box refuses changes. The window was opened before, as when the lock is lost
    // while somebody works.
    m_solucion.datos->SetBloqueada(false);
    ventana->SelectMapObjeto(GetCampo(tabla, 1));
    QVERIFY(!EditaCelda(ventana.get(), GetCampo(tabla, 1), 0, {}));
    // The buttons stay enabled, which Pulsa checks, and pressing one gives exactly one message.
    for (const char* accion : {"Nuevo campo", "Nuevo índice", "Nuevo trigger", "Borrar subobjeto"}) {
        m_mensajes.clear();
        Pulsa(ventana.get(), accion);
        QVERIFY2(m_mensajes.size() == 1, accion);
    }
    QTest::keyClick(arbol, Qt::Key_Down);
    // Put back before the last comparisons, so that a failure there doesn't leave the shared box
    // refusing changes in the next test.
    m_solucion.datos->SetBloqueada(true);
    QCOMPARE(Flujo(tabla), antes);
    QCOMPARE(ventana->GetUndoStack()->count(), 0);
}

void TestEditoresTablas::theListing()
{
    ZCMapObjeto* vacia = Nuevo(m_solucion.datos, moTabla, "VACIA", "Vacía");
    const QString nada = printTabla(vacia, QStringLiteral("a <b"));
    QVERIFY(nada.startsWith("<html><body><h2><img src=\"iTabla\" width=\"16\" height=\"16\"> a <b</h2>Tipo: <b>"));
    QVERIFY(nada.endsWith("</b></body></html>"));
    QCOMPARE(nada.count("&nbsp;"), 16);
    // Without fields there is nothing to list, so not even an empty HTML table is opened.
    QVERIFY(!nada.contains("<table"));

    ZCMapObjeto* facturas = m_solucion.datos->GetObjeto(moTabla, Id("FACTURAS"));
    const QString html = printTabla(facturas, facturas->GetNombre());
    QVERIFY(html.contains("<tr><td>CLIENTE</td><td>Cliente</td><td>"));
    QCOMPARE(html.count("<h4>"), 5);
    // One right-aligned cell for a field, so the count shows that none was left out or repeated.
    QCOMPARE(html.count("<td align=\"right\">"), NumeroCampos(facturas));

    const QTemporaryDir carpeta;
    const auto imprime = [&](const QString& fichero) {
        QPrinter impresora(QPrinter::HighResolution);
        impresora.setOutputFormat(QPrinter::PdfFormat);
        impresora.setOutputFileName(fichero);
        return ImprimeListado(&impresora, html, QStringLiteral("FACTURAS"), IconosListadoTabla());
    };
    QVERIFY(imprime(carpeta.filePath(QStringLiteral("FACTURAS.pdf"))));
    QVERIFY(QFileInfo(carpeta.filePath(QStringLiteral("FACTURAS.pdf"))).size() > 1000);
    // The folder "no" doesn't exist, so the file can't be written: the result is false and one
    // message is sent.
    QVERIFY(!imprime(carpeta.filePath(QStringLiteral("no/esta.pdf"))));
    QCOMPARE(m_mensajes.size(), 1);
}

QTEST_MAIN(TestEditoresTablas)
#include "tst_editores_tablas.moc"
