#pragma once

#include "basegui/drawing/ZCEstilo.h"
#include "examples/widgets/PaletaOscura.h"

#include <QApplication>
#include <QWidget>

// Pictures of windows in the middle of a run, for people. FOTOS names their folder; OSCURO makes them those of a dark
// desktop, QT_SCALE_FACTOR=2 those of a fine screen.

inline void PreparaFotos()
{
    if (!qEnvironmentVariableIsSet("FOTOS"))
        return;
    QApplication::setStyle(new ZCEstilo);
    QApplication::setFont(QFont("Sans Serif", 10)); // as desktops have it
    QApplication::setPalette(qEnvironmentVariableIsSet("OSCURO") ? PaletaOscura()
                                                                 : QApplication::style()->standardPalette());
}

inline void Fotografia(QWidget& ventana, const QString& nombre)
{
    const QString carpeta = qEnvironmentVariable("FOTOS");
    if (carpeta.isEmpty())
        return;
    ventana.resize(1200, 800); // the display that is none is small
    QCoreApplication::processEvents();
    ventana.grab().save(carpeta + QLatin1Char('/') + nombre + QLatin1String(".png"));
}
