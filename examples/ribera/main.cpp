// ribera --data DIR: a server of one's own with the sample solution, and a day of work with it.
// ribera --client PROGRAM: afterwards somebody goes on in the client, or in the development environment.
// ribera --boxes DIR: writes the two boxes of the solution as files.
#include "core/model/ZCMapCaja.h"
#include "core/values/Reemplaza.h"
#include "examples/ribera/AbreCliente.h"
#include "examples/ribera/Instalacion.h"
#include "examples/ribera/Jornada.h"
#include "examples/ribera/MundoExterior.h"
#include "examples/ribera/ServidorLocal.h"
#include "examples/ribera/Solucion.h"

#include <QCommandLineParser>
#include <QCoreApplication>
#include <QDir>
#include <QSaveFile>
#include <QSettings>
#include <QTextStream>

#include <unistd.h>

static void Escribe(const QString& ruta, const QByteArray& datos)
{
    QSaveFile fichero(ruta);
    if (!fichero.open(QIODevice::WriteOnly) || fichero.write(datos) != datos.size() || !Reemplaza(fichero))
        throw Aviso{QStringLiteral("No se puede escribir %1: %2.").arg(fichero.fileName(), fichero.errorString())};
}

/// On a terminal the server stays up for whoever wants to look around.
static void Atiende(ServidorLocal& servidor, QTextStream& salida)
{
    const Acceso& acceso = servidor.GetAcceso();
    salida << QStringLiteral("\nEl servidor sigue en marcha en %1\n  usuario     %2\n  contraseña  la que guarda %3\n")
                  .arg(acceso.url, acceso.usuario, servidor.GetFicheroPassword());
    if (!servidor.EsPropio()) {
        salida << QStringLiteral("Lo ha puesto en marcha otra ventana, que también lo para.\n");
        return;
    }
    salida << QStringLiteral("Ctrl+C lo para. Para otro día de trabajo, repita la orden en otra ventana.\n")
           << Qt::flush;
    if (!servidor.EsperaOrden())
        throw Aviso{QStringLiteral("El servidor ha terminado por su cuenta.")};
    salida << '\n';
}

/// That of the desktop, until somebody has chosen another one in the program's menu. Spanish where the desktop names
/// none, and for the development environment, which speaks no other.
static QString IdiomaPropio(bool desarrolla)
{
    const auto ajustes = desarrolla ? QStringLiteral("zDevelop") : QStringLiteral("zClient");
    const bool elegido = QSettings(QStringLiteral("Zintra"), ajustes).contains(QStringLiteral("Locale"));
    const bool delEscritorio = !desarrolla && QLocale::system().language() != QLocale::C;
    return elegido || delEscritorio ? QString() : QStringLiteral("es_ES");
}

int main(int argc, char* argv[])
{
    const QCoreApplication aplicacion(argc, argv);
    const auto opcion = [](const char* nombre, const char* valor, const char* descripcion, const char* omision = "") {
        return QCommandLineOption(QLatin1String(nombre), QString::fromUtf8(descripcion), QLatin1String(valor),
                                  QLatin1String(omision));
    };
    const auto datos = opcion("data", "DIR", "Carpeta en la que vive la muestra; se crea la primera vez.", "ribera");
    const auto puerto =
        opcion("port", "N", "Puerto del servidor; con 0 uno libre. Si no se dice, el de la última vez.");
    const auto cliente = opcion("client", "PROGRAMA", "Abre después este cliente y termina cuando se cierra.");
    const auto idioma = opcion("language", "IDIOMA", "En qué habla el cliente: es_ES o en_US.");
    const QCommandLineOption depura(QStringLiteral("debug"),
                                    QStringLiteral("El cliente tiene depurador de procesos y de scripts."));
    const auto cajas = opcion("boxes", "DIR", "Sólo escribe en esa carpeta las dos cajas de la solución.");
    QCommandLineParser opciones;
    opciones.setApplicationDescription(QStringLiteral("Una solución de muestra y un día de trabajo con ella."));
    opciones.addHelpOption();
    opciones.addOptions({datos, puerto, cliente, idioma, depura, cajas});
    opciones.process(aplicacion);

    QTextStream salida(stdout);
    bool bien = true;
    const auto dice = [&](const Aviso& aviso) {
        salida.flush();
        QTextStream(stderr) << aviso.texto << '\n';
        bien = false;
    };
    // What the sample does by itself may fail, and keeps nobody from working with what people have made of it.
    const auto intenta = [&dice](const auto& haz) {
        try {
            haz();
        } catch (const Aviso& aviso) {
            dice(aviso);
        }
    };
    try {
        if (opciones.isSet(cajas)) {
            const Solucion solucion = CreaSolucion();
            for (const ZCMapCaja* caja : {solucion.datos, solucion.aplicacion})
                Escribe(QDir(opciones.value(cajas)).filePath(caja->GetIdentificador()), DatosDeCaja(caja));
            return 0;
        }
        const QDir carpeta(QDir(opciones.value(datos)).absolutePath());
        ServidorLocal servidor(carpeta.path(), opciones.value(puerto));
        servidor.CompruebaPassword();
        const Acceso& acceso = servidor.GetAcceso();
        if (servidor.EsPropio()) {
            if (EstaInstalada(acceso))
                intenta([&] { Instala(acceso, salida); });
            else
                Instala(acceso, salida);
            intenta([&] { servidor.Abre(); });
        }
        QLockFile& turno = servidor.EsperaTurno();
        intenta([&] {
            Trabaja(acceso, salida);
            PonMundoExterior(carpeta.path(), acceso, salida);
        });
        turno.unlock();
        if (opciones.isSet(cliente)) {
            const QString programa = opciones.value(cliente);
            const bool desarrolla = programa.endsWith(QLatin1String("zdevelop"));
            // In the client people choose between the sample and what they have made.
            AbreCliente(programa, acceso, salida,
                        opciones.isSet(idioma) ? opciones.value(idioma) : IdiomaPropio(desarrolla),
                        desarrolla ? QStringLiteral("ribera") : QString(), opciones.isSet(depura));
        } else if (isatty(STDOUT_FILENO)) {
            Atiende(servidor, salida);
        }
    } catch (const Aviso& aviso) {
        dice(aviso);
    }
    return bien ? 0 : 1;
}
