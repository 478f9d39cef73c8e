/*
 * Draws the links between the table boxes of a diagram from the fields and plural lists of their
 * tables. ResetAllEnlaces() removes the old lines, indexes the boxes by table and passes each
 * reference whose target is also in the diagram to Enlaza(). That one draws a line, or adds to the
 * tool tip of the line that is there.
 */
#include "core/kinds/Campo.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/datamodel/schema/ZCEsquemaEnlace.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"

// The links of a diagram, as the tables have them now.

void ZCEsquemaScene::Enlaza(ZCEsquemaTablaNode* nodo, int tipo, const ZCMapObjeto* enlace, ZCEsquemaTablaNode* destino)
{
    const QString texto =
        tr("%1 de un %2").arg(enlace->GetNombre(), GetNombreSingularTabla(nodo->GetTabla()).GetCurrentString(true));
    // Two fields of a table that point to the same table share one line per type; the second only
    // adds its row to the tool tip.
    if (ZCEsquemaEnlace* linea = nodo->GetEnlace(tipo, destino)) {
        linea->setToolTip(linea->toolTip() + QLatin1Char('\n') + texto);
        return;
    }
    ZCEsquemaEnlace* linea = nodo->AddEnlace(tipo, destino);
    linea->setToolTip(texto);
    linea->updatePosition();
    addItem(linea);
}

static bool LlevaAUnRegistro(EMITipoCampoPuntero tipo) { return tipo != cpNinguno && tipo != cpEstatica; }

void ZCEsquemaScene::ResetAllEnlaces()
{
    const QList<ZCEsquemaTablaNode*> nodos = GetNodos();
    QHash<const ZCMapObjeto*, ZCEsquemaTablaNode*> porTabla;
    // This loop must end before the first line is drawn: RemoveAllEnlaces() also deletes the lines
    // that come in from other boxes.
    for (ZCEsquemaTablaNode* nodo : nodos) {
        nodo->RemoveAllEnlaces();
        const ZCMapObjeto* tabla = nodo->GetTabla();
        // If a table has two boxes, the first one receives the incoming lines, while both draw the
        // outgoing ones.
        if (tabla && !porTabla.contains(tabla))
            porTabla.insert(tabla, nodo);
    }
    const auto destino = [&porTabla](const ZCIdentificadorRef& tabla) {
        return porTabla.value(GetEstibador()->GetObjeto(moTabla, tabla));
    };
    for (ZCEsquemaTablaNode* nodo : nodos) {
        const ZCMapObjeto* tabla = nodo->GetTabla();
        if (!tabla)
            continue;
        for (int i = 0; i < NumeroCampos(tabla); ++i) {
            const ZCMapObjeto* campo = GetCampo(tabla, i);
            if (LlevaAUnRegistro(GetTipoCampoPuntero(campo)))
                if (ZCEsquemaTablaNode* otro = destino(GetIDTablaEnlazada(campo)))
                    Enlaza(nodo, ZCEsquemaEnlace::Singular, campo, otro);
        }
        if (const ZCSubcaja* plurales = tabla->GetSubcaja(moHistorico))
            for (const ZCMapObjeto* plural : *plurales)
                if (ZCEsquemaTablaNode* otro = destino(GetIDTablaHistorico(plural)))
                    Enlaza(nodo, ZCEsquemaEnlace::Plural, plural, otro);
    }
}
