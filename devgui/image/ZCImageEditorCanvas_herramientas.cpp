/*
 * Turns mouse events into strokes. A press looks up its tool in a table, opens a pending history
 * entry if the tool paints, and stores button, tool and position in m_trazo; moves extend the
 * stroke, and TerminaTrazo closes it, drawing the rectangle only then. Before pixels change, the
 * history is told which part will be touched, in pixels of the picture, while m_trazo and the
 * rubber band stay in widget coordinates. The fill is the exception: it reports its runs
 * afterwards. The colour picker and the magnifier use the same path but make no entry.
 */
#include "basegui/app/ZCCursor.h"
#include "devgui/image/ZCImageEditorCanvas.h"
#include "devgui/image/ZCImageEditorDeshacer.h"

#include <QMouseEvent>
#include <QPainter>
#include <QRubberBand>

#include <algorithm>
#include <cwchar>
#include <vector>

// What the tools do with the mouse.

namespace {

using Op = ZCImageEditorOperacion;

// What a press needs to know about a tool before it acts.
struct HerramientaDeDibujo
{
    int cursor;
    Op::EOperacionImagen operacion; ///< that a press begins
    bool conPluma;                  ///< it touches as much around a pixel as its pen is wide
};

// Indexed by ETool and read across, two to a line: the rows must keep the order of that
// enumeration.
const HerramientaDeDibujo herramientasDeDibujo[] = {
    {ZCCursor::Lapiz, Op::opLapiz, false},    {ZCCursor::Cruz, Op::opPincel, true},
    {ZCCursor::Cubo, Op::opRellenar, false},  {ZCCursor::Cruz, Op::opGoma, true},
    {ZCCursor::Flecha, Op::opNinguna, false}, {ZCCursor::Cruz, Op::opRectangulo, true},
    {ZCCursor::Cruz, Op::opNinguna, false},
};

const HerramientaDeDibujo& GetHerramienta(int tool)
{
    // Numbers outside the table get the arrow and no operation, so a press with them paints
    // nothing.
    static const HerramientaDeDibujo ninguna = {ZCCursor::Flecha, Op::opNinguna, false};
    return tool >= 0 && tool < int(std::size(herramientasDeDibujo)) ? herramientasDeDibujo[tool] : ninguna;
}

/// What a dot of that colour leaves: a painter rounds those that can be seen through.
QRgb GetValorPintado(const QColor& color)
{
    // The fill writes pixels without a painter. Taking the value from a painted dot makes it leave
    // the same pixels as a pen of that colour, so a later fill sees both as one colour.
    QImage punto(1, 1, QImage::Format_ARGB32);
    punto.fill(0);
    QPainter pintor(&punto);
    pintor.setCompositionMode(QPainter::CompositionMode_Source);
    pintor.setPen(color);
    pintor.drawPoint(0, 0);
    pintor.end();
    return punto.pixel(0, 0);
}

/// Where a run of that colour ends. Sixteen at a time, without a branch between them.
const QRgb* FinDeTramo(const QRgb* desde, const QRgb* fin, QRgb color)
{
    constexpr int bloque = 16;
    for (; fin - desde >= bloque; desde += bloque) {
        // Equal pixels give 0 in the exclusive or, so any bit left means that the run ends within
        // this block. The loop below finds the place: a run of 20 in a row of 40 passes one block,
        // stops at the second and takes 4 single steps.
        QRgb distinto = 0;
        for (int i = 0; i < bloque; ++i)
            distinto |= desde[i] ^ color;
        if (distinto)
            break;
    }
    while (desde < fin && *desde == color)
        ++desde;
    return desde;
}

const QRgb* BuscaTramo(const QRgb* desde, const QRgb* fin, QRgb color)
{
    // The search compares whole wide characters, so it only works where they are as large as a
    // pixel; elsewhere this does not compile.
    static_assert(sizeof(wchar_t) == sizeof(QRgb));
    const auto* hay = std::wmemchr(reinterpret_cast<const wchar_t*>(desde), wchar_t(color), std::size_t(fin - desde));
    return hay ? reinterpret_cast<const QRgb*>(hay) : fin;
}

/// Fills what has the colour of that pixel and hangs together with it, run by run.
Op::Relleno Rellena(QImage& imagen, const QPoint& desde, QRgb color)
{
    Op::Relleno relleno;
    const QRgb viejo = relleno.color = imagen.pixel(desde);
    // Filling with the same colour would leave each pixel looking unfilled, and the search could
    // go round forever.
    if (viejo == color)
        return relleno;
    const int ancho = imagen.width(), alto = imagen.height();
    // Rows are read as QRgb, so the image must have 32 bits a pixel, as GetParaPintar provides.
    // Taken once, since bits() may first make a copy of shared data.
    uchar* bits = imagen.bits();
    const auto fila = [bits, bytes = imagen.bytesPerLine()](int y) {
        return reinterpret_cast<QRgb*>(bits + y * bytes);
    };
    std::vector<QPoint> pendientes{desde};
    while (!pendientes.empty()) {
        const QPoint p = pendientes.back();
        pendientes.pop_back();
        QRgb* pixeles = fila(p.y());
        // Another run may have filled this pixel after it was put on the list.
        if (pixeles[p.x()] != viejo)
            continue;
        int izquierda = p.x();
        while (izquierda > 0 && pixeles[izquierda - 1] == viejo)
            --izquierda;
        // The end is exclusive: a run over pixels 3 to 7 has izquierda 3 and fin 8, and is kept
        // with length 5.
        const int fin = int(FinDeTramo(pixeles + p.x(), pixeles + ancho, viejo) - pixeles);
        std::fill(pixeles + izquierda, pixeles + fin, color);
        relleno.tramos.push_back({izquierda, p.y(), fin - izquierda});
        // Only the pixels straight above and below are looked at, so areas that touch at a corner
        // stay apart. Each run found there gives one starting point, even if it goes on beyond
        // these limits: it is widened to both sides when its turn comes.
        for (const int y : {p.y() - 1, p.y() + 1}) {
            if (y < 0 || y >= alto)
                continue;
            const QRgb *otra = fila(y), *finOtra = otra + fin;
            for (const QRgb* x = BuscaTramo(otra + izquierda, finOtra, viejo); x < finOtra;
                 x = BuscaTramo(FinDeTramo(x, finOtra, viejo), finOtra, viejo))
                pendientes.emplace_back(int(x - otra), y);
        }
    }
    return relleno;
}

} // namespace

