/*
 * Checks what a customer list costs and shows once its records are in the client's cache. The
 * client logs in through a LineaLenta placed before the server, which counts bytes and can be
 * slowed or cut, while Sesion objects write to the server directly, as other users do. Lists come
 * from AbreLista with a running sum, and EsperaSuma waits for their reader thread. The tests share
 * client, caches and stored records and run in the order of their slots, so what one changes is
 * still there for the next.
 */
#include "clientgui/grids/ZCRejillaModel.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCThreadLectorClientLista.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Rejilla.h"
#include "core/model/ZCMapCaja.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/ZCMapEstibador.h"
#include "tests/clientgui/ClienteRibera.h"
#include "tests/programs/LineaLenta.h"

#include <QtTest>

/// What somebody has sorted, filtered or added up is not fetched again, and yet lists look as they do to somebody who
/// has just started.
class tst_lo_recorrido : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void nadaSeTraeDosVeces();
    void sinSitioSeSigueLeyendoPorLotes();
    void trasUnCorteVuelveLaSuma();
    void laSumaAnteriorQuedaHastaLaNueva();
    void mientrasOtrosCambianTambienAcaba();
    void comoQuienAcabaDeEntrar();
    void loLentoNoSeReleeSinFin();
    void loQueCuestaNoSeSumaSinFin();

private:
    /// All customers in a grid with a sum, as the window shows them.
    std::unique_ptr<ZCProcesadorListaClient> AbreLista() const;
    static void EsperaSuma(const ZCProcesadorListaClient&);
    void Cambia(Sesion&, const char* nombre) const;
    ZCMainSucursalRunData* Datos() const
    {
        return static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
    }

    const ZCIdentificadorPrimario m_clientes{"CLIENTES"};
    // Destruction runs backwards through these members: the client goes first, then the line it
    // talks through, then the server.
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<LineaLenta> m_linea;
    // Address of the line, not of the server. It stays valid when trasUnCorteVuelveLaSuma replaces
    // m_linea, because the new one takes the same port.
    QString m_url;
    std::unique_ptr<ClienteRun> m_cliente;
    // Customers found at the start through the index ID. It is not filled again, so it keeps the
    // entry of a record that is deleted later.
    ZCTabladir m_todos;
};

void tst_lo_recorrido::initTestCase()
{
    constexpr int clientes = 2500; // more than are read ahead
    try {
        m_ribera = std::make_unique<ClienteRibera>();
        Sesion otro(m_ribera->GetAcceso());
        for (int i = 0; i < clientes; ++i) {
            Ficha cliente = otro.Nueva("CLIENTES");
            // 2500 and 7919 have no common factor, so each number from 0 to 2499 comes up once,
            // but not in the order of creation: i = 1 gives Bar 419, i = 2 gives Bar 838.
            cliente.Pon("NAME", QString("Bar %1").arg(i * 7919 % clientes))
                .Pon("POBLACION", i % 2 ? "Haro" : "Ezcaray");
            otro.Agrega(cliente);
        }
        otro.Confirma();
    } catch (const Aviso& aviso) {
        QFAIL(qPrintable(aviso.texto));
    }
    const Acceso& acceso = m_ribera->GetAcceso();
    QUrl url(acceso.url);
    m_linea = std::make_unique<LineaLenta>(quint16(url.port()));
    url.setPort(m_linea->GetPuerto());
    m_url = url.toString();
    m_cliente = ClienteRun::Entra(m_url, acceso.usuario, acceso.password, {}, nullptr);
    QVERIFY(m_cliente);
    QVERIFY(Datos()->BusTdParte(m_clientes, ZCIdentificadorPrimario("ID"), {}, m_todos));
    QVERIFY(m_todos.count() > unsigned(clientes));
}

