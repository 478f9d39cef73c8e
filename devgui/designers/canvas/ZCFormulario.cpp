/*
 * Shows a form as a canvas and chooses, by mode, which widget stands for each control.
 * SetMapObjetoContenedor() tears everything down and builds it anew from the object. A form used
 * as a page inside another goes through SetPagina(), which may put the building off until
 * HazPagina() is called by the first show. Sizes are read from the object with writing switched
 * off, and only a resize in design mode is written back.
 */
#include "devgui/designers/canvas/ZCFormulario.h"

#include "basegui/drawing/ZCDrawer.h"
#include "basegui/drawing/ZCTonos.h"
#include "core/kinds/Control.h"
#include "core/model/ZCImagen.h"
#include "devgui/designers/controls/ZCCtrlBaseFormulario.h"
#include "devgui/designers/controls/ZCCtrlEdicionEspaciador.h"
#include "devgui/designers/controls/ZCCtrlEdicionGenerico.h"
#include "devgui/designers/controls/ZCCtrlEdicionGroupBox.h"
#include "devgui/designers/controls/ZCCtrlEdicionImagen.h"
#include "devgui/designers/controls/ZCCtrlEdicionLayout.h"
#include "devgui/designers/controls/ZCCtrlEdicionObjetoDibujo.h"
#include "devgui/designers/controls/ZCCtrlEdicionPVC.h"
#include "devgui/designers/controls/ZCLayoutDrawer.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QHBoxLayout>
#include <QLabel>
#include <QPainter>

void ZCFormulario::SetMapObjetoContenedor(ZCMapObjeto* formulario)
{
    ZCContenedorControles::SetMapObjetoContenedor(formulario);
    // Whoever builds directly has no page waiting any more; otherwise the next show would build it
    // all again.
    m_paginaPendiente = false;
    DeleteAllControles();
    // A widget takes only one layout, so the old one has to go before a new one can be set, be it
    // for the form or for the error message.
    delete layout();
    delete m_error;
    m_jerarquia.clear();
    m_filas.clear();
    m_columnas.clear();
    if (!formulario)
        return;
    // Tested before any control is made, so a form within itself gets only the message and the
    // nesting ends there.
    if (EstaDentroDeSiMismo()) {
        MuestraErrorInclusion();
        return;
    }
    CreaControles(moControl);
    // setGeometry() leads to resizeEvent(), which would write the size just read back into the
    // object as if the user had changed it.
    SetEscribeGeometria(false);
    setGeometry(0, 0, GetAnchoFormulario(formulario), GetAltoFormulario(formulario));
    SetEscribeGeometria(true);
    QPalette paleta = palette();
    paleta.setBrush(backgroundRole(), GetColorFondoFormulario(formulario).getColor());
    setPalette(paleta);
    update();
    // A canvas still hidden gets this from setVisible() once it is shown.
    if (isVisible() && GetModo() == modoDiseno)
        RecalculaLayouts();
}

// Pages

void ZCFormulario::SetPagina(ZCMapObjeto* formulario)
{
    // Calls the base class on purpose: the object is set, but nothing is built yet. HazPagina()
    // does the rest.
    ZCContenedorControles::SetMapObjetoContenedor(formulario);
    m_esPagina = true;
    m_paginaPendiente = formulario;
    // The loop does not stop at the first canvas, so fuera ends as the outermost one, or as this
    // form if there is none around it. Its mode decides: in a design the page waits until it is
    // shown, elsewhere it is built at once.
    const ZCContenedorControles* fuera = this;
    for (const QWidget* padre = parentWidget(); padre; padre = padre->parentWidget())
        if (const auto* lienzo = qobject_cast<const ZCContenedorControles*>(padre))
            fuera = lienzo;
    if (fuera->GetModo() != modoDiseno)
        HazPagina();
}

void ZCFormulario::HazPagina()
{
    // The flag is cleared before the work starts, so further shows find nothing to do.
    if (!std::exchange(m_paginaPendiente, false))
        return;
    // Building moves the form to 0, 0 in its own stored size, so the place is noted first.
    const QRect lugar = geometry();
    SetMapObjetoContenedor(GetMapObjeto());
    // SetMapObjetoContenedor() leaves writing switched on. A page gets its size from its holder,
    // and that size must not end up in the form's object.
    SetEscribeGeometria(false);
    AplicaLayouts();
    if (isVisible())
        setGeometry(lugar); // whoever holds the page has placed it
}

void ZCFormulario::showEvent(QShowEvent* event)
{
    HazPagina();
    ZCContenedorControles::showEvent(event);
}

// Compares the objects and looks only upwards. The same form may therefore appear twice side by
// side, but not inside itself.
bool ZCFormulario::EstaDentroDeSiMismo() const
{
    for (const QWidget* padre = parentWidget(); padre; padre = padre->parentWidget()) {
        const auto* fuera = qobject_cast<const ZCFormulario*>(padre);
        if (fuera && fuera->GetMapObjeto() == GetMapObjeto())
            return true;
    }
    return false;
}

void ZCFormulario::MuestraErrorInclusion()
{
    m_error = new QWidget(this);
    auto* icono = new QLabel(m_error);
    icono->setPixmap(QPixmap(GetGestorRecursos()->GetPathResource(ZCGestorRecursos::tf_verificar, 0)));
    auto* texto = new QLabel(tr("Error. Formulario incluido dentro de si mismo"), m_error);
    QFont fuente = texto->font();
    fuente.setWeight(QFont::Bold);
    texto->setFont(fuente);
    auto* fila = new QHBoxLayout(m_error);
    fila->addStretch();
    fila->addWidget(icono);
    fila->addWidget(texto);
    fila->addStretch();
    auto* caja = new QHBoxLayout(this);
    caja->setContentsMargins(0, 0, 0, 0);
    caja->addWidget(m_error);
    m_error->show();
}

