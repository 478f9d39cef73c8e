#pragma once

#include "clientgui/lists/ZCPVControlLista.h"

class PieDeRejilla;
class ZCImagen;
class ZCMapRejillaTableView;
class ZCRejillaModel;

/// A list of records as a table, with sums below it.
class ZCPVControlRejilla : public ZCPVControlLista
{
    Q_OBJECT
public:
    enum DataType { TypeNone = 0, TypeString, TypeNumber, TypeDate, TypeTime, TypeDateTime, TypeImage };
    Q_ENUM(DataType)

    explicit ZCPVControlRejilla(QWidget* padre);
    ~ZCPVControlRejilla() override;

    void ResetModel() override;
    void ResetInterfaz() override { PonColumnas(); }
    ZCFicha* GetFichaAtPoint(const QPoint&) override;

    bool EsMultiSeleccion() const override;
    bool GetMultiSeleccion(ZCTabladir& lista) override;
    void SetMultiSeleccion(const ZCTabladir&) override;
    void ClearMultiSeleccion() override;
    void AddToMultiSeleccion(unsigned int n) override;
    void RemoveFromMultiSeleccion(unsigned int n) override;
    QSize sizeHint() const override;

public slots:
    void selectAll() override;

    // For scripts. What lies outside the grid changes nothing.
    bool showGrid();
    void setShowGrid(bool bShow);
    bool isSortingEnabled();
    void setSortingEnabled(bool bEnable);
    int columnCount();
    int visibleColumnCount();
    bool isColumnHidden(int nCol);
    /// Whatever the column's own condition says, until resetColumnVisibility.
    void setColumnVisible(int nCol, bool bVisible);
    void resetColumnVisibility(int nCol);
    int columnWidth(int nCol);
    void setColumnWidth(int nCol, int nWidth);
    void resizeColumnToContents(int nCol);
    void resizeColumnsToContents();
    bool isRowHidden(int nRow);
    void setRowVisible(int nRow, bool bVisible);
    void resizeRowToContents(int nRow);
    void resizeRowsToContents();
    int dataType(int nCol);
    QString data(int nRow, int nCol);
    void dataImage(int nRow, int nCol, ZCImagen* pImage);

protected:
    RasgosVista GetRasgos() const override;
    bool CreaVista() override;
    void MuestraActual(int posicion) override;
    QModelIndex GetIndice(int posicion) const override;
    void changeEvent(QEvent*) override;

private:
    enum EVisible : qint8 { SegunCondicion, Oculta, Visible };

    void PonGestos();
    void PonColumnas();
    void Ordena(int columna, Qt::SortOrder);
    void QuitaMarcaDeOrden();
    void Selecciona(unsigned int n, bool si);

    ZCMapRejillaTableView* m_tabla;
    ZCRejillaModel* m_modelo;
    PieDeRejilla* m_pie = nullptr;
    QVector<EVisible> m_visibles; ///< what scripts say of each column
    ZCTabladir m_ordenada;        ///< the list as the marked column has sorted it
    bool m_ordenando = false;
};
