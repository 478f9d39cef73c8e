/*
 * Turns short SVG fragments into icons that are drawn at the moment they are needed. `Get` packs
 * an icon and an optional colour into an icon engine; when Qt wants a picture, the engine settles
 * the colour from the mode and the palette and passes it to `Dibuja`, which completes the SVG
 * text, puts the colour in and renders it. Other code can call `Dibuja` directly with a colour of
 * its own. No picture is kept here, so a changed palette shows at the next painting. The table is
 * indexed by `EIcono`, so a new icon needs its drawing at the same position in both lists.
 */
#include "basegui/drawing/ZCIconos.h"

#include <QGuiApplication>
#include <QIconEngine>
#include <QPainter>
#include <QPalette>
#include <QSvgRenderer>

namespace ZCIconos {
namespace {
// One drawing for each icon on a grid of 24 by 24. `#c` is the colour; paths are lines unless they say fill.
// clang-format off
const char* const g_dibujos[NumIconos] = {
    /* Examinar */ "<g fill='#c' stroke='none'><circle cx='5' cy='12' r='1.7'/><circle cx='12' cy='12' r='1.7'/><circle cx='19' cy='12' r='1.7'/></g>",
    /* Abajo */ "<path d='M6 9.5L12 15.5L18 9.5'/>",
    /* Arriba */ "<path d='M6 14.5L12 8.5L18 14.5'/>",
    /* Izquierda */ "<path d='M14.5 6L8.5 12L14.5 18'/>",
    /* Derecha */ "<path d='M9.5 6L15.5 12L9.5 18'/>",
    /* DobleIzquierda */ "<path d='M18 6.5L12.5 12L18 17.5M11.5 6.5L6 12L11.5 17.5'/>",
    /* DobleDerecha */ "<path d='M6 6.5L11.5 12L6 17.5M12.5 6.5L18 12L12.5 17.5'/>",
    /* Primero */ "<path d='M17.5 6L11.5 12L17.5 18M7 6V18'/>",
    /* Ultimo */ "<path d='M6.5 6L12.5 12L6.5 18M17 6V18'/>",
    /* Mas */ "<path d='M12 5V19M5 12H19'/>",
    /* Menos */ "<path d='M5 12H19'/>",
    /* Calendario */ "<rect x='4' y='5.5' width='16' height='14.5' rx='2'/><path d='M4 10H20M8.5 3.5V7M15.5 3.5V7'/>",
    /* Carpeta */ "<path d='M3.5 18V6.5C3.5 5.7 4.2 5 5 5H9.5L11.5 7.5H19C19.8 7.5 20.5 8.2 20.5 9V18C20.5 18.8 19.8 19.5 19 19.5H5C4.2 19.5 3.5 18.8 3.5 18Z'/>",
    /* Fichero */ "<path d='M6 3.5H14L18.5 8V20.5H6ZM13.5 3.5V8.5H18.5'/>",
    /* Texto */ "<path d='M4 6H20M4 10.5H20M4 15H20M4 19.5H13'/>",
    /* Fuente */ "<path d='M4 19.5L10 4.5H11L17 19.5M6.2 14H14.8M17.5 11.5V19.5'/>",
    /* Lista */ "<path d='M9 6H20M9 12H20M9 18H20M4.5 6H5M4.5 12H5M4.5 18H5'/>",
    /* Estilos */ "<path d='M3.5 6.5L5 8L7.5 5M3.5 16.5L5 18L7.5 15M11 7H20.5M11 17H20.5'/>",
    /* Paleta */ "<path d='M12 3.5C7.3 3.5 3.5 7.3 3.5 12S7.3 20.5 12 20.5C13.5 20.5 14 19.6 14 18.7C14 17.2 13 16.8 13 15.7C13 14.7 13.8 14.2 14.8 14.2H17C19 14.2 20.5 12.8 20.5 11C20.5 6.8 16.7 3.5 12 3.5Z'/><g fill='#c' stroke='none'><circle cx='8' cy='11' r='1.3'/><circle cx='11' cy='7.5' r='1.3'/><circle cx='15.5' cy='8.5' r='1.3'/></g>",
    /* Negrita */ "<path stroke-width='2.6' d='M7.5 5H12.5C14.6 5 16 6.4 16 8.3S14.6 11.6 12.5 11.6H7.5ZM7.5 11.6H13.3C15.6 11.6 17 13.2 17 15.3S15.6 19 13.3 19H7.5Z'/>",
    /* Cursiva */ "<path d='M10 5H18M6 19H14M14 5L10 19'/>",
    /* Subrayado */ "<path d='M7 4.5V11C7 14 9 16 12 16S17 14 17 11V4.5M5.5 20H18.5'/>",
    /* Tachado */ "<path d='M16.5 7C15.8 5.4 14.2 4.5 12 4.5C9.4 4.5 7.5 5.8 7.5 8C7.5 10 9 11 12 12M7 16.5C7.7 18.5 9.5 19.5 12 19.5C14.9 19.5 17 18.2 17 15.8C17 15 16.7 14.4 16.3 14M4 12H20'/>",
    /* AlinearIzquierda */ "<path d='M4 6H20M4 10H14M4 14H20M4 18H12'/>",
    /* AlinearCentro */ "<path d='M4 6H20M7 10H17M4 14H20M8 18H16'/>",
    /* AlinearDerecha */ "<path d='M4 6H20M10 10H20M4 14H20M12 18H20'/>",
    /* Justificar */ "<path d='M4 6H20M4 10H20M4 14H20M4 18H20'/>",
    /* Vinetas */ "<path d='M9.5 6.5H20M9.5 12H20M9.5 17.5H20'/><g fill='#c' stroke='none'><circle cx='5' cy='6.5' r='1.6'/><circle cx='5' cy='12' r='1.6'/><circle cx='5' cy='17.5' r='1.6'/></g>",
    /* Numeracion */ "<path d='M10.5 6.5H20M10.5 12H20M10.5 17.5H20'/><path stroke-width='1.3' d='M4 5L5.5 4V9M3.8 15.6C4.2 14.4 6.8 14.4 6.6 16.2C6.5 17.3 4.5 18.6 3.9 20H6.9'/>",
    /* SangriaMas */ "<path d='M4 5.5H20M11 10H20M11 14H20M4 18.5H20M4 9.5L7 12L4 14.5'/>",
    /* SangriaMenos */ "<path d='M4 5.5H20M11 10H20M11 14H20M4 18.5H20M7 9.5L4 12L7 14.5'/>",
    /* Informacion */ "<circle cx='12' cy='12' r='8.5'/><path d='M12 11V16.5M12 7.6V7.8'/>",
    /* Imagen */ "<rect x='3.5' y='5' width='17' height='14' rx='2'/><circle cx='8.5' cy='9.5' r='1.5'/><path d='M4 17L9.5 12.5L13 15.5L16 13L20 16.5'/>",
    /* Imprimir */ "<path d='M7 8.5V3.5H17V8.5M7 17H4.5V8.5H19.5V17H17M7 13.5H17V20.5H7Z'/>",
    /* PaginaUnica */ "<rect x='6' y='3.5' width='12' height='17' rx='1'/><path d='M9 8H15M9 11.5H15M9 15H12.5'/>",
    /* Lapiz */ "<path d='M4 20L5 15.5L16 4.5L19.5 8L8.5 19Z'/>",
    /* Cubo */ "<path d='M10.5 4L19 12.5L11 19.5C10.3 20.1 9.3 20.1 8.6 19.5L3.7 14.6C3 13.9 3 12.9 3.7 12.2L11.5 5M4.5 13.5H17.5M20.5 16C21.5 17.7 21.8 18.4 21.8 19A1.4 1.4 0 0 1 19 19C19 18.4 19.5 17.7 20.5 16Z'/>",
    /* Cerrar */ "<path d='M7 7L17 17M17 7L7 17'/>",
    /* Separar */ "<path d='M10 5.5H18.5V14M5.5 10H14V18.5H5.5Z'/>",
    /* CajaInformacion */ "<circle cx='12' cy='12' r='10' fill='#c' stroke='none'/><path stroke='white' stroke-width='2' d='M12 11V16.8M12 7.2V7.3'/>",
    /* CajaPregunta */ "<circle cx='12' cy='12' r='10' fill='#c' stroke='none'/><path stroke='white' stroke-width='2' d='M9 9.4C9 7.7 10.3 6.7 12 6.7S15 7.7 15 9.4C15 11.4 12 11.6 12 13.8M12 17.2V17.3'/>",
    /* CajaAviso */ "<path fill='#c' stroke-width='2.4' stroke='#c' d='M12 3.6L21.4 20.2H2.6Z'/><path stroke='white' stroke-width='2' d='M12 9.2V14.2M12 17.6V17.7'/>",
    /* CajaError */ "<circle cx='12' cy='12' r='10' fill='#c' stroke='none'/><path stroke='white' stroke-width='2.2' d='M8.4 8.4L15.6 15.6M15.6 8.4L8.4 15.6'/>",
};
// clang-format on

class ZCMotorIcono : public QIconEngine
{
public:
    // An invalid `color` is a value of its own here: it leaves the choice to the palette at each
    // painting.
    ZCMotorIcono(EIcono icono, const QColor& color) : m_icono(icono), m_color(color) {}

