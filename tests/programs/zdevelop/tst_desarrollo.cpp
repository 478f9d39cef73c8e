/*
 * Drives the developer's main window with real menus, clicks and keystrokes against a server
 * process that keeps its data in a temporary folder. A second session, connected straight over the
 * protocol, locks, changes and reads back the same boxes, so that a test can compare what was
 * stored with what the window shows. The tests share the window, the box, the script editor and
 * the list of messages, and several begin from the lock or the open solution that an earlier one
 * left, so they belong in their order of declaration. Later tests move on from the server to
 * solutions on the local disk. Dialogs block their caller, so timers started beforehand answer
 * them.
 */
#include "basegui/models/ZCTreeView.h"
#include "core/kinds/Busqueda.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Lupa.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Espera.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/datamodel/schema/ZCMapEsquemaEditView.h"
#include "devgui/editors/GuardaLoTecleado.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/editors/ZCMapObjetoModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyProxyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyTreeView.h"
#include "devgui/explorer/diagram/ZCSolucionView.h"
#include "devgui/explorer/inspectors/ZCInspectorErroresModel.h"
#include "devgui/explorer/objects/ZCPanelProyecto.h"
#include "devgui/explorer/solutions/ZCCajaGeneralTab.h"
#include "devgui/explorer/solutions/ZCEstibadorModel.h"
#include "devgui/process/ZCInstruccionesTreeView.h"
#include "devgui/process/ZCMapInstruccionesEditView.h"
#include "devgui/process/ZCMapInstruccionesModel.h"
#include "devgui/script/EditorCodigo.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/script/ZCPanelBuscar.h"
#include "devgui/shell/ZCDlgAcercaDe.h"
#include "devgui/wizards/installation/ZCCambiosInstalacionDlg.h"
#include "examples/ribera/Instalacion.h"
#include "examples/ribera/ServidorLocal.h"
#include "programs/zdevelop/VentanasScript.h"
#include "programs/zdevelop/ZCDevelopApplication.h"
#include "programs/zdevelop/ZCMainWindowDevelop.h"
#include "tests/core/values/Senala.h"

#include <Qsci/qsciscintilla.h>

#include <QApplication>
#include <QCheckBox>
#include <QContextMenuEvent>
#include <QGraphicsItem>
#include <QGraphicsView>
#include <QLineEdit>
#include <QMenuBar>
#include <QMessageBox>
#include <QPushButton>
#include <QScrollArea>
#include <QStatusBar>
#include <QTemporaryDir>
#include <QTest>
#include <QTimer>
#include <QToolBar>
#include <QUndoStack>
#include <QUrl>

/// A developer at the window, and another one in the same solution, on a real server.
class tst_desarrollo : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase();
    // Qt Test calls this before each test and each data row, so a count of messages starts from
    // zero there.
    void init() { mensajes.clear(); }

    // Qt Test runs these slots as declared, and the order matters. The first one sets caja,
    // aScriptIsWrittenAndSaved sets guion, and the lock taken in
    // whoComesSecondIsToldWhoIsThereAndGetsTheNewerBox is still expected in the two tests on
    // errors and on the restarted server.
    void theSolutionIsOpen();
    void aChangeIsSavedByItsKeys();
    void theMenusLeadToWhatTheyName();
    void whatIsBeingTypedIsKept_data();
    void whatIsBeingTypedIsKept();
    void aScriptIsWrittenAndSaved();
    void errorsAndPlacesFoundLeadToTheirLine();
    void whoComesSecondIsToldWhoIsThereAndGetsTheNewerBox();
    void aPropertyLeadsToWhatItNames();
    void errorsAreShownBeforeTheyAreInstalled();
    void recordsLoseNothingThatNobodyHasRead();
    void theServerGoesAndComesBack();
    void aNewBoxAndATable();
    void aSolutionOnTheOwnDisk();
    void aLanguageThatTheSolutionHas();
    void whatIsDiscardedIsForgotten();
    void aDamagedFileIsToldOnce();

    // It sits among the test slots but has parameters, so Qt Test does not run it as a test. The
    // message manager calls it by its signature.
    void Anota(const QString& mensaje, int) { mensajes.append(mensaje); }

private:
    /// The command of a menu, as its user sees it.
    QAction* Orden(const QString& texto) const
    {
        // Looks at the direct entries of the top menus, not into submenus, and compares the whole
        // text. An entry of the bar without a menu counts as an empty list.
        for (QAction* menu : ventana->menuBar()->actions())
            for (QAction* accion : menu->menu() ? menu->menu()->actions() : QList<QAction*>())
                if (accion->text() == texto)
                    return accion;
        // Null when no entry has exactly this text, as after a command is renamed.
        return nullptr;
    }
    // Kills the server without a chance to finish and starts another on the same folder and port,
    // because the window goes on using the url it was given.
    void Reinicia()
    {
        // The port is what follows the last colon, so the url has to end with it: "host:8123"
        // gives "8123".
        const QString puerto = url.mid(url.lastIndexOf(QLatin1Char(':')) + 1);
        Senala(servidor->GetProceso(), SIGKILL);
        // The old object goes first. Otherwise the new server would be built while the old one
        // still exists with the same folder and port.
        servidor.reset();
        servidor = std::make_unique<ServidorLocal>(carpeta.filePath("muestra"), puerto);
    }
    // Reads the box from the server and not from the window's memory, so a comparison sees what
    // was really saved. The type has to suit the kind of box, hence ZCMapCajaDatos for the fields
    // of a table. The result is a temporary, so whatever is reached through it has to be used
    // within the same expression.
    template<class Caja = ZCMapCajaAplicacion>
    Caja Guardada(const QString& sesion, const QString& id)
    {
        Caja guardada;
        QByteArray datos;
        RemotoDevCajaAbrir(url, sesion, "ribera", id, datos);
        QDataStream s(datos);
        guardada.LoadBinary(s);
        return guardada;
    }

    // Declared first and so destroyed last, after the server that keeps its data in it.
    QTemporaryDir carpeta;
    std::unique_ptr<ServidorLocal> servidor;
    std::unique_ptr<ZCDevelopApplication> aplicacion;
    std::unique_ptr<ZCMainWindowDevelop> ventana;
    // The second developer: the same user in another session, whose id is kept in suyo.
    ZCGestorEnganchesClient otro;
    QString url, suyo;
    // Both pointers turn null if their object is deleted, so a later test does not reach a dead
    // box or editor through them.
    QPointer<ZCMapCaja> caja;
    QPointer<ZCEditScript> guion;
    QStringList mensajes;
};

