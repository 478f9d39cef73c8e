/*
 * Shows the variables of one run, or of several, as a tree with four columns: identifier, name,
 * type and value. Both setters keep the list of runs and rebuild the root through Reinit, and
 * CargarNodo then gives nodes their children. What the data pointer of a node holds depends on its
 * type: a run in a branch, the object of the variable in a variable or array, and a plain number
 * in an element. data finds the run of a node with GetDe and asks it for the value each time, so
 * the model keeps no copy of the values.
 */
#include "devgui/process/ZCDebugVariablesModel.h"

#include "core/kinds/Variable.h"
#include "core/model/ZCMapCaja.h"
#include "core/process/ZCRunVariables.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCDebugVariablesModel::ZCDebugVariablesModel(QObject* parent) : ZCTreeModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador),
                                    ZCMapObjeto::GetNombrePropiedadComun(pcNombre), tr("Tipo"), tr("Valor")};
}

void ZCDebugVariablesModel::setRunVariables(ZCRunVariables* variables)
{
    m_varios = false;
    m_variables.clear();
    if (variables)
        m_variables.append(variables);
    Reinit();
}

void ZCDebugVariablesModel::setRunVariables(const QList<ZCRunVariables*>& variables)
{
    // Set even for a list of one, which then still gets its branch.
    m_varios = true;
    m_variables = variables;
    Reinit();
}

void ZCDebugVariablesModel::Reinit()
{
    beginResetModel();
    // The root is filled before the reset ends, so a view meets the new tree when it is complete.
    GetRoot()->ReinitRoot(nullptr);
    CargarNodo(GetRoot());
    endResetModel();
}

void ZCDebugVariablesModel::PonVariables(ZCTreeItem* item, const ZCRunVariables* variables) const
{
    // Just the key of each entry is used. The object that describes the variable comes from the
    // owner of the run, and an identifier unknown to the owner gets no row.
    const auto pon = [&](const ZCIdentificadorPrimario& id, ENodo nodo) {
        if (ZCMapObjeto* variable = variables->GetPropietario()->GetObjeto(moVariable, id))
            item->AddChild(variable, nodo);
    };
    for (auto i = variables->GetIteratorDatos(); i.hasNext();)
        pon(i.next().key(), nodoVariable);
    for (auto i = variables->GetIteratorArrays(); i.hasNext();)
        pon(i.next().key(), nodoArray);
}

void ZCDebugVariablesModel::CargarNodo(ZCTreeItem* item) const
{
    item->SetCargado(true);
    if (item->GetTipo() == ZCTreeItem::TipoRaiz) {
        for (ZCRunVariables* variables : m_variables) {
            // A branch gets its variables here and not when it is unfolded: there is no case for
            // nodoGrupo below.
            ZCTreeItem* donde = m_varios ? item->AddChild(variables, nodoGrupo) : item;
            donde->SetCargado(true);
            PonVariables(donde, variables);
        }
    } else if (item->GetTipo() == nodoArray) {
        const int cuantos =
            GetDe(item)->GetSizeArray(static_cast<const ZCMapObjeto*>(item->GetData())->GetIdentificador());
        // The data of an element is its position and not an address: an array of 3 gets 0, 1 and
        // 2. It must not be dereferenced; data turns it back into a number.
        for (int i = 0; i < cuantos; ++i)
            item->AddChild(reinterpret_cast<void*>(quintptr(i)), nodoElemento);
    }
}

ZCRunVariables* ZCDebugVariablesModel::GetDe(const ZCTreeItem* item) const
{
    // With one run there is nothing to tell apart, branch or not, and with none the answer is
    // null. With more, the branch above the node tells whose it is.
    if (m_variables.size() < 2)
        return m_variables.value(0, nullptr);
    while (item && item->GetTipo() != nodoGrupo)
        item = item->GetParent();
    return item ? static_cast<ZCRunVariables*>(item->GetData()) : nullptr;
}

