#include "devgui/process/ZCOrdenFisicoLanzadoresActionModel.h"

#include "core/kinds/LanzadorAction.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCOrdenFisicoLanzadoresActionModel::ZCOrdenFisicoLanzadoresActionModel(QObject* parent) : ZCOrdenFisicoModel(parent)
{
    m_titulosColumnas = QStringList{tr("Acción")};
}

/// Empty for what is not loaded.
static QVariant TextoLanzado(EMITipoMapObjeto kind, const ZCIdentificadorRef& ref)
{
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(kind, ref);
    return objeto ? QVariant(objeto->GetFullID().ObtenerIDLegible()) : QVariant();
}

QVariant ZCOrdenFisicoLanzadoresActionModel::data(const QModelIndex& index, int role) const
{
    const ZCMapObjeto* lanzador = GetSubobjeto(index);
    if (!lanzador || index.column() != 0)
        return QVariant();
    const EMIEstiloLanzadorAction modo = GetEstiloLanzadorAction(lanzador);
    switch (role) {
    case Qt::UserRole: return QVariant::fromValue(lanzador->GetIdentificador());
    case Qt::DisplayRole:
        switch (modo) {
        case lanAccion: return TextoLanzado(moAction, GetActionLanzadorAction(lanzador));
        case lanMenu: return TextoLanzado(moMenu, GetMenuLanzadorAction(lanzador));
        case lanMenuEnStock: return GetDescripcionMenuEnStockLanzadorAction(lanzador);
        case lanSeparador: return tr("Separador");
        }
        return QVariant();
    case Qt::DecorationRole:
        if (modo == lanSeparador)
            return QVariant();
        return modo == lanAccion                           ? GetGestorRecursos()->GetIcono(moAction)
               : modo == lanMenu || modo == lanMenuEnStock ? GetGestorRecursos()->GetIcono(moMenu)
                                                           : QIcon();
    }
    return QVariant();
}

#include "moc_ZCOrdenFisicoLanzadoresActionModel.cpp"