std::unique_ptr<ZCProcesadorListaClient> tst_lo_recorrido::AbreLista() const
{
    auto lista = std::make_unique<ZCProcesadorListaClient>(Datos(), m_clientes);
    // A change in one of these four fields moves the total: renaming Bar 2081 to Aa takes 6 off
    // it, and 1 more in COBRADO alone takes 2 off.
    const ZCFormula suma("#FACTURADO-2*#COBRADO+length(#NAME)+length(#CLASE)");
    lista->AddAcumulador(0, &suma);
    lista->SetTabladir(m_todos);
    lista->InitObjetoMain(GetEstibador()->GetCaja("ribera.zca")->GetObjeto(moRejilla, m_clientes));
    auto* rejilla = new ZCRejillaModel(lista.get());
    rejilla->SetProcesador(lista.get());
    connect(m_cliente.get(), &ClienteRun::refrescoCache, rejilla, &ZCRejillaModel::Recarga);
    return lista;
}

void tst_lo_recorrido::EsperaSuma(const ZCProcesadorListaClient& lista)
{
    QTest::qWait(10); // what has been told begins it anew
    QTRY_VERIFY_WITH_TIMEOUT(!lista.GetLector()->isRunning(), 60000);
}

/// The last customer, who is far down in the list.
void tst_lo_recorrido::Cambia(Sesion& otro, const char* nombre) const
{
    // The count serves as ID of the last customer, which holds while IDs run from 1 without a gap.
    Ficha ficha = otro.LeeUna("CLIENTES", "ID", QString::number(m_todos.count()));
    otro.Bloquea(ficha);
    // Not confirmed here: the caller decides whether the change is stored or stays in an open
    // transaction.
    otro.Modifica(ficha.Pon("NAME", nombre));
}

void tst_lo_recorrido::nadaSeTraeDosVeces()
{
    const auto lista = AbreLista();
    const qint64 antes = m_linea->GetBytes();
    EsperaSuma(*lista);
    const qint64 unaVez = m_linea->GetBytes() - antes;
    for (const char* campo : {"NAME", "POBLACION", "NAME"}) {
        QVERIFY(lista->Ordenar(QString(campo), false, nullptr));
        EsperaSuma(*lista);
    }
    const std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha("CLIENTES");
    QVERIFY(ficha->Leer(lista->GetTabladir().at(2200)));
    // Aa sorts before each Bar, so the record from position 2200 has to turn up first after the
    // next sort.
    ficha->SetCampo(ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("NAME")), QString("Aa"));
    QVERIFY(ficha->ModificarNoAsegurada());
    lista->ResetThreadLectorFichas();
    lista->StartThreadLectorFichas();
    EsperaSuma(*lista);
    QVERIFY(lista->Ordenar(QString("NAME"), false, nullptr));
    QCOMPARE(lista->GetTabladir().at(0), ficha->GetDir());
    const qint64 despues = m_linea->GetBytes() - antes - unaVez;
    // Three sorts, one change, a new sum and a fourth sort may together take less than 5% of the
    // first reading: with 400,000 bytes at first, fewer than 20,000.
    QVERIFY2(despues < unaVez / 20, qPrintable(QString("%1 after %2").arg(despues).arg(unaVez)));
}

/// Another table needs the room while somebody walks through this one.
void tst_lo_recorrido::sinSitioSeSigueLeyendoPorLotes()
{
    ZCProcesadorListaClient lista(Datos(), m_clientes);
    lista.SetTabladir(m_todos);
    Datos()->VaciaCaches();
    QVERIFY(lista.Ordenar(QString("NAME"), false, nullptr));
    // Called to drop what has been logged so far; the call after the loop then counts the walk
    // alone.
    m_ribera->Peticiones();
    unsigned int preparadas = 0;
    for (unsigned int pos = 0; pos < m_todos.count(); ++pos) {
        // OptimizaLecturas returns the position up to which it has prepared records, so it is
        // asked again only when the walk gets there.
        if (pos >= preparadas)
            preparadas = lista.OptimizaLecturas(pos);
        // From here on prepared records may be gone. Fetching the rest singly would take more than
        // 2400 requests, far over the limit of 300 below.
        if (pos == 100)
            Datos()->GetCacheRegistros(m_clientes)->OlvidaDePaso();
        QVERIFY(lista.LeerFicha(lista.GetTabladir().at(pos)));
    }
    const int peticiones = m_ribera->Peticiones().filter("CLIENTES").size();
    QVERIFY2(peticiones < 300, qPrintable(QString::number(peticiones)));
}

