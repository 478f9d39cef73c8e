/*
 * Runs processes that open forms and questions, plays the person at the dialogs, and checks what
 * then stands in the database and which messages came. A test first arms its hands with EnCadaUno,
 * then builds a process with Proceso and runs it through a record or list processor; the hands
 * answer the dialogs while the run waits for them. A second client, m_otro, is the colleague: it
 * holds locks that force a retry, and it reads the results back. The tests share one database and
 * one box of objects, so later rows see what earlier ones left, and several counts are compared
 * with one taken before the run.
 */
#include "clientgui/lists/ListaFormularios.h"
#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/ZCMetralleta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TuboFicha.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QInputDialog>

// QTest::addColumn and QFETCH go through Qt's metatype system, so a type used as a column has to
// be declared to it.
Q_DECLARE_METATYPE(Paso)
Q_DECLARE_METATYPE(std::vector<Paso>)

/// A process shows the forms of the sample, and somebody fills them in.
class tst_lo_que_pide_un_proceso : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    // Runs before each row too, so that message counts concern one run.
    void init() { m_mensajes.clear(); }

    void loDeAlLadoSeGuarda_data();
    void loDeAlLadoSeGuarda();
    void loRechazadoNoQueda();
    void dondeNoSeGuardaNoSeTeclea();
    void loRepetidoSeDice_data();
    void loRepetidoSeDice();
    void otroIntentoMuestraLoTecleado();
    void cadaVueltaTieneSuRespuesta();
    void tambienLoDeAlLado_data();
    void tambienLoDeAlLado();
    void tambienElDeUnFormularioQueGuarda_data();
    void tambienElDeUnFormularioQueGuarda();
    void loDejadoNoQueda_data();
    void loDejadoNoQueda();
    void niLoDejadoEnUnaFichaBloqueada();
    void loContestadoQueNoCabeSeDice_data();
    void loContestadoQueNoCabeSeDice();

    // Qt Test runs only private slots without arguments, so this one can stand among the tests and
    // is not taken for one.
    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    using Manos = std::function<void(QWidget*)>;

    const ZCMapObjeto* Proceso(EMIOrigenDeDatos, const char* tabla, const std::vector<Paso>&);
    /// What people do with the dialogs that come, one after the other. Each closes by that.
    void EnCadaUno(const std::vector<Manos>&, std::size_t i = 0);
    /// Somebody fills in fields of a form, and presses a button.
    /// The colleague lets go of what the run needs.
    Manos Reintenta();
    Manos Rellena(const std::vector<std::pair<const char*, QString>>& campos, const char* boton = "ACEPTAR");
    /// Somebody adds a line to the invoice of the form, and gives it up.
    Manos DejaConUnaLinea(const char* boton, const QString& pregunta);
    // Read through m_otro, so it counts stored customers and not what a form or a processor holds
    // in memory.
    int Cuantos(const char* nombre) const { return m_otro->Lee("CLIENTES", "NAME", nombre).size(); }

    // One box for the whole program. What a test creates here stays for the later ones, so shared
    // objects are looked up before they are created.
    ZCMapCaja* m_caja = nullptr;
};

void tst_lo_que_pide_un_proceso::initTestCase()
{
    // The solution is changed in the callback given to Arranca. A text that comes back is the
    // reason of a failed start; QVERIFY2 then ends initTestCase and Qt Test skips the tests.
    const QString motivo = Arranca(this, [](const Solucion& solucion) {
        // A refusal that the tests can provoke at will: a REPARTOS record with HORARIO "Nunca" is
        // turned down with "Así no". It strikes the record beside the customer, not the customer's
        // own fields.
        PonPasos(CrearTriggerTabla(solucion.datos->GetObjeto(moTabla, Id("REPARTOS")), trgAltaAnterior),
                 {{ciIf, {"#HORARIO=\"Nunca\""}, Rehusa("\"Así no\"")}});
        Tabla clubes(solucion.datos, "CLUBES", "Clubes", "Club");
        clubes.Codigo("Número", gclSiguiente, 4);
        clubes.Numero("CUANTOS", "Socios", 4);
        clubes.Indice("ID", "Número", tiClaveUnica, {"ID"});
        Tabla padrinos(solucion.datos, "PADRINOS", "Padrinos", "Padrino");
        padrinos.Codigo("Número", gclSiguiente, 4);
        // The length and the character type matter to loContestadoQueNoCabeSeDice, which sends a
        // text that is too long and one with an underscore.
        padrinos.Texto("NAME", "Nombre", 32, tcAlfa128);
        padrinos.Indice("ID", "Número", tiClaveUnica, {"ID"});
        Tabla socios(solucion.datos, "SOCIOS", "Socios", "Socio");
        socios.Codigo("Número", gclSiguiente, 4);
        socios.Texto("NAME", "Nombre", 32);
        // The SOCIO form built later has no field for the club, so new members need this value to
        // reach club 1.
        socios.Enlace("CLUB", "Club", "CLUBES").Inicial("1");
        socios.Enlace("PADRINO", "Padrino", "PADRINOS");
        socios.Enlace("TRAE", "Quién lo trae", "SOCIOS");
        socios.Indice("ID", "Número", tiClaveUnica, {"ID"});
        // Adding a member also writes its club and raises CUANTOS by 1. A lock on the club
        // therefore stops the saving of a member, and the total shows whether a repeated attempt
        // was counted twice.
        socios.Actualiza("CLUB", {{"CUANTOS", "1"}});
    });
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    // This club gets number 1, by which the tests read it. CUANTOS starts at 0 so that it can be
    // compared with the number of members.
    m_otro->Agrega(m_otro->Nueva("CLUBES").Pon("CUANTOS", 0));
    m_otro->Confirma();
    m_caja = GetEstibador()->NewCajaAplicacion();
    m_caja->SetIdentificador("prueba.zca");
    // With ribera.zca inherited, its tables and forms are found through m_caja, while new objects
    // go into the box of the tests and leave the sample as it is.
    m_caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
}

