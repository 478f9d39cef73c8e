#pragma once

#include <QStyleOptionToolButton>
#include <QToolButton>

/// A tool button as wide as one without the arrow of its menu.
class ZCToolButtonMenu : public QToolButton
{
    Q_OBJECT
public:
    explicit ZCToolButtonMenu(QWidget* padre = nullptr) : QToolButton(padre) {}

    QSize sizeHint() const override
    {
        const QStyleOptionToolButton opcion;
        return QToolButton::sizeHint() - QSize(style()->pixelMetric(QStyle::PM_MenuButtonIndicator, &opcion, this), 0);
    }
};
