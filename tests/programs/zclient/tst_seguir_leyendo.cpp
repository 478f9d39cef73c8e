/*
 * Types bar codes into a client on an X display of its own, as a scanner would, and compares the
 * invoice lines that the server has stored with the expected ones. A test opens an invoice with
 * AbreFactura, reads some codes, plays steps through Haz that move the keyboard elsewhere, and
 * reads on. The client is another process, which is asked for its window, title and fields, while
 * a session of the test's own reads the server. Tests share the client as long as they pass, so
 * m_factura has to be set anew for each invoice before GetLineas is asked.
 */
#include "examples/ribera/Vistas.h"
#include "tests/programs/zclient/ClienteObservado.h"

#include <QProcess>
#include <QTemporaryDir>
#include <QtTest>

#include <future>

/// Somebody reads articles into an invoice with a scanner, which types each code in no time and presses Return. Between
/// two of them he does something else, by mouse or keys, and does not look where the keyboard is.
class tst_seguir_leyendo : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void dondeEste_data();
    void dondeEste();
    void loEmitidoSeDiceUnaVez();
    void sigueLaNota_data();
    void sigueLaNota();
    void loDevueltoSeReemplaza();
    void elOrdenadorSeParaEnUnCodigo();
    void unCodigoEsUnDato();
    void unaPreguntaInterrumpeUnCodigo();
    void laCantidadSeAdelanta();
    void otroProgramaTomaElTeclado();
    void cleanup();
    void cleanupTestCase();

private:
    static void PonRecambios(const Solucion&);
    /// A step for each line: "clic campo TOTAL", "doble celda 0 CANTIDAD", "tecla Escape", "texto 12", "espera titulo
    /// Inicio".
    bool Haz(const QString& pasos);
    // The half second gives the client time to deal with the code before the next step. Where
    // codes have to follow each other at once, a test calls m_escritorio.Lee itself.
    bool Lee(const QString& codigo)
    {
        const bool leido = m_escritorio.Lee(codigo);
        QThread::msleep(500);
        return leido;
    }
    /// With its customer, and the keyboard in its first line.
    bool AbreFactura();
    /// A client of its own, on that line, with two articles in its invoice.
    bool LeeDosPor(const LineaLenta&);
    QStringList GetLineas() const;
    /// "0 1*": the first article, and seven of the second.
    QStringList Articulos(const QString& cuales) const;

    QTemporaryDir m_carpeta;
    Escritorio m_escritorio;
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<Sesion> m_sesion;
    std::unique_ptr<ClienteObservado> m_cliente;
    // Codes 0 to 4 belong to the articles 0 to 4. There are two more articles: 5 is found by its
    // name and not by the scanner, and 6 is a line without any. Expected lines are written with
    // these numbers.
    QStringList m_codigos, m_articulos;
    // The ID of the invoice under test, by which GetLineas chooses its lines.
    QString m_factura;
};

// Extends the solution that ClienteRibera gets in initTestCase by a table whose rows begin with a
// name and have the code second. unCodigoEsUnDato needs such a list, in which a code is a value
// like others and the first cell is the wrong place for it.
void tst_seguir_leyendo::PonRecambios(const Solucion& solucion)
{
    ZCMapCaja* caja = solucion.aplicacion;
    Tabla recambios(solucion.datos, "RECAMBIOS", "Recambios", "Recambio");
    recambios.Texto("NAME", "Nombre", 32);
    recambios.Numero("EAN", "Código de barras", 13);
    recambios.Indice("NAME", "Nombre", tiAceptaRepetidas, {"NAME"});
    ZCMapObjeto* rejilla = Rejilla(caja, "RECAMBIOS", "Recambios", "RECAMBIOS", nullptr,
                                   {{"#NAME", "Nombre", 200}, {"#EAN", "Código de barras", 200}});
    HazEditable(rejilla, {"#NAME", "#EAN"});
    Accion(caja, "RECAMBIOS", "Recambios", "ARTICULO",
           {Total(Todos(caja, "TODOS_LOS_RECAMBIOS", "Recambios", "RECAMBIOS", "NAME")), Total(rejilla)});
    Lanzador(caja->GetObjeto(moMenu, Id("PRINCIPAL")), "RECAMBIOS");
}

