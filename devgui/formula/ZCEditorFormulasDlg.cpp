/*
 * Runs the dialog in which a formula is written in one of two languages, checked and handed back.
 * Callers set the origin and the formula and later read it with `GetFormula`. `m_lenguaje` decides
 * which catalogues are offered, which editor takes the text and which loaded text is compared.
 * Entries arrive by two ways, from a catalogue's popup through `Inserta` and from the completer
 * through `onCompletarFormula`, and both end in `InsertaTexto`. Accepting goes through
 * `onVerificaFormula`, which keeps its outcome in `m_verificada`.
 */
#include "devgui/formula/ZCEditorFormulasDlg.h"

#include "basegui/app/ZCAction.h"
#include "basegui/app/ZCSettings.h"
#include "basegui/editors/ZCEditorPopup.h"
#include "basegui/models/ZCTreeView.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/formula/BarraVerificacion.h"
#include "devgui/formula/CompruebaFormula.h"
#include "devgui/formula/EditorTexto.h"
#include "devgui/formula/ZCEditFormulaZ7.h"
#include "devgui/formula/ZCFormulaHighlighter.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QComboBox>
#include <QHBoxLayout>
#include <QHeaderView>
#include <QKeyEvent>
#include <QToolBar>
#include <QToolTip>

using C = CatalogosFormula;
using R = ZCGestorRecursos;

ZCEditorFormulasDlg::ZCEditorFormulasDlg(QWidget* parent)
    : ZCDialog(tr("Editor de fórmulas"), parent, QStringLiteral("EditorFormulasDlg"), Qt::Dialog | Qt::WindowTitleHint),
      m_catalogos(new CatalogosFormula(this)), m_estado(new BarraVerificacion(this)),
      m_formula(new ZCEditFormulaZ7(this)), m_colores(new ZCFormulaHighlighter(m_formula->document())),
      m_toolbar(new QToolBar(this)), m_lenguajes(new QComboBox(this))
{
    // The position in the box is the language's number: 0 for the platform's own, 1 for
    // JavaScript.
    for (int lenguaje = 0; lenguaje < 2; ++lenguaje)
        m_lenguajes->addItem(ZCFormula::GetDescripcionLenguaje(lenguaje));
    CreaAcciones();

    m_colores->SoloLoVisible(m_formula);
    m_formula->setAcceptRichText(false);
    // Tab leaves the field instead of writing a tab, except while the completion list is open.
    m_formula->setTabChangesFocus(true);
    m_formula->setAccessibleName(tr("Fórmula"));
    m_formula->SetModelCampos(m_catalogos->GetModelo(C::Campos));
    m_formula->SetModelConstantes(m_catalogos->GetModelo(C::Constantes));
    m_formula->SetModelVariablesGlobales(m_catalogos->GetModelo(C::VariablesGlobales));
    m_formula->SetModelVariablesLocales(m_catalogos->GetModelo(C::VariablesLocales));
    m_formula->SetModelVariablesSistema(m_catalogos->GetModelo(C::VariablesSistema));
    m_formula->SetModelFunciones(m_catalogos->GetModelo(C::FuncionesLineal));
    m_formula->SetModelFuncionesDll(m_catalogos->GetModelo(C::FuncionesDll));
    m_formula->SetModelFuncionesProceso(m_catalogos->GetModelo(C::FuncionesProceso));
    m_formula->SetModelFuncionesCampo(m_catalogos->GetModelo(C::FuncionesCampo));
    connect(m_formula, &ZCEditFormulaZ7::completado, this, &ZCEditorFormulasDlg::onCompletarFormula);
    connect(m_formula, &QTextEdit::copyAvailable, this, &ZCEditorFormulasDlg::ActualizaAcciones);
    connect(m_formula, &QTextEdit::undoAvailable, this, &ZCEditorFormulasDlg::ActualizaAcciones);
    connect(m_formula, &QTextEdit::redoAvailable, this, &ZCEditorFormulasDlg::ActualizaAcciones);

    AseguraMainLayout()->addWidget(m_toolbar);
    AseguraMainLayout()->addWidget(m_formula);
    AddBotonesAceptarCancelar();
    m_pLayoutBotones->insertWidget(0, m_estado, 99);
    resize(720, 320);
    LoadSettings();
    // Connected after the box was filled, whose first `addItem` already emits this signal; the
    // call below then sets up the first language once, with all widgets in place.
    connect(m_lenguajes, QOverload<int>::of(&QComboBox::currentIndexChanged), this,
            &ZCEditorFormulasDlg::onComboBoxLenguajesCurrentIndexChanged);
    onComboBoxLenguajesCurrentIndexChanged(0);
}

