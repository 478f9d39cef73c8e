#include "clientgui/forms/widgets/ContenedorFormularios.h"

#include "clientgui/forms/ZCPVControlFormulario.h"
#include "core/store/ZCMapEstibador.h"

QWidget* CreaFormularioEnContenedor(QWidget* contenedor, const QString& idRefFormulario)
{
    ZCIdentificadorRef id;
    const ZCMapObjeto* formulario = GetEstibador()->ConvertStringToIdRef(idRefFormulario, id)
                                        ? GetEstibador()->GetObjeto(moFormulario, id)
                                        : nullptr;
    for (QWidget* w = formulario ? contenedor->parentWidget() : nullptr; w; w = w->parentWidget()) {
        if (auto* fuera = qobject_cast<ZCPVControlFormulario*>(w))
            return fuera->CreaFormularioHijo(contenedor, formulario);
    }
    return nullptr;
}

QString GetIdRefFormulario(const QWidget* pagina)
{
    const auto* formulario = qobject_cast<const ZCPVControlFormulario*>(pagina);
    return formulario && formulario->GetFormulario() ? formulario->GetFormulario()->GetIdRefForJavaScript() : QString();
}
