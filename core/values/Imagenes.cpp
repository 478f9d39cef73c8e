#include "core/values/Imagenes.h"

#include "core/values/Flujo.h"
#include "core/values/Reemplaza.h"

#include <QBuffer>
#include <QFileInfo>
#include <QImageReader>
#include <QImageWriter>
#include <QPainter>
#include <QXmlStreamReader>
#include <QtEndian>

namespace {

/// What a picture from elsewhere may take, with its file.
constexpr int maximoAjena = 256 << 20;
const char* const firmaPng = "\x89PNG";

/// An icon may hold a PNG of any size: its directory does not tell.
QByteArray PngDeIcono(const QByteArray& bytes)
{
    constexpr int lugarPrimera = 18;
    if (!bytes.startsWith(QByteArray(2, '\0')) || bytes.size() < lugarPrimera + int(sizeof(quint32)))
        return {};
    const quint32 desde = qFromLittleEndian<quint32>(bytes.constData() + lugarPrimera);
    const QByteArray dentro = desde < quint32(bytes.size()) ? bytes.mid(int(desde)) : QByteArray();
    return dentro.startsWith(firmaPng) ? dentro : QByteArray();
}

/// Texts that are packed into a PNG are unpacked with its first bytes, however long they are.
QByteArray SinTextos(const QByteArray& png)
{
    constexpr int firma = 8, marco = 12; // length and type of a chunk, and its checksum
    if (!png.startsWith(firmaPng) || (!png.contains("zTXt") && !png.contains("iTXt")))
        return png;
    QByteArray limpio = png.left(firma);
    for (qint64 i = firma, n = 0; i + marco <= png.size(); i += n) {
        n = qint64(qFromBigEndian<quint32>(png.constData() + i)) + marco;
        const QByteArray trozo = png.mid(int(i), int(qMin<qint64>(n, png.size())));
        if (trozo.mid(4, 4) != "zTXt" && trozo.mid(4, 4) != "iTXt")
            limpio += trozo;
    }
    return limpio;
}

/// Whether a JPEG comes in several passes, which are all kept until the last one.
bool VieneEnPasadas(const QByteArray& jpeg)
{
    constexpr char marca = '\xff', progresiva = '\xc2', pasada = '\xda';
    constexpr int marcos = 0xc0, ultimoMarco = 0xcf, tablas = 0xc4;
    int colores = 0;
    for (int i = 2; i + 10 < jpeg.size() && jpeg.at(i) == marca;) {
        const int tipo = uchar(jpeg.at(i + 1));
        if (tipo == uchar(progresiva))
            return true;
        if (tipo == uchar(pasada))
            return jpeg.at(i + 4) < colores;
        if (tipo >= marcos && tipo <= ultimoMarco && tipo != tablas)
            colores = jpeg.at(i + 9);
        i += 2 + qFromBigEndian<quint16>(jpeg.constData() + i + 2);
    }
    return true;
}

/// Pictures in a drawing are decoded before it tells its size.
bool TraeImagenes(const QByteArray& svg)
{
    for (QXmlStreamReader xml(svg); !xml.atEnd();)
        if (xml.readNext() == QXmlStreamReader::StartElement && xml.name() == QLatin1String("image"))
            return true;
    return false;
}

} // namespace

bool LeeImagen(const QString& fichero, QImage& imagen)
{
    QImageReader lector(fichero);
    lector.setDecideFormatFromContent(true);
    lector.setAutoTransform(true);
    return lector.read(&imagen);
}

QImage ImagenDeBytes(const QByteArray& bytes, QSize* grande, const char* formato, int lado)
{
    const QByteArray icono = PngDeIcono(bytes);
    if (!icono.isEmpty())
        return ImagenDeBytes(icono, grande, nullptr, lado);
    QBuffer fichero;
    fichero.setData(SinTextos(bytes));
    QImageReader lector(&fichero, formato);
    const QByteArray tipo = lector.format();
    if (tipo == "svgz" || (tipo == "svg" && TraeImagenes(bytes)))
        return {};
    const QSize tamano = lector.size(); // a height may be negative: the lines stand the other way round
    // With what they take besides while they are decoded, or made smaller.
    const bool fina = QImage::toPixelFormat(lector.imageFormat()).bitsPerPixel() > 32;
    const bool enPasadas = tipo == "jpeg" && VieneEnPasadas(bytes);
    const int bits = fina ? 128 : enPasadas ? 80 : 32;
    const auto cabe = [&](const QSize& puntos) {
        return bytes.size() + qAbs(qint64(puntos.width()) * puntos.height()) * bits / 8 <= maximoAjena;
    };
    QSize pedido = tamano;
    if (grande && !cabe(tamano)) {
        *grande = tamano;
        // It becomes smaller while it is unpacked, down to an eighth.
        for (int mitades = 0; tipo == "jpeg" && !enPasadas && !cabe(pedido) && mitades < 3; ++mitades)
            pedido = QSize(pedido.width() / 2, pedido.height() / 2).expandedTo({1, 1});
    }
    if (!cabe(pedido))
        return {};
    if (lado && tipo == "jpeg" && qMax(pedido.width(), pedido.height()) > lado)
        pedido = tamano.scaled(lado, lado, Qt::KeepAspectRatio).expandedTo({1, 1});
    if (pedido != tamano)
        lector.setScaledSize(pedido);
    return lector.read();
}

bool LlenaLaMemoria(const QByteArray& comprimido)
{
    return comprimido.size() > 4 && qFromBigEndian<quint32>(comprimido.constData()) > maximoAjena;
}

QImage ImagenComprimida(const QByteArray& bytes, QSize* grande, int lado)
{
    QByteArray fichero;
    return !LlenaLaMemoria(bytes) && Descomprime(bytes, fichero) ? ImagenDeBytes(fichero, grande, nullptr, lado)
                                                                 : QImage();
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
