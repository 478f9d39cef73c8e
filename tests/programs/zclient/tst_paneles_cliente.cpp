#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/runner/CampoEnUso.h"
#include "devgui/widgets/ZTreeMenu.h"
#include "examples/ribera/Vistas.h"
#include "tests/programs/zclient/BancoCliente.h"

#include <QDockWidget>
#include <QMdiSubWindow>

/// Somebody works in the lists, panels and windows of the client's main window: they stay where he leaves them, and
/// hold what belongs there.
class tst_paneles_cliente : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase();
    void laFacturaDeOtroNoSeQueda();
    void unPanelFlotanteEsDeLaVentana();
    void unaVentanaMinimizadaNoRecibeOrdenes();
    void cleanup()
    {
        m_ventana->changeModoMarcoToTAB();
        CierraVistas();
    }
    void cleanupTestCase() { Termina(); }

private:
    /// The first record of a list.
    ZCPVControlFormulario* Abre(const QString& lista);
    void Acepta();
};

void tst_paneles_cliente::initTestCase()
{
    const QString motivo = ArrancaYEntra();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    Atiende();
}

ZCPVControlFormulario* tst_paneles_cliente::Abre(const QString& lista)
{
    m_yo.Pulsa(lista);
    QWidget* vista = m_ventana->GetCurrentView();
    auto* tabla = vista->findChild<QTableView*>();
    QTest::qWaitFor([&] { return tabla->model()->index(0, 2).data() != QVariant("..."); }, Persona::mucho);
    Persona::ClicEnFila(tabla, 0, 2);
    m_yo.Tecla(Qt::Key_Return);
    QTest::qWaitFor([&] { return m_ventana->GetCurrentView() != vista; }, Persona::mucho);
    return m_yo.Formulario();
}

void tst_paneles_cliente::Acepta()
{
    const int abiertas = m_ventana->GetNumeroViews();
    m_yo.Pulsa("Aceptar");
    QVERIFY(QTest::qWaitFor([=] { return m_ventana->GetNumeroViews() < abiertas; }, Persona::mucho));
}

/// One that begins with a customer, or lies in his list, and is given to another one.
void tst_paneles_cliente::laFacturaDeOtroNoSeQueda()
{
    const QPointer<ZCPVControlFormulario> cliente(Abre("Clientes"));
    const auto listas = cliente->findChildren<ZCPVControlRejilla*>();
    const auto suya = std::find_if(listas.cbegin(), listas.cend(), [](ZCPVControlRejilla* lista) {
        return lista->GetObjetoMain()->GetNombre() == "Facturas del cliente";
    });
    QVERIFY(suya != listas.cend());
    ZCPVControlRejilla* facturas = *suya;
    const int antes = facturas->listSize();
    const auto nueva = [this](const char* de) {
        m_yo.Pulsa("Nueva factura");
        QTRY_COMPARE(Titulo(), QString("Factura por emitir"));
        QVERIFY(!m_yo.Muestra("CLIENTE_NAME").isEmpty());
        if (de) {
            m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), de);
            m_yo.Tecla(Qt::Key_Tab);
        }
        Acepta();
    };
    nueva("Hotel");
    QCOMPARE(facturas->listSize(), antes);
    nueva(nullptr);
    QCOMPARE(facturas->listSize(), antes + 1);
    facturas->setCurrentSelect(antes);
    facturas->onFormularioModificacion();
    QTRY_VERIFY(Titulo().startsWith("Factura por emitir"));
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Hotel");
    m_yo.Tecla(Qt::Key_Tab);
    Acepta();
    QVERIFY(cliente);
    QTRY_COMPARE(facturas->listSize(), antes);
}

void tst_paneles_cliente::unPanelFlotanteEsDeLaVentana()
{
    m_yo.Pulsa("Clientes");
    auto* lista = m_ventana->GetCurrentView()->findChild<QTableView*>();
    QDockWidget* tareas = m_ventana->m_mpDocks.value(Id("TAREAS"));
    QDockWidget* cesta = m_ventana->m_mpDocks.value(Id("POR_PEDIR"));
    for (QDockWidget* panel : {tareas, cesta}) {
        panel->setFloating(true);
        panel->show();
    }
    // What it opens is a view as any other, and has the keyboard.
    auto* arbol = tareas->findChild<ZTreeMenu*>();
    const int abiertas = m_ventana->GetNumeroViews();
    arbol->expandAll();
    const QModelIndex primera = arbol->model()->index(0, 0, arbol->model()->index(0, 0));
    QVERIFY(primera.isValid());
    tareas->activateWindow();
    Persona::Clic(arbol->viewport(), arbol->visualRect(primera).center());
    QTRY_COMPARE(m_ventana->GetNumeroViews(), abiertas + 1);
    QVERIFY(!QApplication::activeModalWidget());
    QTRY_COMPARE(QApplication::activeWindow(), m_ventana.get());
    QVERIFY(m_ventana->GetCurrentView()->isAncestorOf(GetCampoEnUso(m_ventana.get())));

    // Commands are meant for where he has clicked last, and not for what gets the keyboard back with a menu.
    auto* enCesta = cesta->findChild<QAbstractItemView*>();
    cesta->activateWindow();
    Persona::Clic(enCesta->viewport());
    QTRY_VERIFY(cesta->isAncestorOf(GetCampoEnUso(m_ventana.get())));
    m_ventana->activateWindow();
    QTRY_COMPARE(QApplication::activeWindow(), m_ventana.get());
    QVERIFY(cesta->isAncestorOf(GetCampoEnUso(m_ventana.get())));
    m_ventana->prevView();
    Persona::ClicEnFila(lista, 1, 1);
    QCOMPARE(GetCampoEnUso(m_ventana.get()), lista);
    cesta->hide();
    tareas->setFloating(false);
}

void tst_paneles_cliente::unaVentanaMinimizadaNoRecibeOrdenes()
{
    m_ventana->changeModoMarcoToMDI();
    m_yo.Pulsa("Clientes");
    ZCViewMapVision* detras = m_ventana->GetCurrentView();
    m_yo.Pulsa("Artículos");
    m_ventana->GetMdiFrame(m_ventana->GetCurrentView())->showMinimized();
    QTRY_COMPARE(m_ventana->GetCurrentView(), detras);
}

QTEST_MAIN(tst_paneles_cliente)
#include "tst_paneles_cliente.moc"
