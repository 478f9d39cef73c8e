/*
 * Sets up records that are held elsewhere and checks what the user is told when he wants one of
 * them. A second session, m_otro, or a form, process or transaction of the same client takes the
 * record; then a form, a list processor or a process asks for it, and the wording is read from
 * m_mensajes, m_preguntas or the exception. A lock taken through m_otro lasts until its
 * Confirma(), so the attempt has to come before that call. The shared forms are built in
 * initTestCase, in the box ribera.zca, and a lock, transaction or changed style left behind would
 * reach the tests that follow.
 */
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/DiarioTransaccion.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Funcion.h"
#include "core/kinds/Proceso.h"
#include "core/process/ZCTransaccionException.h"
#include "core/values/Espera.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

#include <QScopeGuard>

#include <atomic>
#include <thread>

/// Who meets a busy record reads which one it is and who has it, and reads it once.
class tst_ficha_ocupada : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    // Empties only the messages, so each test compares Dicho() from nothing; a test that counts
    // questions empties m_preguntas itself.
    void init() { m_mensajes.clear(); }
    void laQueTieneOtro();
    void laQueTieneUnoMismo();
    void quienSigueConEllaNoLaPierde_data();
    void quienSigueConEllaNoLaPierde();
    void laDeDentroSigueSiendoSuya();
    void laQueDependeDeUnaSinConfirmar();
    void laQueDejaUnCobro();
    void laFacturaNoSeEstorbaASiMisma();
    void quienHaDichoQueNoYaLoSabe();
    void laQueTieneQuienEspera_data();
    void laQueTieneQuienEspera();
    void quienCancelaUnaFuncionCancelaTodo();
    void deMuchasALaVezSeNombranLasPrimeras();

    void onMensaje(const QString& texto, int) { m_mensajes << texto; }

private:
    /// Its name and nothing else, with the record to itself.
    void CreaFormulario(const char* id, const char* tabla, const char* campo);
    /// With the form of its family in it.
    void CreaArticuloYFamilia();
    // Finds the family's form by the name its view gets in CreaArticuloYFamilia, so it is of use
    // only while ARTICULO_Y_FAMILIA is the open form. The cast gives null for a control of another
    // class.
    ZCPVControlFormulario* Dentro()
    {
        return qobject_cast<ZCPVControlFormulario*>(m_formulario->GetControlPVC(QString("DENTRO")));
    }
    static void PonNombre(ZCPVControlFormulario& formulario, const QString& nombre)
    {
        ZCFicha* ficha = formulario.GetFicha();
        ficha->SetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(Id("NAME")), nombre);
        formulario.FichaToControles();
    }
    QString Dicho() const { return m_mensajes.join('|'); }

    ZCMapCaja* m_caja = nullptr;
};

void tst_ficha_ocupada::initTestCase()
{
    const QString motivo = Arranca(this);
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    CreaFormulario("UN_CLIENTE", "CLIENTES", "#NAME");
    CreaFormulario("UNA_FACTURA", "FACTURAS", "#CLIENTE");
    CreaArticuloYFamilia();
}

// Makes a form with a single text field on the given formula, and with the style that locks the
// record on opening. That lock is what makes Abre fail on a busy record.
void tst_ficha_ocupada::CreaFormulario(const char* id, const char* tabla, const char* campo)
{
    ZCMapObjeto* formulario = Nuevo(m_caja, moFormulario, id, "Título", Busca(m_caja, moTabla, tabla));
    SetAnchoFormulario(formulario, 300);
    SetAltoFormulario(formulario, 40);
    // The title follows the record: the customer with code 1 gives Es 1, and that is how
    // laQueTieneUnoMismo recognises which form has him.
    SetTituloOpcionalFormulario(formulario, Formula("\"Es \"+#ID"));
    formulario->SetEstilos(eoBloqueoDuro);
    ZCMapObjeto* control = formulario->NewObjeto(moControl);
    control->SetIdentificadorOnly(Id("CAMPO"), true);
    SetTipoControl(control, ctEdicionAlfabetica);
    SetContenidoControl(control, Formula(campo));
    SetRectControl(control, {4, 4, 280, 28});
}

