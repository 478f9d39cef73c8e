#pragma once

#include <QApplication>
#include <QWheelEvent>
#include <QWidget>
#include <QWindow>
#include <QtTest>

/// Turns the wheel over a widget as a mouse does, up for more than 0: whoever ignores it leaves it to what lies around,
/// and may get the keyboard.
inline void GiraRueda(const QWidget* sobre, int vueltas)
{
    const QPoint donde = sobre->mapTo(sobre->window(), sobre->rect().center());
    for (int i = 0; i < qAbs(vueltas); ++i) {
        QWheelEvent rueda(donde, sobre->window()->mapToGlobal(donde), {}, {0, vueltas > 0 ? 120 : -120}, Qt::NoButton,
                          {}, Qt::NoScrollPhase, false);
        QSpontaneKeyEvent::setSpontaneous(&rueda);
        qApp->notify(sobre->window()->windowHandle(), &rueda);
    }
}
