/*
 * Works through invoices as somebody at the counter would, with Persona pressing the keys and
 * buttons of a real window, and compares both what is shown and what the server holds. One window,
 * client and server are set up in initTestCase() and shared. Nueva() or AbrePrimera() brings up an
 * invoice, EscribeArticulo() and Hay() write lines and wait for them, and Dice() presses a button
 * and returns the question it raised. Vende(), Emite() and m_otro act as a second user. What a
 * test leaves on the server is still there for the next, so their order counts.
 */
#include "examples/ribera/Jornada.h"
#include "examples/ribera/Sesion.h"
#include "programs/zclient/ZCClientApplication.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/programs/zclient/Persona.h"

#include <QMdiSubWindow>
#include <QProcess>

#include <cstdio>

/// Invoices at the counter, by mouse, keyboard and scanner: what is written, what is refused, and what is asked.
class tst_factura_cliente : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanup();
    void diezCodigosDiezLineas();
    void cadaTeclaEnSuFactura();
    void desdeOtraVistaNoSeEscribeEnLaLinea();
    void alVolverSeSigueEnLasLineas();
    void trasLaLetraDeUnBotonSeSigueEnLasLineas();
    void entrePestanasYVentanasSeSigueEscribiendo();
    void alMaximizarSeSigueEnLaCelda();
    void noPreguntaPorLoQueNoHayYSeAceptaDesdeLasLineas();
    void unCobroDicePorQueNo();
    void unaTeclaDeMasNoCobraElResto();
    void escapeNoDescartaNada();
    void quitaLaLineaQueSeVe();
    void emiteDesdeLaLinea();
    void buscaPorUnaParte();
    void emiteConPreguntas();
    void emiteTodasMenosLaAbierta();
    void laNuevaNoEsDeLaAbierta_data();
    void laNuevaNoEsDeLaAbierta();
    void unPorteLlevaIva();
    void loEmitidoSeDevuelveComoSeEmitio();
    void unMovimientoDiceCuantasQuedaran();
    void elCodigoDelIvaSeQueda();
    void elBancoNoCobraBorradoresNiAnuladas();
    void sobreviveAlCliente_data();
    // Has to stay last, because it takes down the window and the client that the other tests need.
    void sobreviveAlCliente();
    void cleanupTestCase();

private:
    QString Titulo() const { return m_ventana->GetCurrentView() ? m_ventana->GetCurrentView()->m_szTitulo : QString(); }
    // Looked up at each call and not kept, since tests go from one invoice to another and each has
    // a table of its own.
    QTableView* Lineas() const { return m_yo.Control("LINEAS")->findChild<QTableView*>(); }
    /// For this customer, with the cursor in its first line.
    bool Nueva(const char* cliente = "Cafetería El", bool conBoton = true);
    /// The first invoice of a list, which is that of customer 3.
    bool AbrePrimera(const char* lista);
    /// From the first cell of a line to its quantity.
    bool EscribeArticulo(const char* codigo)
    {
        // From the bar code to the article code, and from there straight to the quantity: the
        // article fills in what lies between, so those columns are skipped.
        m_yo.Tecla(Qt::Key_Tab);
        m_yo.Teclea(codigo);
        m_yo.Tecla(Qt::Key_Tab);
        return QTest::qWaitFor([this] { return Lineas()->currentIndex().column() == Cantidad; }, Persona::mucho);
    }
    /// How many lines there are.
    bool Hay(int lineas) const
    {
        // Waits for exactly this count and is false when the time is up. A line that has just
        // begun and is still empty counts too.
        return QTest::qWaitFor([=] { return Lineas()->model()->rowCount() == lineas; }, Persona::mucho);
    }
    QString Celda(int fila, int columna) const { return Lineas()->model()->index(fila, columna).data().toString(); }
    /// Presses a button, and answers what it asks.
    QString Dice(const char* boton, QMessageBox::StandardButton respuesta)
    {
        QString dicho;
        // The answer is lined up before the button is pressed, because the message box keeps
        // Pulsa() from returning until it is closed. Should the button or the question be missing,
        // "nothing" comes back, which contains none of the texts that the tests look for.
        m_yo.Despues({m_yo.Responde(respuesta, &dicho)});
        return m_yo.Pulsa(boton) && m_yo.Pendiente().isEmpty() ? dicho : QStringLiteral("nothing");
    }

    /// Whether the keyboard is in that field.
    bool EstaEn(const char* id) const
    {
        const QWidget* campo = m_yo.Control(id);
        return m_ventana->focusWidget() == campo || campo->isAncestorOf(m_ventana->focusWidget());
    }

    /// A draft that somebody else has made, with one line.
    QString Vende(int cliente, int cantidad = 1) const
    {
        return Ejecuta(m_ribera->GetAcceso(), "VENDER", {ZCDato(cliente), ZCDato(QString("GRA001")), ZCDato(cantidad)})
            .GetTexto();
    }
    int Emite() const
    {
        // The number of invoices issued with today's date, which tests compare to see that no
        // other draft has gone along.
        return Ejecuta(m_ribera->GetAcceso(), "EMITIR_FACTURAS", {ZCDato(QDate::currentDate())}).GetValor().toInt32();
    }

    // Columns of the table of lines, from 0 to 7 in the order in which it shows them. They are
    // used as model indexes, so a column moved in the form has to be moved here too.
    enum { Barras, Codigo, Articulo, Concepto, Cantidad, Precio, Descuento, Iva };

    Persona m_yo;
    std::unique_ptr<ZCClientApplication> m_aplicacion;
    std::unique_ptr<ClienteRibera> m_ribera;
    // A second session on the server, for looking at what is really stored and for changing it
    // behind the back of the window.
    std::unique_ptr<Sesion> m_otro;
    std::unique_ptr<ClienteRun> m_cliente;
    std::unique_ptr<ZCClientWindow> m_ventana;
};

/// Where another client of this test finds the server, and what it says when its lines are written.
static const char* const variableOtro = "FACTURA_A_MEDIAS";
// Printed by the client that is to be killed and awaited by the one that has started it, so both
// have to take it from here.
static const char* const escritas = "two lines are written";

