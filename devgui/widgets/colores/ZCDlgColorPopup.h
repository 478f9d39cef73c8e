#pragma once

#include "core/model/ZCColor.h"
#include "devgui/widgets/colores/ZCDlgPopup.h"

class QVBoxLayout;

/// Swatches at the mouse. It closes with the choice; the arrow keys only move the mark.
class ZCDlgColorPopup : public ZCDlgPopup
{
    Q_OBJECT
public:
    ZCDlgColorPopup(QWidget* padre, const ZCColor& color);

signals:
    void colorSelected(ZCColor clrSelected);

protected slots:
    void OnCambiaColor(QColor color);
    void OnOtrosColores();

private:
    void PonMuestras(QVBoxLayout* columna, QList<QColor>* colores, int columnas);

    ZCColor m_color;
    QList<QColor> m_tipicos;
    QList<QColor> m_personalizados;
};
