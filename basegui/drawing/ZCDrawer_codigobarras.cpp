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
    int nDigitos; ///< with the check digit; 0 when the length is free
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
    void operator()(zint_symbol* pSimbolo) const { ZBarcode_Delete(pSimbolo); }
};
using ZCSimbolo = std::unique_ptr<zint_symbol, ZCBorraSimbolo>;

/// The symbol as rectangles and texts, or null when the text does not fit the symbology.
ZCSimbolo Codifica(int nBarCode, const QString& szTexto)
{
    if (nBarCode < 0 || nBarCode >= int(std::size(g_aSimbologias)) || szTexto.isEmpty())
        return nullptr;
    const ZCSimbologia& simbologia = g_aSimbologias[nBarCode];
    QByteArray texto = szTexto.toUtf8();
    if (simbologia.nDigitos > 0 && texto.size() != simbologia.nDigitos && texto.size() != simbologia.nDigitos - 1)
        return nullptr;
    // Codabar stands between two letters, which people leave out.
    if (nBarCode == ZCDrawer::Codabar && !(texto.at(0) >= 'A' && texto.at(0) <= 'D'))
        texto = 'A' + texto + 'A';

    ZCSimbolo pSimbolo(ZBarcode_Create());
    if (!pSimbolo)
        return nullptr;
    // Eight digits would otherwise be the beginning of a longer number.
    pSimbolo->symbology = nBarCode == ZCDrawer::Ean8 && texto.size() == 8 ? BARCODE_EANX_CHK : simbologia.nZint;
    pSimbolo->input_mode = UNICODE_MODE;
    pSimbolo->height = 50;
    const auto* pTexto = reinterpret_cast<const unsigned char*>(texto.constData());
    if (ZBarcode_Encode(pSimbolo.get(), pTexto, texto.size()) >= ZINT_ERROR ||
        ZBarcode_Buffer_Vector(pSimbolo.get(), 0) >= ZINT_ERROR)
        return nullptr;
    return pSimbolo;
}

/// Smallest step of the device in the painter's units.
qreal Punto(const QPainter* pPainter)
{
    const qreal dEscala = qAbs(pPainter->deviceTransform().m11());
    return dEscala > 0 ? 1 / dEscala : 1;
}
} // namespace

bool ZCDrawer::DrawBarCode(QPainter* pPainter, int nBarCode, int nZoom, const QString& szTexto, const QRect& rect,
                           QRect* pOcupado)
{
    const ZCSimbolo pSimbolo = Codifica(nBarCode, szTexto);
    if (!pSimbolo) {
        DrawText(pPainter, szTexto, rect, Qt::AlignCenter | Qt::TextWrapAnywhere, pOcupado);
        return false;
    }

    const zint_vector* pVector = pSimbolo->vector;
    qreal dModulo = std::numeric_limits<qreal>::max();
    for (const zint_vector_rect* p = pVector->rectangles; p; p = p->next)
        dModulo = qMin<qreal>(dModulo, p->width);

    // Width of the narrowest bar: what is asked for, what fits, and then whole dots.
    const qreal dPunto = Punto(pPainter);
    const qreal dCabe = rect.width() / (pVector->width / dModulo);
    const qreal dUsual = 0.33 / 25.4 * pPainter->device()->logicalDpiX();
    const qreal dQuerido = nZoom > 0 ? qMin(dCabe, dUsual * nZoom / 100) : dCabe;
    const qreal dBarra = qMax(1.0, qFloor(dQuerido / dPunto + 0.001) * 1.0) * dPunto;
    const qreal dEscala = dBarra / dModulo;

    QFont fuente = pPainter->font();
    const qreal dAncho = pVector->width * dEscala;
    // The digits of the numbered symbologies stand below their bars; other texts are as large as is legible.
    const bool bBajoBarras = g_aSimbologias[nBarCode].nDigitos > 0;
    const qreal dAltoTexto =
        pVector->strings ? qMin(rect.height() * 0.18, qMax(dBarra * 9, bBajoBarras ? 0 : dAncho * 0.08)) : 0;
    // Bars are as high as the rectangle allows, and no higher than looks right.
    const qreal dAltoBarras = qMin(rect.height() - dAltoTexto, nZoom > 0 ? dAncho * 0.6 : qreal(rect.height()));
    const QPointF origen(qRound((rect.x() + (rect.width() - dAncho) / 2) / dPunto) * dPunto,
                         qRound((rect.y() + (rect.height() - dAltoBarras - dAltoTexto) / 2) / dPunto) * dPunto);

    pPainter->save();
    pPainter->setClipRect(rect, Qt::IntersectClip);
    if (pPainter->backgroundMode() == Qt::OpaqueMode)
        pPainter->fillRect(rect, pPainter->background());
    pPainter->setBackgroundMode(Qt::TransparentMode);
    pPainter->setRenderHint(QPainter::Antialiasing, false);

    qreal dAltoNormal = std::numeric_limits<qreal>::max();
    for (const zint_vector_rect* p = pVector->rectangles; p; p = p->next)
        dAltoNormal = qMin<qreal>(dAltoNormal, p->height);
    for (const zint_vector_rect* p = pVector->rectangles; p; p = p->next) {
        // The guard bars of some symbologies reach into the text.
        const qreal dAlto = dAltoBarras + (p->height > dAltoNormal * 1.01 ? dAltoTexto * 0.45 : 0);
        pPainter->fillRect(QRectF(origen.x() + p->x * dEscala, origen.y(), p->width * dEscala, dAlto),
                           pPainter->pen().color());
    }

    if (dAltoTexto > 0) {
        fuente.setPixelSize(qMax(1, qFloor(dAltoTexto * 0.85)));
        pPainter->setFont(fuente);
        for (const zint_vector_string* p = pVector->strings; p; p = p->next) {
            const QString szParte = QString::fromUtf8(reinterpret_cast<const char*>(p->text), p->length);
            const qreal dLargo = dAncho * 2;
            const qreal dX = origen.x() + p->x * dEscala;
            const qreal dInicio = p->halign == 1 ? dX : p->halign == 2 ? dX - dLargo : dX - dLargo / 2;
            const int nAlineacion = p->halign == 1 ? Qt::AlignLeft : p->halign == 2 ? Qt::AlignRight : Qt::AlignHCenter;
            pPainter->drawText(QRectF(dInicio, origen.y() + dAltoBarras, dLargo, dAltoTexto),
                               nAlineacion | Qt::AlignBottom, szParte);
        }
    }
    pPainter->restore();
    if (pOcupado)
        *pOcupado = QRectF(origen, QSizeF(dAncho, dAltoBarras + dAltoTexto)).toAlignedRect() & rect;
    return true;
}
