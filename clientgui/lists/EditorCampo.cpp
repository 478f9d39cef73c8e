#include "clientgui/lists/EditorCampo.h"

#include "basegui/editors/ZCEditBrowserTexto.h"
#include "basegui/editors/ZCEditorPopup.h"
#include "basegui/editors/ZDateEdit.h"
#include "basegui/editors/ZDateTimeEdit.h"
#include "basegui/editors/ZFilePathEditBrowser.h"
#include "basegui/editors/ZLineEdit.h"
#include "basegui/editors/ZNumberSpinBox.h"
#include "basegui/editors/ZTimeEdit.h"
#include "clientgui/forms/LetrasDeCampo.h"
#include "clientgui/forms/lookup/ZBoundFieldComboBox.h"
#include "clientgui/forms/lookup/ZBoundFieldEdit.h"
#include "clientgui/forms/lookup/ZDataCatcherEdit.h"
#include "clientgui/forms/lookup/ZEditorMaestro.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/session/records/ImagenVisible.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Comun.h"
#include "core/kinds/TablaEstatica.h"
#include "core/model/ZCImagen.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/formula/ZFormulaEditBrowser.h"
#include "devgui/image/ZImageEdit.h"
#include "devgui/widgets/SelectAllText.h"

#include <QApplication>
#include <QKeyEvent>
#include <QSignalBlocker>
#include <QTextDocument>

