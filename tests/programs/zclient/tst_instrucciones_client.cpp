/*
 * Runs the client's instructions as small processes against a customer form open in the main
 * window, and checks what they answer, change on the screen or complain of. Setup starts the
 * Ribera example and makes a box of the test's own that inherits the application's. A customer
 * form is opened before each test and all views are closed after it. Most tests go through
 * Corre(), which wraps steps in a new process, runs it with the open form as its view and returns
 * its answer. Window, box and session last for the whole run, so what one test leaves in them the
 * next one meets.
 */
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/script/ZCViewPVC.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/AlternadorLista.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Proceso.h"
#include "core/model/ZCBankFile.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "examples/ribera/Vistas.h"
#include "programs/zclient/ZCClientApplication.h"
#include "programs/zclient/ZCClientWindow.h"
#include "tests/clientgui/BancoRibera.h"

#include <QAbstractButton>
#include <QDesktopServices>
#include <QDockWidget>
#include <QLineEdit>
#include <QMessageBox>
#include <QtTest>

/// The instructions on widgets, views and the main window, run for the form of a customer that stands in the client's
/// window: each as meant, and with what it names missing.
class tst_instrucciones_client : public QObject, private BancoRibera
{
    Q_OBJECT
public slots:
    // Connected by its signature as text in initTestCase(), so a change of name or arguments shows
    // up when the test runs and not when it compiles.
    void dicho(const QString& texto, int) { m_dicho += texto; }
    // QDesktopServices calls this slot by name with the address to open; it is kept for comparison
    // and nothing is opened.
    void abre(const QUrl& url) { m_abierto = url; }

private slots:
    void initTestCase();
    void cleanupTestCase()
    {
        // The window was built on the client of the session, so it goes before Termina().
        m_ventana.reset();
        Termina();
    }
    void init();
    void cleanup() { m_ventana->closeAllViews(); }
    void comoDebe_data();
    void comoDebe();
    void sinLoQueNombran();
    void acciones();
    void terminan();
    void delServidor();
    void aspecto();
    void paneles();
    void enSusVistas_data();
    void enSusVistas();
    void formulariosDeUnaLista();
    void fichaEnEdicion();
    void manejadores();
    // Qt Test runs the slots in the order of declaration, so a new test belongs above this one,
    // which changes the password of the session's user.
    void otraClave();

private:
    /// In the window, on the first customer.
    void Abre(const ZCMapObjeto* formulario);
    /// One of the test's own: with a list that can be edited, one that can be shown in two ways, and variables.
    const ZCMapObjeto* FormularioPropio();
    /// What the user does with each dialog that opens while this lives.
    std::unique_ptr<QTimer> Usuario(const std::function<void(QDialog&)>&);
    /// Runs instructions for the form, on its record; what they answer.
    QString Corre(const std::vector<Paso>& pasos);

    ZCClientApplication m_aplicacion;
    std::unique_ptr<ZCClientWindow> m_ventana;
    ZCMapCaja* m_caja = nullptr;
    ZCMapObjeto* m_propio = nullptr;
    // Instructions can close the form while a test runs; the QPointer then turns null, which is
    // how terminan() and sinLoQueNombran() notice it.
    QPointer<ZCPVControl> m_formulario;
    QStringList m_dicho;
    QUrl m_abierto;
};

void tst_instrucciones_client::initTestCase()
{
    const QString motivo = ArrancaRibera();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->NewCajaAplicacion();
    m_caja->SetIdentificador("prueba.zca");
    // Through the inheritance, Busca() and the instructions find the application's objects from
    // this box, while what the tests add stays out of ribera.zca.
    m_caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    m_ventana = std::make_unique<ZCClientWindow>(m_cliente.get());
    m_ventana->show();
    GetGestorMensajes()->Init(ZCGestorMensajes::SalidaErrores, QString());
    // Connected at the end of the setup, so that nothing said while starting gets into m_dicho.
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(dicho(const QString&, int)));
}

void tst_instrucciones_client::init() { Abre(Busca(m_caja, moFormulario, "CLIENTE")); }

// The record is read before the processor gets its form. The window makes the view for that
// processor, and the control inside it is what Corre() later works on.
void tst_instrucciones_client::Abre(const ZCMapObjeto* formulario)
{
    auto* ficha = new ZCProcesadorFichaClient(m_cliente->NuevaFicha("CLIENTES"));
    QVERIFY(ficha->GetFicha()->Leer(1));
    ficha->InitObjetoMain(formulario);
    auto* vista = qobject_cast<ZCViewPVC*>(m_ventana->addNewViewPVC(ficha, nullptr));
    QVERIFY(vista);
    m_formulario = vista->GetPVControl();
    // A widget has the keyboard focus only in an active window, so the focus cases would fail
    // without this wait.
    m_ventana->activateWindow();
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
}

