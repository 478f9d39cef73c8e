/*
 * Gives widgets a flat look on top of Qt's Fusion style, with colours that are mostly mixed from
 * the palette of the option. Each override picks out the elements it knows in a switch or by
 * comparison and leaves the others to QProxyStyle. Measuring, placing and drawing depend on one
 * another: sizeFromContents reserves the room that subControlRect and subElementRect divide up,
 * and drawComplexControl paints into those same places, which are also where the mouse is tested.
 * The three overrides that draw save the painter at the start and restore it at the end, so their
 * cases may leave pen, brush and hints changed but must leave with break.
 */
#include "basegui/drawing/ZCEstilo.h"

#include "basegui/drawing/Lineas.h"
#include "basegui/drawing/ZCIconos.h"
#include "basegui/drawing/ZCTonos.h"

#include <QAbstractItemView>
#include <QAbstractScrollArea>
#include <QAbstractSpinBox>
#include <QComboBox>
#include <QGroupBox>
#include <QLineEdit>
#include <QPainter>
#include <QPushButton>
#include <QStyleFactory>
#include <QStyleOption>
#include <QToolBox>
#include <QTreeView>

using ZCTonos::Mezcla;

namespace {
// Outlines drawn further inside use one less, so that their corners follow the outer curve.
const qreal g_radio = 4;
// Used both for reserving the width and for placing the arrows. Were the two to differ, the text
// would run under the arrows or leave a gap.
const int g_anchoFlechas = 20;
const int g_sangria = 4;       // between the border of a field and its text
const int g_sangriaTitulo = 3; // so that column titles stand where the texts of the cells do

// A pen of width 1 covers half a dot on each side of its path. Moved in by half a dot it fills
// exactly one row: a rectangle of 10 x 10 gets a path from 0.5 to 9.5 and lines on the dots 0 and
// 9.
QRectF Borde(const QRect& rect) { return QRectF(rect).adjusted(0.5, 0.5, -0.5, -0.5); }

// After this, a colour asked for without a group comes from the active or the disabled one. A
// window in the background thus looks like the one in front; whoever needs the inactive group has
// to name it or go to the palette of the option.
QPalette Paleta(const QStyleOption* opcion)
{
    QPalette paleta = opcion->palette;
    paleta.setCurrentColorGroup(opcion->state & QStyle::State_Enabled ? QPalette::Active : QPalette::Disabled);
    return paleta;
}

/// Height of a field or button with one line of text.
int AltoControl(const QStyleOption* opcion) { return opcion->fontMetrics.height() + 12; }

// Mixed from two colours of the palette instead of being fixed, so that borders follow a dark
// palette as well as a light one.
QColor ColorBorde(const QPalette& paleta)
{
    return Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::WindowText),
                  ZCTonos::EsOscura(paleta) ? 0.3 : 0.27);
}

/// Behind the titles of columns and of panels.
QColor ColorTitulo(const QPalette& paleta)
{
    return Mezcla(paleta.color(QPalette::Base), paleta.color(QPalette::Window), 0.8);
}

// The order of the questions matters: a pressed button is usually under the mouse too, and has to
// look pressed. A disabled one does not react to the mouse and falls through to the normal colour.
QColor ColorBoton(const QPalette& paleta, QStyle::State estado)
{
    const QColor boton = paleta.color(QPalette::Button);
    const bool oscura = ZCTonos::EsOscura(paleta);
    const QColor normal = Mezcla(boton, Qt::white, oscura ? 0.04 : 0.65);
    if (estado & (QStyle::State_Sunken | QStyle::State_On))
        return Mezcla(boton, paleta.color(QPalette::ButtonText), oscura ? 0.02 : 0.1);
    if ((estado & QStyle::State_MouseOver) && (estado & QStyle::State_Enabled))
        return oscura ? Mezcla(normal, Qt::white, 0.07) : Mezcla(normal, paleta.color(QPalette::Highlight), 0.07);
    return normal;
}

// The option may not carry the flag for a spin box, so the widget is asked as well. Without a
// widget the option alone decides.
bool SoloLectura(const QStyleOption* opcion, const QWidget* widget)
{
    if (opcion->state & QStyle::State_ReadOnly)
        return true;
    const auto* spin = qobject_cast<const QAbstractSpinBox*>(widget);
    return spin && spin->isReadOnly();
}

/// What is written does not make a value yet.
bool Erroneo(const QWidget* widget)
{
    // A spin box judges its own text. A line edit is also let off while its text equals its
    // property vacio; where that property is not set, this is the empty text, so a field that has
    // been left empty is not marked even if its validator refuses it.
    if (const auto* spin = qobject_cast<const QAbstractSpinBox*>(widget))
        return !spin->hasAcceptableInput();
    // What an input mask leaves of nothing is no text.
    if (const auto* lineEdit = qobject_cast<const QLineEdit*>(widget))
        return !lineEdit->hasAcceptableInput() && lineEdit->text() != lineEdit->property("vacio").toString();
    // Other widgets can report through a property of this name. Without the property, or without a
    // widget, the variant is invalid and nothing is marked.
    const QVariant aceptable = widget ? widget->property("acceptableInput") : QVariant();
    return aceptable.isValid() && !aceptable.toBool();
}

// The class is asked for by its name, so its header is not needed here; classes derived from it
// count too. The direct parent alone is looked at.
bool EsDeBrowser(const QWidget* widget)
{
    return widget && widget->parentWidget() && widget->parentWidget()->inherits("ZAbstractBrowser");
}

/// Of the text that is written in a cell, which stands where the cell has it.
bool EstaEnCelda(const QWidget* widget)
{
    // An editor is a child of the viewport, whose parent is the view. For a line edit put straight
    // into a cell, editor is the viewport and vista the view. For the line edit of a spin box,
    // editor is the spin box, vista the viewport, and the view is one step further, which the
    // second test finds.
    const QWidget* editor = widget ? widget->parentWidget() : nullptr;
    if (!editor || qobject_cast<const QComboBox*>(editor))
        return false;
    const QWidget* vista = editor->parentWidget();
    return qobject_cast<const QAbstractItemView*>(vista) ||
           (vista && qobject_cast<const QAbstractItemView*>(vista->parentWidget()));
}

/// The sides at which a widget lies against the frame of one around it.
Qt::Edges JuntoAMarco(const QWidget* widget)
{
    // Starts with all four sides and strikes out, on the way outwards, those that do not coincide
    // with the side of the parent. The widget must not be null. A side counts only if it touches
    // at each level up to the first ancestor that draws a frame.
    Qt::Edges juntos = Qt::TopEdge | Qt::BottomEdge | Qt::LeftEdge | Qt::RightEdge;
    QRect lugar = widget->rect();
    // Ends early once no side is left, and at a window, whose parent does not surround it on the
    // screen.
    for (const QWidget* w = widget; juntos && !w->isWindow() && w->parentWidget(); w = w->parentWidget()) {
        // Brings the rectangle into the coordinates of the parent, with which it is compared next.
        // A table of 200 x 100 that fills a panel lying at (1, 1) in a frame is first at (0, 0) in
        // the panel and then at (1, 1) in the frame, where the contents of a frame one dot wide
        // begin.
        lugar.translate(w->pos());
        // A QFrame without a frame width, as a plain label is, counts like any other container and
        // the search goes on beyond it.
        const auto* marco = qobject_cast<const QFrame*>(w->parentWidget());
        const bool tiene = marco && marco->frameWidth() > 0;
        // Inside a frame the neighbour is its line, so the contents are compared; in other
        // containers it is their own border.
        const QRect dentro = tiene ? marco->contentsRect() : w->parentWidget()->rect();
        juntos.setFlag(Qt::TopEdge, juntos & Qt::TopEdge && lugar.top() == dentro.top());
        juntos.setFlag(Qt::BottomEdge, juntos & Qt::BottomEdge && lugar.bottom() == dentro.bottom());
        juntos.setFlag(Qt::LeftEdge, juntos & Qt::LeftEdge && lugar.left() == dentro.left());
        juntos.setFlag(Qt::RightEdge, juntos & Qt::RightEdge && lugar.right() == dentro.right());
        if (tiene)
            return juntos;
    }
    // No frame was met on the way, so the widget needs its four lines itself.
    return {};
}

