/*
 * Drives the main window of the development program with simulated clicks and keys and checks
 * which object it takes as chosen. A test finds an object with Taller::Busca, opens or highlights
 * it, acts on it by mouse, keyboard or command, and then asks EsElElegido() whether the window,
 * "Propiedades" and "Partes" agree on it. The Taller made by init() holds the window and the
 * projects that a test changes, and cleanup() drops it again. News of a choice may travel through
 * the event queue, so pending events are processed before results are read. Questions in modal
 * dialogs are answered by timers that must be set before the step that opens the dialog.
 */
#include "basegui/editors/ZCComboTree.h"
#include "basegui/models/ZCDragTreeView.h"
#include "basegui/models/ZCTreeView.h"
#include "core/kinds/Action.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/SeccionInforme.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/designers/canvas/ZCControlFantasma.h"
#include "devgui/editors/GuardaLoTecleado.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/editors/ZCMapObjetoModel.h"
#include "devgui/explorer/objects/ZCProyectoModel.h"
#include "devgui/process/ZCInstruccionesTreeView.h"
#include "devgui/process/ZCMapInstruccionEditor.h"
#include "devgui/process/ZCMapInstruccionesModel.h"
#include "devgui/process/ZCOrdenFisicoTabView.h"
#include "devgui/process/ZCOrdenFisicoView.h"
#include "programs/zdevelop/VentanasScript.h"
#include "tests/core/values/Plazos.h"
#include "tests/programs/zdevelop/Taller.h"

#include <QAction>
#include <QApplication>
#include <QInputDialog>
#include <QLineEdit>
#include <QMessageBox>
#include <QPushButton>
#include <QScopeGuard>
#include <QStatusBar>
#include <QTabWidget>
#include <QTest>
#include <QTimer>
#include <QWindow>

/// What is highlighted last is what "Propiedades" shows, and what its values and the commands of "Partes" act upon.
class tst_objeto_elegido : public QObject
{
    Q_OBJECT
private slots:
    // Qt Test calls this before each test function and each of its data rows, so eachPlace() gets
    // a new Taller for "docked" and another for "floating".
    void init() { taller = std::make_unique<Taller>(); }
    // Without this the old Taller would live on until the assignment in the next init(), which
    // builds the new one first, and two windows would exist side by side.
    void cleanup() { taller.reset(); }

    void eachPlace_data();
    void eachPlace();
    void theNameThatWasClickedIsChanged();
    void whatNobodyHasChosen();
    void theProjectIsReadAnewMeanwhile();
    void theFieldBehindADeletedOne();
    void whatThereIsToChooseIsInSight();
    void aTableThatIsHighlightedAlready();
    void aTabThatComesBack();
    void aVariableThatGetsAName();
    void aLineWhoseChangeIsUndone();
    void aPartThatGoesWithItsOpenValue();
    void whatIsPastedInTheDesigner();
    void anIndexGetsItsFields();
    void aSectionThatChangesItsType();
    void linesMove();
    void anUndoKeepsThePlaceInAProcess();
    void lettersStayInTheParameterThatWasClicked();
    void whoUsesItWhenThePanelOpens();
    void scriptsMayMeanAnotherOneByTheOldName();
    void scriptsThatNameAMainObjectAreTold();
    void nothingGoesOnceTheLockIsLost();

private:
    ZCOrdenFisicoTabView* GetPartes() const { return taller->EnPanel<ZCOrdenFisicoTabView>("Partes"); }
    /// The list in front there.
    ZCOrdenFisicoView* GetLista() const
    {
        // The cast gives null when the tab in front holds no such list, so tests bring the right
        // one forward with VeALista() before they use the result.
        return qobject_cast<ZCOrdenFisicoView*>(GetPartes()->findChild<QTabWidget*>()->currentWidget());
    }
    void VeALista(const char* titulo) const
    {
        // Tabs are recognised by their tooltip, which is compared as UTF-8 because titles such as
        // "Índices" have accents. With no match nothing is clicked, and the list that was in front
        // stays there.
        auto* pestanas = GetPartes()->findChild<QTabWidget*>();
        for (int i = 0; i < pestanas->count(); ++i)
            if (pestanas->tabToolTip(i) == QString::fromUtf8(titulo))
                QTest::mouseClick(pestanas->tabBar(), Qt::LeftButton, {}, pestanas->tabBar()->tabRect(i).center());
    }
    // Looks only inside the view that is in front, so the result changes with the current tab and
    // has to be fetched again after another object is opened. It finds any child class, such as
    // ZCMapInstruccionEditor, and gives null if the view has none.
    template<class Arbol>
    Arbol* GetArbol() const
    {
        return taller->GetVentana().GetCurrentVistaMDI()->findChild<Arbol*>();
    }
    void SenalaParte(const ZCMapObjeto* parte) const
    {
        // Goes from the object to its item in the model and from there to the row to click, so it
        // needs a view in front whose ZCTreeView shows a ZCMapObjetoModel that contains the part.
        auto* arbol = GetArbol<ZCTreeView>();
        const auto* modelo = qobject_cast<const ZCMapObjetoModel*>(arbol->model());
        Taller::Pulsa(arbol, modelo->GetIndex(modelo->GetItem(parte)));
        // The panels may learn of the new row by queued events; these are handled here so that
        // callers can go on at once with keys that act on the part.
        QCoreApplication::processEvents();
    }
    /// All that people see and use of the choice.
    bool EsElElegido(const ZCMapObjeto* objeto) const
    {
        // Objects are compared by address, so an equal copy or an object from before a reload does
        // not count as the chosen one. The events come first because a panel that lags behind
        // would otherwise look like a wrong choice.
        QCoreApplication::processEvents();
        return taller->GetVentana().GetObjeto() == objeto && taller->GetMostrado() == objeto &&
               GetPartes()->GetMapObjetoElegido() == objeto;
    }

    std::unique_ptr<Taller> taller;
};

