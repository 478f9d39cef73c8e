#pragma once

#include <QString>

class QWidget;

// What the widgets that hold forms do alike for scripts. A form goes by its reference "box/identifier".

/// A form that the form around the container makes and fills; null when it cannot.
QWidget* CreaFormularioEnContenedor(QWidget* contenedor, const QString& idRefFormulario);
/// The reference of a page; empty when it is no form.
QString GetIdRefFormulario(const QWidget* pagina);

/// The place of the page with that form; -1 for none.
template<class W>
int BuscaFormulario(const W* contenedor, const QString& idRefFormulario)
{
    for (int i = 0; i < contenedor->count(); ++i) {
        if (!idRefFormulario.isEmpty() && GetIdRefFormulario(contenedor->widget(i)) == idRefFormulario)
            return i;
    }
    return -1;
}
