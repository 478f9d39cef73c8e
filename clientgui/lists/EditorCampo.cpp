/*
 * Makes the widget in which a field is edited inside a table cell, and moves the value between
 * widget and record. What differs by kind of editor sits in a TipoDeEditorCampo: CreaEditorCampo
 * picks one by the column or field, and later calls find it again from the widget's class.
 * MuestraEnEditorCampo fills the widget and notes on it, as dynamic properties, what it shows.
 * EscribeDeEditorCampo compares with that note, so an untouched editor leaves the record alone.
 * The rest decides about keys and focus, and holds an editor open while its text is no value for
 * the field.
 */
#include "clientgui/lists/EditorCampo.h"

#include "basegui/editors/ZCEditBrowserTexto.h"
#include "basegui/editors/ZCEditorPopup.h"
#include "basegui/editors/ZDateEdit.h"
#include "basegui/editors/ZDateTimeEdit.h"
#include "basegui/editors/ZFilePathEditBrowser.h"
#include "basegui/editors/ZLineEdit.h"
#include "basegui/editors/ZNumberSpinBox.h"
#include "basegui/editors/ZTimeEdit.h"
#include "clientgui/forms/lookup/ZBoundFieldComboBox.h"
#include "clientgui/forms/lookup/ZBoundFieldEdit.h"
#include "clientgui/forms/lookup/ZDataCatcherEdit.h"
#include "clientgui/forms/lookup/ZEditorMaestro.h"
#include "clientgui/forms/widgets/SinElegir.h"
#include "clientgui/runner/CursorQueda.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/session/records/ImagenVisible.h"
#include "clientgui/session/records/TextoVisible.h"
#include "clientgui/session/records/ValorTecleado.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Comun.h"
#include "core/kinds/TablaEstatica.h"
#include "core/model/ZCImagen.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Imagenes.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "devgui/image/ZImageEdit.h"
#include "devgui/widgets/SelectAllText.h"

#include <QApplication>
#include <QKeyEvent>
#include <QSignalBlocker>
#include <QTextDocument>

