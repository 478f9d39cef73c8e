/*
 * Turns the drawn positions of a form's controls into nested Qt layouts.
 * CalculaJerarquiaLayoutsMOFormulario compares rectangles and gives the form and its inner
 * containers an ordered list of children. CreaLayoutMO then walks those lists recursively, makes a
 * box or a grid for a container and puts widgets and inner layouts into it. The order from the
 * first step matters to the second, which counts grid rows by comparing a control with the one
 * before it. Layouts are created without a parent, and Qt owns them once they are set on a widget
 * or added to another layout.
 */
#include "devgui/widgets/formularios/ZCMapFormularioControles.h"

#include "basegui/editors/ZAbstractBrowser.h"

#include <QApplication>
#include <QBoxLayout>
#include <QGridLayout>
#include <QHash>
#include <QSet>
#include <QStyle>
#include <QVector>

#include <algorithm>

using ListaControles = QList<const ZCMapObjeto*>;

namespace {
/// What a form and a control say alike of the layout that they hold.
struct AjustesLayout
{
    EMITipoLayout tipo = tlNinguno;
    Qt::Alignment alineacion;
    int espaciado = 0;
    QMargins margenes;
};

AjustesLayout AjustesDe(const ZCMapObjeto* o)
{
    switch (o->GetTipo()) {
    case moFormulario:
        return {GetTipoLayoutFormulario(o),
                GetAlineamientoQtFormulario(o),
                GetEspaciadoFormulario(o),
                {GetMargenIzquierdoFormulario(o), GetMargenSuperiorFormulario(o), GetMargenDerechoFormulario(o),
                 GetMargenInferiorFormulario(o)}};
    case moControl:
        return {GetTipoLayoutControl(o),
                GetAlineamientoQtControl(o),
                GetEspaciadoControl(o),
                {GetMargenIzquierdoControl(o), GetMargenSuperiorControl(o), GetMargenDerechoControl(o),
                 GetMargenInferiorControl(o)}};
    default: return {};
    }
}

bool EsContenedor(const ZCMapObjeto* control) { return EsLayoutControl(control) && GetTipoLayoutControl(control); }

/// A control with its place, which is read once: each is compared with many others.
struct Lugar
{
    const ZCMapObjeto* control;
    QRect rect;

