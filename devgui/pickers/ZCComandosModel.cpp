/*
 * Presents the commands an instruction can have as a tree of groups, or as one flat list without
 * groups. Each node carries only a number and a node type. CargarNodo creates the children of a
 * node when they are needed, and data and flags turn the number back into text, icon and enabled
 * state for the instruction given to the constructor. Changing the mode discards the nodes, so the
 * next load builds the other shape.
 */
#include "devgui/pickers/ZCComandosModel.h"

#include "core/kinds/Instruccion.h"
#include "core/kinds/ZCInstruInfo.h"
#include "devgui/pickers/NumeroEnNodo.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZCComandosModel::ZCComandosModel(ZCMapObjeto* instruccion, QObject* parent)
    : ZCTreeModel(parent), m_instruccion(instruccion)
{
    m_titulosColumnas.append(tr("Grupos y comandos"));
}

void ZCComandosModel::SetModo(int modo)
{
    // Indexes obtained before the reset are invalid afterwards; a caller that wants to keep a
    // command selected has to look it up again with GetIndiceComando.
    beginResetModel();
    m_modo = modo;
    m_raizArbol->ReinitRoot(nullptr);
    endResetModel();
}

void ZCComandosModel::CargarNodo(ZCTreeItem* nodo) const
{
    const bool raiz = nodo == m_raizArbol;
    // In list mode only the root has children; in tree mode a command is always a leaf.
    if (!raiz && (m_modo == ModoLista || nodo->GetTipo() == NodoComando))
        return;
    // The root stands for group 0: its subgroups become the top-level groups, and commands whose
    // own group is 0 hang directly from it.
    const auto grupo = EINGruposInstrucciones(raiz ? 0 : NumeroDe(nodo));
    if (m_modo == ModoArbol) {
        QList<int> subgrupos;
        GetSubgruposDelGrupoInstruccion(grupo, subgrupos);
        for (int subgrupo : qAsConst(subgrupos))
            if (subgrupo != giPendientes)
                nodo->AddChild(DatoDeNumero(subgrupo), NodoGrupo);
    }
    for (int comando = 0; comando < ciNumeroDeComandos; ++comando) {
        const EINGruposInstrucciones suyo = GetGrupoInstrucciones(EMIComandoInstruccion(comando));
        if (m_modo == ModoLista ? suyo != giPendientes : suyo == grupo)
            nodo->AddChild(DatoDeNumero(comando), NodoComando)->SetCargado(true);
    }
}

QModelIndex ZCComandosModel::GetIndiceComando(int comando, const QModelIndex& desde) const
{
    for (int fila = 0; fila < rowCount(desde); ++fila) {
        const QModelIndex hijo = index(fila, 0, desde);
        const ZCTreeItem* nodo = GetItem(hijo);
        // The type has to be compared as well as the number, since group 5 and command 5 both
        // carry a 5.
        if (nodo->GetTipo() == NodoComando && NumeroDe(nodo) == comando)
            return hijo;
        // The search goes depth first and loads each node it enters, so asking for an absent
        // command loads the whole tree.
        if (const QModelIndex hallado = GetIndiceComando(comando, hijo); hallado.isValid())
            return hallado;
    }
    return {};
}

QVariant ZCComandosModel::data(const QModelIndex& indice, int rol) const
{
    if (!indice.isValid())
        return {};
    const int numero = NumeroDe(GetItem(indice));
    if (GetItem(indice)->GetTipo() == NodoGrupo) {
        if (rol == Qt::DisplayRole)
            return GetDescripcionGrupoInstrucciones(EINGruposInstrucciones(numero));
        return rol == Qt::DecorationRole ? QVariant(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_carpeta))
                                         : QVariant();
    }
    const auto comando = EMIComandoInstruccion(numero);
    switch (rol) {
    case Qt::DisplayRole: return GetDescripcionComandoInstruccion(comando);
    case Qt::EditRole: return numero;
    case Qt::ToolTipRole:
    case Qt::AccessibleDescriptionRole: return GetImpedimentoComandoInstruccion(m_instruccion, comando);
    case Qt::TextAlignmentRole: return int(Qt::AlignLeft | Qt::AlignVCenter);
    case Qt::DecorationRole: {
        if (indice.column() != 0)
            return {};
        QString ruta;
        GetMimeSourceIcosComandoInstruccion(comando, ruta);
        return GetGestorRecursos()->GetIconoDeRuta(ruta);
    }
    default: return {};
    }
}

Qt::ItemFlags ZCComandosModel::flags(const QModelIndex& indice) const
{
    if (!indice.isValid())
        return Qt::NoItemFlags;
    const ZCTreeItem* nodo = GetItem(indice);
    if (nodo->GetTipo() == NodoComando) {
        const auto comando = EMIComandoInstruccion(NumeroDe(nodo));
        ZCIdentificadorRef tabla;
        // A command must pass both tests, the second against the data origin of the instruction.
        // Returning no flags makes the row neither enabled nor selectable, though it stays
        // visible.
        if (!GetPermiteComandoInstruccion(m_instruccion, comando) ||
            !AceptaOrigenComandoInstruccion(comando, m_instruccion->GetOrigen(tabla)))
            return Qt::NoItemFlags;
    }
    return ZCTreeModel::flags(indice);
}

#include "moc_ZCComandosModel.cpp"
