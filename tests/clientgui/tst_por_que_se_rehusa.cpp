/*
 * Puts rules into the tables of a sample application that refuse certain quantities and notes,
 * then breaks them from forms, grids, processes, an import, a script and single records. Limita
 * defines the rules while the application is being started, and the value written decides which of
 * them applies. The tests then read the messages and questions that reach the user, mostly through
 * SeHaDicho, which expects exactly one message and clears it. They share an invoice with lines of
 * 777 and 888 pieces, whose changes are meant to be refused so that later tests find them as they
 * were.
 */
#include "basegui/grid/Grid.h"
#include "clientgui/grids/ZCPVControlRejilla.h"
#include "clientgui/grids/ZCPVControlTitanGrid.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/kinds/Indice.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/TitanCol.h"
#include "core/kinds/TitanGrid.h"
#include "core/kinds/Trigger.h"
#include "core/model/ZCBankDir.h"
#include "core/process/ZCTransaccionException.h"
#include "core/protocol/RemotoRunSesion.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QScopedValueRollback>
#include <QTemporaryFile>
#include <QVBoxLayout>

/// A rule of the solution says why it refuses, and whoever is refused reads that, wherever he works.
class tst_por_que_se_rehusa : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase()
    {
        // The window holds a view on records of the client session, and has to go before Termina
        // ends that.
        m_ventana.reset();
        Termina();
    }
    void enUnFormulario_data() { Cantidades(); }
    void enUnFormulario();
    void enSuIdioma();
    void enMemoria();
    void alEliminar_data();
    void alEliminar();
    void enLaRejilla_data() { Cantidades(); }
    void enLaRejilla();
    void enLaRejillaAvanzada_data() { Cantidades(); }
    void enLaRejillaAvanzada();
    void enUnProceso_data();
    void enUnProceso();
    void alFinalDeUnProceso();
    void alFinalDeUnaImportacion();
    void unNumeroSinSitio();
    void unCodigoMasLargo();
    void unGuionSinTransaccion();
    void codigoNoValido_data();
    void codigoNoValido();
    void unaClaveQueEntra();

    // Collects the messages in order. SeHaDicho checks and empties the list, so each test starts
    // from nothing said.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    /// Says no by undoing the transaction.
    static std::vector<Paso> Deshace(const char* porque)
    {
        // The message comes before the undoing, which has no text of its own. It is this message
        // that has to reach the user as the reason.
        return {{ciMensaje, {porque, "1"}, {}}, {ciDeshacerTransaccion, {}, {}}};
    }
    // Given to Arranca, which applies it to the solution. The numbers serve only as switches: 1313
    // refuses with a reason, 1414 undoes the transaction with one, 1515 undoes it without, and
    // 1616 refuses with a text referred to by its name.
    static void Limita(const Solucion& solucion)
    {
        ZCMapObjeto* lineas = solucion.datos->GetObjeto(moTabla, ZCIdentificadorPrimario("LINEAS"));
        // The same rules for a new line and for a changed one, since forms and grids change lines
        // while the import and other processes add them.
        for (const EMITipoTrigger tipo : {trgAltaAnterior, trgModificacionAnterior})
            PonPasos(CrearTriggerTabla(lineas, tipo),
                     {{ciIf, {"#CANTIDAD=1313"}, Rehusa("\"Tantas no se venden\"")},
                      {ciElseIf, {"#CANTIDAD=1414"}, Deshace("\"Tantas no caben\"")},
                      {ciElseIf, {"#CANTIDAD=1616"}, Rehusa("~ribera.zcd@DIA_FUTURO")},
                      {ciElseIf, {"#CANTIDAD=1515"}, {{ciDeshacerTransaccion, {}, {}}}}});
        // For the two lines that initTestCase stores: one refusal and one undoing again, this time
        // on deletion.
        PonPasos(CrearTriggerTabla(lineas, trgBajaAnterior),
                 {{ciIf, {"#CANTIDAD=777"}, Rehusa("\"Las 777 se quedan\"")},
                  {ciElseIf, {"#CANTIDAD=888"}, Deshace("\"Las 888 no se tocan\"")}});
        // Changes the line of 777 to 1414, which the rule above answers by undoing the
        // transaction. So the refusal happens in the middle of a running process.
        ZCMapObjeto* cambia = Nuevo(solucion.aplicacion, moProceso, "CAMBIA", "Cambiar líneas");
        PonPasos(cambia, {{ciCargarLista,
                           {"LINEAS", "ID"},
                           {{ciFiltrarLista, {"#CANTIDAD=777"}, {}},
                            {ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"CANTIDAD", "1414"}, {}}}}}}});
        // Both open a transaction and then start CAMBIA. They differ in the mode: "0" simply calls
        // it, "2" has it done on the server within the transaction of the caller.
        for (const auto& [id, modo] : {std::pair("LLAMA", "0"), {"ENCARGA", "2"}})
            PonPasos(Nuevo(solucion.aplicacion, moProceso, id, "Llamar"),
                     {{ciForzarTransaccion, {}, {}}, {ciEjecutarProceso, {"CAMBIA", modo}, {}}});
        ZCMapObjeto* formas = solucion.datos->GetObjeto(moTabla, Id("FORMAS_PAGO"));
        // Covers the whole name and accepts repeated ones; unCodigoMasLargo searches it with a
        // name that is longer than the field.
        ZCMapObjeto* entero = CrearIndice(formas, tiAceptaRepetidas);
        entero->SetIdentificadorOnly(Id("ENTERO"), true);
        CrearParteIndiceCampoCompleto(entero, GetCampoByIDPrimario(formas, Id("NAME")));
        ZCMapObjeto* unico = CrearIndice(formas, tiClaveUnica);
        unico->SetIdentificadorOnly(Id("UNICO"), true);
        // Only records with 77 days are in this index. Two equal names can live side by side until
        // the second of them gets 77 as well, which is what unaClaveQueEntra does.
        SetCondicionParaIndexar(unico, Formula("#DIAS=77"));
        CrearParteIndiceCampoCompleto(unico, GetCampoByIDPrimario(formas, Id("NAME")));
        ClienteRibera::PedidosEnMemoria(solucion);
        // The note chooses what happens: a refusal, an undoing, an error in a formula, a refusal
        // by another table, or just a message. In "mal" the 9 asks choose for a position that its
        // single value does not have.
        PonPasos(CrearTriggerTabla(solucion.datos->GetObjeto(moTabla, ZCIdentificadorPrimario("PEDIDOS")),
                                   trgModificacionAnterior),
                 {{ciIf, {"#NOTA=\"no\""}, Rehusa("\"Esa nota no vale\"")},
                  {ciElseIf, {"#NOTA=\"fuera\""}, Deshace("\"Esa nota se va\"")},
                  {ciElseIf, {"#NOTA=\"mal\""}, {{ciModificarCampo, {"NOTA", "choose(9,1)"}, {}}}},
                  {ciElseIf,
                   {"#NOTA=\"siete\""},
                   {{ciCargarHistorico,
                     {"LINEAS_PEDIDO_ID"},
                     {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"CANTIDAD", "7"}, {}}}}}}}},
                  {ciElse, {}, {{ciMensaje, {"\"Se anota\""}, {}}}}});
        // Reached from the rule for "siete" above, so one rule fails inside another.
        PonPasos(CrearTriggerTabla(solucion.datos->GetObjeto(moTabla, ZCIdentificadorPrimario("LINEAS_PEDIDO")),
                                   trgModificacionAnterior),
                 {{ciIf, {"#CANTIDAD=7"}, Rehusa("\"No hay siete\"")}});
    }
    /// Tells once, and nothing else.
    void SeHaDicho(const QByteArray& motivo)
    {
        // Waits, since the message may come only after the call that caused it. These checks
        // return from this function alone: after a failure the caller goes on, and the messages
        // are not cleared.
        QTRY_COMPARE(m_mensajes.size(), 1);
        Foto(QApplication::activeWindow(), QTest::currentTestFunction());
        QVERIFY2(m_mensajes.first().contains(motivo), qPrintable(m_mensajes.first()));
        // The rule would refuse the same value again, so the message may not suggest simply
        // accepting once more.
        QVERIFY2(!m_mensajes.first().contains("acepte otra vez"), qPrintable(m_mensajes.first()));
        // The next call in the same test counts from zero again.
        m_mensajes.clear();
    }
    /// That a rule does not take.
    static void Cantidades()
    {
        // Shared by the form and both grids, so that the same three refusals have to read the same
        // in each of them.
        QTest::addColumn<QString>("cantidad");
        QTest::addColumn<QByteArray>("motivo");
        QTest::newRow("says no") << "1313" << QByteArray("Tantas no se venden");
        QTest::newRow("undoes the transaction") << "1414" << QByteArray("Tantas no caben");
        // The rule gives no reason here, and a general sentence takes its place.
        QTest::newRow("undoes it without a word") << "1515" << QByteArray("No cumple una regla de la aplicación.");
    }
    /// The line in a view of lists.
    template<class V>
    V* AbreLista(EMITipoMapObjeto tipo, const char* id)
    {
        // Replaces the window of an earlier row together with the view in it. The view gets a list
        // with only the line of 777, and is returned once the window is active and can take keys;
        // otherwise the result is null.
        m_ventana = std::make_unique<QWidget>();
        ZCIdentificadorRef ref;
        ref.Componer("ribera.zca", ZCIdentificadorPrimario(id));
        auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha("LINEAS").release());
        procesador->InitObjetoMain(GetEstibador()->GetObjeto(tipo, ref));
        ZCTabladir lista;
        lista.Add(m_lineas.value(777));
        procesador->SetTabladir(lista);
        auto* vista = new V(m_ventana.get());
        (new QVBoxLayout(m_ventana.get()))->addWidget(vista);
        m_ventana->resize(1000, 300);
        // The view is filled before it is shown, but the outcome is looked at only afterwards.
        const bool bien = vista->InitProcesador(procesador);
        m_ventana->show();
        return bien && QTest::qWaitForWindowActive(m_ventana.get()) ? vista : nullptr;
    }

    // Owns the view that AbreLista returns, so that pointer is good only until the next call or
    // the end of the tests.
    std::unique_ptr<QWidget> m_ventana;
    QMap<int, zdir> m_lineas; ///< by how many are sold
    // The invoice of those lines. The processes add theirs to it, which is why they compare with a
    // count taken before.
    QString m_factura;
};

