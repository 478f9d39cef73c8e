#pragma once

#include "clientgui/reports/ZCInformeItemInfo.h"

#include <memory>
#include <vector>

class QPaintDevice;
class QPainter;
class ZCProcesadorListaClient;
struct SeccionImpresa;

/// A section laid out for one record. There is one for each record of a list: it keeps its items only where they differ
/// from the design. Whoever calls has put the processor on its record.
struct ZCInformeSectionInfo
{
    ZCInformeSectionInfo(const SeccionImpresa& seccion, unsigned int posicion, int nivel);

    /// Makes room for texts that grow, as long as the section is not higher than `tope`.
    void Crece(ZCProcesadorListaClient&, QPaintDevice*, int tope);
    /// Keeps what has room in a height and answers the rest, null when nothing can stay. The rest is without items when
    /// all have room. On an empty page it is split against its design, too, before texts are lost below the edge: what
    /// no page has room for is cut, and all other texts only where nothing else would stay.
    std::unique_ptr<ZCInformeSectionInfo> Parte(int alto, bool paginaVacia, ZCProcesadorListaClient&, QPaintDevice*);
    void Pinta(ZCProcesadorListaClient&, QPainter*, int x) const;

    /// Of the report or of a group, all of which it sums up.
    bool EsCabecera() const;
    bool EstaVacia() const { return items && items->empty(); }

    const SeccionImpresa* seccion;
    unsigned int posicion; ///< of the record in the list
    int nivel;             ///< of the group
    int y = 0;
    int alto;
    std::unique_ptr<std::vector<ZCInformeItemInfo>> items; ///< null: as designed

private:
    std::vector<ZCInformeItemInfo>& GetItems();
    void CambiaAltura(size_t i, int cuanto);
};
