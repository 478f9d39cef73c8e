/*
 * Takes a main window through opening, choosing, closing and rearranging views in three layouts,
 * and checks which view is current, how they are ordered and that closed ones are freed. Ventana
 * notes each view the frame announces and lets the Vista itself decide whether it may close. Vista
 * counts its living instances in a static that the tests share, and the count is right only after
 * TerminaBorrados has run the pending deletions. The language tests work on the application object
 * made at the start, and the last of them changes the process-wide locale.
 */
#include "devgui/shell/ZCApplicationMap.h"
#include "devgui/shell/ZCMainWindowMapVision.h"
#include "tests/core/values/Semillas.h"

#include <QApplication>
#include <QHBoxLayout>
#include <QLineEdit>
#include <QMdiArea>
#include <QMdiSubWindow>
#include <QMenu>
#include <QPixmapCache>
#include <QTabBar>
#include <QTabWidget>
#include <QtTest>

#include <malloc.h>
#include <random>

#ifdef __SANITIZE_ADDRESS__
extern "C" size_t __sanitizer_get_current_allocated_bytes();
#endif

/// The frame of the main window: its views, however they stand and close.
class TestMarcoVistas : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase() { m_aplicacion = std::make_unique<ZCApplicationMap>(QStringLiteral("zPrueba")); }
    void newViewLeadsBackToTheOneBefore_data();
    void newViewLeadsBackToTheOneBefore();
    void modeChangeKeepsOrder();
    void modeChangeLeavesTheKeyboardInItsField();
    void viewMayGoWhileTheMenuIsOpen();
    void aDayInTheFrame();
    void languagesAreListedAnewInEveryCopy();
    void textsOfALanguage_data();
    void textsOfALanguage();

private:
    // Destroyed with the test object, which QTEST_MAIN declares after its QApplication, so this
    // goes while Qt's application still stands.
    std::unique_ptr<ZCApplicationMap> m_aplicacion;
};

namespace {

struct Vista : ZCViewMapVision
{
    explicit Vista(const QString& titulo)
    {
        m_szTitulo = titulo;
        setCentralWidget(new QWidget);
        ++vivas;
    }
    ~Vista() override { --vivas; }
    ZCProcesador* GetProcesadorActivo() override { return nullptr; }
    ZCProcesador* GetProcesadorInterno() override { return nullptr; }
    void Create_JS_ZMdiView() override {}

    bool rehusa = false;
    // Set by CanCloseView and cleared before each step of aDayInTheFrame, so a view that left
    // without being asked can be told.
    bool preguntada = false;
    static int vivas;
};
int Vista::vivas = 0;

// A window that can be created on its own; its views have to come from Abre, since CanCloseView
// casts each one to Vista without a check.
struct Ventana : ZCMainWindowMapVision
{
    explicit Ventana(EMIModoArranqueMarco modo) : ZCMainWindowMapVision(QStringLiteral("prueba"))
    {
        Init(modo);
        resize(800, 600);
        show();
    }
    QString GetUrlServidor() override { return {}; }
    QString GetNombreUsuario() override { return {}; }
    QString GetIdEnganche() override { return {}; }
    void OnCurrentViewChanged(ZCViewMapVision*) override {}
    void OnViewAdded(ZCViewMapVision* vista) override { anunciadas.append(vista); }
    bool CanCloseView(ZCViewMapVision* vista) override
    {
        static_cast<Vista*>(vista)->preguntada = true;
        return !static_cast<Vista*>(vista)->rehusa;
    }
    void OnViewClosed() override {}
    void addNewViewFichaAlta(ZCProcesadorFichaClient*, ZCPVControl*) override {}
    void addNewViewFichaBaja(ZCProcesadorFichaClient*, ZCPVControl*) override {}
    void addNewViewFichaModificacion(ZCProcesadorFichaClient*, ZCPVControl*) override {}

