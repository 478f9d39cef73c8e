/*
 * Plays dialogues on a client in this process while its server ends or refuses a request, and
 * checks that what was typed is stored once. A dialogue is a list of steps that can tell whether
 * they are done. Mira looks for the first that is not and does it, so what the failure has undone
 * is done again. Hazlo keeps this going until nothing is missing, a timer brings the server back,
 * and guardado is compared with debe. Empieza comes before the start of the failing server,
 * because some dialogues send requests of their own while they are prepared.
 */
#include "basegui/editors/ZCTecleado.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Comun.h"
#include "core/kinds/EventoConnect.h"
#include "core/kinds/FormularioQML.h"
#include "core/model/ZCMapCaja.h"
#include "core/values/NombrePath.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/Sesion.h"
#include "examples/ribera/Vistas.h"
#include "tests/core/values/Semillas.h"
#include "tests/programs/zclient/BancoCliente.h"

#include <QClipboard>
#include <QQuickItem>
#include <QQuickWidget>
#include <QTabBar>

#include <algorithm>

/// The server ends at some request while somebody writes, and is started again. He gives his password when he is asked,
/// looks at the screen, and does what is missing there until he is through: all that he has typed is stored, once. In a
/// long run it ends at each request of each dialogue.
class tst_servidor_muere : public QObject, private BancoCliente
{
    Q_OBJECT
private slots:
    void initTestCase();
    void todoSeGuardaUnaVez_data();
    void todoSeGuardaUnaVez();
    void loQueNadieHaBuscadoNoFalta();
    void alCerrarSinServidorSePregunta_data();
    void alCerrarSinServidorSePregunta();
    void cleanup();
    void cleanupTestCase();

private:
    /// Something that somebody sees done on the screen, or does.
    struct Paso
    {
        // This is asked again at each look, also for steps that were done long ago. Since it may
        // turn false again, `haz` can run several times and has to go by what is on the screen.
        std::function<bool()> hecho;
        std::function<void()> haz;
    };
    struct Dialogo
    {
        QList<Paso> pasos;
        std::function<QString()> guardado; ///< what the server has of it
        // What has been stored twice makes the text of guardado longer, so one comparison finds
        // both what is missing and what is there too often.
        QString debe;
    };
    /// Of somebody who begins now.
    Dialogo Empieza(const QString& cual);
    Dialogo Factura();
    Dialogo Cobro();
    Dialogo Cliente();
    Dialogo Articulo();
    Dialogo Emitida();
    Dialogo Pedido();
    /// One euro, in a dialog over the invoice in front.
    QList<Paso> CobraUno();
    Dialogo Pagina(const QString& cual);
    /// A form on customers; `guarda` is what its page does to store one.
    ZCMapObjeto* FormularioQml(const QString& guarda, bool bloquea);
    // Runs a dialogue until none of its steps is missing, and returns false when that takes more
    // than a minute. Steps that are done already are passed over, so the same dialogue can be run
    // again to complete it.
    bool Hazlo(const Dialogo&);
    /// Looks, and does the next thing; also while a dialog keeps what has opened it waiting.
    void Mira();

    /// The list of a button, in which `tecla` opens a form.
    QList<Paso> Abre(const QString& lista, int tecla);
    Paso Rellena(const char* campo, const QString& texto);
    /// Closes the form by its button, and is back in that view.
    Paso Cierra(const QString& boton, const QString& vuelve);
    /// Of a form or of one of its pages.
    QWidget* Campo(const char* id) const;
    QTableView* Tabla() const { return m_ventana->GetCurrentView()->findChild<QTableView*>(); }
    QTableView* Tabla(const char* control) const { return m_yo.Control(control)->findChild<QTableView*>(); }
    static QString Celda(const QTableView* tabla, int fila, int columna)
    {
        return tabla->model()->index(fila, columna).data().toString();
    }
    bool EstaLinea(int fila, const QString& articulo, const QString& cantidad) const;
    void EscribeLinea(int fila, const QString& articulo, const QString& cantidad);
    /// Of the page in QML in front; null without one.
    QQuickItem* Pieza(const char* nombre) const;
    void ClicEnPieza(const char* nombre) const;

    // Belongs to the caller of Hazlo and is null between two runs, which is how Mira knows that it
    // has to stop.
    const Dialogo* m_dialogo = nullptr;
    // How many steps are under way, one inside the other. It is 2 when a step has opened a dialog
    // and waits for it while another one works in there.
    int m_haciendo = 0;
    QWidget* m_donde = nullptr; ///< the dialog in which he does something
    bool m_cerrada = false;     ///< its button has been pressed
    // Brings the server back. How long it may be away depends on the interval with which a test
    // starts this timer.
    QTimer m_arranca;
};

void tst_servidor_muere::initTestCase()
{
    const QString motivo = ArrancaYEntra();
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_yo.PonFotos(qEnvironmentVariable("FOTOS"), "muere");
    Atiende();
    // Reinicia has no arguments here, so the server that comes back has no failure any more. A
    // server that is alive is left alone, together with the failure that may still be ahead of it.
    connect(&m_arranca, &QTimer::timeout, this, [this] {
        if (!m_ribera->GetProceso())
            m_ribera->Reinicia();
    });
}

void tst_servidor_muere::cleanupTestCase()
{
    // The timer would start the server again after Termina has ended it.
    m_arranca.stop();
    Termina();
}