void tst_desarrollo::initTestCase()
{
    // With "0" the port is not fixed here, so the url is read back from the server below, and
    // Reinicia takes the port from there.
    servidor = std::make_unique<ServidorLocal>(carpeta.filePath("muestra"), "0");
    QString dicho;
    QTextStream salida(&dicho);
    Instala(servidor->GetAcceso(), salida);
    GetEstibador()->CerrarAllCajas(); // the client's, who has written the records
    const Acceso acceso = servidor->GetAcceso();
    url = acceso.url;
    QList<ZCSitio*> sitios;
    QCOMPARE(otro.RemotoDevConectar(url, acceso.usuario, acceso.password, suyo, sitios), ErrorZatp::OK);
    // The list of sites that a connection fills belongs to the caller.
    qDeleteAll(sitios);

    // An earlier run of the program has crashed while it held a box: nobody is locked out by himself.
    {
        ZCGestorEnganchesClient perdido;
        QString sesion;
        QList<ZCSitio*> suyos;
        QByteArray datos;
        QCOMPARE(perdido.RemotoDevConectar(url, acceso.usuario, acceso.password, sesion, suyos), ErrorZatp::OK);
        qDeleteAll(suyos);
        QCOMPARE(RemotoDevCajaLockAbrir(url, sesion, "ribera", "ribera.zca", 0, datos), ErrorZatp::OK);
        // The lost session writes down its state and goes out of scope without unlocking. This has
        // to happen before the window connects, which is what must get rid of the old lock.
        QVERIFY(perdido.SaveFile());
    }
    aplicacion = std::make_unique<ZCDevelopApplication>();
    QVERIFY(aplicacion->EsPrimera());
    ventana = std::make_unique<ZCMainWindowDevelop>();
    // The window of a wait takes the keyboard, which nobody gives back without a display.
    SetFuncionEspera(nullptr);
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
    ventana->show();
    QUrl direccion(url);
    direccion.setUserName(acceso.usuario);
    // DecodedMode takes percent signs as they are: a password "a%41" stays so and is not read as
    // "aA".
    direccion.setPassword(acceso.password, QUrl::DecodedMode);
    QVERIFY(ventana->Conecta(direccion));
    // Nor is anybody else.
    QByteArray datos;
    // The second session can lock the box only if the lock of the lost one has gone. It is given
    // back at once, so that the tests begin with a free box.
    QCOMPARE(RemotoDevCajaLockAbrir(url, suyo, "ribera", "ribera.zca", 0, datos), ErrorZatp::OK);
    QCOMPARE(RemotoDevCajaUnlock(url, suyo, "ribera.zca"), ErrorZatp::OK);
}

void tst_desarrollo::cleanupTestCase()
{
    // A modified box can bring up a question when it is closed, and nobody would be there to
    // answer it.
    for (const ZCMapCaja* una : ZCMainWindowDevelop::GetCajasModificadas())
        una->SetUnModified(); // a failed test left it
    if (ventana)
        ventana->close();
    ventana.reset();
    // What was left to deleteLater is deleted now, while the server still exists, since no event
    // loop runs here that would do it.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    servidor.reset();
}

void tst_desarrollo::theSolutionIsOpen()
{
    // One box of data and one of application are expected. Later tests take the first of each
    // list.
    QCOMPARE(GetEstibador()->GetCajasDatos().size() + GetEstibador()->GetCajasAplicacion().size(), 2);
    auto* diagrama = qobject_cast<ZCSolucionView*>(ventana->GetCurrentVistaMDI());
    QVERIFY(diagrama);
    caja = GetEstibador()->GetCajasAplicacion().first();
    ventana->EligeCaja(caja);
    QVERIFY(!caja->EstaBloqueada());
    QVERIFY(!Orden("Guardar")->isEnabled());
    QCOMPARE(ventana->findChild<ZCPanelProyecto*>()->GetCaja(), caja.data());

    // A value that nobody can write yet says so.
    ventana->EligeObjeto(caja->GetObjetoEn(moFormulario, 0));
    auto* inspector = ventana->findChild<ZCMapObjetoPropertyTreeView*>();
    const auto* visibles = qobject_cast<ZCMapObjetoPropertyProxyModel*>(inspector->model());
    const auto* modelo = qobject_cast<ZCMapObjetoPropertyModel*>(visibles->sourceModel());
    // Column 1 holds the value and column 0 the name. The view shows the proxy, so the index has
    // to be mapped, and it comes out invalid if the proxy hides the property.
    const QModelIndex valor = visibles->mapFromSource(modelo->GetIndex(Formulario_TituloOpcional, 1));
    QVERIFY(valor.isValid());
    // visualRect gives a point outside the viewport for a row that is scrolled away, and a click
    // there would hit nothing.
    inspector->scrollTo(valor);
    const QPoint donde = inspector->visualRect(valor).center();
    // A single click only chooses the row and has to stay silent. The double click asks to edit
    // it, which in a box that is not locked gives one message.
    QTest::mouseClick(inspector->viewport(), Qt::LeftButton, {}, donde);
    QCOMPARE(mensajes, QStringList());
    QTest::mouseDClick(inspector->viewport(), Qt::LeftButton, {}, donde);
    QCOMPARE(mensajes.size(), 1);
}