// Must be called before the key or command that asks the question: that step does not return until
// the dialog is closed, and the timer fires inside the dialog's own event loop.
static void AceptaLaPregunta()
{
    QTimer::singleShot(0, [] {
        // The timer fires once, at the first chance the event loop gets. If events are processed
        // before the dialog is up, there is no modal widget yet and the check fails.
        auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        QVERIFY(pregunta);
        QTest::mouseClick(pregunta->button(QMessageBox::Yes), Qt::LeftButton);
    });
}

void tst_objeto_elegido::eachPlace_data()
{
    // QFETCH finds the column by this name and type, so both places must change together.
    QTest::addColumn<bool>("flotan");
    QTest::newRow("docked") << false;
    QTest::newRow("floating") << true;
}

/// The panels may be windows of their own.
void tst_objeto_elegido::eachPlace()
{
    QFETCH(bool, flotan);
    ZCMapObjeto* proceso = Taller::Busca(taller->GetAplicacion(), {{moProceso, "ETIQUETA"}});
    taller->Abre(proceso);
    auto* lineas = GetArbol<ZCInstruccionesTreeView>();
    // Floats or docks the four panels that this test clicks in. Each becomes a window of its own
    // when it floats, and activation and focus then have to pass between windows.
    const auto suelta = [this](bool si) {
        for (const char* nombre : {"Objetos", "Partes", "Propiedades", "Ficheros"})
            taller->GetVentana().findChild<QDockWidget*>(QLatin1String(nombre))->setFloating(si);
    };
    suelta(flotan);
    // A failed QVERIFY returns from the function at once, and the guard docks the panels in that
    // case too.
    const auto recoge = qScopeGuard([&] { suelta(false); }); // the program keeps where they are
    // Focus follows the active window, so the widget's window is brought forward before the click.
    // A failed wait leaves only this lambda; the test goes on but is marked as failed.
    const auto delante = [](QWidget* widget) {
        widget->window()->activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(widget->window()));
    };
    // Stands for the commands that follow the choice: it is enabled for a process and disabled for
    // two lines, a folder, several objects or a file.
    const auto mueve = [this] { return taller->GetOrden("Mover a un proyecto heredado...")->isEnabled(); };
    delante(lineas);
    Taller::Pulsa(lineas, lineas->model()->index(1, 0));
    QVERIFY(EsElElegido(proceso->GetObjetoEn(moInstruccion, 1)));
    // Control adds row 0 to row 1, which is selected already. With two lines there is no single
    // object whose properties could be shown.
    Taller::Pulsa(lineas, lineas->model()->index(0, 0), Qt::ControlModifier);
    QCoreApplication::processEvents();
    QVERIFY(!taller->GetMostrado() && !mueve());
    QVERIFY(GetPartes()->GetMapObjeto()); // the lists stay

    auto* objetos = taller->EnPanel<ZCDragTreeView>("Objetos");
    delante(objetos);
    taller->Senala(proceso);
    QVERIFY(EsElElegido(proceso) && mueve());
    delante(GetPartes());
    VeALista("Variables");
    Taller::Pulsa(GetLista(), GetLista()->model()->index(0, 0));
    ZCMapObjeto* variable = proceso->GetObjetoEn(moVariable, 0);
    QVERIFY(EsElElegido(variable));
    delante(taller->EnPanel<QTreeView>("Propiedades"));
    // The rename must leave the variable chosen, or the comment written next would land on another
    // object; the joined string below checks both values at once.
    QVERIFY(taller->Escribe(pcNombre, QStringLiteral("Un nombre")));
    QVERIFY(EsElElegido(variable));
    QVERIFY(taller->Escribe(pcComentarios, QStringLiteral("Un comentario")));
    QCOMPARE(variable->GetNombre() + variable->GetComentarios(), QStringLiteral("Un nombreUn comentario"));

    // What is being typed there is saved with the rest.
    QVERIFY(taller->PulsaPropiedad(pcComentarios));
    // Marks the "Un comentario" that stands in the field, so that the new letters replace it
    // instead of being added to it.
    Taller::Tecla(Qt::CTRL + Qt::Key_A);
    Taller::Teclea(QStringLiteral("a medias"));
    // No Return or Tab has been typed, so the text is still in the open editor and not yet in the
    // variable.
    GuardaLoTecleado(&taller->GetVentana());
    QCOMPARE(variable->GetComentarios(), QStringLiteral("a medias"));

    // A folder, several objects, and a file are no object.
    delante(objetos);
    // Differs from EsElElegido(nullptr) in that it asks nothing of "Partes" and checks the command
    // instead.
    const auto ninguno = [&] {
        QCoreApplication::processEvents();
        return !taller->GetVentana().GetObjeto() && !taller->GetMostrado() && !mueve();
    };
    const QModelIndex fila = objetos->currentIndex();
    // The process has to lie below a folder, because its parent row is what is clicked next.
    QVERIFY(fila.parent().isValid());
    Taller::Pulsa(objetos, fila.parent());
    QVERIFY(ninguno());
    taller->Senala(proceso);
    QVERIFY(EsElElegido(proceso));
    // Takes the row above, or the one below for the first: row 3 gives 2, row 0 gives 1. It must
    // never be the row itself, since a click with Control would then remove the process from the
    // selection instead of adding a second object.
    Taller::Pulsa(objetos, fila.siblingAtRow(fila.row() == 0 ? 1 : fila.row() - 1), Qt::ControlModifier);
    QVERIFY(ninguno());
    taller->Senala(proceso);
    QVERIFY(EsElElegido(proceso));
    auto* ficheros = taller->EnPanel<QTreeView>("Ficheros");
    // When docked, the panel shares the window that is active already and just the focus has to
    // move; when floating, its own window has to come forward first.
    ficheros->window()->isActiveWindow() ? ficheros->setFocus() : delante(ficheros);
    Taller::Pulsa(ficheros, ficheros->model()->index(0, 0));
    QVERIFY(ninguno());
}

