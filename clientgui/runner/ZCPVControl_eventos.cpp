/*
 * Turns Qt events and widget signals into the events of the view's map and runs their handlers.
 * eventFilter, the event overrides and the emitSignal methods emit signalPVC; InitEventoConnect
 * must first have joined those signals to the onEventoSignalEmited slots and noted the widgets in
 * m_conectados. Despacha looks up the handler there, stores the event's values as variables and
 * goes on to CorreManejador, which runs it and then shows what it changed. m_enManejador keeps a
 * second handler of the same view from starting meanwhile, and quiereElFoco remembers a control
 * that refuses to lose the keyboard.
 */
#include "basegui/editors/ZAbstractBrowser.h"
#include "basegui/editors/ZCTecleado.h"
#include "basegui/editors/ZTextEdit.h"
#include "clientgui/runner/CursorQueda.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/runner/TurnoDeReloj.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/session/MotivoRechazo.h"
#include "clientgui/session/records/ValorTecleado.h"
#include "core/kinds/Comun.h"
#include "core/process/PerdidasDeRun.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/process/ZCTransaccionException.h"
#include "core/records/ZCFicha.h"
#include "core/script/net/ZNetReply.h"
#include "core/values/FraseErrorZatp.h"
#include "core/values/Lectura.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/shell/ZCEsperaServidor.h"
#include "devgui/web/ZCWebView.h"

#include <QAbstractButton>
#include <QAbstractScrollArea>
#include <QAbstractSpinBox>
#include <QApplication>
#include <QKeyEvent>
#include <QLineEdit>
#include <QMouseEvent>
#include <QScopedValueRollback>
#include <QTimer>
#include <QUrl>

#include <cmath>
#include <vector>

namespace {

// Both ranges rely on the numeric order of the signals: a new one numbered between the ends would
// count as keyboard or mouse.
bool EsDelTeclado(int signal) { return signal >= sgGanaFoco && signal <= sgTeclaSoltada; }
bool EsDelRaton(int signal) { return signal >= sgRatonDobleClick && signal <= sgRatonMovimiento; }

// Handlers find these by position: Shift, Control, Alt. Control with Shift gives true, true,
// false.
void AnadeModificadores(Qt::KeyboardModifiers m, QList<ZCDato>& valores)
{
    valores << ZCDato(bool(m & Qt::ShiftModifier)) << ZCDato(bool(m & Qt::ControlModifier))
            << ZCDato(bool(m & Qt::AltModifier));
}

// The order is what handlers see. A key gives five values (code, three modifiers, text), a mouse
// event eight (button, three modifiers, local and screen position), a move or resize four, old
// before new. Other events, and null, give none.
QList<ZCDato> ValoresDeEvento(const QEvent* evento)
{
    QList<ZCDato> valores;
    const auto entero = [&valores](qreal n) { valores << ZCDato(int(std::lround(n))); };
    switch (evento ? ZCPVControl::SignalDeEvento(evento->type()) : -1) {
    case sgTeclaPulsada:
    case sgTeclaSoltada: {
        const auto* tecla = static_cast<const QKeyEvent*>(evento);
        valores << ZCDato(tecla->key());
        AnadeModificadores(tecla->modifiers(), valores);
        // With Alt it comes without its letter, which is for menus and buttons.
        QString texto = tecla->text();
        // Codes below Key_Escape are those of characters, so Alt+A gives "a" and Alt+Shift+A gives
        // "A", while Alt+F1 stays without text.
        if (texto.isEmpty() && tecla->modifiers() & Qt::AltModifier && tecla->key() < Qt::Key_Escape)
            texto = tecla->modifiers() & Qt::ShiftModifier ? QChar(tecla->key()) : QChar(tecla->key()).toLower();
        valores << ZCDato(texto);
        break;
    }
    case sgRatonDobleClick:
    case sgRatonPulsado:
    case sgRatonSoltado:
    case sgRatonMovimiento: {
        const auto* raton = static_cast<const QMouseEvent*>(evento);
        // For a movement Qt reports no button here, even while one is held down.
        valores << ZCDato(int(raton->button()));
        AnadeModificadores(raton->modifiers(), valores);
        entero(raton->localPos().x());
        entero(raton->localPos().y());
        entero(raton->screenPos().x());
        entero(raton->screenPos().y());
        break;
    }
    case sgVentanaMovida: {
        const auto* movida = static_cast<const QMoveEvent*>(evento);
        for (const QPoint& p : {movida->oldPos(), movida->pos()})
            valores << ZCDato(p.x()) << ZCDato(p.y());
        break;
    }
    case sgVentanaRedimensionada: {
        const auto* medida = static_cast<const QResizeEvent*>(evento);
        for (const QSize& s : {medida->oldSize(), medida->size()})
            valores << ZCDato(s.width()) << ZCDato(s.height());
        break;
    }
    default: break;
    }
    return valores;
}

// A size becomes two values, which is also how a row and column arrive. A type that is not listed
// gives one empty text, so the handler still finds a value in its place.
QList<ZCDato> ValoresDeVariant(const QVariant& valor)
{
    switch (int(valor.type())) {
    case QVariant::Size: return {ZCDato(valor.toSize().width()), ZCDato(valor.toSize().height())};
    case QVariant::Url: return {ZCDato(valor.toUrl().toString())};
    // Only the date is passed on, without the time of day.
    case QVariant::DateTime: return {ZCDato(valor.toDate())};
    case QVariant::Bool:
    case QVariant::Int:
    case QVariant::UInt:
    case QVariant::ULongLong:
    case QVariant::Double:
    case QVariant::String:
    case QVariant::Date:
    case QVariant::Time: return {ZCDato(valor)};
    default: return {ZCDato(QString())};
    }
}

// Packed as a size so that it fits in one QVariant: row 3, column 1 leaves ValoresDeVariant as 3
// and 1. An invalid index gives -1 and -1.
QVariant FilaYColumna(const QModelIndex& indice) { return QSize(indice.row(), indice.column()); }

/// What gets the keys and the mouse of a composite widget.
QWidget* EditorDe(QWidget* widget)
{
    if (const auto* navegador = qobject_cast<ZAbstractBrowser*>(widget))
        return navegador->GetWidget() ? navegador->GetWidget() : widget;
    if (const auto* texto = qobject_cast<ZTextEdit*>(widget))
        return texto->GetTextEdit();
    if (auto* pagina = qobject_cast<ZCWebView*>(widget))
        return pagina->GetWebView();
    return widget;
}

/// The mouse in a scroll area belongs to its viewport, in a field with arrows to its line; null for all others.
QWidget* BajoElRaton(const QWidget* widget)
{
    if (const auto* area = qobject_cast<const QAbstractScrollArea*>(widget))
        return area->viewport();
    return qobject_cast<const QAbstractSpinBox*>(widget)
               ? widget->findChild<QLineEdit*>(QString(), Qt::FindDirectChildrenOnly)
               : nullptr;
}

/// Handlers that wait until a window has opened; null when none does.
std::vector<std::function<void()>>* alAbrirse = nullptr;

} // namespace

