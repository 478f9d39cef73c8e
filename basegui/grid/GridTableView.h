#pragma once

#include "basegui/grid/GridEventArgs.h"
#include "basegui/grid/GridModelController.h"
#include "basegui/grid/GridTableColumn.h"
#include "basegui/grid/GridTableViewOptions.h"

#include <QAbstractItemDelegate>
#include <QAbstractItemView>
#include <QBitArray>

#include <functional>
#include <memory>
#include <vector>

class QMenu;
class QPrinter;
class QStyleOptionHeader;
class QXmlStreamReader;
class QXmlStreamWriter;

namespace Qtitan {

class GridAccesible;

/// The table of an advanced grid: it sorts, groups, filters and adds up the rows of the caller's own model, without
/// another model between. Columns are counted as in the model, rows as shown, groups included, unless a name says
/// otherwise.
///
/// One geometry serves header, rows, footer and paper: fixed columns and records of several lines come from it.
class GridTableView : public QAbstractItemView
{
    Q_OBJECT
public:
    /// The value of a cell for work over all rows; where the model has none, it is what the cell shows. A list is a
    /// whole code, of which the cell shows the last part: groups go by all of it, everything else by that part.
    enum { RolValor = Qt::UserRole + 56 };

    explicit GridTableView(QWidget* padre = nullptr);
    ~GridTableView() override;

    void setModel(QAbstractItemModel* modelo) override { setModel(modelo, {}); }
    /// New columns, also for the same model; the bands stay.
    void setModel(QAbstractItemModel*, const QModelIndex& root);

    GridTableColumn* getColumn(int i) const;
    /// Null: none. Valid until the next call.
    const GridRow* getRow(int fila) const;
    const GridRow* focusedRow() const { return getRow(m_fila); }
    /// -1: filtered out, or its group is closed.
    int FilaDeModelo(int filaModelo) const;
    /// Rows of the model that the filter lets through, in the order shown, also those in closed groups.
    QVector<int> GetFiltradas() const;
    int focusedRowIndex() const { return m_fila; }
    int focusedColumnIndex() const { return m_columna; }
    /// `activacion` 0 opens no editor.
    void setFocusedRowIndex(int fila, Qt::KeyboardModifiers, int activacion);
    void setFocusedColumnIndex(int columna, Qt::KeyboardModifiers, int activacion);

    /// `op` as QItemSelectionModel::SelectionFlags.
    void selectRow(int fila, int op);
    void selectRange(int fila1, int fila2, int columna1, int columna2, int op);
    void selectAll() override;
    void deselectAll();
    /// Rows of the model, in the order shown.
    QVector<int> FilasElegidas() const;
    /// A row of the model that is chosen, and shown.
    bool EstaElegida(int filaModelo) const;
    /// Of a chosen row: all of them, unless the policy is to choose cells.
    bool CeldaElegida(int filaModelo, int columna) const;

    bool isEditing() const;
    void endEdit(bool store);
    /// Opens the editor of a cell of the current row, whatever its column says about when.
    bool EditaCelda(int columna);
    /// In their order.
    QVector<int> GetColumnasMostradas() const;
    /// The next column as shown, or the one before, that can be edited in a row of the model; -1: none.
    int GetColumnaEditable(int desde, int paso, int filaModelo) const;
    /// Widths for what is in sight.
    void bestFit();
    void bestFit(int columna);
    /// A job of the printer's name for documents; an older file stays until the new one is complete. False when the
    /// user has given up, or for the reason that `error` says.
    bool print(QPrinter*, QString* error = nullptr);

    GridTableViewOptions* options() { return &m_opciones; }
    GridFilter* filter() const { return m_control->filter(); }
    GridModelController* modelController() const { return m_control; }

    // Ours, for the parts of the component
    const GridTableBand* GetBanda(int i) const;
    /// By which the rows are grouped, from the outside in.
    QList<GridTableColumn*> GetColumnasDeGrupo() const;
    QVariant GetValor(int filaModelo, int columna) const;
    /// A value of a column as it is painted, but for what is shortened.
    QString GetTexto(int columna, const QVariant& valor) const;
    /// The geometry is worked out anew before the next painting.
    void Recoloca();
    void FilasCambiadas();
    void EscribeDisposicion(QXmlStreamWriter&) const;
    /// Nothing changes when it cannot be read to its end.
    bool LeeDisposicion(QXmlStreamReader&);