const ZCMapObjeto* tst_lo_que_pide_un_proceso::Proceso(EMIOrigenDeDatos origen, const char* tabla,
                                                       const std::vector<Paso>& pasos)
{
    // Gives P1, P2 and so on. The processes stay in m_caja, so a fixed identifier would come
    // twice.
    static int n = 0;
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, qPrintable(QString("P%1").arg(++n)), "Prueba",
                                 tabla ? Busca(m_caja, moTabla, tabla) : nullptr);
    SetTipoOrigenProceso(proceso, origen);
    PonPasos(proceso, pasos);
    return proceso;
}

void tst_lo_que_pide_un_proceso::EnCadaUno(const std::vector<Manos>& manos, std::size_t i)
{
    // Ends the recursion. An empty vector arms nothing, which loRepetidoSeDice uses for processes
    // without a form.
    if (i == manos.size())
        return;
    // This only arms the hands, so it has to be called before the run that opens the dialogs. The
    // vector is copied into the lambda because the caller's is often a temporary. The hands may
    // hold locals of the test by reference, as the run ends before the test does.
    CuandoPregunte([this, manos, i](QWidget* modal) {
        manos[i](modal);
        // The next hands are armed once this dialog is closed, so they cannot get the same one
        // again. If it stays open, QTRY_VERIFY leaves the lambda and nothing more is armed.
        QTRY_VERIFY(!modal->isVisible());
        EnCadaUno(manos, i + 1);
    });
}

tst_lo_que_pide_un_proceso::Manos
tst_lo_que_pide_un_proceso::Rellena(const std::vector<std::pair<const char*, QString>>& campos, const char* boton)
{
    // The copied list holds bare char pointers, so names of fields and buttons must live until the
    // dialog comes; literals do. An empty list just presses the button.
    return [this, campos, boton](QWidget* modal) {
        auto* dialogo = qobject_cast<ZCFormularioDlg*>(modal);
        QVERIFY2(dialogo, modal->metaObject()->className());
        // Set before typing and left so afterwards, so that a test can go on in the same hands
        // with Control or Pulsa.
        m_formulario = qobject_cast<ZCPVControlFormulario*>(dialogo->GetPVC());
        for (const auto& [campo, texto] : campos)
            Teclea(campo, texto);
        Pulsa(boton);
    };
}

tst_lo_que_pide_un_proceso::Manos tst_lo_que_pide_un_proceso::Reintenta()
{
    return [this](QWidget* modal) {
        auto* pregunta = qobject_cast<QMessageBox*>(modal);
        QVERIFY(pregunta && pregunta->text().contains("¿Reintentar?"));
        // Ends the colleague's transaction and with it the lock. It must come before Yes, or the
        // new attempt would meet the same lock.
        m_otro->Confirma();
        pregunta->button(QMessageBox::Yes)->click();
    };
}

void tst_lo_que_pide_un_proceso::loDeAlLadoSeGuarda_data()
{
    QTest::addColumn<std::vector<Paso>>("pasos"); ///< without any the pipe is launched by itself
    QTest::newRow("maestro") << std::vector<Paso>{{ciAltaFichaMaestroFormulario, {"CLIENTE", "CLIENTE"}, {}}};
    QTest::newRow("pipe of a process") << std::vector<Paso>{{ciTuboFicha, {"CLIENTE_NUEVO"}, {}}};
    QTest::newRow("pipe") << std::vector<Paso>();
}

/// Also when it is refused at first: there is one customer.
void tst_lo_que_pide_un_proceso::loDeAlLadoSeGuarda()
{
    QFETCH(std::vector<Paso>, pasos);
    // The tag keeps the rows apart: each looks for its own customer, for example "Bar maestro",
    // and must find exactly one.
    const QString nombre = QString("Bar ") + QTest::currentDataTag();
    // The rows share m_caja, so the first one creates the pipe and the others find it.
    if (!m_caja->GetObjeto(moTuboFicha, Id("CLIENTE_NUEVO"))) {
        ZCMapObjeto* tubo =
            Nuevo(m_caja, moTuboFicha, "CLIENTE_NUEVO", "Cliente nuevo", Busca(m_caja, moTabla, "FACTURAS"));
        SetTablaDestinoTuboFicha(tubo, Ref(m_caja, moTabla, "CLIENTES"));
        SetFormularioDestinoTuboFicha(tubo, Ref(m_caja, moFormulario, "CLIENTE"));
    }
    // Two rounds in one dialog. "Nunca" is refused and the form must stay open; the second round
    // changes only the schedule and is accepted. A customer left over from the first round would
    // turn up as a second one in the count below.
    EnCadaUno({[&](QWidget* modal) {
        Rellena({{"NAME", nombre}, {"MAS.CLIENTE_REPARTO.HORARIO", "Nunca"}})(modal);
        QVERIFY2(m_mensajes.size() == 1 && m_mensajes.first().contains("Así no"), qPrintable(m_mensajes.join('|')));
        QVERIFY(modal->isVisible());
        Rellena({{"MAS.CLIENTE_REPARTO.HORARIO", "De 7 a 9"}})(modal);
    }});
    ZCProcesadorFichaClient factura(m_cliente->NuevaFicha("FACTURAS"));
    if (pasos.empty()) {
        ZCMetralletaLanzaDialogos dialogos(nullptr, m_cliente->GetRaiz());
        dialogos.DispararObjetos({Total(m_caja, moTuboFicha, "CLIENTE_NUEVO")}, &factura);
    } else {
        const ZCMapObjeto* proceso = Proceso(odFicha, "FACTURAS", pasos);
        factura.InitObjetoMain(proceso);
        QVERIFY(factura.EjecutarProceso(proceso, nullptr, nullptr));
    }
    const QList<Ficha> clientes = m_otro->Lee("CLIENTES", "NAME", nombre);
    QCOMPARE(clientes.size(), 1);
    // The customer and its delivery record have the same ID, so the customer's number finds what
    // was written beside it.
    QCOMPARE(m_otro->LeeUna("REPARTOS", "ID", clientes.first().Texto("ID")).Texto("HORARIO"), QString("De 7 a 9"));
    QCOMPARE(m_mensajes.size(), 1);
}

