/*
 * Draws one card and keeps track of the arrows that touch it. An arrow is entered twice, as
 * leaving in one card and as arriving in the other, so whichever card moves can realign it through
 * itemChange(). The size of a card follows from its text, its fonts and the icon size set in the
 * scene; outlineRect() works it out, and bounds, shape and painting all start from there. The
 * lists do not own the arrows.
 */
#include "devgui/explorer/diagram/ZCSolucionProyectoNode.h"

#include "basegui/drawing/ZCDrawer.h"
#include "basegui/drawing/ZCTonos.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/explorer/diagram/ZCSolucionHerenciaArrow.h"
#include "devgui/explorer/diagram/ZCSolucionScene.h"

#include <QPainter>
#include <QStyleOptionGraphicsItem>
#include <QWidget>

ZCSolucionProyectoNode::ZCSolucionProyectoNode(ZCMapCaja* caja, bool shared)
    : m_caja(caja), m_shared(shared), m_pequena(QStringLiteral("Verdana"), 7)
{
    m_normal.setPointSize(10);
    m_negrita.setPointSize(10);
    m_negrita.setWeight(QFont::Bold);
    // Without ItemSendsGeometryChanges, itemChange() would not hear of a new position and the
    // arrows would stay behind.
    setFlags(ItemIsMovable | ItemIsSelectable | ItemSendsGeometryChanges);
    // Arrows have a Z value of 0, so cards are painted over them.
    setZValue(1000);
}

QString ZCSolucionProyectoNode::GetTexto() const
{
    QString texto;
    if (m_caja)
        m_caja->GetNombreAndVersion(texto);
    return texto;
}

int ZCSolucionProyectoNode::GetPixelsIcono() const
{
    // Outside a ZCSolucionScene, also before the card is added to one, size 2 counts, which is 64
    // pixels.
    const auto* escena = qobject_cast<const ZCSolucionScene*>(scene());
    return ZCSolucionScene::GetMedidas(escena ? escena->SizeIcono : 2).icono;
}

QString ZCSolucionProyectoNode::GetOcupante() const
{
    // Empty for a shared card or one without a box; paint() then writes nothing beside the icon.
    return m_caja && !m_shared ? m_caja->GetQuienBloquea() : QString();
}

// Arrows

ZCSolucionHerenciaArrow* ZCSolucionProyectoNode::AddHerenciaArrow(ZCSolucionProyectoNode* to)
{
    // The arrow is not in a scene yet. The caller adds it and then places it with
    // updatePosition(), as ResetAllEnlaces() does.
    auto* arrow = new ZCSolucionHerenciaArrow(this, to);
    m_salen.append(arrow);
    to->m_llegan.append(arrow);
    return arrow;
}

ZCSolucionHerenciaArrow* ZCSolucionProyectoNode::GetHerenciaArrow(ZCSolucionProyectoNode* to) const
{
    for (ZCSolucionHerenciaArrow* arrow : m_salen)
        if (arrow->GetEnd() == to)
            return arrow;
    return nullptr;
}

void ZCSolucionProyectoNode::RemoveHerenciaArrow(ZCSolucionProyectoNode* to)
{
    if (ZCSolucionHerenciaArrow* arrow = GetHerenciaArrow(to)) {
        // Both cards forget the arrow, but it is neither deleted nor taken out of the scene.
        m_salen.removeOne(arrow);
        to->m_llegan.removeAll(arrow);
    }
}

void ZCSolucionProyectoNode::RemoveAllHerenciaArrows()
{
    // The cards at the other ends still list these arrows, so this has to be done for all cards
    // together before the arrows are deleted.
    m_salen.clear();
    m_llegan.clear();
}

void ZCSolucionProyectoNode::updatePositionsArrows()
{
    for (ZCSolucionHerenciaArrow* arrow : qAsConst(m_salen))
        arrow->updatePosition();
    for (ZCSolucionHerenciaArrow* arrow : qAsConst(m_llegan))
        arrow->updatePosition();
}

QVariant ZCSolucionProyectoNode::itemChange(GraphicsItemChange cambio, const QVariant& valor)
{
    // This notice comes after the move, so the arrows already read the new position.
    if (cambio == ItemPositionHasChanged)
        updatePositionsArrows();
    return valor;
}

// Painting

