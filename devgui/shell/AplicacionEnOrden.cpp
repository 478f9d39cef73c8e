#include "devgui/shell/AplicacionEnOrden.h"

#include "basegui/display/ZCCoverFlow.h"
#include "basegui/editors/ZCTecleado.h"
#include "core/values/Espera.h"
#include "core/values/Lectura.h"
#include "core/values/SinPedir.h"
#include "devgui/shell/CajaDeMensaje.h"
#include "devgui/shell/ZCEsperaServidor.h"

#include <QAbstractButton>
#include <QAbstractItemView>
#include <QKeyEvent>
#include <QMainWindow>
#include <QMenu>
#include <QMenuBar>
#include <QMessageBox>
#include <QScopedValueRollback>
#include <QStyleHints>
#include <QThread>

#include <algorithm>
#include <chrono>

namespace {

constexpr int msReposo = 250;    ///< work that never rests holds nobody up for longer
constexpr int turnosQuietos = 3; ///< in the first ones Qt may still have to read what X has sent
constexpr int turnosMinimos = 6;
constexpr int turnosSinReposo = 3; ///< for which each key behind it waits
constexpr int msPorLlegar = 50;    ///< an input method has answered by then
constexpr int msLector = 500;      ///< and a screen reader, which has more to say
constexpr int msSinDestino = 1000; ///< a window that opens has the keyboard by then
constexpr int msSostenida = 200;   ///< a scanner types the same digit twice in no time
constexpr int msCallado = 300;     ///< before a question takes keys
constexpr int msSinEscribir = 800; ///< the same where somebody may be typing on, and slowly
constexpr int msMira = 5, msOtroPrograma = 50;

int& EligePlataforma(int& argc, char** argv)
{
    const bool elegida =
        std::any_of(argv, argv + argc, [](const char* arg) { return QByteArray(arg).endsWith("-platform"); });
    if (!elegida && !qEnvironmentVariableIsSet("QT_QPA_PLATFORM") && !qEnvironmentVariableIsEmpty("DISPLAY"))
        qputenv("QT_QPA_PLATFORM", "xcb");
    // Qt would make clicks of touches itself, past the queue for keys and mouse. Without the extension X makes them.
    if (!qEnvironmentVariableIsEmpty("DISPLAY") && !qEnvironmentVariableIsSet("QT_XCB_NO_XI2") &&
        SucesosX().HayPantallaTactil())
        qputenv("QT_XCB_NO_XI2", "1");
    return argc;
}

/// Whether it is `otra`, or has opened over it.
bool EstaSobre(const QWindow* ventana, const QWindow* otra)
{
    while (ventana && ventana != otra)
        ventana = ventana->transientParent() ? ventana->transientParent() : ventana->parent();
    return ventana;
}

quint32 AhoraX()
{
    using namespace std::chrono;
    return quint32(duration_cast<milliseconds>(steady_clock::now().time_since_epoch()).count());
}

/// What people mean by a click. The editor in a cell may be another one by its turn, but the list is the same.
QWidget* LoQueHayEn(const SucesoX& clic)
{
    QWidget* widget = QApplication::widgetAt(clic.x, clic.y);
    for (QWidget* w = widget; w; w = w->parentWidget())
        if (qobject_cast<QAbstractItemView*>(w))
            return w;
    return widget;
}

/// In a list; none elsewhere.
QModelIndex FilaEn(const QWidget* que, const SucesoX& clic)
{
    const auto* lista = qobject_cast<const QAbstractItemView*>(que);
    return lista ? lista->indexAt(lista->viewport()->mapFromGlobal({clic.x, clic.y})) : QModelIndex();
}

/// A dialog that says how long it takes, and can be cancelled.
bool EsDeEspera(const QWidget* dialogo)
{
    return qobject_cast<const ZCEsperaServidor*>(dialogo) || ZCEsperaServidor::TieneProgreso(dialogo);
}

QWidget* DialogoDeEspera()
{
    QWidget* dialogo = QApplication::activeModalWidget();
    return dialogo && EsDeEspera(dialogo) ? dialogo : nullptr;
}

/// Whether people work in a window while a handler lets events through.
bool SeAtiendeDuranteTrabajo(const SucesoX& suceso)
{
    const QWidget* espera = suceso.EsDeTeclado() ? nullptr : DialogoDeEspera();
    for (const QWidget* w = QWidget::find(suceso.ventana); w; w = w->parentWidget())
        if (w == espera || w->property(propiedadSeAtiende).toBool())
            return true;
    return false;
}

/// It does something for people who wait, and see nothing of it.
bool EsRelojDeOtraVentana(const QObject* receptor, const QWidget* espera)
{
    for (const QObject* o = receptor; o; o = o->parent())
        if (o->isWidgetType())
            return static_cast<const QWidget*>(o)->window() != espera;
    return receptor->inherits("QSingleShotTimer");
}

/// Several buttons or menus have the same letter: the view in which somebody works wins.
QAbstractButton* BotonDeLaVista(const QKeySequence& atajo)
{
    for (const QWidget* vista = QApplication::focusWidget(); vista && !vista->isWindow();
         vista = vista->parentWidget()) {
        QAbstractButton* hallado = nullptr;
        int cuantos = 0;
        for (QAbstractButton* boton : vista->findChildren<QAbstractButton*>())
            if (boton->isVisible() && boton->isEnabled() && boton->shortcut() == atajo) {
                hallado = boton;
                ++cuantos;
            }
        if (cuantos)
            return cuantos == 1 ? hallado : nullptr;
    }
    return nullptr;
}

/// What gets the next key.
QWidget* ConTeclado()
{
    QWidget* desplegado = QApplication::activePopupWidget();
    if (!desplegado || desplegado->focusProxy())
        return desplegado ? desplegado->focusProxy() : QApplication::focusWidget();
    return desplegado->focusWidget() ? desplegado->focusWidget() : desplegado;
}

/// The one that it is, or in whose cell it stands.
QWidget* ListaAlrededor(QWidget* widget)
{
    while (widget && !qobject_cast<QAbstractItemView*>(widget) && !qobject_cast<ZCCoverFlow*>(widget))
        widget = widget->isWindow() ? nullptr : widget->parentWidget();
    return widget;
}

/// The card, editor or dialog in which people are, also while a menu has dropped down in it.
QWidget* VistaConTeclado()
{
    QWidget* widget = QApplication::activePopupWidget() ? nullptr : QApplication::focusWidget();
    while (widget && !widget->isWindow() && !qobject_cast<QMainWindow*>(widget))
        widget = widget->parentWidget();
    return widget ? widget : QApplication::activeWindow();
}

/// Whether people write where the keyboard is, and begin a line with Return. Web pages do not say that of their texts.
bool SeEscribe(bool lineas)
{
    QInputMethodQueryEvent pregunta(Qt::ImEnabled | Qt::ImHints);
    if (QObject* objeto = QGuiApplication::focusObject())
        QCoreApplication::sendEvent(objeto, &pregunta);
    const QVariant como = pregunta.value(Qt::ImHints);
    return pregunta.value(Qt::ImEnabled).toBool() && (!lineas || !como.isValid() || como.toInt() & Qt::ImhMultiLine);
}

bool EsLetra(const QKeyEvent& tecla)
{
    return !tecla.text().isEmpty() && tecla.text().at(0).isPrint() && !tecla.text().at(0).isSpace() &&
           !(tecla.modifiers() & (Qt::AltModifier | Qt::ControlModifier | Qt::MetaModifier));
}

/// What asks while people are at something else, and has a field for the answer.
bool PideTexto(const QObject* dialogo)
{
    const auto* widget = qobject_cast<const QWidget*>(dialogo);
    return widget && (widget->property(propiedadIrrumpe).toBool() ||
                      (qobject_cast<const QDialog*>(widget) && SinPedir::Pedido::Irrumpe() && !EsDeEspera(widget)));
}

/// A dialog without a parent lies over the window in which people are, and gives it the keyboard back like any other.
void PonSobreLaActiva(const QWidget* dialogo)
{
    const QWidget* activa = QApplication::activeWindow();
    if (dialogo->windowModality() == Qt::ApplicationModal && !dialogo->parentWidget() && dialogo->windowHandle() &&
        activa != dialogo)
        dialogo->windowHandle()->setTransientParent(activa ? activa->windowHandle() : nullptr);
}

/// When a cell closes, Qt gives the keyboard from its editor to the table, but not in a window that is not active, nor
/// when its row goes: the next control would have it.
void QuedaEnLaTabla(QWidget* editor)
{
    const QWidget* conTeclado = editor->window()->focusWidget();
    const QWidget* dentro = editor->parentWidget();
    auto* tabla = dentro ? qobject_cast<QAbstractItemView*>(dentro->parentWidget()) : nullptr;
    if (tabla && tabla->viewport() == dentro && tabla->focusPolicy() != Qt::NoFocus && editor->isHidden() &&
        (editor == conTeclado || editor->isAncestorOf(conTeclado)))
        tabla->setFocus();
}

/// Alt and a letter, which Qt would write: people mean a button or menu, even if there is none. AltGr is not Alt.
bool EsOrdenEnCampo(const QObject* receptor, const QKeyEvent& tecla)
{
    return receptor->isWidgetType() &&
           static_cast<const QWidget*>(receptor)->testAttribute(Qt::WA_InputMethodEnabled) &&
           (tecla.modifiers() & (Qt::AltModifier | Qt::ControlModifier)) == Qt::AltModifier &&
           !tecla.text().isEmpty() && tecla.text().at(0).isPrint();
}

} // namespace

