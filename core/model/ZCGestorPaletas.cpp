/*
 * Looks up palettes by name, describes them and their colour roles, and streams the whole set.
 * Writing is left to Qt, reading is done by hand: operator>> takes the count and each name, then
 * has LeeBrocha read one brush for each role of each colour group. The number of roles and the
 * layout of a brush depend on the version of the stream, so that must be set to the version of the
 * data beforehand. Errors travel in the status of the stream.
 */
#include "core/model/ZCGestorPaletas.h"

#include "core/model/CajaDelDefine.h"
#include "core/model/ZCMapCaja.h"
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

const QPalette* ZCGestorPaletas::getPaleta(const QString& nombre) const
{
    // The pointer goes straight into the map, which is why a change of the set can make it
    // invalid.
    const auto it = paletas.constFind(nombre);
    return it == paletas.constEnd() ? nullptr : &it.value();
}

QString ZCGestorPaletas::getDescripcionColorRole(QPalette::ColorRole rol)
{
    // The table has 20 names, so a role from 20 on, such as PlaceholderText, gives an empty text.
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

/// The pattern of the brush that comes next, -1 when it is none that Qt can read.
int PatronDeBrocha(const QDataStream& s)
{
    // Pattern and colour. Of a gradient also type; spread and coordinates; interpolation; then the count of stops.
    const QByteArray bytes = s.device()->peek(32);
    // Twelve bytes are one of pattern and eleven of colour. The casts to unsigned make bytes from
    // 128 on count as too large instead of negative.
    if (bytes.size() < 12 || quint8(bytes.at(0)) > Qt::TexturePattern || quint8(bytes.at(1)) > QColor::ExtendedRgb)
        return -1;
    if (bytes.at(0) < Qt::LinearGradientPattern || bytes.at(0) > Qt::ConicalGradientPattern)
        return bytes.at(0);
    // Where the count of stops lies: at 16 before Qt 4.3, at 24 from 4.3 and at 28 from 4.5, where
    // it takes the last four of the 32 bytes.
    const int cuenta = 16 + (s.version() >= QDataStream::Qt_4_3 ? 8 : 0) + (s.version() >= QDataStream::Qt_4_5 ? 4 : 0);
    constexpr int bytesParada = 8 + 11;
    // A stop takes a position of 8 bytes and a colour of 11. The count is checked before Qt gets
    // to read it and make room for that many.
    if (bytes.size() < 32 || !CabeEnFlujo(s, qFromBigEndian<quint32>(bytes.constData() + cuenta), bytesParada))
        return -1;
    return bytes.at(0);
}

QBrush LeeBrocha(QDataStream& s)
{
    QBrush brocha;
    // This only peeks, so the pattern byte is still in the stream afterwards.
    const int patron = PatronDeBrocha(s);
    if (patron < 0) {
        s.setStatus(QDataStream::ReadCorruptData);
    } else if (patron == Qt::TexturePattern) {
        QColor color;
        QImage textura;
        QTransform transformacion;
        // Skips the pattern, which is known by now. In the other branch Qt reads it itself.
        s.skipRawData(1);
        s >> color >> textura;
        if (s.version() >= QDataStream::Qt_4_3)
            s >> transformacion;
        brocha.setColor(color);
        brocha.setTextureImage(textura);
        brocha.setTransform(transformacion);
    } else {
        s >> brocha;
    }
    return brocha;
}

int NumeroRoles(int version)
{
    // Must agree with what Qt writes for each version: 17, 20 or 21 brushes for a group. A wrong
    // number would shift everything that follows.
    return version < QDataStream::Qt_4_4    ? QPalette::AlternateBase + 1
           : version < QDataStream::Qt_5_12 ? QPalette::ToolTipText + 1
                                            : QPalette::PlaceholderText + 1;
}

} // namespace

QDataStream& operator>>(QDataStream& s, ZCGestorPaletas& g)
{
    g.paletas.clear();
    const int roles = NumeroRoles(s.version());
    // Stops at the first error. The palettes read until then stay in the set, the unfinished one
    // too, so callers have to look at the status.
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
