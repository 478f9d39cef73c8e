/*
 * Brings the widget of a form control in line with its object, in a fixed order.
 * MapControlToWidget applies the attributes first, then the button and context menus, then the
 * content, and takes the focus away last. PonMenuBoton answers the widget that PonContenido has to
 * fill. All this can run again on the same widget, so menus are built only where they are not in
 * place yet. Position and size go the other way, straight into the object.
 */
#include "devgui/designers/controls/ZCCtrlBaseFormulario.h"

#include "basegui/editors/ZAbstractBrowser.h"
#include "core/kinds/Control.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/designers/canvas/ZCContenedorControles.h"
#include "devgui/designers/controls/TextoDeFormula.h"
#include "devgui/widgets/MenusDeObjetos.h"
#include "devgui/widgets/formularios/ZCMapFormularioControles.h"

#include <QAction>
#include <QMenu>

/// Whether a form is being drawn, and the widget is on it or on a page of it.
static bool SeDibuja(const QWidget* widget)
{
    // A canvas in another mode does not end the search: the pages that PonPaginas makes are in
    // modoPrevio, yet may stand on a canvas in modoDiseno.
    for (; widget; widget = widget->parentWidget()) {
        const auto* lienzo = qobject_cast<const ZCContenedorControles*>(widget);
        if (lienzo && lienzo->GetModo() == ZCContenedorControles::modoDiseno)
            return true;
    }
    return false;
}

/// Neither Tab nor a click leads into a control that is being drawn.
static void QuitaFoco(QWidget* widget)
{
    widget->setFocusPolicy(Qt::NoFocus);
    for (QWidget* hijo : widget->findChildren<QWidget*>())
        hijo->setFocusPolicy(Qt::NoFocus);
}

void ZCCtrlBaseFormulario::MapControlToWidget()
{
    QWidget* widget = GetWidget();
    const ZCMapObjeto* control = GetMapObjeto();
    if (!widget || !control)
        return;
    ZCMapFormularioControles().AplicaAtributosControl(control, widget);
    // No condition is evaluated here: the exact text 0 disables the widget, and any other leaves
    // it enabled.
    widget->setEnabled(GetCondicionActivoControl(control).GetTexto() != QLatin1String("0"));
    QWidget* interior = PonMenuBoton();
    PonMenuContexto();
    PonContenido(interior);
    // Comes after PonContenido, as that may create pages whose children need it too.
    if (SeDibuja(widget))
        QuitaFoco(widget);
    widget->update();
}

QSize ZCCtrlBaseFormulario::GetSizeHint() const
{
    QSize size = ZCCtrlBase::GetSizeHint();
    if (GetMapObjeto())
        GetSizeHintControl(GetMapObjeto(), size);
    return size;
}

void ZCCtrlBaseFormulario::SetX(int x) { SetXControl(GetMapObjeto(), x); }
void ZCCtrlBaseFormulario::SetY(int y) { SetYControl(GetMapObjeto(), y); }
void ZCCtrlBaseFormulario::SetAncho(int ancho) { SetAnchoControl(GetMapObjeto(), ancho); }
void ZCCtrlBaseFormulario::SetAlto(int alto) { SetAltoControl(GetMapObjeto(), alto); }

QString ZCCtrlBaseFormulario::GetTextoControl() const
{
    const ZCFormula& contenido = GetContenidoControl(GetMapObjeto());
    return contenido.isEmpty() ? GetMapObjeto()->GetNombre() : TextoDeFormula(contenido);
}

// Menus

/// Null when the reference leads to no menu. Its keys answer only while the widget has the keyboard.
static QMenu* MenuDeControl(const ZCIdentificadorRef& ref, QWidget* widget)
{
    const ZCMapObjeto* objeto = GetEstibador()->GetObjeto(moMenu, ref);
    if (!objeto)
        return nullptr;
    ZCMapaAcciones acciones;
    QMenu* menu = createMenu(objeto, widget, acciones);
    for (QAction* accion : menu->actions())
        accion->setShortcutContext(Qt::WidgetShortcut);
    return menu;
}

QWidget* ZCCtrlBaseFormulario::PonMenuBoton()
{
    const ZCMapObjeto* control = GetMapObjeto();
    auto* browser = qobject_cast<ZAbstractBrowser*>(GetWidget());
    if (!browser || GetTipoMenuBotonControl(control) == btnNinguno)
        return GetWidget();
    if (!browser->GetMenu())
        browser->SetMenu(MenuDeControl(GetMenuBotonControl(control), browser));
    browser->ShowBotonMenu(GetTipoMenuBotonControl(control) != btnOculto);
    if (GetTipoMenuBotonControl(control) == btnDerecha)
        browser->SetAlignBotonMenu(Qt::AlignRight);
    else if (GetTipoMenuBotonControl(control) == btnIzquierda)
        browser->SetAlignBotonMenu(Qt::AlignLeft);
    // Only what the builder has put around a widget has the plain class.
    const bool envoltura = browser->metaObject() == &ZAbstractBrowser::staticMetaObject;
    // A qobject_cast would accept subclasses too, so the exact class is compared. A subclass is
    // filled itself, not the widget inside it.
    return envoltura && browser->GetWidget() ? browser->GetWidget() : browser;
}

void ZCCtrlBaseFormulario::PonMenuContexto()
{
    QWidget* widget = GetWidget();
    const ZCMapObjeto* control = GetMapObjeto();
    switch (GetTipoMenuContextoControl(control)) {
    case mcNinguno: widget->setContextMenuPolicy(Qt::NoContextMenu); break;
    case mcPersonalizado:
        // This policy is set below once the actions have been added, so it marks the work as done;
        // without the test a second pass would add them again. When no menu is found the policy
        // stays as it was, and the next pass tries again.
        if (widget->contextMenuPolicy() == Qt::ActionsContextMenu)
            break;
        if (const QMenu* menu = MenuDeControl(GetMenuContextoControl(control), widget)) {
            widget->addActions(menu->actions());
            widget->setContextMenuPolicy(Qt::ActionsContextMenu);
        }
        break;
    default: break;
    }
}
