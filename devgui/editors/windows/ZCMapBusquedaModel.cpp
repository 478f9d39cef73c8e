/*
 * Turns each cell of the component table into one property of a search component, to be shown,
 * edited and stored. data() sends the display role to Muestra and the edit role to Edita, and
 * leaves other roles to the base class; setData() writes a value back inside one undo step. These
 * paths ask GetComponente first, which gives null for an invalid index and for the search itself,
 * so that only real components are handled here.
 */
#include "devgui/editors/windows/ZCMapBusquedaModel.h"

#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/Indice.h"
#include "devgui/editors/Edicion.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"

namespace {

// The values index propiedadesBusqueda and follow the order of m_titulosColumnas, so a new column
// goes into all three at the same place. The first two must also match the numbers of their
// EPropiedadComun values, because GetPropiedadComun casts the column number.
enum EColumnaBusqueda { columnaId, columnaNombre, columnaIndice, columnaMezcla, columnaModo };

/// The property of the component that a column shows; -1 for the common ones.
constexpr int propiedadesBusqueda[] = {-1, -1, ComponenteBusqueda_Indice, ComponenteBusqueda_Mezcla,
                                       ComponenteBusqueda_Modo};

} // namespace

ZCMapBusquedaModel::ZCMapBusquedaModel(QObject* parent) : ZCMapObjetoModel(parent)
{
    m_kinds = {moComponenteBusqueda};
    m_titulosColumnas =
        QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador),
                    ZCMapObjeto::GetNombrePropiedadComun(pcNombre), tr("Indice"), tr("Mezcla"), tr("Modo")};
}

const ZCMapObjeto* ZCMapBusquedaModel::GetComponente(const QModelIndex& index) const
{
    const ZCMapObjeto* objeto = index.isValid() ? GetMapObjeto(index) : nullptr;
    return objeto != m_objeto ? objeto : nullptr;
}

int ZCMapBusquedaModel::GetTipoDato(const QModelIndex& index) const
{
    // Gives -1 without a component, 0 for a common property and 1 for one of the component's own.
    // The name, column 1, has -1 in the table and so gives 0; the index, column 2, has a property
    // there and gives 1.
    return !GetComponente(index) ? -1 : propiedadesBusqueda[index.column()] == -1 ? 0 : 1;
}

EPropiedadComun ZCMapBusquedaModel::GetPropiedadComun(const QModelIndex& index) const
{
    // The column number serves as the common property itself: column 1 becomes EPropiedadComun(1).
    // Cells of another type give -1.
    return EPropiedadComun(GetTipoDato(index) == 0 ? index.column() : -1);
}

int ZCMapBusquedaModel::GetPropiedadMapInfo(const QModelIndex& index) const
{
    // The common columns give -1 too, the same as no component; setData rules out the latter
    // beforehand and then goes by the sign.
    return GetComponente(index) ? propiedadesBusqueda[index.column()] : -1;
}

QVariant ZCMapBusquedaModel::Muestra(const ZCMapObjeto* componente, const QModelIndex& index)
{
    switch (index.column()) {
    case columnaId: return componente->GetIdentificador().GetTexto();
    case columnaNombre: return componente->GetNombre();
    case columnaIndice:
        // With complexity 0 the index is a plain identifier. Otherwise it is a reference that
        // Partir splits into box and identifier, and only the identifier is shown.
        if (GetComplejidadIndiceComponenteBusqueda(componente) == 0)
            return GetIndiceComponenteBusqueda(componente).GetTexto();
        else {
            QString caja;
            ZCIdentificadorPrimario id;
            GetIndiceComplejoComponenteBusqueda(componente).Partir(caja, id);
            return id.GetTexto();
        }
    // The first row shows an empty text whatever the component holds; Edita still returns the
    // stored value for it.
    case columnaMezcla: return index.row() == 0 ? QString() : GetDescripcionMezclaComponenteBusqueda(componente);
    case columnaModo: {
        const int tipo = GetTipoIndiceComponenteBusqueda(componente);
        // For these two index types the mode is left blank, so a change in the index column can
        // change what this cell shows.
        return tipo == tiPalabras || tipo == tiTrozosDePalabras ? QString()
                                                                : GetDescripcionModoComponenteBusqueda(componente);
    }
    }
    return QVariant();
}

