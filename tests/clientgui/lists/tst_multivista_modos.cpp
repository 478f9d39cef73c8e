/*
 * Drives one view over customers, their invoices and the invoice lines, first as a tree and then
 * as a wizard. m_otro reads and writes the records beside the client whose views are shown, so a
 * test can change data behind a view's back and compare what it shows. initTestCase counts the
 * invoices once, and later tests compare branches and pages with that count. The slots run in the
 * order of their declaration on the same data and the same ribera.zca, so a test that disturbs
 * either for a later one has to put it back.
 */
#include "basegui/models/ZCTreeView.h"
#include "clientgui/lists/containers/ZCMultiVistaArbolProModel.h"
#include "clientgui/lists/containers/ZCPVControlMultiVista.h"
#include "clientgui/lists/containers/ZCPVControlMultiVistaArbol.h"
#include "clientgui/runner/PreguntaSobreFicha.h"
#include "clientgui/runner/dialogs/ZCMultiVistaWizard.h"
#include "core/kinds/MultiVista.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/Rejilla.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QLineEdit>
#include <QPushButton>

/// Customers, their invoices and the lines as one tree, and as a wizard, with a real server.
class tst_multivista_modos : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init() { m_mensajes.clear(); }
    // Runs after each test, so a message that nobody expected fails the test even when its own
    // checks have passed.
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void elArbolAbreLoDeCadaFicha();
    void laRamaQueSeAbreOtraVezTieneLoDeAhora();
    void cambiarLaListaRehaceElArbol();
    void laFichaVaConSuMaestro();
    void elWizardVaDePaginaEnPagina();
    void elWizardAcabaSinNadaQueElegir();

    // It stands among the slots but is not run as a test, since QTest calls only those without
    // parameters.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    /// Over all customers. Null when it does not open.
    std::unique_ptr<ZCMultiVistaWizard> AbreWizard(const char* id);
    // The label has to contain the text, not equal it, and the first match wins. Null when no
    // button matches.
    static QPushButton* Boton(const QDialog& wizard, const QString& texto)
    {
        for (QPushButton* uno : wizard.findChildren<QPushButton*>())
            if (uno->text().contains(texto))
                return uno;
        return nullptr;
    }

    // Customers without invoices have no entry, and value() gives 0 for them.
    QHash<QString, int> m_facturas; ///< by customer
    // The code of a customer with at least two invoices, set by initTestCase.
    QString m_conVarias;            ///< a customer
};

void tst_multivista_modos::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    // Each customer who reaches a second invoice takes the place of the one before. With invoices
    // of A, B, A, B in turn, A is noted at the third and B at the fourth, and B stays.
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
    // At the top the tree has one row for each customer of the list, so rows there and positions
    // in the list are the same numbers.
    QCOMPARE(modelo.rowCount(), vista->listSize());
    int fila = 0;
    while (Codigo(vista, fila) != m_conVarias)
        ++fila;
    const QModelIndex cliente = modelo.index(fila, 0);
    vista->setCurrentSelect(fila);
    QCOMPARE(arbol->currentIndex(), cliente);
    // Nothing has been asked yet, but there may be something.
    QVERIFY(modelo.hasChildren(cliente));
    // A branch is read when it is opened. Until then it counts no rows, and hasChildren has to say
    // yes all the same, or the tree would offer nothing to open it with.
    QCOMPARE(modelo.rowCount(cliente), 0);
    arbol->expand(cliente);
    // The rows may arrive after expand has returned, hence the wait.
    QTRY_COMPARE(modelo.rowCount(cliente), m_facturas.value(m_conVarias));
    const QModelIndex factura = modelo.index(0, 0, cliente);
    arbol->expand(factura);
    QTRY_VERIFY(modelo.rowCount(factura) > 0);
    arbol->setCurrentIndex(modelo.index(0, 0, factura));
    // The current index is now a line, two levels down, but the view still answers with the row of
    // the customer above it.
    QCOMPARE(vista->currentSelect(), fila);
    QVERIFY(!modelo.hasChildren(modelo.index(0, 0, factura)));
    // The text of a row can hold dots in place of values for a while, so the picture waits until
    // they have gone.
    QTRY_VERIFY(!Texto(factura).contains("..."));
    QVERIFY(!Texto(factura).isEmpty());
    Foto(m_ventana.get(), "multivista_arbol");

    // Who has opened much finds it open when the list has changed.
    vista->expandAll();
    // indexBelow goes to the next row that can be seen and passes over what is closed, so this
    // counts the rows of open branches alone, at all levels.
    const auto abiertas = [&] {
        int todas = 0;
        for (QModelIndex una = modelo.index(0, 0); una.isValid(); una = arbol->indexBelow(una))
            ++todas;
        return todas;
    };
    const int antes = abiertas();
    // With 10 customers, 4 of them with invoices, there must be more than 14 rows: each of the 4
    // adds at least one, and m_conVarias at least two. Fewer would mean that expandAll had left
    // branches closed, and the comparison below would prove little.
    QVERIFY(antes > modelo.rowCount() + m_facturas.size());
    vista->ResetModel();
    // Compared without waiting: the branches have to be open again by the time ResetModel returns.
    QCOMPARE(abiertas(), antes);
}

