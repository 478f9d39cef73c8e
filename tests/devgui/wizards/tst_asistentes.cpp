/*
 * Drives the wizards for tables, forms and grids by simulated clicks and keys and checks what they
 * leave in the two boxes of the example solution. There are two ways in: `Con` goes through
 * NuevoConAsistente, which waits in a modal window while a timer hands the wizard to the test's
 * function; `Nuevo` shows a bare wizard that the test steers by itself and throws away. `Pagina`,
 * `Boton` and `Siguiente` find the parts in front, and `VeAlFinal` answers what is required up to
 * the last page. The solution, the main window and its undo stack are shared, so a test takes back
 * what it makes, and several compare the bytes of ObjetosDeCaja before and after.
 */
#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/datamodel/schema/CrearTabla.h"
#include "devgui/wizards/Asistentes.h"
#include "devgui/wizards/form/ZCBotonesModel.h"
#include "devgui/wizards/form/ZCCamposControlesModel.h"
#include "devgui/wizards/form/ZCNuevoFormularioWizard.h"
#include "devgui/wizards/form/ZCNuevoFormularioWizardBloque.h"
#include "devgui/wizards/form/ZCNuevoFormularioWizardBloqueBotones.h"
#include "devgui/wizards/grid/ZCNuevaRejillaWizard.h"
#include "devgui/wizards/table/ZCNuevaTablaWizard.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "tests/core/values/Semillas.h"
#include "tests/devgui/wizards/ObjetosDeCaja.h"

#include <QAction>
#include <QCheckBox>
#include <QComboBox>
#include <QLabel>
#include <QLineEdit>
#include <QListWidget>
#include <QMenu>
#include <QPushButton>
#include <QRadioButton>
#include <QRandomGenerator>
#include <QTabWidget>
#include <QTimer>
#include <QToolButton>
#include <QTreeView>
#include <QUndoStack>
#include <QtTest>

/// The wizards for new tables, forms and grids, by mouse and keyboard.
class tst_asistentes : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    // QTest calls this before each test function and data row, so the counts of messages below
    // concern one row alone.
    void init() { m_mensajes.clear(); }

    void theButtonSaysWhatItDoes();
    void aTableByKeyboard();
    void formAndGridByKeyboard();
    void aGridKeepsItsColumnsGoingBack();
    void aGridIsToldWhatDeletesNothing();
    void withoutTablesItSaysWhy();
    void aFieldClickedIsAddedOnce();
    void aDiagramMakesATable();
    void anAcceptedWizardIsOneStep_data();
    void anAcceptedWizardIsOneStep();
    void withoutTheLockTheAnswersStay_data() { anAcceptedWizardIsOneStep_data(); }
    void withoutTheLockTheAnswersStay();
    void aBoxReadAnewEndsTheWizard();
    void mindsAreChanged_data();
    void mindsAreChanged();

    // A slot, because `ConnectOutput` connects it by its signature. QTest does not run it as a
    // test, since it has parameters.
    void Anota(const QString& mensaje, int) { m_mensajes.append(mensaje); }

private:
    /// Calls `f` with the wizard as soon as it is there, and then its wizard's function.
    ZCMapObjeto* Con(EMITipoMapObjeto, const std::function<void(ZCBaseWizard*)>& f,
                     QList<ZCMapObjeto*>* otros = nullptr);
    // Tables go into the box of data, forms and grids into that of the application; snapshots and
    // undo checks must look at the same box.
    ZCMapCaja* CajaDe(EMITipoMapObjeto kind) const
    {
        return kind == moTabla ? m_solucion.datos : m_solucion.aplicacion;
    }

    // The text must match entirely, but for the '&' of the shortcut, which is taken out of a copy.
    // Hidden and disabled buttons are found too; null means that no button has this text now.
    static QPushButton* Boton(ZCBaseWizard* wizard, const QString& texto)
    {
        for (QPushButton* boton : wizard->findChildren<QPushButton*>())
            if (boton->text().remove('&') == texto)
                return boton;
        return nullptr;
    }
    // The same button reads "Finalizar" when there is nothing more to ask, so both texts are
    // tried.
    static QPushButton* Siguiente(ZCBaseWizard* wizard)
    {
        QPushButton* boton = Boton(wizard, "Siguiente");
        return boton ? boton : Boton(wizard, "Finalizar");
    }
    static QWidget* Pagina(ZCBaseWizard*);
    /// With what must be told typed where it is missing.
    static void VeAlFinal(ZCBaseWizard*);
    static void DaUnPaso(ZCBaseWizard*, QRandomGenerator&);
    /// Makes the choices of a page as they are in another wizard.
    static void Copia(const QWidget* de, QWidget* a);
    static std::unique_ptr<ZCBaseWizard> Nuevo(EMITipoMapObjeto, const Solucion&);
    QByteArray Resultado(EMITipoMapObjeto, ZCBaseWizard*) const;

    // Declared before the window, so that the window is destroyed first.
    std::unique_ptr<ZCApplication> m_aplicacion;
    std::unique_ptr<ZCMainWindow> m_ventana;
    Solucion m_solucion{};
    QStringList m_mensajes;
};

