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
    void Imprime(ZCNCReportPaginas&);

    std::unique_ptr<QPrinter> m_impresora;
    std::unique_ptr<QPrintPreviewDialog> m_dialogo;
};

/// What a preview asks for: all pages.
void PintaEnPreliminar(const ZCNCReportPaginas&, QPrinter*);
/// What Qt's own preview lacks on some screens:
/// - Fitted to its width, a page that is about as high as the view would have a scroll bar and lose it without end; so
///   the bar is always there.
/// - Qt keeps the pages as pictures, and makes them for screens of simple density. On finer ones they are painted each
///   time, in black also where the desktop is dark.
void PreparaPreliminar(QPrintPreviewWidget*);
