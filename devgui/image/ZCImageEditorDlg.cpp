/*
 * Puts the image editor in a dialog with accept and cancel buttons. The editor works on the
 * dialog's own ZCImagen, by pointer, and the result is converted when it is asked for.
 */
#include "devgui/image/ZCImageEditorDlg.h"

#include "devgui/image/ZCImageEditor.h"

#include <QVBoxLayout>

ZCImageEditorDlg::ZCImageEditorDlg(QWidget* padre)
    : ZCDialog(tr("Editor de imágenes"), padre), m_editor(new ZCImageEditor)
{
    AseguraMainLayout()->addWidget(m_editor);
    AddBotonesAceptarCancelar();
    resize(840, 580);
}

void ZCImageEditorDlg::SetImage(const QImage& imagen)
{
    m_imagen.SetImage(imagen);
    m_editor->SetImagenExterna(&m_imagen);
}

QImage& ZCImageEditorDlg::GetImage()
{
    // Before the conversion, so that a stroke still being drawn is finished first.
    m_editor->GetScrollArea()->GetCanvas()->TerminaTrazo();
    m_resultado = m_imagen.EnSuFormato();
    return m_resultado;
}

bool ZCImageEditorDlg::IsImagenModified() const { return m_editor->IsImagenModified(); }

bool ZCImageEditorDlg::HayTrabajo() const
{
    return IsImagenModified() || m_editor->GetScrollArea()->GetCanvas()->HayTrazo();
}

#include "moc_ZCImageEditorDlg.cpp"