/// A frame within another shows no second line beside it.
void DibujaMarco(QPainter* painter, const QRect& rect, const QPalette& paleta, const QWidget* widget)
{
    const Qt::Edges juntos = JuntoAMarco(widget);
    // A side that lies against an outer frame is not left out but painted in the colour of the
    // ground, since the line one dot further out is already there.
    const auto linea = [&](Qt::Edge lado, const QPoint& desde, const QPoint& hasta) {
        PintaLinea(painter, desde, hasta, juntos & lado ? paleta.color(QPalette::Base) : ColorBorde(paleta));
    };
    // The first round paints the sides that touch, the second the visible ones. If only the top
    // touches, its line in the ground colour goes first and the left and right lines then cover
    // its two ends, so they reach up to the outer frame without a gap.
    for (const bool ajenas : {true, false}) { // corners belong to the lines that are seen
        if (bool(juntos & Qt::TopEdge) == ajenas)
            linea(Qt::TopEdge, rect.topLeft(), rect.topRight());
        if (bool(juntos & Qt::BottomEdge) == ajenas)
            linea(Qt::BottomEdge, rect.bottomLeft(), rect.bottomRight());
        if (bool(juntos & Qt::LeftEdge) == ajenas)
            linea(Qt::LeftEdge, rect.topLeft(), rect.bottomLeft());
        if (bool(juntos & Qt::RightEdge) == ajenas)
            linea(Qt::RightEdge, rect.topRight(), rect.bottomRight());
    }
}

// The icon keeps the size lado whatever the rectangle measures; it is centred and may reach beyond
// a small one.
void Flecha(QPainter* painter, const QRect& rect, ZCIconos::EIcono icono, const QColor& color, int lado)
{
    QRectF cuadro(0, 0, lado, lado);
    cuadro.moveCenter(QRectF(rect).center());
    ZCIconos::Dibuja(painter, cuadro, icono, color);
}
/// Where something can be taken hold of: a row of dots, `deArriba` from top to bottom.
void Asidero(QPainter* painter, const QRect& rect, bool deArriba, const QPalette& paleta)
{
    // Pen, brush and hint stay changed afterwards, so whoever calls this has to have saved the
    // painter.
    painter->setRenderHint(QPainter::Antialiasing);
    painter->setPen(Qt::NoPen);
    painter->setBrush(Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::WindowText), 0.32));
    const QPointF centro = QRectF(rect).center();
    // Five dots of radius 1, at -8, -4, 0, 4 and 8 from the centre, along one axis.
    for (int i = -2; i <= 2; ++i)
        painter->drawEllipse(centro + (deArriba ? QPointF(0, 4 * i) : QPointF(4 * i, 0)), 1, 1);
}
} // namespace

// The proxy takes ownership of the style created here and asks it for what the overrides below do
// not answer.
ZCEstilo::ZCEstilo() : QProxyStyle(QStyleFactory::create(QStringLiteral("Fusion")))
{
    // Code that asks for the object name of the style finds that of its base.
    setObjectName(QStringLiteral("fusion"));
}

QPalette ZCEstilo::standardPalette() const
{
    const QColor texto(31, 35, 40);
    const QColor tenue(138, 145, 153);
    // From these two, the colours of buttons and of windows, Qt derives the remaining roles; the
    // lines below replace those that matter here.
    QPalette paleta(QColor(236, 238, 241), QColor(243, 244, 246));
    paleta.setColor(QPalette::Base, Qt::white);
    paleta.setColor(QPalette::AlternateBase, QColor(247, 248, 250));
    paleta.setColor(QPalette::ToolTipBase, QColor(43, 53, 64));
    paleta.setColor(QPalette::ToolTipText, Qt::white);
    paleta.setColor(QPalette::PlaceholderText, tenue);
    paleta.setColor(QPalette::Highlight, QColor(42, 120, 190));
    paleta.setColor(QPalette::HighlightedText, Qt::white);
    paleta.setColor(QPalette::Link, QColor(32, 100, 170));
    // Setting a role without a group writes it in all groups, so the disabled colour has to come
    // second. In the other order it would be overwritten with that of normal text.
    for (const auto role : {QPalette::WindowText, QPalette::Text, QPalette::ButtonText}) {
        paleta.setColor(role, texto);
        paleta.setColor(QPalette::Disabled, role, tenue);
    }
    // These too must follow the general colours for Base and Highlight set above.
    paleta.setColor(QPalette::Disabled, QPalette::Base, QColor(247, 248, 250));
    paleta.setColor(QPalette::Disabled, QPalette::Highlight, QColor(196, 202, 209));
    return paleta;
}

QIcon ZCEstilo::standardIcon(StandardPixmap dibujo, const QStyleOption* opcion, const QWidget* widget) const
{
    // Without a widget there is no palette to go by, so the colours of the icons come from that of
    // the style.
    const QPalette paleta = widget ? widget->palette() : standardPalette();
    switch (dibujo) {
    case SP_MessageBoxInformation: return ZCIconos::Get(ZCIconos::CajaInformacion, ZCTonos::Acento(paleta));
    case SP_MessageBoxQuestion: return ZCIconos::Get(ZCIconos::CajaPregunta, ZCTonos::Acento(paleta));
    case SP_MessageBoxWarning: return ZCIconos::Get(ZCIconos::CajaAviso, ZCTonos::Aviso(paleta));
    case SP_MessageBoxCritical: return ZCIconos::Get(ZCIconos::CajaError, ZCTonos::Error(paleta));
    case SP_DockWidgetCloseButton:
    case SP_TitleBarCloseButton: return ZCIconos::Get(ZCIconos::Cerrar);
    case SP_TitleBarNormalButton: return ZCIconos::Get(ZCIconos::Separar);
    default: return QProxyStyle::standardIcon(dibujo, opcion, widget);
    }
}

/// On the ground of a chosen row the colours of icons are lighter, so that a blue one is seen on blue. Photographs keep
/// theirs.
QPixmap ZCEstilo::generatedIconPixmap(QIcon::Mode modo, const QPixmap& pixmap, const QStyleOption* opcion) const
{
    // The limit is 32 logical units: at ratio 2 a pixmap 64 pixels wide is still lightened, a
    // wider one goes to the base. A null pixmap could not be painted on.
    if (modo != QIcon::Selected || pixmap.isNull() || pixmap.width() > 32 * pixmap.devicePixelRatio())
        return QProxyStyle::generatedIconPixmap(modo, pixmap, opcion);
    // With an opacity of 0.6 an opaque dot ends up with 60 percent of the text colour and 40
    // percent of its own, so an icon of several colours remains recognizable.
    QColor luz = opcion->palette.color(QPalette::HighlightedText);
    luz.setAlphaF(0.6);
    QPixmap clara = pixmap;
    QPainter painter(&clara);
    // This mode paints only where the icon already has dots and keeps their opacity. With the
    // usual one the transparent surroundings would become a coloured square.
    painter.setCompositionMode(QPainter::CompositionMode_SourceAtop);
    painter.fillRect(clara.rect(), luz);
    return clara;
}

/// A button is not told that the mouse has gone while its menu was open.
static bool RatonFuera(const QWidget* widget)
{
    // Compares the real position of the pointer instead of relying on the state in the option.
    // Without a widget the answer is no, and the state stands.
    return widget && !widget->rect().contains(widget->mapFromGlobal(QCursor::pos()));
}

void ZCEstilo::polish(QWidget* widget)
{
    // The base goes first, so that the settings below are not undone by it.
    QProxyStyle::polish(widget);
    // With this attribute Qt repaints the widget when the mouse enters or leaves. The border
    // colours for State_MouseOver would otherwise appear only at some later repaint.
    if (qobject_cast<QAbstractSpinBox*>(widget) || qobject_cast<QComboBox*>(widget) || qobject_cast<QLineEdit*>(widget))
        widget->setAttribute(Qt::WA_Hover);
    // Its pages lie on the window, not on a large button.
    if (qobject_cast<QToolBox*>(widget) && widget->backgroundRole() == QPalette::Button)
        widget->setBackgroundRole(QPalette::Window);
}

