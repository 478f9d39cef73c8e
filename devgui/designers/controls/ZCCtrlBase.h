#pragma once

#include "core/model/ZCMapObjeto.h"

#include <QPointer>
#include <QWidget>

/// Ties a control object to the widget that shows it on a canvas. It owns the widget, and is the only one that writes
/// the geometry of the object. The canvas owns it.
class ZCCtrlBase : public QObject
{
    Q_OBJECT
public:
    ZCCtrlBase(ZCMapObjeto* control, QWidget* widget);
    ~ZCCtrlBase() override;

    /// Null when it has gone.
    ZCMapObjeto* GetMapObjeto() const { return m_control; }
    /// Null for what has none in this mode, and when it has gone.
    QWidget* GetWidget() const { return m_widget; }

    /// Brings the widget up to date with the object.
    virtual void MapControlToWidget();
    virtual QSize GetSizeHint() const;
    // In pixels of the canvas. Nothing is written that the object has already.
    virtual void SetX(int) = 0;
    virtual void SetY(int) = 0;
    virtual void SetAncho(int) = 0;
    virtual void SetAlto(int) = 0;

signals:
    /// The widget died before its wrapper.
    void WidgetDeleted();

private slots:
    void OnWidgetDelete();

private:
    QPointer<ZCMapObjeto> m_control;
    QWidget* m_widget;
};
