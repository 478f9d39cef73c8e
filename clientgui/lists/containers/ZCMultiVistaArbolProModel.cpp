/*
 * Builds a tree out of record lists, one list processor per level, and fills branches as they are
 * opened. Init sets up the levels and has to come first; Reinit then hangs up the first level from
 * the caller's list. Carga runs the process of a record's level and merges its result into the
 * rows already there, while Busca opens masters from the top down until a record turns up. Items
 * carry just a record number, so data finds the text through the list of the level, which must
 * hold each record before its row appears.
 */
#include "clientgui/lists/containers/ZCMultiVistaArbolProModel.h"

#include "clientgui/runner/ContenidoDeFichas.h"
#include "clientgui/runner/FilaTecleada.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Comun.h"
#include "core/kinds/MultiVista.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Lectura.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QWidget>

// The number itself is stored in the pointer, which is never followed. GetDir turns it back, and 0
// stands for no record.
static void* DatoDeFicha(zdir dir) { return reinterpret_cast<void*>(quintptr(dir)); }

/// The name of a record. Tables without names are known by what their grid shows first.
static QVector<ZCFormula> GetFormulasDeNombre(const ZCProcesadorListaClient& procesador)
{
    const ZCDisenoTabla& diseno = procesador.GetClientFicha()->GetRegistro()->GetDiseno();
    if (diseno.PosicionCampo(ZCIdentificadorPrimario("NAME")) >= 0)
        return {ZCFormula(QStringLiteral("#NAME"))};
    // Takes the first two columns whose body is not empty: with bodies A, empty, B and C the text
    // is made of A and B. Without such a column, or without a grid, the number of the record has
    // to do.
    constexpr int cuantas = 2;
    QVector<ZCFormula> formulas;
    if (procesador.m_pMOMain && procesador.m_pMOMain->GetTipo() == moRejilla)
        for (const ZCMapObjeto* columna : GetSubObjetos(procesador.m_pMOMain, moColumna))
            if (formulas.size() < cuantas && !GetContenidoCuerpoColumna(columna).isEmpty())
                formulas.append(GetContenidoCuerpoColumna(columna));
    return formulas.isEmpty() ? QVector<ZCFormula>{ZCFormula(QStringLiteral("#ID"))} : formulas;
}

ZCMultiVistaArbolProModel::ZCMultiVistaArbolProModel(QWidget* vista) : ZCTreeModel(vista), m_vista(vista)
{
    m_titulosColumnas << tr("Nombre");
}

// The contents are children of this model and would otherwise die in the base destructor, after
// m_niveles has already destroyed the processors it owns.
ZCMultiVistaArbolProModel::~ZCMultiVistaArbolProModel()
{
    // They read through the processors.
    for (Nivel& nivel : m_niveles)
        delete nivel.contenido;
}

void ZCMultiVistaArbolProModel::Init(ZCProcesadorListaClient* procesador)
{
    m_objeto = procesador->m_pMOMain;
    QList<ZCIdentificadorTotal> objetos;
    GetIdObjetosMultiVista(m_objeto, objetos);
    AddNivel(procesador);
    for (int i = 1; i < objetos.size(); ++i) {
        const ZCMapObjeto* objeto = objetos.at(i).GetMapObjeto();
        if (!objeto)
            continue;
        ZCIdentificadorRef tabla;
        ZCProcesadorLista* suyo =
            objeto->GetOrigen(tabla) == odLista ? procesador->CrearProcesadorLista(tabla) : nullptr;
        // Has to come before AddNivel, which reads the main object to choose the formulas.
        if (suyo)
            suyo->InitObjetoMain(objeto);
        // A level without a list is added too, with a null processor, so that it keeps its number.
        // GetProcesador returns null for it and nothing hangs there.
        AddNivel(static_cast<ZCProcesadorListaClient*>(suyo));
        m_niveles.back().propio.reset(static_cast<ZCProcesadorListaClient*>(suyo));
    }
    Reinit();
}

