/*
 * Lets the Rejilla object decide the height of a horizontal header, and measures the titles for
 * callers who want a height from the fonts.
 */
#include "devgui/widgets/ZCMapRejillaHeader.h"

#include "core/kinds/Rejilla.h"

QSize ZCMapRejillaHeader::sizeHint() const
{
    QSize size = QHeaderView::sizeHint();
    if (orientation() == Qt::Horizontal && m_mapaRejilla) {
        const int alto = GetAltoCabeceraRejilla(m_mapaRejilla);
        // Without a height of its own, 20 pixels and a margin of 4 give 28.
        size.setHeight(alto > 0 ? alto
                                : size.height() + 2 * style()->pixelMetric(QStyle::PM_HeaderMargin, nullptr, this));
    }
    return size;
}

int ZCMapRejillaHeader::CalculaAltoSegunFonts() const
{
    int alto = 0;
    for (int i = 0; i < count(); ++i)
        alto = qMax(alto, sectionSizeFromContents(i).height());
    return alto;
}

#include "moc_ZCMapRejillaHeader.cpp"
