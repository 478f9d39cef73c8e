#include "tests/core/values/Semillas.h"
#include "tests/core/values/Senala.h"
#include "tests/programs/zclient/ClienteObservado.h"

#include <QTemporaryDir>
#include <QtTest>

/// Somebody types faster than the program works, on a display, with real keys, and with a server that may be far away.
/// What arrives is what was typed, where it was meant. Each row of ZCL_LINEAS is one way to type: "milliseconds a key,
/// milliseconds to the server, lines, moment in which it stands still for four seconds", divided by semicolons.
class tst_tecleo : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void init();
    void lineas_data();
    void lineas();
    void trasUnClic();
    void enLaCeldaPulsada();
    void escaner();
    void unLocalizador();
    void nombreConAcento();
    void fichaRecienAbierta();
    void conLasFlechas();
    void unTextoNoContesta();
    void unTextoNoEmite();
    void seDejaDeEsperar();
    void elServidorSigue();
    void elServidorVuelve();
    void laTapaCerrada_data();
    void laTapaCerrada();
    void cleanup();
    void cleanupTestCase();

private:
    static constexpr int margen = 1000; ///< for a machine that runs all other tests, too
    QString AbreFactura(bool porCodigo = true);
    void CuentaTabs();
    QStringList GetFacturas() const;
    QStringList GetLineas(const QString& factura) const;

    QTemporaryDir m_carpeta;
    Escritorio m_escritorio;
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<LineaLenta> m_linea;
    std::unique_ptr<ClienteObservado> m_cliente;
    std::unique_ptr<Sesion> m_sesion;
    int m_tabsCantidad = 0, m_tabsLinea = 0;
};

void tst_tecleo::initTestCase()
{
    if (!m_escritorio.Empieza())
        QSKIP("There is no Xvfb or no xdotool here.");
    m_ribera = std::make_unique<ClienteRibera>();
    m_sesion = std::make_unique<Sesion>(m_ribera->GetAcceso());
    const QString url = m_ribera->GetAcceso().url;
    m_linea = std::make_unique<LineaLenta>(quint16(url.mid(url.lastIndexOf(':') + 1).toUInt()));
}

void tst_tecleo::init()
{
    m_linea->PonRetraso(0);
    m_cliente = std::make_unique<ClienteObservado>(m_escritorio, m_carpeta.path());
    QVERIFY(m_cliente->Empieza(m_ribera->GetAcceso(), m_linea->GetPuerto()));
}

void tst_tecleo::cleanup() { m_cliente.reset(); }

void tst_tecleo::cleanupTestCase()
{
    m_sesion.reset();
    m_linea.reset();
    m_ribera.reset();
}

/// A new one with its customer, and the keyboard in the first cell of its first line, or in the one for codes. Answers
/// its number.
QString tst_tecleo::AbreFactura(bool porCodigo)
{
    const QStringList antes = GetFacturas();
    if (!m_cliente->Clic("boton Nueva factura") || !m_cliente->Clic("campo CLIENTE_NAME") ||
        !m_escritorio.Teclea(Escritorio::Teclas("bar la estac\t"), 50) ||
        !m_cliente->EsperaA("texto CLIENTE_NAME", [](const QString& texto) { return texto.startsWith("Bar"); }) ||
        !m_cliente->Clic("campo LINEAS") || !m_escritorio.Teclea({"Insert"}, 50) ||
        !m_cliente->EsperaA("columna", [](const QString& columna) { return columna == "ARTICULO_EAN"; }))
        return {};
    if (porCodigo && (!m_escritorio.Teclea({"Tab"}, 50) ||
                      !m_cliente->EsperaA("columna", [](const QString& columna) { return columna == "ARTICULO_ID"; })))
        return {};
    for (const QString& numero : GetFacturas())
        if (!antes.contains(numero))
            return numero;
    return {};
}

QStringList tst_tecleo::GetFacturas() const
{
    QStringList numeros;
    for (const Ficha& factura : m_sesion->Lee("FACTURAS", "ID"))
        numeros << factura.Texto("ID");
    return numeros;
}

QStringList tst_tecleo::GetLineas(const QString& factura) const
{
    QStringList lineas;
    for (const Ficha& linea : m_sesion->Lee("LINEAS", "ID", factura))
        lineas << linea.Texto("ARTICULO").toLower() + ' ' + linea.Texto("CANTIDAD");
    return lineas;
}

