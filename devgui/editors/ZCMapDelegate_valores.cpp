/*
 * Moves property values between model cells and the widgets that edit them. CeldaPropiedad
 * describes the cell, and EditorDePropiedad supplies the function that loads its editor (pon) and
 * the one that reads it (lee). The SetEditorData methods for single widgets cast the editor
 * without checking, so it must be of the kind that the method expects. Two dynamic properties on
 * the widget, the stored value and the value read back after loading, decide in setEditorData
 * whether a refresh may overwrite what was typed, and the second tells setModelData whether there
 * is an edit to store.
 */
#include "devgui/editors/ZCMapDelegate.h"

#include "basegui/editors/ZCComboTree.h"
#include "basegui/editors/ZCEditBrowserEstilos.h"
#include "basegui/models/ZCTreeView.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/CeldaPropiedad.h"
#include "devgui/editors/EditorDePropiedad.h"
#include "devgui/editors/values/ZCComboPropiedad.h"
#include "devgui/editors/values/ZCEditBrowserControles.h"
#include "devgui/editors/values/ZCMapItemsPropiedadModel.h"
#include "devgui/formula/ZCEditBrowserFormulaIdentificadorList.h"
#include "devgui/formula/ZCEditBrowserFormulaList.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "devgui/formula/catalogues/ArbolVivo.h"
#include "devgui/pickers/ZCCamposTreeModel.h"
#include "devgui/widgets/colores/ZCEditBrowserColor.h"

#include <QHeaderView>
#include <QPointer>
#include <QtAlgorithms>

// An editor keeps what it shows of the stored value, and that value: what reads the same later is untouched.
static const char* const propMostrado = "_zc_mostrado";
// Holds the model's value in the declared type, whereas propMostrado holds what the editor
// returned in the effective type. Each has to be compared with the matching type.
static const char* const propGuardado = "_zc_guardado";

// Gives nullptr when the property has no table, so callers have to cope with that.
static const ZCMapObjeto* TablaDe(const CeldaPropiedad& celda)
{
    ZCIdentificadorRef ref;
    celda.objeto->GetTablaPropiedad(celda.propiedad, ref);
    return ref.IsEmpty() ? nullptr : GetEstibador()->GetObjeto(moTabla, ref);
}

// The object is asked again at each call, which can be slow for references;
// SetEditorDataIdentificador postpones it for that reason.
static ZCEnumList ItemsDe(const CeldaPropiedad& celda)
{
    ZCEnumList items;
    celda.objeto->GetItemsPropiedad(celda.propiedad, items);
    return items;
}

// Loading lists

static void CargaLista(QWidget* editor, const CeldaPropiedad& celda, const ZCComboPropiedad::Igual& igual)
{
    static_cast<ZCComboPropiedad*>(editor)->SetItems(ItemsDe(celda), igual,
                                                     celda.index.data(Qt::DisplayRole).toString());
}

// Choices are matched as numbers, so the integer type inside each variant does not matter.
void ZCMapDelegate::SetEditorDataComboEnum(QWidget* editor, const QModelIndex& index, const QVariant& valor) const
{
    const int numero = valor.toInt();
    CargaLista(editor, CeldaPropiedad(index), [=](const QVariant& v) { return v.toInt() == numero; });
}

void ZCMapDelegate::SetEditorDataComboString(QWidget* editor, const QModelIndex& index, const QVariant& valor) const
{
    const QString texto = valor.toString();
    CargaLista(editor, CeldaPropiedad(index), [=](const QVariant& v) { return v.toString() == texto; });
}

// A plain identifier gets its list at once. A reference first gets only its value and text,
// together with a function that builds the list later.
void ZCMapDelegate::SetEditorDataIdentificador(QWidget* editor, const QModelIndex& index, const QVariant& valor) const
{
    const CeldaPropiedad celda(index);
    auto* combo = static_cast<ZCComboPropiedad*>(editor);
    if (celda.tipo == tdIdentificador) {
        const auto id = valor.value<ZCIdentificadorPrimario>();
        // The predicate captures a local by reference, so it must not be used after SetItems
        // returns.
        combo->SetItems(
            ItemsDe(celda), [&](const QVariant& v) { return v.value<ZCIdentificadorPrimario>() == id; }, id.GetTexto());
        return;
    }
    // There may be thousands of them.
    const auto ref = valor.value<ZCIdentificadorRef>();
    QString texto = celda.index.data(Qt::DisplayRole).toString();
    // Only a cell that displays the raw reference gets the legible form; a display text that
    // already differs is kept.
    if (texto == ref.GetTexto()) // as it is stored
        texto = ref.ObtenerIDLegible();
    // This function runs after the method has returned, so it copies what it needs. The persistent
    // index follows the row if it moves and turns invalid if it goes, and CeldaPropiedad is
    // rebuilt from it instead of keeping an object pointer that could be stale by then.
    combo->SetItemsLuego(valor, texto, [combo, ref, texto, donde = QPersistentModelIndex(celda.index)] {
        if (donde.isValid())
            combo->SetItems(
                ItemsDe(CeldaPropiedad(donde)), [&](const QVariant& v) { return v.value<ZCIdentificadorRef>() == ref; },
                texto);
    });
}

