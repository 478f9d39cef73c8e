#include "tests/programs/zclient/BancoCliente.h"

#include <QTableView>

/// An order by telephone, which lives in the client's memory until it becomes an invoice.
class tst_pedido_cliente : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        const QString motivo = ArrancaYEntra();
        QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    }
    void seFacturaUnaVez();
    void cleanupTestCase() { Termina(); }

private:
    QAbstractItemModel* Lineas() const { return m_yo.Control("LINEAS")->findChild<QTableView*>()->model(); }
};

/// What a process has deleted leaves the form from which it was called.
void tst_pedido_cliente::seFacturaUnaVez()
{
    QVERIFY(m_yo.Menu("Ventas", "Pedidos"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Pedidos"), Persona::mucho);
    m_yo.Tecla(Qt::Key_Insert);
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("CLIENTE_NAME"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Hotel");
    m_yo.Tecla(Qt::Key_Tab);
    m_yo.Clic(m_yo.Control("LINEAS")->findChild<QTableView*>()->viewport());
    m_yo.Tecla(Qt::Key_Insert);
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("ARTICULO_NAME"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("ARTICULO_NAME"), "Café");
    m_yo.Tecla(Qt::Key_Tab);
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("LINEAS"), Persona::mucho);
    QTRY_COMPARE_WITH_TIMEOUT(Lineas()->rowCount(), 1, Persona::mucho);
    QVERIFY(m_yo.Pulsa("Pasar a factura"));
    QTest::qWait(1000);
    QTRY_COMPARE_WITH_TIMEOUT(Lineas()->rowCount(), 0, Persona::mucho);
    QCOMPARE(m_yo.Muestra("IMPORTE"), QString("0,00"));
    QString dicho;
    m_yo.Despues({m_yo.Responde(QMessageBox::Ok, &dicho)});
    QVERIFY(m_yo.Pulsa("Pasar a factura"));
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY2(dicho.contains("no tiene líneas"), qPrintable(dicho));

    // Nor does a list wait for a record that another view has deleted.
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Pedidos"), Persona::mucho);
    const auto* lista = m_ventana->GetCurrentView()->findChild<QTableView*>();
    QTRY_COMPARE_WITH_TIMEOUT(lista->model()->rowCount(), 1, Persona::mucho);
    QVERIFY(m_yo.Menu("Ventas", "Pedidos"));
    QTRY_VERIFY_WITH_TIMEOUT(m_ventana->GetCurrentView()->findChild<QTableView*>() != lista, Persona::mucho);
    Persona::ClicEnFila(m_ventana->GetCurrentView()->findChild<QTableView*>(), 0, 1);
    m_yo.Tecla(Qt::Key_Return);
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("LINEAS"), Persona::mucho);
    m_yo.Despues({m_yo.Responde(QMessageBox::Yes, &dicho)});
    QVERIFY(m_yo.Pulsa("Eliminar"));
    QCOMPARE(m_yo.Pendiente(), QString());
    QTRY_COMPARE_WITH_TIMEOUT(lista->model()->index(0, 1).data().toString(), QString(), Persona::mucho);
}

QTEST_MAIN(tst_pedido_cliente)
#include "tst_pedido_cliente.moc"
