#pragma once

#include "basegui/grid/GridFilter.h"
#include "basegui/grid/GridSummary.h"

#include <QDate>
#include <QHash>
#include <QObject>
#include <QSet>
#include <QTimer>
#include <QVector>

namespace Qtitan {

class GridTableView;

/// A row as it is shown.
class GridRow
{
public:
    enum ETipo : qint8 { Registro, Grupo, Sumas };
    /// -1 for a group and its sums.
    int modelRowIndex() const { return tipo == Registro ? n : -1; }

    ETipo tipo = Registro;
    int n = -1; ///< row of the model, or number of the group
};

struct GridSortColumnRule
{
    int columna = -1;
    Qt::SortOrder orden = Qt::AscendingOrder;
    int column() const { return columna; }
    Qt::SortOrder order() const { return orden; }
};

/// By which the rows are sorted; without any they are in the order of the model.
class GridSortColumnRules
{
public:
    int count() const { return m_reglas.size(); }
    GridSortColumnRule rule(int i) const { return m_reglas.value(i); }
    void clear() { m_reglas.clear(); }
    void Pon(const GridSortColumnRule& regla) { m_reglas << regla; }

private:
    QList<GridSortColumnRule> m_reglas;
};

/// The work over all rows of the model: it sorts, groups, filters and adds up. The values of the columns that this
/// takes are read once and kept.
class GridModelController : public QObject
{
    Q_OBJECT
public:
    /// Texts go by the keys that this makes of them, then by their small letters. Who uses the grid sets it.
    static QString (*claveDeTexto)(const QString&);
    /// Values are the same to people when this is 0. What is empty comes first.
    static int Compara(const QVariant&, const QVariant&);
    /// Takes the place of a value that could not be read: it is neither empty nor 0, and there is no total with it.
    static QVariant SinLeer() { return QStringLiteral("..."); }
    /// As a QVariant a "yes", too, equals a text.
    static bool EsSinLeer(const QVariant& valor) { return valor.type() == QVariant::String && valor == SinLeer(); }
    /// A value as it is shown; a whole code by all of its parts.
    static QString TextoDe(const QVariant&);
    /// The last part of a whole code, and any other value as it is.
    static QVariant Propio(const QVariant&);
    /// What people write for a value of the same type; invalid when it is none.
    static QVariant LeeValor(const QString& texto, const QVariant& como);

    explicit GridModelController(GridTableView& vista);

    GridSortColumnRules sortRules() const { return m_reglas; }
    void setSortRules(const GridSortColumnRules&);
    GridFilter* filter() { return &m_filtro; }
    GridSummary* summary() { return &m_sumas; }
    void clearSelect();
    /// During the work: which rows are shown, or their order, may change, and not only the sums.
    bool CambiaOrdenOFiltro() const { return m_cambiaOrden; }

    /// The columns whose values the work takes and nobody has read yet.
    QList<int> GetColumnasPorLeer() const;
    /// All values of a column, each once and in their order, for people to choose from. Empty when reading was given
    /// up.
    QVector<QVariant> GetDistintos(int columna);
    /// Who hears aboutToBeChanged() has not read the values that somebody wants to choose from.
    void DejaEleccion() { m_eleccion = -1; }

    // For the view
    struct DatosGrupo
    {
        int nivel, columna;
        int primera, cuantas; ///< in the order of the records
        QVariant valor;
        QString clave; ///< its values and those of the groups around it
        bool cerrado;
    };
    /// What has been read of the columns that the work takes, by row of the model.
    const QHash<int, QVector<QVariant>>& GetValores() const { return m_valores; }
    /// There is work to do soon.
    void Pide(bool orden);
    /// Does it now.
    void Asegura();
    bool HayTrabajo() const { return m_pedido; }
    const QVector<GridRow>& GetFilas() const { return m_filas; }
    const DatosGrupo& GetGrupo(int n) const { return m_grupos.at(n); }
    /// Row shown for a row of the model; -1: none.
    int FilaDeModelo(int fila) const { return m_mostradas.value(fila, -1); }
    void AbreGrupo(int n, bool abierto);
    void AbreGrupos(bool abiertos);
    /// Over the rows shown, or those of a group.
    QVariant GetSuma(int columna, int tipo, int grupo = -1) const;
    int GetNumeroRegistros() const { return m_orden.size(); }
    const QVector<int>& GetRegistros() const { return m_orden; }

    // The model has changed
    void Olvida();
    void Cambiadas(int primera, int ultima);
    void Puestas(int primera, int cuantas);
    void Quitadas(int primera, int cuantas);
    /// One that comes now is shown, even if the filter or a closed group would hide it.
    void SetMuestraNuevas(bool muestra) { m_muestraNuevas = muestra; }
    /// The same for one that is there.
    void Descubre(int filaDeModelo);

signals:
    /// Before the values are read. Who hears it may still change what is asked for.
    void aboutToBeChanged();
    void changed();

private:
    QList<int> GetColumnas() const;
    QList<GridSortColumnRule> GetReglas() const;
    void Lee(int columna);
    /// By which a column sorts the rows.
    QVector<QVariant> ParaOrdenar(int columna) const;
    bool PasaFiltro(int fila) const;
    void Ordena();
    void Agrupa();
    void Coloca();
    void Recoloca();
    void PonEnSuSitio(int nueva);

    GridTableView& m_vista;
    GridSortColumnRules m_reglas;
    GridFilter m_filtro;
    GridSummary m_sumas;
    QTimer m_reloj;
    bool m_pedido = true, m_pedidoOrden = true;
    bool m_trabajando = false, m_cambiaOrden = false;
    bool m_muestraNuevas = false;
    int m_eleccion = -1;
    QHash<int, QVector<QVariant>> m_valores; ///< of a column, by row of the model
    QVector<int> m_orden;                    ///< the records shown, also those in closed groups
    QHash<int, QVector<int>> m_rangos;       ///< of a sorted column: the place of each row's value among all
    QVector<DatosGrupo> m_grupos;
    QSet<QString> m_cerrados;
    QVector<GridRow> m_filas;
    QVector<int> m_mostradas;
    mutable QHash<QString, QVariant> m_totales;
};

} // namespace Qtitan