void tst_asistentes::initTestCase()
{
    // The default applies to QLocale objects made afterwards, so it is set before the application
    // and the window.
    QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));
    m_aplicacion = std::make_unique<ZCApplication>(QStringLiteral("prueba"));
    m_ventana = std::make_unique<ZCMainWindow>(QStringLiteral("prueba"));
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(Anota(QString, int)));
    m_solucion = CreaSolucion();
}

QWidget* tst_asistentes::Pagina(ZCBaseWizard* wizard)
{
    // `isHidden` is true just for a page that was hidden itself; a page in front is found even
    // while its window is not on the screen.
    for (ZCWizardPage* pagina : wizard->findChildren<ZCWizardPage*>())
        if (!pagina->isHidden())
            return pagina;
    return nullptr;
}

void tst_asistentes::VeAlFinal(ZCBaseWizard* wizard)
{
    // A round either fills in what is missing or takes one step, and then looks again. For a new
    // table, round 0 finds the button disabled and types "Molinos", and a later round clicks. It
    // stops with "Finalizar" enabled but not pressed, which is left to the caller. Twenty rounds
    // are the limit, so a page that cannot be satisfied ends the loop instead of hanging the test.
    for (int i = 0; i < 20 && !(Boton(wizard, "Finalizar") && Siguiente(wizard)->isEnabled()); ++i) {
        if (!Siguiente(wizard)->isEnabled()) {
            for (auto* texto : Pagina(wizard)->findChildren<QLineEdit*>())
                if (texto->text().isEmpty() && texto->isEnabled())
                    QTest::keyClicks(texto, "Molinos");
            for (auto* lista : Pagina(wizard)->findChildren<QListWidget*>())
                if (lista->currentRow() < 0)
                    lista->setCurrentRow(0);
            continue;
        }
        QTest::mouseClick(Siguiente(wizard), Qt::LeftButton);
        // Pages given to `deleteLater` would otherwise live on until control returns to the event
        // loop, and the next search among the children would find them.
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    }
}

ZCMapObjeto* tst_asistentes::Con(EMITipoMapObjeto kind, const std::function<void(ZCBaseWizard*)>& f,
                                 QList<ZCMapObjeto*>* otros)
{
    // Set before the call below, which does not return while the wizard is open; the shot fires
    // inside the event loop of the wizard. `f` is copied into the lambda. The window must be
    // active, as the keyboard tests send their keys to the widget with the focus.
    QTimer::singleShot(0, this, [f] {
        auto* wizard = qobject_cast<ZCBaseWizard*>(QApplication::activeModalWidget());
        QVERIFY(wizard && QTest::qWaitForWindowActive(wizard));
        f(wizard);
        // A failed QVERIFY leaves just `f`, not the test. With the wizard still open, the call
        // below would wait for ever, so it is rejected here.
        if (wizard->isVisible()) {
            qWarning("the wizard was left open");
            wizard->reject();
        }
    });
    return NuevoConAsistente(kind, CajaDe(kind), m_ventana.get(), {}, false, otros);
}

/// A form without blocks is made from the first page; with blocks there is more to ask.
void tst_asistentes::theButtonSaysWhatItDoes()
{
    const auto wizard = Nuevo(moFormulario, m_solucion);
    QVERIFY(Boton(wizard.get(), "Finalizar"));
    wizard->findChild<QListWidget*>()->setCurrentRow(1);
    QVERIFY(Boton(wizard.get(), "Siguiente"));
    wizard->findChild<QListWidget*>()->setCurrentRow(0);
    QVERIFY(Boton(wizard.get(), "Finalizar"));

    // A page that is made later has the room that it needs.
    const auto rejilla = Nuevo(moRejilla, m_solucion);
    VeAlFinal(rejilla.get());
    // Checked at the last page, after `VeAlFinal` has gone through the pages that did not exist
    // when the window was first shown.
    QVERIFY(rejilla->height() >= rejilla->sizeHint().height());
}

void tst_asistentes::aGridIsToldWhatDeletesNothing()
{
    // Owned by the test, so the form leaves the box again at the end. The `::` is needed because
    // the member `Nuevo` hides the function of the examples.
    const std::unique_ptr<ZCMapObjeto> mira(::Nuevo(m_solucion.aplicacion, moFormulario, "SOLO_MIRA", "Solo mira",
                                                    Busca(m_solucion.datos, moTabla, "CLIENTES")));
    const auto wizard = Nuevo(moRejilla, m_solucion);
    const auto combos = wizard->findChildren<QComboBox*>();
    // The first combo box chooses the table, the last one the form; the table is set before a form
    // is looked up in the other.
    combos.first()->setCurrentIndex(combos.first()->findText(QStringLiteral("CLIENTES"), Qt::MatchContains));
    for (const auto& [formulario, avisado] : {std::pair("SOLO_MIRA", true), std::pair("CLIENTE@", false)}) {
        const int fila = combos.last()->findText(QLatin1String(formulario), Qt::MatchStartsWith);
        // `findText` gives -1 for a form that is not offered, and row 0 is not accepted as a find
        // either.
        QVERIFY(fila > 0);
        combos.last()->setCurrentIndex(fila);
        const auto rotulos = wizard->findChildren<QLabel*>();
        // The text alone is not enough: a label can keep it while hidden. `isVisibleTo` asks
        // whether it shows whenever the wizard does.
        const auto aviso = std::find_if(rotulos.begin(), rotulos.end(), [&](const QLabel* rotulo) {
            return rotulo->text().contains(QLatin1String("no elimina")) && rotulo->isVisibleTo(wizard.get());
        });
        QCOMPARE(aviso != rotulos.end(), avisado);
        // The layout gives the label its height later, so this waits until it is as tall as its
        // wrapped text needs at its width.
        if (avisado) // to the end of its text
            QTRY_VERIFY((*aviso)->height() >= (*aviso)->heightForWidth((*aviso)->width()));
    }
}

