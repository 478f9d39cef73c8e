/*
 * Declares the list pipe's editor, which adds only a constructor to the shared pipe view.
 */
#pragma once

#include "devgui/editors/windows/ZCMapTuboEditView.h"

/// The window of a list pipe.
class ZCMapTuboListaEditView : public ZCMapTuboEditView
{
    Q_OBJECT
public:
    explicit ZCMapTuboListaEditView(ZCMapObjeto* tubo, QWidget* parent = nullptr,
                                    Qt::WindowFlags flags = Qt::WindowFlags());
};
