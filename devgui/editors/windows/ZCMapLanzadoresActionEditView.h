/*
 * Declares the window that joins a preview of a menu or toolbar with the editor of its launchers.
 */
#pragma once

#include "devgui/editors/ZCMapObjetoEditView.h"

class QPushButton;
class ZCMapLanzadoresActionEditor;
class ZCMapToolbar;
class ZCMenu;

/// Edits a menu or a toolbar: what it will look like, and below it what it launches.
class ZCMapLanzadoresActionEditView : public ZCMapObjetoEditView
{
    Q_OBJECT
public:
    explicit ZCMapLanzadoresActionEditView(ZCMapObjeto* menuOToolbar, QWidget* parent = nullptr,
                                           Qt::WindowFlags flags = Qt::WindowFlags());

    void SelectMapObjeto(ZCMapObjeto*) override;
    void Reset() override;
    void OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4, void* a5, void* a6) override;

public slots:
    void OnMapObjetoModified();

protected:
    void focusInEvent(QFocusEvent*) override;

private:
    // Brings the preview into line with m_objeto, and can run before m_editor exists.
    void PonVistaPrevia();

    // Set together with m_botonMenu for an object of type moMenu; for any other type both stay
    // null and m_toolbar is set.
    ZCMenu* m_menu = nullptr;
    QPushButton* m_botonMenu = nullptr;
    ZCMapToolbar* m_toolbar = nullptr;
    ZCMapLanzadoresActionEditor* m_editor;
};
