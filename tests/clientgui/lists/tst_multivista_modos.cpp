#include "basegui/models/ZCTreeView.h"
#include "clientgui/lists/containers/ZCPVControlMultiVista.h"
#include "clientgui/lists/containers/ZCPVControlMultiVistaArbol.h"
#include "clientgui/runner/dialogs/ZCMultiVistaWizard.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QPushButton>

/// Customers, their invoices and the lines as one tree, and as a wizard, with a real server.
class tst_multivista_modos : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init() { m_mensajes.clear(); }
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void elArbolAbreLoDeCadaFicha();
    void cambiarLaListaRehaceElArbol();
    void elWizardVaDePaginaEnPagina();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    QHash<QString, int> m_facturas; ///< by customer
    QString m_conVarias;            ///< a customer
};

void tst_multivista_modos::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    for (const Ficha& factura : m_otro->Lee("FACTURAS", "FECHA"))
        if (++m_facturas[factura.Texto("CLIENTE")] == 2)
            m_conVarias = factura.Texto("CLIENTE");
    QVERIFY(!m_conVarias.isEmpty());
}

void tst_multivista_modos::elArbolAbreLoDeCadaFicha()
{
    auto* vista = Muestra<ZCPVControlMultiVistaArbol>(moMultiVista, "ARBOL_COMPRAS", "CLIENTES", "NAME");
    QVERIFY(vista);
    auto* arbol = vista->findChild<ZCTreeView*>();
    const QAbstractItemModel& modelo = *arbol->model();
    QCOMPARE(modelo.rowCount(), vista->listSize());
    int fila = 0;
    while (Codigo(vista, fila) != m_conVarias)
        ++fila;
    const QModelIndex cliente = modelo.index(fila, 0);
    vista->setCurrentSelect(fila);
    QCOMPARE(arbol->currentIndex(), cliente);
    // Nothing has been asked yet, but there may be something.
    QVERIFY(modelo.hasChildren(cliente));
    QCOMPARE(modelo.rowCount(cliente), 0);
    arbol->expand(cliente);
    QTRY_COMPARE(modelo.rowCount(cliente), m_facturas.value(m_conVarias));
    const QModelIndex factura = modelo.index(0, 0, cliente);
    arbol->expand(factura);
    QTRY_VERIFY(modelo.rowCount(factura) > 0);
    arbol->setCurrentIndex(modelo.index(0, 0, factura));
    QCOMPARE(vista->currentSelect(), fila);
    QVERIFY(!modelo.hasChildren(modelo.index(0, 0, factura)));
    QTRY_VERIFY(!Texto(factura).contains("..."));
    QVERIFY(!Texto(factura).isEmpty());
    Foto(m_ventana.get(), "multivista_arbol");
}

void tst_multivista_modos::cambiarLaListaRehaceElArbol()
{
    auto* vista = Muestra<ZCPVControlMultiVistaArbol>(moMultiVista, "ARBOL_COMPRAS", "CLIENTES", "NAME");
    const auto* arbol = vista->findChild<ZCTreeView*>();
    const int clientes = vista->listSize();
    const zdir quitado = vista->GetLista()->GetTabladir().at(3);
    vista->RemoveDir(quitado);
    QCOMPARE(arbol->model()->rowCount(), clientes - 1);
    vista->AddDir(quitado);
    QCOMPARE(arbol->model()->rowCount(), clientes);
    QCOMPARE(arbol->currentIndex().row(), clientes - 1);
    QCOMPARE(vista->GetDirActual(), quitado);
    vista->clear();
    QCOMPARE(arbol->model()->rowCount(), 0);
}

void tst_multivista_modos::elWizardVaDePaginaEnPagina()
{
    ZCIdentificadorRef id;
    id.Componer("ribera.zca", ZCIdentificadorPrimario("BUSCAR_COMPRA"));
    auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha("CLIENTES").release());
    procesador->InitObjetoMain(GetEstibador()->GetObjeto(moMultiVista, id));
    ZCTabladir lista;
    for (Ficha& ficha : m_otro->Lee("CLIENTES", "NAME"))
        lista.Add(ficha.GetRegistro().GetDir());
    procesador->SetTabladir(lista);
    ZCMultiVistaWizard dialogo(nullptr);
    QVERIFY(dialogo.InitProcesador(procesador));
    dialogo.resize(760, 460);
    dialogo.show();
    QVERIFY(QTest::qWaitForWindowActive(&dialogo));
    auto* vista = qobject_cast<ZCPVControlMultiVista*>(dialogo.GetPVC());
    QVERIFY(vista);
    const auto boton = [&](const QString& texto) {
        for (QPushButton* uno : dialogo.findChildren<QPushButton*>())
            if (uno->text().contains(texto))
                return uno;
        return static_cast<QPushButton*>(nullptr);
    };
    QPushButton *atras = boton("Retroceder"), *siguiente = boton("Siguiente"), *finalizar = boton("Finalizar");
    QVERIFY(!atras->isEnabled() && siguiente->isEnabled() && !finalizar->isEnabled());
    QVERIFY(vista->isAncestorOf(QApplication::focusWidget()));
    vista->SelectDir(m_otro->LeeUna("CLIENTES", "ID", m_conVarias).GetRegistro().GetDir());
    Foto(&dialogo, "wizard");
    QTest::mouseClick(siguiente, Qt::LeftButton);
    auto* facturas = qobject_cast<ZCPVControlLista*>(vista->viewAt(1));
    QCOMPARE(vista->dataViewActive(), facturas);
    QCOMPARE(facturas->listSize(), m_facturas.value(m_conVarias));
    facturas->setCurrentSelect(0);
    QVERIFY(atras->isEnabled() && siguiente->isEnabled());
    // Return chooses, and opens no form.
    QTest::keyClick(QApplication::focusWidget(), Qt::Key_Return);
    QTRY_COMPARE(vista->dataViewActive(), vista->viewAt(2));
    QVERIFY(!siguiente->isEnabled());
    auto* lineas = qobject_cast<ZCPVControlLista*>(vista->viewAt(2));
    QVERIFY(lineas->listSize() > 0);
    lineas->setCurrentSelect(0);
    QVERIFY(finalizar->isEnabled());
    QTest::mouseClick(atras, Qt::LeftButton);
    QCOMPARE(vista->dataViewActive(), facturas);
    QTest::mouseClick(siguiente, Qt::LeftButton);
    QTest::mouseClick(finalizar, Qt::LeftButton);
    QCOMPARE(dialogo.result(), int(QDialog::Accepted));
}

QTEST_MAIN(tst_multivista_modos)
#include "tst_multivista_modos.moc"