/// What colleagues have added and deleted, in its place, and what was open below it still is.
void tst_multivista_modos::laRamaQueSeAbreOtraVezTieneLoDeAhora()
{
    const auto nueva = [this](int dias) {
        Ficha factura = m_otro->Nueva("FACTURAS");
        m_otro->Agrega(
            factura.Pon("CLIENTE", m_conVarias).Pon("FECHA", QDate::currentDate().addDays(dias)).Pon("ESTADO", "P"));
        m_otro->Confirma();
        return factura;
    };
    // The record is locked before it is deleted, and the change is confirmed before the tree is
    // asked to read again.
    const auto borra = [this](Ficha& factura) {
        m_otro->Bloquea(factura);
        m_otro->Elimina(factura);
        m_otro->Confirma();
    };
    // Made before the view opens, so that it is in the branch at the first reading and can be
    // missed at the second.
    Ficha sobra = nueva(0);
    auto* vista = Muestra<ZCPVControlMultiVistaArbol>(moMultiVista, "ARBOL_COMPRAS", "CLIENTES", "NAME");
    auto* arbol = vista->findChild<ZCTreeView*>();
    const auto* modelo = static_cast<ZCMultiVistaArbolProModel*>(arbol->model());
    QModelIndex cliente;
    // Finds the customer by the number of his record, opens him and gives the numbers of his
    // invoices in the order shown. It sets cliente afresh each time, since an index taken before
    // ResetModel cannot be used after it.
    const auto abre = [&] {
        vista->SelectDir(m_otro->LeeUna("CLIENTES", "ID", m_conVarias).GetRegistro().GetDir());
        cliente = arbol->currentIndex();
        arbol->expand(cliente);
        QCoreApplication::processEvents();
        QVector<zdir> facturas;
        for (int i = 0; i < modelo->rowCount(cliente); ++i)
            facturas << modelo->GetDir(modelo->index(i, 0, cliente));
        return facturas;
    };
    const QVector<zdir> antes = abre();
    QVERIFY(antes.contains(sobra.GetRegistro().GetDir()));
    // A persistent index follows its row when others come and go around it, which a plain one does
    // not. The row must not be the one about to be deleted, or there would be nothing left to
    // follow.
    const QPersistentModelIndex abierta(modelo->index(0, 0, cliente));
    QVERIFY(modelo->GetDir(abierta) != sobra.GetRegistro().GetDir());
    arbol->expand(abierta);

    borra(sobra);
    // Some 54 years back, while the one deleted was of today. In a branch kept by date this one
    // comes in above the open row, which then has to move from 0 to 1 and stay open.
    Ficha factura = nueva(-20000);
    // Opening is what reads a branch, so it has to be closed first to be read again.
    arbol->collapse(cliente);
    const QVector<zdir> ahora = abre();
    // Checked before the reset, while the branch is still the one that was brought up to date in
    // place.
    QVERIFY(arbol->isExpanded(abierta) && modelo->rowCount(abierta) > 0);
    vista->ResetModel(); // as whoever opens the tree now
    // Compares order as well as content: a branch brought up to date must look just like one read
    // from nothing.
    QCOMPARE(ahora, abre());
    QVERIFY(ahora.contains(factura.GetRegistro().GetDir()) && !ahora.contains(sobra.GetRegistro().GetDir()));
    // One has gone and one has come, so the size is the same.
    QCOMPARE(ahora.size(), antes.size());
    // m_facturas was counted before this test, and the wizard's test still compares a page with
    // it.
    borra(factura);
}

