#pragma once

#include <QString>

class QWidget;
class ZCMapObjeto;

// What the widgets that hold forms do alike for scripts. A form goes by its reference "box/identifier", in which the
// box may have another name than its own.

/// A form that the form around the container makes and fills; null when it cannot.
QWidget* CreaFormularioEnContenedor(QWidget* contenedor, const QString& idRefFormulario);
/// Null when there is none of that name.
const ZCMapObjeto* GetFormularioDeRef(const QString& idRefFormulario);
/// Null for a page that is no form.
const ZCMapObjeto* GetFormularioDePagina(const QWidget* pagina);

/// Somebody has clicked on the title of a page: he goes on in it where he was, or at its first field.
void EntraEnPagina(QWidget* pagina);

/// The place of the page with that form; -1 for none.
template<class W>
int BuscaFormulario(const W* contenedor, const QString& idRefFormulario)
{
    const ZCMapObjeto* formulario = GetFormularioDeRef(idRefFormulario);
    for (int i = 0; formulario && i < contenedor->count(); ++i) {
        if (GetFormularioDePagina(contenedor->widget(i)) == formulario)
            return i;
    }
    return -1;
}
