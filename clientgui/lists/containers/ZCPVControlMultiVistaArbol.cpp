/*
 * Shows a list and, below each record, what a process makes of it, as the levels of one tree. The
 * model loads a branch when it is needed, and the level of a row picks the processor with which
 * its record is read and its form opened. Indexes do not outlive a reset, so open branches and the
 * highlighted record are remembered as ways, the records from the first level down, and sought
 * again afterwards. New and changed records go through a dialog, after which the list or the model
 * is brought up to date.
 */
#include "clientgui/lists/containers/ZCPVControlMultiVistaArbol.h"

#include "basegui/models/ZCDragTreeView.h"
#include "clientgui/lists/ListaFormularios.h"
#include "clientgui/lists/containers/ZCMultiVistaArbolProModel.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/script/ClasesVista.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/MultiVista.h"
#include "core/kinds/Rejilla.h"

#include <QShortcut>

#include <functional>

static const RegistraClaseVista<ZCPVControlMultiVistaArbol> claseMultiVistaArbol("ZTreeMultiTableListDataView");

ZCPVControlMultiVistaArbol::ZCPVControlMultiVistaArbol(QWidget* padre)
    : ZCPVControlRamas(DataViewMultiViewTree, padre), m_modelo(new ZCMultiVistaArbolProModel(m_arbol))
{
}

bool ZCPVControlMultiVistaArbol::CreaVista()
{
    m_modelo->Init(GetLista());
    m_arbol->setModel(m_modelo);
    connect(m_modelo, &ZCMultiVistaArbolProModel::leidas, m_arbol->viewport(), QOverload<>::of(&QWidget::update));
    // From the event loop: a process may ask something, and the tree is being laid out.
    connect(m_arbol, &QTreeView::expanded, this, [this](const QModelIndex& indice) {
        // The row may have gone by the time the queued call runs. The persistent index is invalid
        // then, and nothing is loaded.
        const QPersistentModelIndex sigue(indice);
        QMetaObject::invokeMethod(
            this,
            [this, sigue] {
                if (sigue.isValid())
                    m_modelo->Carga(sigue);
            },
            Qt::QueuedConnection);
    });
    connect(m_arbol, &QTreeView::collapsed, m_modelo, &ZCMultiVistaArbolProModel::Cierra);
    ConectaArbol(false);
    // Both work only while the tree or something in it has the keyboard. Ins adds beside the
    // highlighted record, Ctrl+Ins below it. The key names go through tr, so a translation may set
    // others.
    auto* hermana = new QShortcut(QKeySequence(tr("Ins")), m_arbol, nullptr, nullptr, Qt::WidgetWithChildrenShortcut);
    auto* hija = new QShortcut(QKeySequence(tr("Ctrl+Ins")), m_arbol, nullptr, nullptr, Qt::WidgetWithChildrenShortcut);
    connect(hermana, &QShortcut::activated, this, [this] { DoFormularioAlta(false); });
    connect(hija, &QShortcut::activated, this, [this] { DoFormularioAlta(true); });
    return true;
}

// Notes the way to every open row, resets the model and opens them again. A parent is noted before
// its children, so it is open again by the time their turn comes.
void ZCPVControlMultiVistaArbol::ResetModel()
{
    // Each with the way to it: a record may stand below several others.
    QList<QVector<zdir>> abiertas;
    const std::function<void(const QModelIndex&, const QVector<zdir>&)> mira = [&](const QModelIndex& padre,
                                                                                   const QVector<zdir>& camino) {
        for (int i = 0; i < m_modelo->rowCount(padre); ++i) {
            const QModelIndex indice = m_modelo->index(i, 0, padre);
            // What is open below a closed row is not looked for, and is forgotten with the reset.
            if (!m_arbol->isExpanded(indice))
                continue;
            const QVector<zdir> suyo = camino + QVector<zdir>{m_modelo->GetDir(indice)};
            abiertas.append(suyo);
            mira(indice, suyo);
        }
    };
    mira({}, {});
    m_modelo->Reinit();
    for (const QVector<zdir>& camino : qAsConst(abiertas)) {
        // Invalid if a record on the way has gone; that branch is then left out. Loading may
        // change the rows as well, hence the persistent index and the test after it.
        const QPersistentModelIndex indice(Sigue(camino));
        m_modelo->Carga(indice);
        if (indice.isValid())
            m_arbol->expand(indice);
    }
}

// The way is taken before the base class gets the new list, for the old index means nothing
// afterwards. If the way no longer leads anywhere, the current row stays as the base class left
// it.
void ZCPVControlMultiVistaArbol::Renueva(const ZCTabladir& lista)
{
    const QVector<zdir> camino = GetCamino(m_arbol->currentIndex());
    ZCPVControlRamas::Renueva(lista);
    const QModelIndex suya = Sigue(camino);
    const bool sigue = m_arbol->hasAutoScroll();
    // Setting the current row would otherwise scroll the tree to it.
    m_arbol->setAutoScroll(false);
    if (suya.isValid())
        m_arbol->setCurrentIndex(suya);
    m_arbol->setAutoScroll(sigue);
}

