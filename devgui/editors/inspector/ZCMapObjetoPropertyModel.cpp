/*
 * Shows one object as a tree to any depth: below each object comes a folder with its properties
 * and then one for each kind of sub-object, read as needed by CargarNodo. Changes arrive as
 * notices and store signals; single rows are mended in place, many changes are gathered into one
 * Recarga, and Muestra begins anew when that is not enough. Between the notices before and after a
 * reload the model stays inside a reset, without an object, and finds it again by its path. The
 * rest translates rows into property numbers and into the objects that the properties lead to.
 */
#include "devgui/editors/inspector/ZCMapObjetoPropertyModel.h"

#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QScopedValueRollback>
#include <QTimer>

#include <algorithm>

ZCMapObjetoPropertyModel::ZCMapObjetoPropertyModel(QObject* parent) : ZCPropertyModel(parent)
{
    connect(GetEstibador(), &ZCMapEstibador::signalObjetoDeleted, this, &ZCMapObjetoPropertyModel::OnObjetoDeleted);
    connect(GetEstibador(), &ZCMapEstibador::signalCajaModified, this, &ZCMapObjetoPropertyModel::OnCajaModified);
    connect(GetEstibador(), &ZCMapEstibador::signalHistoricosDerivados, this,
            &ZCMapObjetoPropertyModel::OnHistoricosDerivados);
}

// Which object is shown

void ZCMapObjetoPropertyModel::setMapObjeto(ZCMapObjeto* pMapObjeto)
{
    // Slots of the signal may delete the object; the guarded pointer then shows nothing instead of
    // a dead one.
    const QPointer<ZCMapObjeto> nuevo(pMapObjeto);
    if (!m_enRecarga) // then the rows have gone already
        emit cambiaraObjeto();
    Muestra(nuevo);
}

void ZCMapObjetoPropertyModel::Muestra(ZCMapObjeto* objeto)
{
    // During a reload the reset was begun by the notice before it, and a second begin would not be
    // matched. The endResetModel below closes either one.
    if (!m_enRecarga)
        beginResetModel();
    m_enRecarga = false;
    // The whole tree is read anew, so a reload still waiting in the timer has nothing left to do.
    m_pendiente = false;
    m_objeto = objeto;
    m_carpetaHistoricos = nullptr;
    GetRoot()->ReinitRoot(objeto);
    SetEditable(!objeto || !objeto->EsObjetoAuto());
    endResetModel();
}

void ZCMapObjetoPropertyModel::Recarga()
{
    if (!m_objeto || !PonAlDia(GetRoot())) {
        setMapObjeto(m_objeto);
        return;
    }
    // The same rows, so that an open editor stays. What can be seen and chosen may be something else.
    m_pendiente = false;
    // Proxy models filter their rows again on this pair of signals, without a reset.
    emit layoutAboutToBeChanged();
    emit layoutChanged();
}

// Inserts rows for new objects and goes down into the folders that have been read; the others will
// read the current state when opened. Rows A, C with objects A, B, C get B at row 1 and match.
// Rows A, B with objects B, A become B, A, B: three rows for two objects, so the answer is false.
// Such surplus rows remain until the caller resets the model, which it must do after false.
bool ZCMapObjetoPropertyModel::PonAlDia(ZCTreeItem* nodo)
{
    const auto* objeto = static_cast<const ZCMapObjeto*>(nodo->GetData());
    for (int i = 1; i < nodo->GetNumChilds(); ++i) { // after the properties
        ZCTreeItem* carpeta = nodo->GetChildAt(i);
        if (!carpeta->GetCargado())
            continue;
        // Folder 0 holds the properties, so folder i shows kind i - 1.
        const EMITipoMapObjeto kind = objeto->GetTipoSubObjeto(i - 1);
        const int cuantos = objeto->GetNumeroObjetos(kind);
        for (int row = 0; row < cuantos; ++row) {
            ZCMapObjeto* sub = objeto->GetObjetoEn(kind, row);
            ZCTreeItem* fila = carpeta->GetChildAt(row);
            if (!fila || fila->GetData() != sub) {
                beginInsertRows(GetIndex(carpeta), row, row);
                carpeta->InsertChild(row, sub, NodoObjeto);
                endInsertRows();
            } else if (!PonAlDia(fila)) {
                return false;
            }
        }
        if (carpeta->GetNumChilds() != cuantos)
            return false;
    }
    return true;
}

