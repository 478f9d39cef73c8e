/*
 * Shows the project of a box as a tree of folders and objects. A row holds a pointer to its
 * project entry, and the object behind an entry is looked up in the box by kind and identifier
 * when it is needed. The project is the source and the rows follow it: AddObjeto and AddCarpeta
 * look for an entry that is already filed, while DelObjeto and DelCarpeta take away the row alone.
 * A move therefore removes the row, changes the project and adds the row again, in that order.
 */
#include "devgui/explorer/objects/ZCProyectoModel.h"

#include "core/kinds/Enumeraciones.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/explorer/objects/FilaObjeto.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCProyectoModel::ZCProyectoModel(QObject* parent) : ZCTreeModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador),
                                    ZCMapObjeto::GetNombrePropiedadComun(pcNombre), tr("Entrada"), tr("Salida")};
    // There is no box yet, so the empty root has nothing left to load.
    m_raizArbol->SetCargado(true);
}

void ZCProyectoModel::SetCaja(ZCMapCaja* caja)
{
    // The tree is filled inside the reset, so no insertion needs to be told. A null box leaves it
    // empty.
    beginResetModel();
    m_caja = caja;
    m_raizArbol->ReinitRoot(nullptr);
    CargarNodo(m_raizArbol);
    endResetModel();
}

// Appends, so the node must have no children yet. Folders are followed to the bottom; for an
// object, or without a box, carpeta stays null and the loop does not run.
void ZCProyectoModel::CargarNodo(ZCTreeItem* item) const
{
    item->SetCargado(true);
    const ZCProyectoCarpeta* carpeta = nullptr;
    if (item == m_raizArbol)
        carpeta = m_caja ? &m_caja->GetProyecto() : nullptr;
    else if (item->GetTipo() == Carpeta)
        carpeta = static_cast<const ZCProyectoCarpeta*>(item->GetData());
    for (int i = 0; carpeta && i < carpeta->count(); ++i) {
        ZCProyectoItem* entrada = carpeta->GetItem(i);
        ZCTreeItem* hijo = item->AddChild(entrada, entrada->EsCarpeta() ? Carpeta : Objeto);
        if (entrada->EsCarpeta())
            CargarNodo(hijo);
        else
            hijo->SetCargado(true);
    }
}

// The base class gives the tree node, and its data are the project entry. The top has no entry of
// its own, so an invalid index gives null.
ZCProyectoItem* ZCProyectoModel::GetItem(const QModelIndex& index) const
{
    return index.isValid() ? static_cast<ZCProyectoItem*>(ZCTreeModel::GetItem(index)->GetData()) : nullptr;
}

// Null for a folder, and also for an entry whose object the box does not find; callers must expect
// that.
ZCMapObjeto* ZCProyectoModel::GetObjeto(const ZCProyectoItem* entrada) const
{
    return m_caja && entrada && !entrada->EsCarpeta()
               ? m_caja->GetObjeto(entrada->GetTipo(), entrada->GetIdentificador())
               : nullptr;
}

ZCMapObjeto* ZCProyectoModel::GetObjeto(const QModelIndex& index) const { return GetObjeto(GetItem(index)); }

// An object row gives the folder around it. At the top level the parent index is invalid and the
// result is null, which the move methods take as the project itself.
ZCProyectoCarpeta* ZCProyectoModel::GetCarpeta(const QModelIndex& index) const
{
    ZCProyectoItem* entrada = GetItem(index);
    if (!entrada)
        return nullptr;
    return static_cast<ZCProyectoCarpeta*>(entrada->EsCarpeta() ? entrada : GetItem(index.parent()));
}

// Appends in the order of the indexes. Entries without an object are left out, and repeated ones
// are kept.
void ZCProyectoModel::GetObjetosCarpetas(const QList<QModelIndex>& indexes, QList<ZCMapObjeto*>& objetos,
                                         QList<ZCProyectoCarpeta*>& carpetas) const
{
    for (const QModelIndex& index : indexes) {
        const ZCProyectoItem* entrada = GetItem(index);
        if (entrada && entrada->EsCarpeta())
            carpetas.append(GetCarpeta(index));
        else if (ZCMapObjeto* objeto = GetObjeto(entrada))
            objetos.append(objeto);
    }
}

// Goes through the entry, because the tree is searched by entry pointers and not by objects.
// Invalid if the object is not filed in the project or has no row.
QModelIndex ZCProyectoModel::LocalizarObjeto(const ZCMapObjeto* objeto) const
{
    ZCProyectoItem* entrada =
        m_caja && objeto ? m_caja->GetProyecto().GetItem(objeto->GetTipo(), objeto->GetIdentificador()) : nullptr;
    const ZCTreeItem* item = entrada ? m_raizArbol->FindData(entrada) : nullptr;
    return item ? GetIndex(item) : QModelIndex();
}

