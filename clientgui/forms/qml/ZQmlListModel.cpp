/*
 * Serves the record list of a processor to QML, and carries out on that processor what pages do to
 * the list. Init binds processor, roles and formulas, and until then the list is empty. A row is a
 * position in the processor's Tabladir, and its texts come from ContenidoDeFichas, which reports
 * the rows it has read. Changes to the whole list go through Cambia, which resets the model and
 * restores what views had marked, while one added or removed row is announced as such.
 * GetRegisterAt hands out a single record with a processor of its own, which works in the view's
 * transaction.
 */
#include "clientgui/forms/qml/ZQmlListModel.h"

#include "clientgui/runner/ContenidoDeFichas.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ZCMainSucursalRun.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/AuxModel.h"
#include "core/kinds/PVCListaQML.h"
#include "core/kinds/UserRole.h"
#include "core/script/ZRegister.h"
#include "core/store/ZCMapEstibador.h"

#include <QQuickItem>
#include <QQuickWidget>

enum : int { primerRolPropio = Qt::UserRole + 1 };

ZQmlListModel::ZQmlListModel(QObject* padre) : ZCModel(padre) { m_titulosColumnas << QString(); }

ZQmlListModel::~ZQmlListModel()
{
    // The record stands over the processor in m_deFicha, which as a member is destroyed only after
    // this body. The contents go before the processor that they were given.
    delete m_registro;
    delete m_contenido;
    LiberaProcesador(m_procesador);
}

void ZQmlListModel::Init(ZCProcesadorListaClient* procesador)
{
    beginResetModel();
    delete m_contenido;
    // The new processor is in place before the old one is released, so the member does not point
    // at a released one meanwhile.
    LiberaProcesador(std::exchange(m_procesador, procesador));
    m_objeto = procesador->m_pMOMain;
    m_roles = QAbstractItemModel::roleNames();
    const bool auxiliar = m_objeto->GetTipo() == moAuxModel;
    // The order matters, because data() finds a formula by its place: text first, picture second,
    // then the user roles in the order of their role numbers. The loop below raises the number and
    // appends the formula together to keep both in step.
    QVector<ZCFormula> formulas = {
        auxiliar ? GetFormulaContenidoAuxModel(m_objeto) : GetFormulaContenidoPVCListaQML(m_objeto),
        auxiliar ? GetFormulaUrlImagenAuxModel(m_objeto) : GetFormulaUrlImagenPVCListaQML(m_objeto)};
    int rol = primerRolPropio;
    for (const ZCMapObjeto* propio : GetSubObjetos(m_objeto, moUserRole)) {
        m_roles.insert(rol++, GetRoleNameUserRole(propio).toLatin1());
        formulas.append(GetFormulaUserRole(propio));
    }
    m_contenido = new ContenidoDeFichas(this, true);
    m_contenido->Init(procesador, formulas);
    // Texts may arrive after a view has asked for them, and this makes it ask again for those
    // rows.
    connect(m_contenido, &ContenidoDeFichas::leidas, this,
            [this](int primera, int ultima) { emit dataChanged(index(primera, 0), index(ultima, 0)); });
    endResetModel();
}

ZQmlListModel* ZQmlListModel::CreaAuxiliar(const ZCMapObjeto* objeto, ZCMainSucursalRun* sucursal, ZCPVControl* vista)
{
    const ZCMapObjeto* proceso = GetProcesoAuxModel(objeto);
    ZCIdentificadorRef tabla;
    // The process must end in a list of a table that exists. This is checked before anything is
    // allocated, so the null leaves nothing behind.
    if (!proceso || proceso->GetDestino(tabla) != odLista || !GetEstibador()->GetObjeto(moTabla, tabla))
        return nullptr;
    auto* procesador = new ZCProcesadorListaClient(sucursal, tabla);
    procesador->InitObjetoMain(objeto);
    procesador->m_pPlano = vista;
    auto* modelo = new ZQmlListModel(vista);
    modelo->Init(procesador);
    return modelo;
}