const ZCMapObjeto* tst_instrucciones_client::FormularioPropio()
{
    // Built at the first call and kept, since a second call would add objects with the same names
    // to the box again.
    if (m_propio)
        return m_propio;
    Formulario factura(m_caja, "SU_FACTURA", "Factura", "FACTURAS", "FACTURA", 400, 200);
    factura.Columna(16, 16, 140, 200);
    factura.Campo("#FECHA");
    factura.Campo("#NUMERO");
    factura.Botones();
    // Shown as a dialog, the invoice form can be met by Usuario(), which looks for the active
    // modal widget.
    SetSiempreCuadroDeDialogoFormulario(factura.Objeto(), true);
    ZCMapObjeto* rejilla =
        Rejilla(m_caja, "SUS_FACTURAS", "Facturas", "FACTURAS", "SU_FACTURA", {{"#FECHA", "Fecha", 90}});
    HazEditable(rejilla, {"#FECHA"});
    ZCMapObjeto* alternador =
        Nuevo(m_caja, moAlternadorLista, "ALTERNADOR", "Facturas", Busca(m_caja, moTabla, "FACTURAS"));
    // Two ways to show the same invoices: entry 0 is the application's grid and entry 1 the
    // editable one made above, to which formulariosDeUnaLista() switches.
    SetIdObjetoAlternadorLista(alternador, 0, Total(m_caja, moRejilla, "FACTURAS"));
    SetIdObjetoAlternadorLista(alternador, 1, Total(rejilla));

    const ZCIdentificadorTotal suyas = Total(m_caja, moProceso, "VER_FACTURAS_DEL_CLIENTE");
    Formulario propio(m_caja, "PROPIO", "Propio", "CLIENTES", "CLIENTE", 800, 600);
    propio.Columna(16, 16, 140, 240);
    propio.Campo("#NAME");
    // Both views take their invoices from the same process; the first shows them in the editable
    // grid, the second through the alternator.
    propio.Vista("LISTA", {16, 60, 700, 200}, {suyas, Total(rejilla)});
    propio.Vista("OTRA", {16, 280, 700, 200}, {suyas, Total(alternador)});
    m_propio = propio.Objeto();
    PonVariable(m_propio, "N", tvNumerico);
    ZCMapObjeto* varias = PonVariable(m_propio, "VARIAS", tvNumerico);
    SetArrayVariable(varias, true);
    SetDimensionesVariable(varias, 3);
    return m_propio;
}

// The user is there as long as the returned timer lives, so the caller has to keep it in a
// variable. Every 100 ms it looks for a modal dialog: message boxes it answers itself, other
// dialogs go to the function. One that stays open is handed over again at the next tick, so the
// function must go by the state it finds, as the one in delServidor() does.
std::unique_ptr<QTimer> tst_instrucciones_client::Usuario(const std::function<void(QDialog&)>& hace)
{
    auto reloj = std::make_unique<QTimer>();
    // Not from the timer itself, which stands still as long as what it has started asks something.
    connect(reloj.get(), &QTimer::timeout, this, [this, hace] {
        // A shot that is already waiting can fire after the timer has gone, so it carries its own
        // copy of the function.
        QTimer::singleShot(0, this, [hace] {
            auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
            // A QMessageBox is a QDialog too, so it has to be tried first. With no modal widget
            // both pointers are null and the tick does nothing.
            if (auto* pregunta = qobject_cast<QMessageBox*>(dialogo)) {
                QAbstractButton* si = pregunta->button(QMessageBox::Yes);
                // Questions that offer Yes get it; plain messages have no such button and are just
                // accepted.
                si ? si->click() : pregunta->accept();
            } else if (dialogo) {
                hace(*dialogo);
            }
        });
    });
    reloj->start(100);
    return reloj;
}

