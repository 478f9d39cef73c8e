#include "devgui/widgets/formularios/ZCMapFormularioControles.h"

#include "basegui/editors/ZAbstractBrowser.h"

#include <QApplication>
#include <QBoxLayout>
#include <QGridLayout>
#include <QStyle>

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

bool Encierra(const ZCMapObjeto* fuera, const ZCMapObjeto* dentro)
{
    const QRect rect = GetRectControl(dentro);
    return !rect.isEmpty() && GetRectControl(fuera).contains(rect);
}

/// The innermost layout around a control; null when it stands in that of the form.
const ZCMapObjeto* LayoutQueEncierra(const ZCMapObjeto* control, const ListaControles& layouts,
                                     const ListaControles& hijos)
{
    const ZCMapObjeto* mejor = nullptr;
    for (const ZCMapObjeto* layout : layouts) {
        const bool encajan = EsLayoutControl(control) && GetRectControl(control) == GetRectControl(layout);
        if (layout != control && Encierra(layout, control) && !hijos.contains(layout) && !encajan &&
            !(mejor && Encierra(layout, mejor)))
            mejor = layout;
    }
    return mejor;
}

/// Whether a control comes after another one in a layout of that type.
bool VaDespues(EMITipoLayout tipo, const ZCMapObjeto* otro, const ZCMapObjeto* control)
{
    switch (tipo) {
    case tlHorizontal: return GetXControl(otro) > GetXControl(control);
    case tlVertical: return GetYControl(otro) > GetYControl(control);
    case tlGrid: {
        const int fin = GetYControl(control) + GetAltoControl(control);
        const int finOtro = GetYControl(otro) + GetAltoControl(otro);
        return GetYControl(otro) > fin ||
               (GetYControl(otro) < fin && GetYControl(control) < finOtro && GetXControl(otro) > GetXControl(control));
    }
    default: return false;
    }
}

void PonEnOrden(EMITipoLayout tipo, const ZCMapObjeto* control, ListaControles& lista)
{
    int lugar = 0;
    while (lugar < lista.size() && !VaDespues(tipo, lista.at(lugar), control))
        ++lugar;
    lista.insert(lugar, control);
}

QWidget* WidgetDe(const ZCMapObjeto* control, const QList<QWidget*>& widgets)
{
    const ZCContenedorMapObjetos* formulario = control->GetContenedor();
    return formulario ? widgets.value(formulario->LocalizaObjeto(control)) : nullptr;
}

/// A widget fixed or growing as the control says.
void PonPoliticas(const ZCMapObjeto* control, QWidget* widget)
{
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

bool ZCMapFormularioControles::CalculaJerarquiaLayoutsMOFormulario(const ZCMapObjeto* formulario, Jerarquia& jerarquia)
{
    const ZCSublista controles = GetSubObjetos(formulario, moControl);
    if (controles.isEmpty())
        return false;
    jerarquia.clear();

    ListaControles layouts;
    for (const ZCMapObjeto* control : controles)
        if (EsContenedor(control))
            layouts.append(control);

    // A layout drawn inside a control is that control's own.
    ListaControles interiores;
    for (const ZCMapObjeto* control : controles) {
        if (GetTipoControl(control) == ctLayout)
            continue;
        for (const ZCMapObjeto* layout : qAsConst(layouts)) {
            if (layout != control && Encierra(control, layout) && GetRectControl(control) != GetRectControl(layout)) {
                jerarquia[control].append(layout);
                interiores.append(layout);
                break;
            }
        }
    }

    for (const ZCMapObjeto* control : controles) {
        if (EsLayoutControl(control) && interiores.contains(control))
            continue;
        const ZCMapObjeto* layout = LayoutQueEncierra(control, layouts, jerarquia.value(control));
        const ZCMapObjeto* contenedor = layout ? layout : formulario;
        PonEnOrden(AjustesDe(contenedor).tipo, control, jerarquia[contenedor]);
    }
    return true;
}

QLayout* ZCMapFormularioControles::CreaLayoutMO(const ZCMapObjeto* contenedor, const Jerarquia& jerarquia,
                                                const QList<QWidget*>& widgets,
                                                QMap<ZCIdentificadorPrimario, QLayout*>& layouts)
{
    const AjustesLayout ajustes = AjustesDe(contenedor);
    const ListaControles hijos = jerarquia.value(contenedor);
    ListaControles porX;
    Destino destino;
    switch (ajustes.tipo) {
    case tlHorizontal: destino.caja = new QHBoxLayout; break;
    case tlVertical: destino.caja = new QVBoxLayout; break;
    case tlGrid:
        destino.rejilla = new QGridLayout;
        OrdenaMOControlesPorX(hijos, porX);
        break;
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
        destino.peso = politica == layProporcional ? largo : 0;
        if (destino.rejilla) {
            if (anterior && GetYControl(control) >= GetYControl(anterior) + GetAltoControl(anterior))
                ++destino.fila;
            destino.columna = CalculaColumnaControlEnGrid(control, porX);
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

void ZCMapFormularioControles::OrdenaMOControlesPorX(const ListaControles& controles, ListaControles& ordenados)
{
    for (const ZCMapObjeto* control : controles)
        PonEnOrden(tlHorizontal, control, ordenados);
}

int ZCMapFormularioControles::CalculaColumnaControlEnGrid(const ZCMapObjeto* control, const ListaControles& porX)
{
    int columna = 0;
    const ZCMapObjeto* anterior = nullptr;
    for (const ZCMapObjeto* otro : porX) {
        if (GetTipoControl(otro) == ctEspaciador)
            continue;
        if (GetXControl(otro) > GetXControl(control))
            break;
        if (anterior && GetXControl(anterior) + GetAnchoControl(anterior) <= GetXControl(otro))
            ++columna;
        anterior = otro;
    }
    return columna;
}
