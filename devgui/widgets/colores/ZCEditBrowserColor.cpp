/*
 * Shows a colour as its name and a swatch, and lets a modal dialog replace it; a new choice passes
 * through SetColor before the signals go out.
 */
#include "devgui/widgets/colores/ZCEditBrowserColor.h"

#include "devgui/widgets/colores/ZCDlgColor.h"

#include <QPointer>

ZCEditBrowserColor::ZCEditBrowserColor(QWidget* padre, const QColor& color) : ZLineEditBrowser(padre, true)
{
    SetAlignBoton(Qt::AlignLeft);
    SetColor(ZCColor(color));
}

void ZCEditBrowserColor::SetColor(const ZCColor& color)
{
    m_color = color;
    setText(color.getColor().name());
    SetIcono(MuestraConBorde(color.getColor(), 14));
}

void ZCEditBrowserColor::onPressBrowser()
{
    const QPointer<ZCEditBrowserColor> yo(this);
    // The window's: a reset may free this cell while the dialog is open.
    const QPointer<ZCDlgColor> dialogo(new ZCDlgColor(window()));
    // A copy on the stack, since the dialog gets its address and may outlive this cell.
    const ZCGestorPaletas paletas = m_paletas;
    dialogo->setPaletas(&paletas);
    dialogo->seleccionaColor(m_color);
    PosicionaVentanaRespectoPadre(dialogo);
    ZCColor color = m_color;
    // The window owns the dialog and may have deleted it during exec().
    if (dialogo->exec() == QDialog::Accepted && dialogo)
        dialogo->getColorSelected(color);
    delete dialogo;
    if (!yo)
        return;
    if (color != m_color) {
        SetColor(color);
        emit m_pLineEdit->editingFinished();
    }
    // A slot of editingFinished may have freed this cell.
    if (yo)
        emit colorSelected(m_color);
}

#include "moc_ZCEditBrowserColor.cpp"
