#pragma once

#include "core/values/ZCObjeto.h"

#include <QImage>
#include <QScriptValue>
#include <QScriptable>
#include <QVector>

class QScriptContext;
class QScriptEngine;

/// A picture: that of a drawing, an icon of a box, or one that a script makes and changes. What editors show of it
/// (format, palette) is kept from the last time that it was set, loaded or converted, and is the format in which it
/// is streamed, whatever has been done to the image since. Scripts know the class as ZImage: its slots are theirs.
class ZCImagen : public ZCObjeto, protected QScriptable
{
    Q_OBJECT
public:
    enum EFormatoImagen { formatoNinguno = -1, formatoMono = 0, formatoPaleta = 1, formatoRgb = 2, formatoArgb = 3 };

    ZCImagen() = default;
    explicit ZCImagen(const QImage& imagen, QObject* padre = nullptr);
    ZCImagen(const ZCImagen&);
    using ZCObjeto::operator=;
    ZCImagen& operator=(const ZCImagen&);

    bool LoadBinary(QDataStream&) override;
    void SaveBinary(QDataStream&) const override;

    QImage& GetImage() { return m_imagen; }
    const QImage& GetImage() const { return m_imagen; }
    void SetImage(const QImage& imagen);
    /// The image with the recorded format and palette, as it is stored.
    QImage EnSuFormato() const;
    /// Converts the image to the format in which painters draw fastest.
    QImage& GetImageForPainter();

    const QVector<QRgb>& GetPaleta() const { return m_paleta; }
    bool TienePaleta() const { return !m_paleta.isEmpty(); }
    bool TieneTransparencia() const { return m_transparente; }
    int GetNumeroColores() const { return TienePaleta() ? m_paleta.size() : 16777216; }
    EFormatoImagen getFormato() const;
    void setFormato(EFormatoImagen formato);
    static QString getNombreFormato(EFormatoImagen formato);

    void Resize(int ancho, int alto, Qt::AspectRatioMode modo);
    void Recortar(int x, int y, int ancho, int alto);
    void EliminaComentarios();

public slots:
    bool isNull() const { return m_imagen.isNull(); }
    int width() const { return m_imagen.width(); }
    int height() const { return m_imagen.height(); }
    int depth() const { return m_imagen.depth(); }
    int bitPlaneCount() const { return m_imagen.bitPlaneCount(); }
    bool hasAlphaChannel() const { return m_imagen.hasAlphaChannel(); }
    int dotsPerMeterX() const { return m_imagen.dotsPerMeterX(); }
    int dotsPerMeterY() const { return m_imagen.dotsPerMeterY(); }
    void setDotsPerMeterX(int x) { m_imagen.setDotsPerMeterX(x); }
    void setDotsPerMeterY(int y) { m_imagen.setDotsPerMeterY(y); }
    int byteCount() const { return int(m_imagen.sizeInBytes()); }
    /// Takes the image of a drawing of a loaded box, named "box/identifier".
    bool loadResource(const QString& szIdRefDibujo);
    bool load(const QString& szPath) { return load(szPath, QString()); }
    bool load(const QString& szPath, const QString& szFormat);
    bool save(const QString& szPath) { return save(szPath, QString()); }
    bool save(const QString& szPath, const QString& szFormat, int nCalidad = -1);
    bool loadFromData(const QByteArray& baBuffer, const QString& szFormat);
    QByteArray saveToData(const QString& szFormat, int nCalidad = -1);
    // These make a new image, which belongs to the script that calls.
    QScriptValue copy();
    QScriptValue copy(int x, int y, int nWidth, int nHeight);
    QScriptValue mirrored(bool bHorizontal = false, bool bVertical = true);
    QScriptValue scaled(int nWidth, int nHeight, int nAspectRatioMode = 0, int nTransformMode = 0);
    QScriptValue scaledToHeight(int nHeight, int nTransformMode = 0);
    QScriptValue scaledToWidth(int nWidth, int nTransformMode = 0);
    uint pixel(int x, int y) { return m_imagen.pixel(x, y); }
    int pixelIndex(int x, int y) { return m_imagen.pixelIndex(x, y); }
    void setPixel(int x, int y, int nIndexOrRgb) { m_imagen.setPixel(x, y, uint(nIndexOrRgb)); }
    void fill(uint pixelValue) { m_imagen.fill(pixelValue); }
    void invertPixels(QImage::InvertMode mode = QImage::InvertRgb) { m_imagen.invertPixels(mode); }
    QString text(const QString& szKey) { return m_imagen.text(szKey); }
    void setText(const QString& szKey, const QString& szText) { m_imagen.setText(szKey, szText); }

private:
    void InicializaAtributos();
    QScriptValue Nueva(const QImage& imagen) const;

    QImage m_imagen;
    QVector<QRgb> m_paleta;
    QImage::Format m_formato = QImage::Format_Invalid;
    bool m_transparente = false;
};
Q_DECLARE_METATYPE(ZCImagen)

QDataStream& operator<<(QDataStream&, const ZCImagen&);
QDataStream& operator>>(QDataStream&, ZCImagen&);

/// Offers the class to the scripts of an engine, as ZImage.
void registerZCImagenClass(QScriptEngine*);
QScriptValue mySpecialZCImagenConstructor(QScriptContext*, QScriptEngine*);

/// The filter of a file dialog for every image format that can be read.
QString GetFilterStringForImageFiles();
