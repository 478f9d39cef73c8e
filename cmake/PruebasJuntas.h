#pragma once

// Included before every test that is compiled together with its neighbours: its main becomes one of several.
#include <QtTest>

/// For the test in this source. Answers nothing of use.
int AnadePrueba(const char* fuente, int (*corre)(int, char**));

#undef QTEST_MAIN
#undef QTEST_GUILESS_MAIN
#undef QTEST_APPLESS_MAIN

#define ZCL_PRUEBA(Clase, ...)                                                                                         \
    static int Corre_##Clase(int argc, char* argv[]) { __VA_ARGS__ }                                                   \
    static const int anadida_##Clase = AnadePrueba(__FILE__, Corre_##Clase);
#define QTEST_MAIN(Clase) ZCL_PRUEBA(Clase, QTEST_MAIN_IMPL(Clase))
#define QTEST_GUILESS_MAIN(Clase)                                                                                      \
    ZCL_PRUEBA(Clase, QTest::Internal::callInitMain<Clase>(); QCoreApplication app(argc, argv); Clase prueba;          \
               return QTest::qExec(&prueba, argc, argv);)
#define QTEST_APPLESS_MAIN(Clase)                                                                                      \
    ZCL_PRUEBA(Clase, QTest::Internal::callInitMain<Clase>(); Clase prueba; return QTest::qExec(&prueba, argc, argv);)