void tst_desarrollo::aChangeIsSavedByItsKeys()
{
    Orden("Editar")->trigger();
    QVERIFY(caja->EstaBloqueada());
    const ZCEstibadorModel proyectos;
    // Column 3 names who holds each box: the user at the window for the box just locked, and
    // nothing for the others.
    for (int i = 0; i < proyectos.rowCount(); ++i)
        QCOMPARE(proyectos.index(i, 3).data().toString(),
                 proyectos.GetCaja(proyectos.index(i, 0)) == caja ? servidor->GetAcceso().usuario : QString());
    caja->GetObjetoEn(moFormulario, 0)->SetComentarios("cambiado");
    // The object is changed directly, without the window, so the command is enabled only once the
    // events have run.
    QTRY_VERIFY(Orden("Guardar")->isEnabled());
    QTest::keyClick(ventana.get(), Qt::Key_S, Qt::ControlModifier);
    QTRY_VERIFY(!caja->IsModified());
    QTRY_VERIFY(!Orden("Guardar")->isEnabled());
    // Asked of the server through the other session, since IsModified alone would only show what
    // the client believes.
    QCOMPARE(Guardada(suyo, caja->GetIdentificador()).GetObjetoEn(moFormulario, 0)->GetComentarios(),
             QString("cambiado"));
    Orden("Dejar de editar")->trigger();
    QVERIFY(!caja->EstaBloqueada());
    QCOMPARE(mensajes, QStringList());
}

void tst_desarrollo::theMenusLeadToWhatTheyName()
{
    QWidget* antes = ventana->GetCurrentVistaMDI();
    Orden("Soluciones compartidas del servidor")->trigger();
    QWidget* compartidas = ventana->GetCurrentVistaMDI();
    QVERIFY(compartidas != antes && qobject_cast<ZCSolucionView*>(compartidas));
    ventana->closeVistaMDI();
    // The diagram is made current again, as the following tests expect it to be open still.
    ventana->SetCurrentVistaMDI(antes);

    bool visto = false;
    // The dialog blocks trigger() until it is closed, so the timer is set before and fires inside
    // the dialog's own event loop. visto shows that it was really there.
    QTimer::singleShot(0, this, [&visto] {
        if (auto* dialogo = qobject_cast<ZCDlgAcercaDe*>(QApplication::activeModalWidget())) {
            visto = true;
            dialogo->close();
        }
    });
    Orden("Acerca de...")->trigger();
    QVERIFY(visto);
    QCOMPARE(mensajes, QStringList());
}

void tst_desarrollo::whatIsBeingTypedIsKept_data()
{
    QTest::addColumn<bool>("enDiagrama");
    QTest::addColumn<int>("despues");
    // Both rows of a pair get the same number, since i grows only after the second. "a save" gives
    // (false, 2) and (true, 2), and 4 falls to the default case of the switch.
    int i = 0;
    for (const char* despues : {"a button", "an undo", "a save", "a change elsewhere", "the end of the window"}) {
        QTest::addRow("a cell, then %s", despues) << false << i;
        QTest::addRow("a text of a diagram, then %s", despues) << true << i++;
    }
}