void tst_seguir_leyendo::initTestCase()
{
    if (!m_escritorio.Empieza())
        QSKIP("There is no Xvfb or no xdotool here.");
    m_ribera = std::make_unique<ClienteRibera>(QStringList(), &tst_seguir_leyendo::PonRecambios);
    m_sesion = std::make_unique<Sesion>(m_ribera->GetAcceso());
    const QList<Ficha> articulos = m_sesion->Lee("ARTICULOS", "EAN");
    // The third to the seventh article in the order of their codes, which makes five.
    for (const Ficha& articulo : articulos.mid(2, 5)) {
        m_codigos << articulo.Texto("EAN");
        m_articulos << articulo.Texto("ID") + " 1";
    }
    // This becomes number 5. The rows that write "manz" or a whole code by hand expect it between
    // what has been read before and after.
    const auto manzanilla = std::find_if(articulos.begin(), articulos.end(), [](const Ficha& articulo) {
        return articulo.Texto("NAME").startsWith("Manzanilla");
    });
    m_articulos << manzanilla->Texto("ID") + " 1"
                << " 1"; // that one has no article
}

void tst_seguir_leyendo::cleanupTestCase()
{
    // Client and session both talk to the server, so it goes last.
    m_cliente.reset();
    m_sesion.reset();
    m_ribera.reset();
}

void tst_seguir_leyendo::cleanup()
{
    if (QTest::currentTestFailed()) // the next one begins with a client of its own
        m_cliente.reset();
}

// Runs the steps in order and stops at the first that fails, with a warning that tells which
// window and title were in front. The first word chooses what is done and the rest is passed on in
// one piece, so titles and texts may have blanks. A word that is none of the five known ones is a
// wait: "espera titulo Por emitir" asks for titulo until the answer begins with "Por emitir", for
// ten seconds at most.
bool tst_seguir_leyendo::Haz(const QString& pasos)
{
    for (const QString& paso : pasos.split('\n', Qt::SkipEmptyParts)) {
        const QString que = paso.section(' ', 0, 0), resto = paso.section(' ', 1);
        bool hecho = true;
        if (que == "clic" || que == "doble")
            hecho = m_cliente->Clic(resto, que == "clic" ? 1 : 2);
        else if (que == "tecla")
            hecho = m_escritorio.Teclea({resto}, 50);
        else if (que == "lee")
            hecho = Lee(resto);
        else if (que == "texto")
            hecho = m_escritorio.Teclea(Escritorio::Teclas(resto), 50);
        else
            hecho = m_cliente->EsperaA(
                resto.section(' ', 0, 0), [&](const QString& dicho) { return dicho.startsWith(resto.section(' ', 1)); },
                10000);
        if (!hecho) {
            qWarning() << paso << m_cliente->Pregunta("ventana") << m_cliente->Pregunta("titulo");
            return false;
        }
        // A person needs a moment between two steps. A test in which the next key has to come
        // sooner calls Clic or Teclea directly.
        QThread::msleep(200);
    }
    return true;
}

// Keeps a client that is there, and starts one when a failed test or a test with a slow line has
// taken it away. The invoice is begun from the first page, whatever tab was in front. The last
// step waits for the cell of the code, so that the first code does not come before it.
bool tst_seguir_leyendo::AbreFactura()
{
    if (!m_cliente) {
        m_cliente = std::make_unique<ClienteObservado>(m_escritorio, m_carpeta.path());
        if (!m_cliente->Empieza(m_ribera->GetAcceso(), quint16(QUrl(m_ribera->GetAcceso().url).port())))
            return false;
    }
    return Haz("clic pestana Inicio\nclic boton Nueva factura\nclic campo CLIENTE_NAME\ntexto bar la estac\n"
               "tecla Tab\nclic boton Añadir línea\nespera columna ARTICULO_EAN");
}

bool tst_seguir_leyendo::LeeDosPor(const LineaLenta& linea)
{
    // This has to exist before AbreFactura is called, which would otherwise start a client that
    // goes straight to the server and not by the slow line.
    m_cliente = std::make_unique<ClienteObservado>(m_escritorio, m_carpeta.path());
    const bool leidos = m_cliente->Empieza(m_ribera->GetAcceso(), linea.GetPuerto()) && AbreFactura() &&
                        Lee(m_codigos.at(0)) && Lee(m_codigos.at(1));
    // They are sorted by ID, and the last one is the invoice that has just been begun.
    m_factura = m_sesion->Lee("FACTURAS", "ID").last().Texto("ID");
    return leidos;
}

