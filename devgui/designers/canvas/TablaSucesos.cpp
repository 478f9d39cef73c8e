/*
 * Reads a Qt event once into plain fields, so that the conditions in the tables of events can test
 * mouse and keys without casting. Fields that do not fit the kind of event keep their defaults.
 */
#include "devgui/designers/canvas/TablaSucesos.h"

#include <QApplication>
#include <QKeyEvent>

Suceso::Suceso(QEvent* e, QWidget* quien) : evento(e)
{
    switch (e->type()) {
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonRelease:
    case QEvent::MouseButtonDblClick:
    case QEvent::MouseMove:
        pantalla = GetRaton()->screenPos().toPoint(); // rounded
        punto = quien->mapFromGlobal(pantalla);
        // This is the button that caused the event. A move has none, so during a drag this is
        // false while pulsado is true.
        izquierdo = GetRaton()->button() == Qt::LeftButton;
        pulsado = GetRaton()->buttons() & Qt::LeftButton;
        modificadores = GetRaton()->modifiers();
        break;
    case QEvent::KeyPress:
    case QEvent::KeyRelease:
    case QEvent::ShortcutOverride:
        tecla = static_cast<QKeyEvent*>(e)->key();
        repetida = static_cast<QKeyEvent*>(e)->isAutoRepeat();
        modificadores = static_cast<QKeyEvent*>(e)->modifiers();
        break;
    default: break;
    }
}

// Control+Left counts as an arrow, Alt+Left does not.
bool Suceso::EsFlecha() const
{
    // The arrows stand side by side.
    return tecla >= Qt::Key_Left && tecla <= Qt::Key_Down && !(modificadores & (Qt::AltModifier | Qt::MetaModifier));
}

bool Suceso::EsClic(const QPoint& pulsado) const
{
    // The distance is the sum of both axes: 3 to the right and 4 down make 7, still a click if the
    // drag distance is 10.
    return (pantalla - pulsado).manhattanLength() <= QApplication::startDragDistance();
}

Qt::Orientation Suceso::GetOrientacion() const
{
    return tecla == Qt::Key_Left || tecla == Qt::Key_Right ? Qt::Horizontal : Qt::Vertical;
}