// Starts with the rules in place and stores the invoice with its two lines. Their quantities are
// allowed when added: only deleting 777 or 888 is refused.
void tst_por_que_se_rehusa::initTestCase()
{
    const QString motivo = Arranca(this, Limita);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    Ficha factura = m_otro->Nueva("FACTURAS");
    factura.Pon("CLIENTE", "00001").Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P");
    m_otro->Agrega(factura);
    m_factura = factura.Texto("ID");
    for (const int cantidad : {777, 888}) {
        Ficha linea = m_otro->Nueva("LINEAS");
        linea.Pon("FACTURA", m_factura).Pon("ARTICULO", "GRA001").Pon("CANTIDAD", cantidad).Pon("PRECIO", 10);
        m_otro->Agrega(linea);
        // Kept by quantity, so that a test asks for the line whose rule it wants to meet.
        m_lineas.insert(cantidad, linea.GetRegistro().GetDir());
    }
    // Done by the other session, and confirmed so that the client can open the lines.
    m_otro->Confirma();
}

// The line is changed from 777 to a refused quantity. The reason has to come as one message, and
// the form stays open for another try.
void tst_por_que_se_rehusa::enUnFormulario()
{
    QFETCH(QString, cantidad);
    QFETCH(QByteArray, motivo);
    const auto dialogo = Abre("LINEA", "LINEAS", m_lineas.value(777));
    QVERIFY(dialogo);
    Teclea("CANTIDAD", cantidad);
    Pulsa("ACEPTAR");
    SeHaDicho(motivo);
    QVERIFY(dialogo->isVisible());
}

