#pragma once

#include "basegui/drawing/ZCEstilo.h"
#include "examples/widgets/PaletaOscura.h"

#include <QApplication>
#include <QWidget>

/// Pictures of a window in the middle of a run, light and dark, for people: only when FOTOS names a folder.
/// QT_SCALE_FACTOR=2 makes those of a fine screen.
inline void Fotografia(QWidget& ventana, const char* nombre)
{
    const QString carpeta = qEnvironmentVariable("FOTOS");
    if (carpeta.isEmpty())
        return;
    QApplication::setStyle(new ZCEstilo);
    QApplication::setFont(QFont("Sans Serif", 10)); // as desktops have it
    for (const bool oscura : {false, true}) {
        QApplication::setPalette(oscura ? PaletaOscura() : QApplication::style()->standardPalette());
        QCoreApplication::processEvents();
        ventana.grab().save(QStringLiteral("%1/%2_%3_%4.png")
                                .arg(carpeta, QLatin1String(nombre), QLatin1String(oscura ? "oscuro" : "claro"),
                                     QString::number(ventana.devicePixelRatioF())));
    }
}