namespace {

const char* const propiedadMostrado = "valorMostrado"; ///< by the editor, right after it was filled
const char* const propiedadColumna = "columna";        ///< of an editor that works by its formulas
const char* const propiedadCampo = "valorDelCampo";    ///< in the record at that time

const ZCMapObjeto* ColumnaDe(const QWidget* editor)
{
    return static_cast<const ZCMapObjeto*>(editor->property(propiedadColumna).value<void*>());
}

EMITipoEditorColumna TipoDeCampo(const ZCMapObjeto* campo)
{
    if (GetTipoCampoPuntero(campo) != cpNinguno)
        return edcBoundFieldEdit;
    switch (GetTipoCampo(campo)) {
    case tcNumerico: return edcNumerico;
    case tcFecha: return edcFecha;
    case tcHora: return edcHora;
    case tcTiempo: return edcFechaHora;
    case tcBooleano: return edcComboBox;
    case tcObjeto:
        switch (GetTipoCampoObjeto(campo)) {
        case coDibujo: return edcImageEdit;
        case coFormula: return edcFormula;
        case coBinario: return edcNinguno;
        default: return edcTextEditBrowser;
        }
    default: return EsCampoAlfabetico(GetTipoCampo(campo)) ? edcAlfabetico : edcNinguno;
    }
}

QComboBox* CreaCombo(const ZCMapObjeto* columna, const ZCMapObjeto* campo, QWidget* padre)
{
    if (campo && GetTipoCampoPuntero(campo) == cpMaestro) {
        ZCIdentificadorPrimario visible;
        if (columna)
            GetCampoPunteroContenidoColumna(columna, &visible);
        return new ZBoundFieldComboBox(padre, campo->GetIdentificador(),
                                       visible.IsEmpty() ? ZCIdentificadorPrimario("NAME") : visible);
    }
    return CreaComboEditorCampo(campo, padre);
}

template<class T>
T* SinMarco(T* editor)
{
    editor->setFrame(false);
    return editor;
}

/// What the editor holds, to see whether somebody has changed it.
QVariant ValorDe(const QWidget* editor)
{
    if (const auto* enlace = qobject_cast<const ZBoundFieldEdit*>(editor))
        return enlace->GetDatoCampoFicha().GetTexto();
    if (const auto* buscador = qobject_cast<const ZDataCatcherEdit*>(editor))
        return buscador->GetFicha() ? buscador->GetFicha()->GetDir() : 0U;
    if (const auto* maestros = qobject_cast<const ZBoundFieldComboBox*>(editor))
        return maestros->currentIndex();
    if (const auto* combo = qobject_cast<const QComboBox*>(editor))
        return combo->currentData();
    if (const auto* numero = qobject_cast<const ZNumberSpinBox*>(editor))
        return numero->valueText();
    if (const auto* fecha = qobject_cast<const ZCEditFechaHora*>(editor))
        return QString(fecha->date().toString(Qt::ISODate) + fecha->time().toString(Qt::ISODate));
    if (const auto* texto = qobject_cast<const ZCEditBrowserTexto*>(editor))
        return texto->GetTexto();
    if (const auto* imagen = qobject_cast<const ZImageEdit*>(editor))
        return imagen->m_imagen;
    if (const auto* formula = qobject_cast<const ZFormulaEditBrowser*>(editor))
        return formula->getFormula();
    if (const auto* linea = qobject_cast<const QLineEdit*>(editor))
        return linea->text();
    const auto* marco = qobject_cast<const ZAbstractBrowser*>(editor);
    return marco ? ValorDe(marco->GetWidget()) : QVariant();
}

void PonValor(QWidget* editor, ZCClientFicha& ficha, int i)
{
    QString texto;
    ficha.GetCampo(i, texto);
    if (auto* enlace = qobject_cast<ZBoundFieldEdit*>(editor)) {
        enlace->SetFicha(&ficha);
    } else if (auto* buscador = qobject_cast<ZDataCatcherEdit*>(editor)) {
        const ZCFormula& inicial = GetContenidoInicialColumna(ColumnaDe(editor));
        if (!inicial.isEmpty())
            buscador->SetFicha(inicial.GetTipo() == ZCFormula::campo ? ficha.TicarMaestro(inicial.GetCampos().value(0))
                                                                     : nullptr);
    } else if (auto* maestros = qobject_cast<ZBoundFieldComboBox*>(editor)) {
        maestros->SetFicha(&ficha);
    } else if (auto* combo = qobject_cast<QComboBox*>(editor)) {
        combo->setCurrentIndex(combo->findData(texto));
    } else if (auto* numero = qobject_cast<ZNumberSpinBox*>(editor)) {
        ZCDecimal valor;
        ficha.GetCampo(i, valor);
        numero->setValueText(valor.toString());
    } else if (auto* fecha = qobject_cast<ZCEditFechaHora*>(editor)) {
        ZCDato valor;
        ficha.GetCampo(i, valor);
        if (valor.IsEmpty())
            fecha->clear();
        else if (valor.GetTipo() == ZCDato::Hora)
            fecha->setTime(valor.GetHora());
        else
            fecha->setDateTime(valor.GetTiempo());
    } else if (auto* largo = qobject_cast<ZCEditBrowserTexto*>(editor)) {
        largo->SetTexto(texto);
    } else if (auto* dibujo = qobject_cast<ZImageEdit*>(editor)) {
        const ZCIdentificadorPrimario id = ficha.GetRegistro()->GetDiseno().GetCampo(i).id;
        dibujo->SetImagen(ficha.LoadCampoObjeto(id) ? ImagenVisible(*ficha.GetRegistro()->GetCampoObjeto(id))
                                                    : QImage());
        dibujo->setModified(false);
    } else if (auto* formula = qobject_cast<ZFormulaEditBrowser*>(editor)) {
        formula->setFormula(texto);
    } else if (auto* linea = qobject_cast<QLineEdit*>(editor)) {
        linea->setText(texto);
    } else if (auto* marco = qobject_cast<ZAbstractBrowser*>(editor)) {
        PonValor(marco->GetWidget(), ficha, i);
    }
}

int Posicion(const ZCClientFicha& ficha, const ZCMapObjeto* campo)
{
    return campo ? ficha.GetRegistro()->GetDiseno().PosicionCampo(campo->GetIdentificador()) : -1;
}

QString TextoDelCampo(ZCClientFicha& ficha, int i)
{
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
        if (const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTablaEstatica, GetIDTablaEstaticaEnlazada(campo)))
            for (const ZCMapObjeto* item : GetSubObjetos(tabla, moTablaEstaticaItem))
                combo->addItem(GetImagenItemTablaEstatica(tabla, item->GetIdentificador()), item->GetNombre(),
                               item->GetIdentificador().GetTexto());
    } else if (campo && GetTipoCampo(campo) == tcBooleano) {
        combo->addItem(QCoreApplication::translate("EditorCampo", "No"), QStringLiteral("0"));
        combo->addItem(QCoreApplication::translate("EditorCampo", "Sí"), QStringLiteral("1"));
    }
    return combo;
}

