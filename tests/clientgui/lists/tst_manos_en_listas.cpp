/*
 * Drives lists in a real window with simulated mouse and keyboard while timers, scripts and a
 * second session change the same data. PonTablas builds the tables, processes, grids and pages
 * once at startup, and init puts the fees back to a known state before each test. Abre then shows
 * one page and fills m_pagina, m_lista and m_tabla, on which the test clicks and types. Results
 * are checked in the widgets and, through m_otro, in what has really been stored. Stored records
 * outlive a test, so one that adds fees also deletes them, because Abre waits for exactly seven
 * rows.
 */
#include "basegui/grid/Grid.h"
#include "basegui/grid/GridTableView.h"
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/TurnoDeReloj.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/MultiVista.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TitanCol.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/lists/BancoListas.h"

#include <QLineEdit>
#include <QMenu>
#include <QScrollBar>

// A pause of 250 ms is longer than two clock periods of 100 ms, so the clock gets to run between
// two typed characters.
static constexpr int cuotas = 7, msReloj = 100, pausa = 250;

/// Lists stay as they are while somebody has his hands in them, whatever clocks and colleagues do.
class tst_manos_en_listas : public QObject, private BancoListas
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void init();
    // Qt Test calls the slot with the suffix _data first and then runs the test once for each row
    // added there, here once per page of Relojes.
    void loTecleadoDespacioSeGuarda_data() { Relojes(); }
    void loTecleadoDespacioSeGuarda();
    void laMarcadaSigueMarcada_data() { Relojes(); }
    void laMarcadaSigueMarcada();
    void unRelojNoCorrigeAMedias();
    void unDobleClicLentoAbreSuCelda_data() { Relojes(); }
    void unBotonRechazadoSeOlvida_data();
    void unBotonRechazadoSeOlvida();
    void unDobleClicLentoAbreSuCelda();
    void quienHaBajadoNoVuelve();
    void elMenuEsDeLaFichaPulsada_data()
    {
        // On top of the usual pages comes ELIGE, whose script makes the first record current at
        // each tick, while the menu belongs to another row.
        Relojes();
        QTest::newRow("ELIGE") << QByteArray("ELIGE");
    }
    void elMenuEsDeLaFichaPulsada();
    void lasSueltasEsperanEnOrden();
    void loEscritoMientrasTantoSigue();
    void unManejadorLlegaATodas();
    void quienEscribeAlLadoSigue();
    void quienEscribeEnLaListaDeAlLadoSigue();
    void laListaSigueASuFicha();

    // The texts are collected so that a test can also prove silence, by comparing with an empty
    // list.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    static void PonTablas(const Solucion&);
    static void Relojes();
    static void Maneja(ZCMapObjeto* en, EMISignalEventoConnect, const std::vector<Paso>&, const char* guion = nullptr);
    /// A member with the fees that he owes, in a grid or in another view.
    static ZCMapObjeto* PonPagina(ZCMapCaja*, const char* id, const char* rejilla, const ZCIdentificadorTotal& = {});
    void Abre(const char* id);
    // Gives the record behind a row at this moment. Read it before anything changes the list, as
    // the same row number may mean another record afterwards.
    zdir Dir(int fila) const { return Lista()->GetTabladir().at(unsigned(fila)); }
    ZCProcesadorListaClient* Lista() const { return m_lista->GetLista(); }
    // Reads through the other session, so it sees what has been stored and not what an editor
    // still holds. The result is an empty string if no fee has this dir.
    QString Guardado(zdir n, const char* campo)
    {
        for (Ficha& cuota : m_otro->Lee("CUOTAS", "ID"))
            if (cuota.GetRegistro().GetDir() == n)
                return cuota.Texto(campo);
        return {};
    }
    // Cell rectangles are relative to the viewport, but the tests send their clicks to the window,
    // hence the mapping. Needs a page with m_tabla set.
    QPoint Centro(int fila, int columna) const
    {
        return m_tabla->viewport()->mapTo(m_ventana.get(),
                                          m_tabla->visualRect(m_tabla->model()->index(fila, columna)).center());
    }
    // Keys go to the window and land wherever the focus is, so a clock that takes the focus from
    // an editor makes the test fail. The wait runs the event loop, in which the timers fire.
    // Characters must be in Latin-1.
    void Teclea(const QString& texto, int ms) const
    {
        for (const QChar letra : texto) {
            QTest::keyClick(m_ventana->windowHandle(), letra.toLatin1());
            QTest::qWait(ms);
        }
    }

    ZCMapCaja* m_caja = nullptr;
    zdir m_socio = 0;
    // QPointer becomes null when its widget is destroyed, which happens to the old page when Abre
    // replaces the window.
    QPointer<ZCPVControlFormulario> m_pagina;
    QPointer<ZCPVControlLista> m_lista;
};

