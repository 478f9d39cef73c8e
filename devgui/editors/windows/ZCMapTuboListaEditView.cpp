/*
 * Sets the shared pipe editor up for list pipes by handing it their property, functions and texts.
 */
#include "devgui/editors/windows/ZCMapTuboListaEditView.h"

#include "core/kinds/TuboLista.h"
#include "devgui/editors/Editores.h"

static const RegistraEditor editorDeTubosLista(moTuboLista, NuevoEditor<ZCMapTuboListaEditView>);

// Static because the base keeps a reference to it. The values follow the order of the members of
// Clase.
static const ZCMapTuboEditView::Clase claseTuboLista = {
    TuboLista_ResolucionCamposEnDestino,
    GetFormulasResolucionCamposEnDestinoTuboLista,
    SetFormulasResolucionCamposEnDestinoTuboLista,
    GetTablaDestinoTuboLista,
    "TbarTubosLista",
    QT_TRANSLATE_NOOP("ZCMapTuboEditView", "Tubos de lista"),
    QT_TRANSLATE_NOOP("ZCMapTuboEditView", "Capilares automaticos"),
};

ZCMapTuboListaEditView::ZCMapTuboListaEditView(ZCMapObjeto* tubo, QWidget* parent, Qt::WindowFlags flags)
    : ZCMapTuboEditView(claseTuboLista, tubo, parent, flags)
{
}

#include "moc_ZCMapTuboListaEditView.cpp"
