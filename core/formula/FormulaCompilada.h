#pragma once

#include "core/formula/ZCFormula.h"

/// What a formula's text says, worked out once. It depends on the text alone and never changes, so all copies of the
/// formula and all threads share it; the last to let go of it deletes it.
class FormulaCompilada
{
public:
    /// The new form belongs to the caller, who gives it back with Suelta.
    static const FormulaCompilada* Compila(const QString& texto);
    void Toma() const { m_usos.fetch_add(1, std::memory_order_relaxed); }
    void Suelta() const;

    ZCFormula::ETipo tipo = ZCFormula::otra;
    QString compacto;
    QList<ZCIdentificadorPrimario> campos;
    QList<ZCIdentificadorRef> referencias;

private:
    FormulaCompilada() = default;
    ~FormulaCompilada() = default;

    mutable std::atomic<int> m_usos{1};
};