void ZCImageEditorCanvas::changeToTool(int tool)
{
    // If this ends a stroke of the colour picker, TerminaTrazo calls this method again for the
    // former tool. That call finds no stroke, and the tool asked for here is set last and wins.
    TerminaTrazo();
    // Choosing the picker twice must not make it its own predecessor, or it would never go back.
    if (tool == toolCuentagotas && m_tool != toolCuentagotas)
        m_toolAnterior = m_tool;
    m_tool = tool;
    setCursor(ZCCursor(GetHerramienta(tool).cursor));
    emit toolChanged(tool);
}

QColor ZCImageEditorCanvas::GetColorTrazo() const
{
    // The rubber draws with the second colour whichever button is down.
    return m_trazo.boton == Qt::RightButton || m_trazo.tool == toolGoma ? m_color2 : m_color1;
}

QRect ZCImageEditorCanvas::GetRectSinZoom(const QRect& rect) const
{
    // Both corners are inclusive: at zoom 4, widget points 5 to 14 give pixels 1 to 3.
    return QRect(GetPosSinZoom(rect.topLeft()), GetPosSinZoom(rect.bottomRight())).normalized();
}

// A stroke

void ZCImageEditorCanvas::mousePressEvent(QMouseEvent* event)
{
    if (HayTrazo() && event->button() != m_trazo.boton)
        return;
    TerminaTrazo(); // a question has taken its release
    const HerramientaDeDibujo& herramienta = GetHerramienta(m_tool);
    const bool pinta = herramienta.operacion != Op::opNinguna;
    // Checked before m_trazo is set, so a refused press begins no stroke. Choosing a colour or
    // magnifying needs no lock.
    if (pinta && (m_imagen->isNull() || !SePuedePintar()))
        return;
    m_trazo = {event->button(), m_tool, event->pos(), event->pos()};
    if (pinta) {
        m_historia->BeginAddOperacionDeshacer(herramienta.operacion);
        const QPoint pixel = GetPosSinZoom(event->pos());
        m_historia->CalculaRectanguloDeshacer(
            pixel.x(), pixel.y(),
            herramienta.conPluma ? ZCImageEditorDeshacer::CalculaBordeRectDeshacer(m_pluma.width()) : 0);
    }
    switch (m_tool) {
    // The pencil puts the default pen, one pixel wide, in place of the current one. Other tools
    // get theirs again through SetPen when they are chosen.
    case toolLapiz: m_pluma = QPen(); [[fallthrough]];
    case toolPincel:
    case toolGoma: DrawPoint(event->pos()); break;
    case toolRelleno: SetImageArea(event->pos(), GetColorTrazo()); break;
    case toolCuentagotas: Coge(event->pos(), event->button()); break;
    case toolRectangulo:
        if (!m_banda)
            m_banda = new QRubberBand(QRubberBand::Line, this);
        m_banda->setGeometry(QRect(event->pos(), QSize()));
        m_banda->show();
        break;
    case toolLupa: Amplia(event->pos(), event->button()); break;
    }
}

