/*
 * Holds one edit of a picture and can apply it backwards and forwards. The kind chosen on
 * construction decides what is kept: the whole picture, the piece touched, or just the opposite
 * operation; a fill may keep its runs and one colour instead. Applying a record exchanges what it
 * keeps with what the canvas shows, so the next call leads back again. Records must therefore be
 * applied in stack order, on the picture they were made for.
 */
#include "devgui/image/ZCImageEditorOperacion.h"

#include "devgui/image/ZCImageEditorCanvas.h"
#include "devgui/widgets/ZCGestorRecursos.h"

#include <QCoreApplication>

#include <algorithm>
#include <cstring>

// Indexed by EOperacionImagen, so the rows must follow the order of that enumeration, one for each
// value before opNumeroDeOperaciones.
static const struct
{
    const char* descripcion;
    const char* icono;
} operacionesDeImagen[] = {
    {QT_TRANSLATE_NOOP("QObject", "ninguna"), ""},
    {QT_TRANSLATE_NOOP("QObject", "lapiz"), "ti_lapiz"},
    {QT_TRANSLATE_NOOP("QObject", "pincel"), "ti_pincel"},
    {QT_TRANSLATE_NOOP("QObject", "rellenar con color"), "ti_vaso"},
    {QT_TRANSLATE_NOOP("QObject", "goma de borrar"), "ti_goma"},
    {QT_TRANSLATE_NOOP("QObject", "rectangulo"), "ti_rect"},
    {QT_TRANSLATE_NOOP("QObject", "importar imagen"), "tg_abrir"},
    {QT_TRANSLATE_NOOP("QObject", "cambiar formato"), ""},
    {QT_TRANSLATE_NOOP("QObject", "cambiar propiedades"), "tg_propiedades"},
    {QT_TRANSLATE_NOOP("QObject", "espejo horizontal"), "ti_mirrorh"},
    {QT_TRANSLATE_NOOP("QObject", "espejo vertical"), "ti_mirrorv"},
    {QT_TRANSLATE_NOOP("QObject", "girar 90 grados a la izquierda"), "ti_girarleft"},
    {QT_TRANSLATE_NOOP("QObject", "girar 90 grados a la derecha"), "ti_girarright"},
    {QT_TRANSLATE_NOOP("QObject", "pegar imagen"), "tg_pegar"},
    {QT_TRANSLATE_NOOP("QObject", "cortar imagen"), "tg_cortar"},
};

QString ZCImageEditorOperacion::GetDescripcionOperacion() const
{
    // The context must be the one given to QT_TRANSLATE_NOOP above, or no translation is found and
    // the source text is shown.
    return QCoreApplication::translate("QObject", operacionesDeImagen[m_operacion].descripcion);
}

QString ZCImageEditorOperacion::GetIconoOperacion() const
{
    return GetGestorRecursos()->GetPathResource(QLatin1String(operacionesDeImagen[m_operacion].icono), 0);
}

ZCImageEditorOperacion::ETipoInfoDeshacer ZCImageEditorOperacion::CalculaTipoInfoDeshacer(EOperacionImagen operacion,
                                                                                          const QRect& trozo)
{
    // These ranges rest on the order of the enumeration: the drawing tools from opLapiz to
    // opRectangulo, then the mirrors and turns, must stay together. A pencil dot of 1 x 1 gives
    // infoPixel, one of 3 x 3 infoTrozo; both are kept and applied alike.
    if (operacion >= opLapiz && operacion <= opRectangulo)
        return trozo.size() == QSize(1, 1) ? infoPixel : infoTrozo;
    if (operacion >= opEspejoHorizontal && operacion <= opGirarDerecha)
        return infoInversa;
    return operacion > opNinguna && operacion < opNumeroDeOperaciones ? infoImagen : infoNinguna;
}

static ZCImageEditorOperacion::EOperacionImagen InversaDe(ZCImageEditorOperacion::EOperacionImagen operacion)
{
    using Op = ZCImageEditorOperacion;
    switch (operacion) {
    case Op::opGirarIzquierda: return Op::opGirarDerecha;
    case Op::opGirarDerecha: return Op::opGirarIzquierda;
    // A mirror undoes itself. For the other operations the value is not used, as their kind is not
    // infoInversa.
    default: return operacion;
    }
}

ZCImageEditorOperacion::ZCImageEditorOperacion(const ZCImageEditorCanvas& lienzo, EOperacionImagen operacion,
                                               const QImage& antes, const QRect& trozo, bool entera)
    : m_operacion(operacion), m_tipo(entera ? infoImagen : CalculaTipoInfoDeshacer(operacion, trozo)),
      m_inversa(InversaDe(operacion))
{
    // Needs m_tipo, which decides what is kept, and so runs after the initializers.
    Guarda(lienzo, antes, trozo);
}

