#pragma once

#include "devgui/designers/controls/ZCCtrlBase.h"

#include <QPointer>
#include <QWidget>

class ZCTrackerContenedor;

/// A pane of glass over the widget of a control: it keeps the mouse away and passes it on to the canvas. Where it goes,
/// widget and object follow.
class ZCControlFantasma : public QWidget
{
    Q_OBJECT
public:
    ZCControlFantasma(ZCCtrlBase*, const ZCTrackerContenedor*, QWidget* padre);
    /// Takes the control off the canvas and deletes it, unless it has let go of it.
    ~ZCControlFantasma() override;

    /// Null when it has gone.
    ZCCtrlBase* GetControl() const { return m_control; }
    ZCMapObjeto* GetMapObjeto() const { return m_control ? m_control->GetMapObjeto() : nullptr; }
    /// Whether a move or a new size is written into the object.
    void SetResizeMapControl(bool escribe) { m_escribe = escribe; }
    /// Lets go of the control.
    void Olvida();

    void setVisible(bool) override;
    QSize sizeHint() const override;

signals:
    void MapControlPosicionChanged(ZCMapObjeto* pMapControl);
    void MapControlGeometriaChanged(ZCMapObjeto* pMapControl);

protected:
    void paintEvent(QPaintEvent*) override;
    void moveEvent(QMoveEvent*) override;
    void resizeEvent(QResizeEvent*) override;

private:
    bool Escribe(Qt::WidgetAttribute pendiente) const;

    QPointer<ZCCtrlBase> m_control;
    const ZCTrackerContenedor* m_tracker;
    bool m_escribe = true;
};