// Puts UNA_FAMILIA into a view of the article's form. The view takes its record from the process
// SU_FAMILIA, and both must exist before Vista names them.
void tst_ficha_ocupada::CreaArticuloYFamilia()
{
    const ZCMapObjeto* familias = Busca(m_caja, moTabla, "FAMILIAS");
    CreaFormulario("UNA_FAMILIA", "FAMILIAS", "#NAME");
    ZCMapObjeto* suya = Nuevo(m_caja, moProceso, "SU_FAMILIA", "Su familia", Busca(m_caja, moTabla, "ARTICULOS"));
    SetTipoOrigenProceso(suya, odFicha);
    SetTablaDestinoProceso(suya, familias->GetFullID());
    SetTipoDestinoProceso(suya, odFicha);
    PonPasos(suya, {{ciLeerFichaMaestro, {"FAMILIA"}, {{ciAddFichaSalida, {}, {}}}}});
    Formulario articulo(m_caja, "ARTICULO_Y_FAMILIA", "Título", "ARTICULOS", "LOGO", 400, Formulario::Alto(4));
    articulo.Columna(16, 16, 80, 240);
    articulo.Campo("#NAME");
    articulo.Vista("DENTRO", {16, 60, 320, 50}, {Total(suya), Total(m_caja, moFormulario, "UNA_FAMILIA")});
    articulo.Objeto()->SetEstilos(eoBloqueoDuro);
}

void tst_ficha_ocupada::laQueTieneOtro()
{
    Ficha cliente = m_otro->Lee("CLIENTES", "ID").first();
    // The lock is still held while Abre runs. Confirma frees it afterwards, and the message
    // collected by then is compared whole.
    m_otro->Bloquea(cliente);
    QVERIFY(!Abre("UN_CLIENTE", "CLIENTES", cliente.GetRegistro().GetDir()));
    m_otro->Confirma();
    QCOMPARE(Dicho(), QString("No se ha podido bloquear la ficha de Clientes\n\nLa ficha %1 de Clientes está ocupada: "
                              "la tiene %2. Pruebe otra vez dentro de un momento.")
                          .arg(cliente.Texto("ID"), m_ribera->GetAcceso().usuario));
}

// Takes the same customer twice within one client: first in another form, which can be named by
// its title, then in a bare transaction, which cannot.
void tst_ficha_ocupada::laQueTieneUnoMismo()
{
    const Ficha cliente = m_otro->Lee("CLIENTES", "ID").first();
    const zdir dir = Ficha(cliente).GetRegistro().GetDir();
    const auto primera = Abre("UN_CLIENTE", "CLIENTES", dir);
    QVERIFY(primera);
    // Abre moves m_formulario on to the form it tries to open, so the first one is kept here and
    // put back later.
    const QPointer<ZCPVControlFormulario> suya(m_formulario);
    QVERIFY(!Abre("UN_CLIENTE", "CLIENTES", dir));
    QVERIFY2(Dicho().endsWith(QString("La ficha %1 de Clientes está ocupada: la tiene abierta usted en \"Es %1\". "
                                      "Termine allí y pruebe otra vez.")
                                  .arg(cliente.Texto("ID"))),
             qPrintable(Dicho()));
    // Lets go of the customer, otherwise LockLeer could not take him for the transaction below.
    suya->DescartaCambios();
    m_formulario = suya;

    // A process of this program has no title.
    unsigned int trn = 0;
    QVERIFY(m_cliente->GetRaiz()->IniciarTransaccion("Proceso", &trn));
    QVERIFY(m_cliente->NuevaFicha("CLIENTES")->LockLeer(dir, trn));
    m_mensajes.clear();
    QVERIFY(!Abre("UN_CLIENTE", "CLIENTES", dir));
    QVERIFY2(Dicho().contains("la tiene este mismo programa"), qPrintable(Dicho()));
    QVERIFY(m_cliente->GetRaiz()->FinalizarTransaccion(trn));
    QVERIFY(Abre("UN_CLIENTE", "CLIENTES", dir));
}

