/*
 * Drives the main window with keys, clicks and menu actions, then checks the project, the
 * clipboard or the panels for the result. Each test builds its own Taller and reaches the window
 * and the project through it. A key goes to the widget that has the focus, so the click or the
 * opening just before it decides what is tested. Two tests also run a timer that closes dialogs,
 * since a modal dialog holds up the code that opened it.
 */
#include "basegui/models/ZCDragTreeView.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Formulario.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/explorer/objects/ZCPanelProyecto.h"
#include "devgui/process/ZCOrdenFisicoView.h"
#include "programs/zdevelop/PanelMensajes.h"
#include "tests/programs/zdevelop/Taller.h"

#include <QAction>
#include <QApplication>
#include <QClipboard>
#include <QMenu>
#include <QPushButton>
#include <QSet>
#include <QStatusBar>
#include <QTest>
#include <QTimer>

/// The keys of menus and toolbars, wherever the keyboard is.
class tst_teclas_ordenes : public QObject
{
    Q_OBJECT
private slots:
    // Qt Test runs these slots one by one, in this order; a test that is not declared here does
    // not run.
    void whatIsSelectedInAReadOnlyTextIsCopied();
    void undoInACellWithANumber();
    void aPanelFromTheMenuComesForward();
    void aScriptThatComesForwardIsWrittenIn();
    void aPanelsMenuCopies();
    void deleteInAPanelSparesTheWindowBeside();
    void noKeyDoesHarmAnywhere();
};

/// Nothing was typed there: the last change comes back.
void tst_teclas_ordenes::undoInACellWithANumber()
{
    Taller taller;
    const ZCMapObjeto* cliente = Taller::Busca(taller.GetAplicacion(), {{moFormulario, "CLIENTE"}});
    // The text is kept, not the object: cliente points to the live one, whose name the edit
    // changes.
    const QString antes = cliente->GetNombre();
    taller.Senala(cliente);
    QVERIFY(taller.Escribe(pcNombre, QStringLiteral("Otro")));
    QCOMPARE(cliente->GetNombre(), QStringLiteral("Otro"));
    // The click leaves the cell of the name, so Ctrl+Z arrives while another cell is in use and
    // must still reach the change of the name.
    QVERIFY(taller.PulsaPropiedad(int(Formulario_Ancho)));
    Taller::Tecla(Qt::CTRL + Qt::Key_Z);
    QCOMPARE(cliente->GetNombre(), antes);
}

void tst_teclas_ordenes::aPanelFromTheMenuComesForward()
{
    Taller taller;
    for (const char* nombre : {"Errores", "Buscar", "Dónde se usa"}) {
        auto* panel = taller.GetVentana().findChild<QDockWidget*>(QString::fromUtf8(nombre));
        panel->toggleViewAction()->trigger();
        // A panel hidden behind another has an empty visible region, so being open is not enough.
        // The wait leaves time for the layout, and the name tells which panel failed.
        QTRY_VERIFY2(!panel->visibleRegion().isEmpty(), nombre);
    }
}

void tst_teclas_ordenes::aScriptThatComesForwardIsWrittenIn()
{
    Taller taller;
    ZCMapObjeto* manejador =
        Taller::Busca(taller.GetAplicacion(), {{moFormulario, "CLIENTE"}, {moEventoSlot, "AJUSTA_NIF"}});
    // The second round opens the same script again. Its letter must land behind the first: a caret
    // back at the start would give "ba", and keys that went elsewhere would leave a letter out.
    for (const char* letra : {"a", "b"}) {
        taller.Senala(manejador->GetObjetoPadre());
        taller.GetVentana().Abre(manejador);
        Taller::Teclea(QLatin1String(letra));
        taller.VeAInicio();
    }
    QVERIFY(GetFileScriptEventoSlot(manejador).startsWith(QLatin1String("ab")));
}

void tst_teclas_ordenes::whatIsSelectedInAReadOnlyTextIsCopied()
{
    Taller taller;
    SendMensajeError(QStringLiteral("Un mensaje"));
    auto* mensajes = taller.GetVentana().findChild<PanelMensajes*>();
    QVERIFY(!mensajes->isVisible());
    QTest::mouseClick(taller.GetVentana().statusBar()->findChild<QPushButton*>(), Qt::LeftButton);
    // A text widget gets its mouse events through its viewport, so the click goes there, while the
    // focus ends on the widget itself.
    QTest::mouseClick(mensajes->viewport(), Qt::LeftButton, {}, QPoint(20, 5));
    QCOMPARE(QApplication::focusWidget(), mensajes);
    Taller::Tecla(Qt::CTRL + Qt::Key_A);
    for (const bool porMenu : {false, true}) {
        // Each round starts from another text, so the menu cannot pass on what the key copied
        // before it.
        QApplication::clipboard()->setText(QStringLiteral("nada"));
        if (porMenu)
            taller.GetOrden("Copiar")->trigger();
        else
            Taller::Tecla(Qt::CTRL + Qt::Key_C);
        QVERIFY(QApplication::clipboard()->text().endsWith(QLatin1String("Un mensaje")));
    }
    Taller::Tecla(Qt::CTRL + Qt::Key_V);
    QVERIFY(mensajes->toPlainText().endsWith(QLatin1String("Un mensaje")));
}

