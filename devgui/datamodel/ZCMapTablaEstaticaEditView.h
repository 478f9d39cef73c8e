#pragma once

#include "devgui/datamodel/ZCArbolEditView.h"

/// The editor of a static table: a list of items that people choose from.
class ZCMapTablaEstaticaEditView : public ZCArbolEditView
{
    Q_OBJECT
public:
    explicit ZCMapTablaEstaticaEditView(ZCMapObjeto* tabla, QWidget* parent = nullptr,
                                        Qt::WindowFlags flags = Qt::WindowFlags());

public slots:
    void onNuevoItem();

protected:
    void SetActual(ZCMapObjeto*) override {}

private:
    void createActionsAndToolbar();
};