    Vista* Abre(const QString& titulo)
    {
        auto* vista = new Vista(titulo);
        AddView(vista);
        return vista;
    }
    QStringList Titulos()
    {
        QList<ZCViewMapVision*> vistas;
        GetAllViews(vistas);
        QStringList titulos;
        for (const ZCViewMapVision* vista : qAsConst(vistas))
            titulos << vista->m_szTitulo;
        return titulos;
    }
    QList<ZCViewMapVision*> anunciadas;
};

/// What the program has in use, but for what Qt has drawn and keeps within bounds.
qint64 BytesEnUso()
{
    QPixmapCache::clear();
#ifdef __SANITIZE_ADDRESS__
    return qint64(__sanitizer_get_current_allocated_bytes());
#else
    // The bytes in allocated blocks, which mallinfo2 counts in size_t where the int fields of
    // mallinfo wrap on a large heap. The result is signed, so a later, smaller reading gives a
    // negative difference.
    return qint64(mallinfo2().uordblks);
#endif
}

// Deletes what deleteLater has queued. processEvents alone does not deliver DeferredDelete while
// no event loop runs, so those events are asked for by type first; the second call handles
// whatever the deletions have posted.
void TerminaBorrados()
{
    QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
    QCoreApplication::processEvents();
}

} // namespace

void TestMarcoVistas::newViewLeadsBackToTheOneBefore_data()
{
    QTest::addColumn<int>("modo");
    QTest::newRow("tabs") << int(arrTab);
    QTest::newRow("windows") << int(arrMDI);
    QTest::newRow("one at a time") << int(arrSDI);
}

// Closing the current view goes back to the one in use before it, not to its neighbour in the
// list: with A, B and C open and A chosen, D opens and closes and A is current again. The same has
// to hold in each of the three modes.
void TestMarcoVistas::newViewLeadsBackToTheOneBefore()
{
    QFETCH(int, modo);
    Ventana ventana{EMIModoArranqueMarco(modo)};
    QVERIFY(QTest::qWaitForWindowActive(&ventana));
    Vista* a = ventana.Abre("A");
    ventana.Abre("B");
    Vista* c = ventana.Abre("C");
    QCOMPARE(ventana.GetCurrentView(), static_cast<ZCViewMapVision*>(c));
    QVERIFY(c->isVisible());
    ventana.SetCurrentView(a);
    Vista* d = ventana.Abre("D & hijos");
    ventana.closeView(d);
    QCOMPARE(ventana.GetCurrentView(), static_cast<ZCViewMapVision*>(a));
    // An order from its list, a line of it, and its invoice, which takes its place.
    Vista* pedido = ventana.Abre("Pedido");
    ventana.closeView(ventana.Abre("Línea"));
    QCOMPARE(ventana.GetCurrentView(), static_cast<ZCViewMapVision*>(pedido));
    Vista* factura = ventana.Abre("Factura");
    // Pedido goes while Factura is in front, so the way back from Factura has to pass over it and
    // reach A.
    ventana.closeView(pedido);
    ventana.closeView(factura);
    QCOMPARE(ventana.GetCurrentView(), static_cast<ZCViewMapVision*>(a));
    // Nobody is taken away from the one in which he works.
    Vista* e = ventana.Abre("E");
    ventana.closeView(ventana.GetView(1));
    QCOMPARE(ventana.GetCurrentView(), static_cast<ZCViewMapVision*>(e));
    e->rehusa = true;
    ventana.closeView(ventana.Titulos().indexOf("E"));
    QCOMPARE(ventana.GetCurrentView(), static_cast<ZCViewMapVision*>(e));
    e->rehusa = false;
    // One refusal does not stop the others from closing: A and E go, C stays.
    c->rehusa = true;
    ventana.closeAllViews();
    QCOMPARE(ventana.Titulos(), QStringList{"C"});
}

void TestMarcoVistas::modeChangeKeepsOrder()
{
    Ventana ventana(arrTab);
    for (const char* titulo : {"A", "B", "C"})
        ventana.Abre(titulo);
    ventana.SetCurrentView(ventana.GetView(0));
    ventana.anunciadas.clear();
    ventana.changeModoMarcoToMDI();
    QCOMPARE(ventana.Titulos(), (QStringList{"A", "B", "C"}));
    // A was chosen before the change, yet the last view is the one in front after it.
    QCOMPARE(ventana.GetCurrentView()->m_szTitulo, QStringLiteral("C"));
    QCOMPARE(ventana.anunciadas.size(), 3);
    QCOMPARE(ventana.property("modoMarco").toInt(), int(arrMDI));
}

void TestMarcoVistas::modeChangeLeavesTheKeyboardInItsField()
{
    Ventana ventana(arrTab);
    QVERIFY(QTest::qWaitForWindowActive(&ventana));
    ventana.Abre("A");
    auto* fila = new QHBoxLayout(ventana.Abre("B")->centralWidget());
    for (int i = 0; i < 3; ++i)
        fila->addWidget(new QLineEdit);
    // A widget added to the layout of a visible parent is shown by a queued call; until that has
    // run, the field is hidden and cannot take the focus.
    QCoreApplication::processEvents();
    QWidget* campo = fila->itemAt(1)->widget();
    campo->setFocus();
    for (const auto modo : {arrMDI, arrSDI, arrTab}) {
        ventana.changeModoMarcoTo(modo);
        QTRY_COMPARE(QApplication::focusWidget(), campo);
    }
}

