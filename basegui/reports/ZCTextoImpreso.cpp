/*
 * Breaks a text into lines for one width and keeps them as a flat list, in which each entry points
 * to a line of a paragraph's layout. The constructor lays the text out, measures it, and where it
 * is too wide lays it out again, shortened or in a smaller font. From then on the list is fixed,
 * and measuring, cutting and painting walk it by line index. When lines have to be left out,
 * painting builds a second, one-line object for the last line that has room, which fits itself in
 * the same way.
 */
#include "basegui/reports/ZCTextoImpreso.h"

#include <QFontMetricsF>
#include <QPainter>
#include <QTextLayout>
#include <QtMath>

#include <algorithm>

static bool TieneLetras(const QString& texto)
{
    return std::any_of(texto.begin(), texto.end(), [](QChar c) { return c.isLetter(); });
}

// Digits and no letter: "12.50" and "3/4" are numbers, "A4" and "---" are not.
static bool EsNumero(const QString& texto)
{
    return !TieneLetras(texto) && std::any_of(texto.begin(), texto.end(), [](QChar c) { return c.isDigit(); });
}

ZCTextoImpreso::ZCTextoImpreso(const QString& texto, const QFont& fuente, int ancho, int flags,
                               QPaintDevice* dispositivo)
    : m_flags(flags), m_ancho(ancho), m_dispositivo(dispositivo)
{
    const bool varias = flags & Qt::TextWordWrap;
    QString linea = texto;
    // One line means one paragraph, so a line break becomes a space. The width test below relies
    // on it when it looks only at the first paragraph.
    if (!varias)
        linea.replace(QLatin1Char('\n'), QLatin1Char(' '));
    // Before any measuring, because the single-line case reads its width from this layout.
    Compone(linea, fuente);
    // Words that may wrap need no more. A number that may wrap goes on, since the wrap mode would
    // break one that is too wide between its digits.
    if (linea.isEmpty() || (varias && !EsNumero(linea)))
        return;
    const QFontMetricsF metrica(fuente, dispositivo);
    qreal necesario = 0;
    // Lines break at spaces, so the widest single number decides, not the whole text.
    if (varias) {
        for (const QString& palabra : linea.simplified().split(QLatin1Char(' ')))
            necesario = qMax(necesario, metrica.horizontalAdvance(palabra));
    } else {
        necesario = m_parrafos.front()->lineAt(0).naturalTextWidth();
    }
    // One dot of tolerance, so that rounding alone does not shrink a text.
    if (necesario <= ancho + 1)
        return;
    QFont menor = fuente;
    if (TieneLetras(linea)) {
        linea = metrica.elidedText(linea, Qt::ElideRight, ancho);
    } else if (necesario <= 2.0 * ancho) {
        // Width 100 and need 150 give 0.66, so 12 pixels become 7; the 0.99 leaves a little air. A
        // font given in points has no pixel size and is scaled in points.
        const qreal escala = ancho / necesario * 0.99;
        if (fuente.pixelSize() > 0)
            menor.setPixelSize(qMax(1, int(fuente.pixelSize() * escala)));
        else
            menor.setPointSizeF(fuente.pointSizeF() * escala);
    } else {
        linea = QStringLiteral("###");
    }
    // Replaces the first layout completely, so heights and line gap are those of the smaller font.
    Compone(linea, menor);
}

ZCTextoImpreso::~ZCTextoImpreso() = default;

// Fills both lists anew. The line gap is set only where lines may wrap, and stays 0 for a single
// line.
void ZCTextoImpreso::Compone(const QString& texto, const QFont& fuente)
{
    m_parrafos.clear();
    m_lineas.clear();
    const bool varias = m_flags & Qt::TextWordWrap;
    QTextOption opcion;
    opcion.setWrapMode(varias ? QTextOption::WrapAtWordBoundaryOrAnywhere : QTextOption::NoWrap);
    // Only Qt::AlignJustify of a text of several lines needs to know its width while it is laid out.
    opcion.setAlignment(Qt::Alignment(m_flags & Qt::AlignHorizontal_Mask));
    if (varias)
        m_interlineado = qCeil(QFontMetricsF(fuente, m_dispositivo).leading());
    // Empty lines at the end would only fill a page.
    int fin = texto.size();
    while (fin > 0 && texto.at(fin - 1).isSpace())
        --fin;
    int desde = 0;
    // With <= an empty text still makes one paragraph. "a\n\nb" makes three, the middle one empty,
    // so blank lines inside the text keep their place.
    while (desde <= fin) {
        int hasta = varias ? texto.indexOf(QLatin1Char('\n'), desde) : -1;
        if (hasta < 0 || hasta > fin)
            hasta = fin;
        auto parrafo = std::make_unique<QTextLayout>(texto.mid(desde, hasta - desde), fuente, m_dispositivo);
        parrafo->setTextOption(opcion);
        parrafo->setCacheEnabled(true);
        parrafo->beginLayout();
        for (QTextLine linea = parrafo->createLine(); linea.isValid(); linea = parrafo->createLine()) {
            linea.setLineWidth(m_ancho);
            // Every line lies at the origin of its layout, so painting can put it at any height,
            // even on another page than the line before it.
            linea.setPosition({});
            // The paragraph is stored only after this loop, so the size of the list is already its
            // index.
            m_lineas.push_back({int(m_parrafos.size()), linea.lineNumber(), qCeil(linea.height())});
        }
        parrafo->endLayout();
        m_parrafos.push_back(std::move(parrafo));
        desde = hasta + 1;
    }
}

