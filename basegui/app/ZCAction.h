#pragma once

#include <QAction>
#include <QPointer>

class QToolBar;

/// Sets the shortcut and where it works; with `enToolTip` the tool tip names it.
void SetShortcutToAction(QAction* action, const QKeySequence& secuencia, Qt::ShortcutContext contexto, bool enToolTip);

/// Gives an action the icon that a print preview has for it: "print", "view-page-one", "go-first", "go-previous",
/// "go-next" or "go-last".
void setupActionIconQtPrintPreview(QAction* action, const QLatin1String& nombre);

/// An action that can open a widget below its button in a toolbar.
class ZCAction : public QAction
{
    Q_OBJECT
public:
    explicit ZCAction(QObject* parent = nullptr);
    ZCAction(const QString& texto, QObject* parent);
    ZCAction(const QIcon& icono, const QString& texto, QObject* parent);

    void SetShortcut(const QKeySequence& secuencia, Qt::ShortcutContext contexto, bool enToolTip);

    /// Triggering the action shows the widget as a pop-up at the action's button in the toolbar, or hides it again.
    /// A `ZCEditorPopup` is shown as it is, any other widget becomes a pop-up window.
    void SetWidgetPopup(QWidget* widget, QToolBar* toolBar);
    QWidget* GetWidgetPopup() const { return m_widgetPopup; }

protected:
    bool eventFilter(QObject* object, QEvent* event) override;

private:
    void MuestraPopup();

    QPointer<QWidget> m_widgetPopup;
    QPointer<QToolBar> m_pToolBar;
};