/// In a project that inherits none.
void tst_asistentes::withoutTablesItSaysWhy()
{
    // A copy, in which the application's box is replaced by a new one with no inheritance;
    // `m_solucion` keeps its own.
    Solucion sola = m_solucion;
    sola.aplicacion = GetEstibador()->NewCajaAplicacion();
    for (const EMITipoMapObjeto kind : {moFormulario, moRejilla})
        for (const Solucion& solucion : {m_solucion, sola}) {
            const auto wizard = Nuevo(kind, solucion);
            const auto rotulos = wizard->findChildren<QLabel*>();
            // Four cases, two kinds by two solutions: the hint about "Herencia" has to be there
            // for the bare box and must be absent for the other.
            QCOMPARE(std::any_of(rotulos.begin(), rotulos.end(),
                                 [](const QLabel* uno) { return uno->text().contains(QLatin1String("Herencia")); }),
                     solucion.aplicacion == sola.aplicacion);
        }
    // The wizards of the loop are gone by now, so none still works on the box that is closed.
    GetEstibador()->CerrarCaja(sola.aplicacion);
}

void tst_asistentes::aFieldClickedIsAddedOnce()
{
    const auto wizard = Nuevo(moFormulario, m_solucion);
    wizard->findChild<QComboBox*>()->setCurrentIndex(3);
    wizard->findChild<QListWidget*>()->setCurrentRow(1);
    // The page of the block is made on the way, so step forward until it exists, three times at
    // most, with a name typed for the pages that ask for one.
    for (int i = 0; i < 3 && !wizard->findChild<ZCNuevoFormularioWizardBloque*>(); ++i) {
        wizard->findChild<QLineEdit*>()->setText("Nuevo");
        Siguiente(wizard.get())->click();
    }
    auto* bloque = wizard->findChild<ZCNuevoFormularioWizardBloque*>();
    QVERIFY(bloque);
    bloque->OnMostrarCampos();
    QTreeView* arbol = nullptr;
    // The list of fields is a child of the block but opens in a window of its own; that tells its
    // tree from those on the page.
    for (auto* vista : bloque->findChildren<QTreeView*>())
        if (vista->window() != wizard.get())
            arbol = vista;
    QVERIFY(arbol && arbol->isVisible());
    // The second field below the first entry of the tree. Item views take the mouse on their
    // viewport, and `visualRect` gives the place in its coordinates. With nothing ticked, one
    // click adds the field and closes the list.
    const QModelIndex campo = arbol->model()->index(1, 0, arbol->model()->index(0, 0));
    QTest::mouseClick(arbol->viewport(), Qt::LeftButton, {}, arbol->visualRect(campo).center());
    QVERIFY(!arbol->isVisible());
    QCOMPARE(bloque->GetModelo()->GetNumCampos(), 1);

    // Ticked, they come together.
    bloque->OnMostrarCampos();
    // Now rows 2 and 0 are ticked. A click on row 1 must add nothing by itself, so the count stays
    // at 1; Return then brings in the ticked two, which makes 3.
    for (int fila : {2, 0})
        arbol->model()->setData(arbol->model()->index(fila, 0, arbol->model()->index(0, 0)), Qt::Checked,
                                Qt::CheckStateRole);
    QTest::mouseClick(arbol->viewport(), Qt::LeftButton, {}, arbol->visualRect(campo).center());
    QCOMPARE(bloque->GetModelo()->GetNumCampos(), 1);
    QTest::keyClick(arbol->window(), Qt::Key_Return);
    QCOMPARE(bloque->GetModelo()->GetNumCampos(), 3);
}