// Gives -1 for events that have no counterpart; eventFilter leaves those to QFrame, and
// ValoresDeEvento takes no values from them.
int ZCPVControl::SignalDeEvento(QEvent::Type tipo)
{
    switch (tipo) {
    case QEvent::MouseButtonPress: return sgRatonPulsado;
    case QEvent::MouseButtonRelease: return sgRatonSoltado;
    case QEvent::MouseButtonDblClick: return sgRatonDobleClick;
    case QEvent::MouseMove: return sgRatonMovimiento;
    case QEvent::KeyPress: return sgTeclaPulsada;
    case QEvent::KeyRelease: return sgTeclaSoltada;
    case QEvent::FocusIn: return sgGanaFoco;
    case QEvent::FocusOut: return sgPierdeFoco;
    case QEvent::Move: return sgVentanaMovida;
    case QEvent::Resize: return sgVentanaRedimensionada;
    case QEvent::Show: return sgOnShow;
    case QEvent::Hide: return sgOnHide;
    default: return -1;
    }
}

// While abre runs, onEventoSignalEmited queues the handlers of events that come from neither
// keyboard nor mouse. They run here in the order in which they came.
void ZCPVControl::AbreVentana(const std::function<void()>& abre)
{
    std::vector<std::function<void()>> pendientes;
    // Openings can nest: the inner one collects in its own list and gives the outer one back.
    auto* const antes = std::exchange(alAbrirse, &pendientes);
    abre();
    // Restored before the loop, for a handler may cause further events, and adding to pendientes
    // while it is being walked would invalidate the iteration.
    alAbrirse = antes;
    for (const auto& manejador : pendientes)
        manejador();
}

void ZCPVControl::FiltraEventos(QWidget* widget)
{
    widget->installEventFilter(this);
    // Mouse events arrive at the inner widget, so the outer one alone would miss them. eventFilter
    // maps them back to the outer widget.
    if (QWidget* dentro = BajoElRaton(widget))
        dentro->installEventFilter(this);
}

