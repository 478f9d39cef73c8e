#include "devgui/formula/ZCEditFormula.h"

#include "basegui/app/ZCAction.h"
#include "basegui/app/ZCDockWidget.h"
#include "basegui/app/ZCSettingsMainWindow.h"
#include "basegui/models/ZCTreeView.h"
#include "core/formula/ZCCalculador.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QActionGroup>
#include <QHeaderView>
#include <QMenuBar>
#include <QShortcut>
#include <QTextEdit>
#include <QToolBar>
#include <QTreeWidget>

// The docks, actions, toolbars and menus of the window.

namespace {

using C = CatalogosFormula;
using R = ZCGestorRecursos;
using Ventana = ZCEditFormula;

struct FilaDock
{
    C::ECatalogo catalogo;
    const char* titulo;
    const char* nombre;
    R::EIdIcono icono;
    const char* teclaVer;
    const char* teclaAbrir;
    const char* clave; ///< of its header in the settings
    void (Ventana::*inserta)(const QModelIndex&);
    void (Ventana::*activa)();
};

const FilaDock filasDocks[] = {
    {C::Operadores, QT_TRANSLATE_NOOP("ZCEditFormula", "Operadores"), "DockOperadores", R::tf_operadores, "Shift+F3",
     "F3", "Operadores", nullptr, &Ventana::OnActivaOperadores},
    {C::Funciones, QT_TRANSLATE_NOOP("ZCEditFormula", "Funciones estándar"), "DockFunEstandar", R::tf_fncestandar,
     "Shift+F4", "F4", "Funciones", &Ventana::OnInsertaFuncion, &Ventana::OnActivaFunciones},
    {C::FuncionesDll, QT_TRANSLATE_NOOP("ZCEditFormula", "Funciones de dll"), "DockFunDll", R::tf_dlls, "Shift+F11",
     "F11", "FunDll", &Ventana::OnInsertaFuncionDll, &Ventana::OnActivaFuncionesDll},
    {C::FuncionesProceso, QT_TRANSLATE_NOOP("ZCEditFormula", "Funciones de proceso"), "DockFuncionesProceso",
     R::tf_funciones, "Ctrl+F10", "F10", "FuncionesProceso", &Ventana::OnInsertaFuncionProceso,
     &Ventana::OnActivaFuncionesProceso},
    {C::Campos, QT_TRANSLATE_NOOP("ZCEditFormula", "Campos"), "DockCampos", R::tf_campos, "Shift+F5", "F5", nullptr,
     &Ventana::OnInsertaCampo, &Ventana::OnActivaCampos},
    {C::Constantes, QT_TRANSLATE_NOOP("ZCEditFormula", "Constantes"), "DockConstantes", R::tf_constante, "Shift+F2",
     "F2", "Constantes", &Ventana::OnInsertaConstante, &Ventana::OnActivaConstantes},
    {C::VariablesGlobales, QT_TRANSLATE_NOOP("ZCEditFormula", "Variables globales"), "DockVariables", R::tf_varglobal,
     "Shift+F6", "F6", "VariablesGlobales", &Ventana::OnInsertaVariableGlobal, &Ventana::OnActivaVariablesGlobales},
    {C::VariablesLocales, QT_TRANSLATE_NOOP("ZCEditFormula", "Variables locales"), "DockVarLocales", R::tf_varlocal,
     "Shift+F7", "F7", "VariablesLocales", &Ventana::OnInsertaVariableLocal, &Ventana::OnActivaVariablesLocales},
    {C::VariablesSistema, QT_TRANSLATE_NOOP("ZCEditFormula", "Variables sistema"), "DockVarSistema", R::tf_varsistema,
     "Shift+F8", "F8", "VariablesSistema", &Ventana::OnInsertaVariableSistema, &Ventana::OnActivaVariablesSistema},
};

} // namespace