void tst_lo_recorrido::trasUnCorteVuelveLaSuma()
{
    const auto lista = AbreLista();
    EsperaSuma(*lista);
    const ZCDecimal suma = lista->GetAcumulado(0);
    const quint16 puerto = m_linea->GetPuerto();
    // With a full cache the new sum would need no records from the server, and the cut would not
    // show.
    Datos()->VaciaCaches();
    lista->ResetThreadLectorFichas();
    m_linea.reset();
    lista->StartThreadLectorFichas();
    QTest::qWait(1500);
    // While the line is cut, the former total must not be passed off as the present one.
    QVERIFY(!(lista->GetAcumulado(0) == suma));
    m_linea = std::make_unique<LineaLenta>(quint16(QUrl(m_ribera->GetAcceso().url).port()), puerto);
    // No further start is called: the list has to resume by itself once the port answers again.
    QTRY_COMPARE_WITH_TIMEOUT(lista->GetAcumulado(0), suma, 30000);
}

/// Nobody takes a part of it for the total.
void tst_lo_recorrido::laSumaAnteriorQuedaHastaLaNueva()
{
    const auto lista = AbreLista();
    EsperaSuma(*lista);
    const ZCDecimal suma = lista->GetAcumulado(0);
    lista->ResetThreadLectorFichas();
    lista->StartThreadLectorFichas();
    // The body comes first, so the total is checked at least once even when the reader ends at
    // once.
    do {
        QCoreApplication::processEvents();
        QCOMPARE(lista->GetAcumulado(0), suma);
    } while (lista->GetLector()->isRunning());
}

/// Over a slow line somebody changes one of its records again and again, faster than they can be added up.
void tst_lo_recorrido::mientrasOtrosCambianTambienAcaba()
{
    const auto antes = AbreLista();
    EsperaSuma(*antes);
    const ZCDecimal suma = antes->GetAcumulado(0);
    Datos()->VaciaCaches();
    m_linea->PonRetraso(25);
    const auto lista = AbreLista();
    QTimer cambia;
    connect(&cambia, &QTimer::timeout, lista.get(), [&] {
        lista->ResetThreadLectorFichas();
        lista->StartThreadLectorFichas();
    });
    // Four delays of 25 ms fit between two restarts; a sum that began from nothing each time would
    // not get to the end.
    cambia.start(100);
    QTRY_COMPARE_WITH_TIMEOUT(lista->GetAcumulado(0), suma, 20000);
    cambia.stop();
    m_linea->PonRetraso(0);
    EsperaSuma(*lista);
    QCOMPARE(lista->GetAcumulado(0), suma);
}

