/*
 * Carries geometry between a report control and its widget, and proposes a size for the control
 * from its content. MapControlToWidget goes from object to widget, while the four setters write
 * pixels back into the object. Both directions use the fixed resolution of ZCCtrlInformeWidget,
 * whatever the screen has, so they must keep sharing dpiSeccion.
 */
#include "devgui/designers/reports/ZCCtrlBaseInforme.h"

#include "core/kinds/ControlInforme.h"
#include "core/model/ZCImagen.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "devgui/designers/reports/ZCCtrlInformeWidget.h"
#include "devgui/widgets/colores/Papel.h"

#include <QFontMetrics>

static constexpr int dpiSeccion = ZCCtrlInformeWidget::dpi;

void ZCCtrlBaseInforme::MapControlToWidget()
{
    if (!GetWidget() || !GetMapObjeto())
        return;
    GetWidget()->setGeometry(GetRectPixelsControlInforme(GetMapObjeto(), dpiSeccion));
    GetWidget()->update();
}

// The setters change the object alone; the widget moves when MapControlToWidget is called.
void ZCCtrlBaseInforme::SetX(int x) { SetXPixelsControlInforme(GetMapObjeto(), x, dpiSeccion); }
void ZCCtrlBaseInforme::SetY(int y) { SetYPixelsControlInforme(GetMapObjeto(), y, dpiSeccion); }
void ZCCtrlBaseInforme::SetAncho(int ancho) { SetAnchoPixelsControlInforme(GetMapObjeto(), ancho, dpiSeccion); }
void ZCCtrlBaseInforme::SetAlto(int alto) { SetAltoPixelsControlInforme(GetMapObjeto(), alto, dpiSeccion); }

// Measures one line of text in the font of the control. A formula counts as its result length in
// widths of the digit 0, since its value is not known here; without one the longest of the names
// is measured, so that the others fit as well. With neither, the size is invalid, which
// GetSizeHint tests for.
static QSize SizeDeFormula(const ZCMapObjeto* control, const ZCFormula& formula, const QWidget* widget)
{
    QFont fuente = FuenteDePapel(GetFuenteControlInforme(control));
    if (widget)
        fuente.setPointSizeF(fuente.pointSizeF() * dpiSeccion / widget->logicalDpiY());
    const QFontMetrics letra(fuente);
    if (!formula.isEmpty())
        return {letra.horizontalAdvance(QLatin1Char('0')) * formula.GetLenResultado(GetTablaAsociada(control)),
                letra.height()};
    const QString nombre = control->GetNombres().GetLongestString();
    return nombre.isEmpty() ? QSize(-1, -1) : letra.size(Qt::TextSingleLine, nombre);
}

QSize ZCCtrlBaseInforme::GetSizeContenido() const
{
    // Needs a control; GetSizeHint makes sure of one before it calls this.
    return SizeDeFormula(GetMapObjeto(), GetContenidoControlInforme(GetMapObjeto()), GetWidget());
}

QSize ZCCtrlBaseInforme::GetSizeHint() const
{
    const ZCMapObjeto* control = GetMapObjeto();
    const QSize base = ZCCtrlBase::GetSizeHint();
    if (!control)
        return base;
    const ZCImagen* dibujo = nullptr;
    switch (GetTipoControlInforme(control)) {
    case tciTexto: {
        const QSize size = GetSizeContenido();
        return size.isValid() ? size : base;
    }
    case tciTextoEnriquecido:
        return SizeDeFormula(control, GetCampoObjetoTextoControlInforme(control), GetWidget()) + QSize(4, 4);
    case tciDibujoEstatico:
    case tciCampoDibujo:
        dibujo = GetImagenDibujoControlInforme(control);
        // A picture proposes its own size in pixels; while none is loaded, the hint of the base
        // class stands.
        return dibujo && !dibujo->isNull() ? dibujo->GetImage().size() : base;
    case tciFigura: return {192, 192};
    case tciCodigoDeBarras: return {192, 96};
    case tciSecuenciaDeEscape: return {19, 9};
    case tciSubInforme: break;
    }
    return base;
}
