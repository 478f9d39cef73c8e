#pragma once

#include "clientgui/reports/ZCPrintOutput.h"

#include <memory>

class QPrinter;
class QPrinterInfo;
class ZCTrabajoImpresion;

/// A printer, or a file that it prints to. Texts are measured alike in all modes, so that a preview breaks its pages
/// where the paper does.
class ZCPrintOutputPrinter : public ZCPrintOutput
{
    Q_OBJECT
public:
    /// A QPrinter::PrinterMode; the system's printer.
    explicit ZCPrintOutputPrinter(int modo = 0);
    ZCPrintOutputPrinter(const QPrinterInfo&, int modo);
    explicit ZCPrintOutputPrinter(const QString& fichero);
    ~ZCPrintOutputPrinter() override;

    QPaintDevice* GetPaintDevice() const override;
    void SetPaperSource(int) override;
    /// As the queue calls its tray; empty leaves it to the number.
    void SetBandeja(int origen, const QString& nombre);
    int GetPaperSource() const override;
    QString GetName() const override;
    void SetOrientation(int) override;
    void SetPaperSize(int) override;
    bool SetPageMargins(const QMarginsF&) override;
    bool SetPageMargins(const QMarginsF&, QPageLayout::Unit) override;
    void SetFullPage(bool) override;
    void PonPagina(const PaginaPedida&) override;
    bool NewPage() override;
    QString GetCorte() const override;
    QRect GetPageRect() const override;
    int GetResolution() const override;
    bool EsFichero() const override;
    bool EsPreliminar() const override;
    QPainter* Empieza(const QString& titulo, QString& error) override;
    bool Termina(QString& error) override;
    void Abandona() override;

    /// Owned. Who lends it to somebody else takes it out meanwhile and puts it back.
    QPrinter* m_impresora;

private:
    void Prepara();

    QMarginsF m_margenes; ///< in inches, as asked for
    int m_origen = 0;
    std::unique_ptr<ZCTrabajoImpresion> m_trabajo;
};
