/*
 * Runs processes and bare waits against ZCEsperaServidor and checks what is left once the user or
 * a closing window has ended the wait. The waits block the test, so a QTimer or a queued call
 * plays the user: it fires while the wait handles events, finds the dialog as the active modal
 * widget and dismisses it. Each test calls Instala() before it waits. Processes are built in a new
 * data box and run by a ProcesadorSinOrigenMundo, whose variables and return value tell how far
 * the run got.
 */
#include "tests/core/process/BancoProcesos.h"

#include "core/values/Espera.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "tests/core/values/Plazos.h"

#include <QApplication>
#include <QLabel>
#include <QMessageBox>
#include <QPushButton>
#include <QTimer>
#include <QtTest>

/// The window in which the user gives up what an instruction waits for.
class tst_espera_de_procesos : public QObject
{
    Q_OBJECT
private slots:
    // The processes of the tests live in boxes of the shared GetEstibador(), so they are closed
    // together at the end.
    void cleanupTestCase() { GetEstibador()->CerrarAllCajas(); }
    void cancelarAcabaLaEsperaYNoElProceso()
    {
        ZCEsperaServidor::Instala();
        ZCMapObjeto* proceso = GetEstibador()->NewCajaDatos()->NewObjeto(moProceso);
        PonVariable(proceso, "N", tvNumerico);
        // The command leaves its result in N and the second instruction takes 1 from it, so N also
        // shows whether the process went on after the wait was given up.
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
            // Each tick asks for a repaint, and the dialog is left open until five have been done:
            // the window behind must go on being drawn while the command runs.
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
        // An invalid timer would mean that the dialog was never rejected; the limit shows that the
        // 60 seconds of the command were not waited out.
        QVERIFY(desdeCancelar.isValid() && desdeCancelar.elapsed() < msSinEsperar);
        // The abandoned command leaves -1 in N and the next instruction makes it -2. A process
        // that had stopped with its wait would not get there.
        QCOMPARE(procesador.m_pRunVariables->GetDato(ZCIdentificadorPrimario("N"))->GetValor(), ZCDecimal(-2));
    }

    void unProcesoSinFinSeCorta_data()
    {
        QTest::addColumn<bool>("enEvento");
        QTest::newRow("run by somebody") << false;
        QTest::newRow("in an event handler") << true;
    }
    void unProcesoSinFinSeCorta()
    {
        QFETCH(bool, enEvento);
        ZCEsperaServidor::Instala();
        ZCMapObjeto* proceso = GetEstibador()->NewCajaDatos()->NewObjeto(moProceso);
        PonVariable(proceso, "I", tvNumerico);
        PonInstrucciones(proceso, {{ciFor, {"I", "1", "1", "1"}, {}}});
        QString dicho;
        QTimer usuario;
        connect(&usuario, &QTimer::timeout, [&] {
            auto* espera = qobject_cast<ZCEsperaServidor*>(QApplication::activeModalWidget());
            // The text kept in dicho also serves as the mark that the button has been pressed, so
            // later ticks do nothing.
            if (!espera || !dicho.isEmpty())
                return;
            dicho = espera->findChild<QLabel*>()->text();
            QTest::mouseClick(espera->findChild<QPushButton*>(), Qt::LeftButton);
        });
        usuario.start(20);
        QWidget ventana;
        ventana.show();
        MundoProcesos mundo;
        ProcesadorSinOrigenMundo procesador(mundo);
        procesador.InitObjetoMain(proceso);
        procesador.m_bEnEvento = enEvento;
        QVERIFY(!procesador.EjecutarProceso(proceso, &ventana, nullptr));
        QCOMPARE(dicho, QString("Esperando a que acabe un proceso"));
        QVERIFY(!SigueEsperando("nadie", 1000)); // nor for what the same event does next
        // Back in the event loop, the event that was given up is over and its dialog must be gone.
        QCoreApplication::processEvents();
        QVERIFY(!QApplication::activeModalWidget());
    }

    /// A message is not the end of the wait in which it opens.
    void loQueVieneDespuesNoSeHaceTrasUnMensaje()
    {
        ZCEsperaServidor::Instala();
        QObject vista;
        bool hecho = false, visto = false, antes = false;
        ZCEsperaServidor::Despues(&vista, [&] { hecho = true; });
        // Queued, so that the message opens from inside the wait below and its exec() runs nested
        // in it.
        QMetaObject::invokeMethod(
            &vista,
            [&] {
                QMessageBox mensaje;
                QTimer::singleShot(200, &mensaje, &QDialog::accept);
                mensaje.exec();
                visto = true;
                antes = hecho;
            },
            Qt::QueuedConnection);
        // The time waited is passed in, not measured. The pauses give the 200 ms timer of the
        // message a chance to fire before the loop ends.
        for (int ms = 1000; ms < 1500; ms += msPasoEspera) {
            QVERIFY(SigueEsperando("nadie", ms));
            QTest::qSleep(5);
        }
        QVERIFY(visto);
        // The deferred work was pending when the message closed and still is after the last wait;
        // it runs once the event loop is free.
        QVERIFY(!antes && !hecho);
        QTRY_VERIFY(hecho);
    }

    /// The last window has waited for the server before it closed.
    void elProgramaAcabaConSuVentana()
    {
        ZCEsperaServidor::Instala();
        struct Ventana : QWidget
        {
            void closeEvent(QCloseEvent*) override { SigueEsperando("nadie", 1000); }
        } ventana;
        ventana.show();
        QTimer::singleShot(0, &ventana, &QWidget::close);
        // A program that does not end with its window would hang here, so after five seconds it
        // leaves with 1 and the comparison fails.
        QTimer::singleShot(5000, &ventana, [] { QCoreApplication::exit(1); });
        QCOMPARE(QCoreApplication::exec(), 0);
        QTRY_VERIFY(!QApplication::activeModalWidget());
    }
};

QTEST_MAIN(tst_espera_de_procesos)
#include "tst_espera_de_procesos.moc"
