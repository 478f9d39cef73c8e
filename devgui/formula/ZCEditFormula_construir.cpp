/*
 * Builds the shell around the formula editor from one table, `C::listas`: for each catalogue in it
 * a dock, a button, a menu entry and a shortcut. `m_docks` is filled first and the other methods
 * read it. A dock's own toggle action is what toolbars and menus show, so its checked and enabled
 * states agree in all of them. Actions come before toolbars and toolbars before menus, as each
 * step uses pointers that earlier ones have set. Header layouts are restored into, and saved from,
 * the widgets inside the docks.
 */
#include "devgui/formula/ZCEditFormula.h"

#include "basegui/app/ZCAction.h"
#include "basegui/app/ZCDockWidget.h"
#include "basegui/app/ZCSettingsMainWindow.h"
#include "basegui/models/ZCTreeView.h"
#include "core/formula/ZCCalculador.h"
#include "devgui/formula/EditorTexto.h"

#include <QActionGroup>
#include <QHeaderView>
#include <QMenuBar>
#include <QShortcut>
#include <QTextEdit>
#include <QToolBar>
#include <QTreeWidget>

// The docks, actions, toolbars and menus of the window.

using C = CatalogosFormula;
using R = ZCGestorRecursos;

void ZCEditFormula::CreateDockWidgets()
{
    for (const C::Lista& lista : C::listas) {
        auto* dock = m_docks[lista.catalogo] = new ZCDockWidget(lista.GetTitulo(), this);
        // `QMainWindow` finds docks by object name when it saves and restores its state, so the
        // names have to stay the same between sessions.
        dock->setObjectName(QLatin1String(lista.dock));
        dock->setWindowIcon(GetGestorRecursos()->GetIcono(lista.icono));
        if (lista.catalogo == C::Operadores) {
            auto* arbol = new QTreeWidget;
            arbol->setHeaderLabels({tr("Símbolo"), tr("Descripción")});
            arbol->setRootIsDecorated(false);
            arbol->header()->setSectionResizeMode(0, QHeaderView::ResizeToContents);
            // Operators are numbered from 0 without gaps; the first empty description ends the
            // list.
            for (int n = 0; !ZCCalculador::GetDescripcionOperador(n).isEmpty(); ++n) {
                auto* item = new QTreeWidgetItem(
                    arbol, {QChar(ZCCalculador::GetUnicodeOperador(n)), ZCCalculador::GetDescripcionOperador(n)});
                item->setTextAlignment(0, Qt::AlignHCenter);
            }
            connect(arbol, &QTreeWidget::itemActivated, this, &ZCEditFormula::OnInsertaOperador);
            dock->setWidget(arbol);
        } else {
            auto* vista = new ZCTreeView;
            vista->setModel(m_catalogos->GetModelo(lista.catalogo));
            vista->header()->resizeSection(0, 220);
            vista->setHeaderHidden(lista.catalogo == C::Campos);
            vista->setRootIsDecorated(lista.catalogo != C::FuncionesProceso && lista.catalogo != C::VariablesSistema);
            connect(vista, &QAbstractItemView::activated, this,
                    [this, lista](const QModelIndex& indice) { Inserta(lista.catalogo, indice); });
            dock->setWidget(vista);
        }
        dock->hide();
        addDockWidget(Qt::RightDockWidgetArea, dock);
    }
}

