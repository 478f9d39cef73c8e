/*
 * Runs a data session of a real client against the example server and judges the caches by the
 * requests that reach the server. Each test gets a new client from init, while the server and its
 * data go on from one test to the next unless Conecta restarts it with faults to play. Peticiones
 * hands over the requests noted since the last call and forgets them, so a bare call sets the
 * count back to zero. Writes follow one order: begin a transaction, read with a lock, change, then
 * commit or abort. The later tests check what the caches must forget when a transaction, another
 * client or a lost link makes their copies doubtful.
 */
#include "clientgui/session/ZCGestorSucursalesRun.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "core/model/ZCMapCajaDatos.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/records/Claves.h"
#include "core/records/ZCIndiceOrdenado.h"
#include "core/records/ZCKeyArray.h"
#include "core/records/ZCRegistro.h"
#include "core/values/Espera.h"
#include "core/values/ZCGestorMensajes.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QLabel>
#include <QProgressDialog>
#include <QtTest>

#include <thread>

/// The records of a data session: what is asked of the server, what the caches answer, and what they must forget.
class tst_datos_sesion : public QObject
{
    Q_OBJECT
public slots:
    // Connected by its name and signature in initTestCase. It stands among the public slots
    // because QtTest runs the private ones as tests.
    void mensaje(const QString& texto, int) { m_mensajes << texto; }

private slots:
    void initTestCase();
    void init();
    void cleanup() { m_cliente.reset(); }

    void lee();
    void cuentaPeticiones();
    void busca();
    void buscaPorIndiceComplejo();
    void regenera();
    void contenidos();
    void totalDentroDeLaTransaccion();
    void loEliminadoYDeshechoVuelve();
    void deshechaPorElServidor_data();
    void deshechaPorElServidor();
    void otroCliente();
    void servidorMudo();
    void enlacePerdido_data();
    void enlacePerdido();
    void confirmacionRehusada();

private:
    // Gives a record with a number but no data, ready to be read; without a number it is one to be
    // filled in and added.
    ZCRegistro Registro(const char* tabla, zdir n = 0) const
    {
        ZCRegistro registro(m_datos->GetCaja()->GetObjeto(moTabla, QLatin1String(tabla)));
        registro.SetDir(n);
        return registro;
    }
    static int Campo(const ZCRegistro& registro, const char* campo)
    {
        return registro.GetDiseno().PosicionCampo(ZCIdentificadorPrimario(campo));
    }
    static QString Texto(const ZCRegistro& registro, const char* campo)
    {
        QString valor;
        registro.GetCampo(Campo(registro, campo), valor);
        return valor;
    }
    static void Pon(ZCRegistro& registro, const char* campo, const QString& valor)
    {
        registro.SetCampo(Campo(registro, campo), valor);
    }
    // Builds the key from the table's own definition, as BusKey and BusLee expect it, so the tests
    // need not know its layout. It serves indexes whose key comes from a single value.
    QByteArray Clave(const char* tabla, const char* indice, const QString& valor) const
    {
        QByteArray clave;
        CalcularBufferClave(m_datos->GetCaja()->GetObjeto(moTabla, QLatin1String(tabla)),
                            ZCIdentificadorPrimario(indice), {ZCDato(valor)}, clave, modoBusDesde);
        return clave;
    }
    /// Another thread asks what has changed, whenever something has been stored.
    QStringList Peticiones() { return m_ribera->Peticiones().filter(QRegularExpression("^(?!R25|S00)")); }
    // The client must go before its server restarts; init then logs in again and points m_datos at
    // the new session. The options go to the server, such as "--fail" with the command that is to
    // fail.
    void Conecta(const QStringList& opciones = {})
    {
        m_cliente.reset();
        m_ribera->Reinicia(opciones);
        init();
    }

    const ZCIdentificadorPrimario m_clientes{"CLIENTES"}, m_id{"ID"};
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    // Belongs to the client, so it is good only as long as m_cliente is, and init sets it anew.
    ZCMainSucursalRunData* m_datos = nullptr;
    // Grows from test to test, so a test that checks it clears it first.
    QStringList m_mensajes;
};

void tst_datos_sesion::initTestCase()
{
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores | ZCGestorMensajes::Salida2, this,
                                       SLOT(mensaje(QString, int)));
    try {
        m_ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
}

