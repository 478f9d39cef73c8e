#pragma once

#include <QWidget>

/// Chooses what a data source of a report is. The one that knows tables and processes derives from it.
class ZCNCReportDatasourceControl : public QWidget
{
    Q_OBJECT
public:
    explicit ZCNCReportDatasourceControl(QWidget* padre = nullptr) : QWidget(padre) {}

    virtual void SetContenido(const QString& idModelo, const QString& idModeloPadre, const QString& idPadre) = 0;

signals:
    void contenidoChanged(const QString& idModelo, const QString& idPadre);
};
