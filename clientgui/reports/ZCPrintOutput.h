#pragma once

#include "basegui/reports/ZCTrabajoImpresion.h"

#include <QMarginsF>
#include <QObject>
#include <QPageLayout>
#include <QRect>

class QPaintDevice;
class QPainter;

/// What a report is painted on. Page set-up comes before painting, which Empieza begins.
class ZCPrintOutput : public QObject
{
    Q_OBJECT
public:
    virtual QPaintDevice* GetPaintDevice() const = 0;
    /// A QPrinter::PaperSource.
    virtual void SetPaperSource(int) = 0;
    virtual int GetPaperSource() const = 0;
    virtual QString GetName() const = 0;
    /// 0 portrait, 1 landscape.
    virtual void SetOrientation(int) = 0;
    /// A QPagedPaintDevice::PageSize.
    virtual void SetPaperSize(int) = 0;
    // False when the device does not accept them.
    virtual bool SetPageMargins(const QMarginsF&) = 0;
    virtual bool SetPageMargins(const QMarginsF&, QPageLayout::Unit) = 0;
    virtual void SetFullPage(bool) = 0;
    /// A printer that cannot keep to the margins prints on the whole sheet, inside them.
    virtual void PonPagina(const PaginaPedida&) = 0;
    virtual bool NewPage() = 0;
    /// Why not, when that is known.
    virtual QString GetCorte() const { return {}; }
    /// Where a page lies, in the coordinates of the painter.
    virtual QRect GetPageRect() const = 0;
    virtual int GetResolution() const = 0;
    virtual bool EsFichero() const = 0;
    /// It shows what has been painted of a job that does not end.
    virtual bool EsPreliminar() const { return false; }

    /// Null when nothing can be painted; `error` has the reason, here and at the end.
    virtual QPainter* Empieza(const QString& titulo, QString& error) = 0;
    /// Whether everything has arrived.
    virtual bool Termina(QString& error) = 0;
    /// Nothing on paper, no new file, and an older one as it was.
    virtual void Abandona() = 0;
};