QStringList tst_seguir_leyendo::Articulos(const QString& cuales) const
{
    QStringList articulos;
    // For "0 1*", the 0 takes entry 0 as it is, with quantity 1. The star takes entry 1 up to its
    // blank, which is the ID, and puts " 7" behind it, since 7 is the quantity that the steps
    // type.
    for (const QString& cual : cuales.split(' '))
        articulos << (cual.endsWith('*') ? m_articulos.at(cual.at(0).digitValue()).section(' ', 0, 0) + " 7"
                                         : m_articulos.at(cual.toInt()));
    return articulos;
}

// Reads from the server and not from the screen, so a line counts once it is stored. A line
// without article gives " 1", which is entry 6 of m_articulos.
QStringList tst_seguir_leyendo::GetLineas() const
{
    QStringList lineas;
    for (const Ficha& linea : m_sesion->Lee("LINEAS", "ID", m_factura))
        lineas << linea.Texto("ARTICULO") + ' ' + linea.Texto("CANTIDAD");
    return lineas;
}

void tst_seguir_leyendo::dondeEste_data()
{
    QTest::addColumn<QString>("pasos");
    QTest::addColumn<QString>("lineas"); // of the first three, and of the two that follow; "!" behind a message
    // The lines are numbers as Articulos reads them. "0 3 2 4" means that code 3 has replaced the
    // article of the second line and code 4 has begun a new one. "0 1 2 !3 4" means that a message
    // comes up at code 3, and that the code still gets its line once this is answered.
    const struct
    {
        const char *nombre, *pasos, *lineas;
    } sitios[] = {
        {"where he was", "", "0 1 2 3 4"},
        {"the ground below the lines", "clic campo LINEAS", "0 1 2 3 4"},
        {"the ground of the form", "clic fondo TOTAL", "0 1 2 3 4"},
        {"the total", "clic campo TOTAL", "0 1 2 3 4"},
        {"the number", "clic campo NUMERO", "0 1 2 3 4"},
        {"the payments", "clic campo COBROS", "0 1 2 3 4"},
        {"the amount of another line", "clic celda 1 IMPORTE", "0 1 2 3 4"},
        {"the article of another line", "clic celda 1 ARTICULO_NAME", "0 1 2 3 4"},
        {"a code by hand behind that", "clic celda 1 ARTICULO_NAME\ntexto 8400026000183\ntecla Return", "0 1 2 5 3 4"},
        {"the quantity of another line", "clic celda 1 CANTIDAD", "0 1 2 3 4"},
        {"a quantity without Return", "clic celda 1 CANTIDAD\ntexto 7", "0 1* 2 3 4"},
        {"a price", "clic celda 1 PRECIO", "0 1 2 3 4"},
        {"a note", "clic campo OBSERVACIONES\ntexto sin prisa", "0 1 2 3 4"},
        {"a shortened name", "tecla Tab\ntecla Tab\ntexto manz", "0 1 2 5 3 4"},
        {"the code of a line", "clic celda 1 ARTICULO_EAN", "0 3 2 4"},
        {"an empty text", "tecla Tab\ntecla Tab\ntecla Tab", "0 1 2 6 4"},
        {"an article that nobody knows", "tecla Up\ntecla Return\ntecla Tab\ntecla Tab\ntexto 5\ntecla Return",
         "0 1 2 !3 4"},
        {"the same in the next line", "tecla Tab\ntecla Tab\ntexto zz", "0 1 2 !3 4"},
        {"a quantity that is none", "clic celda 1 CANTIDAD\ntexto 5-", "0 1 2 !3 4"},
        {"a quantity in the place of a code", "tecla Up\ntexto 5\ntecla Return", "0 1 2 !3 4"},
        {"a click behind a code that nobody knows", "lee 8400026999999\nclic campo TOTAL", "0 1 2 3 4"},
        {"Escape in the empty line", "tecla Escape", "0 1 2 3 4"},
        {"a quantity corrected", "clic celda 1 CANTIDAD\ntexto 7\ntecla Return", "0 1* 2 3 4"},
        {"a quantity corrected, and the total", "clic celda 1 CANTIDAD\ntexto 7\nclic campo TOTAL", "0 1* 2 3 4"},
        {"a line taken out",
         "clic celda 1 CANTIDAD\nclic boton Quitar línea\nespera ventana QMessageBox\nclic boton Sí", "0 2 3 4"},
        {"a line left in", "clic celda 1 CANTIDAD\nclic boton Quitar línea\nespera ventana QMessageBox\nclic boton No",
         "0 1 2 3 4"},
        {"no line to take out", "clic boton Quitar línea", "0 1 2 3 4"},
        {"a customer looked for", "clic boton Buscar\nespera ventana ZCLocalizadorDlg\ntecla Escape", "0 1 2 3 4"},
        {"the preview", "clic boton Vista previa\nespera ventana ZCPVCDlg\ntecla Escape", "0 1 2 3 4"},
        {"a menu opened and left", "clic menu Ventas\ntecla Escape", "0 1 2 3 4"},
        {"a menu left open", "clic menu Ventas", "0 1 2 3 4"},
        {"the first page", "clic pestana Inicio\nespera titulo Inicio\nclic pestana %1", "0 1 2 3 4"},
        {"another invoice begun",
         "clic pestana Inicio\nclic boton Nueva factura\nclic campo CLIENTE_NAME\ntexto bar la estac\ntecla Tab\n"
         "clic boton Añadir línea\nespera columna ARTICULO_EAN\nclic pestana %1",
         "0 1 2 3 4"},
        {"behind an arrow key", "tecla Up", "0 1 2 3 4"},
        {"a page up", "tecla Prior", "0 1 2 3 4"},
        {"down from the empty line", "tecla Down", "0 1 2 3 4"},
        {"a quantity corrected from below", "tecla Up\ntecla Tab\ntecla Tab\ntexto 7\ntecla Return", "0 1 2* 3 4"},
        {"a line opened by Return",
         "tecla Escape\ntecla Shift_L\ntecla Shift_L\ntecla Return\nespera columna ARTICULO_EAN", "0 1 2 3 4"},
        {"a draft opened again",
         "clic boton Aceptar\nclic menu Ventas\nclic menu Por emitir\nespera titulo Por emitir\ntecla End\n"
         "tecla Return\nclic campo TOTAL",
         "0 1 2"},
    };
    for (const auto& sitio : sitios)
        QTest::newRow(sitio.nombre) << QString(sitio.pasos) << QString(sitio.lineas);
}

