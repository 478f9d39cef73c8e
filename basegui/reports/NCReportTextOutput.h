#pragma once

#include "basegui/reports/NCReportOutput.h"

/// A report as a text: a template, filled from its rows.
class NCReportTextOutput : public NCReportOutput
{
    Q_OBJECT
public:
    explicit NCReportTextOutput(QObject* padre = nullptr) : NCReportOutput(padre) {}

    void setTemplate(const QString& plantilla) { m_plantilla = plantilla; }

    bool Escribe(ZCNCReportPaginas&, QString& error) override;

private:
    QString m_plantilla;
};
