/*
 * Draws the arrow for the links of one type between two tables and picks its colour. The type sets
 * both colour and geometry at construction: plural links run 9 to the side of the line between the
 * centres, singular ones on it, so both stay visible. The constructor doesn't enter the link in
 * the lists of its tables, though ColocaMovidos() finds the lines to place there; the destructor
 * takes it out of them.
 */
#include "devgui/datamodel/schema/ZCEsquemaEnlace.h"

#include "core/kinds/Tabla.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"

#include <QPainter>

QColor ZCEsquemaEnlace::GetColor(int nTipo) { return nTipo == Plural ? QColor(160, 64, 32) : QColor(32, 64, 160); }

/// Those that tie a table to its parent or extension stand out.
static QColor ColorDeEnlace(int tipo, const ZCMapObjeto* origen, const ZCMapObjeto* destino)
{
    if (tipo == ZCEsquemaEnlace::Singular && origen && destino) {
        // The parent is looked for at both ends, so an extension and its parent share one colour
        // in both directions. A link from an extension to another table gets the plain colour.
        const bool esPadre = GetMapTablaDatosPadre(origen) == destino;
        if (GetTipoTabla(origen) == ttSubMaestro && esPadre)
            return QColor(0, 192, 192);
        if (GetTipoTabla(origen) == ttExtension)
            return esPadre ? QColor(192, 0, 192) : ZCEsquemaEnlace::GetColor(tipo);
        if (GetTipoTabla(destino) == ttExtension && GetMapTablaDatosPadre(destino) == origen)
            return QColor(192, 0, 192);
    }
    return ZCEsquemaEnlace::GetColor(tipo);
}

ZCEsquemaEnlace::ZCEsquemaEnlace(int nTipo, ZCEsquemaTablaNode* pOrigen, ZCEsquemaTablaNode* pDestino)
    : LineaEsquema(pOrigen, pDestino, {2, nTipo == Plural ? 9. : 0., nTipo == Plural ? 7. : -7., 1, 6}), m_nTipo(nTipo)
{
    PonColor(ColorDeEnlace(nTipo, pOrigen->GetTabla(), pDestino->GetTabla()));
}

ZCEsquemaEnlace::~ZCEsquemaEnlace()
{
    if (m_pNodoOrigen)
        m_pNodoOrigen->m_listEnlacesSalida.removeOne(this);
    if (m_pNodoDestino)
        m_pNodoDestino->m_listEnlacesEntrada.removeOne(this);
}

void ZCEsquemaEnlace::paint(QPainter* painter, const QStyleOptionGraphicsItem*, QWidget*)
{
    if (!HaySitio())
        return;
    painter->save();
    painter->setPen(pen());
    painter->setBrush(m_color);
    painter->drawLine(line());
    painter->drawPolygon(m_polyFlecha);
    PintaGancho(painter);
    painter->restore();
}
