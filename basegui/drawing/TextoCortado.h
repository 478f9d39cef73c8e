#pragma once

/// What of a text has room in a height, and what is left: in lines, of a rich text in dots.
struct TextoCortado
{
    int caben;
    int quedan;
    int alto; ///< of what has room
    int altoResto;
};
