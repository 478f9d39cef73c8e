/*
 * Runs the window in which a formula is written, with catalogues in docks around a plain text
 * editor. SetOrigen tells the catalogues and the colouring which objects they work for. SetFormula
 * turns the stored formula into the text shown, and GetFormula turns it back with the help of the
 * references that were inserted along with their texts. A choice in a catalogue goes through
 * Inserta into the editor. The check and the help both start from the text as it stands there.
 */
#include "devgui/formula/ZCEditFormula.h"

#include "basegui/app/ZCAction.h"
#include "basegui/app/ZCDockWidget.h"
#include "core/formula/LexicoFormula.h"
#include "core/formula/ZCCalculador.h"
#include "core/model/CajasFormula.h"
#include "devgui/formula/BarraVerificacion.h"
#include "devgui/formula/CompruebaFormula.h"
#include "devgui/formula/EditorTexto.h"
#include "devgui/formula/ZCFormulaHighlighter.h"
#include "devgui/formula/catalogues/ZCFuncionesModel.h"

#include <QSortFilterProxyModel>
#include <QTextEdit>
#include <QToolTip>
#include <QTreeView>
#include <QTreeWidget>

ZCEditFormula::ZCEditFormula(QWidget* parent) : QMainWindow(parent), m_catalogos(new CatalogosFormula(this, true))
{
    CreateDockWidgets();
    CreateEditor();
    CreateActions();
    CreateToolbars();
    CreateMenu();
    setStatusBar(new BarraVerificacion);
    CreateShortcuts();
    LoadSettings();
    setFocusProxy(m_editor);
}

// The docks and bars still exist here, as child widgets are deleted later, by the base class.
ZCEditFormula::~ZCEditFormula() { SaveSettings(); }

void ZCEditFormula::CreateEditor()
{
    m_editor = new QTextEdit(this);
    m_editor->setAcceptRichText(false);
    m_editor->setTabChangesFocus(true);
    m_editor->setAccessibleName(tr("Fórmula"));
    m_colores = new ZCFormulaHighlighter(m_editor->document());
    m_colores->SoloLoVisible(m_editor);
    setCentralWidget(m_editor);
    setFocusProxy(m_editor);
}

void ZCEditFormula::SetOrigen(const ZCMapObjeto* origen, const ZCMapObjeto* destino)
{
    m_catalogos->SetOrigen(origen, destino, false);
    m_colores->SetOrigen(origen);
    // Only after the catalogues have their new origin, since it asks them what they contain.
    InitDocksAndActions();
}

void ZCEditFormula::InitDocksAndActions()
{
    using C = CatalogosFormula;
    // The catalogues whose content is checked against the origin. The others, such as operators
    // and system variables, are left alone.
    for (const C::ECatalogo catalogo :
         {C::FuncionesProceso, C::FuncionesDll, C::Campos, C::Constantes, C::VariablesGlobales, C::VariablesLocales}) {
        const bool hay = m_catalogos->HayContenido(catalogo);
        // Activa looks at this action too, so an empty catalogue cannot be brought up that way
        // either.
        m_docks[catalogo]->toggleViewAction()->setEnabled(hay);
        if (!hay)
            m_docks[catalogo]->hide();
        // The cast relies on each of these docks holding a QTreeView directly as its widget.
        auto* vista = static_cast<QTreeView*>(m_docks[catalogo]->widget());
        if (hay && catalogo == C::Campos)
            vista->expand(vista->model()->index(0, 0));
        else if (hay)
            vista->resizeColumnToContents(0);
    }
}

void ZCEditFormula::SetFormula(const ZCFormula& formula)
{
    m_texto = ZCTextoFormula(formula);
    m_editor->setPlainText(m_texto.GetMostrado());
    // Read back from the editor rather than copied from m_texto, because the editor may change
    // characters such as line ends. GetFormula can then tell a real edit from such a change.
    m_visto = GetTextoEscrito(m_editor);
}

void ZCEditFormula::GetFormula(ZCFormula& formula) const
{
    const QString escrito = GetTextoEscrito(m_editor);
    // If nothing was edited, the text goes back exactly as m_texto gave it, not as the editor
    // returns it.
    formula = m_texto.GetGuardada(0, escrito == m_visto ? m_texto.GetMostrado() : escrito,
                                  GetReferenciasElegidas(m_editor), m_catalogos->GetOrigen());
}

void ZCEditFormula::Activa(CatalogosFormula::ECatalogo catalogo)
{
    ZCDockWidget* dock = m_docks[catalogo];
    if (!dock->toggleViewAction()->isEnabled())
        return;
    dock->show();
    dock->raise();
    dock->widget()->setFocus(Qt::OtherFocusReason);
}

