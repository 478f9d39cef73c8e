#pragma once

#include "clientgui/grids/ZCPVControlCeldas.h"

class PieDeRejilla;
class ZCImagen;
class ZCMapRejillaTableView;
class ZCRejillaDelegate;
class ZCRejillaModel;

/// A list of records as a table, with sums below it. In an editable grid people write into the cells: the row under
/// edit is a copy of its record, and is stored as a whole when they leave it.
class ZCPVControlRejilla : public ZCPVControlCeldas
{
    Q_OBJECT
public:
    enum DataType { TypeNone = 0, TypeString, TypeNumber, TypeDate, TypeTime, TypeDateTime, TypeImage };
    Q_ENUM(DataType)

    explicit ZCPVControlRejilla(QWidget* padre);

    void ResetModel() override;
    ZCTabladir EnSuOrden(const ZCTabladir&) override;
    void ResetInterfaz() override { PonColumnas(); }
    ZCFicha* GetFichaAtPoint(const QPoint&) override;

    bool EsMultiSeleccion() const override;
    bool GetMultiSeleccion(ZCTabladir& lista) override;
    void SetMultiSeleccion(const ZCTabladir&) override;
    void ClearMultiSeleccion() override;
    void AddToMultiSeleccion(unsigned int n) override;
    void RemoveFromMultiSeleccion(unsigned int n) override;
    QSize sizeHint() const override;

    // Editing
    void EditaColumna(const ZCIdentificadorPrimario& columna) override;
    void FichaEnEdicionCambiada() override;
    bool SeEscribeEnLinea() const override;
    void CancelaEdicion() override;

    // For the cells
    ZCRejillaModel* GetModelo() const { return m_modelo; }
    QAbstractItemModel* GetModeloExportable() override;
    bool EsColumnaExportable(int columna) override;
    /// Puts the row of a cell under edit. False: no editor opens.
    bool PreparaEdicion(const QModelIndex&);
    /// Brings what the editor holds into the record.
    void EscribeCelda(QWidget* editor, bool termina);
    /// Of the column's editors; null without one.
    QMenu* GetMenuDeColumna(const ZCMapObjeto* columna) const { return m_menusDeColumna.value(columna); }
    /// Tab in the last cell of a new row begins another one. False elsewhere.
    bool TabEnUltimaCelda();

    using ZCPVControl::onMaestroAlta;
    using ZCPVControl::onMaestroEdicion;
    using ZCPVControl::onMaestroLocalizar;

public slots:
    void selectAll() override;
    // Of the row under edit.
    void onMaestroAlta(const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&) override;
    void onMaestroEdicion(const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&) override;
    void onMaestroLocalizar(const ZCIdentificadorPrimario&, const ZCIdentificadorTotal&) override;
    void OnEnLineaAlta();
    void OnEnLineaModificacion();
    void OnEnLineaBaja() { onFormularioBaja(); }
    void editItem(int nRow, int nCol = -1);
    void editItem(int nRow, QString szIDCol);
    /// Back to the cell in which the edit of the row began.
    void EditCol();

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
    bool CreaVista() override;
    void MuestraActual(int posicion) override;
    QModelIndex GetIndice(int posicion) const override;
    bool EstaMarcada(int posicion) const override;
    ZCMenuListas* CreaMenuPorDefecto(bool extendido) override;
    void changeEvent(QEvent*) override;
    void FilaCambiada(const ZCRegistro& antes) override;
    bool EsDeMenuDeCelda(QAction*) const override;
    void AltaEnLinea() override { OnEnLineaAlta(); }
    int GetPrimeraEditable(int fila) const override;
    void ModificaEnLinea() override { OnEnLineaModificacion(); }
    void AbreFila(int fila);
    bool GuardaFila() override;
    int GetSinElegir() const override;
    void SueltaEdicion() override;
    void VuelveAEditar(int columna) override;
    void TrasDejarla(QWidget* antes) override;

private:
    enum { disparosQuieta = 14, disparosEditando = 15 }; ///< QAbstractItemView::EditTriggers
    enum EVisible : qint8 { SegunCondicion, Oculta, Visible };

    void PonGestos();
    void PonEdicion();
    bool AvisaIniciada();
    void AbreEditor(int fila, int columna);
    QList<int> GetOcultas() const;
    /// Another list has the same keys, and they are meant for the one with the keyboard.
    void PonTeclas(QWidget* conFoco);

    using OrdenMaestro = bool (*)(ZCPVControl&, ZCProcesador&, ZCFicha&, const ZCIdentificadorPrimario&,
                                  const ZCIdentificadorTotal&);
    void CreaMenusDeColumna();
    void OrdenaMaestro(OrdenMaestro, const ZCIdentificadorPrimario& campo, const ZCIdentificadorTotal& objeto);

    void PonColumnas();
    bool OrdenaPor(ZCProcesadorLista&, int columna, Qt::SortOrder, bool dialogo);
    void Ordena(int columna, Qt::SortOrder);
    bool Coloca(ZCProcesadorLista& copia, const QVector<quint32>& entre, const QVector<quint32>& nuevas,
                QVector<quint32>& dirs);
    void QuitaMarcaDeOrden();
    void Selecciona(unsigned int n, bool si);

    ZCMapRejillaTableView* m_tabla;
    ZCRejillaModel* m_modelo;
    PieDeRejilla* m_pie = nullptr;
    QVector<EVisible> m_visibles; ///< what scripts say of each column
    QSet<zdir> m_escondidas;      ///< whose rows scripts have hidden
    ZCTabladir m_ordenada;        ///< the list as the marked column has sorted it
    bool m_ordenando = false;

    QHash<const ZCMapObjeto*, QMenu*> m_menusDeColumna;
    int m_columnaEdicion = 0; ///< in which the row's edit began
    zdir m_vecina = 0;        ///< of an empty new row that somebody has left for a button
};
