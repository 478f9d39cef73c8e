/*
 * Sets the shared pipe editor up for record pipes by handing it their property, functions and
 * texts.
 */
#include "devgui/editors/windows/ZCMapTuboFichaEditView.h"

#include "core/kinds/TuboFicha.h"
#include "devgui/editors/Editores.h"

static const RegistraEditor editorDeTubosFicha(moTuboFicha, NuevoEditor<ZCMapTuboFichaEditView>);

// Static because the base keeps a reference to it. The values follow the order of the members of
// Clase.
static const ZCMapTuboEditView::Clase claseTuboFicha = {
    TuboFicha_ResolucionCamposEnDestino,
    GetFormulasResolucionCamposEnDestinoTuboFicha,
    SetFormulasResolucionCamposEnDestinoTuboFicha,
    GetTablaDestinoTuboFicha,
    "TbarTubosFicha",
    QT_TRANSLATE_NOOP("ZCMapTuboEditView", "Tubos de ficha"),
    QT_TRANSLATE_NOOP("ZCMapTuboEditView", "Capilares automáticos"),
};

ZCMapTuboFichaEditView::ZCMapTuboFichaEditView(ZCMapObjeto* tubo, QWidget* parent, Qt::WindowFlags flags)
    : ZCMapTuboEditView(claseTuboFicha, tubo, parent, flags)
{
}

#include "moc_ZCMapTuboFichaEditView.cpp"