void ZCEstilo::DibujaCampo(QPainter* painter, const QRect& rect, const QStyleOption* opcion, const QWidget* widget,
                           bool marco) const
{
    const QPalette paleta = Paleta(opcion);
    // Fields that cannot be written in get a ground nearer to that of the window. This holds for
    // disabled and for read-only ones alike, with or without a frame.
    QColor fondo = paleta.color(QPalette::Base);
    if (!(opcion->state & State_Enabled) || SoloLectura(opcion, widget))
        fondo = Mezcla(fondo, paleta.color(QPalette::Window), 0.75);
    // Without a frame the field fills its rectangle up to the edges, with no rounded corners that
    // would show what lies behind. An error still has to be seen, so it gets a rectangle of its
    // own. Nothing has been changed on the painter yet, hence the plain return.
    if (!marco) {
        painter->fillRect(rect, fondo);
        if (Erroneo(widget))
            PintaRecuadro(painter, rect, ZCTonos::Error(paleta));
        return;
    }
    const bool foco = (opcion->state & State_HasFocus) && (opcion->state & State_Enabled);
    const bool erroneo = Erroneo(widget);
    // One colour wins, in this order: an error, the focus, the mouse. A wrong value thus stays
    // marked while it is being typed.
    QColor borde = ColorBorde(paleta);
    if (erroneo)
        borde = ZCTonos::Error(paleta);
    else if (foco)
        borde = ZCTonos::Acento(paleta);
    else if ((opcion->state & State_MouseOver) && (opcion->state & State_Enabled))
        borde = Mezcla(borde, paleta.color(QPalette::WindowText), 0.3);
    painter->save();
    painter->setRenderHint(QPainter::Antialiasing);
    painter->setPen(QPen(borde, 1));
    painter->setBrush(fondo);
    painter->drawRoundedRect(Borde(rect), g_radio, g_radio);
    if (foco || erroneo) {
        // A second line inside, so that the field does not change its size.
        painter->setBrush(Qt::NoBrush);
        painter->drawRoundedRect(Borde(rect).adjusted(1, 1, -1, -1), g_radio - 1, g_radio - 1);
    }
    painter->restore();
}

/// The default button stands on the accent colour, unless it has an icon, whose colours need a ground of their own.
static bool EsPrincipal(const QStyleOptionButton* boton)
{
    // Asked twice, for the ground in PE_PanelButtonCommand and for the text in CE_PushButtonLabel.
    // Both must get the same answer, or the text made for the accent colour would stand on an
    // ordinary ground.
    return (boton->features & QStyleOptionButton::DefaultButton) && (boton->state & QStyle::State_Enabled) &&
           boton->icon.isNull();
}

