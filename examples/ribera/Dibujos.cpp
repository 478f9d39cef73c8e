/*
 * Turns short SVG fragments into the images of the solution. Pinta does the drawing for the rest:
 * it wraps a fragment in a square SVG document and renders it at the size asked for. PonDibujos
 * stores the icons and the logo in a box, and PintaArticulo colours the drawing of an article and
 * lays it on a light ground like a photo. Fragments are written in the units of their own square,
 * 24 for icons and 100 for articles, and whoever calls Pinta must pass the matching side.
 */
#include "examples/ribera/Dibujos.h"

#include "examples/ribera/Piezas.h"

#include "core/kinds/Dibujo.h"
#include "core/model/ZCImagen.h"

#include <QPainter>
#include <QSvgRenderer>

static QImage Pinta(const QString& figura, int lado, int tamano)
{
    // The side replaces both %1 first and the figure goes in last, so nothing inside the figure is
    // taken for a place to fill.
    const QString svg = QStringLiteral("<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 %1 %1\">%2</svg>")
                            .arg(lado)
                            .arg(figura);
    QImage imagen(tamano, tamano, QImage::Format_ARGB32_Premultiplied);
    // A new QImage holds whatever was in memory, and the figure does not cover its corners.
    imagen.fill(Qt::transparent);
    QPainter pintor(&imagen);
    // Without a target rectangle the drawing fills the whole image. A fragment that is not
    // well-formed XML raises no error here: the renderer does not load it and the image stays
    // transparent.
    QSvgRenderer(svg.toUtf8()).render(&pintor);
    // The painter has to let go of the image before its pixels are read for the conversion.
    pintor.end();
    return imagen.convertToFormat(QImage::Format_ARGB32);
}

// Icons stand in a square of 24.
static const struct
{
    // The first row must remain the logo, because PonDibujos takes iconos[0] by position for
    // printing and for the icons of the box.
    const char* id;
    const char* nombre;
    const char* figura;
} iconos[] = {
    {"LOGO", "Logotipo",
     "<circle cx='12' cy='12' r='11' fill='#6b3f22'/><ellipse cx='12' cy='12' rx='5.2' ry='7.6' fill='#f3e3cf' "
     "transform='rotate(30 12 12)'/><path d='M15.6 5.6C11 9 13.4 14.6 8.4 18.4' fill='none' stroke='#6b3f22' "
     "stroke-width='1.6'/>"},
    {"CLIENTE", "Clientes",
     "<circle cx='12' cy='8' r='4.4' fill='#2f78c8'/><path d='M3.5 21.5c0-5 3.8-8 8.5-8s8.5 3 8.5 8z' "
     "fill='#2f78c8'/>"},
    {"ARTICULO", "Artículos",
     "<path d='M6.5 3h11l1.5 3v13.5a1.5 1.5 0 0 1-1.5 1.5h-11A1.5 1.5 0 0 1 5 19.5V6z' fill='#8a5a34'/><path d='M5 "
     "6h14' "
     "stroke='#5c3a20' stroke-width='1.4'/><ellipse cx='12' cy='13.5' rx='3' ry='4.2' fill='#f3e3cf'/>"},
    {"FACTURA", "Facturas",
     "<path d='M5 2.5h10l4 4v15H5z' fill='#fff' stroke='#35964a' stroke-width='1.6'/><path d='M8 9h8M8 12.5h8M8 16h5' "
     "stroke='#35964a' stroke-width='1.6'/>"},
    {"FACTURA_NUEVA", "Nueva factura",
     "<path d='M3.5 2.5h10l4 4v6h-4v4h-4v5h-6z' fill='#fff' stroke='#35964a' stroke-width='1.6'/><path d='M6.5 9h7M6.5 "
     "12.5h5' stroke='#35964a' stroke-width='1.6'/><path d='M17 13.5v8M13 17.5h8' stroke='#35964a' "
     "stroke-width='3'/>"},
    {"EMITIR", "Emitir facturas",
     "<path d='M4 2.5h9l4 4v8H4z' fill='#fff' stroke='#35964a' stroke-width='1.6'/><path d='M7 8.5h6M7 11.5h4' "
     "stroke='#35964a' stroke-width='1.6'/><path d='M10 18.5h10M16.5 15l3.5 3.5-3.5 3.5' fill='none' "
     "stroke='#dd7416' stroke-width='2.2'/>"},
    {"COBRO", "Cobros",
     "<circle cx='12' cy='12' r='9.5' fill='#d99a0b'/><path d='M16 8.2a5 5 0 1 0 0 7.6M6.5 10.8h6M6.5 13.4h6' "
     "fill='none' stroke='#fff' stroke-width='1.8'/>"},
    {"ALMACEN", "Almacén",
     "<path d='M2.5 9.5L12 3l9.5 6.5V21h-19z' fill='#74808f'/><path d='M7 12h10v9H7z' fill='#e9edf2'/><path d='M7 "
     "15h10M7 18h10' stroke='#74808f' stroke-width='1.3'/>"},
    {"AVISO", "Avisos",
     "<path d='M12 2.5L22.5 21h-21z' fill='#dd7416'/><path d='M12 9v6' stroke='#fff' stroke-width='2.2'/><circle "
     "cx='12' cy='17.8' r='1.3' fill='#fff'/>"},
    {"INFORME", "Informes",
     "<path d='M3 21.5h18' stroke='#74808f' stroke-width='1.8'/><path d='M5 12h3.5v8H5zM10.2 7h3.5v13h-3.5zM15.5 "
     "3.5H19V20h-3.5z' fill='#8c58c6'/>"},
    {"BUSCAR", "Buscar",
     "<circle cx='10' cy='10' r='6.5' fill='#eaf2fb' stroke='#2f78c8' stroke-width='2.2'/><path d='M15 15l6 6' "
     "stroke='#2f78c8' stroke-width='3'/>"},
};

