#pragma once

#include "devgui/pickers/ZCSubObjetosModel.h"

class ZCFormula;

/// The fields of a table as a tree: below each link stand the fields of the table to which it leads, as deep as one
/// expands, and below a link to a static table its name and icon. Record extensions can stand beside the table.
class ZCCamposTreeModel : public ZCTreeModel
{
    Q_OBJECT
public:
    explicit ZCCamposTreeModel(QObject* padre);

    // Extensions by identifier, each with its table; set before setMapTabla.
    QList<ZCIdentificadorPrimario> IdsFichasExtension;
    QList<ZCMapObjeto*> TablasFichasExtension;

    /// `enlaces`: links open the table to which they lead. `ninguno`: an entry for no field stands first. The masks are
    /// those of FiltroObjetos. The index of the table; invalid without one.
    QModelIndex setMapTabla(const ZCMapObjeto* tabla, bool enlaces, bool ninguno, unsigned int camposOn,
                            unsigned int camposOff, unsigned int estilosOn, unsigned int estilosOff);

    QVariant data(const QModelIndex&, int rol = Qt::DisplayRole) const override;
    /// The identifiers on the way, joined by "."; with `prefijo` as formulas name the field, "#CLIENTE.NAME".
    QByteArray getIdCampo(const QModelIndex&, bool prefijo) const;
    /// The node that such a formula names, from a node on; an invalid one stands for the whole tree.
    bool GetIndexFromFormula(const ZCFormula&, QModelIndex& encontrado, const QModelIndex& desde) const;
    /// Table, field or static table; null for the entry without a field.
    ZCMapObjeto* getMapObjeto(const QModelIndex&) const;

    /// A link that is shown for what is below it.
    bool EsPunteroValido(const ZCMapObjeto* campo) const;
    bool EsNodoPermitidoPorFiltros(const ZCMapObjeto* o) const { return m_filtro.Admite(o); }

protected:
    enum ENodo { NodoTabla = 0, NodoCampo, NodoNombre, NodoIcono, NodoNinguno };
    void CargarNodo(ZCTreeItem*) const override;

private:
    void PonCampos(ZCTreeItem*, const ZCMapObjeto* tabla) const;
    void PonEnlazados(ZCTreeItem*, const ZCMapObjeto* campo) const;
    /// Which extension a child of the root stands for; -1 for the others.
    int GetExtension(const QModelIndex& deLaRaiz) const;

    const ZCMapObjeto* m_tabla = nullptr;
    bool m_enlaces = true;
    bool m_ninguno = false;
    FiltroObjetos m_filtro;
};

/// The same with a box to tick at each node.
class ZCCamposTreeSelectorModel : public ZCCamposTreeModel
{
    Q_OBJECT
public:
    using ZCCamposTreeModel::ZCCamposTreeModel;

    // In the order in which they were ticked
    int GetNumIndicesChecked() const { return m_marcados.size(); }
    /// Invalid outside, and for a field of a former table.
    QModelIndex GetIndexChecked(int i) const { return m_marcados.value(i); }
    bool HayChecks() const { return !m_marcados.isEmpty(); }
    void LimpiaChecks() { m_marcados.clear(); }
    /// A field, as formulas name it, that is shown in grey.
    void AddYaSeleccionado(const QByteArray& campo) { m_yaSeleccionados.append(campo); }
    void LimpiaYaSeleccionados() { m_yaSeleccionados.clear(); }

    QVariant data(const QModelIndex&, int rol = Qt::DisplayRole) const override;
    /// The tick of a table goes for all its fields.
    bool setData(const QModelIndex&, const QVariant&, int rol = Qt::EditRole) override;
    Qt::ItemFlags flags(const QModelIndex&) const override;

private:
    QList<QPersistentModelIndex> m_marcados;
    QList<QByteArray> m_yaSeleccionados;
};