// The instructions work on a record of their own, read afresh from customer 1, and not on the one
// that the form holds. The answer is what ciSetDatoRetornoProceso left in the processor, and an
// empty text if that step was never reached. What the steps complain of does not come back here
// but goes to m_dicho.
QString tst_instrucciones_client::Corre(const std::vector<Paso>& pasos)
{
    // Counts over the whole run, so that the processes, which stay in the box, get different
    // names: P1, P2 and so on.
    static int n = 0;
    ZCMapObjeto* proceso =
        Nuevo(m_caja, moProceso, qPrintable(QString("P%1").arg(++n)), "Prueba", Busca(m_caja, moTabla, "CLIENTES"));
    SetTipoOrigenProceso(proceso, odFicha);
    PonPasos(proceso, pasos);
    ZCProcesadorFichaClient procesador(m_cliente->NuevaFicha("CLIENTES"));
    procesador.GetFicha()->Leer(1);
    procesador.InitObjetoMain(proceso);
    // Ties the processor to the open form, where names such as NAME or MAS are to be found.
    procesador.m_pPlano = m_formulario;
    procesador.EjecutarProceso(proceso, m_formulario, nullptr);
    return procesador.m_datoRetorno.GetTexto();
}

// QTest::addColumn() and QFETCH carry the steps in a QVariant, which needs the type to be
// declared.
Q_DECLARE_METATYPE(std::vector<Paso>)

void tst_instrucciones_client::comoDebe_data()
{
    QTest::addColumn<std::vector<Paso>>("pasos");
    QTest::addColumn<QString>("valor");
    // Adds the answering step at the end of each row. In "esconder", NAME is hidden, the question
    // about it puts 0 in OK, and the added step answers OK, so "0" is expected.
    const auto caso = [](const char* nombre, std::vector<Paso> pasos, const char* responde, const char* valor) {
        pasos.push_back({ciSetDatoRetornoProceso, {responde}, {}});
        QTest::newRow(nombre) << pasos << QString(valor);
    };
    caso("esconder", {{ciInterfazHide, {"NAME"}, {}}, {ciInterfazIsVisible, {"NAME", "OK"}, {}}}, "OK", "0");
    caso("mostrar",
         {{ciInterfazHide, {"NAME"}, {}}, {ciInterfazShow, {"NAME"}, {}}, {ciInterfazIsVisible, {"NAME", "OK"}, {}}},
         "OK", "1");
    caso("desactivar", {{ciInterfazDisable, {"NAME"}, {}}, {ciInterfazIsEnabled, {"NAME", "OK"}, {}}}, "OK", "0");
    caso("activar",
         {{ciInterfazDisable, {"NAME"}, {}},
          {ciInterfazEnable, {"NAME"}, {}},
          {ciInterfazIsEnabled, {"NAME", "OK"}, {}}},
         "OK", "1");
    caso("foco", {{ciInterfazSetFocus, {"MOVIL"}, {}}, {ciInterfazHasFocus, {"MOVIL", "OK"}, {}}}, "OK", "1");
    caso("sin foco",
         {{ciInterfazSetFocus, {"MOVIL"}, {}},
          {ciInterfazClearFocus, {"MOVIL"}, {}},
          {ciInterfazHasFocus, {"MOVIL", "OK"}, {}}},
         "OK", "0");
    // The 5 is not kept: reading the variable back from the list is expected to give 0, and
    // comoDebe() demands that nothing is said about it either.
    caso("variable de una vista",
         {{ciInterfazSetVariableLocal, {"MAS.CLIENTE_FACTURAS.LISTA", "NADA", "5"}, {}},
          {ciInterfazGetVariableLocal, {"MAS.CLIENTE_FACTURAS.LISTA", "NADA", "T"}, {}}},
         "T", "0");
    // The inner step runs on the list of the view, yet the OK it sets is read by the outer
    // process, so the two share their variables.
    caso("procesar una vista",
         {{ciInterfazProcesarPVC,
           {"MAS.CLIENTE_FACTURAS.LISTA", "0"},
           {{ciSetVariableLocal, {"OK", "sysListSize>0"}, {}}}}},
         "OK", "1");
    caso("página",
         {{ciInterfazActivateSubcontrol, {"MAS", "CLIENTE_NOTAS"}, {}},
          {ciInterfazIsActivatedSubcontrol, {"MAS", "CLIENTE_NOTAS", "OK"}, {}}},
         "OK", "1");
    // Relies on the fresh form from init(): had the page of the row before stayed in front, this
    // would give 1.
    caso("página que no se ve", {{ciInterfazIsActivatedSubcontrol, {"MAS", "CLIENTE_NOTAS", "OK"}, {}}}, "OK", "0");
    caso("página desactivada",
         {{ciInterfazSetEnabledSubcontrol, {"MAS", "CLIENTE_NOTAS", "0"}, {}},
          {ciInterfazIsEnabledSubcontrol, {"MAS", "CLIENTE_NOTAS", "OK"}, {}}},
         "OK", "0");
    // There is no result to ask for, so the fixed 1 shows that the process ran to its end, and the
    // empty m_dicho that the view was found.
    caso("recalcular", {{ciInterfazRecalculaPVC, {"MAS.CLIENTE_FACTURAS.LISTA"}, {}}}, "1", "1");
    caso("acción", {{ciInterfazActionIsEnabled, {"CLIENTES", "OK"}, {}}}, "OK", "1");
    // The main window is the same for all rows. That is why each row that switches an action or
    // the bar off is followed by one that switches it on again.
    caso("acción desactivada",
         {{ciInterfazActionDisabled, {"CLIENTES"}, {}}, {ciInterfazActionIsEnabled, {"CLIENTES", "OK"}, {}}}, "OK",
         "0");
    caso("acción activada",
         {{ciInterfazActionEnabled, {"CLIENTES"}, {}}, {ciInterfazActionIsEnabled, {"CLIENTES", "OK"}, {}}}, "OK", "1");
    caso("acción invisible",
         {{ciInterfazActionInvisible, {"CLIENTES"}, {}}, {ciInterfazActionIsVisible, {"CLIENTES", "OK"}, {}}}, "OK",
         "0");
    caso("acción visible",
         {{ciInterfazActionVisible, {"CLIENTES"}, {}}, {ciInterfazActionIsVisible, {"CLIENTES", "OK"}, {}}}, "OK", "1");
    caso("barra escondida",
         {{ciInterfazMainWindowDockHide, {"PRINCIPAL"}, {}},
          {ciInterfazMainWindowDockIsVisible, {"PRINCIPAL", "OK"}, {}}},
         "OK", "0");
    caso("barra",
         {{ciInterfazMainWindowDockShow, {"PRINCIPAL"}, {}},
          {ciInterfazMainWindowDockIsVisible, {"PRINCIPAL", "OK"}, {}}},
         "OK", "1");
}