/// Many notices may come within one command.
void ZCMapObjetoPropertyModel::RecargaLuego()
{
    if (m_pendiente)
        return;
    m_pendiente = true;
    QTimer::singleShot(0, this, [this] {
        // Recarga or Muestra may have run in the meantime and cleared the flag. As `this` is the
        // timer's context, nothing is called once the model is gone.
        if (m_pendiente)
            Recarga();
    });
}

void ZCMapObjetoPropertyModel::OnObjetoDeleted(ZCMapObjeto* objeto)
{
    // During a reload the tree has been emptied already, and the old objects may go without notice
    // here.
    ZCTreeItem* item = m_enRecarga ? nullptr : GetRoot()->FindData(objeto);
    if (!item)
        return;
    // While rows are taken out, views may still ask about them. The flag makes flags() and
    // GetTipoDato() answer without touching the dying object, and it is set back on every return.
    const QScopedValueRollback<bool> muriendo(m_muriendo, true);
    // Folders and properties carry the pointer of the object they belong to, so the search may hit
    // one of them first. Going up ends at the row of the object itself or at the root.
    while (item->GetTipo() == NodoCarpeta || item->GetTipo() == NodoPropiedad)
        item = item->GetParent();
    if (item == GetRoot()) {
        Muestra(nullptr);
        return;
    }
    const int row = item->GetRow();
    ZCTreeItem* carpeta = item->GetParent();
    beginRemoveRows(GetIndex(carpeta), row, row);
    carpeta->DeleteChild(row);
    endRemoveRows();
}

/// The edit lock may have come or gone.
void ZCMapObjetoPropertyModel::OnCajaModified(const ZCMapCaja* caja)
{
    if (m_guardando || !m_objeto || m_objeto->GetCaja() != caja)
        return;
    const QModelIndex propiedades = index(0, 0);
    // Goes to the value column of the shown object's own properties; a repaint then asks for their
    // flags again.
    if (propiedades.isValid() && rowCount(propiedades) > 0)
        emit dataChanged(index(0, 1, propiedades), index(rowCount(propiedades) - 1, 1, propiedades), {Qt::UserRole});
}

void ZCMapObjetoPropertyModel::OnUpdateView(ZCView*, int code, void* a1, void* a2, void* a3, void*, void*, void*)
{
    const AvisoVista aviso(code, a1, a2, a3);
    // Reload notices come before the check for an object below, since there is none while a reload
    // lasts.
    switch (code) {
    case NotificacionPreRecargaObjeto:
    case NotificacionPreRecargaProyecto:
        // The object may be freed and made anew before the next notice.
        if (m_objeto && !m_enRecarga) {
            m_camino = CaminoObjeto(m_objeto);
            // Left open on purpose: Muestra ends this reset when the reload is over. With
            // m_enRecarga set, a further notice of this sort does not begin another.
            beginResetModel();
            m_enRecarga = true;
            m_objeto = nullptr;
            m_carpetaHistoricos = nullptr;
            GetRoot()->ReinitRoot(nullptr);
        }
        return;
    case NotificacionRecargaObjeto:
    case NotificacionRecargaProyecto:
        // A path that leads nowhere any more gives null, and the tree stays empty.
        if (m_enRecarga)
            Muestra(m_camino.GetObjeto());
        return;
    default: break;
    }
    if (!m_objeto || !aviso.objeto)
        return;
    const bool propio = aviso.objeto == m_objeto;
    const auto debajo = [&] { return aviso.objeto->EsDescendienteDe(m_objeto); };
    switch (code) {
    case NotificacionInsertado:
        if (debajo() || m_objeto->UsasElObjeto(aviso.objeto))
            RecargaLuego();
        break;
    case NotificacionModificado:
        if (propio) {
            // The type of the argument picks the overload: a common property gives its own row,
            // any other one is counted after the common ones.
            const QModelIndex fila = aviso.comun >= 0 ? GetIndex(aviso.comun, 0) : GetIndex(aviso.propiedad, 0);
            if (fila.isValid())
                emit dataChanged(fila, fila.sibling(fila.row(), 1));
            // What can be seen and chosen may depend on it.
            emit layoutAboutToBeChanged();
            emit layoutChanged();
        } else if (debajo() || m_objeto->UsasElObjeto(aviso.objeto)) {
            RecargaLuego();
        }
        break;
    case NotificacionPreBorrar:
        // Let go while the object is still whole. This covers the deletion of anything that
        // encloses it; a sub-object's row goes in OnObjetoDeleted.
        if (propio || m_objeto->EsDescendienteDe(aviso.objeto))
            Muestra(nullptr);
        break;
    case NotificacionBorrado:
    case NotificacionOrdenFisico:
        // After a deletion the notice names the owner, so the shown object itself counts here,
        // unlike for an insertion.
        if (propio || debajo() || m_objeto->UsasElObjeto(aviso.objeto))
            RecargaLuego();
        break;
    default: break;
    }
}