void ZQmlListModel::Carga(ZCProcesador& quien)
{
    // The process may run so long that the view is closed, and this model, its child, goes with
    // it. After the call no member may be touched until this has been checked.
    const QPointer<ZQmlListModel> vive(this);
    Puerta([&] {
        quien.EjecutarProceso(GetProcesoAuxModel(m_objeto), nullptr, nullptr);
        if (!vive)
            return;
        // The output is owned here and ends with this block, after its list has been handed to
        // SetTabladir. That enters Puerta a second time, through Cambia.
        const std::unique_ptr<ZCProcesador> salida = quien.TomaSalida();
        if (const auto* lista = qobject_cast<ZCProcesadorLista*>(salida.get()))
            SetTabladir(lista->GetTabladir());
    });
}

// Items

int ZQmlListModel::rowCount(const QModelIndex& padre) const
{
    return padre.isValid() || !m_procesador ? 0 : int(m_procesador->GetTabladir().count());
}

zdir ZQmlListModel::GetDir(const QModelIndex& indice) const
{
    // Before Init rowCount() is 0, so the null processor is not reached.
    return indice.isValid() && indice.row() < rowCount() ? m_procesador->GetTabladir().at(unsigned(indice.row())) : 0;
}

QVariant ZQmlListModel::data(const QModelIndex& indice, int rol) const
{
    if (!GetDir(indice) || indice.column())
        return {};
    // DisplayRole is 0 and DecorationRole is 1, just the places of their formulas, so the role
    // serves as the index.
    if (rol == Qt::DisplayRole || rol == Qt::DecorationRole)
        return m_contenido->Get(indice.row(), rol);
    const bool propio = rol >= primerRolPropio && m_roles.contains(rol);
    // The first user role is 257 and gives 2 + 257 - 257 = 2, the place after the two standard
    // formulas; 258 gives 3.
    return propio ? m_contenido->Get(indice.row(), 2 + rol - primerRolPropio) : QVariant();
}

// The list

QVector<ZQmlListModel::Mostrada> ZQmlListModel::GetMostradas()
{
    ZCPVControl* vista = GetVista();
    // Only a page in a QQuickWidget is searched. With another kind of widget the result is empty,
    // and no marks are restored after a change.
    const auto* pagina = qobject_cast<QQuickWidget*>(vista ? vista->GetWidgetMain() : nullptr);
    QVector<Mostrada> mostradas;
    QList<QQuickItem*> piezas;
    if (pagina && pagina->rootObject())
        piezas.append(pagina->rootObject());
    while (!piezas.isEmpty()) {
        QQuickItem* pieza = piezas.takeLast();
        piezas += pieza->childItems();
        const QVariant fila = pieza->property("currentIndex");
        // Whatever has a currentIndex and this object as its model counts as a view of the list,
        // so no type of item has to be known here.
        if (fila.isValid() && pieza->property("model").value<QObject*>() == this)
            mostradas.append({pieza, GetDir(index(fila.toInt(), 0)), pieza->property("contentY")});
    }
    return mostradas;
}

// Runs f on the processor, resets the model and marks the same records again. Views are noted by
// record number before f runs, since a row may hold another record afterwards: in the list 5, 8, 9
// with 8 marked in row 1, removing 5 moves 8 to row 0, and the view is set to 0.
template<class F>
void ZQmlListModel::Cambia(F f)
{
    if (!m_procesador)
        return;
    const QVector<Mostrada> mostradas = GetMostradas();
    // What takes long, and what may fail, comes before the reset: views see the list as it was or as it is.
    Puerta(f);
    ResetModel();
    for (const Mostrada& mostrada : mostradas) {
        const int fila = m_procesador->GetTabladir().LocalizarDir(mostrada.marcada);
        // The view may have been destroyed meanwhile, or its record may have left the list; then
        // there is nothing to restore.
        if (!mostrada.lista || fila < 0)
            continue;
        mostrada.lista->setProperty("currentIndex", fila);
        // Scrolling comes last, because a new currentIndex can itself move the view to that row.
        mostrada.lista->setProperty("contentY", mostrada.desde);
    }
    emit cambiada();
}

