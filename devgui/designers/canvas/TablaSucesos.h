#pragma once

#include <QEvent>
#include <QMouseEvent>
#include <QWidget>

/// An event of mouse or keyboard as the tables of events read it.
struct Suceso
{
    Suceso(QEvent*, QWidget* quien);

    QEvent* evento;
    QPoint pantalla; ///< where the mouse is on the screen
    QPoint punto;    ///< and in the widget that decides
    bool izquierdo = false;
    bool pulsado = false; ///< the left button is down now
    Qt::KeyboardModifiers modificadores;
    int tecla = 0;
    bool repetida = false;

    bool ConMayusControl() const { return modificadores & (Qt::ShiftModifier | Qt::ControlModifier); }
    bool ConControlAlt() const { return modificadores & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier); }
    /// An arrow key, alone or with Shift or Control; then it has a direction.
    bool EsFlecha() const;
    Qt::Orientation GetOrientacion() const;
    int GetSentido() const { return tecla == Qt::Key_Right || tecla == Qt::Key_Down ? 1 : -1; }
    /// Whether the mouse is still where it was pressed, but for what a hand slips in a click.
    bool EsClic(const QPoint& pulsado) const;
    QMouseEvent* GetRaton() const { return static_cast<QMouseEvent*>(evento); }
};

/// A line of a table of events. The first whose type and condition fit is carried out, and says whether the event ends
/// there.
template<class Quien>
struct FilaSuceso
{
    QEvent::Type tipo;
    bool (*si)(const Quien&, const Suceso&); ///< null: always
    void (*hace)(Quien&, const Suceso&);     ///< null: nothing
    bool consumido;
};

/// What no line names goes on.
template<class Quien, int n>
bool Atiende(const FilaSuceso<Quien> (&tabla)[n], Quien& quien, const Suceso& suceso)
{
    for (const FilaSuceso<Quien>& fila : tabla)
        if (fila.tipo == suceso.evento->type() && (!fila.si || fila.si(quien, suceso))) {
            if (fila.hace)
                fila.hace(quien, suceso);
            return fila.consumido;
        }
    return false;
}
