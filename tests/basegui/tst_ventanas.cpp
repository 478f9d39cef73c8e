/*
 * Tests the windows of the library as a user meets them: dialogs, message boxes, the main window,
 * the wizards and actions with a popup. Most tests show a real window, send it keys, clicks or
 * wheel turns, and look at focus, size, visibility or result. Those on size, style and panels save
 * through one object and read back through another or after a change, so the stored settings are
 * the state that links the two steps. Dialogo, Pagina and AsistenteSimple are the smallest
 * subclasses that make the base classes work, and Boton finds their buttons by caption.
 */
#include "basegui/app/ZCAccesible.h"
#include "basegui/app/ZCAction.h"
#include "basegui/app/ZCApplication.h"
#include "basegui/app/ZCComplexWizard.h"
#include "basegui/app/ZCMainWindow.h"
#include "basegui/app/ZCSettingsMainWindow.h"
#include "basegui/app/ZCSimpleWizard.h"
#include "basegui/app/ZCWizardPage.h"
#include "tests/basegui/RuedaDelRaton.h"

#include <QCheckBox>
#include <QComboBox>
#include <QDockWidget>
#include <QGridLayout>
#include <QLabel>
#include <QLineEdit>
#include <QMenu>
#include <QMessageBox>
#include <QProgressBar>
#include <QPushButton>
#include <QScreen>
#include <QScrollArea>
#include <QScrollBar>
#include <QSpinBox>
#include <QStyleFactory>
#include <QToolBar>
#include <QTreeWidget>
#include <QVBoxLayout>
#include <QtTest>

namespace {
class Dialogo : public ZCDialog
{
public:
    Dialogo() : ZCDialog(QStringLiteral("Prueba"), nullptr, QStringLiteral("Prueba"))
    {
        AseguraMainLayout()->addWidget(new QLineEdit);
        AddBotonesAceptarCancelar();
        // Goes into the row that AddBotonesAceptarCancelar has just filled, at index 0, ahead of
        // its buttons. Return must still accept the dialog with this extra widget there.
        m_pLayoutBotones->insertWidget(0, new QCheckBox(QStringLiteral("Ver todo")));
        // Comes last, when the content is in place; unDialogoVuelveASuTamano expects the stored
        // size right after construction, before show.
        LoadSettings();
    }
};

// A page that writes down the calls the wizard makes, in order. It counts as complete once its
// field has text, and that text also chooses the page that follows.
class Pagina : public ZCWizardPage
{
public:
    Pagina(QWidget* wizard, bool esUltima) : ZCWizardPage(wizard), m_ultima(esUltima)
    {
        auto* layout = new QVBoxLayout(this);
        layout->addWidget(m_texto = new QLineEdit);
        // Passes each edit on to the wizard, which has to enable or disable its Next button while
        // the user types.
        connect(m_texto, &QLineEdit::textChanged, this, &ZCWizardPage::completeStateChanged);
    }

    void resetPage() override { m_llamadas << QStringLiteral("reset"); }
    void onActivatedPage() override { m_llamadas << QStringLiteral("activada"); }
    void onPostActivatedPage() override
    {
        // Records whether the page is already on the screen, since this call must come after the
        // page is shown and not merely after it is chosen.
        m_llamadas << (isVisible() ? QStringLiteral("visible") : QStringLiteral("oculta"));
    }
    bool isLastPage() override { return m_ultima; }
    bool isComplete() override { return !m_texto->text().isEmpty(); }

    ZCWizardPage* nextPage() override
    {
        m_llamadas << QStringLiteral("siguiente");
        // The word "corto" jumps straight to m_final and any other text leads to m_medio. The call
        // is logged so that a test can count how often the wizard asks.
        return m_texto->text() == QLatin1String("corto") ? m_final : m_medio;
    }

