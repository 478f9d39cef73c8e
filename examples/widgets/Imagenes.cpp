/*
 * Prepares Qt's environment, waits with events running, and saves widgets as PNG files.
 */
#include "examples/widgets/Imagenes.h"

#include <QDir>
#include <QEventLoop>
#include <QPixmap>
#include <QTimer>
#include <QWidget>

#include <cstdio>

void PreparaPantalla(int argc, char* argv[])
{
    // Read by hand, as QCommandLineParser needs its application first. A platform already set in
    // the environment is kept.
    for (int i = 1; i < argc; ++i) {
        if (qstrcmp(argv[i], "--pictures") == 0 && !qEnvironmentVariableIsSet("QT_QPA_PLATFORM"))
            qputenv("QT_QPA_PLATFORM", "offscreen");
        if (qstrcmp(argv[i], "--scale") == 0 && i + 1 < argc)
            qputenv("QT_SCALE_FACTOR", argv[i + 1]);
    }
}

void EsperaReposo(int milisegundos)
{
    // Waits the full time; it does not end early when nothing is left to do.
    QEventLoop bucle;
    QTimer::singleShot(milisegundos, &bucle, &QEventLoop::quit);
    bucle.exec();
}

bool GuardaImagen(QWidget* widget, const QDir& dir, const QString& fichero)
{
    const QString ruta = dir.filePath(fichero + QStringLiteral(".png"));
    if (widget->grab().save(ruta))
        return true;
    std::fprintf(stderr, "%s cannot be written\n", qPrintable(ruta));
    return false;
}
