#pragma once

#include "basegui/reports/NCReportDef.h"
#include "basegui/reports/NCReportOutput.h"
#include "basegui/reports/ZCNCReportPaginas.h"

#include <QAbstractItemModel>
#include <QHash>
#include <QMap>
#include <QPair>
#include <QPointer>
#include <QPrinter>

#include <atomic>
#include <functional>
#include <memory>

class ZCNCReportEvaluator;

/// Prints a report that a company has defined for itself over the rows of item models. For each formula of a data
/// source its model is asked for a column of that name. A run answers whether everything has arrived; then, and only
/// then, lastErrorMsg has a sentence for the user.
class NCReport : public QObject
{
    Q_OBJECT
public:
    enum EOrigen { Fichero = 0, Texto = 5 };

    explicit NCReport(QObject* padre = nullptr);
    ~NCReport() override;

    // Definition
    void setReportSource(int origen) { m_origen = origen; }
    void setReportFile(const QString& fichero) { m_fichero = fichero; }
    void setReportDef(const QString& definicion) { m_definicion = definicion; }
    NCReportDef* reportDef() { return &m_def; }
    /// Reads it unless that has been done; false with an error.
    bool LeeDefinicion();

    // Data. Models, evaluator and provider are the caller's.
    /// In this role a model gives the whole code of which a cell has the last part: it tells groups apart.
    static constexpr int rolCodigo = Qt::UserRole;
    void addItemModel(QAbstractItemModel* modelo, const QString& id) { m_modelos.insert(id, modelo); }
    /// A later one takes the place of the former.
    void addParameter(const QString& nombre, const QVariant& valor) { m_parametros.insert(nombre, valor); }
    /// Forgets models, pages and error; with `todo` definition and parameters, too.
    void reset(bool todo);
    void clearBatch() { m_paginas.reset(); }
    void setEvaluator(ZCNCReportEvaluator* evaluador) { m_evaluador = evaluador; }
    /// Asked once all is laid out: whether the models could read what they were asked for. Without that nothing is
    /// written.
    void setEntera(const std::function<bool()>& entera) { m_entera = entera; }
    void setCurrentLanguage(const QString& idioma) { m_idioma = idioma; }
    void setZintPath(const QString&) {}

    void setOutput(NCReportOutput* salida, bool borraAnterior);
    NCReportOutput* output() const { return m_salida; }
    QPrinter::PrinterMode printQuality() const { return QPrinter::HighResolution; }
    int printResolution() const { return ZCNCReportPaginas::dpi; }

    bool runReport();
    bool runReportToPrinter(int copias, bool dialogo, QWidget* padre, const QString& impresora);
    bool runReportToPrinterNoDialog(int copias, QString& impresora);
    bool runReportToPDF(const QString& fichero);
    bool runReportToSVG(const QString& fichero);
    bool runReportToImage(const QString& fichero);
    bool runReportToHTML(const QString& fichero, int = 0, const QString& = {});
    bool runReportToText(const QString& fichero, const QString& ficheroPlantilla);
    bool runReportToQtPreview();
    /// Lays the pages out for an NCReportPreviewWindow.
    bool runReportToPreview();
    bool hasError() const { return !m_error.isEmpty(); }
    const QString& lastErrorMsg() const { return m_error; }
    bool reportDone() const { return m_hecho; }
    /// Null without pages.
    const ZCNCReportPaginas* GetPaginas() const { return m_paginas.get(); }

public slots:
    void cancel() { m_cancelado = true; }

signals:
    void reportStarts();
    void dataRowCount(int filas);
    void dataRowProgress(int fila);
    void pageProgress(const QString& texto);
    /// The run has ended, well or not; once for each run.
    void reportEnds();
    void showQtPreviewDialog();
    /// A child is to hold the records of a row of its parent.
    void dataSourceUpdateRequest(const QString& id, const QString& dir);

private:
    bool Corre(NCReportOutput*);
    bool CorreCon(std::unique_ptr<NCReportOutput>);
    FuenteInforme GetFuente();

    NCReportDef m_def;
    int m_origen = Texto;
    QString m_fichero;
    QString m_definicion;
    QString m_leida; ///< the definition that m_def holds
    QHash<QString, QPointer<QAbstractItemModel>> m_modelos;
    QHash<QString, QVariant> m_parametros;
    ZCNCReportEvaluator* m_evaluador = nullptr;
    std::function<bool()> m_entera;
    QString m_idioma;
    QPointer<NCReportOutput> m_salida;
    FuenteInforme m_fuente;
    std::unique_ptr<ZCNCReportPaginas> m_paginas;
    QString m_error;
    std::atomic<bool> m_cancelado{false};
    bool m_hecho = false;
};

/// By data source: the identifier of its model, and that of its parent.
void NCReportGetDataSourceItemModelId(NCReport*, QMap<QString, QPair<QString, QString>>& datos, QString& titulo);
