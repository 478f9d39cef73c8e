/*
 * Declares the record pipe's editor, which adds only a constructor to the shared pipe view.
 */
#pragma once

#include "devgui/editors/windows/ZCMapTuboEditView.h"

/// The window of a record pipe.
class ZCMapTuboFichaEditView : public ZCMapTuboEditView
{
    Q_OBJECT
public:
    explicit ZCMapTuboFichaEditView(ZCMapObjeto* tubo, QWidget* parent = nullptr,
                                    Qt::WindowFlags flags = Qt::WindowFlags());
};