void tst_tecleo::lineas_data()
{
    QTest::addColumn<int>("ms");
    QTest::addColumn<int>("retraso");
    QTest::addColumn<int>("cuantas");
    QTest::addColumn<int>("parado");
    for (const QString& fila :
         qEnvironmentVariable("ZCL_LINEAS", "5,0,5,0;15,25,5,0;60,600,2,0;60,0,12,1100").split(';')) {
        const QStringList partes = fila.split(',');
        QTest::newRow(qPrintable(QString("%1 ms a key, server at %2 ms, stands still at %3 ms")
                                     .arg(partes.at(0), partes.at(1), partes.at(3))))
            << partes.at(0).toInt() << partes.at(1).toInt() << partes.at(2).toInt() << partes.at(3).toInt();
    }
}

/// As the solution has it today: which cells Tab passes by is its business.
void tst_tecleo::CuentaTabs()
{
    const auto tabsHasta = [this](const QString& columna) {
        for (int n = 1; n < 9; ++n) {
            m_escritorio.Teclea({"Tab"}, 50);
            QThread::msleep(300);
            // The next line opens when this one is stored.
            QString cual;
            m_cliente->EsperaA(
                "columna", [&](const QString& dicha) { return !(cual = dicha).isEmpty(); }, 10000);
            if (cual == columna)
                return n;
        }
        return 0;
    };
    const QString primera = m_cliente->Pregunta("columna");
    m_escritorio.Teclea(Escritorio::Teclas("gra001"), 50);
    m_tabsCantidad = tabsHasta("CANTIDAD");
    m_escritorio.Teclea(Escritorio::Teclas("7"), 50);
    m_tabsLinea = tabsHasta(primera);
}

void tst_tecleo::lineas()
{
    QFETCH(int, ms);
    QFETCH(int, retraso);
    QFETCH(int, cuantas);
    QFETCH(int, parado);
    const QString factura = AbreFactura();
    QVERIFY(!factura.isEmpty());
    CuentaTabs();
    QVERIFY(m_tabsCantidad && m_tabsLinea);
    QStringList esperadas{"gra001 7"}, teclas;
    static const char* const articulos[] = {"gra002", "mol003", "tes005", "acc003", "lib001", "gra008"};
    for (int i = 0; i < cuantas; ++i) {
        const QString articulo = articulos[i % 6], cantidad = QString::number(i % 89 + 2);
        esperadas << articulo + ' ' + cantidad;
        teclas += Escritorio::Teclas(articulo + QString(m_tabsCantidad, '\t') + cantidad + QString(m_tabsLinea, '\t'));
    }
    m_linea->PonRetraso(retraso);
    QElapsedTimer reloj;
    reloj.start();
    std::thread para([&] {
        if (!parado)
            return;
        QThread::msleep(ulong(parado));
        m_ribera->Detiene();
        QThread::sleep(4);
        m_ribera->Sigue();
    });
    const bool bien = m_escritorio.Teclea(teclas, ms);
    para.join();
    QVERIFY(bien);
    const qint64 tecleado = reloj.elapsed();
    // Until nothing more comes.
    QStringList lineas;
    for (int quieto = 0, n = -1; lineas.size() < esperadas.size() && quieto < 20 + retraso / 5; ++quieto) {
        lineas = GetLineas(factura);
        quieto = lineas.size() == n ? quieto : 0;
        n = lineas.size();
        QThread::msleep(100);
    }
    int buenas = 0;
    for (int i = 1; i < esperadas.size(); ++i)
        buenas += lineas.value(i) == esperadas.at(i);
    qInfo("%d of %d lines are right; typed in %.1f s, stored in %.1f s", buenas, cuantas, double(tecleado) / 1000,
          double(reloj.elapsed()) / 1000);
    QCOMPARE(lineas, esperadas);
}