void tst_datos_sesion::init()
{
    QString motivo;
    m_cliente = m_ribera->Entra(&motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    m_datos = static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
    QVERIFY(m_datos);
    // Drops what logging in has asked, so that each test counts its own requests.
    Peticiones();
}

void tst_datos_sesion::lee()
{
    ZCRegistro cliente = Registro("CLIENTES", 1);
    QVERIFY(!m_datos->LeerRegistroFromCache(&cliente));
    // The miss has set the number back to 0, so it must be given again before the next read.
    cliente.SetDir(1);
    QVERIFY(m_datos->LeerRegistro(&cliente));
    const QString nombre = Texto(cliente, "NAME");
    QVERIFY(!nombre.isEmpty());
    QCOMPARE(Peticiones(), QStringList{"R08 CLIENTES"});

    ZCRegistro otra = Registro("CLIENTES", 1);
    // Answered by the cache, as the next count shows: it holds the list's request and no R08.
    QVERIFY(m_datos->LeerRegistro(&otra) && m_datos->LeerRegistroFromCache(&otra));
    QCOMPARE(Texto(otra, "NAME"), nombre);
    ZCTabladir lista;
    lista.SetDirs({1, 2, 3, 88888}); // the last one is gone, and that is known from then on
    // The first call asks for the numbers not yet known in a single request, and the second finds
    // all four settled, the missing one included.
    QVERIFY(m_datos->MultiLeerRegistros(&otra, &lista) && m_datos->MultiLeerRegistros(&otra, &lista));
    QCOMPARE(Peticiones(), QStringList{"R09 CLIENTES"});

    for (int vez = 0; vez < 2; ++vez) { // nobody is asked a second time
        ZCRegistro nadie = Registro("CLIENTES", 99999);
        QVERIFY(!m_datos->LeerRegistro(&nadie));
        // The second time the error comes from what the cache remembers, and must be the same as
        // the server's.
        QCOMPARE(nadie.GetError(), quint16(ErrorZatp::errorFichaInexistente));
        QCOMPARE(nadie.GetDir(), 0u);
    }
    QCOMPARE(Peticiones().size(), 1);
}

void tst_datos_sesion::cuentaPeticiones()
{
    unsigned int trn = 0;
    ZCRegistro cliente = Registro("CLIENTES", 2);
    QVERIFY(m_datos->IniciarTransaccion("prueba", &trn));
    QVERIFY(m_datos->LockLeerRegistro(trn, &cliente));
    // The record is as it was read, so this succeeds without a request. That is why the five calls
    // of this transaction make four requests.
    QVERIFY(m_datos->ModificarRegistro(trn, &cliente)); // nothing to write
    Pon(cliente, "POBLACION", "HARO");
    QVERIFY(m_datos->ModificarRegistro(trn, &cliente));
    QVERIFY(m_datos->FinalizarTransaccion(trn));
    const QStringList peticiones = Peticiones();
    QVERIFY2(peticiones.size() == 4, qPrintable(peticiones.join('\n')));
    // After the commit the cache holds the new version, so the client's own write need not be read
    // back.
    QVERIFY(m_datos->LeerRegistroFromCache(&cliente));
    QCOMPARE(Texto(cliente, "POBLACION"), QString("HARO"));

    QVERIFY(m_datos->IniciarTransaccion("prueba", &trn));
    ZCRegistro nuevo = Registro("CLIENTES");
    Pon(nuevo, "NAME", "De paso");
    QVERIFY(m_datos->AgregarRegistro(trn, &nuevo));
    // The number and the code are filled in by the time the call returns.
    QVERIFY(nuevo.GetDir() && !Texto(nuevo, "ID").isEmpty());
    // Kept aside because deleting sets the record's number to 0.
    const zdir n = nuevo.GetDir();
    QVERIFY(m_datos->BorrarRegistro(trn, &nuevo));
    QCOMPARE(nuevo.GetDir(), 0u);
    nuevo.SetDir(n);
    // The deleted record has left the cache at once, not just when the transaction ends.
    QVERIFY(!m_datos->LeerRegistroFromCache(&nuevo));
    QVERIFY(m_datos->AbortarTransaccion(trn));
}

void tst_datos_sesion::busca()
{
    ZCRegistro cliente = Registro("CLIENTES", 3);
    QVERIFY(m_datos->LeerRegistro(&cliente));
    const QString codigo = Texto(cliente, "ID"), nombre = Texto(cliente, "NAME");
    const QByteArray clave = Clave("CLIENTES", "ID", codigo);
    Peticiones();
    ZCRegistro hallado = Registro("CLIENTES");
    QVERIFY(m_datos->BusLee(m_clientes, m_id, clave, &hallado)); // from the cache
    QCOMPARE(hallado.GetDir(), 3u);
    QCOMPARE(Peticiones(), QStringList());

    QCOMPARE(m_datos->BusKey(m_clientes, m_id, clave), 3u);
    // A code that nobody has and a table that does not exist both give 0.
    QCOMPARE(m_datos->BusKey(m_clientes, m_id, Clave("CLIENTES", "ID", "99999")), 0u);
    QCOMPARE(m_datos->BusKey(ZCIdentificadorPrimario("NADA"), m_id, clave), 0u);
    QVERIFY(m_datos->BusLeeCual(clPrimera, m_clientes, m_id, {}, &hallado));
    // Nothing comes before the first key, so the search fails and the reason is left in the
    // record.
    QVERIFY(!m_datos->BusLeeCual(clMenor, m_clientes, m_id, Clave("CLIENTES", "ID", Texto(hallado, "ID")), &hallado));
    QCOMPARE(hallado.GetError(), quint16(22));

    ZCTabladir todos, lista;
    QVERIFY(m_datos->BusAll(m_clientes, todos));
    QVERIFY(todos.count() > 3);
    // An empty part of a key fits every key, so the list is as long as the whole table.
    QVERIFY(m_datos->BusTdParte(m_clientes, ZCIdentificadorPrimario("NAME"), {}, lista));
    QCOMPARE(lista.count(), todos.count());
    QVERIFY(m_datos->BusTdPalabras(m_clientes, ZCIdentificadorPrimario("PALABRAS"), nombre, true, lista));
    QVERIFY(lista.Contiene(3));
    QVERIFY(m_datos->BusCampoIgual(m_clientes, ZCIdentificadorPrimario("NAME"), nombre, lista));
    QCOMPARE(lista.GetDirs(), QVector<quint32>{3});
    QVERIFY(
        m_datos->BusCampoLimites(m_clientes, ZCIdentificadorPrimario("COBRADO"), ZCDecimal(-1), ZCDecimal(0), lista));
    QVERIFY(!m_datos->BusCampoIgual(m_clientes, ZCIdentificadorPrimario("NADA"), nombre, lista));

    // The array is made for keys of one length, which both of these have.
    ZCKeyArray claves(clave.size()), faltan;
    claves.Add(clave);
    claves.Add(Clave("CLIENTES", "ID", "99999"));
    Peticiones();
    // Both keys travel in one request: the customer found ends in the list, and the key without
    // one in faltan.
    QVERIFY(m_datos->BusKeyMultiLeerRegistros(&hallado, m_id, claves, lista, faltan));
    QCOMPARE(lista.GetDirs(), QVector<quint32>{3});
    QCOMPARE(faltan.count(), 1u);
    QCOMPARE(Peticiones().size(), 1);
}

/// The lines that a customer has bought lie under keys that only the server has.
void tst_datos_sesion::buscaPorIndiceComplejo()
{
    const ZCIdentificadorPrimario compras("COMPRAS"), lineas("LINEAS");
    ZCTabladir todas, encontradas;
    QVERIFY(m_datos->BusAll(lineas, todas));
    // Every line has a place in this index, so the empty part finds as many as the table holds.
    QVERIFY(m_datos->BusTdParteIC(compras, {}, encontradas));
    QCOMPARE(encontradas.count(), todas.count());
    ZCRegistro linea = Registro("LINEAS");
    QByteArray clave;
    const zdir n = m_datos->BusKeyCualIC(clPrimera, compras, {}, &clave);
    QVERIFY(todas.Contiene(n));
    QVERIFY(m_datos->BusLeeIC(compras, clave, &linea));
    QCOMPARE(linea.GetDir(), n);
    // A record reached through the server's key is kept like any other and can then be read by
    // number.
    QVERIFY(m_datos->LeerRegistroFromCache(&linea));
    m_mensajes.clear();
    // Of the right length, but a key that no line has.
    const QByteArray ninguna(clave.size(), '\xFE');
    QVERIFY(!m_datos->BusLeeIC(compras, ninguna, &linea) && !m_datos->BusKeyIC(compras, ninguna));
    QCOMPARE(m_mensajes, QStringList()); // to find nothing is no error
    Peticiones();
    QVERIFY(!m_datos->BusLeeIC(lineas, clave, &linea)); // which is no complex index
    // Refused before anything is asked, so there is no request and no error number either.
    QCOMPARE(linea.GetError(), quint16(0));
    QVERIFY(Peticiones().isEmpty());
}

void tst_datos_sesion::regenera()
{
    // Watches the events of the whole application and collects each text that a progress dialog
    // shows, as they change while the work runs. It returns false so that the events still reach
    // their objects. Simplifying turns line breaks into single spaces, which the comparison below
    // relies on.
    struct : QObject
    {
        QSet<QString> textos;
        bool eventFilter(QObject* objeto, QEvent*) override
        {
            if (qobject_cast<QProgressDialog*>(objeto))
                for (const QLabel* texto : objeto->findChildren<QLabel*>())
                    textos += texto->text().simplified();
            return false;
        }
    } mira;
    qApp->installEventFilter(&mira);
    QVERIFY(m_datos->RegenerarIndicesTabla(m_clientes, true, nullptr));
    // Taken off before the checks, as these may leave the function early.
    qApp->removeEventFilter(&mira);
    QVERIFY(mira.textos.contains("Tabla Clientes -> Indexando claves")); // all its indexes in one go
    QVERIFY(m_datos->RegenerarDatosTabla(m_clientes, false, nullptr));
    QVERIFY(m_datos->RegenerarIndiceComplejo(ZCIdentificadorPrimario("COMPRAS"), true, nullptr));
    // An index that does not exist is reported as a failure.
    QVERIFY(!m_datos->RegenerarIndiceComplejo(ZCIdentificadorPrimario("NADA"), true, nullptr));
}

void tst_datos_sesion::contenidos()
{
    const ZCIdentificadorPrimario notas("NOTAS");
    ZCRegistro cliente = Registro("CLIENTES", 4);
    QVERIFY(m_datos->LeerRegistro(&cliente));
    cliente.NewCampoObjeto(notas)->SetTexto("Cierra los lunes");
    QVERIFY(m_datos->ModificarRegistroNoAsegurado(&cliente));
    // A successful write leaves the content unmodified, or the next write would send it again.
    QVERIFY(!cliente.IsModifiedAlgunCampoObjeto());
    Peticiones();

    // In the first round the content just written is still in the cache, so loading it costs 0
    // requests. The caches are then emptied, and the second round needs 1.
    for (const int peticiones : {0, 1}) { // from the cache, then from the server
        ZCRegistro otra = Registro("CLIENTES", 4);
        QVERIFY(m_datos->LeerRegistro(&otra));
        // In the second round the record itself is read from the server; that request is not to be
        // counted.
        Peticiones();
        QString texto, clave;
        // Also gives the key of the content, which is needed below to load it without a record.
        QCOMPARE(m_datos->LoadCampoObjetoFromCache(&otra, notas, clave), !peticiones);
        QVERIFY(m_datos->LoadCampoObjeto(&otra, notas));
        otra.GetCampoObjeto(notas)->GetTexto(texto);
        QCOMPARE(texto, QString("Cierra los lunes"));
        QVERIFY(!otra.IsModifiedAlgunCampoObjeto());
        QCOMPARE(Peticiones().size(), peticiones);
        m_datos->VaciaCaches();
        if (peticiones)
            continue;
        // The same key twice is asked for once, and the single load after it is served from the
        // cache: one request for both calls.
        QVERIFY(m_datos->LoadMultiCampoObjeto(m_clientes, {clave, clave}));
        QVERIFY(m_datos->LoadCampoObjeto(m_clientes, clave));
        QCOMPARE(Peticiones().size(), 1);
        // Empties the caches again, so that the second round really has to ask.
        m_datos->VaciaCaches();
    }

    // Somebody writes another one between the record and its content.
    ZCRegistro vista = Registro("CLIENTES", 4);
    QVERIFY(m_datos->LeerRegistro(&vista));
    // A second session changes the note after vista was read. Loading the content through the
    // outdated record must bring the new text, and without showing the user an error.
    Sesion otro(m_ribera->GetAcceso());
    Ficha suyo = otro.LeeUna("CLIENTES", "ID", Texto(vista, "ID"));
    otro.Bloquea(suyo);
    suyo.PonTexto("NOTAS", "Cierra los martes");
    otro.Modifica(suyo);
    otro.Confirma();
    m_mensajes.clear();
    QString texto;
    QVERIFY(m_datos->LoadCampoObjeto(&vista, notas));
    vista.GetCampoObjeto(notas)->GetTexto(texto);
    QCOMPARE(texto, QString("Cierra los martes"));
    QCOMPARE(m_mensajes, QStringList());
}

/// A new line changes its invoice on the server; who reads the invoice next gets the new total, also before the end.
void tst_datos_sesion::totalDentroDeLaTransaccion()
{
    unsigned int trn = 0;
    ZCRegistro factura = Registro("FACTURAS"), articulo = Registro("ARTICULOS", 1);
    QVERIFY(m_datos->LeerRegistro(&articulo));
    QVERIFY(m_datos->IniciarTransaccion("prueba", &trn));
    Pon(factura, "CLIENTE", "00001");
    Pon(factura, "ESTADO", "P");
    // Gives the invoice its ID, which the lines need in order to refer to it.
    QVERIFY(m_datos->AgregarRegistro(trn, &factura));
    for (const char* base : {"10.00", "20.00"}) {
        ZCRegistro linea = Registro("LINEAS");
        Pon(linea, "FACTURA", Texto(factura, "ID"));
        Pon(linea, "ARTICULO", Texto(articulo, "ID"));
        Pon(linea, "CANTIDAD", "1");
        Pon(linea, "PRECIO", "10");
        QVERIFY2(m_datos->AgregarRegistro(trn, &linea), qPrintable(QString::number(linea.GetError())));
        // Each line adds 1 * 10, so the total goes from 10.00 to 20.00. A copy cached before the
        // line was added would still show the old total, so adding a line has to make the cache
        // forget the invoice.
        QVERIFY(m_datos->LeerRegistro(&factura));
        QCOMPARE(Texto(factura, "BASE"), QString(base));
    }
    // Noted before the failed read below, which clears the number.
    const zdir n = factura.GetDir();
    QVERIFY(m_datos->AbortarTransaccion(trn));
    QVERIFY(!m_datos->LeerRegistro(&factura));
    factura.SetDir(n);
    // The invoice existed only inside the aborted transaction, so the cache must not keep it
    // either.
    QVERIFY(!m_datos->LeerRegistroFromCache(&factura));
}

/// Though a list has asked for it meanwhile, and learnt that it is gone.
void tst_datos_sesion::loEliminadoYDeshechoVuelve()
{
    unsigned int trn = 0;
    ZCRegistro cliente = Registro("CLIENTES");
    Pon(cliente, "NAME", "De paso");
    QVERIFY(m_datos->IniciarTransaccion("prueba", &trn));
    QVERIFY(m_datos->AgregarRegistro(trn, &cliente));
    // Committed, so that the record exists on its own before the second transaction deletes it.
    QVERIFY(m_datos->FinalizarTransaccion(trn));
    const zdir n = cliente.GetDir();
    ZCTabladir lista;
    lista.SetDirs({n});
    QVERIFY(m_datos->IniciarTransaccion("prueba", &trn));
    QVERIFY(m_datos->LockLeerRegistro(trn, &cliente));
    QVERIFY(m_datos->BorrarRegistro(trn, &cliente));
    // Succeeds though the record is gone, and this is where the cache can learn that its number is
    // free.
    QVERIFY(m_datos->MultiLeerRegistros(&cliente, &lista));
    cliente.SetDir(n);
    QVERIFY(!m_datos->LeerRegistro(&cliente));
    QVERIFY(m_datos->AbortarTransaccion(trn));
    // After the abort the record exists again. If the cache still took the number for free, this
    // read would fail without asking the server.
    cliente.SetDir(n);
    QVERIFY(m_datos->LeerRegistro(&cliente));
}

void tst_datos_sesion::deshechaPorElServidor_data()
{
    // The client finds out either at its next write or at the commit.
    QTest::addColumn<bool>("alConfirmar");
    QTest::newRow("write") << false;
    QTest::newRow("commit") << true;
}

/// The next attempt must not compute with what has been undone.
void tst_datos_sesion::deshechaPorElServidor()
{
    QFETCH(bool, alConfirmar);
    ZCRegistro cliente = Registro("CLIENTES", 5);
    QVERIFY(m_datos->LeerRegistro(&cliente));
    const QString antes = Texto(cliente, "CLASE");
    unsigned int trn = 0;
    QVERIFY(m_datos->IniciarTransaccion("prueba", &trn));
    QVERIFY(m_datos->LockLeerRegistro(trn, &cliente));
    Pon(cliente, "CLASE", "Z");
    // The client now holds a version with Z that the server is about to undo.
    QVERIFY(m_datos->ModificarRegistro(trn, &cliente));
    // Behind the back of this client, as an administrator or a restart of the server would.
    RemotoRunTrnAbort(m_datos->GetServidor(), m_datos->GetEnganche(), trn);
    if (alConfirmar) {
        QVERIFY(!m_datos->FinalizarTransaccion(trn));
    } else {
        Pon(cliente, "CLASE", "Y");
        QVERIFY(!m_datos->ModificarRegistro(trn, &cliente));
        QCOMPARE(cliente.GetError(), quint16(51));
    }
    // No abort is called here: the failed write or commit must itself have made the cache drop Z,
    // so that this read brings the value from before.
    QVERIFY(m_datos->LeerRegistro(&cliente));
    QCOMPARE(Texto(cliente, "CLASE"), antes);
}

void tst_datos_sesion::otroCliente()
{
    ZCRegistro cliente = Registro("CLIENTES", 6);
    QVERIFY(m_datos->LeerRegistro(&cliente));
    // A session of its own, which the client under test learns about only by asking.
    Sesion otro(m_ribera->GetAcceso());
    Ficha suyo = otro.LeeUna("CLIENTES", "ID", Texto(cliente, "ID"));
    otro.Bloquea(suyo);
    suyo.Pon("POBLACION", QString("ANGUCIANA"));
    otro.Modifica(suyo);
    otro.Confirma();
    // A record already read is a copy and does not change under its holder.
    QVERIFY(Texto(cliente, "POBLACION") != "ANGUCIANA");

    // True when something had changed since the last time. The second call has nothing new to
    // report.
    QVERIFY(m_datos->Refresca());
    QVERIFY(!m_datos->Refresca());
    // The outdated copy is dropped, not updated. The miss clears the number, so it is set again
    // before the record is read from the server.
    QVERIFY(!m_datos->LeerRegistroFromCache(&cliente));
    cliente.SetDir(6);
    QVERIFY(m_datos->LeerRegistro(&cliente));
    QCOMPARE(Texto(cliente, "POBLACION"), QString("ANGUCIANA"));
}

/// While another thread waits for the server, the user may still give up.
void tst_datos_sesion::servidorMudo()
{
    m_ribera->Detiene();
    std::thread control([this] {
        // This thread is ready to wait twice as long as the limit checked below, so the main
        // thread would exceed that limit if it had to wait its turn behind it.
        const PlazoDeEspera plazo(int(msSinEsperar) * 2);
        m_datos->Refresca();
        GetGestorSucursalesRun()->CierraSocketsAllSucursales();
    });
    QThread::msleep(300); // it has asked by then; a stopped server does not tell
    // Stands for a user who gives up after 300 ms: returning false ends the wait.
    SetFuncionEspera([](const QString&, int ms) { return ms < 300; });
    QElapsedTimer reloj;
    reloj.start();
    m_datos->Refresca();
    const qint64 ms = reloj.elapsed();
    SetFuncionEspera(nullptr);
    // The server goes on before the join, so that the thread is not left waiting for one that is
    // stopped.
    m_ribera->Sigue();
    control.join();
    // Checked after the join, because a failing check returns at once, and destroying a thread
    // that has not been joined ends the program.
    QVERIFY2(ms < msSinEsperar, qPrintable(QString::number(ms)));
}

void tst_datos_sesion::enlacePerdido_data()
{
    QTest::addColumn<QString>("momento");
    for (const char* momento : {"antes", "durante", "despues"})
        QTest::newRow(momento) << QString(momento);
}

/// Reads go on as if nothing had happened. A write is never sent twice, and the record stays as its caller left it.
void tst_datos_sesion::enlacePerdido()
{
    QFETCH(QString, momento);
    // Only in the last row does the answer still arrive before the link is lost, so only then may
    // a write report success.
    const bool contesta = momento == "despues";
    // Counting empties the list, so one count covers everything since the last one, and a second
    // command could not be counted afterwards.
    const auto veces = [this](const QString& comando) {
        return int(m_ribera->Peticiones().filter(QRegularExpression('^' + comando)).size());
    };
    QStringList opciones;
    // Each of the four commands fails once, at the moment of the row: "R08=antes*1", for example.
    for (const char* comando : {"R08", "R12", "R0f", "R0d"})
        opciones << "--fail" << QString("%1=%2*1").arg(comando, momento);
    Conecta(opciones);
    ZCRegistro cliente = Registro("CLIENTES", 7);
    QVERIFY(m_datos->LeerRegistro(&cliente));
    // A read whose answer was lost is sent again without the caller noticing, which makes two.
    QCOMPARE(veces("R08"), contesta ? 1 : 2);
    QCOMPARE(m_datos->BusKey(m_clientes, m_id, Clave("CLIENTES", "ID", Texto(cliente, "ID"))), 7u);

    unsigned int trn = 0;
    QVERIFY(m_datos->IniciarTransaccion("prueba", &trn));
    QVERIFY(m_datos->LockLeerRegistro(trn, &cliente));
    Pon(cliente, "POBLACION", "LABASTIDA");
    // A full copy, with number and old buffer, to compare after the write.
    const ZCRegistro escrito = cliente;
    m_ribera->Peticiones();
    QCOMPARE(m_datos->ModificarRegistro(trn, &cliente), contesta);
    // One request whether or not it was answered: after a lost answer nobody knows if the server
    // has written, so the client must not send it again.
    QCOMPARE(veces("R0f"), 1);
    ZCRegistro nuevo = Registro("CLIENTES");
    Pon(nuevo, "NAME", "De paso");
    // A link that has just ended may not be known as such yet; a read begins another one.
    ZCRegistro otro = Registro("CLIENTES", 8);
    QVERIFY(m_datos->LeerRegistro(&otro));
    QCOMPARE(m_datos->AgregarRegistro(trn, &nuevo), contesta);
    QCOMPARE(veces("R0d"), 1);
    // What the caller had filled in is still there, whether or not the record was added.
    QCOMPARE(Texto(nuevo, "NAME"), QString("De paso"));
    if (!contesta) {
        QCOMPARE(cliente.GetError(), quint16(1));
        // The old buffer counts too, not just the visible fields: the record still knows what it
        // was changed from.
        QVERIFY(cliente == escrito && cliente.GetDir() == 7 && cliente.GetOldBuffer() == escrito.GetOldBuffer());
        // Comes after the comparison, since a miss in the cache wipes the record.
        QVERIFY(!m_datos->LeerRegistroFromCache(&cliente)); // it may have been written
    }
    QVERIFY(m_datos->AbortarTransaccion(trn));
}

/// A run that could not commit goes on to something else: what it held is free, and as it was.
void tst_datos_sesion::confirmacionRehusada()
{
    // Makes the server refuse the first commit.
    Conecta({"--fail", "R1a=24*1"});
    ZCRegistro cliente = Registro("CLIENTES", 7), otra = Registro("CLIENTES", 7);
    unsigned int trn = 0;
    QVERIFY(m_datos->IniciarTransaccion("prueba", &trn));
    QVERIFY(m_datos->LockLeerRegistro(trn, &cliente));
    const QString antes = Texto(cliente, "POBLACION");
    Pon(cliente, "POBLACION", "LABASTIDA");
    QVERIFY(m_datos->ModificarRegistro(trn, &cliente));
    QVERIFY(!m_datos->FinalizarTransaccion(trn));
    // Begun without an abort in between, so the refused commit must have closed the first
    // transaction by itself.
    QVERIFY(m_datos->IniciarTransaccion("prueba", &trn));
    // A second record of the same customer gets the lock, which shows that the first transaction
    // no longer holds it, and its text shows that neither cache nor server kept the change.
    QVERIFY(m_datos->LockLeerRegistro(trn, &otra));
    QCOMPARE(Texto(otra, "POBLACION"), antes);
    QVERIFY(m_datos->AbortarTransaccion(trn));
}

QTEST_MAIN(tst_datos_sesion)
#include "tst_datos_sesion.moc"
