/*
 * Gives a text key that fills its grid cell and is at least as wide as high.
 */
#pragma once

#include <QToolButton>

/// A key of the calculator.
class ZCCalcuBoton : public QToolButton
{
    Q_OBJECT
public:
    ZCCalcuBoton(const QString& texto, QWidget* padre) : QToolButton(padre)
    {
        setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Preferred);
        setText(texto);
    }

    QSize sizeHint() const override
    {
        QSize size = QToolButton::sizeHint();
        size.rheight() += 20;
        // A hint of 25x22 becomes 42x42.
        return size.expandedTo(QSize(size.height(), 0));
    }
};
