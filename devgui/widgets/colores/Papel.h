#pragma once

#include <QColor>
#include <QFont>

class ZCColor;
class ZCFont;

// How fonts and colours of a solution come onto paper.

/// One in pixels of a screen would be dust there.
QFont FuenteDePapel(const ZCFont&);
/// Paper is white, whatever the desktop looks like.
QColor ColorDePapel(const ZCColor&);
