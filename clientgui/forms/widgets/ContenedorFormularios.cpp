/*
 * Resolves references to forms for the widgets that hold them, leaves the making of a form to the
 * nearest form around the container, and moves the focus into a page.
 */
#include "clientgui/forms/widgets/ContenedorFormularios.h"

#include "clientgui/forms/ZCPVControlFormulario.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/SelectAllText.h"

#include <QApplication>
#include <QLineEdit>

const ZCMapObjeto* GetFormularioDeRef(const QString& idRefFormulario)
{
    ZCIdentificadorRef id;
    return GetEstibador()->ConvertStringToIdRef(idRefFormulario, id) ? GetEstibador()->GetObjeto(moFormulario, id)
                                                                     : nullptr;
}

QWidget* CreaFormularioEnContenedor(QWidget* contenedor, const QString& idRefFormulario)
{
    const ZCMapObjeto* formulario = GetFormularioDeRef(idRefFormulario);
    // Climbs from the container's parent to the first form. An unknown reference starts the loop
    // at null, so it ends like a container that stands in no form.
    for (QWidget* w = formulario ? contenedor->parentWidget() : nullptr; w; w = w->parentWidget()) {
        if (auto* fuera = qobject_cast<ZCPVControlFormulario*>(w))
            return fuera->CreaFormularioHijo(contenedor, formulario);
    }
    return nullptr;
}

const ZCMapObjeto* GetFormularioDePagina(const QWidget* pagina)
{
    const auto* formulario = qobject_cast<const ZCPVControlFormulario*>(pagina);
    return formulario ? formulario->GetFormulario() : nullptr;
}

void EntraEnPagina(QWidget* pagina)
{
    if (!pagina || pagina->isAncestorOf(QApplication::focusWidget()))
        return;
    // A page remembers which child had the focus last, even while the focus is elsewhere. If that
    // child is hidden or disabled, the page itself gets the focus.
    QWidget* antes = pagina->focusWidget();
    (antes && antes->isVisible() && antes->isEnabled() ? antes : pagina)->setFocus(Qt::OtherFocusReason);
    // Nobody has chosen that text to write over it.
    if (auto* linea = qobject_cast<QLineEdit*>(QApplication::focusWidget()))
        deselectText(linea);
}