/// He types, clicks and types on without looking: whom the invoice is for, a button, and what that opens.
void tst_tecleo::trasUnClic()
{
    QVERIFY(!AbreFactura().isEmpty());
    CuentaTabs();
    QVERIFY(m_tabsCantidad && m_tabsLinea);
    for (int i = 0; i < qEnvironmentVariable("ZCL_FACTURAS", "2").toInt(); ++i) {
        const QStringList antes = GetFacturas();
        cleanup();
        init(); // it begins with the page that has the button
        QVERIFY(m_cliente->Clic("boton Nueva factura"));
        QString cliente, boton;
        QVERIFY(m_cliente->EsperaA("campo CLIENTE_NAME", [](const QString& campo) { return !campo.isEmpty(); }));
        QVERIFY(!(cliente = m_cliente->Pregunta("campo CLIENTE_NAME")).isEmpty());
        QVERIFY(!(boton = m_cliente->Pregunta("boton Añadir línea")).isEmpty());
        m_linea->PonRetraso(i % 2 * 25);
        const QStringList pulsa{"click", "1", "key", "--delay", "5"};
        QVERIFY(m_escritorio.Haz(QStringList{"mousemove"} + cliente.split(' ') + pulsa +
                                 Escritorio::Teclas("bar la estac\t") + QStringList{"mousemove"} + boton.split(' ') +
                                 pulsa + Escritorio::Teclas("\tgra002" + QString(m_tabsCantidad, '\t') + "7\n")));
        QTRY_COMPARE_WITH_TIMEOUT(GetFacturas().size(), antes.size() + 1, 20000);
        QTRY_COMPARE_WITH_TIMEOUT(GetLineas(GetFacturas().last()), QStringList{"gra002 7"}, 20000);
    }
}

/// He clicks on a cell and types, at once or a moment later, in the line where he was or in another one.
void tst_tecleo::enLaCeldaPulsada()
{
    const QString factura = AbreFactura();
    QVERIFY(!factura.isEmpty());
    CuentaTabs();
    QVERIFY(m_tabsCantidad && m_tabsLinea);
    QVERIFY(m_escritorio.Teclea(Escritorio::Teclas("gra002" + QString(m_tabsCantidad, '\t') + "7\n"), 50));
    QTRY_COMPARE_WITH_TIMEOUT(GetLineas(factura).size(), 2, 20000);
    int precio = 10;
    for (const int ms : {50, 150, 300, 600, 1000})
        for (const int linea : {1, 1, 0}) {
            const QString escrito = QString("%1,75").arg(++precio);
            QVERIFY(m_cliente->Clic(QString("celda %1 PRECIO").arg(linea)));
            QThread::msleep(ulong(ms));
            QVERIFY(m_escritorio.Teclea(Escritorio::Teclas(escrito + '\n'), 30));
            const auto guardado = [&] {
                return m_sesion->Lee("LINEAS", "ID", factura).at(linea).Numero("PRECIO").toDouble();
            };
            QTRY_COMPARE_WITH_TIMEOUT(guardado(), precio + 0.75, 10000);
        }
}

/// Scanners end each code with Return, and do not wait. One that nobody knows changes no line, and half a one neither.
void tst_tecleo::escaner()
{
    const QString factura = AbreFactura(false);
    QVERIFY(!factura.isEmpty());
    QStringList esperadas, teclas;
    for (const Ficha& articulo : m_sesion->Lee("ARTICULOS", "EAN").mid(2, 10)) {
        esperadas << articulo.Texto("ID").toLower() + " 1";
        teclas += Escritorio::Teclas(articulo.Texto("EAN") + '\n');
        if (esperadas.size() == 3)
            teclas += Escritorio::Teclas("8400026999999\n8\n");
    }
    QVERIFY(m_escritorio.Teclea(teclas, 2));
    QTRY_COMPARE_WITH_TIMEOUT(GetLineas(factura), esperadas, 20000);
}

/// It takes whom he has typed, and nobody in place of somebody it does not know.
void tst_tecleo::unLocalizador()
{
    for (const char* nombre : {"Molinillo manual de viaje", "Molinillo manual"}) {
        Ficha cliente = m_sesion->Nueva("CLIENTES");
        m_sesion->Agrega(cliente.Pon("NAME", nombre));
    }
    m_sesion->Confirma();
    QVERIFY(m_cliente->Clic("boton Nueva factura") && m_cliente->Clic("campo CLIENTE_NAME"));
    const auto esta = [](const QString& esperado) {
        return [esperado](const QString& dicho) { return dicho == esperado; };
    };
    m_linea->PonRetraso(50);
    QVERIFY(m_escritorio.Teclea({"alt+u"}, 50) && m_escritorio.Teclea(Escritorio::Teclas("molinillo manual\n"), 5));
    QVERIFY(m_cliente->EsperaA("texto CLIENTE_NAME", esta("Molinillo manual"), 20000));
    QVERIFY(m_escritorio.Teclea({"alt+u"}, 50) && m_escritorio.Teclea(Escritorio::Teclas("cafeteria lx\n"), 5));
    QVERIFY(m_cliente->EsperaA("ventana", esta("ZCLocalizadorDlg"), 20000));
    QThread::msleep(2000);
    QVERIFY(m_escritorio.Teclea({"Return", "Escape"}, 50));
    QVERIFY(m_cliente->EsperaA("ventana", esta("ZCClientWindow"), 20000));
    QCOMPARE(m_cliente->Pregunta("texto CLIENTE_NAME"), QString("Molinillo manual"));
}