void ZCMultiVistaArbolProModel::AddNivel(ZCProcesadorListaClient* procesador)
{
    Nivel nivel;
    nivel.procesador = procesador;
    if (procesador) {
        const QVector<ZCFormula> formulas = GetFormulasDeNombre(*procesador);
        nivel.formulas = formulas.size();
        nivel.contenido = new ContenidoDeFichas(this);
        nivel.contenido->Init(procesador, formulas);
        connect(nivel.contenido, &ContenidoDeFichas::leidas, this, &ZCMultiVistaArbolProModel::leidas);
    }
    m_niveles.push_back(std::move(nivel));
}

// Has the texts read again but leaves the rows as they are, so open branches stay open.
void ZCMultiVistaArbolProModel::Refresca()
{
    for (const Nivel& nivel : m_niveles)
        if (nivel.contenido)
            nivel.contenido->Recarga();
    emit leidas();
}

void ZCMultiVistaArbolProModel::Reinit()
{
    beginResetModel();
    // The marks are addresses of items that are about to go. They have to be dropped with them, or
    // a new item at the same address would pass as loaded.
    m_cargados.clear();
    for (const Nivel& nivel : m_niveles) {
        if (nivel.contenido)
            nivel.contenido->Recarga();
        // The first level has no processor of its own: its list is the caller's and is the source
        // of the rows below, so it must not be emptied here.
        if (nivel.propio)
            nivel.propio->ClearTabladir();
    }
    m_raizArbol->ReinitRoot(nullptr);
    m_raizArbol->SetCargado(true);
    const ZCTabladir& lista = m_niveles.front().procesador->GetTabladir();
    for (unsigned int i = 0; i < lista.count(); ++i)
        Cuelga(m_raizArbol, int(i), lista.at(i), 0);
    endResetModel();
}

// The caller announces the change, with beginInsertRows or a model reset around it.
ZCTreeItem* ZCMultiVistaArbolProModel::Cuelga(ZCTreeItem* padre, int fila, zdir dir, int nivel)
{
    ZCTreeItem* item = padre->InsertChild(fila, DatoDeFicha(dir), nivel);
    item->SetCargado(true);
    return item;
}

// Reads the record afresh into a processor of its own, runs the process of its level on it and
// returns the list that comes out. No process, no list, a record of number 0, one that can't be
// read, or an output that is not a list all give an empty result.
ZCTabladir ZCMultiVistaArbolProModel::GetFichasDebajo(int nivel, zdir dir)
{
    const ZCMapObjeto* proceso = GetEstibador()->GetObjeto(moProceso, GetIdProcesoMultiVista(m_objeto, nivel));
    ZCProcesadorListaClient* fuente = GetProcesador(nivel);
    if (!proceso || !fuente || !dir)
        return {};
    const std::unique_ptr<ZCProcesadorFicha> ficha(fuente->CrearProcesadorFichaMismaTabla());
    if (!ficha->GetFicha()->Leer(dir))
        return {};
    ficha->InitObjetoMain(proceso);
    bool ok = false;
    const std::unique_ptr<ZCProcesador> salida(EjecutarObjeto(proceso, ficha.get(), ok, m_vista));
    const auto* lista = qobject_cast<const ZCProcesadorLista*>(salida.get());
    return lista ? lista->GetTabladir() : ZCTabladir();
}

