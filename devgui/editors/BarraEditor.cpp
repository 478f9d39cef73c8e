/*
 * Gives an editor window a toolbar whose actions are shared with its central widget. Anade puts
 * each action in both places and wraps its work, so that text being typed is stored first. The
 * event filter on the central widget catches the keys of these actions before the program's
 * shortcuts can claim them.
 */
#include "devgui/editors/BarraEditor.h"

#include "basegui/app/ZCAction.h"
#include "devgui/editors/GuardaLoTecleado.h"

#include <QKeyEvent>
#include <QMainWindow>

BarraEditor::BarraEditor(const QString& titulo, const QString& nombre, QMainWindow* ventana, QWidget* central)
    : QToolBar(titulo, ventana), m_central(central)
{
    setObjectName(nombre);
    ventana->addToolBar(Qt::TopToolBarArea, this);
    central->setContextMenuPolicy(Qt::ActionsContextMenu);
    central->installEventFilter(this);
}

ZCAction* BarraEditor::Anade(const QString& texto, const QIcon& icono, const QList<QKeySequence>& teclas, bool activa,
                             const std::function<void()>& hace)
{
    auto* accion = new ZCAction(icono, texto, this);
    QStringList nombres;
    // Empty and repeated sequences are left out of the tool tip; Del, an empty one and Del again
    // give "(Del)".
    for (const QKeySequence& tecla : teclas)
        if (!tecla.isEmpty() && !nombres.contains(tecla.toString(QKeySequence::NativeText)))
            nombres.append(tecla.toString(QKeySequence::NativeText));
    accion->setShortcuts(teclas);
    accion->setShortcutContext(Qt::WidgetShortcut);
    if (!nombres.isEmpty())
        accion->setToolTip(QStringLiteral("%1 (%2)").arg(accion->iconText(), nombres.join(QLatin1String(", "))));
    accion->setEnabled(activa);
    connect(accion, &QAction::triggered, this, [this, accion, hace] {
        // Storing can run code that destroys or disables this action, so both are tested again
        // before the work is done.
        const QPointer<ZCAction> yo(accion);
        if (m_central && !m_central->hasFocus())
            GuardaLoTecleado(window());
        if (yo && yo->isEnabled())
            hace();
    });
    addAction(accion);
    if (m_central)
        m_central->addAction(accion);
    return accion;
}

void BarraEditor::Separa()
{
    QAction* raya = addSeparator();
    if (m_central)
        m_central->addAction(raya);
}

QAction* BarraEditor::GetAccion(const QEvent* event) const
{
    const auto* tecla = static_cast<const QKeyEvent*>(event);
    // Qt marks keys of the numeric pad with a modifier of their own; without removing it, they
    // would not match the same key in a shortcut.
    const QKeySequence pulsada(int(tecla->modifiers() & ~Qt::KeypadModifier) | tecla->key());
    for (QAction* accion : actions())
        if (accion->isEnabled() && accion->shortcuts().contains(pulsada))
            return accion;
    return nullptr;
}

// A key that the program has, too, is ambiguous for Qt, and then neither acts.
bool BarraEditor::eventFilter(QObject* objeto, QEvent* event)
{
    // Accepting ShortcutOverride makes Qt deliver the key as a KeyPress instead of looking for a
    // shortcut. The action is triggered at that second event only, so once per press. A disabled
    // action is not found, and its key takes the usual way.
    if ((event->type() == QEvent::ShortcutOverride || event->type() == QEvent::KeyPress) && m_central &&
        m_central->hasFocus() && !(m_escribe && m_escribe())) {
        if (QAction* accion = GetAccion(event)) {
            event->accept();
            if (event->type() == QEvent::KeyPress)
                accion->trigger();
            return true;
        }
    }
    return QToolBar::eventFilter(objeto, event);
}

#include "moc_BarraEditor.cpp"