    QLineEdit* m_texto;
    QStringList m_llamadas;
    ZCWizardPage* m_medio = nullptr;
    ZCWizardPage* m_final = nullptr;
    bool m_ultima;
};

// Compares captions without the mnemonic sign, so "&Finalizar" is found as "Finalizar"; text()
// returns a copy, and the button keeps its sign. Gives null when no button has that caption now.
// The wizards rename their Next button on the last page, so tests keep its pointer instead of
// looking it up again.
QPushButton* Boton(QWidget* ventana, const QString& texto)
{
    const auto todos = ventana->findChildren<QPushButton*>();
    for (QPushButton* pulsador : todos) {
        if (pulsador->text().remove(QLatin1Char('&')) == texto)
            return pulsador;
    }
    return nullptr;
}

class AsistenteSimple : public ZCSimpleWizard
{
public:
    AsistenteSimple() : ZCSimpleWizard(nullptr) { setNumPages(2); }
    const QList<QWidget*>& Hechas() const { return m_paginas; }

protected:
    QWidget* createPage(int cual) override
    {
        auto* pagina = cual < 2 ? new QLabel(QString::number(cual)) : nullptr;
        if (cual == 1)
            pagina->setMinimumHeight(300);
        return pagina;
    }
};
} // namespace

class tst_ventanas : public QObject
{
    Q_OBJECT

private slots:
    void unArgumentoDaLoQueSigueAlInterruptor()
    {
        QString valor;
        QVERIFY(ZCApplication::CheckArg(QStringLiteral("/locale="), QStringLiteral("/locale=es_ES"), valor));
        QCOMPARE(valor, QStringLiteral("es_ES"));
        QVERIFY(ZCApplication::CheckArg(QStringLiteral("/locale="), QStringLiteral("/locale="), valor));
        // A switch with nothing after it is still a match, and its value is empty but not null.
        // Without the leading slash there is no match.
        QVERIFY(valor.isEmpty() && !valor.isNull());
        QVERIFY(!ZCApplication::CheckArg(QStringLiteral("/locale="), QStringLiteral("locale=x"), valor));
    }

    void unDialogoNoCortaSuTitulo()
    {
        const ZCApplication app(QStringLiteral("prueba"));
        // A plain QDialog, with no class of the library in it: with a ZCApplication alive it must
        // still be widened on show, from 50 pixels to more than its title takes.
        QDialog dialogo;
        dialogo.setWindowTitle(QStringLiteral("Una lista para cada valor de uno de sus campos"));
        dialogo.resize(50, 50);
        dialogo.show();
        QVERIFY(dialogo.width() > dialogo.fontMetrics().horizontalAdvance(dialogo.windowTitle()));
    }

    void unMensajeLargoTieneFinYBotones()
    {
        const ZCApplication app(QStringLiteral("prueba"));
        QStringList lineas;
        // Sixty lines make the text taller than the room the box gives it, so that it has to
        // scroll.
        for (int i = 1; i <= 60; ++i)
            lineas << QStringLiteral("La factura %1 está sin cobrar").arg(i);
        QMessageBox mensaje(QMessageBox::Information, QStringLiteral("Facturas"), lineas.join('\n'), QMessageBox::Ok);
        mensaje.show();
        QVERIFY(QTest::qWaitForWindowExposed(&mensaje));
        const QRect sitio = mensaje.screen()->availableGeometry(); // it is placed there in its whole height
        QVERIFY(sitio.contains(mensaje.geometry()) && mensaje.height() > sitio.height() / 2);
        auto* marco = mensaje.findChild<QScrollArea*>();
        // The text scrolls down but never sideways: a range above 0 on the vertical bar and 0 on
        // the horizontal one.
        QVERIFY(marco && marco->verticalScrollBar()->maximum() > 0 && !marco->horizontalScrollBar()->maximum());
        marco->verticalScrollBar()->setValue(marco->verticalScrollBar()->maximum());
        const QWidget* texto = marco->widget();
        const QPoint fin = texto->mapTo(&mensaje, texto->rect().bottomLeft());
        // Once scrolled to the end, the bottom of the text must lie inside the frame, with one
        // pixel of tolerance; otherwise the last lines could not be reached.
        QVERIFY(fin.y() <= marco->geometry().bottom() + 1);
        QVERIFY(mensaje.button(QMessageBox::Ok)->geometry().top() >= 0 &&
                mensaje.rect().contains(mensaje.button(QMessageBox::Ok)->mapTo(&mensaje, QPoint())));
    }

