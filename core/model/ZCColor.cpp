/*
 * Turns a stored colour into a QColor each time it is asked for, so that a role follows later
 * changes of its palette. The mode decides which of the other fields count, and drawing,
 * describing and comparing all branch on it. The stream carries all four fields whatever the mode.
 */
#include "core/model/ZCColor.h"

#include "core/model/CajaDelDefine.h"
#include "core/model/ZCMapCaja.h"
#include "core/values/Flujo.h"

namespace {

/// Group and role may come from a stream, and a palette tests neither.
QColor ColorDePaleta(const QPalette& paleta, int grupo, int rol)
{
    // An unknown role gives an invalid colour, while an unknown group falls back to Active,
    // because a group has a sensible default and a role has none.
    if (rol >= QPalette::NColorRoles)
        return {};
    const bool hayGrupo = grupo < QPalette::NColorGroups || grupo == QPalette::Current;
    return paleta.color(hayGrupo ? QPalette::ColorGroup(grupo) : QPalette::Active, QPalette::ColorRole(rol));
}

} // namespace

ZCColor::ZCColor()
{
    static const QVariant negro = QColor(Qt::black); // shared by all
    valor = negro;
}

QColor ZCColor::getColor(QPalette::ColorGroup g) const
{
    switch (modo) {
    case colorExplicito: return valor.value<QColor>();
    case colorSistema: return ColorDePaleta(QPalette(), grupo, rol);
    case colorDefine: {
        QString nombre;
        const ZCMapCaja* caja = CajaDelDefine(valor.toString(), nombre);
        if (!caja)
            return Qt::white;
        const QPalette* paleta = caja->GetPaletas().getPaleta(nombre);
        return paleta ? ColorDePaleta(*paleta, g, rol) : QColor();
    }
    default: return {};
    }
}

QString ZCColor::GetDescripcion() const
{
    QString nombreRol = ZCGestorPaletas::getDescripcionColorRole(QPalette::ColorRole(rol));
    switch (modo) {
    case colorSistema: return nombreRol;
    case colorDefine:
        return QStringLiteral("%1: %2").arg(ZCGestorPaletas::GetDescripcionPaleta(valor.toString()), nombreRol);
    // The name has the form "#rrggbb", so transparency does not show in it.
    default: return getColor().name();
    }
}

bool operator==(const ZCColor& a, const ZCColor& b)
{
    if (a.modo != b.modo)
        return false;
    // Only fields that the mode uses are compared. The group is left out for a define, as the
    // caller of getColor chooses it. Two colours with the same unknown mode are still unequal.
    switch (a.modo) {
    case ZCColor::colorExplicito: return a.valor == b.valor;
    case ZCColor::colorSistema: return a.grupo == b.grupo && a.rol == b.rol;
    case ZCColor::colorDefine: return a.valor == b.valor && a.rol == b.rol;
    default: return false;
    }
}

QDataStream& operator<<(QDataStream& s, const ZCColor& c) { return s << c.modo << c.grupo << c.rol << c.valor; }

QDataStream& operator>>(QDataStream& s, ZCColor& c)
{
    s >> c.modo >> c.grupo >> c.rol;
    c.valor = LeeVariante(s, {QMetaType::QColor, QMetaType::QString});
    return s;
}
