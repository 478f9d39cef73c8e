#include "basegui/drawing/ZCDocumento.h"

#include <QImage>
#include <QUrl>

QVariant ZCDocumento::GetRecurso(int tipo, const QUrl& url)
{
    if (url.scheme().compare(QLatin1String("data"), Qt::CaseInsensitive) == 0)
        return {};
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
    return recurso.isValid() ? recurso : QTextDocument::loadResource(tipo, url);
}

#include "moc_ZCDocumento.cpp"