AplicacionEnOrden::AplicacionEnOrden(int& argc, char** argv) : QApplication(EligePlataforma(argc, argv), argv)
{
    if (platformName() != QLatin1String("xcb"))
        return;
    m_x = std::make_unique<SucesosX>();
    installNativeEventFilter(this);
    connect(this, &QGuiApplication::focusWindowChanged, this, [this](QWindow* ventana) {
        if (ventana)
            m_ultima = ventana;
    });
}

AplicacionEnOrden::~AplicacionEnOrden() { removeNativeEventFilter(this); }

AplicacionEnOrden* AplicacionEnOrden::Get() { return qobject_cast<AplicacionEnOrden*>(instance()); }

bool AplicacionEnOrden::HayMasTeclas()
{
    const AplicacionEnOrden* aplicacion = Get();
    return aplicacion && aplicacion->EsperaEnCola(SucesoX::Tecla);
}

int AplicacionEnOrden::GetOlvidos()
{
    const AplicacionEnOrden* aplicacion = Get();
    return aplicacion ? aplicacion->m_olvidos : 0;
}

// The door

bool AplicacionEnOrden::nativeEventFilter(const QByteArray& tipo, void* mensaje, long*)
{
    if (tipo != "xcb_generic_event_t")
        return false;
    const SucesoX suceso = m_x->Lee(mensaje);
    if (suceso.clase == SucesoX::Otra)
        return false;
    // A program types two equal keys in one millisecond.
    if (m_enviado && suceso.enviado && suceso.EsElMismo(m_cola.first().suceso)) {
        // What X had sent before has come, too, also when the computer has stood still.
        if (m_cola.first().porVer && m_desdeRafaga.elapsed() >= m_rafaga.GetEspera())
            Decide();
        m_enviado = false;
        if (m_cola.first().porVer)
            return true;
        const Pendiente pendiente = m_cola.takeFirst();
        return pendiente.olvidado || !Entrega(suceso, pendiente.sostenida);
    }
    // The shortest way that an event has taken says how the clocks differ.
    const quint32 desfase = AhoraX() - suceso.hora;
    if (suceso.hora && (!std::exchange(m_hayDesfase, true) || qint32(desfase - m_desfase) < 0))
        m_desfase = desfase;
    const bool sostenida = suceso.clase == SucesoX::Tecla && SeSostiene(suceso);
    if (suceso.clase == SucesoX::TeclaSuelta)
        m_ultimaSuelta = suceso;
    if (suceso.clase == SucesoX::Tecla) {
        MiraSiLee(suceso, sostenida);
        const bool deAntes = PuedeLeerse() && GetDialogoVisto(suceso) != activeModalWidget();
        if (!deAntes && EsPronto(suceso, sostenida))
            return true;
        // Where nothing is held back, its letters have gone by.
        if (!m_retiene && m_rafaga.EsLectura() && GetAdonde() == ANadie) {
            beep();
            return true;
        }
        QWidget* espera = DialogoDeEspera();
        if (espera && (!EstaEnReposo() || qobject_cast<ZCEsperaServidor*>(espera)) &&
            (m_x->EsEscape(suceso.codigo) || EsRetornoParaEspera(espera, suceso))) {
            postEvent(espera, new QKeyEvent(QEvent::KeyPress, Qt::Key_Escape, Qt::NoModifier));
            return true;
        }
    }
    if (suceso.clase == SucesoX::Boton && !SeVeia(suceso))
        return true;
    if (PasaEnSeguida(suceso))
        return suceso.clase != SucesoX::Movimiento && !Entrega(suceso, sostenida);
    if (!EstaEnReposo()) {
        // A list that has dropped down gets all clicks.
        QWidget* espera = activePopupWidget() && suceso.clase == SucesoX::Boton ? DialogoDeEspera() : nullptr;
        const QPoint lugar(suceso.x, suceso.y);
        if (espera && espera->geometry().contains(lugar)) {
            if (auto* boton = qobject_cast<QAbstractButton*>(espera->childAt(espera->mapFromGlobal(lugar))))
                QMetaObject::invokeMethod(boton, "click", Qt::QueuedConnection);
            return true;
        }
        if (SeAtiendeDuranteTrabajo(suceso))
            return false;
    }
    Encola(suceso, sostenida);
    return true;
}

