/*
 * Drives the client's main window against a real server with simulated clicks and keys, then
 * checks what the window shows and, in places, what a newly read record holds. One application,
 * server, session and window serve all the tests, so what one test stores is still there for those
 * after it. A test that opens the customer list closes it again, except the last, which closes the
 * whole window. Dialogs hold up the call that opens them, so their answers are set up beforehand
 * on timers that run while the dialog waits.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/dialogs/ZCEsquemaRunControl.h"
#include "clientgui/runner/dialogs/ZCEsquemaRunDlg.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/records/ZCTabladir.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"
#include "devgui/shell/ZCDlgServerConnect.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/devgui/wizards/Manos.h"

#include <QApplication>
#include <QGraphicsView>
#include <QLineEdit>
#include <QListWidget>
#include <QMenuBar>
#include <QMessageBox>
#include <QPushButton>
#include <QTableView>
#include <QToolBar>
#include <QToolButton>
#include <QtTest>

/// The client's window, with a real server, by mouse and keyboard.
class TestZClient : public QObject
{
    Q_OBJECT

private slots:
    // Qt Test runs these slots in the order of their declaration, between initTestCase and
    // cleanupTestCase. unsavedWorkIsAskedAbout leaves the window closed, so it has to stay the
    // last.
    void initTestCase();
    void cleanupTestCase();
    void startPageAndMenus();
    void customerIsFoundChangedAndSaved();
    void customerIsAddedAndDeleted();
    void whatIsStoredOnTheWayIsInTheList();
    void fromCustomersThroughTheDiagram();
    void serverGoesWhileAFormIsOpen();
    void unsavedWorkIsAskedAbout();

private:
    template<typename T>
    T* EnVista() const
    {
        // Only the current view is searched, so the same call finds another widget, or null, once
        // a form has opened or closed.
        return m_ventana->GetCurrentView() ? m_ventana->GetCurrentView()->findChild<T*>() : nullptr;
    }
    void Contesta(QMessageBox::StandardButton respuesta);
    void PulsaBarra(const QString& texto);
    void Pulsa(const QString& boton);
    QLineEdit* Campo(const char* nombre) const;
    QTableView* AbreClientes();
    int GetFila(QTableView* tabla, const QString& nombre) const;

    // Each of these needs the ones declared above it. Destruction runs the other way round, so the
    // window goes before the session it points to.
    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ClienteRibera> m_servidor;
    std::unique_ptr<ClienteRun> m_cliente;
    std::unique_ptr<ZCClientWindow> m_ventana;
    QString m_pregunta; ///< that was answered last
};

void TestZClient::initTestCase()
{
    m_aplicacion = std::make_unique<ZCClientApplication>();
    m_servidor = std::make_unique<ClienteRibera>();
    QString motivo;
    m_cliente = m_servidor->Entra(&motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    m_ventana = std::make_unique<ZCClientWindow>(m_cliente.get());
    m_ventana->show();
    // Key presses and focus need an active window, so the tests wait for it here.
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
}

void TestZClient::cleanupTestCase()
{
    // The window has a plain pointer to the session, so it goes first, and the session goes before
    // its server.
    m_ventana.reset();
    m_cliente.reset();
    m_servidor.reset();
}

/// The next question, whenever it comes.
void TestZClient::Contesta(QMessageBox::StandardButton respuesta)
{
    // Returns at once and looks every 100 ms until a message box is in front. So it is called
    // before the step that asks, since that step may not return until the box is closed. It
    // answers one question: the timer stops before the click, as the click itself may bring up the
    // next box. The box must offer the given button.
    auto* mira = new QTimer(this);
    connect(mira, &QTimer::timeout, this, [this, respuesta, mira] {
        if (auto* caja = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            mira->stop();
            mira->deleteLater();
            m_pregunta = caja->text();
            caja->button(respuesta)->click();
        }
    });
    mira->start(100);
}

void TestZClient::PulsaBarra(const QString& texto)
{
    // The first toolbar found is the one searched. A text that no button has goes unnoticed here,
    // and the caller sees it by the view that did not open.
    const auto botones = m_ventana->findChild<QToolBar*>()->findChildren<QToolButton*>();
    for (QToolButton* boton : botones) {
        if (boton->text() == texto)
            QTest::mouseClick(boton, Qt::LeftButton);
    }
}

void TestZClient::Pulsa(const QString& boton)
{
    // The mark of the shortcut is taken out first, so "&Aceptar" counts as "Aceptar". It returns
    // right after the click, because the view may close and take the other buttons of the list
    // with it.
    const auto botones = m_ventana->GetCurrentView()->findChildren<QPushButton*>();
    for (QPushButton* uno : botones) {
        if (uno->text().remove('&') == boton) {
            QTest::mouseClick(uno, Qt::LeftButton);
            return;
        }
    }
    // This marks the test as failed but leaves only this helper, so the caller goes on with its
    // next line.
    QFAIL(qPrintable(boton));
}

QLineEdit* TestZClient::Campo(const char* nombre) const
{
    // The control of a field is either the line edit itself or a widget with one inside. Null
    // comes back when the current view has no form, or the form has no such control.
    auto* formulario = EnVista<ZCPVControlFormulario>();
    QWidget* control = formulario ? formulario->GetControl(ZCIdentificadorPrimario(nombre)) : nullptr;
    auto* campo = qobject_cast<QLineEdit*>(control);
    return campo || !control ? campo : control->findChild<QLineEdit*>();
}

QTableView* TestZClient::AbreClientes()
{
    // Without a display nobody gives the window the keyboard back when a dialog closes.
    m_ventana->activateWindow();
    if (!QTest::qWaitForWindowActive(m_ventana.get()))
        return nullptr;
    PulsaBarra(QStringLiteral("Clientes"));
    // A cell shows "..." until its row has been read, so the first name is waited for, five
    // seconds at most. An empty list has no such cell, gives an invalid value and passes at once.
    auto* tabla = EnVista<QTableView>();
    // Rows that are shown are read afterwards.
    return tabla && QTest::qWaitFor([tabla] { return tabla->model()->index(0, 1).data() != QVariant("..."); })
               ? tabla
               : nullptr;
}

int TestZClient::GetFila(QTableView* tabla, const QString& nombre) const
{
    // Column 1 has the name. Each row is waited for before it is compared, or a name further down
    // would be missed while it still shows "...". A row that does not arrive in time gives -1, the
    // same as a name that is not there.
    for (int fila = 0; fila < tabla->model()->rowCount(); ++fila) {
        const QModelIndex celda = tabla->model()->index(fila, 1);
        if (!QTest::qWaitFor([celda] { return celda.data() != QVariant("..."); }))
            return -1;
        if (celda.data().toString() == nombre)
            return fila;
    }
    return -1;
}

void TestZClient::startPageAndMenus()
{
    QCOMPARE(m_ventana->windowTitle(), QStringLiteral("Tostadero La Ribera, S.L."));
    QCOMPARE(m_ventana->GetCurrentView()->m_szTitulo, QStringLiteral("Inicio"));
    QStringList menus;
    // Only the first two menus are tied to their place. "Ventana" may stand anywhere, so menus can
    // be added between them.
    for (const QAction* accion : m_ventana->menuBar()->actions())
        menus << accion->text().remove('&');
    QCOMPARE(menus.mid(0, 2), (QStringList{"Ventas", "Almacén"}));
    QVERIFY(menus.contains("Ventana"));
}

void TestZClient::customerIsFoundChangedAndSaved()
{
    QTableView* tabla = AbreClientes();
    QVERIFY(tabla);
    const int fila = GetFila(tabla, QStringLiteral("Bar Puente Viejo"));
    QVERIFY(fila >= 0);
    // The mouse events go to a point of the viewport, so the row has to be scrolled into sight
    // before its rectangle is taken.
    tabla->scrollTo(tabla->model()->index(fila, 1));
    const QPoint lugar = tabla->visualRect(tabla->model()->index(fila, 1)).center();
    QTest::mouseClick(tabla->viewport(), Qt::LeftButton, Qt::NoModifier, lugar);
    QTest::mouseDClick(tabla->viewport(), Qt::LeftButton, Qt::NoModifier, lugar);
    QCOMPARE(m_ventana->GetCurrentView()->m_szTitulo, QStringLiteral("Bar Puente Viejo"));
    QLineEdit* telefono = Campo("TELEFONO");
    QVERIFY(telefono);
    telefono->setFocus();
    // With the old number selected, typing replaces it instead of adding to it.
    telefono->selectAll();
    QTest::keyClicks(telefono, QStringLiteral("941 777 123"));
    Pulsa(QStringLiteral("Aceptar"));
    // The list stays open beneath the form, so tabla is still valid when the form has gone.
    QTRY_COMPARE(m_ventana->GetCurrentView()->m_szTitulo, QStringLiteral("Clientes"));
    QTRY_COMPARE(tabla->model()->index(fila, 4).data().toString(), QStringLiteral("941 777 123"));

    // Read anew through the session, so the check does not rest on what the list shows. Record 6
    // is the customer changed above.
    const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("CLIENTES");
    QVERIFY(ficha->Leer(6));
    ZCDato valor;
    ficha->GetCampo(QStringLiteral("TELEFONO"), valor);
    QCOMPARE(valor.GetTexto(), QStringLiteral("941 777 123"));
    // Closes the list, so that the next test does not start on top of it.
    m_ventana->closeView();
}

void TestZClient::customerIsAddedAndDeleted()
{
    QTableView* tabla = AbreClientes();
    QVERIFY(tabla);
    const int antes = tabla->model()->rowCount();
    QTest::keyClick(tabla, Qt::Key_Insert);
    QCOMPARE(m_ventana->GetCurrentView()->m_szTitulo, QStringLiteral("Cliente nuevo"));
    QTest::keyClicks(Campo("NAME"), QStringLiteral("Cafe de prueba"));
    Pulsa(QStringLiteral("Aceptar"));
    QTRY_COMPARE(m_ventana->GetCurrentView()->m_szTitulo, QStringLiteral("Clientes"));
    // The row has to be there as soon as the list is back, hence no waiting. Only its text may
    // come later, which the next check allows for.
    QCOMPARE(tabla->model()->rowCount(), antes + 1);
    QTRY_COMPARE(tabla->currentIndex().siblingAtColumn(1).data().toString(), QStringLiteral("Cafe de prueba"));

    // The key does not delete yet: it opens the record in a form, and the button there does it,
    // after a question.
    QTest::keyClick(tabla, Qt::Key_Delete);
    QCOMPARE(m_ventana->GetCurrentView()->m_szTitulo, QStringLiteral("Cafe de prueba"));
    Contesta(QMessageBox::Yes);
    Pulsa(QStringLiteral("Eliminar"));
    QTRY_COMPARE(m_ventana->GetCurrentView()->m_szTitulo, QStringLiteral("Clientes"));
    QCOMPARE(tabla->model()->rowCount(), antes);
    m_ventana->closeView();
}

/// A form that goes on to another record, or stays open, has stored the one before.
void TestZClient::whatIsStoredOnTheWayIsInTheList()
{
    QTableView* tabla = AbreClientes();
    QVERIFY(tabla);
    const int antes = tabla->model()->rowCount();
    QTest::keyClick(tabla, Qt::Key_Insert);
    QTest::keyClicks(Campo("NAME"), QStringLiteral("De paso"));
    // A question on the way to the other record gets a yes.
    Contesta(QMessageBox::Yes);
    auto* formulario = EnVista<ZCPVControlFormulario>();
    formulario->SetDir(2);
    QCOMPARE(formulario->GetDir(), 2u);
    // The new customer is in the list although the form has not been closed, only moved on to
    // record 2.
    QCOMPARE(tabla->model()->rowCount(), antes + 1);
    QVERIFY(GetFila(tabla, QStringLiteral("De paso")) >= 0);

    // Added to what is there, so the new address surely differs from the stored one.
    const QString direccion = Campo("DIRECCION")->text() + " bis";
    Campo("DIRECCION")->setText(direccion);
    formulario->acceptNoClose();
    HazLoAplazado();
    // The same form object has to be in front still, not a second one opened in its place.
    QCOMPARE(EnVista<ZCPVControlFormulario>(), formulario);
    Pulsa(QStringLiteral("Aceptar"));
    QTRY_COMPARE(m_ventana->GetCurrentView()->m_szTitulo, QStringLiteral("Clientes"));
    // Storing record 2 changes a row that was there, so the count has grown only by "De paso".
    QCOMPARE(tabla->model()->rowCount(), antes + 1);
    const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("CLIENTES");
    QVERIFY(ficha->Leer(2));
    ZCDato valor;
    ficha->GetCampo(QStringLiteral("DIRECCION"), valor);
    QCOMPARE(valor.GetTexto(), direccion);
    m_ventana->closeView();
}

/// A command of each list of customers shows the diagram; a double click there, the lines of the first one's
/// invoices.
void TestZClient::fromCustomersThroughTheDiagram()
{
    QVERIFY(AbreClientes());
    QAction* diagrama = nullptr;
    // The signal is sent by hand, as if the menu were being opened, and the actions are read after
    // it. No menu pops up that would hold the test. If several menus have the command, the last
    // one found is used.
    for (auto* menu : m_ventana->findChildren<ZCMenuListas*>()) {
        emit menu->aboutToShow();
        for (QAction* accion : menu->actions())
            if (accion->text() == QLatin1String("Modelo de datos"))
                diagrama = accion;
    }
    QVERIFY(diagrama);
    // In place before the command is triggered, since the dialog is worked from inside that call.
    // The function handles two states: first the table is double-clicked in the diagram, and if
    // several ways lead there, a later call picks one from the list.
    const Manos manos([](QWidget* ventana) {
        const auto* dialogo = qobject_cast<ZCEsquemaRunDlg*>(ventana);
        if (!dialogo)
            return;
        auto* caminos = dialogo->findChild<QListWidget*>();
        if (caminos->isVisible()) { // also through the orders by telephone
            // The first way is the one by the invoices, as the title checked below says.
            caminos->setCurrentRow(0);
            caminos->setFocus();
            QTest::keyClick(caminos, Qt::Key_Return);
            return;
        }
        const QGraphicsView* vista = dialogo->GetControl()->GetView();
        for (const QGraphicsItem* item : dialogo->GetControl()->GetScene()->items()) {
            const auto* nodo = qgraphicsitem_cast<const ZCEsquemaTablaNode*>(item);
            // The scene has items of other kinds too, for which the cast gives null.
            if (!nodo || nodo->GetTabla()->GetIdentificador() != ZCIdentificadorPrimario("LINEAS"))
                continue;
            // The node's position is in scene coordinates and the click needs a point of the
            // viewport.
            const QPoint donde = vista->mapFromScene(nodo->pos());
            QTest::mouseClick(vista->viewport(), Qt::LeftButton, {}, donde);
            QTest::mouseDClick(vista->viewport(), Qt::LeftButton, {}, donde);
            return;
        }
    });
    diagrama->trigger();
    QCOMPARE(m_ventana->GetCurrentView()->m_szTitulo,
             QStringLiteral("Líneas: Cliente -> Facturas -> Líneas de factura"));
    auto* lineas = EnVista<QTableView>();
    QVERIFY(lineas && lineas->model()->rowCount() > 0);
    QTRY_VERIFY(lineas->model()->index(0, 1).data() != QVariant("..."));
    // Two views are open by now, the lines and the customer list beneath them.
    m_ventana->closeView();
    m_ventana->closeView();
}

void TestZClient::serverGoesWhileAFormIsOpen()
{
    QTableView* tabla = AbreClientes();
    QVERIFY(tabla);
    QTest::keyClick(tabla, Qt::Key_Insert);
    QTest::keyClicks(Campo("NAME"), QStringLiteral("Sigue aqui"));
    // The server goes and comes back while the form has a customer that is not stored. The session
    // does not outlive this, so the next save leads to the login.
    m_servidor->Mata();
    m_servidor->Reinicia();

    // Messages are closed; the login, when it comes, gets the password.
    int mensajes = 0, entradas = 0;
    // Declared after the counts that its function uses by reference, so it is destroyed before
    // them.
    QTimer persona;
    connect(&persona, &QTimer::timeout, this, [&] {
        QWidget* dialogo = QApplication::activeModalWidget();
        if (auto* caja = qobject_cast<QMessageBox*>(dialogo)) {
            ++mensajes;
            caja->button(caja->standardButton(caja->buttons().first()))->click();
        } else if (auto* login = qobject_cast<ZCDlgServerConnect*>(dialogo)) {
            ++entradas;
            // The password is the last line of the login; the others stay as they were filled in.
            login->findChildren<QLineEdit*>().last()->setText(m_servidor->GetAcceso().password);
            login->accept();
        }
    });
    persona.start(100);
    Pulsa(QStringLiteral("Aceptar"));
    QTRY_COMPARE_WITH_TIMEOUT(entradas, 1, 20000);
    QCOMPARE(mensajes, 1);
    // The first attempt has cost one message and one login, and the typed name is still in the
    // form. The second attempt stores it, without another message.
    QCOMPARE(Campo("NAME")->text(), QStringLiteral("Sigue aqui"));
    Pulsa(QStringLiteral("Aceptar"));
    QTRY_COMPARE(m_ventana->GetCurrentView()->m_szTitulo, QStringLiteral("Clientes"));
    QTRY_COMPARE(tabla->currentIndex().siblingAtColumn(1).data().toString(), QStringLiteral("Sigue aqui"));
    QCOMPARE(mensajes, 1);
    m_ventana->closeView();
}

void TestZClient::unsavedWorkIsAskedAbout()
{
    QTableView* tabla = AbreClientes();
    QVERIFY(tabla);
    QTest::keyClick(tabla, Qt::Key_Insert);
    QTest::keyClicks(Campo("NAME"), QStringLiteral("A medias"));
    // Earlier tests have left their question here, and the check below would pass on it.
    m_pregunta.clear();
    const int vistas = m_ventana->GetNumeroViews();
    // The form is put behind the start page, so closing has to find unsaved work in a view that is
    // not in front.
    m_ventana->setCurrentView(m_ventana->GetView(0));
    Contesta(QMessageBox::Cancel);
    m_ventana->close();
    QVERIFY(!m_pregunta.isEmpty());
    QVERIFY(m_ventana->isVisible());
    QCOMPARE(m_ventana->GetNumeroViews(), vistas);
    // Campo looks only in the current view, so this also shows that the window has brought the
    // form to the front again.
    QCOMPARE(Campo("NAME")->text(), QStringLiteral("A medias"));
    // This time the work is given up, and the window closes with all its views.
    Contesta(QMessageBox::No);
    m_ventana->close();
    QVERIFY(!m_ventana->isVisible());
    QCOMPARE(m_ventana->GetNumeroViews(), 0);
}

QTEST_MAIN(TestZClient)
#include "tst_zclient.moc"
