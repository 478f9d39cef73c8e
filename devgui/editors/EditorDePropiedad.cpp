/*
 * Finds the three plain functions that serve a cell: one makes the editor widget, one puts the
 * value into it, one reads the value back. The choice starts from the cell, goes to the common
 * property when its class is 0, else to its kind of editor, and from the normal kind on to the
 * data type. The rows keep no state, so what they need comes from the delegate, the cell and the
 * widget. The three functions of a row belong together: the casts in the last two rely on the
 * widget that the first one made.
 */
#include "devgui/editors/EditorDePropiedad.h"

#include "basegui/editors/ZCComboTree.h"
#include "basegui/editors/ZCEditBrowserEstilos.h"
#include "basegui/editors/ZCEditBrowserStringList.h"
#include "core/kinds/Control.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapObjeto.h"
#include "core/values/ZCEnumList.h"
#include "devgui/editors/CeldaPropiedad.h"
#include "devgui/editors/ZCMapDelegate.h"
#include "devgui/editors/serial/ZCEditBrowserSerialPort.h"
#include "devgui/editors/values/ZCComboPropiedad.h"
#include "devgui/editors/values/ZCEditBrowserControles.h"
#include "devgui/editors/values/ZCEditBrowserIdiomas.h"
#include "devgui/editors/values/ZCEditBrowserPlataformasSos.h"
#include "devgui/editors/values/ZCEditBrowserRefFont.h"
#include "devgui/editors/values/ZCMapItemsPropiedadModel.h"
#include "devgui/formula/ZCEditBrowserFormulaIdentificadorList.h"
#include "devgui/formula/ZCEditBrowserFormulaList.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "devgui/pickers/ZCCamposTreeModel.h"
#include "devgui/script/ZCEditBrowserScriptFilePath.h"
#include "devgui/widgets/colores/ZCEditBrowserColor.h"

#include <QDoubleSpinBox>
#include <QLineEdit>

#include <limits>

// What several rows share.

template<QWidget* (ZCMapDelegate::*crea)(QWidget*, QWidget**) const>
static QWidget* HaceEditor(const ZCMapDelegate& delegado, const CeldaPropiedad&, QWidget* padre, QWidget** foco)
{
    // The method comes as a template argument, which makes each instance a plain function that
    // fits the pointer `crea`. A lambda that captured the method would not convert to it.
    return (delegado.*crea)(padre, foco);
}

// The same trick for `pon`, for loaders of the delegate that want the model index and not the
// cell.
template<void (ZCMapDelegate::*pon)(QWidget*, const QModelIndex&, const QVariant&) const>
static void CargaCelda(const ZCMapDelegate& delegado, const CeldaPropiedad& celda, QWidget* editor,
                       const QVariant& valor)
{
    (delegado.*pon)(editor, celda.index, valor);
}

// Null for a cell without an object; the editors of fonts and scripts are then made with a null
// box.
static const ZCMapCaja* CajaDeCelda(const CeldaPropiedad& celda)
{
    return celda.objeto ? celda.objeto->GetCaja() : nullptr;
}

// The value of a row is its data, not the text shown. Row -1 means that nothing is chosen and
// gives the invalid variant that `lee` promises for that case.
static QVariant Elegido(QWidget* editor)
{
    const auto* combo = static_cast<QComboBox*>(editor);
    return combo->currentIndex() < 0 ? QVariant() : combo->currentData();
}

static void PonEnLinea(const ZCMapDelegate&, const CeldaPropiedad&, QWidget* editor, const QVariant& valor)
{
    static_cast<QLineEdit*>(editor)->setText(valor.toString());
}
static QVariant LeeLinea(QWidget* editor) { return static_cast<QLineEdit*>(editor)->text(); }

static void PonSenda(const ZCMapDelegate&, const CeldaPropiedad&, QWidget* editor, const QVariant& valor)
{
    auto* senda = static_cast<ZLineEditBrowser*>(editor);
    senda->setText(valor.toString());
    // Loading is not an edit: the flag is taken down last, so that from here on it tells of what
    // happens to the text afterwards.
    senda->lineEdit()->setModified(false);
}
static QVariant LeeBrowser(QWidget* editor) { return static_cast<ZLineEditBrowser*>(editor)->text(); }

static QVariant LeeEstilos(QWidget* editor) { return static_cast<ZCEditBrowserEstilos*>(editor)->getEstilos(); }

