#include "examples/ventanas/Muestra.h"
#include "examples/ventanas/Rejilla.h"
#include "examples/ventanas/Ventanas.h"

#include "core/kinds/Formulario.h"
#include "core/model/ZCImagen.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/widgets/formularios/ZCMapFormularioControles.h"
#include "examples/ribera/Solucion.h"

#include <QFrame>
#include <QLabel>

/// A data view shows the grid at the end of its chain.
static QWidget* VistaDeDatos(const ZCMapObjeto* control, QWidget* padre)
{
    const ZCMapObjeto* vista = GetMapObjetoPVCFinalControl(control);
    QWidget* widget = vista && vista->GetTipo() == moRejilla ? TablaDeRejilla(vista) : new QFrame;
    widget->setParent(padre);
    return widget;
}

static QWidget* HazFormulario(const ZCMapObjeto* formulario)
{
    auto* ventana = new QWidget;
    ventana->setWindowTitle(formulario->GetNombre());
    ventana->resize(GetAnchoFormulario(formulario), GetAltoFormulario(formulario));

    ZCMapFormularioControles constructor;
    QList<QWidget*> widgets;
    for (int i = 0; i < NumeroControles(formulario); ++i) {
        const ZCMapObjeto* control = GetControl(formulario, i);
        QWidget* widget = constructor.CreaControl(ventana, control, true);
        if (widget) {
            PonMuestra(control, widget);
        } else if (GetTipoControl(control) == ctVistaDeDatos) {
            widget = VistaDeDatos(control, ventana);
            constructor.AplicaAtributosControl(control, widget);
        }
        widgets << widget;
    }
    QMap<ZCIdentificadorPrimario, QLayout*> layouts;
    if (QLayout* layout = constructor.CreaLayoutMOFormulario(formulario, widgets, layouts))
        ventana->setLayout(layout);
    return ventana;
}

void VentanasFormularios(const Solucion& solucion, ListaVentanas& ventanas)
{
    QList<const ZCMapObjeto*> formularios;
    solucion.aplicacion->GetObjetos(moFormulario, formularios);
    for (const ZCMapObjeto* formulario : qAsConst(formularios))
        ventanas << Ventana{"formulario_" + formulario->GetIdentificador().GetTexto().toLower(),
                            "Formulario: " + formulario->GetNombre(), [=] { return HazFormulario(formulario); }};
}