void tst_servidor_muere::cleanup()
{
    // A look that is still planned finds no dialogue then, and does nothing in the views while
    // they are closed.
    m_dialogo = nullptr;
    CierraVistas();
}

void tst_servidor_muere::todoSeGuardaUnaVez_data()
{
    QTest::addColumn<QString>("cual");
    QTest::addColumn<QString>("fallo");
    const bool todas = EsPruebaLarga();
    QStringList cuales{"factura", "factura sin manejador", "cobro", "cliente", "artículo"};
    if (todas)
        cuales << "emitida"
               << "pedido"
               << "página"
               << "página que mira"
               << "página con cambios"
               << "página con bloqueo";
    for (const QString& cual : qAsConst(cuales)) {
        int cuantas = 48;
        if (todas) { // as many as it takes when nothing happens; a payment reads the list itself
            // A run without failure counts the requests that begin with R, and fewer than 48 are
            // taken as 48. cleanup closes its views, so that the next dialogue begins from the
            // same place as this one.
            m_ribera->Reinicia();
            Hazlo(Empieza(cual));
            cuantas = qMax(cuantas, m_ribera->Peticiones().filter(QRegularExpression("^R")).size());
            qInfo("%s: %d", qPrintable(cual), cuantas);
            cleanup();
        }
        // A long run makes a row for each request from 1 on. A short one takes 9 and 35 of each
        // dialogue, as the next would be 61 and lies beyond 48.
        for (int i = todas ? 1 : 9; i <= cuantas; i += todas ? 1 : 26)
            QTest::addRow("%s, %d", qPrintable(cual), i) << cual << QString("%1=muere").arg(i);
    }
    // The payment is there, but who does not see it makes it again while the server is still away.
    QTest::newRow("cobro, sin releer") << "cobro"
                                       << "R25=muere";
    // It is in the invoice, whose commit nobody has heard.
    QTest::newRow("cobro, sin confirmar") << "cobro"
                                          << "R08=muere";
    // Stored, but nobody has locked it again; and a script that has copied half of what it works on.
    QTest::newRow("emitida, sin bloqueo") << "emitida"
                                          << "31=muere";
    QTest::newRow("pedido, a medias") << "pedido"
                                      << "28=muere";
    // The answer to a new record or to the commit of a page is missing, or the commit is refused: R0d and R1a.
    const auto pagina = [](const char* cual, const char* fallo) {
        QTest::addRow("%s, %s", cual, fallo) << QString(cual) << fallo;
    };
    pagina("pedido", "R0d=24*1");
    pagina("factura", "R1a=despues*1");
    pagina("cobro", "R1a=muere");
    pagina("página", "R1a=muere");
    pagina("página que mira", "R1a=24*1");
    pagina("página que mira", "R0d=despues*1");
    pagina("página con cambios", "R1a=24*1");
    pagina("página con cambios", "R1a=antes*1");
    pagina("página con bloqueo", "R1a=24*1");
    pagina("página con pestaña", "R1a=24*3");
}

void tst_servidor_muere::todoSeGuardaUnaVez()
{
    QFETCH(QString, cual);
    QFETCH(QString, fallo);
    m_mensajes.clear();
    const Dialogo dialogo = Empieza(cual);
    constexpr int pronto = 100, tarde = 1000;
    // The timer fires again and again and acts when it finds no server. A failure written with R
    // leaves the server away for up to a second, in which the steps go on without it. The others
    // are over after a tenth.
    m_arranca.start(fallo.startsWith('R') ? tarde : pronto);
    // The failure counts from this start, and what Empieza has asked before is no part of it.
    m_ribera->Reinicia({"--fail", fallo});
    if (!Hazlo(dialogo)) {
        m_yo.Foto("fallo");
        const QWidget* modal = QApplication::activeModalWidget();
        QFAIL(qPrintable(QString("in front of %1, %2: %3")
                             .arg(Titulo(), modal ? modal->metaObject()->className() : "-", m_mensajes.join(" | "))));
    }
    m_ribera->Reinicia(); // who looks now must not meet an end that is still to come
    QCOMPARE(dialogo.guardado(), dialogo.debe);
    // The data may be right and the test still fails, when some message has told him that his work
    // was undone.
    QVERIFY2(m_mensajes.filter("deshecho").isEmpty(), qPrintable(m_mensajes.join(" | ")));
}

/// A name that the server has not looked up stays, and is not called unknown.
void tst_servidor_muere::loQueNadieHaBuscadoNoFalta()
{
    // The reason that stands at the field, empty when the field has nothing against its text.
    const auto motivo = [this] { return ZCTecleado::MotivoDe(Campo("CLIENTE_NAME")); };
    const Paso cliente = Rellena("CLIENTE_NAME", "Cafetería El");
    m_ribera->Reinicia({"--fail", "R13=24"});
    // The second step is done when a reason is there, which is the opposite of what Rellena waits
    // for. Its hand is that of Rellena, and the whole step is used below, where the server answers
    // and "Cafetería El" becomes the full name.
    const Dialogo sinBuscar{
        {{[this] { return Titulo().startsWith("Factura por emitir"); }, [this] { m_yo.Pulsa("Nueva factura"); }},
         {[=] { return !motivo().isEmpty(); }, cliente.haz}},
        {},
        {}};
    QVERIFY(Hazlo(sinBuscar));
    QCOMPARE(motivo(), QString("No se ha podido buscar."));
    m_ribera->Reinicia();
    QVERIFY(Hazlo({{cliente}, {}, {}}));
    QCOMPARE(m_yo.Muestra("CLIENTE_NAME"), QString("Cafetería El Molino"));
}