void ZCMapObjetoPropertyModel::OnHistoricosDerivados()
{
    resetCarpetaHistoricos();
    // The fields that lead to extension tables are made anew, too.
    const ZCSubcaja* campos = m_objeto ? m_objeto->GetSubcaja(moCampo) : nullptr;
    if (campos && std::any_of(campos->begin(), campos->end(), [](const auto* campo) { return campo->EsObjetoAuto(); }))
        RecargaLuego();
}

// Takes out the rows of this one folder and reads them again, so that the rest of the tree keeps
// its state.
void ZCMapObjetoPropertyModel::resetCarpetaHistoricos()
{
    if (!m_carpetaHistoricos)
        return;
    ZCTreeItem* carpeta = m_carpetaHistoricos;
    const QModelIndex padre = GetIndex(carpeta);
    // An empty folder must not announce a range, which would run from 0 to -1.
    if (carpeta->GetNumChilds() > 0) {
        beginRemoveRows(padre, 0, carpeta->GetNumChilds() - 1);
        carpeta->DeleteAllChilds();
        endRemoveRows();
    }
    const auto* dueno = static_cast<const ZCMapObjeto*>(carpeta->GetData());
    const int cuantos = dueno->GetNumeroObjetos(moHistorico);
    // The range has to be announced before the rows exist: three objects give 0 to 2. CargarNodo
    // adds as many, because it takes its number from the same call.
    if (cuantos > 0)
        beginInsertRows(padre, 0, cuantos - 1);
    CargarNodo(carpeta);
    if (cuantos > 0)
        endInsertRows();
}

// The tree

void ZCMapObjetoPropertyModel::CargarNodo(ZCTreeItem* item) const
{
    // Folders and properties hold the object they belong to; which folder or property one is
    // follows from its row alone.
    auto* objeto = static_cast<ZCMapObjeto*>(item->GetData());
    item->SetCargado(true);
    if (!objeto)
        return;
    const EMITipoMapObjeto kind = objeto->GetTipo();
    switch (item->GetTipo()) {
    case ZCTreeItem::TipoRaiz:
    case NodoObjeto:
        // One more than there are kinds, for the properties: an object with three kinds gets four
        // folders.
        for (int i = 0; i <= objeto->GetNumeroTiposSubObjetos(); ++i)
            item->AddChild(objeto, NodoCarpeta);
        break;
    case NodoCarpeta:
        if (item->GetRow() == 0) {
            const int filas = getNumeroPropiedadesComunes(objeto) + objeto->GetNumeroPropiedades();
            for (int i = 0; i < filas; ++i)
                item->AddChild(objeto, NodoPropiedad);
        } else {
            const EMITipoMapObjeto sub = ZCMapObjeto::GetTipoSubObjeto(kind, item->GetRow() - 1);
            // Noted when it is read; before that it has no rows that OnHistoricosDerivados would
            // have to renew.
            if (sub == moHistorico)
                m_carpetaHistoricos = item;
            for (int i = 0, n = objeto->GetNumeroObjetos(sub); i < n; ++i)
                item->AddChild(objeto->GetObjetoEn(sub, i), NodoObjeto);
        }
        break;
    default: break;
    }
}