/// The server has Spanish dates and texts.
void tst_por_que_se_rehusa::enSuIdioma()
{
    // The client speaks English for the length of this test, and the former language returns
    // however it ends.
    const QScopedValueRollback<QLocale> idioma(ZCStringsMapIdiomas::m_localeCurrent, QLocale("en_US"));
    const auto dialogo = Abre("LINEA", "LINEAS", m_lineas.value(777));
    QVERIFY(dialogo);
    // The rule for 1616 names its text by reference. So the client can show it in its own language
    // instead of the one the server would use.
    Teclea("CANTIDAD", "1616");
    Pulsa("ACEPTAR");
    SeHaDicho("This date has not come yet.");
}

/// The rule itself runs in the client then.
void tst_por_que_se_rehusa::enMemoria()
{
    // Orders and their lines live in the memory of the client, so there is no server to send the
    // reason. An order with one line is made first, because "siete" needs a line to change.
    const auto pedido = m_cliente->NuevaFicha("PEDIDOS");
    pedido->SetCampo(pedido->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("CLIENTE")),
                     QStringLiteral("1"));
    QVERIFY(pedido->Agregar(0));
    const auto linea = m_cliente->NuevaFicha("LINEAS_PEDIDO");
    QString codigo;
    // The code is given when the order is added, and the line can be linked only after that.
    pedido->GetRegistro()->GetCampoCodigo(codigo);
    linea->SetCampo(linea->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("PEDIDO")), codigo);
    QVERIFY(linea->Agregar(0));
    const auto dialogo = Abre("PEDIDO", "PEDIDOS", pedido->GetDir());
    QVERIFY(dialogo);
    // All in the same open form, one after the other. The first four are refused and leave it
    // open. "ya" meets no rule but the message at the end, is stored and closes the form, so it
    // has to be the last. For "siete" the reason comes from the line, behind a colon.
    for (const auto& [nota, dicho] : {std::pair("no", "Esa nota no vale"),
                                      {"fuera", "Esa nota se va"},
                                      {"mal", "Parámetro posición incorrecto"},
                                      {"siete", ": No hay siete"},
                                      {"ya", "Se anota"}}) {
        Teclea("NOTA", nota);
        Pulsa("ACEPTAR");
        SeHaDicho(dicho);
        QTRY_COMPARE(dialogo->isVisible(), nota != QString("ya"));
    }
}

