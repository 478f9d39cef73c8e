#pragma once

#include <QImage>
#include <QTextDocument>

/// Rich text that somebody has written into a record. It shows the pictures that are embedded in it, and brings in no
/// others: neither files of this computer nor of another.
class ZCDocumento : public QTextDocument
{
    Q_OBJECT
public:
    using QTextDocument::QTextDocument;

    /// What stands for an address in such a text. No value: Qt finds it in the address itself.
    static QVariant GetRecurso(int tipo, const QUrl&);
    /// Decodes an embedded picture. A program that shows what others have written sets one that minds the memory.
    static QImage (*lee)(const QByteArray&);

protected:
    QVariant loadResource(int tipo, const QUrl&) override;
};
