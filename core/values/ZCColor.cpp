/*
 * Gives, compares and streams a colour whose `modo` decides which fields count. getColor yields an
 * invalid QColor for other modes than the explicit one. Both stream operators must keep the same
 * order of fields.
 */
#include "core/values/ZCColor.h"

#include "core/values/Flujo.h"

ZCColor::ZCColor()
{
    static const QVariant negro = QColor(Qt::black);  // shared by all
    valor = negro;
}

QColor ZCColor::getColor(QPalette::ColorGroup) const { return modo == colorExplicito ? valor.value<QColor>() : QColor(); }
QString ZCColor::GetDescripcion() const { return getColor().name(); }

bool operator==(const ZCColor& a, const ZCColor& b)
{
    if (a.modo != b.modo)
        return false;
    // Leftovers in fields that the mode does not use make no difference. A colour of an unknown
    // mode equals nothing, itself included.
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