    int FinY() const { return rect.y() + rect.height(); }
};
using Lugares = QVector<Lugar>;

Lugares LugaresDe(const ListaControles& controles)
{
    Lugares lugares;
    lugares.reserve(controles.size());
    for (const ZCMapObjeto* control : controles)
        lugares.append({control, GetRectControl(control)});
    return lugares;
}

ListaControles ControlesDe(const Lugares& lugares)
{
    ListaControles controles;
    controles.reserve(lugares.size());
    for (const Lugar& lugar : lugares)
        controles.append(lugar.control);
    return controles;
}

// Edges count as inside, so two equal rectangles enclose each other and the callers settle that
// case. An empty rectangle is inside nothing, which leaves its control in the form's own layout.
bool Encierra(const Lugar& fuera, const Lugar& dentro)
{
    return !dentro.rect.isEmpty() && fuera.rect.contains(dentro.rect);
}

/// The innermost layout around a control; null when it stands in that of the form.
const ZCMapObjeto* LayoutQueEncierra(const Lugar& lugar, const Lugares& layouts, const Lugares& hijos)
{
    const Lugar* mejor = nullptr;
    for (const Lugar& layout : layouts) {
        const bool esHijo =
            std::any_of(hijos.begin(), hijos.end(), [&](const Lugar& hijo) { return hijo.control == layout.control; });
        // Two layout controls with the same rectangle enclose each other. Filed each under the
        // other, neither could be reached from the form, so both look further out.
        const bool encajan = lugar.rect == layout.rect && EsLayoutControl(lugar.control);
        // A candidate replaces the best so far unless it encloses it. With a layout of 50x50
        // inside one of 100x100, both around the control, the smaller wins in either order.
        if (layout.control != lugar.control && Encierra(layout, lugar) && !esHijo && !encajan &&
            !(mejor && Encierra(layout, *mejor)))
            mejor = &layout;
    }
    return mejor ? mejor->control : nullptr;
}

/// Whether a control comes after another one in a layout of that type.
bool VaDespues(EMITipoLayout tipo, const Lugar& otro, const Lugar& lugar)
{
    switch (tipo) {
    case tlHorizontal: return otro.rect.x() > lugar.rect.x();
    case tlVertical: return otro.rect.y() > lugar.rect.y();
    case tlGrid:
        // Either below, or in the same row and further right. Spans that overlap share a row: y 0
        // to 20 and y 5 to 25 do, so X decides there.
        return otro.rect.y() > lugar.FinY() ||
               (otro.rect.y() < lugar.FinY() && lugar.rect.y() < otro.FinY() && otro.rect.x() > lugar.rect.x());
    default: return false;
    }
}

// Inserts before the first entry that comes after the new one, so the list must already be in
// order; ties keep the order of arrival. The grid's relation can run in a circle through staggered
// controls (A after B, B after C, C after A), which std::sort does not allow.
void PonEnOrden(EMITipoLayout tipo, const Lugar& lugar, Lugares& lista)
{
    const auto donde =
        std::find_if(lista.begin(), lista.end(), [&](const Lugar& otro) { return VaDespues(tipo, otro, lugar); });
    lista.insert(donde, lugar);
}

/// The column of the grid that begins at each X. Controls whose spans overlap share one.
QMap<int, int> ColumnasPorX(const ListaControles& porX)
{
    QMap<int, int> columnas;
    int columna = 0;
    int fin = 0;
    // The controls must come sorted by X, as each is compared with the end of the one before it.
    // Starts 0, 30 and 80 with widths 50, 40 and 20 give columns 0, 0 and 1: 30 lies before 50,
    // but 80 lies past 70.
    for (const ZCMapObjeto* control : porX) {
        if (GetTipoControl(control) == ctEspaciador)
            continue;
        const int x = GetXControl(control);
        if (!columnas.isEmpty() && fin <= x)
            ++columna;
        columnas[x] = columna;
        fin = x + GetAnchoControl(control);
    }
    return columnas;
}

int ColumnaEn(const QMap<int, int>& columnas, int x)
{
    // The entry before the first start beyond x is the column that x falls in: with starts 0 and
    // 80, 79 gives the first and 95 the second. Left of them all, or in an empty map, there is
    // nothing to step back to.
    auto i = columnas.upperBound(x);
    return i == columnas.begin() ? 0 : (--i).value();
}

// `widgets` runs parallel to the objects of the form, so a control's position there is the index
// here. QList::value gives null outside the list.
QWidget* WidgetDe(const ZCMapObjeto* control, const QList<QWidget*>& widgets)
{
    const ZCContenedorMapObjetos* formulario = control->GetContenedor();
    return formulario ? widgets.value(formulario->LocalizaObjeto(control)) : nullptr;
}

/// A widget fixed or growing as the control says.
void PonPoliticas(const ZCMapObjeto* control, QWidget* widget)
{
    // Starts from the widget's own policies, so a direction that is neither proportional nor fixed
    // keeps what the widget came with.
    QSizePolicy::Policy ancho = widget->sizePolicy().horizontalPolicy();
    QSizePolicy::Policy alto = widget->sizePolicy().verticalPolicy();
    if (GetAnchoEnLayoutControl(control) == layProporcional) {
        ancho = QSizePolicy::Expanding;
    } else if (GetAnchoEnLayoutControl(control) == layFijo) {
        widget->setFixedWidth(GetAnchoControl(control));
        ancho = QSizePolicy::Fixed;
    }
    if (GetAltoEnLayoutControl(control) == layProporcional) {
        alto = QSizePolicy::Expanding;
    } else if (GetAltoEnLayoutControl(control) == layFijo) {
        widget->setFixedHeight(GetAltoControl(control));
        alto = QSizePolicy::Fixed;
    }
    widget->setSizePolicy(QSizePolicy(ancho, alto));
}

void PonEspaciador(const ZCMapObjeto* control, QWidget* widget, QBoxLayout* caja, int largo)
{
    // The drawn length serves as the stretch: an expanding spacer of 40 beside a proportional
    // control of 80 competes for room at 1 to 2.
    if (GetTipoEspaciadorControl(control) == espExpandible) {
        if (widget)
            caja->addWidget(widget, largo);
        else
            caja->addStretch(largo);
        return;
    }
    if (!widget) {
        caja->addSpacing(largo);
        return;
    }
    // Ignored takes the size hint out of play. The fixed size set next then holds the spacer at
    // its present length along the box.
    widget->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Ignored);
    if (caja->direction() == QBoxLayout::LeftToRight)
        widget->setFixedWidth(widget->width());
    else
        widget->setFixedHeight(widget->height());
    caja->addWidget(widget, largo);
}

