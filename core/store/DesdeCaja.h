#pragma once

class ZCMapCaja;

/// Of the solutions of a server several may have a box with the same alias: who copies one copies its aliases. While
/// this lives, what its thread looks up by alias is found among the boxes that `caja` inherits, itself included, if any
/// has it.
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