void tst_servidor_muere::alCerrarSinServidorSePregunta_data()
{
    QTest::addColumn<QString>("cual");
    QTest::addColumn<bool>("programa");
    QTest::newRow("a payment, with its tab") << "cobro" << false;
    QTest::newRow("a payment, with the program") << "cobro" << true;
    QTest::newRow("lines, with the program") << "factura sin manejador" << true;
}

/// About what the server has not confirmed yet, and nobody can ask it.
void tst_servidor_muere::alCerrarSinServidorSePregunta()
{
    QFETCH(QString, cual);
    QFETCH(bool, programa);
    // It may still run from an earlier test, and the server has to stay away until the question
    // has been asked.
    m_arranca.stop();
    const Dialogo dialogo = Empieza(cual);
    const bool cobro = cual == "cobro";
    m_ribera->Reinicia(cobro ? QStringList{"--fail", "R08=muere"} : QStringList());
    // The last step is left out. For a payment this is the wait for its commit, for an invoice the
    // button that closes it. So there is something open when the server has gone.
    QVERIFY(Hazlo({dialogo.pasos.mid(0, dialogo.pasos.size() - 1), {}, {}}));
    if (cobro)
        QTRY_VERIFY_WITH_TIMEOUT(!m_mensajes.filter("no hace falta repetirlo").isEmpty(), Persona::mucho);
    else
        m_ribera->Mata();
    // What the messages say from here on comes from closing.
    m_mensajes.clear();
    const QString titulo = Titulo();
    if (programa)
        m_ventana->close();
    else
        m_ventana->closeView();
    const QRegularExpression pregunta("¿(Guardar|Confirma)");
    QTRY_VERIFY2_WITH_TIMEOUT(!m_mensajes.filter(pregunta).isEmpty(), qPrintable(m_mensajes.join(" | ")),
                              Persona::mucho);
    // The window is still there with the same view in front, so nothing has been closed without
    // the server.
    QVERIFY(m_ventana->isVisible());
    QCOMPARE(Titulo(), titulo);
    m_ribera->Reinicia();
    // The whole list again, of which the screen shows most as done. It has to be the same object:
    // its steps share with the first run what they remember, such as the amount that CobraUno saw
    // before the payment.
    QVERIFY(Hazlo(dialogo));
    m_ribera->Reinicia();
    QCOMPARE(dialogo.guardado(), dialogo.debe);
}

// Hands

bool tst_servidor_muere::Hazlo(const Dialogo& dialogo)
{
    constexpr int ms = 60000;
    // The form of an earlier run may have been closed, and with this left true the steps would
    // count as done.
    m_cerrada = false;
    m_dialogo = &dialogo;
    Mira();
    // It is not enough that no step is missing. One that still waits in a dialog was called out of
    // this dialogue, which may be a temporary of the caller and has to live until that step has
    // returned.
    const bool bien = QTest::qWaitFor([this] { return !m_dialogo && !m_haciendo; }, ms);
    m_dialogo = nullptr;
    return bien;
}

void tst_servidor_muere::Mira()
{
    constexpr int ms = 20;
    if (!m_dialogo)
        return;
    // Planned before anything is done, because `haz` may open a dialog and not return until that
    // is closed. The timer then fires in the event loop of the dialog, and the steps go on inside
    // it.
    QTimer::singleShot(ms, this, &tst_servidor_muere::Mira);
    // A dialog with a form is a place to work in, one without is left to others. While a step is
    // under way, the next may begin in a dialog other than the one where that step began. When
    // "Cobrar" is pressed in the window, m_donde is null. The payment dialog is not, so the amount
    // is filled in while the button has not returned yet.
    QWidget* modal = QApplication::activeModalWidget();
    // Others answer questions, and give the password.
    if ((modal && !modal->findChild<ZCPVControlFormulario*>()) || (m_haciendo && (!modal || modal == m_donde)))
        return;
    const auto& pasos = m_dialogo->pasos;
    // The search begins at the front each time, so a step that has been undone comes before those
    // behind it.
    const auto falta = std::find_if(pasos.cbegin(), pasos.cend(), [](const Paso& paso) { return !paso.hecho(); });
    if (falta == pasos.cend()) {
        m_dialogo = nullptr;
        return;
    }
    // Both values come back by themselves when the step returns, so the outer step finds its own
    // count and dialog again.
    const QScopedValueRollback<int> haciendo(m_haciendo, m_haciendo + 1);
    const QScopedValueRollback<QWidget*> donde(m_donde, modal);
    falta->haz();
}

// The first step brings the list to the front, the second opens a form from its first row, with
// Return for what is there or Insert for a new one. Once a form is open both are done, although
// the list is no longer in front.
QList<tst_servidor_muere::Paso> tst_servidor_muere::Abre(const QString& lista, int tecla)
{
    // Any title is taken for the form that is neither the list nor the view that was in front when
    // the dialogue was prepared.
    const auto abierto = [=, desde = Titulo()] { return m_cerrada || (Titulo() != lista && Titulo() != desde); };
    return {{[=] { return abierto() || Titulo() == lista; }, [=] { m_yo.Pulsa(lista); }},
            {abierto, [=] {
                 const QString primera = Celda(Tabla(), 0, 1);
                 // The row has not been read yet. Nothing is pressed, and the next look comes back
                 // to it.
                 if (primera.isEmpty() || primera == "...")
                     return;
                 Persona::ClicEnFila(Tabla(), 0, 1);
                 m_yo.Tecla(tecla);
             }}};
}