QWidget* CreaEditorCampo(const ZCMapObjeto* objeto, const ZCMapObjeto* campo, ZCProcesador* procesador, QWidget* padre)
{
    const ZCMapObjeto* columna = objeto->GetTipo() == moColumna ? objeto : nullptr;
    switch (columna ? CalculaTipoEditorCuerpoColumna(columna) : TipoDeCampo(campo)) {
    case edcAlfabetico: {
        auto* linea = SinMarco(new ZLineEdit(padre));
        linea->SetLetras(LetrasDeCampo(campo));
        return linea;
    }
    case edcTextEditBrowser: {
        auto* texto =
            new ZCEditBrowserTexto(padre, campo && GetTipoCampoObjeto(campo) == coTextoEnriquecido, Qt::AlignRight);
        texto->m_bEnterAcepta = true;
        texto->m_textEdit->SetLetras(LetrasDeCampo(campo));
        texto->SetCaptureAndSendTabs();
        return texto;
    }
    case edcNumerico: {
        auto* numero = SinMarco(new ZNumberSpinBox(padre));
        double minimo = 0, maximo = 0;
        if (campo)
            GetRangosMinimoMaximoCampo(campo, minimo, maximo);
        numero->setDecimals(campo ? GetDecimalesCampo(campo) : 0);
        numero->setRange(minimo, maximo);
        return numero;
    }
    case edcBoundFieldEdit: {
        auto* enlace = SinMarco(new ZBoundFieldEdit(padre));
        enlace->Init(objeto, procesador);
        return enlace;
    }
    case edcFechaHora:
    case edcFecha: {
        ZCEditFechaHora* fecha = campo && GetTipoCampo(campo) == tcTiempo
                                     ? static_cast<ZCEditFechaHora*>(new ZDateTimeEdit(padre))
                                     : new ZDateEdit(padre);
        fecha->setCalendarPopup(true);
        return SinMarco(fecha);
    }
    case edcHora: return SinMarco(new ZTimeEdit(padre));
    case edcComboBox: return SinMarco(CreaCombo(columna, campo, padre));
    case edcImageEdit: {
        auto* imagen = new ZImageEdit(padre, false, Qt::AlignRight);
        imagen->setAutoFillBackground(true);
        imagen->SetCaptureAndSendTabs();
        return imagen;
    }
    case edcFormula: {
        auto* formula = new ZFormulaEditBrowser(padre);
        if (campo)
            formula->m_pMapOrigen = GetMapTablaEnlazada(campo);
        formula->SetCaptureAndSendTabs();
        return formula;
    }
    case edcSendaDeFichero:
    case edcSendaDeDirectorio: {
        auto* senda =
            new ZFilePathEditBrowser(padre, false, CalculaTipoEditorCuerpoColumna(columna) == edcSendaDeDirectorio);
        senda->lineEdit()->SetLetras(LetrasDeCampo(campo));
        senda->SetCaptureAndSendTabs();
        return senda;
    }
    case edcDataCatcherEdit: {
        auto* buscador = SinMarco(new ZDataCatcherEdit(padre));
        buscador->Init(objeto, procesador);
        buscador->setProperty(propiedadColumna,
                              QVariant::fromValue(const_cast<void*>(static_cast<const void*>(objeto))));
        return buscador;
    }
    default: return nullptr;
    }
}