void tst_multivista_modos::cambiarLaListaRehaceElArbol()
{
    auto* vista = Muestra<ZCPVControlMultiVistaArbol>(moMultiVista, "ARBOL_COMPRAS", "CLIENTES", "NAME");
    const auto* arbol = vista->findChild<ZCTreeView*>();
    const int clientes = vista->listSize();
    // Needs four customers at least. One from the middle shows where it lands when it comes back.
    const zdir quitado = vista->GetLista()->GetTabladir().at(3);
    vista->RemoveDir(quitado);
    QCOMPARE(arbol->model()->rowCount(), clientes - 1);
    vista->AddDir(quitado);
    QCOMPARE(arbol->model()->rowCount(), clientes);
    // What is added goes to the end and becomes current, wherever it stood before: with 10
    // customers, the fourth comes back as row 9.
    QCOMPARE(arbol->currentIndex().row(), clientes - 1);
    QCOMPARE(vista->GetDirActual(), quitado);
    vista->clear();
    QCOMPARE(arbol->model()->rowCount(), 0);
}

/// An invoice that gets another customer in its form goes to him, where nobody has opened him yet, and stays marked.
void tst_multivista_modos::laFichaVaConSuMaestro()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    // A form with a single field, the customer's code, so the first QLineEdit found in the dialog
    // is the one to type in.
    Formulario cambia(caja, "CAMBIA_CLIENTE", "Cambia", "FACTURAS", "FACTURA", 360, Formulario::Alto(1));
    ZCMapObjeto* control = cambia.Objeto()->NewObjeto(moControl);
    SetTipoControl(control, ctEdicionAlfabetica);
    SetContenidoControl(control, Formula("#CLIENTE"));
    SetRectControl(control, {16, 16, 200, 28});
    cambia.Botones(false);
    ZCMapObjeto* rejilla = caja->GetObjeto(moRejilla, Id("FACTURAS_DEL_CLIENTE"));
    // Kept to be put back at the end, as the grid belongs to the box that the later tests open
    // too.
    const ZCIdentificadorTotal antes = GetFormularioModificacionRejilla(rejilla);
    SetFormularioModificacionRejilla(rejilla, Total(cambia.Objeto()));
    Ficha factura = m_otro->Nueva("FACTURAS");
    m_otro->Agrega(factura.Pon("CLIENTE", "00001").Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P"));
    m_otro->Confirma();

    auto* vista = Muestra<ZCPVControlMultiVistaArbol>(moMultiVista, "ARBOL_COMPRAS", "CLIENTES", "NAME");
    auto* arbol = vista->findChild<ZCTreeView*>();
    vista->SelectDir(m_otro->LeeUna("CLIENTES", "ID", "00001").GetRegistro().GetDir());
    const QModelIndex cliente = arbol->currentIndex();
    arbol->expand(cliente);
    QTRY_VERIFY(arbol->model()->rowCount(cliente) > 0);
    // Counts the new invoice as well, so one less is expected here once it has moved.
    const int facturas = arbol->model()->rowCount(cliente);
    const auto* modelo = static_cast<ZCMultiVistaArbolProModel*>(arbol->model());
    for (int i = 0; i < facturas; ++i)
        if (modelo->GetDir(modelo->index(i, 0, cliente)) == factura.GetRegistro().GetDir())
            arbol->setCurrentIndex(modelo->index(i, 0, cliente));
    QCOMPARE(modelo->GetDir(arbol->currentIndex()), factura.GetRegistro().GetDir());
    // Customers come and go, and who is at an invoice stays there.
    ZCTabladir otros = vista->GetLista()->GetTabladir();
    // Drops the last customer, so that Renueva brings a list that really differs while the current
    // row is inside a branch.
    otros.RemoveAt(otros.count() - 1, 1);
    vista->Renueva(otros);
    QCOMPARE(modelo->GetDir(arbol->currentIndex()), factura.GetRegistro().GetDir());
    QTimer escribe;
    // onFormularioModificacion does not return until the form is closed, so the keys have to come
    // from a timer that fires inside it. It ticks every 20 ms until a modal window with a field is
    // up.
    connect(&escribe, &QTimer::timeout, this, [&escribe] {
        QWidget* dialogo = QApplication::activeModalWidget();
        auto* codigo = dialogo ? dialogo->findChild<QLineEdit*>() : nullptr;
        if (!codigo)
            return;
        // Stopped before the keys are sent: saving may run events, and another tick would type a
        // second time.
        escribe.stop();
        codigo->setFocus();
        // Without this the new code could be added to the old one instead of replacing it.
        codigo->selectAll();
        QTest::keyClicks(codigo, "00002");
        QTest::keyClick(codigo, Qt::Key_Return);
    });
    escribe.start(20);
    QVERIFY(vista->onFormularioModificacion());
    const QModelIndex ahora = arbol->currentIndex();
    QCOMPARE(modelo->GetDir(ahora), factura.GetRegistro().GetDir());
    QCOMPARE(modelo->GetDir(ahora.parent()), m_otro->LeeUna("CLIENTES", "ID", "00002").GetRegistro().GetDir());
    // For the view the current record is the customer, even while the tree stands on an invoice.
    QCOMPARE(vista->GetDirActual(), modelo->GetDir(ahora.parent()));
    vista->SelectDir(m_otro->LeeUna("CLIENTES", "ID", "00001").GetRegistro().GetDir());
    // The customer it has left stays open, with one invoice less and without being read again by
    // hand.
    QVERIFY(arbol->isExpanded(arbol->currentIndex()));
    QCOMPARE(modelo->rowCount(arbol->currentIndex()), facturas - 1);
    SetFormularioModificacionRejilla(rejilla, antes);
}

