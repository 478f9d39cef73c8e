/*
 * Draws one report section as a white canvas and converts between its pixels and the measures
 * stored in the section, at the resolution DPI. Setting a section rebuilds the controls and sizes
 * the canvas from the stored values. The way back is EscribeSize, called from outside or by
 * resizeEvent while writing is on.
 */
#include "devgui/designers/reports/ZCSeccionInforme.h"

#include "core/kinds/ControlInforme.h"
#include "core/kinds/SeccionInforme.h"
#include "devgui/designers/reports/ZCCtrlBaseInforme.h"
#include "devgui/designers/reports/ZCCtrlInformeWidget.h"

ZCSeccionInforme::ZCSeccionInforme(QWidget* padre) : ZCContenedorControles(padre) { SetEscribeGeometria(false); }

void ZCSeccionInforme::SetMapObjetoContenedor(ZCMapObjeto* seccion)
{
    DeleteAllControles();
    ZCContenedorControles::SetMapObjetoContenedor(seccion);
    if (!seccion)
        return;
    CreaControles();
    // Writing must be off before setGeometry, or resizeEvent could store the size that has just
    // been read.
    SetEscribeGeometria(false);
    setGeometry(QRect(QPoint(0, 0), GetSizeSeccion()));
    QPalette paleta = palette();
    paleta.setBrush(backgroundRole(), Qt::white);
    setPalette(paleta);
}

ZCCtrlBase* ZCSeccionInforme::CreaControl(ZCMapObjeto* control, QWidget* padre)
{
    auto* envoltura = new ZCCtrlBaseInforme(control, new ZCCtrlInformeWidget(control, padre));
    envoltura->MapControlToWidget();
    return envoltura;
}

ZCMapObjeto* ZCSeccionInforme::NewMapControl(int tipo, int, const QRect* rect)
{
    ZCMapObjeto* control = GetMapObjeto()->NewObjeto(moControlInforme);
    SetTipoControlInforme(control, EMITipoControlInforme(tipo));
    // Without a rectangle the control keeps the geometry that NewObjeto gave it.
    if (rect) {
        SetXPixelsControlInforme(control, rect->x(), DPI);
        SetYPixelsControlInforme(control, rect->y(), DPI);
        SetAnchoPixelsControlInforme(control, rect->width(), DPI);
        SetAltoPixelsControlInforme(control, rect->height(), DPI);
    }
    if (tipo == tciTexto || tipo == tciTextoEnriquecido)
        control->SetNombres(ZCStringsMapIdiomas(tr("Texto")));
    return control;
}

QSize ZCSeccionInforme::GetSizeSeccion() const
{
    return {GetAnchoPixelsSeccionInforme(GetMapObjeto(), DPI), GetAltoPixelsSeccionInforme(GetMapObjeto(), DPI)};
}

void ZCSeccionInforme::EscribeSize()
{
    // If the stored width is 400, the controls need 300 and the canvas is now 250 wide, 300 is
    // stored. The canvas itself is not resized here, and the signal is sent even if neither side
    // changed.
    const QSize antes = GetSizeSeccion(), minimo = CalculaSizeMin();
    if (width() != antes.width())
        SetAnchoPixelsSeccionInforme(GetMapObjeto(), qMax(width(), minimo.width()), DPI);
    if (height() != antes.height())
        SetAltoPixelsSeccionInforme(GetMapObjeto(), qMax(height(), minimo.height()), DPI);
    emit GeometryChanged(rect());
}

void ZCSeccionInforme::resizeEvent(QResizeEvent*)
{
    if (EscribeAhora())
        EscribeSize();
}

#include "moc_ZCSeccionInforme.cpp"
