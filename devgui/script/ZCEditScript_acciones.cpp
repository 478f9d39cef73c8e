/*
 * Makes the commands of the script window and the places where they are found: the actions with
 * their keys, the toolbar, the configuration menu and the zoom list. CreateActions needs the
 * editor to exist, and CreateToolbar needs the actions, because it and the menus it builds put
 * them in place. Commands on the text go straight to the editor, the rest through slots of the
 * window. The zoom list holds the current level: the zoom actions move the list, and the list
 * moves the editor.
 */
#include "basegui/app/ZCAction.h"
#include "basegui/app/ZCKeySequence.h"
#include "devgui/script/EditorCodigo.h"
#include "devgui/script/ZCEditScript.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <Qsci/qsciscintilla.h>

#include <QActionGroup>
#include <QComboBox>
#include <QMenu>
#include <QShortcut>
#include <QToolBar>
#include <QToolButton>

// Actions, toolbar and configuration.

namespace {

// Levels as Scintilla counts them, with 0 for the normal size. An entry of the zoom list stands at
// its level minus zoomMinimo, so level -8 is index 0, level 0 is index 8 and level 16 is index 24.
constexpr int zoomMinimo = -8;
constexpr int zoomMaximo = 16;

// One entry of a configuration menu. The tables hold plain constants, so the text is only marked
// for translation there and is translated when the menu is made.
struct OpcionEditor
{
    const char* texto;
    // A FoldStyle or an EolMode as a number. It travels in the data of the action, and the slot of
    // the menu turns it back.
    int valor;
};

// The menu keeps this order. The context in the macro has to be the class whose tr() is used in
// CreaMenuOpciones, or the translations would not be found.
const OpcionEditor estilosCarpeta[] = {
    {QT_TRANSLATE_NOOP("ZCEditScript", "Ninguno"), QsciScintilla::NoFoldStyle},
    {QT_TRANSLATE_NOOP("ZCEditScript", "Plano"), QsciScintilla::PlainFoldStyle},
    {QT_TRANSLATE_NOOP("ZCEditScript", "Círculo"), QsciScintilla::CircledFoldStyle},
    {QT_TRANSLATE_NOOP("ZCEditScript", "Caja"), QsciScintilla::BoxedFoldStyle},
    {QT_TRANSLATE_NOOP("ZCEditScript", "Círculo y árbol"), QsciScintilla::CircledTreeFoldStyle},
    {QT_TRANSLATE_NOOP("ZCEditScript", "Caja y árbol"), QsciScintilla::BoxedTreeFoldStyle},
};

const OpcionEditor finesDeLinea[] = {
    {QT_TRANSLATE_NOOP("ZCEditScript", "Windows (CR+LF)"), QsciScintilla::EolWindows},
    {QT_TRANSLATE_NOOP("ZCEditScript", "Linux (LF)"), QsciScintilla::EolUnix},
    {QT_TRANSLATE_NOOP("ZCEditScript", "Mac (CR)"), QsciScintilla::EolMac},
};

// The size is deduced from the table, so a new row needs no other change. The group is handed back
// through the last parameter for the caller to connect; it and the menu belong to `padre`.
template<size_t n>
QMenu* CreaMenuOpciones(QWidget* padre, const QString& titulo, const OpcionEditor (&opciones)[n], int elegida,
                        QActionGroup*& grupo)
{
    auto* menu = new QMenu(titulo, padre);
    grupo = new QActionGroup(padre);
    for (const OpcionEditor& opcion : opciones) {
        // The group owns the action and the menu just shows it. A group is exclusive unless told
        // otherwise, so choosing one entry unmarks the one before.
        QAction* accion = grupo->addAction(ZCEditScript::tr(opcion.texto));
        accion->setData(opcion.valor);
        accion->setCheckable(true);
        // When no row has the value `elegida`, the menu opens with nothing marked.
        accion->setChecked(opcion.valor == elegida);
        menu->addAction(accion);
    }
    return menu;
}

} // namespace

