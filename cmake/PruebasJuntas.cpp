/*
 * Holds several tests in one executable. Each registers its main through AnadePrueba while statics
 * are initialised, and the real main runs the one that bears the name the program was called by.
 */
#include "cmake/PruebasJuntas.h"

#include <cstdio>
#include <map>
#include <string>

using Pruebas = std::map<std::string, int (*)(int, char**)>;

// Made at its first use, as the statics of a test may be initialised before those of this source.
static Pruebas& GetPruebas()
{
    static Pruebas pruebas;
    return pruebas;
}

/// "/tests/server/tst_copias.cpp" and "bin/tst_copias" are both "tst_copias".
static std::string SoloNombre(const std::string& path)
{
    const std::string nombre = path.substr(path.rfind('/') + 1);
    return nombre.substr(0, nombre.find('.'));
}

int AnadePrueba(const char* fuente, int (*corre)(int, char**))
{
    GetPruebas()[SoloNombre(fuente)] = corre;
    return 0;
}

int main(int argc, char* argv[])
{
    const auto prueba = GetPruebas().find(SoloNombre(argv[0]));
    if (prueba != GetPruebas().end())
        return prueba->second(argc, argv);
    std::fprintf(stderr, "Call it by the name of one of its tests:\n");
    for (const auto& i : GetPruebas())
        std::fprintf(stderr, "  %s\n", i.first.c_str());
    return 1;
}