// First the view's own main widget is watched, even without a map. Then each connection of the map
// is resolved to a widget, and the view that emits for this widget is connected to the slots here.
void ZCPVControl::InitEventoConnect()
{
    const ZCMapObjeto* objeto = GetObjetoMain();
    QWidget* principal = GetWidgetMain();
    if (principal && principal != this) {
        m_principal = principal;
        if (focusProxy() != principal)
            setFocusProxy(principal);
        FiltraEventos(principal);
        // Keyboard events go to the proxy and not to the main widget; eventFilter reports them as
        // the main widget's.
        if (principal->focusProxy())
            principal->focusProxy()->installEventFilter(this);
    }
    if (!objeto)
        return;
    // The paths of the connections start at the view of the processor, which need not be this one.
    ZCPVControl* vistaRun = GetVistaDelProcesador(GetProcesadorInterno());
    for (const ZCMapObjeto* conexion : GetObjetosPorID(objeto, moEventoConnect)) {
        QString senda = GetIDCompuestoControlEventoConnect(conexion);
        QWidget* widget = BuscaWidget(vistaRun, senda);
        if (!widget) {
            // The last part may be the column of a grid.
            QStringList partes;
            PartirIDCampo(senda, partes);
            // With "a.b.c" not found, "a.b" is tried and accepted only if it is a grid. Any other
            // result skips the connection.
            if (!partes.isEmpty())
                partes.removeLast();
            ComponerIDCampo(partes, senda);
            ZCPVControl* rejilla = BuscaPVC(vistaRun, senda);
            widget = dynamic_cast<VistaDeRejilla*>(rejilla) ? rejilla->GetWidgetMain() : nullptr;
        }
        if (!widget)
            continue;
        // A view emits for its main widget. For a plain widget the nearest view around it emits,
        // and the key is the inner editor, because that is where the events arrive.
        auto* emisora = qobject_cast<ZCPVControl*>(widget);
        if (emisora) {
            widget = emisora->GetWidgetMain();
        } else {
            for (QWidget* w = widget->parentWidget(); w && !emisora; w = w->parentWidget())
                emisora = qobject_cast<ZCPVControl*>(w);
            widget = EditorDe(widget);
        }
        // The first path stays when several connections name one widget. For a grid column the
        // path has been cut to the grid, so its columns share this entry and Despacha adds the
        // column again.
        if (!m_conectados.contains(widget))
            m_conectados.insert(widget, senda);
        if (GetSignalEventoConnect(conexion) == sgRatonMovimiento) { // also without a button pressed
            widget->setMouseTracking(true);
            // Tracking is set for each widget separately, and in a scroll area the movements reach
            // the viewport.
            if (QWidget* dentro = BajoElRaton(widget))
                dentro->setMouseTracking(true);
        }
        // One view can emit for many connections. Connecting it twice would run the handler twice
        // for each signal.
        if (emisora && !m_emisoras.contains(emisora)) {
            m_emisoras.append(emisora);
            connect(emisora, SIGNAL(signalPVC(EMISignalEventoConnect, QWidget*)),
                    SLOT(onEventoSignalEmited(EMISignalEventoConnect, QWidget*)));
            connect(emisora, SIGNAL(signalPVC(EMISignalEventoConnect, QWidget*, bool*)),
                    SLOT(onEventoSignalEmited(EMISignalEventoConnect, QWidget*, bool*)));
            connect(emisora, SIGNAL(signalPVC(EMISignalEventoConnect, QWidget*, QEvent*, bool*)),
                    SLOT(onEventoSignalEmited(EMISignalEventoConnect, QWidget*, QEvent*, bool*)));
            connect(
                emisora, SIGNAL(signalPVC(EMISignalEventoConnect, QWidget*, ZCIdentificadorPrimario, QEvent*, bool*)),
                SLOT(onEventoSignalEmited(EMISignalEventoConnect, QWidget*, ZCIdentificadorPrimario, QEvent*, bool*)));
            connect(emisora, SIGNAL(signalPVC(EMISignalEventoConnect, QWidget*, QVariant)),
                    SLOT(onEventoSignalEmited(EMISignalEventoConnect, QWidget*, QVariant)));
        }
    }
}

// m_conectados is keyed by the widget itself, so an entry must not outlive its widget. The
// ancestors are cleared too, as they may have connected to the same widgets; the page itself is
// not among its children and keeps its entry.
void ZCPVControl::OlvidaEventosDe(const QWidget& pagina)
{
    for (QWidget* widget : pagina.findChildren<QWidget*>())
        for (ZCPVControl* vista = this; vista; vista = vista->m_padre)
            vista->m_conectados.remove(widget);
}

// An empty control asks for the handler of the view itself. Null when there is no map or no
// handler.
ZCMapObjeto* ZCPVControl::BuscaMapEventoSlot(EMISignalEventoConnect signal, const QString& control)
{
    const ZCMapObjeto* objeto = GetObjetoMain();
    if (!objeto)
        return nullptr;
    return control.isEmpty() ? objeto->GetEventoSlot(signal) : objeto->GetEventoSlot(signal, control);
}

ZCMapObjeto* ZCPVControl::BuscaMapEventoSlotAction(const ZCIdentificadorRef& accion)
{
    const ZCMapObjeto* objeto = GetObjetoMain();
    return objeto ? objeto->GetEventoSlotAction(accion) : nullptr;
}

// After an event EVENT_PARAMS holds the signal number first and then the values in the order of
// ValoresDeEvento or ValoresDeVariant. The array is emptied beforehand, or the values of the
// previous event would remain behind the new ones.
void ZCPVControl::PonParametrosEvento(const ZCProcesador* procesador, EMISignalEventoConnect signal,
                                      const QList<ZCDato>& valores, const QString& control, const QString& columna)
{
    ZCRunVariables* variables = procesador->m_pRunVariables;
    const ZCIdentificadorPrimario parametros("EVENT_PARAMS");
    if (!variables)
        return;
    variables->SetDato(ZCIdentificadorPrimario("EVENT_SENDER_ID"), ZCDato(control));
    variables->SetDato(ZCIdentificadorPrimario("EVENT_SENDER_COL"), ZCDato(columna));
    if (!variables->DeleteAllArray(parametros))
        return;
    variables->AppendDatoArray(parametros, ZCDato(int(signal)));
    for (const ZCDato& valor : valores)
        variables->AppendDatoArray(parametros, valor);
}

