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

ZCTextoImpreso::ZCTextoImpreso(const QString& texto, const QFont& fuente, int ancho, int flags,
                               QPaintDevice* dispositivo)
    : m_flags(flags)
{
    if (flags & Qt::TextWordWrap) {
        Compone(texto, fuente, ancho, dispositivo);
        return;
    }
    QString linea = texto;
    linea.replace(QLatin1Char('\n'), QLatin1Char(' '));
    Compone(linea, fuente, ancho, dispositivo);
    const qreal necesario = m_parrafos.front()->lineAt(0).naturalTextWidth();
    if (necesario <= ancho + 1 || linea.isEmpty())
        return;
    QFont menor = fuente;
    if (TieneLetras(linea)) {
        linea = QFontMetricsF(fuente, dispositivo).elidedText(linea, Qt::ElideRight, ancho);
    } else if (necesario <= 2.0 * ancho) {
        const qreal escala = ancho / necesario * 0.99;
        if (fuente.pixelSize() > 0)
            menor.setPixelSize(qMax(1, int(fuente.pixelSize() * escala)));
        else
            menor.setPointSizeF(fuente.pointSizeF() * escala);
    } else {
        linea = QStringLiteral("###");
    }
    Compone(linea, menor, ancho, dispositivo);
}

ZCTextoImpreso::~ZCTextoImpreso() = default;

void ZCTextoImpreso::Compone(const QString& texto, const QFont& fuente, int ancho, QPaintDevice* dispositivo)
{
    m_parrafos.clear();
    m_lineas.clear();
    const bool varias = m_flags & Qt::TextWordWrap;
    QTextOption opcion;
    opcion.setWrapMode(varias ? QTextOption::WrapAtWordBoundaryOrAnywhere : QTextOption::NoWrap);
    // Only Qt::AlignJustify of a text of several lines needs to know its width while it is laid out.
    opcion.setAlignment(Qt::Alignment(m_flags & Qt::AlignHorizontal_Mask));
    if (varias)
        m_interlineado = qCeil(QFontMetricsF(fuente, dispositivo).leading());
    // Empty lines at the end would only fill a page.
    int fin = texto.size();
    while (fin > 0 && texto.at(fin - 1).isSpace())
        --fin;
    int desde = 0;
    while (desde <= fin) {
        int hasta = varias ? texto.indexOf(QLatin1Char('\n'), desde) : -1;
        if (hasta < 0 || hasta > fin)
            hasta = fin;
        auto parrafo = std::make_unique<QTextLayout>(texto.mid(desde, hasta - desde), fuente, dispositivo);
        parrafo->setTextOption(opcion);
        parrafo->setCacheEnabled(true);
        parrafo->beginLayout();
        for (QTextLine linea = parrafo->createLine(); linea.isValid(); linea = parrafo->createLine()) {
            linea.setLineWidth(ancho);
            linea.setPosition({});
            m_lineas.push_back({int(m_parrafos.size()), linea.lineNumber(), qCeil(linea.height())});
        }
        parrafo->endLayout();
        m_parrafos.push_back(std::move(parrafo));
        desde = hasta + 1;
    }
}

int ZCTextoImpreso::GetAlto(int primera, int cuantas) const
{
    const int fin = cuantas < 0 ? GetNumeroLineas() : std::min(GetNumeroLineas(), primera + cuantas);
    int alto = 0;
    for (int i = primera; i < fin; ++i)
        alto += m_lineas[size_t(i)].alto + (i > primera ? m_interlineado : 0);
    return alto;
}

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

void ZCTextoImpreso::Pinta(QPainter* pintor, const QRect& rect, int primera, int cuantas) const
{
    const int fin = cuantas < 0 ? GetNumeroLineas() : std::min(GetNumeroLineas(), primera + cuantas);
    const int sobra = rect.height() - GetAlto(primera, cuantas);
    // A clip makes a PDF much larger: only what leaves its rectangle gets one.
    if (sobra < 0) {
        pintor->save();
        pintor->setClipRect(rect, Qt::IntersectClip);
    }
    int y = rect.top();
    if (m_flags & Qt::AlignBottom)
        y += std::max(0, sobra);
    else if (m_flags & Qt::AlignVCenter)
        y += std::max(0, sobra / 2);
    for (int i = primera; i < fin; ++i) {
        const Linea& linea = m_lineas[size_t(i)];
        m_parrafos[size_t(linea.parrafo)]->lineAt(linea.linea).draw(pintor, QPointF(rect.left(), y));
        y += linea.alto + m_interlineado;
    }
    if (sobra < 0)
        pintor->restore();
}
