#pragma once

#include "core/values/SinPedir.h"

#include <functional>
#include <vector>

class QObject;

/// Stands around what views do by themselves, as when a clock strikes. What a run does to lists in its own turn does
/// not disturb it; a run that stands still while another turn comes is not to be disturbed by that.
class TurnoDeReloj
{
public:
    /// `vuelve`: the same will be done again soon, as when a clock strikes.
    explicit TurnoDeReloj(bool vuelve = false);
    ~TurnoDeReloj();
    TurnoDeReloj(const TurnoDeReloj&) = delete;
    TurnoDeReloj& operator=(const TurnoDeReloj&) = delete;

    /// The number of the one that is at work; 0 while people order what is done.
    static unsigned int Este();
    static bool Vuelve();
    /// Before anybody else gets his turn, if `quien` lives by then. At once outside of any.
    static void AlAcabar(QObject* quien, const std::function<void()>& haz);

private:
    const SinPedir m_sinPedir;
    TurnoDeReloj* const m_antes;
    const unsigned int m_numero;
    const bool m_vuelve;
    std::vector<std::function<void()>> m_alAcabar;
};
