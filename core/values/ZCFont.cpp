/*
 * Holds a font as an explicit QFont, the text of a define or a list of changes to the system font,
 * all in one variant that is read according to the mode. The setters therefore change mode and
 * value together.
 */
#include "core/values/ZCFont.h"

#include "core/values/Flujo.h"

#include <QStringList>

void ZCFont::setFont(const QFont& font)
{
    modo = fontExplicito;
    valor = font;
}

void ZCFont::setDefineFont(const QString& define)
{
    modo = fontDefine;
    valor = define;
}

// Bold alone with a change of 1.5 is stored as "1,0,0,0,1.5".
void ZCFont::setSistemaFont(bool negrita, bool cursiva, bool tachado, bool subrayado, double cambio)
{
    modo = fontSistema;
    valor = QStringLiteral("%1,%2,%3,%4,%5").arg(negrita).arg(cursiva).arg(tachado).arg(subrayado).arg(cambio, 0, 'g', 6);
}

// In another mode the arguments keep what the caller put there; fields missing from the text read
// as false or 0.
void ZCFont::getSistemaFont(bool& negrita, bool& cursiva, bool& tachado, bool& subrayado, double& cambio) const
{
    if (modo != fontSistema || valor.isNull())
        return;
    const QStringList campos = valor.toString().split(QLatin1Char(','));
    negrita = campos.value(0).toInt() != 0;
    cursiva = campos.value(1).toInt() != 0;
    tachado = campos.value(2).toInt() != 0;
    subrayado = campos.value(3).toInt() != 0;
    cambio = double(campos.value(4).toFloat());
}

QFont ZCFont::getFont() const { return modo == fontExplicito ? valor.value<QFont>() : QFont(); }
QString ZCFont::getDescripcion() const { return {}; }
QString ZCFont::getDescripcionEstilo(const QFont&) const { return {}; }

QDataStream& operator<<(QDataStream& s, const ZCFont& f) { return s << f.modo << f.valor; }

QDataStream& operator>>(QDataStream& s, ZCFont& f)
{
    s >> f.modo;
    f.valor = LeeVariante(s, {QMetaType::QFont, QMetaType::QString});
    // Without a value the mode falls back to the system font, which needs none.
    if (f.valor.isNull())
        f.modo = ZCFont::fontSistema;
    return s;
}
