/*
 * Turns the flat list of a processor into a tree in which a record hangs below the longest code
 * that begins its own. Ordena reads and sorts the records and keeps them in m_fichas; Reinit then
 * builds the items from these, so it has to come second. The items hold just record numbers. For a
 * text, data looks up the record's position in the processor's list and asks ContenidoDeFichas for
 * it.
 */
#include "clientgui/lists/ZCArbolProModel.h"

#include "clientgui/runner/ContenidoDeFichas.h"
#include "clientgui/runner/FilaTecleada.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/TextosFormula.h"
#include "core/kinds/Arbol.h"
#include "core/kinds/TablaEstructura.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <algorithm>

// Positions of the formulas that Init hands to ContenidoDeFichas; both orders have to agree.
enum { contenidoCodigo, contenidoNombre };

// The number itself is stored in the pointer, which must not be dereferenced; GetDir turns it
// back.
static void* DatoDeDir(zdir dir) { return reinterpret_cast<void*>(quintptr(dir)); }

ZCArbolProModel::ZCArbolProModel(QObject* padre) : ZCTreeModel(padre), m_contenido(new ContenidoDeFichas(this))
{
    connect(m_contenido, &ContenidoDeFichas::leidas, this, &ZCArbolProModel::leidas);
}

void ZCArbolProModel::Init(ZCProcesadorListaClient* procesador)
{
    m_procesador = procesador;
    m_arbol = procesador->m_pMOMain;
    const ZCMapObjeto* codigo = GetCampoCodigo(procesador->GetTabla());
    const ZCMapObjeto* nombre = GetCampoNombre(procesador->GetTabla());
    m_titulosColumnas.clear();
    // The code column is optional, the name column is not. Without codes, column 0 holds the
    // names, as data also assumes.
    if (EsVerCampoCodigoArbol(m_arbol))
        m_titulosColumnas << (codigo ? codigo->GetNombre() : tr("Código"));
    m_titulosColumnas << (nombre ? nombre->GetNombre() : tr("Nombre"));
    m_contenido->Init(procesador, {ZCFormula(QStringLiteral("#ID")), ZCFormula(QStringLiteral("#NAME"))});
}

ZCTabladir ZCArbolProModel::Ordena(const ZCTabladir& lista)
{
    const ZCDisenoTabla& diseno = m_procesador->GetClientFicha()->GetRegistro()->GetDiseno();
    const int codigo = diseno.PosicionCampo(ZCIdentificadorPrimario("ID"));
    // Names are needed just for alphabetical order; -1 keeps the loop below from fetching them.
    const int nombre = EsOrdenAlfabeticoArbol(m_arbol) ? diseno.PosicionCampo(ZCIdentificadorPrimario("NAME")) : -1;
    // A tree needs all its codes: the user sees how it goes on, and cannot leave half of it.
    ZCProgressModalDialog progreso(tr("Leyendo %1 %2...").arg(lista.count()).arg(m_procesador->GetTabla()->GetNombre()),
                                   QString(), int(lista.count()), qobject_cast<QWidget*>(QObject::parent()));
    constexpr int alCabo = 1000; // ms
    progreso.setMinimumDuration(alCabo);
    // All are there, also when the server is not.
    QVector<Ficha> fichas;
    for (unsigned int i = 0; i < lista.count(); ++i)
        fichas.append({{}, {}, lista.at(i)});
    unsigned int leidas = 0;
    for (unsigned int i = 0; i < lista.count(); ++i) {
        Ficha& ficha = fichas[int(i)];
        if (i >= leidas) {
            progreso.setValue(int(i));
            // Takes the result as the position up to which reading ahead has come: after 200 at i
            // = 0, the next request and progress step wait until 200. The qMax guarantees at least
            // one step forward.
            leidas = qMax(i + 1, m_procesador->OptimizaLecturas(i));
        }
        // A record that cannot be read keeps an empty code: it sorts to the front and hangs at the
        // top, but is not lost.
        if (m_procesador->LeerFicha(ficha.dir)) {
            m_procesador->GetClientFicha()->GetCampo(codigo, ficha.codigo);
            if (nombre >= 0)
                m_procesador->GetClientFicha()->GetCampo(nombre, ficha.nombre);
        }
    }
    // Comparing as texts gives 1, 11, 12, 2, so each code stands before those that it begins,
    // which Reinit relies on. Equal codes keep the order they had in the list.
    std::stable_sort(fichas.begin(), fichas.end(), [](const Ficha& a, const Ficha& b) { return a.codigo < b.codigo; });
    ZCTabladir ordenada;
    for (const Ficha& ficha : qAsConst(fichas))
        ordenada.Add(ficha.dir);
    m_fichas = fichas;
    return ordenada;
}

