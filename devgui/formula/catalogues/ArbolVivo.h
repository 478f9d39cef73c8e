#pragma once

#include "basegui/models/ZCTreeItem.h"
#include "core/store/ZCMapEstibador.h"

/// A tree of project objects, `Arbol`, that loses its rows when their objects are deleted.
template<class Arbol>
class ArbolVivo : public Arbol
{
public:
    explicit ArbolVivo(QObject* parent) : Arbol(parent)
    {
        QObject::connect(GetEstibador(), &ZCMapEstibador::signalObjetoDeleted, this,
                         [this](ZCMapObjeto* o) { Quita(o); });
    }

private:
    /// The object is half gone: it is compared, and asked nothing.
    void Quita(ZCMapObjeto* o)
    {
        while (ZCTreeItem* nodo = this->m_raizArbol->FindData(o)) {
            const int fila = nodo->GetRow();
            this->beginRemoveRows(this->GetIndex(nodo->GetParent()), fila, fila);
            nodo->GetParent()->DeleteChild(fila);
            this->endRemoveRows();
        }
    }
};
