#include "devgui/formula/ZCEditorFormulasDlg.h"

#include "basegui/app/ZCAction.h"
#include "basegui/editors/ZCEditorPopup.h"
#include "basegui/models/ZCTreeView.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/FichaExtension.h"
#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/pickers/ZCCamposTreeModel.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QComboBox>
#include <QFontDatabase>
#include <QHBoxLayout>
#include <QHeaderView>
#include <QKeyEvent>
#include <QMessageBox>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QStandardItemModel>
#include <QStatusBar>
#include <QToolBar>

static const char* const operadoresJavaScript[][2] = {
    {"+", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Suma")},
    {"-", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Resta")},
    {"*", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Multiplicación")},
    {"/", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "División")},
    {"%", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Resto o módulo")},
    {"++", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Incremento")},
    {"--", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Decremento")},
    {"=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Asignación")},
    {"+=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Asignación y suma")},
    {"-=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Asignación y resta")},
    {"*=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Asignación y multiplicación")},
    {"/=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Asignación y división")},
    {"%=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Asignación y módulo")},
    {"==", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Igual a")},
    {"!=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "No es igual a")},
    {">", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Mayor que")},
    {"<", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Menor que")},
    {">=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Mayor o igual que")},
    {"<=", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Menor o igual que")},
    {"&&", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "Y lógico")},
    {"||", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "O lógico")},
    {"!", QT_TRANSLATE_NOOP("ZCEditorFormulasDlg", "NO lógico")},
};

/// What is inserted lies in the first column's user data.
static void PonFila(QStandardItem* padre, const QString& texto, const QString& descripcion, const QString& inserta)
{
    auto* item = new QStandardItem(texto);
    item->setData(inserta);
    padre->appendRow({item, new QStandardItem(descripcion)});
}

/// The word by which JavaScript asks for a value of the field.
static QString PalabraDeTipo(const ZCMapObjeto* campo)
{
    if (campo->GetTipo() != moCampo)
        return QStringLiteral("String");
    switch (GetTipoCampo(campo)) {
    case tcBooleano: return QStringLiteral("Bool");
    case tcNumerico:
    case tcFormulaNumerica: return GetDecimalesCampo(campo) ? QStringLiteral("Double") : QStringLiteral("Int");
    case tcTiempo:
    case tcFormulaTiempo: return QStringLiteral("DateTime");
    case tcFecha:
    case tcFormulaFecha: return QStringLiteral("Date");
    case tcHora: return QStringLiteral("Time");
    default: return QStringLiteral("String");
    }
}

ZCEditorFormulasDlg::ZCEditorFormulasDlg(QWidget* parent)
    : ZCDialog(tr("Editor de fórmulas"), parent, QStringLiteral("EditorFormulasDlg")), m_toolbar(new QToolBar(this)),
      m_lenguajes(new QComboBox(this)), m_estado(new QStatusBar(this)), m_campos(new ZCCamposTreeModel(this)),
      m_operadores(new QStandardItemModel(this)), m_funciones(new QStandardItemModel(this)),
      m_variables(new QStandardItemModel(this))
{
    m_toolbar->addWidget(m_lenguajes);
    for (int lenguaje = 0; lenguaje < 2; ++lenguaje) {
        m_lenguajes->addItem(ZCFormula::GetDescripcionLenguaje(lenguaje));
        auto* editor = m_editores[lenguaje] = new QPlainTextEdit(this);
        editor->setFont(QFontDatabase::systemFont(QFontDatabase::FixedFont));
        editor->setTabChangesFocus(lenguaje == 0);
        editor->setAccessibleName(tr("Fórmula"));
    }
    for (int carpeta = 0; !ZCCalculador::GetNameCarpeta(carpeta).isEmpty(); ++carpeta) {
        auto* item = new QStandardItem(ZCCalculador::GetNameCarpeta(carpeta));
        m_funciones->appendRow(item);
        for (int n = ZCCalculador::GetFirstFuncionCarpeta(carpeta); n <= ZCCalculador::GetLastFuncionCarpeta(carpeta);
             ++n)
            PonFila(item, ZCCalculador::GetSintaxFunc(n), ZCCalculador::GetDescripcionFunc(n),
                    ZCCalculador::GetSintaxFunc(n));
    }
    CreaCatalogo(tr("Operadores"), ZCGestorRecursos::tf_operadores, "F3", m_operadores,
                 &ZCEditorFormulasDlg::onInsertaTexto);
    CreaCatalogo(tr("Funciones estándar"), ZCGestorRecursos::tf_fncestandar, "F4", m_funciones,
                 &ZCEditorFormulasDlg::onInsertaTexto);
    m_accionFunciones = m_toolbar->actions().last();
    m_arbolCampos =
        CreaCatalogo(tr("Campos"), ZCGestorRecursos::tf_campos, "F5", m_campos, &ZCEditorFormulasDlg::onInsertaCampo);
    m_accionCampos = m_toolbar->actions().last();
    m_accionCampos->setEnabled(false);
    CreaCatalogo(tr("Variables sistema"), ZCGestorRecursos::tf_varsistema, "F8", m_variables,
                 &ZCEditorFormulasDlg::onInsertaTexto);
    m_toolbar->addSeparator();
    auto* verifica =
        new ZCAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tf_verificar), tr("&Verificar"), this);
    verifica->SetShortcut(QKeySequence(QStringLiteral("F9")), Qt::WindowShortcut, true);
    connect(verifica, &QAction::triggered, this, &ZCEditorFormulasDlg::onVerificaFormula);
    m_toolbar->addAction(verifica);

    AseguraMainLayout()->addWidget(m_toolbar);
    for (QPlainTextEdit* editor : m_editores)
        AseguraMainLayout()->addWidget(editor);
    AddBotonesAceptarCancelar();
    m_estado->setSizeGripEnabled(false);
    m_pLayoutBotones->insertWidget(0, m_estado, 99);
    resize(640, 300);
    LoadSettings();
    connect(m_lenguajes, QOverload<int>::of(&QComboBox::currentIndexChanged), this,
            &ZCEditorFormulasDlg::onComboBoxLenguajesCurrentIndexChanged);
    onComboBoxLenguajesCurrentIndexChanged(0);
}