void ZCEditFormula::CreateDockWidgets()
{
    for (const FilaDock& fila : filasDocks) {
        auto* dock = m_docks[fila.catalogo] = new ZCDockWidget(tr(fila.titulo), this);
        dock->setObjectName(QLatin1String(fila.nombre));
        dock->setWindowIcon(GetGestorRecursos()->GetIcono(fila.icono));
        if (fila.catalogo == C::Operadores) {
            auto* arbol = new QTreeWidget;
            arbol->setHeaderLabels({tr("Símbolo"), tr("Descripción")});
            arbol->setRootIsDecorated(false);
            arbol->header()->setSectionResizeMode(0, QHeaderView::ResizeToContents);
            for (int n = 0; !ZCCalculador::GetDescripcionOperador(n).isEmpty(); ++n) {
                auto* item = new QTreeWidgetItem(
                    arbol, {QChar(ZCCalculador::GetUnicodeOperador(n)), ZCCalculador::GetDescripcionOperador(n)});
                item->setTextAlignment(0, Qt::AlignHCenter);
            }
            connect(arbol, &QTreeWidget::itemActivated, this, &ZCEditFormula::OnInsertaOperador);
            dock->setWidget(arbol);
        } else {
            auto* vista = new ZCTreeView;
            vista->setModel(m_catalogos->GetModelo(fila.catalogo));
            vista->header()->resizeSection(0, 220);
            vista->setHeaderHidden(fila.catalogo == C::Campos);
            vista->setRootIsDecorated(fila.catalogo != C::FuncionesProceso && fila.catalogo != C::VariablesSistema);
            connect(vista, &QAbstractItemView::activated, this, fila.inserta);
            dock->setWidget(vista);
        }
        dock->hide();
        addDockWidget(Qt::RightDockWidgetArea, dock);
    }
}

void ZCEditFormula::CreateDockActions()
{
    for (const FilaDock& fila : filasDocks) {
        QAction* ver = m_docks[fila.catalogo]->toggleViewAction();
        ver->setIcon(GetGestorRecursos()->GetIcono(fila.icono));
        SetShortcutToAction(ver, QKeySequence(tr(fila.teclaVer), QKeySequence::NativeText), Qt::WindowShortcut, true);
    }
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
    connect(lineal, &QAction::toggled, this, &ZCEditFormula::OnVistaLineal);
    m_docks[C::Funciones]->toggleViewAction()->setMenu(menu);
}

void ZCEditFormula::CreateActions()
{
    CreateDockActions();
    const auto nueva = [this](R::EIdIcono icono, const QString& texto, const QKeySequence& tecla,
                              const QString& ayuda = QString()) {
        auto* accion = new ZCAction(GetGestorRecursos()->GetIcono(icono), texto, this);
        accion->SetShortcut(tecla, Qt::WindowShortcut, true);
        accion->setStatusTip(ayuda);
        return accion;
    };
    m_cortar =
        nueva(R::tg_cortar, tr("Cor&tar"), QKeySequence::Cut, tr("Mueve al portapapeles el elemento seleccionado"));
    m_copiar =
        nueva(R::tg_copiar, tr("&Copiar"), QKeySequence::Copy, tr("Copia al portapapeles el elemento seleccionado"));
    m_pegar = nueva(R::tg_pegar, tr("&Pegar"), QKeySequence::Paste, tr("Inserta el contenido del portapapeles"));
    m_deshacer = nueva(R::tg_deshacer, tr("&Deshacer cambios"), QKeySequence::Undo, tr("Deshacer escritura"));
    m_rehacer = nueva(R::tg_rehacer, tr("&Rehacer cambios"), QKeySequence::Redo, tr("Rehacer escritura"));
    m_verificar = nueva(R::tf_verificar, tr("&Verificar"), QKeySequence(tr("F9"), QKeySequence::NativeText));
    m_ayuda = nueva(R::tg_ayuda, tr("&Ayuda"), QKeySequence::HelpContents);
    for (ZCAction* accion : {m_cortar, m_copiar, m_deshacer, m_rehacer})
        accion->setEnabled(false);
    connect(m_cortar, &QAction::triggered, m_editor, &QTextEdit::cut);
    connect(m_copiar, &QAction::triggered, m_editor, &QTextEdit::copy);
    connect(m_pegar, &QAction::triggered, m_editor, &QTextEdit::paste);
    connect(m_deshacer, &QAction::triggered, m_editor, &QTextEdit::undo);
    connect(m_rehacer, &QAction::triggered, m_editor, &QTextEdit::redo);
    connect(m_verificar, &QAction::triggered, this, [this] { VerificaFormula(); });
    connect(m_ayuda, &QAction::triggered, this, &ZCEditFormula::OnMuestraAyuda);
    connect(m_editor, &QTextEdit::copyAvailable, m_cortar, &QAction::setEnabled);
    connect(m_editor, &QTextEdit::copyAvailable, m_copiar, &QAction::setEnabled);
    connect(m_editor, &QTextEdit::undoAvailable, m_deshacer, &QAction::setEnabled);
    connect(m_editor, &QTextEdit::redoAvailable, m_rehacer, &QAction::setEnabled);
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
    for (const FilaDock& fila : filasDocks) {
        if (fila.catalogo == C::Campos)
            m_tbarTools->addSeparator();
        m_tbarTools->addAction(m_docks[fila.catalogo]->toggleViewAction());
    }
    m_tbarEdicion = barra(tr("Toolbar edicion"), "TbarEdicion");
    m_tbarEdicion->addActions({m_cortar, m_copiar, m_pegar, m_deshacer, m_rehacer});
    m_tbarMain = barra(tr("Toolbar principal"), "TbarMain");
    m_tbarMain->addActions({m_verificar, m_ayuda});
}

