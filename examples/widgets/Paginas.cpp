#include "examples/widgets/Paginas.h"

#include "basegui/drawing/ZCTonos.h"

#include <QImage>
#include <QLabel>
#include <QPainter>
#include <QPainterPath>
#include <QtMath>

const QVector<Pagina>& Paginas()
{
    static const QVector<Pagina> aPaginas{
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
    return aPaginas;
}

QWidget* Titulo(const QString& szTexto)
{
    auto* pLabel = new QLabel(szTexto);
    QFont fuente = pLabel->font();
    fuente.setPointSizeF(fuente.pointSizeF() * 1.25);
    fuente.setBold(true);
    pLabel->setFont(fuente);
    pLabel->setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);
    return pLabel;
}

QWidget* Leyenda(const QString& szTexto)
{
    auto* pLabel = new QLabel(szTexto);
    QPalette paleta = pLabel->palette();
    paleta.setColor(QPalette::WindowText, ZCTonos::TextoTenue(paleta));
    pLabel->setPalette(paleta);
    pLabel->setSizePolicy(QSizePolicy::Preferred, QSizePolicy::Fixed);
    return pLabel;
}

QImage Paisaje(int nAncho, int nAlto, int nTono)
{
    QImage imagen(nAncho, nAlto, QImage::Format_RGB32);
    QPainter painter(&imagen);
    painter.setRenderHint(QPainter::Antialiasing);
    QLinearGradient cielo(0, 0, 0, nAlto * 0.75);
    cielo.setColorAt(0, QColor::fromHsv(nTono, 130, 190));
    cielo.setColorAt(1, QColor::fromHsv((nTono + 180) % 360, 50, 250));
    painter.fillRect(imagen.rect(), cielo);
    painter.setPen(Qt::NoPen);
    painter.setBrush(QColor(255, 250, 225));
    painter.drawEllipse(QPointF(nAncho * 0.72, nAlto * 0.3), nAlto * 0.09, nAlto * 0.09);
    for (int i = 0; i < 3; ++i) {
        QPainterPath sierra(QPointF(0, nAlto));
        for (int x = 0; x <= 24; ++x) {
            const qreal dAltura =
                0.46 + i * 0.17 + 0.09 * qSin(x * (0.7 + i * 0.35) + i * 2 + nTono) + 0.04 * qSin(x * 2.1 + i);
            sierra.lineTo(nAncho * x / 24.0, nAlto * dAltura);
        }
        sierra.lineTo(nAncho, nAlto);
        painter.setBrush(QColor::fromHsv(nTono, 90 + i * 35, 150 - i * 38));
        painter.drawPath(sierra);
    }
    return imagen;
}