void tst_seguir_leyendo::dondeEste()
{
    QFETCH(QString, pasos);
    QFETCH(QString, lineas);
    QVERIFY(AbreFactura());
    for (int i = 0; i < 3; ++i)
        QVERIFY(Lee(m_codigos.at(i)));
    m_factura = m_sesion->Lee("FACTURAS", "ID").last().Texto("ID");
    // All three have to be stored before the steps begin, or a late one could be taken for
    // something that the steps have done.
    QTRY_COMPARE_WITH_TIMEOUT(GetLineas(), m_articulos.mid(0, 3), 10000);
    // Counted over all invoices. With five expected lines the total has to grow by two, with four
    // by one, and with three it stays.
    const int todas = m_sesion->Lee("LINEAS", "ID").size();
    // The title of this invoice takes the place of %1 before the steps leave it, so that they find
    // its tab again.
    QVERIFY(Haz(pasos.contains("%1") ? pasos.arg(m_cliente->Pregunta("titulo")) : pasos));
    // Taken behind the steps, which may have led elsewhere. From here on the codes must not change
    // the tab.
    const QString titulo = m_cliente->Pregunta("titulo");
    for (int i = 3; i < 5; ++i) {
        QVERIFY(Lee(m_codigos.at(i)));
        if (lineas.contains('!' + QString::number(i)))
            QVERIFY(Haz("espera ventana ZCMessageBox\ntecla Return"));
    }
    // The marks have served in the loop and are no part of the numbers.
    const QStringList esperadas = Articulos(lineas.remove('!'));
    // With three expected lines the comparison below is true at once, so a line that should not
    // come is given a second to show itself.
    if (esperadas.size() <= 3)
        QThread::sleep(1);
    QTRY_COMPARE_WITH_TIMEOUT(GetLineas().join(", "), esperadas.join(", "), 3000);
    QCOMPARE(m_sesion->Lee("LINEAS", "ID").size(), todas + esperadas.size() - 3); // nor in another invoice
    QCOMPARE(m_cliente->Pregunta("ventana"), QString("ZCClientWindow"));
    QCOMPARE(m_cliente->Pregunta("titulo"), titulo);
    QVERIFY(Haz("clic boton Aceptar"));
}