// Climbs from owner to owner, by way of GetItemCarpetaSubObjetos, until it meets the shown object,
// and then comes down folder by folder. For an object that does not lie below it the climb ends at
// a null owner, and so does the answer.
ZCTreeItem* ZCMapObjetoPropertyModel::GetItemObjeto(const ZCMapObjeto* objeto) const
{
    if (!objeto || !m_objeto)
        return nullptr;
    if (objeto == m_objeto)
        return GetRoot();
    const ZCMapObjeto* padre = objeto->GetObjetoPadre();
    const QModelIndex carpeta = GetIndex(GetItemCarpetaSubObjetos(padre, objeto->GetTipo()));
    // rowCount also reads a folder that has not been opened yet, so its objects can be found.
    if (!carpeta.isValid() || rowCount(carpeta) == 0)
        return nullptr;
    return GetItem(carpeta)->FindData(const_cast<ZCMapObjeto*>(objeto), NodoObjeto);
}

ZCTreeItem* ZCMapObjetoPropertyModel::GetItemObjeto(ZCTreeItem* desde, const ZCMapObjeto* objeto) const
{
    ZCTreeItem* item = GetItemObjeto(objeto);
    // The search covers the whole tree; the result counts only at or below the given item.
    return item && (item == desde || item->EsDescendienteDe(desde)) ? item : nullptr;
}

ZCTreeItem* ZCMapObjetoPropertyModel::GetItemCarpetaSubObjetos(const ZCMapObjeto* objeto, EMITipoMapObjeto kind) const
{
    ZCTreeItem* item = GetItemObjeto(objeto);
    // A null object has no item, so it is not followed here.
    const int posicion = item ? objeto->GetIndexTipoSubObjeto(kind) : -1;
    // The first folder holds the properties, so kind 2 stands at row 3 and needs at least four
    // rows.
    if (posicion < 0 || rowCount(GetIndex(item)) <= posicion + 1)
        return nullptr;
    return item->GetChildAt(posicion + 1);
}

QModelIndex ZCMapObjetoPropertyModel::AddSubObjeto(ZCMapObjeto* parent, ZCMapObjeto* nuevo)
{
    ZCTreeItem* carpeta = nuevo ? GetItemCarpetaSubObjetos(parent, nuevo->GetTipo()) : nullptr;
    if (!carpeta)
        return {};
    // A folder that is read only now has it already.
    rowCount(GetIndex(carpeta));
    ZCTreeItem* item = carpeta->FindData(nuevo, NodoObjeto);
    if (!item) {
        // A folder that was read earlier does not know the new object, which gets the last row.
        const int row = carpeta->GetNumChilds();
        beginInsertRows(GetIndex(carpeta), row, row);
        item = carpeta->AddChild(nuevo, NodoObjeto);
        endInsertRows();
    }
    return GetIndex(item);
}

// Rows and properties

int ZCMapObjetoPropertyModel::getNumeroPropiedadesComunes(const ZCMapObjeto* objeto)
{
    // The associated table is the additional one. As the common properties come first, this number
    // shifts all rows after them.
    return objeto->EsObjetoAsociadoTabla() ? 5 : 4;
}

EPropiedadComun ZCMapObjetoPropertyModel::calculaPropiedadComun(const ZCMapObjeto* objeto, int row)
{
    // The row is the enumerator itself, so the order of the enumeration is the order of the rows.
    return EPropiedadComun(row < getNumeroPropiedadesComunes(objeto) ? row : -1);
}