    void laRuedaDejaElTecladoDondeSeEscribe()
    {
        const ZCApplication app(QStringLiteral("prueba"));
        QDialog dialogo;
        auto* layout = new QVBoxLayout(&dialogo);
        auto* texto = new QLineEdit;
        layout->addWidget(texto);
        auto* lista = new QComboBox;
        lista->addItems({QStringLiteral("Nombre"), QStringLiteral("Palabras")});
        const QVector<QWidget*> otros{lista, new QSpinBox};
        for (QWidget* otro : otros)
            layout->addWidget(otro);
        dialogo.show();
        QVERIFY(QTest::qWaitForWindowActive(&dialogo));
        texto->setFocus();
        for (const QWidget* otro : otros) {
            // The wheel turns over a widget that does not have the focus. The key then goes to the
            // window and not to a widget, so it lands wherever the focus really is.
            GiraRueda(otro, -1);
            QTest::keyClick(dialogo.windowHandle(), Qt::Key_P);
        }
        QCOMPARE(texto->text(), QStringLiteral("pp"));
        // Had the combo box taken the wheel or the letter P, it would have moved to "Palabras",
        // index 1.
        QCOMPARE(lista->currentIndex(), 0);
    }

    void elNombreDeUnCampoLlevaAEl()
    {
        const ZCApplication app(QStringLiteral("prueba"));
        QDialog dialogo;
        auto* campos = new QGridLayout(&dialogo);
        auto* usuario = new QLineEdit(QStringLiteral("ana"));
        auto* clave = new QLineEdit(QStringLiteral("vieja"));
        PonCampo(campos, 0, QStringLiteral("Usuario"), usuario);
        PonCampo(campos, 1, QStringLiteral("Contraseña"), clave);
        dialogo.show();
        QVERIFY(QTest::qWaitForWindowActive(&dialogo));
        for (const char letra : {'a', 'b'}) { // the second time people go on
            // Clicks the label in column 0, not the field; the click goes through the window,
            // which finds the widget under it. The first click must select the old text, so that
            // "a" replaces "vieja". The second must leave text and cursor alone, so that "b"
            // follows and gives "ab", not "b".
            QTest::mouseClick(dialogo.windowHandle(), Qt::LeftButton, {},
                              campos->itemAtPosition(1, 0)->geometry().center());
            QTest::keyClick(dialogo.windowHandle(), letra);
        }
        QCOMPARE(clave->text(), QStringLiteral("ab"));
        QCOMPARE(usuario->text(), QStringLiteral("ana"));
    }

    void elMenuDeEstilosCambiaYRecuerdaElEstilo()
    {
        ZCApplication app(QStringLiteral("prueba"));
        ZCMainWindow ventana(QStringLiteral("prueba"));
        QCOMPARE(GetApplication(), &app);
        QCOMPARE(GetMainWindow(), &ventana);
        // Asking twice must give the same menu, not a second one.
        QCOMPARE(ventana.createMenuVer(), ventana.createMenuVer());
        QString estilo;
        // Chooses a style as the user does, by triggering the menu entry with that caption; this
        // is the way that also stores the choice.
        const auto elige = [&ventana](const QString& texto) {
            const auto acciones = ventana.GetMenuEstilos()->actions();
            for (QAction* action : acciones) {
                if (action->text() == texto)
                    action->trigger();
            }
        };
        elige(QStringLiteral("Windows"));
        app.GetNombreCurrentEstilo(estilo);
        QCOMPARE(estilo, QStringLiteral("Windows"));
        QVERIFY(!app.SetCurrentEstilo(QStringLiteral("no such style"), false));

        // With false the style changes for now but is not stored, so LoadSettings must bring back
        // "Windows", the last choice from the menu, and not "Fusion".
        app.SetCurrentEstilo(QStringLiteral("Fusion"), false);
        app.LoadSettings();
        app.GetNombreCurrentEstilo(estilo);
        QCOMPARE(estilo, QStringLiteral("Windows"));
        // Following the system is a choice of its own and must survive a reload too, not turn into
        // the name of some style.
        elige(app.GetTextoEstiloSistema());
        QVERIFY(app.EsEstiloSistema());
        app.LoadSettings();
        QVERIFY(app.EsEstiloSistema());
    }

