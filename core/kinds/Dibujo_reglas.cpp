#include "core/kinds/Dibujo.h"

#include "core/store/ZCMapEstibador.h"

#include <QIcon>

void GetIconoDibujo(const ZCMapObjeto* dibujo, QIcon& icono)
{
    icono = QIcon(QPixmap::fromImage(GetImagenDibujo(dibujo)->GetImage()));
}

const ZCImagen* GetImagenDibujo(const ZCIdentificadorRef& ref)
{
    const ZCMapObjeto* dibujo = GetEstibador()->GetObjeto(moDibujo, ref);
    return dibujo ? GetImagenDibujo(dibujo) : nullptr;
}

void GetIconoDibujo(const ZCIdentificadorRef& ref, QIcon& icono)
{
    if (const ZCMapObjeto* dibujo = GetEstibador()->GetObjeto(moDibujo, ref))
        GetIconoDibujo(dibujo, icono);
}

QSize GetSizeDibujo(const ZCIdentificadorRef& ref)
{
    const ZCImagen* imagen = GetImagenDibujo(ref);
    return imagen && !imagen->isNull() ? imagen->GetImage().size() : QSize(32, 32);
}
