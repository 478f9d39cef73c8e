/*
 * Ties the common report output to a QPrinter of its own, made at construction and set up by
 * Escribe.
 */
#pragma once

#include "basegui/reports/NCReportOutput.h"

#include <QPrinter>
#include <QPrinterInfo>

#include <memory>

/// A report on a printer, which the user may choose.
class NCReportPrinterOutput : public NCReportOutput
{
    Q_OBJECT
public:
    NCReportPrinterOutput(const QPrinterInfo& info, QPrinter::PrinterMode modo, int resolucion, QObject* padre);
    NCReportPrinterOutput(QPrinter::PrinterMode modo, int resolucion, QObject* padre);

    // Still owned here: do not delete it or keep it longer than this object.
    QPrinter* printer() const { return m_impresora.get(); }

    bool Escribe(ZCNCReportPaginas&, QString& error) override;

private:
    std::unique_ptr<QPrinter> m_impresora;
};
