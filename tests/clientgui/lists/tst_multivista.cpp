/*
 * Tests views linked in a chain, where the record selected in one decides what the next shows:
 * customers, their invoices and the lines of the chosen invoice. init() shows the three grids
 * before each test, and m_otro reads the server to check them or adds the records that a test
 * needs. The later tests put a form or a QML page beside the customers and check that text not yet
 * saved is kept, saved or dropped before the selection moves. Qt Test runs them in the order of
 * their declaration, and that order counts: the last one uses the process which the form's test
 * creates.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/forms/qml/ZCPVControlFormularioQML.h"
#include "clientgui/lists/containers/ZCPVControlMultiVista.h"
#include "core/kinds/FormularioQML.h"
#include "core/kinds/MultiVista.h"
#include "core/kinds/Proceso.h"
#include "core/model/ZCMapCaja.h"
#include "core/values/NombrePath.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QLineEdit>
#include <QMessageBox>
#include <QPushButton>
#include <QQuickItem>
#include <QQuickWidget>
#include <QTableView>
#include <QTimer>

/// Customers, their invoices and the lines in one view, with a real server.
class tst_multivista : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init();
    void cleanup() { QCOMPARE(m_mensajes, QStringList()); }
    void cadaVistaMuestraLoDeLaAnterior();
    void sinFichaActualNoHayNada();
    void unaNuevaEsDeLaFichaDeAntes();
    void lasOrdenesVanALaQueTieneElTeclado();
    void sinVistasNoCambiaNada();
    void loTecleadoSeGuardaAntesDeCambiar();
    void elFormularioDeAlLadoPregunta_data();
    void elFormularioDeAlLadoPregunta();
    void laPaginaDeAlLadoPregunta();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    // Null for a view that is not a grid, such as the form or the page in the last tests, which
    // are fetched with their own cast.
    ZCPVControlRejilla* Vista(int n) const { return qobject_cast<ZCPVControlRejilla*>(m_vista->viewAt(n)); }
    /// The code or number in the first column.
    static QString Clave(ZCPVControlRejilla* vista, int fila) { return vista->data(fila, 0); }
    /// A customer with at least so many invoices.
    int ClienteCon(int facturas) const
    {
        // A customer without invoices is not in the table, and value() then gives 0. The result is
        // a row of the first view, or -1 if no customer has enough.
        for (int i = 0; i < Vista(0)->listSize(); ++i)
            if (m_facturas.value(Clave(Vista(0), i)) >= facturas)
                return i;
        return -1;
    }

    QPointer<ZCPVControlMultiVista> m_vista;
    // Counted once, in initTestCase(). loTecleadoSeGuardaAntesDeCambiar() adds an invoice without
    // counting it, so the tests that compare with these numbers come before it.
    QHash<QString, int> m_facturas; ///< by customer
};

void tst_multivista::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    for (const Ficha& factura : m_otro->Lee("FACTURAS", "FECHA"))
        ++m_facturas[factura.Texto("CLIENTE")];
    // In the sample nobody writes in the lines of this view.
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    // Views are numbered from 0, so 2 is that of the lines. It gets the grid LINEAS, in which a
    // cell can be edited, as loTecleadoSeGuardaAntesDeCambiar() needs.
    SetIdObjetoMultiVista(caja->GetObjeto(moMultiVista, Id("COMPRAS")), 2, Total(caja, moRejilla, "LINEAS"));
}

void tst_multivista::init()
{
    m_mensajes.clear();
    m_vista = Muestra<ZCPVControlMultiVista>(moMultiVista, "COMPRAS", "CLIENTES", "NAME");
    QVERIFY(m_vista);
    QCOMPARE(m_vista->viewCount(), 3);
    m_ventana->resize(900, 620);
}

void tst_multivista::cadaVistaMuestraLoDeLaAnterior()
{
    // The first customer is selected on opening, and the second view has its invoices without any
    // click.
    QCOMPARE(m_vista->currentSelect(), 0);
    QCOMPARE(Vista(1)->listSize(), m_facturas.value(Clave(Vista(0), 0)));
    // At least two, since the second invoice is selected further down.
    const int cliente = ClienteCon(2);
    QVERIFY(cliente >= 0);
    QTableView* clientes = Vista(0)->findChild<QTableView*>();
    // The row must be scrolled into sight first: the rectangle of a row out of sight lies outside
    // the viewport, and the click would miss it.
    clientes->scrollTo(clientes->model()->index(cliente, 1));
    QTest::mouseClick(clientes->viewport(), Qt::LeftButton, {},
                      clientes->visualRect(clientes->model()->index(cliente, 1)).center());
    QTRY_COMPARE(Vista(1)->listSize(), m_facturas.value(Clave(Vista(0), cliente)));
    // The second invoice and not the first, so that the lines shown must follow a real choice.
    Vista(1)->setCurrentSelect(1);
    const QString factura = Clave(Vista(1), 1);
    const zdir dirFactura = Vista(1)->GetDirActual();
    QTRY_VERIFY(Vista(2)->listSize() > 0);
    // All its lines, and only those.
    int suyas = 0;
    // Goes through all the lines on the server. Each one that the view contains must lead to the
    // chosen invoice, and the count must match the size of the view, so that nothing else is in
    // it.
    for (Ficha& linea : m_otro->Lee("LINEAS", "ID"))
        if (Vista(2)->GetLista()->GetTabladir().Contiene(linea.GetRegistro().GetDir())) {
            ++suyas;
            QCOMPARE(m_otro->LeeUna("FACTURAS", "ID", linea.Texto("FACTURA")).GetRegistro().GetDir(), dirFactura);
        }
    QCOMPARE(suyas, Vista(2)->listSize());
    Foto(m_ventana.get(), "multivista");
}

void tst_multivista::sinFichaActualNoHayNada()
{
    // There must be invoices first, or the empty view further down would prove nothing.
    m_vista->setCurrentSelect(ClienteCon(1));
    QTRY_VERIFY(Vista(1)->listSize() > 0);
    m_vista->clear();
    // Without a current customer the emptiness goes down the chain: no invoices, and so no lines
    // either.
    QTRY_COMPARE(Vista(1)->listSize(), 0);
    QCOMPARE(Vista(2)->listSize(), 0);
}

void tst_multivista::unaNuevaEsDeLaFichaDeAntes()
{
    const int cliente = ClienteCon(1);
    m_vista->setCurrentSelect(cliente);
    QTRY_COMPARE(Vista(1)->listSize(), m_facturas.value(Clave(Vista(0), cliente)));
    // The new invoice has no customer yet. The second view fills it in from the record selected in
    // the first, which is compared with the code in that row.
    const std::unique_ptr<ZCClientFicha> factura = m_cliente->NuevaFicha("FACTURAS");
    QVERIFY(Vista(1)->InducirMaestrosTo(factura.get(), false));
    QString suyo;
    factura->GetCampo(factura->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("CLIENTE")), suyo);
    QCOMPARE(suyo, Clave(Vista(0), cliente));
}

void tst_multivista::lasOrdenesVanALaQueTieneElTeclado()
{
    // With a single invoice the first would also be the last, and turning the order round would
    // not be seen.
    const int cliente = ClienteCon(2);
    m_vista->setCurrentSelect(cliente);
    QTRY_COMPARE(Vista(1)->listSize(), m_facturas.value(Clave(Vista(0), cliente)));
    // The order is given to the whole view, which passes it to the part with the focus. The
    // invoices are turned round, and the selection among the customers stays where it was.
    Vista(1)->setFocus();
    QCOMPARE(m_vista->dataViewActive(), Vista(1));
    const QString primera = Clave(Vista(1), 0);
    m_vista->onInvertirOrden();
    QCOMPARE(Clave(Vista(1), Vista(1)->listSize() - 1), primera);
    QCOMPARE(m_vista->currentSelect(), cliente);
}

void tst_multivista::sinVistasNoCambiaNada()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    Nuevo(caja, moMultiVista, "SIN_VISTAS", "Nada", Busca(caja, moTabla, "CLIENTES"));
    m_vista = Muestra<ZCPVControlMultiVista>(moMultiVista, "SIN_VISTAS", "CLIENTES", "NAME");
    QVERIFY(m_vista && !m_vista->viewCount());
    const ZCTabladir antes = m_vista->GetLista()->GetTabladir();
    // There is no view to take these commands, and they must not fall on the list of the whole
    // either.
    m_vista->onInvertirOrden();
    m_vista->onQuitar();
    // The count makes sure that two empty lists are not what is being compared.
    QVERIFY(antes.count() && m_vista->GetLista()->GetTabladir() == antes);
}

void tst_multivista::loTecleadoSeGuardaAntesDeCambiar()
{
    // An invoice that can still be changed.
    Ficha factura = m_otro->Nueva("FACTURAS");
    factura.Pon("CLIENTE", "00001").Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P");
    // The invoice is added before its line, which refers to it by its ID.
    m_otro->Agrega(factura);
    Ficha linea = m_otro->Nueva("LINEAS");
    linea.Pon("FACTURA", factura.Texto("ID")).Pon("ARTICULO", "GRA001").Pon("CANTIDAD", 2);
    m_otro->Agrega(linea);
    m_otro->Confirma();
    // Goes down the chain to a line of the given invoice and types in it without leaving the cell.
    // Each view is filled from the one before it, so the record is waited for at each step before
    // it is selected.
    const auto escribe = [this](Ficha& factura) {
        const zdir deFactura = factura.GetRegistro().GetDir();
        const zdir suya = m_otro->Lee("LINEAS", "ID", factura.Texto("ID")).first().GetRegistro().GetDir();
        m_vista->SelectDir(m_otro->LeeUna("CLIENTES", "ID", "00001").GetRegistro().GetDir());
        QTRY_VERIFY(Vista(1)->GetLista()->GetTabladir().Contiene(deFactura));
        Vista(1)->SelectDir(deFactura);
        QTRY_VERIFY(Vista(2)->GetLista()->GetTabladir().Contiene(suya));
        Vista(2)->editItem(0, "CONCEPTO");
        QTRY_VERIFY(Vista(2)->EstaEditando());
        QTest::keyClicks(QApplication::focusWidget(), "A medias");
    };
    escribe(factura);
    const int cliente = m_vista->currentSelect();
    // Any other customer will do: row 0, or row 1 when the current one is row 0.
    const int otro = cliente ? 0 : 1;
    m_vista->setCurrentSelect(otro);
    // Moving to another customer closes the editor, and what was typed must by then be on the
    // server and not just in the view.
    QTRY_VERIFY(!Vista(2)->EstaEditando());
    QCOMPARE(m_otro->LeeUna("LINEAS", "ID", factura.Texto("ID")).Texto("CONCEPTO"), QString("A medias"));
    QCOMPARE(m_vista->currentSelect(), otro);

    // What the server refuses stays, with the records to which it belongs.
    QList<Ficha> suyas = m_otro->Lee("FACTURAS", "CLIENTE", "00001");
    // An issued invoice of the same customer, so cliente is still the row to which the view must
    // come back.
    const auto emitida =
        std::find_if(suyas.begin(), suyas.end(), [](const Ficha& una) { return una.Texto("ESTADO") == "E"; });
    QVERIFY(emitida != suyas.end());
    escribe(*emitida);
    QTimer noLoDescarta;
    // A question opens a modal window in which the test would be stuck. The timer answers No, so
    // that what was typed is not thrown away.
    connect(&noLoDescarta, &QTimer::timeout, this, [] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(qApp->activeModalWidget()))
            pregunta->button(QMessageBox::No)->click();
    });
    noLoDescarta.start(20);
    m_vista->setCurrentSelect(otro);
    // The server's refusal arrives as one message. It is expected here, and has to be cleared or
    // cleanup() would fail the test.
    QTRY_COMPARE(m_mensajes.size(), 1);
    m_mensajes.clear();
    // The selection comes back to the customer, with the same invoice current and the cell still
    // being edited: the rejected text stays beside the records to which it belongs.
    QTRY_COMPARE(m_vista->currentSelect(), cliente);
    QVERIFY(Vista(2)->EstaEditando());
    QCOMPARE(Vista(1)->GetDirActual(), emitida->GetRegistro().GetDir());
    // The text cannot be saved, so the edit is given up before the test ends.
    Vista(2)->CancelaEdicion();
}

void tst_multivista::elFormularioDeAlLadoPregunta_data()
{
    // pasa tells whether the selection moves to the other customer, guardado whether the server
    // gets the text. Yes does both, No moves on and drops the text, and Cancel stays with the text
    // unsaved.
    QTest::addColumn<int>("respuesta");
    QTest::addColumn<bool>("pasa");
    QTest::addColumn<bool>("guardado");
    QTest::newRow("guardar") << int(QMessageBox::Yes) << true << true;
    QTest::newRow("dejarlo") << int(QMessageBox::No) << true << false;
    QTest::newRow("seguir") << int(QMessageBox::Cancel) << false << false;
}

void tst_multivista::elFormularioDeAlLadoPregunta()
{
    QFETCH(int, respuesta);
    QFETCH(bool, pasa);
    QFETCH(bool, guardado);
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    // The test runs once for each answer while the box keeps its objects, so they are made in the
    // first round and found in the others.
    if (!caja->GetObjeto(moMultiVista, Id("CON_FICHA"))) {
        const ZCMapObjeto* clientes = Busca(caja, moTabla, "CLIENTES");
        ZCMapObjeto* este = Nuevo(caja, moProceso, "ESTE_CLIENTE", "Este cliente", clientes);
        // From one record to one record: its single step passes on the customer it receives, and
        // the form shows the very record selected in the grid.
        SetTipoOrigenProceso(este, odFicha);
        SetTablaDestinoProceso(este, clientes->GetFullID());
        SetTipoDestinoProceso(este, odFicha);
        PonPasos(este, {{ciAddFichaSalida, {}, {}}});
        ZCMapObjeto* conFicha = Nuevo(caja, moMultiVista, "CON_FICHA", "Clientes y su ficha", clientes);
        SetIdObjetoMultiVista(conFicha, 0, Total(caja, moRejilla, "CLIENTES"));
        SetIdProcesoMultiVista(conFicha, 0, este->GetFullID());
        SetIdObjetoMultiVista(conFicha, 1, Total(caja, moFormulario, "CLIENTE"));
    }
    m_vista = Muestra<ZCPVControlMultiVista>(moMultiVista, "CON_FICHA", "CLIENTES", "NAME");
    QVERIFY(m_vista);
    m_ventana->resize(1100, 620);
    auto* formulario = qobject_cast<ZCPVControlFormulario*>(m_vista->viewAt(1));
    QVERIFY(formulario);
    auto* clientes = Vista(0)->findChild<QTableView*>();
    const auto pulsa = [clientes](int fila) {
        clientes->scrollTo(clientes->model()->index(fila, 1));
        QTest::mouseClick(clientes->viewport(), Qt::LeftButton, {},
                          clientes->visualRect(clientes->model()->index(fila, 1)).center());
    };
    pulsa(2);
    QTRY_COMPARE(formulario->GetDir(), Vista(0)->GetDirActual());
    const QString cliente = Clave(Vista(0), 2);
    auto* direccion = qobject_cast<QLineEdit*>(formulario->GetControl(QString("DIRECCION")));
    QVERIFY(direccion);
    const QString antes = direccion->text(), nueva = antes + " bis";
    direccion->setFocus();
    // Puts the cursor at the end without marking anything, so that what is typed is added to the
    // address and does not replace it.
    direccion->end(false);
    QTest::keyClicks(direccion, " bis");
    Foto(m_ventana.get(), "multivista_ficha");

    int preguntas = 0;
    QTimer contesta;
    // The question is modal and may hold up the click that causes it, so a timer answers. It also
    // counts, as asking twice would be wrong.
    connect(&contesta, &QTimer::timeout, this, [&] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(qApp->activeModalWidget())) {
            ++preguntas;
            pregunta->button(QMessageBox::StandardButton(respuesta))->click();
        }
    });
    contesta.start(5);
    pulsa(4);
    QTRY_COMPARE(preguntas, 1);
    // From row 2 the click goes to row 4. After Cancel the grid must come back to 2, and in either
    // case the form shows the record selected in the grid.
    QTRY_COMPARE(m_vista->currentSelect(), pasa ? 4 : 2);
    QTRY_COMPARE(formulario->GetDir(), Vista(0)->GetDirActual());
    // Coming back to the old row changes the selection again. Once the delayed work is done, that
    // must not have brought a second question.
    HazLoAplazado();
    QCOMPARE(preguntas, 1);
    // The typed address is still in the form just when the selection has stayed; the server has it
    // just after Yes.
    QCOMPARE(direccion->text() == nueva, !pasa);
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", cliente).Texto("DIRECCION"), guardado ? nueva : antes);
    // After Cancel the form still holds unsaved text, which is dropped before the test ends.
    formulario->DescartaCambios();
}

/// A page in QML has no "Sí, guardar": who stays has its record marked again, who drops what he has typed goes on.
void tst_multivista::laPaginaDeAlLadoPregunta()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    const ZCMapObjeto* tabla = Busca(caja, moTabla, "CLIENTES");
    QString carpeta;
    // The page is loaded from a file, so it is written where the client looks for the server's
    // pages; the folder may not exist yet.
    QVERIFY(GetPathDirQML(m_cliente->GetRaiz()->GetServidor(), carpeta) && QDir().mkpath(carpeta));
    QFile fichero(carpeta + "al_lado.qml");
    QVERIFY(fichero.open(QIODevice::WriteOnly));
    // textEdited is emitted when the user types and not when the program sets the text, so showing
    // a record does not mark it as changed. The inner text shows the name, from which the test
    // knows which customer the page has.
    fichero.write("import QtQuick 2.15\nTextInput { width: 300; height: 50; focus: true\n"
                  "onTextEdited: theRegisterIn.setField('DIRECCION', text)\n"
                  "Text { objectName: 'nombre'; text: theRegisterIn.fieldToString('NAME') } }");
    // Closing writes out what is still in the buffer, before the view loads the page.
    fichero.close();
    ZCMapObjeto* pagina = Nuevo(caja, moFormularioQML, "AL_LADO", "Cliente", tabla);
    SetPathFileScriptFormularioQML(pagina, "al_lado.qml");
    SetResizeModeFormularioQML(pagina, rqExpandir);
    ZCMapObjeto* conPagina = Nuevo(caja, moMultiVista, "CON_PAGINA", "Clientes y su página", tabla);
    SetIdObjetoMultiVista(conPagina, 0, Total(caja, moRejilla, "CLIENTES"));
    // This process is made by elFormularioDeAlLadoPregunta(), which has to have run before.
    SetIdProcesoMultiVista(conPagina, 0, Busca(caja, moProceso, "ESTE_CLIENTE")->GetFullID());
    SetIdObjetoMultiVista(conPagina, 1, Total(pagina));
    m_vista = Muestra<ZCPVControlMultiVista>(moMultiVista, "CON_PAGINA", "CLIENTES", "NAME");
    auto* formulario = m_vista ? qobject_cast<ZCPVControlFormularioQML*>(m_vista->viewAt(1)) : nullptr;
    QVERIFY(formulario);
    Vista(0)->setCurrentSelect(2);
    QTRY_COMPARE(formulario->GetDir(), Vista(0)->GetDirActual());
    const auto* nombre =
        qobject_cast<QQuickWidget*>(formulario->GetWidgetMain())->rootObject()->findChild<QObject*>("nombre");
    QVERIFY(nombre);
    // Both lists go by NAME, so the third customer read from the server is the one in row 2.
    QCOMPARE(nombre->property("text").toString(), m_otro->Lee("CLIENTES", "NAME").at(2).Texto("NAME"));
    // The focus goes to the widget that holds the page, and in there to the item with focus: true,
    // which receives the keys.
    formulario->GetWidgetMain()->setFocus();
    QTest::keyClicks(formulario->GetWidgetMain(), "Calle Nueva");
    QVERIFY(formulario->HaCambiadoFicha());
    QStringList preguntas;
    // The timer's function refers to this variable, so changing it further down changes the next
    // answer.
    QMessageBox::StandardButton respuesta = QMessageBox::No;
    QTimer contesta;
    connect(&contesta, &QTimer::timeout, this, [&] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(qApp->activeModalWidget())) {
            preguntas << pregunta->text();
            pregunta->button(respuesta)->click();
        }
    });
    contesta.start(5);
    // Here the question is whether to drop the changes. No keeps them and takes the grid back to
    // row 2, where the page still has its typed text.
    Vista(0)->setCurrentSelect(4);
    QTRY_COMPARE(preguntas.size(), 1);
    QTRY_COMPARE(Vista(0)->currentSelect(), 2);
    HazLoAplazado();
    QCOMPARE(formulario->GetDir(), Vista(0)->GetDirActual());
    QVERIFY(formulario->HaCambiadoFicha());
    respuesta = QMessageBox::Yes;
    // The same move again, now answered with Yes: the text is dropped, the page goes on to row 4,
    // and no third question may follow.
    Vista(0)->setCurrentSelect(4);
    QTRY_COMPARE(preguntas.size(), 2);
    QTRY_COMPARE(formulario->GetDir(), Vista(0)->GetDirActual());
    HazLoAplazado();
    QCOMPARE(Vista(0)->currentSelect(), 4);
    QCOMPARE(preguntas.size(), 2);
}

QTEST_MAIN(tst_multivista)
#include "tst_multivista.moc"
