/*
 * Drives the main frame, its tab menu, the dialog that picks a solution and the notice of unread
 * mail as a user would, with keys, clicks and signals. Marco supplies what the frame asks of its
 * subclass and records what the frame calls back, while its Selector() turns tabs, list or combo
 * box into the same list of titles. That lets one test run over every kind of selector. The
 * application object is created before the first test and stays until the last. Modal dialogs
 * block the test, so a timer handles them from within.
 */
#include "core/protocol/ZCGestorZMailClient.h"
#include "core/protocol/ZCSitio.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/shell/ZCAbrirSolucionDlg.h"
#include "devgui/shell/ZCApplicationMap.h"
#include "devgui/shell/ZCMainWindowMapMDI.h"
#include "devgui/shell/ZCTabWidgetWidthMenuContext.h"

#include <QComboBox>
#include <QLineEdit>
#include <QListWidget>
#include <QPointer>
#include <QPushButton>
#include <QStackedWidget>
#include <QStatusBar>
#include <QTabBar>
#include <QTreeView>
#include <QtTest>

/// The frame whose views are any widgets, and the choice among the solutions that are known.
class TestMarcoSencillo : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase() { m_aplicacion = std::make_unique<ZCApplicationMap>(QStringLiteral("zPrueba")); }
    void viewsAndSelectorAgree_data();
    void viewsAndSelectorAgree();
    void withoutAPlaceForViews();
    void menuOfATab();
    void onlySolutionsCanBeChosen();
    void whoHasUnreadMailIsTold();

private:
    std::unique_ptr<ZCApplicationMap> m_aplicacion;
};

namespace {

struct Marco : ZCMainWindowMapMDI
{
    Marco() : ZCMainWindowMapMDI(QStringLiteral("prueba")) { resize(600, 400); }
    QString GetUrlServidor() override { return {}; }
    QString GetNombreUsuario() override { return {}; }
    QString GetIdEnganche() override { return {}; }
    // Counts the changes reported while the frame has its m_anadiendo mark set, that is, those
    // caused by adding a view.
    void onChangedTabMDI(int) override { alAnadir += m_anadiendo; }
    // The view held in rehusa refuses to be closed; with null, every view agrees.
    bool onPreCloseVistaMDI(int nIndex) override { return GetVistaMDI(nIndex) != rehusa; }
    void onPostCloseVistaMDI() override { ++cerradas; }

    QWidget* Abre(const QString& titulo)
    {
        // The view is a button so that a click on it can run code of its own, which the test uses
        // to let a view close itself.
        auto* vista = new QPushButton(titulo);
        AddVistaMDI(vista, {}, titulo, {});
        return vista;
    }
    /// What the selector shows, the chosen one in brackets.
    QStringList Selector() const
    {
        QStringList titulos;
        int actual = -1;
        if (auto* pestanas = findChild<QTabWidget*>()) {
            for (int i = 0; i < pestanas->count(); ++i)
                titulos << pestanas->tabText(i);
            actual = pestanas->currentIndex();
        } else if (auto* lista = findChild<QListWidget*>()) {
            for (int i = 0; i < lista->count(); ++i)
                titulos << lista->item(i)->text();
            actual = lista->currentRow();
        } else if (auto* desplegable = findChild<QComboBox*>()) {
            for (int i = 0; i < desplegable->count(); ++i)
                titulos << desplegable->itemText(i);
            actual = desplegable->currentIndex();
        }
        // With no current view the index is -1 and no title gets brackets.
        if (actual >= 0)
            titulos[actual] = '[' + titulos[actual] + ']';
        return titulos;
    }
    const QWidget* rehusa = nullptr;
    int cerradas = 0;
    int alAnadir = 0;
};

} // namespace

void TestMarcoSencillo::viewsAndSelectorAgree_data()
{
    // A negative value goes to createTabMDI(); the others are passed on to createStackedMDI().
    QTest::addColumn<int>("selector"); // -1: tabs
    QTest::addColumn<int>("opciones");
    QTest::addColumn<QPoint>("lado"); // where the selector is, seen from the views
    QTest::newRow("tabs on the left") << -1 << 0x0011 << QPoint(-1, 0);
    QTest::newRow("tabs, no way to close them") << -1 << 0x0200 << QPoint(0, -1);
    QTest::newRow("combo box below") << 0 << 0x0021 << QPoint(0, 1);
    QTest::newRow("list on the left") << 1 << 0x0011 << QPoint(-1, 0);
    QTest::newRow("icons on the right") << 2 << 0x0031 << QPoint(1, 0);
}

