#include "tests/core/process/BancoProcesos.h"

#include "devgui/shell/ZCEsperaServidor.h"

#include <QApplication>
#include <QTimer>
#include <QtTest>

/// The window in which the user gives up what an instruction waits for.
class tst_espera_de_procesos : public QObject
{
    Q_OBJECT
private slots:
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }
    void cancelarAcabaLaEsperaYNoElProceso()
    {
        ZCEsperaServidor::Instala();
        ZCMapObjeto* proceso = GetEstibador()->NewCajaDatos()->NewObjeto(moProceso);
        PonVariable(proceso, "N", tvNumerico);
        PonInstrucciones(
            proceso, {{ciEjecutarComandoSistema, {"\"sleep 60\"", "N"}, {}}, {ciSetVariableLocal, {"N", "N-1"}, {}}});
        int pintada = 0;
        struct Ventana : QWidget
        {
            int& pintada;
            explicit Ventana(int& n) : pintada(n) {}
            void paintEvent(QPaintEvent*) override { ++pintada; }
        } ventana(pintada);
        ventana.resize(300, 200);
        ventana.show();
        QElapsedTimer desdeCancelar;
        QTimer usuario;
        connect(&usuario, &QTimer::timeout, [&] {
            ventana.update();
            auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
            if (!dialogo || pintada < 5)
                return;
            const QString carpeta = qEnvironmentVariable("CAPTURAS");
            if (!carpeta.isEmpty())
                dialogo->grab().save(carpeta + "/espera.png");
            desdeCancelar.start();
            dialogo->reject();
        });
        usuario.start(20);
        MundoProcesos mundo;
        ProcesadorSinOrigenMundo procesador(mundo);
        procesador.InitObjetoMain(proceso);
        QVERIFY(procesador.EjecutarProceso(proceso, &ventana, nullptr));
        QVERIFY(desdeCancelar.isValid() && desdeCancelar.elapsed() < 5000);
        QCOMPARE(procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario("N"))->GetValor(), ZCDecimal(-2));
    }
};

QTEST_MAIN(tst_espera_de_procesos)
#include "tst_espera_de_procesos.moc"
