/*
 * Carries the attributes stored in a control over to its Qt widget. AplicaAtributosControl runs
 * three steps in order: the settings of the type, then the global ones (font, palette, background,
 * tooltip), then tab focus and geometry. The first two go to the widget inside a browser, the last
 * to the outer one. The settings of a type are chosen by one switch, whose cases cast the widget
 * first and skip it if it has another class. Nothing is kept between calls, so each step reads the
 * control afresh.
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
#include "basegui/editors/ZCEditFechaHora.h"
#include "basegui/editors/ZNumberSpinBox.h"
#include "basegui/editors/ZTextEdit.h"
#include "core/kinds/Svg.h"
#include "core/kinds/Svgcontrol.h"
#include "core/model/ZCImagen.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "devgui/image/ZImageEdit.h"
#include "devgui/widgets/ZTreeMenu.h"

#include <QDial>
#include <QGroupBox>
#include <QLabel>
#include <QLineEdit>
#include <QProgressBar>
#include <QPushButton>
#include <QStyle>
#include <QSvgRenderer>
#include <QSvgWidget>
#include <QTabWidget>
#include <QTimeEdit>
#include <QToolBox>

#include <limits>

namespace {
/// What the attributes of a control go to: the widget inside a browser.
QWidget* DestinoDe(const ZCMapObjeto* control, QWidget* widget)
{
    // With a menu button the widget may still come bare, as from CreaControl before it makes the
    // wrapper. The cast then fails and the widget itself is the target.
    if (GetTipoMenuBotonControl(control) == btnNinguno)
        return widget;
    auto* envoltura = qobject_cast<ZAbstractBrowser*>(widget);
    return envoltura && envoltura->GetWidget() ? envoltura->GetWidget() : widget;
}

int Entero(double valor)
{
    // Limits are doubles, and converting one beyond the range of int is undefined behaviour, so it
    // is clamped first: 3000000000 becomes 2147483647. Fractions are cut towards zero, 2.7 to 2
    // and -2.7 to -2.
    return int(qBound(double(std::numeric_limits<int>::min()), valor, double(std::numeric_limits<int>::max())));
}

template<class W>
void PonRango(const ZCMapObjeto* control, W* widget)
{
    // Two zeros mean that no range was given, and the widget gets 0 to 100. One limit other than
    // zero is enough to count as a range: -5 and 0 stay -5 to 0. The test comes after the
    // conversion to int.
    const int minimo = Entero(GetMinimoControl(control));
    const int maximo = Entero(GetMaximoControl(control));
    if (minimo || maximo)
        widget->setRange(minimo, maximo);
    else
        widget->setRange(0, 100);
}

void PonIncremento(const ZCMapObjeto* control, QAbstractSlider* deslizador)
{
    // Zero means not set and leaves the steps of the widget alone. The page step gets the same
    // value, so a click beside the handle moves it as far as an arrow key.
    if (const double incremento = GetValorIncrementoControl(control)) {
        deslizador->setSingleStep(Entero(incremento));
        deslizador->setPageStep(Entero(incremento));
    }
}

// Whether to hide the text is passed in, because ctDataCatcherEdit shares this code but shows what
// is typed whatever the control says. An empty mask takes away the input mask of a QLineEdit.
void PonLinea(const ZCMapObjeto* control, QLineEdit* linea, bool contrasena)
{
    linea->setAlignment(GetAlineamientoQtControl(control));
    linea->setInputMask(GetMascaraControl(control));
    linea->setEchoMode(contrasena ? QLineEdit::Password : QLineEdit::Normal);
}

void PonNumero(const ZCMapObjeto* control, ZNumberSpinBox* editor)
{
    const double limite = 9223372036854775808.0;
    // Starting values for GetInfoNumericoContenidoControl; what it leaves unchanged goes to the
    // editor as it is here.
    int decimales = 6;
    double minimo = -limite;
    double maximo = limite;
    GetInfoNumericoContenidoControl(control, decimales, minimo, maximo);
    editor->setDecimals(decimales);
    editor->setRange(minimo, maximo);
    editor->setAlignment(GetAlineamientoQtControl(control));
    editor->SetFormatoNumerico(GetFormatoNumericoControl(control));
    static const QAbstractSpinBox::ButtonSymbols botones[] = {QAbstractSpinBox::UpDownArrows,
                                                              QAbstractSpinBox::PlusMinus, QAbstractSpinBox::NoButtons};
    // The order of the table must follow the values of the control's button type. The clamp keeps
    // the index inside it: 7 would give NoButtons and -1 UpDownArrows.
    editor->setButtonSymbols(botones[qBound(0, int(GetTipoBotonesControl(control)), 2)]);
    if (const double incremento = GetValorIncrementoControl(control))
        editor->setSingleStep(incremento);
}

/// The editors of dates and times have these in common, but no class.
template<class W>
void PonFecha(const ZCMapObjeto* control, W* editor)
{
    editor->setAlignment(GetAlineamientoQtControl(control));
    // Here the mask is a display format for dates, not an input mask as in PonLinea. Without one
    // the editor keeps its own format.
    if (!GetMascaraControl(control).isEmpty())
        editor->setDisplayFormat(GetMascaraControl(control));
}

void PonCajaDeTexto(const ZCMapObjeto* control, ZTextEdit* caja)
{
    caja->SetMenuContexto(GetMenuContextoCajaTextoControl(control));
    // The control has one scroll bar setting, which serves both directions.
    caja->GetTextEdit()->setHorizontalScrollBarPolicy(GetBarrasScrollQtControl(control));
    caja->GetTextEdit()->setVerticalScrollBarPolicy(GetBarrasScrollQtControl(control));
}

void PonHerramientasDeTexto(const ZCMapObjeto* control, ZTextEdit* caja)
{
    // This switch sets just the style of the buttons. For brhNinguna it leaves the style as it
    // was, and the line after it hides the toolbar.
    switch (GetBarraHerramientasControl(control)) {
    case brhNinguna: break;
    case brhTexto: caja->SetEstiloBotones(Qt::ToolButtonTextOnly); break;
    case brhIconos: caja->SetEstiloBotones(Qt::ToolButtonIconOnly); break;
    case brhTextoEIconos: caja->SetEstiloBotones(Qt::ToolButtonTextUnderIcon); break;
    }
    caja->SetToolbarVisible(GetBarraHerramientasControl(control) != brhNinguna);
    // The groups are set even with the toolbar hidden, so they match the control if it is shown
    // later.
    caja->SetGrupoVisible(ZTextEdit::Estilos, GetEstilosTextoControl(control));
    caja->SetGrupoVisible(ZTextEdit::Formato, GetFormatoControl(control));
    caja->SetGrupoVisible(ZTextEdit::Alineacion, GetAlineacionControl(control));
    caja->SetGrupoVisible(ZTextEdit::Numeracion, GetNumeracionVinetasControl(control));
}

void PonMedidor(const ZCMapObjeto* control, ZCMedidorWidget* medidor)
{
    const double minimo = GetMinimoControl(control);
    const double maximo = GetMaximoControl(control);
    // Two zeros leave the gauge with its own range instead of 0 to 100 as in PonRango. The limits
    // stay doubles here, so 0.2 to 0.8 counts as a range.
    if (minimo != 0 || maximo != 0) {
        medidor->setMaximum(maximo);
        medidor->setMinimum(minimo);
    }
    medidor->setNominal(GetValorNominalControl(control));
    medidor->setCritico(GetValorCriticoControl(control));
    medidor->setTitulo(control->GetNombre());
}

void PonObjetoDibujo(const ZCMapObjeto* control, ZImageEdit* editor)
{
    ZImageWidget* dibujo = editor->m_pImageWidget;
    editor->ShowButton(false);
    // ActionsContextMenu makes Qt build the menu from the actions of the image widget. The kinds
    // of menu other than mcNinguno are not told apart here.
    dibujo->setContextMenuPolicy(GetTipoMenuContextoControl(control) == mcNinguno ? Qt::NoContextMenu
                                                                                  : Qt::ActionsContextMenu);
    // Editor and image widget are two widgets with a background each, so both get the setting.
    editor->setAutoFillBackground(GetFondoOpacoControl(control));
    dibujo->setAutoFillBackground(GetFondoOpacoControl(control));
    editor->setViewMode(GetAspectoDibujoControl(control));
}

/// Texts of the SVG objects of a control; those that are missing are empty.
QList<QByteArray> DibujosSvg(const ZCMapObjeto* control)
{
    QList<const ZCMapObjeto*> objetos;
    GetImagenesSvgControl(control, objetos);
    QList<QByteArray> textos;
    // A missing object keeps its place as an empty text, because callers read the drawings by
    // position. From a, null, c come a, empty, c; dropping the null would put c where the second
    // drawing belongs.
    for (const ZCMapObjeto* svg : objetos)
        textos.append(svg ? GetImagenSvg(svg) : QByteArray());
    return textos;
}

void PonRelojIndicador(const ZCMapObjeto* control, ZCSvgDialGauge* reloj)
{
    const ZCMapObjeto* svgcontrol = GetSvgcontrolControl(control);
    // The origin and the angles below are read from this object, so it must exist and be of that
    // type. Otherwise the dial is left wholly as it was, its range included.
    if (!svgcontrol || svgcontrol->GetTipo() != moSvgcontrol)
        return;
    const QList<QByteArray> svg = DibujosSvg(control);
    // value() gives an empty text for a place beyond the end of the list, so fewer than four
    // drawings do not read out of bounds.
    reloj->SetSvg(svg.value(0), svg.value(1), svg.value(2), svg.value(3));
    reloj->setMinimo(Entero(GetMinimoControl(control)));
    reloj->setMaximo(Entero(GetMaximoControl(control)));
    reloj->setOrigen(GetXOrigenSvgcontrol(svgcontrol), GetYOrigenSvgcontrol(svgcontrol));
    reloj->setAnguloInicio(GetAnguloInicioSvgcontrol(svgcontrol));
    reloj->setAnguloFin(GetAnguloFinSvgcontrol(svgcontrol));
}
/// Calls `pon` with the widget when it is of that class: editors of forms put others in the place of some types.
template<class W, class F>
void Si(QWidget* widget, F pon)
{
    // qobject_cast also gives null for a null widget. A widget of another class is passed over in
    // silence, so a setting without effect can mean that the class named here does not fit.
    if (auto* w = qobject_cast<W*>(widget))
        pon(w);
}

// Expects the inner widget, already found by DestinoDe. `controles` is passed in because the
// border, the icon and the formula context are set by its public methods.
void PonAtributosDeTipo(ZCMapFormularioControles& controles, const ZCMapObjeto* c, QWidget* widget)
{
    // Works for whatever derives from QFrame, such as labels, tool boxes and stacks; others are
    // skipped.
    const auto borde = [&] { Si<QFrame>(widget, [&](QFrame* w) { controles.SetBordeQtControl(c, w); }); };
    // Shared by radio and check buttons, whose text is the name of the control. ctBoton takes just
    // the icon part.
    const auto botonConIcono = [&] {
        Si<QAbstractButton>(widget, [&](QAbstractButton* w) {
            w->setText(c->GetNombre());
            controles.SetIconoControlBoton(c, w);
        });
    };
    // Declared before the switch because C++ does not let a jump to a later case label pass over
    // an initialised variable.
    const ZCImagen* imagen = nullptr;

    switch (GetTipoControl(c)) {
    case ctDibujo:
        imagen = GetImagenDibujoControl(c);
        Si<ZImageWidget>(widget, [&](ZImageWidget* w) {
            // Without an image the call is still made with a null QImage, not left out.
            w->setImage(imagen ? imagen->GetImage() : QImage());
            w->SetAspecto(GetAspectoDibujoControl(c));
        });
        borde();
        break;
    case ctCajaDeGrupo:
        Si<QGroupBox>(widget, [&](QGroupBox* w) {
            w->setAlignment(int(GetAlineamientoQtControl(c)));
            w->setFlat(GetPlanoControl(c));
        });
        break;
    case ctTextoEstatico:
        Si<QLabel>(widget, [&](QLabel* w) {
            w->setAlignment(GetAlineamientoQtControl(c));
            w->setWordWrap(GetMultilineasControl(c));
        });
        borde();
        break;
    case ctNombreDeCampo:
        Si<QLabel>(widget, [&](QLabel* w) {
            w->setText(GetNombreCampoControl(c));
            w->setAlignment(GetAlineamientoQtControl(c));
        });
        borde();
        break;
    case ctEdicionAlfabetica:
        Si<QLineEdit>(widget, [&](QLineEdit* w) { PonLinea(c, w, GetPasswordControl(c)); });
        break;
    case ctDataCatcherEdit: Si<QLineEdit>(widget, [&](QLineEdit* w) { PonLinea(c, w, false); }); break;
    case ctBoton:
        Si<QPushButton>(widget, [&](QPushButton* w) {
            controles.SetIconoControlBoton(c, w);
            w->setFlat(GetPlanoControl(c));
            // Read after setFlat(). A flat button draws no frame at rest, so the hand cursor shows
            // that it can be clicked.
            if (w->isFlat())
                w->setCursor(Qt::PointingHandCursor);
            w->setDefault(GetDefaultControl(c));
        });
        break;
    case ctBotonDeRadio:
        // Qt makes radio buttons with the same parent exclusive by default, so checking one would
        // uncheck its neighbours on the form. Turned off, each keeps its own state.
        Si<QAbstractButton>(widget, [](QAbstractButton* w) { w->setAutoExclusive(false); });
        botonConIcono();
        break;
    case ctBotonDeCheck: botonConIcono(); break;
    case ctEdicionNumerica: Si<ZNumberSpinBox>(widget, [&](ZNumberSpinBox* w) { PonNumero(c, w); }); break;
    case ctCalendario:
        imagen = GetImagenDibujoControl(c);
        Si<ZCCalendar>(widget, [&](ZCCalendar* w) {
            w->setDomingoFirst(GetInicioSemanaControl(c) == 1);
            w->SetImagenFondo(imagen ? QPixmap::fromImage(imagen->GetImage()) : QPixmap(), GetAspectoDibujoControl(c));
        });
        borde();
        break;
    case ctBarraDeProgreso:
        Si<QProgressBar>(widget, [&](QProgressBar* w) {
            PonRango(c, w);
            w->setOrientation(GetOrientacionQtControl(c));
            w->setTextVisible(GetTextoVisibleControl(c));
        });
        break;
    case ctDeslizador:
        Si<QSlider>(widget, [&](QSlider* w) {
            PonRango(c, w);
            PonIncremento(c, w);
            w->setOrientation(GetOrientacionQtControl(c));
        });
        break;
    case ctDial:
        Si<QDial>(widget, [&](QDial* w) {
            PonRango(c, w);
            PonIncremento(c, w);
        });
        break;
    case ctSeparadorDeFormularios:
        // The control's value is cast straight to the Qt enumeration, so the two must keep the
        // same numbers.
        Si<QTabWidget>(widget,
                       [&](QTabWidget* w) { w->setTabPosition(QTabWidget::TabPosition(GetPosicionTabsQtControl(c))); });
        break;
    // CreaControl makes no widget for ctVistaDeDatos, so a widget that comes here for that type
    // was made by another caller.
    case ctVistaDeDatos:
    case ctCajaDeFormularios:
    case ctPilaDeFormularios: borde(); break;
    case ctCajaDeTexto: Si<ZTextEdit>(widget, [&](ZTextEdit* w) { PonCajaDeTexto(c, w); }); break;
    case ctCajaDeTextoEnriquecido:
        Si<ZTextEdit>(widget, [&](ZTextEdit* w) {
            // First what both kinds of text box have in common, then the toolbar, which the plain
            // one does not configure.
            PonCajaDeTexto(c, w);
            PonHerramientasDeTexto(c, w);
        });
        break;
    case ctObjetoDibujo:
        Si<ZImageEdit>(widget, [&](ZImageEdit* w) {
            PonObjetoDibujo(c, w);
            // The frame is drawn round the picture, so it goes to the image widget inside the
            // editor.
            controles.SetBordeQtControl(c, w->m_pImageWidget);
        });
        break;
    case ctEdicionFechaHora:
    case ctEdicionFecha:
        Si<ZCEditFechaHora>(widget, [&](ZCEditFechaHora* w) {
            PonFecha(c, w);
            w->setCalendarPopup(EsCalendarioOpcionEditFechaControl(c));
        });
        break;
    case ctEdicionHora:
        // The time editor can be of either class: CreaControl makes a QTimeEdit, and another
        // caller may bring a ZCEditFechaHora. The attempt that does not fit does nothing.
        Si<ZCEditFechaHora>(widget, [&](ZCEditFechaHora* w) { PonFecha(c, w); });
        Si<QTimeEdit>(widget, [&](QTimeEdit* w) { PonFecha(c, w); });
        break;
    case ctReloj:
        Si<ZClockWidget>(widget, [&](ZClockWidget* w) {
            w->SetColorBase(GetColorBaseControl(c).getColor());
            w->SetColorTexto(GetColorTextControl(c).getColor());
        });
        break;
    case ctManometro:
        Si<ZGaugeWidget>(widget, [&](ZGaugeWidget* w) {
            w->setColorBase(GetColorBaseControl(c).getColor());
            PonMedidor(c, w);
        });
        break;
    case ctTermometro: Si<ZThermometerWidget>(widget, [&](ZThermometerWidget* w) { PonMedidor(c, w); }); break;
    case ctRueda:
        Si<ZThumbWheel>(widget, [&](ZThumbWheel* w) {
            // Stricter than PonRango: the lower limit must be below the upper one. Equal limits,
            // two zeros among them, or reversed ones leave the wheel with its own range.
            if (Entero(GetMinimoControl(c)) < Entero(GetMaximoControl(c)))
                w->setRange(Entero(GetMinimoControl(c)), Entero(GetMaximoControl(c)));
            w->setOrientation(GetOrientacionQtControl(c));
            PonIncremento(c, w);
        });
        break;
    case ctImagenSvg:
        Si<QSvgWidget>(widget, [&](QSvgWidget* w) {
            const QByteArray svg = GetImagenSvgControl(c);
            // Without a drawing the widget keeps what it has loaded.
            if (!svg.isEmpty())
                w->load(svg);
        });
        break;
    case ctBotonSvg:
        Si<ZCSvgButton>(widget, [&](ZCSvgButton* w) {
            const QList<QByteArray> svg = DibujosSvg(c);
            // A control without SVG objects leaves the button with its present drawings. Once
            // there is at least one object all three are set, and those missing at the end of the
            // list go in as empty texts.
            if (!svg.isEmpty())
                w->SetSvg(svg.value(0), svg.value(1), svg.value(2));
            w->setDefault(GetDefaultControl(c));
        });
        break;
    case ctInterruptorSvg:
        Si<ZCSvgToggleSwitch>(widget, [&](ZCSvgToggleSwitch* w) {
            const QList<QByteArray> svg = DibujosSvg(c);
            if (!svg.isEmpty())
                w->SetSvg(svg.value(0), svg.value(1));
        });
        break;
    case ctSwitchSvg:
        Si<ZCSvgSlideSwitch>(widget, [&](ZCSvgSlideSwitch* w) {
            const QList<QByteArray> svg = DibujosSvg(c);
            if (!svg.isEmpty())
                w->SetSvg(svg.value(0), svg.value(1), svg.value(2), svg.value(3));
        });
        break;
    case ctRelojIndicadorSvg: Si<ZCSvgDialGauge>(widget, [&](ZCSvgDialGauge* w) { PonRelojIndicador(c, w); }); break;
    case ctMenuArbolado:
        Si<ZTreeMenu>(widget, [&](ZTreeMenu* w) {
            ZCMapObjeto* menu = GetIdObjetoComandoControl(c).GetMapObjeto();
            // A control's command can point to something other than a menu, or to nothing, hence
            // both checks.
            if (menu && menu->GetTipo() == moMenu)
                w->SetMenu(menu);
        });
        break;
    case ctEdicionFormula:
        // CreaControl does this too. Repeating it serves widgets that were made elsewhere and sets
        // the same pointers again.
        Si<ZFormulaEditBrowser>(widget, [&](ZFormulaEditBrowser* w) { controles.PonContextoFormula(c, w); });
        break;
    // These types have no settings of their own here. Except for ctVisorHtml, they still get the
    // global attributes, and all of them the common ones.
    case ctComboBox:
    case ctListBox:
    case ctPelicula:
    case ctVisorHtml:
    case ctLayout:
    case ctEspaciador:
    case ctEdicionSendaDeFichero:
    case ctEdicionSendaDeDirectorio:
    case ctSplitter:
    case ctTreeWidget:
    case ctNumeroDeTipos: break;
    }
}
} // namespace

void ZCMapFormularioControles::AplicaAtributosControl(const ZCMapObjeto* control, QWidget* widget)
{
    // Some types have no widget, so null is accepted and nothing happens.
    if (!widget)
        return;
    const EMITipoControl tipo = GetTipoControl(control);
    PonAtributosDeTipo(*this, control, DestinoDe(control, widget));
    // The data view and the HTML viewer keep their own font, palette, background and tooltip.
    if (tipo != ctVistaDeDatos && tipo != ctVisorHtml)
        AplicaAtributosGlobales(control, widget);
    // Takes the outer widget and not the result of DestinoDe, because geometry and tab order
    // belong to the one that stands in the form.
    AplicaAtributosComunes(control, widget);
}

void ZCMapFormularioControles::AplicaAtributosGlobales(const ZCMapObjeto* control, QWidget* widget)
{
    QWidget* destino = DestinoDe(control, widget);
    destino->setFont(GetFuenteControl(control).getFont());
    // Starts from the palette the widget has now, so the roles and groups that SetColorPalControl
    // does not touch keep their colours.
    QPalette paleta = destino->palette();
    SetColorPalControl(paleta, control, QPalette::Window, GetColorBackgroundControl(control));
    SetColorPalControl(paleta, control, QPalette::WindowText, GetColorForegroundControl(control));
    SetColorPalControl(paleta, control, QPalette::Base, GetColorBaseControl(control));
    SetColorPalControl(paleta, control, QPalette::Text, GetColorTextControl(control));
    SetColorPalControl(paleta, control, QPalette::Button, GetColorButtonControl(control));
    SetColorPalControl(paleta, control, QPalette::ButtonText, GetColorButtonTextControl(control));
    destino->setPalette(paleta);
    destino->setAutoFillBackground(GetFondoOpacoControl(control));
    destino->setToolTip(GetToolTipControl(control).GetCurrentString(true));
}

void ZCMapFormularioControles::AplicaAtributosComunes(const ZCMapObjeto* control, QWidget* widget)
{
    // A control that can be reached with Tab keeps the focus policy of its widget; nothing is
    // added to it.
    if (!EsSeleccionableTabControl(control)) {
        // Takes away just the Tab bit: StrongFocus, 11, becomes 10, which still accepts the focus
        // by a click.
        const auto sinTab = [](const QWidget* w) { return Qt::FocusPolicy(w->focusPolicy() & ~Qt::TabFocus); };
        // The first call also changes the proxy, which has a policy of its own.
        QWidget* proxy = widget->focusProxy();
        // Must be worked out before the widget's own policy is set. NoFocus merely fills the
        // variable when there is no proxy.
        const Qt::FocusPolicy politicaProxy = proxy ? sinTab(proxy) : Qt::NoFocus;
        widget->setFocusPolicy(sinTab(widget));
        if (proxy)
            proxy->setFocusPolicy(politicaProxy);
    }
    // Holds while the widget is placed by hand; a layout that manages it sets its own geometry
    // later.
    widget->setGeometry(GetRectControl(control));
}

void ZCMapFormularioControles::SetColorPalControl(QPalette& paleta, const ZCMapObjeto*, QPalette::ColorRole rol,
                                                  const ZCColor& color) const
{
    // The mode of the colour decides which groups of the palette change. A mode that is not listed
    // leaves the role as it was.
    switch (color.modo) {
    case ZCColor::colorExplicito: {
        const QColor fijo = color.getColor();
        paleta.setColor(QPalette::Active, rol, fijo);
        paleta.setColor(QPalette::Inactive, rol, fijo);
        // One fixed colour has no variant for disabled widgets, so one is derived: darker(200)
        // halves the brightness, from an HSV value of 200 to 100.
        paleta.setColor(QPalette::Disabled, rol, fijo.darker(200));
        break;
    }
    // Changes the Active group alone; Inactive and Disabled keep what the palette had.
    case ZCColor::colorSistema: paleta.setColor(QPalette::Active, rol, color.getColor()); break;
    case ZCColor::colorDefine:
        // This kind of colour can differ from group to group, so each group asks for its own.
        for (QPalette::ColorGroup grupo : {QPalette::Active, QPalette::Inactive, QPalette::Disabled})
            paleta.setColor(grupo, rol, color.getColor(grupo));
        break;
    default: break;
    }
}

void ZCMapFormularioControles::SetBordeQtControl(const ZCMapObjeto* control, QFrame* marco)
{
    // GetQtBordeControl fills in shape and shadow and returns the line width.
    QFrame::Shape forma = QFrame::NoFrame;
    QFrame::Shadow sombra = QFrame::Plain;
    const int ancho = GetQtBordeControl(control, forma, sombra);
    // Qt keeps both in one number, the shape in the low bits and the shadow above them: Box, 1,
    // with Sunken, 48, gives 49.
    marco->setFrameStyle(int(forma) | int(sombra));
    marco->setLineWidth(ancho);
}

void ZCMapFormularioControles::CalculaSizeIconoControl(QWidget* widget, const QImage* imagen,
                                                       EMISizeIconoGeneric tamano, QSize& size) const
{
    // Set first, so that the early return and a size kind outside the switch both give (0, 0).
    size = QSize(0, 0);
    if (!widget || !imagen)
        return;
    // The side comes from the style of this very widget, so small and large icons follow the style
    // in use and are square whatever the shape of the image.
    const auto cuadrado = [widget](QStyle::PixelMetric medida) {
        const int lado = widget->style()->pixelMetric(medida, nullptr, widget);
        return QSize(lado, lado);
    };
    switch (tamano) {
    case siPequeno: size = cuadrado(QStyle::PM_SmallIconSize); break;
    case siGrande: size = cuadrado(QStyle::PM_LargeIconSize); break;
    case siOriginal: size = imagen->size(); break;
    }
}

void ZCMapFormularioControles::SetIconoControlBoton(const ZCMapObjeto* control, QAbstractButton* boton)
{
    const ZCImagen* imagen = GetImagenIconoControl(control);
    // An empty icon is set instead of just returning, so a button that is given its attributes
    // again loses the icon it had.
    if (!imagen || imagen->isNull()) {
        boton->setIcon(QIcon());
        return;
    }
    QSize size;
    CalculaSizeIconoControl(boton, &imagen->GetImage(), GetSizeIconoControl(control), size);
    // A button draws its icon within iconSize, and QIcon shrinks a pixmap but does not enlarge it.
    // For siOriginal this size is that of the image, so a picture of 48 by 48 is not cut down to
    // the default of the style.
    boton->setIconSize(size);
    boton->setIcon(QPixmap::fromImage(imagen->GetImage()));
}