namespace {

// The state of an edit lives on the widget under these names, so it goes away with the editor.
// Writing moves the first and the last one on, while the second keeps what the editor held at the
// last fill.
const char* const propiedadMostrado = "valorMostrado"; ///< by the editor, right after it was filled
const char* const propiedadLleno = "valorAlLlenar";    ///< the same, and it stays while people write
const char* const propiedadColumna = "columna";        ///< of an editor that works by its formulas
const char* const propiedadMarca = "esMarca";          ///< of a list box that stands for a tick
const char* const propiedadCampo = "valorDelCampo";    ///< in the record at that time

/// What an editor is made for.
struct CeldaEditada
{
    EMITipoEditorColumna tipo;
    const ZCMapObjeto* objeto; ///< a column, or the field itself
    // Null for a column without a field. Such a cell can have an editor, but Posicion gives -1 for
    // it, so nothing is shown or written.
    const ZCMapObjeto* campo;
    ZCProcesador* procesador;
    QWidget* padre;
};

/// How a field gets into an editor, and back.
struct TipoDeEditorCampo
{
    // The key by which TipoDeEditor finds the entry again, so two entries must not share a class.
    // A base class will do when what is created derives from it.
    const QMetaObject* clase;
    QWidget* (*crea)(const CeldaEditada&);
    // Runs with the signals of the editor blocked; `i` is the position of the field in the
    // record's layout and has been checked.
    void (*muestra)(QWidget*, ZCClientFicha&, int i);
    /// What it holds, to see whether somebody has changed it.
    QVariant (*valor)(QWidget*);
    /// False when it has no value for the field.
    bool (*escribe)(QWidget*, const QVariant& valor, ZCClientFicha&, int i);
    void (*alCambiar)(QWidget*, QObject* receptor, const std::function<void()>&);
};

// What several types share.

template<class W>
W* EnCelda(QWidget* editor)
{
    // Unchecked: it relies on TipoDeEditor having matched the widget's class with the entry whose
    // functions are running.
    return static_cast<W*>(editor);
}

template<class T>
T* SinMarco(T* editor)
{
    editor->setFrame(false);
    return editor;
}

// The receiver is the context of the connection: when it is destroyed, `f` is not called any more.
// Arguments of the signal are dropped.
template<class W, auto senal>
void ConectaCelda(QWidget* editor, QObject* receptor, const std::function<void()>& f)
{
    QObject::connect(EnCelda<W>(editor), senal, receptor, f);
}

const ZCMapObjeto* CampoDe(const ZCClientFicha& ficha, int i)
{
    return ficha.GetTabla()->GetObjeto(moCampo, ficha.GetRegistro()->GetDiseno().GetCampo(i).id);
}

QString TextoParaCelda(ZCClientFicha& ficha, int i)
{
    return TextoParaTeclear(CampoDe(ficha, i), TextoVisible(ficha, i));
}

// HazValorDeCampo changes `escrito` in place into a value of the field. It also gets the text from
// the last fill, not the one written last, so that it can compare with what the person started
// from.
bool EscribeTextoDeCelda(QWidget* e, const QVariant& valor, ZCClientFicha& ficha, int i)
{
    ZCDato escrito(valor.toString());
    HazValorDeCampo(CampoDe(ficha, i), escrito, EEscribe::persona, e->property(propiedadLleno).toString());
    ficha.SetCampo(i, escrito);
    return true;
}

// Texts, formulas and paths

const TipoDeEditorCampo editorLinea = {
    &QLineEdit::staticMetaObject,
    [](const CeldaEditada& celda) -> QWidget* {
        auto* linea = SinMarco(new ZLineEdit(celda.padre));
        linea->SetLetras(LetrasDeCampo(celda.campo));
        return linea;
    },
    [](QWidget* e, ZCClientFicha& ficha, int i) { EnCelda<QLineEdit>(e)->setText(TextoParaCelda(ficha, i)); },
    [](QWidget* e) { return QVariant(EnCelda<QLineEdit>(e)->text()); },
    EscribeTextoDeCelda,
    ConectaCelda<QLineEdit, &QLineEdit::textEdited>,
};

void AlEscribirLinea(QWidget* e, QObject* receptor, const std::function<void()>& f)
{
    // The signal comes from the line inside the browser, not from the browser. It is textEdited,
    // which Qt emits for typing but not for setText.
    editorLinea.alCambiar(EnCelda<ZLineEditBrowser>(e)->lineEdit(), receptor, f);
}

const TipoDeEditorCampo editorSenda = {
    &ZFilePathEditBrowser::staticMetaObject,
    [](const CeldaEditada& celda) -> QWidget* {
        auto* senda = new ZFilePathEditBrowser(celda.padre, false, celda.tipo == edcSendaDeDirectorio);
        senda->lineEdit()->SetLetras(LetrasDeSenda(celda.campo));
        senda->SetCaptureAndSendTabs();
        return senda;
    },
    [](QWidget* e, ZCClientFicha& ficha, int i) {
        EnCelda<ZFilePathEditBrowser>(e)->lineEdit()->setText(TextoParaCelda(ficha, i));
    },
    [](QWidget* e) { return QVariant(EnCelda<ZFilePathEditBrowser>(e)->text()); },
    [](QWidget*, const QVariant& senda, ZCClientFicha& ficha, int i) {
        // A path goes into the record as it was typed, without HazValorDeCampo.
        ficha.SetCampo(i, ZCDato(senda.toString()));
        return true;
    },
    AlEscribirLinea,
};

const TipoDeEditorCampo editorFormula = {
    &ZFormulaEditBrowser::staticMetaObject,
    [](const CeldaEditada& celda) -> QWidget* {
        auto* formula = new ZFormulaEditBrowser(celda.padre);
        if (celda.campo)
            formula->m_pMapOrigen = GetMapTablaEnlazada(celda.campo);
        formula->SetCaptureAndSendTabs();
        return formula;
    },
    [](QWidget* e, ZCClientFicha& ficha, int i) {
        EnCelda<ZFormulaEditBrowser>(e)->setFormula(TextoParaCelda(ficha, i));
    },
    [](QWidget* e) { return QVariant(EnCelda<ZFormulaEditBrowser>(e)->getFormula()); },
    EscribeTextoDeCelda,
    AlEscribirLinea,
};

const TipoDeEditorCampo editorTextoLargo = {
    &ZCEditBrowserTexto::staticMetaObject,
    [](const CeldaEditada& celda) -> QWidget* {
        const bool enriquecido = celda.campo && GetTipoCampoObjeto(celda.campo) == coTextoEnriquecido;
        auto* texto = new ZCEditBrowserTexto(celda.padre, enriquecido, Qt::AlignRight);
        texto->m_bEnterAcepta = true;
        // Rich text gets no restriction of its letters; plain text takes the one of the field.
        if (!enriquecido)
            texto->m_textEdit->SetLetras(LetrasDeCampo(celda.campo));
        texto->SetCaptureAndSendTabs();
        return texto;
    },
    [](QWidget* e, ZCClientFicha& ficha, int i) {
        EnCelda<ZCEditBrowserTexto>(e)->SetTexto(TextoParaCelda(ficha, i));
        // The note must not be edited as if it were the contents. Read-only keeps people out, and
        // as the note is also what the editor has shown, EscribeDeEditorCampo sees no change and
        // leaves the contents as they are.
        const ZCRegistro& registro = *ficha.GetRegistro();
        const ZCCampoObjeto* contenido = registro.GetCampoObjeto(registro.GetDiseno().GetCampo(i).id);
        if (contenido && LlenaLaMemoria(contenido->GetContenido().GetBytes())) // it shows a note in its place
            EnCelda<ZCEditBrowserTexto>(e)->setReadOnly(true);
    },
    [](QWidget* e) { return QVariant(EnCelda<ZCEditBrowserTexto>(e)->GetTexto()); },
    EscribeTextoDeCelda,
    ConectaCelda<ZCEditBrowserTexto, &ZCEditBrowserTexto::textChanged>,
};

// Numbers, dates and pictures

const TipoDeEditorCampo editorNumero = {
    &ZNumberSpinBox::staticMetaObject,
    [](const CeldaEditada& celda) -> QWidget* {
        auto* numero = SinMarco(new ZNumberSpinBox(celda.padre));
        // Without a field the range stays 0 to 0 and there are no decimals.
        double minimo = 0, maximo = 0;
        if (celda.campo)
            GetRangosMinimoMaximoCampo(celda.campo, minimo, maximo);
        numero->setDecimals(celda.campo ? GetDecimalesCampo(celda.campo) : 0);
        numero->setRange(minimo, maximo);
        return numero;
    },
    [](QWidget* e, ZCClientFicha& ficha, int i) {
        // The number travels as text in both directions, so it does not lose digits in a double on
        // its way.
        ZCDecimal valor;
        ficha.GetCampo(i, valor);
        EnCelda<ZNumberSpinBox>(e)->setValueText(valor.toString());
    },
    [](QWidget* e) { return QVariant(EnCelda<ZNumberSpinBox>(e)->valueText()); },
    [](QWidget*, const QVariant& valor, ZCClientFicha& ficha, int i) {
        ZCDecimal numero;
        numero.setFromString(valor.toString());
        ficha.SetCampo(i, ZCDato(numero));
        return true;
    },
    ConectaCelda<ZNumberSpinBox, &ZNumberSpinBox::valueTextChanged>,
};

const TipoDeEditorCampo editorFecha = {
    &ZCEditFechaHora::staticMetaObject,
    [](const CeldaEditada& celda) -> QWidget* {
        // Three kinds of editor share this entry. The time is told by the kind, but between a date
        // and a date with time the type of the field decides.
        if (celda.tipo == edcHora)
            return SinMarco(new ZTimeEdit(celda.padre));
        ZCEditFechaHora* fecha = celda.campo && GetTipoCampo(celda.campo) == tcTiempo
                                     ? static_cast<ZCEditFechaHora*>(new ZDateTimeEdit(celda.padre))
                                     : new ZDateEdit(celda.padre);
        fecha->setCalendarPopup(true);
        PonLimites(*fecha, celda.campo);
        return SinMarco(fecha);
    },
    [](QWidget* e, ZCClientFicha& ficha, int i) {
        auto* fecha = EnCelda<ZCEditFechaHora>(e);
        // An empty field has to clear the editor, or it would go on showing a date that the record
        // does not have.
        const ZCDato valor = ficha.GetValorCampo(i);
        if (valor.IsEmpty())
            fecha->clear();
        else if (valor.GetTipo() == ZCDato::Hora)
            fecha->setTime(valor.GetHora());
        else
            fecha->setDateTime(valor.GetTiempo());
    },
    [](QWidget* e) {
        // Only for comparing: 5 March 2024, 10:30 gives "2024-03-0510:30:00". What is stored is
        // read from the widget again.
        const auto* fecha = EnCelda<ZCEditFechaHora>(e);
        return QVariant(fecha->date().toString(Qt::ISODate) + fecha->time().toString(Qt::ISODate));
    },
    [](QWidget* e, const QVariant&, ZCClientFicha& ficha, int i) {
        const auto* fecha = EnCelda<ZCEditFechaHora>(e);
        // The type of the field decides what is stored, whatever widget was made: a date field
        // takes no time of day along.
        const EMITipoCampo tipo = ficha.GetRegistro()->GetDiseno().GetCampo(i).tipo;
        ficha.SetCampo(i, tipo == tcFecha  ? ZCDato(fecha->date())
                          : tipo == tcHora ? ZCDato(fecha->time())
                                           : ZCDato(fecha->dateTime()));
        return true;
    },
    ConectaCelda<ZCEditFechaHora, &ZCEditFechaHora::dateTimeChanged>,
};

const TipoDeEditorCampo editorImagen = {
    &ZImageEdit::staticMetaObject,
    [](const CeldaEditada& celda) -> QWidget* {
        auto* imagen = new ZImageEdit(celda.padre, false, Qt::AlignRight);
        imagen->setAutoFillBackground(true);
        imagen->SetCaptureAndSendTabs();
        return imagen;
    },
    [](QWidget* e, ZCClientFicha& ficha, int i) {
        auto* dibujo = EnCelda<ZImageEdit>(e);
        const ZCIdentificadorPrimario id = ficha.GetRegistro()->GetDiseno().GetCampo(i).id;
        // The picture has to be loaded before GetCampoObjeto is dereferenced. When loading fails,
        // the editor gets an empty picture, and `entera` stays true.
        bool entera = true;
        const QImage imagen =
            ficha.LoadCampoObjeto(id) ? ImagenVisible(*ficha.GetRegistro()->GetCampoObjeto(id), 0, &entera) : QImage();
        dibujo->SetImagen(imagen, entera);
        dibujo->setModified(false);
    },
    [](QWidget* e) { return QVariant(EnCelda<ZImageEdit>(e)->m_imagen); },
    [](QWidget*, const QVariant& valor, ZCClientFicha& ficha, int i) {
        ficha.SetCampo(i, valor.value<QImage>());
        return true;
    },
    ConectaCelda<ZImageEdit, &ZImageEdit::imageChanged>,
};

// What is chosen

const TipoDeEditorCampo editorMaestros = {
    &ZBoundFieldComboBox::staticMetaObject,
    [](const CeldaEditada& celda) -> QWidget* {
        // Stays empty when the editor is made for a field instead of a column.
        ZCIdentificadorPrimario visible;
        if (celda.objeto->GetTipo() == moColumna)
            GetCampoPunteroContenidoColumna(celda.objeto, &visible);
        return SinMarco(new ZBoundFieldComboBox(celda.padre, celda.campo->GetIdentificador(), visible, celda.objeto));
    },
    [](QWidget* e, ZCClientFicha& ficha, int) { EnCelda<ZBoundFieldComboBox>(e)->SetFicha(&ficha); },
    [](QWidget* e) { return QVariant(EnCelda<ZBoundFieldComboBox>(e)->GetElegida()); },
    [](QWidget* e, const QVariant&, ZCClientFicha& ficha, int) {
        // The widget gets the record and the chosen row and does the writing, so the value that
        // was passed is not needed.
        EnCelda<ZBoundFieldComboBox>(e)->GetFicha(&ficha, EnCelda<ZBoundFieldComboBox>(e)->GetFila());
        return true;
    },
    ConectaCelda<QComboBox, QOverload<int>::of(&QComboBox::currentIndexChanged)>,
};

const TipoDeEditorCampo editorCombo = {
    &QComboBox::staticMetaObject,
    [](const CeldaEditada& celda) -> QWidget* {
        // A link to a master gives a ZBoundFieldComboBox. From then on TipoDeEditor finds
        // editorMaestros for it, so the functions below see only lists made by
        // CreaComboEditorCampo.
        return celda.campo && GetTipoCampoPuntero(celda.campo) == cpMaestro
                   ? editorMaestros.crea(celda)
                   : SinMarco(CreaComboEditorCampo(celda.campo, celda.padre));
    },
    [](QWidget* e, ZCClientFicha& ficha, int i) {
        // The items carry the stored text as their data, and the name is only their label. A text
        // without an item gives -1, which leaves nothing chosen.
        auto* combo = EnCelda<QComboBox>(e);
        combo->setCurrentIndex(combo->findData(TextoParaCelda(ficha, i)));
    },
    [](QWidget* e) { return EnCelda<QComboBox>(e)->currentData(); },
    EscribeTextoDeCelda,
    editorMaestros.alCambiar,
};

const TipoDeEditorCampo editorEnlace = {
    &ZBoundFieldEdit::staticMetaObject,
    [](const CeldaEditada& celda) -> QWidget* {
        auto* enlace = SinMarco(new ZBoundFieldEdit(celda.padre));
        enlace->Init(celda.objeto, celda.procesador);
        return enlace;
    },
    [](QWidget* e, ZCClientFicha& ficha, int) { EnCelda<ZBoundFieldEdit>(e)->SetFicha(&ficha); },
    [](QWidget* e) { return QVariant(EnCelda<ZBoundFieldEdit>(e)->GetDatoCampoFicha().GetTexto()); },
    [](QWidget* e, const QVariant&, ZCClientFicha& ficha, int) {
        // As with the list of masters, the widget works on the record itself and the value passed
        // is only for the comparison.
        EnCelda<ZBoundFieldEdit>(e)->GetFichaMaestro(&ficha);
        return true;
    },
    ConectaCelda<ZEditorMaestro, &ZEditorMaestro::valueChanged>,
};

// The column is not owned; it has to outlive the editor. Null for an editor without the property.
const ZCMapObjeto* ColumnaDe(const QWidget* editor)
{
    return static_cast<const ZCMapObjeto*>(editor->property(propiedadColumna).value<void*>());
}

const TipoDeEditorCampo editorBuscador = {
    &ZDataCatcherEdit::staticMetaObject,
    [](const CeldaEditada& celda) -> QWidget* {
        auto* buscador = SinMarco(new ZDataCatcherEdit(celda.padre));
        buscador->Init(celda.objeto, celda.procesador);
        // QVariant holds a plain void pointer here, so the const is cast away; ColumnaDe puts it
        // back.
        buscador->setProperty(propiedadColumna,
                              QVariant::fromValue(const_cast<void*>(static_cast<const void*>(celda.objeto))));
        return buscador;
    },
    [](QWidget* e, ZCClientFicha& ficha, int) {
        // Without an initial formula the editor is left as it is. A formula that is just a field
        // gives the record to which that field leads; other formulas start with none.
        const ZCFormula& inicial = GetContenidoInicialColumna(ColumnaDe(e));
        if (!inicial.isEmpty())
            EnCelda<ZDataCatcherEdit>(e)->SetFicha(
                inicial.GetTipo() == ZCFormula::campo ? ficha.TicarMaestro(inicial.GetCampos().value(0)) : nullptr);
    },
    [](QWidget* e) {
        // Records are compared by their number, and 0 stands for none found.
        const ZCClientFicha* maestro = EnCelda<ZDataCatcherEdit>(e)->GetFicha();
        return QVariant(maestro ? maestro->GetDir() : 0u);
    },
    [](QWidget* e, const QVariant&, ZCClientFicha& ficha, int i) {
        ZCClientFicha* maestro = EnCelda<ZDataCatcherEdit>(e)->GetFicha();
        // What is stored is not the record found but the result of the column's formula,
        // calculated on that record. With no record, no formula or an error in it, the field keeps
        // its value.
        const ZCFormula& resultado = GetFormulaResultTablaApuntadaColumna(ColumnaDe(e));
        if (!maestro || resultado.isEmpty())
            return false;
        const ZCDato calculado = maestro->GetCalculador()->Calcular(resultado);
        if (!maestro->GetCalculador()->GetUltimoError().isEmpty())
            return false;
        ficha.SetCampo(i, calculado);
        return true;
    },
    editorEnlace.alCambiar,
};

/// In the order of EMITipoEditorColumna; the last one stands in for the combo box of a link.
const TipoDeEditorCampo* const tiposDeEditorCampo[] = {
    nullptr,        &editorLinea, &editorTextoLargo, &editorNumero,   &editorEnlace,
    &editorFecha,   &editorFecha, &editorFecha,      &editorCombo,    &editorImagen,
    &editorFormula, &editorSenda, &editorSenda,      &editorBuscador, &editorMaestros,
};
// CreaEditorCampo uses the kind as an index, so a kind added to the enum needs its entry at the
// same place. The extra one at the end is out of reach for that index; it is there for
// TipoDeEditor.
static_assert(std::size(tiposDeEditorCampo) == edcNumeroDeEditores + 1);

/// Null for a widget that is none of them.
const TipoDeEditorCampo* TipoDeEditor(const QWidget* editor)
{
    // From the widget's own class upwards: a ZBoundFieldComboBox meets editorMaestros before it
    // gets to QComboBox, while a ZComboBox has no entry and ends at editorCombo. Searching the
    // table first would mix them up.
    for (const QMetaObject* clase = editor->metaObject(); clase; clase = clase->superClass())
        for (const TipoDeEditorCampo* tipo : tiposDeEditorCampo)
            if (tipo && tipo->clase == clase)
                return tipo;
    return nullptr;
}

EMITipoEditorColumna TipoDeCampo(const ZCMapObjeto* campo)
{
    // Any link gets the editor for links, before the type of the field is looked at.
    return GetTipoCampoPuntero(campo) != cpNinguno ? edcBoundFieldEdit : GetTipoEditorDeCampo(campo);
}

int Posicion(const ZCClientFicha& ficha, const ZCMapObjeto* campo)
{
    // Callers take a negative position as "nothing to do".
    return campo ? ficha.GetRegistro()->GetDiseno().PosicionCampo(campo->GetIdentificador()) : -1;
}

QString TextoDelCampo(ZCClientFicha& ficha, int i)
{
    // Objects, such as pictures, give an empty text, so they look the same at every comparison.
    QString texto;
    if (!ficha.GetRegistro()->GetDiseno().GetCampo(i).EsObjeto())
        ficha.GetCampo(i, texto);
    return texto;
}

} // namespace