void tst_por_que_se_rehusa::alEliminar_data()
{
    QTest::addColumn<int>("cantidad");
    QTest::addColumn<QByteArray>("motivo");
    QTest::newRow("says no") << 777 << QByteArray("Las 777 se quedan");
    QTest::newRow("undoes the transaction") << 888 << QByteArray("Las 888 no se tocan");
}

// The same form as for a change, but with ELIMINAR, for the line whose quantity has the rule.
void tst_por_que_se_rehusa::alEliminar()
{
    QFETCH(int, cantidad);
    QFETCH(QByteArray, motivo);
    const auto dialogo = Abre("LINEA", "LINEAS", m_lineas.value(cantidad));
    QVERIFY(dialogo);
    // The answer has to be ready before the button is pressed, because the question stops
    // everything until it is closed.
    Responde(QMessageBox::Yes);
    Pulsa("ELIMINAR");
    SeHaDicho(motivo);
    // The line still exists, and so the form that shows it must not close.
    QVERIFY(dialogo->isVisible());
}

// Edits the cell as a user would: F2, select all, type, Return. The refusal comes when Return
// tries to store.
void tst_por_que_se_rehusa::enLaRejilla()
{
    QFETCH(QString, cantidad);
    QFETCH(QByteArray, motivo);
    auto* rejilla = AbreLista<ZCPVControlRejilla>(moRejilla, "LINEAS");
    QVERIFY(rejilla);
    auto* tabla = rejilla->findChild<ZCMapRejillaTableView*>();
    constexpr int columna = 3;
    tabla->setFocus();
    tabla->setCurrentIndex(tabla->model()->index(0, columna));
    QTest::keyClick(tabla, Qt::Key_F2);
    // The editor may take a moment to appear, and the keys below need it.
    QTRY_VERIFY(tabla->indexWidget(tabla->currentIndex()));
    QTest::keyClick(tabla->indexWidget(tabla->currentIndex()), Qt::Key_A, Qt::ControlModifier);
    QTest::keyClicks(tabla->indexWidget(tabla->currentIndex()), cantidad);
    QTest::keyClick(tabla->indexWidget(tabla->currentIndex()), Qt::Key_Return);
    SeHaDicho(motivo);
    // The refused value is still being edited. It is given up here, before the next row replaces
    // the window.
    rejilla->CancelaEdicion();
}