void tst_lo_recorrido::comoQuienAcabaDeEntrar()
{
    struct Visto
    {
        QVector<quint32> porCampos, porFormula, filtradas;
        ZCDecimal suma;
    };
    // Sorts and filters a list of its own, then reads the sum of the one given. The filter comes
    // last because it narrows the same list; a step that fails leaves its vector empty.
    const auto mira = [&](const ZCProcesadorListaClient& sumada) {
        Visto visto;
        ZCProcesadorListaClient lista(Datos(), m_clientes);
        lista.SetTabladir(m_todos);
        if (lista.Ordenar(QStringList{"CLASE", "COBRADO", "NAME"}, false, nullptr))
            visto.porCampos = lista.GetTabladir().GetDirs();
        if (lista.Ordenar(ZCFormula("#COBRADO+length(#NAME)+length(#CLASE)"), false, nullptr))
            visto.porFormula = lista.GetTabladir().GetDirs();
        if (lista.Filtrar(ZCFormula("#COBRADO=0&#CLASE=\"\"&#NAME<\"C\""), false, nullptr))
            visto.filtradas = lista.GetTabladir().GetDirs();
        EsperaSuma(sumada);
        visto.suma = sumada.GetAcumulado(0);
        return visto;
    };

    const Acceso acceso = m_ribera->GetAcceso();
    auto otro = std::make_unique<Sesion>(acceso);
    const std::unique_ptr<ZCClientFicha> propia = m_cliente->NuevaFicha("CLIENTES");
    const int nombre = propia->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario("NAME"));
    unsigned int trn = 0;
    // The order matters: the undoing needs the transaction opened in the case before it and drops
    // otro, and the restart makes a new one. Each case returns whether the change itself worked.
    const std::vector<std::pair<const char*, std::function<bool()>>> cambios = {
        {"a colleague",
         [&] {
             Cambia(*otro, "Café del Norte");
             otro->Confirma();
             return true;
         }},
        {"a process in the server",
         [&] {
             ZCIdentificadorRef proceso;
             proceso.Componer("ribera.zca", ZCIdentificadorPrimario("CLASIFICAR_CLIENTES"));
             const ZCMapObjeto* clasificar = GetEstibador()->GetObjeto(moProceso, proceso);
             ZCProcesadorListaClient algunos(Datos(), m_clientes);
             ZCTabladir ultimos = m_todos;
             ultimos.Recortar(m_todos.count() - 5, 5);
             algunos.SetTabladir(ultimos);
             algunos.InitObjetoMain(clasificar);
             return algunos.EjecutarProcesoPlano3(clasificar, false);
         }},
        {"what a payment sets off",
         [&] {
             // Only COBROS is written here, yet the check below expects the customers' order and
             // sum to move.
             const Ficha factura = otro->Lee("FACTURAS", "PENDIENTES").last();
             Ficha cobro = otro->Nueva("COBROS");
             otro->Agrega(cobro.Pon("FACTURA", factura.Texto("ID")).Pon("IMPORTE", 1));
             otro->Confirma();
             return true;
         }},
        {"a deleted record",
         [&] {
             Ficha ficha = otro->LeeUna("CLIENTES", "ID", QString::number(m_todos.count() - 8));
             otro->Bloquea(ficha);
             otro->Elimina(ficha);
             otro->Confirma();
             return true;
         }},
        {"open transactions",
         [&] {
             Cambia(*otro, "Hotel");
             if (!m_cliente->GetRaiz()->IniciarTransaccion("prueba", &trn) || !propia->LockLeer(m_todos.at(2300), trn))
                 return false;
             propia->SetCampo(nombre, QString("Mesón"));
             return propia->Modificar(trn);
         }},
        {"their undoing",
         [&] {
             otro.reset();
             return m_cliente->GetRaiz()->AbortarTransaccion(trn);
         }},
        {"a server started anew",
         [&] {
             m_ribera->Reinicia();
             otro = std::make_unique<Sesion>(acceso);
             Cambia(*otro, "Aduana");
             otro->Confirma();
             // Nobody can tell him yet what has changed.
             ZCProcesadorListaClient lista(Datos(), m_clientes);
             lista.SetTabladir(m_todos);
             QString enganche;
             // Before the client is renewed, sorting must fail and leave the list as it was. A
             // zero or false from RemotoRunConectar means success, and enganche then carries what
             // Renueva needs to go on with the same client.
             return !lista.Ordenar(QString("NAME"), false, nullptr) && lista.GetTabladir() == m_todos &&
                    !GetGestorEnganchesClient()->RemotoRunConectar(m_url, acceso.usuario, acceso.password, enganche) &&
                    m_cliente->Renueva(enganche);
         }},
    };
    // Stays open through all cases, so it has to follow each change, while the list for nuevo is
    // made afresh with empty caches.
    const auto abierta = AbreLista();
    Visto antes = mira(*abierta);
    for (const auto& cambio : cambios) {
        QVERIFY2(cambio.second(), cambio.first);
        const Visto ahora = mira(*abierta);
        // As after a start, nothing is here.
        Datos()->VaciaCaches();
        const Visto nuevo = mira(*AbreLista());
        QVERIFY2(ahora.porCampos == nuevo.porCampos, cambio.first);
        QVERIFY2(ahora.porFormula == nuevo.porFormula, cambio.first);
        QVERIFY2(ahora.filtradas == nuevo.filtradas, cambio.first);
        QVERIFY2(ahora.suma == nuevo.suma, cambio.first);
        // Without this a case that changed nothing would pass the comparisons above. The filtered
        // list is left out, as a change need not touch it.
        QVERIFY2(ahora.porCampos != antes.porCampos && ahora.suma != antes.suma, cambio.first);
        antes = ahora;
    }
}