void ZQmlListModel::ResetModel()
{
    // The record given to pages may be out of date as well, so GetRegisterAt reads it again unless
    // the page has modified it.
    AnotaPorLeer();
    beginResetModel();
    if (m_contenido)
        m_contenido->Recarga();
    endResetModel();
}

void ZQmlListModel::SetTabladir(const ZCTabladir& lista)
{
    Cambia([&] {
        // The selection follows the record and not the row, so its number is taken before the old
        // list is replaced.
        const zdir elegida = m_procesador->GetDirSeleccionado();
        m_procesador->SetTabladir(lista);
        m_procesador->SetPosicion(lista.LocalizarDir(elegida));
    });
}
void ZQmlListModel::AddTabladir(const ZCTabladir& lista)
{
    Cambia([&] { m_procesador->Anadir(lista, false); });
}
void ZQmlListModel::RemoveTabladir(const ZCTabladir& lista)
{
    Cambia([&] { m_procesador->Quitar(lista); });
}
void ZQmlListModel::cruzarTabladir(const ZCTabladir& lista)
{
    Cambia([&] { m_procesador->Cruzar(lista); });
}
void ZQmlListModel::Clear()
{
    Cambia([&] { m_procesador->ClearTabladir(); });
}
void ZQmlListModel::SetItemAt(int nIndex, int nDir)
{
    // Checked before the cast to unsigned, which would turn -1 into a huge position. An index
    // outside the list changes nothing.
    if (nIndex >= 0 && nIndex < rowCount())
        Cambia([&] { m_procesador->SetDirAt(unsigned(nIndex), zdir(nDir)); });
}

int ZQmlListModel::AddDir(zdir n)
{
    // Number 0 stands for no record, and a record may be in the list only once; both are refused
    // before views are told of a new row.
    if (!m_procesador || !n || m_procesador->GetTabladir().LocalizarDir(n) >= 0)
        return -1;
    // Announces one row at the end, so views need no reset. With three rows that is row 3, which
    // relies on the processor appending.
    beginInsertRows({}, rowCount(), rowCount());
    const int posicion = m_procesador->AddDir(n);
    endInsertRows();
    emit cambiada();
    return posicion;
}

bool ZQmlListModel::RemoveAt(int posicion)
{
    if (posicion < 0 || posicion >= rowCount())
        return false;
    // Taken before the removal. With row 3 selected, removing row 1 selects row 2. Removing row 3
    // keeps position 3, where the next record now stands, or row 2 if it was the last. Removing
    // the only row leaves -1.
    const int actual = m_procesador->GetPosicion();
    beginRemoveRows({}, posicion, posicion);
    m_procesador->RemoveDirAt(unsigned(posicion), 1);
    // As pages do it: the same record stays marked, or the next one.
    m_procesador->SetPosicion(posicion < actual ? actual - 1 : qMin(actual, rowCount() - 1));
    endRemoveRows();
    emit cambiada();
    return true;
}

bool ZQmlListModel::Sort(QString szIDCampo, bool bInvertirLista, bool bProgressDialog)
{
    bool bien = false;
    // An empty field name answers false without a reset. Otherwise the model is reset even when
    // Ordenar answers false, but only a successful sort is reversed.
    if (!szIDCampo.isEmpty()) {
        Cambia([&] {
            bien = m_procesador->Ordenar(szIDCampo, bProgressDialog, GetVista());
            if (bien && bInvertirLista)
                m_procesador->InvertirOrden();
        });
    }
    return bien;
}

bool ZQmlListModel::SetFilter(QString szFormulaJS, bool bProgressDialog)
{
    bool bien = false;
    ZCFormula formula;
    formula.SetFormulaJavaScript(szFormulaJS);
    Cambia([&] { bien = m_procesador->Filtrar(formula, bProgressDialog, GetVista()); });
    return bien;
}

