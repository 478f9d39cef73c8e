/*
 * Appends windows with editors, dialogs, a calculator and a web page to the list that main.cpp
 * shows or photographs. An entry pairs a file name and a title with a function that makes the
 * widget, so nothing is built until main.cpp calls that function. The widgets come back without a
 * parent, and the caller takes them over.
 */
#include "examples/ventanas/Ventanas.h"

#include "devgui/formula/ZFormulaEditBrowser.h"
#include "devgui/image/ZCImageEditorDlg.h"
#include "devgui/image/ZImageEdit.h"
#include "devgui/web/ZCWebView.h"
#include "devgui/widgets/ZCCalculadoraWidget.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "devgui/widgets/colores/ZCBotonColor.h"
#include "devgui/widgets/colores/ZCDlgColor.h"
#include "devgui/widgets/colores/ZCDlgColorPopup.h"
#include "devgui/widgets/colores/ZCEditBrowserColor.h"

#include <QFormLayout>

static QWidget* Editores()
{
    // The form layout is made on ventana, so every editor added as a row becomes its child and is
    // deleted with it.
    auto* ventana = new QWidget;
    auto* formulario = new QFormLayout(ventana);
    auto* formula = new ZFormulaEditBrowser;
    formula->setFormula(QStringLiteral("~ribera.zcd@EMPRESA + \", \" + #NAME"));
    formulario->addRow("Fórmula:", formula);
    formulario->addRow("Color:", new ZCEditBrowserColor(nullptr, QColor(47, 120, 200)));
    auto* boton = new ZCBotonColor(nullptr, nullptr, true);
    boton->setColor(QColor(221, 116, 22));
    formulario->addRow("Botón de color:", boton);
    auto* imagen = new ZImageEdit(nullptr, true, Qt::AlignRight);
    imagen->SetImagen(QImage(GetGestorRecursos()->GetPathResource(ZCGestorRecursos::tcm_camaraactivar, 2)));
    formulario->addRow("Imagen:", imagen);
    ventana->resize(460, 260);
    return ventana;
}

static QWidget* EditorDeImagenes()
{
    auto* dialogo = new ZCImageEditorDlg;
    // scaled() ignores proportions unless told otherwise, so the picture is stretched to exactly
    // 256 by 256.
    dialogo->SetImage(QImage(GetGestorRecursos()->GetPathResource(ZCGestorRecursos::tg_idioma, 2)).scaled(256, 256));
    return dialogo;
}

static QWidget* Color()
{
    auto* dialogo = new ZCDlgColor;
    dialogo->seleccionaColor(QColor(255, 0, 0));
    return dialogo;
}

static QWidget* ColorDePaleta()
{
    // The same dialog as in Color(), but given a palette role and group in place of a fixed
    // colour.
    auto* dialogo = new ZCDlgColor;
    dialogo->seleccionaColor(ZCColor(QPalette::Highlight, QPalette::Inactive));
    return dialogo;
}

static QWidget* PaginaWeb()
{
    ZCWebView* vista = ZCWebView::Crea(true, false, nullptr);
    vista->resize(760, 420);
    vista->setSourceCode("<h1>Tostadero La Ribera</h1><p>Café tostado cada mañana.</p><ul><li>Brasil Santos"
                         "<li>Colombia Supremo</ul>");
    return vista;
}

void VentanasWidgets(ListaVentanas& ventanas)
{
    // The first text names the picture's file and is what --only is compared with. It has to be
    // unique, or a later picture overwrites an earlier one.
    ventanas << Ventana{"editores", "Editores", Editores}
             << Ventana{"editor_imagenes", "Editor de imágenes", EditorDeImagenes}
             << Ventana{"calculadora", "Calculadora", [] { return new ZCCalculadoraWidget; }}
             << Ventana{"color", "Elección de color", Color}
             << Ventana{"color_paleta", "Color de una paleta", ColorDePaleta}
             << Ventana{"color_popup", "Colores típicos", [] { return new ZCDlgColorPopup(nullptr, ZCColor()); }}
             << Ventana{"web", "Página web", PaginaWeb};
}
