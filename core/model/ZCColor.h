#pragma once

#include <QColor>
#include <QMetaType>
#include <QPalette>
#include <QVariant>

class QDataStream;

/// A colour of the project: a fixed one, a role of the desktop's palette, or a role of a palette that a box defines.
/// The last two follow the desktop and the box.
class ZCColor
{
public:
    enum EModo { colorExplicito = 0, colorSistema = 1, colorDefine = 2 };

    quint8 modo = colorExplicito;
    quint8 grupo = QPalette::Active; ///< QPalette::ColorGroup, of colorSistema alone
    quint8 rol = QPalette::Window;   ///< QPalette::ColorRole
    QVariant valor;                  ///< the QColor, or the define as "box:palette"

    /// Opaque black.
    ZCColor();
    ZCColor(const QColor& color) : valor(color) {}
    /// A role of the desktop's palette.
    ZCColor(QPalette::ColorRole r, QPalette::ColorGroup g = QPalette::Active)
        : modo(colorSistema), grupo(quint8(g)), rol(quint8(r))
    {
    }
    /// A role of the palette `define`, "box:palette".
    ZCColor(const QString& define, QPalette::ColorRole r) : modo(colorDefine), rol(quint8(r)), valor(define) {}

    /// `g` chooses among the colours of a define. White when its box is not loaded, invalid when the box lacks the
    /// palette.
    QColor getColor(QPalette::ColorGroup g = QPalette::Active) const;
    QString getDefine() const { return modo == colorDefine ? valor.toString() : QString(); }
    QString GetDescripcion() const;
};
Q_DECLARE_METATYPE(ZCColor)

bool operator==(const ZCColor&, const ZCColor&);
inline bool operator!=(const ZCColor& a, const ZCColor& b) { return !(a == b); }
QDataStream& operator<<(QDataStream&, const ZCColor&);
QDataStream& operator>>(QDataStream&, ZCColor&);
