/*
 * Edits one document, either a file of a bank or the code of a handler, with a constructor for
 * each. Both start with Init(), which makes the layout and listens to changes in banks and boxes;
 * the kind of document then decides whether there is an editor, an image, a drawing or a web page
 * beside it. A handler's window also owns the undo stack of its changes and is listed so that
 * GetVentana() can find it. OnUpdateView() keeps the window in step with the model: it drops or
 * closes the step being typed before the object goes, and looks for the document again afterwards.
 */
#include "devgui/script/ZCEditScript.h"

#include "basegui/app/ZCAction.h"
#include "core/kinds/EventoSlot.h"
#include "core/model/AvisosBanco.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/editors/undo/ZCUndoCommandMO.h"
#include "devgui/script/EditorCodigo.h"
#include "devgui/web/ZCWebView.h"

#include <Qsci/qsciscintilla.h>

#include <QKeyEvent>
#include <QLabel>
#include <QSplitter>
#include <QSvgRenderer>
#include <QSvgWidget>
#include <QTabWidget>
#include <QToolBar>
#include <QVBoxLayout>

int ZCEditScript::m_nDefaultZoom = 0;
int ZCEditScript::m_nDefaultEolMode = QsciScintilla::EolUnix;
int ZCEditScript::m_nDefaultFoldStyle = QsciScintilla::BoxedTreeFoldStyle;
bool ZCEditScript::m_bDefaultAutoIndent = true;
double ZCEditScript::m_dTextSizeMultiplierAyuda = 1;
// May stay null; the handler's constructor then passes a null stack on.
QUndoStack* (*ZCEditScript::m_getPila)(const ZCMapObjeto*) = nullptr;

// Only windows made for a handler are added. The list is built on first use, so it does not depend
// on the order in which statics are initialised.
static QList<ZCEditScript*>& VentanasDeHandler()
{
    static QList<ZCEditScript*> ventanas;
    return ventanas;
}

ZCEditScript::ZCEditScript(const ZCMapCaja* caja, ZCBankFile* file, QWidget* parent)
    : QWidget(parent), m_caja(caja), m_fichero(file), m_senda(file->GetFullPath())
{
    const QString extension = file->GetExtension();
    Init();
    QWidget* segundo = nullptr;
    // An image is only shown: this returns before any editor, action or toolbar is made, which is
    // why other methods check m_editor first.
    if (extension == QLatin1String("jpg") || extension == QLatin1String("png")) {
        m_tipoFichero = extension == QLatin1String("jpg") ? ficheroJpg : ficheroPng;
        layout()->addWidget(CreaImagen());
        return;
    }
    // An svg file gets both: its source in the editor and the drawing below it, in a vertical
    // splitter.
    if (extension == QLatin1String("svg"))
        segundo = CreaSvg();
    m_conAyuda = extension == QLatin1String("js");
    CreateEditScintilla(extension);
    if (m_tipoFichero == ficheroHtml)
        CreateEditWeb();
    CreateActions();
    CreateToolbar(m_conAyuda);
    if (m_web) {
        // Made without a parent; addTab() takes it over. The toolbar goes inside this tab because
        // it serves the source, not the page.
        auto* fuente = new QWidget;
        auto* caja2 = new QVBoxLayout(fuente);
        caja2->setContentsMargins(0, 0, 0, 0);
        caja2->setSpacing(0);
        caja2->addWidget(m_toolBar);
        caja2->addWidget(m_editor);
        m_pestanas->addTab(m_web, tr("Página"));
        m_pestanas->addTab(fuente, tr("Código fuente"));
        layout()->addWidget(m_pestanas);
    } else {
        layout()->addWidget(m_toolBar);
        m_divisor = new QSplitter(segundo ? Qt::Vertical : Qt::Horizontal, this);
        m_divisor->addWidget(m_editor);
        m_divisor->setStretchFactor(0, 2);
        if (segundo)
            m_divisor->addWidget(segundo);
        layout()->addWidget(m_divisor);
    }
    ActualizaSoloLectura();
}