static void PonSiNo(const ZCMapDelegate&, const CeldaPropiedad&, QWidget* editor, const QVariant& valor)
{
    ZCEnumList items;
    items.addItem(ZCMapDelegate::tr("Falso"), 0);
    items.addItem(ZCMapDelegate::tr("Verdadero"), 1);
    // Both sides are compared as bools, so a stored 5 picks Verdadero, though the data of that row
    // is 1. An invalid value counts as false and picks Falso.
    static_cast<ZCComboPropiedad*>(editor)->SetItems(
        items, [&](const QVariant& v) { return v.toBool() == valor.toBool(); }, QString());
}

static QVariant LeeFormula(QWidget* editor)
{
    ZCFormula formula;
    static_cast<ZFormulaEditBrowser*>(editor)->getFormula(formula);
    return QVariant::fromValue(formula);
}

// The type of the property only sets the range; loading and reading are the same for all these
// types and go through int. The maximum of T has to fit an int, as QSpinBox holds nothing larger,
// which is why tdUInt32 has a row of its own.
template<class T>
static EditorDePropiedad EditorEntero()
{
    return {[](const ZCMapDelegate& delegado, const CeldaPropiedad&, QWidget* padre, QWidget** foco) {
                constexpr int maximo = std::numeric_limits<T>::max();
                QWidget* editor = delegado.creaSpinBox(padre, foco);
                // For a signed type the range is symmetric: qint8 gives -127 to 127, qint16 -32767
                // to 32767. An unsigned one starts at 0: quint8 gives 0 to 255.
                static_cast<QSpinBox*>(editor)->setRange(std::is_signed_v<T> ? -maximo : 0, maximo);
                return editor;
            },
            [](const ZCMapDelegate&, const CeldaPropiedad&, QWidget* editor, const QVariant& valor) {
                static_cast<QSpinBox*>(editor)->setValue(valor.toInt());
            },
            [](QWidget* editor) { return QVariant(static_cast<QSpinBox*>(editor)->value()); }};
}

static QWidget* HaceReal(const ZCMapDelegate& delegado, QWidget* padre, QWidget** foco, int decimales, double minimo,
                         double maximo)
{
    auto* numero = static_cast<QDoubleSpinBox*>(delegado.creaDoubleSpinBox(padre, foco));
    // The decimals go before the range, because QDoubleSpinBox rounds the bounds to the decimals
    // it has at that moment. Without a range of its own it would stop at 99.99.
    numero->setDecimals(decimales);
    numero->setRange(minimo, maximo);
    return numero;
}
static void PonReal(const ZCMapDelegate&, const CeldaPropiedad&, QWidget* editor, const QVariant& valor)
{
    // The spin box rounds to its decimals and clamps to its range, so both must be set by now, as
    // HaceReal does. A variant that holds no number gives 0.
    static_cast<QDoubleSpinBox*>(editor)->setValue(valor.toDouble());
}

// A template and not a parameter, since lambdas that become function pointers cannot capture;
// `posix` is a constant inside each instance.
template<bool posix>
static EditorDePropiedad EditorSerie()
{
    return {
        [](const ZCMapDelegate& delegado, const CeldaPropiedad&, QWidget* padre, QWidget** foco) {
            return delegado.creaEditBrowserSerialPort(padre, foco, posix);
        },
        [](const ZCMapDelegate&, const CeldaPropiedad& celda, QWidget* editor, const QVariant& valor) {
            static_cast<ZCEditBrowserSerialPort*>(editor)->Init(celda.objeto, valor.toString());
        },
        [](QWidget* editor) { return QVariant(static_cast<ZCEditBrowserSerialPort*>(editor)->GetConfiguracion()); }};
}

