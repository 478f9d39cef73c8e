#pragma once

#include "clientgui/reports/ZCInformeSectionInfo.h"

#include <QRect>

/// A page of a report, filled from the top; page footers stand at its bottom.
struct ZCInformePageInfo
{
    /// `sumada`: that of the page before, -1 for the first one.
    ZCInformePageInfo(int indice, const QRect& rect, qint64 sumada);

    void AddSection(ZCInformeSectionInfo&&);
    void AddSectionPiePagina(ZCInformeSectionInfo&&);
    /// The page is full: its footers belong to the last record that stands on it.
    void CerrarPies();

    int indice; ///< from 0
    QRect rect;
    int cursor;
    int libre;
    bool sinCuerpo = true; ///< page headers and footers alone
    qint64 sumadaAntes;    ///< up to which record sums go on top of the page,
    qint64 sumada;         ///< and at its bottom
    std::vector<ZCInformeSectionInfo> secciones;
    std::vector<ZCInformeSectionInfo> pies;
};
