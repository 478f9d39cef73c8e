// Part of every test program that looks for leaks. Qt makes a few things once, with the application and with the first
// script engine, and keeps them until the program ends. They are made here, unseen: a suppression by the name of the
// library would also hide what our own functions lose when that library calls them.
#include <QCoreApplication>
#include <QScriptEngine>

#include <sanitizer/lsan_interface.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <thread>

/// A thread that is just ending no longer counts for the search, but still has memory of the C library. It is given the
/// time to let go of it; one that goes on is not waited for long.
static void EsperaALosHilos()
{
    const std::filesystem::directory_iterator fin;
    for (int i = 0; i < 100 && std::distance(std::filesystem::directory_iterator("/proc/self/task"), fin) > 1; ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
}

// Registered this early, it runs behind all that the program does at its end.
static const bool bAntesDeLaAplicacion = (__lsan_disable(), std::atexit(EsperaALosHilos), true);

static void ConLaAplicacion()
{
    QScriptEngine motor;
    motor.evaluate(QStringLiteral("0"));
    motor.collectGarbage();
    __lsan_enable();
}
Q_COREAPP_STARTUP_FUNCTION(ConLaAplicacion)
