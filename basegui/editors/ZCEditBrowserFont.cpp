#include "basegui/editors/ZCEditBrowserFont.h"

#include "basegui/drawing/ZCIconos.h"

#include <QFontDialog>

ZCEditBrowserFont::ZCEditBrowserFont(QWidget* pParent) : ZLineEditBrowser(pParent, true)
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
    bool bAceptado = false;
    const QFont fuente = QFontDialog::getFont(&bAceptado, m_fuente, this, tr("Elegir fuente"));
    if (!bAceptado || fuente == m_fuente)
        return;
    m_fuente = fuente;
    PonTextoElegido(fuente.toString());
    emit currentFontChanged(fuente);
}
