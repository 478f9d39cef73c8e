/*
 * Draws a table of a diagram as a rounded box with picture and name, and keeps the lines that hang
 * on it in place. Lee() copies colours, font and position from the schema item and marks the
 * measurements as stale; Mide() takes them again when outlineRect() or GetTexto() next needs them.
 * The bounds, the shape and the painting all start from that one rectangle. Links are entered in
 * the lists of both their boxes, which is why adding and removing them goes through the methods
 * here.
 */
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"

#include "basegui/drawing/ZCDrawer.h"
#include "core/kinds/Dibujo.h"
#include "core/kinds/EsquemaItem.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/datamodel/schema/ZCEsquemaEnlace.h"
#include "devgui/datamodel/schema/ZCEsquemaProcesoItem.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QFontMetricsF>
#include <QGraphicsSceneMouseEvent>
#include <QPainter>
#include <QStyleOptionGraphicsItem>

ZCEsquemaTablaNode::ZCEsquemaTablaNode(ZCMapObjeto* pItem, bool bEditable) : m_pMOItem(pItem)
{
    Lee();
    setFlags(bEditable ? ItemIsMovable | ItemIsSelectable | ItemSendsGeometryChanges : ItemIsSelectable);
}

ZCEsquemaTablaNode::~ZCEsquemaTablaNode()
{
    // Links can't exist without both boxes and are deleted. Processes stay, so they must forget
    // this box, or they would keep a pointer to freed memory.
    RemoveAllEnlaces();
    for (ZCEsquemaProcesoItem* proceso : qAsConst(m_listProcesosSalida))
        proceso->m_pNodoOrigen = nullptr;
    for (ZCEsquemaProcesoItem* proceso : qAsConst(m_listProcesosEntrada))
        proceso->m_pNodoDestino = nullptr;
}

void ZCEsquemaTablaNode::Lee()
{
    // Only marks the measurements as stale; name, picture and size are read again on the next call
    // of Mide().
    m_medido = false;
    setPos(GetPointEsquemaItem(m_pMOItem));
    setZValue(GetZEsquemaItem(m_pMOItem));
    m_colorTexto = GetColorFuenteEsquemaItem(m_pMOItem).getColor();
    m_colorFondo = GetColorFondoEsquemaItem(m_pMOItem).getColor();
    m_colorLinea = GetColorLineaEsquemaItem(m_pMOItem).getColor();
    m_font = GetFuenteEsquemaItem(m_pMOItem).getFont();
    m_font.resolve(QFont::AllPropertiesResolved); // painted as it is measured, whatever the font of the window
    m_dGrosorLinea = GetGrosorLineaEsquemaItem(m_pMOItem);
}

void ZCEsquemaTablaNode::Reinit()
{
    // Qt has to hear of new bounds before they change, and Lee() already makes boundingRect() give
    // other values.
    prepareGeometryChange();
    Lee();
    updatePositionsFlechas();
    update();
}

ZCMapObjeto* ZCEsquemaTablaNode::GetTabla() const
{
    return m_pMOItem ? GetEstibador()->GetObjeto(moTabla, GetTablaEsquemaItem(m_pMOItem)) : nullptr;
}

QString ZCEsquemaTablaNode::GetTexto() const
{
    Mide();
    return m_texto;
}

void ZCEsquemaTablaNode::SetFont(const QFont& font)
{
    // The same order as in Reinit(): announce, drop the measurements, then move the ends of the
    // lines to the new outline.
    prepareGeometryChange();
    m_font = font;
    m_medido = false;
    update();
    updatePositionsFlechas();
}

void ZCEsquemaTablaNode::ChangeFont(const QFont& font)
{
    SetFont(font);
    EscribeItemEsquema(this, [&] { SetFuenteEsquemaItem(m_pMOItem, font); });
}

void ZCEsquemaTablaNode::ChangeColorTexto(QColor color)
{
    m_colorTexto = color;
    update();
    EscribeItemEsquema(this, [&] { SetColorFuenteEsquemaItem(m_pMOItem, color); });
}

void ZCEsquemaTablaNode::ChangeColorFondo(QColor color)
{
    m_colorFondo = color;
    update();
    EscribeItemEsquema(this, [&] { SetColorFondoEsquemaItem(m_pMOItem, color); });
}

