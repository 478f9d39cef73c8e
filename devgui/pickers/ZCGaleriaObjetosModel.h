#pragma once

#include "basegui/models/ZCTreeModel.h"
#include "core/model/emi.h"

class ZCMapCaja;

/// The kinds of objects that people can make in a box, in groups by what they are for or in one list.
class ZCGaleriaObjetosModel : public ZCTreeModel
{
    Q_OBJECT
public:
    ZCGaleriaObjetosModel(ZCMapCaja*, QObject* parent);

    int m_alineacion = Qt::AlignLeft | Qt::AlignVCenter; ///< of the kinds' texts

    bool EsTipoParaGaleria(EMITipoMapObjeto) const;
    /// 0 to 2, as those of ZCMapObjeto::GetMapInfoMimeSourceIcos.
    void SetSizeIcono(signed char);
    /// Shows the kinds in one list, without groups.
    void SetVistaLineal(bool);
    QModelIndex GetIndexTipoMapObjeto(EMITipoMapObjeto) const;
    /// moNinguno for a group.
    EMITipoMapObjeto GetTipoMapObjeto(const QModelIndex&) const;
    /// The groups that list the kind, one bit each.
    static int GetMascaraGruposGaleria(EMITipoMapObjeto);

    QVariant data(const QModelIndex&, int rol = Qt::DisplayRole) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum ENodo { NodoGrupo = 0, NodoClase };
    void Rellena();

    ZCMapCaja* m_caja;
    signed char m_tamano = 1;
    bool m_lineal = false;
    QList<int> m_clases; ///< by name, accents aside
};

bool fsortTiposMapObjeto(int, int);