// Looks in the dialog in front, or in the current view when there is none, and takes the first
// form that is visible and has the field. A field on a page that is not shown gives null, so a
// step can tell that the page has to be opened first.
QWidget* tst_servidor_muere::Campo(const char* id) const
{
    const QWidget* modal = QApplication::activeModalWidget();
    const QWidget* en = modal ? modal : m_ventana->GetCurrentView();
    for (ZCPVControlFormulario* formulario : en->findChildren<ZCPVControlFormulario*>())
        if (QWidget* campo = formulario->isVisible() ? formulario->GetControl(ZCIdentificadorPrimario(id)) : nullptr)
            return campo;
    return nullptr;
}

// Done when the field begins with the text and has no reason against it. Beginning is enough,
// because "Cafetería El" is completed to "Cafetería El Molino" and would otherwise be typed again
// for ever. A name that could not be looked up keeps its reason, and is typed again at the next
// look.
tst_servidor_muere::Paso tst_servidor_muere::Rellena(const char* id, const QString& texto)
{
    return {[=] {
                QWidget* campo = Campo(id);
                const auto* linea = qobject_cast<QLineEdit*>(campo);
                // The field may be a widget around the line in which the text stands.
                if (!linea && campo)
                    linea = campo->findChild<QLineEdit*>();
                return m_cerrada || (linea && linea->text().startsWith(texto) && ZCTecleado::MotivoDe(campo).isEmpty());
            },
            [=] {
                if (!Campo(id))
                    return;
                m_yo.Escribe(Campo(id), texto);
                m_yo.Tecla(Qt::Key_Tab);
            }};
}

// Done when m_cerrada is set, which happens when the title of the expected view appears within a
// second after the button. If the server has gone in between, it stays false and the button is
// pressed again. Once it is true, the steps before it count as done too, since their fields are no
// longer there to be looked at.
tst_servidor_muere::Paso tst_servidor_muere::Cierra(const QString& boton, const QString& vuelve)
{
    return {[=] { return m_cerrada; },
            [=] {
                m_yo.Pulsa(boton);
                m_cerrada = QTest::qWaitFor([=] { return Titulo() == vuelve; }, 1000);
            }};
}

// Dialogues

tst_servidor_muere::Dialogo tst_servidor_muere::Empieza(const QString& cual)
{
    // Set for each dialogue, on or off, so that one without the handler leaves nothing behind for
    // the next.
    PonGuardaLineas(!cual.endsWith("sin manejador"));
    if (cual.startsWith("página"))
        return Pagina(cual);
    return cual == "cobro"      ? Cobro()
           : cual == "cliente"  ? Cliente()
           : cual == "artículo" ? Articulo()
           : cual == "emitida"  ? Emitida()
           : cual == "pedido"   ? Pedido()
                                : Factura();
}

// A line that is still being edited does not count, even with the right text in its cells, because
// it has yet to be stored. The article is read from column 1 and the quantity from column 4.
bool tst_servidor_muere::EstaLinea(int fila, const QString& articulo, const QString& cantidad) const
{
    const QTableView* tabla = Tabla("LINEAS");
    const auto* vista = dynamic_cast<VistaDeRejilla*>(m_yo.Formulario()->GetControlPVC(QString("LINEAS")));
    return fila < tabla->model()->rowCount() && !(vista->EstaEditando() && tabla->currentIndex().row() == fila) &&
           Celda(tabla, fila, 1) == articulo && Celda(tabla, fila, 4) == cantidad;
}

// Does one thing for each look and goes by what it finds. A new line "GRA001", "3" takes three
// calls: the first presses the button, the second writes the article, the third the quantity with
// Return. If the server ends in between, the next call goes on from whatever the line shows then.
void tst_servidor_muere::EscribeLinea(int fila, const QString& articulo, const QString& cantidad)
{
    QTableView* tabla = Tabla("LINEAS");
    const auto* vista = dynamic_cast<VistaDeRejilla*>(m_yo.Formulario()->GetControlPVC(QString("LINEAS")));
    if (fila < tabla->model()->rowCount() && Celda(tabla, fila, 1) == "...")
        return; // it may be there, and nobody can read it yet
    // Opens the line, or adds one when there are too few, and leaves the writing to the next look,
    // when the editor is there.
    if (!vista->EstaEditando()) {
        if (fila < tabla->model()->rowCount())
            Persona::ClicEnFila(tabla, fila, 4);
        else
            m_yo.Pulsa("Añadir línea");
        return;
    }
    // Selects what is in the cell before typing, so that a text left from an earlier attempt is
    // replaced and not continued.
    const auto escribe = [&](int columna, const QString& texto, int tecla) {
        if (tabla->currentIndex().column() != columna)
            Persona::ClicEnFila(tabla, tabla->currentIndex().row(), columna);
        m_yo.Tecla(Qt::Key_A, Qt::ControlModifier);
        m_yo.Teclea(texto);
        m_yo.Tecla(tecla);
    };
    // The row that is open is completed, whatever row was asked for. If both cells are right
    // already, Return is all that is missing to store it.
    const int suya = tabla->currentIndex().row();
    if (Celda(tabla, suya, 1) != articulo)
        escribe(1, articulo, Qt::Key_Tab);
    else if (Celda(tabla, suya, 4) != cantidad)
        escribe(4, cantidad, Qt::Key_Return);
    else
        m_yo.Tecla(Qt::Key_Return);
}

