/*
 * Shows a running process: its instructions in the centre and its variables in two docks.
 * onSetCurrentProcesador loads the instructions and the local variables, after which
 * onSetCurrentInstruccion can find and select the current line in that tree. onClearCurrentProceso
 * takes the data away from the models again. The tree sits on a proxy, so indexes of the
 * instruction model must be mapped before the view gets them.
 */
#include "devgui/process/ZCDebugProcesosView.h"

#include "core/process/ZCProcesador.h"
#include "devgui/process/ZCDebugVariablesModel.h"
#include "devgui/process/ZCInstruccionesTreeView.h"
#include "devgui/process/ZCMapInstruccionesModel.h"
#include "devgui/process/ZCMapInstruccionesProxyModel.h"

#include <QDockWidget>
#include <QEventLoop>
#include <QHeaderView>
#include <QLabel>
#include <QTimer>
#include <QVBoxLayout>

// CreaVariables may run among the initialisers because the QMainWindow base, to which it adds the
// docks, is already built.
ZCDebugProcesosView::ZCDebugProcesosView(QWidget* parent, Qt::WindowFlags flags)
    : QMainWindow(parent, flags), m_titulo(new QLabel(this)), m_arbol(new ZCInstruccionesTreeView(this)),
      m_modelo(new ZCMapInstruccionesModel(this)), m_columnas(new ZCMapInstruccionesProxyModel(this)),
      m_locales(CreaVariables(tr("Variables locales"), QStringLiteral("DEBUGVARLOC"))),
      m_globales(CreaVariables(tr("Variables globales"), QStringLiteral("DEBUGVARGLOB")))
{
    m_arbol->setHeaderHidden(true);
    m_arbol->setSelectionMode(QAbstractItemView::SingleSelection);
    m_columnas->setSourceModel(m_modelo);
    m_arbol->setModel(m_columnas);
    QHeaderView* cabecera = m_arbol->header(); // the line has the room, not its mark
    cabecera->setStretchLastSection(false);
    cabecera->setSectionResizeMode(0, QHeaderView::Stretch);
    // A little wider than one indentation: 20 gives 24.
    cabecera->resizeSection(1, m_arbol->indentation() * 12 / 10);
    auto* centro = new QWidget(this);
    auto* columna = new QVBoxLayout(centro);
    columna->setContentsMargins(0, 0, 0, 0);
    columna->addWidget(m_titulo);
    columna->addWidget(m_arbol);
    setCentralWidget(centro);
}

ZCDebugVariablesModel* ZCDebugProcesosView::CreaVariables(const QString& titulo, const QString& nombre)
{
    auto* dock = new QDockWidget(titulo, this);
    // QMainWindow tells docks apart by this name when it saves and restores their layout, so it
    // has to be unique and stay the same.
    dock->setObjectName(nombre);
    auto* arbol = new ZCTreeView(dock);
    auto* modelo = new ZCDebugVariablesModel(this);
    arbol->setModel(modelo);
    QHeaderView* cabecera = arbol->header();
    cabecera->setStretchLastSection(false);
    cabecera->setSectionResizeMode(0, QHeaderView::Stretch);
    // With a default size of 100 these two columns get 75 and 125, while the first takes what is
    // left.
    cabecera->resizeSection(2, cabecera->defaultSectionSize() * 75 / 100);
    cabecera->resizeSection(3, cabecera->defaultSectionSize() * 125 / 100);
    dock->setWidget(arbol);
    addDockWidget(Qt::RightDockWidgetArea, dock);
    return modelo;
}

// Both pointers must be valid, as they are used without a check; onClearCurrentProceso is the way
// to show nothing.
void ZCDebugProcesosView::onSetCurrentProcesador(ZCProcesador* pProcesador,
                                                 const ZCMapObjeto* pMapContenedorInstrucciones)
{
    QString kind;
    pMapContenedorInstrucciones->GetMapInfoNombreSingular(kind);
    m_titulo->setText(tr("%1: %2").arg(kind, pMapContenedorInstrucciones->GetFullID().GetTexto()));
    m_modelo->SetMapObjeto(const_cast<ZCMapObjeto*>(pMapContenedorInstrucciones)); // nothing here writes
    // Has to follow SetMapObjeto, since new contents start out collapsed.
    m_arbol->expandAll();
    m_locales->setRunVariables(pProcesador->m_pRunVariables);
}

void ZCDebugProcesosView::onClearCurrentProceso()
{
    // Leaves neither the tree nor the variable lists with pointers to a process that may be about
    // to end.
    m_titulo->clear();
    m_modelo->SetMapObjeto(nullptr);
    m_locales->setRunVariables(nullptr);
    m_globales->setRunVariables(nullptr);
}

void ZCDebugProcesosView::onSetCurrentInstruccion(const ZCMapObjeto* pMOInstruccion)
{
    // A null instruction gives an invalid index, and selecting that just clears the old selection.
    const QModelIndex index = m_columnas->mapFromSource(m_modelo->GetIndexInstruccion(pMOInstruccion));
    m_arbol->selectionModel()->select(index, QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows);
    m_arbol->selectionModel()->setCurrentIndex(index, QItemSelectionModel::Current);
    m_arbol->scrollTo(index);
    // Comes before the pause, so that the variables are up to date while the user looks at a
    // breakpoint.
    m_locales->Reinit();
    if (!pMOInstruccion || !pMOInstruccion->TieneEstilo(eoPuntoInterrupcion))
        return;
    QEventLoop pausa; // events may delete this view: nothing of it is touched afterwards
    // Holds a line with a breakpoint for one second (1000 ms) while the local loop keeps the
    // windows responding. Other lines have returned above without waiting.
    QTimer::singleShot(1000, &pausa, &QEventLoop::quit);
    pausa.exec();
}

#include "moc_ZCDebugProcesosView.cpp"