ZComboBox* CreaComboEditorCampo(const ZCMapObjeto* campo, QWidget* padre)
{
    auto* combo = new ZComboBox(padre);
    if (campo && GetTipoCampoPuntero(campo) == cpEstatica) {
        // When the table is not found, the list stays without items.
        if (const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTablaEstatica, GetIDTablaEstaticaEnlazada(campo)))
            for (const ZCMapObjeto* item : GetSubObjetos(tabla, moTablaEstaticaItem))
                combo->addItem(const_cast<ZCImagen*>(GetImagenItemTablaEstatica(tabla, item->GetIdentificador())),
                               item->GetNombre(), item->GetIdentificador().GetTexto());
        PuedeQuedarSinElegir(combo);
    } else if (campo && GetTipoCampo(campo) == tcBooleano) {
        // The index equals the value, 0 for no and 1 for yes; the space bar in TeclaEnEditorCampo
        // counts on this order.
        combo->addItem(QCoreApplication::translate("EditorCampo", "No"), QStringLiteral("0"));
        combo->addItem(QCoreApplication::translate("EditorCampo", "Sí"), QStringLiteral("1"));
        combo->setProperty(propiedadMarca, true);
    }
    return combo;
}

namespace {

// Swallows a double click if it is the first press that reaches the editor. One flag serves the
// editor and its lines, since a click may land on either.
class OtraMitadDelClic : public QObject
{
public:
    explicit OtraMitadDelClic(QWidget* editor) : QObject(editor)
    {
        editor->installEventFilter(this);
        const auto lineas = editor->findChildren<QLineEdit*>();
        // Lines that the editor creates later are not watched.
        for (QLineEdit* linea : lineas)
            linea->installEventFilter(this);
    }
    bool eventFilter(QObject*, QEvent* evento) override
    {
        if (evento->type() != QEvent::MouseButtonPress && evento->type() != QEvent::MouseButtonDblClick)
            return false;
        // The press that opened the editor went to the table, so a double click arriving with the
        // flag still false is its second half and is dropped. The flag is true from then on: a
        // later press and its double click get through and mark a word as usual. If a press comes
        // first, it sets the flag and passes, too.
        return !std::exchange(m_pulsado, true) && evento->type() == QEvent::MouseButtonDblClick;
    }

private:
    bool m_pulsado = false;
};

} // namespace

