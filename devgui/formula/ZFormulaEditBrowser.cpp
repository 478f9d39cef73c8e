/*
 * Edits a formula in the form people read, and converts it to the stored form whenever it is read
 * or signalled. `m_texto` holds the formula last given, while the line and `m_lenguaje` hold the
 * present state; GetGuardada() joins them. The button opens a modal dialog on that same state, and
 * its result is taken over only if something differs.
 */
#include "devgui/formula/ZFormulaEditBrowser.h"

#include "core/model/ZCMapObjeto.h"
#include "devgui/formula/ZCEditorFormulasDlg.h"
#include "devgui/widgets/ZCGestorRecursos.h"

ZFormulaEditBrowser::ZFormulaEditBrowser(QWidget* padre) : ZLineEditBrowser(padre, false)
{
    // The base tells the text as it is shown.
    disconnect(m_pLineEdit, &QLineEdit::textChanged, this, nullptr);
    disconnect(m_pLineEdit, &QLineEdit::textEdited, this, nullptr);
    // The new connections must come after the disconnects, which drop all that links those two
    // signals to this object.
    connect(m_pLineEdit, &QLineEdit::textChanged, this, &ZFormulaEditBrowser::OnTextChanged);
    connect(m_pLineEdit, &QLineEdit::textEdited, this, &ZFormulaEditBrowser::OnTextEdited);
    Admite(QString());
    SetLenguaje(0);
}

/// A text that is given is never cut, however much may be typed.
void ZFormulaEditBrowser::Admite(const QString& texto) { m_pLineEdit->setMaxLength(qMax(0x20000, texto.size())); }

void ZFormulaEditBrowser::SetLenguaje(int lenguaje)
{
    m_lenguaje = lenguaje;
    SetIcono(GetGestorRecursos()->GetIcono(lenguaje ? ZCGestorRecursos::tg_moverabajo : ZCGestorRecursos::tg_formula));
}

void ZFormulaEditBrowser::setFormula(const ZCFormula& formula)
{
    m_texto = ZCTextoFormula(formula);
    // Language and limit are set before the text, because setText() emits textChanged at once and
    // OnTextChanged() converts with the language and `m_texto` of that moment. The limit is 131072
    // characters or the length of the text if greater: 200000 characters raise it to 200000.
    SetLenguaje(m_texto.GetLenguaje());
    Admite(m_texto.GetMostrado());
    m_pLineEdit->setText(m_texto.GetMostrado());
}

void ZFormulaEditBrowser::setFormula(const QString& texto) { setFormula(ZCFormula(texto)); }

void ZFormulaEditBrowser::setFormula(int nLenguaje, const QString& szFormula)
{
    // `m_texto` is left as it was, so the new text counts as an edit of the formula given before.
    SetLenguaje(nLenguaje);
    Admite(szFormula);
    m_pLineEdit->setText(szFormula);
}

void ZFormulaEditBrowser::getFormula(ZCFormula& formula) const
{
    formula = m_texto.GetGuardada(m_lenguaje, m_pLineEdit->text(), {}, m_pMapOrigen);
}

QString ZFormulaEditBrowser::getFormula() const
{
    ZCFormula formula;
    getFormula(formula);
    return formula.GetTexto();
}

QString ZFormulaEditBrowser::TextoGuardado(const QString& mostrado) const
{
    // JavaScript goes out as it is shown, whereas getFormula() passes it through
    // SetFormulaJavaScript().
    return m_lenguaje ? mostrado : m_texto.GetGuardada(0, mostrado, {}, m_pMapOrigen).GetTexto();
}

void ZFormulaEditBrowser::showEvent(QShowEvent* event)
{
    // The origin is a public field that is set after construction, so whether to hide the button
    // can be decided only now.
    if (!m_pMapOrigen)
        ShowButton(false);
    ZLineEditBrowser::showEvent(event);
}

void ZFormulaEditBrowser::onPressBrowser()
{
    if (!m_pMapOrigen)
        return;
    // exec() runs an event loop of its own, in which this editor or the dialog may be destroyed.
    // The pointers then become null, the result is dropped and the final delete does nothing.
    const QPointer<ZFormulaEditBrowser> yo(this);
    const QPointer<ZCEditorFormulasDlg> dialogo(new ZCEditorFormulasDlg(window()));
    dialogo->VerFichasExtension = m_bFichasExtension;
    dialogo->SetOrigen(m_pMapOrigen, m_pMapTabla);
    dialogo->SetTextoFormula(m_texto);
    dialogo->SetFormulaEditable(m_lenguaje, text(), m_pLineEdit->cursorPosition());
    PosicionaVentanaRespectoPadre(dialogo);
    const bool aceptado = dialogo->exec() == QDialog::Accepted;
    if (aceptado && yo && dialogo) {
        QString texto;
        const int lenguaje = dialogo->GetFormulaEditable(texto);
        ZCFormula formula;
        dialogo->GetFormula(formula);
        // The stored forms are compared as well, since the same shown text can mean another box
        // when two share a name.
        if (lenguaje != m_lenguaje || texto != text() || formula.GetTexto() != getFormula()) {
            // This comes before the line gets its text, so that GetGuardada() finds language and
            // text unchanged and returns exactly this formula.
            m_texto = ZCTextoFormula(formula); // it also knows what was inserted
            SetLenguaje(lenguaje);
            Admite(texto);
            PonTextoElegido(texto);
        }
    }
    delete dialogo;
}

void ZFormulaEditBrowser::OnTextChanged(const QString& szTexto) { emit textChanged(TextoGuardado(szTexto)); }
void ZFormulaEditBrowser::OnTextEdited(const QString& szTexto) { emit textEdited(TextoGuardado(szTexto)); }

#include "moc_ZFormulaEditBrowser.cpp"