void TestMarcoSencillo::viewsAndSelectorAgree()
{
    QFETCH(int, selector);
    QFETCH(int, opciones);
    QFETCH(QPoint, lado);
    Marco marco;
    if (selector < 0)
        marco.createTabMDI(ushort(opciones));
    else
        marco.createStackedMDI(selector, ushort(opciones));
    marco.show();
    QVERIFY(QTest::qWaitForWindowActive(&marco));
    QWidget* a = marco.Abre("A");
    QPointer<QWidget> b = marco.Abre("B"), c = marco.Abre("C");
    QCOMPARE(marco.Selector(), (QStringList{"A", "B", "[C]"}));
    QVERIFY(c->hasFocus() && c->isVisible() && !a->isVisible());
    QVERIFY(marco.alAnadir >= 3);

    const auto* pestanas = marco.findChild<QTabBar*>();
    // With tabs the bar is measured and not the QTabWidget, because that one also contains the
    // views.
    const QWidget* otro = pestanas                          ? static_cast<const QWidget*>(pestanas)
                          : marco.findChild<QListWidget*>() ? marco.findChild<QListWidget*>()
                                                            : static_cast<QWidget*>(marco.findChild<QComboBox*>());
    const QPoint hacia = otro->mapTo(&marco, otro->rect().center()) - c->mapTo(&marco, c->rect().center());
    // The product is positive when the selector lies on the expected side. With lado (-1, 0) and a
    // selector 300 to the left of the view it is -300 * -1 = 300; the other axis is multiplied by
    // 0.
    QVERIFY(QPoint::dotProduct(hacia, lado) > 0);
    QCOMPARE(!pestanas || pestanas->tabsClosable(), !(opciones & 0x0200));

    marco.ModificaVistaMDI(b, {}, "B2");
    marco.nextVistaMDI(); // round to the first one
    QCOMPARE(marco.Selector(), (QStringList{"[A]", "B2", "C"}));
    // From the first view this key goes back round to the last one, the reverse of nextVistaMDI()
    // above.
    QTest::keyClick(&marco, Qt::Key_F5, Qt::ControlModifier);
    QCOMPARE(marco.GetCurrentVistaMDI(), c.data());

    const auto cierra = [&] {
        // The rows with this bit close with Ctrl+F4; the other one calls the method, so both ways
        // are covered.
        if (opciones & 1)
            QTest::keyClick(&marco, Qt::Key_F4, Qt::ControlModifier);
        else
            marco.closeVistaMDI();
    };
    marco.rehusa = c;
    cierra();
    QCOMPARE(marco.GetNumeroVistasMDI(), 3);
    marco.rehusa = nullptr;
    // A view may close itself: its code comes to its end.
    bool entera = false;
    // The view is closed from its own click. The pointer must still be set after closeVistaMDI(),
    // as the button has yet to return from its signal; the deletion comes later, from the event
    // loop.
    connect(static_cast<QPushButton*>(c.data()), &QPushButton::clicked, &marco, [&] {
        marco.closeVistaMDI();
        entera = c;
    });
    QTest::mouseClick(c, Qt::LeftButton);
    QVERIFY(entera);
    QTRY_VERIFY(!c);
    QCOMPARE(marco.Selector(), (QStringList{"A", "[B2]"})); // the one before the last
    marco.SetCurrentVistaMDI(a);
    cierra();
    QCOMPARE(marco.Selector(), QStringList{"[B2]"}); // the one after the first
    // The refused attempt is not counted, only C and A.
    QCOMPARE(marco.cerradas, 2);
    // Removing is not closing: the view leaves the frame alive, and the test has to delete it.
    marco.RemoveVistaMDI(b);
    QCOMPARE(marco.GetCurrentIndexMDI(), -1);
    QVERIFY(marco.Selector().isEmpty() && b);
    delete b;
}

void TestMarcoSencillo::withoutAPlaceForViews()
{
    // Neither createTabMDI() nor createStackedMDI() has been called, so there is nowhere to put a
    // view. Adding one gives -1 and the other calls must do nothing.
    Marco marco;
    QWidget vista;
    QCOMPARE(marco.AddVistaMDI(&vista, {}, "A", {}), -1);
    marco.nextVistaMDI();
    marco.closeVistaMDI();
    marco.setFontMDI(QFont());
    QCOMPARE(marco.GetNumeroVistasMDI(), 0);
    QCOMPARE(marco.GetCurrentVistaMDI(), nullptr);
}

