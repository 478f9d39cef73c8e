/*
 * Declares the print output that makes a PDF without any QPrinter. After the page set-up, Empieza
 * lends out m_pintor, which stays owned here, and then either Termina or Abandona ends the job.
 * Paper source and full page do not apply to it, so their setters do nothing.
 */
#pragma once

#include "clientgui/reports/ZCPrintOutput.h"

#include <QPainter>

#include <memory>

class QPdfWriter;
class QTemporaryFile;

/// A PDF of 600 dots per inch. It is written beside its place, and takes it when it is complete.
class ZCPrintOutputPdfWriter : public ZCPrintOutput
{
    Q_OBJECT
public:
    explicit ZCPrintOutputPdfWriter(const QString& fichero);
    ~ZCPrintOutputPdfWriter() override;

    QPaintDevice* GetPaintDevice() const override;
    void SetPaperSource(int) override {}
    int GetPaperSource() const override { return 0; }
    QString GetName() const override { return {}; }
    void SetOrientation(int) override;
    void SetPaperSize(int) override;
    bool SetPageMargins(const QMarginsF&) override;
    bool SetPageMargins(const QMarginsF&, QPageLayout::Unit) override;
    void SetFullPage(bool) override {}
    void PonPagina(const PaginaPedida&) override;
    bool NewPage() override;
    QString GetCorte() const override;
    QRect GetPageRect() const override;
    int GetResolution() const override;
    bool EsFichero() const override { return true; }
    QPainter* Empieza(const QString& titulo, QString& error) override;
    bool Termina(QString& error) override;
    void Abandona() override;

private:
    const QString m_fichero;
    // Order matters: members are destroyed from the last to the first, so the painter goes before
    // the writer it paints on, and the writer before its file.
    std::unique_ptr<QTemporaryFile> m_temporal;
    std::unique_ptr<QPdfWriter> m_escritor;
    QPainter m_pintor;
};
