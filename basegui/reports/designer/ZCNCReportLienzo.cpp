/*
 * Lays out the bands of a report on its page and paints them, together with the state of a mouse
 * gesture. Compone turns the document into m_bandas, in scene millimetres, and runs again whenever
 * the document reports a change. No graphics items are added to the scene here: drawBackground
 * paints paper, bands, items and marks, in that order. While items are moved or sized, their
 * stored rectangles stay as they are, and GetRect works the shift into those of the selected ones,
 * so that an item and its handles are painted in the same place.
 */
#include "basegui/reports/designer/ZCNCReportLienzo.h"

#include "basegui/drawing/ZCTonos.h"
#include "basegui/reports/ZCNCReportPaginas.h"
#include "basegui/reports/designer/TextosNCReport.h"

#include <QPageLayout>
#include <QPainter>
#include <QScrollBar>

static constexpr double milimetrosPulgada = 25.4;
static constexpr double puntosPulgada = 96;
static constexpr double altoFranja = 5;
static constexpr double ladoAsa = 7; ///< in pixels

ZCNCReportLienzo::ZCNCReportLienzo(ZCNCReportDocumento* documento, QWidget* padre)
    : QGraphicsView(padre), m_documento(documento)
{
    setScene(new QGraphicsScene(this));
    setViewportUpdateMode(QGraphicsView::FullViewportUpdate);
    setAlignment(Qt::AlignHCenter | Qt::AlignTop);
    setFocusPolicy(Qt::StrongFocus);
    setMouseTracking(true);
    setContextMenuPolicy(Qt::ActionsContextMenu);
    setAccessibleName(tr("Página del informe"));
    connect(documento, &ZCNCReportDocumento::cambiado, this, &ZCNCReportLienzo::Compone);
    // A new selection changes no geometry, so a repaint is enough and m_bandas stays.
    connect(documento, &ZCNCReportDocumento::seleccionCambiada, this, [this] { viewport()->update(); });
    SetZoom(1);
    // The signal only reports later changes; without this call the page would have no bands until
    // the first one.
    Compone();
}

void ZCNCReportLienzo::SetZoom(double zoom)
{
    // The limits also keep the scale above zero, which GetPixel divides by. Zoom 1 gives 96 /
    // 25.4, about 3.78 pixels per millimetre.
    m_zoom = qBound(0.25, zoom, 4.0);
    const double escala = m_zoom * puntosPulgada / milimetrosPulgada;
    setTransform(QTransform::fromScale(escala, escala));
    emit zoomCambiado();
}

// Rebuilds m_bandas from nothing. Its items point into the definition held by the document, so
// they must not be used after a change until this has run. A running gesture is dropped first,
// because m_destino and m_borde are indexes into the old list.
void ZCNCReportLienzo::Compone()
{
    m_gesto = SinGesto;
    m_desplazamiento = {};
    m_destino = -1;
    const NCReportDef& def = m_documento->GetDef();
    const QPageLayout pagina(def.papel, def.apaisado ? QPageLayout::Landscape : QPageLayout::Portrait, def.margenes,
                             QPageLayout::Millimeter);
    const QRectF hoja = pagina.fullRect(QPageLayout::Millimeter);
    const QRectF dentro = pagina.paintRect(QPageLayout::Millimeter);
    m_bandas.clear();
    double y = dentro.top();
    for (const ZCNCReportDocumento::Banda& una : m_documento->GetBandas()) {
        // The strips take up height of their own, so a band stands lower here than its heights
        // alone would put it. With a top margin of 10 and a height of 20, the strip covers 10 to
        // 15, the band 15 to 35, and the next strip starts at 35.
        Banda banda{una, {dentro.left(), y, dentro.width(), altoFranja}, {}, {}};
        y += altoFranja;
        banda.lugar = QRectF(dentro.left(), y, dentro.width(), una.def->alto);
        y += una.def->alto;
        const NodoNCReport* nodo = m_documento->GetNodo(una.camino);
        // Two counters run here: i counts all child nodes and makes the path, cual counts only
        // elements and finds the definition's item. For text, element, text, element the paths end
        // in 1 and 3, while the items are 0 and 1. This needs one item in the definition for each
        // element, in the same order.
        int cual = 0;
        for (int i = 0; i < nodo->hijos.size(); ++i) {
            const NodoNCReport& hijo = nodo->hijos.at(i);
            if (hijo.tipo != NodoNCReport::Elemento)
                continue;
            Item item{una.camino + Camino{i}, &una.def->items.at(cual++), hijo.GetAtributo(QStringLiteral("of"))};
            for (const NodoNCReport& trozo : hijo.hijos)
                if (trozo.tipo == NodoNCReport::Texto)
                    item.texto += trozo.texto;
            banda.items.append(item);
        }
        m_bandas.append(banda);
    }
    // The sheet grows beyond the paper when bands and strips together need more height.
    m_hoja = QRectF(0, 0, hoja.width(), qMax(hoja.height(), y + def.margenes.bottom()));
    constexpr double alrededor = 5;
    setSceneRect(m_hoja.adjusted(-alrededor, -alrededor, alrededor, alrededor));
    viewport()->update();
}