ZCEditScript::ZCEditScript(ZCMapObjeto* handler, QWidget* parent)
    : QWidget(parent), m_caja(handler->GetCaja()), m_evento(handler), m_camino(handler)
{
    Init();
    // From now on its changes are recorded here: older steps would take them back, too.
    ZCUndoCommandMO::Caduca(handler, m_getPila ? m_getPila(handler) : nullptr);
    // The window takes over the history kept for this handler, or begins an empty one if there is
    // none. As its parent, it destroys the stack when it closes.
    m_pila = ZCUndoCommand::TomaHistoria(handler);
    if (!m_pila)
        m_pila = new QUndoStack;
    m_pila->setParent(this);
    VentanasDeHandler().append(this);
    // A handler in another language keeps its stack and its place in the list, but has no editor.
    if (GetLenguajeEventoSlot(handler) != 1)
        return;
    m_conAyuda = true;
    CreateEditScintilla(QStringLiteral("js"));
    CreateActions();
    CreateToolbar(true);
    m_divisor = new QSplitter(Qt::Horizontal, this);
    m_divisor->addWidget(m_editor);
    m_divisor->setStretchFactor(0, 2);
    layout()->addWidget(m_toolBar);
    layout()->addWidget(m_divisor);
    ActualizaSoloLectura();
}

ZCEditScript* ZCEditScript::GetVentana(const ZCMapObjeto* handler)
{
    // A null handler finds nothing, even if some window has lost its own and holds null, too.
    for (ZCEditScript* ventana : qAsConst(VentanasDeHandler()))
        if (handler && ventana->m_evento == handler)
            return ventana;
    return nullptr;
}

ZCEditScript::~ZCEditScript()
{
    // The typing is closed first, while the editor and the stack still exist.
    TerminaTecleo();
    VentanasDeHandler().removeOne(this);
    if (m_web)
        m_web->disconnect(this); // it goes later
    // The editor is a child, destroyed by the base class once the members of this one have gone,
    // so its events must stop coming here.
    if (m_editor)
        m_editor->removeEventFilter(this);
}

// Has to run before anything is added through layout(), which does not exist until then. The
// notice is the first widget, so it appears above whatever the constructors add.
void ZCEditScript::Init()
{
    auto* caja = new QVBoxLayout(this);
    caja->setContentsMargins(0, 0, 0, 0);
    caja->setSpacing(0);
    m_aviso = new QLabel(this);
    m_aviso->setWordWrap(true);
    m_aviso->setMargin(6);
    m_aviso->setAutoFillBackground(true);
    m_aviso->setBackgroundRole(QPalette::AlternateBase);
    m_aviso->hide();
    caja->addWidget(m_aviso);

    // Starting the timer again before it fires puts the rebuilding off, so several starts in a row
    // end in a single RehazPagina().
    m_rehacerPagina.setSingleShot(true);
    connect(&m_rehacerPagina, &QTimer::timeout, this, &ZCEditScript::RehazPagina);
    connect(GetAvisosBanco(), &AvisosBanco::modificado, this, &ZCEditScript::OnItemModificado);
    connect(GetAvisosBanco(), &AvisosBanco::borrado, this, &ZCEditScript::OnItemBorrado);
    connect(GetEstibador(), &ZCMapEstibador::signalCajaModified, this, [this](const ZCMapCaja* cual) {
        if (cual == m_caja)
            ActualizaSoloLectura();
    });
}

void ZCEditScript::CreateEditScintilla(const QString& extension)
{
    static const QHash<QString, int> tipos{{QStringLiteral("qml"), ficheroQml},   {QStringLiteral("js"), ficheroJs},
                                           {QStringLiteral("css"), ficheroCss},   {QStringLiteral("htm"), ficheroHtml},
                                           {QStringLiteral("html"), ficheroHtml}, {QStringLiteral("xml"), ficheroXml},
                                           {QStringLiteral("svg"), ficheroSvg}};
    // Extensions are compared as they are, and one that is not in the table gives ficheroOtro.
    m_tipoFichero = tipos.value(extension, ficheroOtro);
    m_editor = new QsciScintilla(this);
    PreparaEditorCodigo(m_editor, extension);
    // The text is loaded before textChanged is connected, so loading does not count as typing.
    // Emptying the undo buffer then keeps the editor's own undo from going back to a blank text.
    reload();
    m_editor->SendScintilla(QsciScintilla::SCI_EMPTYUNDOBUFFER);
    m_editor->installEventFilter(this);
    setFocusProxy(m_editor);
    connect(m_editor, &QsciScintilla::textChanged, this, &ZCEditScript::onTextChanged);
    connect(m_editor, &QsciScintilla::selectionChanged, this, &ZCEditScript::onSelectionChanged);
    // Somebody types where nobody can.
    connect(m_editor, &QsciScintilla::SCN_MODIFYATTEMPTRO, this, [this] { SePuedeEscribir(true); });
}