/// Puts a layout into the widget of the control that holds it. `propio` is a widget that stands for the layout itself.
void Instala(QLayout* layout, QWidget* widget, QWidget* propio)
{
    // Qt refuses a second layout on a widget that has one. So a layout with a widget of its own
    // goes into that widget, which fills the control through a box without margins or spacing.
    if (propio && propio != widget) {
        auto* caja = new QVBoxLayout;
        caja->setSpacing(0);
        caja->setContentsMargins(0, 0, 0, 0);
        caja->addWidget(propio);
        widget->setLayout(caja);
        propio->setLayout(layout);
        return;
    }
    auto* envoltura = qobject_cast<ZAbstractBrowser*>(widget);
    (envoltura && envoltura->GetWidget() ? envoltura->GetWidget() : widget)->setLayout(layout);
}

void PonMargenes(QLayout* layout, QMargins margenes)
{
    // Four times -1 leaves the margins unset, and Qt chooses: the style's directly in a widget,
    // none in a nested layout. A single -1 is replaced for its side alone, so -1, 5, 5, 5 takes
    // only the left from the style.
    if (margenes == QMargins(-1, -1, -1, -1))
        return;
    const auto medida = [](int margen, QStyle::PixelMetric defecto) {
        return margen == -1 ? QApplication::style()->pixelMetric(defecto) : margen;
    };
    layout->setContentsMargins(medida(margenes.left(), QStyle::PM_LayoutLeftMargin),
                               medida(margenes.top(), QStyle::PM_LayoutTopMargin),
                               medida(margenes.right(), QStyle::PM_LayoutRightMargin),
                               medida(margenes.bottom(), QStyle::PM_LayoutBottomMargin));
}

/// Where the next child of a layout goes.
struct Destino
{
    // At most one of `caja` and `rejilla` is set; with neither, Pon does nothing. `peso` counts
    // only in a box, `fila` and `columna` only in a grid.
    QBoxLayout* caja = nullptr;
    QGridLayout* rejilla = nullptr;
    int fila = 0;
    int columna = 0;
    int peso = 0;

    void Pon(QWidget* widget) const
    {
        if (caja)
            caja->addWidget(widget, peso);
        else if (rejilla)
            rejilla->addWidget(widget, fila, columna);
    }
    void Pon(QLayout* layout) const
    {
        if (caja)
            caja->addLayout(layout, peso);
        else if (rejilla)
            rejilla->addLayout(layout, fila, columna);
    }
};
} // namespace

QLayout* ZCMapFormularioControles::CreaLayoutMOFormulario(const ZCMapObjeto* formulario, const QList<QWidget*>& widgets,
                                                          QMap<ZCIdentificadorPrimario, QLayout*>& layouts)
{
    Jerarquia jerarquia;
    if (GetTipoLayoutFormulario(formulario) == tlNinguno || !CalculaJerarquiaLayoutsMOFormulario(formulario, jerarquia))
        return nullptr;
    return CreaLayoutMO(formulario, jerarquia, widgets, layouts);
}

