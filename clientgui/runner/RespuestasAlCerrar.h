#pragma once

#include <functional>
#include <vector>

/// What somebody has answered before views close or leave their records: `ZCPVControl::PreguntaSiCierra` only asks, and
/// puts here what is to be done. That comes after the last answer, so whoever thinks better of it finds everything as
/// it was.
class RespuestasAlCerrar
{
public:
    /// Drops, unlocks or deletes. All of these come first: what one view gives up may hold what another one stores.
    /// `siSeQueda`: when the view does not close after all, as something could not be stored.
    void Suelta(std::function<void()> que, std::function<void()> siSeQueda = {});
    /// False: it could not be stored, and nothing else is.
    void Guarda(std::function<bool()> que) { m_guarda.push_back(std::move(que)); }
    /// After all of it, however that has ended.
    void AlAcabar(std::function<void()> que) { m_alAcabar.push_back(std::move(que)); }
    bool Cumple();

private:
    std::vector<std::function<void()>> m_suelta, m_siSeQuedan, m_alAcabar;
    std::vector<std::function<bool()>> m_guarda;
};
