#include "basegui/drawing/ZCEstilo.h"

#include "basegui/drawing/ZCIconos.h"
#include "basegui/drawing/ZCTonos.h"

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

using ZCTonos::Mezcla;

namespace {
const qreal g_dRadio = 4;
const int g_nAnchoFlechas = 20;
const int g_nSangria = 4;       // between the border of a field and its text
const int g_nSangriaTitulo = 3; // so that column titles stand where the texts of the cells do

QRectF Borde(const QRect& rect) { return QRectF(rect).adjusted(0.5, 0.5, -0.5, -0.5); }

QPalette Paleta(const QStyleOption* pOpcion)
{
    QPalette paleta = pOpcion->palette;
    paleta.setCurrentColorGroup(pOpcion->state & QStyle::State_Enabled ? QPalette::Active : QPalette::Disabled);
    return paleta;
}

/// Height of a field or button with one line of text.
int AltoControl(const QStyleOption* pOpcion) { return pOpcion->fontMetrics.height() + 12; }

QColor ColorBorde(const QPalette& paleta)
{
    return Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::WindowText),
                  ZCTonos::EsOscura(paleta) ? 0.3 : 0.27);
}

QColor ColorBoton(const QPalette& paleta, QStyle::State estado)
{
    const QColor boton = paleta.color(QPalette::Button);
    const bool bOscura = ZCTonos::EsOscura(paleta);
    const QColor normal = Mezcla(boton, Qt::white, bOscura ? 0.04 : 0.65);
    if (estado & (QStyle::State_Sunken | QStyle::State_On))
        return Mezcla(boton, paleta.color(QPalette::ButtonText), bOscura ? 0.02 : 0.1);
    if ((estado & QStyle::State_MouseOver) && (estado & QStyle::State_Enabled))
        return bOscura ? Mezcla(normal, Qt::white, 0.07) : Mezcla(normal, paleta.color(QPalette::Highlight), 0.07);
    return normal;
}

bool SoloLectura(const QStyleOption* pOpcion, const QWidget* pWidget)
{
    if (pOpcion->state & QStyle::State_ReadOnly)
        return true;
    const auto* pSpin = qobject_cast<const QAbstractSpinBox*>(pWidget);
    return pSpin && pSpin->isReadOnly();
}

/// What is written does not make a value yet.
bool Erroneo(const QWidget* pWidget)
{
    if (const auto* pSpin = qobject_cast<const QAbstractSpinBox*>(pWidget))
        return !pSpin->hasAcceptableInput();
    const auto* pLineEdit = qobject_cast<const QLineEdit*>(pWidget);
    return pLineEdit && !pLineEdit->hasAcceptableInput() && !pLineEdit->text().isEmpty();
}

bool EsDeBrowser(const QWidget* pWidget)
{
    return pWidget && pWidget->parentWidget() && pWidget->parentWidget()->inherits("ZAbstractBrowser");
}

void Flecha(QPainter* pPainter, const QRect& rect, ZCIconos::EIcono icono, const QColor& color, int nLado)
{
    QRectF cuadro(0, 0, nLado, nLado);
    cuadro.moveCenter(QRectF(rect).center());
    ZCIconos::Dibuja(pPainter, cuadro, icono, color);
}
} // namespace

ZCEstilo::ZCEstilo() : QProxyStyle(QStyleFactory::create(QStringLiteral("Fusion")))
{
    setObjectName(QStringLiteral("fusion"));
}

QPalette ZCEstilo::standardPalette() const
{
    const QColor texto(31, 35, 40);
    const QColor tenue(138, 145, 153);
    QPalette paleta(QColor(236, 238, 241), QColor(243, 244, 246));
    paleta.setColor(QPalette::Base, Qt::white);
    paleta.setColor(QPalette::AlternateBase, QColor(247, 248, 250));
    paleta.setColor(QPalette::ToolTipBase, QColor(43, 53, 64));
    paleta.setColor(QPalette::ToolTipText, Qt::white);
    paleta.setColor(QPalette::PlaceholderText, tenue);
    paleta.setColor(QPalette::Highlight, QColor(42, 120, 190));
    paleta.setColor(QPalette::HighlightedText, Qt::white);
    paleta.setColor(QPalette::Link, QColor(32, 100, 170));
    for (const auto eRole : {QPalette::WindowText, QPalette::Text, QPalette::ButtonText}) {
        paleta.setColor(eRole, texto);
        paleta.setColor(QPalette::Disabled, eRole, tenue);
    }
    paleta.setColor(QPalette::Disabled, QPalette::Base, QColor(247, 248, 250));
    paleta.setColor(QPalette::Disabled, QPalette::Highlight, QColor(196, 202, 209));
    return paleta;
}

void ZCEstilo::polish(QWidget* pWidget)
{
    QProxyStyle::polish(pWidget);
    if (qobject_cast<QAbstractSpinBox*>(pWidget) || qobject_cast<QComboBox*>(pWidget) ||
        qobject_cast<QLineEdit*>(pWidget))
        pWidget->setAttribute(Qt::WA_Hover);
    // Its pages lie on the window, not on a large button.
    if (qobject_cast<QToolBox*>(pWidget) && pWidget->backgroundRole() == QPalette::Button)
        pWidget->setBackgroundRole(QPalette::Window);
}

