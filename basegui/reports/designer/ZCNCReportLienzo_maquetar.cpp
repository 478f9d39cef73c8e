/*
 * Works out new rectangles for the selected items and hands old and new ones together to
 * PonLugares, so that one command is one change. The items are gathered from the bands, sorted
 * along the axis of the command and walked once, with siguiente carrying the place for the next
 * one. Aligning and equal sizes copy from the leader, while distributing and centring start from
 * the bounds of all the items taken.
 */
#include "basegui/reports/designer/ZCNCReportLienzo.h"

#include <algorithm>

// Selected items in line with each other.

void ZCNCReportLienzo::Maqueta(EMaqueta como, const QString& titulo)
{
    // What stands in another band has nothing above or below it here.
    const bool vertical = como == AlineaArriba || como == AlineaAbajo || como == RepartoVertical ||
                          como == AdjuntarVertical || como == CentrarVertical;
    const bool enFila = vertical || como == AdjuntarHorizontal;
    QVector<Lugar> lugares;
    QRectF lider, todos;
    QSizeF campo;
    for (const Banda& banda : qAsConst(m_bandas)) {
        // A path is a list of child indexes, so a band whose path begins the leader's path holds
        // the leader or is the leader.
        const bool delLider = m_documento->GetLider().mid(0, banda.banda.camino.size()) == banda.banda.camino;
        for (const Item& item : banda.items) {
            if (!EstaSeleccionado(item.camino) || (enFila && !delLider))
                continue;
            const QRectF& lugar = item.def->lugar;
            lugares.append({item.camino, lugar, lugar});
            todos |= lugar;
            if (item.camino == m_documento->GetLider())
                lider = lugar;
        }
        if (delLider)
            campo = banda.lugar.size();
    }
    if (lugares.isEmpty())
        return;
    std::stable_sort(lugares.begin(), lugares.end(), [vertical](const Lugar& a, const Lugar& b) {
        return vertical ? a.antes.y() < b.antes.y() : a.antes.x() < b.antes.x();
    });

    // Between the first and the last one, the same room everywhere.
    double ocupado = 0;
    for (const Lugar& lugar : qAsConst(lugares))
        ocupado += vertical ? lugar.antes.height() : lugar.antes.width();
    const QRectF& ultimo = lugares.last().antes;
    // The first and the last stay put and the room is shared between them. Widths of 10 at 0, 15
    // and 50 give largo 60, ocupado 30 and hueco 15, so the lefts become 0, 25 and 50.
    const double largo = vertical ? ultimo.bottom() - todos.top() : ultimo.right() - todos.left();
    const double hueco = (largo - ocupado) / qMax(1, lugares.size() - 1);
    // One item alone fills its own length, so its hueco is 0 and it stays as it is.
    if ((como == RepartoHorizontal || como == RepartoVertical) && hueco <= 0)
        return;

    QPointF siguiente = como == AdjuntarHorizontal ? QPointF(todos.left(), lider.top())
                        : como == AdjuntarVertical ? QPointF(lider.left(), todos.top())
                                                   : todos.topLeft();
    for (Lugar& lugar : lugares) {
        QRectF& r = lugar.despues;
        switch (como) {
        case AlineaIzquierda: r.moveLeft(lider.left()); break;
        case AlineaDerecha: r.moveRight(lider.right()); break;
        case AlineaArriba: r.moveTop(lider.top()); break;
        case AlineaAbajo: r.moveBottom(lider.bottom()); break;
        case RepartoHorizontal: r.moveLeft(siguiente.x()); break;
        case RepartoVertical: r.moveTop(siguiente.y()); break;
        case AdjuntarHorizontal:
        case AdjuntarVertical: r.moveTopLeft(siguiente); break;
        // All get the same shift, so the group is centred as a whole: in a width of 190, bounds
        // from 20 to 70 move by 50 and begin at 70.
        case CentrarHorizontal: r.translate((campo.width() - todos.width()) / 2 - todos.left(), 0); break;
        case CentrarVertical: r.translate(0, (campo.height() - todos.height()) / 2 - todos.top()); break;
        case MismoAncho: r.setWidth(lider.width()); break;
        case MismoAlto: r.setHeight(lider.height()); break;
        case MismoTamano: r.setSize(lider.size()); break;
        }
        const double salto = como == RepartoHorizontal || como == RepartoVertical ? hueco : 0;
        if (vertical)
            siguiente.setY(r.bottom() + salto);
        else
            siguiente.setX(r.right() + salto);
        // The old left is always allowed, so an item that already sticks out is not pulled in, but
        // neither can it go further out.
        r.moveLeft(qMax(0.0, qMin(r.left(), qMax(lugar.antes.left(), campo.width() - r.width()))));
        if (enFila)
            r.moveTop(qMax(0.0, qMin(r.top(), qMax(lugar.antes.top(), campo.height() - r.height()))));
    }
    PonLugares(titulo, lugares);
}
