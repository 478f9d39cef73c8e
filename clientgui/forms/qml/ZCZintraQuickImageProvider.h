#pragma once

#include "clientgui/forms/qml/ZCZintraImageProvider.h"

#include <QQuickImageProvider>

/// The same, as an engine of Qt Quick 2 asks for them. The engine owns it.
class ZCZintraQuickImageProvider : public QQuickImageProvider
{
public:
    static constexpr char nombre[] = "zintra";

    ZCZintraQuickImageProvider() : QQuickImageProvider(Image) {}

    QImage requestImage(const QString& id, QSize* size, const QSize& requestedSize) override
    {
        QImage imagen;
        m_imagenes.requestImage(imagen, id, size, requestedSize);
        return imagen;
    }

private:
    ZCZintraImageProvider m_imagenes;
};