// The colleague goes for the article, for its family while only the article is typed in, and for
// the family while both are changed and stored together.
void tst_ficha_ocupada::quienSigueConEllaNoLaPierde_data()
{
    QTest::addColumn<QByteArray>("desea"); // the colleague
    QTest::addColumn<bool>("enLasDos");    // he types in both
    QTest::newRow("la ficha") << QByteArray("ARTICULOS") << false;
    QTest::newRow("la de un formulario dentro") << QByteArray("FAMILIAS") << false;
    QTest::newRow("la que se guarda con ella") << QByteArray("FAMILIAS") << true;
}

/// Somebody stores his record again and again, and a colleague wants it, or the one that is shown in it, all the time.
void tst_ficha_ocupada::quienSigueConEllaNoLaPierde()
{
    QFETCH(QByteArray, desea);
    QFETCH(bool, enLasDos);
    Ficha articulo = m_otro->Lee("ARTICULOS", "ID").first();
    const QString familia = articulo.Texto("FAMILIA");
    auto mio = Abre("ARTICULO_Y_FAMILIA", "ARTICULOS", articulo.GetRegistro().GetDir());
    QVERIFY2(mio, qPrintable(Dicho()));
    // Shared with the colleague's thread, hence atomic: fin stops him, pedidas counts his attempts
    // and conseguidas the locks he got.
    std::atomic<bool> fin{false};
    std::atomic<int> conseguidas{0}, pedidas{0};
    std::thread colega([&] {
        Sesion suya(m_ribera->GetAcceso());
        Ficha deseada = suya.LeeUna(desea.constData(), "ID", desea == "ARTICULOS" ? articulo.Texto("ID") : familia);
        while (!fin)
            try {
                ++pedidas;
                suya.Bloquea(deseada);
                ++conseguidas;
                suya.Confirma();
            } catch (const Aviso&) {
            }
    });
    // Declared after the thread and so run before its destructor, also when a failed check returns
    // early: destroying a thread that was not joined ends the program.
    const auto acaba = qScopeGuard([&] {
        fin = true;
        colega.join();
    });
    // Until he has tried at least once, zero successes would prove nothing.
    QTRY_VERIFY(pedidas);
    for (int i = 0; i < 10; ++i) {
        PonNombre(*m_formulario, QString("Número %1").arg(i));
        if (enLasDos) {
            PonNombre(*Dentro(), QString("Familia %1").arg(i));
            // Arranged before the storing, because the form asks about what was typed in the inner
            // one and waits for the answer.
            Responde(QMessageBox::Yes);
        }
        m_formulario->acceptNoClose();
        QTest::qWait(50);
    }
    QCOMPARE(conseguidas, 0);
    QCOMPARE(Dicho(), QString());
    QCOMPARE(m_otro->LeeUna("ARTICULOS", "ID", articulo.Texto("ID")).Texto("NAME"), QString("Número 9"));
    if (enLasDos)
        QCOMPARE(m_otro->LeeUna("FAMILIAS", "ID", familia).Texto("NAME"), QString("Familia 9"));
    // With the form gone he must get the record within five seconds, which shows that his attempts
    // were real.
    mio.reset();
    QTRY_VERIFY_WITH_TIMEOUT(conseguidas, 5000);
}

