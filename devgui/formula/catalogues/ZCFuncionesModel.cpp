/*
 * Builds a tree from the numbers by which ZCCalculador knows its folders and functions. A node
 * stores only its number and type, and data() asks for the texts when they are needed. In folders
 * the tree has two levels, in the linear view one; changing the view discards the nodes so that
 * CargarNodo() builds the other shape.
 */
#include "devgui/formula/catalogues/ZCFuncionesModel.h"

#include "core/formula/ZCCalculador.h"
#include "devgui/pickers/NumeroEnNodo.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCFuncionesModel::ZCFuncionesModel(bool conDescripcion, QObject* parent) : ZCTreeModel(parent)
{
    m_titulosColumnas.append(tr("Función"));
    if (conDescripcion)
        m_titulosColumnas.append(tr("Descripción-"));
}

void ZCFuncionesModel::SetVistaLineal(bool lineal)
{
    beginResetModel();
    m_lineal = lineal;
    m_raizArbol->ReinitRoot(nullptr);
    endResetModel();
}

void ZCFuncionesModel::CargarNodo(ZCTreeItem* nodo) const
{
    // Functions are marked as loaded because they have no children. If CargarNodo() were called
    // for one, it would pass the folder test and receive the contents of the root.
    const auto anade = [nodo](int n) { nodo->AddChild(DatoDeNumero(n), NodoFuncion)->SetCargado(true); };
    if (nodo->GetTipo() == NodoCarpeta) {
        const int carpeta = NumeroDe(nodo);
        // Both ends belong to the folder: first 10 and last 12 give 10, 11 and 12, and a last
        // below the first gives none.
        for (int n = ZCCalculador::GetFirstFuncionCarpeta(carpeta); n <= ZCCalculador::GetLastFuncionCarpeta(carpeta);
             ++n)
            anade(n);
    } else if (m_lineal) {
        // The first empty name ends the list, so a gap in the numbers would hide all functions
        // after it.
        for (int n = 0; !ZCCalculador::GetNameFunc(n).isEmpty(); ++n)
            anade(n);
    } else {
        // Folders end at the first empty name too, but are not marked as loaded, so their
        // functions can be added later.
        for (int carpeta = 0; !ZCCalculador::GetNameCarpeta(carpeta).isEmpty(); ++carpeta)
            nodo->AddChild(DatoDeNumero(carpeta), NodoCarpeta);
    }
}

int ZCFuncionesModel::GetFuncion(const QModelIndex& indice) const
{
    const ZCTreeItem* nodo = GetItem(indice);
    return nodo->GetTipo() == NodoFuncion ? NumeroDe(nodo) : -1;
}

QVariant ZCFuncionesModel::data(const QModelIndex& indice, int role) const
{
    if (!indice.isValid())
        return {};
    const int n = GetFuncion(indice);
    // Folders and functions are numbered separately, so the number of a folder must not reach the
    // function calls below.
    if (n < 0) {
        if (indice.column() == 0 && role == Qt::DisplayRole)
            return ZCCalculador::GetNameCarpeta(NumeroDe(GetItem(indice)));
        if (indice.column() == 0 && role == Qt::DecorationRole)
            return GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_carpeta);
        return {};
    }
    switch (role) {
    case Qt::DisplayRole: return indice.column() ? ZCCalculador::GetDescripcionFunc(n) : ZCCalculador::GetNameFunc(n);
    // This role gives the number of the function, not its name.
    case Qt::EditRole: return n;
    case Qt::ToolTipRole:
        return QString(ZCCalculador::GetSintaxFunc(n) + QLatin1Char('\n') + ZCCalculador::GetDescripcionFunc(n));
    case Qt::TextAlignmentRole: return int(Qt::AlignLeft | Qt::AlignVCenter);
    default: return {};
    }
}

#include "moc_ZCFuncionesModel.cpp"