void ZCEstilo::drawPrimitive(PrimitiveElement primitive, const QStyleOption* opcion, QPainter* painter,
                             const QWidget* widget) const
{
    const QPalette paleta = Paleta(opcion);
    const State estado = opcion->state;
    const QRect rect = opcion->rect;
    // Sets hint, pen and brush and does not put them back; the restore at the end of the method
    // does that for every case.
    const auto conSuavizado = [painter](const QPen& pen, const QBrush& brush) {
        painter->setRenderHint(QPainter::Antialiasing);
        painter->setPen(pen);
        painter->setBrush(brush);
    };
    // Cases must leave the switch with break. A return would skip the restore and leave the
    // painter with one saved state too many.
    painter->save();
    switch (primitive) {
    case PE_PanelLineEdit: {
        const auto* marco = qstyleoption_cast<const QStyleOptionFrame*>(opcion);
        // The line edit inside a spin box or a combo box draws nothing here, because
        // drawComplexControl has already drawn the field around it. A second ground would cover
        // part of that frame.
        const bool dentro = widget && (qobject_cast<QAbstractSpinBox*>(widget->parentWidget()) ||
                                       qobject_cast<QComboBox*>(widget->parentWidget()));
        // A browser draws the frame and the ground of the field that it holds.
        const bool conMarco = marco && marco->lineWidth > 0;
        // A line edit without a frame still gets its ground, for instance as an editor in a cell,
        // unless its parent is a browser.
        if (!dentro && (conMarco || !EsDeBrowser(widget)))
            DibujaCampo(painter, rect, opcion, widget, conMarco);
        break;
    }
    // The outline alone, without a ground: what is already painted inside must stay.
    case PE_FrameLineEdit:
        conSuavizado(estado & State_HasFocus ? ZCTonos::Acento(paleta) : ColorBorde(paleta), Qt::NoBrush);
        painter->drawRoundedRect(Borde(rect), g_radio, g_radio);
        break;
    case PE_Frame:
        // The casts give null for a null widget, so DibujaMarco is reached only with a real one,
        // as it requires.
        if (qobject_cast<const QAbstractScrollArea*>(widget) || qobject_cast<const QFrame*>(widget)) {
            DibujaMarco(painter, rect, paleta, widget);
            if (Erroneo(widget))
                PintaRecuadro(painter, rect, ZCTonos::Error(paleta));
        } else {
            QProxyStyle::drawPrimitive(primitive, opcion, painter, widget);
        }
        break;
    case PE_FrameFocusRect: {
        // On a marked row the accent would be that of the mark.
        const auto* foco = qstyleoption_cast<const QStyleOptionFocusRect*>(opcion);
        // Compared with the active and the inactive highlight, since a marked row may have either,
        // depending on whether its window is in front.
        const bool sobreMarca =
            foco && (foco->backgroundColor == paleta.color(QPalette::Active, QPalette::Highlight) ||
                     foco->backgroundColor == paleta.color(QPalette::Inactive, QPalette::Highlight));
        const QColor color = sobreMarca ? paleta.color(QPalette::HighlightedText) : ZCTonos::Acento(paleta);
        if (qobject_cast<const QTreeView*>(widget)) { // the frame of a field would invite to type
            // The cosmetic line of one dot is drawn without smoothing, so right and bottom are
            // taken back by one to stay inside the rectangle.
            painter->setPen(QPen(color, 1, Qt::DotLine));
            painter->drawRect(rect.adjusted(0, 0, -1, -1));
            break;
        }
        conSuavizado(color, Qt::NoBrush);
        painter->drawRoundedRect(Borde(rect), g_radio - 1, g_radio - 1);
        break;
    }
    case PE_PanelButtonCommand: {
        // An option of another type gives null here; the button then counts as neither flat nor
        // default and is drawn as an ordinary one.
        const auto* boton = qstyleoption_cast<const QStyleOptionButton*>(opcion);
        const bool plano = boton && (boton->features & QStyleOptionButton::Flat);
        // A default button that has an icon is not principal: it keeps the normal ground and shows
        // its role by an accent border. Without an icon the whole button is filled.
        const bool porDefecto =
            boton && (boton->features & QStyleOptionButton::DefaultButton) && (estado & State_Enabled);
        const bool principal = porDefecto && EsPrincipal(boton);
        // A flat button has no ground until it is under the mouse, pressed or checked.
        if (plano && !(estado & (State_MouseOver | State_Sunken | State_On)))
            break;
        const QColor acento = ZCTonos::Acento(paleta);
        if (principal) {
            // Pressed is asked before hovered, because both states are set while the mouse button
            // is held down over it.
            const QColor fondo = estado & State_Sunken      ? acento.darker(118)
                                 : estado & State_MouseOver ? acento.lighter(108)
                                                            : acento;
            conSuavizado(fondo.darker(112), fondo);
        } else {
            const QPen borde(porDefecto ? acento : ColorBorde(paleta));
            conSuavizado(plano ? QPen(Qt::NoPen) : borde, ColorBoton(paleta, estado));
        }
        painter->drawRoundedRect(Borde(rect), g_radio, g_radio);
        // On a filled button a ring in the accent colour would vanish, so it gets a colour mixed
        // with that of the text and lies two dots further in. On the others it lies on the border.
        if (estado & State_HasFocus && !plano) {
            conSuavizado(principal ? Mezcla(acento, ZCTonos::TextoSobre(acento), 0.75) : acento, Qt::NoBrush);
            painter->drawRoundedRect(
                Borde(rect).adjusted(principal ? 2 : 0, principal ? 2 : 0, principal ? -2 : 0, principal ? -2 : 0),
                g_radio - 1, g_radio - 1);
        }
        break;
    }
    case PE_PanelButtonTool: {
        // Tool buttons with auto-raise have no border, and no ground either as long as nothing
        // happens to them.
        const bool plano = estado & State_AutoRaise;
        const QColor texto = paleta.color(QPalette::ButtonText);
        QColor fondo = Qt::transparent;
        // Checked comes before pressed and hovered, so a button that is on does not change its
        // colour under the mouse. The last branch is for buttons with a border, which need a
        // ground even at rest.
        if (estado & State_On)
            fondo = Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::Highlight), 0.28);
        else if (estado & State_Sunken)
            fondo = Mezcla(paleta.color(QPalette::Window), texto, 0.18);
        else if ((estado & State_MouseOver) && (estado & State_Enabled) && !RatonFuera(widget))
            fondo = Mezcla(paleta.color(QPalette::Window), texto, 0.1);
        else if (!plano)
            fondo = ColorBoton(paleta, estado);
        conSuavizado(plano ? QPen(Qt::NoPen) : QPen(ColorBorde(paleta)), fondo);
        painter->drawRoundedRect(Borde(rect), g_radio, g_radio);
        break;
    }
    case PE_IndicatorCheckBox:
    case PE_IndicatorItemViewItemCheck:
    case PE_IndicatorRadioButton: {
        const bool radio = primitive == PE_IndicatorRadioButton;
        // A partly checked box counts as marked too, and so stands on the accent colour; which
        // sign it bears is decided further down.
        const bool marcado = estado & (State_On | State_NoChange);
        const QColor acento = ZCTonos::Acento(paleta);
        // One dot less leaves room for the half line on each side. In 16 x 16 the box is 15 wide
        // and goes from 0.5 to 15.5, so its line falls on whole dots.
        const qreal lado = qMin(rect.width(), rect.height()) - 1;
        QRectF cuadro(0, 0, lado, lado);
        cuadro.moveCenter(QRectF(rect).center());
        QColor borde =
            marcado ? acento.darker(108) : Mezcla(ColorBorde(paleta), paleta.color(QPalette::WindowText), 0.2);
        if ((estado & State_MouseOver) && (estado & State_Enabled))
            borde = acento;
        conSuavizado(borde,
                     marcado ? acento : paleta.color(estado & State_Enabled ? QPalette::Base : QPalette::Window));
        // With half the side as radius the rounded square becomes a circle, which serves for radio
        // buttons.
        painter->drawRoundedRect(cuadro, radio ? lado / 2 : 3, radio ? lado / 2 : 3);
        const QColor marca = ZCTonos::TextoSobre(acento);
        // The bar for the partly checked state leaves 3 at each side: in a box 15 wide it is 9
        // long and 2 high. A radio button in this state goes on to the next branch and gets its
        // dot.
        if (estado & State_NoChange && !radio) {
            painter->fillRect(QRectF(cuadro.left() + 3, cuadro.center().y() - 1, cuadro.width() - 6, 2), marca);
        } else if (marcado && radio) {
            conSuavizado(Qt::NoPen, marca);
            painter->drawEllipse(cuadro.center(), lado * 0.2, lado * 0.2);
        } else if (marcado) {
            conSuavizado(QPen(marca, lado * 0.13, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin), Qt::NoBrush);
            // Places the corners of the tick as fractions of the box, so that it grows with it. In
            // a box of 15 the first one, (0.24, 0.52), lies at (3.6, 7.8).
            const auto punto = [&cuadro](qreal x, qreal y) {
                return cuadro.topLeft() + QPointF(x * cuadro.width(), y * cuadro.height());
            };
            painter->drawPolyline(QPolygonF({punto(0.24, 0.52), punto(0.43, 0.71), punto(0.78, 0.31)}));
        }
        break;
    }
    case PE_PanelItemViewItem: {
        const auto* item = qstyleoption_cast<const QStyleOptionViewItem*>(opcion);
        // The item's own ground goes first; the mark of selection or of the mouse is then laid
        // over the whole of it.
        if (item && item->backgroundBrush.style() != Qt::NoBrush)
            painter->fillRect(rect, item->backgroundBrush);
        if (estado & State_Selected) {
            // The group is chosen by hand from the palette of the option. The local paleta knows
            // just active and disabled, and a selection in a view without focus would look like
            // one in use.
            const QPalette::ColorGroup grupo = !(estado & State_Enabled) ? QPalette::Disabled
                                               : estado & State_Active   ? QPalette::Active
                                                                         : QPalette::Inactive;
            painter->fillRect(rect, opcion->palette.color(grupo, QPalette::Highlight));
        } else if ((estado & State_MouseOver) && (estado & State_Enabled)) {
            painter->fillRect(rect, Mezcla(paleta.color(QPalette::Base), paleta.color(QPalette::Highlight), 0.1));
        }
        break;
    }
    case PE_IndicatorTabClose: {
        // The cross has no ground of its own until the mouse is on it or presses it.
        if (estado & (State_MouseOver | State_Sunken)) {
            conSuavizado(Qt::NoPen, Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::WindowText), 0.15));
            painter->drawRoundedRect(rect, g_radio, g_radio);
        }
        // On the current tab, or under the mouse, the cross is stronger; on the others it stays in
        // the background.
        const bool actual = estado & (State_Selected | State_MouseOver);
        conSuavizado(
            QPen(Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::WindowText), actual ? 0.8 : 0.45), 1.4,
                 Qt::SolidLine, Qt::RoundCap),
            Qt::NoBrush);
        const QPointF centro = QRectF(rect).center();
        // Half the side of the cross, so it is 7 wide and high whatever the size of the button.
        const double brazo = 3.5;
        painter->drawLine(centro - QPointF(brazo, brazo), centro + QPointF(brazo, brazo));
        painter->drawLine(centro + QPointF(brazo, -brazo), centro + QPointF(-brazo, brazo));
        break;
    }
    case PE_IndicatorBranch: {
        // Rows without children get nothing; connecting lines between the branches are not drawn
        // either.
        if (!(estado & State_Children))
            break;
        // The arrow takes the colour of marked text only where the selection also covers the area
        // of the branches. The style of the widget is asked, which need not be this object.
        // Elsewhere the arrow stands on the plain ground, where that colour could hardly be seen.
        const bool seleccion = (estado & State_Selected) && widget &&
                               widget->style()->styleHint(SH_ItemView_ShowDecorationSelected, opcion, widget);
        Flecha(painter, rect,
               estado & State_Open                    ? ZCIconos::Abajo
               : opcion->direction == Qt::RightToLeft ? ZCIconos::Izquierda
                                                      : ZCIconos::Derecha,
               seleccion ? paleta.color(QPalette::HighlightedText)
                         : Mezcla(paleta.color(QPalette::Text), paleta.color(QPalette::Base), 0.3),
               14);
        break;
    }
    case PE_IndicatorArrowDown:
    case PE_IndicatorArrowUp:
    case PE_IndicatorArrowLeft:
    case PE_IndicatorArrowRight:
        // The size follows the shorter side between 11 and 14: an area of 30 x 18 gives 14, one of
        // 12 x 20 gives 12, and one of 8 x 20 still 11.
        Flecha(painter, rect,
               primitive == PE_IndicatorArrowDown   ? ZCIconos::Abajo
               : primitive == PE_IndicatorArrowUp   ? ZCIconos::Arriba
               : primitive == PE_IndicatorArrowLeft ? ZCIconos::Izquierda
                                                    : ZCIconos::Derecha,
               Mezcla(paleta.color(QPalette::ButtonText), paleta.color(QPalette::Button), 0.2),
               qBound(11, qMin(rect.width(), rect.height()), 14));
        break;
    case PE_FrameTabBarBase: {
        const auto* base = qstyleoption_cast<const QStyleOptionTabBarBase*>(opcion);
        const QColor linea = ZCTonos::Linea(paleta);
        // The line lies on the side where the pages are: below tabs that stand on top, above those
        // at the bottom. An option of another type is treated as tabs on top.
        switch (base ? base->shape : QTabBar::RoundedNorth) {
        case QTabBar::RoundedSouth:
        case QTabBar::TriangularSouth: PintaLinea(painter, rect.topLeft(), rect.topRight(), linea); break;
        case QTabBar::RoundedWest:
        case QTabBar::TriangularWest: PintaLinea(painter, rect.topRight(), rect.bottomRight(), linea); break;
        case QTabBar::RoundedEast:
        case QTabBar::TriangularEast: PintaLinea(painter, rect.topLeft(), rect.bottomLeft(), linea); break;
        default: PintaLinea(painter, rect.bottomLeft(), rect.bottomRight(), linea);
        }
        break;
    }
    case PE_FrameTabWidget: PintaRecuadro(painter, rect, ZCTonos::Linea(paleta)); break;
    case PE_FrameGroupBox: {
        // A flat box has only the line below its title.
        const auto* marco = qstyleoption_cast<const QStyleOptionFrame*>(opcion);
        const auto* caja = qobject_cast<const QGroupBox*>(widget);
        // Without a group box to ask, a title is assumed. A checkable box needs the room even
        // without text, for its indicator.
        const bool titulo = !caja || caja->isCheckable() || !caja->title().isEmpty();
        // The frame begins 3 below the taller of indicator and text. With an indicator of 16 and a
        // font 14 high that is 19 below the top.
        const int altoTitulo =
            titulo ? qMax(pixelMetric(PM_ExclusiveIndicatorHeight, opcion, widget), opcion->fontMetrics.height()) : 0;
        const QRectF borde = Borde(rect.adjusted(0, altoTitulo + 3, 0, 0));
        conSuavizado(ZCTonos::Linea(paleta), Qt::NoBrush);
        if (marco && (marco->features & QStyleOptionFrame::Flat))
            painter->drawLine(borde.topLeft(), borde.topRight());
        else
            painter->drawRoundedRect(borde, g_radio, g_radio);
        break;
    }
    case PE_FrameStatusBarItem: break;
    // In a horizontal tool bar the dots of the handle run from top to bottom. For the separator of
    // docked windows in the next case the same flag leads to a row from left to right, hence the
    // negation there.
    case PE_IndicatorToolBarHandle: Asidero(painter, rect, estado & State_Horizontal, paleta); break;
    case PE_IndicatorDockWidgetResizeHandle: Asidero(painter, rect, !(estado & State_Horizontal), paleta); break;
    default: QProxyStyle::drawPrimitive(primitive, opcion, painter, widget);
    }
    painter->restore();
}