// Makes a drawing object in the box for every row of iconos, under the id of that row, and a
// second, larger logo. Reports find a drawing by this id, as Seccion::Dibujo does, so renaming one
// means changing those who ask for it.
void PonDibujos(ZCMapCaja* caja)
{
    for (const auto& icono : iconos)
        Nuevo(caja, moDibujo, icono.id, icono.nombre)
            ->SetDataPropiedad(Dibujo_Imagen, ZCImagen(Pinta(QString::fromUtf8(icono.figura), 24, 64)));
    // The same logo for paper, where it has 600 dots.
    Nuevo(caja, moDibujo, "LOGO_IMPRESO", "Logotipo para imprimir")
        ->SetDataPropiedad(Dibujo_Imagen, ZCImagen(Pinta(QString::fromUtf8(iconos[0].figura), 24, 600)));
    // Painted once for each size instead of shrinking one image, which keeps the edges sharp at 32
    // pixels too.
    caja->SetMainIco(32, ZCImagen(Pinta(QString::fromUtf8(iconos[0].figura), 24, 32)));
    caja->SetMainIco(64, ZCImagen(Pinta(QString::fromUtf8(iconos[0].figura), 24, 64)));
}

// Articles stand in a square of 100. %1 is their colour, %2 a darker and %3 a lighter tone of it.
static const char* const envases[] = {
    "<path d='M27 14h46l5 10v58a5 5 0 0 1-5 5H27a5 5 0 0 1-5-5V24z' fill='%1'/><path d='M27 14h46l5 10H22z' fill='%2'/>"
    "<circle cx='50' cy='56' r='17' fill='%3'/><ellipse cx='50' cy='56' rx='7' ry='11' fill='%2' transform='rotate(28 "
    "50 "
    "56)'/><path d='M55 47c-7 5-3 12-10 18' fill='none' stroke='%3' stroke-width='2'/>",

    "<path d='M26 26h48v56a48 8 0 0 1-48 0z' fill='%1'/><ellipse cx='50' cy='26' rx='24' ry='7' fill='%2'/><ellipse "
    "cx='50' "
    "cy='23' rx='20' ry='5' fill='%3'/><path d='M34 42h32v28H34z' fill='%3'/><path d='M50 66c-12-8-8-18 0-21 8 3 12 13 "
    "0 "
    "21zM50 66V50' fill='%1' stroke='%2' stroke-width='1.5'/>",

    "<path d='M34 48h32l7 36H27z' fill='%1'/><path d='M31 46l6-24h26l6 24z' fill='%3' stroke='%2' "
    "stroke-width='2'/><path "
    "d='M66 26l14 4-6 26-5-1' fill='none' stroke='%2' stroke-width='5'/><circle cx='50' cy='18' r='4' fill='%2'/><path "
    "d='M29 46h42' stroke='%2' stroke-width='4'/>",

    "<path d='M30 48h40v34H30z' fill='%1'/><path d='M24 82h52v6H24z' fill='%2'/><path d='M32 46a18 16 0 0 1 36 0z' "
    "fill='%3' stroke='%2' stroke-width='2'/><path d='M50 30V18h22' fill='none' stroke='%2' stroke-width='4'/><circle "
    "cx='74' cy='18' r='5' fill='%1'/><path d='M40 60h20v12H40z' fill='%3'/><circle cx='50' cy='66' r='2.5' "
    "fill='%2'/>",

    "<path d='M24 40h44v18a22 22 0 0 1-44 0z' fill='%1'/><path d='M68 45h6a8 8 0 0 1 0 17h-8' fill='none' stroke='%1' "
    "stroke-width='5'/><ellipse cx='46' cy='40' rx='22' ry='5' fill='%2'/><ellipse cx='46' cy='86' rx='30' ry='4' "
    "fill='%3'/><path d='M38 30c-4-6 4-8 0-14M52 30c-4-6 4-8 0-14' fill='none' stroke='%3' stroke-width='3'/>",

    "<path d='M26 16h44a5 5 0 0 1 5 5v62H31a5 5 0 0 1-5-5z' fill='%1'/><path d='M26 78a5 5 0 0 1 5-5h44v10H31a5 5 0 0 "
    "1-5-5z' "
    "fill='%3'/><path d='M36 30h28M36 38h18' stroke='%3' stroke-width='4'/><ellipse cx='51' cy='57' rx='6' ry='9' "
    "fill='%2'/>",
};

// Takes the drawing by the number of the enumerator, so envases must keep the order of Envase:
// packet, tin, coffee maker, grinder, cup, book. A new enumerator needs its drawing at the same
// place, or the index runs past the end of the array.
QImage PintaArticulo(Envase envase, const QColor& color)
{
    // One call with three arguments fills the places together. darker(150) divides the brightness
    // by 1.5 and lighter(165) multiplies it by 1.65: from 150 they give 100 and about 247. Black
    // has no brightness to multiply, so its lighter tone is black as well.
    const QString figura = QString::fromLatin1(envases[int(envase)])
                               .arg(color.name(), color.darker(150).name(), color.lighter(165).name());
    // 100 units on 240 pixels, a factor of 2.4.
    const QImage articulo = Pinta(figura, 100, 240);
    // This format has no transparency, so the ground must be filled before the article is drawn
    // over it; it shows wherever the drawing leaves a gap.
    QImage foto(articulo.size(), QImage::Format_RGB32);
    foto.fill(QColor(250, 248, 244));
    // The painter is a temporary and ends with this statement, so the photo is finished when it is
    // returned.
    QPainter(&foto).drawImage(0, 0, articulo);
    return foto;
}