/// What was written before the refusal does not stay in the transaction of the run.
void tst_lo_que_pide_un_proceso::loRechazadoNoQueda()
{
    const QString nombre = m_otro->LeeUna("CLIENTES", "ID", "8").Texto("NAME");
    const ZCMapObjeto* proceso =
        Proceso(odLista, "CLIENTES", {{ciModificarFichaSeleccionadaFormulario, {"CLIENTE", "OK"}, {}}});
    EnCadaUno({[&](QWidget* modal) {
        Rellena({{"NAME", "Otro nombre"}, {"MAS.CLIENTE_REPARTO.HORARIO", "Nunca"}})(modal);
        QVERIFY2(m_mensajes.size() == 1 && m_mensajes.first().contains("Así no"), qPrintable(m_mensajes.join('|')));
        // The refusal must leave the typed name in the form, ready to be corrected, while the
        // stored customer keeps the old one, as the last check reads.
        QCOMPARE(Control<QLineEdit>("NAME")->text(), QString("Otro nombre"));
        Pulsa("CANCELAR");
    }});
    const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("CLIENTES");
    // ficha only supplies the two arguments of the list processor. The list holds the address of
    // customer 8 alone, and position 0 makes it the selected record that the step opens.
    ZCProcesadorListaClient procesador(ficha->GetSucursal(), ficha->GetIDTabla());
    ZCTabladir lista;
    lista.Add(m_otro->LeeUna("CLIENTES", "ID", "8").GetRegistro().GetDir());
    procesador.SetTabladir(lista);
    procesador.SetPosicion(0);
    procesador.InitObjetoMain(proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", "8").Texto("NAME"), nombre);
}

/// The process takes only the record itself.
void tst_lo_que_pide_un_proceso::dondeNoSeGuardaNoSeTeclea()
{
    const Paso pide{ciPedirFormulario, {"CLIENTE", "OK"}, {}};
    // The same form from two origins: over the record being processed, and over a customer C
    // created in memory by a process without a table.
    for (const auto& [origen, pasos] :
         {std::make_pair(odFicha, std::vector<Paso>{pide}),
          std::make_pair(odNinguno, std::vector<Paso>{{ciCrearNuevaFichaMemoria, {"C", "CLIENTES"}, {pide}}})}) {
        const ZCMapObjeto* proceso = Proceso(origen, origen == odFicha ? "CLIENTES" : nullptr, pasos);
        EnCadaUno({[&](QWidget* modal) {
            // Leaving with CANCELAR must still let the process end with true. The checks then look
            // at the same form: the customer's own field can be typed in, the one beside it is
            // read-only.
            Rellena({}, "CANCELAR")(modal);
            QVERIFY(!Control<QLineEdit>("NAME")->isReadOnly());
            QVERIFY(Control<QLineEdit>("MAS.CLIENTE_REPARTO.HORARIO")->isReadOnly());
        }});
        std::unique_ptr<ZCClientFicha> cliente = m_cliente->NuevaFicha("CLIENTES");
        QVERIFY(cliente->Leer(7));
        ZCProcesadorFichaClient procesador(std::move(cliente));
        procesador.InitObjetoMain(proceso);
        QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    }
}

void tst_lo_que_pide_un_proceso::loRepetidoSeDice_data()
{
    QTest::addColumn<std::vector<Paso>>("pasos");
    QTest::addColumn<int>("pide");     ///< forms
    QTest::addColumn<bool>("corrige"); ///< it stays open
    QTest::addColumn<bool>("seDice");  ///< at the end of the run
    QTest::addColumn<bool>("seAnade");
    const Paso pide{ciCrearNuevaFichaMemoria, {"C", "CLIENTES"}, {{ciPedirFormulario, {"CLIENTE", "OK"}, {}}}};
    const Paso copia{ciCrearCopiaFichaMemoria, {"C"}, {}};
    const Paso alta{ciAltaFicha, {"C"}, {}};
    const Paso conBloque{ciAltaFicha, {"C"}, {{ciSetDatoRetornoProceso, {"#ID"}, {}}}};
    const Paso nuevo{ciCrearNuevaFichaMemoria,
                     {"C", "CLIENTES"},
                     {{ciModificarCampo, {"NAME", "\"Otro\""}, {}}, {ciModificarCampo, {"NIF", "\"X1\""}, {}}}};
    const auto fila = [](const char* nombre, const std::vector<Paso>& pasos, int formularios, bool corrige, bool seDice,
                         bool seAnade = false) {
        QTest::newRow(nombre) << pasos << formularios << corrige << seDice << seAnade;
    };
    // The form itself objects, because C goes unchanged to ciAltaFicha once OK is true. X1 is
    // corrected to X2 and the customer is added: one message in the form, none at the end.
    fila("alta", {pide, {ciIf, {"OK"}, {conBloque}}}, 1, true, false, true);
    // X1 may pass in the form, since the process puts X3 in its place before adding. No other row
    // uses X3, so it does not repeat.
    fila("el proceso lo cambia",
         {pide, {ciProcesarFichaMemoria, {"C"}, {{ciModificarCampo, {"NIF", "\"X3\""}, {}}}}, alta}, 1, false, false,
         true);
    fila("solo busca", {pide, {ciIf, {"OK"}, {{ciSetDatoRetornoProceso, {"1"}, {}}}}}, 1, false, false);
    // Here the addition hangs on something other than OK, so the form closes with X1 and no
    // message. The ciElse branch then adds, the NIF repeats, and the end of the run says so.
    fila("el proceso decide", {pide, {ciIf, {"sysUserName=\"\""}, {}}, {ciElse, {}, {alta}}}, 1, false, true);
    // The record being processed has NIF X1, so its copy repeats it. Without a form the message
    // can only come at the end, whether ciAltaFicha has a block or not.
    fila("copia", {copia, alta}, 0, false, true);
    fila("copia, con respuesta", {copia, conBloque}, 0, false, true);
    // The same repetition in a record that the process fills in alone: it is not added, and no
    // message is expected.
    fila("sin que nadie lo espere", {nuevo, alta}, 0, false, false);
}

void tst_lo_que_pide_un_proceso::loRepetidoSeDice()
{
    QFETCH(std::vector<Paso>, pasos);
    QFETCH(int, pide);
    QFETCH(bool, corrige);
    QFETCH(bool, seDice);
    QFETCH(bool, seAnade);
    // Added by the row that comes first and found by the others.
    if (m_otro->Lee("CLIENTES", "NIF", "X1").isEmpty()) {
        m_otro->Agrega(m_otro->Nueva("CLIENTES").Pon("NAME", "Repetido").Pon("NIF", "X1"));
        m_otro->Confirma();
    }
    const int antes = Cuantos("Otro");
    const auto rellena = [&](QWidget* modal) {
        Rellena({{"NAME", "Otro"}, {"NIF", "X1"}})(modal);
        // Without corrige the first press has to close the form; EnCadaUno waits for that.
        if (!corrige)
            return;
        QTRY_COMPARE(m_mensajes.size(), 1);
        QVERIFY(modal->isVisible());
        Rellena({{"NIF", "X2"}})(modal);
    };
    // As many copies of the hands as forms expected, 1 or 0.
    EnCadaUno(std::vector<Manos>(pide, rellena));
    std::unique_ptr<ZCClientFicha> cliente = m_cliente->NuevaFicha("CLIENTES");
    QVERIFY(cliente->Leer(m_otro->LeeUna("CLIENTES", "NIF", "X1").GetRegistro().GetDir()));
    ZCProcesadorFichaClient procesador(std::move(cliente));
    const ZCMapObjeto* proceso = Proceso(odFicha, "CLIENTES", pasos);
    procesador.InitObjetoMain(proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    // No row has both seDice and corrige, so the NIF is spoken of at most once, in the form or at
    // the end. In the last check the bool seAnade adds 0 or 1.
    QCOMPARE(m_mensajes.filter("\"NIF\"").size(), int(seDice || corrige));
    QCOMPARE(m_mensajes.filter("no se ha podido hacer todo").size(), int(seDice));
    QCOMPARE(Cuantos("Otro"), antes + seAnade);
}

/// A colleague has the third of three records that a process has filled in, and lets go of it.
void tst_lo_que_pide_un_proceso::otroIntentoMuestraLoTecleado()
{
    ZCMapObjeto* proceso =
        const_cast<ZCMapObjeto*>(Proceso(odLista, "CLIENTES",
                                         {{ciRecorrerListaLecturaEscritura,
                                           {},
                                           {{ciPedirFormulario, {"CLIENTE", "OK"}, {}},
                                            {ciPedirDato, {"\"¿Teléfono?\"", "T", "1", "", "OK"}, {}},
                                            {ciModificarCampo, {"TELEFONO", "T"}, {}}}}}));
    QList<Ficha> clientes;
    ZCTabladir lista;
    for (const char* codigo : {"3", "4", "5"}) {
        clientes << m_otro->LeeUna("CLIENTES", "ID", codigo);
        lista.Add(clientes.last().GetRegistro().GetDir());
    }
    // With customer 5 locked the run gets through 3 and 4 before it stops, so there is typed work
    // to lose when the retry is offered.
    m_otro->Bloquea(clientes.last());
    // antes is what the question must show when it opens. A null telefono accepts that text
    // untouched.
    const auto contesta = [](const char* antes, const char* telefono) {
        return [=](QWidget* modal) {
            auto* pregunta = qobject_cast<QInputDialog*>(modal);
            QVERIFY(pregunta);
            QCOMPARE(pregunta->textValue(), QString(antes));
            if (telefono)
                pregunta->setTextValue(telefono);
            pregunta->accept();
        };
    };
    const auto reintenta = [&](QWidget* modal) {
        auto* pregunta = qobject_cast<QMessageBox*>(modal);
        QVERIFY(pregunta && pregunta->text().contains("¿Reintentar?"));
        // The first one gets another town meanwhile.
        m_otro->Confirma();
        // Confirma has just freed customer 5. Customer 3 is changed and confirmed before Yes is
        // pressed, so the second attempt finds new data and no lock.
        m_otro->Bloquea(clientes.first());
        m_otro->Modifica(clientes.first().Pon("POBLACION", "Haro"));
        m_otro->Confirma();
        pregunta->button(QMessageBox::Yes)->click();
    };
    // First attempt: customer 3 gets 111, customer 4 is offered the 111 still in T and gets 222,
    // and 5 is locked. Second attempt: the forms of 3 and 4 are accepted as they come, and their
    // questions must offer 111 and 222, not the empty text and 111 of the first time. Customer 5
    // had not been asked about, so it is offered the 222 left in T.
    EnCadaUno({Rellena({{"DIRECCION", "Mayor 1"}}), contesta("", "111"), Rellena({{"DIRECCION", "Mayor 2"}}),
               contesta("111", "222"), reintenta, Rellena({}), contesta("111", nullptr), Rellena({}),
               contesta("222", nullptr), Rellena({{"DIRECCION", "Mayor 3"}}), contesta("222", "333")});
    const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("CLIENTES");
    ZCProcesadorListaClient procesador(ficha->GetSucursal(), ficha->GetIDTabla());
    procesador.SetTabladir(lista);
    procesador.InitObjetoMain(proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QStringList guardado;
    for (const char* codigo : {"3", "4", "5"}) {
        const Ficha cliente = m_otro->LeeUna("CLIENTES", "ID", codigo);
        guardado << cliente.Texto("DIRECCION") + ' ' + cliente.Texto("TELEFONO");
    }
    QCOMPARE(guardado.join('|'), QString("Mayor 1 111|Mayor 2 222|Mayor 3 333"));
    // The retry has to lay the typed fields over the record as it is now: "Mayor 1" comes back,
    // but the colleague's town is not replaced by the old one.
    QCOMPARE(m_otro->LeeUna("CLIENTES", "ID", "3").Texto("POBLACION"), QString("Haro"));
}

/// Also where one has been left as it came, and when the second attempt ends behind the first question.
void tst_lo_que_pide_un_proceso::cadaVueltaTieneSuRespuesta()
{
    // The process goes through these tables for writing, so one locked record is enough to stop
    // it.
    Ficha club = m_otro->LeeUna("CLUBES", "ID", "1"), familia = m_otro->Lee("FAMILIAS", "ID").first();
    m_otro->Bloquea(club);
    const auto contesta = [](const char* antes, const char* nombre = nullptr) {
        return [=](QWidget* modal) {
            auto* pregunta = qobject_cast<QInputDialog*>(modal);
            QVERIFY(pregunta);
            QCOMPARE(pregunta->textValue(), QString(antes));
            if (nombre)
                pregunta->setTextValue(nombre);
            pregunta->accept();
        };
    };
    // Swaps the obstacle: the club is freed and a family is locked, so the second attempt stops
    // earlier than the first.
    const auto ocupa = [&](QWidget* modal) {
        m_otro->Confirma();
        m_otro->Bloquea(familia);
        qobject_cast<QMessageBox*>(modal)->button(QMessageBox::Yes)->click();
    };
    // Attempt 1 asks three times, gets Uno, Uno and Tres, and stops at CLUBES. Attempt 2 asks once
    // and stops at FAMILIAS in the first turn of the loop. Attempt 3 must offer Uno, Uno and Tres,
    // so the answers of turns 2 and 3 have to outlive an attempt that did not reach them.
    EnCadaUno({contesta("", "Uno"), contesta("Uno"), contesta("Uno", "Tres"), ocupa, contesta("Uno"), Reintenta(),
               contesta("Uno"), contesta("Uno"), contesta("Tres")});
    const auto necesita = [](const char* tabla) {
        return Paso{ciCargarLista, {tabla, "ID"}, {{ciRecorrerListaLecturaEscritura, {}, {}}}};
    };
    const ZCMapObjeto* proceso =
        Proceso(odFicha, "CLIENTES",
                {{ciFor,
                  {"N", "1", "N<=3", "1"},
                  {{ciPedirDato, {"\"¿Nombre?\"", "T", "1", "", "OK"}, {}},
                   {ciCrearNuevaFichaMemoria, {"C", "CLIENTES"}, {{ciModificarCampo, {"NAME", "T"}, {}}}},
                   {ciAltaFicha, {"C"}, {}},
                   necesita("FAMILIAS")}},
                 necesita("CLUBES")});
    ZCProcesadorFichaClient procesador(m_cliente->NuevaFicha("CLIENTES"));
    procesador.InitObjetoMain(proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    // Attempt 1 had added three customers and attempt 2 one. Both were undone, so only the three
    // of the last attempt count.
    QCOMPARE(Cuantos("Uno"), 2);
    QCOMPARE(Cuantos("Tres"), 1);
}

void tst_lo_que_pide_un_proceso::tambienElDeUnFormularioQueGuarda_data()
{
    QTest::addColumn<Paso>("paso");
    QTest::addColumn<QByteArray>("ocupada"); ///< what the form writes, or the process behind it
    // Two ways to open the form, each with two obstacles. A lock on CLUBES stops the saving of the
    // form, as a new member updates its club; a lock on FAMILIAS stops the process later, when the
    // form has already saved.
    for (const char* ocupada : {"CLUBES", "FAMILIAS"}) {
        QTest::addRow("maestro, %s", ocupada)
            << Paso{ciAltaFichaMaestroFormulario, {"TRAE", "SOCIO"}, {}} << QByteArray(ocupada);
        QTest::addRow("pipe, %s", ocupada) << Paso{ciTuboFicha, {"SOCIO_NUEVO"}, {}} << QByteArray(ocupada);
    }
    // Qt Test calls a _data function once for its rows, so the form and the pipe are created here
    // without looking whether they exist.
    Formulario formulario(m_caja, "SOCIO", "Socio", "SOCIOS", "CLIENTE", 400, 200);
    formulario.Columna(16, 16, 90, 200);
    formulario.Campo("#NAME");
    formulario.Botones(false);
    // Makes the form write a second record: the name typed in the PADRINO control goes to a new
    // PADRINOS record, which the member then points to.
    ZCMapObjeto* padrino = formulario.Objeto()->NewObjeto(moFichaExtension);
    SetCampoPunteroFichaExtension(padrino, Id("PADRINO"));
    SetFlagsAltaFichaExtension(padrino, extPrevio | extAlta);
    ZCMapObjeto* suyo = formulario.Objeto()->NewObjeto(moControl);
    SetTipoControl(suyo, ctEdicionAlfabetica);
    suyo->SetIdentificadorOnly(Id("PADRINO"), true);
    SetRectControl(suyo, {16, 60, 200, 24});
    SetContenidoControl(suyo, Formula("#NAME"));
    SetIDFichaExtensionControl(suyo, padrino->GetIdentificador());
    ZCMapObjeto* tubo = Nuevo(m_caja, moTuboFicha, "SOCIO_NUEVO", "Socio nuevo", Busca(m_caja, moTabla, "SOCIOS"));
    SetTablaDestinoTuboFicha(tubo, Ref(m_caja, moTabla, "SOCIOS"));
    SetFormularioDestinoTuboFicha(tubo, formulario.Objeto()->GetFullID());
    SetFormulasResolucionCamposEnDestinoTuboFicha(tubo, {{Id("CLUB"), Formula("1")}});
}

/// The server undoes what the process had done before. All of it counts once.
void tst_lo_que_pide_un_proceso::tambienElDeUnFormularioQueGuarda()
{
    QFETCH(Paso, paso);
    QFETCH(QByteArray, ocupada);
    const int antes = m_otro->Lee("SOCIOS", "ID").size(), clientes = Cuantos("Antes");
    Ficha suya = m_otro->Lee(ocupada.constData(), "ID").first();
    m_otro->Bloquea(suya);
    const Manos rellena = Rellena({{"NAME", "Ana"}, {"PADRINO", "Eva"}});
    // The form comes again after the retry, so the same hands serve twice, and still only one
    // member may result.
    EnCadaUno({rellena, Reintenta(), rellena});
    const ZCMapObjeto* proceso =
        Proceso(odFicha, "SOCIOS",
                {{ciCrearNuevaFichaMemoria, {"C", "CLIENTES"}, {{ciModificarCampo, {"NAME", "\"Antes\""}, {}}}},
                 {ciAltaFicha, {"C"}, {}},
                 paso,
                 {ciCargarLista, {"FAMILIAS", "ID"}, {{ciRecorrerListaLecturaEscritura, {}, {}}}}});
    ZCProcesadorFichaClient procesador(m_cliente->NuevaFicha("SOCIOS"));
    procesador.InitObjetoMain(proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(m_mensajes.join('|'), QString());
    QCOMPARE(Cuantos("Antes"), clientes + 1);
    // Read by ID, and numbers go upwards, so the last one is the member just added.
    const QList<Ficha> socios = m_otro->Lee("SOCIOS", "ID");
    QCOMPARE(socios.size(), antes + 1);
    QCOMPARE(socios.last().Texto("NAME"), QString("Ana"));
    QCOMPARE(m_otro->LeeUna("PADRINOS", "ID", socios.last().Texto("PADRINO")).Texto("NAME"), QString("Eva"));
    // Members join club 1 and bring one PADRINOS record each, so antes + 1 fits both totals. That
    // needs the order of the slots: loContestadoQueNoCabeSeDice adds PADRINOS records without a
    // member, and has to run later.
    QCOMPARE(m_otro->LeeUna("CLUBES", "ID", "1").Texto("CUANTOS"), QString::number(antes + 1));
    QCOMPARE(m_otro->Lee("PADRINOS", "ID").size(), antes + 1);
}

void tst_lo_que_pide_un_proceso::tambienLoDeAlLado_data()
{
    QTest::addColumn<bool>("nuevo");
    QTest::newRow("new customer") << true;
    QTest::newRow("changed") << false;
}

/// Somebody else has a record that the process needs behind the form.
void tst_lo_que_pide_un_proceso::tambienLoDeAlLado()
{
    QFETCH(bool, nuevo);
    if (!nuevo) {
        // Gives customer 9 a delivery record, so that this row changes an existing one beside the
        // customer.
        m_otro->Agrega(m_otro->Nueva("REPARTOS").Pon("ID", "9").Pon("HORARIO", "De 7 a 8").Pon("ENTRADA", "Patio"));
        m_otro->Confirma();
    }
    Ficha club = m_otro->LeeUna("CLUBES", "ID", "1");
    m_otro->Bloquea(club);
    const Manos rellena = Rellena({{"NAME", "Bar Vuelta"}, {"MAS.CLIENTE_REPARTO.HORARIO", "De 8 a 9"}});
    // The form is accepted the first time, and only the step behind it meets the locked club. What
    // the form wrote is undone, so it has to be shown and accepted again.
    EnCadaUno({rellena, Reintenta(), rellena});
    const Paso necesita{ciCargarLista, {"CLUBES", "ID"}, {{ciRecorrerListaLecturaEscritura, {}, {}}}};
    const ZCMapObjeto* proceso =
        nuevo
            ? Proceso(odFicha, "FACTURAS", {{ciAltaFichaMaestroFormulario, {"CLIENTE", "CLIENTE"}, {}}, necesita})
            : Proceso(odLista, "CLIENTES", {{ciModificarFichaSeleccionadaFormulario, {"CLIENTE", "OK"}, {}}, necesita});
    const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha(nuevo ? "FACTURAS" : "CLIENTES");
    std::unique_ptr<ZCProcesador> procesador;
    if (nuevo) {
        procesador = std::make_unique<ZCProcesadorFichaClient>(m_cliente->NuevaFicha("FACTURAS"));
    } else {
        auto lista = std::make_unique<ZCProcesadorListaClient>(ficha->GetSucursal(), ficha->GetIDTabla());
        ZCTabladir uno;
        uno.Add(m_otro->LeeUna("CLIENTES", "ID", "9").GetRegistro().GetDir());
        lista->SetTabladir(uno);
        lista->SetPosicion(0);
        procesador = std::move(lista);
    }
    procesador->InitObjetoMain(proceso);
    QVERIFY(procesador->EjecutarProceso(proceso, nullptr, nullptr));
    QList<Ficha> clientes = m_otro->Lee("CLIENTES", "NAME", "Bar Vuelta");
    // The second row relies on the first: beside customer 9, now renamed, it finds the "Bar
    // Vuelta" that the first row added, hence 2.
    QCOMPARE(clientes.size(), nuevo ? 1 : 2);
    for (Ficha& cliente : clientes)
        QCOMPARE(m_otro->LeeUna("REPARTOS", "ID", cliente.Texto("ID")).Texto("HORARIO"), QString("De 8 a 9"));
    QCOMPARE(m_mensajes.join('|'), QString());
}

tst_lo_que_pide_un_proceso::Manos tst_lo_que_pide_un_proceso::DejaConUnaLinea(const char* boton,
                                                                              const QString& pregunta)
{
    ZCMapCaja* ribera = GetEstibador()->GetCaja("ribera.zca");
    // Built on the first call and kept in m_caja for the later ones.
    if (!m_caja->GetObjeto(moFormulario, Id("DEJADA"))) {
        Formulario formulario(m_caja, "DEJADA", "Factura", "FACTURAS", "FACTURA", 600, 400);
        formulario.Columna(16, 16, 90, 200);
        formulario.Campo("#CLIENTE.NAME");
        formulario.Vista("LINEAS", {16, 60, 560, 200},
                         {Total(ribera, moProceso, "VER_LINEAS"), Total(ribera, moRejilla, "LINEAS_FACTURA")});
        formulario.Boton("CANCELAR", "Cancelar", {16, 300, 100, 28}, cmdCancelar);
        formulario.Boton("DESHACER", "Deshacer", {130, 300, 100, 28}, cmdDeshacerControlado);
    }
    // boton is copied into a QByteArray because the hands run after this function has returned,
    // when the caller's pointer need not be valid any more.
    return [this, boton = QByteArray(boton), pregunta](QWidget* modal) {
        m_formulario = modal->findChild<ZCPVControlFormulario*>();
        QVERIFY(m_formulario);
        // Without an address the invoice is a new one and still lacks its customer, which is typed
        // before a line is hung from it.
        if (!m_formulario->GetDir())
            Teclea("CLIENTE_NAME", "Cafeteria La Vega");
        auto* lista = qobject_cast<ZCPVControlLista*>(m_formulario->GetControlPVC(QString("LINEAS")));
        QVERIFY(lista);
        const std::unique_ptr<ZCClientFicha> linea = m_cliente->NuevaFicha("LINEAS");
        QVERIFY2(lista->InducirMaestrosTo(linea.get(), false), qPrintable(m_mensajes.join('|')));
        linea->SetCampo(linea->GetRegistro()->GetDiseno().PosicionCampo(Id("CONCEPTO")), QString("Cata"));
        const int lineas = m_otro->Lee("LINEAS", "ID").size();
        // The line is added in a transaction of the list and confirmed there. m_otro must see one
        // line more at this point; otherwise the unchanged count at the end of a test would prove
        // nothing.
        TransaccionVista suya(*lista);
        QVERIFY(suya.Empieza("Línea"));
        QVERIFY(suya.Haz(*linea, [&](unsigned int trn) { return linea->Agregar(trn); }));
        QCOMPARE(suya.Confirma(), Confirmacion::Hecha);
        lista->onFichaAgregada(linea->GetDir());
        QCOMPARE(m_otro->Lee("LINEAS", "ID").size(), lineas + 1);
        // Earlier questions are dropped so that the check sees only what the button asks. The Yes
        // has to be prepared before the press, since the press brings the question.
        m_preguntas.clear();
        Responde(QMessageBox::Yes);
        Pulsa(boton.constData());
        QVERIFY2(m_preguntas.join('|').contains(pregunta), qPrintable(m_preguntas.join('|')));
    };
}

void tst_lo_que_pide_un_proceso::loDejadoNoQueda_data()
{
    QTest::addColumn<bool>("nueva");
    QTest::addColumn<QByteArray>("boton");
    QTest::addColumn<QString>("pregunta");
    // The question tells which path was taken: cancelling a new invoice offers to delete it,
    // undoing one asks for confirmation, and undoing in an invoice from before speaks of the 1
    // line added.
    QTest::newRow("nueva, cancelar") << true << QByteArray("CANCELAR") << "¿Eliminarla";
    QTest::newRow("nueva, deshacer") << true << QByteArray("DESHACER") << "¿Está seguro";
    QTest::newRow("de antes, deshacer") << false << QByteArray("DESHACER") << "Hay 1 operación en la transacción.";
}

/// A line is added in the form of an invoice, and then it is given up. What the process has done before stays.
void tst_lo_que_pide_un_proceso::loDejadoNoQueda()
{
    QFETCH(bool, nueva);
    QFETCH(QByteArray, boton);
    QFETCH(QString, pregunta);
    const int antes = Cuantos("Antes"), facturas = m_otro->Lee("FACTURAS", "ID").size(),
              lineas = m_otro->Lee("LINEAS", "ID").size();
    EnCadaUno({DejaConUnaLinea(boton.constData(), pregunta)});
    const Paso otro{ciCrearNuevaFichaMemoria, {"C", "CLIENTES"}, {{ciModificarCampo, {"NAME", "\"Antes\""}, {}}}};
    std::unique_ptr<ZCProcesador> procesador;
    if (nueva) {
        procesador = std::make_unique<ZCProcesadorFichaClient>(m_cliente->NuevaFicha("COBROS"));
    } else {
        const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("FACTURAS");
        auto lista = std::make_unique<ZCProcesadorListaClient>(ficha->GetSucursal(), ficha->GetIDTabla());
        // Added after facturas was counted, so it is the 1 in facturas + !nueva. A new invoice
        // that is given up must be gone and adds 0.
        Ficha abierta = m_otro->Nueva("FACTURAS");
        m_otro->Agrega(abierta.Pon("CLIENTE", "1").Pon("ESTADO", "P"));
        m_otro->Confirma();
        ZCTabladir una;
        una.Add(abierta.GetRegistro().GetDir());
        lista->SetTabladir(una);
        lista->SetPosicion(0);
        procesador = std::move(lista);
    }
    const Paso pide = nueva ? Paso{ciAltaFichaMaestroFormulario, {"FACTURA", "DEJADA"}, {}}
                            : Paso{ciModificarFichaSeleccionadaFormulario, {"DEJADA", "OK"}, {}};
    const ZCMapObjeto* proceso =
        Proceso(nueva ? odFicha : odLista, nueva ? "COBROS" : "FACTURAS", {otro, {ciAltaFicha, {"C"}, {}}, pide});
    procesador->InitObjetoMain(proceso);
    // Giving up the form does not make the process fail: it ends with true, and the customer
    // "Antes" added before the form stays.
    QVERIFY(procesador->EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(m_mensajes.join('|'), QString());
    QCOMPARE(Cuantos("Antes"), antes + 1);
    QCOMPARE(m_otro->Lee("FACTURAS", "ID").size(), facturas + !nueva);
    QCOMPARE(m_otro->Lee("LINEAS", "ID").size(), lineas);
}

/// The invoice is a new one in the list of a customer, whom another form keeps locked.
void tst_lo_que_pide_un_proceso::niLoDejadoEnUnaFichaBloqueada()
{
    ZCMapCaja* ribera = GetEstibador()->GetCaja("ribera.zca");
    Formulario cliente(m_caja, "CON_FACTURAS", "Cliente", "CLIENTES", "CLIENTE", 600, 400);
    cliente.Vista(
        "FACTURAS", {16, 60, 560, 200},
        {Total(ribera, moProceso, "VER_FACTURAS_DEL_CLIENTE"), Total(ribera, moRejilla, "FACTURAS_DEL_CLIENTE")});
    // This style has the form hold a transaction while it is open, which the check of
    // GetTransaccionEnCurso makes sure of. An invoice given up inside it must leave no trace while
    // the outer form is still showing.
    cliente.Objeto()->SetEstilos(eoBloqueoDuro);
    std::unique_ptr<ZCClientFicha> suya = m_cliente->NuevaFicha("CLIENTES");
    QVERIFY(suya->Leer(m_otro->LeeUna("CLIENTES", "ID", "6").GetRegistro().GetDir()));
    auto* procesador = new ZCProcesadorFichaClient(std::move(suya));
    procesador->InitObjetoMain(cliente.Objeto());
    ZCFormularioDlg dialogo(nullptr);
    QVERIFY(dialogo.InitProcesador(procesador));
    dialogo.show();
    auto* lista = qobject_cast<ZCPVControlLista*>(
        qobject_cast<ZCPVControlFormulario*>(dialogo.GetPVC())->GetControlPVC(QString("FACTURAS")));
    QVERIFY(lista && lista->GetTransaccionEnCurso());
    const int facturas = m_otro->Lee("FACTURAS", "ID").size(), lineas = m_otro->Lee("LINEAS", "ID").size();
    for (const auto& [boton, pregunta] :
         {std::pair("CANCELAR", "¿Eliminarla"), std::pair("DESHACER", "¿Está seguro")}) {
        // Armed again in each turn, before AbreFichaEnDialogo opens the dialog. Both turns compare
        // with the same counts, so anything left by the first would show.
        EnCadaUno({DejaConUnaLinea(boton, pregunta)});
        ZCProcesadorFichaClient nueva(m_cliente->NuevaFicha("FACTURAS"));
        nueva.GetFicha()->InitContenidos();
        nueva.InitObjetoMain(m_caja->GetObjeto(moFormulario, Id("DEJADA")));
        AbreFichaEnDialogo(*lista, nueva);
        QCOMPARE(m_mensajes.join('|'), QString());
        QCOMPARE(m_otro->Lee("FACTURAS", "ID").size(), facturas);
        QCOMPARE(m_otro->Lee("LINEAS", "ID").size(), lineas);
    }
}

void tst_lo_que_pide_un_proceso::loContestadoQueNoCabeSeDice_data()
{
    QTest::addColumn<QString>("texto");
    QTest::addColumn<QString>("seDice"); ///< how it ends
    // NAME in PADRINOS takes 32 characters. This text has 27 and fits; the one of the third row
    // has 47 and loses its end. The fourth is short enough, but its underscore cannot be kept and
    // turns into a blank.
    QTest::newRow("cabe") << "Marta Ruiz, de la panadería"
                          << "";
    // The answer also goes into the numeric variable NUMERO. That it is no number there must not
    // bring a message.
    QTest::newRow("cabe, y no es un número") << "600 123 123"
                                             << "";
    QTest::newRow("largo") << "Marta Ruiz, que no quiere la entrega del jueves"
                           << "han perdido el final: 1";
    QTest::newRow("sin su letra") << "marta_ruiz"
                                  << "han quedado en blanco: 1 (_)";
}

/// A form would refuse it.
void tst_lo_que_pide_un_proceso::loContestadoQueNoCabeSeDice()
{
    QFETCH(QString, texto);
    QFETCH(QString, seDice);
    const ZCMapObjeto* proceso =
        Proceso(odFicha, "CLIENTES",
                {{ciPedirDato, {"\"¿Quién?\"", "T", "1", "", "OK"}, {}},
                 {ciSetVariableLocal, {"NUMERO", "T"}, {}},
                 {ciCrearNuevaFichaMemoria, {"P", "PADRINOS"}, {{ciModificarCampo, {"NAME", "T"}, {}}}},
                 {ciAltaFicha, {"P"}, {}}});
    // The steps set NUMERO, so the variable is declared before the run. Proceso returns the object
    // as const, hence the cast.
    PonVariable(const_cast<ZCMapObjeto*>(proceso), "NUMERO", tvNumerico);
    EnCadaUno({[&](QWidget* modal) {
        auto* pregunta = qobject_cast<QInputDialog*>(modal);
        QVERIFY(pregunta);
        pregunta->setTextValue(texto);
        pregunta->accept();
    }});
    ZCProcesadorFichaClient procesador(m_cliente->NuevaFicha("CLIENTES"));
    procesador.InitObjetoMain(proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    // The count is needed beside the text: with an empty seDice, right(0) gives an empty string
    // whatever the messages say.
    QCOMPARE(m_mensajes.size(), seDice.isEmpty() ? 0 : 1);
    QCOMPARE(m_mensajes.join('|').right(seDice.size()), seDice);
}

// The Q_OBJECT class is declared in this .cpp, so what moc generates for it has to be included
// here, behind the class.
QTEST_MAIN(tst_lo_que_pide_un_proceso)
#include "tst_lo_que_pide_un_proceso.moc"