/// By F2, in both trees, and for those who read it: the developer's desktop speaks another language. One that the
/// project speaks, too, has a name of its own.
void tst_objeto_elegido::theNameThatWasClickedIsChanged()
{
    // The locale is a static member shared by the whole program, so it is put back even when a
    // check fails; otherwise later tests would run with a German or English desktop.
    const auto vuelve =
        qScopeGuard([suyo = ZCStringsMapIdiomas::m_localeCurrent] { ZCStringsMapIdiomas::m_localeCurrent = suyo; });
    const qint32 espanol = ZCStringsMapIdiomas::GetKeyLocale(QLocale(QLocale::Spanish));
    const qint32 ingles = ZCStringsMapIdiomas::GetKeyLocale(QLocale(QLocale::English));
    ZCStringsMapIdiomas nombres;
    nombres.textos = {{espanol, QStringLiteral("Clientes")}};
    ZCMapObjeto* clientes = Taller::Busca(taller->GetDatos(), {{moTabla, "CLIENTES"}});
    clientes->SetNombres(nombres);
    taller->Senala(clientes);
    auto* pestanas = taller->EnPanel<QTabWidget>("Objetos");
    // Each entry holds what is typed, the language of the desktop, and the key under which the
    // text must arrive. There is no German name, so the first two rounds change the Spanish one;
    // the English round adds a text of its own, and in the end the names are "Compradores" and
    // "Buyers".
    const std::tuple<const char*, QLocale::Language, qint32> escritos[] = {
        {"Socios", QLocale::German, espanol},
        {"Compradores", QLocale::German, espanol},
        {"Buyers", QLocale::English, ingles},
    };
    for (const auto& [nombre, escritorio, key] : escritos) {
        ZCStringsMapIdiomas::m_localeCurrent = QLocale(escritorio);
        auto* arbol = qobject_cast<QTreeView*>(pestanas->currentWidget());
        // The names are edited in column 1. The current row must already be that of the table, as
        // nothing highlights it again after the tab has changed.
        Taller::Pulsa(arbol, arbol->currentIndex().siblingAtColumn(1));
        QCoreApplication::processEvents();
        Taller::Tecla(Qt::Key_F2);
        Taller::Teclea(QLatin1String(nombre));
        Taller::Tecla(Qt::Key_Return);
        // The expected names grow with each round, so the comparison also shows that the texts in
        // other languages were left alone.
        nombres.textos[key] = QLatin1String(nombre);
        QCOMPARE(clientes->GetNombres(), nombres);
        QCOMPARE(clientes->GetIdentificador().GetTexto(), QStringLiteral("CLIENTES"));
        // The first round uses the tree that is in front, the later ones that of the second tab.
        pestanas->setCurrentIndex(1);
    }
}

/// What is moved to another folder stays chosen; its neighbour, or that of a deleted object, is not.
void tst_objeto_elegido::whatNobodyHasChosen()
{
    ZCMapObjeto* cliente = Taller::Busca(taller->GetAplicacion(), {{moFormulario, "CLIENTE"}});
    taller->Senala(cliente);
    QVERIFY(EsElElegido(cliente));
    // The form is moved through the model, with no click afterwards, so the choice has to go along
    // with it by itself.
    taller->GetVentana().findChild<ZCProyectoModel*>()->MoveItemTo(moFormulario, cliente->GetIdentificador(), nullptr,
                                                                   -1);
    QVERIFY(EsElElegido(cliente));
    for (const char* id : {"CLIENTE", "ARTICULO"}) {
        taller->Senala(Taller::Busca(taller->GetAplicacion(), {{moFormulario, id}}));
        // Set before the key is pressed, because the deletion waits for the answer.
        AceptaLaPregunta();
        Taller::Tecla(Qt::Key_Delete);
        QCoreApplication::processEvents();
        QVERIFY(!Taller::Busca(taller->GetAplicacion(), {{moFormulario, id}}));
        // The view may well move its current row to a neighbour after the deletion, but that must
        // not count as a choice.
        QVERIFY(!taller->GetVentana().GetObjeto() && !taller->GetMostrado());
        Taller::Tecla(Qt::SHIFT + Qt::Key_F2); // "Cambiar identificador"
        // With nothing chosen, the key for changing an identifier must not open a field on the row
        // that has taken the place of the deleted one.
        QVERIFY(!qobject_cast<QLineEdit*>(QApplication::focusWidget()));
    }
}

/// What was being typed in "Propiedades" is stored first, and a session that begins anew for it brings what a colleague
/// has saved.
void tst_objeto_elegido::theProjectIsReadAnewMeanwhile()
{
    ZCMapCaja* caja = taller->GetAplicacion();
    taller->Senala(Taller::Busca(caja, {{moFormulario, "CLIENTE"}}));
    auto* propiedades = taller->EnPanel<ZCMapObjetoPropertyModel>("Propiedades");
    // Reads the project again from within the signal, that is, in the middle of the change from
    // one form to the other. The connection is cut first, so that a reload that emits the signal
    // again cannot start another one.
    const auto relee = connect(propiedades, &ZCMapObjetoPropertyModel::cambiaraObjeto, this, [&] {
        disconnect(propiedades, nullptr, this, nullptr);
        Taller::Relee(caja);
    });
    taller->Senala(Taller::Busca(caja, {{moFormulario, "ARTICULO"}}));
    // disconnect() gives false for a connection that is gone already, which proves that the lambda
    // ran and the reload took place.
    QVERIFY(!disconnect(relee));
    // The form is looked up again, since the reload may have replaced the object that was handed
    // to Senala().
    QVERIFY(EsElElegido(Taller::Busca(caja, {{moFormulario, "ARTICULO"}})));
}

void tst_objeto_elegido::theFieldBehindADeletedOne()
{
    ZCMapObjeto* tabla = Taller::Busca(taller->GetDatos(), {{moTabla, "CLIENTES"}});
    taller->Abre(tabla);
    SenalaParte(tabla->GetObjeto(moCampo, ZCIdentificadorPrimario("TELEFONO")));
    AceptaLaPregunta();
    Taller::Tecla(Qt::Key_Delete);
    QCoreApplication::processEvents();
    auto* arbol = GetArbol<ZCTreeView>();
    const auto* modelo = qobject_cast<const ZCMapObjetoModel*>(arbol->model());
    // value(0) gives an invalid index when no row is selected, where at(0) would assert; the check
    // below then fails in an orderly way.
    const ZCMapObjeto* senalado = modelo->GetMapObjeto(arbol->selectionModel()->selectedRows().value(0));
    // Which field takes over is left open. What counts is that the highlighted row is a field and
    // that the panels show that very one, so the next command acts on what people see.
    QVERIFY(senalado && senalado->GetTipo() == moCampo);
    QVERIFY(EsElElegido(senalado));
}