// One body for teCampo and teCampoObjeto. With `objetos` the combo does not show the path, and the
// loader receives the flag and 4096 instead of false and 0.
template<bool objetos>
static EditorDePropiedad EditorDeCampo()
{
    return {[](const ZCMapDelegate& delegado, const CeldaPropiedad&, QWidget* padre, QWidget** foco) -> QWidget* {
                auto* editor = static_cast<ZCComboTree*>(delegado.creaComboTree(padre, foco));
                editor->m_bMuestraCamino = !objetos;
                editor->m_bRaicesTitulos = true; // the table
                return editor;
            },
            [](const ZCMapDelegate& delegado, const CeldaPropiedad& celda, QWidget* editor, const QVariant& valor) {
                delegado.SetEditorDataComboFieldTree(editor, celda.index, valor, objetos, objetos ? 4096 : 0);
            },
            [](QWidget* editor) {
                const auto* combo = static_cast<ZCComboTree*>(editor);
                const auto* campos = qobject_cast<const ZCCamposTreeModel*>(combo->model());
                // Another model, or none, makes the cast null. That and a combo without a current
                // row both read as nothing chosen, not as an empty formula.
                if (!campos || !combo->GetCurrentModelIndex().isValid())
                    return QVariant();
                // The value of such a cell is a formula made from the identifier of the field, so
                // what is read back is a ZCFormula and not an identifier.
                return QVariant::fromValue(
                    ZCFormula(QString::fromLatin1(campos->getIdCampo(combo->GetCurrentModelIndex(), true))));
            }};
}

/// The bits of the styles that an object offers; some depend on more than its kind.
static uint EstilosOfrecidos(const ZCMapObjeto* o)
{
    // What follows only adds bits to this mask, never takes any away.
    uint bits = o->GetEstiloMask();
    // The kind is tested first in each pair, so that the language of a process is asked of a
    // process only, and that of a slot of a slot only.
    if ((o->GetTipo() == moProceso && GetLenguajeProceso(o) == 1) ||
        (o->GetTipo() == moEventoSlot && GetLenguajeEventoSlot(o) == 1))
        bits |= eoPuntoInterrupcion;
    // The type of control is asked only below this point, where the object is known to be a
    // control.
    if (o->GetTipo() != moControl)
        return bits;
    // Here a default is wanted: a control type without a case gets the mask alone. A ctDial adds
    // eoRetardoValueChanged, a ctMenuArbolado adds two other bits, and the rest add nothing.
    switch (GetTipoControl(o)) {
    case ctEdicionAlfabetica:
    case ctEdicionNumerica:
    case ctCalendario:
    case ctDeslizador:
    case ctDial:
    case ctCajaDeTexto:
    case ctEdicionFechaHora:
    case ctEdicionFecha:
    case ctEdicionHora:
    case ctCajaDeTextoEnriquecido:
    case ctRueda:
    case ctEdicionFormula:
    case ctEdicionSendaDeFichero:
    case ctEdicionSendaDeDirectorio:
    case ctDataCatcherEdit: return bits | eoRetardoValueChanged;
    case ctMenuArbolado: return bits | eoSimpleClickDispara | eoUnaRamaAbierta;
    default: return bits;
    }
}

// The rows. A forgotten one does not compile.
#pragma GCC diagnostic push
#pragma GCC diagnostic error "-Wswitch"

EditorDePropiedad EditorDePropiedad::De(EPropiedadComun comun)
{
    // No default label in this switch nor in the two below: it would silence -Wswitch, and a new
    // enumerator would get no editor without a word. The empty row at the end is also what a value
    // outside the enumerators gets, such as the -1 that AvisoVista starts with.
    switch (comun) {
    case pcIdentificador:
        return {HaceEditor<&ZCMapDelegate::creaLineEdit>,
                [](const ZCMapDelegate&, const CeldaPropiedad&, QWidget* editor, const QVariant& valor) {
                    // The variant carries a ZCIdentificadorPrimario and the widget only its text.
                    // Reading wraps the text in that type again, so the value comes back in the
                    // type in which it went in.
                    static_cast<QLineEdit*>(editor)->setText(valor.value<ZCIdentificadorPrimario>().GetTexto());
                },
                [](QWidget* editor) {
                    return QVariant::fromValue(ZCIdentificadorPrimario(static_cast<QLineEdit*>(editor)->text()));
                }};
    // The common properties that hold an ordinary type borrow the row of that type, here and for
    // pcComentarios, so a change to that row reaches them too.
    case pcNombre: return De(tdTextosIdiomas);
    case pcEstilos:
        return {HaceEditor<&ZCMapDelegate::creaEditorEstilos>,
                [](const ZCMapDelegate&, const CeldaPropiedad& celda, QWidget* editor, const QVariant& valor) {
                    // The names are those of the styles in general; EstilosOfrecidos then says
                    // which bits this object offers. It dereferences the object, so a cell of
                    // pcEstilos must have one.
                    QStringList nombres;
                    ZCMapObjeto::GetDescripcionesEstilos(nombres);
                    static_cast<ZCEditBrowserEstilos*>(editor)->setEstilos(valor.toUInt(), nombres,
                                                                           EstilosOfrecidos(celda.objeto));
                },
                LeeEstilos};
    case pcComentarios: return De(tdTexto);
    case pcTablaAsociada:
        return {HaceEditor<&ZCMapDelegate::creaComboBox>, CargaCelda<&ZCMapDelegate::SetEditorDataTablaAsociada>,
                Elegido};
    }
    return {};
}