void tst_instrucciones_client::comoDebe()
{
    // A row passes if the answer is right and no error was reported; m_dicho is cleared first
    // because earlier runs may have left something in it.
    QFETCH(std::vector<Paso>, pasos);
    m_dicho.clear();
    const QString valor = Corre(pasos);
    QCOMPARE(m_dicho, QStringList());
    QTEST(valor, "valor");
}

// Nothing is compared after the runs: the test passes when each instruction of the five groups
// comes back, whatever it answers or reports. The first name is tried empty, unknown (NADA) and as
// a control that exists (NAME), since with a good first name an instruction gets as far as missing
// the second one.
void tst_instrucciones_client::sinLoQueNombran()
{
    QList<EMIComandoInstruccion> instrucciones;
    for (const EINGruposInstrucciones grupo :
         {giAcciones, giFormularios, giVistasDeDatos, giControles, giVentanaPrincipal}) {
        QList<EMIComandoInstruccion> suyas;
        GetInstruccionesDelGrupo(grupo, suyas);
        instrucciones += suyas;
    }
    // Should the groups come back empty, the loop would run nothing and the test would pass.
    QVERIFY(instrucciones.size() > 40);
    for (const EMIComandoInstruccion instruccion : qAsConst(instrucciones)) {
        for (const char* primero : {"", "NADA", "NAME"}) {
            // An instruction tried before may have closed the form, and the next ones need one to
            // work on.
            if (!m_formulario)
                init();
            std::vector<const char*> parametros{primero, "NADA", "0", "0"};
            for (int n = 1; n <= 4; ++n) {
                // A reference names a variable to write to, and here it is left empty. Parameters
                // count from 1 and the vector from 0, so parameter 2 is parametros[1].
                if (GetTipoDeDatoParamInstruccion(instruccion, n) == tdReferencia)
                    parametros[size_t(n - 1)] = "";
            }
            Corre({{instruccion, parametros, {}}});
        }
    }
}

void tst_instrucciones_client::acciones()
{
    const int antes = m_ventana->GetNumeroViews();
    Corre({{ciInterfazActionRun, {"FACTURAS"}, {}}});
    // The action opens its view in the main window next to the customer form, hence exactly one
    // more.
    QCOMPARE(m_ventana->GetNumeroViews(), antes + 1);
}

void tst_instrucciones_client::terminan()
{
    // Saving leaves the form open, unlike the two instructions that follow.
    Corre({{ciInterfazDoAltaModificacion, {}, {}}});
    QVERIFY(m_formulario);
    // What comes afterwards does not run.
    QCOMPARE(Corre({{ciInterfazCancelar, {}, {}}, {ciSetDatoRetornoProceso, {"5"}, {}}}), QString());
    // The form need not be gone when Corre() returns, so this keeps looking while events are
    // handled.
    QTRY_VERIFY(!m_formulario);
    // Cancelling has closed the form, and accepting needs one to close.
    init();
    Corre({{ciInterfazAceptar, {}, {}}});
    QTRY_VERIFY(!m_formulario);
}