int ZCMapObjetoPropertyModel::calculaPropiedadMapInfo(const ZCMapObjeto* objeto, int row)
{
    // With five common properties row 7 is property 2, with four it is property 3. For a common
    // row the result is negative and of no use as a number.
    return row - getNumeroPropiedadesComunes(objeto);
}

ZCMapObjeto* ZCMapObjetoPropertyModel::GetMapObjeto(const QModelIndex& index) const
{
    // Rows of folders and properties answer with the object they belong to.
    return index.isValid() ? static_cast<ZCMapObjeto*>(GetItem(index)->GetData()) : nullptr;
}

bool ZCMapObjetoPropertyModel::esNodoPropiedad(const QModelIndex& index) const
{
    return index.isValid() && GetItem(index)->GetTipo() == NodoPropiedad;
}

bool ZCMapObjetoPropertyModel::esPropiedadComun(const QModelIndex& index) const
{
    return GetPropiedadComun(index) >= 0;
}

int ZCMapObjetoPropertyModel::GetTipoDato(const QModelIndex& index) const
{
    // -1 stands for what is no property, and for everything while an object is dying, since the
    // answer would have to read it.
    if (m_muriendo || !esNodoPropiedad(index))
        return -1;
    return esPropiedadComun(index) ? 0 : 1;
}

EPropiedadComun ZCMapObjetoPropertyModel::GetPropiedadComun(const QModelIndex& index) const
{
    return esNodoPropiedad(index) ? calculaPropiedadComun(GetMapObjeto(index), index.row()) : EPropiedadComun(-1);
}

int ZCMapObjetoPropertyModel::GetPropiedadMapInfo(const QModelIndex& index) const
{
    return esNodoPropiedad(index) ? calculaPropiedadMapInfo(GetMapObjeto(index), index.row()) : -1;
}

QModelIndex ZCMapObjetoPropertyModel::GetIndex(EPropiedadComun comun, int column) const
{
    const QModelIndex propiedades = index(0, 0);
    // The limit depends on the object: without an associated table, its property has no row and
    // the index is invalid.
    return m_objeto && comun >= 0 && comun < getNumeroPropiedadesComunes(m_objeto) ? index(comun, column, propiedades)
                                                                                   : QModelIndex();
}

QModelIndex ZCMapObjetoPropertyModel::GetIndex(int propiedad, int column) const
{
    const QModelIndex propiedades = index(0, 0);
    return m_objeto && propiedad >= 0 ? index(getNumeroPropiedadesComunes(m_objeto) + propiedad, column, propiedades)
                                      : QModelIndex();
}

Qt::ItemFlags ZCMapObjetoPropertyModel::flags(const QModelIndex& index) const
{
    if (!index.isValid() || m_muriendo)
        return Qt::NoItemFlags;
    if (!esNodoPropiedad(index))
        return QAbstractItemModel::flags(index);
    const ZCMapObjeto* objeto = GetMapObjeto(index);
    const EPropiedadComun comun = GetPropiedadComun(index);
    // Own properties follow the object's answer for their number. Of the common ones just the
    // identifier can be disabled.
    if (comun < 0 ? !objeto->IsEnablePropiedad(GetPropiedadMapInfo(index))
                  : comun == pcIdentificador && objeto->EsIdentificadorDisabled())
        return Qt::NoItemFlags;
    const Qt::ItemFlags flags = ZCPropertyModel::flags(index);
    // The & binds more tightly than the &&, so this asks first whether the base allows editing.
    // Taking away that one flag leaves the row enabled, and its value can still be selected.
    return flags & Qt::ItemIsEditable && (objeto->EsObjetoAuto() || !SePuedeEditar(objeto))
               ? flags & ~Qt::ItemIsEditable
               : flags;
}

// What the rows lead to