// The filter is a child of the editor and is deleted with it, so nobody has to keep the pointer.
void IgnoraOtraMitadDelClic(QWidget* editor) { new OtraMitadDelClic(editor); }

QWidget* CreaEditorCampo(const ZCMapObjeto* objeto, const ZCMapObjeto* campo, ZCProcesador* procesador, QWidget* padre)
{
    // When `objeto` is not a column, the kind comes from `campo`, which must not be null then.
    const EMITipoEditorColumna tipo =
        objeto->GetTipo() == moColumna ? CalculaTipoEditorCuerpoColumna(objeto) : TipoDeCampo(campo);
    // Kinds outside the table, the default one among them, give no editor.
    QWidget* editor = tipo > edcPorDefecto && tipo < edcNumeroDeEditores
                          ? tiposDeEditorCampo[tipo]->crea({tipo, objeto, campo, procesador, padre})
                          : nullptr;
    if (editor)
        IgnoraOtraMitadDelClic(editor);
    return editor;
}

void AjustaEditorCampo(QWidget* editor, const ZCMapObjeto* columna, ZCClientFicha& ficha)
{
    // The casts look at the widget itself and not inside a frame, so this needs the editor as it
    // is before ConMenuEditorCampo or after SinMarcoEditorCampo.
    const Qt::Alignment alineamiento = GetAlineamientoTextoCuerpo(columna);
    if (auto* linea = qobject_cast<QLineEdit*>(editor))
        linea->setAlignment(alineamiento);
    if (auto* caja = qobject_cast<QAbstractSpinBox*>(editor))
        caja->setAlignment(alineamiento);
    auto* numero = qobject_cast<ZNumberSpinBox*>(editor);
    if (!numero)
        return;
    // The formulas are calculated on the record as it is now; another record or other contents
    // need another call.
    const auto calcula = [&](const ZCFormula& formula) {
        ZCDato valor;
        Puerta([&] { valor = ficha.GetCalculador()->Calcular(formula); });
        return valor;
    };
    if (TieneFormulaPrefijoColumna(columna))
        numero->setPrefix(calcula(GetPrefijoColumna(columna)).GetTexto());
    if (TieneFormulaSufijoColumna(columna))
        numero->setSuffix(calcula(GetSufijoColumna(columna)).GetTexto());
    // This replaces the decimals that the field gave when the editor was made. A negative result
    // counts as 0: -2 shows whole numbers.
    if (TieneFormulaDecimalesColumna(columna))
        numero->setDecimals(qMax(0, calcula(GetDecimalesColumna(columna)).GetValor().toInt32()));
    numero->SetFormatoNumerico(GetFormatoNumericoCuerpoColumna(columna));
    // An increment of 0 leaves the step of the widget.
    if (const double paso = GetValorIncrementoColumna(columna))
        numero->setSingleStep(paso);
    const EMITipoBotonesSpinBox botones = GetTipoBotonesSpinBoxColumna(columna);
    numero->setButtonSymbols(botones == bsOcultos       ? QAbstractSpinBox::NoButtons
                             : botones == bsSegunEstilo ? QAbstractSpinBox::PlusMinus
                                                        : QAbstractSpinBox::UpDownArrows);
}