/// What was copied there can be pasted at once.
void tst_teclas_ordenes::aPanelsMenuCopies()
{
    Taller taller;
    // With an empty clipboard, only the copy made below can give Pegar something to paste.
    QApplication::clipboard()->clear();
    const ZCMapObjeto* ajustes = Taller::Busca(taller.GetAplicacion(), {{moMenu, "AJUSTES"}});
    taller.Senala(ajustes);
    const int antes = taller.GetAplicacion()->GetNumeroObjetos(moMenu);
    // Behind the text is its key, as it is called here.
    const auto pulsa = [&](const char* orden) {
        // For "Copiar\tCtrl+C" the part before the tab is "Copiar". The return stops at the first
        // enabled match, so an order runs once; without a match nothing happens and the counts
        // below tell.
        for (QAction* accion : taller.EnPanel<ZCPanelProyecto>("Objetos")->findChildren<QAction*>())
            if (accion->text().section(QLatin1Char('\t'), 0, 0) == QLatin1String(orden) && accion->isEnabled())
                return accion->trigger();
    };
    pulsa("Copiar");
    // Pending events run first, so that Pegar can learn of the new clipboard; pulsa passes over an
    // action that is still disabled.
    QCoreApplication::processEvents();
    pulsa("Pegar");
    QCOMPARE(taller.GetAplicacion()->GetNumeroObjetos(moMenu), antes + 1);
    pulsa("Cortar");
    QCOMPARE(taller.GetAplicacion()->GetNumeroObjetos(moMenu), antes);
}

void tst_teclas_ordenes::deleteInAPanelSparesTheWindowBeside()
{
    Taller taller;
    const ZCMapObjeto* ajustes = Taller::Busca(taller.GetAplicacion(), {{moMenu, "AJUSTES"}});
    taller.Abre(ajustes);
    const int entradas = ajustes->GetNumeroObjetos(moLanzadorAction);
    QTimer persona; // is asked whether to delete a folder
    connect(&persona, &QTimer::timeout, [] {
        if (QWidget* dialogo = QApplication::activeModalWidget())
            dialogo->close();
    });
    // It has to run before the first Delete: its ticks still arrive in the event loop of an open
    // dialog, and without them the key press would not return.
    persona.start(5);
    auto* elegidas = taller.GetVentana().GetCurrentVistaMDI()->findChild<ZCOrdenFisicoView*>();
    // Selects an entry in the window, moves to the panel with a click and presses Delete there.
    // The entry stays behind as the one that would be lost if the key went to the window, so the
    // count returned must not change.
    const auto supr = [&](QAbstractItemView* arbol) {
        Taller::Pulsa(elegidas, elegidas->model()->index(0, 0));
        Taller::Pulsa(arbol, arbol->model()->index(0, 0));
        for (int i = 0; i < 3; ++i)
            Taller::Tecla(Qt::Key_Delete);
        QTest::qWait(150); // a button stays down for a moment
        return ajustes->GetNumeroObjetos(moLanzadorAction);
    };
    QCOMPARE(supr(taller.EnPanel<QTreeView>("Proyectos")), entradas);
    QCOMPARE(supr(taller.EnPanel<ZCDragTreeView>("Objetos")), entradas);
    // The counter-check: with the focus in the list itself the same key does take one entry away,
    // so the equal counts above are not due to a dead key.
    Taller::Pulsa(elegidas, elegidas->model()->index(0, 0));
    Taller::Tecla(Qt::Key_Delete);
    QTRY_COMPARE(ajustes->GetNumeroObjetos(moLanzadorAction), entradas - 1);
}

void tst_teclas_ordenes::noKeyDoesHarmAnywhere()
{
    Taller taller;
    ZCMainWindowDevelop& ventana = taller.GetVentana();
    QSet<int> teclas;
    // Only shortcuts of a single stroke are gathered, as key and modifiers in one int. The set
    // keeps a key shared by several actions once. Salir is left out, as quitting would end the
    // round.
    for (const QAction* accion : ventana.findChildren<QAction*>())
        for (const QKeySequence& tecla : accion->shortcuts())
            if (tecla.count() == 1 && accion->text() != QLatin1String("Salir"))
                teclas.insert(tecla[0]);
    // Guards against a round that presses next to nothing because the shortcuts were not found.
    QVERIFY(teclas.contains(Qt::CTRL + Qt::Key_C) && teclas.size() > 15);
    // What a command asks is not the matter here.
    QTimer persona;
    connect(&persona, &QTimer::timeout, [] {
        // One thing is closed per tick, a popup before a dialog; whatever is still open waits for
        // the next tick.
        if (QWidget* abierto = QApplication::activePopupWidget())
            abierto->close();
        else if (QWidget* dialogo = QApplication::activeModalWidget())
            dialogo->close();
    });
    persona.start(5);
    const auto prueba = [&] {
        // A key may destroy widgets of this list. A QPointer then turns null, and the inner loop
        // gives up that place.
        QList<QPointer<QWidget>> lugares{&ventana};
        for (QWidget* widget : ventana.findChildren<QWidget*>())
            if (widget->focusPolicy() & Qt::ClickFocus)
                lugares.append(widget);
        for (const QPointer<QWidget>& lugar : qAsConst(lugares))
            for (const int tecla : qAsConst(teclas)) {
                if (!lugar)
                    break;
                // The focus is set again for each key, since the one before may have moved it.
                lugar->setFocus();
                Taller::Tecla(tecla);
            }
    };
    // Nothing is compared after a round: the test is passed by getting through all of them.
    prueba(); // nothing but the start page
    for (QDockWidget* panel : ventana.findChildren<QDockWidget*>()) {
        panel->show();
        panel->raise();
        // The panel has to be laid out before prueba looks for widgets. It searches anew on each
        // call, so panels opened earlier are tried again beside the new one.
        QCoreApplication::processEvents();
        prueba();
    }
}

// Supplies main with a QApplication, which widgets and clipboard need. The moc file follows
// because the class with Q_OBJECT is declared in this source file.
QTEST_MAIN(tst_teclas_ordenes)
#include "tst_teclas_ordenes.moc"