/// Projects have no arrow with which people could open them.
void tst_objeto_elegido::whatThereIsToChooseIsInSight()
{
    taller->Senala(Taller::Busca(taller->GetAplicacion(), {{moAction, "MOVIMIENTOS"}}));
    QVERIFY(taller->PulsaPropiedad(int(Action_Objeto3)));
    // A click on the property opens its editor and gives it the focus, which is how the list is
    // found.
    auto* lista = qobject_cast<ZCComboTree*>(QApplication::focusWidget());
    QVERIFY(lista);
    lista->showPopup();
    // Goes through the top level alone. Rows without children have nothing to hide and are passed
    // over.
    for (int i = 0; i < lista->model()->rowCount(); ++i)
        if (const QModelIndex proyecto = lista->model()->index(i, 0); lista->model()->hasChildren(proyecto))
            QVERIFY(lista->GetTreeView()->isExpanded(proyecto));
    lista->hidePopup();
}

void tst_objeto_elegido::aTableThatIsHighlightedAlready()
{
    ZCMapObjeto* tabla = Taller::Busca(taller->GetDatos(), {{moTabla, "AVISOS"}});
    taller->Abre(tabla);
    SenalaParte(tabla->GetObjetoEn(moCampo, 1));
    QVERIFY(EsElElegido(tabla->GetObjetoEn(moCampo, 1)));
    // The choice goes from a field back to its own table. If the table's row is current already,
    // the tree has no change of row to report, and the panels must follow all the same.
    taller->Senala(tabla);
    QVERIFY(EsElElegido(tabla));
    // Shows that a written value reaches the table and not the field that was chosen before.
    QVERIFY(taller->Escribe(pcNombre, QStringLiteral("Recados")));
    QCOMPARE(tabla->GetNombre(), QStringLiteral("Recados"));
}

void tst_objeto_elegido::aTabThatComesBack()
{
    ZCMapObjeto* tabla = Taller::Busca(taller->GetDatos(), {{moTabla, "AVISOS"}});
    taller->Abre(tabla);
    // Kept so that the same tab can be brought back later without opening the table a second time.
    QWidget* ventana = taller->GetVentana().GetCurrentVistaMDI();
    SenalaParte(tabla->GetObjetoEn(moCampo, 2));
    taller->Abre(Taller::Busca(taller->GetAplicacion(), {{moProceso, "ETIQUETA"}}));
    // The choice has to be gone in between, or the check after the return would prove nothing.
    QVERIFY(!EsElElegido(tabla->GetObjetoEn(moCampo, 2)));
    // The tab comes forward by a call and not by a click in its tree, so the field must be chosen
    // again from what the tab itself remembers.
    taller->GetVentana().SetCurrentVistaMDI(ventana);
    QVERIFY(EsElElegido(tabla->GetObjetoEn(moCampo, 2)));
}

void tst_objeto_elegido::aVariableThatGetsAName()
{
    ZCMapObjeto* proceso = Taller::Busca(taller->GetAplicacion(), {{moProceso, "ETIQUETA"}});
    // Row 0 of the list is clicked below, which needs at least one variable.
    QVERIFY(proceso->GetNumeroObjetos(moVariable) > 0);
    taller->Abre(proceso);
    taller->Senala(proceso);
    VeALista("Variables");
    Taller::Pulsa(GetLista(), GetLista()->model()->index(0, 0));
    ZCMapObjeto* variable = proceso->GetObjetoEn(moVariable, 0);
    QVERIFY(EsElElegido(variable));
    QVERIFY(taller->Escribe(pcNombre, QStringLiteral("Un nombre")));
    // The name has just changed in the list too. If that made the list lose its row, the comment
    // would be written to something else.
    QVERIFY(EsElElegido(variable));
    QVERIFY(taller->Escribe(pcComentarios, QStringLiteral("Un comentario")));
    QCOMPARE(variable->GetNombre() + variable->GetComentarios(), QStringLiteral("Un nombreUn comentario"));
}

void tst_objeto_elegido::aLineWhoseChangeIsUndone()
{
    ZCMapObjeto* proceso = Taller::Busca(taller->GetAplicacion(), {{moProceso, "ETIQUETA"}});
    taller->Abre(proceso);
    auto* arbol = GetArbol<ZCInstruccionesTreeView>();
    Taller::Pulsa(arbol, arbol->model()->index(1, 0));
    QVERIFY(EsElElegido(proceso->GetObjetoEn(moInstruccion, 1)));
    Taller::Tecla(Qt::SHIFT + Qt::Key_F6);
    // The line is fetched from the process at every step and not kept in a pointer, because an
    // undo may put another object in its place.
    QVERIFY(GetDesactivadaInstruccion(proceso->GetObjetoEn(moInstruccion, 1)));
    Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    QVERIFY(!GetDesactivadaInstruccion(proceso->GetObjetoEn(moInstruccion, 1)));
    // The undo must bring back the row as well as the value; were the current row lost, the next
    // key would act on another line.
    QCOMPARE(arbol->currentIndex().row(), 1);
    QVERIFY(EsElElegido(proceso->GetObjetoEn(moInstruccion, 1)));
}