// The first pass finds layouts drawn inside ordinary controls; the second files what remains under
// the innermost layout around it, or under the form. Without controls it returns false and leaves
// `jerarquia` untouched.
bool ZCMapFormularioControles::CalculaJerarquiaLayoutsMOFormulario(const ZCMapObjeto* formulario, Jerarquia& jerarquia)
{
    const ZCSublista controles = GetSubObjetos(formulario, moControl);
    if (controles.isEmpty())
        return false;

    Lugares lugares;
    Lugares layouts;
    lugares.reserve(controles.size());
    for (const ZCMapObjeto* control : controles) {
        lugares.append({control, GetRectControl(control)});
        if (EsContenedor(control))
            layouts.append(lugares.last());
    }

    // A layout drawn inside a control is that control's own.
    QHash<const ZCMapObjeto*, Lugares> hijos;
    // Layouts that already have an owner. The second pass skips them, or they would be placed
    // twice.
    QSet<const ZCMapObjeto*> interiores;
    for (const Lugar& lugar : qAsConst(lugares)) {
        if (layouts.isEmpty() || GetTipoControl(lugar.control) == ctLayout)
            continue;
        for (const Lugar& layout : qAsConst(layouts)) {
            // With equal rectangles the control does not own the layout; the second pass can then
            // put it inside that layout.
            if (layout.control != lugar.control && Encierra(lugar, layout) && lugar.rect != layout.rect) {
                hijos[lugar.control].append(layout);
                interiores.insert(layout.control);
                break;
            }
        }
    }

    for (const Lugar& lugar : qAsConst(lugares)) {
        if (interiores.contains(lugar.control) && EsLayoutControl(lugar.control))
            continue;
        const ZCMapObjeto* layout = LayoutQueEncierra(lugar, layouts, hijos.value(lugar.control));
        const ZCMapObjeto* contenedor = layout ? layout : formulario;
        PonEnOrden(AjustesDe(contenedor).tipo, lugar, hijos[contenedor]);
    }

    jerarquia.clear();
    for (auto i = hijos.cbegin(); i != hijos.cend(); ++i)
        jerarquia.insert(i.key(), ControlesDe(i.value()));
    return true;
}

