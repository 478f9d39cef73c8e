/*
 * Builds small processes step by step and runs them on a client, while a repeating timer plays the
 * user and answers whichever modal dialog is open. Corre blocks until the process has ended,
 * questions included, so a test whose process asks starts its timer before calling it. Corre
 * returns the value of one variable and leaves in m_aceptada whether OK came out true. The tests
 * share the client, the server and the box that initTestCase prepares. The last two start the
 * server again with other arguments, to tell a failed reading that stops a process from one that
 * does not.
 */
#include "basegui/drawing/ZCEstilo.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCGestorMensajes.h"
#include "examples/ribera/Piezas.h"
#include "tests/clientgui/ClienteRibera.h"

#include <QAbstractButton>
#include <QApplication>
#include <QFileDialog>
#include <QLineEdit>
#include <QMessageBox>
#include <QTimer>
#include <QtTest>

/// What a process asks its user, who answers with the keyboard. A text means the same here as in forms and cells.
class tst_preguntas : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void seContestan_data();
    void seContestan();
    void ficheros();
    void loQueOtroNoLeeNoParaElProceso();
    void cualquierDialogoEsOtroTrabajo();

    // Connected by its text through SLOT, so name and parameters must match that text. QtTest does
    // not run it as a test, because it takes parameters.
    void onMensaje(const QString& texto, int) { m_dicho << texto; }

private:
    /// A process of these steps, after which the variable is read. `alAvanzar`: when it tells its progress.
    ZCDato Corre(const std::vector<Paso>& pasos, const char* variable, const std::function<void()>& alAvanzar = {});

    // Declared before the client, so that it is destroyed after it.
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<ClienteRun> m_cliente;
    // Box in which Corre creates its processes, one more with each call.
    ZCMapCaja* m_caja = nullptr;
    // Holds the answer of the latest Corre, so it has to be looked at before the next one.
    bool m_aceptada = false;
    QStringList m_dicho;
};

void tst_preguntas::initTestCase()
{
    // The application takes ownership of the style.
    qApp->setStyle(new ZCEstilo);
    // The typed answers depend on this locale: 3/4/2027 is the third of April, and 1,23 has a
    // decimal comma.
    QLocale::setDefault(QLocale(QLocale::Spanish, QLocale::Spain));
    m_ribera = std::make_unique<ClienteRibera>();
    m_cliente = m_ribera->Entra();
    QVERIFY(m_cliente);
    m_caja = GetEstibador()->NewCajaAplicacion();
    m_caja->SetIdentificador("prueba.zca");
}

ZCDato tst_preguntas::Corre(const std::vector<Paso>& pasos, const char* variable,
                            const std::function<void()>& alAvanzar)
{
    // Numbers the processes P1, P2 and so on, as they all go into the same box and need different
    // names.
    static int n = 0;
    ZCMapObjeto* proceso = Nuevo(m_caja, moProceso, qPrintable(QString("P%1").arg(++n)), "Prueba");
    // N refuses 1,234 and takes 1,23, while L has room for the 17 decimals of 1.23456789012345678.
    // The rows of seContestan_data count on both.
    PonVariable(proceso, "N", tvNumerico, 2);
    PonVariable(proceso, "L", tvNumerico, 20);
    PonVariable(proceso, "F", tvFecha);
    PonVariable(proceso, "H", tvHora);
    PonVariable(proceso, "M", tvTiempo);
    PonVariable(proceso, "OK", tvBooleano);
    PonPasos(proceso, pasos);
    ZCProcesadorSinOrigenClient procesador(m_cliente->GetRaiz(), proceso);
    // The receiver lives in the thread that runs the process, so a signal emitted there calls
    // alAvanzar at once, in the middle of the step, before the process goes on.
    if (alAvanzar)
        connect(&procesador, &ZCProcesador::progressChanged, this, alAvanzar);
    procesador.EjecutarProceso(proceso, nullptr, nullptr);
    m_aceptada = !procesador.m_pRunVariables->GetDato(Id("OK"))->GetValor().IsZero();
    // Returned by value, since the processor and its variables are gone when this method ends.
    return *procesador.m_pRunVariables->GetDato(Id(variable));
}