void TestMarcoVistas::viewMayGoWhileTheMenuIsOpen()
{
    Ventana ventana(arrTab);
    for (const char* titulo : {"A", "B", "C"})
        ventana.Abre(titulo);
    QMenu* menu = ventana.createMenuVentana();
    // popup returns at once, where exec would wait, so a view can be closed while the menu stands
    // open.
    menu->popup({});
    const QList<QAction*> entradas = menu->actions();
    ventana.closeView(ventana.GetView(1));
    TerminaBorrados();
    // The last three entries are A, B and C. B's view is deleted by now, so its entry must do
    // nothing and C stays current; A's entry still works.
    entradas.at(entradas.size() - 2)->trigger();
    QCOMPARE(ventana.GetCurrentView()->m_szTitulo, QStringLiteral("C"));
    entradas.at(entradas.size() - 3)->trigger();
    QCOMPARE(ventana.GetCurrentView()->m_szTitulo, QStringLiteral("A"));
}

void TestMarcoVistas::aDayInTheFrame()
{
    const int pasos = EsPruebaLarga() ? 10000 : 600;
    // A fixed seed, and a plain remainder instead of a library distribution, whose results may
    // differ between implementations: the same numbers are drawn on each run and a failure can be
    // repeated.
    std::mt19937 azar(7);
    const auto uno = [&azar](int n) { return int(azar() % unsigned(n)); };
    {
        Ventana ventana(arrTab);
        QVERIFY(QTest::qWaitForWindowActive(&ventana));
        QMenu* menu = ventana.createMenuVentana();
        int abiertas = 0;
        int objetos = 0;
        qint64 bytes = 0, bytesAhora = 0;
        for (int paso = 0; paso < pasos; ++paso) {
            QList<ZCViewMapVision*> antes;
            ventana.GetAllViews(antes);
            for (ZCViewMapVision* vista : qAsConst(antes))
                static_cast<Vista*>(vista)->preguntada = false;
            ZCViewMapVision* alguna = antes.isEmpty() ? nullptr : antes.at(uno(antes.size()));
            // 0 to 3 open a view, 11 does nothing, and 8 to 10 do nothing in an empty frame. The
            // thirteenth view forces 20 on the next step, which closes all of them, so the frame
            // keeps getting empty.
            const int que = antes.size() > 12 ? 20 : uno(12);
            if (que < 4) {
                ventana.Abre(QString::number(++abiertas))->rehusa = uno(5) == 0;
            } else if (que == 4) {
                ventana.changeModoMarcoTo(EMIModoArranqueMarco(uno(3)));
            } else if (que == 5) {
                ventana.nextView();
            } else if (que == 6) {
                ventana.prevView();
            } else if (que == 7) {
                QTest::keyClick(&ventana, Qt::Key_F4, Qt::ControlModifier);
            } else if (que == 8 && alguna) {
                // The button of the tab or of the sub-window.
                if (auto* pestanas = ventana.findChild<QTabWidget*>())
                    emit pestanas->tabCloseRequested(pestanas->indexOf(alguna));
                else if (QMdiSubWindow* marco = ventana.GetMdiFrame(alguna))
                    marco->close();
            } else if (que == 9 && alguna) {
                ventana.closeView(alguna);
            } else if (que == 10 && alguna) {
                ventana.SetCurrentView(alguna);
                // Moves the first tab behind the last, as by dragging, so the order of the views
                // need no longer be that of their opening.
                if (auto* pestanas = ventana.findChild<QTabWidget*>())
                    pestanas->tabBar()->moveTab(0, pestanas->count() - 1);
            } else if (que == 20) {
                for (ZCViewMapVision* vista : qAsConst(antes))
                    static_cast<Vista*>(vista)->rehusa = false;
                ventana.closeAllViews();
            }
            QList<ZCViewMapVision*> despues;
            ventana.GetAllViews(despues);
            // Reads the views that have just left, so it has to come before TerminaBorrados
            // deletes them.
            for (ZCViewMapVision* vista : qAsConst(antes)) {
                if (!despues.contains(vista))
                    QVERIFY2(static_cast<Vista*>(vista)->preguntada, qPrintable(vista->m_szTitulo));
            }
            TerminaBorrados();
            QCOMPARE(Vista::vivas, despues.size());

            // The window menu tells the same.
            emit menu->aboutToShow();
            QStringList entradas, marcadas;
            const QList<QAction*> acciones = menu->actions();
            for (const QAction* accion : acciones) {
                if (accion->actionGroup()) {
                    // Drops what stands before the first space: "3 17" becomes "17", the title.
                    entradas << accion->text().section(' ', 1);
                    if (accion->isChecked())
                        marcadas << entradas.last();
                }
            }
            QCOMPARE(entradas, ventana.Titulos());
            if (!despues.isEmpty()) {
                QVERIFY(ventana.GetCurrentView());
                QCOMPARE(marcadas, QStringList{ventana.GetCurrentView()->m_szTitulo});
            }
            if (despues.isEmpty()) {
                const int ahora = ventana.findChildren<QObject*>().size();
                bytesAhora = BytesEnUso();
                // The first empty frame after step 100 sets both limits, once caches have had time
                // to fill; objetos also tells whether they are set. With 200 objects then, 240 are
                // allowed from there on. The limits do not move afterwards, so a small leak in
                // each round adds up and shows.
                if (paso > 100 && !objetos) {
                    objetos = ahora + 40; // the containers differ a little
                    bytes = bytesAhora;
                }
                QVERIFY2(!objetos || ahora <= objetos, qPrintable(QString::number(ahora)));
            }
        }
        constexpr qint64 MB = 1 << 20;
        // Zero if the frame was not once empty after step 100, when nothing would have been
        // measured.
        QVERIFY(bytes);
        QVERIFY2(bytesAhora - bytes <= MB, qPrintable(QString::number(bytesAhora - bytes)));
        qInfo("%lld bytes more in use after %d steps", bytesAhora - bytes, pasos);
    }
    TerminaBorrados();
    QCOMPARE(Vista::vivas, 0);
}

