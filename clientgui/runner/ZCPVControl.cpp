/*
 * Gives the client's views their common ground: creation from a processor, the search through the
 * views around, the timer, the script root and the signals to the main window. CrearPVC picks a
 * creator by the type of the main object and sets parent and selector before InitProcesador, so
 * that a subclass finds both there. Two chains are climbed and must not be mixed up: m_padre leads
 * from view to view, for the transaction, the owner of form dialogs and the top view, while
 * parentWidget leads through all Qt widgets, for dialogs and modal windows.
 */
#include "clientgui/runner/ZCPVControl.h"

#include "basegui/app/ZCMainWindow.h"
#include "basegui/app/ZCView.h"
#include "clientgui/runner/CampoEnUso.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/RespuestasAlCerrar.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/script/ZCZintraRootPVCObjectForScript.h"
#include "clientgui/runner/script/ZNetReceiver_PVC.h"
#include "core/process/ZCProcesador.h"
#include "core/records/ZCFicha.h"
#include "core/script/ZCInfoObjectForScript.h"
#include "devgui/shell/ZCMainWindowMap.h"

#include <QDialog>
#include <QDockWidget>
#include <QTimer>

ZCPVControl::ZCPVControl(Tipo tipo, QWidget* padre) : QFrame(padre), m_tipo(tipo)
{
    setAcceptDrops(true);
    VigilaCampoEnUso();
    if (const auto* ventana = qobject_cast<ZCMainWindowMap*>(GetMainWindow())) {
        connect(this, &ZCPVControl::signalDispararObjetos, ventana, &ZCMainWindowMap::DisparaObjetos);
        connect(this, &ZCPVControl::signalActionRun, ventana, &ZCMainWindowMap::RunAction);
        connect(this, &ZCPVControl::signalComandoRun, ventana, &ZCMainWindowMap::EjecutaComando);
    }
}

ZCPVControl::~ZCPVControl() = default;

ZCPVControl* ZCPVControl::CrearPVC(ZCProcesador* procesador, bool selector, ZCPVControl* padre, QWidget* widgetPadre)
{
    const CreadorVista crea = procesador->m_pMOMain ? GetCreadorVista(procesador->m_pMOMain->GetTipo()) : nullptr;
    ZCPVControl* vista = crea ? crea(procesador->m_pMOMain, widgetPadre) : nullptr;
    if (!vista)
        return nullptr;
    // Its own only when it has begun.
    const PrestaProcesador presta(*procesador);
    vista->m_padre = padre;
    // Only a list can be chosen from; for other views the wish is dropped.
    vista->m_selector = selector && vista->EsTipoLista();
    if (vista->InitProcesador(procesador))
        return vista;
    delete vista;
    return nullptr;
}

ZCPVControl* ZCPVControl::CrearPVCHijo(ZCProcesador* procesador, bool selector)
{
    return CrearPVC(procesador, selector, this, this);
}

ZCPVControl* ZCPVControl::GetPVControlPrincipal()
{
    ZCPVControl* vista = this;
    while (vista->m_padre)
        vista = vista->m_padre;
    return vista;
}

const ZCMapObjeto* ZCPVControl::GetObjetoMain()
{
    const ZCProcesador* procesador = GetProcesadorInterno();
    return procesador ? procesador->m_pMOMain : nullptr;
}

void ZCPVControl::initObjectName()
{
    if (const ZCMapObjeto* objeto = GetObjetoMain())
        setObjectName(objeto->GetIdentificador().GetTexto());
}

bool ZCPVControl::EstaEnCuadroDialogo() const
{
    // Qt::Popup contains the bit of Qt::Window, so the whole mask is compared: a test for any
    // common bit would take every plain window for a pop-up.
    for (const QWidget* w = parentWidget(); w; w = w->parentWidget()) {
        // Tool windows and pop-ups have these bits, too. A panel that floats is still one of the main window.
        if (qobject_cast<const QDialog*>(w) ||
            ((w->windowFlags() & Qt::Popup) == Qt::Popup && !qobject_cast<const QDockWidget*>(w)))
            return true;
    }
    return false;
}

QWidget* ZCPVControl::GetParentFrame() const
{
    for (QWidget* w = parentWidget(); w; w = w->parentWidget()) {
        if (qobject_cast<QDialog*>(w) || dynamic_cast<ZCView*>(w))
            return w;
    }
    return nullptr;
}

QWidget* ZCPVControl::GetVentanaModal()
{
    // Begins with the top view itself, as that may be the modal window, and not with its parent.
    for (QWidget* w = GetPVControlPrincipal(); w; w = w->parentWidget()) {
        if (w->windowModality() != Qt::NonModal)
            return w;
    }
    return nullptr;
}

QWidget* ZCPVControl::GetParentWidgetFormularios()
{
    // One marked view anywhere up the chain is enough to hand the dialogs to the main window.
    for (const ZCPVControl* vista = this; vista; vista = vista->m_padre) {
        if (vista->m_dialogosEnMainWindow)
            return GetMainWindow();
    }
    return this;
}

