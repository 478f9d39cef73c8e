#pragma once

#include "devgui/pickers/ZCTablaCamposModel.h"

/// The fields of a block in their order, each with the template of its controls.
class ZCCamposControlesModel : public ZCTablaCamposModel
{
    Q_OBJECT
public:
    explicit ZCCamposControlesModel(QObject* parent);

    QModelIndex SetMapTabla(const ZCMapObjeto* tabla);
    /// Invalid, and nothing added, for a field that no control can show.
    QModelIndex AddCampo(const ZCMapObjeto* campo, const QByteArray& idCampo) override;
    bool BorraCampo(const QModelIndex&) override;
    QModelIndex SubeCampo(const QModelIndex&) override;
    QModelIndex BajaCampo(const QModelIndex&) override;

    // By row
    int GetNumCampos() const { return m_plantillas.size(); }
    QModelIndex GetIndexCampo(int i) const { return index(i, 0, index(0, 0)); }
    QByteArray GetIdCampo(int i) const { return GetIndexCampo(i).data().toString().toLatin1(); }
    int GetPlantillaControles(int i) const { return m_plantillas.value(i, -1); }
    bool EsFilaDeCampo(const QModelIndex& indice) const { return indice.parent().isValid(); }

    QVariant data(const QModelIndex&, int rol = Qt::DisplayRole) const override;

private:
    QModelIndex Cambiados(const QModelIndex& viejo, const QModelIndex& nuevo);

    QList<int> m_plantillas; ///< by rows
};