QRectF ZCSolucionProyectoNode::outlineRect() const
{
    const int icono = GetPixelsIcono();
    // Measured in bold, the font of a selected card, so that selecting does not change the size.
    QRectF rect = QFontMetricsF(m_negrita).boundingRect(GetTexto());
    // However short the name is, there is room for the icon and about seven digits of small text
    // beside it.
    rect.setWidth(qMax(rect.width(), icono + QFontMetricsF(m_pequena).horizontalAdvance(QStringLiteral("1234567"))));
    // With a 64 pixel icon the height is that of the text plus 67, and the margins below add 6
    // more.
    rect.setHeight(rect.height() + icono + 3);
    rect.adjust(-10, -3, 10, 3);
    // Puts the centre at the origin. The arrows count on it, as they take pos() for the centre of
    // the card.
    rect.moveCenter(QPointF(0, 0));
    return rect;
}

QRectF ZCSolucionProyectoNode::boundingRect() const { return outlineRect().adjusted(-1, -1, 1, 1); }

QPainterPath ZCSolucionProyectoNode::shape() const
{
    QPainterPath path;
    path.addRect(outlineRect());
    return path;
}

QPixmap ZCSolucionProyectoNode::GetIcono(int lado) const
{
    if (!m_caja)
        return {};
    const ZCImagen* propio = m_caja->GetMainIco(lado);
    // An icon of the box's own goes before the one for its type.
    if (propio && !propio->isNull())
        return QPixmap::fromImage(propio->GetImage());
    const auto* escena = qobject_cast<const ZCSolucionScene*>(scene());
    const int tamano = escena ? escena->SizeIcono : 2;
    QString ruta;
    // The icon with locks is for cards outside the shared blocks, and only while the scene shows
    // locks.
    if (!m_shared && escena && escena->GetVerBloqueos())
        m_caja->GetNameMimeSourceCajaTipoConLocks(ruta, tamano);
    else
        m_caja->GetNameMimeSourceCajaTipo(ruta, tamano);
    // Larger than any icon of a list or toolbar: the finest that there is.
    QPixmap icono(ruta.replace(QLatin1String(".png"), QLatin1String("@2x.png")));
    // Qt gives an image from a file named @2x a pixel ratio of 2. Set back to 1, its size counts
    // in real pixels when paint() scales it.
    icono.setDevicePixelRatio(1);
    return icono;
}

void ZCSolucionProyectoNode::paint(QPainter* painter, const QStyleOptionGraphicsItem* option, QWidget* widget)
{
    // Paper is white whatever the desktop is.
    const bool oscura = widget && ZCTonos::EsOscura(widget->palette());
    const QColor texto = oscura ? widget->palette().color(QPalette::WindowText) : QColor(Qt::black);
    QRectF rect = outlineRect();
    int alineacion = Qt::AlignHCenter;
    painter->save();
    const int lado = GetPixelsIcono();
    const QPixmap icono = GetIcono(lado);
    if (!icono.isNull()) {
        const QString ocupante = GetOcupante();
        const QFontMetricsF medida(m_pequena);
        // Centres the icon: in a card 120 wide, a 64 pixel icon starts at 28. With an occupant it
        // moves left by 16 and the width of an M, say 8, and starts at 4, which leaves more room
        // for the name at its right.
        int x = int((rect.width() - lado) * 0.5);
        if (!ocupante.isEmpty())
            x = qMax(0, int(x - (lado / 4 + medida.horizontalAdvance(QLatin1Char('M')))));
        painter->drawPixmap(QPoint(int(rect.x() + x), int(rect.y() + 3)),
                            ZCDrawer::ScalePixmapHdpi(icono, QSize(lado, lado), Qt::KeepAspectRatio));
        if (!ocupante.isEmpty()) {
            QRectF donde = rect;
            donde.setLeft(rect.x() + x + lado + 1);
            // Puts the occupant's line level with the lower edge of the icon.
            donde.setTop(rect.y() + 3 + lado - medida.height());
            painter->setPen(texto);
            painter->setFont(m_pequena);
            painter->drawText(donde, Qt::AlignLeft, ocupante);
        }
        // The text gets what is left below the icon. Without an icon it keeps the whole card and
        // starts at its top.
        rect.setTop(rect.y() + 3 + lado + 3);
        alineacion = Qt::AlignCenter;
    }
    rect = QRectF(rect.x() + 3, rect.y(), rect.width() - 5, rect.height() - 3);
    const bool elegido = option->state & QStyle::State_Selected;
    // A selected card is filled with the text colour, so its text needs a colour that can be read
    // on that.
    if (elegido) {
        painter->setPen(texto);
        painter->setBrush(texto);
        painter->drawRects(&rect, 1);
    }
    painter->setPen(elegido ? ZCTonos::TextoSobre(texto) : texto);
    painter->setFont(elegido ? m_negrita : m_normal);
    painter->drawText(rect, alineacion, GetTexto());
    painter->restore();
}