// False only when a handler has run and refused. A widget that is not connected, or a signal
// without handler, counts as consent.
bool ZCPVControl::Despacha(EMISignalEventoConnect signal, QWidget* emisor, const QList<ZCDato>& valores,
                           const QString& columna, bool conWidget)
{
    // sender() is known only within a slot call, so a handler that has been queued must name its
    // widget.
    if (!emisor)
        emisor = qobject_cast<QWidget*>(sender());
    const auto conectado = m_conectados.constFind(emisor);
    if (conectado == m_conectados.constEnd())
        return true;
    const QString control = *conectado;
    // Control "a" with column "b" asks for "a.b"; with an empty control it asks for "b".
    const QString senda = columna.isEmpty() ? control : control.isEmpty() ? columna : control + '.' + columna;
    ZCMapObjeto* manejador = BuscaMapEventoSlot(signal, senda);
    if (!manejador)
        return true;
    // A handler that is still running may read its own parameters, and EjecutaManejador will not
    // start another one, so they stay as they are.
    if (!m_enManejador)
        PonParametrosEvento(GetProcesadorInterno(), signal, valores, control, columna);
    // The key may be the inner editor of a composite widget; looking up the path gives the handler
    // the widget that the map names.
    QWidget* widget = conWidget ? emisor : BuscaWidget(GetVistaDelProcesador(GetProcesadorInterno()), control);
    return EjecutarEventoSlot(manejador, widget, conWidget);
}

void ZCPVControl::onEventoSignalEmited(EMISignalEventoConnect signal, QWidget* emisor)
{
    Despacha(signal, emisor, {}, {}, false);
}

void ZCPVControl::onEventoSignalEmited(EMISignalEventoConnect signal, QWidget* emisor, bool* acepta)
{
    // Once one listener has refused, the rest are not asked, and nobody turns the refusal into
    // consent.
    if (*acepta && !Despacha(signal, emisor, {}, {}, false))
        *acepta = false;
}

void ZCPVControl::onEventoSignalEmited(EMISignalEventoConnect signal, QWidget* emisor, QEvent* evento, bool* acepta)
{
    if (!*acepta)
        return;
    if (!emisor)
        emisor = qobject_cast<QWidget*>(sender());
    // Hiding counts only after the main widget has been shown once.
    if (emisor == GetWidgetMain()) {
        if (signal == sgOnShow)
            m_mostrada = true;
        else if (signal == sgOnHide && !m_mostrada)
            return;
    }
    const QPointer<QWidget> widget(emisor);
    // Read at once, because the event no longer exists when a queued handler runs.
    const QList<ZCDato> valores = ValoresDeEvento(evento);
    // A queued handler comes too late to refuse, so acepta stays true. Keys and mouse need their
    // answer now and are not queued.
    if (alAbrirse && !EsDelTeclado(signal) && !EsDelRaton(signal)) {
        alAbrirse->push_back([=, vive = QPointer<ZCPVControl>(this)] {
            // The view or the widget may have gone while the window was opening.
            if (vive && widget)
                vive->Despacha(signal, widget, valores, {}, false);
        });
        return;
    }
    if (Despacha(signal, emisor, valores, {}, false))
        return;
    *acepta = false;
    // For other signals the refusal stands, and eventFilter then swallows the event. With the
    // widget gone there is nothing to which the keyboard could return.
    if (signal != sgPierdeFoco || !widget)
        return;
    // The handler keeps the user in the control, once. He may always leave for a menu, another window or Cancel.
    if (!HaSalido(evento) || EsSalida(QApplication::focusWidget()) || !DevuelveFoco(widget))
        *acepta = true;
}

void ZCPVControl::onEventoSignalEmited(EMISignalEventoConnect signal, QWidget*, const ZCIdentificadorPrimario& columna,
                                       QEvent* evento, bool* acepta)
{
    auto* rejilla = qobject_cast<ZCPVControl*>(sender());
    if (!*acepta || !rejilla)
        return;
    // What a refusal means the grid knows.
    *acepta = Despacha(signal, rejilla->GetWidgetMain(), ValoresDeEvento(evento), columna.GetTexto(), true);
}

void ZCPVControl::onEventoSignalEmited(EMISignalEventoConnect signal, QWidget* emisor, const QVariant& valor)
{
    Despacha(signal, emisor, ValoresDeVariant(valor), {}, false);
}

/// Who refuses to give the keyboard up, in whatever view.
static QPointer<QWidget> quiereElFoco;

// Gives the keyboard back to a control whose handler has refused to let it go. The button that had
// received it meanwhile is noted first, since afterwards it can no longer be found.
void ZCPVControl::SigueDondeEstaba(QWidget* widget)
{
    const QPointer<QObject> boton(qobject_cast<QAbstractButton*>(widget->window()->focusWidget()));
    widget->setFocus(Qt::NoFocusReason);
    // Nobody tells it, and a later Return would still press it.
    QFocusEvent sale(QEvent::FocusOut, Qt::OtherFocusReason);
    if (boton && boton != widget->window()->focusWidget())
        boton->event(&sale);
}

// Cleared only after the focus has moved: a refusal that this move itself provokes then finds
// DevuelveFoco occupied and cannot start an endless exchange. A control that is gone or hidden is
// just forgotten.
static void DevuelveElFoco()
{
    if (quiereElFoco && quiereElFoco->isVisible())
        ZCPVControl::SigueDondeEstaba(quiereElFoco);
    quiereElFoco = nullptr;
}