// The same in the advanced grid, where the column must first be given an editor and the row is
// found by the place of its record.
void tst_por_que_se_rehusa::enLaRejillaAvanzada()
{
    QFETCH(QString, cantidad);
    QFETCH(QByteArray, motivo);
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    constexpr int columna = 5;
    // Done before the grid is opened, as the view is built from this definition.
    SetEditorTitanCol(GetColumnaTitanGrid(caja->GetObjeto(moTitanGrid, ZCIdentificadorPrimario("VENTAS")), columna),
                      edtAuto);
    auto* rejilla = AbreLista<ZCPVControlTitanGrid>(moTitanGrid, "VENTAS");
    QVERIFY(rejilla);
    Qtitan::GridTableView* tabla = rejilla->findChild<Qtitan::Grid*>()->rootView();
    rejilla->SelectDir(m_lineas.value(777));
    tabla->setFocus();
    tabla->setFocusedColumnIndex(columna, {}, 0);
    // Return opens the editor here; the second one, after typing, tries to store.
    QTest::keyClick(tabla, Qt::Key_Return);
    QWidget* editor = tabla->indexWidget(tabla->currentIndex());
    QVERIFY(editor);
    QTest::keyClick(editor, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClicks(editor, cantidad);
    QTest::keyClick(editor, Qt::Key_Return);
    // Asked to accept again, the grid must still say no. Return and this call together may give
    // one message only, which SeHaDicho checks.
    QVERIFY(!rejilla->AceptaEdicion());
    SeHaDicho(motivo);
    rejilla->CancelaEdicion();
}

// All five end in CAMBIA and the same rule. They differ in where the process starts and where
// CAMBIA itself runs.
void tst_por_que_se_rehusa::enUnProceso_data()
{
    QTest::addColumn<QString>("proceso");
    QTest::addColumn<bool>("enServidor");
    QTest::newRow("here") << "CAMBIA" << false;
    QTest::newRow("called") << "LLAMA" << false;
    QTest::newRow("on the server, in the transaction of one here") << "ENCARGA" << false;
    QTest::newRow("on the server") << "CAMBIA" << true;
    QTest::newRow("called there") << "LLAMA" << true;
}

/// Where he may try again, he reads it in the question. A transaction that is lost afterwards has no such reason.
void tst_por_que_se_rehusa::enUnProceso()
{
    QFETCH(QString, proceso);
    QFETCH(bool, enServidor);
    const ZCMapObjeto* objeto =
        GetEstibador()->GetCaja("ribera.zca")->GetObjeto(moProceso, ZCIdentificadorPrimario(proceso.toLatin1()));
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), objeto);
    m_preguntas.clear();
    // Nobody can be asked on the server, so the reason comes in a message after the failure.
    if (enServidor) {
        QVERIFY(!procesador.EjecutarProcesoPlano3(objeto, false));
        SeHaDicho("Motivo: Tantas no caben");
    } else {
        // Started in the client, the process offers another try. The answer is no, and the reason
        // must be in that one question and not be repeated in a message.
        Responde(QMessageBox::No);
        QVERIFY(!procesador.EjecutarProceso(objeto, nullptr, nullptr));
        QCOMPARE(m_preguntas.size(), 1);
        QVERIFY2(m_preguntas.first().contains("Motivo: Tantas no caben"), qPrintable(m_preguntas.first()));
        QCOMPARE(m_mensajes, QStringList());
    }
    // The second part: a transaction is aborted directly on the server, without the client's own
    // transaction code taking part.
    ZCMainSucursalRunData* datos = m_cliente->NuevaFicha("LINEAS")->GetSucursal();
    unsigned int trn = 0;
    QVERIFY(datos->IniciarTransaccion("Se pierde", &trn));
    QCOMPARE(int(RemotoRunTrnAbort(datos->GetServidor(), datos->GetEnganche(), trn)), 0);
    try {
        // The first use of the lost transaction has to throw; getting past this line is the
        // failure.
        m_cliente->NuevaFicha("LINEAS")->LockLeer(m_lineas.value(777), trn);
        QFAIL("it has been lost");
    } catch (const ZCTransaccionException& excepcion) {
        QVERIFY(excepcion.EstaDeshecha());
        // Empty, although "Tantas no caben" was said just before: an earlier reason may not stick
        // to a loss that has nothing to do with it.
        QCOMPARE(QString(excepcion.GetFallo()), QString());
    }
}

/// Who adds a record with a block behind it does there what depends on it, and has asked.
void tst_por_que_se_rehusa::alFinalDeUnProceso()
{
    // A process that adds several lines goes on after a refusal, and what was not stored is told
    // once at its end.
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* anade = Nuevo(caja, moProceso, "ANADE", "Añadir líneas");
    PonVariable(anade, "N", tvNumerico);
    // The quotes belong to the value: in a step it is a formula, and the number of the invoice has
    // to be a text in it.
    const QByteArray factura = '"' + m_factura.toUtf8() + '"';
    // Two steps: a new line in memory with invoice and quantity, and its addition with the given
    // block behind it.
    const auto linea = [&](const char* cantidad, const std::vector<Paso>& bloque) {
        return std::vector<Paso>{{ciCrearNuevaFichaMemoria,
                                  {"linea", "LINEAS"},
                                  {{ciModificarCampo, {"FACTURA", factura.constData()}, {}},
                                   {ciModificarCampo, {"CANTIDAD", cantidad}, {}}}},
                                 {ciAltaFicha, {"linea"}, bloque}};
    };
    // Refused as well, but it has a block with something to do, so the process deals with the
    // outcome itself and this one is not counted.
    std::vector<Paso> pasos = linea("1313", {{ciModificarCampo, {"CANTIDAD", "1"}, {}}});
    // N picks 5, 1313, 1313, 7 and 1313 in turn, so two are stored and three refused. The block
    // has only ciLibre in it and does not count as an answer to the refusal. With the line without
    // invoice below, that makes the 4 of the message.
    pasos.push_back({ciFor, {"N", "1", "N<=5", "1"}, linea("choose(N,5,1313,1313,7,1313)", {{ciLibre, {}, {}}})});
    pasos.push_back({ciCrearNuevaFichaMemoria, {"suelta", "LINEAS"}, {}}); // of no invoice
    pasos.push_back({ciAltaFicha, {"suelta"}, {}});
    PonPasos(anade, pasos);
    // Other tests add to the same invoice, so only the difference can be checked.
    const int antes = m_otro->Lee("LINEAS", "ID", m_factura).size();
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), anade);
    // True although lines were refused: a single refusal does not make the process fail.
    QVERIFY(procesador.EjecutarProceso(anade, nullptr, nullptr));
    SeHaDicho("Añadir líneas: no se ha podido hacer todo.\nFichas que no se han guardado: 4. La primera: Tantas no se "
              "venden");
    const QList<Ficha> lineas = m_otro->Lee("LINEAS", "ID", m_factura);
    QCOMPARE(lineas.size(), antes + 2);
}

