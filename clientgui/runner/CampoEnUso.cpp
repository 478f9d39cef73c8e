/*
 * Remembers for each window the field in which the user works, so that commands from buttons and
 * menus know their target. VigilaCampoEnUso starts the watch; from then on changes of focus, and
 * presses of keys and mouse, end in AnotaFoco. That function decides between two tables: what last
 * had the keyboard in each window, and what is in use for a main window together with its floating
 * panels.
 */
#include "clientgui/runner/CampoEnUso.h"

#include "devgui/widgets/ZTreeMenu.h"

#include <QAbstractButton>
#include <QApplication>
#include <QDockWidget>
#include <QEvent>
#include <QHash>
#include <QPointer>

namespace {

/// By window. Those of a panel that floats count for its main window.
QHash<const QObject*, QPointer<QWidget>> g_camposEnUso;
/// What had the keyboard last in each window, panels too.
QHash<const QObject*, QPointer<QWidget>> g_conTeclado;

// A docked panel already has the main window as its window; one that floats is a window itself and
// is traced back through its parent.
const QWidget* VentanaDe(const QWidget* widget)
{
    const QWidget* ventana = widget->window();
    return qobject_cast<const QDockWidget*>(ventana) && ventana->parentWidget() ? ventana->parentWidget()->window()
                                                                                : ventana;
}

void Anota(QHash<const QObject*, QPointer<QWidget>>& campos, const QObject* ventana, QWidget* campo)
{
    // Connected once per window, at its first entry. The entry must go with the window, or a later
    // one at the same address would inherit it.
    if (!campos.contains(ventana))
        QObject::connect(ventana, &QObject::destroyed, qApp, [&campos, ventana] { campos.remove(ventana); });
    campos.insert(ventana, campo);
}

/// `usado`: somebody presses or types there. Otherwise the keyboard may only have come back with its window, because a
/// menu was pressed there.
void AnotaFoco(QWidget* campo, bool usado)
{
    if (!campo || qobject_cast<QAbstractButton*>(campo) || qobject_cast<ZTreeMenu*>(campo))
        return;
    // Has to be read before the next line overwrites it.
    const bool vuelve = g_conTeclado.value(campo->window()) == campo;
    Anota(g_conTeclado, campo->window(), campo);
    const QWidget* enUso = g_camposEnUso.value(VentanaDe(campo));
    // If the user types in the main window and then presses a menu of a floating panel, the
    // panel's old field gets the keyboard back, but the field of the main window stays in use
    // until somebody clicks or types in the panel.
    if (usado || !vuelve || !enUso || enUso->window() == campo->window())
        Anota(g_camposEnUso, VentanaDe(campo), campo);
}

class Vigia : public QObject
{
public:
    using QObject::QObject;

protected:
    bool eventFilter(QObject* objeto, QEvent* evento) override
    {
        const auto* widget = evento->type() == QEvent::MouseButtonPress || evento->type() == QEvent::KeyPress
                                 ? qobject_cast<QWidget*>(objeto)
                                 : nullptr;
        QWidget* campo = widget ? widget->window()->focusWidget() : nullptr;
        // Presses in a text box reach its viewport, a child of the field that has the focus.
        if (campo && (campo == widget || campo->isAncestorOf(widget)))
            AnotaFoco(campo, true);
        return false;
    }
};

} // namespace

QWidget* GetCampoEnUso(const QWidget* enVentanaDe) { return g_camposEnUso.value(VentanaDe(enVentanaDe)); }

void VigilaCampoEnUso()
{
    static QPointer<QObject> vigia;
    // The watcher belongs to the application, and the QPointer becomes null with it.
    if (vigia || !qApp)
        return;
    vigia = new Vigia(qApp);
    qApp->installEventFilter(vigia);
    // What already has the keyboard sends no signal, so it is noted here.
    AnotaFoco(QApplication::focusWidget(), false);
    QObject::connect(qApp, &QApplication::focusChanged, vigia,
                     [](QWidget*, QWidget* ahora) { AnotaFoco(ahora, false); });
}