void ZCEstilo::DibujaCampo(QPainter* pPainter, const QRect& rect, const QStyleOption* pOpcion, const QWidget* pWidget,
                           bool bMarco) const
{
    const QPalette paleta = Paleta(pOpcion);
    QColor fondo = paleta.color(QPalette::Base);
    if (!(pOpcion->state & State_Enabled) || SoloLectura(pOpcion, pWidget))
        fondo = Mezcla(fondo, paleta.color(QPalette::Window), 0.75);
    if (!bMarco) {
        pPainter->fillRect(rect, fondo);
        return;
    }
    const bool bFoco = (pOpcion->state & State_HasFocus) && (pOpcion->state & State_Enabled);
    const bool bErroneo = Erroneo(pWidget);
    QColor borde = ColorBorde(paleta);
    if (bErroneo)
        borde = ZCTonos::Error(paleta);
    else if (bFoco)
        borde = ZCTonos::Acento(paleta);
    else if ((pOpcion->state & State_MouseOver) && (pOpcion->state & State_Enabled))
        borde = Mezcla(borde, paleta.color(QPalette::WindowText), 0.3);
    pPainter->save();
    pPainter->setRenderHint(QPainter::Antialiasing);
    pPainter->setPen(QPen(borde, 1));
    pPainter->setBrush(fondo);
    pPainter->drawRoundedRect(Borde(rect), g_dRadio, g_dRadio);
    if (bFoco || bErroneo) {
        // A second line inside, so that the field does not change its size.
        pPainter->setBrush(Qt::NoBrush);
        pPainter->drawRoundedRect(Borde(rect).adjusted(1, 1, -1, -1), g_dRadio - 1, g_dRadio - 1);
    }
    pPainter->restore();
}

/// The default button stands on the accent colour, unless it has an icon, whose colours need a ground of their own.
static bool EsPrincipal(const QStyleOptionButton* pBoton)
{
    return (pBoton->features & QStyleOptionButton::DefaultButton) && (pBoton->state & QStyle::State_Enabled) &&
           pBoton->icon.isNull();
}