// True from a refusal until the keyboard has been given back.
bool ZCPVControl::SeDevuelveFoco() { return quiereElFoco; }

bool ZCPVControl::ImpidePulsar()
{
    // campo is a copy, because quiereElFoco may already be empty when the message is shown.
    if (quiereElFoco)
        ZCEsperaServidor::Despues(quiereElFoco, [campo = quiereElFoco] { DiIlegible(campo); });
    return quiereElFoco;
}

// Says why the typed text cannot be read, and is silent when there is no reason or no line. The
// line may be the editor itself or lie within it.
void ZCPVControl::DiIlegible(QWidget* editor)
{
    const QString motivo = ZCTecleado::MotivoDe(editor);
    auto* linea = qobject_cast<QLineEdit*>(editor);
    if (!linea)
        linea = editor->findChild<QLineEdit*>();
    if (motivo.isEmpty() || !linea)
        return;
    // The line may be gone once the message has been sent.
    const QPointer<QLineEdit> vive(linea);
    GetGestorMensajes()->Send(FraseIlegible(linea->text(), editor->accessibleName(), motivo), ZCGestorMensajes::Aviso);
    if (vive)
        vive->selectAll(); // what is typed next takes its place
}

// Holds one control at a time; false tells the caller to let the second one go.
bool ZCPVControl::DevuelveFoco(QWidget* widget)
{
    if (quiereElFoco)
        return false;
    quiereElFoco = widget;
    // Qt is still moving the focus when the handler refuses, so setting it now would be
    // overridden. The timer runs once control is back in the event loop.
    QTimer::singleShot(0, qApp, DevuelveElFoco);
    return true;
}

// Does not wait for the timer, which later finds nothing left to do.
void ZCPVControl::setFocusBack() { DevuelveElFoco(); }

// The view stands as emitter for its own main widget, and also when no widget is known.
bool ZCPVControl::EjecutarEventoSlot(ZCMapObjeto* manejador, QWidget* emisor, bool conWidget)
{
    QObject* const quien = !emisor || emisor == GetWidgetMain() ? this : emisor;
    return EjecutaManejador(manejador, quien, conWidget ? emisor : nullptr);
}

// The reply is the emitter and there is no widget. False also when the map has no such handler.
bool ZCPVControl::EjecutarEventoSlot_Net(const ZCIdentificadorPrimario& manejador, ZNetReply* respuesta)
{
    const ZCMapObjeto* objeto = GetObjetoMain() ? GetObjetoMain()->GetObjeto(moEventoSlot, manejador) : nullptr;
    return objeto && EjecutaManejador(objeto, respuesta, nullptr);
}

/// A record of which somebody wants to know what handlers do with it.
struct FichaObservada
{
    QPointer<ZCFicha> ficha;
    // Empty until the first handler runs, which tells GetUsados whether one has run at all.
    std::shared_ptr<ZCRegistro::Usados> usados;

    // Hands back what was being noted before, so that CorreManejador can put it back. Null when
    // the record is gone.
    std::shared_ptr<ZCRegistro::Usados> Anota(const std::shared_ptr<ZCRegistro::Usados>& en) const
    {
        return ficha ? ficha->GetRegistro()->AnotaUsados(en) : nullptr;
    }
};
static FichaObservada* observada = nullptr;

// Null when f has run no handler. The former observer returns at the end, even after an exception,
// so calls can nest.
std::shared_ptr<const ZCRegistro::Usados> ZCPVControl::GetUsados(ZCFicha* ficha, const std::function<void()>& f)
{
    FichaObservada suya{ficha, {}};
    const QScopedValueRollback<FichaObservada*> antes(observada, &suya);
    f();
    return suya.usados;
}

// Lets f start handlers although one is running. The call climbs through the parents, clearing the
// mark in each, and f runs at the top; the marks return on the way back.
void ZCPVControl::ConManejadores(const std::function<void()>& f)
{
    const QScopedValueRollback<bool> antes(m_enManejador, false);
    m_padre ? m_padre->ConManejadores(f) : f();
}

// While a handler of this view is running, another one is not started, and the answer is consent.
bool ZCPVControl::EjecutaManejador(const ZCMapObjeto* manejador, QObject* emisor, QWidget* widget)
{
    bool bien = true;
    if (!m_enManejador)
        Puerta([&] { bien = CorreManejador(manejador, emisor, widget); });
    return bien;
}