EditorDePropiedad EditorDePropiedad::De(EMITipoDeDato tipo)
{
    switch (tipo) {
    case tdIdentificador:
    case tdReferencia:
        // Both types share a combo filled by the same loader. What is read back is the data that
        // the loader gave the chosen row.
        return {HaceEditor<&ZCMapDelegate::creaComboBox>, CargaCelda<&ZCMapDelegate::SetEditorDataIdentificador>,
                Elegido};
    case tdReferenciaTotal:
        return {HaceEditor<&ZCMapDelegate::creaComboTree>, CargaCelda<&ZCMapDelegate::SetEditorDataComboTree>,
                [](QWidget* editor) {
                    const auto* combo = static_cast<ZCComboTree*>(editor);
                    const auto* modelo = qobject_cast<const ZCMapItemsPropiedadModel*>(combo->model());
                    const QModelIndex actual = combo->GetCurrentModelIndex();
                    // Three results: a row with an object gives its kind and full identifier, the
                    // row for none gives an empty ZCIdentificadorTotal, and anything else gives an
                    // invalid variant. The second is a real choice of the user and must not be
                    // mixed up with the third.
                    if (const ZCMapObjeto* objeto = modelo ? modelo->GetObjeto(actual) : nullptr)
                        return QVariant::fromValue(ZCIdentificadorTotal(objeto->GetTipo(), objeto->GetFullID()));
                    return modelo && modelo->EsNinguno(actual) ? QVariant::fromValue(ZCIdentificadorTotal())
                                                               : QVariant();
                }};
    case tdTextosIdiomas:
        return {HaceEditor<&ZCMapDelegate::creaEditBrowserIdiomas>,
                [](const ZCMapDelegate&, const CeldaPropiedad& celda, QWidget* editor, const QVariant& valor) {
                    auto* idiomas = static_cast<ZCEditBrowserIdiomas*>(editor);
                    // The box comes from the object of the cell, which must not be null here. It
                    // is handed over before the texts.
                    idiomas->setIdiomas(celda.objeto->GetCaja());
                    idiomas->setStringsMapIdiomas(valor.value<ZCStringsMapIdiomas>());
                },
                [](QWidget* editor) {
                    return QVariant::fromValue(static_cast<ZCEditBrowserIdiomas*>(editor)->getStringsMapIdiomas());
                }};
    case tdTexto: return {HaceEditor<&ZCMapDelegate::creaLineEdit>, PonEnLinea, LeeLinea};
    case tdListaTextos:
        return {
            HaceEditor<&ZCMapDelegate::creaEditBrowserStringList>,
            [](const ZCMapDelegate&, const CeldaPropiedad&, QWidget* editor, const QVariant& valor) {
                static_cast<ZCEditBrowserStringList*>(editor)->setLista(valor.toStringList());
            },
            [](QWidget* editor) { return QVariant(static_cast<ZCEditBrowserStringList*>(editor)->m_textosElegidos); }};
    case tdFormula:
        return {HaceEditor<&ZCMapDelegate::creaEditBrowserFormula>, CargaCelda<&ZCMapDelegate::SetEditorDataFormula>,
                LeeFormula};
    case tdListaFormulas:
        return {HaceEditor<&ZCMapDelegate::creaEditBrowserFormulaList>,
                CargaCelda<&ZCMapDelegate::SetEditorDataFormulaList>, [](QWidget* editor) {
                    return QVariant::fromValue(static_cast<ZCEditBrowserFormulaList*>(editor)->m_aFormulas);
                }};
    case tdListaCampoFormula:
        return {HaceEditor<&ZCMapDelegate::creaEditBrowserFormulaIdentificadorList>,
                CargaCelda<&ZCMapDelegate::SetEditorDataFormulaIdentificadorList>, [](QWidget* editor) {
                    return QVariant::fromValue(
                        static_cast<ZCEditBrowserFormulaIdentificadorList*>(editor)->m_aFormulas);
                }};
    case tdBool: return {HaceEditor<&ZCMapDelegate::creaComboBox>, PonSiNo, Elegido};
    case tdDouble:
        return {[](const ZCMapDelegate& delegado, const CeldaPropiedad&, QWidget* padre, QWidget** foco) {
                    // A power of two, which a double holds exactly. With six decimals 0.1234567 is
                    // shown, and read back, as 0.123457.
                    constexpr double limite = 9223372036854775808.0; // 2 to the 63rd
                    return HaceReal(delegado, padre, foco, 6, -limite, limite);
                },
                PonReal, [](QWidget* editor) { return QVariant(static_cast<QDoubleSpinBox*>(editor)->value()); }};
    case tdInt8: return EditorEntero<qint8>();
    case tdUInt8: return EditorEntero<quint8>();
    case tdInt16: return EditorEntero<qint16>();
    case tdUInt16: return EditorEntero<quint16>();
    case tdInt32: return EditorEntero<qint32>();
    case tdUInt32:
        return {[](const ZCMapDelegate& delegado, const CeldaPropiedad&, QWidget* padre, QWidget** foco) {
                    // The maximum, 4294967295, is beyond the 2147483647 of an int, so a QSpinBox
                    // cannot hold it. A double holds every whole number of this range exactly, no
                    // decimals are allowed, and the range keeps the value within what the cast to
                    // uint can take when it is read.
                    return HaceReal(delegado, padre, foco, 0, 0, std::numeric_limits<quint32>::max());
                },
                PonReal, [](QWidget* editor) { return QVariant(uint(static_cast<QDoubleSpinBox*>(editor)->value())); }};
    case tdColor:
        return {
            HaceEditor<&ZCMapDelegate::creaEditBrowserColor>, CargaCelda<&ZCMapDelegate::SetEditorDataColor>,
            [](QWidget* editor) { return QVariant::fromValue(static_cast<ZCEditBrowserColor*>(editor)->GetColor()); }};
    case tdFont:
        return {
            [](const ZCMapDelegate& delegado, const CeldaPropiedad& celda, QWidget* padre, QWidget** foco) {
                return delegado.creaEditBrowserFont(padre, foco, CajaDeCelda(celda));
            },
            [](const ZCMapDelegate&, const CeldaPropiedad&, QWidget* editor, const QVariant& valor) {
                static_cast<ZCEditBrowserRefFont*>(editor)->SetFont(valor.value<ZCFont>());
            },
            [](QWidget* editor) { return QVariant::fromValue(static_cast<ZCEditBrowserRefFont*>(editor)->GetFont()); }};
    case tdControl:
        return {[](const ZCMapDelegate& delegado, const CeldaPropiedad& celda, QWidget* padre, QWidget** foco) {
                    const ZCMapObjeto* o = celda.objeto;
                    // True for a moEventoConnect, and for a moInstruccion whose command is
                    // ciInterfazSetFocus. The command is asked of instructions only, and a cell
                    // without an object gives false.
                    const bool columnas =
                        o && (o->GetTipo() == moEventoConnect ||
                              (o->GetTipo() == moInstruccion && GetComandoInstruccion(o) == ciInterfazSetFocus));
                    return delegado.creaEditBrowserIdCompuestoControl(padre, foco, columnas);
                },
                CargaCelda<&ZCMapDelegate::SetEditorDataIdCompuestoControl>, LeeBrowser};
    case tdScript:
        return {[](const ZCMapDelegate& delegado, const CeldaPropiedad& celda, QWidget* padre, QWidget** foco) {
                    return delegado.creaEditBrowserScriptFilePath(padre, foco, CajaDeCelda(celda));
                },
                [](const ZCMapDelegate&, const CeldaPropiedad&, QWidget* editor, const QVariant& valor) {
                    static_cast<ZCEditBrowserScriptFilePath*>(editor)->SetPath(valor.toString());
                },
                [](QWidget* editor) { return QVariant(static_cast<ZCEditBrowserScriptFilePath*>(editor)->GetPath()); }};
    case tdNinguno: // a text to look at
        return {[](const ZCMapDelegate& delegado, const CeldaPropiedad& celda, QWidget* padre, QWidget** foco) {
                    // The qualified name runs the implementation of Qt itself and not an override
                    // in the delegate. It returns null for an invalid index, and `foco` is then
                    // null as well.
                    QWidget* editor = delegado.QItemDelegate::createEditor(padre, {}, celda.index);
                    if (foco)
                        *foco = editor;
                    return editor;
                },
                [](const ZCMapDelegate& delegado, const CeldaPropiedad& celda, QWidget* editor, const QVariant&) {
                    // Qt takes the value from the index itself, so the one passed in is ignored.
                    // This row has no `lee`: whoever uses a row must test that pointer before
                    // calling it.
                    delegado.QItemDelegate::setEditorData(editor, celda.index);
                },
                nullptr};
    // Types that no cell edits are named one by one, and leave with a row of null pointers.
    case tdVacio16:
    case tdVacio17:
    case tdImagen:
    case tdRegion:
    case tdParametro:
    case tdNumeroDeTipos: break;
    }
    return {};
}