unsigned int ZCPVControl::GetTransaccionEnCurso() const
{
    // The nearest one wins: if this view has 0, its parent 7 and the one above that 5, the answer
    // is 7.
    for (const ZCPVControl* vista = this; vista; vista = vista->m_padre) {
        if (vista->m_transaccion)
            return vista->m_transaccion;
    }
    return 0;
}

QList<ZCFicha*> ZCPVControl::GetFichasEnMano()
{
    // Only direct children are taken, so the records of views inside do not count. For a list, the
    // record of its own processor is left out as well.
    QList<ZCFicha*> fichas = findChildren<ZCFicha*>(QString(), Qt::FindDirectChildrenOnly);
    ZCProcesador* procesador = EsTipoLista() ? nullptr : GetProcesadorInterno();
    if (procesador && procesador->GetFicha())
        fichas.append(procesador->GetFicha());
    return fichas;
}

void ZCPVControl::AnotaAnadida(const ZCMapObjeto* tabla, zdir n)
{
    // The base only passes the news upwards; it ends at the top unless an override on the way acts
    // on it.
    if (m_padre)
        m_padre->AnotaAnadida(tabla, n);
}

void ZCPVControl::OlvidaTransaccion()
{
    // Clears the nearest transaction alone, the same one that GetTransaccionEnCurso would name,
    // and stops there. The processor of that view has to let go of the number as well, or it would
    // go on working with it.
    for (ZCPVControl* vista = this; vista; vista = vista->m_padre) {
        if (!vista->m_transaccion)
            continue;
        if (ZCProcesador* procesador = vista->GetProcesadorInterno())
            PrestaTransaccion(*procesador, 0);
        vista->m_transaccion = 0;
        break;
    }
}

void ZCPVControl::InitTimer(int ms)
{
    if (ms > 0) {
        m_timer = new QTimer(this);
        connect(m_timer, &QTimer::timeout, this, &ZCPVControl::emitSignalTimerEvent);
        m_timer->start(ms);
    }
}

void ZCPVControl::startTimer(int nMsecs)
{
    // InitTimer just overwrites m_timer, so without this the old timer would tick on as a child of
    // the view. With 0 or less the call only stops.
    stopTimer();
    InitTimer(nMsecs);
}

void ZCPVControl::stopTimer()
{
    // Its own handler may have asked.
    if (m_timer) {
        m_timer->stop();
        m_timer->deleteLater();
        // Cleared at once, as the timer itself lives until events are handled again; a startTimer
        // from its own handler can then make a new one.
        m_timer = nullptr;
    }
}

bool ZCPVControl::isTimerActive() const { return m_timer && m_timer->isActive(); }

QObject* ZCPVControl::objectInfo()
{
    const ZCMapObjeto* objeto = GetObjetoMain();
    return objeto ? objeto->GetObjectInfo() : nullptr;
}

QObject* ZCPVControl::relativeControl(QString szIDCompuesto)
{
    ZCProcesador* procesador = GetProcesadorInterno();
    return procesador ? BuscaWidget(GetVistaDelProcesador(procesador), szIDCompuesto) : nullptr;
}

QObject* ZCPVControl::root()
{
    ZCProcesador* procesador = GetProcesadorInterno();
    // Made at the first request and then kept. While there is no processor the answer is null, and
    // a later call tries again.
    if (!m_raiz && procesador) {
        auto raiz = std::make_unique<ZCZintraRootPVCObjectForScript>(procesador);
        raiz->createInputInterno();
        // The root has a Qt parent and a unique_ptr. That does not delete it twice: m_raiz goes
        // before the QObject base deletes its children, and a destroyed child leaves its parent's
        // list.
        raiz->setParent(this);
        m_raiz = std::move(raiz);
    }
    return m_raiz.get();
}

bool ZCPVControl::PuedeCerrarse()
{
    RespuestasAlCerrar respuestas;
    // Nothing is carried out unless all questions have been answered in favour of closing; the
    // answers are only collected until then.
    return PreguntaSiCierra(respuestas) && respuestas.Cumple();
}

QObject* ZCPVControl::createNetReceiver() { return new ZNetReceiver_PVC(this); }

void ZCPVControl::EmitSignalDispararObjetos(QList<ZCIdentificadorTotal>& objetos, ZCProcesador* origen)
{
    emit signalDispararObjetos(objetos, origen);
}

void ZCPVControl::EmitActionRun(const ZCMapObjeto* accion, ZCPVControl* origen)
{
    // The window learns which view asked; without a given one it is this view.
    emit signalActionRun(accion, origen ? origen : this);
}

void ZCPVControl::EmitSignalComandoRun(EMIComandoAction comando, ZCPVControl* origen)
{
    emit signalComandoRun(comando, origen ? origen : this);
}

#include "moc_ZCPVControl.cpp"
