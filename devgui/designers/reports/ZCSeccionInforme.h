#pragma once

#include "devgui/designers/canvas/ZCContenedorControles.h"

/// A section of a report as it is drawn: always white, and 96 dots to the inch. While a handle moves, the splitter
/// stretches all sections several times; so it writes its size only when it is told to.
class ZCSeccionInforme : public ZCContenedorControles
{
    Q_OBJECT
public:
    static constexpr int DPI = 96;

    explicit ZCSeccionInforme(QWidget* padre);

    void SetMapObjetoContenedor(ZCMapObjeto*) override;
    ZCCtrlBase* CreaControl(ZCMapObjeto* control, QWidget* padre) override;
    ZCMapObjeto* NewMapControl(int tipo, int subtipo, const QRect* rect) override;

    /// The size of the section, in pixels.
    QSize GetSizeSeccion() const;
    /// The section becomes as large as the canvas, but never smaller than its controls need. A side that has not
    /// changed stays as it is.
    void EscribeSize();

protected:
    void resizeEvent(QResizeEvent*) override;
};
