/*
 * Builds a tree of data boxes, tables, kind folders and sub-objects, in which a field that links
 * to a table opens into the fields of that table. Links may lead back to a table further up, so
 * the tree can have no end, and CargarNodo therefore adds one level at a time. Fields behind links
 * are direct children of the link, with no folder between; getIdCampo relies on this when it
 * climbs from a field to build its path.
 */
#include "devgui/pickers/ZCSelectMapTablaModel.h"

#include "core/kinds/Campo.h"
#include "core/kinds/TablaEstatica.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/pickers/NumeroEnNodo.h"
#include "devgui/widgets/ZCGestorRecursos.h"

void ZCSelectMapTablaModel::CargarNodo(ZCTreeItem* nodo) const
{
    if (!m_caja)
        return;
    if (nodo == m_raizArbol) {
        QList<const ZCMapCaja*> cajas{m_caja};
        m_caja->GetAllCajasHeredadas(cajas);
        for (const ZCMapCaja* caja : qAsConst(cajas))
            if (caja->GetTipo() == ZCMapCaja::cajaDatos)
                nodo->AddChild(const_cast<ZCMapCaja*>(caja), NodoCaja);
        return;
    }
    switch (nodo->GetTipo()) {
    case NodoCaja: {
        QList<const ZCMapObjeto*> tablas;
        static_cast<const ZCMapCaja*>(nodo->GetData())->GetObjetos(moTabla, tablas);
        for (const ZCMapObjeto* tabla : qAsConst(tablas))
            nodo->AddChild(const_cast<ZCMapObjeto*>(tabla), NodoTabla);
        break;
    }
    case NodoTabla: {
        const auto* tabla = static_cast<const ZCMapObjeto*>(nodo->GetData());
        // Kinds without objects get no folder, so an opened folder has something in it.
        for (int i = 0; i < tabla->GetNumeroTiposSubObjetos(); ++i)
            if (tabla->GetNumeroObjetos(tabla->GetTipoSubObjeto(i)))
                nodo->AddChild(DatoDeNumero(tabla->GetTipoSubObjeto(i)), NodoClase);
        break;
    }
    case NodoClase: {
        const auto kind = EMITipoMapObjeto(NumeroDe(nodo));
        QList<const ZCMapObjeto*> objetos;
        static_cast<const ZCMapObjeto*>(nodo->GetParent()->GetData())->GetObjetos(kind, objetos);
        // Fields get a node type of their own because they can be opened and have their own icons;
        // a NodoSubObjeto stays a leaf.
        for (const ZCMapObjeto* objeto : qAsConst(objetos))
            nodo->AddChild(const_cast<ZCMapObjeto*>(objeto), kind == moCampo ? NodoCampo : NodoSubObjeto);
        break;
    }
    case NodoCampo: CargaCampo(nodo, static_cast<const ZCMapObjeto*>(nodo->GetData())); break;
    default: break;
    }
}

// If field A links to a table with fields B and C, opening A adds B and C. If B links back, it can
// be opened in turn, so nothing may load this tree down to its end.
void ZCSelectMapTablaModel::CargaCampo(ZCTreeItem* nodo, const ZCMapObjeto* campo) const
{
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(campo);
    if (enlace == cpEstatica) {
        ZCMapObjeto* estatica = GetEstibador()->GetObjeto(moTablaEstatica, GetIDTablaEstaticaEnlazada(campo));
        // Both entries hold the static table and have nothing below them, so they are marked as
        // loaded. GetObjeto answers for them with the link above, not with this pointer.
        nodo->AddChild(estatica, NodoNombre)->SetCargado(true);
        nodo->AddChild(estatica, NodoIcono)->SetCargado(true);
        return;
    }
    // Stays null for a field that is no link, which then gets no children.
    const ZCMapObjeto* tabla = nullptr;
    if (enlace == cpHermanoContiguo)
        tabla = GetTablaDelSubObjeto(campo);
    else if (EsPunteroATabla(enlace))
        tabla = GetEstibador()->GetObjeto(moTabla, campo->Propiedad<ZCIdentificadorRef>(Campo_TablaEnlazada));
    QList<const ZCMapObjeto*> campos;
    if (tabla)
        tabla->GetObjetos(moCampo, campos);
    for (const ZCMapObjeto* c : qAsConst(campos))
        nodo->AddChild(const_cast<ZCMapObjeto*>(c), NodoCampo);
}

