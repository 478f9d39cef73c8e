#pragma once

#include <QImage>

/// Two cameras that Qt takes for real ones, as long as the test's program runs: "delante" and
/// "detras", which also keeps its pictures as files.
class CamarasDePrueba
{
public:
    /// What they see.
    static QImage m_escena;
    /// The next pictures cannot be taken.
    static bool m_falla;
    static QString m_ultimoFichero;
    static qreal m_compensacion;
    static int m_exposicion;
};
