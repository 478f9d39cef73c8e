#pragma once

class ZCMapCaja;

/// Of the solutions that are loaded several may have a box with the same alias or name: who copies one copies both.
/// While this lives, what its thread looks up by them is found among the boxes that `caja` inherits, itself included,
/// if any has it.
class DesdeCaja
{
public:
    explicit DesdeCaja(const ZCMapCaja* caja);
    ~DesdeCaja();
    DesdeCaja(const DesdeCaja&) = delete;
    DesdeCaja& operator=(const DesdeCaja&) = delete;

    /// The innermost; null without one.
    static const ZCMapCaja* Esta();

private:
    const ZCMapCaja* const m_fuera;
};