void tst_manos_en_listas::PonTablas(const Solucion& solucion)
{
    Tabla socios(solucion.datos, "SOCIOS", "Socios", "Socio");
    socios.Codigo("Número", gclSiguiente, 4);
    socios.Texto("NAME", "Nombre", 32);
    socios.Dinero("DEBE", "Debe");
    socios.Indice("ID", "Número", tiClaveUnica, {"ID"});
    Tabla cuotas(solucion.datos, "CUOTAS", "Cuotas", "Cuota");
    cuotas.Codigo("Número", gclSiguiente, 4);
    cuotas.Texto("NAME", "Concepto", 32);
    cuotas.Dinero("IMPORTE", "Importe");
    cuotas.Simple("PAGADA", "Pagada", tcBooleano);
    cuotas.Enlace("SOCIO", "Socio", "SOCIOS");
    cuotas.Indice("ID", "Número", tiClaveUnica, {"ID"});
    cuotas.Indice("SOCIO", "Socio", tiAceptaRepetidas, {"SOCIO"});
    // The member's DEBE adds up the IMPORTE of his fees with PAGADA=0: seven unpaid fees of 10
    // make 70.
    cuotas.Actualiza("SOCIO", {{"DEBE", "#IMPORTE", "#PAGADA=0"}});

    ZCMapCaja* caja = solucion.aplicacion;
    ZCMapObjeto* cobra = Nuevo(caja, moProceso, "COBRA", "Cobra", Busca(caja, moTabla, "CUOTAS"));
    SetTipoOrigenProceso(cobra, odFicha);
    // Looks up the one fee by the ID of the record it is started with and sets PAGADA on it.
    PonPasos(cobra, {{ciCargarLista,
                      {"CUOTAS", "ID", "#ID"},
                      {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"PAGADA", "1"}, {}}}}}}});

    ZCMapObjeto* debidas = Nuevo(caja, moProceso, "DEBIDAS", "Debidas", Busca(caja, moTabla, "SOCIOS"));
    SetTipoOrigenProceso(debidas, odFicha);
    SetTablaDestinoProceso(debidas, Ref(caja, moTabla, "CUOTAS"));
    SetTipoDestinoProceso(debidas, odLista);
    // Starts from the member, goes through his fees and puts out the unpaid ones. A fee that gets
    // paid therefore drops out of a list filled by this process when it is calculated again.
    PonPasos(
        debidas,
        {{ciCargarHistorico, {"CUOTAS_SOCIO"}, {{ciFiltrarLista, {"#PAGADA=0"}, {}}, {ciAddListaSalida, {}, {}}}}});

    Formulario cuota(caja, "CUOTA", "Cuota", "CUOTAS", "LOGO", 400, Formulario::Alto(2));
    cuota.Columna(16, 16, 80, 240);
    cuota.Campo("#NAME");
    cuota.Campo("#IMPORTE");
    cuota.Botones();
    // The three grids differ in their handlers alone. Their column order is what the tests count
    // on: 0 is the number, 1 the name and 2 the amount, the last two editable.
    for (const char* id : {"CUOTAS", "CUOTAS_PROPIO", "CUOTAS_COBRAR"}) {
        ZCMapObjeto* rejilla =
            Rejilla(caja, id, "Cuotas", "CUOTAS", "CUOTA",
                    {{"#ID", "Número", 80}, {"#NAME", "Concepto", 200}, {"#IMPORTE", "Importe", 100}});
        HazEditable(rejilla, {"#NAME", "#IMPORTE"});
    }
    // The server has each of them paid.
    Maneja(const_cast<ZCMapObjeto*>(Busca(caja, moRejilla, "CUOTAS_COBRAR")), sgItemSimpleClick,
           {{ciRecorrerListaSoloLectura, {}, {{ciEjecutarProceso, {"COBRA", "2"}, {}}}}});
    // Here the clock belongs to the grid itself and not to the form around it, and it filters out
    // what has been paid.
    ZCMapObjeto* conReloj = const_cast<ZCMapObjeto*>(Busca(caja, moRejilla, "CUOTAS_PROPIO"));
    SetTimerRejilla(conReloj, msReloj);
    Maneja(conReloj, sgTimer, {{ciFiltrarLista, {"#PAGADA=0"}, {}}});

    // Replaces the whole list at each tick. It loads the fees without looking at PAGADA, so paid
    // ones stay in.
    const char* const pone = R"js(importClass("ZRegisterList");
var lista = new ZRegisterList(theRoot);
lista.setTable("ribera.zcd/CUOTAS");
lista.load("ID", []);
theRoot.dataView().control("LISTA").setList(lista);
)js";
    // Empties the view and appends the records one by one, so that at each tick there is a moment
    // without rows in which the current cell has nothing to hold on to.
    const char* const rellena = R"js(importClass("ZRegisterList");