// Painting

/// As large as on the screen at 100 %.
static void PintaRotuloNCReport(QPainter* pintor, const QRectF& lugar, const QString& texto, const QColor& color)
{
    // A font's pixel size is a whole number, too coarse in millimetres, so the painter is scaled
    // to 96ths of an inch and the rectangle divided by the same factor. The label still grows with
    // the zoom.
    constexpr double escala = milimetrosPulgada / puntosPulgada;
    pintor->save();
    pintor->translate(lugar.topLeft());
    pintor->scale(escala, escala);
    QFont letra = pintor->font();
    letra.setPixelSize(12);
    pintor->setFont(letra);
    pintor->setPen(color);
    pintor->drawText(QRectF(QPointF(6, 0), lugar.size() / escala), Qt::AlignVCenter | Qt::AlignLeft, texto);
    pintor->restore();
}

void ZCNCReportLienzo::drawBackground(QPainter* pintor, const QRectF& lugar)
{
    pintor->fillRect(lugar, ZCTonos::Fondo(palette()));
    // Paper is white on dark desktops, too.
    pintor->fillRect(m_hoja, Qt::white);
    // PintaBanda leaves out the selected items while they are over another band, so the loop below
    // paints them once and no later band covers them.
    for (const Banda& banda : qAsConst(m_bandas))
        PintaBanda(pintor, banda);
    // What is on its way to another band passes over the others.
    if (m_gesto == Mueve && m_destino >= 0)
        for (const Banda& banda : qAsConst(m_bandas))
            for (const Item& item : banda.items)
                if (EstaSeleccionado(item.camino))
                    PintaItem(pintor, banda, item);
    PintaLugarBanda(pintor);
    PintaMarcas(pintor);
}

void ZCNCReportLienzo::PintaBanda(QPainter* pintor, const Banda& banda) const
{
    const bool elegida = EstaSeleccionado(banda.banda.camino);
    const QColor fondo = elegida ? ZCTonos::Acento(palette()) : QColor(0xe4, 0xe9, 0xf0);
    pintor->fillRect(banda.franja, fondo);
    QString nombre = TextoNCReport(banda.banda.nombre);
    // The path without its last step leads to the parent node.
    const NodoNCReport* padre = m_documento->GetNodo(banda.banda.camino.mid(0, banda.banda.camino.size() - 1));
    if (padre && padre->texto == QLatin1String("group"))
        nombre = tr("%1 de %2").arg(nombre, padre->GetAtributo(QStringLiteral("id")));
    if (!banda.banda.def->datos.isEmpty())
        nombre = tr("%1: %2").arg(nombre, banda.banda.def->datos);
    PintaRotuloNCReport(pintor, banda.franja, nombre, ZCTonos::TextoSobre(fondo));
    QPen linea(QColor(0xb8, 0xc0, 0xca), 0);
    pintor->setPen(linea);
    QRectF lugar = banda.lugar;
    // The band is recognised by its address, so callers must pass the element of m_bandas itself,
    // not a copy. Only the lower line follows the mouse; the bands below keep their places during
    // the gesture.
    if (m_gesto == AltoBanda && &banda == &m_bandas.at(m_borde)) {
        linea.setColor(ZCTonos::Acento(palette()));
        linea.setWidth(2);
        // Cosmetic makes the width 2 pixels; otherwise it would be 2 millimetres of the scene.
        linea.setCosmetic(true);
        pintor->setPen(linea);
        lugar.setHeight(lugar.height() + m_desplazamiento.y());
    }
    pintor->drawLine(lugar.bottomLeft(), lugar.bottomRight());
    for (const Item& item : banda.items)
        if (m_gesto != Mueve || m_destino < 0 || !EstaSeleccionado(item.camino))
            PintaItem(pintor, banda, item);
}

/// Where the band comes to stand that the mouse has, and which one takes the items.
void ZCNCReportLienzo::PintaLugarBanda(QPainter* pintor) const
{
    if (m_destino < 0)
        return;
    const Banda& banda = m_bandas.at(m_destino);
    QPen linea(ZCTonos::Acento(palette()), 2);
    linea.setCosmetic(true);
    pintor->setPen(linea);
    pintor->setBrush(Qt::NoBrush);
    if (m_gesto == Mueve)
        pintor->drawRect(banda.lugar);
    else if (m_destino < m_borde)
        pintor->drawLine(banda.franja.topLeft(), banda.franja.topRight());
    else
        pintor->drawLine(banda.lugar.bottomLeft(), banda.lugar.bottomRight());
}

