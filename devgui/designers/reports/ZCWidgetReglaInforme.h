#pragma once

#include "basegui/display/ZCWidgetRegla.h"

#include <QPointer>

class ZCMapObjeto;
class ZCTrackerContenedor;

/// The ruler of a section, which marks how far the leading control reaches, also while that is being dragged.
class ZCWidgetReglaInforme : public ZCWidgetRegla
{
    Q_OBJECT
public:
    explicit ZCWidgetReglaInforme(Qt::Orientation, QWidget* padre = nullptr);

    /// Measures this canvas from now on.
    void SetTrackerContenedor(ZCTrackerContenedor*);

public slots:
    void OnRubberbandsChanged();
    void OnMapControlChanged(ZCMapObjeto* pMapObjeto);
    void OnTrackerLiderChanged();

private:
    QPointer<ZCTrackerContenedor> m_tracker;
};