var lista = new ZRegisterList(theRoot);
lista.setTable("ribera.zcd/CUOTAS");
lista.load("ID", []);
var vista = theRoot.dataView().control("LISTA");
vista.clear();
for (var i = 0; i < lista.listSize(); ++i)
    vista.append(lista.readAt(i));
)js";
    // Puts the common beginning, which defines lista and vista, before the given statement and
    // hangs the result on the timer of a new page.
    const auto conGuion = [caja](const char* id, const char* hace) {
        const QByteArray guion = QByteArray(R"js(importClass("ZRegisterList");
var lista = new ZRegisterList(theRoot);
lista.setTable("ribera.zcd/CUOTAS");
lista.load("ID", []);
var vista = theRoot.dataView().control("LISTA");
)js") + hace;
        Maneja(PonPagina(caja, id, "CUOTAS"), sgTimer, {}, guion.constData());
    };
    conGuion("ACEPTA", "theRoot.acceptNoClose();");
    conGuion("ELIGE", "vista.setCurrentSelect(lista.readAt(0));");
    // This grid has no number column, so the amount is column 1 here and not 2 as in the other
    // grids.
    ZCMapObjeto* avanzada = Nuevo(caja, moTitanGrid, "AVANZADA", "Cuotas", Busca(caja, moTabla, "CUOTAS"));
    SetContenidoCuerpoTitanCol(Nuevo(avanzada, moTitanCol, "NAME", "Concepto"), Formula("#NAME"));
    ZCMapObjeto* importe = Nuevo(avanzada, moTitanCol, "IMPORTE", "Importe");
    SetContenidoCuerpoTitanCol(importe, Formula("#IMPORTE"));
    SetEditorTitanCol(importe, edtAuto);
    SetEditorFocusPolicyTitanCol(importe, Qtitan::DefaultActivation);
    PonPagina(caja, "COBRAR_AVANZADA", nullptr, Total(avanzada));
    Maneja(PonPagina(caja, "RECALCULA_AVANZADA", nullptr, Total(avanzada)), sgTimer,
           {{ciInterfazRecalculaPVC, {"LISTA"}, {}}});
    // Its timer is set like that of the other pages, but no handler is connected to it, so the
    // tests decide themselves when a clock has its turn.
    PonPagina(caja, "QUIETA", "CUOTAS");
    PonPagina(caja, "COBRAR", "CUOTAS_COBRAR");
    PonPagina(caja, "PROPIO", "CUOTAS_PROPIO");
    Maneja(PonPagina(caja, "RECALCULA", "CUOTAS"), sgTimer, {{ciInterfazRecalculaPVC, {"LISTA"}, {}}});
    Maneja(PonPagina(caja, "PONE", "CUOTAS"), sgTimer, {}, pone);
    Maneja(PonPagina(caja, "RELLENA", "CUOTAS"), sgTimer, {}, rellena);

    // Another list follows the current record of the first one.
    Formulario dos(caja, "DOS_LISTAS", "Socio", "SOCIOS", "LOGO", 800, 460);
    // LISTA lies at 8 and is 210 high, so it ends at 218, and OTRA begins below it at 230. Both
    // show the same unpaid fees of the member, so their rows agree at the start.
    for (const char* id : {"LISTA", "OTRA"})
        dos.Vista(id, {8, *id == 'L' ? 8 : 230, 784, 210},
                  {Total(caja, moProceso, "DEBIDAS"), Total(caja, moRejilla, "CUOTAS")});
    dos.Al("LISTA", sgItemCambio, "SIGUE", "Sigue", {{ciInterfazRecalculaPVC, {"OTRA"}, {}}});

    // Beside the list the form of its current record.
    ZCMapObjeto* esta = Nuevo(caja, moProceso, "ESTA", "Esta", Busca(caja, moTabla, "CUOTAS"));
    SetTipoOrigenProceso(esta, odFicha);
    SetTablaDestinoProceso(esta, Ref(caja, moTabla, "CUOTAS"));
    SetTipoDestinoProceso(esta, odFicha);
    PonPasos(esta, {{ciAddFichaSalida, {}, {}}});
    // Entry 0 is the grid and entry 1 the form; ESTA passes on the record it starts from, which
    // gives the form the one to show.
    ZCMapObjeto* vistas = Nuevo(caja, moMultiVista, "CON_FICHA", "Vistas", Busca(caja, moTabla, "CUOTAS"));
    SetIdObjetoMultiVista(vistas, 0, Total(caja, moRejilla, "CUOTAS"));
    SetIdProcesoMultiVista(vistas, 0, esta->GetFullID());
    SetIdObjetoMultiVista(vistas, 1, Total(cuota.Objeto()));
    PonPagina(caja, "DOBLE", nullptr, Total(vistas));
}

// Hangs a slot and a connection on the object; the connection finds the slot by its id MANEJA.
// With a script the steps are ignored, without one they are used.
void tst_manos_en_listas::Maneja(ZCMapObjeto* en, EMISignalEventoConnect senal, const std::vector<Paso>& pasos,
                                 const char* guion)
{
    ZCMapObjeto* manejador = Nuevo(en, moEventoSlot, "MANEJA", "Maneja");
    if (guion) {
        SetLenguajeEventoSlot(manejador, 1);
        SetFileScriptEventoSlot(manejador, QString::fromUtf8(guion));
    } else {
        PonPasos(manejador, pasos);
    }
    ZCMapObjeto* conexion = en->NewObjeto(moEventoConnect);
    SetSignalEventoConnect(conexion, senal);
    SetIDSlotEventoConnect(conexion, Id("MANEJA"));
}

