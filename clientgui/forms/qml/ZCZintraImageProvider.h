#pragma once

#include <QImage>
#include <QSize>
#include <QString>

/// Pictures of the solution by the names that QML pages give them, in any thread. The first letter says whose it is,
/// and the box goes by its alias or identifier:
///
///     D/box/drawing           I/box/static table/item           C/box/table/value of an object field
class ZCZintraImageProvider
{
public:
    /// The picture at its own size; `image` stays as it is when there is none.
    void requestImage(QImage& image, const QString& id, QSize* size, const QSize& requestedSize) const;
};
