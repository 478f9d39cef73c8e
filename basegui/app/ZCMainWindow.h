#pragma once

#include <QMainWindow>

class QLabel;
class QMenu;
class QProgressBar;
class QUndoStack;
class ZCView;

/// Base of the main windows: view menu with styles, progress bar in the status bar, the program's undo stack and the
/// notices to all views. One is the main window at a time; `GetMainWindow` finds it.
class ZCMainWindow : public QMainWindow
{
    Q_OBJECT
public:
    explicit ZCMainWindow(const QString& nombre, QWidget* parent = nullptr, Qt::WindowFlags flags = Qt::WindowFlags());
    ~ZCMainWindow() override;

    /// The view menu, made once, with the menu of the surroundings (styles, languages...) as its first entry.
    QMenu* createMenuVer();
    /// Lists the system's style and all others; an action's text is the style's name.
    QMenu* GetMenuEstilos();
    /// Makes the menu of the surroundings and its submenus anew from the same actions, for a second place to show them;
    /// the former ones stay where they are.
    void DuplicarSubMenusVer();

    /// Tells all views but the sender; null reaches all.
    void UpdateAllViews(ZCView* sender, int code, void* a1 = nullptr, void* a2 = nullptr, void* a3 = nullptr,
                        void* a4 = nullptr, void* a5 = nullptr, void* a6 = nullptr);
    QUndoStack* GetUndoStack() const { return m_undoStack; }

    /// Shows a progress bar in the status bar; the icon is a path, empty for none. A second call before the end only
    /// changes what is shown.
    void InitProgressBar(const QString& titulo, const QString& icono);
    void EndProgressBar();

public slots:
    void setTitleProgressBar(QString titulo);
    void setValueProgressBar(int valor);

protected:
    QString m_nombre;
    QMenu* m_menuVer = nullptr;
    QMenu* m_pMenuEntorno = nullptr;
    QMenu* m_menuEstilos = nullptr;

private:
    void MarcaEstiloActual();

    QUndoStack* m_undoStack;
    QWidget* m_progreso = nullptr;
    QLabel* m_progresoIcono = nullptr;
    QLabel* m_progresoTitulo = nullptr;
    QProgressBar* m_progresoBarra = nullptr;
};

/// Null when there is none.
ZCMainWindow* GetMainWindow();