/// Those that ask the server, and those that find records.
void tst_instrucciones_client::delServidor()
{
    // Adds the last result to T as one more digit, so that a single answer tells how each step
    // went and in which order.
    const Paso anota{ciSetVariableLocal, {"T", "T+toText(OK)"}, {}};
    const Paso responde{ciSetDatoRetornoProceso, {"T"}, {}};
    // The first OK is overwritten before it is noted, which leaves four digits: 1 and 1 for the
    // data and the indexes of CLIENTES, 0 and 0 for the two calls that name no table.
    QCOMPARE(Corre({{ciRegenerarIndicesAllTablas, {"OK"}, {}},
                    {ciRegenerarDatosTabla, {"CLIENTES", "OK"}, {}},
                    anota,
                    {ciRegenerarIndicesTabla, {"CLIENTES", "OK"}, {}},
                    anota,
                    {ciRegenerarDatosTabla, {"", "OK"}, {}},
                    anota,
                    {ciRegenerarIndicesTabla, {"", "OK"}, {}},
                    anota,
                    responde}),
             QString("1100"));
    // The block of the second search would set T back to 0. An answer above zero therefore shows
    // that VENCIDAS found records and that the search without a name did not run its block.
    QVERIFY(Corre({{ciBusqueda, {"VENCIDAS"}, {{ciSetVariableLocal, {"T", "sysListSize"}, {}}}},
                   {ciBusqueda, {""}, {{ciSetVariableLocal, {"T", "0"}, {}}}},
                   responde})
                .toInt() > 0);

    // Takes two ticks: the first finds the line empty and types, the second finds text in it and
    // presses Return.
    const auto usuario = Usuario([](QDialog& dialogo) {
        auto* texto = dialogo.findChild<QLineEdit*>();
        if (texto->text().isEmpty())
            QTest::keyClicks(texto, "Bar");
        else
            QTest::keyClick(texto, Qt::Key_Return);
    });
    // The first locator leaves the chosen customer's name in T; if the block of the second one
    // ran, T would be "nada" instead.
    QVERIFY(Corre({{ciLocalizador, {"CLIENTES"}, {{ciSetVariableLocal, {"T", "#NAME"}, {}}}},
                   {ciLocalizador, {""}, {{ciSetVariableLocal, {"T", "\"nada\""}, {}}}},
                   responde})
                .startsWith("Bar"));

    // The desktop opens the document; here the test is the desktop.
    struct Escritorio
    {
        // Both calls sit in a struct so that the handler is also removed when a failed comparison
        // leaves the test early.
        explicit Escritorio(QObject* o) { QDesktopServices::setUrlHandler("file", o, "abre"); }
        ~Escritorio() { QDesktopServices::unsetUrlHandler("file"); }
    } escritorio(this);
    QCOMPARE(Corre({{ciEjecutarDocumento, {"\"/\"", "OK"}, {}},
                    anota,
                    {ciEjecutarDocumento, {"\"\"", "OK"}, {}},
                    anota,
                    {ciEjecutarDocumento, {"\"/no/hay\"", "OK"}, {}},
                    anota,
                    {ciEjecutarDocumento, {"\"file:///no/hay\"", "OK"}, {}},
                    anota,
                    {ciEjecutarDocumento, {"\"acme.es\"", "OK"}, {}},
                    anota,
                    responde}),
             QString("10000"));
    QCOMPARE(m_abierto, QUrl("file:///"));
    QDesktopServices::setUrlHandler("http", this, "abre");
    QCOMPARE(Corre({{ciEjecutarDocumento, {"\"www.acme.es\"", "OK"}, {}}, anota, responde}), QString("1"));
    QDesktopServices::unsetUrlHandler("http");
    QCOMPARE(m_abierto, QUrl("http://www.acme.es"));
}