/// An invoice with two lines.
tst_servidor_muere::Dialogo tst_servidor_muere::Factura()
{
    const QString titulo("Factura por emitir"), desde = Titulo();
    // Invoices from earlier rows stay on the server. By this number guardado leaves them out, as
    // it reads by ID and new ones come behind.
    const int antes = Sesion(m_ribera->GetAcceso()).Lee("FACTURAS", "ID").size();
    const auto linea = [this](int fila, const QString& articulo, const QString& cantidad) -> Paso {
        return {[=] { return m_cerrada || EstaLinea(fila, articulo, cantidad); },
                [=] { EscribeLinea(fila, articulo, cantidad); }};
    };
    // Escape leaves the line that is open behind the second one, so that no empty line is in the
    // way when the invoice is closed.
    const Paso suelta{
        [this] {
            return m_cerrada ||
                   !dynamic_cast<VistaDeRejilla*>(m_yo.Formulario()->GetControlPVC(QString("LINEAS")))->EstaEditando();
        },
        [this] { m_yo.Tecla(Qt::Key_Escape); }};
    return {{{[=] { return m_cerrada || Titulo().startsWith(titulo); }, [this] { m_yo.Pulsa("Nueva factura"); }},
             Rellena("CLIENTE_NAME", "Cafetería El"),
             linea(0, "GRA001", "3"),
             linea(1, "GRA002", "5"),
             suelta,
             Cierra("Aceptar", desde)},
            [=] {
                const Sesion sesion(m_ribera->GetAcceso());
                QStringList guardado;
                for (const Ficha& factura : sesion.Lee("FACTURAS", "ID").mid(antes)) {
                    // A question mark shows an invoice that was stored without its customer.
                    guardado << (factura.Texto("CLIENTE").isEmpty() ? "?" : "F");
                    for (const Ficha& una : sesion.Lee("LINEAS", "ID", factura.Texto("ID")))
                        guardado << una.Texto("ARTICULO") + ' ' + una.Texto("CANTIDAD");
                }
                return guardado.join(", ");
            },
            "F, GRA001 3, GRA002 5"};
}

QList<tst_servidor_muere::Paso> tst_servidor_muere::CobraUno()
{
    // Shared by the copies of this step, so that the amount seen first outlives one run of Hazlo.
    const auto visto = std::make_shared<QString>();
    // Done when the amount paid is another than the one seen first. The first look merely
    // remembers it, and an empty field is not remembered, as the form has nothing to show yet.
    // Behind a dialog nothing is compared.
    const auto cobrado = [=] {
        if (m_cerrada || QApplication::activeModalWidget())
            return m_cerrada;
        const QString ahora = m_yo.Muestra("COBRADO");
        *visto = visto->isEmpty() ? ahora : *visto;
        return ahora != *visto;
    };
    const auto enCobro = [] { return QApplication::activeModalWidget(); };
    const Paso importe = Rellena("IMPORTE", "1,00");
    // A step inside the dialog counts as done when there is no dialog. What has really happened is
    // then decided by the first step, which looks at the amount and opens the dialog again if that
    // has not changed.
    const auto alli = [=](const Paso& paso) -> Paso { return {[=] { return !enCobro() || paso.hecho(); }, paso.haz}; };
    return {{[=] { return enCobro() || cobrado(); }, [this] { m_yo.Pulsa("Cobrar"); }},
            alli(importe),
            alli({[] { return false; },
                  [=] {
                      const QPointer<QWidget> dialogo = enCobro();
                      m_yo.Pulsa("Aceptar");
                      QTest::qWaitFor([=] { return enCobro() != dialogo; }, 1000);
                  }})};
}

/// A payment of an invoice that was there before, and stays open: nobody does anything more for it.
tst_servidor_muere::Dialogo tst_servidor_muere::Cobro()
{
    // An invoice is sold and issued by scripts beforehand, so that the dialogue has one to pay
    // that is already complete.
    Ejecuta(m_ribera->GetAcceso(), "VENDER", {ZCDato(3), ZCDato(QString("GRA001")), ZCDato(1)});
    Ejecuta(m_ribera->GetAcceso(), "EMITIR_FACTURAS", {ZCDato(QDate::currentDate())});
    const auto cobros = [this] { return Sesion(m_ribera->GetAcceso()).Lee("COBROS", "ID").size(); };
    const int antes = cobros();
    // It is committed, and the invoice locked again.
    const auto confirmado = [this, hechas = std::make_shared<QStringList>()] {
        *hechas += m_ribera->Peticiones();
        // lastIndexOf wants the pattern to match the whole entry, which is why each of them ends
        // in ".*".
        const auto ultima = [&](const char* cual) { return hechas->lastIndexOf(QRegularExpression(cual)); };
        return ultima("R0d .* COBROS.*") < ultima("R1a.*") && ultima("R1a.*") < ultima("R0b .* FACTURAS.*");
    };
    return {Abre("Facturas", Qt::Key_Return) + CobraUno() + QList<Paso>{{confirmado, [] {}}},
            [=] { return QString::number(cobros() - antes); }, "1"};
}

