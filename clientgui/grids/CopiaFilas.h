#pragma once

#include <QObject>
#include <QVector>

#include <functional>

class QAbstractItemView;
class ZCPVControlLista;

/// Ctrl+C in a grid, and the command "Copiar": several marked rows as they are shown, with tabs between, as
/// spreadsheets take them; of a single one the current cell.
class CopiaFilas : public QObject
{
public:
    using Columnas = std::function<QVector<int>(bool filas)>;
    using Texto = std::function<QString(int fila, int columna)>;

    /// The columns in sight, in their order, and behind them what else belongs to whole rows; what a cell shows, read
    /// for good.
    CopiaFilas(ZCPVControlLista& vista, QAbstractItemView& tabla, Columnas, Texto);

    bool eventFilter(QObject*, QEvent*) override;

private:
    void Copia() const;

    ZCPVControlLista& m_vista;
    QAbstractItemView& m_tabla;
    const Columnas m_columnas;
    const Texto m_texto;
};
