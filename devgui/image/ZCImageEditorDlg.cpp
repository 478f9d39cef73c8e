#include "devgui/image/ZCImageEditorDlg.h"

#include "devgui/image/ZCImageEditor.h"

#include <QVBoxLayout>

ZCImageEditorDlg::ZCImageEditorDlg(QWidget* padre)
    : ZCDialog(tr("Editor de imágenes"), padre), m_editor(new ZCImageEditor)
{
    AseguraMainLayout()->addWidget(m_editor);
    AddBotonesAceptarCancelar();
    adjustSize();
}

void ZCImageEditorDlg::SetImage(const QImage& imagen)
{
    m_imagen.SetImage(imagen);
    m_editor->SetImagenExterna(&m_imagen);
}

bool ZCImageEditorDlg::IsImagenModified() const { return m_editor->IsImagenModified(); }

#include "moc_ZCImageEditorDlg.cpp"
