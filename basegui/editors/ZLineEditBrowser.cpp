/*
 * Wraps a ZLineEdit, passes its signals on and enters chosen texts as if they were typed.
 */
#include "basegui/editors/ZLineEditBrowser.h"

#include <QPointer>

ZLineEditBrowser::ZLineEditBrowser(QWidget* parent, bool soloElegir)
    : ZAbstractBrowser(parent), m_pLineEdit(new ZLineEdit), m_soloElegir(soloElegir)
{
    m_pLineEdit->setReadOnly(soloElegir);
    SetWidget(m_pLineEdit, soloElegir);
    connect(m_pLineEdit, &QLineEdit::textChanged, this, &ZLineEditBrowser::textChanged);
    connect(m_pLineEdit, &QLineEdit::textEdited, this, &ZLineEditBrowser::textEdited);
    connect(m_pLineEdit, &QLineEdit::editingFinished, this, &ZLineEditBrowser::editingFinished);
}

void ZLineEditBrowser::setText(const QString& texto) { m_pLineEdit->setText(texto); }

void ZLineEditBrowser::setReadOnly(bool readOnly)
{
    ZAbstractBrowser::setReadOnly(readOnly);
    // An editor made for choosing stays closed to typing, even after setReadOnly(false).
    m_pLineEdit->setReadOnly(readOnly || m_soloElegir);
}

void ZLineEditBrowser::PonTextoElegido(const QString& texto)
{
    // Slots may delete this browser, so yo is asked before each later signal; the setText calls
    // above can also end in such slots.
    const QPointer<ZLineEditBrowser> yo(this);
    m_pLineEdit->setText(texto);
    m_pLineEdit->setModified(true);
    emit m_pLineEdit->textEdited(texto);
    if (yo)
        emit m_pLineEdit->editingFinished();
    if (yo)
        emit textoElegido();
}
