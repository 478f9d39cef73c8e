/*
 * Drives the client's window as a user would, leaves records half written and then closes views,
 * the whole window, or the process by signal. Abre puts a record in a view, Escribe changes a
 * field, and Contesta prepares the answers. The answers must be prepared before the call that
 * closes, because the questions appear while that call is running. Afterwards the tests compare
 * the questions noted in m_preguntas, see that no answer is left pending, and often read the
 * tables through a separate session to learn what was really stored.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Control.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/Sesion.h"
#include "tests/programs/zclient/BancoCliente.h"

#include <csignal>

/// Somebody closes the window, or views of it, while he has written in several records.
class tst_cerrar_cliente : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase();
    void mientrasSePreguntaPorUnaSeVaOtra();
    void quienSeArrepienteLoEncuentraTodo();
    void desdeAtrasSeVuelveDondeSeEstaba();
    void loQueAceptarRehusaNoSeGuarda();
    void loRehusadoAlConfirmarNoSeQueda();
    void unaSenalPreguntaComoElAspa();
    void cleanup() { CierraVistas(); }
    void cleanupTestCase() { Termina(); }

private:
    /// 0 for a new one.
    ZCViewMapVision* Abre(const char* formulario, const char* tabla, zdir n)
    {
        auto* procesador = new ZCProcesadorFichaClient(m_cliente->NuevaFicha(tabla));
        // Any other number is the position of a stored record, such as the one GetDir() gives, and
        // the record is read from there.
        if (n)
            procesador->GetFicha()->Leer(n);
        else
            procesador->GetFicha()->InitContenidos();
        procesador->InitObjetoMain(
            m_cliente->GetRaiz()->GetInstancia()->m_caja->GetObjeto(moFormulario, ZCIdentificadorPrimario(formulario)));
        return m_ventana->addNewViewPVC(procesador, nullptr);
    }
    void Escribe(const char* campo, const QString& texto)
    {
        m_yo.Escribe(m_yo.Control(campo), texto);
        // Tab takes the cursor out of the field, as when the user goes on to the next one.
        m_yo.Tecla(Qt::Key_Tab);
    }
    /// Answers the questions that come, and notes over which view each one stands.
    void Contesta(const QList<QMessageBox::StandardButton>& respuestas)
    {
        m_preguntas.clear();
        for (const auto respuesta : respuestas) {
            // Keeps the condition of the prepared answer but wraps its action: the title and the
            // text are noted first, because answering closes the box they are read from. The step
            // is captured by value since it runs after this loop has ended.
            auto paso = m_yo.Responde(respuesta);
            m_yo.Despues({{paso.cuando, [this, paso] {
                               m_preguntas << Titulo() + ": " + Persona::EnDialogo<QMessageBox>()->text();
                               paso.que();
                           }}});
        }
    }

    // One entry for each question answered, as "title of the view: text of the question", in the
    // order they came.
    QStringList m_preguntas;
};

void tst_cerrar_cliente::initTestCase()
{
    const QString motivo = ArrancaYEntra();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
}

/// The list below a cell goes with its row.
void tst_cerrar_cliente::mientrasSePreguntaPorUnaSeVaOtra()
{
    Sesion otra(m_ribera->GetAcceso());
    // Stored by another session and without lines, so the row added below is the only one in the
    // table.
    Ficha factura = otra.Nueva("FACTURAS");
    factura.Pon("CLIENTE", "00007").Pon("FECHA", QDate::currentDate()).Pon("ESTADO", "P");
    otra.Agrega(factura);
    otra.Confirma();
    // A QPointer turns null when the view is destroyed, which is what the last check waits for.
    const QPointer<ZCViewMapVision> vista(Abre("FACTURA", "FACTURAS", factura.GetRegistro().GetDir()));
    QVERIFY(vista);
    auto* tabla = m_yo.Control("LINEAS")->findChild<QTableView*>();
    QVERIFY(m_yo.Pulsa("Añadir línea"));
    QTRY_COMPARE_WITH_TIMEOUT(tabla->model()->rowCount(), 1, Persona::mucho);
    m_yo.Teclea("nada");
    auto* procesador = new ZCProcesadorListaClient(m_cliente->NuevaFicha("ARTICULOS").release());
    procesador->InitObjetoMain(
        m_cliente->GetRaiz()->GetInstancia()->m_caja->GetObjeto(moRejilla, ZCIdentificadorPrimario("ARTICULOS")));
    // Created under the form of the invoice, but held by a plain pointer that has to be cleared by
    // hand when the list is deleted.
    const ZCPVControl* lista =
        ZCPVControl::CrearPVC(procesador, true, nullptr, vista->findChild<ZCPVControlFormulario*>());
    QVERIFY(lista);
    QString descartado;
    QTimer contesta;
    // Looks for a box at each tick, instead of preparing a fixed series of answers, so it copes
    // with however many come. The timer is declared after the variables it captures by reference,
    // and so is destroyed before them.
    connect(&contesta, &QTimer::timeout, this, [&] {
        auto* caja = Persona::EnDialogo<QMessageBox>();
        if (!caja)
            return;
        const bool descarta = caja->text().contains("¿Descartarlo?");
        if (descarta) {
            descartado = caja->text();
            // The list disappears while the question is still on screen, so closing has to go on
            // without it once the button is pressed. Should the question come again, the pointer
            // is already null and the delete does nothing.
            delete std::exchange(lista, nullptr);
        }
        // The box for discarding gets Yes and the others Ok. A box without the wanted button
        // returns null here and is answered No.
        QAbstractButton* boton = caja->button(descarta ? QMessageBox::Yes : QMessageBox::Ok);
        (boton ? boton : caja->button(QMessageBox::No))->click();
    });
    contesta.start(20);
    m_ventana->closeView(vista);
    QVERIFY(!descartado.isEmpty() && !lista);
    QTRY_VERIFY(!vista);
}

/// The invoice holds its customer, whom another view stores.
void tst_cerrar_cliente::quienSeArrepienteLoEncuentraTodo()
{
    Sesion otra(m_ribera->GetAcceso());
    // The procedure returns the identifier of the invoice it makes, which already has one line.
    const QString id =
        Ejecuta(m_ribera->GetAcceso(), "VENDER", {ZCDato(5), ZCDato(QString("GRA001")), ZCDato(1)}).GetTexto();
    Ficha factura = otra.LeeUna("FACTURAS", "ID", id);
    Ficha cliente = otra.LeeUna("CLIENTES", "ID", factura.Texto("CLIENTE"));
    ZCViewMapVision* deCliente = Abre("CLIENTE", "CLIENTES", cliente.GetRegistro().GetDir());
    Escribe("DIRECCION", "Plaza Nueva, 7");
    ZCViewMapVision* deFactura = Abre("FACTURA", "FACTURAS", factura.GetRegistro().GetDir());
    QVERIFY(deFactura);
    auto* tabla = m_yo.Control("LINEAS")->findChild<QTableView*>();
    const auto lineas = [&] { return tabla->model()->rowCount(); };
    QVERIFY(m_yo.Pulsa("Añadir línea"));
    // Follow the count: one line stored, two with the button, three when Return on the last cell
    // opens another row, and two again when Escape takes that one away.
    QTRY_COMPARE_WITH_TIMEOUT(lineas(), 2, Persona::mucho);
    m_yo.Tecla(Qt::Key_Tab);
    m_yo.Teclea("GRA001");
    m_yo.Tecla(Qt::Key_Tab);
    // Typing the 3 before the cursor has reached this column would put it in another cell.
    QTRY_COMPARE_WITH_TIMEOUT(tabla->currentIndex().column(), 4, Persona::mucho);
    m_yo.Teclea("3");
    m_yo.Tecla(Qt::Key_Return);
    QTRY_COMPARE_WITH_TIMEOUT(lineas(), 3, Persona::mucho);
    m_yo.Tecla(Qt::Key_Escape);
    QTRY_COMPARE_WITH_TIMEOUT(lineas(), 2, Persona::mucho);
    ZCViewMapVision* nuevo = Abre("CLIENTE", "CLIENTES", 0);
    Escribe("NAME", "Casa a medias");

    const QString nombre = cliente.Texto("ID") + " (" + cliente.Texto("NAME") + ")";
    // One question for each view, in the order in which the views were opened.
    const QStringList preguntas{
        cliente.Texto("NAME") + ": La ficha de Cliente " + nombre + " ha cambiado. ¿Guardar los cambios?",
        "Factura por emitir " + id + ": La ficha de Factura " + id + " ha cambiado. ¿Guardar los cambios?",
        "Cliente nuevo: ¿Confirma alta de Cliente?",
    };
    // Closing the views and closing the window must behave alike. The Cancel comes third, after
    // two records have been answered No, so those two must not have been thrown away yet.
    for (const bool soloVistas : {true, false}) {
        Contesta({QMessageBox::No, QMessageBox::No, QMessageBox::Cancel});
        if (soloVistas)
            m_ventana->closeAllViews();
        else
            m_ventana->close();
        QCOMPARE(m_yo.Pendiente(), QString());
        QCOMPARE(m_preguntas, preguntas);
    }
    QVERIFY(m_ventana->isVisible());
    // The view in front is the one whose question was cancelled.
    QCOMPARE(m_ventana->GetCurrentView(), nuevo);
    QCOMPARE(m_yo.Muestra("NAME"), QString("Casa a medias"));
    m_ventana->SetCurrentView(deCliente);
    QCOMPARE(m_yo.Muestra("DIRECCION"), QString("Plaza Nueva, 7"));
    m_ventana->SetCurrentView(deFactura);
    QCOMPARE(lineas(), 2);
    // Another session tries to lock the same invoice and must be told that it is occupied. If the
    // lock is granted, the client let go of it during a closing that was cancelled.
    try {
        Sesion(m_ribera->GetAcceso()).Bloquea(factura);
        QFAIL("the invoice has lost its lock");
    } catch (const Aviso& aviso) {
        QCOMPARE(aviso.error, quint16(ErrorZatp::errorFichaOcupada));
    }

    // Only the first record is saved: the address reaches the table, the invoice keeps its one
    // stored line and the new customer does not exist.
    Contesta({QMessageBox::Yes, QMessageBox::No, QMessageBox::No});
    m_ventana->close();
    QCOMPARE(m_yo.Pendiente(), QString());
    QCOMPARE(m_preguntas, preguntas);
    QVERIFY(!m_ventana->isVisible());
    QCOMPARE(otra.LeeUna("CLIENTES", "ID", cliente.Texto("ID")).Texto("DIRECCION"), QString("Plaza Nueva, 7"));
    QCOMPARE(otra.Lee("LINEAS", "ID", id).size(), 1);
    QCOMPARE(otra.Lee("CLIENTES", "NAME", "Casa a medias").size(), 0);
}

void tst_cerrar_cliente::desdeAtrasSeVuelveDondeSeEstaba()
{
    m_ventana->show();
    ZCViewMapVision* detras = Abre("CLIENTE", "CLIENTES", 0);
    Escribe("NAME", "Casa de atrás");
    ZCViewMapVision* delante = Abre("ARTICULO", "ARTICULOS", 1);
    Persona::Clic(m_yo.Control("PRECIO"));
    QWidget* campo = m_ventana->focusWidget();
    // Cancel goes first because No closes the view for good. After Cancel the view asked about
    // stays in front, and after No the earlier one returns.
    for (const auto respuesta : {QMessageBox::Cancel, QMessageBox::No}) {
        Contesta({respuesta});
        m_ventana->closeView(detras);
        QCOMPARE(m_yo.Pendiente(), QString());
        QCOMPARE(m_preguntas, QStringList{"Cliente nuevo: ¿Confirma alta de Cliente?"});
        QCOMPARE(m_ventana->GetCurrentView(), respuesta == QMessageBox::Cancel ? detras : delante);
        m_ventana->SetCurrentView(delante);
    }
    // Not only the view comes back, but also the cursor to the field that was clicked.
    QCOMPARE(m_ventana->focusWidget(), campo);
}

/// In each form of the solution whose button checks first.
void tst_cerrar_cliente::loQueAceptarRehusaNoSeGuarda()
{
    // The field to write in for each form; those not listed here use NAME.
    const QMap<QString, const char*> campos{{"CLIENTE", "TELEFONO"}, {"ARTICULO", "PRECIO"},
                                            {"PEDIDO", "NOTA"},      {"MOVIMIENTO", "UNIDADES"},
                                            {"COBRO", "IMPORTE"},    {"LINEA_PEDIDO", "CANTIDAD"}};
    m_ventana->show();
    int formularios = 0;
    for (const ZCMapObjeto* formulario : *m_cliente->GetRaiz()->GetInstancia()->m_caja->GetSubcaja(moFormulario)) {
        const ZCMapObjeto* aceptar = formulario->GetObjeto(moControl, ZCIdentificadorPrimario("ACEPTAR"));
        // Forms whose button does something other than run a handler are left out.
        if (!aceptar || GetComandoControl(aceptar) != cmdEjecutarManejador)
            continue;
        ++formularios;
        const QString id = formulario->GetIdentificador().GetTexto();
        const ZCMapObjeto* tabla = GetTablaAsociada(formulario);
        ZCViewMapVision* vista =
            Abre(id.toLatin1().constData(), tabla->GetIdentificador().GetTexto().toLatin1().constData(), 0);
        QVERIFY2(vista, qPrintable(id));
        // A 7 can be written in a text field and in a numeric one. It leaves the record changed
        // but not complete enough to be accepted.
        Escribe(campos.value(id, "NAME"), "7");
        QString rehusado;
        // Keeps the reason given when the button is pressed. Each way out below, answered Yes to
        // saving, must give exactly the same reason and leave the view in front.
        m_yo.Despues({m_yo.Responde(QMessageBox::Ok, &rehusado)});
        QVERIFY(m_yo.Pulsa("Aceptar"));
        QCOMPARE(m_yo.Pendiente(), QString());
        QList<std::function<void()>> salidas{[=] { m_ventana->closeView(vista); }, [this] { m_ventana->close(); }};
        // Elsewhere it asks whether to cancel.
        if (GetComandoControl(formulario->GetObjeto(moControl, ZCIdentificadorPrimario("CANCELAR"))) == cmdCancelar)
            salidas << [this] { m_yo.Tecla(Qt::Key_Escape); };
        for (const auto& sale : qAsConst(salidas)) {
            QString motivo;
            m_yo.Despues({m_yo.Responde(QMessageBox::Yes), m_yo.Responde(QMessageBox::Ok, &motivo)});
            sale();
            // The identifier stands on both sides only so that a failure shows which form it was.
            QCOMPARE(id + m_yo.Pendiente(), id);
            QCOMPARE(motivo, rehusado);
            QCOMPARE(m_ventana->GetCurrentView(), vista);
        }
        // The record is given up so that the next form starts without this view.
        Contesta({QMessageBox::No});
        m_ventana->closeView(vista);
        QCOMPARE(m_yo.Pendiente(), QString());
    }
    // More than the six listed, so at least one form went through with NAME, and the loop cannot
    // pass by finding nothing.
    QVERIFY(formularios > campos.size());

    // An invoice without a customer cannot be accepted.
    ZCViewMapVision* factura = Abre("FACTURA", "FACTURAS", 0);
    // No Tab follows, unlike in Escribe, so the closing is requested without leaving the field
    // first.
    m_yo.Escribe(m_yo.Control("OBSERVACIONES"), "Urgente");
    QString motivo;
    m_yo.Despues({m_yo.Responde(QMessageBox::Yes), m_yo.Responde(QMessageBox::Ok, &motivo)});
    m_ventana->closeView(factura);
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY2(motivo.contains("\"Aceptar\""), qPrintable(motivo));
    QCOMPARE(m_ventana->GetCurrentView(), factura);
}

/// The server has answered: nothing of it stays, and nobody else meets it locked.
void tst_cerrar_cliente::loRehusadoAlConfirmarNoSeQueda()
{
    m_ventana->show();
    Atiende();
    m_ribera->Reinicia({"--fail", "R1a=25*2"});
    m_cliente->GetRaiz()->IsEngancheActivo(); // somebody notices
    QTRY_COMPARE_WITH_TIMEOUT(m_entradas, 1, Persona::mucho);
    // A box still open from the restart would stand in the way of the typing that follows.
    QTRY_VERIFY_WITH_TIMEOUT(!QApplication::activeModalWidget(), Persona::mucho);
    Abre("CLIENTE", "CLIENTES", 0);
    Escribe("NAME", "Casa rehusada");
    // Emptied just before pressing, so that the single message awaited is the one from accepting.
    m_mensajes.clear();
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_COMPARE_WITH_TIMEOUT(m_mensajes.size(), 1, Persona::mucho);
    QTRY_VERIFY_WITH_TIMEOUT(!QApplication::activeModalWidget(), Persona::mucho);
    QVERIFY(m_yo.Pulsa("Cancelar"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo() != "Cliente nuevo", Persona::mucho);
    // A new session reads the table, so the answer does not depend on what the client remembers.
    QCOMPARE(Sesion(m_ribera->GetAcceso()).Lee("CLIENTES", "NAME", "Casa rehusada").size(), 0);
}

/// As when the terminal is closed from which the program was started.
void tst_cerrar_cliente::unaSenalPreguntaComoElAspa()
{
    m_mira.stop();
    // Has to come before the signals are raised, since by default either of them would end the
    // test program.
    ZCApplicationMap::CierraConSenal(m_ventana.get());
    QVERIFY(Abre("CLIENTE", "CLIENTES", 3));
    Escribe("DIRECCION", "A medias");
    for (const int senal : {SIGTERM, SIGHUP}) {
        Contesta({QMessageBox::Cancel});
        raise(senal);
        QCOMPARE(m_yo.Pendiente(), QString());
        QCOMPARE(m_preguntas.size(), 1);
        QVERIFY(m_ventana->isVisible());
        QCOMPARE(m_yo.Muestra("DIRECCION"), QString("A medias"));
    }
    // Gives the signals back their default effect, so that a later one ends the program instead of
    // going through the window.
    for (const int senal : {SIGTERM, SIGHUP, SIGINT})
        std::signal(senal, SIG_DFL);
    // The change is still unsaved after the two cancelled closings, so it is discarded here and
    // cleanup meets no question.
    Contesta({QMessageBox::No});
    m_ventana->closeView();
    QCOMPARE(m_yo.Pendiente(), QString());
}

QTEST_MAIN(tst_cerrar_cliente)
#include "tst_cerrar_cliente.moc"
