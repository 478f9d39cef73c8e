/*
 * Connects the controls that offer a choice (combo box, list box, radio button, check box) to a
 * field of the record. Each constant is a table of functions that the form calls through c.tipo:
 * create the widget, fill it where needed, read the value from the record, put it into the widget,
 * read it back from there and write it to the record. Between these steps the value travels as a
 * QVariant: a row for the lists, a bool for the radio button, a Qt::CheckState as int for the
 * check box. No state is kept here; it lives in the widget and in the record.
 */
#include "clientgui/forms/TiposControl_comun.h"
#include "clientgui/forms/widgets/SinElegir.h"
#include "clientgui/forms/widgets/ZCheckBox.h"
#include "clientgui/forms/widgets/ZComboBox.h"
#include "clientgui/forms/widgets/ZListBox.h"
#include "clientgui/forms/widgets/ZRadioButton.h"
#include "core/kinds/TablaEstaticaItem.h"

// One of several. Lists show the items of a static table, and are at -1 where the record has none of them.

namespace {

// Rows are added in the order of GetItemsEstaticosControl, the list that PosicionDe searches too,
// so a row number means the same item in both.
template<class W>
void LlenaDeItems(ZCPVControlFormulario& f, ControlDeFormulario& c)
{
    auto* lista = WidgetDe<W>(c);
    // A Qt combo box makes its first item current as soon as it is added. Without the blocker the
    // slots of the form would hear of a choice that nobody has made.
    const QSignalBlocker callado(lista);
    for (const ZCMapObjeto* item : f.GetItemsEstaticosControl(c.objeto))
        lista->addItem(const_cast<ZCImagen*>(GetImagenDibujoTablaEstaticaItem(item)), item->GetNombre());
    if (lista->count()) // else a script fills it, and may count on a row
        PuedeQuedarSinElegir(lista);
}

// Compares identifiers, not names, and gives the first match: with the items A, B and C and a
// record that holds B the result is 1. A code that belongs to none of them gives -1.
QVariant PosicionDe(ZCPVControlFormulario& f, const ControlDeFormulario& c)
{
    const QString codigo = f.GetResultContenidoControl(c.objeto).GetTexto();
    const ZCSublista items = f.GetItemsEstaticosControl(c.objeto);
    for (int i = 0; i < items.size(); ++i) {
        if (items.at(i)->GetIdentificador().GetTexto() == codigo)
            return i;
    }
    return -1;
}

// Needs a valid position: toInt() of an empty QVariant is 0, which would write the first row
// instead of no choice.
void EscribePosicion(ZCPVControlFormulario& f, ControlDeFormulario& c, const QVariant& posicion)
{
    f.ControlComboListBoxToFicha(c.objeto, posicion.toInt());
}

} // namespace

const TipoDeControl tipoComboBox = {
    [](ZCPVControlFormulario& f, ControlDeFormulario&) -> QWidget* {
        auto* combo = new ZComboBox(&f);
        // currentIndexChanged also comes when the program sets the index, whereas activated needs
        // somebody to pick an entry, and comes even if it is the same one again.
        QObject::connect(combo, SIGNAL(currentIndexChanged(int)), &f, SLOT(onControlComboBox_CurrentIndexChanged(int)));
        QObject::connect(combo, SIGNAL(currentIndexChanged(int)), &f, SLOT(emitSignalCurrentChanged(int)));
        QObject::connect(combo, SIGNAL(activated(int)), &f, SLOT(emitSignalItemActivated(int)));
        return combo;
    },
    LlenaDeItems<ZComboBox>,
    PosicionDe,
    [](ControlDeFormulario& c, const QVariant& posicion) {
        // Without the test an empty QVariant would turn into 0 and select the first row; -1
        // selects none.
        WidgetDe<ZComboBox>(c)->setCurrentIndex(posicion.isValid() ? posicion.toInt() : -1);
    },
    [](const ControlDeFormulario& c) { return QVariant(WidgetDe<ZComboBox>(c)->currentIndex()); },
    EscribePosicion,
};

