#pragma once

#include "devgui/designers/canvas/ZCContenedorControles.h"

#include <QList>
#include <QPointer>
#include <QWidget>

#include <memory>

class PasoEdicion;
class QMouseEvent;
class QRubberBand;
class ZCControlFantasma;
class ZCWidgetTracker;
class ZCWidgetTrackerGestor;

/// What the mouse and the keys do on a canvas: select, draw new controls, size the canvas itself. The canvas lies in
/// its corner and shares its coordinates; the margin of 6 pixels beside it has the handles.
class ZCTrackerContenedor : public QWidget
{
    Q_OBJECT
public:
    enum ETipoOperacion { operacionNinguna = 0, operacionNewControl = 1 };

    explicit ZCTrackerContenedor(QWidget* padre);
    ~ZCTrackerContenedor() override;

    /// Makes the ghosts. Null lets go of the canvas.
    void SetContenedor(ZCContenedorControles*);
    ZCContenedorControles* GetContenedor() const { return m_contenedor; }
    ZCWidgetTrackerGestor* GetGestor() const { return m_gestor; }
    /// In the order of the canvas's controls.
    const QList<ZCControlFantasma*>& GetFantasmas() const { return m_fantasmas; }
    bool IsMostrarDimensiones() const { return m_mostrarDimensiones; }
    void SetMostrarDimensiones(bool);

    ZCControlFantasma* AddFantasma(ZCCtrlBase*);
    ZCControlFantasma* BuscaFantasma(const ZCMapObjeto*) const;
    void SeleccionaMapControl(const ZCMapObjeto*, bool borraSeleccion, bool lider);
    /// Shows a control as its object is now, writing nothing.
    void ActualizaMapControl(const ZCMapObjeto*, bool recalculaLayouts);
    void ActualizaMapControles(const QList<ZCMapObjeto*>&);
    /// In the order of selection.
    void GetMapObjetosSeleccionados(QList<ZCMapObjeto*>&) const;

    void SetOperacionNinguna();
    void SetOperacion(ETipoOperacion);
    void SetOperacionNewControl(int tipo);
    void SetOperacionNewControl(ZCContenedorControles::ESubtipoControl);
    ETipoOperacion GetOperacion() const { return m_operacion; }
    void SetGridEnabled(bool);
    /// Of the canvas, from a resource.
    void SetCursor(const QString& senda);

    /// As large as the canvas with the margin.
    void ResizeToWidget();
    void Resize(const QSize&);
    void ChangeTrackerToNextControl();
    void ChangeTrackerToPrevControl();
    /// Onto the grid, when that is on, and into the canvas.
    void AjustaRectToContenedor(QRect&, bool redimensiona) const;
    static void AjustaRectToGrid(QRect&, bool soloSize);
    Qt::CursorShape GetCursorPivote(const QPoint&) const;
    int GetTipoRedimension(const QPoint&) const;

    void CreaRubberBand();
    void CreaRectSel(const QPoint&, const QPoint&);
    void CreaTrackersRectSel();
    void MousePressEnContenedor(QMouseEvent*);
    void ResizeRubberbandToPoint(const QPoint&);
    void UpdatePivotes();
    /// Tells which group operations are possible now.
    void TrackersChanged();

signals:
    void OperacionChanged(int nOperacionActual);
    void SeleccionChanged(ZCMapObjeto* pMapObjeto);
    void AlineacionEnabled(bool bEnabled);
    void RepartoEnabled(bool bEnabled);
    void CentrarEnabled(bool bEnabled);
    void AdjuntarEnabled(bool bEnabled);
    void DimensionesEnabled(bool bEnabled);
    void MapControlPosicionChanged(ZCMapObjeto* pMapObjeto);
    void MapControlGeometriaChanged(ZCMapObjeto* pMapObjeto);
    void MapControlAdded(ZCMapObjeto* pMapControl);
    void MapControlPreDeleted(const ZCMapObjeto* pMO);
    void MapControlDeleted(const ZCMapObjeto* pMOPadre);
    void MapContenedorGeometryChanged(ZCMapObjeto* pMapObjeto, QRect rect);

public slots:
    void OnShowTrackerContenedor(ZCWidgetTracker* pTracker);
    void OnContenedorGeometryChanged(QRect rectContenedor);
    void OnTrackerLiderChanged(ZCWidgetTracker* pTrackerLider);
    void OnFantasmaDelete(QObject* pObj);

protected:
    bool eventFilter(QObject*, QEvent*) override;
    void focusInEvent(QFocusEvent*) override;
    void focusOutEvent(QFocusEvent*) override;
    void paintEvent(QPaintEvent*) override;
    void resizeEvent(QResizeEvent*) override;

private:
    QPointer<ZCContenedorControles> m_contenedor;
    ZCWidgetTrackerGestor* m_gestor;
    QList<ZCControlFantasma*> m_fantasmas;
    ETipoOperacion m_operacion = operacionNinguna;
    bool m_mostrarDimensiones = false;
};
