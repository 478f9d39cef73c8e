#pragma once

#include <QPointer>
#include <QWidget>

class NCReport;
class NCReportOutput;

/// The pages of a report that has been run for a preview.
class NCReportPreviewWindow : public QWidget
{
    Q_OBJECT
public:
    explicit NCReportPreviewWindow(QWidget* padre = nullptr, Qt::WindowFlags flags = {});

    void setOutput(NCReportOutput*) {}
    void setReport(NCReport*);

private:
    QPointer<NCReport> m_informe;
};