QWidget* ConMenuEditorCampo(QWidget* editor, QMenu* menu, bool visible, Qt::Alignment lado)
{
    // Browsers and combo boxes come back unchanged. For the others the frame is a new widget that
    // takes the editor's place, so the caller has to go on with the result.
    if (!menu || qobject_cast<ZAbstractBrowser*>(editor) || qobject_cast<QComboBox*>(editor))
        return editor;
    auto* marco = new ZAbstractBrowser(editor->parentWidget());
    marco->SetWidget(editor, false);
    marco->ShowButton(false);
    marco->setSizePolicyFullExpanding();
    marco->SetMenu(menu);
    marco->SetAlignBotonMenu(lado);
    marco->ShowBotonMenu(visible);
    marco->SetCaptureAndSendTabs();
    return marco;
}

QWidget* SinMarcoEditorCampo(QWidget* editor)
{
    // The class is compared exactly. A qobject_cast would also accept editors that derive from
    // ZAbstractBrowser and would take them apart. Null passes through.
    const bool marco = editor && editor->metaObject() == &ZAbstractBrowser::staticMetaObject;
    return marco ? static_cast<ZAbstractBrowser*>(editor)->GetWidget() : editor;
}

void AlCambiarEditorCampo(QWidget* editor, QObject* receptor, const std::function<void()>& f)
{
    // Each call adds a connection, so calling twice for the same editor runs `f` twice per change.
    editor = SinMarcoEditorCampo(editor);
    if (const TipoDeEditorCampo* tipo = TipoDeEditor(editor))
        tipo->alCambiar(editor, receptor, f);
}

