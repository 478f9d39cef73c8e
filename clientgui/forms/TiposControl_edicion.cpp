/*
 * Handles the controls in which people type: single lines, numbers and text boxes. Each turns the
 * value into a text that can be typed, shows it, and gives back what stands there in the same
 * form, so that an untouched control compares equal and is not stored. Most of the care goes to
 * input masks, which add characters of their own and can cut a value. A line therefore remembers,
 * in properties of the widget, what its empty mask looks like and which mask has been put aside.
 */
#include "basegui/editors/ZLineEditBrowser.h"
#include "basegui/editors/ZNumberSpinBoxBrowser.h"
#include "basegui/editors/ZTextEdit.h"
#include "clientgui/forms/TiposControl_comun.h"
#include "clientgui/session/records/ValorTecleado.h"
#include "core/records/ZCCampoObjeto.h"
#include "core/values/Imagenes.h"

#include <QTimer>

// Texts and numbers.

namespace {

// One line of text

QWidget* CreaLinea(ZCPVControlFormulario& f, ControlDeFormulario& c)
{
    // textEdited is sent when people type and not by setText(), so filling the line does not count
    // as an edit.
    return CreaEditor<ZLineEdit, ZLineEditBrowser>(f, c, SIGNAL(textEdited(QString)),
                                                   SLOT(onControlEdit_TextEdited(QString)));
}

void AjustaLinea(ZCPVControlFormulario& f, ControlDeFormulario& c)
{
    auto* linea = EditorDe<ZLineEdit>(c);
    linea->SetLetras(LetrasDeCampo(f.GetMapEscritoControl(c.objeto)));
    // What a mask leaves when there is nothing in it.
    if (!linea->inputMask().isEmpty()) {
        // This relies on the mask being set already, which holds because `ajusta` runs after the
        // object's attributes. The text left behind is what MuestraLinea later takes for empty.
        linea->clear();
        linea->setProperty("vacio", linea->text());
    }
}

QVariant TecleableDe(ZCPVControlFormulario& f, const ControlDeFormulario& c)
{
    return TextoParaTeclear(f.GetMapEscritoControl(c.objeto), f.GetTextoControl(c.objeto));
}

/// Whether a mask leaves all that a value says. Spaces and points only part it.
bool SeVeEntero(const QString& valor, const QString& mascara)
{
    // The mask is tried on a line of its own, so the visible one keeps its text and cursor and
    // sends no signals.
    QLineEdit linea;
    linea.setInputMask(mascara);
    linea.setText(valor);
    const QString visto = linea.text();
    int i = 0;
    for (const QChar c : valor) {
        // Each character must appear after the one before it; `i` is the place behind the last
        // match, and a miss makes it 0. With mask "00-00", "12345" shows as "12-34" and fails at
        // the 5, while "12 34" passes since the space is skipped. Case is ignored because a mask
        // may change it. An empty value passes.
        if (!c.isSpace() && !c.isPunct() && (i = visto.indexOf(c, i, Qt::CaseInsensitive) + 1) == 0)
            return false;
    }
    return true;
}

/// An old value that the mask would cut stands there without it, and is corrected so.
void PonEnLinea(ControlDeFormulario& c, const QVariant& valor)
{
    auto* linea = EditorDe<ZLineEdit>(c);
    const QString apartada = linea->property("apartada").toString();
    // While the mask is off, the line has none to ask, so the one to try comes from the property.
    const QString mascara = apartada.isEmpty() ? linea->inputMask() : apartada;
    const bool cabe = mascara.isEmpty() || SeVeEntero(valor.toString(), mascara);
    // True just when the state has to change: the value fits but the mask is off, or it does not
    // fit and the mask is on. A line without a mask never gets here, as then `cabe` is true and
    // nothing was put aside.
    if (cabe != apartada.isEmpty()) {
        const QSignalBlocker callado(linea);
        linea->setInputMask(cabe ? mascara : QString());
        linea->setProperty("apartada", cabe ? QString() : mascara);
    }
    // The text comes after the mask; under the old mask it could still be cut.
    PonTextoDeLinea(c, valor);
}

QVariant MuestraLinea(const ControlDeFormulario& c)
{
    const auto* linea = EditorDe<ZLineEdit>(c);
    const QString texto = linea->text();
    // Under a mask such as "00/00" an empty line reads "/". Without this it would be stored as a
    // value.
    return !linea->inputMask().isEmpty() && texto == linea->property("vacio").toString() ? QString() : texto;
}

/// In its place stands a note, which nobody may store.
bool EsNota(ZCPVControlFormulario& f, const ControlDeFormulario& c)
{
    const ZCMapObjeto* campo = f.GetMapCampoControl(c.objeto);
    // The content is looked at just for fields of type tcObjeto. A control without a field, or
    // with one of another type, is no note.
    const ZCCampoObjeto* contenido =
        campo && GetTipoCampo(campo) == tcObjeto ? f.GetCampoObjetoControl(c.objeto) : nullptr;
    return contenido && LlenaLaMemoria(contenido->GetContenido().GetBytes());
}

void SoloLecturaLinea(ZCPVControlFormulario& f, ControlDeFormulario& c, bool solo)
{
    SoloLectura(EditorDe<ZLineEdit>(c), solo || EsNota(f, c));
}

// Numbers, as plain texts in which no digit gets lost

QWidget* CreaNumero(ZCPVControlFormulario& f, ControlDeFormulario& c)
{
    return CreaEditor<ZNumberSpinBox, ZNumberSpinBoxBrowser>(f, c, SIGNAL(valueChanged(double)),
                                                             SLOT(onControlDoubleSpinBox_ValueChanged(double)));
}

// Besides giving the value, this sets the prefix, suffix and decimals, which may come from
// formulas and so can change with the record. They are in place before the value is shown.
QVariant NumeroDe(ZCPVControlFormulario& f, const ControlDeFormulario& c)
{
    auto* editor = EditorDe<ZNumberSpinBox>(c);
    const auto pon = [&](const ZCFormula& formula, QString antes, void (ZNumberSpinBox::*cambia)(const QString&)) {
        // An empty formula keeps what the editor has, and an equal text is not set again.
        const QString texto = formula.isEmpty() ? antes : f.CalculaFormula(formula).GetTexto();
        if (texto != antes)
            (editor->*cambia)(texto);
    };
    pon(GetPrefijoControl(c.objeto), editor->prefix(), &ZNumberSpinBox::setPrefix);
    pon(GetSufijoControl(c.objeto), editor->suffix(), &ZNumberSpinBox::setSuffix);
    const QString valor = f.GetResultContenidoControl(c.objeto).GetValor().toString();
    if (TieneFormulaDecimalesControl(c.objeto)) {
        int decimales = f.CalculaFormula(GetDecimalesControl(c.objeto)).GetValor().toInt32();
        // Who chooses another unit still sees the amount that will be stored.
        if (valor == editor->valueText())
            decimales = qMax(decimales, qMin(editor->decimals(), valor.section('.', 1).size()));
        // The number is captured by copy because the call may run after this function has
        // returned. The editor is the timer's context, so nothing runs if it is deleted first.
        const auto ajusta = [editor, decimales] { editor->setDecimals(decimales); };
        // What had too many becomes a number, which the form does not hear while it is being filled.
        if (decimales != editor->decimals())
            editor->GetMotivo().isEmpty() ? ajusta() : QTimer::singleShot(0, editor, ajusta);
    }
    return valor;
}

// Text boxes

QWidget* CreaCaja(ZCPVControlFormulario& f, ControlDeFormulario& c)
{
    auto* caja = new ZTextEdit(&f);
    // A field of so many letters holds them as they are typed.
    const ZCMapObjeto* campo = f.GetMapCampoControl(c.objeto);
    // Formatting is allowed only if the control is of the rich type and its field, if it has one,
    // is not alphabetic.
    const bool enriquecido =
        GetTipoControl(c.objeto) == ctCajaDeTextoEnriquecido && !(campo && EsCampoAlfabetico(GetTipoCampo(campo)));
    caja->SetAceptaTextoEnriquecido(enriquecido);
    caja->SetToolbarVisible(enriquecido);
    // Tab moves on to the next control instead of being typed into the text.
    caja->GetTextEdit()->setTabChangesFocus(true);
    c.editor = caja->GetTextEdit();
    if (!enriquecido)
        caja->GetTextEdit()->SetLetras(LetrasDeCampo(f.GetMapEscritoControl(c.objeto)));
    // What sends the signal is the box.
    QObject::connect(caja, SIGNAL(textChanged()), &f, SLOT(onControlTextBox_TextChanged()));
    return caja;
}

} // namespace