// Keeps the state from before, runs the handler within the transaction in course, puts back what
// was lent, and then shows the result. How it does so depends on three things: whether the handler
// is a script, whether a clock has started it, and whether the view has a list or a record.
bool ZCPVControl::CorreManejador(const ZCMapObjeto* manejador, QObject* emisor, QWidget* widget)
{
    const CursorQueda cursor(EditorDe(qobject_cast<QWidget*>(emisor)));
    AntesDelManejador();
    ZCProcesador* procesador = GetProcesadorInterno();
    ZCProcesador* principal = procesador->GetProcesadorPrincipal();
    auto* deFicha = qobject_cast<ZCProcesadorFicha*>(procesador);
    auto* deLista = qobject_cast<ZCProcesadorLista*>(procesador);
    // A copy, so that the record can be compared after the handler.
    if (deFicha && deFicha->GetFicha()->GetRegistro())
        deFicha->m_pRegistroGuardado = std::make_unique<ZCRegistro>(*deFicha->GetFicha()->GetRegistro());
    int posicion = -1;
    ZCTabladir antes;
    if (deLista) {
        // Cleared, so that it later tells of this handler alone.
        deLista->SetListaModificada(false);
        posicion = deLista->GetPosicion();
        antes = deLista->GetTabladir();
    }

    // Sized by the number of fields, or empty if the record is gone. It is made once, so several
    // handlers within one GetUsados add to the same notes.
    if (observada && !observada->usados)
        observada->usados = std::make_shared<ZCRegistro::Usados>(
            observada->ficha ? size_t(observada->ficha->GetRegistro()->GetDiseno().NumeroCampos()) : 0);
    const auto anotados = observada ? observada->Anota(observada->usados) : nullptr;
    m_enManejador = true;
    // LoTieneUnManejador compares this with the current turn, so that a handler started by a clock
    // does not count as work within that same turn.
    m_turnoDelManejador = TurnoDeReloj::Este();
    const unsigned int prestada = GetTransaccionEnCurso();
    // Without a transaction in course the processor is given its own number, which changes
    // nothing.
    const unsigned int anterior = PrestaTransaccion(*principal, prestada ? prestada : principal->m_nTransaccion);
    bool bien = false;
    bool deshecha = false;
    QString motivo, porque;
    const Lectura lectura;
    Puerta([&] { // the view goes on, whatever has ended it
        try {
            // As a process: only so does its answer carry a refusal, and what it wrote is committed.
            bien = widget ? procesador->EjecutarEventoSlot(manejador->GetIdentificador(), widget, emisor, true)
                          : procesador->EjecutarEventoSlot(manejador->GetIdentificador(), emisor, true);
        } catch (const ZCTransaccionException& excepcion) {
            // If the server is missing and nothing was undone, motivo stays empty and no message
            // appears here.
            deshecha = excepcion.EstaDeshecha();
            // The session tells of a server that is away.
            motivo = deshecha || !lectura.FaltaServidor() ? MotivoRechazo(excepcion) : QString();
            if (excepcion.EsPorOcupada() || !excepcion.GetFallo().isEmpty())
                porque = GetFraseRechazo(excepcion.GetFallo()) + QStringLiteral("\n\n");
        }
    });
    // Gives the notes back to whoever was taking them before this handler.
    if (observada)
        observada->Anota(anotados);
    if (deLista)
        deLista->SetPosicion(deLista->GetPosicion()); // for who works here it is a record
    // Cleared before the result is shown, so that the signals emitted below can start handlers of
    // their own.
    m_enManejador = false;
    if (prestada) {
        // A number that has become zero means that the transaction ended while the handler ran.
        deshecha |= !principal->m_nTransaccion;
        if (deshecha)
            TransaccionVista::HaAcabado(*this, prestada);
        // Another one may have taken its place.
        PrestaTransaccion(*principal, anterior == prestada ? GetTransaccionEnCurso() : anterior);
    }
    // The longer sentence is for work that was undone while a transaction is in course; otherwise
    // the reason itself is shown.
    if (!motivo.isEmpty())
        SendMensajeError(deshecha && GetTransaccionEnCurso()
                             ? porque + tr("El servidor ha deshecho lo que estaba a medias, y el proceso no ha "
                                           "terminado. Lo que ha escrito usted sigue ahí.")
                             : motivo);
    // Stays null for a list, whose changes are tracked by its flag and position.
    const ZCRegistro* registro = deFicha && !deLista ? deFicha->GetFicha()->GetRegistro() : nullptr;
    const bool cambiada = registro && deFicha->m_pRegistroGuardado && *registro != *deFicha->m_pRegistroGuardado;
    // Scripts show by themselves what they change elsewhere, but not what they have lost.
    if (GetLenguajeScript(manejador) != 0 && !deshecha) {
        if (cambiada)
            MuestraLoDelGuion();
        if (cambiada)
            emit contenidoChanged();
        return bien;
    }

    zdir seleccionar = 0;
    bool mover = false;
    auto* lista = dynamic_cast<VistaDeLista*>(this);
    if (deLista && lista && TurnoDeReloj::Este()) {
        // Nobody has ordered it: who works here keeps his list, and all others their record.
        const ZCTabladir nueva = deLista->GetTabladir();
        const bool cambiada = deLista->IsListaModificada();
        // Zero means that the handler has not moved the position, so there is nothing to select.
        const zdir elegida = deLista->GetPosicion() == posicion ? 0 : deLista->GetDirSeleccionado();
        // The processor first gets its old list and position back. If somebody is working, it
        // stays at that and the result is dropped; otherwise Renueva brings the new list in.
        if (cambiada)
            deLista->SetTabladir(antes);
        deLista->SetPosicion(posicion);
        if (SeTrabaja())
            return bien;
        if (cambiada)
            lista->Renueva(nueva);
        if (cambiada)
            emit tabladirChanged();
        // Only an unchanged list follows the position: from 2 to 5, the record at 5 is selected.
        // For a changed list the choice is left to Renueva.
        mover = !cambiada && elegida;
        seleccionar = elegida;
    } else if (deLista && deLista->IsListaModificada()) {
        ResetModel();
        seleccionar = deLista->GetDirSeleccionado();
        // After the model has been reset the selection must be made again, even at the same
        // position. A zero record selects nothing.
        mover = seleccionar;
        emit tabladirChanged();
    } else if (deLista) {
        mover = deLista->GetPosicion() != posicion;
        seleccionar = deLista->GetDirSeleccionado();
    } else {
        // Reset even when the record is equal, whereas the signal is sent only for a difference.
        ResetModel();
        if (cambiada)
            emit contenidoChanged();
    }
    // Last, because the rows must already be those of the new list.
    if (lista && mover)
        lista->SelectDir(seleccionar);
    return bien;
}