void tst_preguntas::seContestan_data()
{
    QTest::addColumn<QByteArray>("variable");
    QTest::addColumn<QByteArray>("tipo");
    QTest::addColumn<QString>("escribe");
    QTest::addColumn<QString>("corrige"); ///< after "Aceptar" has not taken the first; empty: it does
    QTest::addColumn<QString>("queda");
    const auto fila = [](const char* nombre, const char* variable, const char* tipo, const char* escribe,
                         const char* corrige, const QString& queda) {
        QTest::newRow(nombre) << QByteArray(variable) << QByteArray(tipo) << QString(escribe) << QString(corrige)
                              << queda;
    };
    // The expected text comes from ZCDato itself, so the rows compare values and do not depend on
    // how a date is written.
    const auto fecha = [](int y, int m, int d) { return ZCDato(QDate(y, m, d)).GetTexto(); };
    fila("short date", "F", "2", "3/4/2027", "", fecha(2027, 4, 3));
    // There is no 31 February: the dialog stays open after a message, and the second answer is the
    // one that remains.
    fila("no such date", "F", "2", "31/2", "28/2/2027", fecha(2027, 2, 28));
    fila("no date at all", "F", "2", " ", "1/1/2027", fecha(2027, 1, 1));
    fila("time", "H", "3", "9:05", "", ZCDato(QTime(9, 5)).GetTexto());
    // M begins as 20 November 2026 at 12:00. Answering just the day keeps the hour, so 5/3/2027
    // gives that day at 12:00; answering just the hour, as in the next rows, keeps the day.
    fila("day of a moment", "M", "2", "5/3/2027", "", ZCDato(QDateTime(QDate(2027, 3, 5), QTime(12, 0))).GetTexto());
    fila("its hour", "M", "3", "17:45", "", ZCDato(QDateTime(QDate(2026, 11, 20), QTime(17, 45))).GetTexto());
    fila("its hour as a text", "M", "1", "17:45", "", ZCDato(QDateTime(QDate(2026, 11, 20), QTime(17, 45))).GetTexto());
    fila("either key for the decimal point", "N", "0", "1234.5", "", ZCDato(ZCDecimal("1234.5")).GetTexto());
    fila("too many decimals", "N", "0", "1,234", "1,23", ZCDato(ZCDecimal("1.23")).GetTexto());
    // Nothing is typed, so accepting must give back the number with its 17 decimals, not a rounded
    // one.
    fila("all digits of a number that nobody touches", "L", "0", "", "",
         ZCDato(ZCDecimal("1.23456789012345678")).GetTexto());
    fila("text", "C", "1", "hola", "", "hola");
}

void tst_preguntas::seContestan()
{
    QFETCH(QByteArray, variable);
    QFETCH(QByteArray, tipo);
    QFETCH(QString, escribe);
    QFETCH(QString, corrige);
    QFETCH(QString, queda);
    const std::vector<Paso> pasos = {
        {ciSetVariableLocal, {"L", "1.23456789012345678"}, {}},
        {ciSetVariableLocal, {"M", "dateTime(date(2026,11,20),time(12,0))"}, {}},
        {ciPedirDato, {"\"¿Qué?\"", variable.constData(), tipo.constData(), "\"Título\"", "OK"}, {}}};
    QString aviso;
    // The same question is cancelled first and accepted afterwards, each time by a new process
    // with its own variables.
    for (const bool cancela : {true, false}) {
        QStringList respuestas = {escribe, corrige};
        QTimer usuario;
        // The timer also fires inside the event loop of the dialog. A message box is looked for
        // first, because it is a QDialog too and would otherwise be taken for the question.
        connect(&usuario, &QTimer::timeout, this, [&] {
            auto* dialogo = qobject_cast<QDialog*>(QApplication::activeModalWidget());
            if (auto* caja = qobject_cast<QMessageBox*>(dialogo)) {
                aviso = caja->text();
                caja->accept();
                return;
            }
            auto* linea = dialogo ? dialogo->findChild<QLineEdit*>() : nullptr;
            if (!linea)
                return;
            // With FOTOS set to a folder, each dialog is saved as a picture named after its
            // variable, so later rows of that variable replace the earlier picture.
            if (!qEnvironmentVariableIsEmpty("FOTOS"))
                dialogo->grab().save(qEnvironmentVariable("FOTOS") + "/pregunta_" + QString(variable) + ".png");
            const QString respuesta = respuestas.isEmpty() ? QString() : respuestas.takeFirst();
            if (!respuesta.isEmpty()) {
                // Selects what the field already shows, so that the typing replaces it instead of
                // adding to it.
                QTest::keyClick(dialogo->focusWidget(), Qt::Key_A, Qt::ControlModifier);
                QTest::keyClicks(dialogo->focusWidget(), respuesta);
            }
            // A message that comes of it keeps the key, and not this timer.
            QTimer::singleShot(0, dialogo, [=] {
                QTest::keyClick(dialogo->focusWidget(), cancela ? Qt::Key_Escape : Qt::Key_Return);
            });
        });
        usuario.start(20);
        const QString valor = Corre(pasos, variable.constData()).GetTexto();
        QCOMPARE(m_aceptada, !cancela);
        if (!cancela)
            QCOMPARE(valor, queda);
        else if (!escribe.isEmpty())
            QVERIFY(valor != queda);
    }
    // A message must have appeared exactly in the rows that need a second answer. The cancelled
    // pass closes the question before its text is checked.
    QCOMPARE(!aviso.isEmpty(), !corrige.isEmpty());
}