// With a null rejilla the page shows vista, otherwise vista is ignored. The timer is set for each
// page, but does nothing until the caller connects a handler to the returned object.
ZCMapObjeto* tst_manos_en_listas::PonPagina(ZCMapCaja* caja, const char* id, const char* rejilla,
                                            const ZCIdentificadorTotal& vista)
{
    Formulario pagina(caja, id, "Socio", "SOCIOS", "LOGO", 800, 460);
    pagina.Columna(8, 8, 80, 200);
    pagina.Campo("#NAME");
    pagina.Campo("#DEBE");
    pagina.Vista("LISTA", {8, 80, 784, 330},
                 {Total(caja, moProceso, "DEBIDAS"), rejilla ? Total(caja, moRejilla, rejilla) : vista});
    // Its message tells a test whether the button has been triggered.
    pagina.Manejador("EMITE", "Emite", {600, 8, 100, 28}, {{ciMensaje, {"\"Emitida\"", "0"}, {}}}, "1");
    pagina.Botones();
    SetTimerFormulario(pagina.Objeto(), msReloj);
    return pagina.Objeto();
}

void tst_manos_en_listas::initTestCase()
{
    // Arranca returns the reason for a failure as text, so an empty string means success.
    const QString motivo = Arranca(this, &PonTablas);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    // The member is added first because the fees need his ID for their link. One Confirma at the
    // end covers him and the seven fees.
    Ficha socio = m_otro->Nueva("SOCIOS");
    m_otro->Agrega(socio.Pon("NAME", "Zoe"));
    m_socio = socio.GetRegistro().GetDir();
    for (int i = 0; i < cuotas; ++i) {
        Ficha cuota = m_otro->Nueva("CUOTAS");
        cuota.Pon("NAME", QString("Cuota %1").arg(i + 1)).Pon("SOCIO", socio.Texto("ID"));
        m_otro->Agrega(cuota.Pon("IMPORTE", ZCDecimal(10)));
    }
    m_otro->Confirma();
}

// Resets PAGADA and IMPORTE but not NAME, which quienEscribeAlLadoSigue changes in the third fee;
// Abre looks at the name in the first row only. Additional fees are not removed here. The refresh
// at the end lets the client take up the new state before a page is opened.
void tst_manos_en_listas::init()
{
    m_mensajes.clear();
    for (Ficha& cuota : m_otro->Lee("CUOTAS", "ID")) {
        m_otro->Bloquea(cuota);
        m_otro->Modifica(cuota.Pon("PAGADA", false).Pon("IMPORTE", ZCDecimal(10)));
    }
    m_otro->Confirma();
    GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
}

void tst_manos_en_listas::Abre(const char* id)
{
    // Assigning the new window destroys the previous one together with the page in it.
    m_ventana = std::make_unique<QWidget>();
    std::unique_ptr<ZCClientFicha> socio = m_cliente->NuevaFicha("SOCIOS");
    QVERIFY(socio->Leer(m_socio));
    auto* procesador = new ZCProcesadorFichaClient(std::move(socio));
    procesador->InitObjetoMain(m_caja->GetObjeto(moFormulario, Id(id)));
    m_pagina = qobject_cast<ZCPVControlFormulario*>(ZCPVControl::CrearPVC(procesador, false, nullptr, m_ventana.get()));
    QVERIFY(m_pagina);
    auto* colocada = new QVBoxLayout(m_ventana.get());
    colocada->addWidget(m_pagina);
    m_ventana->resize(820, 480);
    m_ventana->show();
    // Typed keys need a focused widget, so the window has to be active before a test goes on.
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
    m_lista = qobject_cast<ZCPVControlLista*>(m_pagina->GetControlPVC(QString("LISTA")));
    QVERIFY(m_lista);
    m_tabla = m_lista->findChild<ZCMapRejillaTableView*>();
    // A page with an advanced grid has no such table view. m_tabla stays null then, and the test
    // must wait for the data itself and do without Centro.
    if (!m_tabla)
        return;
    // Rows and their texts can arrive one after the other, so it waits for the count first and
    // then for the first name.
    QTRY_COMPARE(m_tabla->model()->rowCount(), cuotas);
    QTRY_VERIFY(m_tabla->model()->index(0, 1).data().toString().startsWith("Cuota"));
}

// Each page has a clock that interferes in its own way: calculating again, replacing the list,
// emptying and refilling it, filtering it in the grid, or storing the form.
void tst_manos_en_listas::Relojes()
{
    QTest::addColumn<QByteArray>("pagina");
    for (const char* pagina : {"RECALCULA", "PONE", "RELLENA", "PROPIO", "ACEPTA"})
        QTest::newRow(pagina) << QByteArray(pagina);
}

void tst_manos_en_listas::loTecleadoDespacioSeGuarda()
{
    QFETCH(QByteArray, pagina);
    Abre(pagina.constData());
    // Lets the clock run before the editor opens, so that the test does not start on an untouched
    // list.
    QTest::qWait(2 * msReloj);
    const zdir ficha = Dir(2);
    QTest::mouseDClick(m_ventana->windowHandle(), Qt::LeftButton, {}, Centro(2, 2));
    // Five characters at 250 ms take 1250 ms, about twelve ticks with a half-written amount in the
    // cell. The comma is the decimal sign as typed; the stored text has a point.
    Teclea("17,50", pausa);
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Return);
    QTest::qWait(pausa);
    QCOMPARE(Guardado(ficha, "IMPORTE"), QString("17.50"));
    // No tick may have complained about an unfinished amount such as "17,".
    QCOMPARE(m_mensajes, QStringList());
}