EditorDePropiedad EditorDePropiedad::De(const CeldaPropiedad& celda)
{
    // This test comes first: with class 0 the common property decides, and neither the kind of
    // editor nor the data type is looked at.
    if (celda.clase == 0)
        return De(celda.comun);
    switch (celda.editor) {
    // Only this kind leaves the choice to the data type; the others below settle it themselves. A
    // calculated one gets the empty row.
    case teNormal: return De(celda.tipo);
    case teCalculada: break;
    case teLista:
        return {HaceEditor<&ZCMapDelegate::creaComboBox>, CargaCelda<&ZCMapDelegate::SetEditorDataComboEnum>, Elegido};
    case teListaTextos:
        return {HaceEditor<&ZCMapDelegate::creaComboBox>, CargaCelda<&ZCMapDelegate::SetEditorDataComboString>,
                Elegido};
    case teListaEditable:
        return {[](const ZCMapDelegate& delegado, const CeldaPropiedad&, QWidget* padre, QWidget** foco) {
                    QWidget* combo = delegado.creaComboBox(padre, foco);
                    // The cast needs creaComboBox to make a ZCComboPropiedad, as PonSiNo does too.
                    static_cast<ZCComboPropiedad*>(combo)->SetSePuedeEscribir();
                    return combo;
                },
                CargaCelda<&ZCMapDelegate::SetEditorDataIdentificador>,
                [](QWidget* combo) {
                    // Reads the text and not the data of the row, unlike Elegido, because what the
                    // user has typed need not be in the list.
                    return QVariant::fromValue(ZCIdentificadorPrimario(static_cast<QComboBox*>(combo)->currentText()));
                }};
    case teCampo: return EditorDeCampo<false>();
    case teCampoObjeto: return EditorDeCampo<true>();
    case teSerieWindows: return EditorSerie<false>();
    case teSeriePosix: return EditorSerie<true>();
    case tePlataformas:
        return {HaceEditor<&ZCMapDelegate::creaEditBrowserPlataformaSO>,
                [](const ZCMapDelegate&, const CeldaPropiedad&, QWidget* browser, const QVariant& valor) {
                    // The passage through qint16 keeps the low 16 bits with their sign: 65535
                    // becomes -1. Reading gives the enumerator as an int.
                    static_cast<ZCEditBrowserPlataformasSos*>(browser)->setEso(
                        ZSysInfo::ePlatformSO(qint16(valor.toInt())));
                },
                [](QWidget* browser) {
                    return QVariant(int(static_cast<ZCEditBrowserPlataformasSos*>(browser)->getEso()));
                }};
    case teFichero: return {HaceEditor<&ZCMapDelegate::creaEditBrowserFile>, PonSenda, LeeBrowser};
    case teDirectorio: return {HaceEditor<&ZCMapDelegate::creaEditBrowserDir>, PonSenda, LeeBrowser};
    case teBits:
        // Shares widget and reader with pcEstilos, but another loader fills it, from the index.
        return {HaceEditor<&ZCMapDelegate::creaEditorEstilos>, CargaCelda<&ZCMapDelegate::SetEditorDataComboEstilos>,
                LeeEstilos};
    case teFormulaFicha:
        // Only the widget differs from tdFormula; a change to the loader or to LeeFormula touches
        // both.
        return {HaceEditor<&ZCMapDelegate::creaEditBrowserFormulaSinFichasExtension>,
                CargaCelda<&ZCMapDelegate::SetEditorDataFormula>, LeeFormula};
    }
    return {};
}

#pragma GCC diagnostic pop