void MuestraEnEditorCampo(QWidget* editor, ZCClientFicha& ficha, const ZCMapObjeto* campo)
{
    editor = SinMarcoEditorCampo(editor);
    const TipoDeEditorCampo* tipo = TipoDeEditor(editor);
    const int i = Posicion(ficha, campo);
    // Invalid before the first fill, which therefore takes place. Later on, a field that still has
    // the same text leaves the editor alone, along with what is half typed in it. Objects compare
    // as empty, so their editor is filled once.
    const QVariant antes = editor->property(propiedadCampo);
    if (!tipo || i < 0 || (antes.isValid() && antes.toString() == TextoDelCampo(ficha, i)))
        return;
    {
        // A fill is no change made by somebody: without this, the functions from
        // AlCambiarEditorCampo would run for it.
        const QSignalBlocker callado(editor);
        const CursorQueda cursor(editor);
        tipo->muestra(editor, ficha, i);
    }
    // Read back from the editor and not from the record, because the editor may hold the value in
    // another form. That difference would otherwise count as a change.
    editor->setProperty(propiedadMostrado, tipo->valor(editor));
    editor->setProperty(propiedadLleno, tipo->valor(editor));
    editor->setProperty(propiedadCampo, TextoDelCampo(ficha, i));
}

bool EscribeDeEditorCampo(QWidget* editor, ZCClientFicha& ficha, const ZCMapObjeto* campo, bool termina)
{
    editor = SinMarcoEditorCampo(editor);
    const TipoDeEditorCampo* tipo = TipoDeEditor(editor);
    const int i = Posicion(ficha, campo);
    // Before the value is read, so that a code or name that is still half typed is resolved first
    // and its result is what gets compared.
    if (auto* maestro = termina ? qobject_cast<ZEditorMaestro*>(editor) : nullptr)
        maestro->onEditingFinished();
    const QVariant valor = tipo ? tipo->valor(editor) : QVariant();
    // Filled with "12" and changed to "15", the editor differs from its note and is written. The
    // note becomes "15", so a second call returns false. An invalid text is not written, and the
    // note stays, so it is tried again once it is valid.
    if (!tipo || i < 0 || valor == editor->property(propiedadMostrado) || !EsValidoEditorCampo(editor))
        return false;
    // Noted before writing: a value that `escribe` turns down is not tried again until the editor
    // holds another one.
    editor->setProperty(propiedadMostrado, valor);
    if (!tipo->escribe(editor, valor, ficha, i))
        return false;
    // The record's own text after writing, so that the next MuestraEnEditorCampo does not refill
    // the editor with what came from it.
    editor->setProperty(propiedadCampo, TextoDelCampo(ficha, i));
    return true;
}