void tst_desarrollo::whatIsBeingTypedIsKept()
{
    QFETCH(bool, enDiagrama);
    QFETCH(int, despues);
    ZCMapCaja* datos = GetEstibador()->GetCajasDatos().first();
    // The text of a diagram lives in the application box and the cell in the data box. From here
    // on objeto is what the window opens, and parte is the thing inside it whose name is typed.
    ZCMapCaja* suya = enDiagrama ? caja.data() : datos;
    ZCMapObjeto* avisos = datos->GetObjeto(moTabla, QLatin1String("AVISOS"));
    ZCMapObjeto* objeto = enDiagrama ? suya->GetObjeto(moEsquema, QLatin1String("MODELO")) : avisos;
    ZCMapObjeto* parte =
        enDiagrama ? objeto->GetObjeto(moEsquemaItem, QLatin1String("AYUDA")) : avisos->GetObjetoEn(moCampo, 1);
    const CaminoObjeto camino(parte); // an undo makes it anew
    const ZCStringsMapIdiomas antes = parte->GetNombres();
    // Both boxes are locked in every row, because the change elsewhere is made in the data box
    // even while the diagram is the one being written in.
    QVERIFY(ventana->Edita(datos) && ventana->Edita(suya));
    ventana->Abre(objeto);
    // focusWidget() is null while no window is active, and the keys below are sent to it.
    QApplication::setActiveWindow(ventana.get());
    // One of the cases deletes the view, and the end of the test asks this pointer whether it is
    // still there.
    const QPointer<ZCMapObjetoEditView> vista(qobject_cast<ZCMapObjetoEditView*>(ventana->GetCurrentVistaMDI()));
    QVERIFY(vista);
    if (despues == 1) { // there is something to undo
        // The step covers what changes while paso lives, so the block ends it before any typing
        // begins.
        const PasoEdicion paso(vista->GetUndoStack(), objeto, QStringLiteral("Comentario"));
        objeto->SetComentarios(QStringLiteral("antes"));
    }
    if (auto* diagrama = qobject_cast<ZCMapEsquemaEditView*>(vista)) {
        const QGraphicsItem* texto = diagrama->GetScene()->GetItem(parte);
        diagrama->GetView()->ensureVisible(texto);
        const QPoint donde = diagrama->GetView()->mapFromScene(texto->sceneBoundingRect().center());
        // The first click chooses the text and the double click opens it for writing, which
        // SeEscribe confirms.
        QTest::mouseClick(diagrama->GetView()->viewport(), Qt::LeftButton, {}, donde);
        QTest::mouseDClick(diagrama->GetView()->viewport(), Qt::LeftButton, {}, donde);
        QVERIFY(diagrama->GetScene()->SeEscribe());
    } else {
        auto* arbol = vista->findChild<ZCTreeView*>();
        const auto* filas = qobject_cast<const ZCMapObjetoModel*>(arbol->model());
        arbol->setCurrentIndex(filas->GetIndex(filas->GetItem(parte), 1));
        arbol->setFocus();
        QTest::keyClick(arbol, Qt::Key_F2);
        // F2 puts an editor over the cell, and that takes the focus away from the tree.
        QVERIFY(QApplication::focusWidget() != arbol);
    }
    // Choosing all makes the typed text replace the old name. No Return follows: the editor stays
    // open, and each case below has to keep its text without being told to.
    QTest::keyClick(QApplication::focusWidget(), Qt::Key_A, Qt::ControlModifier);
    QTest::keyClicks(QApplication::focusWidget(), "Tecleado");

    const QString escrito = QStringLiteral("Tecleado");
    switch (despues) {
    case 0:
        // A tool button does not take the focus on a click by default, so the open editor cannot
        // count on losing it to store its text.
        for (QToolBar* barra : vista->findChildren<QToolBar*>())
            for (QAction* accion : barra->actions())
                if (accion->text() == QLatin1String(enDiagrama ? "Negrita" : "Nuevo campo"))
                    QTest::mouseClick(barra->widgetForAction(accion), Qt::LeftButton);
        break;
    case 1:
        // What was typed has to become a step of its own above the comment. With the steps comment
        // and name, one undo takes back the name and leaves "antes" as comment. The redo brings
        // "Tecleado" back for the check that all cases share.
        QTest::keyClick(ventana.get(), Qt::Key_Z, Qt::ControlModifier);
        QCOMPARE(objeto->GetComentarios(), QStringLiteral("antes")); // the newer step has gone
        QCOMPARE(camino.GetObjeto()->GetNombres(), antes);
        QTest::keyClick(ventana.get(), Qt::Key_Y, Qt::ControlModifier);
        break;
    case 2: {
        // The key goes to the open editor itself, not to the window, and what was typed has to be
        // in the box before it is sent.
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_S, Qt::ControlModifier);
        const QString id = suya->GetIdentificador();
        QCOMPARE(enDiagrama ? Guardada(suyo, id)
                                  .GetObjeto(moEsquema, QLatin1String("MODELO"))
                                  ->GetObjeto(moEsquemaItem, QLatin1String("AYUDA"))
                                  ->GetNombre()
                            : Guardada<ZCMapCajaDatos>(suyo, id)
                                  .GetObjeto(moTabla, QLatin1String("AVISOS"))
                                  ->GetObjetoEn(moCampo, 1)
                                  ->GetNombre(),
                 escrito);
        break;
    }
    case 3: {
        {
            // The announcement ends with the block, so whoever listens has heard of the new field
            // before the events are run.
            Anuncio anuncio = Anuncio::Insercion(avisos, moCampo);
            anuncio.SetNuevo(avisos->NewObjeto(moCampo));
        }
        // One event may post others, so several rounds are run and not just one.
        for (int i = 0; i < 5; ++i)
            QCoreApplication::processEvents();
        GuardaLoTecleado(ventana.get()); // if it is still open
        break;
    }
    // The window of the object is closed with its editor still open.
    default: ventana->DeleteVistaMDI(ventana->GetIndexOfVistaMDI(vista)); break;
    }
    // Looked up by its path, since parte may point to an object that the undo has replaced.
    QCOMPARE(camino.GetObjeto()->GetNombre(), escrito);
    if (vista) {
        // Index 0 takes back every step of this row. Where the view has been closed its stack went
        // with it, so the names are also put back by hand below.
        vista->GetUndoStack()->setIndex(0);
        ventana->DeleteVistaMDI(ventana->GetIndexOfVistaMDI(vista));
    }
    camino.GetObjeto()->SetNombres(antes);
    for (ZCMapCaja* una : {datos, caja.data()})
        if (una->EstaBloqueada())
            QVERIFY2(ventana->Guarda(una) && ventana->DejaDeEditar(una), qPrintable(mensajes.join('|')));
    QCOMPARE(mensajes, QStringList());
}

static const QString rutaGuion = QStringLiteral("scripts/clasifica.js");

// Gives the file inside the bank of that very box, so it lasts no longer than the box does. The
// path has to exist there and name a file, as nothing is checked.
static ZCBankFile& Guion(const ZCMapCaja& caja)
{
    return *static_cast<ZCBankFile*>(caja.GetBank().GetItemFromPath(rutaGuion));
}

void tst_desarrollo::aScriptIsWrittenAndSaved()
{
    ventana->Abre(caja->GetObjeto(moProceso, QLatin1String("CLASIFICAR_CLIENTES")));
    guion = qobject_cast<ZCEditScript*>(ventana->GetCurrentVistaMDI());
    QVERIFY(guion);
    // Opening the script by its path has to find the editor that the process has already opened.
    QCOMPARE(AbreScript(*ventana, caja->GetIdentificador() + '/' + rutaGuion), guion.data()); // one for each file
    QTest::keyClicks(guion->GetEditor(), "x");                                                // nobody edits the box
    QCOMPARE(mensajes.size(), 1);
    const QByteArray antes = Guion(*caja).GetContenido();
    Orden("Editar")->trigger();
    QTest::keyClicks(guion->GetEditor(), "//");
    QTest::keyClick(guion->GetEditor(), Qt::Key_Return);
    Orden("Guardar")->trigger();
    // The cursor is still at the start of the text, so the two slashes and the line break come
    // before all that was there.
    QCOMPARE(Guion(Guardada(suyo, caja->GetIdentificador())).GetContenido(), "//\n" + antes);
    Orden("Dejar de editar")->trigger();
}

/// The deepest line that a list of instructions ends with.
static ZCMapObjeto* UltimaLinea(ZCMapObjeto* dueno)
{
    // Goes into the last line of each list until one has no lines of its own. If the list ends
    // with a line that holds A and B, the result is B. An empty list gives back its owner, which
    // the caller checks for.
    const int lineas = dueno->GetNumeroObjetos(moInstruccion);
    return lineas > 0 ? UltimaLinea(dueno->GetObjetoEn(moInstruccion, lineas - 1)) : dueno;
}