ZCEditorFormulasDlg::~ZCEditorFormulasDlg() = default;

ZCTreeView* ZCEditorFormulasDlg::CreaCatalogo(const QString& texto, int icono, const char* tecla,
                                              QAbstractItemModel* modelo, Inserta inserta)
{
    auto* accion = new ZCAction(GetGestorRecursos()->GetIcono(ZCGestorRecursos::EIdIcono(icono)), texto, this);
    accion->SetShortcut(QKeySequence(QLatin1String(tecla)), Qt::WindowShortcut, true);
    m_toolbar->addAction(accion);
    auto* popup = new ZCEditorPopup(m_toolbar->widgetForAction(accion));
    auto* arbol = new ZCTreeView;
    arbol->setModel(modelo);
    arbol->setHeaderHidden(true);
    arbol->setEditTriggers(QAbstractItemView::NoEditTriggers);
    arbol->header()->setSectionResizeMode(QHeaderView::ResizeToContents);
    arbol->setMinimumSize(420, 260);
    popup->setEditor(arbol);
    popup->SetVerBotones(false);
    popup->SetSizeGripEnabled(true);
    popup->hide();
    accion->SetWidgetPopup(popup, m_toolbar);
    connect(arbol, &QAbstractItemView::activated, this, [this, popup, inserta](const QModelIndex& indice) {
        const QPersistentModelIndex elegido(indice);
        popup->hide();
        (this->*inserta)(elegido);
    });
    return arbol;
}

void ZCEditorFormulasDlg::SetOrigen(const ZCMapObjeto* origen, const ZCMapObjeto* destino)
{
    m_origen = origen;
    m_destino = destino;
    m_campos->IdsFichasExtension.clear();
    m_campos->TablasFichasExtension.clear();
    const ZCMapObjeto* principal = VerFichasExtension ? origen->GetObjetoPrincipal() : nullptr;
    if (const ZCSubcaja* extensiones = principal ? principal->GetSubcaja(moFichaExtension) : nullptr)
        for (const ZCMapObjeto* extension : *extensiones)
            if (ZCMapObjeto* tabla = GetTablaFichaExtension(extension)) {
                m_campos->IdsFichasExtension.append(extension->GetIdentificador());
                m_campos->TablasFichasExtension.append(tabla);
            }
    m_accionCampos->setEnabled(destino || !m_campos->TablasFichasExtension.isEmpty());
    m_campos->setMapTabla(destino, true, false, 0, 0, 0, 0);
    m_arbolCampos->expandToDepth(0);
}

void ZCEditorFormulasDlg::SetFormula(const ZCFormula& formula)
{
    const bool script = formula.AnalizaTipoLenguaje();
    QString texto = formula.GetFormulaJavaScript();
    if (!script)
        ZCFormula::CambiaIdCajaPorNombreCaja(formula.GetTexto(), texto);
    SetFormulaEditable(script, texto, 0);
}

void ZCEditorFormulasDlg::GetFormula(ZCFormula& formula) const
{
    QString texto;
    if (GetFormulaEditable(texto)) {
        formula.SetFormulaJavaScript(texto);
        return;
    }
    QString guardado;
    ZCFormula::CambiaNombreCajaPorIdCaja(texto, guardado);
    formula.SetFormula(guardado);
}