void tst_manos_en_listas::laMarcadaSigueMarcada()
{
    QFETCH(QByteArray, pagina);
    Abre(pagina.constData());
    QTest::mouseClick(m_ventana->windowHandle(), Qt::LeftButton, {}, Centro(4, 1));
    const zdir ficha = Dir(4);
    QTest::qWait(5 * msReloj);
    QCOMPARE(m_lista->GetDirActual(), ficha);
    if (pagina != "RELLENA") // which has no cells on the way
        QCOMPARE(m_tabla->currentIndex().column(), 1);
    // The row is looked up by record, as its number need not be the same any more.
    QVERIFY(m_tabla->selectionModel()->isRowSelected(Lista()->GetTabladir().LocalizarDir(ficha), {}));
    // And the list follows what is settled.
    Ficha pagada = m_otro->Lee("CUOTAS", "ID").first();
    m_otro->Bloquea(pagada);
    m_otro->Modifica(pagada.Pon("PAGADA", true));
    m_otro->Confirma();
    GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
    // The handlers of these two filter on PAGADA, so seven rows become six. For the other pages it
    // is enough that the current record stays.
    if (pagina == "RECALCULA" || pagina == "PROPIO")
        QTRY_COMPARE(m_tabla->model()->rowCount(), cuotas - 1);
    QCOMPARE(m_lista->GetDirActual(), ficha);
}

/// It stores the form each time, but for what is no number yet.
void tst_manos_en_listas::unRelojNoCorrigeAMedias()
{
    Abre("ACEPTA");
    auto* debe = m_pagina->GetControl(QString("DEBE"))->findChild<QLineEdit*>();
    QTest::mouseClick(debe, Qt::LeftButton);
    debe->selectAll();
    // The clock ticks while "7x" stands there, and it must not report it as a wrong value.
    Teclea("7x", pausa);
    QCOMPARE(m_mensajes, QStringList());
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Backspace);
    Teclea("0", pausa);
    // The text must still be as typed. Had a tick rewritten the 7 as a formatted amount, the 0
    // would not have made 70 of it.
    QCOMPARE(debe->text(), QString("70"));
    // This is also the sum of seven unpaid fees of 10, so the member is left with a DEBE that fits
    // his fees.
    QTRY_COMPARE(m_otro->Lee("SOCIOS", "ID").first().Texto("DEBE"), QString("70.00"));
}

void tst_manos_en_listas::unBotonRechazadoSeOlvida_data()
{
    QTest::addColumn<bool>("avanzada");
    QTest::newRow("grid") << false;
    QTest::newRow("advanced grid") << true;
}

/// A wrong cell has kept him from it, which he is told. Once that is corrected, Return elsewhere is not meant for the
/// button.
void tst_manos_en_listas::unBotonRechazadoSeOlvida()
{
    QFETCH(bool, avanzada);
    Abre(avanzada ? "COBRAR_AVANZADA" : "QUIETA");
    // Asks for the common base class, as m_tabla is null with the advanced grid.
    auto* celdas = m_lista->findChild<QAbstractItemView*>();
    const int importe = avanzada ? 1 : 2;
    QTRY_VERIFY(celdas->model()->index(0, importe).data().toString().startsWith("10"));
    const auto pulsa = [&](QWidget* donde, const QPoint& lugar) {
        QTest::mouseClick(m_ventana->windowHandle(), Qt::LeftButton, {}, donde->mapTo(m_ventana.get(), lugar));
    };
    // The editor is looked up anew at each call, so no pointer to a closed one is kept.
    const auto editor = [&] { return celdas->indexWidget(celdas->currentIndex()); };
    pulsa(celdas->viewport(), celdas->visualRect(celdas->model()->index(0, importe)).center());
    // Where the click alone has not opened an editor, F2 does.
    if (!editor())
        QTest::keyClick(m_ventana->windowHandle(), Qt::Key_F2);
    QTRY_VERIFY(editor());
    // Selects the old amount so that the typed text replaces it.
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_A, Qt::ControlModifier);
    Teclea("7x", 0);
    QWidget* emite = m_pagina->GetControl(QString("EMITE"));
    pulsa(emite, emite->rect().center());
    // The focus must be back in the cell, and the one message must be the refusal and not the
    // "Emitida" of the button.
    QTRY_VERIFY(editor() && editor()->isAncestorOf(QApplication::focusWidget()));
    QTRY_COMPARE(m_mensajes.size(), 1);
    QVERIFY2(m_mensajes.first().startsWith("\"7x\" no es un valor para"), qPrintable(m_mensajes.first()));
    m_mensajes.clear();
    // The refused text is still in the editor, so one Backspace at its end turns "7x" into "7".
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_End);
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Backspace);
    QWidget* nombre = m_pagina->GetControl(QString("NAME"));
    // Leaving the cell stores the 7. The Return that follows is pressed in the name field, and a
    // message now would mean that the refused click was still remembered.
    pulsa(nombre, nombre->rect().center());
    QTRY_COMPARE(QApplication::focusWidget(), nombre);
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Return);
    QCOMPARE(m_mensajes, QStringList());
    QCOMPARE(m_otro->Lee("CUOTAS", "ID").first().Texto("IMPORTE"), QString("7.00"));
}