QMenu* ZCEditFormula::createPopupMenu()
{
    auto* menu = new QMenu(this);
    for (const FilaDock& fila : filasDocks)
        menu->addAction(m_docks[fila.catalogo]->toggleViewAction());
    menu->addSeparator();
    for (const QToolBar* barra : {m_tbarMain, m_tbarEdicion, m_tbarTools})
        menu->addAction(barra->toggleViewAction());
    return menu;
}

void ZCEditFormula::CreateMenu()
{
    menuBar()->addMenu(tr("&Fórmula"))->addAction(m_verificar);
    QMenu* edicion = menuBar()->addMenu(tr("&Edición"));
    edicion->addActions({m_cortar, m_copiar, m_pegar});
    edicion->addSeparator();
    edicion->addActions({m_deshacer, m_rehacer});
    QMenu* ver = menuBar()->addMenu(tr("&Ver"));
    QMenu* herramientas = createPopupMenu();
    herramientas->setTitle(tr("Herramientas"));
    ver->addMenu(herramientas);
    ver->addSeparator();
    ver->addAction(m_ayuda);
}

void ZCEditFormula::CreateShortcuts()
{
    for (const FilaDock& fila : filasDocks) {
        const auto* abre = new QShortcut(QKeySequence(tr(fila.teclaAbrir), QKeySequence::NativeText), this, nullptr,
                                         nullptr, Qt::WindowShortcut);
        connect(abre, &QShortcut::activated, this, fila.activa);
        m_docks[fila.catalogo]->setWindowTitle(
            tr("%1 (%2)").arg(tr(fila.titulo), abre->key().toString(QKeySequence::PortableText)));
    }
}

void ZCEditFormula::LoadSettings()
{
    ZCSettingsMainWindow(QStringLiteral("EditFormula")).LoadSettings(this, 4, true);
    const ZCSettings ajustes(QStringLiteral("EditFormula"));
    for (const FilaDock& fila : filasDocks)
        if (fila.clave)
            static_cast<QTreeView*>(m_docks[fila.catalogo]->widget())
                ->header()
                ->restoreState(ajustes.value(QLatin1String("Headers/") + QLatin1String(fila.clave)).toByteArray());
}

void ZCEditFormula::SaveSettings()
{
    ZCSettingsMainWindow(QStringLiteral("EditFormula")).SaveSettings(this, 4);
    ZCSettings ajustes(QStringLiteral("EditFormula"));
    for (const FilaDock& fila : filasDocks)
        if (fila.clave)
            ajustes.setValue(QLatin1String("Headers/") + QLatin1String(fila.clave),
                             static_cast<QTreeView*>(m_docks[fila.catalogo]->widget())->header()->saveState());
}
