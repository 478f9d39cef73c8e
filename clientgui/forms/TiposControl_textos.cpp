#include "clientgui/forms/TiposControl_comun.h"
#include "clientgui/forms/widgets/ZGroupBox.h"
#include "clientgui/forms/widgets/ZLabel.h"

// Texts that nobody edits.

static void PonEtiqueta(ControlDeFormulario& c, const QVariant& texto)
{
    WidgetDe<ZLabel>(c)->setText(texto.toString());
}

const TipoDeControl tipoNombreDeCampo = {
    CreaWidget<ZLabel>, nullptr, nullptr, nullptr, nullptr, nullptr, nullptr,
};

const TipoDeControl tipoTexto = {
    CreaWidget<ZLabel>, nullptr, TextoDe, PonEtiqueta, nullptr, nullptr, nullptr,
};

const TipoDeControl tipoCajaDeGrupo = {
    CreaWidget<ZGroupBox>,
    nullptr,
    TextoDe,
    [](ControlDeFormulario& c, const QVariant& texto) { WidgetDe<ZGroupBox>(c)->setTitle(texto.toString()); },
    nullptr,
    nullptr,
    nullptr,
};
