#include "basegui/drawing/ZCDocumento.h"

#include <QAbstractTextDocumentLayout>
#include <QTextBlock>
#include <QUrl>

#include <algorithm>

QImage (*ZCDocumento::lee)(const QByteArray&) = nullptr;

/// The bytes that an address holds.
static QByteArray DatosDe(const QUrl& url)
{
    const QByteArray todo = QByteArray::fromPercentEncoding(url.toEncoded());
    const int coma = todo.indexOf(',');
    const QByteArray datos = todo.mid(coma + 1);
    return todo.left(coma).endsWith(";base64") ? QByteArray::fromBase64(datos) : datos;
}

void ZCDocumento::Compone(const QString& html, const QFont& fuente, int ancho, QPaintDevice* dispositivo)
{
    documentLayout()->setPaintDevice(dispositivo);
    setDefaultFont(fuente);
    setDocumentMargin(0);
    setHtml(html);
    setTextWidth(ancho);
}

int ZCDocumento::GetAlto() const { return int(size().height()) + 1; }

TextoCortado ZCDocumento::Corta(int desde, int alto) const
{
    const int falta = std::max(0, GetAlto() - desde);
    if (falta <= alto)
        return {falta, 0, falta, 0};
    int corte = desde + alto;
    // Where cells of a table lie side by side, a cut above one line may go through another.
    for (bool atraviesa = true; atraviesa && corte > desde;) {
        atraviesa = false;
        for (QTextBlock bloque = begin(); bloque.isValid(); bloque = bloque.next()) {
            const QTextLayout* lineas = bloque.layout();
            const qreal arriba = documentLayout()->blockBoundingRect(bloque).top() - lineas->boundingRect().top();
            for (int i = 0; i < lineas->lineCount(); ++i) {
                const QTextLine linea = lineas->lineAt(i);
                const qreal y = arriba + linea.y();
                if (y < corte - 1 && y + linea.height() > corte + 1) {
                    corte = int(y);
                    atraviesa = true;
                }
            }
        }
    }
    const int cabe = corte > desde ? corte - desde : alto;
    return {cabe, falta - cabe, cabe, falta - cabe};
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
