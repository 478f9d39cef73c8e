#pragma once

#include <QColor>
#include <QIcon>

class QPainter;

/// The line icons of the library's own buttons. They are drawn when they are needed, in the text colour of the palette,
/// and so are sharp at every resolution and legible on dark desktops.
namespace ZCIconos {
enum EIcono {
    Examinar,
    Abajo,
    Arriba,
    Izquierda,
    Derecha,
    DobleIzquierda,
    DobleDerecha,
    Primero,
    Ultimo,
    Mas,
    Menos,
    Calendario,
    Carpeta,
    Fichero,
    Texto,
    Fuente,
    Lista,
    Estilos,
    Paleta,
    Negrita,
    Cursiva,
    Subrayado,
    Tachado,
    AlinearIzquierda,
    AlinearCentro,
    AlinearDerecha,
    Justificar,
    Vinetas,
    Numeracion,
    SangriaMas,
    SangriaMenos,
    Informacion,
    Imagen,
    Imprimir,
    PaginaUnica,
    Lapiz,
    Cubo,
    Cerrar,
    Separar,         ///< a panel from its window
    CajaInformacion, ///< the signs of message boxes
    CajaPregunta,
    CajaAviso,
    CajaError,
    NumIconos
};

/// Without a colour the icon follows the palette.
QIcon Get(EIcono icono, const QColor& color = QColor());
void Dibuja(QPainter* painter, const QRectF& rect, EIcono icono, const QColor& color);
} // namespace ZCIconos
