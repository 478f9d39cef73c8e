/*
 * Remembers one text per thread and looks for it inside later errors. On the interface's thread a
 * queued call forgets it when events run again, unless another text has replaced it.
 */
#include "core/values/YaDicho.h"

#include "core/values/Hilos.h"

#include <QCoreApplication>

static thread_local QString dicho;

void AnotaDicho(const QString& texto)
{
    dicho = texto;
    // What the user does next is something else.
    if (!texto.isEmpty() && isGuiThread())
        QMetaObject::invokeMethod(
            QCoreApplication::instance(),
            [texto] {
                if (dicho == texto)
                    dicho.clear();
            },
            Qt::QueuedConnection);
}

bool EstaDicho(const QString& error) { return !dicho.isEmpty() && error.contains(dicho); }
