#include "core/process/Ejecutores.h"

#include "core/values/MemInfo.h"

#include <QFileInfo>
#include <QGuiApplication>
#include <QProcess>
#include <QScreen>
#include <QStandardPaths>
#include <QtMultimedia/QSound>

#include <csignal>
#include <memory>
#include <unistd.h>

// Programs, sounds and the state of the computer on which the run takes place.

namespace {

/// A program for whose end a run waits. If it still runs when nobody waits for it, it goes, with all that it has
/// started.
class ProgramaEsperado : public QProcess
{
public:
    enum { NoEmpieza = -2, Roto = -1 };

    ~ProgramaEsperado() override
    {
        if (state() == NotRunning)
            return;
        ::kill(-pid_t(processId()), SIGKILL);
        waitForFinished();
    }

    /// False when it does not start or is given up. `que`: for what the user waits.
    bool Corre(const QString& programa, const QStringList& argumentos, const QString& que)
    {
        setProcessChannelMode(ForwardedChannels);
        setStandardInputFile(nullDevice());
        start(programa, argumentos);
        if (!waitForStarted(-1))
            return false;
        ZCProcesador::AnotaHecho();
        const auto hecho = [this] { return state() == NotRunning || waitForFinished(msEntreMiradas); };
        return ZCProcesador::EsperaHasta(hecho, que);
    }

protected:
    void setupChildProcess() override
    {
        ::setsid();
        // A server keeps signals from its threads. Its programs are not to be deaf.
        sigset_t ninguna;
        sigemptyset(&ninguna);
        sigprocmask(SIG_SETMASK, &ninguna, nullptr);
    }

private:
    static constexpr int msEntreMiradas = 50;
};

bool Existe(const QString& programa)
{
    return programa.contains(QLatin1Char('/')) ? QFileInfo(programa).isFile() && QFileInfo(programa).isExecutable()
                                               : !QStandardPaths::findExecutable(programa).isEmpty();
}

/// It lives on by itself, started by a shell that ends at once. Without one it would be as deaf to signals as a
/// server's threads.
bool LanzaSuelto(const QString& programa, const QStringList& argumentos)
{
    ProgramaEsperado shell;
    return Existe(programa) &&
           shell.Corre(QStringLiteral("/bin/sh"),
                       QStringList{QStringLiteral("-c"), QStringLiteral("\"$0\" \"$@\" &"), programa} + argumentos,
                       programa);
}

/// The status is that of the C library's `system`.
void EjecutarComandoSistema(ZCPaso& paso)
{
    constexpr int codigoDeSalida = 256;
    ProgramaEsperado shell;
    int estado = ProgramaEsperado::Roto;
    if (shell.Corre(QStringLiteral("/bin/sh"), {QStringLiteral("-c"), paso.valor(1).GetTexto()},
                    QCoreApplication::translate("ZCProcesador", "una orden del sistema")))
        estado = shell.exitStatus() == QProcess::NormalExit ? shell.exitCode() * codigoDeSalida : shell.exitCode();
    paso.escribe(2, estado);
}

void LanzarAplicacion(ZCPaso& paso)
{
    QString orden = paso.valor(2).GetTexto();
    if (!paso.vacio(3))
        orden += QLatin1Char(' ') + paso.valor(3).GetTexto();
    QStringList argumentos = QProcess::splitCommand(orden);
    const QString programa = argumentos.isEmpty() ? QString() : argumentos.takeFirst();
    if (paso.eleccion(1) != 0) {
        paso.escribe(4, int(LanzaSuelto(programa, argumentos)));
        return;
    }
    auto aplicacion = std::make_unique<ProgramaEsperado>();
    const bool bien = aplicacion->Corre(programa, argumentos,
                                        QCoreApplication::translate("ZCProcesador", "el programa %1").arg(programa));
    paso.escribe(4, aplicacion->error() == QProcess::FailedToStart             ? ProgramaEsperado::NoEmpieza
                    : bien && aplicacion->exitStatus() == QProcess::NormalExit ? aplicacion->exitCode()
                                                                               : ProgramaEsperado::Roto);
    // Whoever does not wait any longer may still be writing in it.
    if (aplicacion->state() != QProcess::NotRunning && paso.procesador.HayInterfaz()) {
        QObject::connect(aplicacion.get(), QOverload<int, QProcess::ExitStatus>::of(&QProcess::finished),
                         aplicacion.get(), &QObject::deleteLater);
        aplicacion.release();
    }
}

/// Sounds belong to the thread of the user interface. Nobody would hear those of a server.
void ReproducirSonido(ZCPaso& paso)
{
    const QString ruta = paso.valor(1).GetTexto();
    QCoreApplication* programa = QCoreApplication::instance();
    if (!ruta.isEmpty() && programa && !paso.principal().m_bServidor && paso.procesador.PuedeSalir(ruta))
        QMetaObject::invokeMethod(programa, [ruta] { QSound::play(ruta); });
}

void GetEstadoMemoria(ZCPaso& paso)
{
    tagMEMINFO info;
    if (!GetMemInfo(info))
        return;
    paso.escribe(1, CalculaPorcentajeMemoriaOcupada(info));
    paso.escribe(2, info.total);
    paso.escribe(3, info.libre);
}

/// Nothing is known of a screen where there is none.
void GetInfoPantalla(ZCPaso& paso)
{
    const QScreen* pantalla =
        qobject_cast<QGuiApplication*>(QCoreApplication::instance()) ? QGuiApplication::primaryScreen() : nullptr;
    if (!pantalla)
        return;
    paso.escribe(1, ZCDecimal(pantalla->devicePixelRatio()));
    paso.escribe(2, pantalla->size().width());
    paso.escribe(3, pantalla->size().height());
}

/// The clock is that of the system, and stays as it is.
void SetFechaHora(ZCPaso&) {}

} // namespace

QVector<FilaEjecutor> EjecutoresSistema()
{
    return {{ejBasico, ciEjecutarComandoSistema, EjecutarComandoSistema, true},
            {ejBasico, ciLanzarAplicacion, LanzarAplicacion, true},
            {ejBasico, ciReproducirSonido, ReproducirSonido, true},
            {ejBasico, ciGetEstadoMemoria, GetEstadoMemoria},
            {ejBasico, ciGetInfoPantalla, GetInfoPantalla},
            {ejBasico, ciSetFechaHora, SetFechaHora}};
}
