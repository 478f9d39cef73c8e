#pragma once

#include "basegui/drawing/TextoCortado.h"

#include <QImage>
#include <QTextDocument>

/// Rich text that somebody has written into a record. It shows the pictures that are embedded in it, and brings in no
/// others: neither files of this computer nor of another.
class ZCDocumento : public QTextDocument
{
    Q_OBJECT
public:
    using QTextDocument::QTextDocument;

    /// Rich text, or a plain one as it was typed: both come in the same fields.
    void PonTexto(const QString&);
    /// Lays a text out for a width and a device, without a margin.
    void Compone(const QString& texto, const QFont&, int ancho, QPaintDevice*);
    int GetAlto() const;
    /// Of such a text what has room in a height, with "…" behind its last whole line.
    static QString GetLoQueCabe(const QString& texto, const QFont&, const QSize& sitio, QPaintDevice*);
    /// Cuts between two lines what `desde` dots of earlier pages have left. With `parteLineas` a line without room in
    /// `alto` is cut itself.
    TextoCortado Corta(int desde, int alto, bool parteLineas) const;

    /// What stands for an address in such a text. No value: Qt finds it in the address itself.
    static QVariant GetRecurso(int tipo, const QUrl&);
    /// Decodes an embedded picture. A program that shows what others have written sets one that minds the memory.
    static QImage (*lee)(const QByteArray&);

protected:
    QVariant loadResource(int tipo, const QUrl&) override;
};
