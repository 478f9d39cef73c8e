#pragma once

#include "basegui/reports/NCReportOutput.h"

/// A report in files: one, or for pictures one for each page, "name.svg" and "name-2.svg".
class NCReportFileOutput : public NCReportOutput
{
    Q_OBJECT
public:
    enum EFormato { Pdf, Svg, Imagen, Html };

    explicit NCReportFileOutput(EFormato formato, QObject* padre = nullptr) : NCReportOutput(padre), m_formato(formato)
    {
    }

    bool Escribe(ZCNCReportPaginas&, QString& error) override;

private:
    const EFormato m_formato;
};
