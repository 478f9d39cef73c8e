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
    ZCControlFantasma(ZCCtrlBase*, ZCTrackerContenedor*, QWidget* padre);
    /// Takes the control off the canvas and deletes it.
    ~ZCControlFantasma() override;

    /// Null when it has gone.
    ZCCtrlBase* GetControl() const { return m_control; }
    ZCMapObjeto* GetMapObjeto() const { return m_control ? m_control->GetMapObjeto() : nullptr; }
    void IniciaControlEnEdicion(ZCCtrlBase*) const;
    /// Whether a move or a new size is written into the object.
    void SetResizeMapControl(bool escribe) { m_escribe = escribe; }

    void setVisible(bool) override;
    QSize sizeHint() const override;

signals:
    void MapControlPosicionChanged(ZCMapObjeto* pMapControl);
    void MapControlGeometriaChanged(ZCMapObjeto* pMapControl);

protected:
    void paintEvent(QPaintEvent*) override;
    void moveEvent(QMoveEvent*) override;
    void resizeEvent(QResizeEvent*) override;

protected slots:
    void OnWidgetDelete();

private:
    QPointer<ZCCtrlBase> m_control;
    ZCTrackerContenedor* m_tracker;
    bool m_escribe = true;
};