bool EsValidoEditorCampo(const QWidget* editor) { return ZCTecleado::MotivoDe(editor).isEmpty(); }

void RechazaEditorCampo(QWidget* editor)
{
    QApplication::beep();
    deselectText(editor); // what is typed next may be meant for where people believe to be
    ZCTecleado::MuestraMotivo(editor);
}

static bool TieneListaAbierta(const QWidget* editor)
{
    // Searches all levels below, so it works with the menu frame around the editor as well.
    const auto abierta = editor->findChildren<ZCEditorPopup*>();
    return std::any_of(abierta.cbegin(), abierta.cend(), [](const ZCEditorPopup* lista) { return lista->isVisible(); });
}

ETeclaEditor TeclaEnEditorCampo(QWidget* editor, QKeyEvent* tecla)
{
    // Asked before anything else, as finishing the edit further down may change what is open.
    const bool abierta = TieneListaAbierta(editor);
    QWidget* campo = SinMarcoEditorCampo(editor);
    auto* maestro = qobject_cast<ZEditorMaestro*>(campo);
    if ((qobject_cast<ZCCampoTecleado*>(campo) || qobject_cast<QComboBox*>(campo)) && RechazaSinNumeros(tecla))
        return TeclaHecha;
    switch (tecla->key()) {
    case Qt::Key_Space: {
        auto* marca = qobject_cast<QComboBox*>(campo);
        if (abierta || !marca || !marca->property(propiedadMarca).toBool())
            return TeclaParaQt;
        // From no, and from nothing chosen (-1), it goes to yes; from yes to no.
        marca->setCurrentIndex(marca->currentIndex() == 1 ? 0 : 1);
        return TeclaHecha;
    }
    case Qt::Key_Return:
    case Qt::Key_Enter:
        if (abierta && !(maestro && maestro->TomaEntera()))
            return TeclaParaEditor; // it takes the record of its list
        Q_FALLTHROUGH();
    case Qt::Key_Tab:
    case Qt::Key_Backtab:
        // Enter and Tab share this path. The text is resolved first and judged afterwards; Qt gets
        // the key, and closes the editor, only when the value is valid.
        if (maestro)
            maestro->onEditingFinished();
        if (EsValidoEditorCampo(editor))
            return TeclaParaQt;
        RechazaEditorCampo(editor);
        // RechazaEditorCampo has just removed the selection. After Enter, or in an editor for
        // codes, all of it is selected again, so that the next typing replaces the refused text.
        // After Tab elsewhere it stays unselected.
        if (tecla->key() == Qt::Key_Return || tecla->key() == Qt::Key_Enter || (maestro && maestro->EsCodigo()))
            selectAllText(editor); // who does not look types the next code
        return TeclaHecha;
    case Qt::Key_Escape: return abierta ? TeclaParaEditor : TeclaParaQt;
    case Qt::Key_Up:
    case Qt::Key_Down:
        // With an open list the arrows move in it, and with Ctrl or Alt they belong to the editor,
        // too.
        if (abierta || tecla->modifiers() & (Qt::ControlModifier | Qt::AltModifier))
            return TeclaParaEditor;
        if (maestro && maestro->FlechaEnNombre(tecla))
            return TeclaHecha;
        // To the table, which moves to another row.
        tecla->ignore();
        return TeclaHecha;
    default: return TeclaParaQt;
    }
}

bool VuelveAlEditorCampo(const QWidget* editor, const QEvent* focoSale)
{
    // An open list counts as part of the editor even if the focus has really gone.
    return !HaSalido(focoSale) || TieneListaAbierta(editor);
}

bool DejaEditorCampo(QWidget* editor, QEvent* focoSale)
{
    // Comes first: as long as people come back, half typed text must be neither resolved nor
    // judged.
    if (VuelveAlEditorCampo(editor, focoSale))
        return false;
    if (auto* maestro = qobject_cast<ZEditorMaestro*>(SinMarcoEditorCampo(editor)))
        maestro->onEditingFinished();
    if (EsValidoEditorCampo(editor))
        return true;
    // Shows the reason only; unlike RechazaEditorCampo it does not beep or touch the selection.
    ZCTecleado::MuestraMotivo(editor);
    return false; // it stays, with what was typed
}