void ZCMultiVistaArbolProModel::Carga(const QModelIndex& indice)
{
    const int nivel = GetNivel(indice) + 1;
    const ZCTreeItem* item = GetItem(indice);
    if (!indice.isValid() || m_cargados.contains(item) || !GetProcesador(nivel))
        return;
    // Marked before the process runs, so that a call for the same branch in the meantime returns
    // above. After the process neither the model nor the row can be taken for granted, hence the
    // guarded pointer and the persistent index; `item` is not used again.
    m_cargados.insert(item);
    const QPointer<ZCMultiVistaArbolProModel> vive(this);
    const QPersistentModelIndex sigue(indice);
    ZCTabladir fichas;
    const Lectura lectura;
    Puerta([&] { fichas = GetFichasDebajo(nivel - 1, GetDir(indice)); });
    if (!vive || !sigue.isValid())
        return;
    if (!lectura.Completa()) {
        m_cargados.remove(GetItem(sigue)); // who opens it again, looks again
        return;
    }
    // The list of the level gets the records before the rows are inserted, because data looks them
    // up there as soon as a view asks.
    m_niveles[size_t(nivel)].procesador->Anadir(fichas, false);
    // What was there already stays open. Without anything below it the branch has no mark any more.
    for (int i = rowCount(sigue); i-- > 0;)
        if (!fichas.Contiene(GetDir(index(i, 0, sigue))))
            Quita(index(i, 0, sigue));
    // Quita takes the mark away when the last child goes, so it is set again.
    m_cargados.insert(GetItem(sigue));
    // Before each round, the rows above i already match the result. If the record in row i comes
    // later in the result, those before it are inserted in front; if it doesn't come, or there is
    // no such row, the rest is inserted. With rows A, C and result A, B, C, D, row 0 matches, B
    // goes in at 1, C is skipped and D goes in at 3.
    const int numero = int(fichas.count());
    for (int i = 0; i < numero; ++i) {
        const zdir esta = GetDir(index(i, 0, sigue));
        int hasta = i;
        while (hasta < numero && fichas.at(unsigned(hasta)) != esta)
            ++hasta;
        if (hasta == i)
            continue;
        beginInsertRows(sigue, i, hasta - 1);
        for (; i < hasta; ++i)
            Cuelga(GetItem(sigue), i, fichas.at(unsigned(i)), nivel);
        endInsertRows();
    }
    // With rows C, A and result A, C, a new A goes in above C, and the old A is left over at the
    // end. What was open below it is lost.
    while (rowCount(sigue) > numero) // another order
        Quita(index(numero, 0, sigue));
    emit leidas();
}

QModelIndex ZCMultiVistaArbolProModel::AddDir(const QModelIndex& padre, zdir dir)
{
    const int nivel = GetNivel(padre) + 1;
    ZCTreeItem* item = GetItem(padre);
    if (!GetProcesador(nivel))
        return {};
    // First into the list, as data needs it there. The next Carga of this branch removes the row
    // again if the process does not return the record.
    GetProcesador(nivel)->AddDir(dir);
    beginInsertRows(padre, item->GetNumChilds(), item->GetNumChilds());
    const ZCTreeItem* nuevo = Cuelga(item, item->GetNumChilds(), dir, nivel);
    endInsertRows();
    return GetIndex(nuevo);
}

// Takes away the row and forgets the marks of the whole branch. The record stays in the list of
// its level, since it may also hang below another master.
void ZCMultiVistaArbolProModel::Quita(const QModelIndex& indice)
{
    if (!indice.isValid())
        return;
    beginRemoveRows(indice.parent(), indice.row(), indice.row());
    ZCTreeItem* padre = GetItem(indice.parent());
    const std::function<void(const ZCTreeItem*)> olvida = [&](const ZCTreeItem* item) {
        m_cargados.remove(item); // its address may come back
        for (const ZCTreeItem* hijo : item->GetChilds())
            olvida(hijo);
    };
    olvida(GetItem(indice));
    padre->DeleteChild(indice.row());
    // An emptied branch counts as not loaded, so hasChildren offers it for opening again.
    if (!padre->GetNumChilds())
        m_cargados.remove(padre);
    endRemoveRows();
}

zdir ZCMultiVistaArbolProModel::GetDir(const QModelIndex& indice) const
{
    return indice.isValid() ? zdir(reinterpret_cast<quintptr>(GetItem(indice)->GetData())) : 0;
}

// The -1 lets callers add 1 to get the level of the children: below no record that is 0, the first
// level.
int ZCMultiVistaArbolProModel::GetNivel(const QModelIndex& indice) const
{
    return indice.isValid() ? GetItem(indice)->GetTipo() : -1;
}

ZCProcesadorListaClient* ZCMultiVistaArbolProModel::GetProcesador(int nivel) const
{
    return nivel >= 0 && size_t(nivel) < m_niveles.size() ? m_niveles[size_t(nivel)].procesador : nullptr;
}