// Lines

void ZCEsquemaTablaNode::updatePositionsFlechas()
{
    // A link from the table to itself stands in both lists and is simply placed twice.
    for (ZCEsquemaEnlace* enlace : qAsConst(m_listEnlacesSalida))
        enlace->updatePosition();
    for (ZCEsquemaEnlace* enlace : qAsConst(m_listEnlacesEntrada))
        enlace->updatePosition();
    for (ZCEsquemaProcesoItem* proceso : qAsConst(m_listProcesosSalida))
        proceso->updatePosition();
    for (ZCEsquemaProcesoItem* proceso : qAsConst(m_listProcesosEntrada))
        proceso->updatePosition();
}

ZCEsquemaEnlace* ZCEsquemaTablaNode::AddEnlace(int nTipo, ZCEsquemaTablaNode* pDestino)
{
    auto* enlace = new ZCEsquemaEnlace(nTipo, this, pDestino);
    // Both lists get the link, so whichever box goes first finds it and deletes it.
    m_listEnlacesSalida.append(enlace);
    pDestino->m_listEnlacesEntrada.append(enlace);
    return enlace;
}

ZCEsquemaEnlace* ZCEsquemaTablaNode::GetEnlace(int nTipo, ZCEsquemaTablaNode* pDestino) const
{
    for (ZCEsquemaEnlace* enlace : m_listEnlacesSalida)
        if (enlace->m_nTipo == nTipo && enlace->m_pNodoDestino == pDestino)
            return enlace;
    return nullptr;
}

void ZCEsquemaTablaNode::RemoveAllEnlaces()
{
    // Each takes itself out of the lists of both its tables.
    const QList<ZCEsquemaEnlace*> suyos = m_listEnlacesSalida;
    // Walks a copy, because each deleted link shortens the member list.
    qDeleteAll(suyos);
    // Copied only after the first round: a link of the table to itself stood in both lists and has
    // left this one by now. An earlier copy would delete it twice.
    const QList<ZCEsquemaEnlace*> ajenos = m_listEnlacesEntrada;
    qDeleteAll(ajenos);
}

QVariant ZCEsquemaTablaNode::itemChange(GraphicsItemChange cambio, const QVariant& valor)
{
    if (cambio == ItemPositionHasChanged)
        if (auto* escena = qobject_cast<ZCEsquemaScene*>(scene()))
            escena->SeHaMovido(this);
    return valor;
}

void ZCEsquemaTablaNode::mousePressEvent(QGraphicsSceneMouseEvent* suceso)
{
    // A right click on a box that isn't selected makes it the only one selected, so that the
    // context menu works on it. On a selected box the whole selection stays.
    if (suceso->button() == Qt::RightButton && !isSelected() && scene()) {
        scene()->clearSelection();
        setSelected(true);
    }
    QGraphicsItem::mousePressEvent(suceso);
}

// Painting

void ZCEsquemaTablaNode::Mide() const
{
    if (m_medido)
        return;
    m_medido = true;
    const ZCMapObjeto* tabla = GetTabla();
    m_texto = tabla ? tabla->GetNombre() : QString();
    m_icono = QPixmap();
    QRectF caja = QFontMetricsF(m_font).boundingRect(m_texto);
    // Without a picture of its own the box still reserves 16 across, the width of the table icon,
    // but no extra height.
    QSize dibujo(16, 0);
    const ZCMapObjeto* mo = m_pMOItem ? GetEstibador()->GetObjeto(moDibujo, GetDibujoEsquemaItem(m_pMOItem)) : nullptr;
    if (mo) {
        m_icono = QPixmap::fromImage(GetImagenDibujo(mo)->GetImage());
        dibujo = m_icono.size();
        const double falta = dibujo.height() - caja.height();
        if (falta > 0)
            caja.adjust(0, -falta / 2, 0, falta / 2);
    } else if (tabla) {
        m_icono = GetGestorRecursos()->GetIcono(moTabla).pixmap(16);
    }
    const int grosor = m_dGrosorLinea > 1 ? int(m_dGrosorLinea) / 2 : 0;
    // Room at each side for half the picture, 16 of margin and half the line. A text of 80 by 14
    // with no drawing and a line of 1 gives mx = 24 and my = 8, a box of 128 by 30. With a line of
    // 4 it is 132 by 34.
    const int mx = dibujo.width() / 2 + 16 + grosor, my = 8 + grosor;
    caja.adjust(-mx, -my, mx, my);
    // Font metrics give a rectangle around the base line of the text, so it has to be moved for
    // the origin to be the centre.
    caja.moveCenter(QPointF(0, 0));
    m_caja = caja;
}