// The same count at the end, but with lines read from a file, of which only the middle one is
// refused.
void tst_por_que_se_rehusa::alFinalDeUnaImportacion()
{
    QTemporaryFile fichero;
    // Flushed, because the process opens the file by its name and would not see what is still in
    // the buffer.
    QVERIFY(fichero.open() && fichero.write("5\n1313\n7\n") > 0 && fichero.flush());
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* importa = Nuevo(caja, moProceso, "IMPORTA", "Importar líneas");
    for (const char* variable : {"OK", "HAY"})
        PonVariable(importa, variable, tvBooleano);
    PonVariable(importa, "N", tvNumerico);
    const QByteArray ruta = '"' + fichero.fileName().toUtf8() + '"', factura = '"' + m_factura.toUtf8() + '"';
    // HAY is set to 1 so that the loop starts at all, and each reading sets it again. The test
    // right after the reading keeps the end of the file from becoming a line of its own.
    PonPasos(importa, {{ciFicheroAbrir,
                        {"lineas", ruta.constData(), "0", "OK", "UTF-8"},
                        {{ciSetVariableLocal, {"HAY", "1"}, {}},
                         {ciFor,
                          {"N", "1", "HAY", "1"},
                          {{ciFicheroLeerLinea, {"lineas", "LINEA", "HAY"}, {}},
                           {ciIf,
                            {"HAY"},
                            {{ciCrearNuevaFichaMemoria,
                              {"linea", "LINEAS"},
                              {{ciModificarCampo, {"FACTURA", factura.constData()}, {}},
                               {ciModificarCampo, {"CANTIDAD", "LINEA"}, {}}}},
                             {ciAltaFicha, {"linea"}, {}}}}}}}}});
    const int antes = m_otro->Lee("LINEAS", "ID", m_factura).size();
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), importa);
    QVERIFY(procesador.EjecutarProceso(importa, nullptr, nullptr));
    SeHaDicho("Fichas que no se han guardado: 1. La primera: Tantas no se venden");
    // 5 and 7 are stored. The refused 1313 between them has not stopped the reading.
    QCOMPARE(m_otro->Lee("LINEAS", "ID", m_factura).size(), antes + 2);
}

/// It would be there as another one. Below nought a field without a sign is empty, as many want it.
void tst_por_que_se_rehusa::unNumeroSinSitio()
{
    // The quantity comes to 9000000000, more than its field can hold, and is told. The price comes
    // to -2, which leaves a field without sign empty and is not counted. The discount fits. So the
    // message speaks of 1.
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    ZCMapObjeto* calcula = Nuevo(caja, moProceso, "CALCULA_DE_MAS", "Calcula de más");
    PonPasos(calcula, {{ciCrearNuevaFichaMemoria,
                        {"linea", "LINEAS"},
                        {{ciModificarCampo, {"CANTIDAD", "3000*3000000"}, {}},
                         {ciModificarCampo, {"PRECIO", "3-5"}, {}},
                         {ciModificarCampo, {"DESCUENTO", "2"}, {}}}}});
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), calcula);
    QVERIFY(procesador.EjecutarProceso(calcula, nullptr, nullptr));
    SeHaDicho("Calcula de más: no se ha podido hacer todo.\nNúmeros que no caben en su campo, y han quedado en su "
              "máximo o en 0: 1. El primero: 9000000000 (CANTIDAD)");
    // A function would tell it for every row of a list.
    ZCMapObjeto* funcion = Nuevo(caja, moFuncion, "CUENTA_DE_MAS", "Cuenta de más");
    // The same overflow inside a function, which has to stay silent.
    PonPasos(funcion,
             {{ciCrearNuevaFichaMemoria, {"linea", "LINEAS"}, {{ciModificarCampo, {"CANTIDAD", "3000*3000000"}, {}}}}});
    procesador.CalcularFormula(Formula("fun:ribera.zca@CUENTA_DE_MAS()"));
    QCOMPARE(m_mensajes.join('|'), QString());
}