void tst_desarrollo::errorsAndPlacesFoundLeadToTheirLine()
{
    // Gives the current line only if an editor of instructions is in front and the row lies wholly
    // inside the viewport. In any other case it is null and the comparison fails, so a line that
    // is chosen but scrolled away does not pass.
    const auto lineaMostrada = [this]() -> ZCMapObjeto* {
        const auto* editor = qobject_cast<ZCMapInstruccionesEditView*>(ventana->GetCurrentVistaMDI());
        const auto* arbol = editor ? editor->findChild<ZCInstruccionesTreeView*>() : nullptr;
        const auto* modelo = arbol ? qobject_cast<const ZCMapInstruccionesModel*>(arbol->model()) : nullptr;
        const bool seVe = modelo && arbol->viewport()->rect().contains(arbol->visualRect(arbol->currentIndex()));
        return seVe ? modelo->GetInstruccion(arbol->currentIndex()) : nullptr;
    };
    ZCMapObjeto* formulario = caja->GetObjeto(moFormulario, QLatin1String("FACTURA"));
    QVERIFY(formulario);
    QCoreApplication::processEvents(); // what was undone before is chosen again
    // Two kinds of owner have instructions: a process, and an event inside a form.
    for (ZCMapObjeto* dueno : {caja->GetObjeto(moProceso, QLatin1String("EMITIR_FACTURAS")),
                               formulario->GetObjeto(moEventoSlot, QLatin1String("VENCE"))}) {
        QVERIFY(dueno);
        ZCMapObjeto* linea = UltimaLinea(dueno);
        QVERIFY(linea != dueno);
        for (int vez = 0; vez < 2; ++vez) { // its window is opened, or is open already
            // Stands for a choice in the list of places found, without running a search.
            emit ventana->findChild<ZCPanelBuscar*>()->lugarEnObjeto(linea, 0, 0, 0);
            QCoreApplication::processEvents();
            QCOMPARE(lineaMostrada(), linea);
            QCOMPARE(ventana->GetObjeto(), linea);
            // Another view is brought to the front, so the second time the window exists but has
            // to be raised again.
            ventana->SetCurrentVistaMDI(ventana->GetVistaMDI(0));
            QCoreApplication::processEvents();
        }
        ventana->DeleteVistaMDI(ventana->GetIndexOfVistaMDI(ZCMapObjetoEditView::GetVentana(dueno)));
    }
}

void tst_desarrollo::whoComesSecondIsToldWhoIsThereAndGetsTheNewerBox()
{
    const QString id = caja->GetIdentificador();
    QByteArray datos;
    QCOMPARE(RemotoDevCajaLockAbrir(url, suyo, "ribera", id, 0, datos), ErrorZatp::OK);
    // The window is not told by this test. It has to learn from the server who holds the box, so
    // it gets up to ten seconds.
    QTRY_VERIFY_WITH_TIMEOUT(!caja->GetQuienBloquea().isEmpty(), 10000);
    ZCMapObjeto* formulario = caja->GetObjetoEn(moFormulario, 1);
    // The identifier is copied because the newer version of the box brings new objects. After the
    // second "Editar" the form is found by it and no longer by its pointer.
    const ZCIdentificadorPrimario cual = formulario->GetIdentificador();
    ventana->EligeObjeto(formulario);
    ventana->Abre(caja->GetObjetoEn(moProceso, 0));
    // The number of open windows is kept to check that all of them come back after the box is
    // loaded again.
    const int ventanas = ventana->GetNumeroVistasMDI();
    // The other session holds the lock, so this has to be refused with a single message that says
    // who it is.
    Orden("Editar")->trigger();
    QVERIFY(!caja->EstaBloqueada());
    QCOMPARE(mensajes.size(), 1);
    QVERIFY2(mensajes.first().contains(caja->GetQuienBloquea()), qPrintable(mensajes.first()));
    QVERIFY2(mensajes.first().contains("usted"), qPrintable(mensajes.first())); // the same person, elsewhere
    ventana->EligeObjeto(formulario);

    // The bytes that came with the lock become a separate box, so the other developer's changes do
    // not touch the window's copy.
    ZCMapCajaAplicacion suya;
    QDataStream lee(datos);
    QVERIFY(suya.LoadBinary(lee));
    suya.SetBloqueada(true);
    suya.GetObjeto(moFormulario, cual)->SetComentarios("de otro");
    Guion(suya).CambiaContenido("deOtro();");
    // The build goes up by one, say from 7 to 8, so what is stored counts as later than what the
    // window has loaded.
    suya.SetBuild(suya.GetBuild() + 1, QDateTime::currentDateTime());
    QByteArray nueva;
    QDataStream escribe(&nueva, QIODevice::WriteOnly);
    suya.SaveBinary(escribe);
    // This also gives up the lock: the "Editar" below succeeds, and no other unlock is sent.
    QCOMPARE(RemotoDevCajaGuardar(url, suyo, "ribera", id, true, nueva), ErrorZatp::OK);

    Orden("Editar")->trigger();
    QVERIFY(caja->EstaBloqueada());
    // The choice is restored through events, so it may be missing for a moment.
    QTRY_VERIFY(ventana->GetObjeto()); // at the same place, in the new version
    QCOMPARE(ventana->GetObjeto()->GetIdentificador(), cual);
    QCOMPARE(ventana->GetObjeto()->GetComentarios(), QString("de otro"));
    QTRY_COMPARE(ventana->GetNumeroVistasMDI(), ventanas);
    // The script editor is the same object as before and has to take over the new contents.
    QCOMPARE(GetTextoEditor(guion->GetEditor()), QByteArray("deOtro();"));
    // Typing goes to the start of the text and has to reach the file in the new box, not the one
    // that was replaced. The box stays locked for the tests that follow.
    QTest::keyClicks(guion->GetEditor(), "y = ");
    QCOMPARE(Guion(*caja).GetContenido(), QByteArray("y = deOtro();"));
    QCOMPARE(mensajes.size(), 1);
}