QRectF ZCEsquemaTablaNode::outlineRect() const
{
    Mide();
    return m_caja;
}

// Qt::RelativeSize counts in percent of half the side, so the share must shrink as the box grows.
// A side of 120 gives 10 percent of 60 and a side of 40 gives 30 percent of 20, both a radius of
// 6. The lower limit of 1 avoids a division by zero.
int ZCEsquemaTablaNode::roundness(double size) { return 1200 / qMax(1, int(size)); }

QRectF ZCEsquemaTablaNode::boundingRect() const
{
    // Half the line lies outside the outline and must be within the bounds, or moving the box
    // would leave traces. A line of 4 adds 3 on all sides; a line of 3 adds 3.5 left and above,
    // and 2.5 right and below.
    const double p = m_dGrosorLinea > 1 ? m_dGrosorLinea * 0.5 + 1 : 1;
    const int m = int(m_dGrosorLinea) % 2;
    return outlineRect().adjusted(-p - m, -p - m, p, p);
}

QPainterPath ZCEsquemaTablaNode::shape() const
{
    // The same rounded form that paint() draws, so a click beside a corner misses the box.
    const QRectF caja = outlineRect();
    QPainterPath path;
    path.addRoundedRect(caja, roundness(caja.width()), roundness(caja.height()), Qt::RelativeSize);
    return path;
}

void ZCEsquemaTablaNode::paint(QPainter* painter, const QStyleOptionGraphicsItem* option, QWidget*)
{
    // This call also brings m_texto and m_icono up to date, which are used directly below.
    QRectF caja = outlineRect();
    QPen pluma(m_colorLinea, int(m_dGrosorLinea));
    if (option->state & QStyle::State_Selected) {
        pluma.setStyle(Qt::DotLine);
        if (m_dGrosorLinea < 2)
            pluma.setWidth(2);
    } else if (m_dGrosorLinea < 1) {
        // A line thinner than 1 shall not be seen. Its width becomes 0, which Qt still draws as a
        // hairline, so it takes the colour of the fill.
        pluma.setColor(m_colorFondo);
    }
    painter->save();
    painter->setPen(pluma);
    painter->setBrush(m_colorFondo);
    painter->drawRoundedRect(caja, roundness(caja.width()), roundness(caja.height()), Qt::RelativeSize);
    if (m_dGrosorLinea > 1)
        caja.setLeft(caja.left() + m_dGrosorLinea / 2);
    QRectF hueco = caja;
    int alineacion = Qt::AlignCenter;
    if (!m_icono.isNull()) {
        const QSizeF icono = QSizeF(m_icono.size()) / m_icono.devicePixelRatio();
        painter->drawPixmap(QPoint(int(caja.left() + 8), int(caja.top() + (caja.height() - icono.height()) / 2)),
                            m_icono);
        // The picture stands 8 from the left and keeps 8 to the text: with a width of 32 the text
        // begins 48 from the edge.
        hueco.setLeft(hueco.left() + icono.width() + 16);
        alineacion = Qt::AlignLeft | Qt::AlignVCenter;
    }
    if (m_bTablaInicio) {
        const QPixmap casa = GetGestorRecursos()->GetIcono(ZCGestorRecursos::a_web_home, 0).pixmap(16);
        const double ancho = casa.width() / casa.devicePixelRatio();
        painter->drawPixmap(QPoint(int(caja.right() - ancho - 4), int(caja.top() + 4)), casa);
    }
    painter->setPen(m_colorTexto);
    painter->setFont(m_font);
    painter->drawText(hueco, alineacion, m_texto);
    painter->restore();
}