QModelIndexList ZCArbolProModel::match(const QModelIndex& desde, int rol, const QVariant& valor, int cuantas,
                                       Qt::MatchFlags como) const
{
    // All have been read.
    return FilaTecleada(*this, nullptr, {}, ZCTreeModel::match(desde, rol, valor, cuantas, como), desde, rol, valor,
                        como);
}

void ZCArbolProModel::Reinit()
{
    // The records below each one, and last those of the top.
    QVector<QVector<int>> hijas(m_fichas.size() + 1);
    // The chain of records, as indices into m_fichas, under which the next one may hang, the
    // nearest last.
    QVector<int> camino;
    for (int i = 0; i < m_fichas.size(); ++i) {
        const QString& codigo = m_fichas.at(i).codigo;
        // Drops what does not begin the present code. With 1, 11, 12, 2: at 12 the 11 goes and 1
        // stays as parent; at 2 both go. The comparison of lengths makes equal codes siblings
        // instead of parent and child.
        while (!camino.isEmpty() && (m_fichas.at(camino.last()).codigo.size() >= codigo.size() ||
                                     !codigo.startsWith(m_fichas.at(camino.last()).codigo)))
            camino.removeLast();
        hijas[camino.isEmpty() ? m_fichas.size() : camino.last()].append(i);
        // Every text starts with the empty one, so a record without a code would become the parent
        // of those that follow.
        if (!codigo.isEmpty())
            camino.append(i);
    }
    // Sorts just within each group of siblings, so parents stay as they are. The keys are made
    // once for each record, not at each comparison; with equal keys the name decides, then the
    // order by code.
    if (EsOrdenAlfabeticoArbol(m_arbol)) {
        QVector<QPair<QString, QString>> orden;
        for (const Ficha& ficha : qAsConst(m_fichas))
            orden.append({ClaveDeOrden(ficha.nombre), ficha.nombre});
        for (QVector<int>& hermanas : hijas)
            std::stable_sort(hermanas.begin(), hermanas.end(),
                             [&orden](int a, int b) { return orden.at(a) < orden.at(b); });
    }
    beginResetModel();
    m_contenido->Recarga();
    m_raizArbol->ReinitRoot(nullptr);
    Cuelga(m_raizArbol, hijas, m_fichas.size());
    endResetModel();
}

void ZCArbolProModel::Cuelga(ZCTreeItem* item, const QVector<QVector<int>>& hijas, int de)
{
    // Marked as loaded since its children are hung here at once. The recursion goes as deep as the
    // codes are nested.
    item->SetCargado(true);
    for (int i : hijas.at(de))
        Cuelga(item->AddChild(DatoDeDir(m_fichas.at(i).dir), 0), hijas, i);
}

zdir ZCArbolProModel::GetDir(const QModelIndex& indice) const
{
    return indice.isValid() ? zdir(reinterpret_cast<quintptr>(GetItem(indice)->GetData())) : 0;
}

QModelIndex ZCArbolProModel::LocalizarDir(zdir dir) const
{
    // Zero would become a null pointer, which is what Reinit gives the root, so it is not searched
    // for.
    return dir ? GetIndex(m_raizArbol->FindData(DatoDeDir(dir))) : QModelIndex();
}

QVariant ZCArbolProModel::data(const QModelIndex& indice, int rol) const
{
    if (!indice.isValid() || !m_procesador)
        return {};
    if (rol == Qt::DecorationRole)
        return indice.column() == 0 && EsVerImagenesArbol(m_arbol)
                   ? QVariant(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_carpeta))
                   : QVariant();
    if (rol != Qt::DisplayRole)
        return {};
    const bool codigo = indice.column() == 0 && EsVerCampoCodigoArbol(m_arbol);
    // The contents are kept by position in the processor's list, which is not the row in the tree,
    // hence the way through the record number.
    return m_contenido->Get(m_procesador->GetTabladir().LocalizarDir(GetDir(indice)),
                            codigo ? contenidoCodigo : contenidoNombre);
}

#include "moc_ZCArbolProModel.cpp"
