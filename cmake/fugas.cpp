// Part of every test program that looks for leaks. Qt makes a few things once, with the application and with the first
// script engine, and keeps them until the program ends. They are made here, unseen: a suppression by the name of the
// library would also hide what our own functions lose when that library calls them.
#include <QCoreApplication>
#include <QScriptEngine>

#include <sanitizer/lsan_interface.h>

static const bool bAntesDeLaAplicacion = (__lsan_disable(), true);

static void ConLaAplicacion()
{
    QScriptEngine motor;
    motor.evaluate(QStringLiteral("0"));
    motor.collectGarbage();
    __lsan_enable();
}
Q_COREAPP_STARTUP_FUNCTION(ConLaAplicacion)
