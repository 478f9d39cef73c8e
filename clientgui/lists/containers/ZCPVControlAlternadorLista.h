#pragma once

#include "clientgui/lists/ZCPVControlLista.h"

/// One list in one of several views, which the user changes. List and current record stay when the view goes.
class ZCPVControlAlternadorLista : public ZCPVControlLista, public VistaAlternador
{
    Q_OBJECT
public:
    explicit ZCPVControlAlternadorLista(QWidget* padre);

    void ChangeToPVCHijo(const ZCIdentificadorTotal&) override;
    void AddVistasToMenu(QMenu*) override;

    bool PreguntaSiCierra(RespuestasAlCerrar&) override;
    ZCProcesador* GetProcesadorActivo() override;
    QWidget* GetWidgetMain() override { return this; }
    unsigned int GetPundir(const QModelIndex&) const override;
    ZCFicha* GetFichaAtPoint(const QPoint&) override;
    void ResetModel() override;
    void Refrescar() override;
    void RefrescarVariableGlobal(const ZCIdentificadorPrimario&) override;
    bool EsMultiSeleccion() const override;
    bool GetMultiSeleccion(ZCTabladir&) override;
    void SetMultiSeleccion(const ZCTabladir&) override;

public slots:
    void ChangeToNextPVCHijo() { Pasa(1); }
    void ChangeToPrevPVCHijo() { Pasa(-1); }
    void ChangeToPVCHijo(int indice);
    void selectAll() override;
    bool onFormularioAlta() override;
    bool onFormularioBaja() override;
    bool onFormularioModificacion() override;

    QObject* dataViewActive() { return m_hijo; }
    /// -1 for none.
    int indexDataViewActive() { return m_actual; }
    void activateDataView(int nTipoObjeto, QString szIdRefObjeto);
    void activateDataView(int nIndex) { ChangeToPVCHijo(nIndex); }
    void activateNextDataView() { ChangeToNextPVCHijo(); }
    void activatePrevDataView() { ChangeToPrevPVCHijo(); }

protected:
    ZCPVControlLista* GetVistaDeLaLista() const override { return m_hijo; }
    bool CreaVista() override;
    void MuestraActual(int) override {}
    bool AceptaEdicion() override;
    int GetPosicionInicial() const override { return 0; }

private:
    QList<ZCIdentificadorTotal> GetVistas() const;
    void Pasa(int cuantas);
    void CreaAcciones();
    /// The view of another alternative, which does not show yet; null when it cannot be.
    ZCPVControlLista* CreaHijo(int indice);

    QWidget* m_marco;
    QPointer<ZCPVControlLista> m_hijo;
    int m_actual = -1;
    QList<QAction*> m_acciones; ///< with a null one between views and moves
};
