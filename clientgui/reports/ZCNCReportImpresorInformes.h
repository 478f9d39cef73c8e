#pragma once

#include "core/values/ZCGestorMensajes.h"
#include "core/values/ZCIdentificadorRef.h"

#include <QMap>
#include <QObject>
#include <QPair>
#include <QPointer>
#include <QVariant>

#include <functional>
#include <memory>

class NCReport;
class ZCMapObjeto;
class ZCNCReportEvaluator;
class ZCNCReportModel;
class ZCProcesadorListaClient;
class ZCProgressModalDialog;

/// Prints a report that a company has defined for itself over the records of a list. Sub-reports have their records
/// from processes of the solution. What goes wrong is told here; the answers say whether all has arrived.
class ZCNCReportImpresorInformes : public QObject
{
    Q_OBJECT
public:
    /// Takes the processor, unless somebody keeps it.
    explicit ZCNCReportImpresorInformes(ZCProcesadorListaClient*);
    ~ZCNCReportImpresorInformes() override;

    void SetDefinicion(const QString& definicion);
    void SetFicheroDefinicion(const QString& fichero);
    /// "id1:valor1|id2:valor2...", all of them texts.
    void SetParametros(const QString& parametros);
    void AddParametro(const QString& nombre, const QVariant& valor);

    /// Gets what goes wrong, in place of the user.
    void SetError(QString* error) { m_error = error; }

    /// Makes the models anew; every run does.
    bool ReInit();
    /// An empty name stands for the printer of this computer.
    bool RunToPrinter(int copias, bool dialogo, QWidget* padre, const QString& impresora);
    bool RunToPrinter(int copias, const ZCMapObjeto* impresoraLogica, QWidget* padre);
    bool RunToPrinterNoDialog(int copias, QString& impresora);
    bool RunToPreview();
    bool RunToQtPreview();
    bool RunToPDF(const QString& fichero);
    bool RunToSVG(const QString& fichero);
    bool RunToImage(const QString& fichero);
    bool RunToHTML(const QString& fichero);
    bool RunToText(const QString& fichero, const QString& plantilla, bool esFichero);
    bool CompruebaError() const;
    /// The list that a process makes for a record of the parent; the caller's, null without one.
    static ZCProcesadorListaClient* RunProcesoSubinforme(const ZCIdentificadorRef& proceso, const QString& dir,
                                                         ZCProcesadorListaClient* padre);

public slots:
    void onUpdateSubinformes(const QString& szDatasourceId, const QString& szData);
    void onReportStarts();
    void onReportEnds();
    void onShowQtPreviewDialog();

private:
    bool Corre(const std::function<bool()>&);
    bool HayVentana(const QString& impresora) const;
    void Di(const QString& error, ZCGestorMensajes::ETipoMensaje = ZCGestorMensajes::Aviso) const;

    ZCProcesadorListaClient* m_procesador;
    std::unique_ptr<NCReport> m_informe;
    std::unique_ptr<ZCNCReportEvaluator> m_evaluador;
    QMap<QString, QPair<QString, QString>> m_datos; ///< model and parent of each data source
    QMap<QString, ZCNCReportModel*> m_modelos;      ///< by the identifier of the model
    QString m_titulo;
    QString* m_error = nullptr;
    QPointer<ZCProgressModalDialog> m_progreso;
};
