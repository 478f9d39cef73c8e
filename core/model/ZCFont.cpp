/*
 * Keeps a font as a mode and a variant, and turns the pair into a QFont, a description or stream
 * data. The setters write both fields together, because modo decides how valor is read. getFont
 * resolves the pair, and getDescripcion builds on its result. The changes to the desktop's font
 * travel as one comma-separated string, written by setSistemaFont and read by getSistemaFont.
 */
#include "core/model/ZCFont.h"

#include "core/model/CajaDelDefine.h"
#include "core/model/ZCMapCaja.h"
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

void ZCFont::setSistemaFont()
{
    if (modo != fontSistema)
        valor.clear(); // a font or a define would be read as changes
    modo = fontSistema;
}

void ZCFont::setSistemaFont(bool negrita, bool cursiva, bool tachado, bool subrayado, double cambio)
{
    modo = fontSistema;
    // The order must match the indexes in getSistemaFont. Bold with 1.5 points more becomes
    // "1,0,0,0,1.5".
    valor =
        QStringLiteral("%1,%2,%3,%4,%5").arg(negrita).arg(cursiva).arg(tachado).arg(subrayado).arg(cambio, 0, 'g', 6);
}

void ZCFont::getSistemaFont(bool& negrita, bool& cursiva, bool& tachado, bool& subrayado, double& cambio) const
{
    if (modo != fontSistema || valor.isNull())
        return;
    const QStringList campos = valor.toString().split(QLatin1Char(','));
    // value() gives an empty text for a field that is not there, which reads as 0, so a short
    // string means no change.
    negrita = campos.value(0).toInt() != 0;
    cursiva = campos.value(1).toInt() != 0;
    tachado = campos.value(2).toInt() != 0;
    subrayado = campos.value(3).toInt() != 0;
    cambio = double(campos.value(4).toFloat());
}

QFont ZCFont::getFont(const QFont& sistema) const
{
    if (modo == fontExplicito)
        return valor.value<QFont>();
    QFont font = sistema;
    if (modo == fontDefine) {
        QString nombre;
        const ZCMapCaja* caja = CajaDelDefine(valor.toString(), nombre);
        if (const QFont* define = caja ? caja->findDefineFont(nombre) : nullptr)
            font = *define;
    } else if (modo == fontSistema && !valor.isNull()) {
        bool negrita = false, cursiva = false, tachado = false, subrayado = false;
        double cambio = 0;
        getSistemaFont(negrita, cursiva, tachado, subrayado, cambio);
        // The style replaces that of the desktop, while the size is added to it: with "0,0,0,0,2"
        // a bold font of 9 points turns into a normal one of 11.
        font.setWeight(negrita ? QFont::Bold : QFont::Normal);
        font.setItalic(cursiva);
        font.setStrikeOut(tachado);
        font.setUnderline(subrayado);
        const double puntos = font.pointSize() + cambio;
        // A font measured in pixels has point size -1 and keeps its size. Fractions are cut off: 9
        // + 1.5 gives 10. A change of -9 would give 0, below the lower limit, so 9 stays.
        if (cambio != 0 && font.pointSize() != -1 && puntos >= 1 && puntos < 10000)
            font.setPointSize(int(puntos));
    }
    return font;
}

QString ZCFont::getDescripcion() const
{
    const QFont font = getFont();
    const QString puntos = QString::number(font.pointSize());
    const QString estilo = getDescripcionEstilo(font);
    if (modo == fontExplicito)
        return QStringLiteral("%1,%2%3").arg(font.family(), puntos, estilo);
    if (modo == fontDefine) {
        QString nombre;
        const ZCMapCaja* caja = CajaDelDefine(valor.toString(), nombre);
        return caja ? QStringLiteral("%1:%2(%3,%4%5)").arg(caja->GetNombre(), nombre, font.family(), puntos, estilo)
                    : valor.toString();
    }
    if (modo != fontSistema)
        return {};
    bool b = false;
    double cambio = 0;
    getSistemaFont(b, b, b, b, cambio);
    QString tamano;
    // A negative number brings its own sign: 2 gives ",+2" and -1.5 gives ",-1.5".
    if (cambio != 0)
        tamano = QLatin1String(cambio > 0 ? ",+" : ",") + QString::number(cambio, 'g', 6);
    return tr("Sistema%1%2").arg(tamano, estilo);
}

QString ZCFont::getDescripcionEstilo(const QFont& font) const
{
    QString estilo;
    if (font.weight() > QFont::Normal)
        estilo += tr(", negrita");
    if (font.style() != QFont::StyleNormal)
        estilo += tr(", cursiva");
    if (font.strikeOut())
        estilo += tr(", tachado");
    if (font.underline())
        estilo += tr(", subrayado");
    return estilo;
}

QDataStream& operator<<(QDataStream& s, const ZCFont& f) { return s << f.modo << f.valor; }

QDataStream& operator>>(QDataStream& s, ZCFont& f)
{
    s >> f.modo;
    f.valor = LeeVariante(s, {QMetaType::QFont, QMetaType::QString});
    // Without a value neither a fixed font nor a define can be resolved, so the mode falls back to
    // the desktop's.
    if (f.valor.isNull())
        f.modo = ZCFont::fontSistema;
    return s;
}