void tst_asistentes::aTableByKeyboard()
{
    // The widget with the focus is looked up at each key, because a key may move the focus or
    // change the page.
    const auto tecla = [](int t) { QTest::keyClick(QApplication::focusWidget(), Qt::Key(t)); };
    QList<ZCMapObjeto*> otros;
    ZCMapObjeto* tabla = Con(
        moTabla,
        [&](ZCBaseWizard* wizard) {
            QVERIFY(!Siguiente(wizard)->isEnabled());
            QTest::keyClicks(QApplication::focusWidget(), "Molinos");
            // The name field is a QLineEdit as well, so without this first Tab the loop below
            // would stop at once and type into it again.
            tecla(Qt::Key_Tab);
            while (!qobject_cast<QLineEdit*>(QApplication::focusWidget()))
                tecla(Qt::Key_Tab);
            QTest::keyClicks(QApplication::focusWidget(), "Molino");
            while (!qobject_cast<QListWidget*>(QApplication::focusWidget()))
                tecla(Qt::Key_Tab);
            tecla(Qt::Key_Home);
            QVERIFY(Siguiente(wizard)->isEnabled());
            // Return goes from page to page and finishes. The loop ends as soon as the wizard is
            // closed, for then the keys would go to another window or to none.
            for (int i = 0; i < 6 && wizard->isVisible(); ++i)
                tecla(Qt::Key_Return);
        },
        &otros);
    QVERIFY(tabla);
    QCOMPARE(tabla->GetIdentificador().GetTexto(), QStringLiteral("MOLINOS"));
    QCOMPARE(GetNombreSingularTabla(tabla).GetCurrentString(true), QStringLiteral("Molino"));
    QCOMPARE(NumeroIndices(tabla), 4);
    // One step has to take the table away together with whatever was made along with it.
    m_ventana->GetUndoStack()->undo();
    QVERIFY(!m_solucion.datos->GetObjeto(moTabla, QLatin1String("MOLINOS")));
}

void tst_asistentes::formAndGridByKeyboard()
{
    const auto tecla = [](int t) { QTest::keyClick(QApplication::focusWidget(), Qt::Key(t)); };
    // The argument is a null pointer that just carries the type to look for. Tab is pressed up to
    // 20 times; null comes back if no such widget gets the focus, so the QVERIFY around the call
    // fails instead of a loop without end.
    const auto hasta = [&](auto* tipo) {
        using T = std::remove_pointer_t<decltype(tipo)>;
        for (int i = 0; i < 20 && !qobject_cast<T*>(QApplication::focusWidget()); ++i)
            tecla(Qt::Key_Tab);
        return qobject_cast<T*>(QApplication::focusWidget());
    };
    const ZCMapObjeto* formulario = Con(moFormulario, [&](ZCBaseWizard* wizard) {
        QVERIFY(hasta(static_cast<QComboBox*>(nullptr)));
        tecla(Qt::Key_End); // a table
        QVERIFY(hasta(static_cast<QLineEdit*>(nullptr)));
        QTest::keyClicks(QApplication::focusWidget(), "Ficha");
        QVERIFY(hasta(static_cast<QListWidget*>(nullptr)));
        tecla(Qt::Key_Right); // one block
        tecla(Qt::Key_Return);
        auto* bloque = wizard->findChild<ZCNuevoFormularioWizardBloque*>();
        QVERIFY(bloque && bloque->isVisible());
        QVERIFY(hasta(static_cast<QTreeView*>(nullptr)));
        tecla(Qt::Key_Insert);
        // The list of fields may be a real pop-up or a window of its own; either way the focus
        // must have left the wizard before the next keys choose in it.
        QVERIFY(QApplication::activePopupWidget() || QApplication::focusWidget()->window() != wizard);
        // Home goes to the top entry, Down to the first row below it, and Return adds that one, so
        // the block has 1 field.
        tecla(Qt::Key_Home);
        tecla(Qt::Key_Down);
        tecla(Qt::Key_Return);
        QCOMPARE(bloque->GetModelo()->GetNumCampos(), 1);
        for (int i = 0; i < 3 && wizard->isVisible(); ++i)
            tecla(Qt::Key_Return);
    });
    QVERIFY(formulario);
    const ZCMapObjeto* rejilla = Con(moRejilla, [&](ZCBaseWizard* wizard) {
        QVERIFY(hasta(static_cast<QLineEdit*>(nullptr)));
        tecla(Qt::Key_Return);
        QToolButton* todos = nullptr;
        // The button is known by its accessible name and must be reached by Tab alone; Space then
        // presses it where the focus stands.
        for (int i = 0; i < 20 && !todos; ++i) {
            tecla(Qt::Key_Tab);
            auto* boton = qobject_cast<QToolButton*>(QApplication::focusWidget());
            if (boton && boton->accessibleName() == "Añadir todos")
                todos = boton;
        }
        QVERIFY(todos);
        tecla(Qt::Key_Space);
        for (int i = 0; i < 4 && wizard->isVisible(); ++i)
            tecla(Qt::Key_Return);
    });
    QVERIFY(rejilla && NumeroColumnasRejilla(rejilla) > 0);
    // Two wizards were accepted, so two steps go back: first the grid, then the form.
    m_ventana->GetUndoStack()->undo();
    m_ventana->GetUndoStack()->undo();
}

void tst_asistentes::aDiagramMakesATable()
{
    // CrearTablaConAsistente opens the wizard by itself, so `Con` does not fit; the same trick of
    // a timer set beforehand is used here.
    QTimer::singleShot(0, this, [] {
        auto* wizard = qobject_cast<ZCBaseWizard*>(QApplication::activeModalWidget());
        QVERIFY(wizard && QTest::qWaitForWindowActive(wizard));
        VeAlFinal(wizard);
        Siguiente(wizard)->click();
    });
    const TablaCreada creada = CrearTablaConAsistente(m_solucion.datos, m_ventana.get());
    QVERIFY(creada.tabla && creada.tabla->GetCaja() == m_solucion.datos);
    m_ventana->GetUndoStack()->undo();
}