// Appends to the list without clearing it, so entries put there before, such as the empty choice,
// stay. An object without a container adds nothing.
void ZCMapDelegate::GetAllDescAndIdObjetos(const ZCMapObjeto* objeto, EMITipoMapObjeto kind, ZCEnumList& lista)
{
    QList<const ZCMapObjeto*> objetos;
    if (const ZCMapCaja* caja = objeto->GetCaja())
        caja->GetAllObjetos(kind, objetos);
    for (const ZCMapObjeto* otro : qAsConst(objetos)) {
        QString texto;
        otro->GetFullDescriptor(texto);
        lista.addItem(texto, QVariant::fromValue(otro->GetFullID()));
    }
}

void ZCMapDelegate::SetEditorDataTablaAsociada(QWidget* editor, const QModelIndex& index, const QVariant& valor) const
{
    const CeldaPropiedad celda(index);
    const auto tabla = valor.value<ZCIdentificadorRef>();
    ZCEnumList items;
    if (celda.objeto->PermiteTablaVacia())
        items.addItemNinguna(QVariant::fromValue(ZCIdentificadorRef()));
    GetAllDescAndIdObjetos(celda.objeto, moTabla, items);
    items.Sort();
    static_cast<ZCComboPropiedad*>(editor)->SetItems(
        items, [&](const QVariant& v) { return v.value<ZCIdentificadorRef>() == tabla; }, tabla.ObtenerIDLegible());
}

void ZCMapDelegate::SetEditorDataComboEstilos(QWidget* editor, const QModelIndex& index, const QVariant& valor) const
{
    // The names are placed by bit number, so all 32 positions must exist before any is filled.
    QStringList nombres;
    for (int bit = 0; bit < 32; ++bit)
        nombres.append(QString());
    uint ofrecidos = 0;
    const ZCEnumList items = ItemsDe(CeldaPropiedad(index));
    for (int i = 0; i < items.valores.size(); ++i) {
        const uint bits = items.valores.at(i).toUInt();
        // Zero has no bit to offer: counting its trailing zeros gives 32, beyond the last name and
        // too far for the shift below.
        if (bits == 0)
            continue;
        // A style of 8 gives bit 3, so its text goes to nombres[3] and ofrecidos gains 8. Only the
        // lowest bit counts if a value has several.
        const uint bit = qCountTrailingZeroBits(bits);
        nombres[int(bit)] = items.textos.at(i);
        ofrecidos |= 1u << bit;
    }
    static_cast<ZCEditBrowserEstilos*>(editor)->setEstilos(valor.toUInt(), nombres, ofrecidos);
}

// Loading trees

static void PonActual(ZCComboTree* combo, const QModelIndex& actual)
{
    // A value that is not in the tree leaves the current element as it is.
    if (!actual.isValid())
        return;
    combo->SetCurrentModelIndex(actual);
    combo->GetTreeView()->setCurrentIndex(actual);
    combo->GetTreeView()->scrollTo(actual);
}

void ZCMapDelegate::SetEditorDataComboFieldTree(QWidget* editor, const QModelIndex& index, const QVariant& valor,
                                                bool ninguno, unsigned int filtro) const
{
    auto* combo = static_cast<ZCComboTree*>(editor);
    const auto formula = valor.value<ZCFormula>();
    // Set before the table is looked up, so that a cell without a table still has the text of its
    // formula.
    combo->setPlaceholderText(formula.GetTexto());
    const ZCMapObjeto* tabla = TablaDe(CeldaPropiedad(index));
    if (!tabla)
        return;
    auto* campos = new ArbolVivo<ZCCamposTreeModel>(combo); // the next one frees it
    campos->setMapTabla(tabla, true, ninguno, filtro, 0, 0, 0);
    combo->SetModel(campos);
    QModelIndex actual;
    // A formula that is not found among the fields selects nothing, and its text stays as the
    // placeholder.
    if (campos->GetIndexFromFormula(formula, actual, QModelIndex()))
        PonActual(combo, actual);
}