bool AplicacionEnOrden::EsperaEnCola(SucesoX::EClase clase, int codigo) const
{
    return std::any_of(m_cola.begin(), m_cola.end(), [&](const Pendiente& p) {
        return p.suceso.clase == clase && (codigo < 0 || p.suceso.codigo == codigo);
    });
}

bool AplicacionEnOrden::PasaEnSeguida(const SucesoX& suceso) const
{
    switch (suceso.clase) {
    // What is dropped lands where the mouse is now.
    case SucesoX::Movimiento: return !EsperaEnCola(SucesoX::Boton);
    case SucesoX::BotonSuelto: return !EsperaEnCola(SucesoX::Boton, suceso.codigo);
    // Alt that comes up before its letter opens a menu.
    case SucesoX::TeclaSuelta: return m_cola.isEmpty();
    default: break;
    }
    if (!m_cola.isEmpty() || m_porLlegar || !m_reposo || !EstaEnReposo() ||
        (suceso.clase == SucesoX::Tecla && PuedeLeerse()))
        return false;
    const QWidget* ventana = QWidget::find(suceso.ventana);
    return suceso.clase != SucesoX::Tecla || (ventana && ventana->isVisible() && GetDestino());
}

/// A key that is held down, and not typed again. For each press, once.
bool AplicacionEnOrden::SeSostiene(const SucesoX& tecla)
{
    quint32& desde = m_pulsada[tecla.codigo & 0xff];
    if (m_ultimaSuelta.codigo != tecla.codigo || m_ultimaSuelta.hora != tecla.hora)
        desde = tecla.hora;
    return tecla.hora - desde >= msSostenida;
}