    using QAbstractItemView::edit;
    QRect visualRect(const QModelIndex&) const override;
    void scrollTo(const QModelIndex&, ScrollHint = EnsureVisible) override;
    QModelIndex indexAt(const QPoint&) const override;

public slots:
    void reset() override;

signals:
    void focusRowChanged(int before, int row);
    void focusColumnChanged(int before, int column);
    /// Others are chosen; where the current row has changed too, focusRowChanged has told it.
    void chosenRowsChanged();
    /// The user has changed widths or order.
    void columnsUpdated();
    /// For every activation, of read-only cells, too.
    void editorStarting(Qtitan::EditorEventArgs*);
    void rowClicked(Qtitan::RowClickEventArgs*);
    void rowDblClicked(Qtitan::RowClickEventArgs*);
    void summaryFooterTextChanging(Qtitan::SummaryTextEventArgs*);
    void summaryGroupTextChanging(Qtitan::SummaryGroupTextEventArgs*);
    void startGrouping(Qtitan::ColumnGroupArgs*);
    /// Before the open editor closes for a click on a title. A false answer keeps it, and the click does nothing.
    void editorLeaving(bool* ok);
    /// In a cell, shown and with the keyboard.
    void editorOpened(QWidget* editor, const QModelIndex& cell);
    /// Its value has been written; it may stay open.
    void editorCommitted();
    /// In an editor, behind which no other opens in this row.
    void tabPastLastCell();
    void contextMenu(Qtitan::ContextMenuEventArgs*);

protected:
    bool edit(const QModelIndex&, EditTrigger, QEvent*) override;
    QModelIndex moveCursor(CursorAction, Qt::KeyboardModifiers) override { return currentIndex(); }
    int horizontalOffset() const override;
    int verticalOffset() const override;
    bool isIndexHidden(const QModelIndex&) const override;
    void setSelection(const QRect&, QItemSelectionModel::SelectionFlags) override {}
    QRegion visualRegionForSelection(const QItemSelection&) const override { return {}; }
    void updateGeometries() override;
    void scrollContentsBy(int dx, int dy) override;
    void dataChanged(const QModelIndex&, const QModelIndex&, const QVector<int>&) override;
    void rowsInserted(const QModelIndex&, int, int) override;
    void rowsAboutToBeRemoved(const QModelIndex&, int, int) override;
    bool eventFilter(QObject*, QEvent*) override;
    void paintEvent(QPaintEvent*) override;
    void commitData(QWidget*) override;
    void closeEditor(QWidget*, QAbstractItemDelegate::EndEditHint) override;
    void resizeEvent(QResizeEvent*) override;
    void changeEvent(QEvent*) override;
    void focusInEvent(QFocusEvent*) override;
    void keyPressEvent(QKeyEvent*) override;
    void mousePressEvent(QMouseEvent*) override;
    void mouseMoveEvent(QMouseEvent*) override;
    void mouseReleaseEvent(QMouseEvent*) override;
    void mouseDoubleClickEvent(QMouseEvent*) override;
    void contextMenuEvent(QContextMenuEvent*) override;
    QStyleOptionViewItem viewOptions() const override;

    GridTableBand* PonBanda(const QString& titulo);
    void QuitaBandas();

private:
    friend class GridAccesible;
    friend class GridCeldaAccesible;

    enum ELado { Suelto, Izquierda, Derecha };
    /// Where a column or band stands, in its part of the table.
    struct Lugar
    {
        int n;
        ELado lado;
        int x, ancho;
        int linea, lineas; ///< of the record; of a band: of the titles
    };
    /// Where the three parts begin, on the screen or on paper.
    struct Partes
    {
        int x[3];
        QRect recorte[3];
        int ancho; ///< of titles, groups and sums
    };

    // Geometry
    void Coloca();
    int ColocaBanda(int banda, ELado lado, int x, int nivel);
    int ColocaColumnas(const QVector<int>& columnas, ELado lado, int x, int ancho);
    Partes GetPartes(int alto) const;
    int AltoLinea() const;
    int AltoFila(const GridRow&) const;
    int AltoCelda(int fila, const Lugar&) const; ///< the last line of a record takes what is left of its height
    void PonAlturas();
    /// Rows as high as their texts: only those in sight.
    void MideVisibles();
    int MideFila(int filaModelo) const;
    int AltoTitulo() const;
    int AltoGrupos() const;
    int GetY(int fila) const { return fila < m_ys.size() ? m_ys.at(fila) : 0; }
    int FilaEn(int y) const;
    QRect RectCelda(int fila, int columna) const;
    const Lugar* GetLugar(int columna) const;
    /// -1: none there.
    int ColumnaEn(int x, int linea) const;
    int LineasPorPagina() const;