void tst_manos_en_listas::unDobleClicLentoAbreSuCelda()
{
    QFETCH(QByteArray, pagina);
    Abre(pagina.constData());
    QWindow* ventana = m_ventana->windowHandle();
    const QPoint celda = Centro(2, 2);
    int cuando = 1000000; // after all that was clicked before
    for (int i = 0; i < 2; ++i) {
        for (const bool baja : {true, false}) {
            // The events carry their own timestamps, so the clock can tick between the two clicks
            // while they still count as a double click. The presses come at 1000050 and 1000350,
            // 300 ms apart, and Qt's usual limit is 400 ms.
            qt_handleMouseEvent(ventana, celda, ventana->mapToGlobal(celda), baja ? Qt::LeftButton : Qt::NoButton,
                                Qt::LeftButton, baja ? QEvent::MouseButtonPress : QEvent::MouseButtonRelease, {},
                                cuando += 50);
            QCoreApplication::processEvents();
        }
        QTest::qWait(2 * msReloj);
        cuando += 2 * msReloj;
    }
    QVERIFY(dynamic_cast<VistaDeRejilla*>(m_lista.data())->EstaEditando());
}

/// In an advanced grid, too.
void tst_manos_en_listas::quienHaBajadoNoVuelve()
{
    Abre("RECALCULA_AVANZADA");
    // Too low for seven rows, so that there is something to scroll.
    m_lista->setFixedHeight(100);
    QScrollBar* barra = m_lista->findChild<Qtitan::GridTableView*>()->verticalScrollBar();
    QTRY_VERIFY(barra->maximum() > 0);
    // The current record is at the top and the view at the bottom. A recalculation that scrolled
    // to the current record would show at once.
    m_lista->SelectDir(Dir(0));
    barra->setValue(barra->maximum());
    QTest::qWait(5 * msReloj);
    QCOMPARE(barra->value(), barra->maximum());
}

void tst_manos_en_listas::elMenuEsDeLaFichaPulsada()
{
    QFETCH(QByteArray, pagina);
    Abre(pagina.constData());
    const zdir ficha = Dir(3);
    zdir abierta = 0;
    QTimer elige, mira; // both hold up who has opened them
    connect(&elige, &QTimer::timeout, this, [&] {
        auto* menu = qobject_cast<QMenu*>(QApplication::activePopupWidget());
        // Without an open menu the list is empty and the next tick tries again. The ampersand only
        // marks the shortcut key and would spoil the comparison.
        for (QAction* accion : menu ? menu->actions() : QList<QAction*>())
            if (accion->text().remove('&').startsWith("Modificaci"))
                QTest::mouseClick(menu, Qt::LeftButton, {}, menu->actionGeometry(accion).center());
    });
    connect(&mira, &QTimer::timeout, this, [&] {
        auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
        auto* formulario = dialogo ? dialogo->findChild<ZCPVControlFormulario*>() : nullptr;
        if (formulario)
            abierta = formulario->GetDir();
        // Closing the dialog lets the call that opened it return; its record has been noted
        // before.
        if (dialogo)
            dialogo->reject();
    });
    // The menu gets up to 600 ms, about six ticks of the page's clock, before the entry is
    // clicked. That is time enough for a clock to change the current record.
    elige.start(6 * msReloj);
    mira.start(20);
    QTest::mouseClick(m_ventana->windowHandle(), Qt::RightButton, {}, Centro(3, 1));
    QTRY_COMPARE(abierta, ficha);
}

