#include "clientgui/lists/ZCPVControlListView.h"
#include "clientgui/lists/containers/ZCPVControlAlternadorLista.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QMenu>

/// The articles as cards and as a grid, one at a time, with a real server.
class tst_alternador : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init();
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void listaYFichaActualSiguen();
    void seCambiaConElTeclado();
    void loQueCambiaLaListaLoVeLaVista();
    void lasVistasEstanEnElMenu();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    template<class T>
    T* Activa() const
    {
        return qobject_cast<T*>(m_vista->dataViewActive());
    }

    QPointer<ZCPVControlAlternadorLista> m_vista;
};

void tst_alternador::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

void tst_alternador::init()
{
    m_mensajes.clear();
    m_vista = Muestra<ZCPVControlAlternadorLista>(moAlternadorLista, "ARTICULOS", "ARTICULOS", "ID");
    QVERIFY(m_vista);
    QVERIFY(Activa<ZCPVControlListView>());
    QCOMPARE(m_vista->currentSelect(), 0);
}

void tst_alternador::listaYFichaActualSiguen()
{
    QSignalSpy avisos(m_vista, &ZCPVControl::currentChanged);
    m_vista->setCurrentSelect(5);
    QCOMPARE(avisos.count(), 1);
    m_vista->invert();
    const zdir actual = m_vista->GetDirActual();
    const ZCTabladir lista = m_vista->GetLista()->GetTabladir();
    m_vista->activateNextDataView();
    auto* rejilla = Activa<ZCPVControlRejilla>();
    QVERIFY(rejilla);
    QCOMPARE(m_vista->indexDataViewActive(), 1);
    QCOMPARE(m_vista->GetDirActual(), actual);
    QVERIFY(m_vista->GetLista()->GetTabladir() == lista);
    const auto* tabla = rejilla->findChild<QTableView*>();
    QCOMPARE(tabla->currentIndex().row(), m_vista->currentSelect());
    Foto(m_ventana.get(), "alternador");
    m_vista->activateNextDataView();
    QCOMPARE(m_vista->GetDirActual(), actual);
    m_vista->activateDataView(3);
    m_vista->activateNextDataView();
    QVERIFY(Activa<ZCPVControlListView>());
    QCOMPARE(m_vista->GetDirActual(), actual);
    m_vista->activateDataView(7); // there is none
    QCOMPARE(m_vista->indexDataViewActive(), 0);
}

void tst_alternador::seCambiaConElTeclado()
{
    QVERIFY(Activa<QWidget>()->isAncestorOf(QApplication::focusWidget()));
    QTest::keyClick(QApplication::focusWidget(), Qt::Key_F6, Qt::AltModifier);
    QTRY_VERIFY(Activa<ZCPVControlRejilla>());
    // The keyboard goes along.
    QVERIFY(Activa<QWidget>()->isAncestorOf(QApplication::focusWidget()));
    QTest::keyClick(QApplication::focusWidget(), Qt::Key_F5, Qt::AltModifier);
    QTRY_VERIFY(Activa<ZCPVControlListView>());
}

void tst_alternador::loQueCambiaLaListaLoVeLaVista()
{
    m_vista->activateNextDataView();
    const auto* tabla = Activa<ZCPVControlRejilla>()->findChild<QTableView*>();
    const int todos = m_vista->listSize();
    QSignalSpy avisos(m_vista, &ZCPVControl::tabladirChanged);
    m_vista->setCurrentSelect(3);
    const zdir quitada = m_vista->GetDirActual();
    m_vista->removeSelItem();
    QCOMPARE(tabla->model()->rowCount(), todos - 1);
    QCOMPARE(tabla->currentIndex().row(), 3);
    m_vista->AddDir(quitada);
    QCOMPARE(tabla->model()->rowCount(), todos);
    QCOMPARE(m_vista->GetDirActual(), quitada);
    QCOMPARE(avisos.count(), 2);
    m_vista->clear();
    QCOMPARE(tabla->model()->rowCount(), 0);
}

void tst_alternador::lasVistasEstanEnElMenu()
{
    QMenu menu;
    m_vista->AddVistasToMenu(&menu);
    QCOMPARE(menu.actions().size(), 7); // four views, a line, forward and back
    QVERIFY(!menu.actions().at(0)->isEnabled());
    menu.actions().at(1)->trigger();
    QTRY_VERIFY(Activa<ZCPVControlRejilla>());
    QVERIFY(menu.actions().at(0)->isEnabled() && !menu.actions().at(1)->isEnabled());
}

QTEST_MAIN(tst_alternador)
#include "tst_alternador.moc"