void ZCEditScript::CreateActions()
{
    using R = ZCGestorRecursos;
    const auto crea = [this](const QIcon& icono, const QString& texto, const QKeySequence& tecla = QKeySequence()) {
        auto* accion = new ZCAction(icono, texto, this);
        // Of this window alone: others, and the program, have the same keys.
        if (!tecla.isEmpty())
            accion->SetShortcut(tecla, Qt::WidgetWithChildrenShortcut, true);
        return accion;
    };
    const auto conIcono = [&crea](R::EIdIcono icono, const QString& texto, const QKeySequence& tecla = QKeySequence()) {
        return crea(GetGestorRecursos()->GetIcono(icono, 0), texto, tecla);
    };
    // Sets the first state before anything is connected, so no slot hears of it. That is why the
    // slots for line numbers and visible spaces are called by hand further down.
    const auto conmuta = [](ZCAction* accion, bool marcada) {
        accion->setCheckable(true);
        accion->setChecked(marcada);
        return accion;
    };

    m_cortar = conIcono(R::tg_cortar, tr("Cortar"), QKeySequence::Cut);
    connect(m_cortar, &QAction::triggered, m_editor, &QsciScintilla::cut);
    m_copiar = conIcono(R::tg_copiar, tr("Copiar"), QKeySequence::Copy);
    connect(m_copiar, &QAction::triggered, m_editor, &QsciScintilla::copy);
    m_pegar = conIcono(R::tg_pegar, tr("Pegar"), QKeySequence::Paste);
    connect(m_pegar, &QAction::triggered, m_editor, &QsciScintilla::paste);
    m_deshacer = conIcono(R::tg_deshacer, tr("Deshacer"), QKeySequence::Undo);
    connect(m_deshacer, &QAction::triggered, m_editor, &QsciScintilla::undo);
    m_rehacer = conIcono(R::tg_rehacer, tr("Rehacer"), QKeySequence::Redo);
    // Replaces the single key given on creation with the whole list of redo keys.
    m_rehacer->setShortcuts(ZCKeySequence::Rehacer());
    connect(m_rehacer, &QAction::triggered, m_editor, &QsciScintilla::redo);
    m_ampliar = conIcono(R::tg_ampliar, tr("Ampliar"), QKeySequence::ZoomIn);
    connect(m_ampliar, &QAction::triggered, this, &ZCEditScript::onZoomIn);
    m_reducir = conIcono(R::tg_reducir, tr("Reducir"), QKeySequence::ZoomOut);
    connect(m_reducir, &QAction::triggered, this, &ZCEditScript::onZoomOut);
    m_zoomPorDefecto = crea(QIcon(), tr("Hacer zoom actual por defecto"));
    connect(m_zoomPorDefecto, &QAction::triggered, this, &ZCEditScript::onSetCurrentZoomToDefault);
    m_numerar = conmuta(crea(QIcon(), tr("Numerar lineas")), true);
    connect(m_numerar, &QAction::toggled, this, &ZCEditScript::onNumerarLineas);
    onNumerarLineas(true);
    m_espacios = conmuta(crea(QIcon(), tr("Espacios visibles")), false);
    connect(m_espacios, &QAction::toggled, this, &ZCEditScript::onEspaciosVisibles);
    onEspaciosVisibles(false);
    m_autoIndentar = conmuta(crea(QIcon(), tr("Auto indentación")), m_bDefaultAutoIndent);
    connect(m_autoIndentar, &QAction::toggled, this, &ZCEditScript::onAutoIndent);
    m_verificar = conIcono(R::tf_verificar, tr("Verificar sintaxis JavaScript"));
    connect(m_verificar, &QAction::triggered, this, &ZCEditScript::onCheckSyntaxJS);
    m_debug =
        conmuta(conIcono(R::td_conmutarpunto, tr("Conmutar punto de interrupción"), QKeySequence(Qt::Key_F9)), false);
    // Connected to triggered and not to toggled, so that a check mark set from code does not reach
    // onDebugJS as if the developer had asked for it.
    connect(m_debug, &QAction::triggered, this, &ZCEditScript::onDebugJS);
    m_importar = conIcono(R::tj_include, tr("Asistente: #include otro JavaScript"));
    connect(m_importar, &QAction::triggered, this, &ZCEditScript::onImportJS);
    m_abrirImportado = conIcono(R::tg_abrir, tr("Abrir script #include"));
    connect(m_abrirImportado, &QAction::triggered, this, &ZCEditScript::onOpenImportedJS);
    m_tablas = crea(GetGestorRecursos()->GetIcono(moTabla, 0), tr("Asistente: Tablas"));
    connect(m_tablas, &QAction::triggered, this, &ZCEditScript::onAsistenteTablas);
    m_referencia = conIcono(R::tg_objeto, tr("Asistente: IdentificadorRef de objeto"));
    connect(m_referencia, &QAction::triggered, this, &ZCEditScript::onIdRefObjeto);
    m_imprimir = conIcono(R::tg_imprimir, tr("Imprimir"));
    connect(m_imprimir, &QAction::triggered, this, &ZCEditScript::onPrint);
    m_exportar = conIcono(R::tg_print_pdf, tr("Imprimir a fichero pdf"));
    connect(m_exportar, &QAction::triggered, this, &ZCEditScript::onExportToPDF);
    m_verAyuda =
        conmuta(conIcono(R::tg_ayuda, tr("Ver ayuda"), QKeySequence(tr("Ctrl+F1"), QKeySequence::NativeText)), false);
    // Here too triggered matters: onAyudaContext checks this action itself and then loads its own
    // page, which onVerAyuda must not precede with the index.
    connect(m_verAyuda, &QAction::triggered, this, &ZCEditScript::onVerAyuda);
    m_verAyuda->setEnabled(m_conAyuda);

    // Belongs to the editor and works just while the editor has the focus, since the help it opens
    // is about the word at the cursor.
    auto* ayuda = new QShortcut(QKeySequence(QKeySequence::WhatsThis), m_editor);
    ayuda->setContext(Qt::WidgetShortcut);
    connect(ayuda, &QShortcut::activated, this, &ZCEditScript::onAyudaContext);
}

