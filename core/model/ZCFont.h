#pragma once

#include <QCoreApplication>
#include <QFont>
#include <QMetaType>
#include <QVariant>

class QDataStream;

/// A font of the project: a fixed one, one that a box defines, or the desktop's with changes of style and size.
class ZCFont
{
    Q_DECLARE_TR_FUNCTIONS(ZCFont)
public:
    enum EModo { fontExplicito = 0, fontDefine = 1, fontSistema = 2 };

    quint8 modo = fontSistema;
    QVariant valor; ///< the QFont; the define as "box:name"; nothing, or the changes as "bold,italic,strike,under,size"

    ZCFont() = default;
    ZCFont(const QFont& font) { setFont(font); }

    void setFont(const QFont& font);
    void setDefineFont(const QString& define);
    /// Changes that were there remain.
    void setSistemaFont();
    void setSistemaFont(bool negrita, bool cursiva, bool tachado, bool subrayado, double cambio);
    /// Leaves the arguments alone unless this is the desktop's font with changes.
    void getSistemaFont(bool& negrita, bool& cursiva, bool& tachado, bool& subrayado, double& cambio) const;

    /// With `sistema` as the desktop's font, which also stands in for a define that cannot be found.
    QFont getFont(const QFont& sistema = QFont()) const;
    QString getDefine() const { return modo == fontDefine ? valor.toString() : QString(); }
    QString getDescripcion() const;
    QString getDescripcionEstilo(const QFont& font) const;
};
Q_DECLARE_METATYPE(ZCFont)

inline bool operator==(const ZCFont& a, const ZCFont& b) { return a.modo == b.modo && a.valor == b.valor; }
inline bool operator!=(const ZCFont& a, const ZCFont& b) { return !(a == b); }
QDataStream& operator<<(QDataStream&, const ZCFont&);
QDataStream& operator>>(QDataStream&, ZCFont&);
