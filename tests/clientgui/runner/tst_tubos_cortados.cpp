/*
 * Runs a pipe that makes a customer of each AVISOS record and disturbs it midway, then checks by
 * counts that nothing was stored, or that just the refused record is missing, and that the pipe
 * runs again. Each test calls Empieza before it touches the data, as that makes the client and the
 * pipe anew, while the source records in m_origen outlast the restarts. The interruption goes from
 * m_enMedio through Lanza into the list, and error messages gather in m_dicho. The last test
 * covers a single add whose answer is lost.
 */
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/TuboLista.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Sesion.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/core/values/Semillas.h"

#include <QAbstractButton>
#include <QMessageBox>
#include <QtTest>

#include <functional>

/// A pipe over many records, to which something happens on the way. Unless a single record was refused, nothing counts,
/// the user hears of it once, and the same pipe runs again.
/// Calls somebody in the middle of the run.
class ListaInterrumpida : public ZCProcesadorListaClient
{
public:
    using ZCProcesadorListaClient::ZCProcesadorListaClient;
    bool LeerFicha(zdir n) override
    {
        // The count goes up with each read and equals 20 a single time, so the call comes once,
        // before the twentieth record is read. A list of fewer records is not interrupted.
        if (++m_leidas == 20 && m_enMedio)
            m_enMedio();
        return ZCProcesadorListaClient::LeerFicha(n);
    }
    std::function<void()> m_enMedio;

private:
    int m_leidas = 0;
};

class tst_tubos_cortados : public QObject
{
    Q_OBJECT
public slots:
    void dicho(const QString& texto, int) { m_dicho += texto; }

private slots:
    void initTestCase();
    void corta_data();
    void corta();
    void servidorMuerto();
    void deshechaPorElServidor();
    void unAltaSinRespuesta();

private:
    /// The server anew, with these options, and the client with it.
    void Empieza(const QStringList& opciones);
    unsigned int Cuantos(const char* tabla = "CLIENTES") const;
    /// Makes a customer of each record. The first one may be given a tax number that somebody has.
    bool Traspasa(bool conRepetido = false);
    bool Lanza(const ZCMapObjeto* tubo);

    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    ZCMapObjeto* m_tubo = nullptr;
    QVector<quint32> m_origen;
    QStringList m_dicho;
    std::function<void()> m_enMedio; ///< for the next run
};

void tst_tubos_cortados::initTestCase()
{
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::SalidaErrores, this, SLOT(dicho(const QString&, int)));
    try {
        m_ribera = std::make_unique<ClienteRibera>();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    Empieza({});
    const std::unique_ptr<ZCClientFicha> aviso = m_cliente->NuevaFicha("AVISOS");
    const int existencias = aviso->GetRegistro()->GetDiseno().PosicionCampo(Id("EXISTENCIAS"));
    unsigned int trn = 0;
    QVERIFY(m_cliente->GetRaiz()->IniciarTransaccion("avisos", &trn));
    const int cuantos = EsPruebaLarga() ? 1000 : 200;
    for (int i = 0; i < cuantos; ++i) {
        aviso->InitContenidos();
        // With 200 records, the first gets 7, the last 9 and the other 198 get 1. The formulas of
        // the pipes pick out the first and the last by these marks.
        aviso->SetCampo(existencias, i == cuantos - 1 ? 9 : i ? 1 : 7);
        QVERIFY(aviso->Agregar(trn));
        m_origen += aviso->GetRegistro()->GetDir();
    }
    QVERIFY(m_cliente->GetRaiz()->FinalizarTransaccion(trn));
}

void tst_tubos_cortados::Empieza(const QStringList& opciones)
{
    // The client goes before its boxes are closed and the server restarts. m_tubo is made again
    // below, since its old box is closed here.
    m_cliente.reset();
    GetEstibador()->CerrarAllCajas();
    m_ribera->Reinicia(opciones);
    QString motivo;
    m_cliente = m_ribera->Entra(&motivo);
    QVERIFY2(m_cliente, qPrintable(motivo));
    ZCMapCaja* caja = GetEstibador()->NewCajaAplicacion();
    caja->SetIdentificador("prueba.zca");
    caja->AddCajaHeredada(GetEstibador()->GetCaja("ribera.zca"));
    const ZCMapObjeto* avisos = Busca(caja, moTabla, "AVISOS");
    m_tubo = Nuevo(caja, moTuboLista, "CLIENTES", "Clientes de prueba", avisos);
    SetTablaDestinoTuboLista(m_tubo, Ref(caja, moTabla, "CLIENTES"));
    SetUsarContenidoInicialEnDestinoTuboLista(m_tubo, true);
    // Messages from the restart must not count as those of the run.
    m_dicho.clear();
}

