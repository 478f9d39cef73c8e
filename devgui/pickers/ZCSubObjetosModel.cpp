/*
 * Lists the sub-objects of one kind that pass a filter. setMapObjetoPadre stores the object, kind
 * and filter and empties the tree; CargarNodo then applies the filter when children are loaded,
 * and data reads the objects through the pointers in the nodes. The model does not own the object,
 * which has to outlive its use here.
 */
#include "devgui/pickers/ZCSubObjetosModel.h"

#include "core/kinds/Campo.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QFont>

// Null and anything but a field give false. A condition in `camposOn` therefore lets only fields
// through, while `camposOff` never excludes an object that is no field.
bool ZCSubObjetosModel::CumpleFiltrosON(const ZCMapObjeto* o, unsigned int campos)
{
    if (!o || o->GetTipo() != moCampo)
        return false;
    const EMITipoCampo tipo = GetTipoCampo(o);
    const EMITipoCampoPuntero enlace = GetTipoCampoPuntero(o);
    // The object type is asked of object fields only; for others coNinguno keeps the last three
    // rows from matching.
    const EMITipoCampoObjeto objeto = tipo == tcObjeto ? GetTipoCampoObjeto(o) : coNinguno;
    using F = FiltroObjetos;
    // A field can match several rows. A numeric formula is both Numerico (0x4) and Formula (0x40),
    // so with 0x4 in `camposOn` and 0x40 in `camposOff` it is refused. The comparisons with <= and
    // >= depend on the order of the values in EMITipoCampo.
    const struct
    {
        unsigned int clase;
        bool es;
    } clases[] = {
        {F::Objeto, tipo == tcObjeto},
        {F::Alfabetico, tipo <= tcAlfaUtf16},
        {F::Numerico, tipo == tcNumerico || tipo == tcBooleano || tipo == tcFormulaNumerica},
        {F::Fecha, tipo == tcFecha || tipo == tcFormulaFecha},
        {F::Hora, tipo == tcHora},
        {F::Tiempo, tipo == tcTiempo || tipo == tcFormulaTiempo},
        {F::Formula, tipo >= tcFormulaNumerica},
        {F::Maestro, enlace == cpMaestro},
        {F::Indirecto, enlace == cpIndirectoReal || enlace == cpIndirectoVirtual},
        {F::MaestroExtension, enlace == cpMaestroExtension},
        {F::Dibujo, objeto == coDibujo},
        {F::Texto, objeto == coTexto},
        {F::TextoEnriquecido, objeto == coTextoEnriquecido},
    };
    for (const auto& c : clases)
        if (c.es && campos & c.clase)
            return true;
    return false;
}

bool ZCSubObjetosModel::CumpleEstilosON(const ZCMapObjeto* o, unsigned int estilos)
{
    // All bits are needed: styles 2 against mask 6 leave 2, which is not 6, so false. Mask 0 is
    // met by every object.
    return (unsigned(o->GetEstilos()) & estilos) == estilos;
}

bool ZCSubObjetosModel::CumpleEstilosOFF(const ZCMapObjeto* o, unsigned int estilos)
{
    // One common bit is enough, and mask 0 matches nothing.
    return unsigned(o->GetEstilos()) & estilos;
}

bool FiltroObjetos::Admite(const ZCMapObjeto* o) const
{
    using M = ZCSubObjetosModel;
    // Only `camposOn` needs the test for 0, because CumpleFiltrosON finds nothing with an empty
    // mask and would refuse everything. The other three checks have no effect at 0.
    return (!camposOn || M::CumpleFiltrosON(o, camposOn)) && !M::CumpleFiltrosOFF(o, camposOff) &&
           M::CumpleEstilosON(o, estilosOn) && !M::CumpleEstilosOFF(o, estilosOff);
}

ZCSubObjetosModel::ZCSubObjetosModel(int columnas, QObject* padre) : ZCTreeModel(padre), m_columnas(columnas)
{
    if (columnas != SoloNombre)
        m_titulosColumnas.append(ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador));
    if (columnas != SoloIdentificador)
        m_titulosColumnas.append(ZCMapObjeto::GetNombrePropiedadComun(pcNombre));
}

ZCSubObjetosModel::ZCSubObjetosModel(const QString& titulo, QObject* padre) : ZCTreeModel(padre), m_columnas(SoloNombre)
{
    m_titulosColumnas.append(titulo);
}

QModelIndex ZCSubObjetosModel::setMapObjetoPadre(const ZCMapObjeto* objeto, EMITipoMapObjeto tipo,
                                                 unsigned int camposOn, unsigned int camposOff, unsigned int estilosOn,
                                                 unsigned int estilosOff, bool conNodoPadre)
{
    // All values change inside the reset, so that a view which reads again at its end loads nodes
    // by the new object and filter.
    beginResetModel();
    m_objeto = objeto;
    m_tipo = tipo;
    m_filtro = {camposOn, camposOff, estilosOn, estilosOff};
    m_conNodoPadre = conNodoPadre;
    m_raizArbol->ReinitRoot(nullptr);
    endResetModel();
    return conNodoPadre ? index(0, 0) : QModelIndex();
}

void ZCSubObjetosModel::CargarNodo(ZCTreeItem* nodo) const
{
    if (!m_objeto || nodo->GetTipo() == NodoSubObjeto)
        return;
    // With a parent node the root gets just that one, and the list is added when the parent node
    // is loaded. Without it the list goes directly below the root.
    if (nodo == m_raizArbol && m_conNodoPadre) {
        nodo->AddChild(const_cast<ZCMapObjeto*>(m_objeto), NodoPadre);
        return;
    }
    QList<ZCMapObjeto*> admitidos;
    if (const auto* todos = m_objeto->GetSubcaja(m_tipo))
        for (ZCMapObjeto* o : *todos)
            if (o && m_filtro.Admite(o))
                admitidos.append(o);
    // Otherwise the order of the container is kept.
    if (m_columnas == SoloNombre)
        SortMapObjetosByName(admitidos);
    for (ZCMapObjeto* o : qAsConst(admitidos))
        nodo->AddChild(o, NodoSubObjeto);
}

QVariant ZCSubObjetosModel::data(const QModelIndex& indice, int rol) const
{
    const ZCMapObjeto* o = getSubObjeto(indice);
    if (!o)
        return {};
    switch (rol) {
    case Qt::DisplayRole:
        if (indice.column() == 0 && m_columnas != SoloNombre)
            return o->GetIdentificador().GetTexto();
        return o->GetNombre();
    case Qt::DecorationRole:
        return indice.column() == 0 ? QVariant(GetGestorRecursos()->GetIcono(o->GetTipo())) : QVariant();
    case Qt::FontRole: {
        QFont fuente;
        fuente.setBold(GetItem(indice)->GetTipo() == NodoPadre);
        return fuente;
    }
    default: return {};
    }
}

ZCMapObjeto* ZCSubObjetosModel::getSubObjeto(const QModelIndex& indice) const
{
    // Both node types hold an object, so the cast needs no look at the type.
    return indice.isValid() ? static_cast<ZCMapObjeto*>(GetItem(indice)->GetData()) : nullptr;
}

ZCIdentificadorPrimario ZCSubObjetosModel::getIdSubObjeto(const QModelIndex& indice) const
{
    const ZCMapObjeto* o = getSubObjeto(indice);
    return o ? o->GetIdentificador() : ZCIdentificadorPrimario();
}

#include "moc_ZCSubObjetosModel.cpp"
