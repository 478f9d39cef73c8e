#include "core/formula/FormulaCompilada.h"

const FormulaCompilada* FormulaCompilada::Compila(const QString& texto)
{
    auto* compilada = new FormulaCompilada;
    compilada->compacto = texto;
    return compilada;
}

void FormulaCompilada::Suelta() const
{
    if (m_usos.fetch_sub(1, std::memory_order_acq_rel) == 1)
        delete this;
}
