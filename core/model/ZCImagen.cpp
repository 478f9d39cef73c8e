/*
 * Holds one QImage beside a record of its format, palette and transparency, which
 * InicializaAtributos takes from the image. SetImage, setFormato and the loading methods renew
 * that record. Painting, resizing and the pixel slots change the image alone, and EnSuFormato
 * applies the record again when SaveBinary streams it. The slots that make a new picture for a
 * script pass through Nueva, which gives the object to the engine.
 */
#include "core/model/ZCImagen.h"

#include "core/model/ZCMapObjeto.h"
#include "core/process/ZCProcesador.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/EscribeFichero.h"
#include "core/values/Imagenes.h"

#include <QBuffer>
#include <QCoreApplication>
#include <QDataStream>
#include <QImageReader>
#include <QScriptEngine>

#include <iterator>

namespace {

// The names are only marked for translation here; getNombreFormato translates them when asked, in
// the language of that moment.
struct Formato
{
    QImage::Format formato;
    const char* nombre;
};

/// By ZCImagen::EFormatoImagen.
constexpr Formato formatos[] = {
    {QImage::Format_Mono, QT_TRANSLATE_NOOP("ZCImagen", "Monocromo (1bpp)")},
    {QImage::Format_Indexed8, QT_TRANSLATE_NOOP("ZCImagen", "Paleta personalizada (8bpp)")},
    {QImage::Format_RGB32, QT_TRANSLATE_NOOP("ZCImagen", "RGB (32bpp)")},
    {QImage::Format_ARGB32, QT_TRANSLATE_NOOP("ZCImagen", "RGB con transparencia (32bpp)")},
};

// Keeps formatoNinguno, which is -1, from being used as an index of the table.
bool EsFormato(int formato) { return formato >= 0 && formato < int(std::size(formatos)); }

/// What Qt takes for "find out yourself" is a null pointer.
const char* NombreFormato(const QByteArray& formato) { return formato.isEmpty() ? nullptr : formato.constData(); }

} // namespace

ZCImagen::ZCImagen(const QImage& imagen, QObject* padre) : m_imagen(imagen)
{
    setParent(padre);
    InicializaAtributos();
}

// The tie to a script engine is not copied: the new object starts without one.
ZCImagen::ZCImagen(const ZCImagen& otra)
    : ZCObjeto(otra), QScriptable(), m_imagen(otra.m_imagen), m_paleta(otra.m_paleta), m_formato(otra.m_formato),
      m_transparente(otra.m_transparente)
{
}

ZCImagen& ZCImagen::operator=(const ZCImagen& otra)
{
    // The record is copied and not taken anew from the image. A picture that has been converted
    // for painting would otherwise lose the format in which it is to be stored.
    m_imagen = otra.m_imagen;
    m_paleta = otra.m_paleta;
    m_formato = otra.m_formato;
    m_transparente = otra.m_transparente;
    return *this;
}

void ZCImagen::InicializaAtributos()
{
    // Empty for images without a colour table, which is what TienePaleta() goes by.
    m_paleta = m_imagen.colorTable();
    m_transparente = m_imagen.hasAlphaChannel();
    m_formato = m_imagen.format();
    if (engine()) // a script has put the image here
        engine()->reportAdditionalMemoryCost(int(m_imagen.sizeInBytes()));
}

bool ZCImagen::LoadBinary(QDataStream& s)
{
    if (!ZCObjeto::LoadBinary(s))
        return false;
    s >> m_imagen;
    // The texts inside the image are dropped on loading, so they do not get into the stream again
    // when it is saved.
    EliminaComentarios();
    InicializaAtributos();
    return s.status() == QDataStream::Ok;
}

void ZCImagen::SaveBinary(QDataStream& s) const
{
    ZCObjeto::SaveBinary(s);
    s << EnSuFormato();
}

QImage ZCImagen::EnSuFormato() const
{
    // An image that was put in place through GetImage() has no format recorded. One in a format that editors do not
    // know, as a grey photograph, stays as it was painted: its format could not hold the colours.
    if (m_imagen.isNull() || m_imagen.format() == m_formato || getFormato() == formatoNinguno)
        return m_imagen;
    // Without a palette there is nothing to preserve, and Qt converts directly.
    if (m_paleta.isEmpty())
        return m_imagen.convertToFormat(m_formato);
    // An 8bpp image painted on meanwhile is premultiplied ARGB. It becomes plain ARGB32 first, so
    // that true colours are compared with the palette, and then gets back the recorded palette
    // instead of a newly made one.
    return m_imagen.convertToFormat(QImage::Format_ARGB32).convertToFormat(m_formato, m_paleta);
}