void AjustaEditorCampo(QWidget* editor, const ZCMapObjeto* columna, ZCClientFicha& ficha)
{
    const Qt::Alignment alineamiento = GetAlineamientoTextoCuerpo(columna);
    if (auto* linea = qobject_cast<QLineEdit*>(editor))
        linea->setAlignment(alineamiento);
    if (auto* caja = qobject_cast<QAbstractSpinBox*>(editor))
        caja->setAlignment(alineamiento);
    auto* numero = qobject_cast<ZNumberSpinBox*>(editor);
    if (!numero)
        return;
    const auto calcula = [&](const ZCFormula& formula) {
        ZCDato valor;
        Puerta([&] { valor = ficha.GetCalculador()->Calcular(formula); });
        return valor;
    };
    if (TieneFormulaPrefijoColumna(columna))
        numero->setPrefix(calcula(GetPrefijoColumna(columna)).GetTexto());
    if (TieneFormulaSufijoColumna(columna))
        numero->setSuffix(calcula(GetSufijoColumna(columna)).GetTexto());
    if (TieneFormulaDecimalesColumna(columna))
        numero->setDecimals(qMax(0, calcula(GetDecimalesColumna(columna)).GetValor().toInt32()));
    numero->SetFormatoNumerico(GetFormatoNumericoCuerpoColumna(columna));
    if (const double paso = GetValorIncrementoColumna(columna))
        numero->setSingleStep(paso);
    const EMITipoBotonesSpinBox botones = GetTipoBotonesSpinBoxColumna(columna);
    numero->setButtonSymbols(botones == bsOcultos       ? QAbstractSpinBox::NoButtons
                             : botones == bsSegunEstilo ? QAbstractSpinBox::PlusMinus
                                                        : QAbstractSpinBox::UpDownArrows);
}

QWidget* ConMenuEditorCampo(QWidget* editor, QMenu* menu, bool visible, Qt::Alignment lado)
{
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
    const bool marco = editor && editor->metaObject() == &ZAbstractBrowser::staticMetaObject;
    return marco ? static_cast<ZAbstractBrowser*>(editor)->GetWidget() : editor;
}

void AlCambiarEditorCampo(QWidget* editor, QObject* receptor, const std::function<void()>& f)
{
    const auto conecta = [&](auto* emisor, auto senal) { QObject::connect(emisor, senal, receptor, f); };
    if (auto* enlace = qobject_cast<ZEditorMaestro*>(editor))
        conecta(enlace, &ZEditorMaestro::valueChanged);
    else if (auto* combo = qobject_cast<QComboBox*>(editor))
        conecta(combo, QOverload<int>::of(&QComboBox::currentIndexChanged));
    else if (auto* numero = qobject_cast<ZNumberSpinBox*>(editor))
        conecta(numero, &ZNumberSpinBox::valueTextChanged);
    else if (auto* fecha = qobject_cast<ZCEditFechaHora*>(editor))
        conecta(fecha, &ZCEditFechaHora::dateTimeChanged);
    else if (auto* texto = qobject_cast<ZCEditBrowserTexto*>(editor))
        conecta(texto, &ZCEditBrowserTexto::textChanged);
    else if (auto* imagen = qobject_cast<ZImageEdit*>(editor))
        conecta(imagen, &ZImageEdit::imageChanged);
    else if (auto* linea = qobject_cast<QLineEdit*>(editor))
        conecta(linea, &QLineEdit::textEdited);
    else if (auto* marco = qobject_cast<ZAbstractBrowser*>(editor))
        AlCambiarEditorCampo(marco->GetWidget(), receptor, f);
}

void MuestraEnEditorCampo(QWidget* editor, ZCClientFicha& ficha, const ZCMapObjeto* campo)
{
    editor = SinMarcoEditorCampo(editor);
    const int i = Posicion(ficha, campo);
    const QVariant antes = editor->property(propiedadCampo);
    if (i < 0 || (antes.isValid() && antes.toString() == TextoDelCampo(ficha, i)))
        return;
    {
        const QSignalBlocker callado(editor);
        PonValor(editor, ficha, i);
    }
    editor->setProperty(propiedadMostrado, ValorDe(editor));
    editor->setProperty(propiedadCampo, TextoDelCampo(ficha, i));
}