    // The state is ignored, so an icon looks the same switched on and off.
    void paint(QPainter* pintor, const QRect& rect, QIcon::Mode modo, QIcon::State) override
    {
        Dibuja(pintor, rect, m_icono, Color(modo));
    }

    // Paints on a ground of its own, for callers that want a pixmap instead of drawing with their
    // painter.
    QPixmap pixmap(const QSize& size, QIcon::Mode modo, QIcon::State estado) override
    {
        QPixmap pixmap(size);
        // A new pixmap has undefined content, and the lines cover only a part of it; without this,
        // rubbish would show between them.
        pixmap.fill(Qt::transparent);
        QPainter painter(&pixmap);
        paint(&painter, QRect(QPoint(), size), modo, estado);
        return pixmap;
    }

    // QIcon asks for a copy when it detaches from another one, and owns what it gets.
    QIconEngine* clone() const override { return new ZCMotorIcono(*this); }

private:
    // The order of the cases counts: disabled comes before the fixed colour, so that a coloured
    // icon turns grey as well, and the fixed colour comes before the selection, so that it stays
    // as it is in a selected row.
    QColor Color(QIcon::Mode modo) const
    {
        // The palette of the application, read at each call; one that is set on a single widget
        // has no effect on its icons.
        const QPalette paleta = QGuiApplication::palette();
        if (modo == QIcon::Disabled)
            return paleta.color(QPalette::Disabled, QPalette::ButtonText);
        if (m_color.isValid())
            return m_color;
        // The group is named, so that the icon does not change when its window goes to the
        // background. A selected icon lies on the highlight colour and takes the text colour that
        // belongs to it.
        return paleta.color(QPalette::Active,
                            modo == QIcon::Selected ? QPalette::HighlightedText : QPalette::ButtonText);
    }