int ZQmlListModel::GetIndexSelect() { return m_procesador ? m_procesador->GetPosicion() : -1; }

void ZQmlListModel::SetIndexSelect(int nIndex)
{
    if (m_procesador)
        m_procesador->SetPosicion(nIndex);
}

int ZQmlListModel::GetItem(int nIndex) { return int(GetDir(index(nIndex, 0))); }

void ZQmlListModel::CreaRegistro()
{
    // Called by GetRegisterAt at the first request; later requests use the same processor and the
    // same record again.
    m_deFicha.reset(qobject_cast<ZCProcesadorFichaClient*>(m_procesador->CrearProcesadorFichaMismaTabla()));
    m_registro = new ZRegister(m_deFicha.get());
    // It is a run of its own, in the hands of the view's page.
    ZCPVControl* vista = GetVista();
    if (vista)
        m_llamadas =
            std::make_unique<LlamadasDeQml>(m_deFicha->GetProcesadorPrincipal()->m_excepcionScript,
                                            vista->GetProcesadorActivo()->GetProcesadorPrincipal()->m_excepcionScript);
    // One that the server had lost and the view has found again has another number than the record knows.
    connect(m_procesador->GetSucursal()->GetRaiz(), &ZCMainSucursalRun::transaccionDeshecha, this,
            [this, vista = QPointer<ZCPVControl>(vista)](unsigned int trn) {
                // Either number counts: if the record was last asked for in transaction 7 and the
                // view is now in 9, the undoing of 7 or 9 sets the mark. It stays set until
                // GetRegisterAt takes it.
                m_deshecha |= trn == m_transaccion || (vista && vista->GetTransaccionEnCurso() == trn);
            });
}

// Answers whether the shared record now holds dir. One that it holds already goes through
// CierraLeida if a lock is wanted or EstaCerrada is true for this transaction. Otherwise it is
// handed out as it is or read again.
bool ZQmlListModel::LeeEnRegistro(zdir dir, bool bloquea)
{
    ZCClientFicha& ficha = *m_deFicha->GetClientFicha();
    const bool esta = ficha.GetDir() == dir;
    if (esta && (bloquea || ficha.EstaCerrada(m_transaccion)))
        return LeeSiEstaLibre([&] { return ficha.CierraLeida(m_transaccion); });
    // What the page has modified is kept even when a new reading is due, since that would
    // overwrite it. The mark then stays set for a later call.
    if (esta && (!m_porLeer || m_registro->isModified()))
        return true;
    m_porLeer = false;
    return bloquea ? LeeSiEstaLibre([&] { return ficha.LockLeer(dir, m_transaccion); }) : ficha.Leer(dir);
}

// The transaction must be known and lent before anything is read, and the outcome is left in the
// record as its error. A row outside the list therefore still gives the object, with
// ErrorIndexOutOfRange; null is returned only before Init.
QObject* ZQmlListModel::GetRegisterAt(int nIndex, bool bLocked)
{
    if (!m_procesador)
        return nullptr;
    if (!m_registro)
        CreaRegistro();
    ZCClientFicha* ficha = m_deFicha->GetClientFicha();
    // An auxiliary model works in the transaction of its view.
    ZCPVControl* vista = GetVista();
    m_transaccion = (vista ? vista->GetProcesadorActivo() : m_procesador)->GetProcesadorPrincipal()->m_nTransaccion;
    // Repeated at each request, because the view may have begun or ended a transaction since the
    // last one.
    PrestaTransaccion(*m_deFicha, m_transaccion);
    const zdir dir = GetDir(index(nIndex, 0));
    // The exchange takes the mark, so one undoing forces one fresh start. A record whose last
    // request failed is not kept either.
    const bool deNuevo = std::exchange(m_deshecha, false) || !m_registro->isOK();
    // Without a transaction nothing can be locked, and what has been read is handed out as it is.
    const bool bloquea = bLocked && (m_transaccion || ficha->GetDir() != dir);
    ZRegister::RegError error = dir ? ZRegister::ErrorNone : ZRegister::ErrorIndexOutOfRange;
    if (deNuevo || !dir) {
        ficha->Init();
        m_registro->OlvidaIlegibles();
    }
    bool leida = false;
    if (dir)
        Puerta([&] { leida = LeeEnRegistro(dir, bloquea); });
    if (dir && !leida) {
        // The code is fetched before Init empties the record. Only a lock refused within a
        // transaction is noted for scripts; a plain reading that fails shows just in the record's
        // error.
        const quint16 codigo = ficha->GetRegistro()->GetError();
        if (bloquea && m_transaccion && !ZCTransaccionException(codigo).EstaDeshecha()) // which has been told
            LlamadasDeQml::Anota(m_deFicha->GetProcesadorPrincipal()->m_excepcionScript, {*ficha, dir, codigo});
        ficha->Init();
        error = bLocked ? ZRegister::ErrorReadLocking : ZRegister::ErrorRead;
    }
    m_registro->SetError(error);
    return m_registro;
}

