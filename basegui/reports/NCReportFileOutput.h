#pragma once

#include "basegui/reports/NCReportOutput.h"

/// A report in files: one, or for pictures one for each page, "name.svg" and "name-2.svg". Older ones stay as they are
/// unless all of them have found room.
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
    bool EscribePdf(const ZCNCReportPaginas&, QString& error) const;
    bool EscribeCadaPagina(const ZCNCReportPaginas&, QString& error) const;
    QByteArray EnBytes(const ZCNCReportPaginas&, int pagina) const;

    const EFormato m_formato;
};
