/*
 * Sends cut, copy and paste to whatever last had the keyboard. A text that claims the key gets it
 * as a key press; otherwise the parents are climbed until an editor, project panel or parts view
 * is found, whose own methods are called. If there is none, the key is sent after all. The menu
 * asks the same receivers what is possible just before it opens, and enables everything again when
 * it closes.
 */
#include "programs/zdevelop/OrdenesPortapapeles.h"

#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/explorer/objects/ZCPanelProyecto.h"
#include "devgui/process/ZCOrdenFisicoTabView.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "programs/zdevelop/ZCMainWindowDevelop.h"

#include <QAction>
#include <QActionGroup>
#include <QApplication>
#include <QKeyEvent>
#include <QMenu>
#include <QMenuBar>
#include <QPointer>

namespace {

enum EPapeles { papelesCortar, papelesCopiar, papelesPegar, papelesAdaptar };

struct OrdenPapeles
{
    EPapeles orden;
    const char* texto;
    ZCGestorRecursos::EIdIcono icono;
    int tecla;
};

const OrdenPapeles ordenesPapeles[] = {
    {papelesCortar, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Cortar"), ZCGestorRecursos::tg_cortar,
     Qt::CTRL + Qt::Key_X},
    {papelesCopiar, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Copiar"), ZCGestorRecursos::tg_copiar,
     Qt::CTRL + Qt::Key_C},
    {papelesPegar, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Pegar"), ZCGestorRecursos::tg_pegar, Qt::CTRL + Qt::Key_V},
    {papelesAdaptar, QT_TRANSLATE_NOOP("ZCMainWindowDevelop", "Pegar adaptando"), ZCGestorRecursos::tg_pegarcomo,
     Qt::CTRL + Qt::SHIFT + Qt::Key_V},
};

/// Also while a menu has the keyboard.
QWidget* GetConTeclado()
{
    // A QPointer, so a widget deleted since then reads as null. Both statics are set up once, at
    // the first call.
    static QPointer<QWidget> ultimo = QApplication::focusWidget();
    static const QMetaObject::Connection sigue =
        QObject::connect(qApp, &QApplication::focusChanged, qApp, [](QWidget*, QWidget* ahora) {
            // Opening a menu moves the focus into it, and a lost focus arrives as null; neither
            // may replace the widget the command is meant for.
            if (ahora && !qobject_cast<QMenuBar*>(ahora) && !qobject_cast<QMenu*>(ahora))
                ultimo = ahora;
        });
    return ultimo;
}

template<class T>
bool PuedePapeles(const T* quien, EPapeles orden)
{
    switch (orden) {
    case papelesCortar: return quien->IsCortarEnabled();
    case papelesCopiar: return quien->IsCopiarEnabled();
    // Both ways of pasting share one test; HazPapeles tells them apart by the argument of Pegar.
    default: return quien->IsPegarEnabled();
    }
}

template<class T>
void HazPapeles(T* quien, EPapeles orden)
{
    // Needed because a shortcut gets here without the menu having asked.
    if (!PuedePapeles(quien, orden))
        return;
    switch (orden) {
    case papelesCortar: quien->Cortar(); break;
    case papelesCopiar: quien->Copiar(); break;
    default: quien->Pegar(orden == papelesAdaptar); break;
    }
}

/// Calls `f` with what has the commands and holds the widget. False when there is nothing.
template<class F>
bool ConReceptor(QWidget* widget, F f)
{
    // Starts at the widget itself, so the innermost receiver wins when one lies inside another.
    for (; widget; widget = widget->parentWidget()) {
        if (auto* editor = qobject_cast<ZCMapObjetoEditView*>(widget))
            return f(editor), true;
        if (auto* panel = qobject_cast<ZCPanelProyecto*>(widget))
            return f(panel), true;
        if (auto* partes = qobject_cast<ZCOrdenFisicoTabView*>(widget))
            return f(partes), true;
    }
    return false;
}

bool EnviaTecla(QWidget* widget, QEvent::Type tipo, int tecla)
{
    // The number holds key and modifiers together: Ctrl+Shift+V is split into Key_V and the two
    // modifiers.
    QKeyEvent suceso(tipo, tecla & ~int(Qt::KeyboardModifierMask),
                     Qt::KeyboardModifiers(tecla & int(Qt::KeyboardModifierMask)));
    // Events start out accepted; without this, a widget that doesn't care would seem to have taken
    // the key.
    suceso.ignore();
    QCoreApplication::sendEvent(widget, &suceso);
    return suceso.isAccepted();
}

/// A text takes these keys before any command does.
bool EsDelTexto(QWidget* widget, int tecla) { return EnviaTecla(widget, QEvent::ShortcutOverride, tecla); }

} // namespace

void CreaOrdenesPortapapeles(ZCMainWindowDevelop& ventana, QMenu* menu)
{
    // Called for its side effect: the focus is followed from now on, before any menu can take it.
    GetConTeclado();
    auto* todas = new QActionGroup(&ventana);
    // The group only serves to switch the four actions off and on together.
    todas->setExclusionPolicy(QActionGroup::ExclusionPolicy::None);
    QList<QPair<QAction*, const OrdenPapeles*>> acciones;
    for (const OrdenPapeles& orden : ordenesPapeles) {
        QAction* accion =
            menu->addAction(GetGestorRecursos()->GetIcono(orden.icono, 0), ZCMainWindowDevelop::tr(orden.texto),
                            &ventana, [&orden, todas] {
                                QWidget* widget = GetConTeclado();
                                if (!widget)
                                    return;
                                if (!EsDelTexto(widget, orden.tecla) &&
                                    ConReceptor(widget, [&](auto* quien) { HazPapeles(quien, orden.orden); }))
                                    return;
                                // A sent key is offered to the shortcuts first, and would come back here.
                                todas->setEnabled(false);
                                EnviaTecla(widget, QEvent::KeyPress, orden.tecla);
                                todas->setEnabled(true);
                            });
        todas->addAction(accion);
        accion->setShortcut(QKeySequence(orden.tecla));
        acciones.append({accion, &orden});
    }
    // What can be done is looked up when it is shown; the keys always ask.
    QObject::connect(menu, &QMenu::aboutToShow, &ventana, [acciones] {
        QWidget* widget = GetConTeclado();
        for (const auto& accion : acciones) {
            // Stays true for a text or for a widget without receiver, since the key will simply be
            // sent to it.
            bool puede = widget;
            if (widget && !EsDelTexto(widget, accion.second->tecla))
                ConReceptor(widget, [&](auto* quien) { puede = PuedePapeles(quien, accion.second->orden); });
            accion.first->setEnabled(puede);
        }
    });
    // A disabled action also has a dead shortcut, and what was true for this widget may not hold
    // for the next one with the keyboard.
    QObject::connect(menu, &QMenu::aboutToHide, &ventana, [acciones] {
        for (const auto& accion : acciones)
            accion.first->setEnabled(true);
    });
}