    void unDialogoVuelveASuTamano()
    {
        // An odd amount above the minimum, so the layout cannot arrive at this size by chance;
        // finding it again means that it was stored.
        const QSize tamano = Dialogo().minimumSizeHint() + QSize(133, 111);
        {
            Dialogo dialogo;
            dialogo.show();
            dialogo.resize(tamano);
            QTest::keyClick(&dialogo, Qt::Key_Return);
            QCOMPARE(dialogo.result(), int(QDialog::Accepted));
        }
        Dialogo dialogo;
        QCOMPARE(dialogo.size(), tamano);
        dialogo.show();
        QTest::keyClick(&dialogo, Qt::Key_Escape);
        QCOMPARE(dialogo.result(), int(QDialog::Rejected));
    }

    void unaVentanaRecuerdaSusPaneles()
    {
        const auto crea = [] {
            auto ventana = std::make_unique<QMainWindow>();
            auto* dock = new QDockWidget(ventana.get());
            // QMainWindow saves and restores a dock by its object name; without one its place
            // would be lost.
            dock->setObjectName(QStringLiteral("panel"));
            ventana->addDockWidget(Qt::LeftDockWidgetArea, dock);
            return ventana;
        };
        auto ventana = crea();
        // Moves the panel to the side where crea does not put it, so that a panel found on the
        // right can come from the settings alone.
        ventana->addDockWidget(Qt::RightDockWidgetArea, ventana->findChild<QDockWidget*>());
        ZCSettingsMainWindow(QStringLiteral("Ventana")).SaveSettings(ventana.get(), 4);
        const auto lugar = [](QMainWindow* p) { return p->dockWidgetArea(p->findChild<QDockWidget*>()); };
        auto otraVersion = crea();
        // The state was saved as version 4; asking for 5 must ignore it and leave the panel on the
        // left.
        ZCSettingsMainWindow(QStringLiteral("Ventana")).LoadSettings(otraVersion.get(), 5, true);
        QCOMPARE(lugar(otraVersion.get()), Qt::LeftDockWidgetArea);
        auto misma = crea();
        ZCSettingsMainWindow(QStringLiteral("Ventana")).LoadSettings(misma.get(), 4, true);
        QCOMPARE(lugar(misma.get()), Qt::RightDockWidgetArea);
    }

    void elProgresoSeVeMientrasDura()
    {
        ZCMainWindow ventana(QStringLiteral("prueba"));
        ventana.show();
        // A value that arrives before InitProgressBar must do no harm.
        ventana.setValueProgressBar(5);
        ventana.InitProgressBar(QStringLiteral("Leyendo"), QString());
        ventana.setValueProgressBar(40);
        auto* barra = ventana.findChild<QProgressBar*>();
        QVERIFY(barra->isVisible());
        QCOMPARE(barra->value(), 40);
        ventana.EndProgressBar();
        // The same pointer is used after the end, so the bar has to be hidden and not deleted.
        QVERIFY(!barra->isVisible());
    }