void ZCEditFormula::OnVistaLineal(bool lineal)
{
    // The functions are shown through a sorting proxy, and the linear view is a setting of the
    // model beneath it.
    const auto* ordenadas = static_cast<QSortFilterProxyModel*>(m_catalogos->GetModelo(CatalogosFormula::Funciones));
    static_cast<ZCFuncionesModel*>(ordenadas->sourceModel())->SetVistaLineal(lineal);
}

void ZCEditFormula::Inserta(CatalogosFormula::ECatalogo catalogo, const QModelIndex& indice)
{
    const QString texto = m_catalogos->GetTexto(catalogo, indice, 0);
    if (texto.isEmpty())
        return;
    InsertaEnEditor(m_editor, texto, m_catalogos->GetReferencia(catalogo, indice));
    m_editor->setFocus(Qt::OtherFocusReason);
}

void ZCEditFormula::OnInsertaOperador(QTreeWidgetItem* item)
{
    m_editor->textCursor().insertText(item->text(0));
    m_editor->setFocus(Qt::OtherFocusReason);
}

void ZCEditFormula::OnErrorMsg(const QString& szMsg, int) { statusBar()->showMessage(szMsg, 5000); }

void ZCEditFormula::OnErrorMsgBox(const QString& szMsg, int nTipoMsg)
{
    // The answer reaches VerificaFormula through this member, as a slot returns nothing.
    if (PideSeguirEditando(szMsg, nTipoMsg, this))
        m_verificada = false;
}

bool ZCEditFormula::VerificaFormula(bool interactiva)
{
    // Only OnErrorMsgBox lowers this, so an interactive check returns true even when it reports an
    // error.
    m_verificada = true;
    ZCFormula formula;
    GetFormula(formula);
    const PruebaFormula prueba =
        CompruebaFormula(formula, GetTextoEscrito(m_editor), m_catalogos->GetOrigen(), m_catalogos->GetTabla());
    // A negative start means that the error has no known place, and the selection stays as it is.
    if (prueba.desde >= 0)
        SeleccionaEnEditor(m_editor, prueba.desde, prueba.largo);
    if (!prueba.error.isEmpty()) {
        if (interactiva)
            OnErrorMsg(prueba.error, 2);
        else
            OnErrorMsgBox(prueba.error, 2);
    } else if (interactiva) {
        statusBar()->showMessage(tr("No se encontraron errores"), 5000);
        if (!prueba.resultado.isEmpty())
            QToolTip::showText(QCursor::pos(), tr("Resultado = %1").arg(prueba.resultado), this);
    }
    return m_verificada;
}

// Reads the pieces up to the cursor and keeps a stack of the open parentheses, each with the
// number of its function or a negative one if it has none. In "F(G(1), " G is pushed and removed
// again, so at the end the help is for F.
void ZCEditFormula::OnMuestraAyuda()
{
    const QString texto = MostradoParaLexico(GetTextoEscrito(m_editor));
    const int cursor = m_editor->textCursor().position();
    LexicoFormula lexico(texto, true);
    QList<int> abiertas; // the calls in which the cursor stands
    int llamada = -1;
    for (LexicoFormula::Pieza p = lexico.Siguiente(); p.clase != LexicoFormula::fin; p = lexico.Siguiente()) {
        if (lexico.PosicionOriginal(p.inicio) > cursor)
            break;
        if (p.clase == LexicoFormula::llamada) {
            llamada = ZCCalculador::AveriguaFuncion((lexico.GetTexto(p) + QLatin1Char('(')).constData());
            // The cursor stands in the name or right behind it: this function counts as open
            // although its parenthesis has not been read.
            if (lexico.PosicionOriginal(p.inicio + p.largo) >= cursor) {
                abiertas.append(llamada);
                break;
            }
        } else if (p.clase == LexicoFormula::abre) {
            abiertas.append(llamada);
            // Reset, so that a further "(" counts as a plain one and does not inherit the
            // function.
            llamada = -1;
        } else if (p.clase == LexicoFormula::cierra && !abiertas.isEmpty()) {
            abiertas.removeLast();
        }
    }
    // Plain parentheses and unknown functions are skipped outwards: in "F((1" the stack is F, -1,
    // and the help is for F.
    while (!abiertas.isEmpty() && abiertas.last() < 0)
        abiertas.removeLast();
    if (abiertas.isEmpty())
        return;
    const int n = abiertas.last();
    QToolTip::showText(m_editor->viewport()->mapToGlobal(m_editor->cursorRect().bottomLeft()),
                       ZCCalculador::GetSintaxFunc(n) + QLatin1Char('\n') + ZCCalculador::GetDescripcionFunc(n),
                       m_editor);
}

#include "moc_ZCEditFormula.cpp"
