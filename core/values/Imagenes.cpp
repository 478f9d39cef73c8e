#include "core/values/Imagenes.h"

#include "core/values/Reemplaza.h"

#include <QBuffer>
#include <QFileInfo>
#include <QImageReader>
#include <QImageWriter>
#include <QPainter>

bool LeeImagen(const QString& fichero, QImage& imagen)
{
    QImageReader lector(fichero);
    lector.setDecideFormatFromContent(true);
    lector.setAutoTransform(true);
    return lector.read(&imagen);
}

QImage ImagenDeBytes(const QByteArray& bytes, QSize* grande, const char* formato)
{
    constexpr qint64 maximo = 256 << 20, bytesPorPunto = 4;
    QBuffer fichero;
    fichero.setData(bytes);
    QImageReader lector(&fichero, formato);
    const QSize tamano = lector.size();
    if (qint64(tamano.width()) * tamano.height() * bytesPorPunto <= maximo)
        return lector.read();
    if (grande)
        *grande = tamano;
    return {};
}

QImage SobreBlanco(const QImage& imagen)
{
    if (imagen.isNull() || !imagen.hasAlphaChannel())
        return imagen;
    QImage fondo(imagen.size(), QImage::Format_RGB32);
    fondo.setDotsPerMeterX(imagen.dotsPerMeterX());
    fondo.setDotsPerMeterY(imagen.dotsPerMeterY());
    fondo.fill(Qt::white);
    QPainter(&fondo).drawImage(0, 0, imagen);
    return fondo;
}

QImage ParaFormato(const QImage& imagen, const QByteArray& formato)
{
    static const QList<QByteArray> opacos = {"jpg", "jpeg", "bmp", "ppm", "pgm", "pbm"};
    return opacos.contains(formato.toLower()) ? SobreBlanco(imagen) : imagen;
}

bool EscribeImagen(const QString& fichero, const QImage& imagen)
{
    const QByteArray formato = QFileInfo(fichero).suffix().toLatin1();
    QSaveFile destino(fichero);
    destino.setDirectWriteFallback(true); // where no second file can stand
    if (imagen.isNull() || !destino.open(QIODevice::WriteOnly))
        return false;
    QImageWriter escritor(&destino, formato);
    return escritor.write(ParaFormato(imagen, formato)) && Reemplaza(destino);
}