ZCEditorFormulasDlg::~ZCEditorFormulasDlg()
{
    ZCSettings ajustes(QStringLiteral("EditorFormulasDlg"));
    // A popup that was never opened has nothing to store, so its earlier values stay. The
    // operators are left out here as in `CreaCatalogo`.
    for (const C::Lista& fila : C::listas) {
        const Catalogo& lista = m_listas[fila.catalogo];
        if (!lista.popup || fila.catalogo == C::Operadores)
            continue;
        ajustes.setValue(QLatin1String("Headers/") + lista.clave, lista.vista->header()->saveState());
        ajustes.setValue(QLatin1String("Popups/") + lista.clave, lista.popup->saveGeometry());
    }
}

void ZCEditorFormulasDlg::CreaAcciones()
{
    m_toolbar->addWidget(m_lenguajes);
    const auto nueva = [this](R::EIdIcono icono, const QString& texto, const QKeySequence& tecla) {
        auto* accion = new ZCAction(GetGestorRecursos()->GetIcono(icono), texto, this);
        if (!tecla.isEmpty())
            accion->SetShortcut(tecla, Qt::WindowShortcut, true);
        return accion;
    };
    m_importar = nueva(R::tj_include, tr("Importar otro JavaScript"), QKeySequence());
    connect(m_importar, &QAction::triggered, this, &ZCEditorFormulasDlg::onImportJS);
    for (const C::Lista& fila : C::listas) {
        ZCAction* accion = nueva(fila.icono, fila.GetTitulo(), QKeySequence(QLatin1String(fila.tecla)));
        connect(accion, &QAction::triggered, this, [this, fila] { MuestraCatalogo(fila.catalogo); });
        if (fila.catalogo == C::Campos)
            m_toolbar->addAction(m_importar);
        m_toolbar->addAction(accion);
        m_listas[fila.catalogo].accion = accion;
        m_listas[fila.catalogo].clave = QLatin1String(fila.clave);
    }
    m_toolbar->addSeparator();
    m_edicion = CreaAccionesEdicion(this);
    // The position in the list is cast to `EEdicion`, so `CreaAccionesEdicion` and the enum have
    // to keep the same order.
    for (int i = 0; i < m_edicion.size(); ++i)
        connect(m_edicion[i], &QAction::triggered, this, [this, i] { Edita(EEdicion(i)); });
    m_toolbar->addActions(m_edicion);
    m_toolbar->addSeparator();
    ZCAction* verifica = nueva(R::tf_verificar, tr("&Verificar"), QKeySequence(QStringLiteral("F9")));
    // `triggered` carries a bool that a direct connection would hand over as `bErrorEnStatusBar`;
    // the lambda drops it.
    connect(verifica, &QAction::triggered, this, [this] { onVerificaFormula(); });
    m_toolbar->addAction(verifica);
}

void ZCEditorFormulasDlg::SetOrigen(const ZCMapObjeto* origen, const ZCMapObjeto* destino)
{
    // The catalogues come first, as `ActualizaCatalogos` asks them whether they have content.
    m_catalogos->SetOrigen(origen, destino, VerFichasExtension);
    m_colores->SetOrigen(origen);
    ActualizaCatalogos();
}

void ZCEditorFormulasDlg::ActualizaCatalogos()
{
    // The three function catalogues go with language 0 and vanish in JavaScript. The rest stay
    // visible and are greyed out when empty; a disabled action ignores its shortcut too, so no
    // empty popup opens.
    for (const C::Lista& fila : C::listas) {
        const bool funciones =
            fila.catalogo == C::Funciones || fila.catalogo == C::FuncionesDll || fila.catalogo == C::FuncionesProceso;
        m_listas[fila.catalogo].accion->setVisible(!funciones || !m_lenguaje);
        m_listas[fila.catalogo].accion->setEnabled((!funciones || !m_lenguaje) &&
                                                   m_catalogos->HayContenido(fila.catalogo));
    }
    m_importar->setVisible(m_lenguaje);
    m_importar->setEnabled(m_lenguaje);
}