/// An invoice that is written, issued and paid in one go.
tst_servidor_muere::Dialogo tst_servidor_muere::Emitida()
{
    const int antes = Sesion(m_ribera->GetAcceso()).Lee("FACTURAS", "ID").size();
    const QString desde = Titulo();
    // Remembers that the number of the invoice has been seen. It cannot be read behind a dialog,
    // and the steps must not fall back to writing then.
    const auto tiene = std::make_shared<bool>(false);
    const auto emitida = [=] {
        *tiene |= !QApplication::activeModalWidget() && !m_yo.Muestra("NUMERO").isEmpty();
        return m_cerrada || *tiene;
    };
    const Dialogo factura = Factura();
    QList<Paso> pasos = factura.pasos;
    // The button that would close the draft is left out, as the invoice stays open to be issued
    // and paid.
    pasos.removeLast();
    // With a number on the invoice the steps that write it are over, even if a line does not look
    // as they want it. The old function is copied into the new one before it is replaced, so it
    // does not call itself.
    for (Paso& paso : pasos)
        paso.hecho = [emitida, hecho = paso.hecho] { return emitida() || hecho(); };
    pasos << Paso{emitida, [this] { m_yo.Pulsa("Emitir"); }};
    // The payment begins when the number is there, and "Cerrar" is pressed when the amount has
    // changed.
    return {pasos + CobraUno() + QList<Paso>{Cierra("Cerrar", desde)},
            [=] {
                const Sesion sesion(m_ribera->GetAcceso());
                QStringList guardado{factura.guardado()};
                for (const Ficha& una : sesion.Lee("FACTURAS", "ID").mid(antes)) {
                    guardado << una.Texto("ESTADO");
                    for (const Ficha& cobro : sesion.Lee("COBROS", "ID"))
                        if (cobro.Texto("FACTURA") == una.Texto("ID"))
                            guardado << cobro.Texto("IMPORTE");
                }
                return guardado.join(", ");
            },
            factura.debe + ", E, 1.00"};
}

/// Two lines by telephone, which a script makes an invoice of. Who presses again may read that it is there already.
tst_servidor_muere::Dialogo tst_servidor_muere::Pedido()
{
    const int antes = Sesion(m_ribera->GetAcceso()).Lee("FACTURAS", "ID").size();
    const int pedidos = Sesion(m_ribera->GetAcceso()).Lee("PEDIDOS", "ID").size();
    // "F" is a new invoice with the quantities of its lines, "P" an order that is still there. The
    // expected "F, 1, 1" therefore also says that the order has gone when its invoice came. A
    // script that stopped halfway, or ran twice, would show in the text.
    const auto guardado = [=] {
        const Sesion sesion(m_ribera->GetAcceso());
        QStringList hay;
        for (const Ficha& factura : sesion.Lee("FACTURAS", "ID").mid(antes)) {
            hay << "F";
            for (const Ficha& una : sesion.Lee("LINEAS", "ID", factura.Texto("ID")))
                hay << una.Texto("CANTIDAD");
        }
        for (int i = sesion.Lee("PEDIDOS", "ID").size(); i > pedidos; --i)
            hay << "P";
        return hay.join(", ");
    };
    // Without this, an order that has just been begun could count as passed on because of a title
    // or a message from before.
    const auto pasado = std::make_shared<bool>(false);
    const auto en = [this](const char* titulo) { return Titulo().startsWith(titulo); };
    // The invoice is in front, or a message tells him that the order is gone or what is left to
    // issue. The last two are for who presses again because he has not heard the first answer.
    const auto hecho = [=] {
        return *pasado && (en("Factura por emitir") || !m_mensajes.filter("ya no está").isEmpty() ||
                           !m_mensajes.filter("que hay que emitir").isEmpty());
    };
    const auto abrePedidos = [this] {
        for (QAction* accion : m_ventana->findChildren<QAction*>())
            if (accion->text() == "Pedidos")
                return accion->trigger();
    };
    // Clicks five pixels inside the lower left corner of the table, which gives it the keyboard
    // before Insert is pressed.
    const auto inserta = [this](QTableView* tabla) {
        Persona::Clic(tabla->viewport(), tabla->viewport()->rect().bottomLeft() + QPoint(5, -5));
        m_yo.Tecla(Qt::Key_Insert);
    };
    const Paso articulo = Rellena("ARTICULO_NAME", "Café");
    // Puts the end of the dialogue before each step, since none of its forms need be in front by
    // then.
    const auto o = [=](const Paso& paso) -> Paso { return {[=] { return hecho() || paso.hecho(); }, paso.haz}; };
    // The steps for a line stand once and serve twice. When LINEAS has fewer than two rows, the
    // sixth step opens the form of a line. The third and fourth are then missing again, fill it in
    // and close it. After two rounds the count is 2 and the order is passed on.
    return {{o({[=] { return en("Pedido") || en("Línea de pedido"); }, abrePedidos}),
             o({[=] { return !en("Pedidos por teléfono"); }, [=] { inserta(Tabla()); }}),
             o({[=] { return !en("Línea de pedido") || articulo.hecho(); }, articulo.haz}),
             o({[=] { return !en("Línea de pedido"); },
                [=] {
                    m_yo.Pulsa("Aceptar");
                    QTest::qWaitFor([=] { return !en("Línea de pedido"); }, 1000);
                }}),
             o(Rellena("CLIENTE_NAME", "Cafetería El")),
             o({[=] { return Tabla("LINEAS")->model()->rowCount() == 2; }, [=] { inserta(Tabla("LINEAS")); }}),
             {hecho,
              [=] {
                  *pasado = true;
                  m_yo.Pulsa("Pasar a factura");
                  QTest::qWaitFor(hecho, 1000);
              }}},
            guardado,
            "F, 1, 1"};
}

