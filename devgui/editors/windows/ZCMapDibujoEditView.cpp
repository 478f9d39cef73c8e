/*
 * Lets the user draw on a private copy of a drawing's picture and writes it back at set moments.
 * Reset copies the object's picture into m_imagen and gives the image editor its address, so the
 * editor works on that copy. Guarda compares the copy with m_guardada and stores it as one undo
 * step if they differ; it runs when the focus leaves the editor, when the window is hidden and
 * when it is destroyed.
 */
#include "devgui/editors/windows/ZCMapDibujoEditView.h"

#include "core/kinds/Dibujo.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/Editores.h"
#include "devgui/image/ZCImageEditor.h"

#include <QApplication>

static const RegistraEditor editorDeDibujos(moDibujo, NuevoEditor<ZCMapDibujoEditView>);

ZCMapDibujoEditView::ZCMapDibujoEditView(ZCMapObjeto* dibujo, QWidget* parent, Qt::WindowFlags flags)
    : ZCMapObjetoEditView(dibujo, parent, flags), m_editor(new ZCImageEditor(this))
{
    // Clears any window flag the editor has set for itself, so that it is embedded here instead of
    // opening as a window of its own.
    m_editor->setWindowFlags(Qt::Widget);
    setCentralWidget(m_editor);
    Reset();
    connect(qApp, &QApplication::focusChanged, this, &ZCMapDibujoEditView::OnFocoCambiado);
    // A change of the box may alter whether the object can be edited. Only the enabled state is
    // renewed; the picture and any strokes stay.
    connect(GetEstibador(), &ZCMapEstibador::signalCajaModified, this, [this](const ZCMapCaja* caja) {
        if (m_objeto && m_objeto->GetCaja() == caja)
            m_editor->setEnabled(SePuedeEditar(m_objeto));
    });
}

ZCMapDibujoEditView::~ZCMapDibujoEditView()
{
    Guarda();
    disconnect(qApp, nullptr, this, nullptr); // the keyboard leaves the window as it goes
}

void ZCMapDibujoEditView::Reset()
{
    // Without this test a change of, say, the name would copy the stored picture over strokes not
    // yet saved. The first call gets past it because the editor does not hold m_imagen yet.
    if (!m_objeto || (m_editor->GetImagen() == &m_imagen && GetImagenDibujo(m_objeto)->GetImage() == m_original))
        return; // something else of the object has changed
    m_imagen = *GetImagenDibujo(m_objeto);
    m_original = m_imagen.GetImage();
    // An empty drawing gets a transparent canvas of 100 by 100. m_original stays null like the
    // object's picture, while m_guardada takes the canvas, so a blank that nobody drew on is not
    // stored.
    if (m_imagen.isNull()) {
        QImage vacia(100, 100, QImage::Format_ARGB32);
        vacia.fill(Qt::transparent);
        m_imagen.SetImage(vacia);
    }
    m_guardada = m_imagen.GetImage();
    m_editor->SetImagenExterna(&m_imagen);
    m_editor->SetMapObjeto(m_objeto);
    m_editor->setEnabled(SePuedeEditar(m_objeto));
}

void ZCMapDibujoEditView::Guarda()
{
    // A stroke still under way is ended first, so that it takes part in the comparison below.
    m_editor->GetScrollArea()->GetCanvas()->TerminaTrazo();
    if (!m_objeto || m_imagen.EnSuFormato() == m_guardada)
        return;
    const PasoEdicion paso(GetPila(m_objeto), m_objeto,
                           tr("Modificar dibujo %1").arg(m_objeto->GetIdentificador().GetTexto()));
    if (!paso)
        return;
    // Both are set before the object is written, so a Reset that follows the write finds the
    // picture equal to m_original and returns early.
    m_original = m_guardada = m_imagen.EnSuFormato();
    const Anuncio anuncio = Anuncio::Modificacion(m_objeto, Dibujo_Imagen, this);
    m_objeto->SetDataPropiedad(Dibujo_Imagen, ZCImagen(m_guardada));
}

/// Menus and dialogs of the editor are part of it.
static bool EsDelEditor(const QWidget* ventana, const QWidget* widget)
{
    // parentWidget() also leads from a dialog to the window that owns it. A widget from elsewhere
    // climbs to null and gives false, as a null widget does.
    while (widget && widget != ventana)
        widget = widget->parentWidget();
    return widget;
}

void ZCMapDibujoEditView::OnFocoCambiado(QWidget* antes, QWidget* ahora)
{
    // Stands in for the new focus when no widget has it. If the editor opens its own menu, the
    // menu is found here and nothing is saved; if the user goes to another program with no popup
    // or dialog open, both are null and the drawing is saved.
    const QWidget* abierta = QApplication::activePopupWidget();
    if (!abierta)
        abierta = QApplication::activeModalWidget();
    // Commands draw, too, while a panel has the keyboard: who saves takes it away from there.
    if (antes && (!ahora || EsDelEditor(this, antes)) && !EsDelEditor(this, ahora ? ahora : abierta))
        Guarda();
}

void ZCMapDibujoEditView::hideEvent(QHideEvent* event)
{
    Guarda();
    ZCMapObjetoEditView::hideEvent(event);
}

#include "moc_ZCMapDibujoEditView.cpp"
