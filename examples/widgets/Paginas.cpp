/*
 * Keeps the table of demonstration pages and the small helpers they share: two makers of text
 * labels and a painter of artificial landscapes. Each entry of the table joins a file name and a
 * visible title to the function that builds the page, so the window and the writing of pictures
 * follow one and the same order. The labels come back without a parent, and belong to whatever
 * layout or widget they are put in.
 */
#include "examples/widgets/Paginas.h"

#include "basegui/drawing/ZCTonos.h"

#include <QImage>
#include <QLabel>
#include <QPainter>
#include <QPainterPath>
#include <QtMath>

const QVector<Pagina>& Paginas()
{
    // Made at the first call and kept until the program ends, so the reference stays valid. The
    // position of an entry is also its row in the list and its index in the stack of the main
    // window.
    static const QVector<Pagina> paginas{
        {"01-editores", "Editores", PaginaEditores},
        {"02-eleccion", "Editores que eligen", PaginaEleccion},
        {"03-texto", "Texto", PaginaTexto},
        {"04-medidores", "Medidores", PaginaMedidores},
        {"05-interruptores", "Botones e interruptores", PaginaInterruptores},
        {"06-calendario", "Calendario", PaginaCalendario},
        {"07-imagenes", "Imágenes y figuras", PaginaImagenes},
        {"08-codigos", "Códigos de barras", PaginaCodigosBarras},
        {"09-coverflow", "Fila de imágenes", PaginaCoverFlow},
        {"10-listas", "Árboles y tablas", PaginaListas},
        {"11-diseno", "Reglas y divisores", PaginaDiseno},
        {"12-controles", "Controles corrientes", PaginaControles},
        {"13-ventanas", "Ventanas", PaginaVentanas},
        {"14-rejilla", "Rejilla avanzada", PaginaRejilla},
    };
    return paginas;
}

QWidget* Titulo(const QString& texto)
{
    auto* label = new QLabel(texto);
    QFont fuente = label->font();
    // Relative to the font in use: 10 points become 12.5.
    fuente.setPointSizeF(fuente.pointSizeF() * 1.25);
    fuente.setBold(true);
    label->setFont(fuente);
    label->setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);
    return label;
}

QWidget* Leyenda(const QString& texto)
{
    auto* label = new QLabel(texto);
    QPalette paleta = label->palette();
    paleta.setColor(QPalette::WindowText, ZCTonos::TextoTenue(paleta));
    label->setPalette(paleta);
    label->setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);
    return label;
}

QImage Paisaje(int ancho, int alto, int tono)
{
    QImage imagen(ancho, alto, QImage::Format_RGB32);
    QPainter painter(&imagen);
    painter.setRenderHint(QPainter::Antialiasing);
    QLinearGradient cielo(0, 0, 0, alto * 0.75);
    cielo.setColorAt(0, QColor::fromHsv(tono, 130, 190));
    // The remainder keeps the hue within the 0 to 359 that fromHsv takes: a tono of 210 gives 390,
    // and so 30.
    cielo.setColorAt(1, QColor::fromHsv((tono + 180) % 360, 50, 250));
    painter.fillRect(imagen.rect(), cielo);
    painter.setPen(Qt::NoPen);
    painter.setBrush(QColor(255, 250, 225));
    painter.drawEllipse(QPointF(ancho * 0.72, alto * 0.3), alto * 0.09, alto * 0.09);
    for (int i = 0; i < 3; ++i) {
        QPainterPath sierra(QPointF(0, alto));
        for (int x = 0; x <= 24; ++x) {
            // Heights are fractions measured from the top, so a greater one lies lower. The base
            // goes from 0.46 through 0.63 to 0.80, and the two waves move it by 0.13 at most,
            // which keeps each ridge inside the image and lets the later ones be painted in front.
            // As tono is part of the phase, another hue also gives another outline.
            const qreal altura =
                0.46 + i * 0.17 + 0.09 * qSin(x * (0.7 + i * 0.35) + i * 2 + tono) + 0.04 * qSin(x * 2.1 + i);
            sierra.lineTo(ancho * x / 24.0, alto * altura);
        }
        // Filling closes the path from this corner back to its start at the lower left.
        sierra.lineTo(ancho, alto);
        painter.setBrush(QColor::fromHsv(tono, 90 + i * 35, 150 - i * 38));
        painter.drawPath(sierra);
    }
    return imagen;
}