void tst_asistentes::anAcceptedWizardIsOneStep_data()
{
    QTest::addColumn<int>("kind");
    QTest::newRow("table") << int(moTabla);
    QTest::newRow("form") << int(moFormulario);
    QTest::newRow("grid") << int(moRejilla);
}

void tst_asistentes::anAcceptedWizardIsOneStep()
{
    QFETCH(int, kind);
    const auto tipo = EMITipoMapObjeto(kind);
    const QByteArray antes = ObjetosDeCaja(CajaDe(tipo));
    const int pasos = m_ventana->GetUndoStack()->count();
    // The mark is cleared first, so that a mark found afterwards can come from the cancelled
    // wizard alone.
    CajaDe(tipo)->SetUnModified();
    QVERIFY(!Con(tipo, [tipo](ZCBaseWizard* wizard) {
        VeAlFinal(wizard);
        // A form without blocks has just one page and closes at Escape; the wizards for tables and
        // grids stay open and are ended by `reject`.
        QTest::keyClick(wizard, Qt::Key_Escape);
        QCOMPARE(wizard->isVisible(), tipo != moFormulario); // more than one page of answers does not go by one key
        wizard->reject();
    }));
    QVERIFY(ObjetosDeCaja(CajaDe(tipo)) == antes);
    QVERIFY(!CajaDe(tipo)->IsModified());
    // A cancelled wizard may not leave a step either, not even one that changes nothing; equal
    // bytes alone would not show it.
    QCOMPARE(m_ventana->GetUndoStack()->count(), pasos);

    const ZCMapObjeto* nuevo = Con(tipo, [tipo](ZCBaseWizard* wizard) {
        if (tipo == moFormulario) {
            wizard->findChild<QComboBox*>()->setCurrentIndex(5); // a table
            wizard->findChild<QListWidget*>()->setCurrentRow(4); // three blocks
        }
        VeAlFinal(wizard);
        QTest::mouseClick(Siguiente(wizard), Qt::LeftButton);
    });
    QVERIFY(nuevo && nuevo->GetTipo() == tipo);
    QVERIFY(!nuevo->GetIdentificador().IsEmpty());
    // What the wizard left to the event loop runs before the bytes are taken; otherwise it could
    // show up later as a difference.
    QCoreApplication::processEvents();
    const QByteArray despues = ObjetosDeCaja(CajaDe(tipo));
    QVERIFY(despues != antes);
    // One undo must give exactly the bytes of `antes`, and one redo exactly those of `despues`.
    // The undo at the end leaves the box ready for the next row.
    m_ventana->GetUndoStack()->undo();
    QCoreApplication::processEvents();
    QVERIFY(ObjetosDeCaja(CajaDe(tipo)) == antes);
    m_ventana->GetUndoStack()->redo();
    QCoreApplication::processEvents();
    QVERIFY(ObjetosDeCaja(CajaDe(tipo)) == despues);
    m_ventana->GetUndoStack()->undo();
    QCOMPARE(m_mensajes, QStringList());
}

void tst_asistentes::withoutTheLockTheAnswersStay()
{
    QFETCH(int, kind);
    ZCMapCaja* caja = CajaDe(EMITipoMapObjeto(kind));
    const QByteArray antes = ObjetosDeCaja(caja);
    bool volvio = false;
    QVERIFY(!Con(EMITipoMapObjeto(kind), [&](ZCBaseWizard* wizard) {
        VeAlFinal(wizard);
        // The lock goes once the answers are given, so that it is writing that fails. The timer
        // must be set before the click, which may wait in the event loop of the wizard when it is
        // shown again; as its context, the wizard cancels the shot if it is deleted first.
        caja->SetBloqueada(false);
        // The second time it stands at its last page.
        QTimer::singleShot(50, wizard, [&, wizard] {
            QVERIFY(wizard->isVisible());
            QVERIFY(Boton(wizard, "Finalizar"));
            volvio = true;
            // The box is shared, so it gets its lock back before the wizard ends, for the tests
            // that follow.
            caja->SetBloqueada(true);
            wizard->reject();
        });
        QTest::mouseClick(Siguiente(wizard), Qt::LeftButton);
        if (wizard->isVisible()) // a grid's wizard does not even close
            QTRY_VERIFY(volvio);
    }));
    // Set after the checks in the timer, so it also tells whether they passed: a QVERIFY there
    // leaves the lambda alone.
    QVERIFY(volvio);
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY(ObjetosDeCaja(caja) == antes);
}

void tst_asistentes::aBoxReadAnewEndsTheWizard()
{
    QVERIFY(!Con(moFormulario, [&](ZCBaseWizard* wizard) {
        // The box named here is that of the data, while the form would be made in that of the
        // application: the wizard must react to this one as well. It has to be closed when `emit`
        // returns, and one message says why.
        emit GetEstibador()->signalCajaPorReleer(m_solucion.datos);
        QVERIFY(!wizard->isVisible());
    }));
    QCOMPARE(m_mensajes.size(), 1);
}