/// Somebody types a name slowly. Its list has dropped down and its beginning has been completed, and still it has the
/// spaces and accents that he types.
void tst_tecleo::nombreConAcento()
{
    QVERIFY(m_escritorio.Ejecuta("setxkbmap", {"es"}));
    const auto es = [](const QString& nombre) { return [nombre](const QString& texto) { return texto == nombre; }; };
    QVERIFY(m_cliente->Clic("boton Nueva factura") && m_cliente->Clic("campo CLIENTE_NAME"));
    QVERIFY(m_escritorio.Teclea(Escritorio::Teclas("bar"), 50));
    QVERIFY(m_cliente->EsperaA("texto CLIENTE_NAME", es("Bar El Mirador"), 10000));
    QVERIFY(m_escritorio.Teclea({"space"}, 50));
    QThread::msleep(1000); // the next completion would be due
    QVERIFY(m_escritorio.Teclea({"dead_acute", "o", "x"}, 50));
    QVERIFY(m_cliente->EsperaA("texto CLIENTE_NAME", es("Bar óx"), 10000));
}

/// A form opens by a double click, and somebody types into a field as soon as he sees it.
void tst_tecleo::fichaRecienAbierta()
{
    QVERIFY(m_cliente->Clic("boton Clientes"));
    for (int i = 0; i < 3; ++i) {
        const QString movil = QString::number(600000000 + i);
        QVERIFY(m_cliente->Clic(QString("fila %1").arg(i), 2));
        QVERIFY(m_cliente->Clic("campo MOVIL"));
        const QString cliente = m_cliente->Pregunta("texto ID");
        QVERIFY(m_escritorio.Teclea(QStringList{"ctrl+a"} + Escritorio::Teclas(movil), 5));
        QVERIFY(m_cliente->EsperaA(
            "texto MOVIL", [&](const QString& texto) { return texto == movil; }, 5000));
        QVERIFY(m_cliente->Clic("boton Aceptar"));
        QVERIFY(m_cliente->EsperaA("titulo", [](const QString& titulo) { return titulo == "Clientes"; }));
        QCOMPARE(m_sesion->LeeUna("CLIENTES", "ID", cliente).Texto("MOVIL"), movil);
    }
}

/// He goes with the arrows from field to field, and at once presses the button behind them.
void tst_tecleo::conLasFlechas()
{
    QVERIFY(m_cliente->Clic("menu Ventas") && m_cliente->Clic("menu Buscar clientes"));
    QVERIFY(m_cliente->EsperaA("ventana", [](const QString& clase) { return clase.endsWith("Dlg"); }));
    QVERIFY(m_escritorio.Teclea({"Down", "l", "o", "g", "Down", "Return"}, 30));
    QVERIFY(m_cliente->EsperaA(
        "ventana", [](const QString& clase) { return clase == "ZCClientWindow"; }, 10000));
}

/// Nor does a key that was meant for what was there before.
void tst_tecleo::unTextoNoContesta()
{
    const QString factura = AbreFactura();
    QVERIFY(!factura.isEmpty());
    QVERIFY(m_cliente->Clic("boton Cancelar"));
    QVERIFY(m_escritorio.Teclea(Escritorio::Teclas("blanca no\n si"), 30));
    QVERIFY(m_cliente->EsperaA("ventana", [](const QString& clase) { return clase.endsWith("MessageBox"); }));
    QThread::msleep(500);
    QVERIFY(m_escritorio.Teclea(Escritorio::Teclas("n"), 30));
    QThread::msleep(500);
    QVERIFY(m_cliente->Pregunta("ventana").endsWith("MessageBox"));
}