// Builds one container and, through `construye`, those inside it. Without a layout type the result
// is null, and so is its entry in `layouts`.
QLayout* ZCMapFormularioControles::CreaLayoutMO(const ZCMapObjeto* contenedor, const Jerarquia& jerarquia,
                                                const QList<QWidget*>& widgets,
                                                QMap<ZCIdentificadorPrimario, QLayout*>& layouts)
{
    const AjustesLayout ajustes = AjustesDe(contenedor);
    const ListaControles hijos = jerarquia.value(contenedor);
    QMap<int, int> columnas;
    Destino destino;
    switch (ajustes.tipo) {
    case tlHorizontal: destino.caja = new QHBoxLayout; break;
    case tlVertical: destino.caja = new QVBoxLayout; break;
    case tlGrid: {
        destino.rejilla = new QGridLayout;
        ListaControles porX;
        OrdenaMOControlesPorX(hijos, porX);
        columnas = ColumnasPorX(porX);
        break;
    }
    case tlNinguno: break;
    }
    QLayout* layout = destino.caja ? static_cast<QLayout*>(destino.caja) : destino.rejilla;
    const auto construye = [&](const ZCMapObjeto* de) {
        QLayout* hecho = CreaLayoutMO(de, jerarquia, widgets, layouts);
        if (hecho)
            hecho->setObjectName(de->GetIdentificador().GetTexto());
        return hecho;
    };

    const ZCMapObjeto* anterior = nullptr;
    for (const ZCMapObjeto* control : hijos) {
        const bool horizontal = ajustes.tipo == tlHorizontal;
        const int largo = !destino.caja ? 0 : horizontal ? GetAnchoControl(control) : GetAltoControl(control);
        const auto politica = horizontal ? GetAnchoEnLayoutControl(control) : GetAltoEnLayoutControl(control);
        // Proportional controls weigh their drawn length along the box: 100 beside 50 share the
        // room 2 to 1.
        destino.peso = politica == layProporcional ? largo : 0;
        if (destino.rejilla) {
            // A control that starts at or below the end of the previous one opens a row: after y
            // 10 and height 20, 30 moves on and 29 stays. This relies on the order from
            // PonEnOrden. Spacers count as previous too, though a grid places none.
            if (anterior && GetYControl(control) >= GetYControl(anterior) + GetAltoControl(anterior))
                ++destino.fila;
            destino.columna = ColumnaEn(columnas, GetXControl(control));
        }
        anterior = control;

        QWidget* widget = WidgetDe(control, widgets);
        if (GetTipoControl(control) == ctEspaciador) {
            if (destino.caja)
                PonEspaciador(control, widget, destino.caja, largo);
        } else if (GetTipoControl(control) == ctLayout) {
            QLayout* interior = construye(control);
            if (widget) {
                widget->setContentsMargins(0, 0, 0, 0);
                if (interior) {
                    // Replaces the margins that PonMargenes set while `construye` ran, so the
                    // content reaches the edges of the widget.
                    interior->setContentsMargins(0, 0, 0, 0);
                    widget->setLayout(interior);
                }
                destino.Pon(widget);
            } else if (interior) {
                destino.Pon(interior);
            }
        } else if (widget) {
            PonPoliticas(control, widget);
            destino.Pon(widget);
            const ListaControles suyos = jerarquia.value(control);
            if (!suyos.isEmpty()) {
                // A control with a layout type of its own arranges its children itself. Otherwise
                // its child is the layout that the first pass found inside it, and that one is
                // built.
                const ZCMapObjeto* fuente = EsContenedor(control) ? control : suyos.first();
                if (QLayout* interior = construye(fuente))
                    Instala(interior, widget, WidgetDe(fuente, widgets));
            }
        }

        if (destino.rejilla) {
            // The largest that grows decides.
            QGridLayout* rejilla = destino.rejilla;
            if (GetAnchoEnLayoutControl(control) == layProporcional)
                rejilla->setColumnStretch(destino.columna,
                                          qMax(rejilla->columnStretch(destino.columna), GetAnchoControl(control)));
            if (GetAltoEnLayoutControl(control) == layProporcional)
                rejilla->setRowStretch(destino.fila, qMax(rejilla->rowStretch(destino.fila), GetAltoControl(control)));
        }
    }

    if (layout) {
        layout->setAlignment(ajustes.alineacion);
        if (ajustes.espaciado >= 0)
            layout->setSpacing(ajustes.espaciado);
        PonMargenes(layout, ajustes.margenes);
    }
    layouts.insert(contenedor->GetIdentificador(), layout);
    return layout;
}

// What `ordenados` already holds stays and must be sorted by X; the controls are inserted among
// it, equal X in order of arrival.
void ZCMapFormularioControles::OrdenaMOControlesPorX(const ListaControles& controles, ListaControles& ordenados)
{
    Lugares lugares = LugaresDe(ordenados);
    for (const Lugar& lugar : LugaresDe(controles))
        PonEnOrden(tlHorizontal, lugar, lugares);
    ordenados = ControlesDe(lugares);
}

// `porX` must be in the order that OrdenaMOControlesPorX gives, since the columns are worked out
// from it on each call.
int ZCMapFormularioControles::CalculaColumnaControlEnGrid(const ZCMapObjeto* control, const ListaControles& porX)
{
    return ColumnaEn(ColumnasPorX(porX), GetXControl(control));
}
