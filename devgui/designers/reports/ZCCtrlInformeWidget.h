#pragma once

#include "core/model/ZCMapObjeto.h"

#include <QFrame>
#include <QPointer>

/// A control of a report as it will be printed, with its formulas in the place of values.
class ZCCtrlInformeWidget : public QFrame
{
    Q_OBJECT
public:
    /// Sections are drawn in this resolution on every screen.
    static constexpr int dpi = 96;

    ZCCtrlInformeWidget(const ZCMapObjeto* control, QWidget* padre);

    /// The formula, or the name. A formula that is one quoted text is that text.
    void GetTextoControl(QString&) const;

protected:
    void paintEvent(QPaintEvent*) override;

private:
    QFont GetFuente() const;
    void PintaRotulo(QPainter&) const;

    QPointer<const ZCMapObjeto> m_control;
};