void ZCNCReportLienzo::PintaItem(QPainter* pintor, const Banda& banda, const Item& item) const
{
    // The engine paints in its own dots with whole-number rectangles, so millimetres are divided
    // by this factor while the painter is scaled by it.
    constexpr double escala = milimetrosPulgada / ZCNCReportPaginas::dpi;
    const QRectF lugar = GetRect(item);
    pintor->save();
    pintor->translate(banda.lugar.topLeft());
    pintor->setPen(QPen(QColor(0xc8, 0xd0, 0xd8), 0, Qt::DotLine));
    if (item.def->tipo != NCReportDef::Item::Figura)
        pintor->drawRect(lugar);
    // A picture without an image shows its text as a label instead.
    if (item.def->tipo == NCReportDef::Item::Dibujo && item.def->imagen.isNull()) {
        PintaRotuloNCReport(pintor, lugar, item.texto, Qt::darkGray);
    } else {
        pintor->scale(escala, escala);
        // Painting may reach 20 dots beyond the item on each side; intersecting keeps any clip
        // already set.
        pintor->setClipRect(QRectF(lugar.topLeft() / escala, lugar.size() / escala).adjusted(-20, -20, 20, 20),
                            Qt::IntersectClip);
        ZCNCReportPaginas::PintaItem(pintor, m_documento->GetDef(), *item.def,
                                     QRectF(lugar.topLeft() / escala, lugar.size() / escala).toRect(), item.texto, {});
    }
    pintor->restore();
}

// An axis with neither of its sides in lados takes the centre: Izquierda alone is the middle of
// the left side, Izquierda with Arriba the top left corner.
QRectF ZCNCReportLienzo::GetRectAsa(const QRectF& lugar, int lados, double lado)
{
    const double x = lados & Izquierda ? lugar.left() : lados & Derecha ? lugar.right() : lugar.center().x();
    const double y = lados & Arriba ? lugar.top() : lados & Abajo ? lugar.bottom() : lugar.center().y();
    return {x - lado / 2, y - lado / 2, lado, lado};
}

void ZCNCReportLienzo::PintaMarcas(QPainter* pintor) const
{
    const QColor acento = ZCTonos::Acento(palette());
    // Handles keep their size on the screen: 7 pixels are about 1.85 mm at zoom 1 and half of that
    // at zoom 2.
    const double lado = ladoAsa * GetPixel();
    pintor->setPen(QPen(acento, 0));
    for (const Banda& banda : m_bandas)
        for (const Item& item : banda.items) {
            if (!EstaSeleccionado(item.camino))
                continue;
            const QRectF lugar = GetRect(item).translated(banda.lugar.topLeft());
            pintor->setBrush(Qt::NoBrush);
            pintor->drawRect(lugar);
            pintor->setBrush(item.camino == m_documento->GetLider() ? acento : QColor(Qt::white));
            // Values with two opposite sides, here 3 and 7, are skipped, which leaves the four
            // sides and four corners.
            for (int lados = 1; lados <= (Derecha | Abajo); ++lados)
                if ((lados & 3) != 3 && (lados & 12) != 12)
                    pintor->drawRect(GetRectAsa(lugar, lados, lado));
        }
    if (m_arrastra && (m_gesto == Marco || m_gesto == Nuevo)) {
        pintor->setBrush(Qt::NoBrush);
        pintor->setPen(QPen(acento, 0, m_gesto == Marco ? Qt::DashLine : Qt::SolidLine));
        // Dragging up or to the left gives a negative size, which normalized turns round.
        pintor->drawRect(QRectF(m_origen, m_ahora).normalized());
    }
}

// The result is relative to the band's place, so callers translate by its top left corner. Only
// selected items in a moving or sizing gesture differ from the definition.
QRectF ZCNCReportLienzo::GetRect(const Item& item) const
{
    QRectF lugar = item.def->lugar;
    if (m_desplazamiento.isNull() || (m_gesto != Mueve && m_gesto != Dimensiona) || !EstaSeleccionado(item.camino))
        return lugar;
    if (m_gesto == Mueve)
        return lugar.translated(m_desplazamiento);
    // Nothing is made smaller than this; what is smaller stays until its side moves.
    constexpr double minimo = 1;
    // The opposite side stays fixed and stops the moving one: an item from 10 to 30 whose left
    // side is dragged by 25 gets 29, not 35.
    if (m_lados & Izquierda)
        lugar.setLeft(qMin(lugar.left() + m_desplazamiento.x(), lugar.right() - minimo));
    if (m_lados & Derecha)
        lugar.setRight(qMax(lugar.right() + m_desplazamiento.x(), lugar.left() + minimo));
    if (m_lados & Arriba)
        lugar.setTop(qMin(lugar.top() + m_desplazamiento.y(), lugar.bottom() - minimo));
    if (m_lados & Abajo)
        lugar.setBottom(qMax(lugar.bottom() + m_desplazamiento.y(), lugar.top() + minimo));
    return lugar;
}

// Uses the rectangle of the definition, without the shift of a running gesture. A path that is
// neither a band nor an item on the page gives an empty rectangle.
QRect ZCNCReportLienzo::GetLugar(const Camino& camino) const
{
    for (const Banda& banda : m_bandas) {
        if (banda.banda.camino == camino)
            return mapFromScene(banda.lugar).boundingRect();
        for (const Item& item : banda.items)
            if (item.camino == camino)
                return mapFromScene(item.def->lugar.translated(banda.lugar.topLeft())).boundingRect();
    }
    return {};
}

#include "moc_ZCNCReportLienzo.cpp"