/// It was opened in a panel that floats, and the keyboard has stayed in the window.
void tst_objeto_elegido::aPartThatGoesWithItsOpenValue()
{
    ZCMapObjeto* busqueda = Taller::Busca(taller->GetAplicacion(), {{moBusqueda, "POR_REPONER"}});
    taller->Abre(busqueda);
    // The old count is also the index of the part that is added next: with two components before,
    // the new one is number 2, counting from 0.
    const int antes = busqueda->GetNumeroObjetos(moComponenteBusqueda);
    auto* arbol = GetArbol<ZCTreeView>();
    arbol->actions().first()->trigger();
    QCOMPARE(busqueda->GetNumeroObjetos(moComponenteBusqueda), antes + 1);
    SenalaParte(busqueda->GetObjetoEn(moComponenteBusqueda, antes));
    QVERIFY(EsElElegido(busqueda->GetObjetoEn(moComponenteBusqueda, antes)));
    auto* panel = taller->GetVentana().findChild<QDockWidget*>(QStringLiteral("Propiedades"));
    panel->setFloating(true);
    const auto recoge = qScopeGuard([&] { panel->setFloating(false); });
    // The main window becomes the active one while the panel floats, so the value is opened in a
    // window that does not have the keyboard.
    taller->GetVentana().activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(&taller->GetVentana()));
    arbol->setFocus();
    // A refusal is expected here, as the focus remains in the tree. That is why the Ctrl+Z below
    // undoes the new component and not letters in the open value.
    QVERIFY(!taller->PulsaPropiedad(pcEstilos));
    QCOMPARE(QApplication::focusWidget(), arbol);
    Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    QCOMPARE(busqueda->GetNumeroObjetos(moComponenteBusqueda), antes);
    // Names no particular object: after the part has gone, it is enough that the panels agree with
    // whatever the window now takes as chosen.
    QVERIFY(EsElElegido(taller->GetVentana().GetObjeto()));
}

void tst_objeto_elegido::whatIsPastedInTheDesigner()
{
    ZCMapObjeto* formulario = Taller::Busca(taller->GetAplicacion(), {{moFormulario, "CLIENTE"}});
    taller->Abre(formulario);
    auto* ventana = qobject_cast<ZCMapObjetoEditView*>(taller->GetVentana().GetCurrentVistaMDI());
    // Lets the designer finish its pending work, so that the widgets which draw the controls are
    // there to be found and have their places.
    QCoreApplication::processEvents();
    ZCMapObjeto* control = formulario->GetObjeto(moControl, ZCIdentificadorPrimario("NAME"));
    // The control is a stored object and no widget, so the widget that draws it is looked for. The
    // click goes to the native window, at the widget's centre in window coordinates, and thus
    // reaches whatever lies on top at that point.
    for (const auto* dibujado : ventana->findChildren<ZCControlFantasma*>())
        if (dibujado->GetMapObjeto() == control)
            QTest::mouseClick(ventana->window()->windowHandle(), Qt::LeftButton, {},
                              dibujado->mapTo(ventana->window(), dibujado->rect().center()));
    QVERIFY(EsElElegido(control));
    // Leaving the designer and coming back must not lose the control. The focus is then set by
    // hand, because the keys for copying have to arrive in the designer.
    taller->VeAInicio();
    taller->GetVentana().SetCurrentVistaMDI(ventana);
    ventana->setFocus();
    QVERIFY(EsElElegido(control));
    // The controls from before the paste are remembered, as the copy can be told from them only by
    // not being in the list.
    const QList<ZCMapObjeto*> antes = formulario->GetSubcaja(moControl)->values();
    Taller::Tecla(Qt::CTRL + Qt::Key_C);
    // The keys are still down when the copy comes.
    Taller::Tecla(Qt::CTRL + Qt::Key_V);
    QCOMPARE(formulario->GetNumeroObjetos(moControl), antes.size() + 1);
    ZCMapObjeto* copia = ventana->GetMapObjetoElegido();
    QVERIFY(!antes.contains(copia));
    QVERIFY(EsElElegido(copia));
    QList<ZCMapObjeto*> elegidos;
    // The list of marked objects must hold the copy alone. If the original were still marked as
    // well, the next command would act on both.
    QVERIFY(GetPartes()->GetMapObjetosSeleccionados(elegidos));
    QCOMPARE(elegidos, QList<ZCMapObjeto*>{copia});
}

/// "+" offers what the chosen part admits.
void tst_objeto_elegido::anIndexGetsItsFields()
{
    ZCMapObjeto* tabla = Taller::Busca(taller->GetDatos(), {{moTabla, "AVISOS"}});
    taller->Abre(tabla);
    ZCMapObjeto* indice = tabla->GetObjetoEn(moIndice, 0);
    SenalaParte(indice);
    QVERIFY(EsElElegido(indice));
    const int antes = indice->GetNumeroObjetos(moParteIndice);
    // Done twice because the index must still be the chosen part after the first addition: the
    // count goes to antes + 1 and then to antes + 2 only if the second field lands in the same
    // index.
    for (int i = 0; i < 2; ++i) {
        GetPartes()->GetActionNuevoSubObjeto(moParteIndice)->trigger();
        QCOMPARE(indice->GetNumeroObjetos(moParteIndice), antes + i + 1);
    }

    // An update gets its components in the same way.
    ZCMapObjeto* lineas = Taller::Busca(taller->GetDatos(), {{moTabla, "LINEAS"}});
    ZCMapObjeto* actualizacion = lineas->GetObjetoEn(moActualizacion, 0);
    taller->Abre(lineas);
    SenalaParte(actualizacion);
    const int componentes = actualizacion->GetNumeroObjetos(moComponenteActualizacion);
    GetPartes()->GetActionNuevoSubObjeto(moComponenteActualizacion)->trigger();
    QCOMPARE(actualizacion->GetNumeroObjetos(moComponenteActualizacion), componentes + 1);

    // By way of the list of indexes, and back.
    taller->Senala(tabla);
    VeALista("Índices");
    // The double click goes down into the index, so "Partes" now lists the parts of the index
    // instead of those of the table, until the command for the parent leads back.
    Taller::PulsaDosVeces(GetLista(), GetLista()->model()->index(0, 0));
    QCoreApplication::processEvents();
    QCOMPARE(GetPartes()->GetMapObjeto(), tabla->GetObjetoEn(moIndice, 0));
    taller->PulsaOrden("Partes", "Ir al padre");
    QCOMPARE(GetPartes()->GetMapObjeto(), tabla);
}

