#pragma once

#include "clientgui/reports/ZCInformeSectionInfo.h"

#include <QRect>

/// A page of a report, filled from the top; page footers stand at its bottom.
struct ZCInformePageInfo
{
    ZCInformePageInfo(int indice, const QRect& rect);

    void AddSection(ZCInformeSectionInfo&&);
    void AddSectionPiePagina(ZCInformeSectionInfo&&);
    /// The page is full: its footers belong to the last record that stands on it.
    void CerrarPies();

    int indice; ///< from 0
    QRect rect;
    int cursor;
    int libre;
    bool sinCuerpo = true; ///< page headers and footers alone
    std::vector<ZCInformeSectionInfo> secciones;
    std::vector<ZCInformeSectionInfo> pies;
};
