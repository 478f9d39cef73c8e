/*
 * Adds a second column to the tree of fields: the template of controls for each field row. The
 * templates lie in a list of their own, parallel to the rows that the base class keeps, so adding,
 * deleting and moving a field must change both in the same way.
 */
#include "devgui/wizards/form/ZCCamposControlesModel.h"

#include "devgui/wizards/form/ZCNuevoFormularioWizard.h"

ZCCamposControlesModel::ZCCamposControlesModel(QObject* parent) : ZCTablaCamposModel(parent)
{
    m_titulosColumnas.append(tr("Controles"));
}

QModelIndex ZCCamposControlesModel::SetMapTabla(const ZCMapObjeto* tabla)
{
    const QModelIndex nodo = ZCTablaCamposModel::SetMapTabla(tabla);
    if (!nodo.isValid()) // the fields of another table have gone
        m_plantillas.clear();
    return nodo;
}

QModelIndex ZCCamposControlesModel::AddCampo(const ZCMapObjeto* campo, const QByteArray& idCampo)
{
    const int plantilla = ZCNuevoFormularioWizard::GetDefaultPlantillaCampo(campo, idCampo);
    if (plantilla == -1)
        return {};
    // Goes in before the base class adds the row, so a view that reads the new row at once finds
    // its template.
    m_plantillas.append(plantilla);
    return ZCTablaCamposModel::AddCampo(campo, idCampo);
}

bool ZCCamposControlesModel::BorraCampo(const QModelIndex& indice)
{
    // Taken before the base class deletes the row, after which the index can no longer be relied
    // on.
    const int fila = indice.row();
    if (!ZCTablaCamposModel::BorraCampo(indice))
        return false;
    m_plantillas.removeAt(fila);
    return true;
}

QModelIndex ZCCamposControlesModel::SubeCampo(const QModelIndex& indice)
{
    return Cambiados(indice, ZCTablaCamposModel::SubeCampo(indice));
}

QModelIndex ZCCamposControlesModel::BajaCampo(const QModelIndex& indice)
{
    return Cambiados(indice, ZCTablaCamposModel::BajaCampo(indice));
}

QModelIndex ZCCamposControlesModel::Cambiados(const QModelIndex& viejo, const QModelIndex& nuevo)
{
    // When row 2 moves up to row 1, templates 2 and 1 change places too. An invalid index means
    // that the base class moved nothing.
    if (nuevo.isValid())
        m_plantillas.swapItemsAt(viejo.row(), nuevo.row());
    return nuevo;
}

QVariant ZCCamposControlesModel::data(const QModelIndex& indice, int rol) const
{
    if (indice.column() != 1)
        return ZCTablaCamposModel::data(indice, rol);
    // The node of the table is no field row, so its second column stays empty, as does any role
    // but the display text.
    const int plantilla = rol == Qt::DisplayRole && EsFilaDeCampo(indice) ? GetPlantillaControles(indice.row()) : -1;
    return plantilla < 0 ? QVariant() : ZCNuevoFormularioWizard::GetDescripcionPlantillaControles(plantilla);
}

#include "moc_ZCCamposControlesModel.cpp"
