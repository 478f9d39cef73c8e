#pragma once

#include "basegui/editors/ZCTecleado.h"
#include "core/kinds/Control.h"
#include "core/records/ZCTabladir.h"

#include <QPointer>
#include <QVariant>
#include <QVector>

class ZCFicha;
class ZCPVControlFormulario;
struct TipoDeControl;

/// Of a button that Escape presses.
constexpr char propiedadEscape[] = "pulsaEscape";

/// A control of an open form, at the place of its object among the form's controls.
struct ControlDeFormulario
{
    ZCPVControlFormulario* formulario = nullptr;
    const ZCMapObjeto* objeto = nullptr;
    const TipoDeControl* tipo = nullptr;
    QPointer<QWidget> widget; ///< null for layouts and spacers, and for what could not be made
    QPointer<QWidget> editor; ///< inside a widget with a button, else the widget
    QVariant valor;           ///< filled last
    QVariant mostrado;        ///< what the widget then showed: only another value is written back
    bool lleno = false;       ///< without it the next fill shows the value whatever was there
    QVariant hecho;           ///< what the record has made of a text that is being typed; null when that is shown
    bool guarda = true;       ///< what is written there, or its events read it
    bool cerrado = false;     ///< disabled because nothing that is written there would be stored
    ZCTabladir calculada;     ///< what the form has found last for the list in it
    QVector<bool> paginas;    ///< which of them the record has, by their places in the object

    /// Why what people have typed in it is no value; empty when it is one.
    QString GetMotivo() const { return ZCTecleado::MotivoDe(editor); }
};

/// How forms handle a type of control. What is null is not done for the type. The attributes that the object gives are
/// set between `crea` and `ajusta`.
struct TipoDeControl
{
    /// Makes the widget, names the editor if it is another one, and connects it to the slot of the form.
    QWidget* (*crea)(ZCPVControlFormulario&, ControlDeFormulario&) = nullptr;
    /// What depends on the record or its table.
    void (*ajusta)(ZCPVControlFormulario&, ControlDeFormulario&) = nullptr;
    /// What the widget is to show, from the data of the form.
    QVariant (*contenido)(ZCPVControlFormulario&, const ControlDeFormulario&) = nullptr;
    /// Shows it. An invalid value clears.
    void (*pon)(ControlDeFormulario&, const QVariant&) = nullptr;
    /// What the widget shows; without it the control is never written back.
    QVariant (*muestra)(const ControlDeFormulario&) = nullptr;
    /// Writes what the widget shows into the data.
    void (*escribe)(ZCPVControlFormulario&, ControlDeFormulario&, const QVariant&) = nullptr;
    void (*soloLectura)(ZCPVControlFormulario&, ControlDeFormulario&, bool) = nullptr;
};

/// Puts a form into a control that holds them, at a place among its pages; -1: behind them.
void PonPagina(ZCPVControlFormulario&, const ControlDeFormulario&, ZCPVControlFormulario& pagina,
               const ZCMapObjeto* subcontrol, int donde);

/// Has a control show what a record links to, as if people had chosen it there. False where they cannot.
bool EligeEnControl(const ControlDeFormulario&, ZCFicha& con);

/// Null for a control without a widget.
const TipoDeControl* GetTipoDeControl(const ZCMapObjeto* control);

// The rows, by subject.
extern const TipoDeControl tipoNombreDeCampo, tipoTexto, tipoCajaDeGrupo;                           // _textos
extern const TipoDeControl tipoEdicionAlfabetica, tipoEdicionNumerica, tipoCajaDeTexto;             // _edicion
extern const TipoDeControl tipoEdicionFechaHora, tipoEdicionFecha, tipoEdicionHora, tipoCalendario; // _fechas
extern const TipoDeControl tipoComboBox, tipoListBox, tipoRadio, tipoCheck;                         // _eleccion
extern const TipoDeControl tipoBoton, tipoBotonSvg, tipoInterruptorSvg, tipoSwitchSvg;              // _botones
extern const TipoDeControl tipoRelojIndicadorSvg;
extern const TipoDeControl tipoDibujo, tipoObjetoDibujo, tipoPelicula, tipoImagenSvg; // _dibujos
extern const TipoDeControl tipoBarraDeProgreso, tipoDeslizador, tipoDial, tipoRueda;  // _medidores
extern const TipoDeControl tipoReloj, tipoManometro, tipoTermometro;
extern const TipoDeControl tipoSeparador, tipoCajaDeFormularios, tipoPila, tipoSplitter; // _contenedores
extern const TipoDeControl tipoArbol;                                                    // ZCPVControlFormulario_arbol
extern const TipoDeControl tipoVistaDeDatos;                                             // ZCPVControlFormulario_vistas
extern const TipoDeControl tipoMenuArbolado, tipoVisorHtml, tipoEdicionFormula;          // _otros
extern const TipoDeControl tipoSendaDeFichero, tipoSendaDeDirectorio;
extern const TipoDeControl tipoEnlace, tipoEnlaceCombo, tipoEnlaceLista, tipoDataCatcher; // _enlaces