void tst_objeto_elegido::aSectionThatChangesItsType()
{
    ZCMapObjeto* informe = taller->GetAplicacion()->GetObjetoEn(moInforme, 0);
    taller->Abre(informe);
    taller->Senala(informe);
    VeALista("Secciones");
    // Tries one section after the other, since the keys may leave the type of some as it was. The
    // first that changes ends the test with success.
    for (int fila = 0; fila < informe->GetNumeroObjetos(moSeccionInforme); ++fila) {
        Taller::Pulsa(GetLista(), GetLista()->model()->index(fila, 0));
        ZCMapObjeto* seccion = informe->GetObjetoEn(moSeccionInforme, fila);
        QVERIFY(EsElElegido(seccion));
        const int antes = GetTipoSeccionInforme(seccion);
        QVERIFY(taller->PulsaPropiedad(SeccionInforme_TipoSeccion));
        // F4 opens the list of types, Down goes to the next and Return accepts it. Deferred work
        // is done after each key, so that the next one meets the widget that should receive it.
        for (const int tecla : {Qt::Key_F4, Qt::Key_Down, Qt::Key_Return}) {
            Taller::Tecla(tecla);
            HazLoAplazado();
        }
        // Checked before the type is compared, so it also holds for sections whose type did not
        // change.
        QVERIFY(EsElElegido(seccion));
        if (GetTipoSeccionInforme(seccion) != antes)
            return;
    }
    QFAIL("no section has changed its type");
}

void tst_objeto_elegido::linesMove()
{
    ZCMapObjeto* proceso = Taller::Busca(taller->GetAplicacion(), {{moProceso, "ETIQUETA"}});
    taller->Abre(proceso);
    auto* arbol = GetArbol<ZCInstruccionesTreeView>();
    Taller::Pulsa(arbol, arbol->model()->index(1, 0));
    // The pointer is kept on purpose: moving must change the position of this very object and not
    // put a copy in its place.
    const ZCMapObjeto* linea = proceso->GetObjetoEn(moInstruccion, 1);
    QVERIFY(EsElElegido(linea));
    taller->PulsaOrden("Partes", "Subir en la lista");
    QCOMPARE(proceso->GetObjetoEn(moInstruccion, 0), linea);
    QVERIFY(EsElElegido(linea));

    // All that are marked go, and stay marked; none is when they lie in several lists.
    Taller::Pulsa(arbol, arbol->model()->index(1, 0));
    Taller::Pulsa(arbol, arbol->model()->index(2, 0), Qt::ShiftModifier);
    // The line now stands at 0 and rows 1 and 2 are marked. Moving both up gives them 0 and 1 and
    // pushes the line to 2; moving them down returns them to 1 and 2 and the line to 0. The second
    // move works only if both are still marked after the first.
    for (const bool sube : {true, false}) {
        QCoreApplication::processEvents();
        taller->PulsaOrden("Partes", sube ? "Subir en la lista" : "Bajar en la lista");
        QCOMPARE(proceso->GetObjetoEn(moInstruccion, sube ? 2 : 0), linea);
    }
    QCoreApplication::processEvents();
    // Combines the first child of row 2 with row 1 of the top level. They have different parents,
    // so there is no single list in which both could be moved.
    Taller::Pulsa(arbol, arbol->model()->index(0, 0, arbol->model()->index(2, 0)));
    Taller::Pulsa(arbol, arbol->model()->index(1, 0), Qt::ControlModifier);
    QCoreApplication::processEvents();
    QVERIFY(!GetPartes()->HayMapObjetosSeleccionados());
}

void tst_objeto_elegido::anUndoKeepsThePlaceInAProcess()
{
    ZCMapObjeto* proceso = Taller::Busca(taller->GetAplicacion(), {{moProceso, "ETIQUETA"}});
    taller->Abre(proceso);
    auto* arbol = GetArbol<ZCInstruccionesTreeView>();
    // Looks the line up by its place, the first inside of the second, on every call, because undo
    // and redo may replace the objects.
    const auto linea = [proceso] { return proceso->GetObjetoEn(moInstruccion, 1)->GetObjetoEn(moInstruccion, 0); };
    Taller::Pulsa(arbol, arbol->model()->index(0, 0, arbol->model()->index(1, 0)));
    const QString antes = GetParamInstruccion(linea(), 2);
    // Finds the field by its text, which still contains "EAN" after "+1" is added. It is searched
    // again each time, since the editor may build its fields anew, and the result is null when
    // none is visible.
    const auto formula = [&] {
        for (auto* texto : GetArbol<ZCMapInstruccionEditor>()->findChildren<QLineEdit*>())
            if (texto->isVisible() && texto->text().contains(QLatin1String("EAN")))
                return texto;
        return static_cast<QLineEdit*>(nullptr);
    };
    QVERIFY(formula());
    QTest::mouseClick(formula(), Qt::LeftButton);
    Taller::Tecla(Qt::Key_End);
    Taller::Teclea(QStringLiteral("+1"));
    // Leaving the field stores the formula in the line, and going back puts the focus where the
    // undo is expected to leave it.
    Taller::Tecla(Qt::Key_Tab);
    Taller::Tecla(Qt::Key_Backtab);
    QVERIFY(GetParamInstruccion(linea(), 2) != antes);
    Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    QCOMPARE(GetParamInstruccion(linea(), 2), antes);
    QVERIFY(formula());
    QCOMPARE(QApplication::focusWidget(), formula());
    QVERIFY(EsElElegido(linea())); // and not the one of the same name outside of the block
    Taller::Tecla(Qt::Key_Backtab);
    Taller::Tecla(Qt::Key_Backtab);
    // Two steps back lead to some other widget. The redo changes the formula, yet it must not pull
    // the focus over to it.
    const QWidget* comando = QApplication::focusWidget();
    QVERIFY(comando && comando != formula());
    Taller::Tecla(Qt::CTRL + Qt::Key_Y);
    QCOMPARE(QApplication::focusWidget(), comando);
    Taller::Tecla(Qt::CTRL + Qt::Key_Z);

    // A block that comes back is open, and all lines can be chosen and deleted without a current one.
    Taller::Pulsa(arbol, arbol->model()->index(1, 0));
    // Row 1 is the block that holds the line edited above; it goes with its contents, which leaves
    // two of the three lines at the top level.
    Taller::Tecla(Qt::Key_Delete);
    QCOMPARE(proceso->GetNumeroObjetos(moInstruccion), 2);
    Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    QCOMPARE(proceso->GetNumeroObjetos(moInstruccion), 3);
    QVERIFY(arbol->isExpanded(arbol->model()->index(1, 0)));
    Taller::Tecla(Qt::CTRL + Qt::Key_A);
    Taller::Tecla(Qt::Key_Delete);
    QVERIFY(proceso->GetNumeroObjetos(moInstruccion) < 3);
}

