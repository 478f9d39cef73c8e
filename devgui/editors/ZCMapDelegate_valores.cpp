#include "devgui/editors/ZCMapDelegate.h"

#include "basegui/editors/ZCComboTree.h"
#include "basegui/editors/ZCEditBrowserEstilos.h"
#include "basegui/editors/ZCEditBrowserStringList.h"
#include "basegui/models/ZCTreeView.h"
#include "core/kinds/Control.h"
#include "core/kinds/EventoSlot.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapObjeto.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCEnumList.h"
#include "devgui/editors/CeldaPropiedad.h"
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
#include <QHeaderView>
#include <QLineEdit>
#include <QPointer>
#include <QtAlgorithms>

// An editor keeps what it shows of the stored value, and that value: what reads the same later is untouched.
static const char* const propMostrado = "_zc_mostrado";
static const char* const propGuardado = "_zc_guardado";

static const ZCMapObjeto* TablaDe(const CeldaPropiedad& celda)
{
    ZCIdentificadorRef ref;
    celda.objeto->GetTablaPropiedad(celda.propiedad, ref);
    return ref.IsEmpty() ? nullptr : GetEstibador()->GetObjeto(moTabla, ref);
}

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

void ZCMapDelegate::SetEditorDataIdentificador(QWidget* editor, const QModelIndex& index, const QVariant& valor) const
{
    const CeldaPropiedad celda(index);
    auto* combo = static_cast<ZCComboPropiedad*>(editor);
    if (celda.tipo == tdIdentificador) {
        const auto id = valor.value<ZCIdentificadorPrimario>();
        combo->SetItems(
            ItemsDe(celda), [&](const QVariant& v) { return v.value<ZCIdentificadorPrimario>() == id; }, id.GetTexto());
        return;
    }
    // There may be thousands of them.
    const auto ref = valor.value<ZCIdentificadorRef>();
    QString texto = celda.index.data(Qt::DisplayRole).toString();
    if (texto == ref.GetTexto()) // as it is stored
        texto = ref.ObtenerIDLegible();
    combo->SetItemsLuego(valor, texto, [combo, ref, texto, donde = QPersistentModelIndex(celda.index)] {
        if (donde.isValid())
            combo->SetItems(
                ItemsDe(CeldaPropiedad(donde)), [&](const QVariant& v) { return v.value<ZCIdentificadorRef>() == ref; },
                texto);
    });
}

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
    QStringList nombres;
    for (int bit = 0; bit < 32; ++bit)
        nombres.append(QString());
    uint ofrecidos = 0;
    const ZCEnumList items = ItemsDe(CeldaPropiedad(index));
    for (int i = 0; i < items.valores.size(); ++i) {
        const uint bits = items.valores.at(i).toUInt();
        if (bits == 0)
            continue;
        const uint bit = qCountTrailingZeroBits(bits);
        nombres[int(bit)] = items.textos.at(i);
        ofrecidos |= 1u << bit;
    }
    static_cast<ZCEditBrowserEstilos*>(editor)->setEstilos(valor.toUInt(), nombres, ofrecidos);
}