void tst_instrucciones_client::aspecto()
{
    QWidget* nombre = dynamic_cast<VistaContenedora&>(*m_formulario).GetControl("NAME");
    QVERIFY(nombre);
    Corre({{ciInterfazSetStyleSheet, {"NAME", "\"color: red\""}, {}}});
    QCOMPARE(nombre->styleSheet(), QString("color: red"));
    // The file goes into the bank of the test's box, so the instruction names it by box and file:
    // prueba.zca/azul.css.
    m_caja->GetBank().NewItemFile("azul.css")->SetContenido("color: blue");
    Corre({{ciInterfazSetStyleSheet_ToFileScript, {"NAME", "prueba.zca/azul.css"}, {}}});
    QCOMPARE(nombre->styleSheet(), QString("color: blue"));
    // A style sheet takes precedence over the font and palette of a widget, so it is emptied
    // before those are tried.
    Corre({{ciInterfazSetStyleSheet, {"NAME", "\"\""}, {}}});

    QFont grande(nombre->font());
    grande.setPointSize(31);
    m_caja->addDefineFont("GRANDE", grande);
    // The second step names a font that is not defined and must change nothing: the size is still
    // 31 afterwards. The palettes below are tried in the same way.
    Corre({{ciInterfazSetFont, {"NAME", "GRANDE"}, {}}, {ciInterfazSetFont, {"NAME", "NADA"}, {}}});
    QCOMPARE(nombre->font().pointSize(), 31);
    QPalette verde(nombre->palette());
    verde.setColor(QPalette::Text, Qt::green);
    m_caja->GetPaletas().paletas.insert("VERDE", verde);
    Corre({{ciInterfazSetPalette, {"NAME", "VERDE"}, {}}, {ciInterfazSetPalette, {"NAME", "NADA"}, {}}});
    QCOMPARE(nombre->palette().color(QPalette::Text), QColor(Qt::green));
}

void tst_instrucciones_client::paneles()
{
    auto* dock = new QDockWidget(m_ventana.get());
    m_ventana->addDockWidget(Qt::RightDockWidgetArea, dock);
    // The instructions look docks up by identifier in this map, so the new one is entered by hand.
    m_ventana->m_mpDocks.insert(Id("PANEL"), dock);
    const Paso anota{ciSetVariableLocal, {"T", "T+toText(OK)"}, {}};
    const Paso flota{ciInterfazMainWindowDockIsFloating, {"PANEL", "OK"}, {}};
    // Asked twice, before and after it is set floating: 0 while docked and then 1, together "01".
    QCOMPARE(Corre({flota,
                    anota,
                    {ciInterfazMainWindowDockSetFloating, {"PANEL", "1"}, {}},
                    flota,
                    anota,
                    {ciInterfazMainWindowDockSetFeatures, {"PANEL", "1"}, {}},
                    {ciSetDatoRetornoProceso, {"T"}, {}}}),
             QString("01"));
    QCOMPARE(dock->features(), QDockWidget::DockWidgetFeatures(QDockWidget::DockWidgetClosable));
    // Taken out of the map before it is deleted, so that the window keeps no pointer to a dock
    // that is gone.
    m_ventana->m_mpDocks.remove(Id("PANEL"));
    delete dock;
}

void tst_instrucciones_client::enSusVistas_data()
{
    QTest::addColumn<std::vector<Paso>>("pasos");
    QTest::addColumn<QString>("valor");
    const auto caso = [](const char* nombre, std::vector<Paso> pasos, const char* valor) {
        pasos.push_back({ciSetDatoRetornoProceso, {"T"}, {}});
        QTest::newRow(nombre) << pasos << QString(valor);
    };
    // Goes through the records of LISTA and keeps a copy in memory under the name f, which the
    // steps that mark and unmark then use.
    const Paso recuerda{ciInterfazProcesarPVC,
                        {"LISTA", "0"},
                        {{ciRecorrerListaSoloLectura, {}, {{ciCrearCopiaFichaMemoria, {"f"}, {}}}}}};
    // With nothing selected the block does not run at all, so T stays empty; that is why two rows
    // expect an empty text and not "0".
    const Paso cuenta{ciInterfazPVCGetMultisel, {"LISTA"}, {{ciSetVariableLocal, {"T", "T+toText(sysListSize)"}, {}}}};
    const Paso marca{ciInterfazPVCAddFichaMultisel, {"LISTA", "f"}, {}};
    caso("seleccionar", {recuerda, marca, cuenta}, "1");
    caso("quitar de la selección", {recuerda, marca, {ciInterfazPVCRemoveFichaMultisel, {"LISTA", "f"}, {}}, cuenta},
         "");
    caso("no seleccionar nada", {recuerda, marca, {ciInterfazPVCClearMultisel, {"LISTA"}, {}}, cuenta}, "");
    // N here, and VARIAS in the next row, belong to the form itself, where FormularioPropio() put
    // them, and not to one of its views.
    caso("variable",
         {{ciInterfazSetVariableLocal, {"", "N", "5"}, {}}, {ciInterfazGetVariableLocal, {"", "N", "T"}, {}}}, "5");
    caso("elemento de una variable",
         {{ciInterfazSetVariableLocal_ItemArray, {"", "VARIAS", "1", "7"}, {}},
          {ciInterfazGetVariableLocal_ItemArray, {"", "VARIAS", "1", "T"}, {}}},
         "7");
}

