#include "clientgui/lists/ZCPVControlListView.h"
#include "clientgui/lists/containers/ZCPVControlAlternadorLista.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "core/kinds/AlternadorLista.h"
#include "core/model/ZCMapCaja.h"
#include "examples/ribera/Vistas.h"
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
    void unaCeldaAbiertaSigue();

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

/// In a form: a refresh does not close it, and who gives the row up can close the form.
void tst_alternador::unaCeldaAbiertaSigue()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCTabladir lineas;
    NuevaFactura({"GRA001"}, lineas);
    ZCMapObjeto* alternador = Nuevo(caja, moAlternadorLista, "LINEAS", "Líneas", Busca(caja, moTabla, "LINEAS"));
    SetIdObjetoAlternadorLista(alternador, 0, Total(caja, moRejilla, "LINEAS"));
    Formulario pagina(caja, "CON_LINEAS", "Página", nullptr, "LOGO", 900, 460);
    pagina.Vista("VISTA", {0, 0, 900, 420},
                 {Total(Todos(caja, "LINEAS_TODAS", "Líneas", "LINEAS", "ID")), Total(alternador)});
    m_ventana = std::make_unique<QWidget>();
    auto* procesador = new ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), pagina.Objeto());
    procesador->InitObjetoMain(pagina.Objeto());
    const QPointer<ZCPVControl> forma(ZCPVControl::CrearPVC(procesador, false, nullptr, m_ventana.get()));
    QVERIFY(forma);
    (new QVBoxLayout(m_ventana.get()))->addWidget(forma);
    m_ventana->show();
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
    auto* rejilla = forma->findChild<ZCPVControlRejilla*>();
    auto* tabla = forma->findChild<ZCMapRejillaTableView*>();
    QTRY_COMPARE(Texto(tabla->model()->index(0, 3)).isEmpty() || Texto(tabla->model()->index(0, 3)) == "...", false);
    rejilla->editItem(0, 3);
    QTRY_VERIFY(rejilla->EstaEditando());
    QTest::keyClick(QApplication::focusWidget(), Qt::Key_X);
    forma->Refrescar();
    QVERIFY(rejilla->EstaEditando());
    m_pregunta = std::make_unique<QTimer>();
    connect(m_pregunta.get(), &QTimer::timeout, [] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget()))
            pregunta->button(QMessageBox::Yes)->click();
    });
    m_pregunta->start(5);
    QVERIFY(forma->PuedeCerrarse());
    m_pregunta.reset();
}

QTEST_MAIN(tst_alternador)
#include "tst_alternador.moc"