// Called first with the current object in solo, to have a small model at once, and again with an
// invalid solo when the complete list is wanted.
static void PonObjetos(ZCComboTree* combo, const CeldaPropiedad& celda, const ZCIdentificadorTotal& total,
                       const QVariant& solo)
{
    auto* objetos = new ZCMapItemsPropiedadModel(combo); // the next one frees it
    objetos->SetMapObjeto(celda.objeto, celda.propiedad, true, solo);
    combo->SetModel(objetos);
    combo->m_bSoloHojas = true;
    ZCTreeView* arbol = combo->GetTreeView();
    // The view is arranged after SetModel, because expanded rows and header sections depend on the
    // model; each replacement needs it again.
    arbol->setRootIsDecorated(false);
    arbol->expandToDepth(0); // projects, which have no arrow
    arbol->showColumn(1);
    arbol->header()->setSectionResizeMode(0, QHeaderView::ResizeToContents);
    PonActual(combo, objetos->GetIndexObjeto(total.GetMapObjeto()));
}

void ZCMapDelegate::SetEditorDataComboTree(QWidget* editor, const QModelIndex& index, const QVariant& valor) const
{
    const CeldaPropiedad celda(index);
    auto* combo = static_cast<ZCComboTree*>(editor);
    const auto total = valor.value<ZCIdentificadorTotal>();
    combo->setPlaceholderText(total.ObtenerIDLegible());
    // There may be thousands of them.
    PonObjetos(combo, celda, total, QVariant::fromValue(total));
    // Replaces the one-object model with the complete one. The captured total is the value from
    // this load, and the persistent index keeps the function from touching a row that has been
    // removed.
    combo->m_alAbrir = [combo, total, donde = QPersistentModelIndex(celda.index)] {
        if (donde.isValid())
            PonObjetos(combo, CeldaPropiedad(donde), total, {});
    };
}

// Loading what has a dialog

void ZCMapDelegate::SetEditorDataColor(QWidget* editor, const QModelIndex& index, const QVariant& valor) const
{
    auto* browser = static_cast<ZCEditBrowserColor*>(editor);
    ZCGestorPaletas paletas;
    // An object without a container leaves the palette manager as constructed.
    if (const ZCMapCaja* caja = CeldaPropiedad(index).objeto->GetCaja())
        caja->CargaGestorAllPaletasUid(paletas);
    browser->SetColor(valor.value<ZCColor>());
    browser->m_paletas = paletas;
}

void ZCMapDelegate::SetEditorDataFormula(QWidget* editor, const QModelIndex& index, const QVariant& valor) const
{
    const CeldaPropiedad celda(index);
    auto* browser = static_cast<ZFormulaEditBrowser*>(editor);
    browser->setFormula(valor.value<ZCFormula>());
    browser->m_pMapOrigen = celda.objeto;
    browser->m_pMapTabla = TablaDe(celda);
}

void ZCMapDelegate::SetEditorDataFormulaList(QWidget* editor, const QModelIndex& index, const QVariant& valor) const
{
    const CeldaPropiedad celda(index);
    auto* browser = static_cast<ZCEditBrowserFormulaList*>(editor);
    browser->Titulo = tr("Resolución por fórmulas");
    browser->Nombres = ItemsDe(celda).textos;
    browser->m_aFormulas = valor.value<QList<ZCFormula>>();
    browser->m_pMapOrigen = celda.objeto;
    browser->m_pMapTabla = TablaDe(celda);
    // The formulas were assigned straight to a field, which cannot refresh the line edit, so this
    // call has to come last.
    browser->ActualizaLineEdit();
}

void ZCMapDelegate::SetEditorDataFormulaIdentificadorList(QWidget* editor, const QModelIndex& index,
                                                          const QVariant& valor) const
{
    const CeldaPropiedad celda(index);
    auto* browser = static_cast<ZCEditBrowserFormulaIdentificadorList*>(editor);
    const ZCEnumList items = ItemsDe(celda);
    // Only the first pair is examined to recognise a list without identifiers. The shorter length
    // limits the repair: with 3 pairs and 2 choices, the third pair keeps the identifier it had.
    auto pares = valor.value<ZCListaCampoFormula>();
    // Older lists have formulas alone, which belong to the choices in their order.
    if (!pares.isEmpty() && pares.first().first.IsEmpty())
        for (int i = 0; i < qMin(pares.size(), items.valores.size()); ++i)
            pares[i].first = items.valores.at(i).value<ZCIdentificadorPrimario>();
    browser->Titulo = tr("Resolución por fórmulas");
    browser->m_pMapOrigen = celda.objeto;
    browser->m_pMapTabla = TablaDe(celda);
    browser->SetFormulas(pares, items);
}

