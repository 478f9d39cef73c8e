#include "ServidorDePrueba.h"

#include "core/protocol/RemotoAdmin.h"
#include "core/protocol/RemotoRunSesion.h"
#include "core/protocol/ZCGestorZMailClient.h"
#include "core/protocol/ZCZatpClientSocket.h"
#include "core/values/ZCDato.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QtTest>

class TestRemotoHilos : public QObject
{
    Q_OBJECT
private slots:
    void muchosHilosLlamanALaVez()
    {
        constexpr int nHilos = 8, nLlamadas = 40;
        ServidorDePrueba::Guion guion{Recibe("ZS00 sid\n"), Envia(Hex("01 0000"))};
        for (int i = 0; i < nLlamadas; ++i) {
            guion.push_back(Recibe("ZR3a sid " + QByteArray::number(i, 16) + '\n'));
            guion.push_back(Envia(Hex("01 003a 0000") + '\0' + char(i)));
        }
        ServidorDePrueba servidor(std::vector(nHilos, guion));
        ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
        std::atomic<int> bien = 0;
        std::vector<std::thread> hilos;
        for (int h = 0; h < nHilos; ++h)
            hilos.emplace_back([&] {
                for (unsigned int i = 0; i < nLlamadas; ++i) {
                    unsigned int n = 99;
                    bien += RemotoRunTrnNumeroOperaciones(servidor.Url(), "sid", i, n) == 0 && n == i;
                }
            });
        for (std::thread& hilo : hilos)
            hilo.join();
        ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = false;
        QCOMPARE(bien.load(), nHilos * nLlamadas);
        QCOMPARE(servidor.Conexiones(), nHilos);
        QCOMPARE(servidor.Errores(), QByteArray());
    }

    void ningunMensajeSaleDosVeces()
    {
        constexpr int nHilos = 4, nMensajes = 20;
        const QByteArray nada(4, '\0'), hecho = Hex("01 0033") + nada;
        std::vector<ServidorDePrueba::Guion> guiones(nHilos, {Recibe("ZA33 sid\n"), Calla(300), Envia(hecho)});
        ServidorDePrueba servidor(guiones);
        ZCGestorZMailClient& gestor = *GetGestorZMailClient();
        std::atomic<int> enviados = 0;
        connect(
            &gestor, &ZCGestorZMailClient::zmailSended, this, [&] { ++enviados; }, Qt::DirectConnection);
        for (int i = 0; i < nMensajes; ++i)
            gestor.EnviarZMail(ZCZatpMail());
        std::vector<std::thread> hilos;
        for (int h = 0; h < nHilos; ++h)
            hilos.emplace_back([&] { RemotoAdminSendReceiveZMail(servidor.Url(), "sid"); });
        for (std::thread& hilo : hilos)
            hilo.join();
        QList<ZCZatpMail*> salidos, quedan;
        gestor.GetZMailsEnviados(salidos);
        gestor.GetZMailsEnviar(quedan);
        QCOMPARE(enviados.load(), 1);
        QCOMPARE(salidos.size(), nMensajes);
        QCOMPARE(quedan.size(), 0);
        // All but one of the requests carried an empty list: what the script has not read of them is nothing more.
        QCOMPARE(servidor.Errores().count("not in the script: 00 00 00 00\n"), nHilos - 1);
    }
};

QTEST_GUILESS_MAIN(TestRemotoHilos)
#include "tst_remoto_hilos.moc"