void ZCEditFormula::CreateDockActions()
{
    for (const C::Lista& lista : C::listas) {
        QAction* ver = m_docks[lista.catalogo]->toggleViewAction();
        ver->setIcon(GetGestorRecursos()->GetIcono(lista.icono));
        // This key shows and hides the dock; the one in `CreateShortcuts` calls `Activa` instead.
        SetShortcutToAction(ver, QKeySequence(tr(lista.teclaDock), QKeySequence::NativeText), Qt::WindowShortcut, true);
    }
    // Button and menu entry grey out together. Whoever fills one of these catalogues has to enable
    // its action again.
    for (const C::ECatalogo vacio : {C::Campos, C::VariablesGlobales, C::VariablesLocales})
        m_docks[vacio]->toggleViewAction()->setEnabled(false);

    auto* menu = new QMenu(this);
    auto* vistas = new QActionGroup(this);
    auto* lineal = new ZCAction(GetGestorRecursos()->GetIcono(R::ta_lineal), tr("Vista lineal"), this);
    auto* agrupada = new ZCAction(GetGestorRecursos()->GetIcono(R::ta_encarpetado), tr("Vista Agrupada"), this);
    for (ZCAction* vista : {lineal, agrupada}) {
        vista->setCheckable(true);
        vistas->addAction(vista);
        menu->addAction(vista);
    }
    agrupada->setChecked(true);
    // The group lets one of the two be checked at a time, so this signal also reports the way
    // back: choosing the grouped view unchecks the linear one, and `OnVistaLineal` gets false.
    connect(lineal, &QAction::toggled, this, &ZCEditFormula::OnVistaLineal);
    m_docks[C::Funciones]->toggleViewAction()->setMenu(menu);
}

void ZCEditFormula::CreateActions()
{
    CreateDockActions();
    // The indices below depend on this order: cut, copy, paste, undo, redo.
    m_edicion = CreaAccionesEdicion(this);
    const auto nueva = [this](R::EIdIcono icono, const QString& texto, const QKeySequence& tecla) {
        auto* accion = new ZCAction(GetGestorRecursos()->GetIcono(icono), texto, this);
        accion->SetShortcut(tecla, Qt::WindowShortcut, true);
        return accion;
    };
    m_verificar = nueva(R::tf_verificar, tr("&Verificar"), QKeySequence(tr("F9"), QKeySequence::NativeText));
    m_ayuda = nueva(R::tg_ayuda, tr("&Ayuda"), QKeySequence::HelpContents);
    QAction *cortar = m_edicion[0], *copiar = m_edicion[1], *deshacer = m_edicion[3], *rehacer = m_edicion[4];
    // The editor's signals report changes only, so the state of an editor without selection or
    // history is set by hand. Paste stays enabled.
    for (QAction* accion : {cortar, copiar, deshacer, rehacer})
        accion->setEnabled(false);
    connect(cortar, &QAction::triggered, m_editor, &QTextEdit::cut);
    connect(copiar, &QAction::triggered, m_editor, &QTextEdit::copy);
    connect(m_edicion[2], &QAction::triggered, m_editor, &QTextEdit::paste);
    connect(deshacer, &QAction::triggered, m_editor, &QTextEdit::undo);
    connect(rehacer, &QAction::triggered, m_editor, &QTextEdit::redo);
    connect(m_verificar, &QAction::triggered, this, [this] { VerificaFormula(); });
    connect(m_ayuda, &QAction::triggered, this, &ZCEditFormula::OnMuestraAyuda);
    connect(m_editor, &QTextEdit::copyAvailable, cortar, &QAction::setEnabled);
    connect(m_editor, &QTextEdit::copyAvailable, copiar, &QAction::setEnabled);
    connect(m_editor, &QTextEdit::undoAvailable, deshacer, &QAction::setEnabled);
    connect(m_editor, &QTextEdit::redoAvailable, rehacer, &QAction::setEnabled);
}

void ZCEditFormula::CreateToolbars()
{
    const auto barra = [this](const QString& titulo, const char* nombre) {
        auto* nueva = new QToolBar(titulo, this);
        nueva->setObjectName(QLatin1String(nombre));
        addToolBar(Qt::TopToolBarArea, nueva);
        return nueva;
    };
    m_tbarTools = barra(tr("Toolbar herramientas"), "TbarTools");
    for (const C::Lista& lista : C::listas) {
        if (lista.catalogo == C::Campos)
            m_tbarTools->addSeparator();
        m_tbarTools->addAction(m_docks[lista.catalogo]->toggleViewAction());
    }
    m_tbarEdicion = barra(tr("Toolbar edicion"), "TbarEdicion");
    m_tbarEdicion->addActions(m_edicion);
    m_tbarMain = barra(tr("Toolbar principal"), "TbarMain");
    m_tbarMain->addActions({m_verificar, m_ayuda});
}