void tst_factura_cliente::initTestCase()
{
    m_aplicacion = std::make_unique<ZCClientApplication>();
    m_aplicacion->SetCurrentLocale(QLocale("es_ES"), false);
    QApplication::setFont(QFont("Sans Serif", 10));
    QString motivo;
    // Address, user and password joined by '|'. Unset, the variable is empty and split() gives one
    // part instead of three, so a server is started here.
    const QStringList acceso = qEnvironmentVariable(variableOtro).split('|');
    try {
        if (acceso.size() == 3) {
            m_cliente = ClienteRun::Entra(acceso[0], acceso[1], acceso[2], {}, &motivo);
        } else {
            m_ribera = std::make_unique<ClienteRibera>();
            m_otro = std::make_unique<Sesion>(m_ribera->GetAcceso());
            m_cliente = m_ribera->Entra(&motivo);
        }
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    QVERIFY2(m_cliente, qPrintable(motivo));
    m_ventana = std::make_unique<ZCClientWindow>(m_cliente.get());
    m_ventana->resize(1280, 800);
    m_yo.PonVentana(m_ventana.get());
    m_yo.PonFotos(qEnvironmentVariable("FOTOS"), "factura");
    m_ventana->show();
    QVERIFY(QTest::qWaitForWindowActive(m_ventana.get()));
}

void tst_factura_cliente::cleanup()
{
    if (QTest::currentTestFailed())
        m_yo.Foto("fallo");
    // What is left open goes without a trace.
    QTimer descarta;
    // Closing a changed invoice opens a question that blocks closeView(), so a timer has to answer
    // it. A box without a No button is left alone.
    connect(&descarta, &QTimer::timeout, this, [] {
        auto* pregunta = Persona::EnDialogo<QMessageBox>();
        if (pregunta && pregunta->button(QMessageBox::No))
            pregunta->button(QMessageBox::No)->click();
    });
    descarta.start(50);
    // The first view stays open, as tests go back to it with GetView(0). Once sobreviveAlCliente()
    // has taken the window down, the loop has nothing to do.
    for (int i = m_ventana ? m_ventana->GetNumeroViews() : 0; i > 1; --i)
        m_ventana->closeView();
}

bool tst_factura_cliente::AbrePrimera(const char* lista)
{
    if (!m_yo.Menu("Ventas", lista) || !QTest::qWaitFor([=] { return Titulo() == lista; }, Persona::mucho))
        return false;
    auto* tabla = m_ventana->GetCurrentView()->findChild<QTableView*>();
    const auto cliente = [tabla] { return tabla->model()->index(0, 2).data().toString(); };
    // A row of another customer in first place makes this return false once the time is up, so a
    // draft left behind by an earlier test can matter here.
    if (!QTest::qWaitFor([&] { return cliente() == "Bar La Estación"; }, Persona::mucho))
        return false;
    Persona::ClicEnFila(tabla, 0, 2);
    m_yo.Tecla(Qt::Key_Return);
    return QTest::qWaitFor([this] { return Titulo().startsWith("Factura "); }, Persona::mucho);
}

bool tst_factura_cliente::Nueva(const char* cliente, bool conBoton)
{
    if (!m_yo.Pulsa("Nueva factura") ||
        !QTest::qWaitFor([this] { return Titulo().startsWith("Factura por emitir"); }, Persona::mucho))
        return false;
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), cliente);
    m_yo.Tecla(Qt::Key_Tab);
    if (conBoton) {
        m_yo.Pulsa("Añadir línea");
    } else {
        m_yo.Clic(Lineas()->viewport());
        m_yo.Tecla(Qt::Key_Insert);
    }
    return Hay(1) && QTest::qWaitFor([this] { return Lineas()->currentIndex().column() == Barras; }, Persona::mucho);
}

/// As scanners send them, each with Return behind it.
void tst_factura_cliente::diezCodigosDiezLineas()
{
    QVERIFY(Nueva());
    const QList<Ficha> articulos = m_otro->Lee("ARTICULOS", "EAN").mid(3, 10);
    int filas = 1;
    for (const Ficha& articulo : articulos) {
        m_yo.Teclea(articulo.Texto("EAN"));
        m_yo.Tecla(Qt::Key_Return);
        // Return stores the line and begins the next, so there is one row more than codes read:
        // after the first code filas is 2, and the line just written is row 0, which is filas - 2.
        QVERIFY(Hay(++filas));
        QCOMPARE(Celda(filas - 2, Codigo), articulo.Texto("ID"));
    }
    m_yo.Foto("escaner");
    // The eleventh line is still empty, and Escape takes it away again. The new invoice is the
    // last one by ID, which is how it is found below.
    m_yo.Tecla(Qt::Key_Escape);
    QVERIFY(Hay(10));
    const QList<Ficha> lineas = m_otro->Lee("LINEAS", "ID", m_otro->Lee("FACTURAS", "ID").last().Texto("ID"));
    QCOMPARE(lineas.size(), 10);
    for (int i = 0; i < 10; ++i) {
        QCOMPARE(lineas[i].Texto("ARTICULO"), articulos[i].Texto("ID"));
        QCOMPARE(lineas[i].Texto("CANTIDAD"), QString("1"));
    }
    QVERIFY(Dice("Cancelar", QMessageBox::Yes).contains("todas sus líneas"));
}

/// Wherever the keyboard is in an invoice, a new line is one of hers, and not of one behind or beside it.
void tst_factura_cliente::cadaTeclaEnSuFactura()
{
    QVERIFY(Nueva());
    QVERIFY(EscribeArticulo("gra001"));
    m_yo.Tecla(Qt::Key_Return);
    QVERIFY(Hay(2));
    m_yo.Tecla(Qt::Key_Escape);
    QVERIFY(Hay(1));
    ZCViewMapVision* primera = m_ventana->GetCurrentView();
    const QAbstractItemModel* suyas = Lineas()->model();
    // Presses the key from a field outside the lines, expects one line more, and takes it away
    // again with Escape, so that the count ends at hay as it began.
    const auto linea = [this](int hay, Qt::Key tecla, Qt::KeyboardModifiers con) {
        m_yo.Control("OBSERVACIONES")->setFocus();
        m_yo.Tecla(tecla, con);
        const bool nueva = Hay(hay + 1);
        m_yo.Tecla(Qt::Key_Escape);
        return nueva && Hay(hay);
    };
    // In tabs one invoice hides the other, and as tiled windows both are in sight; a key must find
    // the right one either way. suyas is the model of the first invoice and is looked at after
    // keys have been pressed in the second: its single line must stay alone.
    for (const auto modo : {arrTab, arrMDI}) {
        m_ventana->changeModoMarcoTo(modo);
        const int vistas = m_ventana->GetNumeroViews();
        QVERIFY(m_yo.Menu("Ventas", "Nueva factura"));
        QTRY_COMPARE_WITH_TIMEOUT(m_ventana->GetNumeroViews(), vistas + 1, Persona::mucho);
        if (modo == arrMDI)
            m_ventana->arreglarMdiMosaico();
        m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Bar La");
        m_yo.Tecla(Qt::Key_Tab);
        ZCViewMapVision* segunda = m_ventana->GetCurrentView();
        QVERIFY(linea(0, Qt::Key_Insert, {}));
        QVERIFY(linea(0, Qt::Key_N, Qt::ControlModifier));
        QCOMPARE(suyas->rowCount(), 1);
        m_ventana->SetCurrentView(primera);
        QVERIFY(linea(1, Qt::Key_Insert, {}));
        m_ventana->SetCurrentView(segunda);
        QVERIFY(linea(0, Qt::Key_Insert, {}));
        QCOMPARE(suyas->rowCount(), 1);
    }
    m_ventana->changeModoMarcoTo(arrTab);
    m_ventana->SetCurrentView(primera);
    QVERIFY(Dice("Cancelar", QMessageBox::Yes).contains("todas sus líneas"));
}