/// By a double click on its name, or by its menu, which also makes what is not there yet.
void tst_desarrollo::aPropertyLeadsToWhatItNames()
{
    QCoreApplication::processEvents(); // windows of the last one are opened again
    auto* inspector = ventana->findChild<ZCMapObjetoPropertyTreeView*>();
    const auto* visibles = qobject_cast<ZCMapObjetoPropertyProxyModel*>(inspector->model());
    const auto* modelo = qobject_cast<ZCMapObjetoPropertyModel*>(visibles->sourceModel());
    // Chooses the object first, since the inspector lists the properties of what is chosen, and
    // then gives the point of the property's name in the viewport.
    const auto lugar = [&](ZCMapObjeto* objeto, int propiedad) {
        ventana->EligeObjeto(objeto);
        const QModelIndex fila = visibles->mapFromSource(modelo->GetIndex(propiedad, 0));
        inspector->scrollTo(fila);
        return inspector->visualRect(fila).center();
    };
    ZCMapObjeto* busqueda = caja->GetObjeto(moBusqueda, QLatin1String("CLIENTES"));
    // A point, which hides the session id of the same name within this test.
    const QPoint suyo = lugar(busqueda, Busqueda_Formulario);
    QTest::mouseClick(inspector->viewport(), Qt::LeftButton, {}, suyo);
    QTest::mouseDClick(inspector->viewport(), Qt::LeftButton, {}, suyo);
    QCOMPARE(ventana->GetObjeto(), caja->GetObjeto(moFormulario, QLatin1String("BUSCAR_CLIENTES")));
    QVERIFY(ZCMapObjetoEditView::GetVentana(ventana->GetObjeto()));

    ZCMapObjeto* lupa = caja->GetObjeto(moLupa, QLatin1String("DEUDORES"));
    const QPoint vacia = lugar(lupa, Lupa_Formulario);
    // The menu keeps control until it is closed, so what answers it is set up before the event is
    // sent.
    QTimer::singleShot(0, [] {
        auto* menu = qobject_cast<QMenu*>(QApplication::activePopupWidget());
        QVERIFY(menu);
        QCOMPARE(menu->actions().size(), 1); // there is nothing to open
        menu->setActiveAction(menu->actions().first());
        QTest::keyClick(menu, Qt::Key_Return);
    });
    QContextMenuEvent pide(QContextMenuEvent::Mouse, vacia, inspector->viewport()->mapToGlobal(vacia));
    QApplication::sendEvent(inspector->viewport(), &pide);
    // The new form is chosen once made. The property has to name it by its full id, and its table
    // has to be the one of the object it was made from.
    ZCMapObjeto* nuevo = ventana->GetObjeto();
    QVERIFY(nuevo && nuevo->GetTipo() == moFormulario);
    QCOMPARE(GetFormularioLupa(lupa), nuevo->GetFullID());
    QCOMPARE(GetIdTablaAsociada(nuevo), GetIdTablaAsociada(lupa));
    QCOMPARE(mensajes, QStringList());
}

void tst_desarrollo::errorsAreShownBeforeTheyAreInstalled()
{
    QVERIFY(caja->EstaBloqueada());
    const auto modelos = ventana->findChildren<ZCInspectorErroresModel*>();
    QCOMPARE(modelos.size(), 1);
    ZCInspectorErroresModel* errores = modelos.first();
    ventana->EligeCaja(caja);
    errores->Init(caja);
    // Until an analysis is made, the first row only asks for one. Below it must have gone, since
    // installing analyses the boxes first.
    QVERIFY(errores->EsNodoPulseBotonParaAnalizar(errores->index(0, 0)));

    auto* cesta = static_cast<ZCMapObjDeTabla*>(caja->NewObjeto(moCesta));
    ZCIdentificadorRef nadie;
    // A reference to a table that should not be found, so that there is an error to show.
    nadie.SetID("ribera.zcd@NADIE");
    cesta->SetIdTabla(nadie);
    const ZCIdentificadorPrimario id = cesta->GetIdentificador();
    QString dicho;
    // The first round refuses in the dialog and the second accepts despite the error. Instala
    // returns that choice.
    for (const bool instala : {false, true}) {
        QTimer mira; // the server is asked before
        connect(&mira, &QTimer::timeout, this, [&] {
            auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
            if (!pregunta)
                return;
            dicho = pregunta->informativeText();
            for (QAbstractButton* boton : pregunta->buttons())
                if (pregunta->buttonRole(boton) == (instala ? QMessageBox::AcceptRole : QMessageBox::RejectRole))
                    QTest::mouseClick(boton, Qt::LeftButton);
        });
        // It cannot be known when the question comes, so the timer looks again every 10 ms. It
        // ends with its round, because mira lives inside the loop.
        mira.start(10);
        QCOMPARE(ventana->Instala(caja->GetSitio()), instala);
        QVERIFY2(dicho.contains(id.GetTexto()), qPrintable(dicho));
        QVERIFY(!errores->EsNodoPulseBotonParaAnalizar(errores->index(0, 0)));
    }
    QVERIFY(ventana->statusBar()->currentMessage().contains("está instalada"));
    // The faulty object is taken out and the solution installed again, so that the next test
    // starts without errors.
    QVERIFY(caja->DeleteObjeto(moCesta, id));
    QVERIFY(ventana->Instala(caja->GetSitio()));
}

