/*
 * Applies the layouts of a form for good, or shows the form in a dialog to be tried. Applying
 * rebuilds the canvas in layout mode, lets the layouts place the widgets, writes the resulting
 * rectangles into the map objects and then returns the canvas to design mode. The preview builds a
 * ZCFormulario of its own in preview mode and leaves m_formulario as it is.
 */
#include "basegui/editors/ZAbstractBrowser.h"
#include "core/kinds/Control.h"
#include "core/kinds/Formulario.h"
#include "devgui/designers/ZCMapFormularioEditView.h"
#include "devgui/designers/canvas/ZCFormulario.h"
#include "devgui/designers/canvas/ZCTrackerContenedor.h"
#include "devgui/designers/controls/ZCCtrlBase.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QAbstractButton>
#include <QDialog>
#include <QScopedValueRollback>
#include <QVBoxLayout>

// What a form will be: laid out, and tried.

void ZCMapFormularioEditView::OnAplicarLayouts()
{
    if (!m_objeto || GetTipoLayoutFormulario(m_objeto) == tlNinguno)
        return;
    const auto paso = m_tracker->AbrePaso(tr("Aplicar layouts"));
    if (!*paso)
        return;
    QList<ZCMapObjeto*> cambiados;
    Suelta();
    // The mode is set before the rebuild because CreaWidget() chooses the widgets by it. Layout
    // mode, unlike preview, has widgets for layouts and spacers too. EscribeAhora() is false in
    // it, so the sizes are written by hand below.
    m_formulario->SetModo(ZCContenedorControles::modoLayout);
    m_formulario->SetMapObjetoContenedor(m_objeto);
    // What sticks out of its row afterwards would belong to it no longer. A spacer of no size would not, either, and
    // would not grow with the form.
    for (const ZCCtrlBase* control : m_formulario->GetControles())
        if (GetTipoControl(control->GetMapObjeto()) == ctEspaciador && control->GetWidget())
            control->GetWidget()->setMinimumSize(1, 1);
    if (m_formulario->AplicaLayouts()) {
        // The form grows where its layout needs more room and never shrinks: 200 x 100 with a
        // minimum of 240 x 80 becomes 240 x 100.
        const QSize cabe = m_formulario->size().expandedTo(m_formulario->layout()->totalMinimumSize());
        SetAnchoFormulario(m_objeto, cabe.width());
        SetAltoFormulario(m_objeto, cabe.height());
        m_formulario->resize(cabe);
        m_formulario->layout()->activate();
        for (ZCCtrlBase* control : m_formulario->GetControles()) {
            const QWidget* widget = control->GetWidget();
            if (!widget)
                continue;
            const QRect antes = GetRectControl(control->GetMapObjeto());
            // Controls keep their position relative to the form, while pos() would be relative to
            // the parent widget, which may be another one.
            const QPoint lugar = widget->mapTo(m_formulario, QPoint());
            control->SetX(lugar.x());
            control->SetY(lugar.y());
            control->SetAncho(widget->width());
            control->SetAlto(widget->height());
            if (GetRectControl(control->GetMapObjeto()) != antes)
                cambiados.append(control->GetMapObjeto());
        }
    }
    // This deletes the wrappers and the layout made for layout mode. The list of changes holds map
    // objects, so it can still be gone through after Reset().
    m_formulario->SetMapObjetoContenedor(nullptr);
    m_formulario->SetModo(ZCContenedorControles::modoDiseno);
    Reset();
    for (ZCMapObjeto* control : qAsConst(cambiados))
        OnMapControlGeometriaChanged(control);
    OnMapContenedorGeometryChanged(m_objeto, {});
}

static QAbstractButton* BotonDePrevio(QWidget* widget)
{
    // Some widgets come inside a ZAbstractBrowser, so the button is looked for within it. The
    // result is null for whatever is no button.
    auto* envoltura = qobject_cast<ZAbstractBrowser*>(widget);
    return qobject_cast<QAbstractButton*>(envoltura ? envoltura->GetWidget() : widget);
}

void ZCMapFormularioEditView::OnPrevisualizar()
{
    if (!m_objeto)
        return;
    // exec() runs an event loop in which the dialog may die with its parent. The pointer is null
    // then, and the delete at the end does nothing.
    const QPointer<QDialog> dialogo(new QDialog(this));
    auto* formulario = new ZCFormulario(dialogo, ZCContenedorControles::modoPrevio);
    formulario->SetMapObjetoContenedor(m_objeto);
    formulario->setSizePolicy(QSizePolicy::Minimum, QSizePolicy::Minimum);
    // With layouts the form follows the size of the dialog; without them nothing could adapt, so
    // the dialog is fixed to the size of the form.
    if (formulario->AplicaLayouts()) {
        auto* caja = new QVBoxLayout(dialogo);
        caja->setContentsMargins(0, 0, 0, 0);
        caja->addWidget(formulario);
    } else {
        dialogo->setFixedSize(formulario->size());
    }
    for (const ZCCtrlBase* control : formulario->GetControles()) {
        const ZCMapObjeto* objeto = control->GetMapObjeto();
        const EMIComandosControl comando = GetComandoControl(objeto);
        const bool cierra = comando == cmdAceptar || comando == cmdCancelar || comando == cmdAceptarSinCerrar;
        if (GetTipoControl(objeto) == ctBoton && cierra)
            if (const QAbstractButton* boton = BotonDePrevio(control->GetWidget()))
                connect(boton, &QAbstractButton::clicked, dialogo.data(), &QDialog::accept);
    }
    QString titulo = m_objeto->GetIdentificador().GetTexto();
    if (!m_objeto->GetNombre().isEmpty())
        titulo += tr(" (%1)").arg(m_objeto->GetNombre());
    dialogo->setWindowTitle(titulo);
    dialogo->setWindowIcon(GetGestorRecursos()->GetIcono(moFormulario));
    dialogo->exec();
    delete dialogo;
}
