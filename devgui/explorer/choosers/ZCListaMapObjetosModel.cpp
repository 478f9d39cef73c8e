/*
 * Shows a ready-made list of objects as a flat table of two columns. Init() puts one child per
 * object under the root. data() then turns a row back into its object and leaves the cell to
 * DatoObjeto(), except for the first column in end-user mode.
 */
#include "devgui/explorer/choosers/ZCListaMapObjetosModel.h"

#include "core/model/ZCMapObjeto.h"
#include "devgui/explorer/objects/FilaObjeto.h"

ZCListaMapObjetosModel::ZCListaMapObjetosModel(QObject* parent) : ZCTreeModel(parent)
{
    m_titulosColumnas = QStringList{tr("Identificador"), tr("Nombre")};
    CargarNodo(m_raizArbol);
}

void ZCListaMapObjetosModel::Init(const QList<const ZCMapObjeto*>& objetos)
{
    beginResetModel();
    // The list holds pointers, so the objects have to live as long as the rows.
    m_objetos = objetos;
    m_raizArbol->ReinitRoot(nullptr);
    CargarNodo(m_raizArbol);
    endResetModel();
}

void ZCListaMapObjetosModel::SetModoUsuarioFinal()
{
    m_usuarioFinal = true;
    m_titulosColumnas[0] = tr("Visor");
}

const ZCMapObjeto* ZCListaMapObjetosModel::getObjeto(const QModelIndex& index) const
{
    return index.isValid() ? static_cast<const ZCMapObjeto*>(GetItem(index)->GetData()) : nullptr;
}

void ZCListaMapObjetosModel::CargarNodo(ZCTreeItem* item) const
{
    // Rows below the root count as loaded without getting children, which keeps the list flat.
    item->SetCargado(true);
    if (item == m_raizArbol)
        for (const ZCMapObjeto* objeto : m_objetos)
            item->AddChild(const_cast<ZCMapObjeto*>(objeto), 0);
}

QVariant ZCListaMapObjetosModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* objeto = getObjeto(index);
    if (!objeto)
        return {};
    // Triggers still go to DatoObjeto() in this mode.
    if (m_usuarioFinal && role == Qt::DisplayRole && index.column() == 0 && objeto->GetTipo() != moTrigger) {
        QString clase;
        objeto->GetMapInfoNombreSingular(clase);
        return clase;
    }
    return DatoObjeto(objeto, index.column(), role);
}

#include "moc_ZCListaMapObjetosModel.cpp"