// The records are put in the processor before InitProcesador, so that the first page has them from
// the start. The processor is handed over as a plain pointer and not deleted here.
std::unique_ptr<ZCMultiVistaWizard> tst_multivista_modos::AbreWizard(const char* id)
{
    auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha("CLIENTES").release());
    procesador->InitObjetoMain(GetEstibador()->GetCaja("ribera.zca")->GetObjeto(moMultiVista, Id(id)));
    ZCTabladir lista;
    for (Ficha& ficha : m_otro->Lee("CLIENTES", "NAME"))
        lista.Add(ficha.GetRegistro().GetDir());
    procesador->SetTabladir(lista);
    auto dialogo = std::make_unique<ZCMultiVistaWizard>(nullptr);
    if (!dialogo->InitProcesador(procesador))
        return nullptr;
    dialogo->resize(760, 460);
    dialogo->show();
    // The tests send keys to whatever has the focus, so a window that does not become active is no
    // use to them. It is then destroyed on return.
    return QTest::qWaitForWindowActive(dialogo.get()) ? std::move(dialogo) : nullptr;
}

/// What is handed over is the record of the first page. Only a handler can tell the process of a later one.
void tst_multivista_modos::elWizardAcabaSinNadaQueElegir()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    const ZCMapObjeto* clientes = Busca(caja, moTabla, "CLIENTES");
    // Takes one customer and gives the same one out. It stands between the first page, a list, and
    // the second, a form over a single record.
    ZCMapObjeto* este = Nuevo(caja, moProceso, "ESTE", "Este", clientes);
    SetTipoOrigenProceso(este, odFicha);
    SetTablaDestinoProceso(este, clientes->GetFullID());
    SetTipoDestinoProceso(este, odFicha);
    PonPasos(este, {{ciAddFichaSalida, {}, {}}});
    Formulario datos(caja, "DATOS", "Datos", "CLIENTES", "LOGO", 360, Formulario::Alto(1));
    datos.Columna(16, 16, 80, 240);
    datos.Campo("#NAME");
    ZCMapObjeto* pasos = Nuevo(caja, moMultiVista, "PASOS", "Pasos", clientes);
    SetModoMultiVista(pasos, mviWizard);
    // Page 0 is the list of customers, page 1 the form and page 2 the invoices. The process at 0
    // makes what page 1 shows out of the choice on page 0, and the process at 1 does the same for
    // page 2.
    SetIdObjetoMultiVista(pasos, 0, Total(caja, moRejilla, "CLIENTES"));
    SetIdProcesoMultiVista(pasos, 0, este->GetFullID());
    SetIdObjetoMultiVista(pasos, 1, Total(datos.Objeto()));
    SetIdProcesoMultiVista(pasos, 1, Ref(caja, moProceso, "VER_FACTURAS_DEL_CLIENTE"));
    SetIdObjetoMultiVista(pasos, 2, Total(caja, moRejilla, "FACTURAS_DEL_CLIENTE"));
    // A customer who has just been made has no invoices, which leaves the last page empty.
    Ficha nuevo = m_otro->Nueva("CLIENTES");
    m_otro->Agrega(nuevo.Pon("NAME", "Sin facturas"));
    m_otro->Confirma();

    const std::unique_ptr<ZCMultiVistaWizard> dialogo = AbreWizard("PASOS");
    QVERIFY(dialogo);
    auto* vista = qobject_cast<ZCPVControlMultiVista*>(dialogo->GetPVC());
    vista->SelectDir(nuevo.GetRegistro().GetDir());
    for (int pagina = 1; pagina <= 2; ++pagina) {
        QVERIFY(Boton(*dialogo, "Siguiente")->isEnabled());
        QTest::mouseClick(Boton(*dialogo, "Siguiente"), Qt::LeftButton);
        QTRY_COMPARE(vista->dataViewActive(), vista->viewAt(pagina));
    }
    // Pages that nobody has chosen stay where they are.
    PonFocoALaVista(vista->viewAt(1)->findChild<QLineEdit*>());
    // The focus has been sent to the field of page 1 while page 2 is shown, and the active page
    // must not follow it.
    QCOMPARE(vista->dataViewActive(), vista->viewAt(2));
    QCOMPARE(qobject_cast<ZCPVControlLista*>(vista->viewAt(2))->listSize(), 0);
    // Nothing can be chosen here, but the customer of the first page is enough to finish with.
    QVERIFY(Boton(*dialogo, "Finalizar")->isEnabled());
    // With a connection on the wizard's object a handler might want the record of the last page,
    // and on an empty page there is none to give.
    ZCMapObjeto* conexion = pasos->NewObjeto(moEventoConnect);
    // Going back and forth makes the wizard look at its buttons again, as the change of the object
    // alone is not relied on to do so.
    vista->prevPage();
    vista->nextPage();
    QVERIFY(!Boton(*dialogo, "Finalizar")->isEnabled());
    pasos->DeleteObjeto(conexion);
    vista->prevPage();
    vista->nextPage();
    QTest::mouseClick(Boton(*dialogo, "Finalizar"), Qt::LeftButton);
    QCOMPARE(dialogo->result(), int(QDialog::Accepted));
}