QWidget* ZCEditScript::CreaImagen()
{
    auto* etiqueta = new QLabel(this);
    etiqueta->setAlignment(Qt::AlignCenter);
    QPixmap imagen;
    // Data that cannot be read as an image leaves the label empty.
    if (imagen.loadFromData(m_fichero->GetContenido()))
        etiqueta->setPixmap(imagen);
    return etiqueta;
}

QWidget* ZCEditScript::CreaSvg()
{
    auto* marco = new QWidget;
    auto* fila = new QHBoxLayout(marco);
    auto* dibujo = new QSvgWidget;
    dibujo->load(m_fichero->GetContenido());
    // The drawing may shrink but does not grow beyond its own size: one of 64 by 64 stays that way
    // in a wide window, centred by the stretches at its sides.
    dibujo->setMaximumSize(dibujo->renderer()->defaultSize());
    fila->addStretch();
    fila->addWidget(dibujo);
    fila->addStretch();
    return marco;
}

QString ZCEditScript::GetNombre() const
{
    if (m_fichero)
        return m_fichero->GetNombre();
    return m_evento ? m_evento->GetIdentificador().GetTexto() : QString();
}

// Keys and keyboard

void ZCEditScript::focusInEvent(QFocusEvent* event)
{
    QWidget::focusInEvent(event);
    if (m_editor)
        m_editor->setFocus(Qt::OtherFocusReason);
}

bool ZCEditScript::eventFilter(QObject* objeto, QEvent* event)
{
    if (objeto != m_editor)
        return QWidget::eventFilter(objeto, event);
    // Leaving the editor ends the step being typed. A popup, such as a context menu, takes the
    // focus only for a while, so it does not cut the step in two.
    if (event->type() == QEvent::FocusOut && static_cast<QFocusEvent*>(event)->reason() != Qt::PopupFocusReason)
        TerminaTecleo();
    if (event->type() != QEvent::ShortcutOverride && event->type() != QEvent::KeyPress)
        return QWidget::eventFilter(objeto, event);
    // A key that the program has, too, would be ambiguous, and then neither acts.
    auto* tecla = static_cast<QKeyEvent*>(event);
    // The keypad mark is removed so that a key pressed there matches a shortcut defined without
    // it.
    const QKeySequence pulsada(int(tecla->modifiers() & ~Qt::KeypadModifier) | tecla->key());
    for (ZCAction* accion : {m_debug, m_verAyuda, m_rehacer}) {
        if (!accion || !accion->isEnabled() || !accion->shortcuts().contains(pulsada))
            continue;
        // Each key comes twice. Accepting the ShortcutOverride keeps the program's shortcuts from
        // taking it, and Qt then sends it as a KeyPress, the only one that triggers the action.
        // Without that check it would run twice.
        event->accept();
        if (event->type() == QEvent::KeyPress)
            accion->trigger();
        return true;
    }
    // A read-only editor leaves this one to others, and nobody copies.
    if (event->type() == QEvent::ShortcutOverride &&
        (tecla->matches(QKeySequence::Copy) || tecla->matches(QKeySequence::SelectAll))) {
        // Once claimed, the key returns as a KeyPress, which is not handled above and so reaches
        // the editor, and that does the copying or selecting.
        event->accept();
        return true;
    }
    return QWidget::eventFilter(objeto, event);
}

// Status bar

void ZCEditScript::SetPanelesStatusBar(QLabel* linea, QLabel* columna)
{
    m_panelLinea = linea;
    m_panelColumna = columna;
    ConectStatusBar();
}