    void elAsistenteVaPorDondeDicenSusPaginas()
    {
        ZCComplexWizard asistente(nullptr);
        // Declared after the wizard and so destroyed before it. In the other order the wizard
        // would delete, as its children, pages that live on the stack.
        Pagina primera(&asistente, false), media(&asistente, false), ultima(&asistente, true);
        primera.m_medio = &media;
        primera.m_final = &ultima;
        media.m_medio = &ultima;
        asistente.setFirstPage(&primera);
        asistente.show();
        asistente.activateWindow();
        QVERIFY(QTest::qWaitForWindowActive(&asistente));
        // Waits for the log to fill, because the last call may come from the event loop after the
        // window is shown.
        QTRY_COMPARE(primera.m_llamadas, (QStringList{"reset", "activada", "visible"}));
        QPushButton* siguiente = Boton(&asistente, QStringLiteral("Siguiente"));
        QVERIFY(!siguiente->isEnabled());

        // By the keyboard alone: the first field has the focus, Enter goes on.
        QCOMPARE(QApplication::focusWidget(), primera.m_texto);
        QTest::keyClicks(QApplication::focusWidget(), QStringLiteral("largo"));
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Return);
        QVERIFY(media.isVisible());
        QTest::keyClicks(QApplication::focusWidget(), QStringLiteral("x"));
        // Hiding the button, renaming it and showing it again must not cost it the Enter key,
        // which the next press relies on.
        asistente.SetVisibleBotonNext(false);
        asistente.SetTextoBotonNext(QStringLiteral("Instalar"));
        asistente.SetVisibleBotonNext(true);
        QTest::keyClick(QApplication::focusWidget(), Qt::Key_Return);
        QVERIFY(ultima.isVisible());
        // On the last page the wizard's own caption replaces the "Instalar" set before.
        QCOMPARE(siguiente->text(), QStringLiteral("&Finalizar"));

        // Back the same way, then the short one.
        Boton(&asistente, QStringLiteral("Atrás"))->click();
        QVERIFY(media.isVisible());
        Boton(&asistente, QStringLiteral("Atrás"))->click();
        QVERIFY(primera.isVisible());
        QVERIFY(!Boton(&asistente, QStringLiteral("Atrás"))->isEnabled());
        primera.m_texto->setText(QStringLiteral("corto"));
        siguiente->click();
        QVERIFY(ultima.isVisible());
        // Once for "largo" and once for "corto": the wizard asks for the next page when it goes
        // there, not each time it refreshes its buttons.
        QCOMPARE(primera.m_llamadas.count(QStringLiteral("siguiente")), 2);

