#include "basegui/editors/ZLineEditBrowser.h"

ZLineEditBrowser::ZLineEditBrowser(QWidget* pParent, bool bSoloElegir)
    : ZAbstractBrowser(pParent), m_pLineEdit(new ZLineEdit), m_bSoloElegir(bSoloElegir)
{
    m_pLineEdit->setReadOnly(bSoloElegir);
    SetWidget(m_pLineEdit, bSoloElegir);
    connect(m_pLineEdit, &QLineEdit::textChanged, this, &ZLineEditBrowser::textChanged);
    connect(m_pLineEdit, &QLineEdit::textEdited, this, &ZLineEditBrowser::textEdited);
    connect(m_pLineEdit, &QLineEdit::editingFinished, this, &ZLineEditBrowser::editingFinished);
}

void ZLineEditBrowser::setText(const QString& szTexto) { m_pLineEdit->setText(szTexto); }

void ZLineEditBrowser::setReadOnly(bool bReadOnly)
{
    ZAbstractBrowser::setReadOnly(bReadOnly);
    m_pLineEdit->setReadOnly(bReadOnly || m_bSoloElegir);
}

void ZLineEditBrowser::PonTextoElegido(const QString& szTexto)
{
    m_pLineEdit->setText(szTexto);
    m_pLineEdit->setModified(true);
    emit m_pLineEdit->textEdited(szTexto);
    emit m_pLineEdit->editingFinished();
}
