#pragma once

#include <QToolBar>

/// A toolbar that is made with its button style (`Qt::ToolButtonStyle`).
class ZCToolBar : public QToolBar
{
    Q_OBJECT
public:
    explicit ZCToolBar(QWidget* parent, int estiloBotones = Qt::ToolButtonFollowStyle) : QToolBar(parent)
    {
        setToolButtonStyle(Qt::ToolButtonStyle(estiloBotones));
    }
};
