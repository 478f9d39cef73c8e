#pragma once

#include "basegui/reports/NCReportOutput.h"

#include <QPrintPreviewDialog>
#include <QPrinter>

#include <functional>
#include <memory>

class QPrintPreviewWidget;

/// Shows a report before it is printed.
class NCReportQtPreviewOutput : public NCReportOutput
{
    Q_OBJECT
public:
    explicit NCReportQtPreviewOutput(QObject* padre = nullptr);
    ~NCReportQtPreviewOutput() override;

    /// Null before the report has its pages.
    QPrintPreviewDialog* dialog() const { return m_dialogo.get(); }

    bool Escribe(ZCNCReportPaginas&, QString& error) override;

signals:
    /// The dialog is there, and not shown yet.
    void preparado();

private:
    std::unique_ptr<QPrinter> m_impresora;
    std::unique_ptr<QPrintPreviewDialog> m_dialogo;
};

/// What a preview asks for: all pages on its printer.
void PintaEnPreliminar(const ZCNCReportPaginas&, QPrinter*);
/// Qt keeps the pages of a preview as pictures, and makes them for screens of simple density. On finer ones they are
/// painted each time.
void PonNitido(QPrintPreviewWidget*);