unsigned int tst_tubos_cortados::Cuantos(const char* tabla) const
{
    const std::unique_ptr<ZCClientFicha> cliente = m_cliente->NuevaFicha(tabla);
    ZCTabladir todos;
    cliente->GetSucursal()->BusAll(cliente->GetIDTabla(), todos);
    return todos.count();
}

bool tst_tubos_cortados::Traspasa(bool conRepetido)
{
    // Grows with each call for the whole program, so a second pass over the same records gives
    // other tax numbers: the record with ID 17 gets 1-17, then 2-17. With equal ones, the second
    // pass would meet numbers already taken.
    static int vez = 0;
    const QString nif =
        QString("if(%1&#EXISTENCIAS=7,\"16507919Z\",\"%2-\"+toText(#ID))").arg(int(conRepetido)).arg(++vez);
    SetFormulasResolucionCamposEnDestinoTuboLista(m_tubo,
                                                  {{Id("NAME"), Formula("\"Nuevo\"")}, {Id("NIF"), ZCFormula(nif)}});
    return Lanza(m_tubo);
}

bool tst_tubos_cortados::Lanza(const ZCMapObjeto* tubo)
{
    const std::unique_ptr<ZCClientFicha> aviso = m_cliente->NuevaFicha("AVISOS");
    ListaInterrumpida lista(aviso->GetSucursal(), aviso->GetIDTabla());
    // The swap leaves m_enMedio empty, so the interruption serves one run and the next goes
    // undisturbed.
    std::swap(lista.m_enMedio, m_enMedio);
    ZCTabladir origen;
    origen.SetDirs(m_origen);
    lista.SetTabladir(origen);
    bool ok = false;
    const std::unique_ptr<ZCProcesador> salida(EjecutarObjeto(tubo, &lista, ok, nullptr));
    // Success also needs that the list holds no open transaction, even when the run reports that
    // it went well.
    return ok && salida && !lista.m_nTransaccion;
}

void tst_tubos_cortados::corta_data()
{
    QTest::addColumn<QString>("fallo");
    QTest::addColumn<bool>("cancela");
    QTest::addColumn<int>("faltan"); ///< -1: nothing counts
    QTest::newRow("one is refused") << "" << false << 1;
    QTest::newRow("the link is lost") << "R0d=durante*1" << false << -1;
    // The list as a whole, and then one of its records.
    QTest::newRow("a record cannot be read") << "R09=24*1,R08=24*1" << false << -1;
    QTest::newRow("the user cancels") << "" << true << -1;
}

void tst_tubos_cortados::corta()
{
    QFETCH(QString, fallo);
    QFETCH(bool, cancela);
    QFETCH(int, faltan);
    QStringList opciones;
    for (const QString& uno : fallo.split(',', Qt::SkipEmptyParts))
        opciones << "--fail" << uno;
    Empieza(opciones);
    const unsigned int antes = Cuantos(), todos = unsigned(m_origen.size());
    if (cancela)
        m_enMedio = [] {
            // Runs inside the twentieth read, while the pipe is still at work. The progress dialog
            // is looked for among the top-level windows because the test has no pointer to it.
            for (QWidget* ventana : QApplication::topLevelWidgets())
                if (auto* progreso = dynamic_cast<ZCProgressModalDialog*>(ventana))
                    progreso->cancel();
        };
    // One refused record still makes a good run: with 200 records, a faltan of 1 expects true and
    // 199 customers, while -1 expects false and none.
    QCOMPARE(Traspasa(faltan > 0), faltan >= 0);
    const unsigned int hechos = faltan < 0 ? 0 : todos - unsigned(faltan);
    QTRY_COMPARE(Cuantos(), antes + hechos);
    QTRY_VERIFY2(m_dicho.size() == (cancela ? 0 : 1), qPrintable(m_dicho.join('\n')));
    // There is no restart in between and no repeated number this time, so all records are added:
    // 199 and then 200 in the first case.
    QVERIFY(Traspasa());
    QCOMPARE(Cuantos(), antes + hechos + todos);
}