void ZCEditorFormulasDlg::SetFormulaEditable(int lenguaje, const QString& texto, int posicion)
{
    m_lenguajes->setCurrentIndex(lenguaje);
    GetEditor()->setPlainText(texto);
    QTextCursor cursor = GetEditor()->textCursor();
    cursor.setPosition(qBound(0, posicion, texto.size()));
    GetEditor()->setTextCursor(cursor);
}

int ZCEditorFormulasDlg::GetFormulaEditable(QString& texto) const
{
    texto = GetEditor()->toPlainText();
    return m_lenguaje;
}

void ZCEditorFormulasDlg::onComboBoxLenguajesCurrentIndexChanged(int nIndex)
{
    m_lenguaje = nIndex ? 1 : 0;
    m_accionFunciones->setVisible(!m_lenguaje);
    PonOperadores();
    for (QPlainTextEdit* editor : m_editores)
        editor->setVisible(editor == GetEditor());
    GetEditor()->setFocus(Qt::OtherFocusReason);
}

void ZCEditorFormulasDlg::PonOperadores()
{
    m_operadores->clear();
    m_variables->clear();
    if (m_lenguaje)
        for (const auto& operador : operadoresJavaScript)
            PonFila(m_operadores->invisibleRootItem(), QLatin1String(operador[0]), tr(operador[1]),
                    QLatin1String(operador[0]));
    else
        for (int n = 0; !ZCCalculador::GetDescripcionOperador(n).isEmpty(); ++n)
            PonFila(m_operadores->invisibleRootItem(), QString(QChar(ZCCalculador::GetUnicodeOperador(n))),
                    ZCCalculador::GetDescripcionOperador(n), QString(QChar(ZCCalculador::GetUnicodeOperador(n))));
    for (int n = 0; !ZCCalculador::GetIDVariableSistema(n).isEmpty(); ++n) {
        const QString nombre =
            m_lenguaje
                ? QStringLiteral("theRegister.%1()").arg(ZCCalculador::GetNombreFuncionJavaScriptVariableSistema(n))
                : ZCCalculador::GetIDVariableSistema(n);
        PonFila(m_variables->invisibleRootItem(), nombre, ZCCalculador::GetDescripcionVariableSistema(n), nombre);
    }
}

void ZCEditorFormulasDlg::onInsertaTexto(const QModelIndex& indice)
{
    InsertTextEditorAtCurrentPos(indice.siblingAtColumn(0).data(Qt::UserRole + 1).toString());
}

void ZCEditorFormulasDlg::onInsertaCampo(const QModelIndex& index)
{
    const ZCMapObjeto* campo = m_campos->getMapObjeto(index);
    const QByteArray camino = m_campos->getIdCampo(index, !m_lenguaje);
    const bool icono = !campo || (campo->GetTipo() != moCampo && camino.endsWith(".ICON"));
    if (icono || campo->GetTipo() == moTabla)
        return;
    InsertTextEditorAtCurrentPos(
        m_lenguaje
            ? QStringLiteral("theRegister.fieldTo%1(\"%2\")").arg(PalabraDeTipo(campo), QString::fromLatin1(camino))
            : QString::fromLatin1(camino));
}

void ZCEditorFormulasDlg::InsertTextEditorAtCurrentPos(const QString& texto)
{
    GetEditor()->insertPlainText(texto);
    GetEditor()->setFocus(Qt::OtherFocusReason);
}

bool ZCEditorFormulasDlg::Verifica(QString& error) const
{
    ZCFormula formula;
    GetFormula(formula);
    ZCCalculador calculador(m_origen, m_destino);
    return formula.isEmpty() || calculador.Verificar(formula, error);
}

bool ZCEditorFormulasDlg::onVerificaFormula()
{
    QString error;
    const bool bien = Verifica(error);
    m_estado->showMessage(bien ? tr("No se encontraron errores") : error, 5000);
    return bien;
}

void ZCEditorFormulasDlg::accept()
{
    QString error;
    if (!Verifica(error)) {
        QMessageBox caja(QMessageBox::Critical, tr("Errores encontrados en fórmula"), error, QMessageBox::Ok, this);
        const QAbstractButton* sigue = caja.addButton(tr("Continuar editando"), QMessageBox::RejectRole);
        caja.exec();
        if (caja.clickedButton() == sigue)
            return;
    }
    ZCDialog::accept();
}

void ZCEditorFormulasDlg::keyPressEvent(QKeyEvent* evento)
{
    ZCDialog::keyPressEvent(evento);
    if ((evento->key() == Qt::Key_Return || evento->key() == Qt::Key_Enter) &&
        evento->modifiers() & Qt::ControlModifier)
        accept();
}

#include "moc_ZCEditorFormulasDlg.cpp"
