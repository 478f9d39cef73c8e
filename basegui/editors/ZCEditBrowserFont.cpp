/*
 * Keeps a font beside its description in the line edit, and replaces both when the dialog returns
 * a different one.
 */
#include "basegui/editors/ZCEditBrowserFont.h"

#include "basegui/drawing/ZCIconos.h"
#include "basegui/editors/PideFuente.h"

ZCEditBrowserFont::ZCEditBrowserFont(QWidget* parent) : ZLineEditBrowser(parent, true)
{
    SetIcono(ZCIconos::Get(ZCIconos::Fuente));
    // Starts with the font of the widget; this setFont hides that of QWidget.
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
    QFont fuente = m_fuente;
    if (!PideFuente(fuente, this, tr("Elegir fuente")) || fuente == m_fuente)
        return;
    m_fuente = fuente;
    PonTextoElegido(fuente.toString());
    emit currentFontChanged(fuente);
}