QModelIndex ZCMultiVistaArbolProModel::LocalizarDir(zdir dir) const
{
    return dir ? GetIndex(m_raizArbol->FindData(DatoDeFicha(dir), 0)) : QModelIndex();
}

// Looks at the rows that exist, and if the record is missing, finds its masters through the fields
// that link to the table of the level above. Each master is located by the same method and then
// opened. A record of level 2 thus leads to its master on level 1 and from there to level 0, where
// the recursion ends as there is no level -1. The result is invalid if no process returns the
// record.
QModelIndex ZCMultiVistaArbolProModel::Busca(int nivel, zdir dir)
{
    const auto esta = [&] { return dir ? GetIndex(m_raizArbol->FindData(DatoDeFicha(dir), nivel)) : QModelIndex(); };
    if (esta().isValid() || !dir || !GetProcesador(nivel) || !GetProcesador(nivel - 1))
        return esta();
    QVector<zdir> maestros;
    Puerta([&] {
        const std::unique_ptr<ZCProcesadorFicha> suyo(GetProcesador(nivel)->CrearProcesadorFichaMismaTabla());
        ZCFicha& ficha = *suyo->GetFicha();
        if (!ficha.Leer(dir))
            return;
        const ZCDisenoTabla& diseno = ficha.GetRegistro()->GetDiseno();
        for (int i = 0; i < diseno.NumeroCampos(); ++i)
            if (diseno.GetCampo(i).tablaEnlazada == GetProcesador(nivel - 1)->GetTabla()->GetFullID())
                if (const ZCFicha* maestro = ficha.TicarMaestro(diseno.GetCampo(i).id))
                    maestros.append(maestro->GetRegistro()->GetDir());
    });
    const QPointer<ZCMultiVistaArbolProModel> vive(this);
    // Once the record has turned up, the remaining masters give an invalid index, on which Carga
    // does nothing. Opening one runs a process, so the model is checked each time.
    for (const zdir maestro : qAsConst(maestros)) {
        const QModelIndex padre = vive && !esta().isValid() ? Busca(nivel - 1, maestro) : QModelIndex();
        if (vive)
            Carga(padre);
    }
    return vive ? esta() : QModelIndex();
}

int ZCMultiVistaArbolProModel::rowCount(const QModelIndex& padre) const
{
    return padre.column() > 0 ? 0 : GetItem(padre)->GetNumChilds();
}

bool ZCMultiVistaArbolProModel::hasChildren(const QModelIndex& padre) const
{
    // A branch not opened yet shows a mark if the next level has a list, though it may turn out
    // empty.
    return rowCount(padre) > 0 ||
           (padre.isValid() && !m_cargados.contains(GetItem(padre)) && GetProcesador(GetNivel(padre) + 1));
}

QVariant ZCMultiVistaArbolProModel::data(const QModelIndex& indice, int rol) const
{
    const int nivel = GetNivel(indice);
    if (nivel < 0 || indice.column() > 0 || !GetProcesador(nivel))
        return {};
    if (rol == Qt::DecorationRole)
        return GetGestorRecursos()->GetIcono(nivel == 0 ? moTabla : nivel == 1 ? moIndice : moHistorico);
    if (rol != Qt::DisplayRole)
        return {};
    const Nivel& suyo = m_niveles[size_t(nivel)];
    const int posicion = suyo.procesador->GetTabladir().LocalizarDir(GetDir(indice));
    QStringList partes;
    for (int i = 0; i < suyo.formulas; ++i)
        partes.append(suyo.contenido->Get(posicion, i).toString());
    // Empty parts go, so that no separator is left dangling when one of two columns has no text.
    partes.removeAll(QString());
    return partes.join(QStringLiteral(" · "));
}

QModelIndexList ZCMultiVistaArbolProModel::match(const QModelIndex& desde, int rol, const QVariant& valor, int cuantas,
                                                 Qt::MatchFlags como) const
{
    return FilaTecleada(*this, nullptr, {}, ZCTreeModel::match(desde, rol, valor, cuantas, como), desde, rol, valor,
                        como);
}

#include "moc_ZCMultiVistaArbolProModel.cpp"