void ZCEditorFormulasDlg::CreaCatalogo(CatalogosFormula::ECatalogo catalogo)
{
    // Runs at the first opening and needs the action to be on the toolbar already, because the
    // popup hangs from its button.
    Catalogo& lista = m_listas[catalogo];
    lista.popup = new ZCEditorPopup(m_toolbar->widgetForAction(lista.accion));
    lista.vista = new ZCTreeView;
    const bool conRamas = catalogo == C::Campos || catalogo == C::Funciones || catalogo == C::FuncionesDll;
    lista.vista->setRootIsDecorated(conRamas);
    lista.vista->setHeaderHidden(catalogo == C::Funciones || catalogo == C::Operadores);
    lista.vista->setEditTriggers(QAbstractItemView::NoEditTriggers);
    lista.vista->setMinimumSize(240, 160);
    lista.popup->setEditor(lista.vista);
    lista.popup->SetVerBotones(false);
    lista.popup->SetSizeGripEnabled(true);
    lista.popup->resize(500, 300);
    lista.popup->hide();
    if (catalogo != C::Operadores)
        lista.vista->setModel(m_catalogos->GetModelo(catalogo));
    else
        lista.vista->header()->setSectionResizeMode(QHeaderView::ResizeToContents);
    connect(lista.vista, &QAbstractItemView::activated, this, [this, catalogo](const QModelIndex& indice) {
        // A plain index could go stale if closing the popup changes the model; a persistent one
        // follows its row or becomes invalid.
        const QPersistentModelIndex elegido(indice);
        m_listas[catalogo].popup->hide();
        Inserta(catalogo, elegido);
    });
    if (catalogo == C::Operadores)
        return;
    const ZCSettings ajustes(QStringLiteral("EditorFormulasDlg"));
    const QByteArray cabecera = ajustes.value(QLatin1String("Headers/") + lista.clave).toByteArray();
    // Without a stored state `restoreState` returns false and the first column gets 270 pixels;
    // likewise the popup keeps its 500 by 300.
    if (!lista.vista->header()->restoreState(cabecera))
        lista.vista->header()->resizeSection(0, 270);
    lista.popup->restoreGeometry(ajustes.value(QLatin1String("Popups/") + lista.clave).toByteArray());
}

void ZCEditorFormulasDlg::MuestraCatalogo(CatalogosFormula::ECatalogo catalogo)
{
    Catalogo& lista = m_listas[catalogo];
    if (!lista.popup)
        CreaCatalogo(catalogo);
    if (lista.popup->isVisible()) {
        lista.popup->hide();
        return;
    }
    if (catalogo == C::Operadores)
        lista.vista->setModel(m_catalogos->GetModelo(m_lenguaje ? C::OperadoresJavaScript : C::Operadores));
    const QAbstractItemModel* modelo = lista.vista->model();
    // A view folds its branches when the model is reset, so the roots are opened at each showing;
    // deeper levels stay as they are.
    if (catalogo == C::Campos)
        for (int fila = 0; fila < modelo->rowCount(); ++fila)
            lista.vista->expand(modelo->index(fila, 0));
    if (!lista.vista->currentIndex().isValid())
        lista.vista->setCurrentIndex(modelo->index(0, 0));
    lista.popup->show();
}

void ZCEditorFormulasDlg::Inserta(CatalogosFormula::ECatalogo catalogo, const QModelIndex& indice)
{
    // The button stands for both operator lists, so the text has to be taken from the one that
    // `MuestraCatalogo` showed.
    if (catalogo == C::Operadores && m_lenguaje)
        catalogo = C::OperadoresJavaScript;
    InsertaTexto(m_catalogos->GetTexto(catalogo, indice, m_lenguaje), m_catalogos->GetReferencia(catalogo, indice));
}