/// A customer with his delivery, which is a record of its own.
tst_servidor_muere::Dialogo tst_servidor_muere::Cliente()
{
    // Counts the runs in this process. The customers of earlier rows stay on the server, and a
    // name of its own keeps them out of guardado.
    static int vez = 0;
    const QString nombre = QString("Muerto %1 veces").arg(++vez);
    // Opens the page of the delivery by its tab. The mnemonic sign is taken out of the text before
    // it is compared. Until the page is visible, Campo does not find HORARIO and this step is
    // missing.
    const auto pagina = [this] {
        for (QTabBar* barra : m_ventana->GetCurrentView()->findChildren<QTabBar*>())
            for (int i = 0; i < barra->count(); ++i)
                if (barra->tabText(i).remove('&') == "Reparto")
                    Persona::Clic(barra, barra->tabRect(i).center());
    };
    return {Abre("Clientes", Qt::Key_Insert) + QList<Paso>{Rellena("NAME", nombre),
                                                           {[this] { return m_cerrada || Campo("HORARIO"); }, pagina},
                                                           Rellena("HORARIO", "De noche"),
                                                           Cierra("Aceptar", "Clientes")},
            [=] {
                const Sesion sesion(m_ribera->GetAcceso());
                QStringList guardado;
                for (const Ficha& cliente : sesion.Lee("CLIENTES", "NAME", nombre)) {
                    guardado << "C";
                    // The delivery has the ID of its customer, so it is looked for by that. A
                    // customer stored without it would give "C" alone.
                    for (const Ficha& reparto : sesion.Lee("REPARTOS", "ID", cliente.Texto("ID")))
                        guardado << reparto.Texto("HORARIO");
                }
                return guardado.join(", ");
            },
            "C, De noche"};
}

/// An article with its picture.
tst_servidor_muere::Dialogo tst_servidor_muere::Articulo()
{
    static int vez = 0;
    // Three digits filled up with zeros: the first run gives MUE001.
    const QString codigo = QString("MUE%1").arg(++vez, 3, 10, QLatin1Char('0'));
    // Whether the picture is there is not read from the screen. It counts as pasted once the keys
    // have been pressed.
    const auto pegada = std::make_shared<bool>(false);
    const auto pega = [=] {
        QImage foto(60, 40, QImage::Format_RGB32);
        foto.fill(Qt::darkGreen);
        QGuiApplication::clipboard()->setImage(foto);
        Persona::Clic(Campo("FOTO"));
        m_yo.Tecla(Qt::Key_V, Qt::ControlModifier);
        *pegada = true;
    };
    return {Abre("Artículos", Qt::Key_Insert) + QList<Paso>{Rellena("ID", codigo),
                                                            Rellena("NAME", "Con su foto"),
                                                            {[=] { return m_cerrada || *pegada; }, pega},
                                                            Cierra("Aceptar", "Artículos")},
            [=] {
                QStringList guardado;
                // One letter for each article with this code, so two of them would give "A, A".
                for (int i = Sesion(m_ribera->GetAcceso()).Lee("ARTICULOS", "ID", codigo).size(); i > 0; --i)
                    guardado << "A";
                const ZCIdentificadorPrimario campo("FOTO");
                // The picture is loaded through a record of the client, and its width is compared:
                // the 60 of the image that was put on the clipboard.
                const std::unique_ptr<ZCClientFicha> articulo = m_cliente->NuevaFicha("ARTICULOS");
                if (articulo->BuscaLeeCodigo(codigo.toLatin1().constData(), 0) && articulo->LoadCampoObjeto(campo))
                    guardado << QString::number(articulo->GetRegistro()->GetCampoObjeto(campo)->GetImage().width());
                return guardado.join(", ");
            },
            "A, 60"};
}

// Null also while the page is still loading and has no root yet, so the steps have to ask each
// time and may not keep what they get.
QQuickItem* tst_servidor_muere::Pieza(const char* nombre) const
{
    const auto* pagina = m_ventana->GetCurrentView()->findChild<QQuickWidget*>();
    return pagina && pagina->rootObject() ? pagina->rootObject()->findChild<QQuickItem*>(nombre) : nullptr;
}

// Clicks the middle of the item in the coordinates of its scene, which are those of the widget
// that shows it. Without the item nothing is clicked.
void tst_servidor_muere::ClicEnPieza(const char* nombre) const
{
    const QQuickItem* pieza = Pieza(nombre);
    if (pieza)
        Persona::Clic(m_ventana->GetCurrentView()->findChild<QQuickWidget*>(),
                      pieza->mapRectToScene(pieza->boundingRect()).center().toPoint());
}

