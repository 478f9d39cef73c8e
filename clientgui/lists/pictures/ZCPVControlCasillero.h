#pragma once

#include "clientgui/lists/ZCPVControlLista.h"

class FotoFormulario;
class ZCCasilleroProModel;
class ZCDragTableView;
class ZCPVControlFormulario;

/// A list of records as cards: each cell is the picture of a form. The object says what activating one does; it may
/// open the form itself in the cell.
class ZCPVControlCasillero : public ZCPVControlLista
{
    Q_OBJECT
public:
    explicit ZCPVControlCasillero(QWidget* padre);

    void ResetModel() override;
    void Refrescar() override;
    bool PreguntaSiCierra(RespuestasAlCerrar&) override;
    unsigned int GetPundir(const QModelIndex&) const override;

    bool EsMultiSeleccion() const override;
    bool GetMultiSeleccion(ZCTabladir&) override;
    void SetMultiSeleccion(const ZCTabladir&) override;
    void ClearMultiSeleccion() override;
    void AddToMultiSeleccion(unsigned int n) override;
    void RemoveFromMultiSeleccion(unsigned int n) override;

public slots:
    void selectAll() override;

    bool isHorizontalScroll();
    void setHorizontalScroll() { PonHorizontal(true); }
    void setVerticalScroll() { PonHorizontal(false); }
    bool isAutoRowsOrCols();
    int getRowsOrCols();
    /// 0 for as many as there is room for.
    void setRowsOrCols(int nRowCols);

protected:
    bool eventFilter(QObject*, QEvent*) override;
    void resizeEvent(QResizeEvent*) override;
    bool CreaVista() override;
    void MuestraActual(int posicion) override;
    QModelIndex GetIndice(int posicion) const override;
    bool EstaMarcada(int posicion) const override;
    bool AceptaEdicion() override { return PuedeCerrarse(); }
    void Dispara(unsigned int posicion) override;
    bool DisparaFormulario() const override;

private:
    void PonHorizontal(bool horizontal);
    /// Sizes of cells and pictures.
    void Ajusta();
    void EjecutaProceso(unsigned int posicion);
    /// Opens the form in a cell.
    void EditaCelda(unsigned int posicion);
    void CierraCelda();
    void Selecciona(zdir, bool seleccionada);

    ZCDragTableView* m_tabla;
    ZCCasilleroProModel* m_modelo;
    FotoFormulario* m_fotos;
    const ZCMapObjeto* m_formulario = nullptr;
    QPointer<ZCPVControlFormulario> m_editor; ///< in the cell under edit
    QPersistentModelIndex m_editada;
    zdir m_eliminada = 0;    ///< by its form
    QList<zdir> m_porCorrer; ///< whose cells have been activated, for the process
    bool m_corriendo = false;
};
