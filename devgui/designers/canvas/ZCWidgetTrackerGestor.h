#pragma once

#include <QList>
#include <QObject>
#include <QRect>

class ZCMapObjeto;
class ZCTrackerContenedor;
class ZCWidgetTracker;

/// The selection of a canvas: a frame for each control, one of them the leader, and what can be done with all of them
/// together. It makes no undo steps: whoever gets the user's event opens one.
class ZCWidgetTrackerGestor : public QObject
{
    Q_OBJECT
public:
    enum ETipoResize { resizeAncho = 0, resizeAlto = 1, resizeAmbos = 2 };

    explicit ZCWidgetTrackerGestor(ZCTrackerContenedor*);
    ~ZCWidgetTrackerGestor() override;

    /// In the order of selection.
    const QList<ZCWidgetTracker*>& GetTrackers() const { return m_trackers; }
    ZCWidgetTracker* GetTrackerLider() const { return m_lider; }
    bool IsEmpty() const { return m_trackers.isEmpty(); }

    /// A new frame for a ghost, or the one that it has.
    ZCWidgetTracker* AddTracker(QWidget* fantasma);
    ZCWidgetTracker* GetTracker(const QWidget* fantasma) const;
    void FitTrackerToWidget(const QWidget* fantasma);
    /// Without telling that there is no leader now.
    void BorraTrackers();
    /// Takes one control out of the selection; another one leads.
    void QuitaTracker(ZCWidgetTracker*);
    void SetTrackerLider(ZCWidgetTracker*, bool foco);
    void ChangeLiderToNextControl();
    void ChangeLiderToPrevControl();
    void SetProcesaMouse(bool);
    void SetGridEnabled(bool grid) { m_grid = grid; }

    void AlinearControles(Qt::Alignment);
    void AdjuntarControles(Qt::Orientation);
    void RepartirControles(Qt::Orientation);
    void CentrarControles(Qt::Orientation);
    void ResizeControles(ETipoResize);
    void DesplazaTrackers(Qt::Orientation, int);
    void ResizeTrackers(Qt::Orientation, int);
    void ResizeControlesToContent();
    void RemoveAll();

    void InitMoveRubberbands() { CalculaRectTrackers(); }
    void MoveRubberbands(const QPoint& posicionLider);
    void FitTrackersToRubberbands();
    void RemoveRubberbands();

    QList<ZCWidgetTracker*> GetListaOrdenadaTrackers(Qt::Orientation) const;
    int CalculaEspacioEntreControles(Qt::Orientation, const QList<ZCWidgetTracker*>&) const;
    void CalculaRectTrackers();
    int CalculaOffsetValido(Qt::Orientation, int, bool redimensiona) const;

signals:
    void TrackerLiderChanged(ZCWidgetTracker* pTrackerLider);
    void RubberbandsMoved();
    void RubberbandResized(const ZCWidgetTracker* pTracker);
    void MapControlPreDeleted(const ZCMapObjeto* pMO);
    void MapControlDeleted(const ZCMapObjeto* pMOPadre);

private:
    void Avanza(int paso);

    QList<ZCWidgetTracker*> m_trackers;
    ZCWidgetTracker* m_lider = nullptr;
    ZCTrackerContenedor* m_tracker;
    QRect m_rect; ///< around the whole selection
    bool m_grid = false;
    bool m_cambiandoLider = false;
};
