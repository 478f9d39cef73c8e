/*
 * Offers three applications in ZCInstanciasSelectDlg and checks which one comes out, first with
 * the plain list and then with the QML page. The setting QmlInstances decides between the two:
 * init removes it before each test, and a test of the page sets it before it makes the dialog. The
 * dialog gives back pointers into the list that its model was handed, so that list has to outlive
 * the dialog and stay unchanged meanwhile.
 */
#include "basegui/app/ZCSettings.h"
#include "core/store/ZCInstanciaApp.h"
#include "devgui/widgets/ZCQuickWidget.h"
#include "devgui/wizards/instances/ZCInstanciaImageProvider.h"
#include "devgui/wizards/instances/ZCInstanciasSelectDlg.h"
#include "devgui/wizards/instances/ZCInstanciasSelectModelQml.h"

#include <QPushButton>
#include <QQuickItem>
#include <QTimer>
#include <QTreeView>
#include <QtTest>

/// One of several applications, chosen from the list and from the built-in page.
class tst_elegir_instancia : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void init() { ZCSettings("Login").remove("QmlInstances"); }

    void fromTheList();
    void fromThePage();
    void onlyOneIsTaken();
    void logos();

private:
    static void PonPagina() { ZCSettings("Login").setValue("QmlInstances", "qrc:/Resources/LoginQML/Instances.qml"); }

    QList<ZCInstanciaApp> m_apps;
};

void tst_elegir_instancia::initTestCase()
{
    QCoreApplication::setApplicationName("zClient");
    for (const char* nombre : {"Almacén", "Ventas", "Taller"}) {
        m_apps.append(ZCInstanciaApp());
        m_apps.last().m_nombre = QString::fromUtf8(nombre);
    }
    // One application for each case in logos(): the first has no logo, the second one that is too
    // large for the list, the third one that is small enough.
    QImage ancho(100, 50, QImage::Format_RGB32);
    ancho.fill(Qt::red);
    m_apps[1].m_logo.SetImage(ancho);
    m_apps[2].m_logo.SetImage(ancho.scaled(8, 8));
}

void tst_elegir_instancia::fromTheList()
{
    ZCInstanciasSelectDlg dialogo("Aplicaciones", nullptr);
    auto* aceptar = dialogo.findChild<QPushButton*>();
    // Without applications there is nothing to accept; as soon as the model has them, the first
    // one is chosen.
    QVERIFY(!aceptar->isEnabled() && !dialogo.GetInstancia());
    dialogo.GetModelo()->SetInstanciasApp(&m_apps);
    QVERIFY(aceptar->isEnabled());
    QCOMPARE(dialogo.GetInstancia(), &m_apps[0]);
    dialogo.show();
    // Keys go to the widget with the focus, so the window has to be active first.
    QVERIFY(QTest::qWaitForWindowActive(&dialogo));
    QTest::keyClick(dialogo.focusWidget(), Qt::Key_Down);
    QTest::keyClick(dialogo.focusWidget(), Qt::Key_Return);
    QCOMPARE(dialogo.result(), int(QDialog::Accepted));
    QCOMPARE(dialogo.GetInstancia(), &m_apps[1]);
}

/// By keys, and by mouse.
void tst_elegir_instancia::fromThePage()
{
    PonPagina();
    for (const bool raton : {false, true}) {
        ZCInstanciasSelectDlg dialogo("Aplicaciones", nullptr);
        dialogo.GetModelo()->SetInstanciasApp(&m_apps);
        auto* pagina = dialogo.findChild<ZCQuickWidget*>();
        QVERIFY(pagina);
        // exec() blocks, so the input is sent from its own event loop. The references stay valid
        // because exec() returns before this scope ends.
        QTimer::singleShot(0, &dialogo, [&] {
            auto* lista = pagina->rootObject()->findChild<QQuickItem*>("lista");
            QVERIFY(QTest::qWaitForWindowActive(&dialogo) && QTest::qWaitFor([&] { return lista->isVisible(); }));
            QVERIFY(!(dialogo.windowFlags() & Qt::FramelessWindowHint));
            if (raton) {
                // Which row lies at a third of the height depends on the page, so after a click
                // any application will do below; the End key must give the last one.
                const QPointF fila = lista->mapToScene({lista->width() / 2, lista->height() / 3});
                QTest::mouseClick(pagina, Qt::LeftButton, {}, fila.toPoint());
            } else {
                QTest::keyClick(pagina, Qt::Key_End);
                QTest::keyClick(pagina, Qt::Key_Return);
            }
            // If the input has not closed the dialog, this does, and the test fails instead of
            // waiting for ever.
            if (dialogo.isVisible())
                dialogo.reject();
        });
        QCOMPARE(dialogo.exec(), int(QDialog::Accepted));
        QVERIFY(dialogo.GetInstancia() == &m_apps[2] || raton);
        QVERIFY(dialogo.GetInstancia());
        // -1 falls back to the first application, while 3, one past the last row, gives none.
        dialogo.setInstance(-1);
        QCOMPARE(dialogo.GetInstancia(), &m_apps[0]);
        dialogo.setInstance(3);
        QVERIFY(!dialogo.GetInstancia());
    }
}

void tst_elegir_instancia::onlyOneIsTaken()
{
    PonPagina();
    const QList<ZCInstanciaApp> una = m_apps.mid(1, 1);
    ZCInstanciasSelectDlg dialogo("Aplicaciones", nullptr);
    dialogo.GetModelo()->SetInstanciasApp(&una);
    // A single application is accepted without any input. Should that not happen, the dialog is
    // rejected after five seconds and exec() returns.
    QTimer::singleShot(5000, &dialogo, &QDialog::reject);
    QCOMPARE(dialogo.exec(), int(QDialog::Accepted));
    QCOMPARE(dialogo.GetInstancia()->m_nombre, QString("Ventas"));
}

void tst_elegir_instancia::logos()
{
    ZCInstanciasSelectModel lista(nullptr);
    ZCInstanciasSelectModelQml pagina(nullptr);
    lista.SetInstanciasApp(&m_apps);
    pagina.SetInstanciasApp(&m_apps);
    const auto logo = [&](int fila) { return lista.index(fila, 0).data(Qt::DecorationRole).value<QImage>().size(); };
    QCOMPARE(logo(0), QSize(0, 0));
    // 100 x 50 is reduced to a width of 32 in proportion, hence 16 high; 8 x 8 is not enlarged.
    QCOMPARE(logo(1), QSize(32, 16));
    QCOMPARE(logo(2), QSize(8, 8));
    // The page gets an address with the row in it instead of an image, and the provider answers
    // for that row with the logo in full size. A row without a logo, or beyond the end, gives a
    // null image.
    QCOMPARE(pagina.index(1, 0).data(Qt::DecorationRole).toString(), QString("image://instance/1"));
    ZCInstanciaImageProvider fuente;
    fuente.CopiaLogos(pagina);
    QCOMPARE(fuente.requestImage("1", nullptr, {}).size(), QSize(100, 50));
    QVERIFY(fuente.requestImage("0", nullptr, {}).isNull() && fuente.requestImage("9", nullptr, {}).isNull());
}

QTEST_MAIN(tst_elegir_instancia)
#include "tst_elegir_instancia.moc"