void ZCEstilo::drawPrimitive(PrimitiveElement ePrimitive, const QStyleOption* pOpcion, QPainter* pPainter,
                             const QWidget* pWidget) const
{
    const QPalette paleta = Paleta(pOpcion);
    const State estado = pOpcion->state;
    const QRect rect = pOpcion->rect;
    const auto conSuavizado = [pPainter](const QPen& pen, const QBrush& brush) {
        pPainter->setRenderHint(QPainter::Antialiasing);
        pPainter->setPen(pen);
        pPainter->setBrush(brush);
    };
    pPainter->save();
    switch (ePrimitive) {
    case PE_PanelLineEdit: {
        const auto* pMarco = qstyleoption_cast<const QStyleOptionFrame*>(pOpcion);
        const bool bDentro = pWidget && (qobject_cast<QAbstractSpinBox*>(pWidget->parentWidget()) ||
                                         qobject_cast<QComboBox*>(pWidget->parentWidget()));
        // A browser draws the frame and the ground of the field that it holds.
        const bool bConMarco = pMarco && pMarco->lineWidth > 0;
        if (!bDentro && (bConMarco || !EsDeBrowser(pWidget)))
            DibujaCampo(pPainter, rect, pOpcion, pWidget, bConMarco);
        break;
    }
    case PE_FrameLineEdit:
        conSuavizado(estado & State_HasFocus ? ZCTonos::Acento(paleta) : ColorBorde(paleta), Qt::NoBrush);
        pPainter->drawRoundedRect(Borde(rect), g_dRadio, g_dRadio);
        break;
    case PE_Frame:
        if (qobject_cast<const QAbstractScrollArea*>(pWidget) || qobject_cast<const QFrame*>(pWidget)) {
            pPainter->setPen(ColorBorde(paleta));
            pPainter->drawRect(rect.adjusted(0, 0, -1, -1));
        } else {
            QProxyStyle::drawPrimitive(ePrimitive, pOpcion, pPainter, pWidget);
        }
        break;
    case PE_FrameFocusRect:
        conSuavizado(ZCTonos::Acento(paleta), Qt::NoBrush);
        pPainter->drawRoundedRect(Borde(rect), g_dRadio - 1, g_dRadio - 1);
        break;
    case PE_PanelButtonCommand: {
        const auto* pBoton = qstyleoption_cast<const QStyleOptionButton*>(pOpcion);
        const bool bPlano = pBoton && (pBoton->features & QStyleOptionButton::Flat);
        const bool bPorDefecto =
            pBoton && (pBoton->features & QStyleOptionButton::DefaultButton) && (estado & State_Enabled);
        const bool bPrincipal = bPorDefecto && EsPrincipal(pBoton);
        if (bPlano && !(estado & (State_MouseOver | State_Sunken | State_On)))
            break;
        const QColor acento = ZCTonos::Acento(paleta);
        if (bPrincipal) {
            const QColor fondo = estado & State_Sunken      ? acento.darker(118)
                                 : estado & State_MouseOver ? acento.lighter(108)
                                                            : acento;
            conSuavizado(fondo.darker(112), fondo);
        } else {
            const QPen borde(bPorDefecto ? acento : ColorBorde(paleta));
            conSuavizado(bPlano ? QPen(Qt::NoPen) : borde, ColorBoton(paleta, estado));
        }
        pPainter->drawRoundedRect(Borde(rect), g_dRadio, g_dRadio);
        if (estado & State_HasFocus && !bPlano) {
            conSuavizado(bPrincipal ? Mezcla(acento, ZCTonos::TextoSobre(acento), 0.75) : acento, Qt::NoBrush);
            pPainter->drawRoundedRect(
                Borde(rect).adjusted(bPrincipal ? 2 : 0, bPrincipal ? 2 : 0, bPrincipal ? -2 : 0, bPrincipal ? -2 : 0),
                g_dRadio - 1, g_dRadio - 1);
        }
        break;
    }
    case PE_PanelButtonTool: {
        const bool bPlano = estado & State_AutoRaise;
        const QColor texto = paleta.color(QPalette::ButtonText);
        QColor fondo = Qt::transparent;
        if (estado & State_On)
            fondo = Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::Highlight), 0.28);
        else if (estado & State_Sunken)
            fondo = Mezcla(paleta.color(QPalette::Window), texto, 0.18);
        else if ((estado & State_MouseOver) && (estado & State_Enabled))
            fondo = Mezcla(paleta.color(QPalette::Window), texto, 0.1);
        else if (!bPlano)
            fondo = ColorBoton(paleta, estado);
        conSuavizado(bPlano ? QPen(Qt::NoPen) : QPen(ColorBorde(paleta)), fondo);
        pPainter->drawRoundedRect(Borde(rect), g_dRadio, g_dRadio);
        break;
    }
    case PE_IndicatorCheckBox:
    case PE_IndicatorItemViewItemCheck:
    case PE_IndicatorRadioButton: {
        const bool bRadio = ePrimitive == PE_IndicatorRadioButton;
        const bool bMarcado = estado & (State_On | State_NoChange);
        const QColor acento = ZCTonos::Acento(paleta);
        const qreal dLado = qMin(rect.width(), rect.height()) - 1;
        QRectF cuadro(0, 0, dLado, dLado);
        cuadro.moveCenter(QRectF(rect).center());
        QColor borde =
            bMarcado ? acento.darker(108) : Mezcla(ColorBorde(paleta), paleta.color(QPalette::WindowText), 0.2);
        if ((estado & State_MouseOver) && (estado & State_Enabled))
            borde = acento;
        conSuavizado(borde,
                     bMarcado ? acento : paleta.color(estado & State_Enabled ? QPalette::Base : QPalette::Window));
        pPainter->drawRoundedRect(cuadro, bRadio ? dLado / 2 : 3, bRadio ? dLado / 2 : 3);
        const QColor marca = ZCTonos::TextoSobre(acento);
        if (estado & State_NoChange && !bRadio) {
            pPainter->fillRect(QRectF(cuadro.left() + 3, cuadro.center().y() - 1, cuadro.width() - 6, 2), marca);
        } else if (bMarcado && bRadio) {
            conSuavizado(Qt::NoPen, marca);
            pPainter->drawEllipse(cuadro.center(), dLado * 0.2, dLado * 0.2);
        } else if (bMarcado) {
            conSuavizado(QPen(marca, dLado * 0.13, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin), Qt::NoBrush);
            const auto punto = [&cuadro](qreal x, qreal y) {
                return cuadro.topLeft() + QPointF(x * cuadro.width(), y * cuadro.height());
            };
            pPainter->drawPolyline(QPolygonF({punto(0.24, 0.52), punto(0.43, 0.71), punto(0.78, 0.31)}));
        }
        break;
    }
    case PE_PanelItemViewItem: {
        const auto* pItem = qstyleoption_cast<const QStyleOptionViewItem*>(pOpcion);
        if (pItem && pItem->backgroundBrush.style() != Qt::NoBrush)
            pPainter->fillRect(rect, pItem->backgroundBrush);
        if (estado & State_Selected) {
            const QPalette::ColorGroup eGrupo = !(estado & State_Enabled) ? QPalette::Disabled
                                                : estado & State_Active   ? QPalette::Active
                                                                          : QPalette::Inactive;
            pPainter->fillRect(rect, pOpcion->palette.color(eGrupo, QPalette::Highlight));
        } else if ((estado & State_MouseOver) && (estado & State_Enabled)) {
            pPainter->fillRect(rect, Mezcla(paleta.color(QPalette::Base), paleta.color(QPalette::Highlight), 0.1));
        }
        break;
    }
    case PE_IndicatorTabClose: {
        if (estado & (State_MouseOver | State_Sunken)) {
            conSuavizado(Qt::NoPen, Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::WindowText), 0.15));
            pPainter->drawRoundedRect(rect, g_dRadio, g_dRadio);
        }
        const bool bActual = estado & (State_Selected | State_MouseOver);
        conSuavizado(
            QPen(Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::WindowText), bActual ? 0.8 : 0.45), 1.4,
                 Qt::SolidLine, Qt::RoundCap),
            Qt::NoBrush);
        const QPointF centro = QRectF(rect).center();
        const double dBrazo = 3.5;
        pPainter->drawLine(centro - QPointF(dBrazo, dBrazo), centro + QPointF(dBrazo, dBrazo));
        pPainter->drawLine(centro + QPointF(dBrazo, -dBrazo), centro + QPointF(-dBrazo, dBrazo));
        break;
    }
    case PE_IndicatorBranch: {
        if (!(estado & State_Children))
            break;
        const bool bSeleccion = (estado & State_Selected) && pWidget &&
                                pWidget->style()->styleHint(SH_ItemView_ShowDecorationSelected, pOpcion, pWidget);
        Flecha(pPainter, rect,
               estado & State_Open                     ? ZCIconos::Abajo
               : pOpcion->direction == Qt::RightToLeft ? ZCIconos::Izquierda
                                                       : ZCIconos::Derecha,
               bSeleccion ? paleta.color(QPalette::HighlightedText)
                          : Mezcla(paleta.color(QPalette::Text), paleta.color(QPalette::Base), 0.3),
               14);
        break;
    }
    case PE_FrameTabWidget:
        pPainter->setPen(ZCTonos::Linea(paleta));
        pPainter->drawRect(rect.adjusted(0, 0, -1, -1));
        break;
    case PE_FrameGroupBox: {
        // A flat box has only the line below its title.
        const auto* pMarco = qstyleoption_cast<const QStyleOptionFrame*>(pOpcion);
        const auto* pCaja = qobject_cast<const QGroupBox*>(pWidget);
        const bool bTitulo = !pCaja || pCaja->isCheckable() || !pCaja->title().isEmpty();
        const int nTitulo =
            bTitulo ? qMax(pixelMetric(PM_ExclusiveIndicatorHeight, pOpcion, pWidget), pOpcion->fontMetrics.height())
                    : 0;
        const QRectF borde = Borde(rect.adjusted(0, nTitulo + 3, 0, 0));
        conSuavizado(ZCTonos::Linea(paleta), Qt::NoBrush);
        if (pMarco && (pMarco->features & QStyleOptionFrame::Flat))
            pPainter->drawLine(borde.topLeft(), borde.topRight());
        else
            pPainter->drawRoundedRect(borde, g_dRadio, g_dRadio);
        break;
    }
    case PE_FrameStatusBarItem: break;
    default: QProxyStyle::drawPrimitive(ePrimitive, pOpcion, pPainter, pWidget);
    }
    pPainter->restore();
}