// The wizard has no parent, so the caller is its sole owner. It is shown and not executed: the
// call returns at once and the test goes on by itself.
std::unique_ptr<ZCBaseWizard> tst_asistentes::Nuevo(EMITipoMapObjeto kind, const Solucion& solucion)
{
    std::unique_ptr<ZCBaseWizard> wizard;
    if (kind == moTabla)
        wizard = std::make_unique<ZCNuevaTablaWizard>(solucion.datos, nullptr);
    else if (kind == moFormulario)
        wizard = std::make_unique<ZCNuevoFormularioWizard>(solucion.aplicacion, ZCIdentificadorRef(), true, nullptr);
    else
        wizard = std::make_unique<ZCNuevaRejillaWizard>(solucion.aplicacion, ZCIdentificadorRef(), true, nullptr);
    wizard->show();
    return wizard;
}

// One random act out of ten equally likely numbers: 0 and 1 go forward, 2 goes back, the other
// seven use a control. On the last page 0 and 1 fall through to a control as well, so the wizard
// is not finished by chance.
void tst_asistentes::DaUnPaso(ZCBaseWizard* wizard, QRandomGenerator& azar)
{
    QWidget* pagina = Pagina(wizard);
    const int que = azar.bounded(10);
    if (que < 2 && !Boton(wizard, "Finalizar")) {
        Siguiente(wizard)->click();
    } else if (que == 2) {
        Boton(wizard, "Atrás")->click();
    } else {
        // Just what somebody could reach now: visible, enabled and of a kind that takes input. The
        // tree is asked for by the name of its class.
        QList<QWidget*> vivos;
        for (QWidget* widget : pagina->findChildren<QWidget*>())
            if (widget->isVisible() && widget->isEnabled() &&
                (qobject_cast<QComboBox*>(widget) || qobject_cast<QLineEdit*>(widget) ||
                 qobject_cast<QListWidget*>(widget) || qobject_cast<QAbstractButton*>(widget) ||
                 qobject_cast<QTabWidget*>(widget) || widget->inherits("ZCTreeView")))
                vivos.append(widget);
        if (vivos.isEmpty())
            return;
        // Each choice comes from `azar`, so the same seed repeats the same walk.
        QWidget* widget = vivos.at(azar.bounded(vivos.size()));
        if (auto* combo = qobject_cast<QComboBox*>(widget)) {
            if (combo->count())
                combo->setCurrentIndex(azar.bounded(combo->count()));
        } else if (auto* texto = qobject_cast<QLineEdit*>(widget)) {
            // Among them are no name, one without a single letter and one with a space and an
            // accent. The bound below must equal the number of names.
            static const char* const nombres[] = {"", "Molinos", "Clientes", "¿?", "Más café"};
            texto->setText(QString::fromUtf8(nombres[azar.bounded(5)]));
        } else if (auto* lista = qobject_cast<QListWidget*>(widget)) {
            if (lista->count()) {
                lista->setCurrentRow(azar.bounded(lista->count()));
                // Changing the row ticks nothing; Space toggles the box of the row just chosen.
                if (lista->inherits("ZCListBoxCheck"))
                    QTest::keyClick(lista, Qt::Key_Space);
            }
        } else if (auto* desplegable = qobject_cast<QToolButton*>(widget);
                   desplegable && desplegable->popupMode() == QToolButton::InstantPopup) {
            // A click would open the menu and wait for a choice. So the signal is sent by hand, to
            // let its receivers prepare the menu, and an action is triggered directly.
            QMenu* menu = desplegable->defaultAction()->menu();
            emit menu->aboutToShow();
            menu->actions().at(azar.bounded(menu->actions().size()))->trigger();
        } else if (auto* pestanas = qobject_cast<QTabWidget*>(widget)) {
            pestanas->setCurrentIndex(azar.bounded(pestanas->count()));
        } else if (auto* arbol = qobject_cast<QAbstractItemView*>(widget)) {
            // A QListWidget is an item view, too, so its branch has to come earlier. Here a row
            // below the first entry is chosen, or that entry itself if it has none.
            const QModelIndex raiz = arbol->model()->index(0, 0);
            const int filas = arbol->model()->rowCount(raiz);
            arbol->setCurrentIndex(filas ? arbol->model()->index(azar.bounded(filas), 0, raiz) : raiz);
        } else if (!widget->inherits("QTabBar")) {
            // The pop-up with the fields would wait for a choice.
            auto* boton = static_cast<QAbstractButton*>(widget);
            auto* herramienta = qobject_cast<QToolButton*>(boton);
            if (herramienta && herramienta->defaultAction() &&
                herramienta->defaultAction()->text() == QStringLiteral("Añadir campo"))
                return;
            if (!boton->parentWidget()->inherits("ZCEditBrowserIdiomas"))
                boton->click();
        }
    }
    // Pages that were given up go first, then the remaining events run, so the next step finds
    // just the controls that still count.
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    QCoreApplication::processEvents();
}

