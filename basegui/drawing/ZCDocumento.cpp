#include "basegui/drawing/ZCDocumento.h"

#include <QAbstractTextDocumentLayout>
#include <QFontMetrics>
#include <QTextBlock>
#include <QTextCursor>
#include <QTextFrame>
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

void ZCDocumento::PonTexto(const QString& texto)
{
    // Its first mark may stand below several lines of notes.
    if (Qt::mightBeRichText(texto) || Qt::mightBeRichText(texto.mid(texto.indexOf(QLatin1Char('<')))))
        setHtml(texto);
    else
        setPlainText(texto);
}

void ZCDocumento::Compone(const QString& texto, const QFont& fuente, int ancho, QPaintDevice* dispositivo)
{
    documentLayout()->setPaintDevice(dispositivo);
    setDefaultFont(fuente);
    setDocumentMargin(0);
    PonTexto(texto);
    setTextWidth(ancho);
}

int ZCDocumento::GetAlto() const { return int(size().height()) + 1; }

QString ZCDocumento::GetLoQueCabe(const QString& texto, const QFont& fuente, const QSize& sitio,
                                  QPaintDevice* dispositivo)
{
    ZCDocumento documento;
    documento.Compone(texto, fuente, sitio.width(), dispositivo);
    // What a line lacks of a sixth of its height is no part of its letters.
    const int alto = sitio.height() + QFontMetrics(fuente, dispositivo).height() / 6;
    const int cabe = documento.Corta(0, alto, false).caben;
    // Between the cells of a table there is no place where all would end.
    if (cabe == 0 || documento.GetAlto() <= alto || !documento.rootFrame()->childFrames().isEmpty())
        return texto;
    QTextCursor cursor(&documento);
    cursor.setPosition(documento.documentLayout()->hitTest(QPointF(sitio.width(), cabe - 2), Qt::FuzzyHit));
    cursor.movePosition(QTextCursor::End, QTextCursor::KeepAnchor);
    cursor.insertText(QString(QChar(0x2026)));
    cursor.movePosition(QTextCursor::PreviousCharacter);
    while (documento.GetAlto() > alto && !cursor.atStart())
        cursor.deletePreviousChar();
    return documento.toHtml();
}

TextoCortado ZCDocumento::Corta(int desde, int alto, bool parteLineas) const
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
                if (y <= corte - 1 && y + linea.height() >= corte + 1) {
                    corte = int(y);
                    atraviesa = true;
                }
            }
        }
    }
    const int cabe = corte > desde ? corte - desde : parteLineas ? alto : 0;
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