QVector<zdir> ZCPVControlMultiVistaArbol::GetCamino(QModelIndex indice) const
{
    QVector<zdir> camino;
    for (; indice.isValid(); indice = indice.parent())
        camino.prepend(m_modelo->GetDir(indice));
    return camino;
}

// Loads and searches level by level: for {7, 31} it loads the first level, finds 7, loads what is
// below 7 and looks for 31 there. An empty way gives an invalid index, just as a record that is
// not found does.
QModelIndex ZCPVControlMultiVistaArbol::Sigue(const QVector<zdir>& camino)
{
    QPersistentModelIndex indice;
    for (const zdir dir : camino) {
        m_modelo->Carga(indice);
        int i = 0;
        // Without a match i ends at rowCount, where there is no row, and the index made from it is
        // invalid.
        while (i < m_modelo->rowCount(indice) && m_modelo->GetDir(m_modelo->index(i, 0, indice)) != dir)
            ++i;
        indice = m_modelo->index(i, 0, indice);
        if (!indice.isValid())
            return {};
    }
    return indice;
}

void ZCPVControlMultiVistaArbol::Refrescar()
{
    // What is open stays open.
    m_modelo->Refresca();
}

// Climbs to the first level, since only its records are in the list. Any line of any invoice of
// the third customer gives 2.
unsigned int ZCPVControlMultiVistaArbol::GetPundir(const QModelIndex& indice) const
{
    QModelIndex primera = indice;
    while (primera.parent().isValid())
        primera = primera.parent();
    return primera.isValid() ? unsigned(GetLista()->GetTabladir().LocalizarDir(m_modelo->GetDir(primera))) : sinPundir;
}

// Goes by the record, not by the row number, and reaches first-level rows only. The position has
// to be within the list.
QModelIndex ZCPVControlMultiVistaArbol::GetIndice(int posicion) const
{
    return m_modelo->LocalizarDir(GetLista()->GetTabladir().at(unsigned(posicion)));
}

ZCFicha* ZCPVControlMultiVistaArbol::GetFichaAtPoint(const QPoint& punto)
{
    const QModelIndex indice = m_arbol->indexAt(m_arbol->viewport()->mapFrom(this, punto));
    ZCProcesadorListaClient* procesador = m_modelo->GetProcesador(m_modelo->GetNivel(indice));
    bool leida = false;
    Puerta([&] { leida = procesador && procesador->LeerFicha(m_modelo->GetDir(indice)); });
    return leida ? procesador->GetClientFicha() : nullptr;
}

// Records of each level, with the forms of its grid

static const ZCMapObjeto* GetRejillaDeNivel(const ZCProcesadorListaClient* procesador)
{
    const ZCMapObjeto* objeto = procesador ? procesador->m_pMOMain : nullptr;
    return objeto && objeto->GetTipo() == moRejilla ? objeto : nullptr;
}

/// The main object of the first level's processor is the multi-view.
static const ZCMapObjeto* GetRejilla(const ZCMultiVistaArbolProModel& modelo, int nivel)
{
    const ZCProcesadorListaClient* procesador = modelo.GetProcesador(nivel);
    if (nivel || !procesador)
        return GetRejillaDeNivel(procesador);
    // So the grid of the first level is that of entry 0 of the multi-view, while deeper processors
    // have theirs as main object.
    const ZCMapObjeto* objeto = GetIdObjetoMultiVista(procesador->m_pMOMain, 0).GetMapObjeto();
    return objeto && objeto->GetTipo() == moRejilla ? objeto : nullptr;
}