void ZCEstilo::DibujaPestana(const QStyleOptionTab* opcion, QPainter* painter) const
{
    const QPalette paleta = Paleta(opcion);
    const bool actual = opcion->state & State_Selected;
    // Becomes a stripe two dots thick on the side of the pages, the same side on which
    // PE_FrameTabBarBase draws its line. As QRect counts its last row, a bottom of top + 1 means
    // two rows.
    QRect raya = opcion->rect;
    switch (opcion->shape) {
    case QTabBar::RoundedSouth:
    case QTabBar::TriangularSouth: raya.setBottom(raya.top() + 1); break;
    case QTabBar::RoundedWest:
    case QTabBar::TriangularWest: raya.setLeft(raya.right() - 1); break;
    case QTabBar::RoundedEast:
    case QTabBar::TriangularEast: raya.setRight(raya.left() + 1); break;
    default: raya.setTop(raya.bottom() - 1);
    }
    // Tabs that are not current have no ground until the mouse is over them; the current one is
    // recognized by its stripe.
    if (!actual && (opcion->state & State_MouseOver) && (opcion->state & State_Enabled))
        painter->fillRect(opcion->rect, ZCTonos::Fondo(paleta));
    if (actual)
        painter->fillRect(raya, ZCTonos::Acento(paleta));
}

void ZCEstilo::drawControl(ControlElement control, const QStyleOption* opcion, QPainter* painter,
                           const QWidget* widget) const
{
    const QPalette paleta = Paleta(opcion);
    painter->save();
    switch (control) {
    case CE_PushButtonLabel: {
        const auto* opcionBoton = qstyleoption_cast<const QStyleOptionButton*>(opcion);
        if (opcionBoton && EsPrincipal(opcionBoton)) {
            // The option is constant, so a copy carries the changed text colour to the base.
            // Without it the text would keep the colour meant for an ordinary button on the accent
            // ground.
            QStyleOptionButton boton = *opcionBoton;
            boton.palette.setColor(QPalette::ButtonText, ZCTonos::TextoSobre(ZCTonos::Acento(paleta)));
            QProxyStyle::drawControl(control, &boton, painter, widget);
        } else {
            QProxyStyle::drawControl(control, opcion, painter, widget);
        }
        break;
    }
    case CE_ToolButtonLabel: {
        const auto* opcionBoton = qstyleoption_cast<const QStyleOptionToolButton*>(opcion);
        if (opcionBoton && opcionBoton->toolButtonStyle == Qt::ToolButtonTextBesideIcon &&
            !opcionBoton->icon.isNull()) {
            QStyleOptionToolButton boton = *opcionBoton;
            boton.text.prepend(QLatin1Char(' ')); // the button has room for it
            QProxyStyle::drawControl(control, &boton, painter, widget);
        } else {
            QProxyStyle::drawControl(control, opcion, painter, widget);
        }
        break;
    }
    // The handle of a horizontal splitter is an upright strip, so its dots run from top to bottom.
    case CE_Splitter: Asidero(painter, opcion->rect, opcion->state & State_Horizontal, paleta); break;
    case CE_ToolBar: {
        painter->fillRect(opcion->rect, paleta.window());
        const auto* barra = qstyleoption_cast<const QStyleOptionToolBar*>(opcion);
        const QRect& rect = opcion->rect;
        const QColor linea = ZCTonos::Linea(paleta);
        // One line, on the side that faces the middle of the window. A floating bar belongs to no
        // side and gets none.
        switch (barra ? barra->toolBarArea : Qt::NoToolBarArea) {
        case Qt::TopToolBarArea: PintaLinea(painter, rect.bottomLeft(), rect.bottomRight(), linea); break;
        case Qt::BottomToolBarArea: PintaLinea(painter, rect.topLeft(), rect.topRight(), linea); break;
        case Qt::LeftToolBarArea: PintaLinea(painter, rect.topRight(), rect.bottomRight(), linea); break;
        case Qt::RightToolBarArea: PintaLinea(painter, rect.topLeft(), rect.bottomLeft(), linea); break;
        default: break;
        }
        break;
    }
    case CE_TabBarTabShape:
        if (const auto* tab = qstyleoption_cast<const QStyleOptionTab*>(opcion))
            DibujaPestana(tab, painter);
        break;
    case CE_ToolBoxTabShape: {
        const bool actual = opcion->state & State_Selected;
        const bool raton = (opcion->state & State_MouseOver) && (opcion->state & State_Enabled);
        painter->fillRect(opcion->rect, Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::WindowText),
                                               raton ? 0.11 : 0.06));
        // A stripe 3 wide at the edge where reading begins. In a tab 200 wide it covers the
        // columns 0 to 2, or 197 to 199 when the layout runs from right to left.
        if (actual)
            painter->fillRect(visualRect(opcion->direction, opcion->rect,
                                         QRect(opcion->rect.topLeft(), QSize(3, opcion->rect.height()))),
                              ZCTonos::Acento(paleta));
        break;
    }
    case CE_ToolBoxTabLabel: {
        // The cast is not checked and the option is copied as a whole, so this element must come
        // with a QStyleOptionToolBox, as Qt's own tool box passes it.
        QStyleOptionToolBox etiqueta = *static_cast<const QStyleOptionToolBox*>(opcion);
        // Keeps the text clear of the stripe that CE_ToolBoxTabShape draws for the current page.
        etiqueta.rect.adjust(8, 0, -8, 0);
        QProxyStyle::drawControl(control, &etiqueta, painter, widget);
        break;
    }
    case CE_HeaderSection:
    case CE_HeaderEmptyArea: {
        painter->fillRect(opcion->rect, ColorTitulo(paleta));
        const QColor linea = ZCTonos::Linea(paleta);
        PintaLinea(painter, opcion->rect.bottomLeft(), opcion->rect.bottomRight(), linea);
        const auto* header = qstyleoption_cast<const QStyleOptionHeader*>(opcion);
        // The line between two titles is left out after the last one. It keeps 4 away from top and
        // bottom: in a header 24 high it runs from 4 to 19. An empty area whose option is no
        // header option gets just the line below.
        if (header && header->position != QStyleOptionHeader::End &&
            header->position != QStyleOptionHeader::OnlyOneSection)
            PintaLinea(painter, opcion->rect.topRight() + QPoint(0, 4), opcion->rect.bottomRight() - QPoint(0, 4),
                       linea);
        break;
    }
    case CE_HeaderLabel: {
        const auto* header = qstyleoption_cast<const QStyleOptionHeader*>(opcion);
        if (!header)
            break;
        QStyleOptionHeader titulo = *header;
        // sizeFromContents adds the same indentation twice to the width of a section; if one is
        // changed without the other, titles get cut or stand apart from the cells.
        titulo.rect.adjust(g_sangriaTitulo, 0, -g_sangriaTitulo, 0);
        QProxyStyle::drawControl(control, &titulo, painter, widget);
        break;
    }
    case CE_ProgressBarGroove:
        painter->setRenderHint(QPainter::Antialiasing);
        painter->setPen(ColorBorde(paleta));
        painter->setBrush(paleta.base());
        painter->drawRoundedRect(Borde(opcion->rect), g_radio, g_radio);
        break;
    case CE_ProgressBarContents: {
        const auto* barra = qstyleoption_cast<const QStyleOptionProgressBar*>(opcion);
        // Without a range there is no share to show, as in a bar that just says that something is
        // going on, so the base draws it. This also keeps the division below from having zero as
        // divisor.
        if (!barra || barra->maximum <= barra->minimum) {
            QProxyStyle::drawControl(control, opcion, painter, widget);
            break;
        }
        const bool horizontal = barra->orientation == Qt::Horizontal;
        // Calculated in double, since the difference of two large int values could overflow. The
        // bounds catch a progress outside the range. From 0 to 200, a progress of 50 gives 0.25,
        // and a bar 100 wide, less 2 at each side, fills 24 of its 96.
        const qreal parte =
            qBound(0.0, (double(barra->progress) - barra->minimum) / (double(barra->maximum) - barra->minimum), 1.0);
        QRectF lleno = QRectF(barra->rect).adjusted(2, 2, -2, -2);
        // An inverted bar in a layout from right to left runs from left to right again, as the two
        // turn each other round. The direction of the layout has no effect on vertical bars.
        const bool alReves = barra->invertedAppearance != (horizontal && barra->direction == Qt::RightToLeft);
        if (horizontal) {
            const qreal largo = lleno.width() * parte;
            lleno = QRectF(alReves ? lleno.right() - largo : lleno.left(), lleno.top(), largo, lleno.height());
        } else {
            const qreal largo = lleno.height() * parte;
            // Vertical bars grow upwards from the bottom unless they are inverted, because y
            // counts downwards.
            lleno = QRectF(lleno.left(), alReves ? lleno.top() : lleno.bottom() - largo, lleno.width(), largo);
        }
        painter->setRenderHint(QPainter::Antialiasing);
        painter->setPen(Qt::NoPen);
        painter->setBrush(ZCTonos::Acento(paleta));
        painter->drawRoundedRect(lleno, 2.5, 2.5);
        break;
    }
    case CE_MenuItem:
    case CE_MenuBarItem: {
        // The same as in the base, on a flat ground.
        const auto* opcionItem = qstyleoption_cast<const QStyleOptionMenuItem*>(opcion);
        // A separator without text is a line one dot high that keeps 6 away from both sides. One
        // with a text goes on to the base.
        if (opcionItem && opcionItem->menuItemType == QStyleOptionMenuItem::Separator && opcionItem->text.isEmpty()) {
            painter->fillRect(
                QRect(opcionItem->rect.left() + 6, opcionItem->rect.center().y(), opcionItem->rect.width() - 12, 1),
                ZCTonos::Linea(paleta));
            break;
        }
        // An entry of a menu is marked as soon as it is selected, a title in the menu bar only
        // when it is pressed as well. Entries that are disabled are never marked.
        if (opcionItem && (opcionItem->state & State_Selected) && (opcionItem->state & State_Enabled) &&
            (control == CE_MenuItem || (opcionItem->state & State_Sunken))) {
            painter->fillRect(opcionItem->rect, paleta.color(QPalette::Highlight));
            QStyleOptionMenuItem item = *opcionItem;
            // The ground is painted already. With these flags still set, the base would draw its
            // own mark over it.
            item.state &= ~(State_Selected | State_Sunken);
            // The text colour is set in three roles, so that it does not matter which of them the
            // base takes for an entry or a title.
            for (const auto role : {QPalette::Text, QPalette::WindowText, QPalette::ButtonText})
                item.palette.setColor(role, paleta.color(QPalette::HighlightedText));
            item.palette.setColor(QPalette::Window,
                                  paleta.color(QPalette::Highlight)); // the base's ground of a menu bar
            if (!item.icon.isNull()) {
                // As the selected state has been cleared, the base would take the icon in its
                // normal colours. It is therefore made here in Selected mode, which leads to
                // generatedIconPixmap for icons without a picture for that mode. The window handle
                // lets Qt choose the resolution of the right screen.
                const int lado = proxy()->pixelMetric(PM_SmallIconSize, opcion, widget);
                item.icon = QIcon(item.icon.pixmap(widget ? widget->window()->windowHandle() : nullptr,
                                                   QSize(lado, lado), QIcon::Selected));
            }
            QProxyStyle::drawControl(control, &item, painter, widget);
            break;
        }
        if (opcionItem) {
            // The base gives those that are disabled a ground of their own.
            QStyleOptionMenuItem item = *opcionItem;
            item.palette.setBrush(QPalette::Disabled, QPalette::Window,
                                  paleta.brush(QPalette::Active, QPalette::Window));
            QProxyStyle::drawControl(control, &item, painter, widget);
        }
        break;
    }
    default: QProxyStyle::drawControl(control, opcion, painter, widget);
    }
    painter->restore();
}