void ZCEstilo::DibujaPestana(const QStyleOptionTab* pOpcion, QPainter* pPainter) const
{
    const QPalette paleta = Paleta(pOpcion);
    const bool bActual = pOpcion->state & State_Selected;
    QRect raya = pOpcion->rect;
    switch (pOpcion->shape) {
    case QTabBar::RoundedSouth:
    case QTabBar::TriangularSouth: raya.setBottom(raya.top() + 1); break;
    case QTabBar::RoundedWest:
    case QTabBar::TriangularWest: raya.setLeft(raya.right() - 1); break;
    case QTabBar::RoundedEast:
    case QTabBar::TriangularEast: raya.setRight(raya.left() + 1); break;
    default: raya.setTop(raya.bottom() - 1);
    }
    if (!bActual && (pOpcion->state & State_MouseOver) && (pOpcion->state & State_Enabled))
        pPainter->fillRect(pOpcion->rect, ZCTonos::Fondo(paleta));
    if (bActual)
        pPainter->fillRect(raya, ZCTonos::Acento(paleta));
}

void ZCEstilo::drawControl(ControlElement eControl, const QStyleOption* pOpcion, QPainter* pPainter,
                           const QWidget* pWidget) const
{
    const QPalette paleta = Paleta(pOpcion);
    pPainter->save();
    switch (eControl) {
    case CE_PushButtonLabel: {
        const auto* pBoton = qstyleoption_cast<const QStyleOptionButton*>(pOpcion);
        if (pBoton && EsPrincipal(pBoton)) {
            QStyleOptionButton boton = *pBoton;
            boton.palette.setColor(QPalette::ButtonText, ZCTonos::TextoSobre(ZCTonos::Acento(paleta)));
            QProxyStyle::drawControl(eControl, &boton, pPainter, pWidget);
        } else {
            QProxyStyle::drawControl(eControl, pOpcion, pPainter, pWidget);
        }
        break;
    }
    case CE_TabBarTabShape:
        if (const auto* pTab = qstyleoption_cast<const QStyleOptionTab*>(pOpcion))
            DibujaPestana(pTab, pPainter);
        break;
    case CE_ToolBoxTabShape: {
        const bool bActual = pOpcion->state & State_Selected;
        const bool bRaton = (pOpcion->state & State_MouseOver) && (pOpcion->state & State_Enabled);
        pPainter->fillRect(pOpcion->rect, Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::WindowText),
                                                 bRaton ? 0.11 : 0.06));
        if (bActual)
            pPainter->fillRect(visualRect(pOpcion->direction, pOpcion->rect,
                                          QRect(pOpcion->rect.topLeft(), QSize(3, pOpcion->rect.height()))),
                               ZCTonos::Acento(paleta));
        break;
    }
    case CE_ToolBoxTabLabel: {
        QStyleOptionToolBox etiqueta = *static_cast<const QStyleOptionToolBox*>(pOpcion);
        etiqueta.rect.adjust(8, 0, -8, 0);
        QProxyStyle::drawControl(eControl, &etiqueta, pPainter, pWidget);
        break;
    }
    case CE_HeaderSection:
    case CE_HeaderEmptyArea: {
        pPainter->fillRect(pOpcion->rect, Mezcla(paleta.color(QPalette::Base), paleta.color(QPalette::Window), 0.8));
        pPainter->setPen(ZCTonos::Linea(paleta));
        pPainter->drawLine(pOpcion->rect.bottomLeft(), pOpcion->rect.bottomRight());
        const auto* pHeader = qstyleoption_cast<const QStyleOptionHeader*>(pOpcion);
        if (pHeader && pHeader->position != QStyleOptionHeader::End &&
            pHeader->position != QStyleOptionHeader::OnlyOneSection)
            pPainter->drawLine(pOpcion->rect.topRight() + QPoint(0, 4), pOpcion->rect.bottomRight() - QPoint(0, 4));
        break;
    }
    case CE_HeaderLabel: {
        const auto* pHeader = qstyleoption_cast<const QStyleOptionHeader*>(pOpcion);
        if (!pHeader)
            break;
        QStyleOptionHeader titulo = *pHeader;
        titulo.rect.adjust(g_nSangriaTitulo, 0, -g_nSangriaTitulo, 0);
        QProxyStyle::drawControl(eControl, &titulo, pPainter, pWidget);
        break;
    }
    case CE_ProgressBarGroove:
        pPainter->setRenderHint(QPainter::Antialiasing);
        pPainter->setPen(ColorBorde(paleta));
        pPainter->setBrush(paleta.base());
        pPainter->drawRoundedRect(Borde(pOpcion->rect), g_dRadio, g_dRadio);
        break;
    case CE_ProgressBarContents: {
        const auto* pBarra = qstyleoption_cast<const QStyleOptionProgressBar*>(pOpcion);
        if (!pBarra || pBarra->maximum <= pBarra->minimum) {
            QProxyStyle::drawControl(eControl, pOpcion, pPainter, pWidget);
            break;
        }
        const bool bHorizontal = pBarra->orientation == Qt::Horizontal;
        const qreal dParte = qBound(
            0.0, (double(pBarra->progress) - pBarra->minimum) / (double(pBarra->maximum) - pBarra->minimum), 1.0);
        QRectF lleno = QRectF(pBarra->rect).adjusted(2, 2, -2, -2);
        const bool bAlReves = pBarra->invertedAppearance != (bHorizontal && pBarra->direction == Qt::RightToLeft);
        if (bHorizontal) {
            const qreal dLargo = lleno.width() * dParte;
            lleno = QRectF(bAlReves ? lleno.right() - dLargo : lleno.left(), lleno.top(), dLargo, lleno.height());
        } else {
            const qreal dLargo = lleno.height() * dParte;
            lleno = QRectF(lleno.left(), bAlReves ? lleno.top() : lleno.bottom() - dLargo, lleno.width(), dLargo);
        }
        pPainter->setRenderHint(QPainter::Antialiasing);
        pPainter->setPen(Qt::NoPen);
        pPainter->setBrush(ZCTonos::Acento(paleta));
        pPainter->drawRoundedRect(lleno, 2.5, 2.5);
        break;
    }
    case CE_MenuItem:
    case CE_MenuBarItem: {
        // The same as in the base, on a flat ground.
        const auto* pItem = qstyleoption_cast<const QStyleOptionMenuItem*>(pOpcion);
        if (pItem && pItem->menuItemType == QStyleOptionMenuItem::Separator && pItem->text.isEmpty()) {
            pPainter->fillRect(QRect(pItem->rect.left() + 6, pItem->rect.center().y(), pItem->rect.width() - 12, 1),
                               ZCTonos::Linea(paleta));
            break;
        }
        if (pItem && (pItem->state & State_Selected) && (pItem->state & State_Enabled) &&
            (eControl == CE_MenuItem || (pItem->state & State_Sunken))) {
            pPainter->fillRect(pItem->rect, paleta.color(QPalette::Highlight));
            QStyleOptionMenuItem item = *pItem;
            item.state &= ~(State_Selected | State_Sunken);
            for (const auto eRole : {QPalette::Text, QPalette::WindowText, QPalette::ButtonText})
                item.palette.setColor(eRole, paleta.color(QPalette::HighlightedText));
            if (!item.icon.isNull()) {
                const int nLado = proxy()->pixelMetric(PM_SmallIconSize, pOpcion, pWidget);
                item.icon = QIcon(item.icon.pixmap(pWidget ? pWidget->window()->windowHandle() : nullptr,
                                                   QSize(nLado, nLado), QIcon::Selected));
            }
            QProxyStyle::drawControl(eControl, &item, pPainter, pWidget);
            break;
        }
        QProxyStyle::drawControl(eControl, pOpcion, pPainter, pWidget);
        break;
    }
    default: QProxyStyle::drawControl(eControl, pOpcion, pPainter, pWidget);
    }
    pPainter->restore();
}

