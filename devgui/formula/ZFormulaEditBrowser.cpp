#include "devgui/formula/ZFormulaEditBrowser.h"

#include "devgui/widgets/ZCGestorRecursos.h"

ZFormulaEditBrowser::ZFormulaEditBrowser(QWidget* padre) : ZLineEditBrowser(padre, false)
{
    // The base tells the text as it is shown.
    disconnect(m_pLineEdit, &QLineEdit::textChanged, this, nullptr);
    disconnect(m_pLineEdit, &QLineEdit::textEdited, this, nullptr);
    connect(m_pLineEdit, &QLineEdit::textChanged, this, &ZFormulaEditBrowser::OnTextChanged);
    connect(m_pLineEdit, &QLineEdit::textEdited, this, &ZFormulaEditBrowser::OnTextEdited);
    m_pLineEdit->setMaxLength(0x20000);
    SetLenguaje(0);
    ShowButton(false);
}

void ZFormulaEditBrowser::SetLenguaje(int lenguaje)
{
    m_lenguaje = lenguaje;
    SetIcono(GetGestorRecursos()->GetIcono(lenguaje ? ZCGestorRecursos::tg_moverabajo : ZCGestorRecursos::tg_formula));
}

void ZFormulaEditBrowser::setFormula(const ZCFormula& formula)
{
    SetLenguaje(formula.AnalizaTipoLenguaje());
    QString mostrado;
    if (m_lenguaje)
        mostrado = formula.GetFormulaJavaScript();
    else
        ZCFormula::CambiaIdCajaPorNombreCaja(formula.GetTexto(), mostrado);
    m_pLineEdit->setText(mostrado);
}

void ZFormulaEditBrowser::setFormula(const QString& texto) { setFormula(ZCFormula(texto)); }

void ZFormulaEditBrowser::setFormula(int nLenguaje, const QString& szFormula)
{
    SetLenguaje(nLenguaje);
    m_pLineEdit->setText(szFormula);
}

void ZFormulaEditBrowser::getFormula(ZCFormula& formula) const
{
    if (m_lenguaje)
        formula.SetFormulaJavaScript(m_pLineEdit->text());
    else
        formula.SetFormula(TextoGuardado(m_pLineEdit->text()));
}

QString ZFormulaEditBrowser::getFormula() const
{
    ZCFormula formula;
    getFormula(formula);
    return formula.GetTexto();
}

QString ZFormulaEditBrowser::TextoGuardado(const QString& mostrado) const
{
    if (m_lenguaje)
        return mostrado;
    QString guardado;
    ZCFormula::CambiaNombreCajaPorIdCaja(mostrado, guardado);
    return guardado;
}

void ZFormulaEditBrowser::OnTextChanged(const QString& szTexto) { emit textChanged(TextoGuardado(szTexto)); }
void ZFormulaEditBrowser::OnTextEdited(const QString& szTexto) { emit textEdited(TextoGuardado(szTexto)); }

#include "moc_ZFormulaEditBrowser.cpp"