/// Whether a key goes on in what it has opened, closed or found itself: it is held too long, or pressed twice. What
/// practised people press on purpose arrives.
bool AplicacionEnOrden::EsDeMas(const SucesoX& tecla, bool sostenida)
{
    // Those that another program sends may have no time.
    const bool enSeguida = tecla.hora && qint32(tecla.hora + m_desfase - m_hecho) <= doubleClickInterval();
    if (m_x->EsModificador(tecla.codigo)) { // it belongs to the next one, and is work itself
        if (!enSeguida)
            m_ultimaTecla = {};
        return false;
    }
    QWidget* foco = ConTeclado();
    QWidget* lista = ListaAlrededor(foco);
    QWidget* lugar = lista ? lista : foco;
    const bool enFilas = lista && lista == foco, enCelda = lista && lista != foco;
    const bool misma = tecla.codigo == m_ultimaTecla.codigo, ahi = misma && lugar == m_ultimaTecla.lugar;
    if (sostenida) {
        const bool sigue = m_x->EsRetorno(tecla.codigo)    ? ahi && (enCelda || SeEscribe(true))
                           : m_x->EsSuprimir(tecla.codigo) ? ahi && !enFilas && SeEscribe(false)
                                                           : !m_x->EsEscape(tecla.codigo);
        if (!sigue)
            m_hecho = AhoraX(); // worn keys bounce as they come up
        return !sigue;
    }
    if (misma && enSeguida) {
        const bool cerrada = !m_ultimaTecla.vista || !m_ultimaTecla.vista->isVisible();
        const bool conAlt = m_x->ConAlt(tecla);
        // Behind a card lies another one, half written; behind a dialog its own, which people accept, too. There they
        // go on with Return in their field.
        const bool vuelve =
            cerrada && !m_nuevos.contains(foco) &&
            (!m_ultimaTecla.enDialogo || (!conAlt && (enFilas || qobject_cast<QAbstractButton*>(foco))));
        if ((vuelve && (conAlt || m_x->EsRetorno(tecla.codigo))) || (!ahi && m_x->EsSuprimir(tecla.codigo))) {
            DiceQueHayLetra();
            beep();
            return true;
        }
    }
    QWidget* vista = VistaConTeclado();
    m_ultimaTecla = {tecla.codigo, lugar, vista, vista && vista->isWindow()};
    m_nuevos.clear();
    return false;
}

/// A menu bar would take the keyboard when Alt comes up, had it not seen that it was for a letter.
void AplicacionEnOrden::DiceQueHayLetra()
{
    QShortcutEvent visto({}, 0);
    QApplication::notify(this, &visto);
}

/// Whether somebody clicks again on what has just opened a view beside it: that was meant once, and is seen only now.
bool AplicacionEnOrden::EsClicDeMas(const SucesoX& clic, const QWidget* que) const
{
    const QWidget* vista = VistaConTeclado();
    return que && que == m_pulsado && m_suFila == FilaEn(que, clic) && vista && !vista->isAncestorOf(que) &&
           m_nuevos.contains(focusWidget()) && clic.hora &&
           qint32(clic.hora + m_desfase - m_hecho) <= doubleClickInterval();
}

/// Of a double click of the left button.
bool AplicacionEnOrden::EsSegundaMitad(const SucesoX& clic) const
{
    const QPoint lejos(clic.x - m_ultimoClic.x, clic.y - m_ultimoClic.y);
    return clic.codigo == 1 && m_ultimoClic.codigo == 1 &&
           clic.hora - m_ultimoClic.hora < quint32(doubleClickInterval()) &&
           lejos.manhattanLength() <= 2 * styleHints()->mouseDoubleClickDistance();
}

/// Whether what lies under the mouse was there when somebody clicked: while a program is at work he sees what was there
/// before. The second half of a double click is meant for what the first has found, and not for what lay below its
/// window; only in menus and lists that drop down people choose with it.
bool AplicacionEnOrden::SeVeia(const SucesoX& clic)
{
    const QWidget* que = LoQueHayEn(clic);
    const bool segunda = EsSegundaMitad(clic) && que && que->window()->windowType() != Qt::Popup;
    if (segunda && que->window() != m_ventanaDelClic)
        return false;
    if (!segunda) {
        m_ultimoClic = clic;
        m_ventanaDelClic = que ? que->window() : nullptr;
    }
    const auto aparicion = m_apariciones.constFind(que);
    if (aparicion == m_apariciones.constEnd() || !clic.hora)
        return true;
    const quint32 cuando = m_ultimoClic.hora + m_desfase;
    const auto antesDe = [cuando](quint32 otra) { return qint32(cuando - otra) < 0; };
    return !antesDe(aparicion->visible) || (aparicion->oculta && antesDe(aparicion->oculta));
}