ZCTreeItem* ZCProyectoModel::GetItemCarpeta(const ZCProyectoCarpeta* carpeta) const
{
    if (!m_caja || !carpeta)
        return nullptr;
    // The project is itself the outermost folder and is represented by the root node. Other
    // folders are cast to the entry type, since that is the pointer their rows were given.
    return carpeta == &m_caja->GetProyecto()
               ? m_raizArbol
               : m_raizArbol->FindData(static_cast<ZCProyectoItem*>(const_cast<ZCProyectoCarpeta*>(carpeta)));
}

QModelIndex ZCProyectoModel::LocalizarCarpeta(const ZCProyectoCarpeta* carpeta) const
{
    const ZCTreeItem* item = GetItemCarpeta(carpeta);
    return item ? GetIndex(item) : QModelIndex();
}

// Invalid if the object is not filed in the project or there is no box.
QModelIndex ZCProyectoModel::AddObjeto(ZCMapObjeto* objeto, int row)
{
    QList<QModelIndex> indexes;
    AddObjetos({objeto}, row, &indexes);
    return indexes.value(0);
}

// The objects must be filed in the project already, for their folder is read from there. A
// negative row means the end of that folder; indexes may be null and otherwise receives the rows
// in the order of the objects.
void ZCProyectoModel::AddObjetos(const QList<ZCMapObjeto*>& objetos, int row, QList<QModelIndex>* indexes)
{
    // Those that follow each other in one folder are told as one insertion.
    ZCTreeItem* padre = nullptr;
    QList<ZCProyectoItem*> tramo;
    const auto inserta = [&] {
        if (tramo.isEmpty())
            return;
        // Held within the folder: with 5 rows, row 9 becomes 5. Three objects at row 2 are told as
        // rows 2 to 4.
        const int desde = row < 0 ? padre->GetNumChilds() : qMin(row, padre->GetNumChilds());
        beginInsertRows(GetIndex(padre), desde, desde + tramo.size() - 1);
        for (int i = 0; i < tramo.size(); ++i)
            padre->InsertChild(desde + i, tramo.at(i), Objeto)->SetCargado(true);
        endInsertRows();
        for (int i = 0; indexes && i < tramo.size(); ++i)
            indexes->append(GetIndex(padre->GetChildAt(desde + i)));
        tramo.clear();
    };
    for (const ZCMapObjeto* objeto : objetos) {
        if (!m_caja || !objeto)
            continue;
        ZCProyectoCarpeta& raiz = m_caja->GetProyecto();
        ZCProyectoItem* entrada = raiz.GetItem(objeto->GetTipo(), objeto->GetIdentificador());
        ZCTreeItem* suPadre =
            entrada ? GetItemCarpeta(raiz.GetCarpetaDelItem(objeto->GetTipo(), objeto->GetIdentificador())) : nullptr;
        if (!suPadre)
            continue;
        if (!suPadre->GetCargado())
            rowCount(GetIndex(suPadre)); // which finds the new entry, too
        // The row exists already, perhaps from the loading just above, and a second one must not
        // be made. What has been gathered is inserted first, so that the indexes keep their order.
        if (const ZCTreeItem* item = m_raizArbol->FindData(entrada)) {
            inserta();
            if (indexes)
                indexes->append(GetIndex(item));
            continue;
        }
        // inserta works on padre, so the run of the former folder has to go in before padre
        // changes.
        if (suPadre != padre)
            inserta();
        padre = suPadre;
        tramo.append(entrada);
    }
    // The last run has no successor to set it off.
    inserta();
}

// Not for the root, which has no parent. The row number is read before the removal starts, and
// item must not be used after it.
void ZCProyectoModel::QuitaFila(ZCTreeItem* item)
{
    ZCTreeItem* padre = item->GetParent();
    const int row = item->GetRow();
    beginRemoveRows(GetIndex(padre), row, row);
    padre->DeleteChild(row);
    endRemoveRows();
}

bool ZCProyectoModel::DelObjeto(ZCMapObjeto* objeto)
{
    return DelObjeto(m_raizArbol, objeto->GetTipo(), objeto->GetIdentificador());
}

