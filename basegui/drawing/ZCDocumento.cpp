#include "basegui/drawing/ZCDocumento.h"

#include <QUrl>

QImage (*ZCDocumento::lee)(const QByteArray&) = nullptr;

/// The bytes that an address holds.
static QByteArray DatosDe(const QUrl& url)
{
    const QByteArray todo = QByteArray::fromPercentEncoding(url.toEncoded());
    const int coma = todo.indexOf(',');
    const QByteArray datos = todo.mid(coma + 1);
    return todo.left(coma).endsWith(";base64") ? QByteArray::fromBase64(datos) : datos;
}

QVariant ZCDocumento::GetRecurso(int tipo, const QUrl& url)
{
    if (url.scheme().compare(QLatin1String("data"), Qt::CaseInsensitive) == 0) {
        const QImage imagen = tipo == ImageResource && lee ? lee(DatosDe(url)) : QImage();
        if (!imagen.isNull())
            return imagen;
        if (tipo != ImageResource || !lee)
            return {};
    }
    if (tipo != ImageResource)
        return QByteArray("");
    // Qt would take no picture, or an empty one, for the name of a file.
    QImage nada(1, 1, QImage::Format_ARGB32_Premultiplied);
    nada.fill(Qt::transparent);
    return nada;
}

QVariant ZCDocumento::loadResource(int tipo, const QUrl& url)
{
    const QVariant recurso = GetRecurso(tipo, url);
    if (!recurso.isValid())
        return QTextDocument::loadResource(tipo, url);
    addResource(tipo, url, recurso); // it is asked for again and again
    return recurso;
}

#include "moc_ZCDocumento.cpp"