/// Return presses the one button of a wait only for who has seen it, and is not typing ahead.
bool AplicacionEnOrden::EsRetornoParaEspera(const QWidget* espera, const SucesoX& tecla) const
{
    return qobject_cast<const ZCEsperaServidor*>(espera) && !EsperaEnCola(SucesoX::Tecla) &&
           AhoraX() - m_apariciones.value(espera).visible >= quint32(msSinEscribir) && m_x->EsRetorno(tecla.codigo);
}

void AplicacionEnOrden::Encola(const SucesoX& suceso, bool sostenida)
{
    // It does not pile up.
    const auto acabaEn = [&](SucesoX::EClase clase) {
        return m_cola.size() > int(m_enviado) && m_cola.last().suceso.clase == clase &&
               m_cola.last().suceso.codigo == suceso.codigo;
    };
    if (sostenida && acabaEn(SucesoX::TeclaSuelta))
        m_cola.removeLast();
    if (sostenida && acabaEn(SucesoX::Tecla))
        return;
    if (suceso.clase == SucesoX::Movimiento && acabaEn(SucesoX::Movimiento))
        m_cola.removeLast();
    Pendiente pendiente;
    pendiente.suceso = suceso;
    pendiente.sostenida = sostenida;
    if (suceso.clase == SucesoX::Boton)
        pendiente.donde = LoQueHayEn(suceso);
    pendiente.sobreAlgo = pendiente.donde;
    if (suceso.EsDeTeclado() && PuedeLeerse()) {
        pendiente.porVer = true;
        pendiente.codigo = suceso.clase == SucesoX::Tecla ? m_rafaga.GetCodigo() : QString();
        pendiente.donde = GetDialogoVisto(suceso);
        pendiente.olvidado = m_pregunta && pendiente.donde != m_pregunta; // unless it is a code
    }
    m_cola.append(pendiente);
    PonReloj(0);
}

bool AplicacionEnOrden::Entrega(const SucesoX& suceso, bool sostenida)
{
    if (suceso.clase == SucesoX::Tecla && EsDeMas(suceso, sostenida))
        return false;
    if (suceso.clase == SucesoX::Boton) {
        QWidget* que = LoQueHayEn(suceso);
        if (EsClicDeMas(suceso, que))
            return false;
        m_pulsado = que;
        m_suFila = FilaEn(que, suceso);
        m_ultimaTecla = {};
        m_nuevos.clear();
    }
    if (suceso.clase == SucesoX::Tecla) {
        m_porLlegar = true;
        m_msPorLlegar = msPorLlegar;
        m_desdeNoticia.start();
    }
    m_sostenida = sostenida;
    EmpiezaTrabajo();
    return true;
}

void AplicacionEnOrden::EmpiezaTrabajo()
{
    m_reposo = false;
    m_turnos = m_quietos = 0;
    m_vistos = m_sucesos - 1;
    m_desdeEntrega.start();
    PonReloj(0);
}

void AplicacionEnOrden::OlvidaLoTecleado()
{
    ++m_olvidos;
    const int antes = m_cola.size();
    for (int i = antes - 1; i >= 0; --i) {
        Pendiente& p = m_cola[i];
        if (!p.porVer && !p.codigo.isEmpty())
            continue;
        if (p.suceso.clase == SucesoX::Tecla && m_x->EsLetra(p.suceso))
            m_texto.start();
        if (p.porVer || (m_enviado && i == 0))
            p.olvidado = !p.suceso.EsSuelta(); // unless it is a code
        else if (!p.suceso.EsSuelta() || EsperaEnCola(p.suceso.GetPulsacion(), p.suceso.codigo))
            m_cola.removeAt(i);
    }
    if (m_cola.size() < antes)
        beep();
}

// Questions

void AplicacionEnOrden::EmpiezaPregunta(QWidget* pregunta, bool escrita)
{
    const bool escribe = HayMasTeclas() || (m_desdeLetra.isValid() && m_desdeLetra.elapsed() < 2 * msSinEscribir);
    m_preguntaEscrita = escrita;
    m_msPregunta = escrita && escribe ? msSinEscribir : msCallado;
    OlvidaLoTecleado();
    m_pregunta = pregunta;
    m_preguntaVista = false;
}

/// Whether a key comes before anybody can have read the question, or is still held down from then.
bool AplicacionEnOrden::EsPronto(const SucesoX& tecla, bool sostenida)
{
    if (!m_pregunta || activeModalWidget() != m_pregunta)
        return false;
    if (m_preguntaVista && m_callado.elapsed() >= m_msPregunta && !sostenida) {
        m_pregunta.clear();
        return false;
    }
    m_callado.start();
    if (m_preguntaEscrita)
        m_msPregunta = msSinEscribir;
    if (m_x->EsLetra(tecla))
        m_texto.start();
    if (!sostenida)
        beep();
    return true;
}