// A table lies directly below its box, its parts below a kind folder. From any other node nothing
// is found, which keeps a search out of the fields behind links and their possible circles.
QModelIndex ZCSelectMapTablaModel::BuscaBajo(const QModelIndex& duenyo, const ZCMapObjeto* objeto) const
{
    if (GetItem(duenyo)->GetTipo() == NodoCaja)
        return GetHijoCon(duenyo, objeto);
    if (GetItem(duenyo)->GetTipo() != NodoTabla)
        return {};
    const QModelIndex clase = GetHijoCon(duenyo, DatoDeNumero(objeto->GetTipo()));
    return clase.isValid() ? GetHijoCon(clase, objeto) : QModelIndex();
}

ZCMapObjeto* ZCSelectMapTablaModel::GetObjeto(const QModelIndex& indice) const
{
    if (!indice.isValid())
        return nullptr;
    const ZCTreeItem* nodo = GetItem(indice);
    switch (nodo->GetTipo()) {
    case NodoTabla:
    case NodoSubObjeto:
    case NodoCampo: return static_cast<ZCMapObjeto*>(nodo->GetData());
    case NodoNombre:
    case NodoIcono: return static_cast<ZCMapObjeto*>(nodo->GetParent()->GetData());
    // Boxes and kind folders are no objects that can be chosen.
    default: return nullptr;
    }
}

// For field B behind link A the walk starts at B, puts A in front and ends at the kind folder,
// which gives "A.B". For the name or icon of a static table that identifier comes first and the
// walk goes on from the link. A table or another sub-object does not enter the loop and gives an
// empty text.
QString ZCSelectMapTablaModel::getIdCampo(const QModelIndex& indice) const
{
    QStringList partes;
    const ZCTreeItem* nodo = GetItem(indice);
    if (nodo->GetTipo() == NodoNombre || nodo->GetTipo() == NodoIcono) {
        partes.append((nodo->GetTipo() == NodoNombre ? GetIdentificadorCampoNombreTablaEstatica()
                                                     : GetIdentificadorCampoIconoTablaEstatica())
                          .GetTexto());
        nodo = nodo->GetParent();
    }
    for (; nodo->GetTipo() == NodoCampo; nodo = nodo->GetParent())
        partes.prepend(static_cast<const ZCMapObjeto*>(nodo->GetData())->GetIdentificador().GetTexto());
    return partes.join(QLatin1Char('.'));
}

QVariant ZCSelectMapTablaModel::data(const QModelIndex& indice, int rol) const
{
    if (!indice.isValid())
        return {};
    const bool primera = indice.column() == 0;
    const int tipo = GetItem(indice)->GetTipo();
    switch (tipo) {
    case NodoCaja: return GetDatoCaja(indice, rol);
    case NodoClase: return GetDatoClase(indice, rol);
    case NodoNombre:
    case NodoIcono:
        // These two entries have no object of their own, so they offer text and nothing else, not
        // even an icon.
        if (rol != Qt::DisplayRole)
            return {};
        if (tipo == NodoNombre)
            return primera ? GetIdentificadorCampoNombreTablaEstatica().GetTexto()
                           : GetNombreCampoNombreTablaEstatica();
        return primera ? GetIdentificadorCampoIconoTablaEstatica().GetTexto() : GetNombreCampoIconoTablaEstatica();
    case NodoCampo:
        // The icon depends on the field itself, not just on its kind; other roles and columns are
        // handled as for any object.
        if (rol == Qt::DecorationRole && primera) {
            QString ruta;
            GetMimeSourceIcosCampo(GetObjeto(indice), ruta);
            return GetGestorRecursos()->GetIconoDeRuta(ruta);
        }
        Q_FALLTHROUGH();
    default: return GetDatoObjeto(GetObjeto(indice), indice.column(), rol);
    }
}

#include "moc_ZCSelectMapTablaModel.cpp"
