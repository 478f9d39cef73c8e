/*
 * Keeps palettes by name, describes them and their colour roles for people, and moves them through
 * a QDataStream. Writing leaves the form to Qt. Reading goes through the same form brush by brush,
 * so that a count can be checked before Qt acts on it, and any failure is left in the stream's
 * status, which ends the loops.
 */
#include "core/values/ZCGestorPaletas.h"

#include "core/model/ZCMapCaja.h"
#include "core/values/CajaDelDefine.h"
#include "core/values/Flujo.h"

#include <QBrush>
#include <QImage>
#include <QTransform>
#include <QtEndian>

#include <iterator>

/// By QPalette::ColorRole.
static constexpr const char* _aszPaletaNames[] = {
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Texto ventana"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Boton"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Luz"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Media luz"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Oscuro"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Medio"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Texto"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Texto brillante"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Texto boton"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Base"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Ventana"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Sombra"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Resaltado"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Texto resaltado"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Enlace"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Enlace visitado"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Base alternativo"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Ninguno"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Base tooltip"),
    QT_TRANSLATE_NOOP("ZCGestorPaletas", "Texto tooltip"),
};

// The pointer leads into `paletas`, so it must not be kept across a read into this object, which
// clears the map.
const QPalette* ZCGestorPaletas::getPaleta(const QString& nombre) const
{
    const auto it = paletas.constFind(nombre);
    return it == paletas.constEnd() ? nullptr : &it.value();
}

// Roles beyond the table, such as `PlaceholderText` (20), give an empty text.
QString ZCGestorPaletas::getDescripcionColorRole(QPalette::ColorRole rol)
{
    return rol >= 0 && rol < int(std::size(_aszPaletaNames)) ? tr(_aszPaletaNames[rol]) : QString();
}

QString ZCGestorPaletas::GetDescripcionPaleta(const QString& define)
{
    QString nombre;
    const ZCMapCaja* caja = CajaDelDefine(define, nombre);
    return caja ? nombre + QLatin1Char('@') + caja->GetNombre() : define;
}

QDataStream& operator<<(QDataStream& s, const ZCGestorPaletas& g) { return s << g.paletas; }

// Reading follows Qt's form, but not Qt's readers of brushes and palettes: those believe every count, and need a
// display for a texture of an older version.

namespace {

QBrush LeeBrocha(QDataStream& s)
{
    // Peeking leaves the bytes in place, so each branch below still reads the brush from its first
    // byte, the pattern.
    const QByteArray cabeza = s.device()->peek(32);
    const int estilo = cabeza.isEmpty() ? 0 : quint8(cabeza.at(0));
    if (estilo == Qt::TexturePattern) {
        quint8 patron = 0;
        QColor color;
        QImage textura;
        QTransform transformacion;
        s >> patron >> color >> textura;
        // Older streams carry no transformation; it then stays the identity.
        if (s.version() >= QDataStream::Qt_4_3)
            s >> transformacion;
        QBrush brocha(color);
        brocha.setTextureImage(textura);
        brocha.setTransform(transformacion);
        return brocha;
    }
    if (estilo >= Qt::LinearGradientPattern && estilo <= Qt::ConicalGradientPattern) {
        // Pattern, colour and type; spread and coordinates; interpolation; then the count of stops.
        const int dondeCuenta =
            16 + (s.version() >= QDataStream::Qt_4_3 ? 8 : 0) + (s.version() >= QDataStream::Qt_4_5 ? 4 : 0);
        // A stop is a double for its position and a colour of 11 bytes. From Qt 4.5 on the count
        // of stops lies at 16 + 8 + 4 = 28 and ends at byte 32, the last one peeked. A complete
        // gradient is longer in older versions too, since its coordinates follow the stops.
        constexpr int bytesParada = 8 + 11;
        if (cabeza.size() < 32 ||
            !CabeEnFlujo(s, qFromBigEndian<quint32>(cabeza.constData() + dondeCuenta), bytesParada)) {
            s.setStatus(QDataStream::ReadCorruptData);
            return {};
        }
    }
    QBrush brocha;
    s >> brocha;
    return brocha;
}

// The number of brushes in each colour group: 17, 20 or 21. It must fit the version exactly, or
// each later brush would be read from the wrong place: a stream before 4.4 holds 3 x 17 = 51 for a
// palette.
int NumeroRoles(int version)
{
    return version < QDataStream::Qt_4_4    ? QPalette::AlternateBase + 1
           : version < QDataStream::Qt_5_12 ? QPalette::ToolTipText + 1
                                            : QPalette::PlaceholderText + 1;
}

} // namespace

QDataStream& operator>>(QDataStream& s, ZCGestorPaletas& g)
{
    g.paletas.clear();
    const int roles = NumeroRoles(s.version());
    // Whoever reads must look at the stream's status afterwards: on a failure the map keeps what
    // was read up to there.
    for (quint32 n = LeeCuenta<quint32>(s); n > 0 && s.status() == QDataStream::Ok; --n) {
        QString nombre;
        s >> nombre;
        QPalette paleta;
        for (int grupo = 0; grupo < QPalette::NColorGroups; ++grupo)
            for (int rol = 0; rol < roles && s.status() == QDataStream::Ok; ++rol)
                paleta.setBrush(QPalette::ColorGroup(grupo), QPalette::ColorRole(rol), LeeBrocha(s));
        g.paletas.insert(nombre, paleta);
    }
    return s;
}