const TipoDeControl tipoEdicionAlfabetica = {
    CreaLinea, AjustaLinea, TecleableDe, PonEnLinea, MuestraLinea, EscribeTexto, SoloLecturaLinea,
};

const TipoDeControl tipoEdicionNumerica = {
    CreaNumero,
    nullptr,
    NumeroDe,
    [](ControlDeFormulario& c, const QVariant& n) { EditorDe<ZNumberSpinBox>(c)->setValueText(n.toString()); },
    [](const ControlDeFormulario& c) { return QVariant(EditorDe<ZNumberSpinBox>(c)->valueText()); },
    [](ZCPVControlFormulario& f, ControlDeFormulario& c, const QVariant& n) {
        // The text goes straight into a decimal and not through a double, which could not hold
        // every digit.
        ZCDecimal numero;
        numero.setFromString(n.toString());
        f.ControlToFicha(c.objeto, ZCDato(numero));
    },
    SoloLecturaTecleado,
};

const TipoDeControl tipoCajaDeTexto = {
    CreaCaja,
    nullptr,
    TecleableDe,
    [](ControlDeFormulario& c, const QVariant& texto) { WidgetDe<ZTextEdit>(c)->SetText(texto.toString()); },
    [](const ControlDeFormulario& c) { return QVariant(WidgetDe<ZTextEdit>(c)->GetText()); },
    EscribeTexto,
    [](ZCPVControlFormulario& f, ControlDeFormulario& c, bool solo) {
        // A note locks the box even when the form itself can be written.
        solo |= EsNota(f, c);
        // The shared SoloLectura does not fit here, as this class spells its setter SetReadOnly.
        if (WidgetDe<ZTextEdit>(c)->isReadOnly() != solo)
            WidgetDe<ZTextEdit>(c)->SetReadOnly(solo);
    },
};