// Asks the map directly and not m_conectados, so it works before InitEventoConnect. False means
// that the handler has refused.
bool ZCPVControl::runPreInitPVC()
{
    ZCMapObjeto* manejador = BuscaMapEventoSlot(sgPreInicializacion, {});
    if (!manejador)
        return true;
    PonParametrosEvento(GetProcesadorInterno(), sgPreInicializacion, {});
    return EjecutarEventoSlot(manejador, GetWidgetMain(), false);
}

bool ZCPVControl::emitSignalInitPVC()
{
    // Reaches only views that InitEventoConnect has already connected.
    emit signalPVC(sgPostInicializado, GetWidgetMain());
    return false;
}

// Reports an event once, under the widget that the map knows, although several watched widgets may
// receive it. True keeps the event from the widget.
bool ZCPVControl::eventFilter(QObject* objeto, QEvent* evento)
{
    auto* widget = qobject_cast<QWidget*>(objeto);
    const int signal = ZCPVControl::SignalDeEvento(evento->type());
    // An event for the widget whose event is being reported right now passes through, which ends
    // the recursion.
    if (!widget || signal < 0 || m_filtrando == widget)
        return QFrame::eventFilter(objeto, evento);
    QWidget* const fuera = widget->parentWidget();
    const bool esDeDentro = fuera && BajoElRaton(fuera) == widget;
    // What a viewport leaves comes to its area once more.
    if (EsDelRaton(signal) ? qobject_cast<QAbstractScrollArea*>(widget) != nullptr : esDeDentro)
        return false;
    // From here on the outer widget stands for the inner one, for it is the one in m_conectados.
    if (esDeDentro)
        widget = fuera;
    // What has the keyboard for the view's own widget: what it leaves comes there once more.
    QWidget* teclado = m_principal ? m_principal->focusProxy() : nullptr;
    const QWidget* foco = QApplication::focusWidget();
    // While a cell is being edited, the keyboard is its business.
    if (EsDelTeclado(signal) && m_principal && (widget == m_principal || widget == teclado) && foco &&
        foco != teclado && foco != m_principal && m_principal->isAncestorOf(foco))
        return false;
    if (teclado) {
        // Keyboard events count at the proxy and all others at the main widget, so each is
        // reported once. Both go out as the main widget's.
        if (widget == teclado ? !EsDelTeclado(signal) : widget == m_principal && EsDelTeclado(signal))
            return false;
        if (widget == teclado)
            widget = m_principal;
    }
    // A button takes the keyboard before it is pressed, and is not pressed when it does not get it.
    if (signal == sgRatonPulsado && qobject_cast<QAbstractButton*>(widget) && ImpidePulsar())
        return true;
    // A handler may close the window and with it the widget, so the raw pointer is not enough.
    const QPointer<QWidget> sigue(widget);
    QWidget* const antes = std::exchange(m_filtrando, widget);
    bool acepta = true;
    AntesDelEvento(widget, evento);
    if (sigue)
        EmiteEvento(EMISignalEventoConnect(signal), widget, evento, &acepta);
    // Put back to the former value rather than to null, since a handler can cause events of other
    // widgets.
    m_filtrando = antes;
    // An event for a widget that is gone ends here.
    return !acepta || !sigue;
}

// For events of the view itself, which do not pass through its filter. They have already taken
// place, so the answer is dropped.
void ZCPVControl::EmiteEventoPropio(EMISignalEventoConnect signal, QEvent* evento)
{
    bool acepta = true;
    emit signalPVC(signal, this, evento, &acepta);
}

void ZCPVControl::focusInEvent(QFocusEvent* evento)
{
    QFrame::focusInEvent(evento);
    QWidget* principal = GetWidgetMain();
    // The view has nothing to type into, so the keyboard goes on to the main widget.
    if (principal && principal != this)
        principal->setFocus(Qt::OtherFocusReason);
}

void ZCPVControl::moveEvent(QMoveEvent* evento)
{
    QFrame::moveEvent(evento);
    EmiteEventoPropio(sgVentanaMovida, evento);
}

void ZCPVControl::resizeEvent(QResizeEvent* evento)
{
    QFrame::resizeEvent(evento);
    EmiteEventoPropio(sgVentanaRedimensionada, evento);
}

