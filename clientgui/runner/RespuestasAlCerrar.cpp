/*
 * Runs the collected answers in a fixed order: releases, stores, after a failed store the
 * callbacks for staying, then the final ones.
 */
#include "clientgui/runner/RespuestasAlCerrar.h"

#include <algorithm>

void RespuestasAlCerrar::Suelta(std::function<void()> que, std::function<void()> siSeQueda)
{
    m_suelta.push_back(std::move(que));
    if (siSeQueda)
        m_siSeQuedan.push_back(std::move(siSeQueda));
}

bool RespuestasAlCerrar::Cumple()
{
    for (const auto& suelta : m_suelta)
        suelta();
    // Stops at the first false; with nothing to store it is true.
    const bool bien = std::all_of(m_guarda.cbegin(), m_guarda.cend(), [](const auto& guarda) { return guarda(); });
    if (!bien)
        for (const auto& siSeQueda : m_siSeQuedan)
            siSeQueda();
    for (const auto& alAcabar : m_alAcabar)
        alAcabar();
    return bien;
}