        // A double click turns one page, and people write there.
        Boton(&asistente, QStringLiteral("Atrás"))->click();
        primera.m_texto->setText(QStringLiteral("largo"));
        // The middle page still holds its "x" and is complete, so its Next button is enabled; the
        // second click of the pair would turn that page too if it were let through.
        QTest::mouseDClick(asistente.windowHandle(), Qt::LeftButton, {},
                           siguiente->mapTo(&asistente, siguiente->rect().center()));
        QCOMPARE(QApplication::focusWidget(), media.m_texto);
        siguiente->click();
        // The last page needs text as well, or its button would stay disabled and the click below
        // would do nothing.
        ultima.m_texto->setText(QStringLiteral("y"));
        siguiente->click();
        QCOMPARE(asistente.result(), int(QDialog::Accepted));
        QVERIFY(!asistente.isVisible());
    }

    void elAsistenteSimpleHaceSusPaginasAlLlegar()
    {
        AsistenteSimple asistente;
        asistente.show();
        // Only the first page exists on show; the second is made when Next reaches it, and going
        // back drops it again.
        QCOMPARE(asistente.Hechas().size(), 1);
        QPushButton* siguiente = Boton(&asistente, QStringLiteral("Siguiente"));
        siguiente->click();
        QCOMPARE(static_cast<QLabel*>(asistente.Hechas().last())->text(), QStringLiteral("1"));
        QVERIFY(asistente.height() > 300); // at once, to stay on the screen
        QCOMPARE(siguiente->text(), QStringLiteral("&Finalizar"));
        Boton(&asistente, QStringLiteral("Atrás"))->click();
        QCOMPARE(asistente.Hechas().size(), 1);
        // From the first page the pair could both open the last page and finish the wizard; it
        // must do no more than the first.
        QTest::mouseDClick(asistente.windowHandle(), Qt::LeftButton, {},
                           siguiente->mapTo(&asistente, siguiente->rect().center()));
        QCOMPARE(asistente.Hechas().size(), 2);
        QVERIFY(asistente.isVisible()); // the last page, which nobody has read yet
        Boton(&asistente, QStringLiteral("Atrás"))->click();
        siguiente->click();
        siguiente->click();
        QCOMPARE(asistente.result(), int(QDialog::Accepted));
    }

    void unaAccionAbreSuPopupBajoSuBoton()
    {
        QMainWindow ventana;
        QToolBar* toolBar = ventana.addToolBar(QString());
        auto* action = new ZCAction(QStringLiteral("&Añadir..."), &ventana);
        action->SetShortcut(QKeySequence(QStringLiteral("Ctrl+N")), Qt::WidgetWithChildrenShortcut, true);
        // The tooltip is made from the caption without its mnemonic sign and dots, with the
        // shortcut in brackets.
        QCOMPARE(action->toolTip(), QStringLiteral("Añadir (Ctrl+N)"));
        toolBar->addAction(action);
        auto* popup = new QLabel(QStringLiteral("tablas"), &ventana);
        action->SetWidgetPopup(popup, toolBar);
        ventana.show();
        QVERIFY(!popup->isVisible());
        action->trigger();
        QVERIFY(popup->isVisible());
        const QWidget* pulsador = toolBar->widgetForAction(action);
        // The popup's geometry is compared with screen coordinates, which fits because it is a
        // window of its own by now, although it was created as a child of the main window.
        QVERIFY(popup->geometry().top() >= pulsador->mapToGlobal(QPoint(0, pulsador->height())).y());
        action->trigger();
        QVERIFY(!popup->isVisible());
    }

    void unArbolComoPopupSeCierra()
    {
        QMainWindow ventana;
        ventana.resize(400, 300);
        QToolBar* toolBar = ventana.addToolBar(QString());
        auto* action = new ZCAction(QStringLiteral("Añadir"), &ventana);
        toolBar->addAction(action);
        auto* arbol = new QTreeWidget(&ventana);
        action->SetWidgetPopup(arbol, toolBar);
        ventana.show();
        QVERIFY(QTest::qWaitForWindowExposed(&ventana));
        action->trigger();
        QVERIFY(arbol->isVisible());
        QTest::keyClick(arbol, Qt::Key_Escape);
        QVERIFY(!arbol->isVisible());

        // The window system gives the press to the window; its button must not open the tree again.
        const QWidget* pulsador = toolBar->widgetForAction(action);
        const QPoint boton = pulsador->mapTo(&ventana, pulsador->rect().center());
        // The tree is closed when the loop starts: the first click opens it, the second closes it
        // and the third opens it again. It is left open for the check after the loop.
        for (const bool abierto : {true, false, true}) {
            QTest::mouseClick(ventana.windowHandle(), Qt::LeftButton, Qt::NoModifier, boton);
            QCoreApplication::processEvents();
            QCOMPARE(arbol->isVisible(), abierto);
        }
        // A point near the bottom right corner of the 400 x 300 window, away from the tool bar: a
        // press outside closes the tree.
        QTest::mouseClick(ventana.windowHandle(), Qt::LeftButton, Qt::NoModifier, QPoint(390, 290));
        QVERIFY(!arbol->isVisible());
    }
};

// This main creates the QApplication before the tests run; the ZCApplication objects above are
// locals that live beside it for one test each.
QTEST_MAIN(tst_ventanas)
#include "tst_ventanas.moc"