void ZCEstilo::DibujaBarraDesplazamiento(const QStyleOptionSlider* opcion, QPainter* painter,
                                         const QWidget* widget) const
{
    const QPalette paleta = Paleta(opcion);
    painter->fillRect(opcion->rect, Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::Base), 0.35));
    // With nothing to scroll the ground alone remains, without a handle that could not be moved.
    if (opcion->maximum <= opcion->minimum)
        return;
    // The place comes from subControlRect, so what is seen is also what can be taken hold of,
    // though it is drawn 3 smaller on each side. Of the width of 14 from PM_ScrollBarExtent 8
    // remain, and half of that makes the ends round.
    const QRectF mando =
        QRectF(proxy()->subControlRect(CC_ScrollBar, opcion, SC_ScrollBarSlider, widget)).adjusted(3, 3, -3, -3);
    const bool activo = opcion->activeSubControls & SC_ScrollBarSlider;
    // Strongest while the handle is dragged, weaker under the mouse and weakest at rest. Being
    // pressed elsewhere on the bar does not count.
    const qreal fuerza = activo && (opcion->state & State_Sunken) ? 0.6 : activo ? 0.48 : 0.32;
    painter->setRenderHint(QPainter::Antialiasing);
    painter->setPen(Qt::NoPen);
    painter->setBrush(Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::WindowText), fuerza));
    const qreal radio = qMin(mando.width(), mando.height()) / 2;
    painter->drawRoundedRect(mando, radio, radio);
}

void ZCEstilo::DibujaDeslizador(const QStyleOptionSlider* opcion, QPainter* painter, const QWidget* widget) const
{
    const QPalette paleta = Paleta(opcion);
    if (opcion->tickPosition != QSlider::NoTicks) {
        // The marks are left to the base. A copy of the option that names no other part keeps it
        // from drawing its own groove and handle as well.
        QStyleOptionSlider marcas = *opcion;
        marcas.subControls = SC_SliderTickmarks;
        QProxyStyle::drawComplexControl(CC_Slider, &marcas, painter, widget);
    }
    const bool horizontal = opcion->orientation == Qt::Horizontal;
    // subControlRect has no case for sliders, so both places come from the base and fit the marks
    // that it has drawn.
    const QRectF mando = proxy()->subControlRect(CC_Slider, opcion, SC_SliderHandle, widget);
    const QRectF surco = proxy()->subControlRect(CC_Slider, opcion, SC_SliderGroove, widget);
    const QPointF centro = mando.center();
    const qreal radio = qMin(mando.width(), mando.height()) / 2 - 1;
    // The rail is 4 thick and goes through the centre of the handle rather than that of the
    // groove, so the two stay in line when marks push the handle to one side.
    QRectF carril = horizontal ? QRectF(surco.left() + 2, centro.y() - 2, surco.width() - 4, 4)
                               : QRectF(centro.x() - 2, surco.top() + 2, 4, surco.height() - 4);

    painter->setRenderHint(QPainter::Antialiasing);
    painter->setPen(Qt::NoPen);
    painter->setBrush(Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::WindowText), 0.22));
    // The rail is first drawn in its full length in the pale colour; afterwards it is cut at the
    // centre of the handle and drawn over in the accent colour.
    painter->drawRoundedRect(carril, 2, 2);
    // The part from the minimum to the handle.
    if (horizontal != opcion->upsideDown)
        horizontal ? carril.setRight(centro.x()) : carril.setBottom(centro.y());
    else
        horizontal ? carril.setLeft(centro.x()) : carril.setTop(centro.y());
    painter->setBrush(ZCTonos::Acento(paleta));
    painter->drawRoundedRect(carril, 2, 2);
    const bool foco = opcion->state & State_HasFocus;
    // Focus is shown by a thicker line round the handle. The handle is drawn last and so covers
    // the place where the two parts of the rail meet.
    painter->setPen(
        QPen(opcion->state & State_Enabled ? ZCTonos::Acento(paleta) : ColorBorde(paleta), foco ? 2.5 : 1.4));
    painter->setBrush(ZCTonos::EsOscura(paleta) ? paleta.color(QPalette::Button) : QColor(Qt::white));
    painter->drawEllipse(centro, radio, radio);
}

