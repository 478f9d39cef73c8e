// ribera --boxes DIR: writes the two boxes of the sample solution as files.
#include "core/model/ZCMapCaja.h"
#include "examples/ribera/Solucion.h"

#include <QCommandLineParser>
#include <QCoreApplication>
#include <QDir>
#include <QSaveFile>
#include <QTextStream>

static bool Escribe(const QString& carpeta, const ZCMapCaja* caja)
{
    QSaveFile fichero(QDir(carpeta).filePath(caja->GetIdentificador()));
    const QByteArray datos = DatosDeCaja(caja);
    if (fichero.open(QIODevice::WriteOnly) && fichero.write(datos) == datos.size() && fichero.commit())
        return true;
    QTextStream(stderr) << fichero.fileName() << ": " << fichero.errorString() << '\n';
    return false;
}

int main(int argc, char* argv[])
{
    const QCoreApplication aplicacion(argc, argv);
    QCommandLineParser opciones;
    opciones.addHelpOption();
    opciones.addOption(
        {QStringLiteral("boxes"), QStringLiteral("Escribe las cajas en esa carpeta."), QStringLiteral("DIR")});
    opciones.process(aplicacion);

    const Solucion solucion = CreaSolucion();
    const QStringList errores = ErroresSolucion(solucion);
    for (const QString& error : errores)
        QTextStream(stderr) << error << '\n';
    const QString carpeta = opciones.value(QStringLiteral("boxes"));
    const bool escritas =
        carpeta.isEmpty() || (Escribe(carpeta, solucion.datos) && Escribe(carpeta, solucion.aplicacion));
    return errores.isEmpty() && escritas ? 0 : 1;
}