ZCImageEditorOperacion::ZCImageEditorOperacion(EOperacionImagen operacion, Relleno relleno)
    : m_operacion(operacion), m_tipo(infoTrozo), m_relleno(std::move(relleno))
{
}

QRect ZCImageEditorOperacion::Relleno::GetRect() const
{
    QRect rect;
    // Each run is a rectangle one pixel high: 4 pixels from (2, 5) and 2 from (3, 6) give 4 x 2 at
    // (2, 5). Without runs the result is a null rectangle.
    for (const Tramo& tramo : tramos)
        rect |= QRect(tramo.x, tramo.y, tramo.ancho, 1);
    return rect;
}

qint64 ZCImageEditorOperacion::GetBytes() const
{
    return m_imagen.GetImage().sizeInBytes() + m_trozo.sizeInBytes() + m_relleno.GetBytes();
}

void ZCImageEditorOperacion::Guarda(const ZCImageEditorCanvas& lienzo, const QImage& de, const QRect& trozo)
{
    if (m_tipo == infoImagen) {
        m_imagen = *lienzo.GetImagen();
        // Shared pixels would all be copied at the next dot.
        m_imagen.GetImage().detach();
    } else if (m_tipo == infoTrozo || m_tipo == infoPixel) {
        // Strokes near an edge reach outside: -2 to 2 becomes 0 to 2. The place is kept after
        // clipping, so that the piece goes back where it was cut.
        const QRect dentro = trozo & de.rect();
        m_donde = dentro.topLeft();
        // QImage::copy takes a null rectangle for the whole picture, hence the test for a stroke
        // that missed it.
        m_trozo = dentro.isEmpty() ? QImage() : de.copy(dentro);
    }
}

/// Line by line, so that no pixel changes on the way. Both have four bytes a pixel.
static void PonTrozo(QImage& imagen, const QImage& trozo, const QPoint& donde)
{
    // A piece that does not fit, or has another format, is left out whole, as memcpy would write
    // beyond the lines or mix up the pixels.
    if (trozo.isNull() || trozo.format() != imagen.format() || !imagen.rect().contains(QRect(donde, trozo.size())))
        return;
    for (int y = 0; y < trozo.height(); ++y)
        std::memcpy(imagen.scanLine(donde.y() + y) + 4 * donde.x(), trozo.constScanLine(y),
                    std::size_t(4 * trozo.width()));
}

/// Gives the runs their colour back, and keeps the one that they had.
static void PonRelleno(QImage& imagen, ZCImageEditorOperacion::Relleno& relleno)
{
    // Read before the loop, which overwrites relleno.color with what it finds. After red was
    // poured over white, undoing writes white and keeps red, and redoing does the reverse.
    const QRgb color = relleno.color;
    for (const auto& tramo : relleno.tramos) {
        if (!imagen.rect().contains(QRect(tramo.x, tramo.y, tramo.ancho, 1)))
            continue;
        QRgb* desde = reinterpret_cast<QRgb*>(imagen.scanLine(tramo.y)) + tramo.x;
        relleno.color = *desde;
        std::fill_n(desde, tramo.ancho, color);
    }
}

void ZCImageEditorOperacion::AplicaOperacion(ZCImageEditorCanvas& lienzo)
{
    switch (m_tipo) {
    case infoNinguna: break;
    case infoImagen: {
        // A copy, since Guarda puts the present picture of the canvas into m_imagen. It needs no
        // piece for this kind.
        const ZCImagen anterior = m_imagen;
        Guarda(lienzo, {}, {});
        lienzo.PonImagen(anterior);
        break;
    }
    case infoTrozo:
    case infoPixel: {
        if (!m_relleno.tramos.empty()) {
            PonRelleno(lienzo.GetParaPintar(), m_relleno);
            break;
        }
        // Piece and place are set aside because Guarda replaces both. It must run before PonTrozo,
        // while the canvas still has the pixels that the next call will need.
        const QImage trozo = m_trozo;
        const QPoint donde = m_donde;
        QImage& imagen = lienzo.GetParaPintar();
        Guarda(lienzo, imagen, QRect(donde, trozo.size()));
        PonTrozo(imagen, trozo, donde);
        break;
    }
    case infoInversa:
        switch (m_inversa) {
        case opEspejoHorizontal: lienzo.mirrorHorizontal(false); break;
        case opEspejoVertical: lienzo.mirrorVertical(false); break;
        case opGirarIzquierda: lienzo.rotar(-90, false); break;
        case opGirarDerecha: lienzo.rotar(90, false); break;
        default: break;
        }
        // A recorded turn to the left is undone with 90; the value then becomes the left turn, and
        // redoing uses -90.
        m_inversa = InversaDe(m_inversa);
        break;
    }
}
