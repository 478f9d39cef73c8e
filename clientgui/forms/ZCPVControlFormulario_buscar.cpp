/*
 * Finds controls by walking m_controles from the front, so the first match wins. The searches by
 * object, widget and identifier give an index, or -1 for none, and the getters turn it into a
 * widget or a view. For paths ResolverIdCompuestoControl walks down through nested forms and
 * leaves the last step to the two overloads that take a path.
 */
#include "clientgui/forms/ZCPVControlFormulario.h"

// Controls by number, identifier and path.

void ZCPVControlFormulario::RecorreControles(const std::function<void(const ControlDeFormulario&)>& control) const
{
    for (const ControlDeFormulario& c : m_controles)
        control(c);
    // Own controls come first, then those of the subforms, each again with its own subforms.
    RecorreFormularios([&control](const ZCPVControlFormulario* hijo) { hijo->RecorreControles(control); });
}

int ZCPVControlFormulario::GetNumeroDeControl(const ZCMapObjeto* control) const
{
    for (size_t n = 0; n < m_controles.size(); ++n) {
        if (m_controles[n].objeto == control)
            return int(n);
    }
    return -1;
}

int ZCPVControlFormulario::GetControlNumber(const QWidget* widget) const
{
    // The null test belongs to the search: a control whose widget is gone holds a null pointer,
    // too, and would match. Either the outer widget or the editor inside it counts.
    for (size_t n = 0; widget && n < m_controles.size(); ++n) {
        if (m_controles[n].widget == widget || m_controles[n].editor == widget)
            return int(n);
    }
    return -1;
}

int ZCPVControlFormulario::GetNumeroDeControl(const ZCIdentificadorPrimario& id) const
{
    for (size_t n = 0; n < m_controles.size(); ++n) {
        if (m_controles[n].objeto->GetIdentificador() == id)
            return int(n);
    }
    return -1;
}

QWidget* ZCPVControlFormulario::GetControl(const ZCIdentificadorPrimario& id) const
{
    const int n = GetNumeroDeControl(id);
    // Also null for a control that is found but has no widget at present.
    return n < 0 ? nullptr : m_controles[size_t(n)].widget.data();
}

ZCPVControl* ZCPVControlFormulario::GetControlPVC(int n) const
{
    // Takes -1 as it comes from GetNumeroDeControl, so callers need not test the index.
    if (n < 0 || size_t(n) >= m_controles.size() || GetTipoControl(m_controles[size_t(n)].objeto) != ctVistaDeDatos)
        return nullptr;
    return qobject_cast<ZCPVControl*>(m_controles[size_t(n)].widget);
}

ZCPVControl* ZCPVControlFormulario::GetControlPVC(const ZCIdentificadorPrimario& id) const
{
    return GetControlPVC(GetNumeroDeControl(id));
}

// Goes down one control at a time and returns the form or view where it stops. The last part is
// not looked up but handed back in ultimo. Of the three parts subform control, page and field, the
// first two are used up in one turn and the field becomes ultimo; with only the first two, ultimo
// stays empty and the page itself is the result.
ZCPVControl* ZCPVControlFormulario::ResolverIdCompuestoControl(const QString& senda, ZCIdentificadorPrimario& ultimo,
                                                               QString& resto) const
{
    QStringList partes;
    PartirIDCampo(senda, partes);
    const ZCPVControlFormulario* formulario = this;
    ultimo = ZCIdentificadorPrimario();
    resto.clear();
    while (!partes.isEmpty()) {
        const ZCIdentificadorPrimario id(partes.takeFirst());
        if (partes.isEmpty()) {
            ultimo = id;
            break;
        }
        const int n = formulario->GetNumeroDeControl(id);
        if (n < 0)
            return nullptr;
        const ControlDeFormulario& c = formulario->m_controles[size_t(n)];
        if (ContieneSubformulariosControl(c.objeto)) {
            // There is a part left to take, since the loop has stopped above when id was the last
            // one.
            const int pagina = formulario->LocalizaSubFormulario(n, ZCIdentificadorPrimario(partes.takeFirst()));
            formulario = qobject_cast<ZCPVControlFormulario*>(formulario->GetSubFormulario(n, pagina));
            if (!formulario)
                return nullptr;
        } else if (GetTipoControl(c.objeto) == ctVistaDeDatos) {
            ZCPVControl* vista = formulario->GetControlPVC(n);
            formulario = qobject_cast<ZCPVControlFormulario*>(vista);
            if (!formulario) {
                // A view that is not a form resolves the remaining parts by its own rules, so they
                // go back in resto.
                ComponerIDCampo(partes, resto);
                return vista;
            }
        }
    }
    return const_cast<ZCPVControlFormulario*>(formulario);
}

QWidget* ZCPVControlFormulario::GetControl(const QString& senda) const
{
    ZCIdentificadorPrimario ultimo;
    QString resto;
    ZCPVControl* vista = ResolverIdCompuestoControl(senda, ultimo, resto);
    // Three endings: resto is left to the view, ultimo is looked up in the last form, and with
    // neither the path has ended on the view itself.
    if (!resto.isEmpty())
        return BuscaWidget(vista, resto);
    const auto* formulario = qobject_cast<ZCPVControlFormulario*>(vista);
    return formulario && !ultimo.IsEmpty() ? formulario->GetControl(ultimo) : vista;
}

ZCPVControl* ZCPVControlFormulario::GetControlPVC(const QString& senda) const
{
    ZCIdentificadorPrimario ultimo;
    QString resto;
    ZCPVControl* vista = ResolverIdCompuestoControl(senda, ultimo, resto);
    if (!resto.isEmpty())
        return BuscaPVC(vista, resto);
    const auto* formulario = qobject_cast<ZCPVControlFormulario*>(vista);
    // As in GetControl, but the last part has to name a data view, otherwise the result is null.
    return formulario && !ultimo.IsEmpty() ? formulario->GetControlPVC(ultimo) : vista;
}

static QWidget* PrimerBotonActivo(const std::vector<ControlDeFormulario>& controles, int comando, int controlado)
{
    for (const ControlDeFormulario& c : controles) {
        const int suyo = GetComandoControl(c.objeto);
        // isVisible is also false when something around the button is hidden, so a page that is
        // not showing offers none.
        if (GetTipoControl(c.objeto) == ctBoton && c.widget && c.widget->isVisible() && c.widget->isEnabled() &&
            (suyo == comando || suyo == controlado))
            return c.widget;
    }
    return nullptr;
}

QWidget* ZCPVControlFormulario::GetFirstBotonCancelarActivo() const
{
    return PrimerBotonActivo(m_controles, cmdCancelar, cmdCancelarControlado);
}

QWidget* ZCPVControlFormulario::GetFirstBotonDeshacerActivo() const
{
    return PrimerBotonActivo(m_controles, cmdDeshacer, cmdDeshacerControlado);
}
