#include "tests/core/values/Semillas.h"
#include "tests/programs/zclient/BancoCliente.h"

#include <QProgressBar>

#include <atomic>
#include <thread>

/// The server has stopped answering, and somebody clicks on. The window never freezes: what has to wait says so and can
/// be cancelled, and nobody takes what could not be read for nothing. A long run tries all commands of all menus.
class tst_servidor_parado : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase();
    void ordenes_data();
    void ordenes();
    void fichaAbierta();
    void unaVezBasta();
    void loQueSueltaSeEspera();
    void cleanupTestCase();

private:
    /// Wakes the server when no event has been handled for a minute.
    void Vigila();
    /// Gives up whatever waits, and closes all else that opens.
    void CierraLoQueSale();
    void Para(const std::function<void()>& haz);

    std::thread m_vigia;
    std::atomic<bool> m_acaba{false}, m_helada{false};
    std::atomic<int> m_latidos{0};
    bool m_atiende = false;
    int m_canceladas = 0;
    QStringList m_dichos;
};

void tst_servidor_parado::initTestCase()
{
    const QString motivo = ArrancaYEntra();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_ventana->closeAllViews();
    m_vigia = std::thread([this] { Vigila(); });
    CierraLoQueSale();
}

void tst_servidor_parado::Vigila()
{
    constexpr int msPaso = 100, pasosHelada = 600;
    for (int visto = -1, quietos = 0; !m_acaba; QThread::msleep(msPaso)) {
        quietos = m_latidos == visto ? quietos + 1 : 0;
        visto = m_latidos;
        if (quietos == 0)
            QMetaObject::invokeMethod(
                this, [this] { ++m_latidos; }, Qt::QueuedConnection);
        if (quietos == pasosHelada) {
            m_helada = true;
            m_ribera->Sigue();
        }
    }
}

void tst_servidor_parado::CierraLoQueSale()
{
    // Each look is a timer of its own: what follows the end of a window may wait for the next one.
    QTimer::singleShot(100, this, &tst_servidor_parado::CierraLoQueSale);
    auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
    if (!m_atiende || !dialogo || !dialogo->isVisible())
        return;
    if (qobject_cast<ZCEsperaServidor*>(dialogo) || dialogo->findChild<QProgressBar*>())
        ++m_canceladas;
    else if (const auto* caja = qobject_cast<QMessageBox*>(dialogo))
        m_dichos << caja->text();
    dialogo->reject();
}

void tst_servidor_parado::Para(const std::function<void()>& haz)
{
    m_canceladas = 0;
    m_dichos.clear();
    m_atiende = true;
    m_ribera->Detiene();
    haz();
    QTest::qWaitFor([] { return !QApplication::activeModalWidget(); }, Persona::mucho);
    m_ribera->Sigue();
    m_atiende = false;
}

void tst_servidor_parado::ordenes_data()
{
    QTest::addColumn<QString>("menu");
    QTest::addColumn<QString>("orden");
    const auto fila = [](const QString& menu, const QString& orden) {
        QTest::newRow(qPrintable(menu + ", " + orden)) << menu << orden;
    };
    if (!EsPruebaLarga()) {
        fila("Ventas", "Nueva factura");
        fila("Ventas", "Clientes");
        fila("Almacén", "Artículos");
        fila("Informes", "Remesa de recibos");
        fila("Informes", "Saldos de clientes");
        return;
    }
    for (const QAction* titulo : m_ventana->menuBar()->actions())
        for (const QAction* accion : titulo->menu() ? titulo->menu()->actions() : QList<QAction*>())
            if (!accion->menu() && !accion->isSeparator())
                fila(titulo->text().remove('&'), accion->text().remove('&'));
}

void tst_servidor_parado::ordenes()
{
    QFETCH(QString, menu);
    QFETCH(QString, orden);
    Para([&] { m_yo.Menu(menu, orden); });
    QVERIFY(!m_helada);
    if (!EsPruebaLarga()) {
        QVERIFY(m_canceladas > 0);
        QVERIFY2(m_dichos.filter("La remesa está en").isEmpty(), qPrintable(m_dichos.join('|')));
        QCOMPARE(m_ventana->GetNumeroViews(), 0);
    }
    m_ventana->closeAllViews();
}

/// What was typed is there when the user gives up to store it, and is stored later.
void tst_servidor_parado::fichaAbierta()
{
    QVERIFY(m_yo.Menu("Ventas", "Clientes"));
    auto* tabla = m_ventana->GetCurrentView()->findChild<QTableView*>();
    QVERIFY(tabla);
    QTRY_VERIFY_WITH_TIMEOUT(tabla->model()->index(0, 1).data() != QVariant("..."), Persona::mucho);
    Persona::ClicEnFila(tabla, 0, 1);
    m_yo.Tecla(Qt::Key_Insert);
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("NAME"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("NAME"), "Con calma");
    // The panels that the commands have opened leave little room for the form.
    Para([this] { m_yo.Tecla(Qt::Key_Return); });
    QVERIFY(!m_helada && m_canceladas > 0);
    QCOMPARE(m_yo.Muestra("NAME"), QString("Con calma"));
    m_yo.Tecla(Qt::Key_Return);
    QTRY_VERIFY_WITH_TIMEOUT(!m_yo.Control("NAME"), Persona::mucho);
}

/// Storing a line asks for much, and one "Cancelar" gives it all up.
void tst_servidor_parado::unaVezBasta()
{
    QVERIFY(m_yo.Menu("Ventas", "Nueva factura"));
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("CLIENTE_NAME"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Cafetería El");
    m_yo.Tecla(Qt::Key_Tab);
    QVERIFY(m_yo.Pulsa("Añadir línea"));
    const auto* lineas = m_yo.Control("LINEAS")->findChild<QTableView*>();
    QTRY_COMPARE_WITH_TIMEOUT(lineas->model()->rowCount(), 1, Persona::mucho);
    m_yo.Tecla(Qt::Key_Tab);
    m_yo.Teclea("GRA001");
    m_yo.Tecla(Qt::Key_Tab);
    QTRY_COMPARE_WITH_TIMEOUT(lineas->currentIndex().column(), 4, Persona::mucho);
    Para([this] { m_yo.Tecla(Qt::Key_Return); });
    QCOMPARE(m_canceladas, 1);
    QCOMPARE(lineas->model()->rowCount(), 1);
    m_yo.Tecla(Qt::Key_Return);
    QTRY_COMPARE_WITH_TIMEOUT(lineas->model()->rowCount(), 2, Persona::mucho); // the next one
}

/// Others wait for what an end lets go of: it is not given up with what came before it.
void tst_servidor_parado::loQueSueltaSeEspera()
{
    ZCMainSucursalRun* raiz = m_cliente->GetRaiz();
    unsigned int trn = 0;
    QVERIFY(raiz->IniciarTransaccion("", &trn));
    Para([&] {
        raiz->IsEngancheActivo();
        raiz->IsEngancheActivo();
        raiz->AbortarTransaccion(trn);
    });
    QCOMPARE(m_canceladas, 2);
}

void tst_servidor_parado::cleanupTestCase()
{
    m_acaba = true;
    if (m_vigia.joinable())
        m_vigia.join();
    Termina();
}

QTEST_MAIN(tst_servidor_parado)
#include "tst_servidor_parado.moc"