// Controls

QWidget* ZCFormulario::CreaWidget(ZCMapObjeto* control, QWidget* padre) const
{
    const bool diseno = GetModo() == modoDiseno;
    const bool previo = GetModo() == modoPrevio;
    const EMITipoControl tipo = GetTipoControl(control);
    switch (tipo) {
    case ctDibujo:
        if (diseno)
            return new ZCCtrlEdicionImagen(control, padre);
        break;
    case ctCajaDeGrupo:
        if (diseno)
            return new ZCCtrlEdicionGroupBox(control, padre);
        break;
    case ctObjetoDibujo:
        if (diseno)
            return new ZCCtrlEdicionObjetoDibujo(control, padre);
        break;
    case ctVistaDeDatos: return new ZCCtrlEdicionPVC(padre);
    // A preview has no widget for layouts and spacers, so code that goes through the controls has
    // to expect a null GetWidget().
    case ctLayout: return previo ? nullptr : new ZCCtrlEdicionLayout(control, padre);
    case ctEspaciador: return previo ? nullptr : new ZCCtrlEdicionEspaciador(control, padre);
    default: break;
    }
    // The factory may return null for a type. The generic widget then keeps the control visible.
    QWidget* widget = ZCMapFormularioControles().CreaControl(padre, control, false);
    return widget ? widget : new ZCCtrlEdicionGenerico(control, padre);
}

ZCCtrlBase* ZCFormulario::CreaControl(ZCMapObjeto* control, QWidget* padre)
{
    auto* envoltura = new ZCCtrlBaseFormulario(control, CreaWidget(control, padre));
    envoltura->MapControlToWidget();
    if (QWidget* widget = envoltura->GetWidget())
        widget->show(); // the canvas may be seen already
    return envoltura;
}

ZCMapObjeto* ZCFormulario::NewMapControl(int tipo, int subtipo, const QRect* rect)
{
    ZCMapObjeto* control = GetMapObjeto()->NewObjeto(moControl);
    SetTipoControl(control, EMITipoControl(tipo));
    // CreaNewControl() passes null and sets the geometry itself afterwards.
    if (rect)
        SetRectControl(control, *rect);
    // A new field name starts with the formula #ID, but only if the control's table exists and has
    // a field called ID.
    if (tipo == ctNombreDeCampo) {
        const ZCMapObjeto* tabla = GetTablaFormularioControl(control);
        if (tabla && tabla->GetObjeto(moCampo, QLatin1String("ID")))
            SetCampoControl(control, ZCFormula(QStringLiteral("#ID")));
    } else if (tipo == ctTextoEstatico) {
        control->SetNombres(ZCStringsMapIdiomas(tr("Texto")));
    }
    // The numbers come from the palette's entries. With subtipoNinguno nothing more is set.
    switch (subtipo) {
    case subtipoLayoutHorizontal: SetTipoLayoutControl(control, tlHorizontal); break;
    case subtipoLayoutVertical: SetTipoLayoutControl(control, tlVertical); break;
    case subtipoLayoutGrid: SetTipoLayoutControl(control, tlGrid); break;
    case subtipoEspaciadorFijo: SetTipoEspaciadorControl(control, espFijo); break;
    case subtipoEspaciadorExpandible: SetTipoEspaciadorControl(control, espExpandible); break;
    default: break;
    }
    return control;
}

// The widget itself

QSize ZCFormulario::sizeHint() const
{
    // The hint is the size stored in the object, which need not be the present size of the widget.
    const ZCMapObjeto* formulario = GetMapObjeto();
    return formulario ? QSize(GetAnchoFormulario(formulario), GetAltoFormulario(formulario)) : QWidget::sizeHint();
}

void ZCFormulario::setVisible(bool visible)
{
    // The base class comes first, so the form is already shown when the layouts are calculated.
    ZCContenedorControles::setVisible(visible);
    if (visible && GetModo() == modoDiseno)
        RecalculaLayouts();
}

QColor ZCFormulario::GetColorGrid() const { return ZCTonos::TextoSobre(palette().color(backgroundRole())); }

void ZCFormulario::paintEvent(QPaintEvent* event)
{
    // The block ends the painter before the base class opens its own, since only one may paint on
    // a widget at a time. The grid therefore comes on top of the background and the layout marks.
    if (const ZCMapObjeto* formulario = GetMapObjeto()) {
        QPainter pintor(this);
        const ZCImagen* fondo = GetImagenFondoFormulario(formulario);
        if (fondo && !fondo->isNull())
            ZCDrawer::DrawPixmapHdpi(&pintor, rect(), GetAspectoDibujoFormulario(formulario),
                                     QPixmap::fromImage(fondo->GetImage()));
        if (GetModo() == modoDiseno)
            ZCLayoutDrawer().Draw(&pintor, formulario, &m_filas, &m_columnas);
    }
    ZCContenedorControles::paintEvent(event);
}

void ZCFormulario::resizeEvent(QResizeEvent* event)
{
    ZCContenedorControles::resizeEvent(event);
    if (EscribeAhora()) {
        SetAnchoFormulario(GetMapObjeto(), width());
        SetAltoFormulario(GetMapObjeto(), height());
    }
    // Sent also when the size was not written, as in a preview or while writing is switched off,
    // but not for a resize held back while the form was hidden.
    if (GetMapObjeto() && !testAttribute(Qt::WA_PendingResizeEvent))
        emit GeometryChanged(rect());
}

#include "moc_ZCFormulario.cpp"
