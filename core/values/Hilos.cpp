/*
 * Compares the calling thread with the one that owns the application object, and suspends threads.
 */
#include "core/values/Hilos.h"

#include <QCoreApplication>
#include <QThread>

bool isGuiThread()
{
    const QCoreApplication* aplicacion = QCoreApplication::instance();
    return aplicacion && aplicacion->thread() == QThread::currentThread();
}

void Esperar(unsigned long milisegundos) { QThread::msleep(milisegundos); }
