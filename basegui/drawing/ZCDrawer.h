#pragma once

#include <QBrush>
#include <QImage>
#include <QPen>
#include <QPixmap>

class QPainter;

/// Drawing operations that forms, grids and reports share. What is drawn stays within its rectangle.
class ZCDrawer
{
public:
    /// How a picture fills its area.
    enum EAspecto { OriginalCentrado, Estirar, ProporcionarSinAmpliar, Proporcionar, Mosaico, Original };
    enum EFigura { LineaHorizontal, LineaVertical, Rectangulo, RectanguloRedondeado, Elipse };
    enum EBarCode { Ean13, Ean8, Upc, Code39, Code39Ext, Interleaved25, Codabar, Code128, Code11, NumeroDeBarCodes };

    /// Sets the painter's colours; the pointers, where not null, receive what it had, for a second call to restore.
    static void SetColores(QPainter* painter, const QPen& pen, const QBrush& brush, Qt::BGMode modo,
                           QPen* plumaAnterior, QBrush* brochaAnterior, Qt::BGMode* modoAnterior);

    /// With the painter's font and colours; the background is filled when its mode is opaque. `ocupado` receives the
    /// extent of the text.
    static void DrawText(QPainter* painter, const QString& texto, const QRect& rect, int flags,
                         QRect* ocupado = nullptr);
    /// Rich text, broken to the width of the rectangle; `desde`: how much of its height has been drawn elsewhere.
    static void DrawTextDocument(QPainter* painter, const QString& html, const QRect& rect, QRect* ocupado = nullptr,
                                 int desde = 0);

    /// `fuente` is the part of the picture to draw, in its pixels; null for all of it. A picture that is not stretched
    /// is as large on a screen of double resolution as on another.
    static void DrawImage(QPainter* painter, const QRect& rect, int aspecto, const QImage& imagen,
                          const QRectF* fuente = nullptr);
    static void DrawPixmap(QPainter* painter, const QRect& rect, int aspecto, const QPixmap& pixmap,
                           const QRectF* fuente = nullptr);
    static void DrawPixmapHdpi(QPainter* painter, const QRect& rect, int aspecto, const QPixmap& pixmap,
                               const QRectF* fuente = nullptr);

    /// An `EFigura` with a line of so many units, which lies wholly inside the rectangle.
    static void DrawFigura(QPainter* painter, int figura, const QRect& rect, const QColor& colorLinea,
                           const QColor& colorFondo, int linea, QRect* ocupado = nullptr);

    /// An `EBarCode` with its text below, in the colour of the painter's pen, centred. `zoom` is the percentage of the
    /// symbology's usual width of 0.33 mm for the narrowest bar; 0 makes it as large as fits, which it never exceeds.
    /// Bars are whole dots of the device, so that readers can read them. False when the text cannot be written in the
    /// symbology; then the text alone is drawn.
    static bool DrawBarCode(QPainter* painter, int barCode, int zoom, const QString& texto, const QRect& rect,
                            QRect* ocupado = nullptr);

    /// Scaled to a logical size, with the dots that the screen has for it.
    static QPixmap ScalePixmapHdpi(const QPixmap& pixmap, const QSize& size, Qt::AspectRatioMode aspecto,
                                   Qt::TransformationMode modo = Qt::SmoothTransformation);
    static QImage ScaleImageHdpi(const QImage& imagen, const QSize& size, Qt::AspectRatioMode aspecto,
                                 Qt::TransformationMode modo = Qt::SmoothTransformation);
    /// Scales a picture of the resources in place to the screen's resolution; its logical size stays.
    static void ScalePixmapZintra(QPixmap& pixmap, Qt::AspectRatioMode aspecto, bool suave);
};