/// It stays on the screen when the form around it is stored, whatever becomes of what was typed there.
void tst_ficha_ocupada::laDeDentroSigueSiendoSuya()
{
    // Two rounds, with and without a lock on the article around it. Each stores one name and gives
    // up another: Una, Ninguna, Otra, Ninguna. So Otra is what must be stored in the end.
    ZCMapObjeto* fuera = m_caja->GetObjeto(moFormulario, Id("ARTICULO_Y_FAMILIA"));
    Ficha articulo = m_otro->Lee("ARTICULOS", "ID").first();
    Ficha familia = m_otro->LeeUna("FAMILIAS", "ID", articulo.Texto("FAMILIA"));
    // Takes the lock and returns it at once, so asking leaves nothing held. Bloquea also brings
    // familia up to date, and the last comparison of NAME relies on that.
    const auto libre = [&] {
        try {
            m_otro->Bloquea(familia);
            m_otro->Confirma();
            return true;
        } catch (const Aviso&) {
            return false;
        }
    };
    for (const bool bloqueaFuera : {true, false}) {
        fuera->SetEstilos(bloqueaFuera ? eoBloqueoDuro : 0);
        const auto mio = Abre("ARTICULO_Y_FAMILIA", "ARTICULOS", articulo.GetRegistro().GetDir());
        QVERIFY2(mio, qPrintable(Dicho()));
        for (const auto respuesta : {QMessageBox::Yes, QMessageBox::No}) {
            PonNombre(*Dentro(), respuesta == QMessageBox::No ? "Ninguna" : bloqueaFuera ? "Una" : "Otra");
            Responde(respuesta);
            m_formulario->acceptNoClose();
            QVERIFY2(!libre(), respuesta == QMessageBox::No ? "given up" : "stored");
        }
    }
    // The form is shared with another test, which counts on the hard lock.
    fuera->SetEstilos(eoBloqueoDuro);
    QVERIFY(libre());
    QCOMPARE(familia.Texto("NAME"), QString("Otra"));
    QCOMPARE(Dicho(), QString());
}

// The client's invoice points to a customer whose transaction is still open. It is refused until
// that is confirmed, and then the same form stores it without being filled again.
void tst_ficha_ocupada::laQueDependeDeUnaSinConfirmar()
{
    Ficha cliente = m_otro->Nueva("CLIENTES");
    cliente.Pon("NAME", "Todavía no");
    m_otro->Agrega(cliente);
    const auto factura = Abre("UNA_FACTURA", "FACTURAS", 0);
    QVERIFY(factura);
    m_formulario->GetFicha()->SetCampo(
        m_formulario->GetFicha()->GetRegistro()->GetDiseno().PosicionCampo(Id("CLIENTE")), cliente.Texto("ID"));
    m_formulario->FichaToControles();
    QVERIFY(!m_formulario->doAltaModificacion());
    QVERIFY2(Dicho().contains(QString("La ficha %1 de Clientes").arg(cliente.Texto("ID"))), qPrintable(Dicho()));
    QVERIFY2(Dicho().contains("la tiene " + m_ribera->GetAcceso().usuario), qPrintable(Dicho()));
    QCOMPARE(m_mensajes.size(), 1);
    m_otro->Confirma();
    QVERIFY(m_formulario->doAltaModificacion());
    QCOMPARE(m_mensajes.size(), 1);
}

/// Somebody moves a payment away from an invoice that is open at a colleague's, or in a tab of his own.
void tst_ficha_ocupada::laQueDejaUnCobro()
{
    // The invoice is the busy one, although only the payment is written: changing FACTURA has to
    // touch the invoice that the payment leaves.
    const Ficha cobro = m_otro->Lee("COBROS", "ID").first();
    Ficha deja = m_otro->LeeUna("FACTURAS", "ID", cobro.Texto("FACTURA"));
    const QString otra = m_otro->Lee("FACTURAS", "PENDIENTES").first().Texto("ID");
    // Tries to move the payment and returns the sentence that names the busy record, or an empty
    // text when nothing stood in the way. The transaction is aborted in either case, so the
    // payment stays where it was and the attempt can be repeated.
    const auto mueve = [&] {
        const auto ficha = m_cliente->NuevaFicha("COBROS");
        unsigned int trn = 0;
        m_cliente->GetRaiz()->IniciarTransaccion("Cobro", &trn);
        QString ocupada;
        try {
            ficha->LockLeer(Ficha(cobro).GetRegistro().GetDir(), trn);
            ficha->SetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(Id("FACTURA")), otra);
            ficha->Modificar(trn);
        } catch (const ZCTransaccionException& excepcion) {
            ocupada = excepcion.GetFallo().NombraOcupada();
        }
        m_cliente->GetRaiz()->AbortarTransaccion(trn);
        return ocupada;
    };
    const QString suya = "La ficha " + deja.Texto("NUMERO") + " de Facturas está ocupada: la tiene ";
    m_otro->Bloquea(deja);
    // Compares up to the first full stop followed by a space, which leaves out the advice after
    // the user's name.
    QCOMPARE(mueve().section(". ", 0, 0), suya + m_ribera->GetAcceso().usuario);
    m_otro->Confirma();
    const auto abierta = Abre("UNA_FACTURA", "FACTURAS", deja.GetRegistro().GetDir());
    QVERIFY2(abierta, qPrintable(Dicho()));
    QVERIFY2(mueve().startsWith(suya + "abierta usted en "), qPrintable(mueve()));
}