void TestMarcoVistas::languagesAreListedAnewInEveryCopy()
{
    m_aplicacion->LoadSettings();
    Ventana ventana(arrTab);
    QMenu* ver = ventana.createMenuVer();
    // A second call gives back the same menu, whereas the submenu of languages is made anew after
    // DuplicarSubMenusVer.
    QCOMPARE(ventana.createMenuVer(), ver);
    QMenu* primero = ventana.createMenuAndActionsIdiomas();
    ventana.DuplicarSubMenusVer();
    QMenu* segundo = ventana.createMenuAndActionsIdiomas();
    QVERIFY(primero != segundo);
    QCOMPARE(primero->actions().size(), segundo->actions().size());
    QCOMPARE(primero->actions().first(), segundo->actions().first());
    QCOMPARE(segundo->actions().size(), 4); // the system's, a line, Spanish and English
}

void TestMarcoVistas::textsOfALanguage_data()
{
    QTest::addColumn<QString>("idioma");
    QTest::addColumn<bool>("traducido");
    QTest::addColumn<QStringList>("textos");
    // The source texts themselves, so they are also what a language without a translation shows.
    // %n is replaced by the number even then, while the "(s)" stays.
    const QStringList espanol{"&Ventana", "Conexiones", "¿Eliminar 1 objeto(s)?", "Sí"};
    QTest::newRow("English") << "en_GB" << true << QStringList{"&Window", "Connections", "Delete 1 object?", "Yes"};
    QTest::newRow("nobody has translated it") << "fi_FI" << true << espanol;
    QTest::newRow("Spanish") << "es_ES" << true << espanol;
}

/// Numbers follow the language that was asked for, whatever the texts do.
void TestMarcoVistas::textsOfALanguage()
{
    QFETCH(QString, idioma);
    QFETCH(bool, traducido);
    QFETCH(QStringList, textos);
    QCOMPARE(m_aplicacion->SetCurrentLocale(QLocale(idioma), false), traducido);
    QCOMPARE(QLocale().name(), idioma);
    const auto texto = [](const char* contexto, const char* fuente, int n = -1) {
        return QCoreApplication::translate(contexto, fuente, nullptr, n);
    };
    QCOMPARE((QStringList{texto("ZCMainWindowMapVision", "&Ventana"), texto("Login", "Conexiones"),
                          texto("ZCPanelProyecto", "¿Eliminar %n objeto(s)?", 1),
                          texto("Qtitan::GridModelController", "Sí")}),
             textos);
}

QTEST_MAIN(TestMarcoVistas)
#include "tst_marco_vistas.moc"