void ZCEstilo::drawComplexControl(ComplexControl control, const QStyleOptionComplex* opcion, QPainter* painter,
                                  const QWidget* widget) const
{
    const QPalette paleta = Paleta(opcion);
    painter->save();
    switch (control) {
    case CC_ScrollBar:
        // This cast and those in the other cases are unchecked: they rely on the option type that
        // Qt prescribes for each complex control.
        DibujaBarraDesplazamiento(static_cast<const QStyleOptionSlider*>(opcion), painter, widget);
        break;
    case CC_Slider: DibujaDeslizador(static_cast<const QStyleOptionSlider*>(opcion), painter, widget); break;
    case CC_SpinBox: {
        const auto* spin = static_cast<const QStyleOptionSpinBox*>(opcion);
        // The same rule as for line edits: without a frame the ground is still painted, except in
        // a browser, which paints it itself.
        if (spin->frame || !EsDeBrowser(widget))
            DibujaCampo(painter, spin->rect, spin, widget, spin->frame);
        if (spin->buttonSymbols == QAbstractSpinBox::NoButtons)
            break;
        const bool masMenos = spin->buttonSymbols == QAbstractSpinBox::PlusMinus;
        // Draws one of the two buttons in the place that subControlRect gives for it, which is
        // also where a click counts.
        const auto boton = [&](SubControl sub, bool puede, ZCIconos::EIcono icono) {
            const QRect rect = proxy()->subControlRect(CC_SpinBox, spin, sub, widget);
            // A button that cannot step, because the value is at its limit, does not light up
            // under the mouse; its sign is also drawn fainter below.
            const bool activo = puede && (spin->activeSubControls & sub) && (spin->state & State_MouseOver);
            if (activo) {
                painter->setRenderHint(QPainter::Antialiasing);
                painter->setPen(Qt::NoPen);
                painter->setBrush(Mezcla(paleta.color(QPalette::Base), paleta.color(QPalette::Text),
                                         spin->state & State_Sunken ? 0.2 : 0.1));
                painter->drawRoundedRect(QRectF(rect).adjusted(1, 0, 0, 0), 2, 2);
            }
            Flecha(painter, rect, icono,
                   Mezcla(paleta.color(QPalette::Text), paleta.color(QPalette::Base), puede ? 0.2 : 0.65),
                   masMenos ? 11 : 13);
        };
        boton(SC_SpinBoxUp, spin->stepEnabled & QAbstractSpinBox::StepUpEnabled,
              masMenos ? ZCIconos::Mas : ZCIconos::Arriba);
        boton(SC_SpinBoxDown, spin->stepEnabled & QAbstractSpinBox::StepDownEnabled,
              masMenos ? ZCIconos::Menos : ZCIconos::Abajo);
        break;
    }
    case CC_ComboBox: {
        const auto* combo = static_cast<const QStyleOptionComboBox*>(opcion);
        // A combo box that can be written in, or that has no frame, looks like a field. One that
        // merely offers a choice looks like a button.
        if (combo->editable || !combo->frame) {
            DibujaCampo(painter, combo->rect, combo, widget, combo->frame);
        } else {
            painter->setRenderHint(QPainter::Antialiasing);
            painter->setPen(combo->state & State_HasFocus ? ZCTonos::Acento(paleta) : ColorBorde(paleta));
            // State_On is taken out because ColorBoton would give the box the look of a pressed
            // button for it; State_Sunken still does so.
            painter->setBrush(ColorBoton(paleta, combo->state & ~State_On));
            painter->drawRoundedRect(Borde(combo->rect), g_radio, g_radio);
            if (combo->state & State_HasFocus) {
                painter->setBrush(Qt::NoBrush);
                painter->drawRoundedRect(Borde(combo->rect).adjusted(1, 1, -1, -1), g_radio - 1, g_radio - 1);
            }
        }
        Flecha(painter, proxy()->subControlRect(CC_ComboBox, combo, SC_ComboBoxArrow, widget), ZCIconos::Abajo,
               Mezcla(paleta.color(QPalette::ButtonText), paleta.color(QPalette::Button), 0.2), 15);
        break;
    }
    case CC_TitleBar: {
        const auto* barra = static_cast<const QStyleOptionTitleBar*>(opcion);
        if (barra->titleBarFlags & Qt::WindowSystemMenuHint) { // with buttons
            QProxyStyle::drawComplexControl(control, opcion, painter, widget);
            break;
        }
        // A title without buttons is drawn here: the active one on the highlight, another on the
        // ground of column titles. The colour of the text has to follow the same distinction.
        const bool activa = barra->state & State_Active;
        painter->fillRect(barra->rect, activa ? paleta.color(QPalette::Highlight) : ColorTitulo(paleta));
        const QRect rect = proxy()->subControlRect(CC_TitleBar, barra, SC_TitleBarLabel, widget);
        // A title that is too long ends in an ellipsis instead of being cut at both sides, as
        // centred text would be.
        const QString texto = painter->fontMetrics().elidedText(barra->text, Qt::ElideRight, rect.width());
        painter->setPen(paleta.color(activa ? QPalette::HighlightedText : QPalette::ButtonText));
        painter->drawText(rect, Qt::AlignCenter | Qt::TextSingleLine, texto);
        break;
    }
    default: QProxyStyle::drawComplexControl(control, opcion, painter, widget);
    }
    painter->restore();
}

QRect ZCEstilo::subControlRect(ComplexControl control, const QStyleOptionComplex* opcion, SubControl sub,
                               const QWidget* widget) const
{
    const QRect rect = opcion->rect;
    if (control == CC_SpinBox) {
        const auto* spin = static_cast<const QStyleOptionSpinBox*>(opcion);
        const int marco = spin->frame ? 2 : 0;
        const int anchoFlechas = spin->buttonSymbols == QAbstractSpinBox::NoButtons ? 0 : g_anchoFlechas;
        const QRect interior = rect.adjusted(marco, marco, -marco, -marco);
        // QRect::right() is the last column itself, hence the + 1. In a framed box of 100 x 28 the
        // inside goes from 2 to 97 and the arrows begin at 78, 20 wide and 24 high. The edit field
        // then covers 4 to 77 and ends where they begin.
        const QRect flechas(interior.right() + 1 - anchoFlechas, interior.top(), anchoFlechas, interior.height());
        QRect parte = rect;
        // The halves divide an odd height without gap or overlap: of 25, the upper button gets 13
        // and the lower one 12, beginning 13 further down.
        if (sub == SC_SpinBoxUp)
            parte = flechas.adjusted(0, 0, 0, -flechas.height() / 2);
        else if (sub == SC_SpinBoxDown)
            parte = flechas.adjusted(0, flechas.height() - flechas.height() / 2, 0, 0);
        else if (sub == SC_SpinBoxEditField)
            parte = interior.adjusted(spin->frame ? g_sangria - 2 : 0, 0,
                                      -qMax(anchoFlechas, spin->frame ? g_sangria - 2 : 0), 0);
        // Places are worked out for a layout from left to right and mirrored here for the other
        // direction, arrows and text alike.
        return visualRect(spin->direction, rect, parte);
    }
    if (control == CC_ComboBox) {
        const auto* combo = static_cast<const QStyleOptionComboBox*>(opcion);
        const int marco = combo->frame ? 2 : 0;
        // The figures for arrow and text belong together. In a framed box 120 wide the text goes
        // from 6 to 95 and the arrow from 96 to 117. If one is changed, the other has to follow,
        // or the text gets under the arrow.
        QRect parte = rect;
        if (sub == SC_ComboBoxArrow)
            parte = QRect(rect.right() - 23, rect.top(), 22, rect.height());
        else if (sub == SC_ComboBoxEditField)
            parte = rect.adjusted(marco + g_sangria, marco, -24, -marco);
        // The list that opens is as wide as the box and needs no mirroring.
        return sub == SC_ComboBoxListBoxPopup ? rect : visualRect(combo->direction, rect, parte);
    }
    if (control == CC_ScrollBar) {
        // No buttons at the ends: the whole length is the way of the handle.
        const auto* barra = static_cast<const QStyleOptionSlider*>(opcion);
        const bool horizontal = barra->orientation == Qt::Horizontal;
        const int largo = horizontal ? rect.width() : rect.height();
        // In 64 bits, as the distance between the smallest and the largest int does not fit into
        // an int.
        const qint64 rango = qint64(barra->maximum) - barra->minimum;
        int mando = largo;
        // The handle has the share that a page has of the whole: a range of 300 with a page of 100
        // on a length of 200 gives 100 * 200 / 400 = 50. It stays at least 28 long so that it can
        // be gripped, or as long as the bar where that is shorter. Without a range it fills the
        // bar.
        if (rango > 0)
            mando = qBound(qMin(28, largo), int(qint64(barra->pageStep) * largo / (rango + barra->pageStep)), largo);
        // The handle can travel the length less its own. In that example this is 150, so position
        // 150 of 300 starts it at 75 and it covers 75 up to 125; the areas before and after it are
        // the ones that scroll by pages.
        const int inicio = sliderPositionFromValue(barra->minimum, barra->maximum, barra->sliderPosition, largo - mando,
                                                   barra->upsideDown);
        // Turns a stretch along the bar into a rectangle for either orientation; hasta is no
        // longer part of it, so neighbouring stretches share their limit without overlapping.
        const auto parte = [&](int desde, int hasta) {
            return horizontal ? QRect(rect.x() + desde, rect.y(), hasta - desde, rect.height())
                              : QRect(rect.x(), rect.y() + desde, rect.width(), hasta - desde);
        };
        QRect resultado;
        switch (sub) {
        case SC_ScrollBarGroove: resultado = rect; break;
        case SC_ScrollBarSlider: resultado = parte(inicio, inicio + mando); break;
        case SC_ScrollBarSubPage: resultado = parte(0, inicio); break;
        case SC_ScrollBarAddPage: resultado = parte(inicio + mando, largo); break;
        // The line buttons and other parts get an empty rectangle, so they can be neither seen nor
        // hit.
        default: return QRect();
        }
        // Mirrors a horizontal bar. A vertical one is not affected, since its parts take the whole
        // width.
        return visualRect(barra->direction, rect, resultado);
    }
    return QProxyStyle::subControlRect(control, opcion, sub, widget);
}