/// The next customer's goods are read while the paid invoice is still open.
void tst_seguir_leyendo::loEmitidoSeDiceUnaVez()
{
    QVERIFY(AbreFactura() && Lee(m_codigos.at(0)));
    m_factura = m_sesion->Lee("FACTURAS", "ID").last().Texto("ID");
    QVERIFY(Haz("clic boton Emitir"));
    // The first two calls have no pause behind them, so three codes come in one go. One Return
    // answers the message, and the window in front shows afterwards that no second one has
    // followed.
    QVERIFY(m_escritorio.Lee(m_codigos.at(1)) && m_escritorio.Lee(m_codigos.at(2)) && Lee(m_codigos.at(3)));
    QVERIFY(Haz("espera ventana ZCMessageBox\ntecla Return"));
    QThread::msleep(500);
    QCOMPARE(m_cliente->Pregunta("ventana"), QString("ZCClientWindow"));
    QCOMPARE(GetLineas(), m_articulos.mid(0, 1));
}

void tst_seguir_leyendo::sigueLaNota_data()
{
    QTest::addColumn<QString>("pasos");
    QTest::newRow("the preview") << "clic boton Vista previa\nespera ventana ZCPVCDlg\ntecla Escape";
    QTest::newRow("no line to take out") << "clic boton Quitar línea";
}

/// He writes a note, presses a button by mouse and writes on. No line begins with it, and Return presses nothing again.
void tst_seguir_leyendo::sigueLaNota()
{
    QFETCH(QString, pasos);
    QVERIFY(AbreFactura() && Lee(m_codigos.first()));
    m_factura = m_sesion->Lee("FACTURAS", "ID").last().Texto("ID");
    // "sin" and "prisa" are typed on the two sides of the button, and "hoy" behind Return. The
    // expected "sinprisa hoy" has every letter in its place and a blank where Return was pressed.
    QVERIFY(Haz("clic campo OBSERVACIONES\ntexto sin\n" + pasos + "\ntexto prisa\ntecla Return\ntexto hoy"));
    QCOMPARE(m_cliente->Pregunta("texto OBSERVACIONES"), QString("sinprisa hoy"));
    QCOMPARE(m_cliente->Pregunta("ventana"), QString("ZCClientWindow"));
    QVERIFY(Haz("clic boton Aceptar"));
    QTRY_COMPARE(GetLineas(), m_articulos.mid(0, 1));
}

/// Who takes a slip back types the right value.
void tst_seguir_leyendo::loDevueltoSeReemplaza()
{
    QVERIFY(AbreFactura());
    QVERIFY(Haz("clic menu Almacén\nclic menu Revisar lo que falta\nclic campo MINIMO\ntexto 30\ntecla Escape\n"
                "espera ventana QMessageBox\nclic boton No\nespera ventana ZCClientWindow\ntexto 25"));
    // The 30 was still in the field after the answer. Letters put behind it would give 3025.
    QCOMPARE(m_cliente->Pregunta("texto MINIMO"), QString("25"));
}

/// It has something else to do for a moment, and the next letters have come when it goes on.
void tst_seguir_leyendo::elOrdenadorSeParaEnUnCodigo()
{
    QVERIFY(AbreFactura() && Lee(m_codigos.at(0)));
    m_factura = m_sesion->Lee("FACTURAS", "ID").last().Texto("ID");
    for (int i = 1; i < 5; ++i) {
        QVERIFY(Haz("clic campo OBSERVACIONES"));
        // The future waits in its destructor until the thread has ended, so the client is running
        // again before the next code, also when a check fails. Three times 50 ms of running and 60
        // ms of standing still make 330 ms, during which the letters are typed.
        const auto paradas = std::async(std::launch::async, [this] {
            for (int parada = 0; parada < 3; ++parada) {
                QThread::msleep(50);
                Senala(m_cliente->GetProceso(), SIGSTOP);
                QThread::msleep(60);
                Senala(m_cliente->GetProceso(), SIGCONT);
            }
        });
        QVERIFY(m_escritorio.Teclea(Escritorio::Teclas(m_codigos.at(i) + '\n'), 28));
    }
    QTRY_COMPARE(GetLineas().join(", "), m_articulos.mid(0, 5).join(", "));
    QVERIFY(Haz("clic boton Aceptar"));
}

/// Of the goods that somebody writes in a list, whose rows begin with a name.
void tst_seguir_leyendo::unCodigoEsUnDato()
{
    // The invoice stays open behind the list and would be another place for the code. One record
    // with this EAN shows that it has gone into the row where he was.
    QVERIFY(AbreFactura() && Haz("clic menu Recambios\ntecla Insert\ntexto freno\ntecla Tab") &&
            Lee(m_codigos.first()));
    const QList<Ficha> recambios = m_sesion->Lee("RECAMBIOS", "NAME");
    QCOMPARE(recambios.size(), 1);
    QCOMPARE(recambios.first().Texto("EAN"), m_codigos.first());
}

