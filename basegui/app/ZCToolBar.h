#pragma once

#include <QToolBar>

/// A toolbar that is made with its button style (`Qt::ToolButtonStyle`).
class ZCToolBar : public QToolBar
{
    Q_OBJECT
public:
    explicit ZCToolBar(QWidget* pParent, int nEstiloBotones = Qt::ToolButtonFollowStyle) : QToolBar(pParent)
    {
        setToolButtonStyle(Qt::ToolButtonStyle(nEstiloBotones));
    }
};