/// Over a slow line, while others write all the time: what only the server knows is read once, and then not for a
/// while.
void tst_lo_recorrido::loLentoNoSeReleeSinFin()
{
    ZCMapCaja* caja = GetEstibador()->GetCaja("ribera.zca");
    caja->SetBloqueada(true);
    // The second column now needs a record from FACTURAS for each customer, and stays so for the
    // next test.
    SetContenidoCuerpoColumna(GetSubObjetos(caja->GetObjeto(moRejilla, m_clientes), moColumna).at(1),
                              ZCFormula("#ULTIMA_FACTURA.FECHA"));
    const std::unique_ptr<ZCProcesadorListaClient> lista = AbreLista();
    const auto* modelo = lista->findChild<ZCRejillaModel*>();
    const auto pinta = [modelo] {
        constexpr int enVista = 12;
        QStringList textos;
        for (int i = 0; i < enVista; ++i)
            textos << modelo->index(i, 1).data().toString();
        return textos;
    };
    m_ribera->Peticiones();
    QTRY_VERIFY(!pinta().contains("..."));
    const int una = m_ribera->Peticiones().filter("FACTURAS").size();
    QVERIFY(una > 0);
    constexpr int msIda = 50;
    m_linea->PonRetraso(msIda);
    // Each repaint announces another change, so a model that answered every announcement by
    // reading would never come to rest.
    connect(modelo, &QAbstractItemModel::dataChanged, lista.get(), [&] {
        pinta();
        emit GetGestorProcesadores()->fichasCambiadas({"FACTURAS"});
    });
    emit GetGestorProcesadores()->fichasCambiadas({"FACTURAS"});
    // Time for two full rounds at two delays per request: 12 requests would give 2 * 12 * 2 * 50 =
    // 2400 ms.
    QTest::qWait(2 * una * 2 * msIda);
    m_linea->PonRetraso(0);
    const int otra = m_ribera->Peticiones().filter("FACTURAS").size();
    QVERIFY2(otra > 0 && otra <= una, qPrintable(QString("%1, %2").arg(una).arg(otra)));
}

/// A sum that needs requests for each record, while others write all the time.
void tst_lo_recorrido::loQueCuestaNoSeSumaSinFin()
{
    ZCMapObjeto* rejilla = GetEstibador()->GetCaja("ribera.zca")->GetObjeto(moRejilla, m_clientes);
    SetPieActivoRejilla(rejilla, true);
    // Sums the column that loLentoNoSeReleeSinFin has filled from FACTURAS, so this test needs
    // that one to run before it.
    SetTipoContenidoPieColumna(GetSubObjetos(rejilla, moColumna).at(1), pieSuma);
    const std::unique_ptr<ZCProcesadorListaClient> lista = AbreLista();
    EsperaSuma(*lista);
    emit GetGestorProcesadores()->fichasCambiadas({"FACTURAS"});
    QTRY_VERIFY(lista->GetLector()->isRunning());
    EsperaSuma(*lista);
    m_ribera->Peticiones();
    for (int i = 0; i < 10; ++i) {
        emit GetGestorProcesadores()->fichasCambiadas({"FACTURAS"});
        QTest::qWait(50);
    }
    const int peticiones = m_ribera->Peticiones().filter("FACTURAS").size();
    QVERIFY2(peticiones < 100, qPrintable(QString::number(peticiones)));
}

QTEST_MAIN(tst_lo_recorrido)
#include "tst_lo_recorrido.moc"