/// A field got another name in a program that knew no marks.
void tst_desarrollo::recordsLoseNothingThatNobodyHasRead()
{
    ZCMapCaja* datos = GetEstibador()->GetCaja("ribera.zcd");
    QVERIFY(datos && ventana->Edita(datos));
    ZCMapObjeto* campo = datos->GetObjeto(moTabla, QLatin1String("CLIENTES"))->GetObjeto(moCampo, QLatin1String("CP"));
    QVERIFY(campo && campo->SetIdentificador(ZCIdentificadorPrimario("CODIGO_POSTAL"), false));
    // A mark that the stored records do not know, so the renamed field looks like a new one and
    // the old CP like one that is gone. The window has to ask, and the mark becomes "CP" only if
    // the answer is yes.
    campo->SetMarca("motra");
    QStringList preguntas;
    for (const bool acepta : {false, true}) {
        QTimer mira;
        QPointer<QDialog> preguntado;
        connect(&mira, &QTimer::timeout, this, [&] {
            auto* dialogo = qobject_cast<ZCCambiosInstalacionDlg*>(QApplication::activeModalWidget());
            if (!dialogo)
                return;
            // The timer may fire several times on one dialog, and its question is noted only once.
            // preguntado starts empty in each round, so two rounds leave two questions.
            if (dialogo != preguntado) // a key may come before the dialog is ready for it
                preguntas += dialogo->findChild<QScrollArea*>()->findChild<QCheckBox*>()->text();
            preguntado = dialogo;
            // Return alone changes nothing.
            if (acepta)
                QTest::keyClick(dialogo, Qt::Key_I, Qt::AltModifier);
            else
                QTest::keyClick(dialogo, Qt::Key_Return);
        });
        mira.start(200);
        QCOMPARE(ventana->Instala(datos->GetSitio()), acepta);
        QCOMPARE(campo->GetMarca(), QString(acepta ? "CP" : "motra"));
    }
    QCOMPARE(preguntas.size(), 2);
    QVERIFY2(preguntas.first().startsWith("Clientes: CP es ahora CODIGO_POSTAL ("), qPrintable(preguntas.first()));
    // From now on the project knows it.
    QVERIFY(campo->SetIdentificador(ZCIdentificadorPrimario("CP"), false));
    QVERIFY(ventana->Instala(datos->GetSitio()));

    // What is only asked about its values keeps its mark.
    campo = datos->GetObjeto(moTabla, QLatin1String("FORMAS_PAGO"))->GetObjeto(moCampo, QLatin1String("DIAS"));
    const QString marca = campo->GetMarca();
    // The field gets a constant formula, becomes a calculated one and then a plain number again,
    // with an installation after each change.
    QVERIFY(!marca.isEmpty() && SetFormulaCampo(campo, ZCFormula(QStringLiteral("45"))));
    preguntas.clear();
    for (const EMITipoCampo tipo : {tcFormulaNumerica, tcNumerico}) {
        QTimer mira;
        connect(&mira, &QTimer::timeout, this, [&] {
            // A warning may come before the dialog of changes. Once it is accepted, the dialog is
            // dealt with in this call or a later one.
            if (auto* aviso =
                    qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) // people may still type there
                for (QAbstractButton* boton : aviso->buttons())
                    if (aviso->buttonRole(boton) == QMessageBox::AcceptRole)
                        boton->click();
            auto* dialogo = qobject_cast<ZCCambiosInstalacionDlg*>(QApplication::activeModalWidget());
            if (!dialogo)
                return;
            // There may be no question at all. The same one may also be noted more than once here,
            // which does no harm as only the first is looked at.
            if (auto* pregunta = dialogo->findChild<QScrollArea*>()->findChild<QCheckBox*>())
                preguntas += pregunta->text();
            QTest::keyClick(dialogo, Qt::Key_I, Qt::AltModifier);
        });
        mira.start(200);
        QVERIFY(SetTipoCampo(campo, tipo));
        QVERIFY(ventana->Instala(datos->GetSitio()));
    }
    // value(0) is an empty text if nothing was asked, so the check fails instead of reading past
    // the list.
    QVERIFY2(preguntas.value(0).endsWith("donde «45» sería «0»: 3 registros"), qPrintable(preguntas.join('|')));
    QCOMPARE(campo->GetMarca(), marca);
    QVERIFY(ventana->DejaDeEditar(datos));
}

void tst_desarrollo::theServerGoesAndComesBack()
{
    // The change is made before the server dies, so the only copy is the one in the window.
    caja->GetObjetoEn(moFormulario, 0)->SetComentarios("a pesar de todo");
    Reinicia();
    QTRY_VERIFY(Orden("Guardar")->isEnabled());
    // The window has to connect again and keep its lock by itself, without a message.
    Orden("Guardar")->trigger();
    QVERIFY(!caja->IsModified() && caja->EstaBloqueada());
    QCOMPARE(mensajes, QStringList());
    QList<ZCSitio*> sitios;
    const Acceso& acceso = servidor->GetAcceso();
    // The server is a new process, so the second session also connects again and suyo gets another
    // id.
    QCOMPARE(otro.RemotoDevConectar(url, acceso.usuario, acceso.password, suyo, sitios), ErrorZatp::OK);
    qDeleteAll(sitios);
    QCOMPARE(Guardada(suyo, caja->GetIdentificador()).GetObjetoEn(moFormulario, 0)->GetComentarios(),
             QString("a pesar de todo"));
}

void tst_desarrollo::aNewBoxAndATable()
{
    QTimer::singleShot(0, [] {
        QWidget* dialogo = QApplication::activeModalWidget();
        // The keys are sent only once the dialog is active, and Return accepts it.
        QVERIFY(dialogo && QTest::qWaitForWindowActive(dialogo));
        QTest::keyClicks(dialogo->findChild<ZCCajaGeneralTab*>()->m_nombre, "Pedidos");
        QTest::keyClick(dialogo, Qt::Key_Return);
    });
    Orden("Nuevo proyecto de datos...")->trigger();
    ZCMapCaja* nueva = ventana->GetCaja();
    QVERIFY(nueva && nueva != caja);
    QCOMPARE(nueva->GetNombre(), QString("Pedidos"));
    QVERIFY(ventana->findChild<ZCPanelProyecto*>()->NuevoObjeto(moTabla));
    // The commands follow the state of the boxes through events, hence the wait.
    QTRY_VERIFY(Orden("Guardar todo")->isEnabled());
    Orden("Guardar todo")->trigger();
    QVERIFY(!nueva->IsModified());
    QCOMPARE(Guardada(suyo, nueva->GetIdentificador()).GetNombre(), QString("Pedidos"));
}

/// Into the dialog that comes, and accepts it.
static void EscribeNombre(const QString& texto)
{
    // Returns at once and writes later, from the event loop of the dialog, so it is called before
    // the command that opens one. The dialog of a new box has a tab with its name, and any other
    // gets the text in its first line edit.
    QTimer::singleShot(0, [texto] {
        QWidget* dialogo = QApplication::activeModalWidget();
        QVERIFY(dialogo && QTest::qWaitForWindowActive(dialogo));
        auto* general = dialogo->findChild<ZCCajaGeneralTab*>();
        QTest::keyClicks(general ? general->m_nombre : dialogo->findChild<QLineEdit*>(), texto);
        QTest::keyClick(dialogo, Qt::Key_Return);
    });
}