void ZCImageEditorCanvas::mouseMoveEvent(QMouseEvent* event)
{
    if (!HayTrazo())
        return;
    if (!(event->buttons() & m_trazo.boton)) { // its release went elsewhere
        TerminaTrazo();
        return;
    }
    const QPoint pixel = GetPosSinZoom(event->pos());
    switch (m_trazo.tool) {
    case toolLapiz:
        m_historia->CalculaRectanguloDeshacer(pixel.x(), pixel.y(), 0);
        DrawPoint(event->pos());
        break;
    case toolPincel:
    case toolGoma:
        // Only the new end is added; the event before has already reported the point where the
        // line begins.
        m_historia->CalculaRectanguloDeshacer(pixel.x(), pixel.y(),
                                              ZCImageEditorDeshacer::CalculaBordeRectDeshacer(m_pluma.width()));
        DrawLine(m_trazo.ultimo, event->pos());
        break;
    case toolRectangulo: m_banda->setGeometry(QRect(m_trazo.inicio, event->pos()).normalized()); break;
    }
    m_trazo.ultimo = event->pos();
}

void ZCImageEditorCanvas::mouseReleaseEvent(QMouseEvent* event)
{
    if (HayTrazo() && event->button() == m_trazo.boton)
        TerminaTrazo();
}

// Its second click begins nothing.
void ZCImageEditorCanvas::mouseDoubleClickEvent(QMouseEvent* event) { event->accept(); }

void ZCImageEditorCanvas::TerminaTrazo()
{
    if (!HayTrazo())
        return;
    // The colour depends on the button and tool of the stroke, so it is read before m_trazo is
    // emptied. Emptying comes before the rest because drawing may open a message, and whatever
    // happens meanwhile must not end the stroke again.
    const QColor color = GetColorTrazo();
    const Trazo trazo = m_trazo;
    m_trazo = Trazo();
    if (trazo.tool == toolRectangulo) {
        const QRect banda = m_banda->geometry();
        m_banda->hide();
        const int borde = ZCImageEditorDeshacer::CalculaBordeRectDeshacer(m_pluma.width());
        // Told before drawing, and widened because the pen also paints outside the corners.
        m_historia->SetRectangulo(GetRectSinZoom(banda).adjusted(-borde, -borde, borde, borde));
        // A stroke with some other button, such as the middle one, ends without drawing.
        if (trazo.boton == Qt::LeftButton || trazo.boton == Qt::RightButton)
            SetImageRect(banda, color);
    }
    m_historia->TerminaPendiente();
    if (trazo.tool == toolCuentagotas)
        changeToTool(m_toolAnterior);
}

void ZCImageEditorCanvas::AbandonaTrazo()
{
    if (!HayTrazo())
        return;
    // Unlike TerminaTrazo this does not change the tool, so an abandoned colour picker stays
    // chosen.
    m_trazo = Trazo();
    if (m_banda)
        m_banda->hide();
    m_historia->AbandonaPendiente();
    update();
}

// What they draw

static void PreparaPintor(QPainter& pintor, QPen pluma, const QColor& color)
{
    // The pen is a copy, so m_pluma keeps its own colour.
    pluma.setColor(color);
    pintor.setCompositionMode(QPainter::CompositionMode_Source); // also with a colour that can be seen through
    pintor.setPen(pluma);
}

