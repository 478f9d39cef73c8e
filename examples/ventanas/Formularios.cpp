/*
 * Turns form definitions into live widgets: a window for each form of the application and one for
 * a catalogue of control types. HazFormulario creates the controls in order and then hands the
 * whole widget list to the layout builder. Tab controls lead through PonPestanas back into
 * HazFormulario, one level deeper for each nested form.
 */
#include "examples/ventanas/Muestra.h"
#include "examples/ventanas/Rejilla.h"
#include "examples/ventanas/Ventanas.h"

#include "core/kinds/Formulario.h"
#include "core/kinds/Subcontrol.h"
#include "core/model/ZCImagen.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/widgets/formularios/ZCMapFormularioControles.h"
#include "examples/ribera/Piezas.h"
#include "examples/ribera/Solucion.h"

#include <QFrame>
#include <QLabel>
#include <QTabWidget>

/// A data view shows the grid at the end of its chain.
static QWidget* VistaDeDatos(const ZCMapObjeto* control, QWidget* padre)
{
    const ZCMapObjeto* vista = GetMapObjetoPVCFinalControl(control);
    QWidget* widget = vista && vista->GetTipo() == moRejilla ? TablaDeRejilla(vista) : new QFrame;
    widget->setParent(padre);
    return widget;
}

// Declared ahead because PonPestanas and HazFormulario call each other. The recursion ends only if
// no form holds itself through its tabs.
static QWidget* HazFormulario(const ZCMapObjeto* formulario);

/// The forms behind the tabs of a control.
static void PonPestanas(const ZCMapObjeto* control, QTabWidget* pestanas)
{
    QList<const ZCMapObjeto*> paginas;
    control->GetObjetos(moSubcontrol, paginas);
    // Pages without a form are skipped, so a tab's index can be lower than the position of its
    // subcontrol.
    for (const ZCMapObjeto* pagina : qAsConst(paginas))
        if (const ZCMapObjeto* formulario = GetMapObjetoFormularioSubcontrol(pagina))
            pestanas->addTab(HazFormulario(formulario), pagina->GetNombre());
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
            if (auto* pestanas = qobject_cast<QTabWidget*>(widget))
                PonPestanas(control, pestanas);
        } else if (GetTipoControl(control) == ctVistaDeDatos) {
            // CreaControl gave no widget for this data view, so it is built here and its
            // attributes are applied in a separate call.
            widget = VistaDeDatos(control, ventana);
            constructor.AplicaAtributosControl(control, widget);
        }
        // Appended even when null: widgets[i] has to stay the widget of control i for the layout
        // builder.
        widgets << widget;
    }
    QMap<ZCIdentificadorPrimario, QLayout*> layouts;
    if (QLayout* layout = constructor.CreaLayoutMOFormulario(formulario, widgets, layouts))
        ventana->setLayout(layout);
    return ventana;
}

/// A form with a control of every type, as it is when nobody has changed it yet.
static const ZCMapObjeto* CatalogoDeControles(ZCMapCaja* caja)
{
    ZCMapObjeto* formulario = caja->NewObjeto(moFormulario);
    // Six columns of 190 and eight rows of 130, plus a margin of 10, make 1150 by 1050. That holds
    // 48 types; further ones would land below the form's edge.
    SetAnchoFormulario(formulario, 6 * 190 + 10);
    SetAltoFormulario(formulario, 8 * 130 + 10);
    const auto pon = [formulario](EMITipoControl tipo, const QString& contenido, const QRect& lugar) {
        ZCMapObjeto* control = formulario->NewObjeto(moControl);
        SetTipoControl(control, tipo);
        SetRectControl(control, lugar);
        // The content is a formula, so the text is wrapped in quotes to make it a string literal.
        // A quote inside the text would end the literal early.
        SetContenidoControl(control, ZCFormula('"' + contenido + '"'));
        control->SetNombres(Textos(contenido.toUtf8().constData()));
        return control;
    };
    for (int tipo = 0; tipo < ctNumeroDeTipos; ++tipo) {
        // Type 8 falls in column 2, row 1, which gives x = 10 + 2 * 190 = 390 and y = 5 + 130 =
        // 135.
        const QPoint lugar(10 + tipo % 6 * 190, 5 + tipo / 6 * 130);
        const QString nombre = GetDescripcionTipoControl(EMITipoControl(tipo));
        pon(ctTextoEstatico, nombre, QRect(lugar, QSize(180, 20)));
        QSize size(180, 100);
        ZCMapObjeto* control = pon(EMITipoControl(tipo), nombre, QRect(lugar + QPoint(0, 20), size));
        // The hint is asked of a control that already has its type, content and a provisional
        // rectangle. The result is cut to the cell: a hint of 300 by 40 ends as 180 by 40, below
        // the 20 high label.
        GetSizeHintControl(control, size);
        SetRectControl(control, QRect(lugar + QPoint(0, 22), size.boundedTo(QSize(180, 100))));
        SetDibujoControl(control, Ref(caja, moDibujo, "LOGO"));
    }
    return formulario;
}

void VentanasFormularios(const Solucion& solucion, ListaVentanas& ventanas)
{
    QList<const ZCMapObjeto*> formularios;
    solucion.aplicacion->GetObjetos(moFormulario, formularios);
    for (const ZCMapObjeto* formulario : qAsConst(formularios))
        ventanas << Ventana{"formulario_" + formulario->GetIdentificador().GetTexto().toLower(),
                            "Formulario: " + formulario->GetNombre(), [=] { return HazFormulario(formulario); }};
    // Built at registration, after the forms were listed; done earlier, the new form would also
    // show up among the formulario entries.
    const ZCMapObjeto* catalogo = CatalogoDeControles(solucion.aplicacion);
    ventanas << Ventana{"controles", "Todos los controles", [=] { return HazFormulario(catalogo); }};
}
