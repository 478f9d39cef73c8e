#pragma once

#include <QRect>
#include <QVector>

class QPainter;
class ZCMapObjeto;

/// The blue marks that tell which layout a form or a control has.
class ZCLayoutDrawer
{
public:
    virtual ~ZCLayoutDrawer() = default;

    /// Over the whole device of the painter. The last row and column end at its edge and have no line.
    void Draw(QPainter*, const ZCMapObjeto* objeto, QVector<int>* filas, QVector<int>* columnas);
    /// An arrow to the right, or down.
    void DibujaFlecha(QPainter*, const QRect&, bool horizontal);
};