// Opens forms for new records until no other is asked for; true if at least one was stored. The
// signal goes out even when no form follows.
bool ZCPVControlMultiVistaArbol::DoFormularioAlta(bool hija)
{
    emit doInsert();
    if (EsHijoMultiVista())
        return false;
    const QModelIndex actual = m_arbol->currentIndex();
    // On an invoice, level 1, a sister gets the customer as parent and level 1, a daughter gets
    // the invoice and level 2. Without a highlighted row both are of the first level.
    const QPersistentModelIndex padre(hija ? actual : actual.parent());
    const bool primera = !padre.isValid();
    const int nivel = m_modelo->GetNivel(padre) + 1;
    const ZCMapObjeto* rejilla = GetRejilla(*m_modelo, nivel);
    const ZCMapObjeto* formulario = rejilla ? GetFormularioAltaRejilla(rejilla).GetMapObjeto() : nullptr;
    if (!formulario)
        return false;
    // The records already below the parent are loaded before a new one is added to them.
    if (!primera)
        m_modelo->Carga(padre);
    bool alguna = false;
    for (bool otra = true; otra;) {
        const std::unique_ptr<ZCProcesadorFichaClient> procesador(
            static_cast<ZCProcesadorFichaClient*>(m_modelo->GetProcesador(nivel)->CrearProcesadorFichaMismaTabla()));
        procesador->InitObjetoMain(formulario);
        const bool preparada = Puerta([&] {
            procesador->GetClientFicha()->InitContenidos();
            if (primera)
                return;
            const std::unique_ptr<ZCProcesadorFicha> maestro(
                m_modelo->GetProcesador(nivel - 1)->CrearProcesadorFichaMismaTabla());
            ZCClientFicha& nueva = *procesador->GetClientFicha();
            // The process that leads from the parent's level to this one: for an invoice, level 1,
            // it is number 0. The new record is linked through the list of that process, and only
            // where this fails is the parent induced as its master.
            const ZCIdentificadorTotal proceso(moProceso, GetIdProcesoMultiVista(GetObjetoMain(), nivel - 1));
            if (maestro->GetFicha()->Leer(m_modelo->GetDir(padre)) &&
                !EnlazaPorLista(nueva, *maestro->GetFicha(), {proceso}))
                nueva.InducirMaestro(maestro->GetFicha());
        });
        const FormularioHecho hecho = preparada ? AbreFichaEnDialogo(*this, *procesador) : FormularioHecho();
        otra = hecho.otra;
        // Goes on to the loop condition, so another form may still open after one that was not
        // stored.
        if (hecho.resultado != FormularioHecho::Guardada || !hecho.ficha)
            continue;
        alguna = true;
        if (primera) {
            // A first-level record belongs to the list; a deeper one is known to the model alone,
            // which is why the change is signalled by hand below. If the parent has gone while the
            // form was open, the record is stored but not shown.
            AddDir(hecho.ficha);
        } else if (padre.isValid()) {
            const QModelIndex nueva = m_modelo->AddDir(padre, hecho.ficha);
            m_arbol->setCurrentIndex(nueva);
            m_arbol->scrollTo(nueva);
            emit tabladirChanged();
        }
    }
    return alguna;
}

bool ZCPVControlMultiVistaArbol::onFormularioModificacion()
{
    const QPersistentModelIndex actual(m_arbol->currentIndex());
    const zdir dir = m_modelo->GetDir(actual);
    const int nivel = m_modelo->GetNivel(actual);
    const ZCMapObjeto* rejilla = GetRejilla(*m_modelo, nivel);
    const ZCMapObjeto* formulario = rejilla ? GetFormularioModificacionRejilla(rejilla).GetMapObjeto() : nullptr;
    if (!formulario || !dir || EsHijoMultiVista())
        return false;
    const std::unique_ptr<ZCProcesadorFichaClient> procesador(
        static_cast<ZCProcesadorFichaClient*>(m_modelo->GetProcesador(nivel)->CrearProcesadorFichaMismaTabla()));
    procesador->InitObjetoMain(formulario);
    if (!LeeParaFormulario(*procesador->GetClientFicha(), dir))
        return false;
    // Taken before the dialog, during which the rows may change.
    const QVector<zdir> camino = GetCamino(actual);
    const FormularioHecho hecho = AbreFichaEnDialogo(*this, *procesador);
    if (hecho.resultado == FormularioHecho::SinCambios)
        return false;
    if (hecho.resultado == FormularioHecho::Guardada) {
        // It may have another master now.
        ResetModel();
        QModelIndex donde = Sigue(camino);
        // Not below its former parent any more, so it is sought in the whole level.
        if (!donde.isValid())
            donde = m_modelo->Busca(nivel, dir);
        if (donde.isValid()) {
            m_arbol->setCurrentIndex(donde);
            m_arbol->scrollTo(donde);
        }
    } else if (!nivel) {
        // Neither unchanged nor stored: the record leaves the tree, on the first level by way of
        // the list, deeper down only as a row.
        RemoveDir(dir);
    } else {
        m_modelo->Quita(actual);
    }
    return true;
}

// For scripts

void ZCPVControlMultiVistaArbol::Abre(const QModelIndex& padre, int niveles)
{
    // Rows are counted anew each time because loading may change them. Each is loaded before it is
    // expanded, and the levels left to open end the recursion.
    for (int i = 0; niveles > 0 && i < m_modelo->rowCount(padre); ++i) {
        const QPersistentModelIndex indice(m_modelo->index(i, 0, padre));
        m_modelo->Carga(indice);
        if (indice.isValid()) {
            m_arbol->expand(indice);
            Abre(indice, niveles - 1);
        }
    }
}

// Five is as many levels as a multi-view has views. A depth of 0 opens the first level only, 1
// also the one below it.
void ZCPVControlMultiVistaArbol::expandAll() { Abre({}, 5); }
void ZCPVControlMultiVistaArbol::expandToDepth(int nDepth) { Abre({}, nDepth + 1); }

#include "moc_ZCPVControlMultiVistaArbol.cpp"