/// A running text answers no question, neither by its letters nor by the space or Return behind one. Nor do these press
/// a button. Who has ended it answers at once what that has opened.
bool AplicacionEnOrden::EsRestoDeTexto(const QObject* receptor, const QKeyEvent& tecla)
{
    const auto* widget = qobject_cast<const QWidget*>(receptor);
    if (!widget)
        return false;
    const bool letra = EsLetra(tecla);
    if (letra)
        m_texto.start();
    const bool retorno = tecla.key() == Qt::Key_Return || tecla.key() == Qt::Key_Enter;
    const bool acaba =
        (retorno || tecla.key() == Qt::Key_Space) && m_texto.isValid() && m_texto.elapsed() < msSinEscribir;
    if (qobject_cast<QMessageBox*>(widget->window()))
        return letra || acaba;
    if (acaba && !activePopupWidget() && qobject_cast<const QAbstractButton*>(widget))
        return true;
    if (retorno || tecla.key() == Qt::Key_Tab || tecla.key() == Qt::Key_Backtab || tecla.key() == Qt::Key_Escape ||
        PasaDeLargo(&tecla) || qobject_cast<const QMenu*>(widget))
        m_texto.invalidate();
    return false;
}

// The loop

bool AplicacionEnOrden::EstaEnReposo() const { return !GetEspera() && m_nivel < thread()->loopLevel(); }

const QWidget* AplicacionEnOrden::GetEspera() const
{
    return m_nivelEspera == thread()->loopLevel() ? m_espera : nullptr;
}

void AplicacionEnOrden::AtiendeEspera(const QWidget* ventana, QEventLoop::ProcessEventsFlags sucesos)
{
    const QScopedValueRollback<const QWidget*> espera(m_espera, ventana);
    const QScopedValueRollback<int> nivel(m_nivelEspera, thread()->loopLevel());
    DejaPasarSucesos(sucesos);
}

void AplicacionEnOrden::Cuenta(QObject* receptor, const QEvent* suceso)
{
    switch (suceso->type()) {
    case QEvent::Paint:
    case QEvent::UpdateRequest:
    case QEvent::MouseMove:
    case QEvent::HoverEnter:
    case QEvent::HoverMove:
    case QEvent::HoverLeave:
    case QEvent::Enter:
    case QEvent::Leave:
    case QEvent::ToolTip: return;
    case QEvent::KeyPress:
        // A screen reader takes it from the window, and gives it back.
        m_porLlegar = m_porLlegar && !receptor->isWidgetType();
        m_msPorLlegar = msLector;
        m_desdeNoticia.start();
        break;
    // It may write the letter before, and give the key back after that.
    case QEvent::InputMethod: m_desdeNoticia.start(); break;
    case QEvent::Shortcut: m_porLlegar = false; break;
    default: break;
    }
    ++m_sucesos;
}

