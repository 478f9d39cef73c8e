#include "clientgui/forms/ZCPVControlFormulario.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QApplication>
#include <QTableView>
#include <QToolBar>
#include <QToolButton>
#include <QUrl>
#include <QtTest>

/// How often the client waits for the server. On a slow line nothing else counts.
class TestPeticionesCliente : public QObject
{
    Q_OBJECT

private slots:
    void initTestCase();
    void cleanupTestCase();
    void fromTheLoginToTheMainList();
    void recordForms_data();
    void recordForms();

private:
    /// Without the question for changes, which a thread asks from time to time, and for which nobody waits.
    QStringList Peticiones() { return m_servidor->Peticiones().filter(QRegularExpression("^(?!R25)")); }
    void Entra();
    QTableView* AbreLista(const QString& texto);
    static bool EstaLlena(const QTableView* tabla);

    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ClienteRibera> m_servidor;
    std::unique_ptr<ClienteRun> m_cliente;
    std::unique_ptr<ZCClientWindow> m_ventana;
};

void TestPeticionesCliente::initTestCase()
{
    m_aplicacion = std::make_unique<ZCClientApplication>();
    m_servidor = std::make_unique<ClienteRibera>();
    Entra(); // what the client keeps of the solution is there from now on
    QVERIFY(m_cliente);
}

void TestPeticionesCliente::cleanupTestCase()
{
    m_ventana.reset();
    m_cliente.reset();
    m_servidor.reset();
}

/// As the program does it.
void TestPeticionesCliente::Entra()
{
    m_ventana.reset();
    m_cliente.reset();
    m_servidor->Peticiones();
    QUrl url(m_servidor->GetAcceso().url);
    url.setUserName(m_servidor->GetAcceso().usuario);
    url.setPassword(m_servidor->GetAcceso().password, QUrl::DecodedMode);
    qputenv("ZCLIENT_DIRECCION", url.toEncoded());
    ZCClientApplication::Entrada entrada;
    if (m_aplicacion->Entra(entrada))
        m_cliente =
            ClienteRun::Continua(entrada.servidor, entrada.usuario, entrada.enganche, entrada.aplicacion, nullptr);
}

bool TestPeticionesCliente::EstaLlena(const QTableView* tabla)
{
    for (int fila = 0; fila < tabla->model()->rowCount() && tabla->rowViewportPosition(fila) < tabla->height(); ++fila)
        for (int columna = 0; columna < tabla->model()->columnCount(); ++columna)
            if (tabla->model()->index(fila, columna).data() == QVariant("..."))
                return false;
    return true;
}

QTableView* TestPeticionesCliente::AbreLista(const QString& texto)
{
    for (QToolButton* boton : m_ventana->findChild<QToolBar*>()->findChildren<QToolButton*>())
        if (boton->text() == texto)
            QTest::mouseClick(boton, Qt::LeftButton);
    auto* tabla = m_ventana->GetCurrentView()->findChild<QTableView*>();
    return tabla && QTest::qWaitFor([tabla] { return tabla->model()->rowCount() > 1 && EstaLlena(tabla); }, 60000)
               ? tabla
               : nullptr;
}

void TestPeticionesCliente::fromTheLoginToTheMainList()
{
    Entra();
    QVERIFY(m_cliente);
    QStringList peticiones = Peticiones();
    m_ventana = std::make_unique<ZCClientWindow>(m_cliente.get());
    m_ventana->show();
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
    const QStringList cifras = Peticiones();
    QVERIFY2(cifras.filter("CIFRAS_DEL_DIA").size() == 1, qPrintable(cifras.join('\n')));
    peticiones += cifras;
    QVERIFY(AbreLista(QStringLiteral("Clientes")));
    peticiones += Peticiones();
    QVERIFY(peticiones.size() > 3);
    // Seven of them are for the two lists of the start page.
    QVERIFY2(peticiones.size() <= 17, qPrintable(peticiones.join('\n')));
    m_ventana->closeView();
}

void TestPeticionesCliente::recordForms_data()
{
    QTest::addColumn<QString>("lista");
    QTest::newRow("customer") << QStringLiteral("Clientes");
    QTest::newRow("article") << QStringLiteral("Artículos");
    QTest::newRow("invoice") << QStringLiteral("Facturas");
}

/// What looks for records or reads them is needed once; all that comes on top is at most three.
void TestPeticionesCliente::recordForms()
{
    QFETCH(QString, lista);
    QTableView* tabla = AbreLista(lista);
    QVERIFY(tabla);
    QVERIFY(QTest::qWaitFor(
        [this] { // pictures may still be on their way
            QTest::qWait(500);
            return Peticiones().isEmpty();
        },
        60000));
    const QPoint lugar = tabla->visualRect(tabla->model()->index(0, 1)).center();
    QTest::mouseClick(tabla->viewport(), Qt::LeftButton, Qt::NoModifier, lugar);
    QTest::mouseDClick(tabla->viewport(), Qt::LeftButton, Qt::NoModifier, lugar);
    const auto* formulario = m_ventana->GetCurrentView()->findChild<ZCPVControlFormulario*>();
    QVERIFY(formulario);
    const auto* plurales = formulario->findChild<QTableView*>();
    QTRY_VERIFY_WITH_TIMEOUT(!plurales || EstaLlena(plurales), 60000);
    QStringList peticiones = Peticiones();
    if (peticiones.removeAll(QStringLiteral("S00"))) // threads open their links side by side
        peticiones << QStringLiteral("S00");
    QStringList registros = peticiones.filter(QRegularExpression("^R(08|09|0b|1[1-6]|27)"));
    registros.removeDuplicates();
    QVERIFY(!registros.isEmpty());
    QVERIFY2(peticiones.size() <= registros.size() + 3, qPrintable(peticiones.join('\n')));
    m_ventana->closeView();
    m_ventana->closeView();
}

QTEST_MAIN(TestPeticionesCliente)
#include "tst_peticiones_cliente.moc"