/// It opens between two letters, and the whole code goes on behind its answer.
void tst_seguir_leyendo::unaPreguntaInterrumpeUnCodigo()
{
    LineaLenta linea(quint16(QUrl(m_ribera->GetAcceso().url).port()));
    QVERIFY(LeeDosPor(linea));
    QVERIFY(Haz("clic celda 1 CANTIDAD\ntexto 7"));
    linea.PonRetraso(40); // the quantity is stored before the question
    // Haz would wait 200 ms after the click, and the question could be there before the first
    // letter.
    QVERIFY(m_cliente->Clic("boton Quitar línea"));
    QVERIFY(m_escritorio.Lee(m_codigos.at(2), 28));
    linea.PonRetraso(0);
    QVERIFY(Haz("espera ventana QMessageBox\nclic boton No"));
    QTRY_COMPARE(GetLineas().join(", "), Articulos("0 1* 2").join(", "));
    // The client is connected through the slow line, which ends with this function. It is ended
    // first, and AbreFactura starts another for the next test.
    m_cliente.reset();
}

/// It is typed while the cell has yet to open, and the next code comes before that.
void tst_seguir_leyendo::laCantidadSeAdelanta()
{
    LineaLenta linea(quint16(QUrl(m_ribera->GetAcceso().url).port()));
    QVERIFY(LeeDosPor(linea));
    linea.PonRetraso(400);
    QVERIFY(m_cliente->Clic("celda 1 CANTIDAD"));
    // The key comes right behind the click and the code 200 ms later, both within the 400 ms by
    // which the line is slowed down.
    QVERIFY(m_escritorio.Teclea({"7"}, 2));
    QThread::msleep(200);
    QVERIFY(Lee(m_codigos.at(2)));
    linea.PonRetraso(0);
    QTRY_COMPARE(GetLineas().join(", "), Articulos("0 1* 2").join(", "));
    m_cliente.reset();
}

/// It does so while the quantity is being stored that stood before the code, which waits until people are back.
void tst_seguir_leyendo::otroProgramaTomaElTeclado()
{
    QVERIFY(AbreFactura() && Lee(m_codigos.at(0)) && Haz("clic celda 0 CANTIDAD\ntexto 7"));
    m_factura = m_sesion->Lee("FACTURAS", "ID").last().Texto("ID");
    m_ribera->Detiene();
    // The result is kept and checked below, behind Sigue. A check that fails here would leave the
    // server stopped for the tests that follow.
    const bool leido = m_escritorio.Lee(m_codigos.at(1)) && Haz("espera ventana ZCEsperaServidor");
    QProcess otro;
    otro.setProcessEnvironment(m_escritorio.GetEntorno());
    // This is the same executable, which main turns into another program because of its argument.
    // The environment puts it on the display of the client.
    otro.start(QCoreApplication::applicationFilePath(), {"otro"});
    QThread::msleep(800);
    m_ribera->Sigue();
    // No window of the client is in front any more: the other program has the keyboard.
    QVERIFY(leido && m_cliente->EsperaA("ventana", [](const QString& ventana) { return ventana.isEmpty(); }));
    QThread::sleep(1);
    otro.kill();
    otro.waitForFinished();
    const QStringList esperadas{m_articulos.at(0).section(' ', 0, 0) + " 7", m_articulos.at(1)};
    QTRY_COMPARE(GetLineas().join(", "), esperadas.join(", "));
}

// One executable has three parts: the program that takes the keyboard, the client that is watched
// when ZCLIENT_DIRECCION is set, and the test itself. The first two return before the
// QCoreApplication is made here, since Qt wants one application object in a process.
int main(int argc, char** argv)
{
    if (argc > 1 && !qstrcmp(argv[1], "otro"))
        return Escritorio::AbreOtroPrograma();
    if (qEnvironmentVariableIsSet("ZCLIENT_DIRECCION"))
        return ClienteObservado::Atiende(argc, argv);
    const QCoreApplication aplicacion(argc, argv);
    tst_seguir_leyendo prueba;
    return QTest::qExec(&prueba, argc, argv);
}
#include "tst_seguir_leyendo.moc"