/// The bits of the styles that an object offers; some depend on more than its kind.
static uint EstilosOfrecidos(const ZCMapObjeto* o)
{
    uint bits = o->GetEstiloMask();
    if ((o->GetTipo() == moProceso && GetLenguajeProceso(o) == 1) ||
        (o->GetTipo() == moEventoSlot && GetLenguajeEventoSlot(o) == 1))
        bits |= eoPuntoInterrupcion;
    if (o->GetTipo() != moControl)
        return bits;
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

// Loading trees

static void PonActual(ZCComboTree* combo, const QModelIndex& actual)
{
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
    combo->setPlaceholderText(formula.GetTexto());
    const ZCMapObjeto* tabla = TablaDe(CeldaPropiedad(index));
    if (!tabla)
        return;
    auto* campos = new ZCCamposTreeModel(combo); // the next one frees it
    campos->setMapTabla(tabla, true, ninguno, filtro, 0, 0, 0);
    combo->SetModel(campos);
    QModelIndex actual;
    if (campos->GetIndexFromFormula(formula, actual, QModelIndex()))
        PonActual(combo, actual);
}

static void PonObjetos(ZCComboTree* combo, const CeldaPropiedad& celda, const ZCIdentificadorTotal& total,
                       const QVariant& solo)
{
    auto* objetos = new ZCMapItemsPropiedadModel(combo); // the next one frees it
    objetos->SetMapObjeto(celda.objeto, celda.propiedad, true, solo);
    combo->SetModel(objetos);
    combo->m_bSoloHojas = true;
    ZCTreeView* arbol = combo->GetTreeView();
    arbol->setRootIsDecorated(false);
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
    browser->ActualizaLineEdit();
}

void ZCMapDelegate::SetEditorDataFormulaIdentificadorList(QWidget* editor, const QModelIndex& index,
                                                          const QVariant& valor) const
{
    const CeldaPropiedad celda(index);
    auto* browser = static_cast<ZCEditBrowserFormulaIdentificadorList*>(editor);
    const ZCEnumList items = ItemsDe(celda);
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
    browser->m_soloVistas = objeto->GetTipo() == moInstruccion && ActuaSobreVista(GetComandoInstruccion(objeto));
}

void ZCMapDelegate::SetEditorData(EPropiedadComun comun, const QVariant& valor, QWidget* editor,
                                  const QModelIndex& index) const
{
    const ZCMapObjeto* objeto = CeldaPropiedad(index).objeto;
    switch (comun) {
    case pcIdentificador:
        static_cast<QLineEdit*>(editor)->setText(valor.value<ZCIdentificadorPrimario>().GetTexto());
        break;
    case pcNombre: SetEditorData(tdTextosIdiomas, valor, editor, index); break;
    case pcEstilos: {
        QStringList nombres;
        ZCMapObjeto::GetDescripcionesEstilos(nombres);
        static_cast<ZCEditBrowserEstilos*>(editor)->setEstilos(valor.toUInt(), nombres, EstilosOfrecidos(objeto));
        break;
    }
    case pcComentarios: static_cast<QLineEdit*>(editor)->setText(valor.toString()); break;
    case pcTablaAsociada: SetEditorDataTablaAsociada(editor, index, valor); break;
    }
}

void ZCMapDelegate::SetEditorData(EMITipoDeDato tipo, const QVariant& valor, QWidget* editor,
                                  const QModelIndex& index) const
{
    switch (tipo) {
    case tdIdentificador:
    case tdReferencia: SetEditorDataIdentificador(editor, index, valor); break;
    case tdReferenciaTotal: SetEditorDataComboTree(editor, index, valor); break;
    case tdTextosIdiomas: {
        auto* idiomas = static_cast<ZCEditBrowserIdiomas*>(editor);
        idiomas->setIdiomas(CeldaPropiedad(index).objeto->GetCaja());
        idiomas->setStringsMapIdiomas(valor.value<ZCStringsMapIdiomas>());
        break;
    }
    case tdTexto: static_cast<QLineEdit*>(editor)->setText(valor.toString()); break;
    case tdListaTextos: static_cast<ZCEditBrowserStringList*>(editor)->setLista(valor.toStringList()); break;
    case tdFormula: SetEditorDataFormula(editor, index, valor); break;
    case tdListaFormulas: SetEditorDataFormulaList(editor, index, valor); break;
    case tdListaCampoFormula: SetEditorDataFormulaIdentificadorList(editor, index, valor); break;
    case tdBool: {
        ZCEnumList items;
        items.addItem(tr("Falso"), 0);
        items.addItem(tr("Verdadero"), 1);
        static_cast<ZCComboPropiedad*>(editor)->SetItems(
            items, [&](const QVariant& v) { return v.toBool() == valor.toBool(); }, QString());
        break;
    }
    case tdDouble: static_cast<QDoubleSpinBox*>(editor)->setValue(valor.toDouble()); break;
    case tdInt8:
    case tdInt16:
    case tdInt32: static_cast<QSpinBox*>(editor)->setValue(valor.toInt()); break;
    case tdUInt8:
    case tdUInt16: static_cast<QSpinBox*>(editor)->setValue(int(valor.toUInt())); break;
    case tdUInt32: static_cast<QDoubleSpinBox*>(editor)->setValue(valor.toUInt()); break;
    case tdColor: SetEditorDataColor(editor, index, valor); break;
    case tdFont: static_cast<ZCEditBrowserRefFont*>(editor)->SetFont(valor.value<ZCFont>()); break;
    case tdControl: SetEditorDataIdCompuestoControl(editor, index, valor); break;
    case tdScript: static_cast<ZCEditBrowserScriptFilePath*>(editor)->SetPath(valor.toString()); break;
    case tdNinguno: QItemDelegate::setEditorData(editor, index); break;
    default: break;
    }
}

// Reading

/// Invalid without a choice.
static QVariant Elegido(QWidget* editor)
{
    const auto* combo = static_cast<QComboBox*>(editor);
    return combo->currentIndex() < 0 ? QVariant() : combo->currentData();
}

void ZCMapDelegate::GetEditorData(EPropiedadComun comun, QWidget* editor, QVariant& valor) const
{
    switch (comun) {
    case pcIdentificador:
        valor = QVariant::fromValue(ZCIdentificadorPrimario(static_cast<QLineEdit*>(editor)->text()));
        break;
    case pcNombre: GetEditorData(tdTextosIdiomas, editor, valor); break;
    case pcEstilos: valor = static_cast<ZCEditBrowserEstilos*>(editor)->getEstilos(); break;
    case pcComentarios: valor = static_cast<QLineEdit*>(editor)->text(); break;
    case pcTablaAsociada: valor = Elegido(editor); break;
    }
}

void ZCMapDelegate::GetEditorData(EMITipoDeDato tipo, QWidget* editor, QVariant& valor) const
{
    switch (tipo) {
    case tdIdentificador:
    case tdReferencia:
    case tdBool: valor = Elegido(editor); break;
    case tdReferenciaTotal: {
        const auto* combo = static_cast<ZCComboTree*>(editor);
        const auto* modelo = qobject_cast<const ZCMapItemsPropiedadModel*>(combo->model());
        const ZCMapObjeto* objeto = modelo ? modelo->GetObjeto(combo->GetCurrentModelIndex()) : nullptr;
        if (objeto)
            valor = QVariant::fromValue(ZCIdentificadorTotal(objeto->GetTipo(), objeto->GetFullID()));
        else if (modelo && modelo->EsNinguno(combo->GetCurrentModelIndex()))
            valor = QVariant::fromValue(ZCIdentificadorTotal());
        break;
    }
    case tdTextosIdiomas:
        valor = QVariant::fromValue(static_cast<ZCEditBrowserIdiomas*>(editor)->getStringsMapIdiomas());
        break;
    case tdTexto: valor = static_cast<QLineEdit*>(editor)->text(); break;
    case tdListaTextos: valor = static_cast<ZCEditBrowserStringList*>(editor)->m_textosElegidos; break;
    case tdFormula: {
        ZCFormula formula;
        static_cast<ZFormulaEditBrowser*>(editor)->getFormula(formula);
        valor = QVariant::fromValue(formula);
        break;
    }
    case tdListaFormulas:
        valor = QVariant::fromValue(static_cast<ZCEditBrowserFormulaList*>(editor)->m_aFormulas);
        break;
    case tdListaCampoFormula:
        valor = QVariant::fromValue(static_cast<ZCEditBrowserFormulaIdentificadorList*>(editor)->m_aFormulas);
        break;
    case tdDouble: valor = static_cast<QDoubleSpinBox*>(editor)->value(); break;
    case tdInt8:
    case tdUInt8:
    case tdInt16:
    case tdUInt16:
    case tdInt32: valor = static_cast<QSpinBox*>(editor)->value(); break;
    case tdUInt32: valor = uint(static_cast<QDoubleSpinBox*>(editor)->value()); break;
    case tdColor: valor = QVariant::fromValue(static_cast<ZCEditBrowserColor*>(editor)->GetColor()); break;
    case tdFont: valor = QVariant::fromValue(static_cast<ZCEditBrowserRefFont*>(editor)->GetFont()); break;
    case tdControl: valor = static_cast<ZCEditBrowserControles*>(editor)->text(); break;
    case tdScript: valor = static_cast<ZCEditBrowserScriptFilePath*>(editor)->GetPath(); break;
    default: break;
    }
}

/// By the kind of editor, where that says more than the type of the value.
static QVariant LeeEditor(const ZCMapDelegate* delegado, QWidget* editor, const CeldaPropiedad& celda)
{
    QVariant valor;
    if (celda.clase == 0) {
        delegado->GetEditorData(celda.comun, editor, valor);
        return valor;
    }
    switch (celda.editor) {
    case teLista:
    case teListaTextos: return Elegido(editor);
    case teListaEditable:
        return QVariant::fromValue(ZCIdentificadorPrimario(static_cast<QComboBox*>(editor)->currentText()));
    case teCampo:
    case teCampoObjeto: {
        const auto* combo = static_cast<ZCComboTree*>(editor);
        const auto* campos = qobject_cast<const ZCCamposTreeModel*>(combo->model());
        if (!campos || !combo->GetCurrentModelIndex().isValid())
            return {};
        return QVariant::fromValue(
            ZCFormula(QString::fromLatin1(campos->getIdCampo(combo->GetCurrentModelIndex(), true))));
    }
    case teSerieWindows:
    case teSeriePosix: return static_cast<ZCEditBrowserSerialPort*>(editor)->GetConfiguracion();
    case tePlataformas: return int(static_cast<ZCEditBrowserPlataformasSos*>(editor)->getEso());
    case teFichero:
    case teDirectorio: return static_cast<ZLineEditBrowser*>(editor)->text();
    case teBits: return static_cast<ZCEditBrowserEstilos*>(editor)->getEstilos();
    default: delegado->GetEditorData(celda.tipo, editor, valor); return valor;
    }
}

static void CargaEditor(const ZCMapDelegate* delegado, QWidget* editor, const CeldaPropiedad& celda,
                        const QVariant& guardado)
{
    if (celda.clase == 0) {
        delegado->SetEditorData(celda.comun, guardado, editor, celda.index);
        return;
    }
    const QVariant valor = celda.declarado == tdParametro
                               ? ZCMapDelegate::StringVariableToVariant(guardado.toString(), celda.tipo)
                               : guardado;
    switch (celda.editor) {
    case teLista: delegado->SetEditorDataComboEnum(editor, celda.index, valor); break;
    case teListaTextos: delegado->SetEditorDataComboString(editor, celda.index, valor); break;
    case teListaEditable: delegado->SetEditorDataIdentificador(editor, celda.index, valor); break;
    case teCampo: delegado->SetEditorDataComboFieldTree(editor, celda.index, valor, false, 0); break;
    case teCampoObjeto: delegado->SetEditorDataComboFieldTree(editor, celda.index, valor, true, 4096); break;
    case teSerieWindows:
    case teSeriePosix: static_cast<ZCEditBrowserSerialPort*>(editor)->Init(celda.objeto, valor.toString()); break;
    case tePlataformas:
        static_cast<ZCEditBrowserPlataformasSos*>(editor)->setEso(ZSysInfo::ePlatformSO(qint16(valor.toInt())));
        break;
    case teFichero:
    case teDirectorio: {
        auto* senda = static_cast<ZLineEditBrowser*>(editor);
        senda->setText(valor.toString());
        senda->lineEdit()->setModified(false);
        break;
    }
    case teBits: delegado->SetEditorDataComboEstilos(editor, celda.index, valor); break;
    case teCalculada: break;
    default: delegado->SetEditorData(celda.tipo, valor, editor, celda.index); break;
    }
}

static bool MismoValor(const ZCMapDelegate* delegado, const CeldaPropiedad& celda, EMITipoDeDato tipo,
                       const QVariant& a, const QVariant& b)
{
    if (!a.isValid() || !b.isValid())
        return a.isValid() == b.isValid();
    return celda.clase == 0 ? delegado->SonDatosIguales(a, b, celda.comun) : delegado->SonDatosIguales(a, b, tipo);
}

void ZCMapDelegate::OlvidaTecleado(QWidget* editor) { editor->setProperty(propMostrado, QVariant()); }

void ZCMapDelegate::setEditorData(QWidget* editor, const QModelIndex& index) const
{
    const CeldaPropiedad celda(index);
    if (celda.clase < 0) {
        QItemDelegate::setEditorData(editor, index);
        return;
    }
    const QVariant guardado = celda.GetValor();
    const QVariant mostrado = editor->property(propMostrado);
    // What is being typed stays when the row is only refreshed.
    if (mostrado.isValid() && MismoValor(this, celda, celda.declarado, editor->property(propGuardado), guardado) &&
        !MismoValor(this, celda, celda.tipo, mostrado, LeeEditor(this, editor, celda)))
        return;
    CargaEditor(this, editor, celda, guardado);
    editor->setProperty(propGuardado, guardado);
    editor->setProperty(propMostrado, LeeEditor(this, editor, celda));
}

void ZCMapDelegate::setModelData(QWidget* editor, QAbstractItemModel* model, const QModelIndex& index) const
{
    const CeldaPropiedad celda(index);
    if (celda.clase < 0) {
        QItemDelegate::setModelData(editor, model, index);
        return;
    }
    const QVariant editado = LeeEditor(this, editor, celda);
    if (!editado.isValid() || MismoValor(this, celda, celda.tipo, editor->property(propMostrado), editado))
        return;
    const QVariant nuevo =
        celda.declarado == tdParametro ? QVariant(VariantToStringVariable(editado, celda.tipo)) : editado;
    if (MismoValor(this, celda, celda.declarado, celda.GetValor(), nuevo))
        return;
    // Storing may refuse or change the value, or free the editor.
    const QPointer<QWidget> vivo(editor);
    const QPersistentModelIndex donde(index);
    editor->setProperty(propMostrado, QVariant());
    model->setData(index, nuevo, Qt::EditRole);
    if (vivo && donde.isValid() && !vivo->property(propMostrado).isValid())
        setEditorData(vivo, donde);
}