// Gaps count only between lines: three lines of 10 with a gap of 2 are 34. With `primera` at the
// end or behind it the height is 0.
int ZCTextoImpreso::GetAlto(int primera, int cuantas) const
{
    const int fin = cuantas < 0 ? GetNumeroLineas() : std::min(GetNumeroLineas(), primera + cuantas);
    int alto = 0;
    for (int i = primera; i < fin; ++i)
        alto += m_lineas[size_t(i)].alto + (i > primera ? m_interlineado : 0);
    return alto;
}

// With those three lines and a height of 25 the sums are 10, 22 and 34: two lines of height 22
// fit, one of 10 remains. When even the first is too high, none fit and all remain.
TextoCortado ZCTextoImpreso::Corta(int primera, int alto) const
{
    int i = primera;
    for (int ocupado = 0; i < GetNumeroLineas(); ++i) {
        ocupado += m_lineas[size_t(i)].alto + (i > primera ? m_interlineado : 0);
        if (ocupado > alto)
            break;
    }
    return {i - primera, GetNumeroLineas() - i, GetAlto(primera, i - primera), GetAlto(i)};
}

QString ZCTextoImpreso::Acortada(const Linea& linea) const
{
    const QTextLayout& parrafo = *m_parrafos[size_t(linea.parrafo)];
    const QString resto = parrafo.text().mid(parrafo.lineAt(linea.linea).textStart()).simplified();
    const QString puntos(QChar(0x2026));
    const QFontMetricsF metrica(parrafo.font(), m_dispositivo);
    // The dots are added before shortening, so they show even where the rest would fit without
    // them.
    if (!EsNumero(resto))
        return metrica.elidedText(resto + puntos, Qt::ElideRight, m_ancho);
    const bool ultimo = linea.parrafo + 1 == int(m_parrafos.size());
    // Returned whole and without dots, as nothing is missing: the one-line object that paints it
    // makes it smaller.
    if (ultimo && metrica.horizontalAdvance(resto) <= 2.0 * m_ancho)
        return resto;
    // Of a list of numbers, or of days, those that have room.
    QString caben;
    for (const QString& numero : resto.split(QLatin1Char(' '))) {
        const QString otra = caben + numero + QLatin1Char(' ');
        // The first number is taken whatever its width, so the line does not consist of dots
        // alone.
        if (!caben.isEmpty() && metrica.horizontalAdvance(otra + puntos) > m_ancho)
            break;
        caben = otra;
    }
    return caben + puntos;
}

void ZCTextoImpreso::Pinta(QPainter* pintor, const QRect& rect, int primera, int cuantas) const
{
    int fin = cuantas < 0 ? GetNumeroLineas() : std::min(GetNumeroLineas(), primera + cuantas);
    // What a line lacks of a sixth of its height is no part of its letters.
    const auto falta = [&] {
        return fin > primera && GetAlto(primera, fin - primera) - rect.height() > m_lineas[size_t(fin - 1)].alto / 6;
    };
    const int pedido = fin;
    // Drops lines from the end but keeps one, which gets a clip below if it is still too high.
    while (fin > primera + 1 && falta())
        --fin;
    const int sobra = std::max(0, rect.height() - GetAlto(primera, fin - primera));
    // A clip makes a PDF much larger: only what leaves its rectangle gets one.
    const bool recorta = falta();
    if (recorta) {
        pintor->save();
        pintor->setClipRect(rect, Qt::IntersectClip);
    }
    int y = rect.top();
    if (m_flags & Qt::AlignBottom)
        y += sobra;
    else if (m_flags & Qt::AlignVCenter)
        y += sobra / 2;
    for (int i = primera; i < fin; ++i) {
        const Linea& linea = m_lineas[size_t(i)];
        const QTextLayout& parrafo = *m_parrafos[size_t(linea.parrafo)];
        // The last line painted stands for those dropped. Without Qt::TextWordWrap the new object
        // has a single line, so this goes no deeper than one level.
        if (i + 1 == fin && fin < pedido)
            ZCTextoImpreso(Acortada(linea), parrafo.font(), m_ancho, m_flags & ~Qt::TextWordWrap, m_dispositivo)
                .Pinta(pintor, {rect.left(), y, rect.width(), linea.alto});
        else
            parrafo.lineAt(linea.linea).draw(pintor, QPointF(rect.left(), y));
        y += linea.alto + m_interlineado;
    }
    if (recorta)
        pintor->restore();
}