/// It belongs to nobody, also where somebody has its beginning: a list is empty, and of a link people are told.
void tst_por_que_se_rehusa::unCodigoMasLargo()
{
    // Three searches with a text longer than the field it is compared with: by code, by name, and
    // through a link.
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    ZCMapObjeto* lee = Nuevo(caja, moProceso, "LEE_DE_MAS", "Lee un código");
    // One step that looks for a code and says the given text for each record found. A search
    // without a hit says nothing.
    const auto dice = [](const char* codigo, const char* texto) {
        return Paso{ciCargarLista,
                    {"FORMAS_PAGO", "ID", codigo},
                    {{ciRecorrerListaSoloLectura, {}, {{ciMensaje, {texto, "0"}, {}}}}}};
    };
    // "CONTADO" may not be cut to CON and find that one, so "Otra" is not said. "con  " does find
    // it, as neither capitals nor blanks at the end matter. One message in all.
    PonPasos(lee, {dice("\"CONTADO\"", "\"Otra\""), dice("\"con  \"", "#NAME")});
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), lee);
    QVERIFY(procesador.EjecutarProceso(lee, nullptr, nullptr));
    SeHaDicho("Al contado");
    // A name is found as it was stored, also by who reads it again from where it is longer.
    const QString nombre = QStringLiteral("Transferencia ").repeated(9);
    m_otro->Agrega(m_otro->Nueva("FORMAS_PAGO").Pon("ID", "LAR").Pon("NAME", nombre));
    m_otro->Confirma();
    const QByteArray escrito = '"' + nombre.toUtf8() + '"';
    ZCMapObjeto* relee = Nuevo(caja, moProceso, "RELEE", "Lee un nombre");
    // The search uses the full text and not the stored one, and still has to find LAR.
    PonPasos(relee, {{ciCargarLista,
                      {"FORMAS_PAGO", "ENTERO", escrito.constData()},
                      {{ciRecorrerListaSoloLectura, {}, {{ciMensaje, {"#ID", "0"}, {}}}}}}});
    QVERIFY(procesador.EjecutarProceso(relee, nullptr, nullptr));
    SeHaDicho("LAR");
    ZCMapObjeto* enlaza = Nuevo(caja, moProceso, "ENLAZA_DE_MAS", "Enlaza por un código");
    // "CONTADO" loses its end when put into the link, while "CON" fits. Only the first counts,
    // which gives the 1 in the message.
    PonPasos(enlaza, {{ciCrearNuevaFichaMemoria,
                       {"cliente", "CLIENTES"},
                       {{ciModificarCampo, {"FORMA_PAGO", "\"CONTADO\""}, {}},
                        {ciModificarCampo, {"FORMA_PAGO", "\"CON\""}, {}}}}});
    QVERIFY(procesador.EjecutarProceso(enlaza, nullptr, nullptr));
    SeHaDicho("han perdido el final: 1");
}

/// Nobody stores what it writes, and it may not ask.
void tst_por_que_se_rehusa::unGuionSinTransaccion()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    // Makes a process whose steps are a script: the text goes into the bank of the box as a file,
    // and the process points to it by the same name.
    const auto guion = [caja](const char* id, const QByteArray& texto) {
        ZCMapObjeto* proceso = Nuevo(caja, moProceso, id, "Una forma de pago");
        caja->GetBank().NewItemFile(QString(id) + ".js")->SetContenido(texto);
        SetLenguajeProceso(proceso, 1);
        SetPathFileScriptProceso(proceso, QStringLiteral("(CurrentProject)/%1.js").arg(id));
        return proceso;
    };
    // Adds a record without opening a transaction. The second script has the same text between
    // beginTrans and commitTrans.
    const QByteArray escribe =
        "importClass('ZRegister'); var una = new ZRegister(theRoot); una.setTable('ribera.zcd/FORMAS_PAGO');"
        "una.setField('ID', 'G1'); una.addRegister();";
    const ZCMapObjeto* sin = guion("ESCRIBE_SIN", escribe);
    const ZCMapObjeto* con = guion("ESCRIBE_CON", "theRoot.beginTrans('Una');" + escribe + "theRoot.commitTrans();");
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), sin);
    // The process itself ends well, and the message names the call that the script has to make.
    QVERIFY(procesador.EjecutarProceso(sin, nullptr, nullptr));
    SeHaDicho("beginTrans");
    QVERIFY(procesador.EjecutarProceso(con, nullptr, nullptr));
    // With a transaction there is nothing to tell.
    QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('\n')));
    QCOMPARE(m_otro->Lee("FORMAS_PAGO", "ID", "G1").size(), 1);
}

