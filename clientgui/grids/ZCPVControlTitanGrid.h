#pragma once

#include "basegui/grid/GridEventArgs.h"
#include "clientgui/grids/ZCPVControlCeldas.h"

class QBuffer;
class QPrinter;
class ZCClientFicha;
class ZCTitanGridModel;

namespace Qtitan {
class Grid;
class GridTableView;
} // namespace Qtitan

/// A list of records that people sort, group, filter and add up, and whose columns they arrange: an advanced grid.
class ZCPVControlTitanGrid : public ZCPVControlCeldas
{
    Q_OBJECT
public:
    // Those of Qt's printers, for scripts.
    enum Orientation { Portrait = 0, Landscape };
    Q_ENUM(Orientation)
    // clang-format off
    enum PaperSize {
        A0 = 5, A1 = 6, A2 = 7, A3 = 8, A4 = 0, A5 = 9, A6 = 10, A7 = 11, A8 = 12, A9 = 13, B0 = 14, B1 = 15, B2 = 17,
        B3 = 18, B4 = 19, B5 = 1, B6 = 20, B7 = 21, B8 = 22, B9 = 23, B10 = 16, C5E = 24, Comm10E = 25, DLE = 26,
        Executive = 4, Folio = 27, Ledger = 28, Legal = 3, Letter = 2, Tabloid = 29, Custom = 30
    };
    // clang-format on
    Q_ENUM(PaperSize)

    explicit ZCPVControlTitanGrid(QWidget* padre);

    /// Waits until somebody sees it: its groups and sums may take long.
    void Refrescar() override;
    void ResetModel() override;
    void onFichaAgregada(unsigned int n) override;
    QSize sizeHint() const override;
    QAbstractItemModel* GetModeloExportable() override;

    QVector<int> GetMostradas() override;
    bool EsMultiSeleccion() const override { return true; }
    /// In the order shown.
    bool GetMultiSeleccion(ZCTabladir& lista) override;
    void SetMultiSeleccion(const ZCTabladir&) override;
    void ClearMultiSeleccion() override;
    void AddToMultiSeleccion(unsigned int n) override;
    void RemoveFromMultiSeleccion(unsigned int n) override;

    // Editing: one record at a time, a copy, which is stored when its row is left.
    void EditaColumna(const ZCIdentificadorPrimario& columna) override;
    void FichaEnEdicionCambiada() override;
    bool SeEscribeEnLinea() const override;
    bool AceptaEdicion() override;
    bool PreguntaSiCierra(RespuestasAlCerrar&) override;
    void CancelaEdicion() override;

    // For the cells
    ZCTitanGridModel* GetModelo() const { return m_modelo; }
    /// Puts a row of the model under edit. False: no editor opens.
    bool PreparaEdicion(int fila);
    /// A new record, in a row of its own. Nothing where no column can be edited.
    void NuevaEnLinea();
    /// Gives a new record what the groups around the current row show, as far as people could type it and nothing else
    /// has.
    void PonEnSuGrupo(ZCFicha& nueva) const;

public slots:
    void selectAll() override;
    void onPrint();
    void print() { onPrint(); }
    void print(QString szPrinterName, bool bHighRes, int nPaperSize, int nOrientacion, double nMarginLeft,
               double nMarginTop, double nMarginRight, double nMarginBottom);
    void onExportToPDF();
    void printToFile() { onExportToPDF(); }
    void printToFile(QString szPathFile);
    /// Back to the arrangement of the solution, for good.
    void resetLayoutToDefault();
    void saveLayoutToFile();

protected:
    bool CreaVista() override;
    void MuestraActual(int posicion) override;
    QModelIndex GetIndice(int posicion) const override;
    unsigned int GetPundirEn(const QPoint&) const override;
    int GetSustituta(zdir ficha, int posicion) const override;
    bool EstaMarcada(int posicion) const override;
    int GetLugar(int posicion) const override;
    ZCMenuListas* CreaMenuPorDefecto(bool extendido) override;
    void changeEvent(QEvent*) override;
    void showEvent(QShowEvent*) override;
    void AltaEnLinea() override { NuevaEnLinea(); }
    int GetPrimeraEditable(int fila) const override;
    bool GuardaFila() override;
    void SueltaEdicion() override;
    void VuelveAEditar(int columna) override;
    bool PuedeIrseVistaAbierta() override;

private:
    // Views that are always to be seen stand in the row of the current record.
    void PonVistasFijas();
    /// Whether what is typed there is stored, or may go.
    bool PuedenIrseVistasFijas(RespuestasAlCerrar&);
    bool PuedenIrseVistasFijas();
    /// One that stands in the current cell only as long as people work there.
    ZCPVControl* GetVistaAbierta() const;
    QModelIndex GetIndiceDeFila(int mostrada, int columna) const;
    void ConectaVista();
    void MuestraMenuContexto(Qtitan::ContextMenuEventArgs&);
    void Imprime(QPrinter&);
    void RefrescaYa();
    /// Empty when the solution's names cannot be those of a file.
    QString GetPathLayoutFile() const;

    Qtitan::Grid* m_rejilla;
    ZCTitanGridModel* m_modelo;
    QBuffer* m_original;                        ///< the arrangement of the solution
    QList<QPersistentModelIndex> m_vistasFijas; ///< the cells that have one
    bool m_porRefrescar = false;                ///< what it shows is old
};