/// Invoices cannot be taken back once they are issued. He types names and scans codes without looking.
void tst_tecleo::unTextoNoEmite()
{
    const QString factura = AbreFactura();
    QVERIFY(!factura.isEmpty());
    CuentaTabs();
    QVERIFY(m_cliente->Clic("boton Aceptar"));
    QVERIFY(m_cliente->Clic("menu Ventas") && m_cliente->Clic("menu Emitir facturas"));
    QVERIFY(m_cliente->EsperaA("ventana", [](const QString& clase) { return clase.endsWith("MessageBox"); }));
    QElapsedTimer reloj;
    reloj.start();
    do {
        QVERIFY(m_escritorio.Teclea(Escritorio::Teclas("el molino\n"), 150));
        QThread::msleep(900);
        QVERIFY(m_escritorio.Teclea(Escritorio::Teclas("8400026000011\n"), 2));
    } while (reloj.elapsed() < (EsPruebaLarga() ? 30000 : 5000));
    QVERIFY(m_cliente->Pregunta("ventana").endsWith("MessageBox"));
    QThread::sleep(1);
    QVERIFY(m_escritorio.Teclea({"Escape"}, 50));
    QVERIFY(m_cliente->EsperaA("ventana", [](const QString& clase) { return clase == "ZCClientWindow"; }));
    // The question is about all of them.
    const QList<Ficha> porEmitir = m_sesion->Lee("FACTURAS", "POR_EMITIR");
    QVERIFY(std::any_of(porEmitir.cbegin(), porEmitir.cend(),
                        [&](const Ficha& una) { return una.Texto("ID") == factura; }));
}

/// The server has stopped answering. What is waited for is said within two seconds, and given up within one.
void tst_tecleo::seDejaDeEsperar()
{
    QVERIFY(!AbreFactura().isEmpty());
    const quint32 programa = m_escritorio.GetVentanaPintada();
    m_ribera->Detiene();
    QElapsedTimer reloj;
    reloj.start();
    m_escritorio.Teclea(Escritorio::Teclas("gra001\t"), 5);
    quint32 espera = 0;
    while (reloj.elapsed() < 10000 && ((espera = m_escritorio.GetVentanaPintada()) == programa || !espera))
        QThread::msleep(50);
    const qint64 pintada = reloj.restart();
    m_escritorio.Teclea({"Escape"}, 5);
    m_cliente->Pregunta("ventana");
    const qint64 dejada = reloj.elapsed();
    m_ribera->Sigue();
    qInfo("said after %lld ms, given up in %lld ms", pintada, dejada);
    QVERIFY(espera && espera != programa);
    QVERIFY(pintada < 2000 + margen && dejada < 1000 + margen);
}

/// What was typed while the server did not answer is neither lost nor elsewhere.
void tst_tecleo::elServidorSigue()
{
    const QString factura = AbreFactura();
    CuentaTabs();
    QVERIFY(m_tabsCantidad && m_tabsLinea);
    m_ribera->Detiene();
    m_escritorio.Teclea(
        Escritorio::Teclas("gra002" + QString(m_tabsCantidad, '\t') + "12" + QString(m_tabsLinea, '\t')), 30);
    QThread::msleep(2500);
    m_escritorio.Teclea(
        Escritorio::Teclas("mol003" + QString(m_tabsCantidad, '\t') + "34" + QString(m_tabsLinea, '\t')), 30);
    m_ribera->Sigue();
    const QStringList esperadas{"gra001 7", "gra002 12", "mol003 34"};
    QTRY_COMPARE_WITH_TIMEOUT(GetLineas(factura), esperadas, 20000);
}