    EIcono m_icono;
    QColor m_color;
};
} // namespace

// The QIcon takes over the engine and deletes it.
QIcon Get(EIcono icono, const QColor& color) { return QIcon(new ZCMotorIcono(icono, color)); }

// Draws into the largest square that fits in the middle of `rect`, and leaves the painter as it
// was. `icono` has to be a real icon, below `NumIconos`, as it goes into the table unchecked.
void Dibuja(QPainter* painter, const QRectF& rect, EIcono icono, const QColor& color)
{
    // What the group says holds for each shape that does not say otherwise. The width is in units
    // of the grid: at 16 pixels a line is 1.7 * 16 / 24, about 1.1 pixels wide. The round ends are
    // needed for the dots, which are lines of almost no length, such as `M12 7.6V7.8`.
    QByteArray svg = "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 24 24'><g fill='none' stroke='#c' "
                     "stroke-width='1.7' stroke-linecap='round' stroke-linejoin='round'>";
    svg += g_dibujos[icono];
    svg += "</g></svg>";
    // Replaces the mark in the group and in the drawing alike. A colour may begin with the same
    // two characters, as `#c8322f` does; that does no harm, since the search goes on behind what
    // was put in.
    svg.replace("#c", color.name().toLatin1());

    // In an area of 30 by 18 the square has sides of 18 and begins 6 from the left.
    const qreal lado = qMin(rect.width(), rect.height());
    QRectF cuadro(0, 0, lado, lado);
    cuadro.moveCenter(rect.center());
    painter->save();
    // `name()` gives only red, green and blue, so the transparency goes in here. It is multiplied
    // with what the painter has already: 0.5 on 0.5 gives 0.25.
    painter->setOpacity(painter->opacity() * color.alphaF());
    QSvgRenderer(svg).render(painter, cuadro);
    painter->restore();
}
} // namespace ZCIconos