ZCMapObjeto* ZCMapObjetoPropertyModel::GetObjetoPropiedad(const QModelIndex& index) const
{
    if (!esNodoPropiedad(index))
        return nullptr;
    ZCMapObjeto* objeto = GetMapObjeto(index);
    // Of the common properties only the associated table is an object.
    if (esPropiedadComun(index))
        return GetPropiedadComun(index) == pcTablaAsociada ? GetTablaAsociada(objeto) : nullptr;
    const int i = GetPropiedadMapInfo(index);
    const EMITipoDeDato declarado = objeto->GetTipoDeDatoPropiedad(i);
    // A parameter gets its real type from what it is used for, so both types are needed: the
    // declared one tells how the value is stored, the resolved one what it means.
    const EMITipoDeDato tipo = objeto->ResuelveTipoDeDatoPropiedad(i);
    const ZCMapObjeto* lectura = objeto;
    if (declarado == tdParametro && tipo == tdControl)
        return GetEstibador()->GetControl(objeto->GetObjetoPrincipal(), lectura->Propiedad<QString>(i));
    if (declarado == tdControl) {
        QList<const ZCMapObjeto*> hallados;
        // The list has to be passed for the call, but only the returned object matters here.
        return const_cast<ZCMapObjeto*>(lectura->GetObjetoPrincipal()->ObtenerObjetosFromIdCompuestoControl(
            lectura->Propiedad<QString>(i), hallados));
    }
    if (tipo == tdFormula) {
        const ZCFormula formula =
            declarado == tdParametro ? ZCFormula(lectura->Propiedad<QString>(i)) : lectura->Propiedad<ZCFormula>(i);
        ZCIdentificadorRef ref;
        objeto->GetTablaPropiedad(i, ref);
        const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, ref);
        int especial = 0;
        // Only a formula that is just a field, a path or a global variable leads to a single
        // object. The other ones, and fields without a known table, go on to the general answer at
        // the end.
        switch (formula.GetTipo()) {
        case ZCFormula::campo:
        case ZCFormula::ruta:
            if (tabla)
                return GetCampoByIDCompuesto(tabla, formula.GetTextoCompacto().mid(1), especial);
            break;
        // value(0) gives an empty reference when the formula has none.
        case ZCFormula::variableGlobal: return GetEstibador()->GetObjeto(moVariable, formula.GetReferencias().value(0));
        default: break;
        }
    }
    return objeto->GetObjetoPropiedad(i);
}

// Answers with the kind of object that could be made for the property, or moNinguno. Automatic
// objects and disabled properties get none.
EMITipoMapObjeto ZCMapObjetoPropertyModel::CanCreateObjetoPropiedad(const QModelIndex& index) const
{
    if (!esNodoPropiedad(index) || esPropiedadComun(index))
        return moNinguno;
    const ZCMapObjeto* objeto = GetMapObjeto(index);
    const int i = GetPropiedadMapInfo(index);
    if (objeto->EsObjetoAuto() || !objeto->IsEnablePropiedad(i))
        return moNinguno;
    const EMITipoMapObjeto kind = objeto->ResuelveTipoMapObjetoPropiedad(i);
    switch (objeto->ResuelveTipoDeDatoPropiedad(i)) {
    case tdReferencia:
        // What a reference names lives in the box, so the box must accept the kind. Tables are
        // excepted.
        return kind != moTabla && objeto->GetCaja() && objeto->GetCaja()->EsTipoValidoParaContenerlo(kind) ? kind
                                                                                                           : moNinguno;
    case tdIdentificador: {
        if (objeto->GetTipo() == moComponenteBusqueda) {
            // Its indexes are those of the table in which is searched.
            const ZCMapObjeto* tabla = GetTablaAsociada(objeto);
            // An index would have to be made in that table, so the table must be in the same box
            // as the object.
            return kind == moIndice && tabla && tabla->GetCaja() == objeto->GetCaja() ? kind : moNinguno;
        }
        // Here the new object would go into the main object, which must accept the kind; fields
        // are excepted.
        return kind != moCampo && objeto->GetObjetoPrincipal()->EsTipoValidoParaContenerlo(kind) ? kind : moNinguno;
    }
    default: return moNinguno;
    }
}

#include "moc_ZCMapObjetoPropertyModel.cpp"
