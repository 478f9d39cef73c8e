#pragma once

#include "devgui/designers/canvas/ZCControlFantasma.h"

#include <QPointer>
#include <QWidget>

class QRubberBand;

class ZCTrackerContenedor;
class ZCWidgetTrackerGestor;

/// The frame with eight handles around a selected control, 6 pixels larger on every side. The ghost follows it.
class ZCWidgetTracker : public QWidget
{
    Q_OBJECT
public:
    explicit ZCWidgetTracker(ZCTrackerContenedor*);
    ~ZCWidgetTracker() override;

    void SetWidget(QWidget* fantasma);
    ZCControlFantasma* GetFantasma() const { return m_fantasma; }

    int GetTipoRedimension(const QPoint&) const;
    Qt::CursorShape GetCursorPivote(const QPoint&) const;
    // Of the control, fitted into the canvas.
    void MoveControl(const QPoint&);
    void ResizeControl(const QSize&);
    void MoveOffset(Qt::Orientation, int);
    void ResizeOffset(Qt::Orientation, int);
    void MoveRubberband(int dx, int dy);
    void ResizeRubberbandToPoint(const QPoint&) const;
    void FitToRubberband();
    void RemoveRubberband();
    void UpdatePivotes();
    void SetProcesaMouse(bool);

protected:
    bool eventFilter(QObject*, QEvent*) override;
    void focusInEvent(QFocusEvent*) override;
    void paintEvent(QPaintEvent*) override;
    void moveEvent(QMoveEvent*) override;
    void resizeEvent(QResizeEvent*) override;

private:
    ZCTrackerContenedor* m_tracker;
    QPointer<ZCControlFantasma> m_fantasma;
};
