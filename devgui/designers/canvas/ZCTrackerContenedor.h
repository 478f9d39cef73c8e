#pragma once

#include "devgui/designers/canvas/TablaSucesos.h"
#include "devgui/designers/canvas/ZCContenedorControles.h"
#include "devgui/editors/Edicion.h"

#include <QList>
#include <QPointer>
#include <QRubberBand>
#include <QWidget>

#include <memory>

class QScrollArea;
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

    /// While one lives, controls that move are only noted. Then others hear of them, and the canvas once for all.
    class Lote
    {
    public:
        explicit Lote(ZCTrackerContenedor* tracker) : m_tracker(tracker) { ++tracker->m_lotes; }
        ~Lote()
        {
            if (m_tracker && --m_tracker->m_lotes == 0)
                m_tracker->CuentaCambios();
        }
        Lote(const Lote&) = delete;
        Lote& operator=(const Lote&) = delete;

    private:
        QPointer<ZCTrackerContenedor> m_tracker;
    };
    /// Hides it at once, and deletes it later: a drag may end while Qt tells a window's children something one by one.
    static void SueltaGoma(QPointer<QRubberBand>&);

    explicit ZCTrackerContenedor(QWidget* padre);
    ~ZCTrackerContenedor() override;

    /// Makes the ghosts. Null lets go of the canvas.
    void SetContenedor(ZCContenedorControles*);
    ZCContenedorControles* GetContenedor() const { return m_contenedor; }
    /// What the canvas shows.
    ZCMapObjeto* GetMapObjeto() const { return m_contenedor ? m_contenedor->GetMapObjeto() : nullptr; }
    /// Builds canvas and ghosts anew and selects again what was selected, found by its identifier. With null, as before
    /// an undo, everything is let go of, and the selection remembered.
    void Reconstruye(ZCMapObjeto*);
    /// What is selected, or was when everything was let go of: by identifier, the leader last.
    using Memoria = QList<ZCIdentificadorPrimario>;
    Memoria Recuerda() const;
    void SeleccionaMemoria(const Memoria&);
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
    void SetCursor(const QString&);

    /// An undo step on what the canvas shows, for one event of the user. False when nothing may change; that was told.
    std::unique_ptr<PasoEdicion> AbrePaso(const QString& texto) const;
    /// The same for a key, as long as it is held.
    bool AbrePasoTecla(const Suceso&, const QString& texto);
    void CierraPasoTecla();
    /// Asked of each event of who has the keyboard: another key ends the step, too, also one for the program.
    void VigilaPasoTecla(const Suceso&);
    /// How many pixels an arrow key goes.
    int GetPasoTecla(const Suceso&) const;

    /// As large as the canvas with the margin.
    void ResizeToWidget();
    void Resize(const QSize&);
    void ChangeTrackerToNextControl();
    void ChangeTrackerToPrevControl();
    /// Onto the grid, when that is on, and into the canvas.
    void AjustaRectToContenedor(QRect&, bool redimensiona) const;
    static void AjustaRectToGrid(QRect&, bool soloSize);
    /// Where a rectangle that is moved comes to lie.
    QPoint AjustaPosicion(const QRect&) const;
    Qt::CursorShape GetCursorPivote(const QPoint&) const;
    int GetTipoRedimension(const QPoint&) const;
    /// Gives the keyboard to a part of the canvas, unless somebody is at work outside the designer.
    void PonFoco(QWidget*) const;
    /// Scrolls to a selected control.
    void MuestraTracker(ZCWidgetTracker*) const;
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

protected:
    bool eventFilter(QObject*, QEvent*) override;
    bool event(QEvent*) override;
    void focusInEvent(QFocusEvent*) override;
    void focusOutEvent(QFocusEvent*) override;
    void paintEvent(QPaintEvent*) override;
    void resizeEvent(QResizeEvent*) override;

private:
    struct Sucesos;

    void AnotaCambio(ZCMapObjeto*, bool geometria);
    void CuentaCambios();
    void SueltaFantasmas();
    void SeleccionaSolo(ZCControlFantasma*);
    void FiltraPadre();
    /// Null in a report, whose sections have none of their own.
    QScrollArea* GetScrollArea() const;
    /// Where a rubber band over the canvas lies.
    QWidget* GetDuenoRubberband();
    void EmpiezaNewControl(const QString& icono);

    void CreaRubberBand(QWidget* padre);
    void CreaRectSel(const QPoint& desde, const QPoint& hasta);
    /// In coordinates of the canvas; the band goes. Null when there is none.
    QRect TomaRubberband();
    void CreaTrackersRectSel();
    void CreaControlNuevo(const QPoint& pantalla);
    void MousePressEnContenedor(const Suceso&);
    void EmpiezaRedimension(const Suceso&);
    void ResizeRubberbandToPoint(const QPoint&);
    void TerminaRedimension();
    void RedimensionaConTecla(const Suceso&);
    void CancelaArrastre();
    void UpdatePivotes();

    QPointer<ZCContenedorControles> m_contenedor;
    ZCWidgetTrackerGestor* m_gestor;
    QList<ZCControlFantasma*> m_fantasmas;
    QPointer<QWidget> m_padre; ///< whose events are filtered
    QPointer<QRubberBand> m_goma;
    QRect m_pivotes[3];
    int m_tipoRedimension = -1;
    bool m_redimensiona = false;     ///< a handle of the canvas is being dragged
    bool m_pulsado = false;          ///< a press on the canvas is being followed
    bool m_primeraPulsacion = false; ///< has been: the first one only selects
    bool m_cambiaSize = false;       ///< the canvas need not follow
    QPoint m_origen;
    int m_tipoNuevo = 0;
    int m_subtipoNuevo = 0;
    ETipoOperacion m_operacion = operacionNinguna;
    bool m_mostrarDimensiones = false;

    std::unique_ptr<PasoEdicion> m_pasoTecla;
    int m_tecla = 0;
    int m_lotes = 0;
    QList<QPair<QPointer<ZCMapObjeto>, bool>> m_cambios; ///< with their size, or only moved
    Memoria m_memoria;
};