void ZCEstilo::DibujaBarraDesplazamiento(const QStyleOptionSlider* pOpcion, QPainter* pPainter,
                                         const QWidget* pWidget) const
{
    const QPalette paleta = Paleta(pOpcion);
    pPainter->fillRect(pOpcion->rect, Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::Base), 0.35));
    if (pOpcion->maximum <= pOpcion->minimum)
        return;
    const QRectF mando =
        QRectF(proxy()->subControlRect(CC_ScrollBar, pOpcion, SC_ScrollBarSlider, pWidget)).adjusted(3, 3, -3, -3);
    const bool bActivo = pOpcion->activeSubControls & SC_ScrollBarSlider;
    const qreal dFuerza = bActivo && (pOpcion->state & State_Sunken) ? 0.6 : bActivo ? 0.48 : 0.32;
    pPainter->setRenderHint(QPainter::Antialiasing);
    pPainter->setPen(Qt::NoPen);
    pPainter->setBrush(Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::WindowText), dFuerza));
    const qreal dRadio = qMin(mando.width(), mando.height()) / 2;
    pPainter->drawRoundedRect(mando, dRadio, dRadio);
}

void ZCEstilo::DibujaDeslizador(const QStyleOptionSlider* pOpcion, QPainter* pPainter, const QWidget* pWidget) const
{
    const QPalette paleta = Paleta(pOpcion);
    if (pOpcion->tickPosition != QSlider::NoTicks) {
        QStyleOptionSlider marcas = *pOpcion;
        marcas.subControls = SC_SliderTickmarks;
        QProxyStyle::drawComplexControl(CC_Slider, &marcas, pPainter, pWidget);
    }
    const bool bHorizontal = pOpcion->orientation == Qt::Horizontal;
    const QRectF mando = proxy()->subControlRect(CC_Slider, pOpcion, SC_SliderHandle, pWidget);
    const QRectF surco = proxy()->subControlRect(CC_Slider, pOpcion, SC_SliderGroove, pWidget);
    const QPointF centro = mando.center();
    const qreal dRadio = qMin(mando.width(), mando.height()) / 2 - 1;
    QRectF carril = bHorizontal ? QRectF(surco.left() + 2, centro.y() - 2, surco.width() - 4, 4)
                                : QRectF(centro.x() - 2, surco.top() + 2, 4, surco.height() - 4);

    pPainter->setRenderHint(QPainter::Antialiasing);
    pPainter->setPen(Qt::NoPen);
    pPainter->setBrush(Mezcla(paleta.color(QPalette::Window), paleta.color(QPalette::WindowText), 0.22));
    pPainter->drawRoundedRect(carril, 2, 2);
    // The part from the minimum to the handle.
    if (bHorizontal != pOpcion->upsideDown)
        bHorizontal ? carril.setRight(centro.x()) : carril.setBottom(centro.y());
    else
        bHorizontal ? carril.setLeft(centro.x()) : carril.setTop(centro.y());
    pPainter->setBrush(ZCTonos::Acento(paleta));
    pPainter->drawRoundedRect(carril, 2, 2);
    const bool bFoco = pOpcion->state & State_HasFocus;
    pPainter->setPen(
        QPen(pOpcion->state & State_Enabled ? ZCTonos::Acento(paleta) : ColorBorde(paleta), bFoco ? 2.5 : 1.4));
    pPainter->setBrush(ZCTonos::EsOscura(paleta) ? paleta.color(QPalette::Button) : QColor(Qt::white));
    pPainter->drawEllipse(centro, dRadio, dRadio);
}

