#pragma once

#include "basegui/drawing/TextoCortado.h"

#include <QFont>
#include <QString>

#include <memory>
#include <vector>

class QPaintDevice;
class QPainter;
class QRect;
class QTextLayout;

/// A text laid out for a width and a device. Measuring, cutting at the end of a page and painting use the same lines,
/// so that none is lost or printed twice. Heights are whole dots.
///
/// Where a text has no room it ends in "…". A number or a date is printed smaller instead, down to half, and then as
/// "###": nobody reads a number that lacks digits.
class ZCTextoImpreso
{
public:
    /// Of the flags of QPainter::drawText the alignment counts, and Qt::TextWordWrap, which allows several lines.
    ZCTextoImpreso(const QString& texto, const QFont& fuente, int ancho, int flags, QPaintDevice* dispositivo);
    ~ZCTextoImpreso();

    int GetNumeroLineas() const { return int(m_lineas.size()); }
    /// The height of `cuantas` lines; -1 takes all that follow.
    int GetAlto(int primera = 0, int cuantas = -1) const;
    /// The lines from `primera` on: those that have room in a height, and the rest.
    TextoCortado Corta(int primera, int alto) const;
    /// With the painter's pen, and whole lines only.
    void Pinta(QPainter* pintor, const QRect& rect, int primera = 0, int cuantas = -1) const;

private:
    struct Linea
    {
        int parrafo;
        int linea;
        int alto;
    };
    void Compone(const QString& texto, const QFont& fuente);
    /// The line and all that follows it in its paragraph, as far as there is room for it.
    QString Acortada(const Linea&) const;

    const int m_flags;
    const int m_ancho;
    QPaintDevice* const m_dispositivo;
    int m_interlineado = 0;
    std::vector<std::unique_ptr<QTextLayout>> m_parrafos;
    std::vector<Linea> m_lineas;
};
