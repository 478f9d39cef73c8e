#include "basegui/drawing/ZCDrawer.h"

#include <QPaintDevice>
#include <QPainter>
#include <QtMath>

#include <zint.h>

#include <limits>
#include <memory>

namespace {
struct ZCSimbologia
{
    int codigoZint;
    int digitos; ///< with the check digit; 0 when the length is free
};

const ZCSimbologia g_simbologias[] = {
    /* Ean13 */ {BARCODE_EANX, 13},
    /* Ean8 */ {BARCODE_EANX, 8},
    /* Upc */ {BARCODE_UPCA, 12},
    /* Code39 */ {BARCODE_CODE39, 0},
    /* Code39Ext */ {BARCODE_EXCODE39, 0},
    /* Interleaved25 */ {BARCODE_C25INTER, 0},
    /* Codabar */ {BARCODE_CODABAR, 0},
    /* Code128 */ {BARCODE_CODE128, 0},
    /* Code11 */ {BARCODE_CODE11, 0},
};
static_assert(std::size(g_simbologias) == ZCDrawer::NumeroDeBarCodes);

struct ZCBorraSimbolo
{
    void operator()(zint_symbol* simbolo) const { ZBarcode_Delete(simbolo); }
};
using ZCSimbolo = std::unique_ptr<zint_symbol, ZCBorraSimbolo>;

/// The symbol as rectangles and texts, or null when the text does not fit the symbology.
ZCSimbolo Codifica(int barCode, const QString& contenido)
{
    if (barCode < 0 || barCode >= int(std::size(g_simbologias)) || contenido.isEmpty())
        return nullptr;
    const ZCSimbologia& simbologia = g_simbologias[barCode];
    QByteArray texto = contenido.toUtf8();
    if (simbologia.digitos > 0 && texto.size() != simbologia.digitos && texto.size() != simbologia.digitos - 1)
        return nullptr;
    // Codabar stands between two letters, which people leave out.
    if (barCode == ZCDrawer::Codabar && !(texto.at(0) >= 'A' && texto.at(0) <= 'D'))
        texto = 'A' + texto + 'A';

    ZCSimbolo simbolo(ZBarcode_Create());
    if (!simbolo)
        return nullptr;
    // Eight digits would otherwise be the beginning of a longer number.
    simbolo->symbology = barCode == ZCDrawer::Ean8 && texto.size() == 8 ? BARCODE_EANX_CHK : simbologia.codigoZint;
    simbolo->input_mode = UNICODE_MODE;
    simbolo->height = 50;
    const auto* octetos = reinterpret_cast<const unsigned char*>(texto.constData());
    if (ZBarcode_Encode(simbolo.get(), octetos, texto.size()) >= ZINT_ERROR ||
        ZBarcode_Buffer_Vector(simbolo.get(), 0) >= ZINT_ERROR)
        return nullptr;
    return simbolo;
}

/// Smallest step of the device in the painter's units.
qreal Punto(const QPainter* painter)
{
    const qreal escala = qAbs(painter->deviceTransform().m11());
    return escala > 0 ? 1 / escala : 1;
}
} // namespace

bool ZCDrawer::DrawBarCode(QPainter* painter, int barCode, int zoom, const QString& texto, const QRect& rect,
                           QRect* ocupado)
{
    const ZCSimbolo simbolo = Codifica(barCode, texto);
    if (!simbolo) {
        DrawText(painter, texto, rect, Qt::AlignCenter | Qt::TextWrapAnywhere, ocupado);
        return false;
    }

    const zint_vector* trazos = simbolo->vector;
    qreal modulo = std::numeric_limits<qreal>::max();
    for (const zint_vector_rect* p = trazos->rectangles; p; p = p->next)
        modulo = qMin<qreal>(modulo, p->width);

    // Width of the narrowest bar: what is asked for, what fits, and then whole dots.
    const qreal punto = Punto(painter);
    const qreal cabe = rect.width() / (trazos->width / modulo);
    const qreal usual = 0.33 / 25.4 * painter->device()->logicalDpiX();
    const qreal querido = zoom > 0 ? qMin(cabe, usual * zoom / 100) : cabe;
    const qreal barra = qMax(1.0, qFloor(querido / punto + 0.001) * 1.0) * punto;
    const qreal escala = barra / modulo;

    QFont fuente = painter->font();
    const qreal ancho = trazos->width * escala;
    // The digits of the numbered symbologies stand below their bars; other texts are as large as is legible.
    const bool bajoBarras = g_simbologias[barCode].digitos > 0;
    const qreal altoTexto =
        trazos->strings ? qMin(rect.height() * 0.18, qMax(barra * 9, bajoBarras ? 0 : ancho * 0.08)) : 0;
    // Bars are as high as the rectangle allows, and no higher than looks right.
    const qreal altoBarras = qMin(rect.height() - altoTexto, zoom > 0 ? ancho * 0.6 : qreal(rect.height()));
    const QPointF origen(qRound((rect.x() + (rect.width() - ancho) / 2) / punto) * punto,
                         qRound((rect.y() + (rect.height() - altoBarras - altoTexto) / 2) / punto) * punto);

    painter->save();
    painter->setClipRect(rect, Qt::IntersectClip);
    if (painter->backgroundMode() == Qt::OpaqueMode)
        painter->fillRect(rect, painter->background());
    painter->setBackgroundMode(Qt::TransparentMode);
    painter->setRenderHint(QPainter::Antialiasing, false);

    qreal altoNormal = std::numeric_limits<qreal>::max();
    for (const zint_vector_rect* p = trazos->rectangles; p; p = p->next)
        altoNormal = qMin<qreal>(altoNormal, p->height);
    for (const zint_vector_rect* p = trazos->rectangles; p; p = p->next) {
        // The guard bars of some symbologies reach into the text.
        const qreal alto = altoBarras + (p->height > altoNormal * 1.01 ? altoTexto * 0.45 : 0);
        painter->fillRect(QRectF(origen.x() + p->x * escala, origen.y(), p->width * escala, alto),
                          painter->pen().color());
    }

    if (altoTexto > 0) {
        fuente.setPixelSize(qMax(1, qFloor(altoTexto * 0.85)));
        painter->setFont(fuente);
        for (const zint_vector_string* p = trazos->strings; p; p = p->next) {
            const QString parte = QString::fromUtf8(reinterpret_cast<const char*>(p->text), p->length);
            const qreal largo = ancho * 2;
            const qreal xTexto = origen.x() + p->x * escala;
            const qreal inicio = p->halign == 1 ? xTexto : p->halign == 2 ? xTexto - largo : xTexto - largo / 2;
            const int alineacion = p->halign == 1 ? Qt::AlignLeft : p->halign == 2 ? Qt::AlignRight : Qt::AlignHCenter;
            painter->drawText(QRectF(inicio, origen.y() + altoBarras, largo, altoTexto), alineacion | Qt::AlignBottom,
                              parte);
        }
    }
    painter->restore();
    if (ocupado)
        *ocupado = QRectF(origen, QSizeF(ancho, altoBarras + altoTexto)).toAlignedRect() & rect;
    return true;
}
