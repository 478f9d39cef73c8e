/*
 * Drives the client socket and the session registry from several threads at once. The first test
 * lets eight threads talk to three scripted servers and then counts good replies and connections;
 * the second has four threads add, change, list and remove entries in one shared registry.
 */
#include "ServidorDePrueba.h"

#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/protocol/ZCZatpClientSocket.h"

#include <QtTest>

#include <memory>

class TestSesionesHilos : public QObject
{
    Q_OBJECT
private slots:
    void cadaHiloTieneSusSockets()
    {
        constexpr int nHilos = 8, nServidores = 3, nLlamadas = 20;
        // One script stands for one connection: the opening exchange once, then twenty calls. A
        // thread that opened a new connection for each call would break it.
        ServidorDePrueba::Guion guion{Recibe("ZS00 sid\n"), Envia(Hex("01 0000"))};
        for (int i = 0; i < nLlamadas; ++i) {
            guion.push_back(Recibe("ZR32 sid\n"));
            guion.push_back(Envia(Hex("01 0032") + QByteArray(200, 'x')));
        }
        std::vector<std::unique_ptr<ServidorDePrueba>> servidores;
        for (int i = 0; i < nServidores; ++i)
            servidores.push_back(std::make_unique<ServidorDePrueba>(std::vector(nHilos, guion)));

        // Set before the first thread starts, so that the whole run is made under it.
        ZCZatpClientSocket::m_bSocketsEnvolventesAutomaticos = true;
        std::atomic<int> bien = 0;
        std::vector<std::thread> hilos;
        for (int h = 0; h < nHilos; ++h)
            hilos.emplace_back([&] {
                for (int i = 0; i < nLlamadas; ++i)
                    for (const auto& servidor : servidores) {
                        ZCZatpClientSocket conexion;
                        if (!conexion.Conecta(QUrl(servidor->Url()), "sid", true))
                            continue;
                        unsigned short error = 0;
                        // Filled with zeros, so a read that delivers nothing cannot pass for the
                        // 200 letters.
                        QByteArray respuesta(200, '\0');
                        conexion.m_pSocket->EnviaComandoRun(50, "sid");
                        conexion.m_pSocket->FinalizarEnvio();
                        if (conexion.m_pSocket->IsOKRespuesta(50, &error, 20) &&
                            conexion.m_pSocket->ReadResponse(respuesta.data(), respuesta.size(), 20) &&
                            respuesta == QByteArray(200, 'x'))
                            ++bien;
                        conexion.Cierra();
                    }
            });
        for (std::thread& hilo : hilos)
            hilo.join();
        // 8 threads x 3 servers x 20 calls = 480 good replies.
        QCOMPARE(bien.load(), nHilos * nServidores * nLlamadas);
        for (const auto& servidor : servidores) {
            // Eight connections for 160 calls on each server: one per thread, kept between the
            // calls.
            QCOMPARE(servidor->Conexiones(), nHilos);
            QCOMPARE(servidor->Errores(), QByteArray()); // the sockets have ended with their threads
        }
    }

    void sesionesDesdeVariosHilos()
    {
        ZCGestorEnganchesClient& gestor = *GetGestorEnganchesClient();
        std::vector<std::thread> hilos;
        for (int h = 0; h < 4; ++h)
            hilos.emplace_back([&gestor, h] {
                for (int i = 0; i < 100; ++i) {
                    // Five keys for four threads, shifted by h, so that all of them keep meeting
                    // on the same entries.
                    const QString servidor = QString::number((h + i) % 5);
                    gestor.NewEnganche(servidor, "u", "s");
                    gestor.SetPassword(servidor, servidor);
                    QStringList servidores;
                    gestor.GetServidores(servidores);
                    // Another thread may have removed the entry since it was added, or may do so
                    // before the delete. There is no final check: the test passes by coming to its
                    // end.
                    if (gestor.GetEnganche(servidor).m_sEnganche == "s")
                        gestor.DeleteEnganche(servidor);
                }
            });
        for (std::thread& hilo : hilos)
            hilo.join();
    }
};

QTEST_GUILESS_MAIN(TestSesionesHilos)
#include "tst_sesiones_hilos.moc"