void ZCImagen::SetImage(const QImage& imagen)
{
    m_imagen = imagen;
    InicializaAtributos();
}

QImage& ZCImagen::GetImageForPainter()
{
    // The record is left alone on purpose: m_formato still tells EnSuFormato what to return to.
    // Moving the image lets Qt convert it in place when nobody shares it.
    if (!m_imagen.isNull())
        m_imagen = std::move(m_imagen).convertToFormat(QImage::Format_ARGB32_Premultiplied);
    return m_imagen;
}

ZCImagen::EFormatoImagen ZCImagen::getFormato() const
{
    // Goes by the recorded format, not by that of the image, which may be converted for painting.
    // Variants of one format count as the same for editors.
    switch (m_formato) {
    case QImage::Format_Mono:
    case QImage::Format_MonoLSB: return formatoMono;
    case QImage::Format_Indexed8: return formatoPaleta;
    case QImage::Format_RGB32: return formatoRgb;
    case QImage::Format_ARGB32:
    case QImage::Format_ARGB32_Premultiplied: return formatoArgb;
    default: return formatoNinguno;
    }
}

void ZCImagen::setFormato(EFormatoImagen formato)
{
    if (!EsFormato(formato))
        return;
    m_imagen = m_imagen.convertToFormat(formatos[formato].formato);
    // Makes the new format and its palette the recorded ones. Without this, EnSuFormato would undo
    // the conversion on saving.
    InicializaAtributos();
}

QString ZCImagen::getNombreFormato(EFormatoImagen formato)
{
    return EsFormato(formato) ? tr(formatos[formato].nombre) : QString();
}

// Resize and Recortar do not renew the record, so a result that Qt gives in another format returns
// to the recorded one on saving.
void ZCImagen::Resize(int ancho, int alto, Qt::AspectRatioMode modo) { m_imagen = m_imagen.scaled(ancho, alto, modo); }
void ZCImagen::Recortar(int x, int y, int ancho, int alto) { m_imagen = m_imagen.copy(x, y, ancho, alto); }

void ZCImagen::EliminaComentarios()
{
    // A list of its own, since setText changes the texts while the loop runs.
    const QStringList claves = m_imagen.textKeys();
    for (const QString& clave : claves)
        m_imagen.setText(clave, QString());
}

bool ZCImagen::loadResource(const QString& szIdRefDibujo)
{
    const ZCMapObjeto* dibujo = GetEstibador()->GetObjeto(moDibujo, szIdRefDibujo);
    if (!dibujo)
        return false;
    // The image is the first property of a drawing. QImage copies on writing, so what is done to
    // this object later does not reach the drawing.
    SetImage(dibujo->Propiedad<ZCImagen>(0).GetImage());
    return true;
}

bool ZCImagen::load(const QString& szPath, const QString& szFormat)
{
    const bool ok = ZCProcesador::PuedeSalirHilo(szPath) && m_imagen.load(szPath, NombreFormato(szFormat.toLatin1()));
    // Done whatever the result, so that the record describes the image that is there now.
    InicializaAtributos();
    return ok;
}

bool ZCImagen::save(const QString& szPath, const QString& szFormat, int nCalidad)
{
    // QImage gets a device and no file name below, so it cannot find the format by itself:
    // "foto.png" gives "png" here. The image is written as it is now, not in the recorded format.
    const QByteArray formato = (szFormat.isEmpty() ? QFileInfo(szPath).suffix() : szFormat).toLatin1();
    return ZCProcesador::PuedeSalirHilo(szPath) && EscribeFichero(szPath, [&](QIODevice& fichero) {
               return m_imagen.save(&fichero, formato.constData(), nCalidad);
           });
}

bool ZCImagen::loadFromData(const QByteArray& baBuffer, const QString& szFormat)
{
    // The old image is given up in any case; bytes that yield no picture leave a null one.
    m_imagen = ImagenDeBytes(baBuffer, nullptr, NombreFormato(szFormat.toLatin1()));
    InicializaAtributos();
    return !m_imagen.isNull();
}