void TestMarcoSencillo::menuOfATab()
{
    ZCTabWidgetWidthMenuContext pestanas(nullptr);
    pestanas.addTab(new QWidget, "A");
    pestanas.addTab(new QWidget, "B");
    pestanas.resize(400, 200);
    pestanas.show();
    QSignalSpy menu(&pestanas, &ZCTabWidgetWidthMenuContext::signalShowContextMenu);
    const QPoint enB = pestanas.tabBar()->tabRect(1).center();
    // The tab bar gives the position in its own coordinates; the signal must carry the index of
    // the tab and the position on the screen, and that tab becomes the current one.
    emit pestanas.tabBar()->customContextMenuRequested(enB);
    QCOMPARE(menu.size(), 1);
    QCOMPARE(menu.first().first().toInt(), 1);
    QCOMPARE(menu.first().last().toPoint(), pestanas.tabBar()->mapToGlobal(enB));
    QCOMPARE(pestanas.currentIndex(), 1);
    pestanas.onShowContextMenu(QPoint(390, 5)); // beside the tabs
    QCOMPARE(menu.size(), 1);
}

void TestMarcoSencillo::onlySolutionsCanBeChosen()
{
    // With no solution to offer, Init() says so and the dialog need not be shown.
    QVERIFY(!ZCAbrirSolucionDlg(0, nullptr).Init());
    const QString servidor = "zatp://servidor.ejemplo";
    ZCSitio cafe, te;
    for (ZCSitio* sitio : {&cafe, &te}) {
        sitio->nombre = sitio == &cafe ? "cafe" : "te";
        sitio->estilo = 0;
        sitio->servidor = servidor;
    }
    GetEstibador()->SetSitiosDelServidor(servidor, {&cafe, &te});
    QVERIFY(!ZCAbrirSolucionDlg(1, nullptr).Init()); // none is loaded

    ZCAbrirSolucionDlg dialogo(0, nullptr);
    QVERIFY(dialogo.Init());
    dialogo.show();
    auto* arbol = dialogo.findChild<QTreeView*>();
    const QPushButton* aceptar = dialogo.findChildren<QPushButton*>().first();
    const QModelIndex grupo = arbol->model()->index(0, 0);
    QCOMPARE(grupo.data().toString(), servidor);
    QCOMPARE(arbol->model()->rowCount(grupo), 2);
    // The server is a mere heading: choosing or activating it neither enables the button nor
    // closes the dialog nor sets m_pSitio.
    arbol->setCurrentIndex(grupo);
    emit arbol->activated(grupo);
    QVERIFY(dialogo.isVisible() && !aceptar->isEnabled() && !dialogo.m_pSitio);
    const QModelIndex segunda = arbol->model()->index(1, 0, grupo);
    arbol->setCurrentIndex(segunda);
    QVERIFY(aceptar->isEnabled());
    // Activating a solution accepts the dialog without the button, and m_pSitio is the second one
    // of the group.
    emit arbol->activated(segunda);
    QCOMPARE(dialogo.result(), int(QDialog::Accepted));
    QCOMPARE(dialogo.m_pSitio->nombre, QString("te"));
}

void TestMarcoSencillo::whoHasUnreadMailIsTold()
{
    Marco marco;
    new QLineEdit(&marco); // where Qt would begin
    auto* campo = new QLineEdit(&marco);
    marco.show();
    campo->setFocus();
    const auto llega = [] { GetGestorZMailClient()->SetZMailsRecibidos({new ZCZatpMail}); };
    // Null while the notice is hidden as well as when there is none, so the tests need not tell
    // the two apart.
    const auto aviso = [&marco] {
        auto* boton = marco.statusBar()->findChild<QPushButton*>();
        return boton && boton->isVisible() ? boton : nullptr;
    };
    // The click does not return until the dialog it opens is closed, so the timer does the rest
    // from inside: it turns to the given tab, lets a mail arrive and closes. A modal without tabs
    // is just closed.
    const auto mira = [&](int pestana) {
        QTimer reloj;
        connect(&reloj, &QTimer::timeout, [&llega, pestana] {
            QWidget* modal = QApplication::activeModalWidget(); // also that no server answers
            if (auto* pestanas = modal ? modal->findChild<QTabWidget*>() : nullptr) {
                pestanas->setCurrentIndex(pestana);
                llega();
            }
            if (modal)
                modal->close();
        });
        reloj.start(5);
        QTest::mouseClick(aviso(), Qt::LeftButton);
    };
    llega();
    QTRY_VERIFY(aviso());
    const QImage sobre = aviso()->icon().pixmap(16).toImage();
    // Mail that comes while the first tab is in view counts as seen, so the notice goes away.
    mira(0);
    QVERIFY(!aviso());
    QCOMPARE(marco.focusWidget(), campo); // he writes on there
    llega();
    QTRY_VERIFY(aviso());
    // In this tab the new mail is not in view, so the notice stays, with the same icon as before.
    mira(3); // what he has sent
    QVERIFY(aviso());
    QCOMPARE(aviso()->icon().pixmap(16).toImage(), sobre);
}

QTEST_MAIN(TestMarcoSencillo)
#include "tst_marco_sencillo.moc"