void tst_preguntas::ficheros()
{
    const QTemporaryDir carpeta;
    QFile fichero(carpeta.filePath("x.txt"));
    QVERIFY(fichero.open(QIODevice::WriteOnly) && QDir(carpeta.path()).mkdir("sub"));
    QTimer usuario;
    connect(&usuario, &QTimer::timeout, this, [] {
        QWidget* modal = QApplication::activeModalWidget();
        if (auto* ficheros = qobject_cast<QFileDialog*>(modal)) {
            // One handler serves both dialogs: the one that asks for an existing file gets the
            // file, the other gets the folder.
            ficheros->findChild<QLineEdit*>()->setText(ficheros->fileMode() == QFileDialog::ExistingFile ? "x.txt"
                                                                                                         : "sub");
            // QFileDialog::accept is protected, so it is called as a slot through the meta-object.
            QMetaObject::invokeMethod(ficheros, "accept");
        } else if (auto* caja = qobject_cast<QMessageBox*>(modal)) {
            caja->button(QMessageBox::Yes)->click();
        }
    });
    usuario.start(20);
    // The step takes an expression, hence the quotes around the path. The array must outlive the
    // pointer taken from it below.
    const QByteArray inicio = '"' + carpeta.path().toUtf8() + '"';
    const char* const aqui = inicio.constData();
    QCOMPARE(Corre({{ciVentanaSeleccionFichero, {"C", "OK", "\"Textos (*.txt)\"", aqui}, {}}}, "C").GetTexto(),
             fichero.fileName());
    QVERIFY(m_aceptada);
    QCOMPARE(Corre({{ciVentanaSeleccionDirectorio, {"C", "OK", aqui}, {}}}, "C").GetTexto(), carpeta.filePath("sub"));
    QVERIFY(m_aceptada);
    Corre({{ciPregunta, {"\"¿Sí?\"", "OK"}, {}}}, "OK");
    QVERIFY(m_aceptada);
}

/// While a process asks, another window misses something.
void tst_preguntas::loQueOtroNoLeeNoParaElProceso()
{
    // The client goes before its server is started again, and a new one enters afterwards.
    m_cliente.reset();
    m_ribera->Reinicia({"--fail", "R28=24"});
    m_cliente = m_ribera->Entra();
    QVERIFY(m_cliente);
    QTimer usuario;
    connect(&usuario, &QTimer::timeout, this, [&] {
        auto* caja = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
        if (!caja)
            return;
        auto* datos = static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
        ZCTabladir todos;
        // This reading happens inside the event loop of the question, so it belongs to another
        // piece of work, and its outcome is not looked at before answering.
        datos->BusAll(Id("CLIENTES"), todos);
        if (QAbstractButton* si = caja->button(QMessageBox::Yes))
            si->click();
        else
            caja->accept();
    });
    usuario.start(20);
    const std::vector<Paso> pasos = {{ciPregunta, {"\"¿Sigue?\"", "OK"}, {}}, {ciSetVariableLocal, {"N", "7"}, {}}};
    // The 7 shows that the step after the question was still carried out.
    QCOMPARE(Corre(pasos, "N").GetTexto(), QString("7"));
}

/// Whoever opens a dialog has nothing to think of.
void tst_preguntas::cualquierDialogoEsOtroTrabajo()
{
    m_cliente.reset();
    m_ribera->Reinicia({"--fail", "R28=24"});
    m_cliente = m_ribera->Entra();
    QVERIFY(m_cliente);
    GetGestorMensajes()->ConnectOutput(ZCGestorMensajes::Salida1 | ZCGestorMensajes::SalidaErrores, this,
                                       SLOT(onMensaje(QString, int)));
    const auto lee = [&] {
        auto* datos = static_cast<ZCMainSucursalRunData*>(m_cliente->GetRaiz()->GetSucursalHija("ribera.zcd"));
        ZCTabladir todos;
        datos->BusAll(Id("CLIENTES"), todos);
    };
    const auto enDialogo = [&] {
        QDialog dialogo;
        // Fires once exec has started its loop, so the reading takes place while the dialog is
        // open.
        QTimer::singleShot(0, &dialogo, [&] {
            lee();
            dialogo.accept();
        });
        dialogo.exec();
    };
    // The first step reports progress, which is what calls lee or enDialogo; the second shows
    // whether the process went on.
    const std::vector<Paso> pasos = {{ciSetPorcentajeHecho, {"40"}, {}}, {ciSetVariableLocal, {"N", "7"}, {}}};
    // Read directly, the failure counts as one of the process itself: it stops and N keeps its 0.
    // The same reading from within a dialog, below, lets it reach 7.
    QCOMPARE(Corre(pasos, "N", lee).GetTexto(), QString("0"));
    QTRY_VERIFY(m_dicho.join('|').startsWith("No se ha podido leer"));
    QCOMPARE(Corre(pasos, "N", enDialogo).GetTexto(), QString("7"));
}

QTEST_MAIN(tst_preguntas)
#include "tst_preguntas.moc"