QByteArray ZCImagen::saveToData(const QString& szFormat, int nCalidad)
{
    QBuffer buffer;
    buffer.open(QIODevice::WriteOnly);
    // An empty array means that the image could not be written. Unlike in save() there is no
    // suffix to take a format from.
    return m_imagen.save(&buffer, NombreFormato(szFormat.toLatin1()), nCalidad) ? buffer.data() : QByteArray();
}

QScriptValue ZCImagen::Nueva(const QImage& imagen) const
{
    // Outside of a script call there is no engine to own a new object, and the result is an
    // invalid value.
    if (!engine())
        return {};
    // Reported here because the new object has no engine yet when its constructor runs
    // InicializaAtributos.
    engine()->reportAdditionalMemoryCost(int(imagen.sizeInBytes())); // so that large images are collected in time
    return engine()->newQObject(new ZCImagen(imagen), QScriptEngine::ScriptOwnership);
}

QScriptValue ZCImagen::copy() { return Nueva(m_imagen.copy()); }
QScriptValue ZCImagen::copy(int x, int y, int nWidth, int nHeight)
{
    // Far outside of any picture Qt's arithmetic fails.
    constexpr int maximo = 1 << 20;
    // The limit is 1048576 either way. With an x of 2000000 the script still gets a ZImage, but
    // one whose isNull() is true.
    for (const int n : {x, y, nWidth, nHeight})
        if (n < -maximo || n > maximo)
            return Nueva(QImage());
    return Nueva(m_imagen.copy(x, y, nWidth, nHeight));
}
QScriptValue ZCImagen::mirrored(bool bHorizontal, bool bVertical)
{
    return Nueva(m_imagen.mirrored(bHorizontal, bVertical));
}

QScriptValue ZCImagen::scaled(int nWidth, int nHeight, int nAspectRatioMode, int nTransformMode)
{
    // Scripts pass the modes as plain numbers of Qt's enums. The defaults of 0 ignore the
    // proportions and scale fast; 1 and 1 keep them and scale smoothly.
    return Nueva(m_imagen.scaled(nWidth, nHeight, Qt::AspectRatioMode(nAspectRatioMode),
                                 Qt::TransformationMode(nTransformMode)));
}

QScriptValue ZCImagen::scaledToHeight(int nHeight, int nTransformMode)
{
    return Nueva(m_imagen.scaledToHeight(nHeight, Qt::TransformationMode(nTransformMode)));
}

QScriptValue ZCImagen::scaledToWidth(int nWidth, int nTransformMode)
{
    return Nueva(m_imagen.scaledToWidth(nWidth, Qt::TransformationMode(nTransformMode)));
}

QDataStream& operator<<(QDataStream& s, const ZCImagen& imagen)
{
    imagen.SaveBinary(s);
    return s;
}

QDataStream& operator>>(QDataStream& s, ZCImagen& imagen)
{
    // The result of LoadBinary is not passed on, so a caller has the status of the stream to go
    // by.
    imagen.LoadBinary(s);
    return s;
}

QScriptValue mySpecialZCImagenConstructor(QScriptContext*, QScriptEngine* motor)
{
    // Arguments are ignored: "new ZImage" gives a null image, to be filled by one of the loading
    // slots.
    return motor->newQObject(new ZCImagen, QScriptEngine::ScriptOwnership);
}

void registerZCImagenClass(QScriptEngine* motor)
{
    // The meta object is what scripts see as ZImage, and this function is what runs when they call
    // it with "new".
    const QScriptValue constructor = motor->newFunction(mySpecialZCImagenConstructor);
    motor->globalObject().setProperty(QStringLiteral("ZImage"),
                                      motor->newQMetaObject(&ZCImagen::staticMetaObject, constructor));
}

QString GetFilterStringForImageFiles()
{
    QString filtro = ZCImagen::tr("Imágenes") + QLatin1String(" ( ");
    // Hides the table of the same name above. With bmp and png the result is "Imágenes ( *.bmp
    // *.png )", before translation.
    const QList<QByteArray> formatos = QImageReader::supportedImageFormats();
    for (const QByteArray& formato : formatos)
        filtro += QStringLiteral("*.%1 ").arg(QString::fromLatin1(formato));
    return filtro + QLatin1Char(')');
}