/// It has ended in between, and knows nobody any more. He scans a code each second, and does not look for a while.
void tst_tecleo::elServidorVuelve()
{
    cleanup();
    m_cliente = std::make_unique<ClienteObservado>(m_escritorio, m_carpeta.path());
    QVERIFY(m_cliente->Empieza(m_ribera->GetAcceso(), quint16(QUrl(m_ribera->GetAcceso().url).port())));
    const QString factura = AbreFactura(false);
    QVERIFY(!factura.isEmpty());
    QStringList esperadas;
    const QList<Ficha> articulos = m_sesion->Lee("ARTICULOS", "EAN");
    const auto escanea = [&](int n) {
        QThread::sleep(1);
        return m_escritorio.Teclea(Escritorio::Teclas(articulos.at(n).Texto("EAN") + '\n'), 2);
    };
    for (int i = 2; i < 5; ++i) {
        QVERIFY(escanea(i));
        esperadas << articulos.at(i).Texto("ID").toLower() + " 1";
    }
    QTRY_COMPARE(GetLineas(factura), esperadas);
    m_ribera->Mata();
    QVERIFY(escanea(5));
    m_ribera->Reinicia();
    for (int i = 0; i < (EsPruebaLarga() ? 30 : 8); ++i)
        QVERIFY(escanea(i % 5 + 5));
    // Now he reads, and answers, and closes the invoice.
    QStringList ventanas;
    for (int i = 0; i < 10 && m_cliente->Pregunta("titulo") != "Inicio"; ++i) {
        QThread::sleep(2);
        ventanas << m_cliente->Pregunta("ventana");
        if (ventanas.last() == "ZCClientWindow") {
            m_cliente->Clic("boton Aceptar");
            continue;
        }
        if (ventanas.last() == "ZCDlgServerConnectRun")
            m_escritorio.Haz({"key", "ctrl+a", "type", "--delay", "30", m_ribera->GetAcceso().password});
        QVERIFY(m_escritorio.Teclea({"Return"}, 50));
    }
    QCOMPARE(ventanas.count("ZCDlgServerConnectRun"), 1);
    m_sesion = std::make_unique<Sesion>(m_ribera->GetAcceso());
    QCOMPARE(GetLineas(factura).mid(0, 3), esperadas);
}

void tst_tecleo::laTapaCerrada_data()
{
    QTest::addColumn<int>("cuando"); // -1: each time
    QTest::addColumn<int>("segundos");
    const bool todas = EsPruebaLarga();
    for (const int cuando : todas ? QList<int>{-1, 0, 1, 2, 3} : QList<int>{1})
        QTest::addRow("%d", cuando) << cuando << (todas ? 120 : 2);
}

/// Somebody closes his laptop in the middle of an invoice, and goes on later. In a long run it is closed for so long
/// that the server has undone what was open.
void tst_tecleo::laTapaCerrada()
{
    QFETCH(int, cuando);
    QFETCH(int, segundos);
    const QStringList antes = GetFacturas();
    const auto duerme = [&](int paso) {
        if (cuando >= 0 && paso != cuando)
            return;
        Senala(m_cliente->GetProceso(), SIGSTOP);
        QThread::sleep(ulong(segundos));
        Senala(m_cliente->GetProceso(), SIGCONT);
    };
    const auto es = [](const QString& cual) { return [cual](const QString& dicho) { return dicho == cual; }; };
    QVERIFY(m_cliente->Clic("boton Nueva factura") && m_cliente->Clic("campo CLIENTE_NAME"));
    QVERIFY(m_escritorio.Teclea(Escritorio::Teclas("bar la estac\t"), 50));
    duerme(0);
    QVERIFY(m_cliente->Clic("campo LINEAS") && m_escritorio.Teclea({"Insert"}, 50));
    for (int linea = 1; linea < 3; ++linea) {
        QVERIFY(m_cliente->EsperaA("columna", es("ARTICULO_EAN")));
        QVERIFY(m_escritorio.Teclea(Escritorio::Teclas(QString("\tgra00%1\t").arg(linea)), 50));
        duerme(linea);
        QVERIFY(m_cliente->EsperaA("columna", es("CANTIDAD")));
        QVERIFY(m_escritorio.Teclea(Escritorio::Teclas("7\n"), 50));
    }
    QVERIFY(m_cliente->EsperaA("columna", es("ARTICULO_EAN")) && m_escritorio.Teclea({"Escape"}, 50));
    duerme(3);
    QVERIFY(m_cliente->Clic("boton Aceptar"));
    QVERIFY2(m_cliente->EsperaA(
                 "titulo",
                 [](const QString& titulo) { return !titulo.isEmpty() && !titulo.startsWith("Factura por emitir"); },
                 20000),
             qPrintable(m_cliente->Pregunta("ventana")));
    m_sesion = std::make_unique<Sesion>(m_ribera->GetAcceso()); // the other one has been silent for as long
    const QStringList ahora = GetFacturas();
    QVERIFY(!antes.contains(ahora.last())); // meanwhile the server undoes what other tests have left open
    QCOMPARE(GetLineas(ahora.last()), QStringList({"gra001 7", "gra002 7"}));
}

int main(int argc, char** argv)
{
    if (qEnvironmentVariableIsSet("ZCLIENT_DIRECCION"))
        return ClienteObservado::Atiende(argc, argv);
    const QCoreApplication aplicacion(argc, argv);
    tst_tecleo prueba;
    return QTest::qExec(&prueba, argc, argv);
}
#include "tst_tecleo.moc"
