#pragma once

#include "basegui/app/ZCDialog.h"
#include "core/model/ZCImagen.h"

class ZCImageEditor;

/// Edits a copy of a picture. The caller takes it over when the dialog was accepted and the picture is modified.
class ZCImageEditorDlg : public ZCDialog
{
    Q_OBJECT
public:
    explicit ZCImageEditorDlg(QWidget* padre = nullptr);

    void SetImage(const QImage& imagen);
    /// In the format that the picture had.
    QImage& GetImage();
    bool IsImagenModified() const;

protected:
    bool HayTrabajo() const override;

private:
    ZCImagen m_imagen;
    QImage m_resultado;
    ZCImageEditor* m_editor;
};
