#pragma once

#include <QCursor>

/// A cursor by number: those of `Qt::CursorShape`, then the drawing tools.
class ZCCursor : public QCursor
{
public:
    enum ECursor { Flecha = 0, Cruz = 2, Lapiz = 22, Cubo = 23 };

    explicit ZCCursor(int cursor);
};
