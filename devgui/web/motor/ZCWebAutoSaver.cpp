/*
 * Postpones the parent's save() with a single timer: each change restarts it, and as long as it is
 * active something is unsaved, which is what saveIfNeccessary and the destructor go by.
 */
#include "devgui/web/motor/ZCWebAutoSaver.h"

#include <QDebug>
#include <QTimerEvent>

constexpr int MilisegundosTrasElUltimo = 3000;
constexpr int MilisegundosDesdeElPrimero = 15000;

ZCWebAutoSaver::ZCWebAutoSaver(QObject* parent) : QObject(parent) {}

ZCWebAutoSaver::~ZCWebAutoSaver()
{
    if (m_timer.isActive())
        qWarning("AutoSaver: still active when destroyed, changes not saved.");
}

void ZCWebAutoSaver::changeOccurred()
{
    if (!m_primero.isValid())
        m_primero.start();
    // With a change every 2 seconds the timer does not run out; the change at 16 seconds finds
    // 16000 > 15000 and saves at once.
    if (m_primero.elapsed() > MilisegundosDesdeElPrimero)
        saveIfNeccessary();
    else
        m_timer.start(MilisegundosTrasElUltimo, this);
}

void ZCWebAutoSaver::timerEvent(QTimerEvent* event)
{
    if (event->timerId() == m_timer.timerId())
        saveIfNeccessary();
    else
        QObject::timerEvent(event);
}

void ZCWebAutoSaver::saveIfNeccessary()
{
    if (!m_timer.isActive())
        return;
    // Both are reset before the call, so that a change reported from within save() starts a wait
    // of its own.
    m_timer.stop();
    m_primero.invalidate();
    if (!parent() || !QMetaObject::invokeMethod(parent(), "save", Qt::DirectConnection))
        qWarning("AutoSaver: error invoking slot save() on parent");
}

#include "moc_ZCWebAutoSaver.cpp"