QRect ZCEstilo::subElementRect(SubElement elemento, const QStyleOption* opcion, const QWidget* widget) const
{
    QRect rect = QProxyStyle::subElementRect(elemento, opcion, widget);
    if (elemento == SE_LineEditContents) {
        const auto* marco = qstyleoption_cast<const QStyleOptionFrame*>(opcion);
        // In a framed field the text moves in at both sides; sizeFromContents adds 2 * g_sangria
        // to the width for it. In a cell only the beginning moves, so that the text does not jump
        // sideways when editing starts.
        if (marco && marco->lineWidth > 0)
            rect.adjust(g_sangria - 1, 0, -(g_sangria - 1), 0);
        else if (EstaEnCelda(widget))
            rect.setLeft(rect.left() + g_sangria - 1);
    } else if (elemento == SE_ProgressBarLabel || elemento == SE_ProgressBarContents ||
               elemento == SE_ProgressBarGroove) {
        // Groove, filled part and label all take the whole rectangle, so the text stands over the
        // bar and not beside it.
        rect = opcion->rect;
    }
    return rect;
}

QSize ZCEstilo::sizeFromContents(ContentsType tipo, const QStyleOption* opcion, const QSize& size,
                                 const QWidget* widget) const
{
    QSize resultado = QProxyStyle::sizeFromContents(tipo, opcion, size, widget);
    // The cases below read the font metrics of the option, so without one the size from the base
    // has to do.
    if (!opcion)
        return resultado;
    switch (tipo) {
    case CT_LineEdit: {
        const auto* opcionMarco = qstyleoption_cast<const QStyleOptionFrame*>(opcion);
        // The minimum from AltoControl, the height of the font plus 12, is also used for spin
        // boxes, combo boxes and push buttons. Side by side with the same font they come out
        // equally high: 28 for a font of 16.
        if (opcionMarco && opcionMarco->lineWidth > 0)
            resultado = QSize(resultado.width() + 2 * g_sangria, qMax(resultado.height(), AltoControl(opcion)));
        break;
    }
    case CT_SpinBox: {
        const auto* spin = qstyleoption_cast<const QStyleOptionSpinBox*>(opcion);
        const bool marco = !spin || spin->frame;
        const int flechas = spin && spin->buttonSymbols == QAbstractSpinBox::NoButtons ? 0 : g_anchoFlechas;
        // Starts again from the bare contents instead of the size from the base, because the
        // arrows are placed differently here. Contents 60 wide in a framed box give 60 + 20 + 8 =
        // 88, of which subControlRect leaves 62 for the text.
        resultado = QSize(size.width() + flechas + (marco ? 2 * g_sangria : 0),
                          marco ? qMax(size.height() + 4, AltoControl(opcion)) : size.height());
        break;
    }
    case CT_ComboBox: resultado.setHeight(qMax(resultado.height(), AltoControl(opcion))); break;
    case CT_PushButton: {
        // Buttons with a short text get a common minimum width, so that a row of them looks even.
        // With characters 7 wide on average it is 91: a text of 50 gives 91, one of 100 gives 124.
        // A button without text, with an icon alone, keeps the width from the base.
        const int minimo = opcion->fontMetrics.averageCharWidth() * 13;
        const auto* boton = qstyleoption_cast<const QStyleOptionButton*>(opcion);
        const bool texto = boton && !boton->text.isEmpty();
        resultado = QSize(texto ? qMax(minimo, size.width() + 24) : resultado.width(),
                          qMax(resultado.height(), AltoControl(opcion)));
        break;
    }
    case CT_MenuItem: {
        const auto* item = qstyleoption_cast<const QStyleOptionMenuItem*>(opcion);
        // The same condition as in CE_MenuItem, where the line is drawn in the middle of these 9.
        if (item && item->menuItemType == QStyleOptionMenuItem::Separator && item->text.isEmpty())
            resultado.setHeight(9);
        else
            resultado.setHeight(qMax(resultado.height(), opcion->fontMetrics.height() + 8));
        break;
    }
    case CT_ItemViewItem: resultado.setHeight(qMax(resultado.height(), opcion->fontMetrics.height() + 6)); break;
    case CT_HeaderSection:
        // The added width is what CE_HeaderLabel takes away again on both sides of the title.
        resultado =
            QSize(resultado.width() + 2 * g_sangriaTitulo, qMax(resultado.height(), opcion->fontMetrics.height() + 10));
        break;
    // A fixed height that follows the font alone; what the base proposes is replaced even where it
    // is larger.
    case CT_ProgressBar: resultado.setHeight(opcion->fontMetrics.height() + 6); break;
    case CT_TabBarTab: resultado += QSize(8, 4); break;
    default: break;
    }
    return resultado;
}

int ZCEstilo::pixelMetric(PixelMetric metrica, const QStyleOption* opcion, const QWidget* widget) const
{
    switch (metrica) {
    // The drawn handle is 6 narrower than this. A smaller value here makes it thinner, and at 6
    // nothing of it would be left.
    case PM_ScrollBarExtent: return 14;
    // Check boxes and radio buttons share one size, so their texts line up. PE_FrameGroupBox
    // reckons with the same height for the top of its frame.
    case PM_IndicatorWidth:
    case PM_IndicatorHeight:
    case PM_ExclusiveIndicatorWidth:
    case PM_ExclusiveIndicatorHeight: return 16;
    case PM_ListViewIconSize: return 16;
    case PM_MessageBoxIconSize: return 40;
    case PM_FocusFrameHMargin: return 4;
    // The text of a button does not move when it is pressed; the change of colour shows it.
    case PM_ButtonShiftHorizontal:
    case PM_ButtonShiftVertical: return 0;
    // Matches the single line that DibujaMarco draws. Contents begin right behind it, which
    // JuntoAMarco depends on when it compares sides.
    case PM_DefaultFrameWidth: return 1;
    // Without shift and overlap the current tab has the same place as the others, so the stripe of
    // DibujaPestana is what marks it.
    case PM_TabBarTabShiftVertical:
    case PM_TabBarTabShiftHorizontal:
    case PM_TabBarTabOverlap: return 0;
    case PM_LayoutLeftMargin:
    case PM_LayoutRightMargin:
    case PM_LayoutTopMargin:
    case PM_LayoutBottomMargin: return 12;
    case PM_LayoutHorizontalSpacing:
    case PM_LayoutVerticalSpacing: return 8;
    default: return QProxyStyle::pixelMetric(metrica, opcion, widget);
    }
}

int ZCEstilo::styleHint(StyleHint hint, const QStyleOption* opcion, const QWidget* widget,
                        QStyleHintReturn* respuesta) const
{
    switch (hint) {
    // Disabled texts are shown by their paler colour alone, without the light shadow or the
    // pattern of older styles, and the standard buttons of dialogs come without icons.
    case SH_EtchDisabledText:
    case SH_DitherDisabledText:
    case SH_DialogButtonBox_ButtonsHaveIcons: return 0;
    // A click beside the handle moves by a page and does not make the handle jump to the mouse.
    case SH_ScrollBar_LeftClickAbsolutePosition: return 0;
    // The list opens as a drop-down list at the box, not as a menu laid over it with the current
    // entry under the mouse.
    case SH_ComboBox_Popup: return 0;
    case SH_ComboBox_AllowWheelScrolling:
    case SH_ItemView_ActivateItemOnSingleClick: return 0; // as ZCApplication has it for all styles
    default: return QProxyStyle::styleHint(hint, opcion, widget, respuesta);
    }
}