/// The first line of a new invoice is refused, and the invoice written again before anybody reads why.
void tst_ficha_ocupada::laFacturaNoSeEstorbaASiMisma()
{
    Ficha articulo = m_otro->Nueva("ARTICULOS");
    articulo.Pon("ID", "NUEVO1").Pon("NAME", "Todavía no");
    m_otro->Agrega(articulo);
    ZCMainSucursalRunApp* raiz = m_cliente->GetRaiz();
    unsigned int trn = 0;
    QVERIFY(raiz->IniciarTransaccion("Factura", &trn));
    DiarioTransaccion diario(trn, "Factura");
    const auto pon = [](ZCFicha& ficha, const char* campo, const QString& valor) {
        ficha.SetCampo(ficha.GetRegistro()->GetDiseno().PosicionCampo(Id(campo)), valor);
    };
    const auto factura = m_cliente->NuevaFicha("FACTURAS"), linea = m_cliente->NuevaFicha("LINEAS");
    pon(*factura, "CLIENTE", "3");
    {
        const DiarioTransaccion::DePersona persona(*factura);
        QVERIFY(factura->Agregar(trn));
    }
    QString numero;
    factura->GetRegistro()->GetCampoCodigo(numero);
    pon(*linea, "FACTURA", numero);
    pon(*linea, "ARTICULO", "NUEVO1");
    Fallo fallo;
    try {
        linea->Agregar(trn);
    } catch (const ZCTransaccionException& excepcion) {
        fallo = excepcion.GetFallo();
    }
    FichasRepetidas fichas;
    QString rechazo;
    QCOMPARE(diario.Repite(*raiz, fichas, rechazo), DiarioTransaccion::Repetida);
    // Asked after the repetition and before m_otro confirms: the failure must still name the
    // article, and the article is still busy.
    const QString ocupada = fallo.NombraOcupada();
    // The repetition may have gone into another transaction, so the number comes from the diary
    // and not from trn.
    raiz->AbortarTransaccion(diario.GetNumero());
    m_otro->Confirma();
    QVERIFY2(ocupada.startsWith("La ficha NUEVO1 de Artículos"), qPrintable(ocupada));
}

// The customer is busy inside a function that a process calls in a formula. One No ends both,
// without a second question or a message from the caller.
void tst_ficha_ocupada::quienHaDichoQueNoYaLoSabe()
{
    ZCMapObjeto* funcion = Nuevo(m_caja, moFuncion, "CAMBIA_TODOS", "Cambia todos");
    PonPasos(funcion, {{ciCargarLista,
                        {"CLIENTES", "ID"},
                        {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"NAME", "#NAME+\"!\""}, {}}}}}}});
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, "LLAMA", "Llama");
    PonVariable(proceso, "CUANTAS", tvNumerico);
    PonPasos(proceso, {{ciSetVariableLocal, {"CUANTAS", "fun:ribera.zca@CAMBIA_TODOS()"}, {}}});
    Ficha cliente = m_otro->Lee("CLIENTES", "ID").at(2);
    m_otro->Bloquea(cliente);
    m_preguntas.clear();
    Responde(QMessageBox::No);
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
    QVERIFY(!procesador.EjecutarProceso(proceso, nullptr, nullptr));
    m_otro->Confirma();
    QCOMPARE(m_preguntas.size(), 1);
    QVERIFY2(m_preguntas.first().contains(QString("La ficha %1 de Clientes está ocupada").arg(cliente.Texto("ID"))),
             qPrintable(m_preguntas.first()));
    QCOMPARE(Dicho(), QString());
}

