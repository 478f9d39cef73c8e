/*
 * Edits a menu or a toolbar, with a preview in the upper part of a splitter and the editor of its
 * launchers below. The type of the object, read in the constructor, decides which preview widgets
 * exist. A change made in the editor comes back through MapObjetoModified and ends in Reset, which
 * refills the lists and then the preview. Notices about actions and menus changed elsewhere pass
 * through OnUpdateView, which may ask for a Reset too.
 */
#include "devgui/editors/windows/ZCMapLanzadoresActionEditView.h"

#include "core/kinds/Menu.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/windows/ZCMapLanzadoresActionEditor.h"
#include "devgui/editors/windows/ZCMapToolbar.h"
#include "devgui/editors/windows/ZCMenu.h"

#include <QPushButton>
#include <QSplitter>

static const RegistraEditor editorDeMenus(moMenu, NuevoEditor<ZCMapLanzadoresActionEditView>);
static const RegistraEditor editorDeToolbars(moToolbar, NuevoEditor<ZCMapLanzadoresActionEditView>);

ZCMapLanzadoresActionEditView::ZCMapLanzadoresActionEditView(ZCMapObjeto* objeto, QWidget* parent,
                                                             Qt::WindowFlags flags)
    : ZCMapObjetoEditView(objeto, parent, flags)
{
    auto* divisor = new QSplitter(Qt::Vertical, this);
    if (objeto->GetTipo() == moMenu) {
        m_menu = new ZCMenu(this);
        m_botonMenu = new QPushButton;
        m_botonMenu->setMenu(m_menu);
        m_botonMenu->setStyleSheet(QStringLiteral(
            "QPushButton { text-align: left; padding-left: 10px; padding-top: 6px; padding-bottom: 6px;}"));
        divisor->addWidget(m_botonMenu);
    } else {
        m_toolbar = new ZCMapToolbar;
        m_toolbar->setAutoFillBackground(true);
        divisor->addWidget(m_toolbar);
    }
    // m_editor has no value until the next statement, so PonVistaPrevia must not use it.
    PonVistaPrevia();
    m_editor = new ZCMapLanzadoresActionEditor(objeto);
    m_editor->SetUndoStack(m_undoStack);
    divisor->addWidget(m_editor);
    connect(m_editor, &ZCMapLanzadoresActionEditor::SeleccionChanged, this,
            &ZCMapObjetoEditView::onMapObjetoSelectChange);
    connect(m_editor, &ZCMapLanzadoresActionEditor::MapObjetoModified, this,
            &ZCMapLanzadoresActionEditView::OnMapObjetoModified);
    // Factors of 1 and 99 give nearly all the spare height to the editor.
    divisor->setStretchFactor(0, 1);
    divisor->setStretchFactor(1, 99);
    setCentralWidget(divisor);
}

void ZCMapLanzadoresActionEditView::PonVistaPrevia()
{
    // m_toolbar tells the two kinds apart: when it is null, the constructor has made both m_menu
    // and m_botonMenu.
    if (m_toolbar) {
        m_toolbar->SetMapToolbar(m_objeto);
        return;
    }
    m_menu->SetMapMenu(m_objeto);
    // Stays null without an object, so that setIcon below removes the former icon.
    QIcon icono;
    if (m_objeto)
        GetIconoMenu(m_objeto, icono);
    m_botonMenu->setIcon(icono);
    m_botonMenu->setText(m_menu->title());
}

void ZCMapLanzadoresActionEditView::SelectMapObjeto(ZCMapObjeto* lanzador)
{
    ZCMapObjetoEditView::SelectMapObjeto(lanzador);
    m_editor->SelectMapObjeto(lanzador);
}

void ZCMapLanzadoresActionEditView::Reset()
{
    m_editor->FillActions();
    PonVistaPrevia();
}

void ZCMapLanzadoresActionEditView::OnMapObjetoModified() { Reset(); }

void ZCMapLanzadoresActionEditView::OnUpdateView(ZCView* sender, int code, void* a1, void* a2, void* a3, void* a4,
                                                 void* a5, void* a6)
{
    // Any action or menu of the solution is offered here.
    const AvisoVista aviso(code, a1, a2, a3);
    // A notice with an object counts only if that is an action or a menu. One without an object
    // has no type to ask for, so only a deletion or a reload of the project counts.
    const bool loOfrece = aviso.objeto ? aviso.objeto->GetTipo() == moAction || aviso.objeto->GetTipo() == moMenu
                                       : code == NotificacionBorrado || code == NotificacionRecargaProyecto;
    // An odd code is taken as the notice that follows a change. With an even one the list is kept
    // and the base class alone handles the call.
    const bool despues = code % 2 == 1;
    if (loOfrece && despues) {
        // Has to come before the reset: FillActions gathers the available entries again only when
        // they are marked as out of date.
        m_editor->OlvidaDisponibles();
        PideReset();
    }
    ZCMapObjetoEditView::OnUpdateView(sender, code, a1, a2, a3, a4, a5, a6);
}

void ZCMapLanzadoresActionEditView::focusInEvent(QFocusEvent* event)
{
    ZCMapObjetoEditView::focusInEvent(event);
    // The editor passes the focus on to its list of available entries, which is its focus proxy.
    m_editor->setFocus();
}

#include "moc_ZCMapLanzadoresActionEditView.cpp"
