#pragma once

#include "core/model/ZCImagen.h"
#include "devgui/editors/ZCMapObjetoEditView.h"

class ZCImageEditor;

/// Draws in a picture of its own, and stores it in the drawing object as one step of the main window when the keyboard
/// leaves it, or the window goes.
class ZCMapDibujoEditView : public ZCMapObjetoEditView
{
    Q_OBJECT
public:
    explicit ZCMapDibujoEditView(ZCMapObjeto* dibujo, QWidget* parent = nullptr,
                                 Qt::WindowFlags flags = Qt::WindowFlags());
    ~ZCMapDibujoEditView() override;

    void Reset() override;
    /// Stores what was drawn, if anything was.
    void Guarda();

protected:
    void hideEvent(QHideEvent*) override;

private:
    void OnFocoCambiado(QWidget* antes, QWidget* ahora);

    ZCImagen m_imagen;
    QImage m_original; ///< what the object holds
    QImage m_guardada; ///< the same, or what an empty one begins with
    ZCImageEditor* m_editor;
};
