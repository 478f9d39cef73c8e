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

    /// Lays a text out for a width and a device, without a margin.
    void Compone(const QString& html, const QFont&, int ancho, QPaintDevice*);
    int GetAlto() const;
    /// Cuts between two lines what `desde` dots of earlier pages have left. A line without room in `alto` is cut
    /// itself.
    TextoCortado Corta(int desde, int alto) const;

    /// What stands for an address in such a text. No value: Qt finds it in the address itself.
    static QVariant GetRecurso(int tipo, const QUrl&);
    /// Decodes an embedded picture. A program that shows what others have written sets one that minds the memory.
    static QImage (*lee)(const QByteArray&);

protected:
    QVariant loadResource(int tipo, const QUrl&) override;
};
