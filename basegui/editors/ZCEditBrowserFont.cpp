#include "basegui/editors/ZCEditBrowserFont.h"

#include "basegui/drawing/ZCIconos.h"

#include <QFontDialog>

ZCEditBrowserFont::ZCEditBrowserFont(QWidget* parent) : ZLineEditBrowser(parent, true)
{
    SetIcono(ZCIconos::Get(ZCIconos::Fuente));
    setFont(font());
}

void ZCEditBrowserFont::setFont(const QFont& fuente)
{
    m_fuente = fuente;
    m_pLineEdit->setText(fuente.toString());
    m_pLineEdit->setCursorPosition(0);
}

void ZCEditBrowserFont::onPressBrowser()
{
    bool aceptado = false;
    const QFont fuente = QFontDialog::getFont(&aceptado, m_fuente, this, tr("Elegir fuente"));
    if (!aceptado || fuente == m_fuente)
        return;
    m_fuente = fuente;
    PonTextoElegido(fuente.toString());
    emit currentFontChanged(fuente);
}