void ZCEditorFormulasDlg::onCompletarFormula(QAbstractItemModel* modelo, const QModelIndex& index)
{
    // `NumeroCatalogos` stands for a model that is none of the catalogues. Nothing is inserted
    // then, and the editor puts the typed text back.
    const CatalogosFormula::ECatalogo catalogo = m_catalogos->GetCatalogo(modelo);
    if (catalogo != C::NumeroCatalogos)
        InsertaTexto(m_catalogos->GetTextoCompletado(catalogo, index), m_catalogos->GetReferencia(catalogo, index));
}

void ZCEditorFormulasDlg::InsertaTexto(const QString& texto, const QString& referencia)
{
    if (texto.isEmpty())
        return;
    // In language 0 the reference travels with the text into the editor, and `GetFormula` collects
    // it again with `GetReferenciasElegidas`.
    if (m_lenguaje)
        InsertTextEditorAtCurrentPos(texto);
    else
        InsertaEnEditor(m_formula, texto, referencia);
}

void ZCEditorFormulasDlg::SetFormula(const ZCFormula& formula)
{
    // Kept whole, since `GetFormula` builds the result from it together with the edited text.
    m_texto = ZCTextoFormula(formula);
    SetFormulaEditable(m_texto.GetLenguaje(), m_texto.GetMostrado(), 0);
}

void ZCEditorFormulasDlg::GetFormula(ZCFormula& formula) const
{
    QString texto;
    const int lenguaje = GetFormulaEditable(texto);
    formula = m_texto.GetGuardada(lenguaje, texto, lenguaje ? QMap<int, QString>() : GetReferenciasElegidas(m_formula),
                                  m_catalogos->GetOrigen());
}

int ZCEditorFormulasDlg::GetFormulaEditable(QString& texto) const
{
    // Text that still equals what was shown after loading goes back as it was given, so a formula
    // that is opened and accepted unchanged does not differ through conversions of the editor,
    // such as line ends. Each language has its own pair.
    const Cargado& cargado = m_cargado[m_lenguaje];
    texto = GetTextoEditor();
    if (texto == cargado.visto)
        texto = cargado.dado;
    return m_lenguaje;
}

bool ZCEditorFormulasDlg::onVerificaFormula(bool bErrorEnStatusBar)
{
    // Starts as true and is cleared by `OnErrorMsgBox` when the user chooses to go on editing. So
    // with `bErrorEnStatusBar` an error is shown and the result is still true, and a formula with
    // an error can be accepted after the question.
    m_verificada = true;
    ZCFormula formula;
    GetFormula(formula);
    const PruebaFormula prueba =
        CompruebaFormula(formula, GetTextoEditor(), m_catalogos->GetOrigen(), m_catalogos->GetTabla());
    if (prueba.desde >= 0)
        MarcaEnEditor(prueba.desde, prueba.largo);
    if (!prueba.error.isEmpty()) {
        if (bErrorEnStatusBar)
            OnErrorMsg(prueba.error, 2);
        else
            OnErrorMsgBox(prueba.error, 2);
    } else if (bErrorEnStatusBar) {
        // Success is told only when the check was asked for; `accept` closes without a word.
        m_estado->showMessage(tr("No se encontraron errores"), 5000);
        if (!prueba.resultado.isEmpty())
            QToolTip::showText(QCursor::pos(), tr("Resultado = %1").arg(prueba.resultado), this);
    }
    return m_verificada;
}

void ZCEditorFormulasDlg::OnErrorMsg(const QString& szMsg, int) { m_estado->showMessage(szMsg, 5000); }

void ZCEditorFormulasDlg::OnErrorMsgBox(const QString& szMsg, int nTipoMsg)
{
    if (PideSeguirEditando(szMsg, nTipoMsg, this))
        m_verificada = false;
}

void ZCEditorFormulasDlg::accept()
{
    if (onVerificaFormula(false))
        ZCDialog::accept();
    else
        setFocusToEditor();
}

void ZCEditorFormulasDlg::keyPressEvent(QKeyEvent* evento)
{
    // Keys arrive here when the focused child leaves them. Ctrl+Enter accepts through the same
    // check as the button, while a plain Enter is left to the base class.
    const bool retorno = evento->key() == Qt::Key_Return || evento->key() == Qt::Key_Enter;
    if (retorno && evento->modifiers() & Qt::ControlModifier)
        accept();
    else
        ZCDialog::keyPressEvent(evento);
}

#include "moc_ZCEditorFormulasDlg.cpp"