void ZCEstilo::drawComplexControl(ComplexControl eControl, const QStyleOptionComplex* pOpcion, QPainter* pPainter,
                                  const QWidget* pWidget) const
{
    const QPalette paleta = Paleta(pOpcion);
    pPainter->save();
    switch (eControl) {
    case CC_ScrollBar:
        DibujaBarraDesplazamiento(static_cast<const QStyleOptionSlider*>(pOpcion), pPainter, pWidget);
        break;
    case CC_Slider: DibujaDeslizador(static_cast<const QStyleOptionSlider*>(pOpcion), pPainter, pWidget); break;
    case CC_SpinBox: {
        const auto* pSpin = static_cast<const QStyleOptionSpinBox*>(pOpcion);
        if (pSpin->frame || !EsDeBrowser(pWidget))
            DibujaCampo(pPainter, pSpin->rect, pSpin, pWidget, pSpin->frame);
        if (pSpin->buttonSymbols == QAbstractSpinBox::NoButtons)
            break;
        const bool bMasMenos = pSpin->buttonSymbols == QAbstractSpinBox::PlusMinus;
        const auto boton = [&](SubControl eSub, bool bPuede, ZCIconos::EIcono icono) {
            const QRect rect = proxy()->subControlRect(CC_SpinBox, pSpin, eSub, pWidget);
            const bool bActivo = bPuede && (pSpin->activeSubControls & eSub) && (pSpin->state & State_MouseOver);
            if (bActivo) {
                pPainter->setRenderHint(QPainter::Antialiasing);
                pPainter->setPen(Qt::NoPen);
                pPainter->setBrush(Mezcla(paleta.color(QPalette::Base), paleta.color(QPalette::Text),
                                          pSpin->state & State_Sunken ? 0.2 : 0.1));
                pPainter->drawRoundedRect(QRectF(rect).adjusted(1, 0, 0, 0), 2, 2);
            }
            Flecha(pPainter, rect, icono,
                   Mezcla(paleta.color(QPalette::Text), paleta.color(QPalette::Base), bPuede ? 0.2 : 0.65),
                   bMasMenos ? 11 : 13);
        };
        boton(SC_SpinBoxUp, pSpin->stepEnabled & QAbstractSpinBox::StepUpEnabled,
              bMasMenos ? ZCIconos::Mas : ZCIconos::Arriba);
        boton(SC_SpinBoxDown, pSpin->stepEnabled & QAbstractSpinBox::StepDownEnabled,
              bMasMenos ? ZCIconos::Menos : ZCIconos::Abajo);
        break;
    }
    case CC_ComboBox: {
        const auto* pCombo = static_cast<const QStyleOptionComboBox*>(pOpcion);
        if (pCombo->editable || !pCombo->frame) {
            DibujaCampo(pPainter, pCombo->rect, pCombo, pWidget, pCombo->frame);
        } else {
            pPainter->setRenderHint(QPainter::Antialiasing);
            pPainter->setPen(pCombo->state & State_HasFocus ? ZCTonos::Acento(paleta) : ColorBorde(paleta));
            pPainter->setBrush(ColorBoton(paleta, pCombo->state & ~State_On));
            pPainter->drawRoundedRect(Borde(pCombo->rect), g_dRadio, g_dRadio);
            if (pCombo->state & State_HasFocus) {
                pPainter->setBrush(Qt::NoBrush);
                pPainter->drawRoundedRect(Borde(pCombo->rect).adjusted(1, 1, -1, -1), g_dRadio - 1, g_dRadio - 1);
            }
        }
        Flecha(pPainter, proxy()->subControlRect(CC_ComboBox, pCombo, SC_ComboBoxArrow, pWidget), ZCIconos::Abajo,
               Mezcla(paleta.color(QPalette::ButtonText), paleta.color(QPalette::Button), 0.2), 15);
        break;
    }
    default: QProxyStyle::drawComplexControl(eControl, pOpcion, pPainter, pWidget);
    }
    pPainter->restore();
}