void tst_asistentes::Copia(const QWidget* de, QWidget* a)
{
    // Tabs are copied one by one and the whole page is left at that: a block is recognised by its
    // own class further down, which works when the tab itself is passed.
    if (const auto* pestanas = de->findChild<QTabWidget*>()) {
        for (int i = 0; i < pestanas->count(); ++i)
            Copia(pestanas->widget(i), a->findChild<QTabWidget*>()->widget(i));
        return;
    }
    // Pairs the widgets of one type by their position, which fits because both pages are of the
    // same class. A different number fails the test and leaves that type uncopied.
    const auto aPares = [&](auto* tipo, auto haz) {
        using T = std::remove_pointer_t<decltype(tipo)>;
        const QList<T*> desde = de->findChildren<T*>(), hasta = a->findChildren<T*>();
        QCOMPARE(desde.size(), hasta.size());
        for (int i = 0; i < desde.size(); ++i)
            haz(desde.at(i), hasta.at(i));
    };
    // Choices go before texts: a name that a choice proposes is overwritten by the copied text,
    // and not the other way round.
    aPares(static_cast<QComboBox*>(nullptr), [](auto* d, auto* h) { h->setCurrentIndex(d->currentIndex()); });
    aPares(static_cast<QLineEdit*>(nullptr), [](auto* d, auto* h) { h->setText(d->text()); });
    aPares(static_cast<QCheckBox*>(nullptr), [](auto* d, auto* h) { h->setChecked(d->isChecked()); });
    aPares(static_cast<QRadioButton*>(nullptr), [](auto* d, auto* h) { h->setChecked(d->isChecked()); });
    aPares(static_cast<QListWidget*>(nullptr), [](auto* d, auto* h) {
        for (int i = 0; i < d->count(); ++i) {
            // The list of the other wizard may be shorter. With 3 items here and 1 there, the
            // items 1 and 2 are appended as copies, which the list then owns. The current row is
            // set last, when it is sure to exist.
            if (i == h->count())
                h->addItem(d->item(i)->clone()); // the columns of a grid
            h->item(i)->setCheckState(d->item(i)->checkState());
        }
        h->setCurrentRow(d->currentRow());
    });
    if (const auto* campos = qobject_cast<const ZCNuevoFormularioWizardBloque*>(de)) {
        // The fields chosen for a block are kept in its model and not in widgets, so they are
        // added again one by one, in their order.
        const ZCCamposControlesModel* modelo = campos->GetModelo();
        for (int i = 0; i < modelo->GetNumCampos(); ++i)
            static_cast<ZCNuevoFormularioWizardBloque*>(a)->AddCampo(modelo->GetMapCampo(modelo->GetIndexCampo(i)),
                                                                     modelo->GetIdCampo(i));
    } else if (const auto* botones = qobject_cast<const ZCNuevoFormularioWizardBloqueBotones*>(de)) {
        auto* suyos = static_cast<ZCNuevoFormularioWizardBloqueBotones*>(a);
        // The buttons that are there already go first; otherwise the copied ones would be added to
        // them.
        while (suyos->GetModelo()->rowCount())
            suyos->OnBorrar();
        // `OnAddBoton` wants the place in the list of offers, but the model keeps the command. So
        // the seven offers are searched for the one with that command.
        for (const ZCBotonesItem& boton : botones->GetModelo()->GetBotones())
            for (int i = 0; i < 7; ++i)
                if (ZCNuevoFormularioWizardBloqueBotones::GetComandoBoton(i) == boton.nComando)
                    suyos->OnAddBoton(i);
    }
}

/// What the wizard makes, which is deleted again.
QByteArray tst_asistentes::Resultado(EMITipoMapObjeto kind, ZCBaseWizard* wizard) const
{
    // Tables and forms are made by a direct call. The table goes in front of whatever CreateTabla
    // puts into the list.
    QList<ZCMapObjeto*> objetos;
    if (kind == moTabla) {
        objetos.prepend(static_cast<ZCNuevaTablaWizard*>(wizard)->CreateTabla(objetos));
    } else if (kind == moFormulario) {
        objetos.append(static_cast<ZCNuevoFormularioWizard*>(wizard)->CreateFormulario());
    } else {
        // A grid is made by pressing the last button, and is fetched from the wizard afterwards.
        Siguiente(wizard)->click();
        objetos.append(static_cast<ZCNuevaRejillaWizard*>(wizard)->GetNewRejilla());
    }
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(QDataStream::Qt_5_4);
    for (ZCMapObjeto* objeto : qAsConst(objetos)) {
        // Empty bytes stand for "nothing was made", which the test rejects before it compares.
        if (!objeto)
            return {};
        objeto->SaveBinary(s);
    }
    // Deleted when everything has been stored, so that the second wizard finds the box as the
    // first one did. Left there, the objects of the first could change what the second makes.
    for (ZCMapObjeto* objeto : qAsConst(objetos))
        CajaDe(kind)->DeleteObjeto(objeto);
    return datos;
}

