/*
 * Keeps the grid marks of layouts up to date while a form is drawn, and gives a form a real Qt
 * layout when it is to be laid out. RecalculaLayouts first works out which controls belong to
 * which layout, and CalculaGridLayout then reads that for the form and for its layout controls.
 * AplicaLayouts is a path of its own: it builds a layout over the widgets of the controls and
 * installs it.
 */
#include "core/kinds/Control.h"
#include "devgui/designers/canvas/ZCFormulario.h"
#include "devgui/designers/controls/ZCCtrlBase.h"
#include "devgui/designers/controls/ZCCtrlEdicionLayout.h"

#include <QFrame>

// Layouts: their marks while a form is drawn, and their effect.

void ZCFormulario::OnControlesChanged() { RecalculaLayouts(); }

void ZCFormulario::RecalculaLayouts()
{
    const ZCMapObjeto* formulario = GetMapObjeto();
    if (!formulario)
        return;
    // The hierarchy has to be filled before CalculaGridLayout is called, which looks up the
    // members of a layout here and nowhere else.
    m_jerarquia.clear();
    ZCMapFormularioControles().CalculaJerarquiaLayoutsMOFormulario(formulario, m_jerarquia);
    if (CalculaGridLayout(formulario, m_filas, m_columnas))
        update();
    for (const ZCCtrlBase* control : GetControles()) {
        QWidget* widget = control->GetWidget();
        const ZCMapObjeto* objeto = control->GetMapObjeto();
        ZCCtrlEdicionLayout* marcas =
            widget && objeto && EsLayoutControl(objeto) ? ZCCtrlEdicionLayout::De(widget) : nullptr;
        QVector<int> filas, columnas;
        if (!marcas || !CalculaGridLayout(objeto, filas, columnas))
            continue;
        // Edges count from the corner of the layout, but the marks may lie deeper in its widget.
        // With marks 20 pixels below that corner, an inner row edge at 50 becomes 30.
        const QPoint esquina = marcas == widget ? QPoint() : marcas->mapTo(widget, QPoint());
        for (int i = 0; i < filas.size() - 1; ++i)
            filas[i] -= esquina.y();
        for (int i = 0; i < columnas.size() - 1; ++i)
            columnas[i] -= esquina.x();
        marcas->SetGrid(filas, columnas);
    }
}

bool ZCFormulario::CalculaGridLayout(const ZCMapObjeto* layout, QVector<int>& filas, QVector<int>& columnas)
{
    // Stays at 0,0 for a form, whose controls already count from its own corner.
    QPoint origen;
    EMITipoLayout tipo = tlNinguno;
    if (layout->GetTipo() == moControl) {
        tipo = GetTipoLayoutControl(layout);
        origen = GetRectControl(layout).topLeft();
    } else if (layout->GetTipo() == moFormulario) {
        tipo = GetTipoLayoutFormulario(layout);
    }
    if (tipo != tlGrid)
        return false;

    filas.clear();
    columnas.clear();
    const QList<const ZCMapObjeto*> miembros = m_jerarquia.value(layout);
    ZCMapFormularioControles controles;
    QList<const ZCMapObjeto*> porX;
    controles.OrdenaMOControlesPorX(miembros, porX);
    const ZCMapObjeto* anterior = nullptr;
    int fila = 0;
    // For a layout at 100,50, a member at 110,60 of 80 by 20 puts its column edge at 90 and its
    // row edge at 30. A next member at y 80 is still in that row, one at 81 begins another. Rows
    // are only counted up, so the members have to come from top to bottom.
    for (const ZCMapObjeto* miembro : miembros) {
        if (GetTipoControl(miembro) == ctEspaciador)
            continue;
        // Controls that touch are one row here, unlike in the layout itself.
        if (anterior && GetYControl(miembro) > GetYControl(anterior) + GetAltoControl(anterior))
            ++fila;
        anterior = miembro;
        const int columna = controles.CalculaColumnaControlEnGrid(miembro, porX);
        const QRect rect = GetRectControl(miembro).translated(-origen);
        // New places are filled with 0, so the first member of a column sets its edge.
        if (columnas.size() <= columna)
            columnas.resize(columna + 1);
        if (filas.size() <= fila)
            filas.resize(fila + 1);
        columnas[columna] = qMax(columnas[columna], rect.x() + rect.width());
        filas[fila] = qMax(filas[fila], rect.y() + rect.height());
    }
    return true;
}

/// The client puts a frame around a form, inside which it is laid out. Pages have none.
static int AnchoDeMarcoEnCliente(QWidget* formulario)
{
    QFrame marco(formulario);
    marco.setFrameShape(QFrame::StyledPanel);
    return marco.frameWidth();
}

bool ZCFormulario::AplicaLayouts()
{
    if (!GetMapObjeto())
        return false;
    QList<QWidget*> widgets;
    for (const ZCCtrlBase* control : GetControles())
        widgets.append(control->GetWidget());
    QMap<ZCIdentificadorPrimario, QLayout*> layouts;
    QLayout* hecho = ZCMapFormularioControles().CreaLayoutMOFormulario(GetMapObjeto(), widgets, layouts);
    if (!hecho)
        return false;
    // Qt refuses a second layout on a widget, so the old one goes first, but only once the new one
    // exists.
    delete layout();
    setLayout(hecho);
    const int marco = m_esPagina ? 0 : AnchoDeMarcoEnCliente(this);
    setContentsMargins(marco, marco, marco, marco);
    // Those that came into another widget have been hidden, and a layout leaves no room for them.
    for (QWidget* widget : qAsConst(widgets))
        if (widget)
            widget->show();
    return true;
}