void tst_desarrollo::aSolutionOnTheOwnDisk()
{
    EscribeNombre("mia");
    Orden(QString::fromUtf8("Nueva solución en este ordenador..."))->trigger();
    // A new solution has no box yet.
    QVERIFY(!ventana->GetCaja());
    EscribeNombre("tablas");
    QTRY_VERIFY(Orden("Nuevo proyecto de datos...")->isEnabled());
    Orden("Nuevo proyecto de datos...")->trigger();
    const ZCMapCaja* nueva = ventana->GetCaja();
    QVERIFY(nueva);
    QCOMPARE(nueva->GetSitio()->nombre, QString("mia"));
    QVERIFY(ventana->GuardaTodo());
    QString ruta;
    QVERIFY(nueva->GetPathLocal(ruta) && QFile::exists(ruta));
    // Closed and opened again, so that the name below comes from the file and not from memory. The
    // solution stays open for the next tests.
    QVERIFY(ventana->CierraSolucion(nueva->GetSitio()));
    QVERIFY(ventana->AbreSolucionLocal("mia"));
    QCOMPARE(ventana->GetCaja()->GetNombre(), QString("tablas"));
}

/// Names are shown and changed in that of the desktop, or else in the first one.
void tst_desarrollo::aLanguageThatTheSolutionHas()
{
    // A default QLocale is that of the desktop. Both names hide members of the class.
    const QLocale suyo, otro(QLocale::Icelandic, QLocale::Iceland);
    const QList<QLocale> tenia = ventana->GetCaja()->GetIdiomas();
    // With only Icelandic that one is used. With Icelandic and the desktop's, the latter wins
    // although it comes second. The last round puts back the languages the box had, and none of
    // the lists may be empty because of first().
    for (const QList<QLocale>& idiomas : {QList<QLocale>{otro}, QList<QLocale>{otro, suyo}, tenia}) {
        // Asked for in each round, because closing the solution at the end of the last one does
        // away with the box.
        ZCMapCaja* caja = ventana->GetCaja();
        QVERIFY(ventana->Edita(caja));
        caja->ClearIdiomas();
        for (const QLocale& idioma : idiomas)
            caja->AddIdioma(idioma);
        caja->SetModified();
        QVERIFY(ventana->GuardaTodo() && ventana->CierraSolucion(caja->GetSitio()) &&
                ventana->AbreSolucionLocal("mia"));
        QCOMPARE(ZCStringsMapIdiomas::m_localeCurrent.name(), (idiomas.contains(suyo) ? suyo : idiomas.first()).name());
    }
}

/// Also when the box stays loaded, since another open solution inherits it.
void tst_desarrollo::whatIsDiscardedIsForgotten()
{
    const QPointer<ZCMapCaja> tablas = ventana->GetCaja();
    const ZCSitio* mia = tablas->GetSitio();
    EscribeNombre("otra");
    Orden(QString::fromUtf8("Nueva solución en este ordenador..."))->trigger();
    EscribeNombre("ventanas");
    QTRY_VERIFY(Orden(QString::fromUtf8("Nuevo proyecto de aplicación..."))->isEnabled());
    Orden(QString::fromUtf8("Nuevo proyecto de aplicación..."))->trigger();
    ZCMapCaja* heredera = ventana->GetCaja();
    QVERIFY(heredera && heredera->GetSitio() != mia);
    // The box of one solution now depends on that of another, so closing the first cannot unload
    // it.
    heredera->AddCajaHeredada(tablas);
    QVERIFY(ventana->GuardaTodo());

    QVERIFY(ventana->Edita(tablas));
    tablas->SetComentarios("descartado");
    tablas->NewObjeto(moTabla);
    // Closing a solution with changes asks what to do with them, and the answer here is to
    // discard.
    QTimer::singleShot(0, [] {
        auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        QVERIFY(pregunta);
        pregunta->button(QMessageBox::Discard)->click();
    });
    QVERIFY(ventana->CierraSolucion(mia));
    // Still loaded for the sake of its heir, but back to what was saved: without the comment and
    // without the table.
    QVERIFY(tablas);
    QCOMPARE(tablas->GetComentarios(), QString());
    QCOMPARE(tablas->GetNumeroObjetos(moTabla), 0);
    QVERIFY(ventana->CierraSolucion(heredera->GetSitio()));
    // The last test starts from this solution and its box.
    QVERIFY(ventana->AbreSolucionLocal("mia"));
    QCOMPARE(mensajes, QStringList());
}

void tst_desarrollo::aDamagedFileIsToldOnce()
{
    const ZCMapCaja* sana = ventana->GetCaja();
    auto* sitio = const_cast<ZCSitio*>(sana->GetSitio());
    QVERIFY(sitio && sitio->EsLocal());
    QString ruta, carpetaSitio;
    QVERIFY(sana->GetPathLocal(ruta) && sitio->GetPathLocal(carpetaSitio));
    QFile entera(ruta);
    QVERIFY(entera.open(QIODevice::ReadOnly));
    // The whole file is kept to be put back at the end.
    const QByteArray datos = entera.readAll();
    entera.close();
    QVERIFY(ventana->CierraSolucion(sitio));
    // A file of 1000 bytes is cut to 500 and then to 997, so even a loss of three bytes at the end
    // has to be noticed.
    for (const int bytes : {datos.size() / 2, datos.size() - 3}) {
        mensajes.clear();
        // WriteOnly empties the file first, so nothing of the old contents is left after the cut.
        QVERIFY(entera.open(QIODevice::WriteOnly) && entera.write(datos.left(bytes)) == bytes);
        entera.close();
        QVERIFY(!ventana->AbreSolucion(sitio));
        QVERIFY2(mensajes.size() == 1, qPrintable(mensajes.join('|')));
        // Closed even though it failed to open, so that the next attempt reads the file anew.
        QVERIFY(ventana->CierraSolucion(sitio));
    }
    QVERIFY(entera.open(QIODevice::WriteOnly) && entera.write(datos) == datos.size());
    entera.close();
    QVERIFY(ventana->AbreSolucion(sitio));
}

// The class has Q_OBJECT and is defined in a source file, so the output of moc is included after
// it.
QTEST_MAIN(tst_desarrollo)
#include "tst_desarrollo.moc"