// Processes

ZCPVControl* ZQmlListModel::GetVista() const { return GetVistaDelProcesador(m_procesador); }

bool ZQmlListModel::RunProcess(QString szIDProceso)
{
    ZCIdentificadorRef id;
    id.SetID(szIDProceso);
    return runProcess(GetEstibador()->GetObjeto(moProceso, id), szIDProceso);
}

bool ZQmlListModel::runProcess(QString szIdRefProceso)
{
    return runProcess(GetEstibador()->GetObjeto(moProceso, szIdRefProceso), szIdRefProceso);
}

bool ZQmlListModel::EjecutaEnLista(const ZCMapObjeto* proceso, QString& error)
{
    // The origin of the process decides what it works on: nothing, a duplicate of this list, or
    // the selected record read into a processor of its own. A process with an origin must have the
    // table of this list.
    ZCIdentificadorRef tabla;
    const EMIOrigenDeDatos origen = proceso->GetOrigen(tabla);
    std::unique_ptr<ZCProcesador> procesador;
    if (origen == odNinguno) {
        procesador = std::make_unique<ZCProcesadorSinOrigenClient>(m_procesador->GetSucursal(), proceso);
    } else if (!m_procesador->EsTuTablaOrigen(tabla)) {
        error = tr("La tabla origen del proceso no es la actual");
    } else if (origen == odLista) {
        procesador.reset(m_procesador->DuplicarProcesador());
    } else if (const zdir dir = m_procesador->GetDirSeleccionado()) {
        procesador.reset(m_procesador->CrearProcesadorFichaMismaTabla());
        if (!procesador->GetFicha()->Leer(dir)) {
            error = tr("No se ha podido leer la ficha seleccionada");
            return false;
        }
    } else {
        error = tr("No hay ficha seleccionada");
    }
    // The branches that only set an error leave the pointer null and end here. A failed reading
    // has returned above, since its processor does exist.
    if (!procesador)
        return false;
    procesador->InitObjetoMain(proceso);
    ZCPVControl* vista = GetVista();
    return vista ? EjecutaEnVista(*vista, *procesador, proceso)
                 : procesador->EjecutarProceso(proceso, nullptr, nullptr);
}

bool ZQmlListModel::runProcess(const ZCMapObjeto* proceso, const QString& id)
{
    QString error;
    bool bien = false;
    if (!proceso || !m_procesador)
        error = tr("Proceso inexistente");
    else
        Puerta([&] { bien = EjecutaEnLista(proceso, error); });
    // Only reasons for not starting a process are told here. One that ran and answered false
    // leaves the text empty, so no message is sent.
    if (!bien && !error.isEmpty())
        GetGestorMensajes()->Send(tr("%1.\nProceso %2 no ejecutado").arg(error, proceso ? proceso->GetNombre() : id));
    return bien;
}

#include "moc_ZQmlListModel.cpp"
