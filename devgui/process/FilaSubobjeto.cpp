/*
 * Small helpers that turn an icon path, a formula, a pair of numbers or a reference into what a
 * cell shows.
 */
#include "devgui/process/FilaSubobjeto.h"

#include "core/model/ZCFormula.h"
#include "core/model/ZCMapObjeto.h"
#include "devgui/process/ZCOrdenFisicoControlesModel.h"
#include "devgui/widgets/ZCGestorRecursos.h"

QVariant IconoDeParte(const std::function<void(QString&)>& pon)
{
    QString ruta;
    pon(ruta);
    return GetGestorRecursos()->GetIconoDeRuta(ruta);
}

QString ContenidoONombre(const ZCMapObjeto* objeto, const ZCFormula& contenido)
{
    // Decided on the formula's raw text, before the names of boxes are put in.
    if (contenido.GetTexto().isEmpty())
        return objeto->GetNombre();
    QString texto;
    ZCFormula::CambiaIdCajaPorNombreCaja(contenido.GetTexto(), texto);
    return texto;
}

QString Pareja(int a, int b) { return QLatin1Char(' ') + ZCOrdenFisicoControlesModel::tr("(%1, %2)").arg(a).arg(b); }

QVariant TextoRef(const ZCIdentificadorRef& ref)
{
    // An invalid QVariant leaves the cell empty instead of showing the text of an empty reference.
    return ref.IsEmpty() ? QVariant() : QVariant(ref.ObtenerIDLegible());
}
