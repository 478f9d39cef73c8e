/*
 * Turns stored bytes, or the item of a static table that a field names, into an image that can be
 * shown. Pictures are decoded with a size reported beside them, and where a size comes without a
 * picture, a drawn note takes its place. Items are found by their code, directly in a record or at
 * the end of a path of links.
 */
#include "clientgui/session/records/ImagenVisible.h"

#include "core/kinds/Comun.h"
#include "core/kinds/TablaEstatica.h"
#include "core/records/ZCCampoObjeto.h"
#include "core/records/ZCFichaEnlaces.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Imagenes.h"

#include <QCoreApplication>
#include <QPainter>

static QImage ONota(const QImage& imagen, const QSize& grande)
{
    if (grande.isEmpty() || !imagen.isNull())
        return imagen;
    QImage nota(240, 120, QImage::Format_RGB32);
    nota.fill(Qt::white);
    QPainter pintor(&nota);
    pintor.drawText(
        nota.rect().adjusted(8, 8, -8, -8), Qt::AlignCenter | Qt::TextWordWrap,
        QCoreApplication::translate("ImagenVisible", "Imagen demasiado grande para mostrarla: %1 × %2 puntos")
            .arg(grande.width())
            .arg(grande.height()));
    return nota;
}

QImage ImagenVisible(const ZCCampoObjeto& campo, int lado, bool* entera)
{
    QSize grande;
    const QImage imagen = ImagenComprimida(campo.GetContenido().GetBytes(), &grande, lado);
    // An empty field counts as whole; a picture does so when no size was reported with it.
    if (entera)
        *entera = campo.IsEmpty() || (grande.isEmpty() && !imagen.isNull());
    // Only shrinks: 400 × 200 with a side of 100 becomes 100 × 50, and a side of 0 leaves the size
    // alone.
    return lado && qMax(imagen.width(), imagen.height()) > lado
               ? imagen.scaled(lado, lado, Qt::KeepAspectRatio, Qt::SmoothTransformation)
               : ONota(imagen, grande);
}

QImage ImagenVisible(const QByteArray& fichero)
{
    QSize grande;
    const QImage imagen = ImagenDeBytes(fichero, &grande);
    return ONota(imagen, grande);
}

QVariant LeeItem(ZCFicha& ficha, int campo, bool nombre)
{
    QString codigo;
    ficha.GetCampo(campo, codigo);
    const ZCMapObjeto* tabla =
        GetEstibador()->GetObjeto(moTablaEstatica, ficha.GetRegistro()->GetDiseno().GetCampo(campo).tablaEstatica);
    const ZCIdentificadorPrimario item(codigo);
    // Without the table, a name is an empty string and an icon an invalid value.
    if (nombre)
        return tabla ? GetNombreItemTablaEstatica(tabla, item) : QString();
    const ZCImagen* imagen = tabla ? GetImagenItemTablaEstatica(tabla, item) : nullptr;
    return imagen ? imagen->GetImage() : QVariant();
}

const ZCImagen* ImagenDeItem(ZCFicha& origen, const QString& ruta)
{
    QStringList partes;
    PartirIDCampo(ruta, partes);
    // The path needs a field before the icon: "a.b" plus the icon's name leads to field `b` of the
    // record behind `a`.
    if (partes.size() < 2 || ZCIdentificadorPrimario(partes.last()) != GetIdentificadorCampoIconoTablaEstatica())
        return nullptr;
    int i = -1;
    auto* enlazada = qobject_cast<ZCFichaEnlaces*>(&origen);
    ZCFicha* ficha = enlazada ? enlazada->Sigue(ruta.left(ruta.lastIndexOf(QLatin1Char('.'))), i) : nullptr;
    const ZCDisenoTabla::Campo* campo = ficha ? ficha->GetRegistro()->GetDiseno().BuscaCampo(i) : nullptr;
    const ZCMapObjeto* tabla = campo && campo->enlace == cpEstatica
                                   ? GetEstibador()->GetObjeto(moTablaEstatica, campo->tablaEstatica)
                                   : nullptr;
    // The table is set only when record and field were found, so this one test covers all three.
    if (!tabla)
        return nullptr;
    QString item;
    ficha->GetCampo(i, item);
    return GetImagenItemTablaEstatica(tabla, ZCIdentificadorPrimario(item));
}
