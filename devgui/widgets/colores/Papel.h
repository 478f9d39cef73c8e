#pragma once

#include <QColor>
#include <QFont>

class ZCColor;
class ZCFont;

// How fonts and colours of a solution come onto paper.

/// One in pixels of a screen would be dust there, and that of the desktop would differ from one person to the next.
QFont FuenteDePapel(const ZCFont&);
/// Paper is white, whatever the desktop looks like.
QColor ColorDePapel(const ZCColor&);
