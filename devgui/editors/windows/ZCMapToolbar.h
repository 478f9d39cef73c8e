#pragma once

#include <QToolBar>

class ZCMapObjeto;

/// What a toolbar object will look like. Its buttons do nothing but open their menus.
class ZCMapToolbar : public QToolBar
{
    Q_OBJECT
public:
    explicit ZCMapToolbar(QWidget* parent = nullptr) : QToolBar(parent) {}

    void SetMapToolbar(ZCMapObjeto* toolbar);

private:
    void PonMenu(ZCMapObjeto* menu);
};