void tst_multivista_modos::elWizardVaDePaginaEnPagina()
{
    const std::unique_ptr<ZCMultiVistaWizard> abierto = AbreWizard("BUSCAR_COMPRA");
    QVERIFY(abierto);
    ZCMultiVistaWizard& dialogo = *abierto;
    auto* vista = qobject_cast<ZCPVControlMultiVista*>(dialogo.GetPVC());
    QVERIFY(vista);
    QPushButton *atras = Boton(dialogo, "Retroceder"), *siguiente = Boton(dialogo, "Siguiente"),
                *finalizar = Boton(dialogo, "Finalizar");
    // On the first page there is nothing to go back to, and finishing has to wait for the last
    // one.
    QVERIFY(!atras->isEnabled() && siguiente->isEnabled() && !finalizar->isEnabled());
    // Keys must work at once, without a click into the list.
    QVERIFY(vista->isAncestorOf(QApplication::focusWidget()));
    vista->SelectDir(m_otro->LeeUna("CLIENTES", "ID", m_conVarias).GetRegistro().GetDir());
    Foto(&dialogo, "wizard");
    QTest::mouseClick(siguiente, Qt::LeftButton);
    auto* facturas = qobject_cast<ZCPVControlLista*>(vista->viewAt(1));
    // After the click the page is there at once, but after Return below the test has to wait for
    // it.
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
    // No line is chosen by hand this time. A click on a disabled button does nothing, so the
    // result below also shows that finishing was possible again on return.
    QTest::mouseClick(siguiente, Qt::LeftButton);
    QTest::mouseClick(finalizar, Qt::LeftButton);
    QCOMPARE(dialogo.result(), int(QDialog::Accepted));
}

QTEST_MAIN(tst_multivista_modos)
#include "tst_multivista_modos.moc"