void ZCPVControl::showEvent(QShowEvent* evento)
{
    // In these overrides the base class goes first, so that a handler finds the event already
    // applied.
    QFrame::showEvent(evento);
    EmiteEventoPropio(sgOnShow, evento);
}

void ZCPVControl::hideEvent(QHideEvent* evento)
{
    QFrame::hideEvent(evento);
    EmiteEventoPropio(sgOnHide, evento);
}

void ZCPVControl::EmiteItem(EMISignalEventoConnect signal, QObject* emisor, const QVariant& valor)
{
    // An emitter that is not a widget becomes null, and Despacha then takes the view that has sent
    // the signal.
    emit signalPVC(signal, qobject_cast<QWidget*>(emisor), valor);
}

void ZCPVControl::emitSignalDropFinalizado(QWidget* w) { emit signalPVC(sgDropFinalizado, w); }
void ZCPVControl::emitSignalTimerEvent()
{
    // Both marks last as long as the emit, so handlers called directly by it run in a clock's
    // turn. CorreManejador then leaves the list alone while somebody is working.
    const PerdidasDeRun::PorReloj reloj;
    const TurnoDeReloj turno(true);
    emit signalPVC(sgTimer, GetWidgetMain());
}
// This form is for direct connections, where sender() is the widget. Whoever relays a signal must
// name the object, as in the second form; the pairs below follow the same rule.
void ZCPVControl::emitSignalPreCurrentChanged(bool* acepta) { emitSignalPreCurrentChanged(sender(), acepta); }
void ZCPVControl::emitSignalPreCurrentChanged(QObject* o, bool* acepta)
{
    emit signalPVC(sgItemPreCambio, qobject_cast<QWidget*>(o), acepta);
}
// A plain number reaches the handler as one value, a model index as two, row and column.
void ZCPVControl::emitSignalCurrentChanged(int n) { EmiteItem(sgItemCambio, sender(), n); }
void ZCPVControl::emitSignalCurrentChanged(QObject* o, int n) { EmiteItem(sgItemCambio, o, n); }
// The index that was current before is not passed on.
void ZCPVControl::emitSignalCurrentChanged(const QModelIndex& i, const QModelIndex&)
{
    EmiteItem(sgItemCambio, sender(), FilaYColumna(i));
}
void ZCPVControl::emitSignalCurrentChanged(QObject* o, const QModelIndex& i, const QModelIndex&)
{
    EmiteItem(sgItemCambio, o, FilaYColumna(i));
}
void ZCPVControl::emitSignalItemActivated(int n) { EmiteItem(sgItemActivado, sender(), n); }
void ZCPVControl::emitSignalItemActivated(QObject* o, int n) { EmiteItem(sgItemActivado, o, n); }
void ZCPVControl::emitSignalItemActivated(const QModelIndex& i)
{
    EmiteItem(sgItemActivado, sender(), FilaYColumna(i));
}
void ZCPVControl::emitSignalItemActivated(QObject* o, const QModelIndex& i)
{
    EmiteItem(sgItemActivado, o, FilaYColumna(i));
}
void ZCPVControl::emitSignalItemClicked(int n) { EmiteItem(sgItemSimpleClick, sender(), n); }
void ZCPVControl::emitSignalItemClicked(QObject* o, int n) { EmiteItem(sgItemSimpleClick, o, n); }
void ZCPVControl::emitSignalItemClicked(const QModelIndex& i)
{
    EmiteItem(sgItemSimpleClick, sender(), FilaYColumna(i));
}
void ZCPVControl::emitSignalItemClicked(QObject* o, const QModelIndex& i)
{
    EmiteItem(sgItemSimpleClick, o, FilaYColumna(i));
}
void ZCPVControl::emitSignalItemDoubleClicked(int n) { EmiteItem(sgItemDobleClick, sender(), n); }
void ZCPVControl::emitSignalItemDoubleClicked(QObject* o, int n) { EmiteItem(sgItemDobleClick, o, n); }
void ZCPVControl::emitSignalItemDoubleClicked(const QModelIndex& i)
{
    EmiteItem(sgItemDobleClick, sender(), FilaYColumna(i));
}
void ZCPVControl::emitSignalItemDoubleClicked(QObject* o, const QModelIndex& i)
{
    EmiteItem(sgItemDobleClick, o, FilaYColumna(i));
}
void ZCPVControl::emitSignalButtonClicked() { emit signalPVC(sgBotonPulsado, qobject_cast<QWidget*>(sender())); }
// acepta belongs to the caller, who reads after the emit whether a handler has refused.
void ZCPVControl::emitSignalEdicionIniciada(QWidget* w, bool* acepta) { emit signalPVC(sgEdicionIniciada, w, acepta); }
void ZCPVControl::emitSignalEdicionAceptada(QWidget* w, bool* acepta) { emit signalPVC(sgEdicionAceptada, w, acepta); }
void ZCPVControl::emitSignalEdicionCancelada(QWidget* w, bool* acepta)
{
    emit signalPVC(sgEdicionCancelada, w, acepta);
}
// There is no event here, so the handler gets no values. The answer is not read: gaining the
// keyboard cannot be refused.
void ZCPVControl::emitSignalFocusIn(QWidget* w)
{
    bool acepta = true;
    emit signalPVC(sgGanaFoco, w, nullptr, &acepta);
}
