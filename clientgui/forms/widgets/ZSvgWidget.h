#pragma once

#include <QSvgWidget>

/// Scripts give it a picture of the solution.
class ZSvgWidget : public QSvgWidget
{
    Q_OBJECT
public:
    using QSvgWidget::QSvgWidget;

public slots:
    /// "box/identifier"; false when there is none.
    bool loadResource(QString szIdRefSvg);
};