// An empty factura is the mistake of the first two rows, once on a new line and once on a stored
// one. The third has an invoice whose last number is already taken.
void tst_por_que_se_rehusa::codigoNoValido_data()
{
    QTest::addColumn<zdir>("n");
    QTest::addColumn<QString>("factura");
    QTest::addColumn<QString>("motivo");
    QTest::newRow("new") << zdir(0) << QString() << "Corrija \"Factura\"";
    QTest::newRow("stored") << m_lineas.value(777) << QString() << "Corrija \"Factura\"";
    QTest::newRow("no number is left") << zdir(0) << m_factura << "No quedan códigos nuevos";
}

/// A line belongs to an invoice, whatever its number: who has left that out is not sent to correct the number. Nor is
/// anybody whom the system should have given one.
void tst_por_que_se_rehusa::codigoNoValido()
{
    // Tries to store a line with a wrong code, and checks the sentence that MotivoRechazo makes
    // from the error and the record.
    QFETCH(zdir, n);
    QFETCH(QString, factura);
    QFETCH(QString, motivo);
    const QString ultimo = "65535";
    // Only for the third row: the line with the last number is stored first, so the invoice has no
    // new one to give.
    if (!factura.isEmpty()) {
        m_otro->Agrega(m_otro->Nueva("LINEAS").Pon("FACTURA", factura).Pon("ID", ultimo));
        m_otro->Confirma();
    }
    const auto linea = m_cliente->NuevaFicha("LINEAS");
    unsigned int trn = 0;
    // A stored line is read and locked in the same transaction that is to change it; a new one has
    // nothing to read.
    QVERIFY(linea->GetSucursal()->IniciarTransaccion("sin factura", &trn) && (!n || linea->LockLeer(n, trn)));
    // The ID is filled in for all rows, so that in the first two the missing invoice is the only
    // thing to correct.
    for (const auto& [campo, valor] : {std::pair("FACTURA", factura), {"ID", ultimo}, {"CANTIDAD", "3"}})
        linea->SetCampo(linea->GetRegistro()->GetDiseno().PosicionCampo(Id(campo)), valor);
    QVERIFY(!(n ? linea->Modificar(trn) : linea->Agregar(trn)));
    const Rechazo rechazo = MotivoRechazo(linea->GetRegistro()->GetError(), *linea);
    QVERIFY2(rechazo.frase.contains(motivo), qPrintable(rechazo.frase));
    // Ends the transaction without storing, which also lets go of the line locked for the second
    // row.
    QVERIFY(linea->GetSucursal()->AbortarTransaccion(trn));
}

/// A condition has kept it out of its index so far.
void tst_por_que_se_rehusa::unaClaveQueEntra()
{
    // U1 has 77 days and is in the index UNICO. U2 has the same name but 7 days, is outside it,
    // and can be stored beside the other.
    Ficha fuera = m_otro->Nueva("FORMAS_PAGO");
    m_otro->Agrega(m_otro->Nueva("FORMAS_PAGO").Pon("ID", "U1").Pon("NAME", "Una sola").Pon("DIAS", 77));
    m_otro->Agrega(fuera.Pon("ID", "U2").Pon("NAME", "Una sola").Pon("DIAS", 7));
    m_otro->Confirma();
    const auto forma = m_cliente->NuevaFicha("FORMAS_PAGO");
    unsigned int trn = 0;
    QVERIFY(forma->GetSucursal()->IniciarTransaccion("dos", &trn) &&
            forma->LockLeer(fuera.GetRegistro().GetDir(), trn));
    // With 77 the condition holds, U2 would enter the index, and its name is already there.
    forma->SetCampo(forma->GetRegistro()->GetDiseno().PosicionCampo(Id("DIAS")), QString("77"));
    QVERIFY(!forma->Modificar(trn));
    const Rechazo rechazo = MotivoRechazo(forma->GetRegistro()->GetError(), *forma);
    // The field in common is the name. The reason has to speak of that one, although it was the
    // days that changed.
    QVERIFY2(rechazo.frase.contains("con lo mismo en \"Nombre\""), qPrintable(rechazo.frase));
    QVERIFY(forma->GetSucursal()->AbortarTransaccion(trn));
}

QTEST_MAIN(tst_por_que_se_rehusa)
#include "tst_por_que_se_rehusa.moc"