/// A cell keeps the keyboard while its text is no value, but not for who has gone on to another view.
void tst_factura_cliente::desdeOtraVistaNoSeEscribeEnLaLinea()
{
    QVERIFY(Nueva());
    QVERIFY(EscribeArticulo("gra001"));
    m_yo.Teclea("2,5");
    ZCViewMapVision* factura = m_ventana->GetCurrentView();
    m_ventana->SetCurrentView(m_ventana->GetView(0));
    HazLoAplazado();
    QVERIFY(!factura->isAncestorOf(QApplication::focusWidget()));
    m_ventana->SetCurrentView(factura);
    m_yo.Teclea("7");
    m_yo.Tecla(Qt::Key_Return);
    QVERIFY(Hay(2));
    // The 7 must have reached this cell. Only the end is compared, whatever has become of the 2,5
    // typed before it.
    QVERIFY(Celda(0, Cantidad).endsWith('7'));
    m_yo.Tecla(Qt::Key_Escape);
    QVERIFY(Dice("Cancelar", QMessageBox::Yes).contains("todas sus líneas"));
}

/// The cell that was left is stored and closed meanwhile.
void tst_factura_cliente::alVolverSeSigueEnLasLineas()
{
    QVERIFY(Nueva());
    QVERIFY(EscribeArticulo("gra001"));
    m_yo.Teclea("3");
    ZCViewMapVision* factura = m_ventana->GetCurrentView();
    m_ventana->SetCurrentView(m_ventana->GetView(0));
    QTRY_VERIFY(!factura->isAncestorOf(QApplication::focusWidget()));
    HazLoAplazado(); // the row follows when events are at rest
    m_ventana->SetCurrentView(factura);
    QTRY_VERIFY(Lineas()->isAncestorOf(QApplication::focusWidget()) || Lineas()->hasFocus());
    QVERIFY(Celda(0, Cantidad).endsWith('3'));
    QVERIFY(Dice("Cancelar", QMessageBox::Yes).contains("todas sus líneas"));
}

/// Whoever types the next quantity does not print once more.
void tst_factura_cliente::trasLaLetraDeUnBotonSeSigueEnLasLineas()
{
    QVERIFY(Nueva());
    QVERIFY(EscribeArticulo("gra001"));
    m_yo.Teclea("3");
    // The preview is known by being modal and titled "Factura". Closing it is lined up beforehand,
    // since the key press may not return while it is open.
    const auto previa = [] {
        QWidget* modal = QApplication::activeModalWidget();
        return modal && modal->windowTitle() == "Factura" ? modal : nullptr;
    };
    m_yo.Despues({{[previa] { return previa() != nullptr; }, [previa] { previa()->close(); }}});
    m_yo.Tecla(Qt::Key_S, Qt::AltModifier);
    QCOMPARE(m_yo.Pendiente(), QString());
    m_ventana->activateWindow();
    QTRY_VERIFY(Lineas()->hasFocus());
    QVERIFY(Hay(1));
    QVERIFY(Celda(0, Cantidad).endsWith('3'));
    QVERIFY(Dice("Cancelar", QMessageBox::Yes).contains("todas sus líneas"));
}

/// The views move while he writes the last line, and the next one begins.
void tst_factura_cliente::entrePestanasYVentanasSeSigueEscribiendo()
{
    QVERIFY(Nueva());
    int filas = 1;
    // No quantity is typed: each change of mode ends the line as it stands and begins the next, so
    // there are 2, 3 and 4 rows. GRA002 then goes into the fourth, which is row 3.
    for (const auto modo : {arrMDI, arrSDI, arrTab}) {
        QVERIFY(EscribeArticulo("gra001"));
        m_ventana->changeModoMarcoTo(modo);
        QVERIFY(Hay(++filas));
        HazLoAplazado();
    }
    QVERIFY(EscribeArticulo("gra002"));
    QCOMPARE(Celda(3, Codigo), QString("GRA002"));
    QVERIFY(Dice("Cancelar", QMessageBox::Yes).contains("todas sus líneas"));
}

/// A window among others gets larger and smaller while he writes a number in it.
void tst_factura_cliente::alMaximizarSeSigueEnLaCelda()
{
    QVERIFY(Nueva());
    QVERIFY(EscribeArticulo("gra001"));
    m_yo.Teclea("1");
    m_ventana->changeModoMarcoTo(arrMDI);
    QVERIFY(Hay(2));
    HazLoAplazado();
    QVERIFY(EscribeArticulo("gra002"));
    auto* marco = qobject_cast<QMdiSubWindow*>(m_ventana->GetCurrentView()->parentWidget());
    QVERIFY(marco);
    // One digit goes in before, one between and one after the two changes of size. "123" shows
    // that the cell has kept its text and its cursor; closed or selected anew on the way, it would
    // hold less.
    m_yo.Teclea("1");
    marco->showMaximized();
    HazLoAplazado();
    m_yo.Teclea("2");
    marco->showNormal();
    HazLoAplazado();
    m_yo.Teclea("3");
    m_yo.Tecla(Qt::Key_Return);
    QVERIFY(Hay(3));
    m_ventana->changeModoMarcoTo(arrTab);
    QCOMPARE(Celda(1, Cantidad), QString("123"));
    QVERIFY(Dice("Cancelar", QMessageBox::Yes).contains("todas sus líneas"));
}

/// Nobody is asked about an invoice that he has not begun, and a key accepts one from its lines.
void tst_factura_cliente::noPreguntaPorLoQueNoHayYSeAceptaDesdeLasLineas()
{
    const QString desde = Titulo();
    QVERIFY(m_yo.Pulsa("Nueva factura"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura por emitir"), Persona::mucho);
    QTRY_VERIFY(!m_yo.Boton("Vista previa")); // it would store an invoice of nobody
    // No answer is lined up here: a question would stay open, and the title would not return to
    // desde.
    QVERIFY(m_yo.Pulsa("Cancelar"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), desde, Persona::mucho);

    QVERIFY(Nueva());
    m_yo.Teclea(m_otro->LeeUna("ARTICULOS", "ID", "GRA001").Texto("EAN"));
    m_yo.Tecla(Qt::Key_Return);
    QVERIFY(Hay(2));
    // The key is pressed in the second line, which is still empty. That line is dropped, and only
    // the one with the article is stored.
    m_yo.Tecla(Qt::Key_R, Qt::AltModifier);
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), desde, Persona::mucho);
    QCOMPARE(m_yo.Pendiente(), QString());
    const Ficha factura = m_otro->Lee("FACTURAS", "ID").last();
    QCOMPARE(m_otro->Lee("LINEAS", "ID", factura.Texto("ID")).size(), 1);
    // An accepted draft goes out with the others, which the state E shows. In sobreviveAlCliente()
    // nobody has accepted the invoice, and it stays at P.
    Emite();
    QCOMPARE(m_otro->LeeUna("FACTURAS", "ID", factura.Texto("ID")).Texto("ESTADO"), QString("E"));
}

