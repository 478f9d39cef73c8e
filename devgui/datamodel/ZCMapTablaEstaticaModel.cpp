/*
 * Shows the items of a static table as rows with three columns and writes cell edits back through
 * the undo stack. Each index passes through GetItemEstatica first, and where that gives null
 * nothing can be set and reading falls back to the base model. GetTipoDato sorts the columns into
 * common and kind-specific properties, and the two property getters build on its answer. The undo
 * stack and the view are handed on with each edit, so they are to be set before editing starts.
 */
#include "devgui/datamodel/ZCMapTablaEstaticaModel.h"

#include "core/kinds/TablaEstaticaItem.h"
#include "core/model/ZCImagen.h"
#include "devgui/datamodel/CambiaCelda.h"

#include <QIcon>
#include <QLineEdit>

namespace {
// The order matches the titles set in the constructor. The first two values are also cast to
// EPropiedadComun, so they can't be moved freely.
enum EColumnaEstatica { columnaIdItem, columnaNombreItem, columnaDibujoItem };
}

ZCMapTablaEstaticaModel::ZCMapTablaEstaticaModel(QObject* parent) : ZCMapObjetoModel(parent)
{
    m_titulosColumnas = QStringList{ZCMapObjeto::GetNombrePropiedadComun(pcIdentificador),
                                    ZCMapObjeto::GetNombrePropiedadComun(pcNombre), tr("Dibujo")};
}

const ZCMapObjeto* ZCMapTablaEstaticaModel::GetItemEstatica(const QModelIndex& index) const
{
    // The table itself also has an index in the base model; comparing with m_objeto keeps it from
    // being treated as an item.
    const ZCMapObjeto* objeto = index.isValid() ? GetMapObjeto(index) : nullptr;
    return objeto != m_objeto ? objeto : nullptr;
}

int ZCMapTablaEstaticaModel::GetTipoDato(const QModelIndex& index) const
{
    // Gives -1 for no item, 1 for the drawing column and 0 for identifier and name.
    return !GetItemEstatica(index) ? -1 : index.column() == columnaDibujoItem ? 1 : 0;
}

EPropiedadComun ZCMapTablaEstaticaModel::GetPropiedadComun(const QModelIndex& index) const
{
    return EPropiedadComun(GetTipoDato(index) == 0 ? index.column() : -1);
}

int ZCMapTablaEstaticaModel::GetPropiedadMapInfo(const QModelIndex& index) const
{
    return GetTipoDato(index) == 1 ? int(TablaEstaticaItem_Dibujo) : -1;
}

void ZCMapTablaEstaticaModel::EditorCreado(QWidget* editor, const QModelIndex& index) const
{
    auto* texto = qobject_cast<QLineEdit*>(editor);
    // The same limit of one character is checked in newItem.
    if (texto && GetItemEstatica(index) && index.column() == columnaIdItem)
        texto->setMaxLength(1);
}

QVariant ZCMapTablaEstaticaModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* item = GetItemEstatica(index);
    if (item && role == Qt::DisplayRole) {
        switch (index.column()) {
        case columnaIdItem: return item->GetIdentificador().GetTexto();
        case columnaNombreItem: return item->GetNombre();
        case columnaDibujoItem: return GetIDDibujoTablaEstaticaItem(item).ObtenerIDLegible();
        }
    } else if (item && role == Qt::EditRole) {
        switch (index.column()) {
        case columnaIdItem: return QVariant::fromValue(item->GetIdentificador());
        case columnaNombreItem: return QVariant::fromValue(item->GetNombres());
        case columnaDibujoItem: return QVariant::fromValue(GetIDDibujoTablaEstaticaItem(item));
        }
    } else if (item && role == Qt::DecorationRole && index.column() == columnaIdItem) {
        // The drawing appears as an icon beside the identifier. Without a usable image the base
        // model decides on the decoration.
        const ZCImagen* dibujo = GetImagenDibujoTablaEstaticaItem(item);
        if (dibujo && !dibujo->GetImage().isNull())
            return QIcon(QPixmap::fromImage(dibujo->GetImage()));
    }
    return ZCMapObjetoModel::data(index, role);
}

bool ZCMapTablaEstaticaModel::setData(const QModelIndex& index, const QVariant& valor, int role)
{
    if (role != Qt::EditRole || !GetItemEstatica(index))
        return false;
    ZCMapObjeto* item = GetMapObjeto(index);
    // The edit may change the rows, so the cell is held by a persistent index and tested before
    // use.
    const QPersistentModelIndex celda(index);
    bool hecho = false;
    switch (index.column()) {
    case columnaIdItem: hecho = RenombraCelda(m_pila, item, valor.value<ZCIdentificadorPrimario>(), m_vista); break;
    case columnaNombreItem:
        hecho =
            CambiaCelda(m_pila, item, pcNombre, m_vista, [&] { item->SetNombres(valor.value<ZCStringsMapIdiomas>()); });
        break;
    case columnaDibujoItem:
        hecho = CambiaCelda(m_pila, item, TablaEstaticaItem_Dibujo, m_vista,
                            [&] { SetIDDibujoTablaEstaticaItem(item, valor.value<ZCIdentificadorRef>()); });
        break;
    }
    // The whole row is announced because a new drawing in column 2 also changes the icon in column
    // 0.
    if (hecho && celda.isValid())
        emit dataChanged(celda.sibling(celda.row(), 0), celda.sibling(celda.row(), columnCount() - 1));
    return hecho;
}

ZCMapObjeto* ZCMapTablaEstaticaModel::newItem()
{
    ZCMapObjeto* item = NewMapObjeto(moTablaEstaticaItem);
    // An object whose identifier is not exactly one character long is deleted again, so a failed
    // call leaves no extra item behind.
    if (item && item->GetIdentificador().GetID().size() == 1)
        return item;
    if (item)
        DeleteMapObjeto(GetIndex(GetItem(item)));
    return nullptr;
}

#include "moc_ZCMapTablaEstaticaModel.cpp"
