#pragma once

#include <QAction>
#include <QPointer>

class QToolBar;

/// Sets the shortcut and where it works; with `bEnToolTip` the tool tip names it.
void SetShortcutToAction(QAction* pAction, const QKeySequence& secuencia, Qt::ShortcutContext eContexto,
                         bool bEnToolTip);

/// Gives an action the icon that a print preview has for it: "print", "view-page-one", "go-first", "go-previous",
/// "go-next" or "go-last".
void setupActionIconQtPrintPreview(QAction* pAction, const QLatin1String& szNombre);

/// An action that can open a widget below its button in a toolbar.
class ZCAction : public QAction
{
    Q_OBJECT
public:
    explicit ZCAction(QObject* pParent = nullptr);
    ZCAction(const QString& szTexto, QObject* pParent);
    ZCAction(const QIcon& icono, const QString& szTexto, QObject* pParent);

    void SetShortcut(const QKeySequence& secuencia, Qt::ShortcutContext eContexto, bool bEnToolTip);

    /// Triggering the action shows the widget as a pop-up at the action's button in the toolbar, or hides it again.
    /// A `ZCEditorPopup` is shown as it is, any other widget becomes a pop-up window.
    void SetWidgetPopup(QWidget* pWidget, QToolBar* pToolBar);
    QWidget* GetWidgetPopup() const { return m_pWidgetPopup; }

protected:
    bool eventFilter(QObject* pObject, QEvent* pEvent) override;

private:
    void MuestraPopup();

    QPointer<QWidget> m_pWidgetPopup;
    QPointer<QToolBar> m_pToolBar;
};
