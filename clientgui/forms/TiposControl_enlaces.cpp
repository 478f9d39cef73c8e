/*
 * Connects controls that show or choose a record of another table through a link: an editor, a
 * combo box, a list, and a data catcher that writes a value calculated from the chosen record. The
 * value functions return string lists or a record number that change when the link or what it
 * shows changes. The functions that fill the widgets use this value just to see whether there is
 * something to show, and hand over a record through SetFicha. EligeEnControl puts a record that
 * was chosen elsewhere into such a control.
 */
#include "clientgui/forms/TiposControl_comun.h"
#include "clientgui/forms/lookup/ZBoundFieldComboBox.h"
#include "clientgui/forms/lookup/ZBoundFieldEditBrowser.h"
#include "clientgui/forms/lookup/ZBoundFieldListBox.h"
#include "clientgui/forms/lookup/ZDataCatcherEditBrowser.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"

// Records of other tables, which are chosen.

namespace {

// A control may work on the record of an extension table instead of that of the form; its number
// decides. The result can be null, as in a form without a record.
ZCFicha* FichaDe(const ControlDeFormulario& c)
{
    return c.formulario->GetFichaDelControl(c.formulario->GetNumeroDeControl(c.objeto));
}

/// The link itself, what it shows, and the links to its parents: any may change without the others.
QVariant EnlaceDe(ZCPVControlFormulario& f, const ControlDeFormulario& c)
{
    const ZCMapObjeto* enlace = GetCampoPunteroContenidoControl(c.objeto, nullptr);
    ZCFicha* ficha = FichaDe(c);
    QString codigo;
    QStringList padres;
    if (ficha && enlace) {
        // The field is looked up by its position in the design of the record. Without a record or
        // a link both codigo and padres stay empty, and the list still has its first two entries.
        const int i = ficha->GetRegistro()->GetDiseno().PosicionCampo(enlace->GetIdentificador());
        ficha->GetCampo(i, codigo);
        padres = ZBoundFieldEdit::PadresDelEnlace(*ficha->GetRegistro(), i);
    }
    // A link with code 7 that shows Red gives 7, Red and then its parents. If the linked record is
    // renamed, the second entry differs though the code is the same.
    return QStringList{codigo, f.GetTextoControl(c.objeto)} + padres;
}

// Combo boxes and lists of records

template<class W>
QWidget* CreaLista(ZCPVControlFormulario& f, const ControlDeFormulario& c, const char* signal, const char* slot)
{
    // Filled by the next call with the field to be shown. The content of the control has to be a
    // link, for enlace is used at once.
    ZCIdentificadorPrimario visible;
    const ZCMapObjeto* enlace = GetCampoPunteroContenidoControl(c.objeto, &visible);
    auto* lista = new W(&f, enlace->GetIdentificador(), visible, c.objeto);
    // Qt calls slots in the order of their connection: the form's own slot gets the new row before
    // emitSignalCurrentChanged runs.
    QObject::connect(lista, signal, &f, slot);
    QObject::connect(lista, signal, &f, SLOT(emitSignalCurrentChanged(int)));
    return lista;
}

// Can be compared with an earlier result of this function but not with that of EnlaceDe: this list
// has one entry, the other at least two.
template<class W>
QVariant ElegidaEnLista(const ControlDeFormulario& c)
{
    return QStringList{QString::number(WidgetDe<W>(c)->GetElegida())};
}

// The value is left aside, since it holds what GetElegida gives and not a row; the row is asked of
// the widget at the moment of writing.
template<class W>
void EscribeElegida(ZCPVControlFormulario& f, ControlDeFormulario& c, const QVariant&)
{
    f.ControlComboListBoxToFicha(c.objeto, WidgetDe<W>(c)->GetFila());
}

} // namespace

const TipoDeControl tipoEnlace = {
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) {
        return CreaEditor<ZBoundFieldEdit, ZBoundFieldEditBrowser>(f, c, SIGNAL(valueChanged()),
                                                                   SLOT(onControlEditMaestro_ValueChanged()));
    },
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) {
        EditorDe<ZBoundFieldEdit>(c)->Init(c.objeto, f.GetProcesadorInterno());
    },
    [](ZCPVControlFormulario& f, const ControlDeFormulario& c) {
        // Reading the value also renews the format of the editor, even if the value turns out to
        // be the same.
        EditorDe<ZBoundFieldEdit>(c)->RenuevaFormato();
        return EnlaceDe(f, c);
    },
    [](ControlDeFormulario& c, const QVariant& valor) {
        // The strings are not used. A valid value hands over the record, an empty one takes it
        // away, and then TieneFicha is what the next function asks.
        EditorDe<ZBoundFieldEdit>(c)->SetFicha(valor.isValid() ? FichaDe(c) : nullptr);
    },
    [](const ControlDeFormulario& c) {
        // Same order as in EnlaceDe (code, text, parents), so the two lists are equal when editor
        // and record agree.
        const auto* editor = EditorDe<ZBoundFieldEdit>(c);
        return editor->TieneFicha()
                   ? QVariant(QStringList{editor->GetDatoCampoFicha().GetTexto(), editor->GetTextoLlano()} +
                              editor->GetPadresDelEnlace())
                   : QVariant();
    },
    [](ZCPVControlFormulario& f, ControlDeFormulario& c, const QVariant&) { f.ControlEditMaestroToFicha(c.objeto); },
    SoloLecturaTecleado,
};

