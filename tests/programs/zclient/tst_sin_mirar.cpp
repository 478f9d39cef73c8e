#include "core/kinds/Dock.h"
#include "core/kinds/Formulario.h"
#include "core/model/ZCIdentificadorTotal.h"
#include "tests/core/values/Semillas.h"
#include "tests/programs/zclient/ClienteObservado.h"

#include <QTemporaryDir>

#include <atomic>
#include <thread>
#include <utility>

/// Somebody types a long text without looking up, with real keys. Meanwhile the server goes and comes back, lists and
/// sums stand beside him, and a panel reads each second. All of it is in the field, and is stored when he says so.
/// `SEMILLAS` has him type for two minutes, and leaves the server away for one.
class tst_sin_mirar : public QObject
{
    Q_OBJECT
private slots:
    void initTestCase();
    void todoLoEscritoEsta_data();
    void todoLoEscritoEsta();
    void cleanupTestCase();

private:
    static void PonReloj(const Solucion&);
    bool AbreNotas();
    /// Gives the password and closes messages until the form has closed; what they have said.
    QStringList Guarda();

    QTemporaryDir m_carpeta;
    Escritorio m_escritorio;
    std::unique_ptr<ClienteRibera> m_ribera;
    std::unique_ptr<LineaLenta> m_linea;
    std::unique_ptr<ClienteObservado> m_cliente;
};

/// How the day goes, at the side of the window.
void tst_sin_mirar::PonReloj(const Solucion& solucion)
{
    ZCMapObjeto* inicio = solucion.aplicacion->GetObjeto(moFormulario, ZCIdentificadorPrimario("INICIO"));
    SetTimerFormulario(inicio, 1000);
    SetIdObjetoDock(solucion.aplicacion->GetObjeto(moMarco, ZCIdentificadorPrimario("AUTOEXEC"))
                        ->GetObjeto(moDock, ZCIdentificadorPrimario("TAREAS")),
                    ZCIdentificadorTotal(moFormulario, inicio->GetFullID()));
}

void tst_sin_mirar::initTestCase()
{
    if (!m_escritorio.Empieza("1800x1000x24"))
        QSKIP("There is no Xvfb or no xdotool here.");
    m_ribera = std::make_unique<ClienteRibera>(QStringList(), &tst_sin_mirar::PonReloj);
    m_linea = std::make_unique<LineaLenta>(quint16(QUrl(m_ribera->GetAcceso().url).port()));
}

void tst_sin_mirar::cleanupTestCase()
{
    m_cliente.reset();
    m_linea.reset();
    m_ribera.reset();
}

/// Those of the first customer in the list, once it stands still: the window has just got its size.
bool tst_sin_mirar::AbreNotas()
{
    const auto esta = [](const QString& donde) { return !donde.isEmpty(); };
    QString antes;
    const auto quieta = [&](const QString& donde) {
        QThread::msleep(300);
        return std::exchange(antes, donde) == donde && !donde.isEmpty();
    };
    bool abierta = false;
    for (int i = 0; i < 10 && !abierta; ++i) // of a list that has just opened a double click may be one
        abierta = (i || m_cliente->Clic("boton Clientes")) && m_cliente->EsperaA("fila 0", quieta) &&
                  m_cliente->Clic("fila 0", 2) && m_cliente->EsperaA("pestana Notas", esta, 5000);
    return abierta && m_cliente->Pregunta("titulo") == "Albergue La Sierra" && m_cliente->Clic("pestana Notas") &&
           m_cliente->Clic("campo NOTAS");
}

void tst_sin_mirar::todoLoEscritoEsta_data()
{
    QTest::addColumn<QString>("que");
    QTest::addColumn<int>("segundos");
    const bool largo = EsPruebaLarga();
    QTest::newRow("the server is back after a moment") << "servidor" << 5;
    if (largo)
        QTest::newRow("the server is back after a minute") << "servidor" << 60;
    QTest::newRow("the link breaks") << "enlace" << (largo ? 60 : 5);
    QTest::newRow("nothing comes by the link") << "calla" << (largo ? 60 : 5);
}

