/*
 * Fills a tree of boxes, kind folders and objects, with further kind folders and sub-objects below
 * an object when these are shown. CargarNodo adds just the direct children of one node and chooses
 * them by the node's type. Box and object nodes carry a pointer, folders a kind packed as a
 * number, so the type has to be looked at before the data is used.
 */
#include "devgui/pickers/ZCSelectMapObjetoModel.h"

#include "core/model/ZCMapCaja.h"
#include "core/values/Textos.h"
#include "devgui/pickers/NumeroEnNodo.h"

#include <algorithm>

// The names are fetched once into a table, so that comparing does not ask for them again. Accents
// are removed from these keys only, and kinds with equal names keep their former order.
void ZCSelectMapObjetoModel::sortCarpetas(QList<EMITipoMapObjeto>& clases)
{
    QHash<int, QString> nombres;
    for (EMITipoMapObjeto kind : qAsConst(clases)) {
        ZCMapObjeto::GetMapInfoNombrePlural(kind, nombres[kind]);
        QuitarAcentos(nombres[kind]);
    }
    std::stable_sort(clases.begin(), clases.end(),
                     [&](EMITipoMapObjeto a, EMITipoMapObjeto b) { return nombres[a] < nombres[b]; });
}

// CargarNodo and hasChildren both use this list, so an object can be expanded exactly when opening
// it would add folders.
static QList<EMITipoMapObjeto> GetClasesDeSubObjetos(const ZCMapObjeto* objeto)
{
    QList<EMITipoMapObjeto> clases;
    for (int i = 0; i < objeto->GetNumeroTiposSubObjetos(); ++i) {
        const EMITipoMapObjeto kind = objeto->GetTipoSubObjeto(i);
        if (kind != moInstruccion && objeto->GetNumeroObjetos(kind))
            clases.append(kind);
    }
    return clases;
}

void ZCSelectMapObjetoModel::CargarNodo(ZCTreeItem* nodo) const
{
    if (!m_caja)
        return;
    if (nodo == m_raizArbol) {
        QList<const ZCMapCaja*> cajas{m_caja};
        m_caja->GetAllCajasHeredadas(cajas);
        for (const ZCMapCaja* caja : qAsConst(cajas))
            nodo->AddChild(const_cast<ZCMapCaja*>(caja), NodoCaja);
        return;
    }
    switch (nodo->GetTipo()) {
    case NodoCaja: {
        const auto* caja = static_cast<const ZCMapCaja*>(nodo->GetData());
        QList<EMITipoMapObjeto> clases;
        for (EMITipoMapObjeto kind : caja->GetTiposSubcajas())
            if (caja->GetNumeroObjetos(kind))
                clases.append(kind);
        sortCarpetas(clases);
        for (EMITipoMapObjeto kind : qAsConst(clases))
            nodo->AddChild(DatoDeNumero(kind), NodoClase);
        break;
    }
    case NodoObjeto:
        if (m_subObjetos)
            for (EMITipoMapObjeto kind : GetClasesDeSubObjetos(static_cast<const ZCMapObjeto*>(nodo->GetData())))
                nodo->AddChild(DatoDeNumero(kind), NodoClaseSub);
        break;
    default: {
        void* duenyo = nodo->GetParent()->GetData();
        const ZCContenedorMapObjetos* contenedor = static_cast<ZCMapObjeto*>(duenyo);
        // The node holds an untyped pointer, which must be cast back to the type that was stored:
        // a box above a NodoClase, an object above a NodoClaseSub.
        if (nodo->GetTipo() == NodoClase)
            contenedor = static_cast<ZCMapCaja*>(duenyo);
        QList<const ZCMapObjeto*> objetos;
        contenedor->GetObjetos(EMITipoMapObjeto(NumeroDe(nodo)), objetos);
        for (const ZCMapObjeto* objeto : qAsConst(objetos))
            nodo->AddChild(const_cast<ZCMapObjeto*>(objeto), NodoObjeto);
    }
    }
}

bool ZCSelectMapObjetoModel::hasChildren(const QModelIndex& padre) const
{
    // An object is answered from its counts, without loading its node; everything else goes to the
    // base class.
    const ZCMapObjeto* objeto = padre.column() == 0 ? GetObjeto(padre) : nullptr;
    return objeto ? m_subObjetos && !GetClasesDeSubObjetos(objeto).isEmpty() : ObjetosDeCajaModel::hasChildren(padre);
}

// Works below a box and below an object alike, since both have their kind folders as direct
// children.
QModelIndex ZCSelectMapObjetoModel::BuscaBajo(const QModelIndex& duenyo, const ZCMapObjeto* objeto) const
{
    const QModelIndex clase = GetHijoCon(duenyo, DatoDeNumero(objeto->GetTipo()));
    return clase.isValid() ? GetHijoCon(clase, objeto) : QModelIndex();
}

ZCMapObjeto* ZCSelectMapObjetoModel::GetObjeto(const QModelIndex& indice) const
{
    // Folders carry a number in place of a pointer, so the cast is made for object nodes only.
    return indice.isValid() && GetItem(indice)->GetTipo() == NodoObjeto
               ? static_cast<ZCMapObjeto*>(GetItem(indice)->GetData())
               : nullptr;
}

QVariant ZCSelectMapObjetoModel::data(const QModelIndex& indice, int rol) const
{
    if (!indice.isValid())
        return {};
    switch (GetItem(indice)->GetTipo()) {
    case NodoCaja: return GetDatoCaja(indice, rol);
    case NodoObjeto: return GetDatoObjeto(GetObjeto(indice), indice.column(), rol);
    default: return GetDatoClase(indice, rol);
    }
}

#include "moc_ZCSelectMapObjetoModel.cpp"