QMenu* ZCEditFormula::createPopupMenu()
{
    // Qt asks for this menu at a right click on a dock or toolbar, and the caller then owns it, so
    // each call makes a new one. It reads the three toolbars, so they have to exist.
    auto* menu = new QMenu(this);
    for (const C::Lista& lista : C::listas)
        menu->addAction(m_docks[lista.catalogo]->toggleViewAction());
    menu->addSeparator();
    for (const QToolBar* barra : {m_tbarMain, m_tbarEdicion, m_tbarTools})
        menu->addAction(barra->toggleViewAction());
    return menu;
}

void ZCEditFormula::CreateMenu()
{
    menuBar()->addMenu(tr("&Fórmula"))->addAction(m_verificar);
    QMenu* edicion = menuBar()->addMenu(tr("&Edición"));
    // Cut, copy and paste, then undo and redo behind the separator.
    edicion->addActions(m_edicion.mid(0, 3));
    edicion->addSeparator();
    edicion->addActions(m_edicion.mid(3));
    QMenu* ver = menuBar()->addMenu(tr("&Ver"));
    // A second menu with the same actions, so its check marks follow the docks without further
    // code.
    QMenu* herramientas = createPopupMenu();
    herramientas->setTitle(tr("Herramientas"));
    ver->addMenu(herramientas);
    ver->addSeparator();
    ver->addAction(m_ayuda);
}

void ZCEditFormula::CreateShortcuts()
{
    for (const C::Lista& lista : C::listas) {
        const auto* abre = new QShortcut(QKeySequence(tr(lista.tecla), QKeySequence::NativeText), this, nullptr,
                                         nullptr, Qt::WindowShortcut);
        connect(abre, &QShortcut::activated, this, [this, lista] { Activa(lista.catalogo); });
        // A dock's toggle action takes its text from the window title, so buttons and menu entries
        // show the key as well.
        m_docks[lista.catalogo]->setWindowTitle(
            tr("%1 (%2)").arg(lista.GetTitulo(), abre->key().toString(QKeySequence::PortableText)));
    }
}

void ZCEditFormula::LoadSettings()
{
    // Docks and toolbars have to exist by now, as the state is laid over them.
    ZCSettingsMainWindow(QStringLiteral("EditFormula")).LoadSettings(this, 4, true);
    const ZCSettings ajustes(QStringLiteral("EditFormula"));
    // The cast is unchecked and fits both kinds of tree that `CreateDockWidgets` puts in; a dock
    // with another kind of widget would have to be left out here and in `SaveSettings`. Without a
    // stored value `restoreState` changes nothing, and a catalogue's first column keeps its 220
    // pixels.
    for (const C::Lista& lista : C::listas)
        if (lista.catalogo != C::Campos) // it has no header
            static_cast<QTreeView*>(m_docks[lista.catalogo]->widget())
                ->header()
                ->restoreState(ajustes.value(QLatin1String("Headers/") + QLatin1String(lista.clave)).toByteArray());
}

void ZCEditFormula::SaveSettings()
{
    ZCSettingsMainWindow(QStringLiteral("EditFormula")).SaveSettings(this, 4);
    ZCSettings ajustes(QStringLiteral("EditFormula"));
    // Group and keys must match those in `LoadSettings`, or the columns fall back to their first
    // widths.
    for (const C::Lista& lista : C::listas)
        if (lista.catalogo != C::Campos) // it has no header
            ajustes.setValue(QLatin1String("Headers/") + QLatin1String(lista.clave),
                             static_cast<QTreeView*>(m_docks[lista.catalogo]->widget())->header()->saveState());
}
