/*
 * Converts the content of an object field between its stored bytes and a text or picture. Texts
 * are written through a QDataStream and compressed, pictures are encoded in an image format and
 * compressed again. The setters end in SetContenido, which marks the value as modified, while
 * LoadBinary clears that mark.
 */
#include "core/records/ZCCampoObjeto.h"

#include "core/values/Flujo.h"
#include "core/values/Imagenes.h"
#include "core/values/StripHtml.h"

#include <QBuffer>
#include <QCoreApplication>

void ZCCampoObjeto::SetContenido(const ZCBuffer& contenido)
{
    m_contenido = contenido;
    m_modificado = true;
}

static QString NotaDeTextoLargo()
{
    return QCoreApplication::translate("ZCCampoObjeto", "Texto demasiado largo para mostrarlo");
}

void ZCCampoObjeto::GetTexto(QString& texto) const
{
    texto.clear();
    // Asked before unpacking, so that a text too large for memory is replaced by a note. Bytes
    // that cannot be unpacked give an empty text.
    if (LlenaLaMemoria(m_contenido.GetBytes())) {
        texto = NotaDeTextoLargo();
        return;
    }
    QByteArray bytes;
    if (!Descomprime(m_contenido.GetBytes(), bytes))
        return;
    QDataStream entrada(bytes);
    entrada.setVersion(VersionFlujo);
    entrada >> texto;
}

void ZCCampoObjeto::GetTextoPlano(QString& texto) const
{
    GetTexto(texto);
    // Source and target are the same string here, hence the copy.
    if (m_tipo == textoEnriquecido)
        StripHtml(QString(texto), texto);
}

QImage ZCCampoObjeto::GetImage() const { return ImagenComprimida(m_contenido.GetBytes()); }

void ZCCampoObjeto::SetTexto(const QString& texto)
{
    // Looks for the note anywhere in the text, so the stored content survives even when words were
    // added around it.
    if (LlenaLaMemoria(m_contenido.GetBytes()) && texto.contains(NotaDeTextoLargo()))
        return; // somebody goes on with what he has read
    QByteArray bytes;
    if (!texto.isEmpty()) {
        QDataStream salida(&bytes, QIODevice::WriteOnly);
        // Has to be the version that GetTexto sets, or the stored text could not be read back.
        salida.setVersion(VersionFlujo);
        salida << texto;
        bytes = qCompress(bytes);
    }
    SetContenido(ZCBuffer(bytes));
}

void ZCCampoObjeto::SetImage(const QImage& imagen, const char* formato)
{
    constexpr int maximoJpg = 65500; // points a side
    const bool cabeEnJpg = qMax(imagen.width(), imagen.height()) <= maximoJpg;
    QByteArray nombre = formato ? QByteArray(formato).toUpper() : QByteArray("JPG");
    // The JPEG library takes no side above 65500 points, so a picture of 70000 by 10 becomes a PNG
    // even if JPG was asked for.
    if (!cabeEnJpg && (nombre == "JPG" || nombre == "JPEG"))
        nombre = "PNG";
    QByteArray bytes;
    if (!imagen.isNull()) {
        QBuffer fichero(&bytes);
        // What cannot be written leaves the value as it is.
        if (!fichero.open(QIODevice::WriteOnly) || !ParaFormato(imagen, nombre).save(&fichero, nombre.constData(), 100))
            return;
        bytes = qCompress(bytes);
    }
    // Set only after the picture has been written, so a failure leaves format and content matching
    // each other.
    m_formato = nombre == "JPG" || nombre == "JPEG" ? formatoJpg : nombre == "PNG" ? formatoPng : formatoOtro;
    SetContenido(ZCBuffer(bytes));
}

void ZCCampoObjeto::CalculaPrefijo(int tipo, int formato, QString& prefijo)
{
    switch (tipo) {
    case dibujo: prefijo = QLatin1String(formato == formatoJpg ? "JPG" : formato == formatoPng ? "PNG" : "IMG"); break;
    case texto: prefijo = QStringLiteral("TXT"); break;
    case textoEnriquecido: prefijo = QStringLiteral("HTM"); break;
    case formula: prefijo = QStringLiteral("FOR"); break;
    default: prefijo = QStringLiteral("BIN"); break;
    }
}

bool ZCCampoObjeto::LoadBinary(QDataStream& entrada)
{
    m_modificado = false;
    entrada >> m_tipo >> m_formato >> m_contenido;
    // A stream that ends early or is damaged leaves an empty text value, not one that is half
    // read.
    if (entrada.status() == QDataStream::Ok)
        return true;
    *this = ZCCampoObjeto();
    return false;
}

void ZCCampoObjeto::SaveBinary(QDataStream& salida) const { salida << m_tipo << m_formato << m_contenido; }