void ZCEditScript::CreateToolbar(bool conAyuda)
{
    m_toolBar = new QToolBar(this);
    m_toolBar->addWidget(CreateToolButtonMenuConfig());
    // Both assistants open dialogs on the box, so a window without one does not offer them.
    if (m_tipoFichero == ficheroQml && m_caja) {
        m_toolBar->addSeparator();
        m_toolBar->addActions({m_tablas, m_referencia});
    }
    if (m_tipoFichero == ficheroJs) {
        m_toolBar->addActions({m_verificar, m_debug});
        BuscaUsuarios();
        updateActionDebugJS();
        if (m_caja) {
            m_toolBar->addSeparator();
            m_toolBar->addActions({m_importar, m_abrirImportado});
            // These are buttons with menus and no actions of the window, so they are kept in a
            // list for ActualizaAcciones to enable. For other kinds of text the list stays empty.
            m_botonesImportar = {CreateToolButtonImportClass(), CreateToolButtonImportApi()};
            for (QToolButton* boton : qAsConst(m_botonesImportar))
                m_toolBar->addWidget(boton);
            m_toolBar->addActions({m_tablas, m_referencia});
        }
    }
    m_toolBar->addSeparator();
    m_toolBar->addActions({m_cortar, m_copiar, m_pegar});
    m_toolBar->addSeparator();
    m_toolBar->addActions({m_deshacer, m_rehacer});
    m_toolBar->addSeparator();
    // Has to come before the next line, as m_zoom is null until then. The toolbar becomes the
    // owner of the list.
    CreateControlesZoom();
    m_toolBar->addWidget(m_zoom);
    m_toolBar->addActions({m_ampliar, m_reducir});
    m_toolBar->addSeparator();
    m_toolBar->addActions({m_imprimir, m_exportar});
    if (conAyuda) {
        m_toolBar->addSeparator();
        m_toolBar->addAction(m_verAyuda);
    }
}

void ZCEditScript::ActualizaAcciones(bool sePuedeEscribir)
{
    // Only what changes the text depends on permission to write; copying, zoom, printing and the
    // syntax check stay available.
    for (ZCAction* accion : {m_pegar, m_deshacer, m_rehacer, m_importar, m_tablas, m_referencia})
        accion->setEnabled(sePuedeEscribir);
    for (QToolButton* boton : qAsConst(m_botonesImportar))
        boton->setEnabled(sePuedeEscribir);
    // Cutting also depends on the selection, so it is decided there. That method asks the editor
    // whether it is read-only, so the editor must have its new state before this call.
    onSelectionChanged();
}

void ZCEditScript::onSelectionChanged()
{
    // A window that shows a picture has no editor.
    if (!m_editor)
        return;
    m_cortar->setEnabled(m_editor->hasSelectedText() && !m_editor->isReadOnly());
    m_copiar->setEnabled(m_editor->hasSelectedText());
}

// Configuration

QToolButton* ZCEditScript::CreateToolButtonMenuConfig()
{
    // The menu belongs to the window because setMenu does not take ownership. The button has no
    // parent until the toolbar adopts it.
    auto* menu = new QMenu(this);
    menu->addActions({m_numerar, m_espacios, m_autoIndentar});
    menu->addMenu(CreteMenuFoldStyle());
    menu->addMenu(CreteMenuEolMode());
    menu->addSeparator();
    menu->addAction(m_zoomPorDefecto);
    auto* boton = new QToolButton;
    boton->setPopupMode(QToolButton::InstantPopup);
    boton->setIcon(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tj_config, 0));
    boton->setText(tr("Configuración"));
    boton->setToolTip(tr("Configuración"));
    boton->setMenu(menu);
    return boton;
}

