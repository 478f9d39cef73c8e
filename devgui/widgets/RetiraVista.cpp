#include "devgui/widgets/RetiraVista.h"

#include "core/values/Lectura.h"

#include <QGraphicsProxyWidget>
#include <QGraphicsScene>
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
        objeto = dibujado ? dibujado->scene() : objeto->parent();
    }
    return 1;
}

bool EstaEnReposo(const QWidget* vista) { return NivelDeSucesos() <= NivelDeSuVentana(vista); }

void RetiraVista(QWidget* vista)
{
    constexpr int msEntreMiradas = 50;
    const int nivel = NivelDeSuVentana(vista);
    vista->hide();
    ParaRelojes(*vista);
    if (NivelDeSucesos() <= nivel)
        return vista->deleteLater();
    auto* reloj = new QTimer(vista);
    QObject::connect(reloj, &QTimer::timeout, vista, [vista, nivel] {
        if (NivelDeSucesos() <= nivel)
            vista->deleteLater();
    });
    reloj->start(msEntreMiradas);
}
