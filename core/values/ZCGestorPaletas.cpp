#include "core/values/ZCGestorPaletas.h"

#include "core/model/ZCMapCaja.h"
#include "core/values/CajaDelDefine.h"

#include <QDataStream>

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
    const auto it = paletas.constFind(nombre);
    return it == paletas.constEnd() ? nullptr : &it.value();
}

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
QDataStream& operator>>(QDataStream& s, ZCGestorPaletas& g) { return s >> g.paletas; }
