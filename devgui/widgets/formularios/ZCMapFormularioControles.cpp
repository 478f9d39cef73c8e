/*
 * Turns the control objects of a form into Qt widgets. CreaControl picks the class by the
 * control's type, gives a formula editor its table, applies the attributes if asked, and last puts
 * the widget in a ZAbstractBrowser when the control has a menu button. The table is found by going
 * from the control to its field and from there to the table the field links to. Some types give no
 * widget, so callers must expect null.
 */
#include "devgui/widgets/formularios/ZCMapFormularioControles.h"

#include "basegui/display/ZCCalendar.h"
#include "basegui/display/ZCSvgButton.h"
#include "basegui/display/ZCSvgDialGauge.h"
#include "basegui/display/ZCSvgSlideSwitch.h"
#include "basegui/display/ZCSvgToggleSwitch.h"
#include "basegui/display/ZClockWidget.h"
#include "basegui/display/ZGaugeWidget.h"
#include "basegui/display/ZImageWidget.h"
#include "basegui/display/ZThermometerWidget.h"
#include "basegui/display/ZThumbWheel.h"
#include "basegui/editors/ZDateEdit.h"
#include "basegui/editors/ZDateTimeEdit.h"
#include "basegui/editors/ZFilePathEditBrowser.h"
#include "basegui/editors/ZNumberSpinBox.h"
#include "basegui/editors/ZTextEdit.h"
#include "core/kinds/Campo.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "devgui/image/ZImageEdit.h"
#include "devgui/widgets/ZTreeMenu.h"

#include <QCheckBox>
#include <QComboBox>
#include <QDial>
#include <QGroupBox>
#include <QLabel>
#include <QLineEdit>
#include <QListWidget>
#include <QMovie>
#include <QProgressBar>
#include <QPushButton>
#include <QRadioButton>
#include <QSlider>
#include <QStackedWidget>
#include <QSvgWidget>
#include <QTabWidget>
#include <QTimeEdit>
#include <QToolBox>

static QWidget* NuevoBoton(QWidget* padre)
{
    auto* boton = new QPushButton(padre);
    // Qt turns this on by itself only for buttons whose parent belongs to a dialog. With it, Enter
    // presses the button that has the focus.
    boton->setAutoDefault(true);
    return boton;
}

static QWidget* NuevaCajaDeTexto(QWidget* padre, bool enriquecido)
{
    auto* caja = new ZTextEdit(padre);
    caja->SetAceptaTextoEnriquecido(enriquecido);
    if (!enriquecido)
        caja->SetToolbarVisible(false);
    return caja;
}

static QWidget* NuevaPelicula(QWidget* padre)
{
    auto* etiqueta = new QLabel(padre);
    // QLabel does not take ownership of its movie, so the label is also made its parent and frees
    // it.
    etiqueta->setMovie(new QMovie(etiqueta));
    return etiqueta;
}

static QWidget* NuevoObjetoDibujo(QWidget* padre) { return new ZImageEdit(padre, true, Qt::AlignRight); }