void tst_tubos_cortados::servidorMuerto()
{
    Empieza({});
    const unsigned int antes = Cuantos();
    m_enMedio = [this] { m_ribera->Mata(); };
    QVERIFY(!Traspasa());
    // That the server has gone is another matter, told once for all that asks it.
    QCOMPARE(m_dicho.filter("Error de comunicación").size(), 1);
    QVERIFY2(m_dicho.size() <= 2, qPrintable(m_dicho.join('\n')));

    m_ribera->Reinicia();
    const Acceso& acceso = m_ribera->GetAcceso();
    QString enganche;
    QCOMPARE(GetGestorEnganchesClient()->RemotoRunConectar(acceso.url, acceso.usuario, acceso.password, enganche),
             ushort(0));
    // The same client goes on with a new connection, unlike in Empieza, so the boxes and m_tubo
    // stay as they were for the next run.
    QVERIFY(m_cliente->Renueva(enganche));
    QCOMPARE(Cuantos(), antes);
    QVERIFY(Traspasa());
    QCOMPARE(Cuantos(), antes + unsigned(m_origen.size()));
}

void tst_tubos_cortados::deshechaPorElServidor()
{
    // Each movement changes the stock of its article. Somebody else takes that of the last one meanwhile.
    Empieza({});
    ZCMapCaja* caja = GetEstibador()->GetCaja("prueba.zca");
    ZCMapObjeto* tubo = Nuevo(caja, moTuboLista, "MOVIMIENTOS", "Entradas", Busca(caja, moTabla, "AVISOS"));
    SetTablaDestinoTuboLista(tubo, Ref(caja, moTabla, "MOVIMIENTOS"));
    SetUsarContenidoInicialEnDestinoTuboLista(tubo, true);
    // Each record moves one unit: the last one, marked 9, of MOL001 and the others of GRA001. With
    // 200 records, GRA001 gains 199.
    SetFormulasResolucionCamposEnDestinoTuboLista(
        tubo, {{Id("ARTICULO"), Formula("if(#EXISTENCIAS=9,\"MOL001\",\"GRA001\")")}, {Id("UNIDADES"), Formula("1")}});
    Sesion otra(m_ribera->GetAcceso());
    const auto existencias = [&otra](const char* articulo) {
        return otra.LeeUna("ARTICULOS", "ID", articulo).Numero("EXISTENCIAS");
    };
    const ZCDecimal granos = existencias("GRA001");
    const unsigned int antes = Cuantos("MOVIMIENTOS");
    Ficha ocupado = otra.LeeUna("ARTICULOS", "ID", "MOL001");
    // Locked from the other session at the twentieth read, well before the last record comes to
    // MOL001. The movements of GRA001 that went before must then be undone as well.
    m_enMedio = [&] { otra.Bloquea(ocupado); };
    QVERIFY(!Lanza(tubo));
    QVERIFY2(m_dicho.size() == 1, qPrintable(m_dicho.join('\n')));
    QCOMPARE(Cuantos("MOVIMIENTOS"), antes);
    QCOMPARE(existencias("GRA001").toString(), granos.toString());
    // Ends the transaction that holds the lock, or the second run would fail like the first.
    otra.Confirma();
    QVERIFY(Lanza(tubo));
    QCOMPARE(Cuantos("MOVIMIENTOS"), antes + unsigned(m_origen.size()));
    QCOMPARE(existencias("GRA001").toString(), (granos + ZCDecimal(m_origen.size() - 1)).toString());
}

/// A process adds a customer, and nobody says whether he is stored. He runs again, and there is one.
void tst_tubos_cortados::unAltaSinRespuesta()
{
    Empieza({"--fail", "R0d=antes*1"});
    ZCMapCaja* caja = GetEstibador()->GetCaja("prueba.zca");
    ZCMapObjeto* proceso = Nuevo(caja, moProceso, "CREA", "Crea un cliente");
    PonPasos(proceso,
             {{ciCrearNuevaFichaMemoria, {"C", "CLIENTES"}, {{ciModificarCampo, {"NAME", "\"Sin respuesta\""}, {}}}},
              {ciAltaFicha, {"C"}, {}}});
    const unsigned int antes = Cuantos();
    int preguntas = 0;
    QTimer responde;
    // EjecutarProceso does not return while the question is open, but the event loop of the dialog
    // still lets the timer fire, so Yes can be clicked from here.
    connect(&responde, &QTimer::timeout, this, [&preguntas] {
        auto* pregunta = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        if (pregunta && pregunta->button(QMessageBox::Yes)) {
            ++preguntas;
            pregunta->button(QMessageBox::Yes)->click();
        }
    });
    responde.start(20);
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
    QVERIFY(procesador.EjecutarProceso(proceso, nullptr, nullptr));
    QCOMPARE(preguntas, 1);
    // One more and not two, whether or not the first attempt had been stored.
    QCOMPARE(Cuantos(), antes + 1);
}

QTEST_MAIN(tst_tubos_cortados)
#include "tst_tubos_cortados.moc"