// Searches folder by folder and removes the first match. It compares kind and identifier in the
// rows themselves, so their place in the tree counts and not where the project files the object
// now.
bool ZCProyectoModel::DelObjeto(ZCTreeItem* padre, EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id)
{
    for (ZCTreeItem* item : padre->GetChilds()) {
        const auto* entrada = static_cast<const ZCProyectoItem*>(item->GetData());
        if (item->GetTipo() == Carpeta) {
            if (DelObjeto(item, kind, id))
                return true;
        } else if (entrada->GetTipo() == kind && entrada->GetIdentificador() == id) {
            // Returns at once, because the list that the loop runs over has just changed.
            QuitaFila(item);
            return true;
        }
    }
    return false;
}

// The folder must have its parent in the project already. If it has a row, that one is returned
// and nothing is added.
QModelIndex ZCProyectoModel::AddCarpeta(ZCProyectoCarpeta* carpeta)
{
    ZCTreeItem* padre = carpeta ? GetItemCarpeta(carpeta->GetPadre()) : nullptr;
    if (!padre)
        return {};
    if (const ZCTreeItem* item = GetItemCarpeta(carpeta))
        return GetIndex(item);
    // The place comes from the project and is held within the rows present: index 4 among 3 rows
    // becomes 3, and -1 becomes 0.
    const int row = qBound(0, carpeta->GetPadre()->GetIndex(carpeta), padre->GetNumChilds());
    beginInsertRows(GetIndex(padre), row, row);
    // Not marked as loaded, unlike the rows of objects: what lies in the folder is still to be
    // read.
    const ZCTreeItem* item = padre->InsertChild(row, static_cast<ZCProyectoItem*>(carpeta), Carpeta);
    endInsertRows();
    return GetIndex(item);
}

void ZCProyectoModel::DelCarpeta(ZCProyectoCarpeta* carpeta)
{
    ZCTreeItem* item = GetItemCarpeta(carpeta);
    // The root stands for the project and is not removed.
    if (item && item != m_raizArbol)
        QuitaFila(item);
}

// For an object whose entry has changed folder in the project. The old row is found by kind and
// identifier, and the new one goes to the end of the folder where it is filed now.
QModelIndex ZCProyectoModel::onObjetoMoved(ZCMapObjeto* objeto)
{
    DelObjeto(objeto);
    return AddObjeto(objeto, -1);
}

// row is counted without the entry that moves, because its row and its entry leave their old place
// first. id is a copy, so it does not depend on the entry being moved.
QModelIndex ZCProyectoModel::MoveItemTo(EMITipoMapObjeto kind, ZCIdentificadorPrimario id, ZCProyectoCarpeta* destino,
                                        int row)
{
    ZCMapObjeto* objeto = m_caja ? m_caja->GetObjeto(kind, id) : nullptr;
    if (!objeto)
        return {};
    m_caja->AseguraEditable();
    ZCProyectoCarpeta& raiz = m_caja->GetProyecto();
    const ZCProyectoItem* antes = raiz.GetItem(kind, id);
    // The colour belongs to the entry and not to the object. It is kept here and given to the
    // entry that is found after the move.
    const QColor color = antes ? antes->GetColor() : QColor(Qt::black);
    DelObjeto(m_raizArbol, kind, id);
    raiz.MoveItemTo(kind, id, destino, row);
    if (ZCProyectoItem* entrada = raiz.GetItem(kind, id))
        entrada->SetColor(color);
    m_caja->SetModified();
    return AddObjeto(objeto, row);
}

QModelIndex ZCProyectoModel::MoveCarpetaTo(ZCProyectoCarpeta* carpeta, ZCProyectoCarpeta* destino, int row)
{
    // A folder cannot go into itself or into one of its descendants, as it would hang from its own
    // content. The invalid index tells Mueve to pass over it.
    if (!m_caja || !carpeta || (destino && (destino == carpeta || destino->EresDescendienteDe(carpeta))))
        return {};
    m_caja->AseguraEditable();
    // Before the project changes, so that the row leaves its old parent; AddCarpeta reads the new
    // parent and place from the project afterwards.
    DelCarpeta(carpeta);
    m_caja->GetProyecto().MoveCarpetaTo(carpeta, destino, row);
    m_caja->SetModified();
    return AddCarpeta(carpeta);
}

// Sorts the folder around the entry, also when the entry is a folder: its siblings change places
// and its own content stays. Nothing happens without a valid row.
void ZCProyectoModel::sortCarpeta(const QModelIndex& index, bool carpetasPrimero)
{
    const ZCProyectoItem* entrada = GetItem(index);
    ZCProyectoCarpeta* carpeta = entrada ? entrada->GetPadre() : nullptr;
    if (!carpeta)
        return;
    m_caja->AseguraEditable();
    // All rows are made anew, so indexes, selection and open folders do not outlast this; a caller
    // that wants them back has to save them.
    beginResetModel();
    carpeta->sort(carpetasPrimero);
    m_caja->SetModified();
    m_raizArbol->ReinitRoot(nullptr);
    CargarNodo(m_raizArbol);
    endResetModel();
}