bool EscribeDeEditorCampo(QWidget* editor, ZCClientFicha& ficha, const ZCMapObjeto* campo, bool termina)
{
    editor = SinMarcoEditorCampo(editor);
    const int i = Posicion(ficha, campo);
    auto* enlace = qobject_cast<ZBoundFieldEdit*>(editor);
    auto* buscador = qobject_cast<ZDataCatcherEdit*>(editor);
    if (auto* maestro = termina ? qobject_cast<ZEditorMaestro*>(editor) : nullptr)
        maestro->onEditingFinished();
    const QVariant valor = ValorDe(editor);
    if (i < 0 || valor == editor->property(propiedadMostrado) || !EsValidoEditorCampo(editor))
        return false;
    editor->setProperty(propiedadMostrado, valor);
    if (enlace) {
        enlace->GetFichaMaestro(&ficha);
    } else if (buscador) {
        const ZCFormula& resultado = GetFormulaResultTablaApuntadaColumna(ColumnaDe(editor));
        if (!buscador->GetFicha() || resultado.isEmpty())
            return false;
        ZCCalculador& calculador = *buscador->GetFicha()->GetCalculador();
        const ZCDato calculado = calculador.Calcular(resultado);
        if (!calculador.GetUltimoError().isEmpty())
            return false;
        ficha.SetCampo(i, calculado);
    } else if (auto* maestros = qobject_cast<ZBoundFieldComboBox*>(editor)) {
        maestros->GetFicha(&ficha, maestros->currentIndex());
    } else if (qobject_cast<ZNumberSpinBox*>(editor)) {
        ZCDecimal numero;
        numero.setFromString(valor.toString());
        ficha.SetCampo(i, ZCDato(numero));
    } else if (const auto* fecha = qobject_cast<ZCEditFechaHora*>(editor)) {
        const EMITipoCampo tipo = GetTipoCampo(campo);
        ficha.SetCampo(i, tipo == tcFecha  ? ZCDato(fecha->date())
                          : tipo == tcHora ? ZCDato(fecha->time())
                                           : ZCDato(fecha->dateTime()));
    } else if (valor.type() == QVariant::Image) {
        ficha.SetCampo(i, valor.value<QImage>());
    } else {
        ficha.SetCampo(i, valor.toString());
    }
    editor->setProperty(propiedadCampo, TextoDelCampo(ficha, i));
    return true;
}

bool EsValidoEditorCampo(const QWidget* editor) { return ZCTecleado::MotivoDe(editor).isEmpty(); }

void RechazaEditorCampo(QWidget* editor)
{
    QApplication::beep();
    ZCTecleado::MuestraMotivo(editor);
}

static bool TieneListaAbierta(const QWidget* editor)
{
    const auto abierta = editor->findChildren<ZCEditorPopup*>();
    return std::any_of(abierta.cbegin(), abierta.cend(), [](const ZCEditorPopup* lista) { return lista->isVisible(); });
}

ETeclaEditor TeclaEnEditorCampo(QWidget* editor, QKeyEvent* tecla)
{
    const bool abierta = TieneListaAbierta(editor);
    switch (tecla->key()) {
    case Qt::Key_Return:
    case Qt::Key_Enter:
        if (abierta)
            return TeclaParaEditor; // it takes the record of its list
        Q_FALLTHROUGH();
    case Qt::Key_Tab:
    case Qt::Key_Backtab:
        if (auto* maestro = qobject_cast<ZEditorMaestro*>(SinMarcoEditorCampo(editor)))
            maestro->onEditingFinished();
        if (EsValidoEditorCampo(editor))
            return TeclaParaQt;
        RechazaEditorCampo(editor);
        if (tecla->key() == Qt::Key_Return || tecla->key() == Qt::Key_Enter)
            selectAllText(editor); // a scanner sends the next code, and does not look
        return TeclaHecha;
    case Qt::Key_Escape: return abierta ? TeclaParaEditor : TeclaParaQt;
    case Qt::Key_Up:
    case Qt::Key_Down:
        if (abierta || tecla->modifiers() & (Qt::ControlModifier | Qt::AltModifier))
            return TeclaParaEditor;
        // To the table, which moves to another row.
        tecla->ignore();
        return TeclaHecha;
    default: return TeclaParaQt;
    }
}

bool VuelveAlEditorCampo(const QWidget* editor, const QEvent* focoSale)
{
    return !ZCPVControl::SaleDentroDeLaVentana(focoSale) || TieneListaAbierta(editor);
}

bool DejaEditorCampo(QWidget* editor, QEvent* focoSale)
{
    if (VuelveAlEditorCampo(editor, focoSale))
        return false;
    if (auto* maestro = qobject_cast<ZEditorMaestro*>(SinMarcoEditorCampo(editor)))
        maestro->onEditingFinished();
    if (EsValidoEditorCampo(editor))
        return true;
    ZCTecleado::MuestraMotivo(editor);
    return false; // it stays, with what was typed
}
