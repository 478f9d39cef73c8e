#pragma once

#include "basegui/models/ZCTreeModel.h"

class ZCContenedorMapObjetos;
class ZCDato;
class ZCIdentificadorPrimario;
class ZCRunVariables;

/// The variables of a run with their values, or those of several owners with a branch for each. An array unfolds into
/// its elements. The caller keeps the variables alive while they are shown.
class ZCDebugVariablesModel : public ZCTreeModel
{
    Q_OBJECT
public:
    explicit ZCDebugVariablesModel(QObject* parent = nullptr);

    void setRunVariables(ZCRunVariables* variables);
    void setRunVariables(const QList<ZCRunVariables*>& variables);
    /// Some have come or gone, or arrays have another length.
    void Reinit();
    ZCRunVariables* GetRunVariables(const QModelIndex&) const;

    QVariant data(const QModelIndex&, int role = Qt::DisplayRole) const override;

protected:
    void CargarNodo(ZCTreeItem*) const override;

private:
    enum ENodo { nodoGrupo = 0, nodoVariable, nodoArray, nodoElemento };
    ZCRunVariables* GetDe(const ZCTreeItem*) const;
    void PonVariables(ZCTreeItem*, const ZCRunVariables*) const;
    static QVariant DatoGrupo(const ZCRunVariables*, int role);
    QVariant DatoVariable(const QModelIndex&, const ZCTreeItem*, int role) const;

    bool m_varios = false;
    QList<ZCRunVariables*> m_variables;
};