void ZCImageEditorCanvas::DrawPoint(const QPoint& p)
{
    const QPoint pixel = GetPosSinZoom(p);
    QPainter pintor(&GetParaPintar());
    PreparaPintor(pintor, m_pluma, GetColorTrazo());
    pintor.drawPoint(pixel);
    // At zoom 4 a pen 3 wide repaints 12 beyond each side of the 4 by 4 square of its pixel.
    const int borde = m_pluma.width() * m_zoom;
    update(QRect(pixel * m_zoom, QSize(m_zoom, m_zoom)).adjusted(-borde, -borde, borde, borde));
}

void ZCImageEditorCanvas::DrawLine(const QPoint& desde, const QPoint& hasta)
{
    QPainter pintor(&GetParaPintar());
    PreparaPintor(pintor, m_pluma, GetColorTrazo());
    pintor.drawLine(GetPosSinZoom(desde), GetPosSinZoom(hasta));
    // One pixel more than the pen is wide, as the ends given may lie anywhere within their pixel.
    const int borde = (m_pluma.width() + 1) * m_zoom;
    update(QRect(desde, hasta).normalized().adjusted(-borde, -borde, borde, borde));
}

void ZCImageEditorCanvas::SetImageRect(const QRect& rect, const QColor& color)
{
    if (!EstaEnPaleta(m_color1) || !EstaEnPaleta(m_color2))
        return;
    // Pixels 2 to 5 make a size of 4; drawn with 3, the edges fall on 2 and 5.
    const QRect pixeles = GetRectSinZoom(rect);
    QPainter pintor(&GetParaPintar());
    PreparaPintor(pintor, m_pluma, color);
    // Qt draws the right and lower edge one further on.
    pintor.drawRect(QRect(pixeles.topLeft(), pixeles.size() - QSize(1, 1)));
    const int borde = (m_pluma.width() + 1) * m_zoom;
    update(rect.adjusted(-borde, -borde, borde, borde));
}

void ZCImageEditorCanvas::SetImageArea(const QPoint& p, const QColor& color)
{
    const QPoint pixel = GetPosSinZoom(p);
    QImage& imagen = GetParaPintar();
    // Beyond the picture, or with a refused colour, no runs are reported and no pixel changes
    // colour.
    if (!imagen.rect().contains(pixel) || !EstaEnPaleta(color))
        return;
    m_historia->SetRelleno(Rellena(imagen, pixel, GetValorPintado(color)));
    update();
}

// What they choose

void ZCImageEditorCanvas::Coge(const QPoint& p, Qt::MouseButton boton)
{
    const QPoint pixel = GetPosSinZoom(p);
    if (!m_imagen->GetImage().rect().contains(pixel))
        return;
    const QColor color = m_imagen->GetImage().pixelColor(pixel);
    if (boton == Qt::RightButton) {
        setColorDraw2(color);
        // The setter emits nothing, so the window learns of the colour from this signal.
        emit colorDraw2Changed(color);
    } else if (boton == Qt::LeftButton) {
        setColorDraw1(color);
        emit colorDraw1Changed(color);
    }
}

void ZCImageEditorCanvas::Amplia(const QPoint& p, Qt::MouseButton boton)
{
    m_trazo = Trazo(); // it is over at once
    const int antes = m_zoom;
    // A maximum of -1 means no upper limit; the lower one is 1.
    if (boton == Qt::LeftButton && (m_zoomMaximo == -1 || m_zoom < m_zoomMaximo))
        ++m_zoom;
    else if (boton == Qt::RightButton && m_zoom >= 2)
        --m_zoom;
    if (m_zoom != antes) {
        AjustaTamano();
        UpdateBackground();
        update();
    }
    // The pixel under the mouse is found with the old zoom and placed with the new one: 45 at zoom
    // 4 is pixel 11, which begins at 55 at zoom 5. Margins of half the area then bring it to the
    // middle, as far as the bars allow.
    const QPoint foco = QPoint(p.x() / antes, p.y() / antes) * m_zoom;
    if (m_zona)
        m_zona->ensureVisible(foco.x(), foco.y(), m_zona->width() / 2, m_zona->height() / 2);
    emit zoomChanged(m_zoom);
}
