#include "examples/widgets/Imagenes.h"

#include <QDir>
#include <QEventLoop>
#include <QPixmap>
#include <QTimer>
#include <QWidget>

#include <cstdio>

void PreparaPantalla(int argc, char* argv[])
{
    for (int i = 1; i < argc; ++i) {
        if (qstrcmp(argv[i], "--pictures") == 0 && !qEnvironmentVariableIsSet("QT_QPA_PLATFORM"))
            qputenv("QT_QPA_PLATFORM", "offscreen");
        if (qstrcmp(argv[i], "--scale") == 0 && i + 1 < argc)
            qputenv("QT_SCALE_FACTOR", argv[i + 1]);
    }
}

QPalette PaletaOscura()
{
    QPalette paleta(QColor(52, 56, 62), QColor(43, 46, 51));
    const QColor texto(222, 225, 229);
    paleta.setColor(QPalette::WindowText, texto);
    paleta.setColor(QPalette::Text, texto);
    paleta.setColor(QPalette::ButtonText, texto);
    paleta.setColor(QPalette::Base, QColor(33, 36, 40));
    paleta.setColor(QPalette::AlternateBase, QColor(39, 42, 47));
    paleta.setColor(QPalette::ToolTipBase, QColor(60, 64, 70));
    paleta.setColor(QPalette::ToolTipText, texto);
    paleta.setColor(QPalette::PlaceholderText, QColor(140, 145, 152));
    paleta.setColor(QPalette::Highlight, QColor(61, 142, 214));
    paleta.setColor(QPalette::HighlightedText, Qt::white);
    paleta.setColor(QPalette::Link, QColor(110, 175, 235));
    for (const auto papel : {QPalette::WindowText, QPalette::Text, QPalette::ButtonText})
        paleta.setColor(QPalette::Disabled, papel, QColor(122, 127, 134));
    paleta.setColor(QPalette::Disabled, QPalette::Highlight, QColor(84, 88, 95));
    return paleta;
}

void EsperaReposo(int milisegundos)
{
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