/// The click ends an edit in "Propiedades", of which the editor of the line hears.
void tst_objeto_elegido::lettersStayInTheParameterThatWasClicked()
{
    ZCMapObjeto* proceso = Taller::Busca(taller->GetAplicacion(), {{moProceso, "ETIQUETA"}});
    taller->Abre(proceso);
    auto* arbol = GetArbol<ZCInstruccionesTreeView>();
    ZCMapObjeto* linea = proceso->GetObjetoEn(moInstruccion, 1)->GetObjetoEn(moInstruccion, 0);
    // Fixes the command at the start, so that the same check at the end can tell whether letters
    // have gone into the command instead of a parameter.
    QCOMPARE(GetComandoInstruccion(linea), ciSerialPortEnviar);
    Taller::Pulsa(arbol, arbol->model()->index(0, 0, arbol->model()->index(1, 0)));
    QCoreApplication::processEvents();
    // The name is typed but not confirmed, so its editor is still open when the parameter is
    // clicked.
    QVERIFY(taller->PulsaPropiedad(pcNombre));
    Taller::Teclea(QStringLiteral("Con nombre"));
    QLineEdit* parametro = nullptr;
    // Takes the first visible field that can be written to; the test for null keeps later ones
    // from replacing it.
    for (auto* linea2 : GetArbol<ZCMapInstruccionEditor>()->findChildren<QLineEdit*>())
        if (linea2->isVisible() && !linea2->isReadOnly() && !parametro)
            parametro = linea2;
    QVERIFY(parametro);
    QTest::mouseClick(parametro, Qt::LeftButton);
    // The name is stored by now, and the line's editor may react to that later. Its reaction is
    // let through before the letters are typed and once more after them, as either moment could
    // take the focus or the text away.
    HazLoAplazado();
    Taller::Teclea(QStringLiteral("men"));
    HazLoAplazado();
    // Going to another line makes the editor store what was typed.
    Taller::Pulsa(arbol, arbol->model()->index(0, 0));
    QCOMPARE(linea->GetNombre(), QStringLiteral("Con nombre"));
    QCOMPARE(GetComandoInstruccion(linea), ciSerialPortEnviar);
    // It is not known which parameter the field belongs to, so all of them are joined and
    // searched. They are counted from 1, hence the inclusive limit.
    QString todos;
    for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(linea); ++n)
        todos += GetParamInstruccion(linea, n);
    QVERIFY2(todos.contains(QLatin1String("men")), qPrintable(todos));
}

/// Also when something else was chosen while it was closed.
void tst_objeto_elegido::whoUsesItWhenThePanelOpens()
{
    auto* marco = taller->GetVentana().findChild<QDockWidget*>(QStringLiteral("Dónde se usa"));
    const auto* lista = taller->EnPanel<QTreeView>("Dónde se usa");
    for (const char* id : {"CLIENTES", "ARTICULOS"}) {
        // The table is chosen while the panel is closed, in the second round too, because each
        // round ends by closing it again.
        taller->Senala(Taller::Busca(taller->GetDatos(), {{moTabla, id}}));
        marco->toggleViewAction()->trigger();
        // The list may be filled some time after the panel opens, so the comparison is repeated
        // until it holds or the time runs out.
        QTRY_COMPARE(lista->model()->index(0, 0).data().toString(), QLatin1String(id));
        marco->toggleViewAction()->trigger();
    }
}

/// To replace it there cannot be undone.
void tst_objeto_elegido::scriptsMayMeanAnotherOneByTheOldName()
{
    ZCMapObjeto* clientes = Taller::Busca(taller->GetDatos(), {{moTabla, "CLIENTES"}});
    // This formula names SOLO_AQUI from within the table itself. It is the reason why "/CLIENTES"
    // must appear in the message for that identifier and for none of the others.
    ZCMapObjeto* formula = clientes->NewObjeto(moCampo);
    SetTipoCampo(formula, tcFormulaAlfabetica);
    SetFormulaCampo(formula, ZCFormula("/*JAVASCRIPT*/f('SOLO_AQUI')"));
    // Each entry has an identifier, a script that uses it and the text the message must quote. The
    // quote or dot on either side depends on the place: a name alone is "POBLACION" with both
    // quotes, one at the end is .AL_FINAL", one in front is "DELANTE. and one in between is
    // .EN_MEDIO. with both dots.
    for (const auto& [id, script, buscado] : {std::tuple("POBLACION", "f(\"POBLACION\")", "\"POBLACION\""),
                                              {"SOLO_AQUI", "f(\"SOLO_AQUI\")", "\"SOLO_AQUI\""},
                                              {"AL_FINAL", "f('A.AL_FINAL')", ".AL_FINAL\""},
                                              {"DELANTE", "f(\"DELANTE.B\")", "\"DELANTE."},
                                              {"EN_MEDIO", "f(\"A.EN_MEDIO.B\")", ".EN_MEDIO."}}) {
        ZCMapObjeto* campo = clientes->GetObjeto(moCampo, ZCIdentificadorPrimario(id));
        // True when the table has no such field and one is made for the test. Only then must the
        // message say "lo reemplaza".
        const bool esUnico = !campo;
        if (esUnico) {
            campo = clientes->NewObjeto(moCampo);
            campo->SetIdentificadorOnly(ZCIdentificadorPrimario(id), false);
        }
        // The script is called after the identifier, as in POBLACION.js, so the message of one
        // round cannot be taken for that of another.
        taller->GetAplicacion()->GetBank().NewItemFile(QString(id) + ".js")->SetContenido(script);
        taller->GetVentana().EligeObjeto(campo);
        QVERIFY(taller->Escribe(pcIdentificador, QStringLiteral("OTRO") + id));
        const QString dicho = taller->GetVentana().statusBar()->currentMessage();
        QVERIFY2(dicho.contains(QString(id) + ".js"), qPrintable(dicho));
        QVERIFY2(dicho.contains(QStringLiteral("dicen %1: ").arg(buscado)), qPrintable(dicho)); // as one searches it
        // Compares two truth values, so a message that names the table without cause fails just
        // like one that leaves it out.
        QCOMPARE(dicho.contains(QStringLiteral("/CLIENTES")), id == QLatin1String("SOLO_AQUI"));
        QCOMPARE(dicho.contains(QStringLiteral("lo reemplaza")), esUnico);
    }
}