void tst_asistentes::aGridKeepsItsColumnsGoingBack()
{
    const ZCMapObjeto* rejilla = Con(moRejilla, [](ZCBaseWizard* wizard) {
        // Clicks and then removes discarded pages at once, so that `Pagina` does not find an old
        // one.
        const auto pulsa = [wizard](const QString& texto) {
            QTest::mouseClick(Boton(wizard, texto), Qt::LeftButton);
            QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        };
        auto* tabla = Pagina(wizard)->findChild<QComboBox*>();
        tabla->setCurrentIndex(tabla->findText(QStringLiteral("FACTURAS"), Qt::MatchContains));
        auto* nombre = Pagina(wizard)->findChild<QLineEdit*>();
        // The click prepares the field, and its events must run before the typing; the comparison
        // below shows that the letters replaced the proposed name and were not added to it.
        QTest::mouseClick(nombre, Qt::LeftButton);
        QCoreApplication::processEvents();
        QTest::keyClicks(nombre, QStringLiteral("Ventas")); // in the place of the proposed name
        QCOMPARE(nombre->text(), QStringLiteral("Ventas"));
        pulsa("Siguiente");
        for (QToolButton* boton : Pagina(wizard)->findChildren<QToolButton*>())
            if (boton->accessibleName() == "Añadir todos")
                boton->click();
        pulsa("Siguiente");
        auto* colores = Pagina(wizard)->findChild<QComboBox*>();
        colores->setCurrentIndex(1);
        // From the page of the colours back to the first one, then forward again: the columns must
        // still be in their list and the colour still at index 1.
        pulsa("Atrás");
        pulsa("Atrás");
        pulsa("Siguiente");
        QVERIFY(Pagina(wizard)->findChild<QListWidget*>()->count() > 0);
        pulsa("Siguiente");
        QCOMPARE(Pagina(wizard)->findChild<QComboBox*>()->currentIndex(), 1);
        pulsa("Siguiente");
        pulsa("Finalizar");
    });
    QVERIFY(rejilla && NumeroColumnasRejilla(rejilla) > 0);
    QStringList titulos;
    for (int i = 0; i < NumeroColumnasRejilla(rejilla); ++i) {
        const ZCMapObjeto* columna = GetColumnaRejilla(rejilla, i);
        // Gives texts such as "Cliente=#CLIENTE.NAME", heading and content, so a column that
        // refers to another table is seen to show its name.
        titulos << columna->GetNombre() + '=' + GetContenidoCuerpoColumna(columna).GetTexto();
        if (titulos.last().contains(".NAME"))
            QCOMPARE(GetAlineamientoHorizontalTextoCuerpo(columna), ahIzquierda);
        // Measured in the font of the heading itself: the column must be wider than its title, so
        // that this is not cut.
        const QFontMetrics letra(GetFuenteCabeceraColumna(columna).getFont());
        QVERIFY2(GetAnchoColumna(columna) > letra.horizontalAdvance(columna->GetNombre()), qPrintable(titulos.last()));
    }
    QVERIFY2(titulos.contains("Cliente=#CLIENTE.NAME"), qPrintable(titulos.join(' ')));
    QVERIFY2(titulos.contains("Estado=#ESTADO.NAME"), qPrintable(titulos.join(' '))); // of a fixed list
    m_ventana->GetUndoStack()->undo();
}

void tst_asistentes::mindsAreChanged_data() { anAcceptedWizardIsOneStep_data(); }

/// However often somebody goes back and forth: what comes out is what a new wizard makes of the last choices.
void tst_asistentes::mindsAreChanged()
{
    QFETCH(int, kind);
    const auto tipo = EMITipoMapObjeto(kind);
    const QByteArray antes = ObjetosDeCaja(CajaDe(tipo));
    // Three seeds for each kind. The messages name the seed, with which the same 150 steps can be
    // walked again.
    for (const uint semilla : Semillas(3)) {
        QRandomGenerator azar(semilla);
        const auto wizard = Nuevo(tipo, m_solucion);
        for (int paso = 0; paso < 150; ++paso)
            DaUnPaso(wizard.get(), azar);
        VeAlFinal(wizard.get());
        QVERIFY2(Boton(wizard.get(), "Finalizar"), qPrintable(QString::number(semilla)));
        QVERIFY(ObjetosDeCaja(CajaDe(tipo)) == antes); // nothing is written before

        const auto otro = Nuevo(tipo, m_solucion);
        // A second wizard goes through its pages once, in order. On each it takes over the choices
        // from the page of the same class in the first, then steps on, since later pages may
        // depend on earlier answers. It stops at "Finalizar", as pressing it is up to `Resultado`;
        // ten rounds are the limit.
        for (int i = 0; i < 10; ++i) {
            QWidget* hasta = Pagina(otro.get());
            for (const ZCWizardPage* desde : wizard->findChildren<ZCWizardPage*>())
                if (desde->metaObject() == hasta->metaObject())
                    Copia(desde, hasta);
            if (Boton(otro.get(), "Finalizar"))
                break;
            Siguiente(otro.get())->click();
        }
        // Both must stand at the same kind of page, or the choices led them along different ways
        // and the results could not be compared.
        QCOMPARE(Pagina(otro.get())->metaObject(), Pagina(wizard.get())->metaObject());
        // The order matters: the first result is made, stored and deleted before the second is
        // made in the same box.
        const QByteArray uno = Resultado(tipo, wizard.get());
        QVERIFY(!uno.isEmpty());
        QVERIFY2(uno == Resultado(tipo, otro.get()), qPrintable(QString::number(semilla)));
    }
}

QTEST_MAIN(tst_asistentes)
#include "tst_asistentes.moc"