QMenu* ZCEditScript::CreteMenuFoldStyle()
{
    QActionGroup* grupo = nullptr;
    QMenu* menu = CreaMenuOpciones(this, tr("Estilo de carpeta"), estilosCarpeta, m_nDefaultFoldStyle, grupo);
    connect(grupo, &QActionGroup::triggered, this, &ZCEditScript::onFoldStyle);
    return menu;
}

QMenu* ZCEditScript::CreteMenuEolMode()
{
    QActionGroup* grupo = nullptr;
    QMenu* menu = CreaMenuOpciones(this, tr("Fin de línea"), finesDeLinea, m_nDefaultEolMode, grupo);
    connect(grupo, &QActionGroup::triggered, this, &ZCEditScript::onEolMode);
    return menu;
}

// The number is the one CreaMenuOpciones stored. The shared default is left alone, so other
// windows keep their style.
void ZCEditScript::onFoldStyle(QAction* pAction) { PonPliegues(m_editor, pAction->data().toInt()); }

void ZCEditScript::onEolMode(QAction* pAction)
{
    // Decides how lines typed from now on will end; the ends already in the text are not
    // converted.
    m_editor->setEolMode(QsciScintilla::EolMode(pAction->data().toInt()));
}

void ZCEditScript::onNumerarLineas(bool bSet)
{
    m_editor->setMarginLineNumbers(1, bSet);
    // The width is given as a text to be measured in the font of the margin, here five digits. A
    // width of 0 hides the margin.
    if (bSet)
        m_editor->setMarginWidth(1, QStringLiteral("10000"));
    else
        m_editor->setMarginWidth(1, 0);
}

void ZCEditScript::onEspaciosVisibles(bool bVisible)
{
    m_editor->setWhitespaceVisibility(bVisible ? QsciScintilla::WsVisible : QsciScintilla::WsInvisible);
}

void ZCEditScript::onAutoIndent(bool b)
{
    // Windows opened later start with this choice; those already open keep theirs.
    m_bDefaultAutoIndent = b;
    m_editor->setAutoIndent(b);
}

// Zoom

void ZCEditScript::CreateControlesZoom()
{
    m_zoom = new QComboBox;
    for (int nivel = zoomMinimo; nivel <= zoomMaximo; ++nivel)
        m_zoom->addItem(nivel < 0    ? QStringLiteral("Reduce %1").arg(-nivel)
                        : nivel == 0 ? tr("Normal")
                                     : QStringLiteral("Amplia %1").arg(nivel));
    m_zoom->setFocusPolicy(Qt::ClickFocus);
    // Done before the connection below, so it only shows the default in the list and does not zoom
    // the editor.
    m_zoom->setCurrentIndex(m_nDefaultZoom - zoomMinimo);
    connect(m_zoom, QOverload<int>::of(&QComboBox::currentIndexChanged), this, &ZCEditScript::onZoomChanged);
    // The wheel and keys of the editor know other bounds.
    connect(m_editor, &QsciScintilla::SCN_ZOOM, this, [this] {
        const int nivel = int(m_editor->SendScintilla(QsciScintilla::SCI_GETZOOM));
        m_zoom->setCurrentIndex(qBound(zoomMinimo, nivel, zoomMaximo) - zoomMinimo);
        // With the list at 16 and the editor gone to 18, the bounded index is still 24, so the
        // list signals no change and the editor would stay at 18. This call brings it back to 16.
        // The notice that follows finds a level within bounds and an unchanged index, and the
        // exchange ends.
        if (nivel != qBound(zoomMinimo, nivel, zoomMaximo))
            onZoomChanged(m_zoom->currentIndex());
    });
}

void ZCEditScript::onZoomChanged(int indice) { m_editor->zoomTo(indice + zoomMinimo); }

void ZCEditScript::onZoomIn()
{
    // There is no list before the toolbar is made. At the last entry nothing happens; otherwise
    // the change of index reaches the editor through onZoomChanged.
    if (m_zoom && m_zoom->currentIndex() < m_zoom->count() - 1)
        m_zoom->setCurrentIndex(m_zoom->currentIndex() + 1);
}

void ZCEditScript::onZoomOut()
{
    if (m_zoom && m_zoom->currentIndex() > 0)
        m_zoom->setCurrentIndex(m_zoom->currentIndex() - 1);
}

void ZCEditScript::onSetCurrentZoomToDefault()
{
    // With no entry chosen the index is -1, which gives level -9 and is raised to -8, so the
    // default always fits the list.
    m_nDefaultZoom = qBound(zoomMinimo, m_zoom->currentIndex() + zoomMinimo, zoomMaximo);
}
