#pragma once

#include <QWidget>

/// The window in which a script, or another text of a box, is written.
class ZCEditScript : public QWidget
{
    Q_OBJECT
public:
    // With which source editors open, in all windows of the program; kept in memory alone
    static int m_nDefaultZoom;
    static int m_nDefaultEolMode;
    static int m_nDefaultFoldStyle;
    static bool m_bDefaultAutoIndent;
};
