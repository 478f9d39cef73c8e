#include "SolucionDePrueba.h"

#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/model/ZCMapCajaAplicacion.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoDesarrollo.h"
#include "core/protocol/RemotoRun.h"
#include "core/protocol/RemotoRunBusca.h"
#include "core/protocol/RemotoRunFichas.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/records/Claves.h"
#include "core/records/ZCIndiceOrdenado.h"
#include "core/records/ZCKeyArray.h"
#include "core/records/ZCKeydirArray.h"
#include "core/records/ZCMultiTabladir.h"
#include "core/records/ZCRegFileInfo.h"
#include "core/store/ZCInstanciaApp.h"
#include "core/store/ZCInstanciaDatos.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "tests/core/process/ProcesosDePrueba.h"

#include <QTest>

#include <thread>

using namespace ErrorZatp;

/// The records of a solution through the functions of the client.
class tst_servidor_fichas : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase()
    {
        PonDato(NuevoObjeto(s.GetCajaDatos(), moVariable, "CUENTA"), Variable_Tipo, qint8(tvNumerico));
        ZCMapObjeto* nombres = NuevoObjeto(s.GetCajaDatos(), moVariable, "NOMBRES");
        PonDato(nombres, Variable_Array, true);
        PonDato(nombres, Variable_Dimensiones, quint16(5));
        auto palabras = static_cast<ZCMapObjDeTabla*>(s.GetCajaDatos()->NewObjeto(moIndiceComplejo));
        palabras->SetIdentificadorOnly(Id("POR_PALABRAS"), true);
        palabras->SetIdTabla(s.pedidos->GetFullID());
        PonPropiedad(palabras, IndiceComplejo_TablaParaBusquedas, s.pedidos->GetFullID());
        PonPropiedad(palabras, IndiceComplejo_TipoIndice, qint8(tiPalabras));
        PonPropiedad(palabras->NewObjeto(moParteIndiceComplejo), ParteIndiceComplejo_Campo, ZCFormula("#CLIENTE.NAME"));
        ZCMapCajaAplicacion* tienda = GetEstibador()->NewCajaAplicacion();
        tienda->SetAlias("tienda");
        tienda->AddCajaHeredada(s.GetCajaDatos());
        s.aplicaciones.append(tienda);
        QVERIFY(servidor.Arranca({"--fail", "R25=durante*1"}));
        url = servidor.GetUrl();
        instancia = s.Instala(url);
        QVERIFY(instancia);
        a = s.Conecta(url, instancia);
        b = s.Conecta(url, instancia);
        QVERIFY(!a.isEmpty() && !b.isEmpty());
    }
    void cleanupTestCase() { QVERIFY(servidor.Para()); }

    void altasLecturasYBusquedas()
    {
        const unsigned int trn = Inicia(a);
        ZCTabladir numeros;
        for (const char* nombre : {"Ana Ruiz", "Berta Gil", "Ana Gil"}) {
            ZCRegistro cliente = s.Cliente(nombre);
            QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
            numeros.Add(cliente.GetDir());
        }
        unsigned int operaciones = 0;
        QCOMPARE(RemotoRunTrnNumeroOperaciones(url, a, trn, operaciones), OK);
        QCOMPARE(operaciones, 3u);
        QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
        QCOMPARE(RemotoRunTrnFin(url, a, trn), errorTransaccionFinalizada);

        ZCRegistro leido(s.clientes);
        leido.SetDir(numeros.at(1));
        QCOMPARE(RemotoRunFichaLee(url, b, leido), OK);
        QCOMPARE(s.Campo(leido, "NAME"), QString("Berta Gil"));
        QCOMPARE(s.Campo(leido, "ID"), QString("000002"));
        leido.SetDir(99);
        QCOMPARE(RemotoRunFichaLee(url, b, leido), errorFichaInexistente);

        QStringList nombres;
        numeros.Add(99);
        QCOMPARE(RemotoRunFichaMultiLee(url, b, numeros, leido, [&] { nombres << s.Campo(leido, "NAME"); }), OK);
        QCOMPARE(nombres, (QStringList{"Ana Ruiz", "Berta Gil", "Ana Gil"}));

        ZCTabladir lista;
        QCOMPARE(RemotoRunKeyBuscaPorPalabras(url, b, Id("CLIENTES"), Id("PALABRAS"), "gil ana", true, lista), OK);
        QCOMPARE(lista.GetDirs(), (QVector<quint32>{3}));
        QCOMPARE(RemotoRunKeyBuscaPorPalabras(url, b, Id("CLIENTES"), Id("PALABRAS"), "ruiz berta", false, lista), OK);
        QCOMPARE(lista.count(), 2u);
        QCOMPARE(RemotoRunBuscaAll(url, b, Id("CLIENTES"), lista), OK);
        QCOMPARE(lista.GetDirs(), (QVector<quint32>{1, 2, 3}));
        QCOMPARE(RemotoRunBuscaAll(url, b, Id("NADIE"), lista), errorTablaDesconocida);

        QByteArray desde, hasta;
        CalcularBufferClave(s.clientes, Id("NAME"), {ZCDato(QString("Ana Gil"))}, desde, modoBusDesde);
        CalcularBufferClave(s.clientes, Id("NAME"), {ZCDato(QString("Ana Ruiz"))}, hasta, modoBusHasta);
        QCOMPARE(RemotoRunKeyBuscaEntreLimites(url, b, Id("CLIENTES"), Id("NAME"), desde, hasta, lista), OK);
        QCOMPARE(lista.GetDirs(), (QVector<quint32>{3, 1}));
        QCOMPARE(RemotoRunKeyBuscaEntreLimites(url, b, Id("CLIENTES"), Id("OTRO"), desde, hasta, lista),
                 errorIndiceDesconocido);
    }

    void lasSietePosiciones_data()
    {
        QTest::addColumn<int>("posicion");
        QTest::addColumn<int>("numero");
        const int esperados[] = {2, 3, 1, 2, 2, 1, 3};
        for (int p = clIgual; p <= clUltima; ++p)
            QTest::addRow("%d", p) << p << esperados[p];
    }
    void lasSietePosiciones()
    {
        QFETCH(int, posicion);
        QByteArray clave, hallada;
        CalcularBufferClave(s.clientes, Id("ID"), {ZCDato(QString("000002"))}, clave, modoBusParte);
        zdir n = 0;
        QCOMPARE(RemotoRunKeyBusca(url, a, Id("CLIENTES"), Id("ID"), clave, posicion, n, &hallada), OK);
        QTEST(int(n), "numero");
        ZCRegistro leido(s.clientes);
        QCOMPARE(RemotoRunKeyBuscaLeeFicha(url, a, Id("ID"), clave, posicion, leido), OK);
        QCOMPARE(leido.GetDir(), n);
    }

    void unaFichaBloqueadaEsperaOSeRechaza()
    {
        const unsigned int ta = Inicia(a), tb = Inicia(b);
        ZCRegistro suya(s.clientes), mia(s.clientes);
        suya.SetDir(1);
        mia.SetDir(1);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, a, ta, suya), OK);
        // Nothing of b's is lost yet: it may go on.
        QCOMPARE(RemotoRunFichaBloqueaLee(url, b, tb, mia), errorFichaOcupada);
        mia.SetDir(2);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, b, tb, mia), OK);
        s.Pon(mia, "NAME", "Otra");
        QCOMPARE(RemotoRunFichaModificacion(url, b, tb, mia), OK);
        mia.SetDir(1);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, b, tb, mia), errorTransaccionDeshechaPorFichaOcupada);
        QCOMPARE(RemotoRunTrnFin(url, b, tb), errorTransaccionDesconocida);
        mia.SetDir(2);
        QCOMPARE(RemotoRunFichaLee(url, b, mia), OK);
        QCOMPARE(s.Campo(mia, "NAME"), QString("Berta Gil"));
        QCOMPARE(RemotoRunTrnAbort(url, a, ta), OK);
    }

    void unPedidoActualizaSuClienteYElAbortoLoDeshace()
    {
        const auto saldo = [&] {
            ZCRegistro cliente(s.clientes);
            cliente.SetDir(1);
            RemotoRunFichaLee(url, b, cliente);
            return s.Campo(cliente, "SALDO");
        };
        unsigned int trn = Inicia(a);
        ZCRegistro pedido = s.Pedido("1", "000001", 12.5);
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, pedido), OK);
        QCOMPARE(saldo(), QString("12.50"));
        s.Pon(pedido, "IMPORTE", "20");
        QCOMPARE(RemotoRunFichaModificacion(url, a, trn, pedido), OK);
        QCOMPARE(saldo(), QString("20.00"));
        // What others do meanwhile does not meet it.
        ZCRegistro otro = s.Pedido("2", "000001", 1);
        const unsigned int tb = Inicia(b);
        QCOMPARE(RemotoRunFichaAlta(url, b, tb, otro), errorFichaOcupada);
        QCOMPARE(RemotoRunTrnAbort(url, b, tb), OK);
        QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
        QCOMPARE(saldo().toDouble(), 0.0);
        ZCRegistro nadie(s.pedidos);
        nadie.SetDir(pedido.GetDir());
        QCOMPARE(RemotoRunFichaLee(url, a, nadie), errorFichaInexistente);

        // Its number is gone for good, and its key is free.
        trn = Inicia(a);
        ZCRegistro nuevo = s.Pedido("1", "000001", 3);
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, nuevo), OK);
        QVERIFY(nuevo.GetDir() > pedido.GetDir());
        ZCRegistro repetido = s.Pedido("1", "000002", 3);
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, repetido), errorCodigoYaExiste);
        QCOMPARE(RemotoRunFichaBaja(url, a, trn, nuevo), OK);
        QCOMPARE(saldo().toDouble(), 0.0);
        QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
    }

    /// The request may come twice, when its answer was lost.
    void unaTransaccionVuelveALoQueTenia()
    {
        const auto guardado = [&](const ZCRegistro& cual, const char* campo) {
            ZCRegistro leido(cual.GetTabla());
            leido.SetDir(cual.GetDir());
            return RemotoRunFichaLee(url, b, leido) == OK ? s.Campo(leido, campo) : QStringLiteral("-");
        };
        const unsigned int trn = Inicia(a), tb = Inicia(b);
        ZCRegistro cliente = s.Cliente("Vuelve");
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
        ZCRegistro pedido = s.Pedido("V", s.Campo(cliente, "ID"), 5);
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, pedido), OK);
        unsigned int operaciones = 0;
        QCOMPARE(RemotoRunTrnNumeroOperaciones(url, a, trn, operaciones), OK);
        for (int vez = 0; vez < 2; ++vez) {
            ZCRegistro otro = s.Pedido("W", s.Campo(cliente, "ID"), 7);
            QCOMPARE(RemotoRunFichaAlta(url, a, trn, otro), OK);
            QCOMPARE(RemotoRunFichaBaja(url, a, trn, pedido), OK);
            QCOMPARE(guardado(cliente, "SALDO"), QString("7.00"));
            QCOMPARE(RemotoRunTrnVuelve(url, b, trn, operaciones), errorTransaccionDesconocida); // it is not his
            QCOMPARE(RemotoRunTrnVuelve(url, a, trn, operaciones), OK);
            QCOMPARE(RemotoRunTrnVuelve(url, a, trn, operaciones), OK);
            QCOMPARE(guardado(cliente, "SALDO"), QString("5.00"));
            QCOMPARE(guardado(otro, "ID"), QString("-"));
            QCOMPARE(guardado(pedido, "IMPORTE"), QString("5.00"));
        }
        unsigned int ahora = 0;
        QCOMPARE(RemotoRunTrnNumeroOperaciones(url, a, trn, ahora), OK);
        QCOMPARE(ahora, operaciones);
        ZCRegistro suyo = pedido; // still locked
        QCOMPARE(RemotoRunFichaBloqueaLee(url, b, tb, suyo), errorFichaOcupada);
        QCOMPARE(RemotoRunTrnAbort(url, b, tb), OK);
        QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
        QCOMPARE(RemotoRunTrnVuelve(url, a, trn, 0), errorTransaccionFinalizada);
        QCOMPARE(guardado(pedido, "IMPORTE"), QString("5.00"));
    }

    void elFinPasaLosBloqueos_data()
    {
        QTest::addColumn<bool>("confirma");
        QTest::addColumn<bool>("escribe");
        QTest::addColumn<bool>("sigue");
        QTest::newRow("confirmada") << true << true << true;
        QTest::newRow("vacía") << true << false << true;
        QTest::newRow("deshecha") << false << true << true;
        QTest::newRow("sin la siguiente") << true << true << false;
        QTest::newRow("a la de otro") << true << true << false;
    }

    /// Somebody waits for a record while its holder commits, and goes on with it.
    void elFinPasaLosBloqueos()
    {
        QFETCH(bool, confirma);
        QFETCH(bool, escribe);
        QFETCH(bool, sigue);
        const unsigned int trn = Inicia(a), siguiente = Inicia(a), tb = Inicia(b), tc = Inicia(b);
        ZCRegistro una(s.clientes), otra(s.clientes);
        una.SetDir(1);
        otra.SetDir(2);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, una), OK);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, otra), OK);
        const QString nombre = s.Campo(una, "NAME");
        s.Pon(una, "NAME", "Con relevo");
        if (escribe)
            QCOMPARE(RemotoRunFichaModificacion(url, a, trn, una), OK);
        if (!sigue)
            QCOMPARE(RemotoRunTrnAbort(url, a, siguiente), OK);
        unsigned short suyo = OK;
        std::thread espera([&] {
            ZCRegistro deseada(s.clientes);
            deseada.SetDir(1);
            suyo = RemotoRunFichaBloqueaLee(url, b, tb, deseada);
        });
        QTest::qSleep(300);
        const bool deOtro = !qstrcmp(QTest::currentDataTag(), "a la de otro");
        const RelevoTrn relevo{deOtro ? tc : siguiente, {{Id("NO_HAY"), 1}, {s.clientes->GetIdentificador(), 1}}};
        const unsigned short fin =
            confirma ? RemotoRunTrnFin(url, a, trn, relevo) : RemotoRunTrnAbort(url, a, trn, relevo);
        espera.join();
        QCOMPARE(fin, OK);
        QCOMPARE(suyo, sigue ? errorFichaOcupada : OK);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, b, tc, otra), OK);
        if (sigue) {
            una.IgualaBuffers();
            s.Pon(una, "NAME", nombre);
            QCOMPARE(RemotoRunFichaModificacion(url, a, siguiente, una), OK);
            QCOMPARE(RemotoRunTrnFin(url, a, siguiente), OK);
        }
        QCOMPARE(RemotoRunTrnAbort(url, b, tb), OK);
        QCOMPARE(RemotoRunTrnAbort(url, b, tc), OK);
    }

    /// Who holds a record waits for another one as others do, unless he keeps somebody waiting who holds one, too.
    void quienTieneUnaFichaEsperaPorOtra()
    {
        for (const bool leEsperan : {false, true}) {
            const unsigned int ta = Inicia(a), tb = Inicia(b), tc = Inicia(b);
            const auto bloquea = [&](unsigned int trn, zdir n) {
                ZCRegistro ficha(s.clientes);
                ficha.SetDir(n);
                return RemotoRunFichaBloqueaLee(url, trn == ta ? a : b, trn, ficha);
            };
            QCOMPARE(bloquea(ta, 1), OK);
            QCOMPARE(bloquea(tb, 2), OK);
            QCOMPARE(bloquea(tc, 3), OK);
            unsigned short suyo = OK, delTercero = OK;
            std::thread tercero([&] { delTercero = leEsperan ? bloquea(tc, 2) : OK; });
            std::thread espera([&] { suyo = bloquea(tb, 1); });
            QTest::qSleep(500);
            const unsigned short fin = RemotoRunTrnFin(url, a, ta);
            espera.join();
            tercero.join();
            QCOMPARE(fin, OK);
            QCOMPARE(suyo, leEsperan ? errorTransaccionDeshechaPorFichaOcupada : OK);
            QCOMPARE(delTercero, OK);
            RemotoRunTrnAbort(url, b, tb);
            QCOMPARE(RemotoRunTrnAbort(url, b, tc), OK);
        }
    }

    void unaClaveQuitadaVuelveASuFicha()
    {
        const unsigned int ta = Inicia(a), tb = Inicia(b);
        ZCRegistro uno = s.Pedido("7", "", 1);
        QCOMPARE(RemotoRunFichaAlta(url, a, ta, uno), OK);
        QCOMPARE(RemotoRunTrnFin(url, a, ta), OK);
        const unsigned int tc = Inicia(a);
        QCOMPARE(RemotoRunFichaBaja(url, a, tc, uno), OK);
        ZCRegistro dos = s.Pedido("7", "", 2);
        QCOMPARE(RemotoRunFichaAlta(url, b, tb, dos), errorFichaOcupada);
        QCOMPARE(RemotoRunTrnAbort(url, a, tc), OK);
        QCOMPARE(RemotoRunFichaAlta(url, b, tb, dos), errorCodigoYaExiste);
        QCOMPARE(RemotoRunTrnAbort(url, b, tb), OK);
    }

    /// The code of a record that was made and dropped may come back as long as its transaction is open.
    void elCodigoDeUnaFichaDesechadaNoDetieneANadie()
    {
        const unsigned int ta = Inicia(a), tb = Inicia(b);
        ZCRegistro desechada = s.Cliente("Nadie"), suya = s.Cliente("Carla Pons");
        QCOMPARE(RemotoRunFichaAlta(url, a, ta, desechada), OK);
        QCOMPARE(RemotoRunFichaBaja(url, a, ta, desechada), OK);
        QCOMPARE(RemotoRunFichaAlta(url, b, tb, suya), OK);
        QVERIFY(s.Campo(suya, "ID") > s.Campo(desechada, "ID"));
        QCOMPARE(RemotoRunTrnAbort(url, a, ta), OK);
        QCOMPARE(RemotoRunTrnAbort(url, b, tb), OK);
    }

    /// Who has lost the answer asks long afterwards, when others have committed a lot and ended even more without work.
    void unFinalSeRecuerda()
    {
        const auto fin = [&](bool conTrabajo) {
            const unsigned int trn = Inicia(b);
            ZCRegistro cliente = s.Cliente("Otro");
            if (conTrabajo && (RemotoRunFichaAlta(url, b, trn, cliente) || RemotoRunFichaBaja(url, b, trn, cliente)))
                return 0u;
            return RemotoRunTrnFin(url, b, trn) ? 0u : trn;
        };
        const unsigned int suya = fin(true);
        QVERIFY(suya);
        for (int i = 0; i < 2200; ++i)
            QVERIFY(fin(i % 2));
        QCOMPARE(RemotoRunTrnAbort(url, b, suya), errorTransaccionFinalizada);
    }

    void sinBloqueoSeMezclanLosCambios()
    {
        ZCRegistro mio(s.clientes), suyo(s.clientes);
        mio.SetDir(1);
        suyo.SetDir(1);
        QCOMPARE(RemotoRunFichaLee(url, a, mio), OK);
        QCOMPARE(RemotoRunFichaLee(url, b, suyo), OK);
        s.Pon(mio, "NAME", "Ana R");
        QCOMPARE(RemotoRunFichaModificacionNoSegura(url, a, mio), OK);
        s.Pon(suyo, "SALDO", "5");
        QCOMPARE(RemotoRunFichaModificacionNoSegura(url, b, suyo), OK);
        QCOMPARE(s.Campo(suyo, "NAME"), QString("Ana R"));
        QCOMPARE(s.Campo(suyo, "SALDO"), QString("5.00"));
        s.Pon(mio, "SALDO", "6");
        QCOMPARE(RemotoRunFichaModificacionNoSegura(url, a, mio), errorFichaColisionCampo);
        // Nothing tells the server what the client has read.
        const unsigned int trn = Inicia(a);
        QCOMPARE(RemotoRunFichaModificacion(url, a, trn, mio), errorFichaLibre);
        QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
    }

    void losContenidosTienenClavePropia()
    {
        const unsigned int trn = Inicia(a);
        ZCRegistro cliente(s.clientes);
        cliente.SetDir(2);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, cliente), OK);
        cliente.NewCampoObjeto(Id("NOTAS"))->SetTexto("paga tarde");
        QCOMPARE(RemotoRunFichaModificacion(url, a, trn, cliente), OK);
        const QString clave = s.Campo(cliente, "NOTAS");
        QCOMPARE(clave, QString("TXT00001"));
        QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
        ZCBuffer contenido;
        QCOMPARE(RemotoRunContGetObjeto(url, b, Id("CLIENTES"), clave, contenido), OK);
        ZCCampoObjeto leido;
        leido.SetContenido(contenido);
        QString texto;
        leido.GetTexto(texto);
        QCOMPARE(texto, QString("paga tarde"));

        // A new content has a new key, and an abort brings the old one back.
        const unsigned int otra = Inicia(a);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, a, otra, cliente), OK);
        cliente.NewCampoObjeto(Id("NOTAS"))->SetTexto("paga bien");
        QCOMPARE(RemotoRunFichaModificacion(url, a, otra, cliente), OK);
        QCOMPARE(s.Campo(cliente, "NOTAS"), QString("TXT00002"));
        QCOMPARE(RemotoRunTrnAbort(url, a, otra), OK);
        QStringList hallados;
        QCOMPARE(RemotoRunContMultiGetObjeto(url, b, Id("CLIENTES"), {clave, "TXT00002"},
                                             [&](const QString& c, const ZCBuffer&) { hallados << c; }),
                 OK);
        QCOMPARE(hallados, QStringList(clave));
    }

    void cadaSesionSabeQueHaCambiado()
    {
        ZCMultiTabladir cambios, sobran;
        const unsigned int antes = Inicia(a);
        ZCRegistro cliente = s.Cliente("Vista dos veces");
        QCOMPARE(RemotoRunFichaAlta(url, a, antes, cliente), OK);
        QCOMPARE(RemotoRunTrnFin(url, a, antes), OK);
        // An answer that breaks off has told nothing.
        QCOMPARE(RemotoRunControlRefrescoDatos(url, b, false, cambios), errorSocket);
        QCOMPARE(RemotoRunControlRefrescoDatos(url, b, false, cambios), OK);
        QVERIFY(cambios.GetTabladir(Id("CLIENTES"))->GetDirs().contains(cliente.GetDir()));
        QCOMPARE(RemotoRunControlRefrescoDatos(url, a, false, sobran), OK);
        const unsigned int trn = Inicia(a);
        ZCRegistro pedido = s.Pedido("30", "000003", 4);
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, pedido), OK);
        QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
        const auto cambiados = [&](const QString& enganche) {
            ZCMultiTabladir ahora;
            RemotoRunControlRefrescoDatos(url, enganche, false, ahora);
            QStringList textos;
            for (auto it = ahora.GetIterator(); it.hasNext();) {
                it.next();
                for (quint32 n : it.value()->GetDirs())
                    textos << it.key().GetTexto() + QString::number(n);
            }
            return textos;
        };
        // The one who wrote the order has it; the customer behind it he must read again.
        QCOMPARE(cambiados(a), QStringList("CLIENTES3"));
        QCOMPARE(cambiados(b), (QStringList{"CLIENTES3", "PEDIDOS" + QString::number(pedido.GetDir())}));
        // An answer counts once it has left: who asks at the same moment may hear it twice.
        QTRY_COMPARE(cambiados(b), QStringList());
    }

    void losPluralesProtegenYSiguenASuMaestro()
    {
        const unsigned int trn = Inicia(a);
        ZCRegistro cliente(s.clientes);
        cliente.SetDir(3); // has an order
        QCOMPARE(RemotoRunFichaBaja(url, a, trn, cliente), errorFichaTieneHistoricos);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, cliente), OK);
        s.Pon(cliente, "ID", "00ABCD");
        QCOMPARE(RemotoRunFichaModificacion(url, a, trn, cliente), OK);
        QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
        QByteArray valor;
        cliente.GetCampoBuffer(0, valor);
        ZCTabladir lista;
        QCOMPARE(RemotoRunBuscaCampoIgual(url, a, Id("PEDIDOS"), Id("CLIENTE"), valor, lista), OK);
        QCOMPARE(lista.count(), 1u);
    }

    void unIndiceComplejoSigueALasFichasQueLee()
    {
        const auto busca = [&](const char* nombre) {
            QByteArray clave = QByteArray(nombre).leftJustified(20, '\0');
            ZCTabladir lista;
            if (RemotoRunKeyBuscaEntreLimitesIC(url, b, Id("POR_NOMBRE"), clave + QByteArray(4, '\0'),
                                                clave + QByteArray(4, '\xff'), lista))
                return -1;
            return int(lista.count());
        };
        QCOMPARE(busca("Ana Gil"), 1);
        const unsigned int trn = Inicia(a);
        ZCRegistro cliente(s.clientes);
        cliente.SetDir(3);
        QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, cliente), OK);
        s.Pon(cliente, "NAME", "Ana Soler");
        QCOMPARE(RemotoRunFichaModificacion(url, a, trn, cliente), OK);
        ZCRegistro pedido = s.Pedido("31", "00ABCD", 4);
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, pedido), OK);
        QCOMPARE(busca("Ana Soler"), 2);
        QCOMPARE(busca("Ana Gil"), 0);
        QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
        QCOMPARE(busca("Ana Gil"), 1);
        QCOMPARE(busca("Ana Soler"), 0);
        int pasos = 0;
        QCOMPARE(RemotoRunUtilRegenIndiceComplejo(url, a, Id("POR_NOMBRE"),
                                                  [&](int, const QString&) { return ++pasos > 0; }),
                 OK);
        QVERIFY(pasos > 0);
        QCOMPARE(busca("Ana Gil"), 1);
        QCOMPARE(RemotoRunUtilRegenIndicesTabla(url, a, Id("PEDIDOS")), OK);
        zdir n = 0;
        QCOMPARE(RemotoRunKeyBuscaIC(url, a, Id("POR_NOMBRE"), QByteArray(), clUltima, n), OK);
        ZCRegistro leido(s.pedidos);
        QCOMPARE(RemotoRunKeyBuscaLeeFichaIC(url, a, Id("POR_NOMBRE"), QByteArray(), clUltima, leido), OK);
        QCOMPARE(leido.GetDir(), n);
    }

    void listasDeClaves()
    {
        const unsigned int trn = Inicia(a);
        ZCTabladir numeros, lista;
        ZCKeyArray claves, ausentes;
        for (const char* codigo : {"0ZZZZ1", "0ZZZZ2", "0ZZZZ3"}) {
            QByteArray clave;
            CalcularBufferClave(s.clientes, Id("ID"), {ZCDato(QString(codigo))}, clave, modoBusParte);
            if (!claves.count())
                claves = ausentes = ZCKeyArray(clave.size());
            claves.Add(clave);
            if (claves.count() == 3)
                break;
            ZCRegistro cliente = s.Cliente("Zoe", codigo);
            QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
            numeros.Add(cliente.GetDir());
        }
        ZCRegistro pedido = s.Pedido("40", "0ZZZZ2", 4);
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, pedido), OK);

        QList<ZCIdentificadorPrimario> indices;
        ZCRegistro leido = s.Cliente("Otra", "0ZZZZ1");
        QCOMPARE(RemotoRunExisteEnIndicesClaveUnica(url, b, leido, indices), OK);
        QCOMPARE(indices, QList<ZCIdentificadorPrimario>{Id("ID")});
        QCOMPARE(RemotoRunKeyBuscaMultiFicha(url, b, Id("CLIENTES"), Id("ID"), claves, lista), OK);
        QCOMPARE(lista.GetDirs(), numeros.GetDirs());
        QStringList codigos;
        QCOMPARE(RemotoRunKeyBuscaMultiLeeFicha(
                     url, b, Id("ID"), claves, leido, [&] { codigos << s.Campo(leido, "ID"); }, lista, ausentes),
                 OK);
        QCOMPARE(codigos, (QStringList{"0ZZZZ1", "0ZZZZ2"}));
        QCOMPARE(ausentes.count(), 1u);
        QCOMPARE(ausentes.at(0), claves.at(2));
        ZCKeydirArray entradas;
        QCOMPARE(
            RemotoRunKeyBuscaTkEntreLimites(url, b, Id("CLIENTES"), Id("ID"), claves.at(0), claves.at(2), entradas),
            OK);
        QCOMPARE(entradas.count(), 2u);
        QCOMPARE(entradas.GetClave(1), claves.at(1));
        QCOMPARE(entradas.GetDir(1), numeros.at(1));

        // Found and locked in one step.
        const unsigned int otra = Inicia(b);
        QCOMPARE(RemotoRunKeyBuscaLockLeeFicha(url, a, trn, Id("ID"), claves.at(2), leido), errorFichaInexistente);
        QCOMPARE(RemotoRunKeyBuscaLockLeeFicha(url, a, trn, Id("ID"), claves.at(1), leido), OK);
        QCOMPARE(leido.GetDir(), numeros.at(1));
        QCOMPARE(RemotoRunKeyBuscaLockLeeFicha(url, b, otra, Id("ID"), claves.at(1), leido), errorFichaOcupada);
        QByteArray clave;
        zdir n = 0;
        ZCRegistro suyo(s.pedidos);
        QCOMPARE(RemotoRunKeyBuscaIC(url, a, Id("POR_NOMBRE"), QByteArray(), clUltima, n, &clave), OK);
        QCOMPARE(n, pedido.GetDir());
        QCOMPARE(RemotoRunKeyBuscaLockLeeFichaIC(url, a, trn, Id("POR_NOMBRE"), clave, suyo), OK);
        QCOMPARE(s.Campo(suyo, "ID"), s.Campo(pedido, "ID"));
        QCOMPARE(RemotoRunKeyBuscaLockLeeFichaIC(url, b, otra, Id("POR_NOMBRE"), clave, suyo), errorFichaOcupada);

        QCOMPARE(RemotoRunKeyBuscaPorPalabrasIC(url, b, Id("POR_PALABRAS"), "zoe nadie", false, lista), OK);
        QCOMPARE(lista.GetDirs(), (QVector<quint32>{pedido.GetDir()}));
        QCOMPARE(RemotoRunKeyBuscaPorPalabrasIC(url, b, Id("POR_PALABRAS"), "zoe nadie", true, lista), OK);
        QCOMPARE(lista.count(), 0u);
        QCOMPARE(RemotoRunKeyBuscaPorTrozosIC(url, b, Id("POR_PALABRAS"), "zoe", lista), OK);
        QCOMPARE(lista.count(), 1u);
        QCOMPARE(RemotoRunTrnAbort(url, b, otra), OK);
        QCOMPARE(RemotoRunTrnAbort(url, a, trn), OK);
    }

    void variablesInstanciasYFicheros()
    {
        ZCDato valor;
        QCOMPARE(RemotoRunVariableGet(url, a, Id("CUENTA"), -1, valor), OK);
        QCOMPARE(valor.GetValor(), ZCDecimal(0));
        QCOMPARE(RemotoRunVariableSet(url, a, Id("CUENTA"), -1, ZCDato(ZCDecimal(7))), OK);
        QCOMPARE(RemotoRunVariableSet(url, a, Id("NOMBRES"), 3, ZCDato(QString("tres"))), OK);
        QCOMPARE(RemotoRunVariableGet(url, b, Id("CUENTA"), -1, valor), OK);
        QCOMPARE(valor.GetValor(), ZCDecimal(7));
        QCOMPARE(RemotoRunVariableGet(url, b, Id("NOMBRES"), 3, valor), OK);
        QCOMPARE(valor.GetTexto(), QString("tres"));
        QCOMPARE(RemotoRunVariableGet(url, b, Id("NOMBRES"), 2, valor), OK);
        QCOMPARE(valor.GetTexto(), QString());
        // Only while it holds what is expected
        const ZCDato siete(ZCDecimal(7)), ocho(ZCDecimal(8)), tres(QString("tres"));
        QCOMPARE(RemotoRunVariableSet(url, a, Id("CUENTA"), -1, siete, &ocho), errorOperacion);
        QCOMPARE(RemotoRunVariableSet(url, a, Id("CUENTA"), -1, ocho, &siete), OK);
        QCOMPARE(RemotoRunVariableSet(url, a, Id("CUENTA"), -1, siete, &ocho), OK);
        QCOMPARE(RemotoRunVariableSet(url, a, Id("NOMBRES"), 3, ocho, &siete), errorOperacion);
        QCOMPARE(RemotoRunVariableSet(url, a, Id("NOMBRES"), 3, tres, &tres), OK);
        QCOMPARE(RemotoRunVariableSet(url, a, Id("NOMBRES"), 3, ocho), OK); // a number in a text
        QCOMPARE(RemotoRunVariableSet(url, a, Id("NOMBRES"), 3, tres, &ocho), OK);
        QCOMPARE(RemotoRunVariableSet(url, a, Id("NOMBRES"), -1, valor), errorNoExiste);
        QCOMPARE(RemotoRunVariableSet(url, a, Id("NADIE"), -1, valor), errorNoExiste);

        ZCTabladir todos;
        QCOMPARE(RemotoRunBuscaAll(url, a, Id("CLIENTES"), todos), OK);
        ZCRegFileInfo info;
        QCOMPARE(RemotoRunUtilGetInfoTabla(url, a, Id("CLIENTES"), info), OK);
        QVERIFY(info.m_siguiente > int(todos.GetDirs().last()));
        QCOMPARE(RemotoRunUtilRegenAreaDatosTabla(url, a, Id("CLIENTES")), OK);

        ZCGestorEnganchesClient gestor;
        QString raiz;
        QCOMPARE(gestor.RemotoRunConectar(url, "admin", "secreto", raiz), OK);
        QList<ZCInstanciaDatos> datos;
        QList<ZCInstanciaApp> apps;
        QVERIFY(RemotoRunGetInstanciasDatos(url, raiz, datos, false));
        QVERIFY(RemotoRunGetInstanciasApp(url, raiz, apps));
        QCOMPARE(datos.size(), 1);
        QCOMPARE(apps.size(), 1);
        QCOMPARE(apps.first().m_herencias.value(s.GetIDCaja()), instancia);
        ZCInstanciaApp tienda;
        ConexionInstancia conexion;
        QCOMPARE(RemotoRunReConectarApp(url, raiz, apps.first().m_numero, true, 0, QString(), tienda, conexion), OK);
        QVERIFY(conexion.caja.size() > 100);
        QCOMPARE(tienda.m_idCaja, s.aplicaciones.first()->GetIdentificador());
        QCOMPARE(RemotoRunControlRefrescoApp(url, conexion.enganche, false), OK);
        QCOMPARE(RemotoRunBuscaAll(url, conexion.enganche, Id("CLIENTES"), todos), errorInstanciaDesconocida);
        QCOMPARE(gestor.RemotoRunDesconectar(url, conexion.enganche, false), OK);
        QCOMPARE(gestor.RemotoRunDesconectar(url, raiz, false), OK);
    }

    /// Whoever searches in a complex index while another one brings it up to date waits for him.
    void dosBuscanALaVezYEncuentranTodo()
    {
        const int pedidos = 200, cambios = 5;
        unsigned int trn = Inicia(a);
        ZCRegistro cliente = s.Cliente("Rosa 0", "0ROSA0");
        QCOMPARE(RemotoRunFichaAlta(url, a, trn, cliente), OK);
        for (int i = 0; i < pedidos; ++i) {
            ZCRegistro pedido = s.Pedido(QStringLiteral("R%1").arg(i), "0ROSA0", 1);
            QCOMPARE(RemotoRunFichaAlta(url, a, trn, pedido), OK);
        }
        QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
        for (int i = 1; i <= cambios; ++i) {
            const QString nombre = QStringLiteral("Rosa %1").arg(i);
            trn = Inicia(a);
            QCOMPARE(RemotoRunFichaBloqueaLee(url, a, trn, cliente), OK);
            s.Pon(cliente, "NAME", nombre);
            QCOMPARE(RemotoRunFichaModificacion(url, a, trn, cliente), OK);
            QCOMPARE(RemotoRunTrnFin(url, a, trn), OK);
            const auto busca = [&](const QString& enganche, ZCTabladir& lista) {
                const QByteArray clave = nombre.toLatin1().leftJustified(20, '\0');
                RemotoRunKeyBuscaEntreLimitesIC(url, enganche, Id("POR_NOMBRE"), clave + QByteArray(4, '\0'),
                                                clave + QByteArray(4, '\xff'), lista);
            };
            ZCTabladir deA, deB;
            std::thread otro([&] { busca(b, deB); });
            busca(a, deA);
            otro.join();
            QCOMPARE(int(deA.count()), pedidos);
            QCOMPARE(int(deB.count()), pedidos);
        }
    }

    void otraVersionLlevaLosRegistrosConsigo()
    {
        // A wider name, a new field and a new index; nobody may be working with the old version.
        PonPropiedad(s.clientes->GetObjeto(moCampo, Id("NAME")), Campo_Longitud, quint16(30));
        PonCampo(s.clientes, {"CIUDAD", tcAlfaLatin1, 10});
        PonIndice(s.clientes, "TROZOS", tiTrozosDePalabras, {"NAME"});
        ZCGestorEnganchesClient gestor;
        QString desarrollo;
        QList<ZCSitio*> sitios;
        QCOMPARE(gestor.RemotoDevConectar(url, "admin", "secreto", desarrollo, sitios), OK);
        qDeleteAll(sitios);
        QByteArray datos;
        QCOMPARE(RemotoDevCajaGuardar(url, desarrollo, "ventas", s.GetIDCaja(), true, s.GetCaja()),
                 errorCajaSinBloquear);
        QCOMPARE(RemotoDevCajaLockAbrir(url, desarrollo, "ventas", s.GetIDCaja(), 0, datos), OK);
        QCOMPARE(RemotoDevCajaGuardar(url, desarrollo, "ventas", s.GetIDCaja(), true, s.GetCaja()), OK);
        QList<ZCInstanciaDatos> instancias;
        QList<ZCInstanciaApp> apps;
        unsigned short error = 0;
        QVERIFY(!RemotoAdminInstalarSolucion(url, desarrollo, "ventas", instancias, apps, &error));
        QCOMPARE(error, errorInstanciaConEnganches);
        for (const QString& enganche : {a, b})
            QCOMPARE(gestor.RemotoRunDesconectar(url, enganche, false), OK);
        QVERIFY(RemotoAdminInstalarSolucion(url, desarrollo, "ventas", instancias, apps, &error));
        QCOMPARE(instancias.first().m_numero, instancia);

        a = s.Conecta(url, instancia);
        ZCTabladir lista;
        QCOMPARE(RemotoRunKeyBuscaPorTrozos(url, a, Id("CLIENTES"), Id("TROZOS"), "ert", lista), OK);
        QCOMPARE(lista.GetDirs(), (QVector<quint32>{2}));
        ZCRegistro cliente(s.clientes);
        cliente.SetDir(2);
        QCOMPARE(RemotoRunFichaLee(url, a, cliente), OK);
        QCOMPARE(s.Campo(cliente, "NAME"), QString("Berta Gil"));
        QCOMPARE(s.Campo(cliente, "NOTAS"), QString("TXT00001"));
    }

private:
    unsigned int Inicia(const QString& enganche)
    {
        unsigned int trn = 0;
        RemotoRunTrnIni(url, enganche, "prueba", trn);
        return trn;
    }

    ServidorReal servidor;
    SolucionDePrueba s;
    QString url, a, b;
    quint32 instancia = 0;
};

QTEST_GUILESS_MAIN(tst_servidor_fichas)
#include "tst_servidor_fichas.moc"