bool AplicacionEnOrden::notify(QObject* receptor, QEvent* suceso)
{
    if (QThread::currentThread() != thread())
        return QApplication::notify(receptor, suceso);
    switch (suceso->type()) {
    case QEvent::Timer:
        if (receptor == this && static_cast<QTimerEvent*>(suceso)->timerId() == m_reloj.timerId()) {
            Turno();
            return true;
        }
        if (GetEspera() && EsRelojDeOtraVentana(receptor, m_espera))
            return true; // it comes again
        break;
    case QEvent::FocusOut:
        // The wait takes the keyboard for a moment. Who was writing in a cell has not left it for that.
        if (GetEspera() && receptor->isWidgetType() && static_cast<QWidget*>(receptor)->window() != m_espera)
            return true;
        break;
    case QEvent::Polish:
        if (m_x)
            m_nuevos.insert(receptor);
        if (auto* mensaje = qobject_cast<QMessageBox*>(receptor))
            PreparaMensaje(*mensaje);
        break;
    case QEvent::WindowUnblocked: {
        // Its dialog is about to go, and X drops the keys that come until the window manager has noticed.
        const QWindow* dialogo = focusWindow();
        auto* debajo = qobject_cast<QWindow*>(receptor);
        if (m_x && debajo && dialogo && dialogo->transientParent() == debajo && debajo->isVisible() &&
            m_x->GetVentanaConTeclado() == dialogo->winId())
            m_x->DaTeclado(quint32(debajo->winId()));
        break;
    }
    case QEvent::Hide:
        m_delEscritorio.erase(receptor);
        if (m_x && receptor->isWidgetType())
            m_apariciones[receptor].oculta = AhoraX();
        if (receptor->isWidgetType())
            QuedaEnLaTabla(static_cast<QWidget*>(receptor));
        break;
    case QEvent::Show:
        // Panels in a scene are no dialogs of the desktop either.
        if (qobject_cast<QDialog*>(receptor) &&
            static_cast<QWidget*>(receptor)->testAttribute(Qt::WA_DontShowOnScreen) &&
            !static_cast<QWidget*>(receptor)->graphicsProxyWidget())
            m_delEscritorio.try_emplace(receptor);
        if (m_x && receptor->isWidgetType()) {
            m_apariciones[receptor].visible = AhoraX();
            PonSobreLaActiva(static_cast<QWidget*>(receptor));
        }
        if (qobject_cast<QMessageBox*>(receptor))
            EmpiezaPregunta(static_cast<QWidget*>(receptor), false);
        else if (PideTexto(receptor))
            EmpiezaPregunta(static_cast<QWidget*>(receptor), true);
        break;
    case QEvent::Paint:
        // What lies in it may cover all of it.
        if (m_pregunta && !m_preguntaVista && receptor->isWidgetType() &&
            static_cast<QWidget*>(receptor)->window() == m_pregunta) {
            m_preguntaVista = true;
            m_callado.start();
        }
        break;
    case QEvent::KeyPress:
        if (EsRestoDeTexto(receptor, *static_cast<QKeyEvent*>(suceso))) {
            Cuenta(receptor, suceso);
            beep();
            return true;
        }
        if (!static_cast<QKeyEvent*>(suceso)->text().trimmed().isEmpty())
            m_desdeLetra.start();
        break;
    case QEvent::Shortcut: {
        // Qt no longer knows it of a key that has waited.
        if (m_sostenida && receptor->property("autoRepeat") == QVariant(false))
            return true;
        m_texto.invalidate();
        const auto* atajo = static_cast<QShortcutEvent*>(suceso);
        auto* suyo = qobject_cast<QAbstractButton*>(receptor);
        // Qt lets them take turns, and calls the last one of a round unambiguous.
        QAbstractButton* otro =
            atajo->isAmbiguous() || suyo || qobject_cast<QMenuBar*>(receptor) ? BotonDeLaVista(atajo->key()) : nullptr;
        m_boton = otro ? otro : suyo;
        if (otro && (atajo->isAmbiguous() || otro != suyo)) {
            Cuenta(receptor, suceso);
            m_boton->animateClick();
            DiceQueHayLetra();
            return true;
        }
        break;
    }
    default: break;
    }
    Cuenta(receptor, suceso);
    const QScopedValueRollback<int> nivel(m_nivel, thread()->loopLevel());
    if (suceso->type() == QEvent::KeyPress && EsOrdenEnCampo(receptor, *static_cast<QKeyEvent*>(suceso))) {
        const auto& tecla = *static_cast<QKeyEvent*>(suceso);
        QKeyEvent sinLetra(tecla.type(), tecla.key(), tecla.modifiers(), tecla.nativeScanCode(),
                           tecla.nativeVirtualKey(), tecla.nativeModifiers(), QString(), tecla.isAutoRepeat(),
                           ushort(tecla.count()));
        const bool hecho = QApplication::notify(receptor, &sinLetra);
        suceso->setAccepted(sinLetra.isAccepted());
        return hecho;
    }
    const bool pulsa = suceso->type() == QEvent::MouseButtonPress && mouseButtons() & Qt::LeftButton;
    const QPointer<QAbstractButton> boton(pulsa ? qobject_cast<QAbstractButton*>(receptor) : nullptr);
    const bool dejaMenu = suceso->type() == QEvent::KeyPress && qobject_cast<QMenu*>(receptor) &&
                          static_cast<QKeyEvent*>(suceso)->key() == Qt::Key_Escape &&
                          !qobject_cast<QMenuBar*>(focusWidget());
    const Lectura alDejar;
    const bool hecho = QApplication::notify(receptor, suceso);
    // Who has opened it by mouse would be left in the menu bar, where the next letters open another one.
    if (auto* barra = dejaMenu ? qobject_cast<QMenuBar*>(focusWidget()) : nullptr)
        QApplication::notify(barra, suceso);
    // Qt takes the keyboard there first. When the field that is left shows a message, that has got the release. Who has
    // given up waiting until it was stored does not mean the button any more.
    if (boton && alDejar.Abandonada())
        boton->setDown(false);
    else if (boton && boton->isDown() && boton->isVisible() && !(mouseButtons() & Qt::LeftButton) &&
             !activePopupWidget())
        boton->click();
    return hecho;
}

void AplicacionEnOrden::PonReloj(int ms)
{
    if (m_reloj.isActive() && m_ms == ms)
        return;
    m_ms = ms;
    m_reloj.start(ms, this);
}

/// Qt overlooks that a window has the keyboard again when a list that has dropped down is still open.
void AplicacionEnOrden::ActivaLaQueTieneTeclado()
{
    const QWindow* foco = focusWindow();
    // Of a dialog that goes as it comes Qt hears too late, and keeps to it when X has given the keyboard back.
    const quint32 devuelto = foco && !foco->isVisible() ? m_x->GetVentanaConTeclado() : 0;
    if (QWidget::find(devuelto)) {
        m_x->DaTeclado(0);
        m_x->DaTeclado(devuelto);
    }
    QWidget* ventana = foco && foco->isVisible() && !activePopupWidget() ? QWidget::find(foco->winId()) : nullptr;
    if (ventana && !activeWindow())
        setActiveWindow(ventana);
}