void tst_ficha_ocupada::laQueTieneQuienEspera_data()
{
    QTest::addColumn<bool>("cambiada"); // by the process itself, or with what it has deleted
    QTest::newRow("A") << true;
    QTest::newRow("B") << false;
}

/// A function in a formula meets what its own process has changed. No other attempt would help; a process does it.
void tst_ficha_ocupada::laQueTieneQuienEspera()
{
    QFETCH(bool, cambiada);
    const Paso cambia{ciCargarLista,
                      {"ARTICULOS", "ID"},
                      {{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"MINIMO", "#MINIMO+1"}, {}}}}}};
    const Paso elimina{
        ciCargarLista, {"MOVIMIENTOS", "ID"}, {{ciCortarLista, {"1"}, {}}, {ciRecorrerListaEliminandoFichas, {}, {}}}};
    // The row's tag goes into the names because the rows share the box: A gives CAMBIA_A and
    // POR_FORMULA_A, B gives names of its own.
    const QByteArray fila = QTest::currentDataTag(), funcion = "CAMBIA_" + fila,
                     llamada = "fun:ribera.zca@" + funcion + "()";
    PonPasos(Nuevo(m_caja, moFuncion, funcion.constData(), "Cambia"), {cambia});
    PonPasos(Nuevo(m_caja, moProceso, funcion.constData(), "Cambia"), {cambia});
    const auto ejecuta = [&](const QByteArray& id, const Paso& paso) {
        ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, (id + fila).constData(), "Cambia y llama");
        PonVariable(proceso, "N", tvNumerico);
        PonPasos(proceso, {cambiada ? cambia : elimina, paso});
        return ZCProcesadorSinOrigenClient(m_cliente->GetRaiz(), proceso).EjecutarProceso(proceso, nullptr, nullptr);
    };
    m_preguntas.clear();
    // Looks every 5 ms for a question, notes it and rejects it. None is expected, but one left
    // open would hold up the test for good.
    QTimer siPregunta;
    connect(&siPregunta, &QTimer::timeout, this, [this] {
        if (auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget())) {
            m_preguntas << pregunta->text();
            pregunta->reject();
        }
    });
    siPregunta.start(5);
    // In a formula the function is refused, with one message and no question; as a step of its
    // own, the process below does the same change without complaint.
    const bool porFormula = ejecuta("POR_FORMULA_", {ciSetVariableLocal, {"N", llamada.constData()}, {}});
    QVERIFY(!porFormula);
    QCOMPARE(m_preguntas, QStringList());
    QCOMPARE(m_mensajes.size(), 1);
    QVERIFY2(Dicho().contains("la ha cambiado el proceso que espera a este"), qPrintable(Dicho()));
    m_mensajes.clear();
    const bool porProceso = ejecuta("POR_PROCESO_", {ciEjecutarProceso, {funcion.constData(), "0"}, {}});
    QVERIFY2(porProceso && m_mensajes.isEmpty(), qPrintable(Dicho()));
}

