#pragma once

#include "devgui/designers/canvas/TablaSucesos.h"

#include <QPointer>
#include <QRubberBand>
#include <QWidget>

class ZCControlFantasma;
class ZCTrackerContenedor;
class ZCWidgetTrackerGestor;

/// The frame with eight handles around a selected control, 6 pixels larger on every side. The ghost follows it. Its
/// middle is open: what lies in a selected group box can be clicked.
class ZCWidgetTracker : public QWidget
{
    Q_OBJECT
public:
    /// The handles, also those of a canvas.
    enum EPivote {
        pivoteNinguno = -1,
        pivoteArribaIzquierda = 0,
        pivoteArriba,
        pivoteArribaDerecha,
        pivoteIzquierda,
        pivoteDerecha,
        pivoteAbajoIzquierda,
        pivoteAbajo,
        pivoteAbajoDerecha
    };
    static constexpr int MARGEN = 6;

    explicit ZCWidgetTracker(ZCTrackerContenedor*);
    ~ZCWidgetTracker() override;

    void SetWidget(QWidget* fantasma);
    /// Null when it has gone.
    ZCControlFantasma* GetFantasma() const { return m_fantasma; }
    /// Of the ghost.
    QRect GetRect() const;
    /// Lets go of the ghost and dies once its own event has ended.
    void Retira();

    int GetTipoRedimension(const QPoint&) const;
    Qt::CursorShape GetCursorPivote(const QPoint&) const;
    // Of the control, fitted into the canvas.
    void MoveControl(const QPoint&);
    void ResizeControl(const QSize&);
    void MoveOffset(Qt::Orientation, int);
    /// Not below 4 pixels; a side that is smaller by itself can stay so.
    void ResizeOffset(Qt::Orientation, int);
    /// Puts the frame around a rectangle of the canvas; the control follows.
    void SetRect(const QRect&);

    // The place that the control will have at the end of the drag.
    void MoveRubberband(int dx, int dy);
    void ResizeRubberbandToPoint(const QPoint& pantalla);
    void FitToRubberband();
    void RemoveRubberband();
    /// Null outside a drag.
    const QRubberBand* GetRubberband() const { return m_goma; }
    /// Ends a drag, or the press that would begin one, without changing anything.
    void CancelaArrastre();

    void UpdatePivotes();
    void SetProcesaMouse(bool);

protected:
    bool eventFilter(QObject*, QEvent*) override;
    void focusInEvent(QFocusEvent*) override;
    void paintEvent(QPaintEvent*) override;
    void moveEvent(QMoveEvent*) override;
    void resizeEvent(QResizeEvent*) override;

private:
    struct Sucesos;
    enum EArrastre { arrastreNinguno, arrastreMueve, arrastreRedimensiona };

    void PonCursor(Qt::CursorShape);
    void MuestraRubberband(const QRect&);
    void EmpiezaArrastre(const Suceso&);
    void TerminaArrastre();

    ZCTrackerContenedor* m_tracker;
    ZCWidgetTrackerGestor* m_gestor;
    QPointer<ZCControlFantasma> m_fantasma;
    QPointer<QRubberBand> m_goma;
    QRect m_pivotes[8];
    QPoint m_origen; ///< on the screen: of the control when it is moved, else of the press
    EArrastre m_arrastre = arrastreNinguno;
    int m_tipoRedimension = pivoteNinguno;
    bool m_pulsado = false;
    bool m_lejos = false; ///< the control follows the mouse
    bool m_procesaMouse = true;
    bool m_retirado = false;
};
