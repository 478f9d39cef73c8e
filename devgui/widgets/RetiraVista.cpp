/*
 * Hides a view at once but deletes it only when no nested event loop or script run could still be
 * using it. The depth of its window's loop is read once at the start, and a timer then compares it
 * with the current depth until the view can go.
 */
#include "devgui/widgets/RetiraVista.h"

#include "core/script/VigiaScript.h"
#include "core/values/Lectura.h"

#include <QCoreApplication>
#include <QGraphicsProxyWidget>
#include <QGraphicsScene>
#include <QPointer>
#include <QTimer>
#include <QVariant>
#include <QWidget>

/// Those of dialogs that were opened from it go on.
static void ParaRelojes(const QObject& vista)
{
    for (QObject* objeto : vista.children()) {
        if (auto* reloj = qobject_cast<QTimer*>(objeto))
            reloj->stop();
        else if (!objeto->isWidgetType() || !static_cast<QWidget*>(objeto)->isWindow())
            ParaRelojes(*objeto);
    }
    // Widgets drawn in a scene are not its child objects, so they are reached through their
    // proxies.
    const auto* escena = qobject_cast<const QGraphicsScene*>(&vista);
    for (const QGraphicsItem* item : escena ? escena->items() : QList<QGraphicsItem*>())
        if (const auto* panel = dynamic_cast<const QGraphicsProxyWidget*>(item); panel && panel->widget())
            ParaRelojes(*panel->widget());
}

static int NivelDeSuVentana(const QObject* objeto)
{
    while (objeto) {
        const QVariant nivel = objeto->property(propiedadNivel);
        if (nivel.isValid())
            return nivel.toInt();
        const auto* dibujado =
            objeto->isWidgetType() ? static_cast<const QWidget*>(objeto)->graphicsProxyWidget() : nullptr;
        // A widget drawn in a scene goes on with that scene, others with their parent. Without the
        // property anywhere the level is 1.
        objeto = dibujado ? dibujado->scene() : objeto->parent();
    }
    return 1;
}

bool EstaEnReposo(const QWidget* vista) { return NivelDeSucesos() <= NivelDeSuVentana(vista); }

static void BorraEnReposo(const QPointer<QWidget>& vista, int nivel, int ms)
{
    constexpr int msEntreMiradas = 50;
    // With a window at level 1 and the current depth at 2, it looks again after 50 ms. If the view
    // has been destroyed meanwhile, the pointer is null and the delete does nothing.
    QTimer::singleShot(ms, qApp, [vista, nivel] {
        if (NivelDeSucesos() <= nivel && !VigiaScript::HayEnMedio())
            delete vista;
        else
            BorraEnReposo(vista, nivel, msEntreMiradas);
    });
}

void RetiraVista(QWidget* vista)
{
    vista->hide();
    ParaRelojes(*vista);
    // Never at once, as `deleteLater` may: the view may have sent the event in which it is taken away.
    BorraEnReposo(vista, NivelDeSuVentana(vista), 0);
}
