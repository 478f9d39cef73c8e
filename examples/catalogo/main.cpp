// catalogo --data DIR --client PROGRAM: all views and controls, a page each, on a server of one's own.
#include "examples/catalogo/Catalogo.h"
#include "examples/ribera/AbreCliente.h"
#include "examples/ribera/Instalacion.h"
#include "examples/ribera/ServidorLocal.h"
#include "examples/ribera/Solucion.h"

#include "core/values/Reemplaza.h"

#include <QCommandLineParser>
#include <QCoreApplication>
#include <QSaveFile>

// Prepares the server, fills it with the catalogue when it is one's own, and opens the client on
// it. Returns 0, or 1 with the message on stderr when a step throws an Aviso.
int main(int argc, char* argv[])
{
    const QCoreApplication aplicacion(argc, argv);
    const QCommandLineOption datos(QStringLiteral("data"), QStringLiteral("Carpeta en la que vive el catálogo."),
                                   QStringLiteral("DIR"), QStringLiteral("catalogo"));
    const QCommandLineOption cliente(QStringLiteral("client"), QStringLiteral("El cliente con el que se abre."),
                                     QStringLiteral("PROGRAMA"), QStringLiteral("zclient"));
    QCommandLineParser opciones;
    opciones.setApplicationDescription(QStringLiteral("Un catálogo de vistas y controles."));
    opciones.addHelpOption();
    opciones.addOptions({datos, cliente});
    // Ends the program by itself on --help or an unknown option, so nothing below runs then.
    opciones.process(aplicacion);

    QTextStream salida(stdout);
    try {
        // Made absolute because the path of the picture is stored in the catalogue, where a
        // relative one would depend on the folder the client starts in.
        const QDir carpeta(QDir(opciones.value(datos)).absolutePath());
        ServidorLocal servidor(carpeta.path(), QStringLiteral("0"));
        servidor.CompruebaPassword();
        if (servidor.EsPropio()) {
            // Written before the installation, which stores its path. QSaveFile writes to a
            // temporary file, so a failure leaves an earlier picture as it was.
            QSaveFile pelicula(carpeta.filePath(QStringLiteral("pelicula.gif")));
            // The first step that fails stops the rest.
            if (!pelicula.open(QIODevice::WriteOnly) || pelicula.write(PeliculaDeMuestra()) <= 0 ||
                !Reemplaza(pelicula))
                throw Aviso{
                    QStringLiteral("No se puede escribir %1: %2.").arg(pelicula.fileName(), pelicula.errorString())};
            Instala(servidor.GetAcceso(), salida, [&pelicula](const Solucion& solucion) {
                return CreaCatalogo(solucion.aplicacion, pelicula.fileName());
            });
            // Only once the boxes are installed.
            servidor.Abre();
        }
        AbreCliente(opciones.value(cliente), servidor.GetAcceso(), salida, QStringLiteral("es_ES"),
                    QStringLiteral("catalogo.zca"));
        return 0;
    } catch (const Aviso& aviso) {
        // Brings out the progress so far before the error.
        salida.flush();
        QTextStream(stderr) << aviso.texto << '\n';
        return 1;
    }
}