void tst_sin_mirar::todoLoEscritoEsta()
{
    QFETCH(QString, que);
    QFETCH(int, segundos);
    const int palabras = EsPruebaLarga() ? 300 : 50;
    const quint16 suyo = quint16(QUrl(m_ribera->GetAcceso().url).port()), puerto = m_linea->GetPuerto();
    m_cliente = std::make_unique<ClienteObservado>(m_escritorio, m_carpeta.path());
    QVERIFY(m_cliente->Empieza(m_ribera->GetAcceso(), que == "enlace" ? puerto : suyo));
    QVERIFY(m_escritorio.Haz({"getwindowfocus", "windowsize", "1780", "980"})); // for the panel and the form
    QVERIFY(AbreNotas());
    QVERIFY(m_escritorio.Teclea({"ctrl+a", "Delete"}, 50));
    QStringList texto, teclas;
    for (int i = 1; i <= palabras; ++i) {
        texto << QString("palabra%1").arg(i);
        for (const QChar letra : texto.last())
            teclas << letra;
        teclas << (i % 10 ? "space" : "Return");
    }
    std::atomic<bool> acaba{false}, tecleado{false};
    std::thread teclea([&] {
        tecleado = m_escritorio.Teclea(teclas, 40);
        acaba = true;
    });
    QThread::sleep(2);
    if (que == "servidor")
        m_ribera->Mata();
    else if (que == "calla")
        m_ribera->Detiene();
    else
        m_linea.reset();
    QSet<QString> ventanas;
    QElapsedTimer reloj;
    reloj.start();
    bool vuelto = false;
    while (!acaba || !vuelto) {
        ventanas << m_cliente->Pregunta("ventana");
        if (!vuelto && reloj.elapsed() > segundos * 1000) {
            vuelto = true;
            if (que == "servidor")
                m_ribera->Reinicia();
            else if (que == "calla")
                m_ribera->Sigue();
            else
                m_linea = std::make_unique<LineaLenta>(suyo, puerto);
        }
        QThread::msleep(50);
    }
    teclea.join();
    QVERIFY(tecleado);
    const QStringList abiertas = ventanas.values();
    QVERIFY2(abiertas == QStringList{"ZCClientWindow"}, qPrintable(abiertas.join(' ')));
    QCOMPARE(m_cliente->Pregunta("texto NOTAS"), texto.join(' '));
    // Only who has lost his session is asked for anything, and not before he wants to store it.
    if (que == "servidor")
        QVERIFY(m_cliente->EsperaA(
            "estado", [](const QString& estado) { return estado.startsWith("La sesión con el servidor ha"); }, 60000));
    const QStringList pasos = Guarda();
    QVERIFY2(pasos.contains("ZCDlgServerConnectRun") == (que == "servidor"), qPrintable(pasos.join(' ')));
    QVERIFY(AbreNotas());
    QCOMPARE(m_cliente->Pregunta("texto NOTAS"), texto.join(' '));
    QVERIFY(m_cliente->Clic("boton Cancelar"));
}

/// Each window has been read before he answers.
QStringList tst_sin_mirar::Guarda()
{
    QStringList abiertas;
    for (int i = 0; i < 20 && m_cliente->Pregunta("titulo") != "Clientes"; ++i) {
        abiertas << m_cliente->Pregunta("ventana");
        if (abiertas.last() == "ZCClientWindow")
            m_cliente->Clic("boton Aceptar");
        else if (abiertas.last() == "ZCDlgServerConnectRun")
            m_escritorio.Haz({"key", "ctrl+a", "type", "--delay", "30", m_ribera->GetAcceso().password});
        if (abiertas.last() != "ZCClientWindow")
            m_escritorio.Teclea({"Return"}, 50);
        QThread::msleep(2000);
    }
    return abiertas;
}

int main(int argc, char** argv)
{
    if (qEnvironmentVariableIsSet("ZCLIENT_DIRECCION"))
        return ClienteObservado::Atiende(argc, argv);
    const QCoreApplication aplicacion(argc, argv);
    tst_sin_mirar prueba;
    return QTest::qExec(&prueba, argc, argv);
}
#include "tst_sin_mirar.moc"