/// Commands that work on a view of the form, and not on any control.
static bool ActuaSobreVista(int comando)
{
    // A command that is not listed here leaves m_soloVistas false for its instruction.
    static const int comandos[] = {ciInterfazRecalculaPVC,
                                   ciInterfazProcesarPVC,
                                   ciInterfazPVCFormularioAlta,
                                   ciInterfazPVCFormularioBaja,
                                   ciInterfazPVCFormularioModificacion,
                                   ciInterfazPVCGetMultisel,
                                   ciInterfazPVCClearMultisel,
                                   ciInterfazPVCAddFichaMultisel,
                                   ciInterfazPVCRemoveFichaMultisel,
                                   ciInterfazCambiarVistaAlternador,
                                   ciInterfazPVCGetFichaEdicion};
    return std::find(std::begin(comandos), std::end(comandos), comando) != std::end(comandos);
}

void ZCMapDelegate::SetEditorDataIdCompuestoControl(QWidget* editor, const QModelIndex& index,
                                                    const QVariant& valor) const
{
    const ZCMapObjeto* objeto = CeldaPropiedad(index).objeto;
    auto* browser = static_cast<ZCEditBrowserControles*>(editor);
    browser->SetID(valor.toString());
    browser->m_mapaPrincipal = objeto->GetObjetoPrincipal();
    // The kind is tested first, so the command is asked only of an instruction.
    browser->m_soloVistas = objeto->GetTipo() == moInstruccion && ActuaSobreVista(GetComandoInstruccion(objeto));
}

// By the row of the editor

void ZCMapDelegate::SetEditorData(EPropiedadComun comun, const QVariant& valor, QWidget* editor,
                                  const QModelIndex& index) const
{
    // Without a loading function the editor is left untouched.
    if (const auto pon = EditorDePropiedad::De(comun).pon)
        pon(*this, CeldaPropiedad(index), editor, valor);
}

void ZCMapDelegate::SetEditorData(EMITipoDeDato tipo, const QVariant& valor, QWidget* editor,
                                  const QModelIndex& index) const
{
    if (const auto pon = EditorDePropiedad::De(tipo).pon)
        pon(*this, CeldaPropiedad(index), editor, valor);
}

void ZCMapDelegate::GetEditorData(EPropiedadComun comun, QWidget* editor, QVariant& valor) const
{
    // Without a reading function valor keeps what the caller put in it, unlike LeeEditor, which
    // returns an invalid variant.
    if (const auto lee = EditorDePropiedad::De(comun).lee)
        valor = lee(editor);
}

void ZCMapDelegate::GetEditorData(EMITipoDeDato tipo, QWidget* editor, QVariant& valor) const
{
    if (const auto lee = EditorDePropiedad::De(tipo).lee)
        valor = lee(editor);
}

// An invalid result means that there is nothing to compare or store.
static QVariant LeeEditor(QWidget* editor, const CeldaPropiedad& celda)
{
    const auto lee = EditorDePropiedad::De(celda).lee;
    return lee ? lee(editor) : QVariant();
}

// A parameter is stored as text whatever its effective type: with tdInt32, a stored "5" reaches
// the loading function as the number 5. Other values are passed on as they are.
static void CargaEditor(const ZCMapDelegate* delegado, QWidget* editor, const CeldaPropiedad& celda,
                        const QVariant& guardado)
{
    if (const auto pon = EditorDePropiedad::De(celda).pon)
        pon(*delegado, celda, editor,
            celda.declarado == tdParametro ? ZCMapDelegate::StringVariableToVariant(guardado.toString(), celda.tipo)
                                           : guardado);
}

// An invalid variant equals only another invalid one; converting it would make it look like a
// default value. For a common property tipo is ignored, since the property itself decides how to
// compare.
static bool MismoValor(const ZCMapDelegate* delegado, const CeldaPropiedad& celda, EMITipoDeDato tipo,
                       const QVariant& a, const QVariant& b)
{
    if (!a.isValid() || !b.isValid())
        return a.isValid() == b.isValid();
    return celda.clase == 0 ? delegado->SonDatosIguales(a, b, celda.comun) : delegado->SonDatosIguales(a, b, tipo);
}

