#pragma once

#include <benchmark/benchmark.h>

#include <QApplication>

#include <functional>

/// The whole `main` of a benchmark program. `mide` makes what the benchmarks need before it runs them.
template<class Aplicacion = QApplication>
int EjecutaBancos(
    int argc, char** argv, const std::function<void()>& mide = [] { benchmark::RunSpecifiedBenchmarks(); })
{
    const Aplicacion aplicacion(argc, argv);
    benchmark::Initialize(&argc, argv);
    mide();
    return 0;
}