ZCRunVariables* ZCDebugVariablesModel::GetRunVariables(const QModelIndex& index) const { return GetDe(GetItem(index)); }

// Cells

QVariant ZCDebugVariablesModel::DatoGrupo(const ZCRunVariables* variables, int role)
{
    const ZCContenedorMapObjetos* dueno = variables->GetPropietario();
    // The casts are unchecked, so the type of the container decides which one applies. Exactly one
    // of objeto and caja is set from here on.
    const auto* objeto = dueno->GetTipoContenedor() == ZCContenedorMapObjetos::tipoObjeto
                             ? static_cast<const ZCMapObjeto*>(dueno)
                             : nullptr;
    const auto* caja = objeto ? nullptr : static_cast<const ZCMapCaja*>(dueno);
    if (role == Qt::DisplayRole)
        return objeto ? objeto->GetIdentificador().GetTexto() : caja->GetNombre();
    if (role != Qt::DecorationRole)
        return {};
    if (objeto)
        return GetGestorRecursos()->GetIcono(objeto->GetTipo());
    QString ruta;
    caja->GetNameMimeSourceCajaTipo(ruta, 0);
    return GetGestorRecursos()->GetIconoDeRuta(ruta);
}

/// Empty when the value cannot be had: global ones are asked of the server.
template<class F>
static QString TextoDeDato(F da)
{
    // data is called by the views of Qt, through which no exception may pass, so it ends here as
    // an empty cell.
    try {
        const ZCDato* dato = da();
        return dato ? dato->GetTexto() : QString();
    } catch (...) {
        return QString();
    }
}

QVariant ZCDebugVariablesModel::DatoVariable(const QModelIndex& index, const ZCTreeItem* item, int role) const
{
    const auto* variable = static_cast<const ZCMapObjeto*>(item->GetData());
    if (role == Qt::DecorationRole && index.column() == 0) {
        QString ruta;
        GetMimeSourceIcosTipoVariable(GetTipoVariable(variable), ruta, GetArrayVariable(variable));
        return GetGestorRecursos()->GetIconoDeRuta(ruta);
    }
    if (role != Qt::DisplayRole)
        return {};
    switch (index.column()) {
    case 0: return variable->GetIdentificador().GetTexto();
    case 1: return variable->GetNombre();
    case 2: return GetDescripcionTipoVariable(variable);
    case 3:
        // An array leaves its own cell empty, as the values are in its elements.
        if (item->GetTipo() == nodoVariable)
            return TextoDeDato([&] { return GetDe(item)->GetDato(variable->GetIdentificador()); });
    }
    return {};
}

QVariant ZCDebugVariablesModel::data(const QModelIndex& index, int role) const
{
    const ZCTreeItem* item = index.isValid() ? GetItem(index) : nullptr;
    ZCRunVariables* variables = item ? GetDe(item) : nullptr;
    if (!variables)
        return {};
    switch (item->GetTipo()) {
    case nodoGrupo: return index.column() == 0 ? DatoGrupo(variables, role) : QVariant();
    case nodoVariable:
    case nodoArray: return DatoVariable(index, item, role);
    case nodoElemento: break;
    default: return {};
    }
    // An element knows just its position. The identifier of the array is that of the node above.
    const auto& id = static_cast<const ZCMapObjeto*>(item->GetParent()->GetData())->GetIdentificador();
    const int posicion = int(reinterpret_cast<quintptr>(item->GetData()));
    if (role != Qt::DisplayRole)
        return {};
    if (index.column() == 0)
        return QStringLiteral("%1[%2]").arg(id.GetTexto()).arg(posicion);
    // Reading beyond the end would make the array longer.
    if (index.column() == 3 && posicion < variables->GetSizeArray(id))
        return TextoDeDato([&] { return variables->GetDato(id, posicion); });
    return {};
}

#include "moc_ZCDebugVariablesModel.cpp"