/// Scripts name main objects behind the identifier of their project, or its alias.
void tst_objeto_elegido::scriptsThatNameAMainObjectAreTold()
{
    ZCMapCaja* datos = taller->GetDatos();
    const QString alias = datos->GetAlias();
    // Puts a script into the application's project that names the table of the data project by
    // alias, a slash and the identifier.
    taller->GetAplicacion()
        ->GetBank()
        .NewItemFile(QStringLiteral("mio.js"))
        ->SetContenido("f('" + alias.toUtf8() + "/FACTURAS')");
    const auto dicho = [this] { return taller->GetVentana().statusBar()->currentMessage(); };
    taller->GetVentana().EligeObjeto(Taller::Busca(datos, {{moTabla, "FACTURAS"}}));
    QVERIFY(taller->Escribe(pcIdentificador, QStringLiteral("FACTURAS_VENTA")));
    // Only mio.js is written here. The other two must come from the projects themselves, so the
    // search has to go beyond the script just added.
    for (const char* script : {"todavía dicen FACTURAS: ", "/mio.js", "/emite.js", "/ultima.js"})
        QVERIFY2(dicho().contains(QString::fromUtf8(script)), qPrintable(dicho()));
    // The order's plural link is called after its table.
    taller->GetVentana().EligeObjeto(Taller::Busca(datos, {{moTabla, "LINEAS_PEDIDO"}}));
    QVERIFY(taller->Escribe(pcIdentificador, QStringLiteral("RENGLONES")));
    QVERIFY2(dicho().contains(QStringLiteral("todavía dicen LINEAS_PEDIDO: ")), qPrintable(dicho()));
    datos->SetAlias(QStringLiteral("DATOS"));
    // The project has its new alias already, so the old one, which the scripts still contain, has
    // to be handed over separately.
    AvisaAliasEnScripts(datos, alias);
    QVERIFY2(dicho().startsWith(alias + QStringLiteral(" se llama ahora DATOS")), qPrintable(dicho()));
    QVERIFY2(dicho().contains(QStringLiteral("/mio.js")), qPrintable(dicho()));
}

/// As after a restart of the server, while he is asked.
void tst_objeto_elegido::nothingGoesOnceTheLockIsLost()
{
    ZCMapCaja* caja = taller->GetAplicacion();
    // The pointer becomes null if the menu is destroyed, so it can be tested after the command
    // without touching a deleted object.
    const QPointer<ZCMapObjeto> menu = caja->GetObjeto(moMenu, QLatin1String("VENTAS"));
    taller->Senala(menu);
    QTimer contesta;
    // Ticks again and again because the moment at which the question appears is not known. A tick
    // that finds no dialog with a "Yes" button does nothing.
    connect(&contesta, &QTimer::timeout, this, [caja] {
        auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        if (!pregunta || !pregunta->button(QMessageBox::Yes))
            return;
        // The lock goes after the question was asked and before it is answered, so a check made
        // ahead of the question is not enough to keep the menu.
        caja->SetBloqueada(false);
        QTest::mouseClick(pregunta->button(QMessageBox::Yes), Qt::LeftButton);
    });
    contesta.start(10);
    taller->PulsaOrden("Objetos", "Eliminar");
    QVERIFY(!caja->EstaBloqueada() && menu);
    // Given back so that the second half starts with the lock held again.
    caja->SetBloqueada(true);

    // Or while the project's password is asked for.
    const QString nombre = caja->GetNombre();
    caja->SetPassword(QStringLiteral("clave"));
    // The password entered so far is emptied, so it no longer matches the one just set and the
    // program has to ask for it.
    caja->SetIntroPassword(QString());
    // Removes the first answer while the timer runs on; otherwise both lambdas would react to the
    // next dialog.
    contesta.disconnect();
    connect(&contesta, &QTimer::timeout, this, [caja] {
        QWidget* dialogo = QApplication::activeModalWidget();
        QWidget* campo = dialogo ? dialogo->focusWidget() : nullptr;
        if (!campo)
            return;
        // The lock is taken away in the dialog that asks for the password, before the right one is
        // typed, so the refusal cannot be due to a wrong password.
        if (qobject_cast<QInputDialog*>(dialogo))
            caja->SetBloqueada(false);
        QTest::keyClicks(campo, QStringLiteral("clave"));
        QTest::keyClick(campo, Qt::Key_Return);
    });
    taller->GetOrden("Propiedades del proyecto...")->trigger();
    QVERIFY(!caja->EstaBloqueada());
    // The timer types into whatever modal dialog has the focus. Had the one with the project's
    // properties opened as well, it could have been filled in and accepted, and the name would
    // show it.
    QCOMPARE(caja->GetNombre(), nombre);
    caja->SetBloqueada(true);
}

// The class is declared in a source file, so the output of moc is included below; without it the
// members that Q_OBJECT declares would have no definition.
QTEST_MAIN(tst_objeto_elegido)
#include "tst_objeto_elegido.moc"