/// Between two of them the loop has gone round once.
void AplicacionEnOrden::Turno()
{
    // One with a menu stays down until that closes.
    const bool pulsado = m_boton && m_boton->isDown() && !activePopupWidget();
    m_quietos = m_vistos == m_sucesos && !pulsado ? m_quietos + 1 : 0;
    const bool quieta = m_quietos >= turnosQuietos;
    m_vistos = m_sucesos;
    if (!EstaEnReposo())
        return PonReloj(msMira);
    if (m_porLlegar && m_desdeNoticia.elapsed() < m_msPorLlegar)
        return PonReloj(1);
    m_porLlegar = false;
    if (!m_reposo) {
        // One that takes long is no sign of it: it asks the server.
        const bool cansado = ++m_turnos >= turnosMinimos && m_desdeEntrega.elapsed() >= msReposo;
        m_reposo = quieta || cansado || (m_sinReposo && !pulsado && m_turnos >= turnosSinReposo);
        m_sinReposo = !quieta && (m_sinReposo || cansado);
        m_hecho = AhoraX();
    }
    if (m_reposo) {
        ActivaLaQueTieneTeclado();
        RecuperaCodigos();
    }
    if (m_cola.isEmpty() && m_reposo && !m_apartados.isEmpty()) {
        PonReloj(msOtroPrograma);
    } else if (m_cola.isEmpty() && m_reposo) {
        m_reloj.stop();
        if (AhoraX() - m_ultimoClic.hora - m_desfase > quint32(doubleClickInterval()))
            m_apariciones.clear();
    } else if (m_cola.isEmpty()) {
        PonReloj(0);
    } else if (m_reposo || !m_cola.first().suceso.EsPulsacion())
        DaSiguiente();
    else
        PonReloj(0);
}

/// The window that has the keyboard, when it may have it. Null while another one is opening or closing.
QWindow* AplicacionEnOrden::GetDestino()
{
    QWindow* foco = focusWindow();
    const QWindow* modal = modalWindow();
    if (!foco || !foco->isVisible() || qobject_cast<ZCEsperaServidor*>(activeModalWidget()))
        return nullptr;
    const bool libre = !modal || activePopupWidget() || EstaSobre(foco, modal) ||
                       (modal->modality() == Qt::WindowModal && !EstaSobre(modal, foco));
    return libre ? foco : nullptr;
}

void AplicacionEnOrden::DaSiguiente()
{
    PonReloj(msMira);
    if (m_enviado && QWidget::find(m_cola.first().suceso.ventana))
        return;
    m_enviado = false;
    Pendiente& siguiente = m_cola.first();
    SucesoX& suceso = siguiente.suceso;
    if (suceso.EsDeTeclado()) {
        // Somebody has typed ahead, and looks at something else until it is done.
        const quint32 conTeclado = m_x->GetVentanaConTeclado();
        if (conTeclado > 1 && !QWidget::find(conTeclado)) {
            m_sinDestino.invalidate();
            return PonReloj(msOtroPrograma);
        }
        QWindow* destino = GetDestino();
        if (!destino) {
            if (!m_sinDestino.isValid())
                m_sinDestino.start();
            if (m_sinDestino.elapsed() < msSinDestino || qobject_cast<ZCEsperaServidor*>(activeModalWidget()))
                return;
            destino = modalWindow() ? modalWindow() : m_ultima.data();
            if (destino)
                destino->requestActivate();
        }
        m_sinDestino.invalidate();
        if (!DaCodigo())
            return;
        if (destino)
            suceso.ventana = quint32(destino->winId());
    }
    // While a list has dropped down it gets all clicks, and it may have closed meanwhile.
    const QWidget* suya = QWidget::find(suceso.ventana);
    const bool deRaton = !suceso.EsDeTeclado() && suceso.clase != SucesoX::Cierre;
    if (const QWidget* debajo = deRaton && !(suya && suya->isVisible()) ? widgetAt(suceso.x, suceso.y) : nullptr) {
        const QPoint lugar = debajo->window()->mapFromGlobal({suceso.x, suceso.y});
        suceso.PonVentana(quint32(debajo->window()->winId()), lugar.x(), lugar.y());
    }
    const bool sigueAhi = !siguiente.sobreAlgo || (siguiente.donde && LoQueHayEn(suceso) == siguiente.donde);
    if (!sigueAhi || !QWidget::find(suceso.ventana)) {
        // Another button may lie there now.
        const SucesoX perdido = suceso;
        m_cola.removeFirst();
        for (int i = 0; perdido.clase == SucesoX::Boton && i < m_cola.size(); ++i)
            if (m_cola.at(i).suceso.clase == SucesoX::BotonSuelto && m_cola.at(i).suceso.codigo == perdido.codigo) {
                m_cola.removeAt(i);
                break;
            }
        return PonReloj(0);
    }
    m_enviado = true;
    m_x->Envia(suceso, suceso.ventana);
}

#include "moc_AplicacionEnOrden.cpp"