bool ZCProyectoModel::IsCopiarEnabled(const QModelIndex& index) const { return GetObjeto(index) || GetCarpeta(index); }

QVariant ZCProyectoModel::DatoCarpeta(const ZCProyectoCarpeta* carpeta, int columna, int role) const
{
    // Folders fill the first column and leave the name, input and output columns empty.
    if (columna != 0)
        return {};
    switch (role) {
    case Qt::DisplayRole: return carpeta->GetTitulo();
    case Qt::DecorationRole: {
        QString ruta;
        ZCProyectoCarpeta::GetMimeSourceIcos(carpeta->GetIcono(), ruta);
        return GetGestorRecursos()->GetIconoDeRuta(ruta);
    }
    case Qt::FontRole: return FuenteNegrita();
    case Qt::ForegroundRole: return ColorLegible(carpeta->GetColor());
    default: return {};
    }
}

/// What an object takes or gives: the kind of data, and of which table.
static QVariant DatoOrigen(EMIOrigenDeDatos origen, const ZCIdentificadorRef& tabla, int role)
{
    // The text is given for any origin but odNinguno, the icon for lists and records alone.
    if (role == Qt::DisplayRole && origen != odNinguno)
        return ZCProyectoModel::tr("%1: %2").arg(GetDescripcionOrigenDeDatos(origen), tabla.ObtenerIDLegible());
    if (role == Qt::DecorationRole && (origen == odLista || origen == odFicha)) {
        const QString nombre = origen == odLista ? QStringLiteral("mti_listas") : QStringLiteral("mti_fichacampos");
        return GetGestorRecursos()->GetIconoDeRuta(GetGestorRecursos()->GetPathResource(nombre, 0));
    }
    return {};
}

QVariant ZCProyectoModel::data(const QModelIndex& index, int role) const
{
    const ZCProyectoItem* entrada = GetItem(index);
    if (!entrada || !m_caja)
        return {};
    const int columna = index.column();
    if (entrada->EsCarpeta())
        return DatoCarpeta(static_cast<const ZCProyectoCarpeta*>(entrada), columna, role);
    // Colour, identifier and icon come from the entry itself. They are shown without looking up
    // the object, and so also when the box does not find it.
    if (role == Qt::ForegroundRole)
        return ColorLegible(entrada->GetColor());
    if (columna == 0 && role == Qt::DisplayRole)
        return entrada->GetIdentificador().GetTexto();
    if (columna == 0 && role == Qt::DecorationRole)
        return GetGestorRecursos()->GetIcono(entrada->GetTipo());
    const ZCMapObjeto* objeto = GetObjeto(entrada);
    if (!objeto)
        return {};
    // The font is asked of DatoObjeto for the last two columns as well, so that a row looks the
    // same throughout.
    if (columna < 2 || role == Qt::FontRole)
        return DatoObjeto(objeto, columna, role);
    ZCIdentificadorRef tabla;
    // Column 2 shows the input, column 3 the output. The call also fills in tabla, which
    // DatoOrigen then names.
    const EMIOrigenDeDatos origen = columna == 2 ? objeto->GetOrigen(tabla) : objeto->GetDestino(tabla);
    return DatoOrigen(origen, tabla, role);
}

Qt::ItemFlags ZCProyectoModel::flags(const QModelIndex& index) const
{
    // Folders give no object here, so none of their cells is made editable by this class.
    const ZCMapObjeto* objeto = GetObjeto(index);
    const bool editable = objeto && SeEscribeObjeto(objeto, index.column());
    return ZCTreeModel::flags(index) | (editable ? Qt::ItemIsEditable : Qt::NoItemFlags);
}

bool ZCProyectoModel::setData(const QModelIndex& index, const QVariant& value, int role)
{
    ZCMapObjeto* objeto = GetObjeto(index);
    const QPersistentModelIndex celda(index); // a rename may read other boxes, and fill the tree anew
    // The order matters: EscribeObjeto changes the object, so it is reached with the edit role and
    // an existing object and not otherwise.
    if (role != Qt::EditRole || !objeto || !EscribeObjeto(objeto, index.column(), value.toString()))
        return false;
    // If the tree was filled anew, the cell is no longer valid and there is nothing to announce,
    // but the writing still succeeded. index itself may be stale by now.
    if (celda.isValid())
        emit dataChanged(celda, celda);
    return true;
}

#include "moc_ZCProyectoModel.cpp"
