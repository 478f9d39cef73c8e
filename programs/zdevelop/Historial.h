#pragma once

#include <QList>
#include <QObject>
#include <QPointer>
#include <QSet>

class QAction;
class QUndoCommand;
class QUndoStack;

/// What "Deshacer" and "Rehacer" act on: the window in front, or what was done in a panel if that came last. What
/// panels did before a person has brought the window to the front waits until that has nothing more, and until he works
/// in a panel, or on a page without a history. Steps that would do nothing are passed over.
class Historial : public QObject
{
    Q_OBJECT
public:
    /// `paneles` takes the changes for which there is no window.
    Historial(QUndoStack* paneles, QObject* parent);

    /// One of a window
    void Sigue(QUndoStack*);
    /// That of the window in front, which may have one of its own; null for a page without. `elegida`: a person has
    /// brought it there.
    void SetDelante(QUndoStack*, bool esPagina, bool elegida);
    /// Whether somebody works in a panel.
    void SetEnPanel(bool);

    void Deshaz() { Haz(true); }
    void Rehaz() { Haz(false); }
    /// Keeps text and state of a command.
    void Muestra(QAction*, bool deshacer);

signals:
    void cambiado();

private:
    const QUndoCommand* GetPaso(const QUndoStack*, bool deshacer) const;
    QUndoStack* GetPila(bool deshacer) const;
    /// Asks before a step takes away what somebody has worked on since it brought it.
    bool SePuede(bool deshacer);
    void Haz(bool deshacer);
    void OnCambiada(const QUndoStack*);

    QList<QPointer<QUndoStack>> m_pilas; ///< that of the panels first
    QPointer<QUndoStack> m_delante;
    quint64 m_desde = 0;    ///< when the window in front was chosen
    bool m_esPagina = true; ///< and has no history
    bool m_enPanel = false;
    QSet<quint64> m_desdePanel; ///< numbers of steps in windows that were not in front
};