const TipoDeControl tipoListBox = {
    [](ZCPVControlFormulario& f, ControlDeFormulario&) -> QWidget* {
        auto* lista = new ZListBox(&f);
        QObject::connect(lista, SIGNAL(currentRowChanged(int)), &f, SLOT(onControlListBox_CurrentRowChanged(int)));
        QObject::connect(lista, SIGNAL(currentRowChanged(int)), &f, SLOT(emitSignalCurrentChanged(int)));
        QObject::connect(lista, SIGNAL(activated(int)), &f, SLOT(emitSignalItemActivated(int)));
        QObject::connect(lista, SIGNAL(itemClicked(int)), &f, SLOT(emitSignalItemClicked(int)));
        QObject::connect(lista, SIGNAL(itemDoubleClicked(int)), &f, SLOT(emitSignalItemDoubleClicked(int)));
        return lista;
    },
    LlenaDeItems<ZListBox>,
    PosicionDe,
    [](ControlDeFormulario& c, const QVariant& posicion) {
        WidgetDe<ZListBox>(c)->setCurrentRow(posicion.isValid() ? posicion.toInt() : -1);
    },
    [](const ControlDeFormulario& c) { return QVariant(WidgetDe<ZListBox>(c)->currentRow()); },
    EscribePosicion,
};

// Several buttons can share one field, each with its own value from GetValorControl. With buttons
// for A and B and a record that holds B, the first is given false and the second true.
const TipoDeControl tipoRadio = {
    [](ZCPVControlFormulario& f, ControlDeFormulario&) -> QWidget* {
        auto* boton = new ZRadioButton(&f);
        // clicked comes from the user and not from setChecked, so showing a record writes nothing
        // back.
        QObject::connect(boton, SIGNAL(clicked(bool)), &f, SLOT(onControlRadio_Clicked(bool)));
        return boton;
    },
    nullptr,
    [](ZCPVControlFormulario& f, const ControlDeFormulario& c) {
        return QVariant(f.GetResultContenidoControl(c.objeto).GetTexto() == GetValorControl(c.objeto));
    },
    [](ControlDeFormulario& c, const QVariant& marcado) { WidgetDe<ZRadioButton>(c)->setChecked(marcado.toBool()); },
    [](const ControlDeFormulario& c) { return QVariant(WidgetDe<ZRadioButton>(c)->isChecked()); },
    [](ZCPVControlFormulario& f, ControlDeFormulario& c, const QVariant& marcado) {
        // The one that goes out has nothing to say.
        if (marcado.toBool())
            f.ControlToFicha(c.objeto, GetValorControl(c.objeto));
    },
};

// The sign of the number holds the three states: 5 shows as checked, -1 as partially checked, and
// 0 or no content as unchecked.
const TipoDeControl tipoCheck = {
    [](ZCPVControlFormulario& f, ControlDeFormulario&) -> QWidget* {
        auto* boton = new ZCheckBox(&f);
        // Unlike clicked, stateChanged comes as well when the program sets the state.
        QObject::connect(boton, SIGNAL(stateChanged(int)), &f, SLOT(onControlCheck_StateChanged(int)));
        return boton;
    },
    nullptr,
    [](ZCPVControlFormulario& f, const ControlDeFormulario& c) {
        const ZCDecimal n =
            f.HayContenidoControl(c.objeto) ? f.GetResultContenidoControl(c.objeto).GetValor() : ZCDecimal();
        return QVariant(int(n > 0 ? Qt::Checked : n < 0 ? Qt::PartiallyChecked : Qt::Unchecked));
    },
    [](ControlDeFormulario& c, const QVariant& estado) {
        WidgetDe<ZCheckBox>(c)->setCheckState(Qt::CheckState(estado.toInt()));
    },
    [](const ControlDeFormulario& c) { return QVariant(int(WidgetDe<ZCheckBox>(c)->checkState())); },
    [](ZCPVControlFormulario& f, ControlDeFormulario& c, const QVariant& estado) {
        // The argument keeps the type Qt::CheckState. As a plain number the partial state of Qt is
        // 1, which would be read back as checked.
        f.ControlToFicha(c.objeto, Qt::CheckState(estado.toInt()));
    },
};