/// A run finds the list as it has made it, and who works there as he has left it.
void tst_manos_en_listas::lasSueltasEsperanEnOrden()
{
    Abre("QUIETA");
    const zdir ajena = 1000, fuera = Dir(0);
    QTest::mouseDClick(m_ventana->windowHandle(), Qt::LeftButton, {}, Centro(2, 2));
    // Runs a change as a clock would. The turn lasts as long as the object turno, so the change
    // has to happen inside this scope.
    const auto enTurno = [](const std::function<void()>& hace) {
        const TurnoDeReloj turno(true);
        hace();
    };
    // An editor is open, so this change has to wait. The next turn must count it already, 7 + 1 =
    // 8, and after its two removals 6, although the table still shows seven rows.
    enTurno([&] { m_lista->AddDir(ajena); });
    enTurno([&] {
        QCOMPARE(m_lista->listSize(), cuotas + 1);
        m_lista->RemoveDir(ajena);
        m_lista->RemoveAt(0);
        QCOMPARE(m_lista->listSize(), cuotas - 1);
    });
    QCOMPARE(m_tabla->model()->rowCount(), cuotas);
    Teclea("17,50", 0);
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Return);
    // The removal of this record is still waiting. Taken in order, it goes first and then comes
    // back at the end, in row 6. Added ahead of that removal, it would not end up there.
    enTurno([&] { m_lista->AddDir(fuera); }); // behind what still waits
    QTRY_COMPARE(Dir(cuotas - 1), fuera);
    QVERIFY(!Lista()->GetTabladir().Contiene(ajena));

    // What no clock will bring again comes, too.
    const zdir elegida = Dir(3);
    QTest::mouseDClick(m_ventana->windowHandle(), Qt::LeftButton, {}, Centro(1, 2));
    {
        const TurnoDeReloj turno;
        ZCTabladir una;
        una.Add(elegida);
        m_lista->SetTabladir(una);
    }
    // The list of one record must not replace the rows while the cell is being edited; it comes
    // after Return.
    QVERIFY(m_tabla->model()->rowCount() > 1);
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Return);
    QTRY_COMPARE(m_tabla->model()->rowCount(), 1);
    QCOMPARE(Dir(0), elegida);
}

/// A clock finds it, and the list with which it has been too early does not come in its place.
void tst_manos_en_listas::loEscritoMientrasTantoSigue()
{
    m_lista = Muestra<ZCPVControlLista>(moRejilla, "CUOTAS", "CUOTAS", "ID");
    m_tabla = m_lista->findChild<ZCMapRejillaTableView*>();
    const ZCTabladir antes = Lista()->GetTabladir();
    // Begins a new row, lets a clock act before Return has stored it, and returns the dir of the
    // record written.
    const auto escribe = [this](const std::function<void()>& reloj) {
        QTest::keyClick(m_tabla, Qt::Key_Insert);
        Teclea("Escrita", 0);
        {
            const TurnoDeReloj turno(true);
            reloj();
        }
        QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Return);
        return m_lista->GetDirActual();
    };
    // The clock brings the list as it was before the new record. A second of waiting shows that it
    // does not push the record out later.
    const zdir primera = escribe([&] { m_lista->SetTabladir(antes); });
    QTest::qWait(4 * pausa);
    QVERIFY(Lista()->GetTabladir().Contiene(primera));

    const zdir segunda = escribe([&] { m_lista->RemoveDir(antes.at(0)); });
    QTest::mouseDClick(m_ventana->windowHandle(), Qt::LeftButton, {}, Centro(2, 2));
    {
        const TurnoDeReloj turno(true);
        m_lista->RemoveDir(segunda);
    }
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Escape);
    // Seven fees and two written ones, less the first fee and the second written one, make seven
    // again.
    QTRY_COMPARE(m_tabla->model()->rowCount(), cuotas);
    QVERIFY(!Lista()->GetTabladir().Contiene(segunda));
    for (Ficha& cuota : m_otro->Lee("CUOTAS", "ID"))
        if (cuota.Texto("NAME") == "Escrita") {
            m_otro->Bloquea(cuota);
            m_otro->Elimina(cuota);
        }
    m_otro->Confirma();
}

/// They drop out of the list on the way.
void tst_manos_en_listas::unManejadorLlegaATodas()
{
    Abre("COBRAR");
    QTimer refresca; // as the program does it, also while the handler waits for the server
    connect(&refresca, &QTimer::timeout, this,
            [] { GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true); });
    // Refreshing every 5 ms lets paid fees leave the list while the handler is still going through
    // it. It must reach all seven nevertheless.
    refresca.start(5);
    QTest::mouseClick(m_ventana->windowHandle(), Qt::LeftButton, {}, Centro(0, 0));
    QTRY_COMPARE(m_tabla->model()->rowCount(), 0);
    for (Ficha& cuota : m_otro->Lee("CUOTAS", "ID"))
        QCOMPARE(cuota.Texto("PAGADA"), QString("1"));
}

void tst_manos_en_listas::quienEscribeAlLadoSigue()
{
    Abre("DOBLE");
    const zdir ficha = Dir(2);
    QTest::mouseClick(m_ventana->windowHandle(), Qt::LeftButton, {}, Centro(2, 1));
    auto* formulario = m_lista->findChild<ZCPVControlFormulario*>();
    QTRY_COMPARE(formulario->GetDir(), ficha);
    auto* nombre = qobject_cast<QLineEdit*>(formulario->GetControl(QString("NAME")));
    QVERIFY(nombre);
    QTest::mouseClick(nombre, Qt::LeftButton);
    Teclea("Con", 0);
    // A colleague has it paid.
    for (Ficha& cuota : m_otro->Lee("CUOTAS", "ID"))
        if (cuota.GetRegistro().GetDir() == ficha) {
            m_otro->Bloquea(cuota);
            m_otro->Modifica(cuota.Pon("PAGADA", true));
        }
    m_otro->Confirma();
    GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
    // The record no longer belongs to the list, and a second is time enough for a refresh to move
    // the form on. The rest of the text must still join the first part in the same record.
    QTest::qWait(4 * pausa);
    Teclea(" recargo", 0);
    QCOMPARE(formulario->GetDir(), ficha);
    QVERIFY(nombre->text().contains("Con recargo"));
    QVERIFY(formulario->doAltaModificacion());
    QVERIFY(Guardado(ficha, "NAME").contains("Con recargo"));
    // The list lets go of the paid fee after the form has been stored.
    QTRY_COMPARE(m_tabla->model()->rowCount(), cuotas - 1);
}