// Without the shown value, the next setEditorData reloads the editor even over typed text, and
// setModelData no longer takes the content for untouched, though it still compares it with the
// stored value.
void ZCMapDelegate::OlvidaTecleado(QWidget* editor) { editor->setProperty(propMostrado, QVariant()); }

void ZCMapDelegate::setEditorData(QWidget* editor, const QModelIndex& index) const
{
    const CeldaPropiedad celda(index);
    // The cell shows no property, so the default delegate handles it.
    if (celda.clase < 0) {
        QItemDelegate::setEditorData(editor, index);
        return;
    }
    const QVariant guardado = celda.GetValor();
    // Both are read before loading replaces them. If "A" was stored and shown and the user has
    // typed "AB", a refresh that still finds "A" keeps "AB"; if the model now holds "C", the
    // editor is reloaded.
    const QVariant mostrado = editor->property(propMostrado), escrito = LeeEditor(editor, celda);
    // What is being typed stays when the row is only refreshed. There is none when the object that was chosen has gone.
    if (mostrado.isValid() && escrito.isValid() &&
        MismoValor(this, celda, celda.declarado, editor->property(propGuardado), guardado) &&
        !MismoValor(this, celda, celda.tipo, mostrado, escrito))
        return;
    CargaEditor(this, editor, celda, guardado);
    editor->setProperty(propGuardado, guardado);
    // Read back from the widget instead of copied from guardado, because an editor may return a
    // value in another form. Comparing like with like keeps an untouched editor from looking
    // edited.
    editor->setProperty(propMostrado, LeeEditor(editor, celda));
}

/// Who writes a text over the one that he is shown leaves those that others are shown in their language.
static void AvisaDeOtrosIdiomas(const ZCStringsMapIdiomas& antes, const ZCStringsMapIdiomas& ahora)
{
    // Collects the nonempty texts that the edit left alone in their language.
    QStringList siguen;
    for (auto i = antes.textos.begin(); i != antes.textos.end(); ++i)
        if (!i->isEmpty() && ahora.textos.value(i.key()) == *i)
            siguen.append(*i);
    // The message needs a text that stayed, one that did not, a change in the shown text, and a
    // new text different from those that stayed. Changing "Casa" to "Hogar" beside an unchanged
    // "House" gives it; typing "House" does not, and neither does an empty second language.
    const QString texto = ahora.GetCurrentString(true);
    if (!siguen.isEmpty() && siguen.size() < antes.textos.size() && texto != antes.GetCurrentString(true) &&
        !siguen.contains(texto))
        GetGestorMensajes()->Send(ZCGestorMensajes::Salida1,
                                  ZCMapDelegate::tr("«%1» sigue siendo «%2» en otro idioma. El globo los muestra todos")
                                      .arg(texto, siguen.join(QLatin1String(", "))),
                                  ZCGestorMensajes::Aviso);
}

void ZCMapDelegate::setModelData(QWidget* editor, QAbstractItemModel* model, const QModelIndex& index) const
{
    const CeldaPropiedad celda(index);
    if (celda.clase < 0) {
        QItemDelegate::setModelData(editor, model, index);
        return;
    }
    const QVariant editado = LeeEditor(editor, celda);
    // Leaving an editor without changing it stores nothing, even if the model's value has changed
    // in the meantime.
    if (!editado.isValid() || MismoValor(this, celda, celda.tipo, editor->property(propMostrado), editado))
        return;
    const QVariant nuevo =
        celda.declarado == tdParametro ? QVariant(VariantToStringVariable(editado, celda.tipo)) : editado;
    // Read before storing, both to skip a value equal to the stored one and to know the earlier
    // texts for the message about languages.
    const QVariant antes = celda.GetValor();
    if (MismoValor(this, celda, celda.declarado, antes, nuevo))
        return;
    // Storing may refuse or change the value, or free the editor.
    const QPointer<QWidget> vivo(editor);
    const QPersistentModelIndex donde(index);
    // Clearing the shown value lets a refresh that arrives during setData reload the editor
    // instead of protecting the typed text. Such a reload sets it again, which the last check
    // recognises.
    editor->setProperty(propMostrado, QVariant());
    // For properties other than multilingual names the conversion yields empty maps, so no message
    // is sent.
    if (model->setData(index, nuevo, Qt::EditRole))
        AvisaDeOtrosIdiomas(antes.value<ZCStringsMapIdiomas>(), nuevo.value<ZCStringsMapIdiomas>());
    // Reloads only if the editor and the row survived and no refresh did it already. After a
    // refused value this brings the stored one back.
    if (vivo && donde.isValid() && !vivo->property(propMostrado).isValid())
        setEditorData(vivo, donde);
}