QRect ZCEstilo::subControlRect(ComplexControl eControl, const QStyleOptionComplex* pOpcion, SubControl eSub,
                               const QWidget* pWidget) const
{
    const QRect rect = pOpcion->rect;
    if (eControl == CC_SpinBox) {
        const auto* pSpin = static_cast<const QStyleOptionSpinBox*>(pOpcion);
        const int nMarco = pSpin->frame ? 2 : 0;
        const int nFlechas = pSpin->buttonSymbols == QAbstractSpinBox::NoButtons ? 0 : g_nAnchoFlechas;
        const QRect interior = rect.adjusted(nMarco, nMarco, -nMarco, -nMarco);
        const QRect flechas(interior.right() + 1 - nFlechas, interior.top(), nFlechas, interior.height());
        QRect parte = rect;
        if (eSub == SC_SpinBoxUp)
            parte = flechas.adjusted(0, 0, 0, -flechas.height() / 2);
        else if (eSub == SC_SpinBoxDown)
            parte = flechas.adjusted(0, flechas.height() - flechas.height() / 2, 0, 0);
        else if (eSub == SC_SpinBoxEditField)
            parte = interior.adjusted(pSpin->frame ? g_nSangria - 2 : 0, 0,
                                      -qMax(nFlechas, pSpin->frame ? g_nSangria - 2 : 0), 0);
        return visualRect(pSpin->direction, rect, parte);
    }
    if (eControl == CC_ComboBox) {
        const auto* pCombo = static_cast<const QStyleOptionComboBox*>(pOpcion);
        const int nMarco = pCombo->frame ? 2 : 0;
        QRect parte = rect;
        if (eSub == SC_ComboBoxArrow)
            parte = QRect(rect.right() - 23, rect.top(), 22, rect.height());
        else if (eSub == SC_ComboBoxEditField)
            parte = rect.adjusted(nMarco + g_nSangria, nMarco, -24, -nMarco);
        return eSub == SC_ComboBoxListBoxPopup ? rect : visualRect(pCombo->direction, rect, parte);
    }
    if (eControl == CC_ScrollBar) {
        // No buttons at the ends: the whole length is the way of the handle.
        const auto* pBarra = static_cast<const QStyleOptionSlider*>(pOpcion);
        const bool bHorizontal = pBarra->orientation == Qt::Horizontal;
        const int nLargo = bHorizontal ? rect.width() : rect.height();
        const qint64 nRango = qint64(pBarra->maximum) - pBarra->minimum;
        int nMando = nLargo;
        if (nRango > 0)
            nMando =
                qBound(qMin(28, nLargo), int(qint64(pBarra->pageStep) * nLargo / (nRango + pBarra->pageStep)), nLargo);
        const int nInicio = sliderPositionFromValue(pBarra->minimum, pBarra->maximum, pBarra->sliderPosition,
                                                    nLargo - nMando, pBarra->upsideDown);
        const auto parte = [&](int nDesde, int nHasta) {
            return bHorizontal ? QRect(rect.x() + nDesde, rect.y(), nHasta - nDesde, rect.height())
                               : QRect(rect.x(), rect.y() + nDesde, rect.width(), nHasta - nDesde);
        };
        QRect resultado;
        switch (eSub) {
        case SC_ScrollBarGroove: resultado = rect; break;
        case SC_ScrollBarSlider: resultado = parte(nInicio, nInicio + nMando); break;
        case SC_ScrollBarSubPage: resultado = parte(0, nInicio); break;
        case SC_ScrollBarAddPage: resultado = parte(nInicio + nMando, nLargo); break;
        default: return QRect();
        }
        return visualRect(pBarra->direction, rect, resultado);
    }
    return QProxyStyle::subControlRect(eControl, pOpcion, eSub, pWidget);
}