    // Painting
    /// Those that meet `zona`; the first row shown stands at `y`.
    void PintaFilas(QPainter&, const QRect& zona, int primera, int ultima, int y, const Partes&);
    void PintaCelda(QPainter&, const QRect&, int filaModelo, const GridTableColumn&, bool elegida, bool actual);
    void PintaGrupo(QPainter&, const QRect&, const GridRow&, bool actual);
    void PintaTitulos(QPainter&, int y, const Partes&);
    QRect RectTitulo(const Lugar&, const Partes&) const;
    void PintaCajaDeGrupos(QPainter&);
    void PintaSumas(QPainter&, int y, int alto, const Partes&, int grupo);
    void PintaLineas(QPainter&, const QRect&) const;
    QSize GetTamano() const; ///< of the rows and of all columns
    QString GetTextoTitulo(int columna) const;
    QString GetTextoGrupo(int grupo) const;
    QString GetTextoSuma(int columna, int tipo, int grupo);
    QRect RectFicha(int n) const; ///< of a column in the group box

    /// Soon, and only when there is one: what is shown, chosen or current may be something else.
    void AvisaLector();

    // People
    void VeA(int fila, Qt::KeyboardModifiers, int activacion, QEvent* evento = nullptr);
    bool Activa(int activacion, QEvent* evento);
    void Elige(int fila, Qt::KeyboardModifiers);
    void EligeRango(int fila1, int fila2, int columna1, int columna2, int op);
    /// Chooses the current row, or a cell of it, or no longer; the last one stays.
    void Alterna(int columna1, int columna2);
    /// The rows of the model behind `desde` have moved.
    void MueveElegidas(int desde, int pasos);
    bool DejaEditor();
    void OrdenaPor(int columna, bool anade);
    void AgrupaPor(int columna, int lugar);
    void Desagrupa(int columna);
    void RatonEnTitulos(QMouseEvent*);
    int TituloEn(const QPoint&, bool& borde) const;
    void MenuDeColumna(QMenu&, int columna);
    void MenuDeSumas(QMenu&, int columna);
    void MenuDeFilas(QMenu&);
    void MuestraMenu(const QPoint& global, const GridHitInfo&);
    void PideFiltro(int columna);

    GridTableViewOptions m_opciones;
    GridModelController* m_control;
    std::vector<std::unique_ptr<GridTableColumn>> m_columnas;
    std::vector<std::unique_ptr<GridTableBand>> m_bandas;
    QVector<int> m_ordenColumnas; ///< as people have put them

    QVector<Lugar> m_lugares, m_lugaresBanda;
    int m_ancho[3] = {0, 0, 0};
    int m_lineas = 1, m_nivelesBanda = 0;
    QVector<int> m_ys;       ///< of each row shown, and the end
    QHash<int, int> m_altos; ///< of the rows of the model that have been measured
    bool m_porColocar = true;

    QWidget* m_titulos;
    QWidget* m_pie;
    int m_fila = -1, m_columna = 0;
    int m_filaModelo = -1;            ///< whose record stays current when the rows are put in another order
    QBitArray m_elegidas;             ///< by row of the model
    QHash<int, QBitArray> m_celdas;   ///< the columns chosen in these rows, where cells are chosen
    std::function<void()> m_alQuitar; ///< when the rows have gone that are about to
    int m_ancla = -1, m_anclaColumna = 0;
    int m_pulsada = -1;
    bool m_teniaFoco = false;
    bool m_abiertaPorClic = false;     ///< the editor, and no button has gone down in it yet
    GridAccesible* m_lector = nullptr; ///< made when a screen reader asks
    bool m_porAvisar = false, m_filasPorDecir = false;

    struct Arrastre
    {
        int columna = -1;
        bool ancho = false, movido = false;
        QPoint desde, ahora;
        int anchoAntes = 0;
    } m_arrastre;
};

/// A table whose columns stand under bands.
class GridBandedTableView : public GridTableView
{
    Q_OBJECT
public:
    using GridTableView::GridTableView;
    GridTableBand* addBand(const QString& title) { return PonBanda(title); }
    void removeBands() { QuitaBandas(); }
};

// Names of the classes between, which callers may use.
using GridViewBase = GridTableView;
using GridTableColumnBase = GridColumnBase;
using GridDataTableColumn = GridTableColumn;
using GridBandedTableColumn = GridTableColumn;

} // namespace Qtitan
