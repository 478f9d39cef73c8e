/*
 * Builds a palette of light text on dark greys. It starts from a button colour and a window
 * colour, from which Qt derives the remaining shades, and then replaces the roles that need a
 * colour of their own.
 */
#pragma once

#include <QPalette>

/// Of a desktop on which windows are dark.
inline QPalette PaletaOscura()
{
    QPalette paleta(QColor(52, 56, 62), QColor(43, 46, 51));
    const QColor texto(222, 225, 229);
    paleta.setColor(QPalette::WindowText, texto);
    paleta.setColor(QPalette::Text, texto);
    paleta.setColor(QPalette::ButtonText, texto);
    paleta.setColor(QPalette::Base, QColor(33, 36, 40));
    paleta.setColor(QPalette::AlternateBase, QColor(39, 42, 47));
    paleta.setColor(QPalette::ToolTipBase, QColor(60, 64, 70));
    paleta.setColor(QPalette::ToolTipText, texto);
    paleta.setColor(QPalette::PlaceholderText, QColor(140, 145, 152));
    paleta.setColor(QPalette::Highlight, QColor(61, 142, 214));
    paleta.setColor(QPalette::HighlightedText, Qt::white);
    paleta.setColor(QPalette::Link, QColor(110, 175, 235));
    // The calls above name no group and so write all of them, the disabled one included. These
    // have to come later, or they would be overwritten.
    for (const auto papel : {QPalette::WindowText, QPalette::Text, QPalette::ButtonText})
        paleta.setColor(QPalette::Disabled, papel, QColor(122, 127, 134));
    paleta.setColor(QPalette::Disabled, QPalette::Highlight, QColor(84, 88, 95));
    return paleta;
}