QRect ZCEstilo::subElementRect(SubElement eElemento, const QStyleOption* pOpcion, const QWidget* pWidget) const
{
    QRect rect = QProxyStyle::subElementRect(eElemento, pOpcion, pWidget);
    if (eElemento == SE_LineEditContents) {
        const auto* pMarco = qstyleoption_cast<const QStyleOptionFrame*>(pOpcion);
        if (pMarco && pMarco->lineWidth > 0)
            rect.adjust(g_nSangria - 1, 0, -(g_nSangria - 1), 0);
    } else if (eElemento == SE_ProgressBarLabel || eElemento == SE_ProgressBarContents ||
               eElemento == SE_ProgressBarGroove) {
        rect = pOpcion->rect;
    }
    return rect;
}

QSize ZCEstilo::sizeFromContents(ContentsType eTipo, const QStyleOption* pOpcion, const QSize& size,
                                 const QWidget* pWidget) const
{
    QSize resultado = QProxyStyle::sizeFromContents(eTipo, pOpcion, size, pWidget);
    if (!pOpcion)
        return resultado;
    switch (eTipo) {
    case CT_LineEdit: {
        const auto* pMarco = qstyleoption_cast<const QStyleOptionFrame*>(pOpcion);
        if (pMarco && pMarco->lineWidth > 0)
            resultado = QSize(resultado.width() + 2 * g_nSangria, qMax(resultado.height(), AltoControl(pOpcion)));
        break;
    }
    case CT_SpinBox: {
        const auto* pSpin = qstyleoption_cast<const QStyleOptionSpinBox*>(pOpcion);
        const bool bMarco = !pSpin || pSpin->frame;
        const int nFlechas = pSpin && pSpin->buttonSymbols == QAbstractSpinBox::NoButtons ? 0 : g_nAnchoFlechas;
        resultado = QSize(size.width() + nFlechas + (bMarco ? 2 * g_nSangria : 0),
                          bMarco ? qMax(size.height() + 4, AltoControl(pOpcion)) : size.height());
        break;
    }
    case CT_ComboBox: resultado.setHeight(qMax(resultado.height(), AltoControl(pOpcion))); break;
    case CT_PushButton: {
        const int nMinimo = pOpcion->fontMetrics.averageCharWidth() * 13;
        const auto* pBoton = qstyleoption_cast<const QStyleOptionButton*>(pOpcion);
        const bool bTexto = pBoton && !pBoton->text.isEmpty();
        resultado = QSize(bTexto ? qMax(nMinimo, size.width() + 24) : resultado.width(),
                          qMax(resultado.height(), AltoControl(pOpcion)));
        break;
    }
    case CT_MenuItem: {
        const auto* pItem = qstyleoption_cast<const QStyleOptionMenuItem*>(pOpcion);
        if (pItem && pItem->menuItemType == QStyleOptionMenuItem::Separator && pItem->text.isEmpty())
            resultado.setHeight(9);
        else
            resultado.setHeight(qMax(resultado.height(), pOpcion->fontMetrics.height() + 8));
        break;
    }
    case CT_ItemViewItem: resultado.setHeight(qMax(resultado.height(), pOpcion->fontMetrics.height() + 6)); break;
    case CT_HeaderSection:
        resultado = QSize(resultado.width() + 2 * g_nSangriaTitulo,
                          qMax(resultado.height(), pOpcion->fontMetrics.height() + 10));
        break;
    case CT_ProgressBar: resultado.setHeight(pOpcion->fontMetrics.height() + 6); break;
    case CT_TabBarTab: resultado += QSize(8, 4); break;
    default: break;
    }
    return resultado;
}

int ZCEstilo::pixelMetric(PixelMetric eMetrica, const QStyleOption* pOpcion, const QWidget* pWidget) const
{
    switch (eMetrica) {
    case PM_ScrollBarExtent: return 14;
    case PM_IndicatorWidth:
    case PM_IndicatorHeight:
    case PM_ExclusiveIndicatorWidth:
    case PM_ExclusiveIndicatorHeight: return 16;
    case PM_ListViewIconSize: return 18;
    case PM_FocusFrameHMargin: return 4;
    case PM_ButtonShiftHorizontal:
    case PM_ButtonShiftVertical: return 0;
    case PM_DefaultFrameWidth: return 1;
    case PM_TabBarTabShiftVertical:
    case PM_TabBarTabShiftHorizontal:
    case PM_TabBarTabOverlap: return 0;
    case PM_LayoutLeftMargin:
    case PM_LayoutRightMargin:
    case PM_LayoutTopMargin:
    case PM_LayoutBottomMargin: return 12;
    case PM_LayoutHorizontalSpacing:
    case PM_LayoutVerticalSpacing: return 8;
    default: return QProxyStyle::pixelMetric(eMetrica, pOpcion, pWidget);
    }
}

int ZCEstilo::styleHint(StyleHint eHint, const QStyleOption* pOpcion, const QWidget* pWidget,
                        QStyleHintReturn* pReturn) const
{
    switch (eHint) {
    case SH_EtchDisabledText:
    case SH_DitherDisabledText: return 0;
    case SH_ScrollBar_LeftClickAbsolutePosition: return 0;
    case SH_ComboBox_Popup: return 0;
    default: return QProxyStyle::styleHint(eHint, pOpcion, pWidget, pReturn);
    }
}
