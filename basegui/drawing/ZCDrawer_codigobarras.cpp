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
    int nZint;
    int digitos; ///< with the check digit; 0 when the length is free
};

const ZCSimbologia g_aSimbologias[] = {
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

struct ZCBorraSimbolo
{
    void operator()(zint_symbol* simbolo) const { ZBarcode_Delete(simbolo); }
};
using ZCSimbolo = std::unique_ptr<zint_symbol, ZCBorraSimbolo>;

/// The symbol as rectangles and texts, or null when the text does not fit the symbology.
ZCSimbolo Codifica(int barCode, const QString& szTexto)
{
    if (barCode < 0 || barCode >= int(std::size(g_aSimbologias)) || szTexto.isEmpty())
        return nullptr;
    const ZCSimbologia& simbologia = g_aSimbologias[barCode];
    QByteArray texto = szTexto.toUtf8();
    if (simbologia.digitos > 0 && texto.size() != simbologia.digitos && texto.size() != simbologia.digitos - 1)
        return nullptr;
    // Codabar stands between two letters, which people leave out.
    if (barCode == ZCDrawer::Codabar && !(texto.at(0) >= 'A' && texto.at(0) <= 'D'))
        texto = 'A' + texto + 'A';

    ZCSimbolo simbolo(ZBarcode_Create());
    if (!simbolo)
        return nullptr;
    // Eight digits would otherwise be the beginning of a longer number.
    simbolo->symbology = barCode == ZCDrawer::Ean8 && texto.size() == 8 ? BARCODE_EANX_CHK : simbologia.nZint;
    simbolo->input_mode = UNICODE_MODE;
    simbolo->height = 50;
    const auto* pTexto = reinterpret_cast<const unsigned char*>(texto.constData());
    if (ZBarcode_Encode(simbolo.get(), pTexto, texto.size()) >= ZINT_ERROR ||
        ZBarcode_Buffer_Vector(simbolo.get(), 0) >= ZINT_ERROR)
        return nullptr;
    return simbolo;
}

/// Smallest step of the device in the painter's units.
qreal Punto(const QPainter* painter)
{
    const qreal dEscala = qAbs(painter->deviceTransform().m11());
    return dEscala > 0 ? 1 / dEscala : 1;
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

    const zint_vector* pVector = simbolo->vector;
    qreal dModulo = std::numeric_limits<qreal>::max();
    for (const zint_vector_rect* p = pVector->rectangles; p; p = p->next)
        dModulo = qMin<qreal>(dModulo, p->width);

    // Width of the narrowest bar: what is asked for, what fits, and then whole dots.
    const qreal dPunto = Punto(painter);
    const qreal dCabe = rect.width() / (pVector->width / dModulo);
    const qreal dUsual = 0.33 / 25.4 * painter->device()->logicalDpiX();
    const qreal dQuerido = zoom > 0 ? qMin(dCabe, dUsual * zoom / 100) : dCabe;
    const qreal dBarra = qMax(1.0, qFloor(dQuerido / dPunto + 0.001) * 1.0) * dPunto;
    const qreal dEscala = dBarra / dModulo;

    QFont fuente = painter->font();
    const qreal dAncho = pVector->width * dEscala;
    // The digits of the numbered symbologies stand below their bars; other texts are as large as is legible.
    const bool bajoBarras = g_aSimbologias[barCode].digitos > 0;
    const qreal dAltoTexto =
        pVector->strings ? qMin(rect.height() * 0.18, qMax(dBarra * 9, bajoBarras ? 0 : dAncho * 0.08)) : 0;
    // Bars are as high as the rectangle allows, and no higher than looks right.
    const qreal dAltoBarras = qMin(rect.height() - dAltoTexto, zoom > 0 ? dAncho * 0.6 : qreal(rect.height()));
    const QPointF origen(qRound((rect.x() + (rect.width() - dAncho) / 2) / dPunto) * dPunto,
                         qRound((rect.y() + (rect.height() - dAltoBarras - dAltoTexto) / 2) / dPunto) * dPunto);

    painter->save();
    painter->setClipRect(rect, Qt::IntersectClip);
    if (painter->backgroundMode() == Qt::OpaqueMode)
        painter->fillRect(rect, painter->background());
    painter->setBackgroundMode(Qt::TransparentMode);
    painter->setRenderHint(QPainter::Antialiasing, false);

    qreal dAltoNormal = std::numeric_limits<qreal>::max();
    for (const zint_vector_rect* p = pVector->rectangles; p; p = p->next)
        dAltoNormal = qMin<qreal>(dAltoNormal, p->height);
    for (const zint_vector_rect* p = pVector->rectangles; p; p = p->next) {
        // The guard bars of some symbologies reach into the text.
        const qreal dAlto = dAltoBarras + (p->height > dAltoNormal * 1.01 ? dAltoTexto * 0.45 : 0);
        painter->fillRect(QRectF(origen.x() + p->x * dEscala, origen.y(), p->width * dEscala, dAlto),
                          painter->pen().color());
    }

    if (dAltoTexto > 0) {
        fuente.setPixelSize(qMax(1, qFloor(dAltoTexto * 0.85)));
        painter->setFont(fuente);
        for (const zint_vector_string* p = pVector->strings; p; p = p->next) {
            const QString parte = QString::fromUtf8(reinterpret_cast<const char*>(p->text), p->length);
            const qreal dLargo = dAncho * 2;
            const qreal dX = origen.x() + p->x * dEscala;
            const qreal dInicio = p->halign == 1 ? dX : p->halign == 2 ? dX - dLargo : dX - dLargo / 2;
            const int alineacion = p->halign == 1 ? Qt::AlignLeft : p->halign == 2 ? Qt::AlignRight : Qt::AlignHCenter;
            painter->drawText(QRectF(dInicio, origen.y() + dAltoBarras, dLargo, dAltoTexto),
                              alineacion | Qt::AlignBottom, parte);
        }
    }
    painter->restore();
    if (ocupado)
        *ocupado = QRectF(origen, QSizeF(dAncho, dAltoBarras + dAltoTexto)).toAlignedRect() & rect;
    return true;
}