void tst_instrucciones_client::enSusVistas()
{
    QFETCH(std::vector<Paso>, pasos);
    // Opens on top of the customer form from init() and takes its place in m_formulario; cleanup()
    // closes both.
    Abre(FormularioPropio());
    m_dicho.clear();
    const QString valor = Corre(pasos);
    QCOMPARE(m_dicho, QStringList());
    QTEST(valor, "valor");
}

/// An invoice is added, changed and deleted again; the alternator shows it in another way.
void tst_instrucciones_client::formulariosDeUnaLista()
{
    Abre(FormularioPropio());
    ZCPVControl* lista = BuscaPVC(m_formulario, "LISTA");
    // Asks the list's processor each time, so it gives the number of invoices at the moment of the
    // call.
    const auto cuantas = [&] {
        return static_cast<ZCProcesadorLista*>(lista->GetProcesadorInterno())->GetTabladir().count();
    };
    const unsigned int antes = cuantas();
    zdir nueva = 0;
    const auto corre = [&](EMIComandoInstruccion comando) {
        return Corre({{comando, {"LISTA", "OK"}, {}}, {ciSetDatoRetornoProceso, {"OK"}, {}}});
    };
    // Compares without the shortcut mark and leaves at the first match, since the click can close
    // the dialog and the remaining buttons should not be touched after that. Without a match
    // nothing happens.
    const auto pulsa = [](const QDialog& dialogo, const char* texto) {
        for (auto* boton : dialogo.findChildren<QAbstractButton*>())
            if (boton->text().remove('&') == texto)
                return boton->click();
    };
    {
        // Serves both adding and changing: it types a 7 in the last line of the form and accepts.
        // It ends with its block, before the user who deletes begins, so that the two never answer
        // the same dialog.
        const auto usuario = Usuario([&](QDialog& dialogo) {
            QTest::keyClicks(dialogo.findChildren<QLineEdit*>().constLast(), "7");
            pulsa(dialogo, "Aceptar");
        });
        QCOMPARE(corre(ciInterfazPVCFormularioAlta), QString("1"));
        QCOMPARE(cuantas(), antes + 1);
        // The new invoice comes last, and positions count from 0: with 3 invoices before, it is
        // at(3).
        nueva = static_cast<ZCProcesadorLista*>(lista->GetProcesadorInterno())->GetTabladir().at(antes);
        // Changing and deleting work on the selected record, so the new one is selected first;
        // otherwise one of the example's invoices would be touched.
        dynamic_cast<VistaDeLista*>(lista)->SelectDir(nueva);
        m_dicho.clear();
        const QString modificada = corre(ciInterfazPVCFormularioModificacion);
        QCOMPARE(m_dicho, QStringList());
        QCOMPARE(modificada, QString("1"));
    }
    {
        dynamic_cast<VistaDeLista*>(lista)->SelectDir(nueva);
        const auto usuario = Usuario([&](QDialog& dialogo) { pulsa(dialogo, "Eliminar"); });
        const QString borrada = corre(ciInterfazPVCFormularioBaja);
        // m_dicho has not been cleared since before the change, so this covers everything said
        // from then on.
        QCOMPARE(m_dicho, QStringList());
        QCOMPARE(borrada, QString("1"));
        QCOMPARE(cuantas(), antes);
    }

    const QPointer<ZCPVControl> otra = BuscaPVC(m_formulario, "OTRA");
    QString rejilla;
    // The alternator is told which grid to show by its compound identifier, made into text here.
    QVERIFY(Total(m_caja, moRejilla, "SUS_FACTURAS").GetIDCompuesto(rejilla));
    const int vistas = otra->findChildren<ZCPVControl*>().size();
    Corre({{ciInterfazCambiarVistaAlternador, {"OTRA", qPrintable(rejilla)}, {}}});
    // Switching exchanges what is inside OTRA; the QPointer shows that the control itself has
    // survived it.
    QVERIFY(otra && otra->findChildren<ZCPVControl*>().size() >= vistas);
    QCOMPARE(otra->GetProcesadorActivo()->m_pMOMain, Busca(m_caja, moRejilla, "SUS_FACTURAS"));
}