/// Also one that is stored already, which has paid a part of its invoice itself.
void tst_factura_cliente::unCobroDicePorQueNo()
{
    QVERIFY(m_yo.Pulsa("Cobros"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Cobros"), Persona::mucho);
    auto* tabla = m_ventana->GetCurrentView()->findChild<QTableView*>();
    QTRY_VERIFY_WITH_TIMEOUT(tabla->model()->index(0, 0).data().toString().startsWith("20"), Persona::mucho);
    Persona::ClicEnFila(tabla, 0, 2);
    // It begins at the amount, but not for who wants to delete it.
    m_yo.Tecla(Qt::Key_Delete);
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("ELIMINAR"), Persona::mucho);
    QTest::qWait(100); // what a form does as it opens comes first
    QVERIFY(EstaEn("ELIMINAR"));
    m_yo.Tecla(Qt::Key_Escape);
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Cobros"), Persona::mucho);
    m_yo.Tecla(Qt::Key_Return);
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("IMPORTE"), Persona::mucho);
    const QString antes = m_yo.Muestra("IMPORTE");
    const QString manana = QDate::currentDate().addDays(1).toString("dd/MM/yyyy");
    // Each text is refused with a message of its own, and the keyboard goes to the field at fault.
    // The old text is then put back, so that the next case starts from a payment that is right but
    // for its own field.
    const struct
    {
        const char* campo;
        QString escribe, dice;
    } casos[] = {{"IMPORTE", "-5", "mayor que cero"},
                 {"IMPORTE", "99999", "solo quedan por pagar"},
                 {"FECHA", manana, manana + " aún no ha llegado"},
                 {"FECHA", "", "Escriba la fecha"}};
    for (const auto& caso : casos) {
        const QString estaba = m_yo.Muestra(caso.campo);
        m_yo.Escribe(m_yo.Control(caso.campo), caso.escribe);
        if (caso.escribe.isEmpty())
            m_yo.Tecla(Qt::Key_Delete);
        const QString dicho = Dice("Aceptar", QMessageBox::Ok);
        QVERIFY2(dicho.contains(caso.dice), qPrintable(dicho));
        QVERIFY(EstaEn(caso.campo));
        m_yo.Escribe(m_yo.Control(caso.campo), estaba);
    }
    QCOMPARE(m_yo.Muestra("IMPORTE"), antes);
    // It was for another invoice, but the money is the same.
    const QString abierta = m_otro->Lee("FACTURAS", "PENDIENTES").last().Texto("NUMERO");
    const QString estaba = m_yo.Muestra("FACTURA_NUMERO");
    for (const QString& factura : {abierta, estaba}) {
        m_yo.Escribe(m_yo.Control("FACTURA_NUMERO"), factura);
        m_yo.Tecla(Qt::Key_Tab);
        QCOMPARE(m_yo.Muestra("FACTURA_NUMERO"), factura);
        QCOMPARE(m_yo.Muestra("IMPORTE"), antes);
    }
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Cobros"), Persona::mucho);
}

/// Who has paid a part is not taken for all by a hand that goes on.
void tst_factura_cliente::unaTeclaDeMasNoCobraElResto()
{
    QVERIFY(!Vende(3).isEmpty());
    QCOMPARE(Emite(), 1);
    QVERIFY(AbrePrimera("Facturas"));
    // Null unless a dialog is open, so it serves both as a condition to wait for and as the field
    // itself.
    const auto importe = [this] { return QApplication::activeModalWidget() ? m_yo.Control("IMPORTE") : nullptr; };
    QPointer<QWidget> primero; // which may take its time to close
    // The first dialog gets 10 and Return. The second Return waits for an amount field that is not
    // the first one, as the old dialog may still be there, and one more follows in the window.
    // None of them may be taken as paying the rest, so COBRADO stays at 10,00 with one payment.
    m_yo.Despues({{importe,
                   [&] {
                       primero = importe();
                       m_yo.Teclea("10");
                       m_yo.Tecla(Qt::Key_Return);
                   }},
                  {[&] { return importe() && importe() != primero; }, [this] { m_yo.Tecla(Qt::Key_Return); }}});
    QVERIFY(m_yo.Pulsa("Cobrar"));
    m_yo.Tecla(Qt::Key_Return);
    QCOMPARE(m_yo.Pendiente(), QString());
    QTRY_COMPARE_WITH_TIMEOUT(m_yo.Muestra("COBRADO"), QString("10,00"), Persona::mucho);
    QCOMPARE(m_yo.Control("COBROS")->findChild<QTableView*>()->model()->rowCount(), 1);
    QCOMPARE(m_otro->Lee("COBROS", "ID").last().Texto("MEDIO"), QString("E")); // at the counter
}

/// But for the line that has not begun, and an open list.
void tst_factura_cliente::escapeNoDescartaNada()
{
    QVERIFY(Nueva());
    m_yo.Teclea(m_otro->LeeUna("ARTICULOS", "ID", "GRA001").Texto("EAN"));
    m_yo.Tecla(Qt::Key_Return);
    QVERIFY(Hay(2));
    m_yo.Tecla(Qt::Key_Escape);
    QVERIFY(Hay(1));
    // Escape is pressed before the focus moves, so it is tried first where the last line has left
    // the keyboard and then in the table. The field of the customer has its turn below, with its
    // list open.
    for (const char* donde : {"LINEAS", "CLIENTE_NAME"}) {
        m_yo.Tecla(Qt::Key_Escape);
        HazLoAplazado();
        QVERIFY(!QApplication::activeModalWidget() && Hay(1));
        m_yo.Control(donde)->setFocus();
    }

    m_yo.Control("CLIENTE_NAME")->setFocus();
    m_yo.Tecla(Qt::Key_F4);
    QTRY_VERIFY(QApplication::activePopupWidget());
    m_yo.Foto("clientes");
    m_yo.Tecla(Qt::Key_Escape);
    QVERIFY(!QApplication::activePopupWidget());
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY(Dice("Cancelar", QMessageBox::Yes).contains("todas sus líneas"));
}

/// A line that was begun and left is not there any more, and none takes its place.
void tst_factura_cliente::quitaLaLineaQueSeVe()
{
    QVERIFY(Nueva());
    for (const char* codigo : {"GRA001", "GRA002"}) {
        const int filas = Lineas()->model()->rowCount();
        m_yo.Tecla(Qt::Key_Tab);
        m_yo.Teclea(codigo);
        m_yo.Tecla(Qt::Key_Tab);
        // Past what the article has said already.
        QTRY_COMPARE_WITH_TIMEOUT(Lineas()->currentIndex().column(), int(Cantidad), Persona::mucho);
        m_yo.Teclea("3");
        m_yo.Tecla(Qt::Key_Return);
        QVERIFY(Hay(filas + 1));
    }
    // The cursor is in the third line, which is empty and goes without a question. It then stands
    // in the second, GRA002, which is asked about and kept with No.
    QVERIFY(m_yo.Pulsa("Quitar línea"));
    QVERIFY(Hay(2));
    HazLoAplazado();
    QVERIFY(!Persona::EnDialogo<QMessageBox>());
    QVERIFY(Dice("Quitar línea", QMessageBox::No).contains("Etiopía")); // the one beside it, and not the first
    Persona::ClicEnFila(Lineas(), 0, Articulo);
    QVERIFY(Dice("Quitar línea", QMessageBox::Yes).contains("Colombia"));
    QVERIFY(Hay(1));
    QCOMPARE(Celda(0, Codigo), QString("GRA002"));
    QVERIFY(Dice("Cancelar", QMessageBox::Yes).contains("todas sus líneas"));
}

/// The line is stored first, and the invoice then: it stays in sight, to be paid.
void tst_factura_cliente::emiteDesdeLaLinea()
{
    QVERIFY(Nueva());
    QVERIFY(EscribeArticulo("gra001"));
    m_yo.Teclea("3");
    // The 3 is still in an open cell when the button is pressed. An issued invoice has its number
    // in the title, told here by the 20 it begins with, while a draft reads "Factura por emitir".
    QVERIFY(m_yo.Pulsa("Emitir"));
    HazLoAplazado();
    QVERIFY2(Titulo().startsWith("Factura 20"), qPrintable(Titulo()));
    QVERIFY(m_yo.Boton("Cobrar"));
}

