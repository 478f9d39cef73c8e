#pragma once

#include <QList>
#include <QObject>

#include <functional>

class QAction;
class QActionGroup;
class QMainWindow;
class QToolBar;
class ZCMapObjeto;
class ZCTrackerContenedor;

/// What both designers offer to arrange controls: 15 actions with their toolbar, which is their context menu, too, and
/// two settings. Each action is one undo step.
class AccionesMaquetar : public QObject
{
    Q_OBJECT
public:
    /// `tracker` answers the canvas that the actions are for now, `trackers` all canvases of the window.
    using Tracker = std::function<ZCTrackerContenedor*()>;
    using Trackers = std::function<QList<ZCTrackerContenedor*>()>;
    AccionesMaquetar(QMainWindow* ventana, Tracker tracker, Trackers trackers);

    /// Made by the constructor. Designers add what they have of their own.
    QToolBar* GetToolBar() const { return m_barra; }
    /// The actions of the toolbar become the window's context menu.
    void CreateMenuContexto();
    /// The groups are enabled as this canvas tells from now on.
    void Conecta(ZCTrackerContenedor*);

    bool IsGrid() const;
    bool IsMostrarDimensiones() const;
    /// Both settings lie under the editor's path.
    void LoadSettings(const QString& senda);

    /// Moves a pasted control off any other in the same place, in steps of 10 pixels and within its container.
    static void DesplazaMOControl(ZCMapObjeto* control);

private slots:
    void OnGridEnabled(bool);
    void OnMostrarDimCtrls(bool);

private:
    QActionGroup* CreaGrupo(int grupo);
    void Ejecuta(int grupo, const QAction*);

    QMainWindow* m_ventana;
    Tracker m_tracker;
    Trackers m_trackers;
    QToolBar* m_barra;
    QList<QActionGroup*> m_grupos;
    QAction* m_grid = nullptr;
    QAction* m_dimensiones = nullptr;
    QString m_senda;
};
