/*
 * Fills labels and the titles of group boxes with the content of the control, read from the
 * record, or with the control's own name where it has no content; none of them writes.
 */
#include "clientgui/forms/TiposControl_comun.h"
#include "clientgui/forms/widgets/ZGroupBox.h"
#include "clientgui/forms/widgets/ZLabel.h"
#include "clientgui/session/records/TextoVisible.h"

// Texts that nobody edits.

static QVariant TextoQueSeLee(ZCPVControlFormulario& f, const ControlDeFormulario& c)
{
    return f.HayContenidoControl(c.objeto) ? TextoLeido(f.GetResultContenidoControl(c.objeto)) : c.objeto->GetNombre();
}

static void PonEtiqueta(ControlDeFormulario& c, const QVariant& texto)
{
    WidgetDe<ZLabel>(c)->setText(texto.toString());
}

// Has no function that gives it a text, so the record never changes it.
const TipoDeControl tipoNombreDeCampo = {CreaWidget<ZLabel>};

const TipoDeControl tipoTexto = {CreaWidget<ZLabel>, nullptr, TextoQueSeLee, PonEtiqueta};

const TipoDeControl tipoCajaDeGrupo = {
    CreaWidget<ZGroupBox>,
    nullptr,
    TextoQueSeLee,
    [](ControlDeFormulario& c, const QVariant& texto) { WidgetDe<ZGroupBox>(c)->setTitle(texto.toString()); },
};
