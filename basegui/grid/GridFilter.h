#pragma once

#include <QList>
#include <QVariant>

namespace Qtitan {

class GridModelController;

/// What the values of a column must be.
class GridFilterValueCondition
{
public:
    enum EOperador { Contiene, Igual, Distinto, MayorOIgual, MenorOIgual, Vacio, NoVacio };

    GridFilterValueCondition() = default;
    GridFilterValueCondition(int columna, EOperador operador, const QVariant& valor)
        : m_columna(columna), m_operador(operador), m_valor(valor)
    {
    }
    int column() const { return m_columna; }
    EOperador GetOperador() const { return m_operador; }
    const QVariant& GetValor() const { return m_valor; }
    bool Cumple(const QVariant& valor) const;

private:
    int m_columna = -1;
    EOperador m_operador = Contiene;
    QVariant m_valor;
};

/// The rows that are shown: one condition for each column, and all of them must hold.
class GridFilter
{
public:
    explicit GridFilter(GridModelController& control) : m_control(control) {}
    bool isActive() const { return !m_condiciones.isEmpty(); }
    void clear();
    int conditionCount() const { return m_condiciones.size(); }
    GridFilterValueCondition condition(int i) const { return m_condiciones.value(i); }
    /// In place of the column's former condition.
    void Pon(const GridFilterValueCondition&);
    void Quita(int columna);

private:
    Q_DISABLE_COPY(GridFilter)
    GridModelController& m_control;
    QList<GridFilterValueCondition> m_condiciones;
};

} // namespace Qtitan