void tst_instrucciones_client::fichaEnEdicion()
{
    Abre(FormularioPropio());
    auto* rejilla = dynamic_cast<VistaDeRejilla*>(BuscaPVC(m_formulario, "LISTA"));
    const std::vector<Paso> lee = {
        {ciInterfazPVCGetFichaEdicion, {"LISTA"}, {{ciSetVariableLocal, {"T", "#CLIENTE"}, {}}}},
        {ciSetDatoRetornoProceso, {"T"}, {}}};
    // No cell is being edited yet, so the block does not run and T stays empty.
    QCOMPARE(Corre(lee), QString());
    // The same control seen through its other interface: VistaDeLista selects the record,
    // VistaDeRejilla edits it.
    auto* lista = dynamic_cast<VistaDeLista*>(rejilla);
    // Editing starts on the selected record, so the first invoice is selected before the column is
    // opened.
    lista->SelectDir(
        static_cast<ZCProcesadorLista*>(BuscaPVC(m_formulario, "LISTA")->GetProcesadorInterno())->GetTabladir().at(0));
    rejilla->EditaColumna(Id("FECHA"));
    QTRY_VERIFY(rejilla->GetFichaEnEdicion());
    // The 1 is the customer of the invoice being edited: the list holds those of customer 1, whose
    // form is open.
    QCOMPARE(Corre(lee), QString("1"));
}

/// One event handler of a form calls another one.
void tst_instrucciones_client::manejadores()
{
    ZCMapObjeto* formulario = Nuevo(m_caja, moFormulario, "MANEJA", "Maneja", Busca(m_caja, moTabla, "CLIENTES"));
    PonPasos(Nuevo(formulario, moEventoSlot, "NO", "No"), {{ciSetRetornoProcesoNo, {}, {}}});
    PonPasos(Nuevo(formulario, moEventoSlot, "SI", "Sí"), {{ciSetVariableLocal, {"T", "\"hecho\""}, {}}});
    // R gathers the results: the handler NO refuses and gives 0, SI just ends and gives 1, so
    // LLAMA answers "01".
    const Paso anota{ciSetVariableLocal, {"R", "R+toText(OK)"}, {}};
    PonPasos(Nuevo(formulario, moEventoSlot, "LLAMA", "Llama"), {{ciInterfazPVCEjecutarEventoSlot, {"NO", "OK"}, {}},
                                                                 anota,
                                                                 {ciInterfazPVCEjecutarEventoSlot, {"SI", "OK"}, {}},
                                                                 anota,
                                                                 {ciSetDatoRetornoProceso, {"R"}, {}}});
    ZCProcesadorFichaClient procesador(m_cliente->NuevaFicha("CLIENTES"));
    procesador.InitObjetoMain(formulario);
    QVERIFY(procesador.EjecutarEventoSlot(Id("LLAMA"), nullptr, true));
    QCOMPARE(procesador.m_datoRetorno.GetTexto(), QString("01"));
}

/// The last one, since nobody comes in with the old one any more.
void tst_instrucciones_client::otraClave()
{
    // The answer puts three results together: whether the new password fits the pattern, whether
    // the change was made, and the length of HUELLA.
    const std::vector<Paso> cambia = {
        {ciCambioPassword, {"\"[a-z]+\"", "CUMPLE", "HUELLA", "OK"}, {}},
        {ciSetDatoRetornoProceso, {"toText(CUMPLE)+toText(OK)+toText(length(HUELLA))"}, {}}};
    {
        const auto usuario = Usuario([](QDialog& dialogo) { dialogo.reject(); });
        // With the dialog rejected, nothing is checked or changed and HUELLA stays empty: 0, 0 and
        // length 0.
        QCOMPARE(Corre(cambia), QString("000"));
    }
    // Begun after the first user has gone with its block, as that one would go on rejecting the
    // dialog.
    const auto usuario = Usuario([this](QDialog& dialogo) {
        const QList<QLineEdit*> campos = dialogo.findChildren<QLineEdit*>();
        // A dialog with another number of fields is left alone, and the next tick looks again.
        if (campos.size() != 3) // the server is at work
            return;
        // The fields go by position: the present password first, then the new one twice.
        campos.at(0)->setText(m_ribera->GetAcceso().password);
        campos.at(1)->setText("nueva");
        campos.at(2)->setText("nueva");
        dialogo.accept();
    });
    // "nueva" is all small letters and fits the pattern, so this reads as 1, 1 and a length of
    // 128.
    QCOMPARE(Corre(cambia), QString("11128"));
}

QTEST_MAIN(tst_instrucciones_client)
#include "tst_instrucciones_client.moc"