/// Nobody goes on with half of its value.
void tst_ficha_ocupada::quienCancelaUnaFuncionCancelaTodo()
{
    // The value 7 comes only after sixty waits, so a cancelled wait leaves the function without
    // one, and the message step of the calling process must not run.
    ZCMapObjeto* funcion = Nuevo(m_caja, moFuncion, "CUENTA", "Cuenta");
    std::vector<Paso> pasos(60, {ciEsperar, {"60"}, {}});
    pasos.push_back({ciSetDatoRetornoProceso, {"7"}, {}});
    PonPasos(funcion, pasos);
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, "DICE_CUANTOS", "Dice cuántos");
    PonVariable(proceso, "CUANTOS", tvNumerico);
    PonPasos(proceso, {{ciSetVariableLocal, {"CUANTOS", "fun:ribera.zca@CUENTA()"}, {}},
                       {ciMensaje, {"toText(CUANTOS)+\" clientes\"", "0"}, {}}});
    // Answers in the user's place: a wait of 1000 ms or more gets false, which cancels.
    SetFuncionEspera([](const QString&, int ms) { return ms < 1000; });
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
    const bool bien = procesador.EjecutarProceso(proceso, nullptr, nullptr);
    // Set for the whole program, so it is taken back before a check can return.
    SetFuncionEspera(nullptr);
    QVERIFY2(!bien, qPrintable(Dicho()));
    QCOMPARE(Dicho(), QString("Se ha cancelado antes de terminar."));
}

/// One field of all customers, or of none: the user reads which of them are busy and who has them.
void tst_ficha_ocupada::deMuchasALaVezSeNombranLasPrimeras()
{
    QList<Ficha> clientes = m_otro->Lee("CLIENTES", "ID");
    QVERIFY(clientes.size() > 10);
    ZCTabladir dirs;
    for (Ficha& cliente : clientes)
        dirs.Add(cliente.GetRegistro().GetDir());
    const auto mia = Abre("UN_CLIENTE", "CLIENTES", dirs.at(1));
    QVERIFY(mia);
    constexpr int suyas = 6;
    // Together with the open form that makes seven busy customers. Five are named and the last
    // line counts the other two, so with the heading there are 7 lines.
    for (int i = 3; i < 3 + suyas; ++i)
        m_otro->Bloquea(clientes[i]);
    ZCProcesadorListaClient lista(m_cliente->NuevaFicha("CLIENTES").release());
    lista.SetTabladir(dirs);
    lista.AllFichasModificarCampo(Id("POBLACION"), ZCDato(QString("Soria")));
    m_otro->Confirma();

    QCOMPARE(m_mensajes.size(), 1);
    const QStringList lineas = m_mensajes.first().split('\n');
    QCOMPARE(lineas.size(), 7);
    QVERIFY2(lineas.first().contains(QString("ninguna de las %1").arg(clientes.size())), qPrintable(Dicho()));
    QVERIFY2(lineas.at(1).contains(QString("La ficha %1 de Clientes está ocupada: la tiene abierta usted en \"Es")
                                       .arg(clientes.at(1).Texto("ID"))),
             qPrintable(Dicho()));
    // Place 2 is free and gets no line, so the customer at place 3 is in lineas.at(2) and the one
    // at place 6 in lineas.at(5).
    for (int i = 3; i < 7; ++i)
        QVERIFY2(lineas.at(i - 1).contains(
                     QString("La ficha %1 de Clientes está ocupada: la tiene ").arg(clientes.at(i).Texto("ID"))),
                 qPrintable(Dicho()));
    QVERIFY2(lineas.last().contains(" 2 más"), qPrintable(Dicho()));
    // Not even the free ones were changed: the field goes to all or to none.
    for (const Ficha& cliente : m_otro->Lee("CLIENTES", "ID"))
        QVERIFY(cliente.Texto("POBLACION") != "Soria");

    // Now they are free, and nothing of the first attempt holds them.
    m_mensajes.clear();
    m_formulario->DescartaCambios();
    lista.AllFichasModificarCampo(Id("POBLACION"), ZCDato(QString("Soria")));
    QCOMPARE(Dicho(), QString());
    for (const Ficha& cliente : m_otro->Lee("CLIENTES", "ID"))
        QCOMPARE(cliente.Texto("POBLACION"), QString("Soria"));
}

QTEST_MAIN(tst_ficha_ocupada)
#include "tst_ficha_ocupada.moc"