// A forgotten type does not compile.
#pragma GCC diagnostic push
#pragma GCC diagnostic error "-Wswitch"
static QWidget* NuevoWidgetDeControl(EMITipoControl tipo, QWidget* padre)
{
    // Keep this switch without a default label: one would silence the error for a type that is not
    // listed.
    switch (tipo) {
    case ctDibujo: return new ZImageWidget(padre);
    case ctCajaDeGrupo: return new QGroupBox(padre);
    case ctTextoEstatico:
    case ctNombreDeCampo:
    case ctVisorHtml: return new QLabel(padre);
    case ctEdicionAlfabetica:
    case ctDataCatcherEdit: return new QLineEdit(padre);
    case ctBoton: return NuevoBoton(padre);
    case ctBotonDeRadio: return new QRadioButton(padre);
    case ctBotonDeCheck: return new QCheckBox(padre);
    case ctEdicionNumerica: return new ZNumberSpinBox(padre);
    case ctCalendario: return new ZCCalendar(padre);
    case ctBarraDeProgreso: return new QProgressBar(padre);
    case ctDeslizador: return new QSlider(padre);
    case ctDial: return new QDial(padre);
    case ctSeparadorDeFormularios: return new QTabWidget(padre);
    case ctComboBox: return new QComboBox(padre);
    case ctListBox: return new QListWidget(padre);
    case ctCajaDeFormularios: return new QToolBox(padre);
    case ctCajaDeTexto: return NuevaCajaDeTexto(padre, false);
    case ctPelicula: return NuevaPelicula(padre);
    case ctObjetoDibujo: return NuevoObjetoDibujo(padre);
    case ctEdicionFechaHora: return new ZDateTimeEdit(padre);
    case ctEdicionFecha: return new ZDateEdit(padre);
    case ctEdicionHora: return new QTimeEdit(padre);
    case ctCajaDeTextoEnriquecido: return NuevaCajaDeTexto(padre, true);
    case ctPilaDeFormularios: return new QStackedWidget(padre);
    case ctReloj: return new ZClockWidget(padre);
    case ctManometro: return new ZGaugeWidget(padre);
    case ctTermometro: return new ZThermometerWidget(padre);
    case ctRueda: return new ZThumbWheel(padre);
    case ctImagenSvg: return new QSvgWidget(padre);
    case ctBotonSvg: return new ZCSvgButton(padre);
    case ctInterruptorSvg: return new ZCSvgToggleSwitch(padre);
    case ctSwitchSvg: return new ZCSvgSlideSwitch(padre);
    case ctRelojIndicadorSvg: return new ZCSvgDialGauge(padre);
    case ctMenuArbolado: return new ZTreeMenu(padre);
    case ctEdicionFormula: return new ZFormulaEditBrowser(padre);
    case ctEdicionSendaDeFichero: return new ZFilePathEditBrowser(padre, false, false);
    case ctEdicionSendaDeDirectorio: return new ZFilePathEditBrowser(padre, false, true);
    // Listed so that the switch is complete; they leave it with no widget made, and the result is
    // null.
    case ctVistaDeDatos:
    case ctLayout:
    case ctEspaciador:
    case ctSplitter:
    case ctTreeWidget:
    case ctNumeroDeTipos: break;
    }
    return nullptr;
}
#pragma GCC diagnostic pop

// The result is a child of `padre`. For a control with a menu button two widgets are made, and the
// one returned is the outer one; code that needs the inner one must ask it for GetWidget().
QWidget* ZCMapFormularioControles::CreaControl(QWidget* padre, const ZCMapObjeto* control, bool aplicarAtributos)
{
    const EMITipoControl tipo = GetTipoControl(control);
    QWidget* widget = NuevoWidgetDeControl(tipo, padre);
    if (!widget)
        return nullptr;
    // Done even when `aplicarAtributos` is false, because the table is context and not an
    // attribute. The static_cast holds because NuevoWidgetDeControl makes just this class for this
    // type.
    if (tipo == ctEdicionFormula)
        PonContextoFormula(control, static_cast<ZFormulaEditBrowser*>(widget));
    // The wrapper does not exist yet, so the attributes go to the bare widget.
    if (aplicarAtributos)
        AplicaAtributosControl(control, widget);
    if (GetTipoMenuBotonControl(control) == btnNinguno)
        return widget;
    auto* envoltura = new ZAbstractBrowser(padre);
    envoltura->SetWidget(widget, false);
    envoltura->ShowButton(false);
    // Tab focus and geometry are repeated on the wrapper, since it is now the one that stands in
    // `padre`. Font, palette and the settings of the type stay with the inner widget.
    if (aplicarAtributos)
        AplicaAtributosComunes(control, envoltura);
    return envoltura;
}

const ZCMapObjeto* ZCMapFormularioControles::GetMapCampoControl(const ZCMapObjeto* control) const
{
    // Follows the content formula of the control: it must be of the kind `campo`, and its first
    // field is looked up in the form's table. A form without a table, or content of another kind,
    // gives null.
    const ZCMapObjeto* tabla = GetTablaFormularioControl(control);
    const ZCFormula& contenido = GetFormulaContenidoControl(control);
    return tabla && contenido.GetTipo() == ZCFormula::campo ? tabla->GetObjeto(moCampo, contenido.GetCampos().value(0))
                                                            : nullptr;
}

void ZCMapFormularioControles::PonContextoFormula(const ZCMapObjeto* control, ZFormulaEditBrowser* editor) const
{
    // The path is control, field, identifier of the linked table, table in the store. If the
    // control shows no field, both pointers are set to null, which also clears a context from an
    // earlier call.
    const ZCMapObjeto* campo = GetMapCampoControl(control);
    const ZCMapObjeto* tabla = campo ? GetEstibador()->GetObjeto(moTabla, GetIDTablaEnlazada(campo)) : nullptr;
    editor->m_pMapOrigen = tabla;
    editor->m_pMapTabla = tabla;
}
