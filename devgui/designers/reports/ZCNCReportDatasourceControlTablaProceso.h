#pragma once

#include "basegui/reports/designer/ZCNCReportDatasourceControl.h"

class QComboBox;
class ZCMapCaja;

/// Defines a data source of an external report: a table of the box, or a process that makes its list from a record of
/// another data source.
class ZCNCReportDatasourceControlTablaProceso : public ZCNCReportDatasourceControl
{
    Q_OBJECT
public:
    explicit ZCNCReportDatasourceControlTablaProceso(const ZCMapCaja* pCaja, QWidget* padre = nullptr);

    void SetContenido(const QString& idModelo, const QString& idModeloPadre, const QString& idPadre) override;

    void CargaComboTablas();
    void CargaComboItemModels(const QString& idPadre);
    void CargaComboProcesos(const QString& tablaPadre, const QString& proceso);

public slots:
    void emitContenidoChanged();
    void onComboItemModelsChanged(int nIndex);
    void onComboProcesosChanged(int nIndex);

private:
    const ZCMapCaja* m_caja;
    QComboBox* m_tablas;
    QComboBox* m_padres;
    QComboBox* m_procesos;
    bool m_cargando = false; ///< nothing is told
};
