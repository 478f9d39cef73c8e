#pragma once

#include "devgui/widgets/ZCGestorRecursos.h"

#include <QKeySequence>
#include <QList>
#include <QPointer>
#include <QToolBar>

#include <functional>

class QMainWindow;
class ZCAction;

/// The toolbar of an editor window, whose actions also belong to the widget in the middle: they are its context menu,
/// and only there do their keys work. While that widget has the keyboard they win over those of the program; keys in
/// the editor of a cell stay its own. Before each action what is being typed in the window is stored.
class BarraEditor : public QToolBar
{
    Q_OBJECT
public:
    /// At the top of the window. The name keeps its place.
    BarraEditor(const QString& titulo, const QString& nombre, QMainWindow* ventana, QWidget* central);

    /// The tool tip names the keys.
    ZCAction* Anade(const QString& texto, const QIcon& icono, const QList<QKeySequence>& teclas, bool activa,
                    const std::function<void()>& hace);
    ZCAction* Anade(const QString& texto, ZCGestorRecursos::EIdIcono icono, const QList<QKeySequence>& teclas,
                    bool activa, const std::function<void()>& hace)
    {
        return Anade(texto, GetGestorRecursos()->GetIcono(icono), teclas, activa, hace);
    }
    void Separa();

    /// Whether somebody is writing inside the widget itself, as in a text of a diagram: then the keys are his.
    void SetEscribe(const std::function<bool()>& escribe) { m_escribe = escribe; }

protected:
    bool eventFilter(QObject*, QEvent*) override;

private:
    QAction* GetAccion(const QEvent*) const;

    QPointer<QWidget> m_central;
    std::function<bool()> m_escribe;
};