void ZCEditScript::ConectStatusBar()
{
    // Connects once, and only when there is an editor and some label to write to. The slot reads
    // the labels from the members, so labels set later work with the same connection.
    if (m_editor && !m_conPaneles && (m_panelLinea || m_panelColumna))
        m_conPaneles =
            connect(m_editor, &QsciScintilla::cursorPositionChanged, this, &ZCEditScript::onCursorPositionChanged);
}

void ZCEditScript::UpdatePanelesStatusBar()
{
    if (!m_editor)
        return;
    int linea = 0, columna = 0;
    m_editor->getCursorPosition(&linea, &columna);
    onCursorPositionChanged(linea, columna);
}

void ZCEditScript::onCursorPositionChanged(int nLinea, int nColumna)
{
    if (m_panelLinea)
        m_panelLinea->setText(tr("Lín %1").arg(nLinea + 1));
    if (m_panelColumna)
        m_panelColumna->setText(tr("Col %1").arg(nColumna + 1));
    m_abrirImportado->setEnabled(isIncludeLine(nLinea));
}

// What happens elsewhere

void ZCEditScript::OnUpdateView(ZCView*, int code, void* a1, void* a2, void* a3, void*, void*, void*)
{
    const AvisoVista aviso(code, a1, a2, a3);
    // True for the handler itself and for anything it hangs from, so reloading or deleting a
    // container counts, too.
    const bool suyo =
        aviso.objeto && m_evento && (m_evento == aviso.objeto || m_evento->EsDescendienteDe(aviso.objeto));
    switch (code) {
    case NotificacionPreRecargaObjeto:
        // The stack that runs takes no new step: what is being typed comes back as one of its own. An undo in what the
        // handler belongs to leaves it alone.
        if (suyo && aviso.objeto == m_evento && m_paso) {
            m_paso->Descarta();
            m_paso.reset();
            m_tecleadoPendiente = true;
        }
        break;
    case NotificacionPreRecargaProyecto:
        // Unlike the reload of a single object, this leaves nothing pending: what was being typed
        // is dropped and the text is read again once the project has been reloaded.
        if (m_paso && aviso.caja == m_caja) {
            m_paso->Descarta();
            m_paso.reset();
        }
        break;
    case NotificacionRecargaObjeto:
        BuscaDocumento();
        // Queued, so that the typed text returns after the undo or redo that caused the reload has
        // finished and the stack takes steps again.
        if (m_tecleadoPendiente)
            QMetaObject::invokeMethod(this, &ZCEditScript::DevuelveTecleado, Qt::QueuedConnection);
        else if (!m_camino.IsEmpty())
            reload();
        OnCambiaUsuario(aviso.objeto, false);
        break;
    case NotificacionRecargaProyecto:
        if (aviso.caja == m_caja) {
            BuscaDocumento();
            reload();
            BuscaUsuarios();
            updateActionDebugJS();
        }
        break;
    case NotificacionModificado:
        if (aviso.objeto && aviso.objeto == m_evento) {
            // The path is made again because it must lead to the handler under its new name. -1
            // stands for no particular property, so the text is reloaded as well.
            if (aviso.comun == pcIdentificador || aviso.comun == -1) {
                m_camino = CaminoObjeto(m_evento);
                emit nombreCambiado(GetNombre());
            }
            if (aviso.comun == -1)
                reload();
        } else if (suyo) {
            // A change in something the handler hangs from can alter the path to it, though not
            // its text.
            m_camino = CaminoObjeto(m_evento);
        }
        OnCambiaUsuario(aviso.objeto, false);
        break;
    case NotificacionBorrado: OnCambiaUsuario(aviso.objeto, false); break;
    case NotificacionPreBorrar:
        if (suyo) {
            // Must be done now, while the handler still exists to take the step.
            TerminaTecleo();
            // Once it has gone
            QMetaObject::invokeMethod(this, &ZCEditScript::BuscaDocumento, Qt::QueuedConnection);
        }
        OnCambiaUsuario(aviso.objeto, true);
        break;
    }
}

#include "moc_ZCEditScript.cpp"