/// A colleague takes away the record that it follows.
void tst_manos_en_listas::quienEscribeEnLaListaDeAlLadoSigue()
{
    Abre("DOS_LISTAS");
    const zdir pagada = Dir(1), ficha = Dir(3);
    m_lista->SelectDir(pagada);
    const auto* otra = m_pagina->GetControlPVC(QString("OTRA"))->findChild<ZCMapRejillaTableView*>();
    // OTRA loads separately, so the cell has to have its amount before it can be double-clicked.
    QTRY_VERIFY(otra->model()->index(3, 2).data().isValid());
    QTest::mouseDClick(m_ventana->windowHandle(), Qt::LeftButton, {},
                       otra->viewport()->mapTo(m_ventana.get(), otra->visualRect(otra->model()->index(3, 2)).center()));
    Teclea("1", 0);
    // Paying the current record of LISTA takes it out there, and the change of current record has
    // OTRA calculated again while "1" stands in its editor.
    for (Ficha& cuota : m_otro->Lee("CUOTAS", "ID"))
        if (cuota.GetRegistro().GetDir() == pagada) {
            m_otro->Bloquea(cuota);
            m_otro->Modifica(cuota.Pon("PAGADA", true));
        }
    m_otro->Confirma();
    GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
    m_pagina->Refrescar(); // as the window does
    QTRY_COMPARE(m_tabla->model()->rowCount(), cuotas - 1);
    Teclea("7,50", 0);
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Return);
    QTRY_COMPARE(Guardado(ficha, "IMPORTE"), QString("17.50"));
    // After the edit OTRA catches up and loses the paid fee as well.
    QTRY_COMPARE(otra->model()->rowCount(), cuotas - 1);
}

/// Also when its sums stay the same, or somebody has written a record there; not when he has taken one away.
void tst_manos_en_listas::laListaSigueASuFicha()
{
    Abre("COBRAR");
    // The colleague adds a fee of 10 and pays another of 10, so the member's sum stays at 70 + 10
    // - 10 = 70 and cannot be what tells the list to change.
    const auto otroCambia = [this] {
        Ficha nueva = m_otro->Nueva("CUOTAS");
        nueva.Pon("NAME", "Cuota nueva").Pon("SOCIO", m_otro->Lee("SOCIOS", "ID").first().Texto("ID"));
        m_otro->Agrega(nueva.Pon("IMPORTE", ZCDecimal(10)));
        for (Ficha& cuota : m_otro->Lee("CUOTAS", "ID"))
            if (cuota.GetRegistro().GetDir() == Dir(1)) {
                m_otro->Bloquea(cuota);
                m_otro->Modifica(cuota.Pon("PAGADA", true));
            }
        m_otro->Confirma();
        GetGestorSucursalesRun()->RunControlRefrescoSucursalesDatos(true);
        return nueva.GetRegistro().GetDir();
    };
    const auto esta = [this](zdir n) { return Lista()->GetTabladir().Contiene(n); };
    // The order matters: Dir(1) is read before otroCambia pays that very record and the list moves
    // up.
    const zdir pagada = Dir(1), primera = otroCambia();
    QTRY_VERIFY(esta(primera));
    QVERIFY(!esta(pagada));

    QTest::keyClick(m_tabla, Qt::Key_Insert);
    Teclea("Escrita", 0);
    QTest::keyClick(m_ventana->windowHandle(), Qt::Key_Return);
    QTRY_VERIFY(!dynamic_cast<VistaDeRejilla*>(m_lista.data())->EstaEditando());
    // The list must take the colleague's new fee and still keep the one written here by hand.
    const zdir escrita = m_lista->GetDirActual(), segunda = otroCambia();
    QTRY_VERIFY(esta(segunda));
    QVERIFY(esta(escrita));

    m_lista->SelectDir(escrita);
    m_lista->onQuitar();
    const zdir tercera = otroCambia();
    // Once a record has been taken out by hand, the list stays as its user has made it: the
    // removed one does not return and the third new fee does not come in.
    QTest::qWait(4 * pausa);
    QVERIFY(!esta(escrita));
    QVERIFY(!esta(tercera));
    // Removes the three fees of the colleague and the written one, so that the next page opened
    // finds seven again.
    for (Ficha& cuota : m_otro->Lee("CUOTAS", "ID"))
        if (cuota.Texto("NAME") == "Cuota nueva" || cuota.Texto("NAME") == "Escrita") {
            m_otro->Bloquea(cuota);
            m_otro->Elimina(cuota);
        }
    m_otro->Confirma();
}

// The class with Q_OBJECT is declared in a .cpp, so the generated moc code has to be included at
// its end.
QTEST_MAIN(tst_manos_en_listas)
#include "tst_manos_en_listas.moc"