void tst_factura_cliente::buscaPorUnaParte()
{
    // Parts of names are enough, in small letters and without their accents: "cafeteria" with
    // "logro" gives three customers. An empty town is not typed at all.
    const struct
    {
        const char *nombre, *poblacion;
        QStringList hallados;
    } busquedas[] = {{"estaci", "", {"Bar La Estación"}},
                     {"cafeteria", "logro", {"Cafetería Amelia", "Cafetería Bretón", "Cafetería El Molino"}}};
    for (const auto& busqueda : busquedas) {
        m_yo.Despues({{[this] { return QApplication::activeModalWidget() && m_yo.Control("NAME"); },
                       [this, &busqueda] {
                           m_yo.Escribe(m_yo.Control("NAME"), busqueda.nombre);
                           if (*busqueda.poblacion)
                               m_yo.Escribe(m_yo.Control("POBLACION"), busqueda.poblacion);
                           m_yo.Tecla(Qt::Key_Return);
                       }}});
        QVERIFY(m_yo.Menu("Ventas", "Buscar clientes"));
        QCOMPARE(m_yo.Pendiente(), QString());
        QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Clientes"), Persona::mucho);
        const auto nombres = [this] {
            QStringList nombres;
            const auto* tabla = m_ventana->GetCurrentView()->findChild<QTableView*>();
            for (int i = 0; i < tabla->model()->rowCount(); ++i)
                nombres << tabla->model()->index(i, 1).data().toString();
            nombres.sort();
            return nombres;
        };
        QTRY_COMPARE_WITH_TIMEOUT(nombres(), busqueda.hallados, Persona::mucho);
        m_ventana->closeView();
    }
}