ZCMapObjeto* tst_servidor_muere::FormularioQml(const QString& guarda, bool bloquea)
{
    // A form is made once for each script and used again in later rows. The script alone is the
    // key, so one script may not be asked for both with and without a lock.
    static QMap<QString, ZCMapObjeto*> hechos;
    ZCMapObjeto*& formulario = hechos[guarda];
    if (formulario)
        return formulario;
    ZCMapCaja* caja = m_cliente->GetRaiz()->GetInstancia()->m_caja;
    caja->SetBloqueada(true);
    // The new entry is already counted, so the first page is PAGINA1. The name has to differ, as
    // it is also that of the file.
    const QByteArray id = "PAGINA" + QByteArray::number(hechos.size());
    formulario = Nuevo(caja, moFormularioQML, id.constData(), "Página", Busca(caja, moTabla, "CLIENTES"));
    SetPathFileScriptFormularioQML(formulario, id + ".qml");
    SetResizeModeFormularioQML(formulario, rqExpandir);
    if (bloquea)
        formulario->SetEstilos(eoBloqueoDuro);
    QString carpeta;
    GetPathDirQML(m_cliente->GetRaiz()->GetServidor(), carpeta);
    QDir().mkpath(carpeta);
    // Each field writes to the record when somebody edits it, not when the page sets its text. The
    // button runs the script that takes the place of %1 and closes the form when this returns
    // true; otherwise the page stays open with what was typed.
    QFile pagina(carpeta + id + ".qml");
    if (pagina.open(QIODevice::WriteOnly))
        pagina.write(QString(R"qml(import QtQuick 2.15
Column {
    TextInput {
        objectName: "NAME"; width: 300; height: 30; text: theRegisterIn.fieldToString("NAME")
        onTextEdited: theRegisterIn.setField("NAME", text)
    }
    TextInput {
        objectName: "POBLACION"; width: 300; height: 30; text: theRegisterIn.fieldToString("POBLACION")
        onTextEdited: theRegisterIn.setField("POBLACION", text)
    }
    Rectangle {
        objectName: "Guardar"; width: 100; height: 30; color: "gray"
        MouseArea { anchors.fill: parent; onClicked: if (guarda(theRoot.dataView(), theRegisterIn)) theRoot.dataView().closeForm() }
    }
    function guarda(vista, ficha) { %1 }
}
)qml")
                         .arg(guarda)
                         .toUtf8());
    return formulario;
}

/// A customer in a page in QML, which stores by itself: always a new one, a new one unless it is there, or changes.
/// Under a lock they may be committed when somebody closes the tab.
tst_servidor_muere::Dialogo tst_servidor_muere::Pagina(const QString& cual)
{
    static int vez = 0;
    // Only "página" and "página que mira" store a new customer. Those with " con " change the one
    // with ID 7.
    const bool nueva = !cual.contains(" con "), pestana = cual.endsWith("pestaña");
    const bool bloquea = cual.endsWith("bloqueo") || pestana;
    // The first adds without looking, the second changes the record if it is there already, and
    // the others change it in any case.
    const QString escribe = cual == "página" ? "ficha.addRegister()"
                            : cual == "página que mira"
                                ? "(ficha.exist() ? ficha.modifyRegister() : ficha.addRegister())"
                                : "ficha.modifyRegister()";
    // Without a lock the script has a transaction of its own and takes it back when the write or
    // the commit fails. Under a lock it returns what the write says. For the tab this is turned
    // round: a write that succeeds gives false, the page does not close itself, and the step
    // closes the view instead.
    const ZCMapObjeto* formulario = FormularioQml(bloquea ? (pestana ? "return !" : "return ") + escribe
                                                          : "if (!vista.beginTrans('Cliente')) return false;"
                                                            "if (" +
                                                                escribe +
                                                                " && vista.commitTrans()) return true;"
                                                                "vista.rollbackTrans(); return false;",
                                                  bloquea);
    const QString desde = Titulo(), nombre = QString("De página %1").arg(++vez);
    // Another town for each run, so that customer 7 does not already have the right one from an
    // earlier row.
    const QString poblacion = QString("Pueblo %1").arg(vez);
    const auto abre = [=] {
        std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("CLIENTES");
        // The server may be away just now. Nothing is opened then, and the next look tries again.
        if (!nueva && !ficha->BuscaLeeCodigo("7", 0))
            return;
        // The record goes over to the processor with std::move and may not be used here
        // afterwards.
        auto* procesador = new ZCProcesadorFichaClient(std::move(ficha));
        procesador->InitObjetoMain(formulario);
        m_ventana->addNewViewFichaModificacion(procesador, nullptr);
    };
    const auto rellena = [this](const char* campo, const QString& texto) -> Paso {
        // The text has to be equal here and not just begin alike, since these fields are plain and
        // complete nothing.
        return {[=] { return m_cerrada || (Pieza(campo) && Pieza(campo)->property("text").toString() == texto); },
                [=] {
                    if (!Pieza(campo))
                        return;
                    ClicEnPieza(campo);
                    m_yo.Tecla(Qt::Key_A, Qt::ControlModifier);
                    m_yo.Teclea(texto);
                }};
    };
    // Presses the button of the page, or also closes the tab where the page does not do it. If the
    // view from before is not back within a second, the step is still missing and is done again.
    const auto guarda = [=] {
        ClicEnPieza("Guardar");
        if (pestana)
            m_ventana->closeView();
        m_cerrada = QTest::qWaitFor([=] { return Titulo() == desde; }, 1000);
    };
    QList<Paso> pasos{{[=] { return m_cerrada || Titulo() == "Página"; }, abre}};
    if (nueva)
        pasos << rellena("NAME", nombre);
    pasos << rellena("POBLACION", poblacion) << Paso{[=] { return m_cerrada; }, guarda};
    return {
        pasos,
        [=] {
            QStringList guardado;
            // A new customer is looked for by the name of this run, so one that was added twice
            // gives the town twice. A changed one is read by its ID.
            for (const Ficha& cliente :
                 Sesion(m_ribera->GetAcceso()).Lee("CLIENTES", nueva ? "NAME" : "ID", nueva ? nombre : QString("7")))
                guardado << cliente.Texto("POBLACION");
            return guardado.join(", ");
        },
        poblacion};
}

QTEST_MAIN(tst_servidor_muere)
#include "tst_servidor_muere.moc"
