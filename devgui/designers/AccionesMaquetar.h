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

/// What both designers offer to arrange controls: 15 actions in a toolbar, which are the window's context menu, too,
/// and two settings. Each action is one undo step.
class AccionesMaquetar : public QObject
{
    Q_OBJECT
public:
    /// Answers the canvas that the actions are for now; null for none.
    using Tracker = std::function<ZCTrackerContenedor*()>;
    /// The toolbar is put at the top of the window.
    AccionesMaquetar(QMainWindow* ventana, Tracker tracker);

    /// A designer adds what it has of its own.
    QToolBar* GetToolBar() const { return m_barra; }
    /// To be called once the toolbar is complete.
    void CreateMenuContexto();
    /// A canvas of the window: it gets the settings, and tells which actions are possible.
    void Conecta(ZCTrackerContenedor*);
    /// Both settings lie under that path.
    void LoadSettings(const QString& senda);

    /// Moves what was pasted together to where it is seen in its container, and each control off any other in the same
    /// place, in steps of 10.
    static void ColocaPegados(const QList<ZCMapObjeto*>& controles);

private:
    enum EGrupo { grupoAlinear, grupoRepartir, grupoCentrar, grupoAdjuntar, grupoDimensiones, numeroGrupos };
    struct Accion;

    void CreaGrupos();
    QAction* CreaConmutador(const QString& texto, int icono, const char* clave);
    void Ejecuta(int grupo, int dato);
    void AplicaAjustes(ZCTrackerContenedor*) const;

    QMainWindow* m_ventana;
    Tracker m_tracker;
    QList<ZCTrackerContenedor*> m_trackers;
    QToolBar* m_barra;
    QActionGroup* m_grupos[numeroGrupos];
    QAction* m_grid;
    QAction* m_dimensiones;
    QString m_senda;
};