/// Only what is odd is asked, and what is missing is said.
void tst_factura_cliente::emiteConPreguntas()
{
    QVERIFY(!Vende(5).isEmpty());
    QCOMPARE(Emite(), 1); // of today
    QVERIFY(m_yo.Pulsa("Nueva factura"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura por emitir"), Persona::mucho);
    QTRY_VERIFY_WITH_TIMEOUT(!m_yo.Boton("Aceptar"), Persona::mucho);
    QVERIFY(Dice("Emitir", QMessageBox::Ok).contains("cliente"));
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Bar La");
    m_yo.Tecla(Qt::Key_Tab);
    QVERIFY(Dice("Emitir", QMessageBox::Ok).contains("no tiene líneas"));
    QVERIFY(m_yo.Pulsa("Añadir línea"));
    QVERIFY(Hay(1));
    // More than there are, in two lines.
    const int hay = m_otro->LeeUna("ARTICULOS", "ID", "LIB002").Texto("EXISTENCIAS").toInt();
    // The first line takes all that is in stock and the second two more, so the question has to
    // add both up: with 10 in stock it names 12, and once the invoice is issued -2 are left.
    for (int cantidad : {hay, 2}) {
        const int filas = Lineas()->model()->rowCount();
        m_yo.Tecla(Qt::Key_Tab);
        m_yo.Teclea("LIB002");
        m_yo.Tecla(Qt::Key_Tab);
        QTRY_COMPARE_WITH_TIMEOUT(Lineas()->currentIndex().column(), int(Cantidad), Persona::mucho);
        m_yo.Teclea(QString::number(cantidad));
        m_yo.Tecla(Qt::Key_Return);
        QVERIFY(Hay(filas + 1));
    }
    const QString dicho = Dice("Emitir", QMessageBox::No);
    QVERIFY2(dicho.contains("Recetas con té") && dicho.contains(QString::number(hay + 2)), qPrintable(dicho));
    QCOMPARE(m_yo.Muestra("NUMERO"), QString());
    QVERIFY(Titulo().startsWith("Factura por emitir "));
    QVERIFY(Dice("PDF", QMessageBox::Ok).endsWith(Titulo() + ".pdf"));

    const QString fecha = m_yo.Muestra("FECHA");
    m_yo.Escribe(m_yo.Control("FECHA"), QDate::currentDate().addDays(20).toString("dd/MM/yyyy"));
    QVERIFY(Dice("Emitir", QMessageBox::Ok).contains("fecha"));
    // An earlier one than that of the last invoice, unless each year has its own.
    const QDate ayer = QDate::currentDate().addDays(-1);
    // On the first of January yesterday belongs to the year before, which has its own last
    // invoice. The question about the date does not come then, and the invoice keeps the date of
    // yesterday.
    const bool otroAno = ayer.year() != QDate::currentDate().year();
    m_yo.Escribe(m_yo.Control("FECHA"), ayer.toString("dd/MM/yyyy"));
    // Writes the due date as so many days from today and returns it as text. With -2 it lies
    // before the date of the invoice, which is yesterday, and is refused; the one 77 days ahead
    // must still be there after issuing.
    const auto vence = [this](int dias) {
        const QString fecha = QDate::currentDate().addDays(dias).toString("dd/MM/yyyy");
        m_yo.Escribe(m_yo.Control("VENCIMIENTO"), fecha);
        return fecha;
    };
    const QString pasado = vence(-2);
    QVERIFY(Dice("Emitir", QMessageBox::Ok).contains(pasado + ", es anterior"));
    QVERIFY(EstaEn("VENCIMIENTO"));
    const QString acordado = vence(77);
    // No in the first round must leave the invoice without a number, which the second round checks
    // before it presses again. The stock is asked about first and gets Yes, the date second and
    // gets the answer of the round. When the year has changed, the stock is the only question and
    // gets that answer itself.
    for (const auto respuesta : {QMessageBox::No, QMessageBox::Yes}) {
        QString fechas, existencias;
        if (otroAno)
            m_yo.Despues({m_yo.Responde(respuesta, &existencias)});
        else
            m_yo.Despues({m_yo.Responde(QMessageBox::Yes, &existencias), m_yo.Responde(respuesta, &fechas)});
        QCOMPARE(m_yo.Muestra("NUMERO"), QString());
        QVERIFY(m_yo.Pulsa("Emitir"));
        QCOMPARE(m_yo.Pendiente(), QString());
        QVERIFY2(otroAno || fechas.contains("Ya hay una factura"), qPrintable(fechas));
    }
    QTRY_VERIFY_WITH_TIMEOUT(!m_yo.Muestra("NUMERO").isEmpty(), Persona::mucho);
    QVERIFY(Dice("PDF", QMessageBox::Ok).endsWith("Factura " + m_yo.Muestra("NUMERO") + ".pdf"));
    QCOMPARE(m_yo.Muestra("FECHA"), otroAno ? ayer.toString("dd/MM/yyyy") : fecha);
    QCOMPARE(m_yo.Muestra("VENCIMIENTO"), acordado);
    QCOMPARE(m_otro->LeeUna("ARTICULOS", "ID", "LIB002").Texto("EXISTENCIAS"), QString("-2"));
    // What comes back lacks nothing.
    QVERIFY(Nueva() && EscribeArticulo("LIB002"));
    m_yo.Teclea("-1");
    QVERIFY(m_yo.Pulsa("Emitir"));
    QTRY_VERIFY_WITH_TIMEOUT(!m_yo.Muestra("NUMERO").isEmpty(), Persona::mucho);
}

/// What somebody is writing stays as it is, and keeps no other from being issued. Who has said yes has seen all that is
/// issued, what is not in stock, and which lines have no VAT but for those that are exempt.
void tst_factura_cliente::emiteTodasMenosLaAbierta()
{
    const QString abierta = Vende(3), otra = Vende(4);
    m_otro->Agrega(m_otro->Nueva("IMPUESTOS").Pon("ID", "SIN").Pon("NAME", "Exento"));
    m_otro->Agrega(m_otro->Nueva("ARTICULOS").Pon("ID", "CURSO").Pon("NAME", "Curso exento").Pon("IMPUESTO", "SIN"));
    m_otro->Agrega(m_otro->Nueva("ARTICULOS").Pon("ID", "TAZA").Pon("NAME", "Taza sin tipo"));
    for (const char* articulo : {"CURSO", "TAZA", ""}) {
        const QString concepto = *articulo ? m_otro->LeeUna("ARTICULOS", "ID", articulo).Texto("NAME") : "Porte";
        m_otro->Agrega(m_otro->Nueva("LINEAS")
                           .Pon("FACTURA", otra)
                           .Pon("ARTICULO", articulo)
                           .Pon("CONCEPTO", concepto)
                           .Pon("CANTIDAD", 1)
                           .Pon("PRECIO", 1));
    }
    m_otro->Confirma();
    QVERIFY(AbrePrimera("Por emitir"));
    QCOMPARE(Titulo(), "Factura por emitir " + abierta);
    QString pregunta, otraVez, fin, llegada;
    QElapsedTimer tarda;
    // While the first question is open a third draft comes in, and the Yes is held back until 6500
    // ms have gone by. The client must then ask again with the new total, 57,45 instead of 39,30,
    // which is 18,15 more for the third invoice. The 39,30 are two invoices of 18,15 and the three
    // added lines at 1 each.
    m_yo.Despues({{[] { return Persona::EnDialogo<QMessageBox>() != nullptr; },
                   [&] {
                       llegada = Vende(5);
                       tarda.start();
                   }},
                  {[&] { return tarda.hasExpired(6500); }, [] {}},
                  m_yo.Responde(QMessageBox::Yes, &pregunta),
                  m_yo.Responde(QMessageBox::Yes, &otraVez),
                  m_yo.Responde(QMessageBox::Ok, &fin)});
    QVERIFY(m_yo.Menu("Ventas", "Emitir facturas"));
    QCOMPARE(m_yo.Pendiente(), QString());
    // The invoice that is open here is counted in the question but not issued: of three, two go
    // out, and the closing message names the customer of the one left.
    QVERIFY2(pregunta.contains("2 facturas con la fecha de hoy") && pregunta.contains("39,30"), qPrintable(pregunta));
    // The exempt course may be named for its stock, at the start of a line, but not among the
    // lines without VAT; looking for ": Curso" tells the two apart.
    QVERIFY2(pregunta.contains("Taza") && pregunta.contains("Porte") && !pregunta.contains(": Curso"),
             qPrintable(pregunta));
    QVERIFY2(pregunta.contains("\nCurso exento: se venden 1 y hay 0"), qPrintable(pregunta));
    QVERIFY2(otraVez.contains("3 facturas") && otraVez.contains("57,45"), qPrintable(otraVez));
    QVERIFY2(fin.contains("2 facturas emitidas") && fin.contains("Bar La Estación"), qPrintable(fin));
    QCOMPARE(m_otro->LeeUna("FACTURAS", "ID", llegada).Texto("ESTADO"), QString("E"));
    QCOMPARE(m_otro->LeeUna("FACTURAS", "ID", abierta).Texto("ESTADO"), QString("P"));
    QCOMPARE(m_otro->LeeUna("FACTURAS", "ID", otra).Texto("ESTADO"), QString("E"));
}

void tst_factura_cliente::laNuevaNoEsDeLaAbierta_data()
{
    QTest::addColumn<QString>("lista");
    QTest::addColumn<bool>("menu");
    QTest::newRow("draft, toolbar") << "Por emitir" << false;
    QTest::newRow("issued, menu") << "Facturas" << true;
}

/// Whoever writes one invoice after the other keeps no colleague waiting, and loses none with another one: also with
/// the same customer and article.
void tst_factura_cliente::laNuevaNoEsDeLaAbierta()
{
    QFETCH(QString, lista);
    QFETCH(bool, menu);
    const QString primera = Vende(3);
    if (menu)
        QCOMPARE(Emite(), 1);
    QVERIFY(AbrePrimera(lista.toUtf8().constData()));
    const QString abierta = Titulo();
    m_yo.Escribe(m_yo.Control("OBSERVACIONES"), "A medias");

    if (menu)
        QVERIFY(m_yo.Menu("Ventas", "Nueva factura"));
    else
        QVERIFY(m_yo.Pulsa("Nueva factura"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Factura por emitir"), Persona::mucho);
    QVERIFY(!QApplication::activeModalWidget());
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Bar La");
    m_yo.Tecla(Qt::Key_Tab);
    QVERIFY(m_yo.Pulsa("Añadir línea") && Hay(1));
    QVERIFY(EscribeArticulo("gra001"));
    QVERIFY(m_yo.Pulsa("Emitir"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura 20"), Persona::mucho);
    const QString numero = m_yo.Muestra("NUMERO");
    // A colleague sells and issues while both invoices are open here. Exactly one goes out, so in
    // the row with the draft the half-written one is not among them.
    QVERIFY(!Vende(4).isEmpty());
    QCOMPARE(Emite(), 1);
    QVERIFY(m_yo.Pulsa("Cerrar"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), abierta, Persona::mucho);
    Ficha nueva = m_otro->LeeUna("FACTURAS", "NUMERO", numero);
    // Bloquea() throws an Aviso while the record is held elsewhere. When it succeeds, Confirma()
    // follows at once, so that the trial does not keep the record itself.
    const auto estaLibre = [&] {
        try {
            m_otro->Bloquea(nueva);
            m_otro->Confirma();
            return true;
        } catch (const Aviso&) {
            return false; // its form may still wait for what it has asked last
        }
    };
    QTRY_VERIFY_WITH_TIMEOUT(estaLibre(), Persona::mucho);

    // By the number that its tab has.
    QVERIFY(Dice(menu ? "Cerrar" : "Cancelar", QMessageBox::Yes).contains(abierta.section(' ', -1) + " ha cambiado"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), lista, Persona::mucho);
    QCOMPARE(m_otro->LeeUna("FACTURAS", "NUMERO", numero).Texto("ESTADO"), QString("E"));
    if (menu)
        return;
    // The draft of this row is still on the server and would turn up in the lists and counts of
    // later tests. It is locked before it is deleted, as records are before any change here.
    Ficha borrador = m_otro->LeeUna("FACTURAS", "ID", primera);
    m_otro->Bloquea(borrador);
    m_otro->Elimina(borrador);
    m_otro->Confirma();
}

/// What is no article gets its rate where it is written, and whoever forgets it is asked.
void tst_factura_cliente::unPorteLlevaIva()
{
    QVERIFY(Nueva());
    // Tab has to stop at each column here: without an article nothing is filled in that could be
    // skipped. Waiting for the column after each key keeps the text from going into the wrong
    // cell.
    const auto ve = [this](int columna) {
        m_yo.Tecla(Qt::Key_Tab);
        return QTest::qWaitFor([=] { return Lineas()->currentIndex().column() == columna; }, Persona::mucho);
    };
    QVERIFY(ve(Codigo) && ve(Articulo) && ve(Concepto));
    m_yo.Teclea("Porte urgente");
    QVERIFY(ve(Cantidad) && ve(Precio));
    m_yo.Teclea("12");
    QVERIFY(ve(Descuento) && ve(Iva));
    const QString dicho = Dice("Emitir", QMessageBox::No);
    QVERIFY2(dicho.contains("No llevan IVA") && dicho.contains("Porte urgente"), qPrintable(dicho));
    QCOMPARE(m_yo.Muestra("NUMERO"), QString());
    QVERIFY(Dice("Cancelar", QMessageBox::Yes).contains("todas sus líneas"));
}

/// Whatever has become since of its customer, its article and its VAT. Who presses twice is told.
void tst_factura_cliente::loEmitidoSeDevuelveComoSeEmitio()
{
    const auto cambia = [this](Ficha ficha, const char* campo, const QVariant& valor) {
        m_otro->Bloquea(ficha);
        m_otro->Modifica(ficha.Pon(campo, valor));
        m_otro->Confirma();
    };
    // A function and not a value, so that each change starts from the record as it is by then and
    // not from one read before the last change.
    const auto articulo = [this] { return m_otro->LeeUna("ARTICULOS", "ID", "TES007"); };
    const QString documento =
        Ejecuta(m_ribera->GetAcceso(), "VENDER", {ZCDato(3), ZCDato(QString("TES007")), ZCDato(7)}).GetTexto();
    // The line was sold at 10,00 % and gets a discount of 5; its article then moves to GEN, which
    // is 21,00 %. Line and article no longer agree, and the question has to say so.
    cambia(m_otro->Lee("LINEAS", "ID", documento).first(), "DESCUENTO", 5);
    cambia(articulo(), "IMPUESTO", "GEN");
    QVERIFY(AbrePrimera("Por emitir"));
    QString dicho = Dice("Emitir", QMessageBox::Yes);
    QVERIFY2(dicho.contains("Té blanco Pai Mu Tan, lata 50 g: lleva el 10,00 %, y su artículo tiene el 21,00 %"),
             qPrintable(dicho));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura 20"), Persona::mucho);
    const Ficha emitida = m_otro->LeeUna("FACTURAS", "ID", documento);
    // Changed after issuing, so that a return made from the present records, and not from the
    // invoice, would show itself by another price or tax number.
    cambia(articulo(), "PRECIO", 99);
    cambia(m_otro->LeeUna("CLIENTES", "ID", "3"), "NIF", "72000001X");
    // Once the client has heard of it.
    QTRY_VERIFY_WITH_TIMEOUT(Dice("PDF", QMessageBox::Ok).contains("el NIF con los que se emitió"), Persona::mucho);

    const QString titulo = Titulo();
    QVERIFY(m_yo.Pulsa("Anular"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura por emitir "), Persona::mucho);
    QVERIFY(Hay(1) && !m_yo.Boton("Buscar"));
    m_yo.Escribe(m_yo.Control("CLIENTE_NAME"), "Cafetería El");
    QCOMPARE(m_yo.Muestra("CLIENTE_NAME"), QString("Bar La Estación"));
    QVERIFY(m_yo.Pulsa("Emitir")); // which asks nothing
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura 20"), Persona::mucho);
    QCOMPARE(m_yo.Pendiente(), QString());
    const QString anulacion = Titulo();
    const Ficha devuelta = m_otro->LeeUna("FACTURAS", "NUMERO", m_yo.Muestra("NUMERO"));
    // The amounts are the same with the opposite sign. They must not be zero, because zero equals
    // its own opposite and would prove nothing.
    for (const char* importe : {"BASE", "CUOTA"})
        QVERIFY(devuelta.Numero(importe) == -emitida.Numero(importe) && !emitida.Numero(importe).IsZero());
    for (const char* texto : {"NOMBRE", "NIF", "DIRECCION", "POBLACION", "PAGO"})
        QCOMPARE(devuelta.Texto(texto), emitida.Texto(texto));
    QVERIFY(!Dice("PDF", QMessageBox::Ok).contains("se emitió"));

    // Taken back itself, it has the rate of then once more. What is for a part may have another one beside it.
    QVERIFY(m_yo.Pulsa("Anular"));
    QTRY_VERIFY_WITH_TIMEOUT(Titulo().startsWith("Factura por emitir "), Persona::mucho);
    // Seven were sold, and the quantity is now 2, so this one covers a part. It is accepted as a
    // draft, and a second Anular must ask and point to that draft before it makes another.
    Persona::ClicEnFila(Lineas(), 0, Cantidad);
    m_yo.Teclea("2");
    m_yo.Tecla(Qt::Key_Return);
    QVERIFY(m_yo.Pulsa("Aceptar"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), anulacion, Persona::mucho);
    QVERIFY(Dice("Anular", QMessageBox::No).contains("Factura por emitir "));
    m_yo.Despues({m_yo.Responde(QMessageBox::No, &dicho)});
    QVERIFY(m_yo.Menu("Ventas", "Emitir facturas"));
    QCOMPARE(m_yo.Pendiente(), QString());
    QVERIFY2(dicho.contains("Emitir 1 factura") && !dicho.contains("IVA"), qPrintable(dicho));
    QVERIFY(m_yo.Pulsa("Cerrar"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), titulo, Persona::mucho);

    // The invoice first issued has been taken back already: the message names the one that did it,
    // and the count shows that no new draft was made.
    const int facturas = m_otro->Lee("FACTURAS", "ID").size();
    QVERIFY(Dice("Anular", QMessageBox::Ok).contains(anulacion));
    QCOMPARE(m_otro->Lee("FACTURAS", "ID").size(), facturas);
}

void tst_factura_cliente::unMovimientoDiceCuantasQuedaran()
{
    const int hay = m_otro->LeeUna("ARTICULOS", "ID", "TES005").Texto("EXISTENCIAS").toInt();
    QVERIFY(m_yo.Menu("Almacén", "Nuevo movimiento"));
    QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("QUEDARAN"), Persona::mucho);
    m_yo.Escribe(m_yo.Control("ARTICULO_NAME"), "Manzanilla");
    m_yo.Tecla(Qt::Key_Tab);
    // Nothing is accepted here: the form works the result out from what is typed, so with 40 in
    // stock it reads 250.
    m_yo.Escribe(m_yo.Control("UNIDADES"), "210");
    QCOMPARE(m_yo.Muestra("QUEDARAN"), QString::number(hay + 210));
}

/// Formulas name it, and the articles that have it.
void tst_factura_cliente::elCodigoDelIvaSeQueda()
{
    QVERIFY(m_yo.Menu("Ajustes", "Tipos de IVA"));
    QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Tipos de IVA"), Persona::mucho);
    auto* tabla = m_ventana->GetCurrentView()->findChild<QTableView*>();
    QTRY_COMPARE_WITH_TIMEOUT(tabla->model()->index(0, 0).data().toString(), QString("GEN"), Persona::mucho);
    Persona::ClicEnFila(tabla, 0, 1);
    // Return opens the existing GEN, where typing X changes nothing; Insert opens a new rate,
    // which takes the X. Both forms are cancelled.
    for (const auto& [tecla, queda] : {std::pair{Qt::Key_Return, "GEN"}, {Qt::Key_Insert, "X"}}) {
        m_yo.Tecla(tecla);
        QTRY_VERIFY_WITH_TIMEOUT(m_yo.Control("ID"), Persona::mucho);
        m_yo.Escribe(m_yo.Control("ID"), "X");
        QCOMPARE(m_yo.Muestra("ID"), QString(queda));
        QVERIFY(m_yo.Pulsa("Cancelar"));
        QTRY_COMPARE_WITH_TIMEOUT(Titulo(), QString("Tipos de IVA"), Persona::mucho);
    }
}

void tst_factura_cliente::elBancoNoCobraBorradoresNiAnuladas()
{
    // Customer 16 gets three invoices: one issued, one of -1 that names the first in ANULA and is
    // issued too, and one left as a draft. Neither the first nor the draft may be collected by the
    // bank.
    const QString vendida = Vende(16);
    // Only looked at for not being zero, since accepted drafts of earlier tests may be issued
    // along with this one.
    QVERIFY(Emite());
    const QString anulada = m_otro->LeeUna("FACTURAS", "ID", vendida).Texto("NUMERO");
    Ficha devuelve = m_otro->LeeUna("FACTURAS", "ID", Vende(16, -1));
    m_otro->Bloquea(devuelve);
    m_otro->Modifica(devuelve.Pon("ANULA", anulada));
    m_otro->Confirma();
    QVERIFY(Emite());

    Ficha borrador = m_otro->LeeUna("FACTURAS", "ID", Vende(16)); // who pays by direct debit
    QCOMPARE(borrador.Texto("FORMA_PAGO"), QString("R60"));
    QString dicho;
    m_yo.Despues({m_yo.Responde(QMessageBox::Yes), m_yo.Responde(QMessageBox::Ok, &dicho)});
    QVERIFY(m_yo.Menu("Informes", "Remesa de recibos"));
    QCOMPARE(m_yo.Pendiente(), QString());
    QFile remesa(dicho.mid(dicho.indexOf('/')));
    QVERIFY2(remesa.open(QIODevice::ReadOnly), qPrintable(dicho));
    const QLocale espanol("es_ES");
    int recibos = 0;
    double suma = 0;
    // Fields are parted by semicolons. A RECIBO line has the number of the invoice second and its
    // amount last, and the FIN line repeats the count and the sum, which must match what has been
    // added up so far. A draft would show itself by a number that does not begin with 20.
    for (const QString& linea : QString::fromUtf8(remesa.readAll()).split('\n')) {
        const QStringList partes = linea.trimmed().split(';');
        if (partes.first() == "RECIBO") {
            QVERIFY2(partes.value(1).startsWith("20") && partes.value(1) != anulada, qPrintable(linea));
            ++recibos;
            suma += espanol.toDouble(partes.last());
        } else if (partes.first() == "FIN") {
            QCOMPARE(partes.value(1).toInt(), recibos);
            // Compared in whole cents, as sums of doubles can differ in their last places.
            QCOMPARE(qRound(espanol.toDouble(partes.value(2)) * 100), qRound(suma * 100));
        }
    }
    // A file without any receipt would pass the checks on single lines.
    QVERIFY(recibos > 0);
    m_otro->Bloquea(borrador);
    m_otro->Elimina(borrador);
    m_otro->Confirma();
}

void tst_factura_cliente::sobreviveAlCliente_data()
{
    QTest::addColumn<bool>("conBoton");
    QTest::newRow("button") << true;
    QTest::newRow("keyboard") << false;
}

/// Each line of a new invoice is safe once the next one has begun, in whatever way it was.
void tst_factura_cliente::sobreviveAlCliente()
{
    QFETCH(bool, conBoton);
    // Two processes run this same test. The one that was started has no server of its own: it
    // writes two lines, begins a third and waits for its end. The other one starts it, kills it
    // and looks at what is left.
    if (!m_ribera) { // the client that will be killed
        QVERIFY(Nueva("Hotel Los", conBoton));
        for (int filas = 2; filas <= 3; ++filas) {
            m_yo.Tecla(Qt::Key_Tab);
            m_yo.Teclea("GRA005");
            m_yo.Tecla(Qt::Key_Tab);
            m_yo.Tecla(Qt::Key_Return);
            QVERIFY(Hay(filas));
        }
        std::puts(escritas);
        // Output to a pipe is buffered; without this the text might not reach the parent while the
        // client is still alive.
        std::fflush(stdout);
        QTest::qWait(Persona::mucho);
        return;
    }
    // It would ask for its password again once the server has been killed.
    m_ventana.reset();
    m_cliente.reset();
    const Acceso acceso = m_ribera->GetAcceso();
    QProcess otro;
    QProcessEnvironment entorno = QProcessEnvironment::systemEnvironment();
    entorno.insert(variableOtro, QStringList{acceso.url, acceso.usuario, acceso.password}.join('|'));
    otro.setProcessEnvironment(entorno);
    // The same program again, but with this test and data row alone, such as
    // sobreviveAlCliente:button. The variable makes its initTestCase() sign in to the server of
    // this process instead of starting one.
    otro.start(QCoreApplication::applicationFilePath(), {QString("sobreviveAlCliente:") + QTest::currentDataTag()});
    QByteArray dicho;
    // The output can come in pieces and is collected before it is searched. The wait ends early if
    // the process is gone, and the next check then shows what it has said.
    QTRY_VERIFY2_WITH_TIMEOUT((dicho += otro.readAll()).contains(escritas) || otro.state() == QProcess::NotRunning,
                              dicho.constData(), Persona::mucho);
    QVERIFY2(dicho.contains(escritas), dicho.constData());
    otro.kill();
    otro.waitForFinished();
    // This session belongs to the server that is about to be killed, so it is dropped first, and a
    // new one is made after the restart.
    m_otro.reset();
    m_ribera->Mata();
    m_ribera->Reinicia();
    m_otro = std::make_unique<Sesion>(acceso);
    const Ficha factura = m_otro->Lee("FACTURAS", "ID").last();
    // The third line had only begun, so two are stored. Each of them was stored as the next one
    // began, since the invoice itself was not accepted.
    QCOMPARE(m_otro->Lee("LINEAS", "ID", factura.Texto("ID")).size(), 2);
    // Nobody has accepted it.
    Emite();
    QCOMPARE(m_otro->LeeUna("FACTURAS", "ID", factura.Texto("ID")).Texto("ESTADO"), QString("P"));
}

// Taken down in the reverse order of their making, since the window uses the client, and client
// and session use the server.
void tst_factura_cliente::cleanupTestCase()
{
    m_ventana.reset();
    m_cliente.reset();
    m_otro.reset();
    m_ribera.reset();
}

QTEST_MAIN(tst_factura_cliente)
#include "tst_factura_cliente.moc"
