/*
 * Serves five fixed rows about a picture. Width, height and format are copied from it in the
 * constructor, and setData changes those copies, not the picture. Colours and byte count are read
 * from the picture on each request, and are 0 without one.
 */
#include "devgui/editors/inspector/ZCPropertyImageModel.h"

#include "core/model/ZCImagen.h"

ZCPropertyImageModel::ZCPropertyImageModel(const ZCImagen* imagen, QObject* parent)
    : ZCPropertyModel(parent), m_imagen(imagen), Ancho(imagen ? imagen->width() : 0),
      Alto(imagen ? imagen->height() : 0), Formato(imagen ? imagen->getFormato() : ZCImagen::formatoNinguno)
{
}

void ZCPropertyImageModel::CargarNodo(ZCTreeItem* item) const
{
    // Only the root gets rows; any other item is just marked as loaded.
    for (int i = 0; item == GetRoot() && i < NumeroFilas; ++i)
        item->AddChild(nullptr, NodoPropiedad);
    item->SetCargado(true);
}

QVariant ZCPropertyImageModel::data(const QModelIndex& index, int role) const
{
    if (!index.isValid())
        return {};
    if (index.column() == 0 && role == Qt::DisplayRole) {
        const QString nombres[NumeroFilas] = {tr("Ancho"), tr("Alto"), tr("Colores"), tr("Formato"), tr("Tamaño")};
        return nombres[index.row()];
    }
    if (index.column() != 1 || (role != Qt::DisplayRole && role != Qt::EditRole))
        return {};
    switch (index.row()) {
    case FilaAncho: return Ancho;
    case FilaAlto: return Alto;
    case FilaColores: return m_imagen ? m_imagen->GetNumeroColores() : 0;
    case FilaFormato:
        // The editor gets the number, the view the name; ZCPropertyImageDelegate knows this row by
        // its text.
        return role == Qt::EditRole ? QVariant(Formato) : ZCImagen::getNombreFormato(ZCImagen::EFormatoImagen(Formato));
    case FilaTamano: return m_imagen ? m_imagen->byteCount() : 0;
    default: return {};
    }
}

bool ZCPropertyImageModel::setData(const QModelIndex& index, const QVariant& valor, int role)
{
    if (!index.isValid() || role != Qt::EditRole || index.column() != 1)
        return false;
    const int numero = valor.toInt();
    // A width or height of 0 or less is dropped: after 0 is typed over 32, dataChanged makes the
    // views read 32 again.
    if (index.row() == FilaFormato)
        Formato = numero;
    else if (index.row() == FilaAncho && numero > 0)
        Ancho = numero;
    else if (index.row() == FilaAlto && numero > 0)
        Alto = numero;
    emit dataChanged(index, index);
    return true;
}

Qt::ItemFlags ZCPropertyImageModel::flags(const QModelIndex& index) const
{
    // No flags means not enabled either, so buddy() does not lead from the description to the
    // value.
    const bool fija = index.row() == FilaColores || index.row() == FilaTamano;
    return fija ? Qt::ItemFlags(Qt::NoItemFlags) : ZCPropertyModel::flags(index);
}

void ZCPropertyImageModel::setImage(const ZCImagen* pImage)
{
    // The picture is not owned and must stay alive while it is set here. The reset makes the views
    // read its colours and size.
    beginResetModel();
    m_imagen = pImage;
    endResetModel();
}

#include "moc_ZCPropertyImageModel.cpp"