QVariant ZCMapBusquedaModel::Edita(const ZCMapObjeto* componente, int columna)
{
    switch (columna) {
    case columnaId: return QVariant::fromValue(componente->GetIdentificador());
    case columnaNombre: return QVariant::fromValue(componente->GetNombres());
    case columnaIndice:
        // The variant holds a ZCIdentificadorPrimario or a ZCIdentificadorRef, depending on the
        // complexity. setData repeats the same test to unpack it; if the two differed, value<>()
        // could yield an empty identifier.
        return GetComplejidadIndiceComponenteBusqueda(componente) == 0
                   ? QVariant::fromValue(GetIndiceComponenteBusqueda(componente))
                   : QVariant::fromValue(GetIndiceComplejoComponenteBusqueda(componente));
    case columnaMezcla: return int(GetMezclaComponenteBusqueda(componente));
    case columnaModo: return int(GetModoComponenteBusqueda(componente));
    }
    return QVariant();
}

QVariant ZCMapBusquedaModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* componente = GetComponente(index);
    if (componente && role == Qt::DisplayRole)
        return Muestra(componente, index);
    if (componente && role == Qt::EditRole)
        return Edita(componente, index.column());
    return ZCMapObjetoModel::data(index, role);
}

bool ZCMapBusquedaModel::setData(const QModelIndex& index, const QVariant& valor, int role)
{
    if (role != Qt::EditRole || !GetComponente(index))
        return false;
    ZCMapObjeto* componente = GetMapObjeto(index);
    const int columna = index.column(), propiedad = GetPropiedadMapInfo(index);
    const EPropiedadComun comun = GetPropiedadComun(index);
    const QPersistentModelIndex celda(index); // a rename may read other boxes, and close the window
    const QPointer<ZCMapBusquedaModel> yo(this);
    // The check comes before the undo step, so a refused name leaves no step behind. yo is tested
    // after the call because the model may have been destroyed during it, and then no member may
    // be touched.
    if (columna == columnaId && (!SePuedeRenombrar(componente, valor.value<ZCIdentificadorPrimario>()) || !yo))
        return false;
    const PasoEdicion paso(m_pila, componente, ZCUndoCommandMO::cambioModificar);
    if (!paso)
        return false;
    // The sign picks the overload: columns 0 and 1 have -1 and announce the common property, the
    // other three announce their own. It is built before the write and lives until the method
    // returns.
    const Anuncio anuncio = propiedad < 0 ? Anuncio::Modificacion(componente, comun, m_vista)
                                          : Anuncio::Modificacion(componente, propiedad, m_vista);
    switch (columna) {
    case columnaId: componente->SetIdentificador(valor.value<ZCIdentificadorPrimario>(), false); break;
    case columnaNombre: componente->SetNombres(valor.value<ZCStringsMapIdiomas>()); break;
    case columnaIndice:
        if (GetComplejidadIndiceComponenteBusqueda(componente) == 0)
            SetIndiceComponenteBusqueda(componente, valor.value<ZCIdentificadorPrimario>());
        else
            SetIndiceComplejoComponenteBusqueda(componente, valor.value<ZCIdentificadorRef>());
        break;
    case columnaMezcla: SetMezclaComponenteBusqueda(componente, EMIMezclaComponenteBusqueda(valor.toInt())); break;
    case columnaModo: SetModoComponenteBusqueda(componente, EMIModoComponenteBusqueda(valor.toInt())); break;
    }
    // The persistent index turns invalid if the write made its row disappear, and then there is no
    // cell to report. Otherwise the whole row is refreshed, since one property can decide what
    // another cell shows, as the index type does for the mode.
    if (celda.isValid())
        emit dataChanged(celda.sibling(celda.row(), 0), celda.sibling(celda.row(), columnCount() - 1));
    return true;
}

#include "moc_ZCMapBusquedaModel.cpp"