// What a list shows is the record in its row, which may move when others are added.

const TipoDeControl tipoEnlaceCombo = {
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) {
        // CreaLista makes the connections that both kinds share; activated is added for the combo
        // box alone.
        QWidget* combo = CreaLista<ZBoundFieldComboBox>(f, c, SIGNAL(currentIndexChanged(int)),
                                                        SLOT(onControlComboBox_CurrentIndexChanged(int)));
        QObject::connect(combo, SIGNAL(activated(int)), &f, SLOT(emitSignalItemActivated(int)));
        return combo;
    },
    nullptr,
    EnlaceDe,
    [](ControlDeFormulario& c, const QVariant& valor) {
        WidgetDe<ZBoundFieldComboBox>(c)->SetFicha(valor.isValid() ? FichaDe(c) : nullptr);
    },
    ElegidaEnLista<ZBoundFieldComboBox>,
    EscribeElegida<ZBoundFieldComboBox>,
};

const TipoDeControl tipoEnlaceLista = {
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) {
        return CreaLista<ZBoundFieldListBox>(f, c, SIGNAL(currentRowChanged(int)),
                                             SLOT(onControlListBox_CurrentRowChanged(int)));
    },
    nullptr,
    EnlaceDe,
    [](ControlDeFormulario& c, const QVariant& valor) {
        WidgetDe<ZBoundFieldListBox>(c)->SetFicha(valor.isValid() ? FichaDe(c) : nullptr);
    },
    ElegidaEnLista<ZBoundFieldListBox>,
    EscribeElegida<ZBoundFieldListBox>,
};

// The chosen record lives in the editor, and the form's record gets just the result of a formula.
// The value passed around is the number of the chosen record, with 0 for none.
const TipoDeControl tipoDataCatcher = {
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) {
        return CreaEditor<ZDataCatcherEdit, ZDataCatcherEditBrowser>(f, c, SIGNAL(valueChanged()),
                                                                     SLOT(onControlEditDataCatcher_ValueChanged()));
    },
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) {
        EditorDe<ZDataCatcherEdit>(c)->Init(c.objeto, f.GetProcesadorInterno());
    },
    [](ZCPVControlFormulario&, const ControlDeFormulario& c) {
        const ZCFormula& inicial = GetContenidoInicialControl(c.objeto);
        // Without an initial content what was chosen stays.
        if (inicial.isEmpty())
            return tipoDataCatcher.muestra(c);
        // An initial content that is a plain field is taken as a link and followed to its master.
        // Another kind of formula, a missing record or a link that leads nowhere gives 0, which
        // empties the editor.
        ZCFicha* ficha = inicial.GetTipo() == ZCFormula::campo ? FichaDe(c) : nullptr;
        const ZCFicha* maestro = ficha ? ficha->TicarMaestro(inicial.GetCampos().value(0)) : nullptr;
        return QVariant(maestro ? maestro->GetRegistro()->GetDir() : 0u);
    },
    [](ControlDeFormulario& c, const QVariant& dir) {
        // The number says whether there is a master to show; the master itself is fetched again
        // through the link.
        const ZCFormula& inicial = GetContenidoInicialControl(c.objeto);
        EditorDe<ZDataCatcherEdit>(c)->SetFicha(dir.toUInt() ? FichaDe(c)->TicarMaestro(inicial.GetCampos().value(0))
                                                             : nullptr);
    },
    [](const ControlDeFormulario& c) {
        const ZCClientFicha* maestro = EditorDe<ZDataCatcherEdit>(c)->GetFicha();
        return QVariant(maestro ? maestro->GetDir() : 0u);
    },
    [](ZCPVControlFormulario& f, ControlDeFormulario& c, const QVariant&) {
        ZCClientFicha* maestro = EditorDe<ZDataCatcherEdit>(c)->GetFicha();
        if (!maestro || !TieneFormulaResultTablaApuntadaControl(c.objeto))
            return;
        // The calculator belongs to the chosen record, so the formula is worked out on the fields
        // of that one. If it ends with an error, the field of the form keeps its value.
        const ZCDato valor = maestro->GetCalculador()->Calcular(GetFormulaResultTablaApuntadaControl(c.objeto));
        if (maestro->GetCalculador()->GetUltimoError().isEmpty())
            f.ControlToFicha(c.objeto, valor);
    },
    SoloLecturaTecleado,
};

// Tells whether the control took the record: the combo box answers for itself, the link editor
// counts as having taken it, and other types give false, lists of records among them. Types are
// told apart by the address of their constant, so a copy of one would not be recognised.
bool EligeEnControl(const ControlDeFormulario& c, ZCFicha& con)
{
    if (c.tipo == &tipoEnlaceCombo)
        return WidgetDe<ZBoundFieldComboBox>(c)->Elige(con);
    if (c.tipo != &tipoEnlace)
        return false;
    EditorDe<ZBoundFieldEdit>(c)->Elige(con);
    return true; // whose handlers may have closed the form
}
