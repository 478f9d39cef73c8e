/*
 * Holds the dialog's two editors, m_formula for language 0 and m_script for language 1, and sends
 * texts, selections and edit commands to the one that m_lenguaje selects. A change in the language
 * box sets m_lenguaje and then calls showEditor, which makes the script editor if there is none
 * and swaps what is visible. Code that uses m_script under m_lenguaje relies on this having
 * happened. SetFormulaEditable records the loaded text in m_cargado, and HayTrabajo later compares
 * the editors with it.
 */
#include "devgui/formula/ZCEditorFormulasDlg.h"

#include "basegui/app/ZCAction.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/formula/EditorTexto.h"
#include "devgui/formula/ZCEditFormulaZ7.h"
#include "devgui/script/EditorCodigo.h"
#include "devgui/script/ZCBankDirSelectFileDialog.h"

#include <Qsci/qsciscintilla.h>

#include <QComboBox>
#include <QVBoxLayout>

// One editor for each language; what the dialog does with them.

void ZCEditorFormulasDlg::CreaScript()
{
    m_script = new QsciScintilla(this);
    PreparaEditorCodigo(m_script, QStringLiteral("js"));
    m_script->setFrameStyle(QFrame::StyledPanel);
    m_script->setAccessibleName(tr("Fórmula"));
    connect(m_script, &QsciScintilla::selectionChanged, this, &ZCEditorFormulasDlg::ActualizaAcciones);
    connect(m_script, &QsciScintilla::textChanged, this, &ZCEditorFormulasDlg::ActualizaAcciones);
    // It goes right behind the formula editor in the layout, so the visible one of the two appears
    // in the same place.
    AseguraMainLayout()->insertWidget(AseguraMainLayout()->indexOf(m_formula) + 1, m_script);
}

void ZCEditorFormulasDlg::onComboBoxLenguajesCurrentIndexChanged(int nIndex)
{
    // m_lenguaje also indexes m_cargado, which has two entries, so any index but 0 is folded to 1.
    m_lenguaje = nIndex ? 1 : 0;
    ActualizaCatalogos();
    // This has to come before the two calls below: both use m_script when the language is 1, and
    // it may not exist until now.
    showEditor();
    ActualizaAcciones();
    setFocusToEditor();
}

void ZCEditorFormulasDlg::showEditor()
{
    if (m_lenguaje && !m_script)
        CreaScript();
    m_formula->setVisible(!m_lenguaje);
    if (m_script)
        m_script->setVisible(m_lenguaje);
}

void ZCEditorFormulasDlg::setFocusToEditor()
{
    if (m_lenguaje)
        m_script->setFocus(Qt::OtherFocusReason);
    else
        m_formula->setFocus(Qt::OtherFocusReason);
}

QString ZCEditorFormulasDlg::GetTextoEditor() const
{
    return m_lenguaje ? m_script->text() : GetTextoEscrito(m_formula);
}

bool ZCEditorFormulasDlg::HayTrabajo() const
{
    // Compares with what the editor showed after loading, not with what was given, so a change
    // that the editor itself makes to the text does not count as work. The editor that is hidden
    // counts, too.
    return GetTextoEscrito(m_formula) != m_cargado[0].visto || (m_script && m_script->text() != m_cargado[1].visto);
}

void ZCEditorFormulasDlg::SetFormulaEditable(int lenguaje, const QString& texto, int posicion)
{
    // The lines below read m_lenguaje and not the parameter, so the change of the box must have
    // set it by then.
    m_lenguajes->setCurrentIndex(lenguaje);
    if (m_lenguaje) {
        m_script->setText(texto);
    } else {
        m_formula->setPlainText(texto);
        MarcaEnEditor(posicion, 0);
    }
    m_cargado[m_lenguaje] = {texto, GetTextoEditor()};
    ActualizaAcciones();
}

/// Selects a piece of the text. Positions count UTF-16 units.
void ZCEditorFormulasDlg::MarcaEnEditor(int desde, int largo)
{
    if (m_lenguaje) {
        const QString texto = m_script->text();
        // Scintilla counts bytes of UTF-8, so both lengths are converted. In "año = 1", position 4
        // with length 1 becomes the bytes 5 to 6, since "ñ" takes two.
        const int inicio = texto.leftRef(desde).toUtf8().size();
        m_script->SendScintilla(QsciScintilla::SCI_SETSEL, inicio, inicio + texto.midRef(desde, largo).toUtf8().size());
        return;
    }
    SeleccionaEnEditor(m_formula, desde, largo);
}

void ZCEditorFormulasDlg::InsertTextEditorAtCurrentPos(const QString& texto)
{
    if (!m_lenguaje) {
        m_formula->textCursor().insertText(texto);
        return;
    }
    int linea = 0, columna = 0;
    m_script->getCursorPosition(&linea, &columna);
    m_script->insertAt(texto, linea, columna);
    // Inserting at a position leaves the cursor before the new text, so it is moved behind it
    // here.
    m_script->setCursorPosition(linea, columna + texto.size());
}

void ZCEditorFormulasDlg::Edita(EEdicion orden)
{
    switch (orden) {
    case Cortar: m_lenguaje ? m_script->cut() : m_formula->cut(); break;
    case Copiar: m_lenguaje ? m_script->copy() : m_formula->copy(); break;
    case Pegar: m_lenguaje ? m_script->paste() : m_formula->paste(); break;
    case Deshacer: m_lenguaje ? m_script->undo() : m_formula->undo(); break;
    default: m_lenguaje ? m_script->redo() : m_formula->redo();
    }
}

void ZCEditorFormulasDlg::ActualizaAcciones()
{
    const bool seleccion = m_lenguaje ? m_script->hasSelectedText() : m_formula->textCursor().hasSelection();
    // The list is indexed by EEdicion, so its actions must stand in the order of that enum.
    m_edicion[Cortar]->setEnabled(seleccion);
    m_edicion[Copiar]->setEnabled(seleccion);
    m_edicion[Deshacer]->setEnabled(m_lenguaje ? m_script->isUndoAvailable()
                                               : m_formula->document()->isUndoAvailable());
    m_edicion[Rehacer]->setEnabled(m_lenguaje ? m_script->isRedoAvailable() : m_formula->document()->isRedoAvailable());
}

// Works on m_script without a check, so the script language must have been chosen before.
void ZCEditorFormulasDlg::onImportJS()
{
    const ZCMapObjeto* de = m_catalogos->GetOrigen() ? m_catalogos->GetOrigen() : m_catalogos->GetTabla();
    const ZCMapCaja* caja = de ? de->GetCaja() : nullptr;
    if (!caja)
        return;
    ZCBankDirSelectFileDialog selector(caja, true, this);
    if (selector.exec() != QDialog::Accepted)
        return;
    QString proyecto = selector.GetDescripcionProjectItemSelect();
    if (!proyecto.isEmpty())
        proyecto.prepend(QLatin1String("\t// "));
    m_script->setCursorPosition(0, 0);
    // Both texts go into one call of arg, so a "%2" within the path is not taken for the second
    // placeholder.
    InsertTextEditorAtCurrentPos(QStringLiteral("#include \"%1\"%2\n").arg(selector.GetPathItemSelect(), proyecto));
}
